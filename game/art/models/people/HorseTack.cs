using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>What a horse wears.</summary>
internal static class HorseTack
{
    private static readonly Colour Brown = 0x48301F;

    public static readonly string[] Words = ["blanket", "caparison", "quilted", "mail", "lamellar", "plate"];

    public static void Build(MeshBuilder mesh, Design design)
    {
        string? barding = Words.FirstOrDefault(design.Has);
        if (barding == "blanket")
        {
            mesh.Skin = Horse.Barrel;
            mesh.Cloth(design);
            Over(mesh, 0.3f, -0.7f, 0.98f, 0.046f);
        }
        else if (barding is not null)
        {
            Bardings.Build(mesh, design, barding);
        }

        Saddle(mesh, design, barding is null ? 0 : 0.05f);
    }

    /// <summary>Saddle, saddle cloth, stirrups and bridle; over a barding they lie so much farther out.</summary>
    private static void Saddle(MeshBuilder mesh, Design design, float over)
    {
        mesh.Skin = _ => new Binding(Horse.Seat);
        mesh.Crease = 50;

        // A barding hangs straight from the flanks and would swallow a cloth that follows the belly.
        float hem = over > 0 ? 1.15f : 0.99f;
        mesh.Trim(design);
        Over(mesh, 0.32f, over > 0 ? -0.32f : -0.38f, hem, 0.012f + over);
        mesh.Cloth(design);
        Over(mesh, 0.29f, over > 0 ? -0.29f : -0.35f, hem + 0.03f, 0.02f + over);
        mesh.Paint(Surface.Leather, Brown);
        Over(mesh, 0.20f, -0.24f, over > 0 ? 1.24f : 1.18f, 0.034f + over);
        mesh.Loft(10,
        [
            new(new Vector3(0, 1.50f, 0.24f), 0.05f, 0.10f, 2.5f),
            new(new Vector3(0, 1.53f, 0.20f), 0.12f, 0.09f, 2.5f),
            new(new Vector3(0, 1.49f, 0.08f), 0.14f, 0.05f, 2.5f),
            new(new Vector3(0, 1.48f, -0.12f), 0.16f, 0.05f, 2.5f),
            new(new Vector3(0, 1.51f, -0.27f), 0.14f, 0.06f, 2.5f),
        ]);
        Cantle(mesh, design);
        mesh.BothSides(() =>
        {
            mesh.Bar(4, new(-0.3f, 1.24f, 0.12f), new(-0.36f, 0.9f, 0.28f), 0.010f, 0.010f);
            mesh.Paint(Surface.Steel, 0x9EA3AA);
            mesh.Box(new Vector3(-0.36f, 0.85f, 0.29f), new Vector3(0.12f, 0.014f, 0.06f));
            mesh.Paint(Surface.Leather, Brown);
        });
        if (over == 0 && !mesh.IsFar())
        {
            mesh.Skin = Horse.Barrel;
            mesh.BothSides(() => mesh.Cord(4, 0.016f, 0.02f, new(-0.23f, 1.36f, 0.2f), new(-0.255f, 1.27f, 0.46f),
                new(-0.17f, 1.2f, 0.68f), new(0, 1.17f, 0.745f)));
            Breeching(mesh, design);
        }

        Bridle(mesh);
    }

    /// <summary>Straps over the bare croup, which is most of what a rider sees of his horse.</summary>
    private static void Breeching(MeshBuilder mesh, Design design)
    {
        if (!mesh.IsNear)
        {
            return;
        }

        mesh.Cloth(design, Surface.Leather, 0.8f);
        mesh.Loft(4, [new(1.475f, 0.022f, 0.008f, -0.3f), new(1.495f, 0.022f, 0.008f, -0.52f), new(1.51f, 0.022f, 0.008f, -0.74f),
            new(1.455f, 0.022f, 0.008f, -0.915f)]);
        mesh.BothSides(() => mesh.Cord(4, 0.013f, 0.013f, new(0, 1.503f, -0.62f), new(-0.11f, 1.48f, -0.63f),
            new(-0.205f, 1.43f, -0.64f), new(-0.268f, 1.31f, -0.65f), new(-0.283f, 1.16f, -0.65f)));
        mesh.Paint(Surface.Steel, Bardings.Edging(design));
        mesh.Blob(6, new(0, 1.508f, -0.62f), new(0.04f, 0.018f, 0.04f));
        mesh.BothSides(() => mesh.Blob(6, new(-0.287f, 1.14f, -0.65f), new(0.012f, 0.035f, 0.03f)));
    }

    /// <summary>The high back of a war saddle, curved around the rider.</summary>
    private static void Cantle(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Leather, 0x64422A);
        mesh.Sheet(mesh.Cuts(8), mesh.Cuts(3), new Vector2(0.4f, 0.2f), Board, twoSided: true);
        if (mesh.IsNear)
        {
            mesh.Paint(Surface.Steel, Bardings.Edging(design));
            mesh.Cord(4, 0.011f, 0.011f, [.. Enumerable.Range(0, 9).Select(i => Board(i / 8f, 1) + Vector3.UnitY * 0.008f)]);
        }

        mesh.Paint(Surface.Leather, Brown);

        static Vector3 Board(float u, float v)
        {
            float across = u * 2 - 1;
            float y = float.Lerp(1.44f, 1.69f - 0.13f * MathF.Pow(across, 4), v);
            return Garment.On(new Ring(y, 0.2f + 0.04f * v, 0.16f + 0.05f * v, -0.12f), 180 + across * 62);
        }
    }

    /// <summary>A piece of cloth or leather over the back, reaching down both flanks.</summary>
    private static void Over(MeshBuilder mesh, float front, float back, float hem, float thick)
    {
        mesh.Sheet(12, 3, new Vector2(1.2f, front - back), (u, v) =>
        {
            float z = float.Lerp(back, front, v);
            float angle = float.Lerp(-1, 1, u) * MathF.Acos((hem - 1.14f) / 0.345f);
            return new Vector3(
                -MathF.Sin(angle) * (0.290f + thick), 1.14f + MathF.Cos(angle) * (0.338f + thick), z);
        }, twoSided: true);
    }

    private static void Bridle(MeshBuilder mesh)
    {
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        using var _ = mesh.Within(Horses.Larger);
        mesh.Skin = _ => new Binding(Horse.Head);
        mesh.Paint(Surface.Leather, 0x3E2C22);
        Strap(mesh, new(0, 1.780f, 1.325f), 0.062f, 0.082f);
        Strap(mesh, new(0, 2.030f, 1.035f), 0.086f, 0.122f);
        mesh.BothSides(() =>
        {
            mesh.Bar(4, new(-0.060f, 1.785f, 1.32f), new(-0.086f, 2.02f, 1.06f), 0.008f, 0.008f);
            mesh.Skin = p => p.Z > 0.9f ? new Binding(Horse.Head) : new Binding(Horse.Seat);
            mesh.Cord(3, 0.007f, 0.007f, new(-0.06f, 1.745f, 1.33f), new(-0.15f, 1.66f, 0.98f), new(-0.17f, 1.68f, 0.66f),
                new(-0.03f, 1.76f, 0.38f));
            mesh.Skin = _ => new Binding(Horse.Head);
        });
    }

    /// <summary>A ring of leather around the head, square to the line of the nose.</summary>
    private static void Strap(MeshBuilder mesh, Vector3 centre, float width, float depth)
    {
        var along = new Vector3(0, -0.0105f, 0.0118f);
        mesh.Loft(10, [new(centre - along, width, depth), new(centre + along, width, depth)]);
    }
}
