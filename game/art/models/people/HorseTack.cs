using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>What a horse wears.</summary>
internal static class HorseTack
{
    private static readonly Colour Brown = 0x5E4230;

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
            Bard(mesh, design, barding);
        }

        Saddle(mesh, design, barding is null ? 0 : 0.05f);
    }

    private static void Bard(MeshBuilder mesh, Design design, string barding)
    {
        bool isCloth = barding is "caparison" or "quilted";
        mesh.Cloth(design, barding == "quilted" ? Surface.Quilt : Surface.Badge);
        int first = mesh.CornerCount;
        Trapper(mesh, barding == "caparison" ? 0.62f : 0.76f, 0, neck: isCloth);
        if (barding != "quilted")
        {
            mesh.Rework(first, corner => corner with { Pattern = OnFlank(corner.Position) });
        }

        if (!isCloth)
        {
            mesh.Metal(design, barding switch { "mail" => Surface.Mail, "lamellar" => Surface.Lamellae, _ => Surface.Steel });
            Trapper(mesh, barding == "plate" ? 1.05f : 0.88f, 0.012f, neck: true);
            mesh.Metal(design);
            mesh.Skin = _ => new Binding(Horse.Head);
            using var _ = mesh.Within(Horses.Larger);
            mesh.Loft(8,
            [
                new(new Vector3(0, 2.11f, 1.06f), 0.06f, 0.035f), new(new Vector3(0, 2.055f, 1.16f), 0.075f, 0.05f),
                new(new Vector3(0, 1.94f, 1.255f), 0.068f, 0.05f), new(new Vector3(0, 1.78f, 1.4f), 0.045f, 0.04f),
            ]);
        }
    }

    /// <summary>Saddle, saddle cloth, stirrups and bridle; over a barding they lie so much farther out.</summary>
    private static void Saddle(MeshBuilder mesh, Design design, float over)
    {
        mesh.Skin = _ => new Binding(Horse.Seat);
        mesh.Crease = 50;
        mesh.Trim(design);
        Over(mesh, 0.32f, -0.38f, 0.99f, 0.012f + over);
        mesh.Cloth(design);
        Over(mesh, 0.29f, -0.35f, 1.02f, 0.02f + over);
        mesh.Paint(Surface.Leather, Brown);
        Over(mesh, 0.20f, -0.24f, 1.18f, 0.034f + over);
        mesh.Loft(10,
        [
            new(new Vector3(0, 1.50f, 0.24f), 0.05f, 0.10f, 2.5f),
            new(new Vector3(0, 1.53f, 0.20f), 0.12f, 0.09f, 2.5f),
            new(new Vector3(0, 1.49f, 0.08f), 0.14f, 0.05f, 2.5f),
            new(new Vector3(0, 1.48f, -0.12f), 0.16f, 0.05f, 2.5f),
            new(new Vector3(0, 1.53f, -0.24f), 0.17f, 0.09f, 2.5f),
            new(new Vector3(0, 1.57f, -0.29f), 0.15f, 0.10f, 2.5f),
            new(new Vector3(0, 1.57f, -0.31f), 0.08f, 0.05f, 2.5f),
        ]);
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
        }

        Bridle(mesh);
    }

    /// <summary>A cover over the whole trunk down to a hem. Its lower part goes along with the legs that would kick through it.</summary>
    private static void Trapper(MeshBuilder mesh, float hem, float thick, bool neck)
    {
        mesh.Crease = 60;
        Ring[] cover =
        [
            new(0.56f, 0.350f, 0.960f, -0.13f, square: 2.9f),
            new(0.80f, 0.335f, 0.940f, -0.13f, square: 2.9f),
            new(1.10f, 0.315f, 0.915f, -0.13f, square: 2.9f),
            new(1.30f, 0.305f, 0.890f, -0.14f, square: 3.1f),
            new(1.42f, 0.272f, 0.850f, -0.15f, square: 3.2f),
            new(1.505f, 0.180f, 0.790f, -0.17f, square: 3.2f),
            new(1.535f, 0.015f, 0.680f, -0.17f),
        ];
        mesh.Skin = p =>
        {
            float end = Maths.Ease(0.2f, 0.6f, MathF.Abs(p.Z + 0.1f)) * Maths.Ease(0, 0.15f, MathF.Abs(p.X));
            int leg = (p.Z > -0.1f ? Horse.FrontUpperL : Horse.HindUpperL) + (p.X > 0 ? 3 : 0);
            return p.Y > 1.05f || end == 0 ? Horse.Barrel(p)
                : new Binding(p.Z > -0.1f ? Horse.Thorax : Horse.Abdomen, leg, end * (1.05f - p.Y));
        };
        int first = mesh.CornerCount;
        Ring[] rings = [Garment.Section(cover, hem), .. cover.Where(ring => ring.Centre.Y > hem + 0.02f)];
        mesh.Loft(44, [.. rings.Select(ring => Garment.Thicker(ring, thick) with { Centre = ring.Centre + Vector3.UnitY * thick })],
            open: true);
        mesh.Rework(first, Folded);
        if (neck)
        {
            mesh.Skin = Horse.Throat;
            mesh.Loft(14, [.. Horses.NeckRings.Take(4).Select(ring => Garment.Thicker(ring, 0.024f))]);
        }
    }

    /// <summary>Lays the charge on a square of the hindquarters.</summary>
    private static Vector2 OnFlank(Vector3 p) =>
        new Vector2(0.5f, 0.5f) + (new Vector2(p.Z + 0.62f, p.Y - 1.02f) / 0.42f);

    private static Corner Folded(Corner corner)
    {
        var p = corner.Position;
        var low = Math.Clamp((1.3f - p.Y) / 0.75f, 0, 1);
        var fold = MathF.Sin(p.Z * 17) * MathF.Sin((p.X * 6) + 1.3f);
        return corner with
        {
            Position = p + new Vector3(MathF.Sign(p.X) * fold * 0.03f * low, fold * 0.015f * low, 0),
            Colour = corner.Colour.Shade(1 + (0.16f * fold * low)),
        };
    }

    /// <summary>A piece of cloth or leather over the back, reaching down both flanks.</summary>
    private static void Over(MeshBuilder mesh, float front, float back, float hem, float thick)
    {
        mesh.Sheet(12, 3, new Vector2(1.2f, front - back), (u, v) =>
        {
            var z = float.Lerp(back, front, v);
            var angle = float.Lerp(-1, 1, u) * MathF.Acos((hem - 1.14f) / 0.345f);
            return new Vector3(
                -MathF.Sin(angle) * (0.290f + thick), 1.14f + (MathF.Cos(angle) * (0.338f + thick)), z);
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
