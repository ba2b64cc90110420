using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>What a horse wears.</summary>
public static class HorseTack
{
    private static readonly Colour Brown = 0x5E4230;

    /// <summary>Saddle, saddle cloth in the clan's colour, stirrups and bridle.</summary>
    public static void Saddle(MeshBuilder mesh)
    {
        mesh.Skin = _ => new Binding(Horse.Seat);
        mesh.Crease = 50;
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        Over(mesh, 0.30f, -0.34f, 1.02f, 0.012f);
        mesh.Paint(Surface.Leather, Brown);
        Over(mesh, 0.20f, -0.24f, 1.18f, 0.030f);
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
            mesh.Bar(4, new(-0.285f, 1.20f, 0.06f), new(-0.345f, 0.84f, 0.14f), 0.010f, 0.010f);
            mesh.Paint(Surface.Steel, 0x9EA3AA);
            mesh.Box(new Vector3(-0.345f, 0.79f, 0.14f), new Vector3(0.12f, 0.014f, 0.06f));
            mesh.Paint(Surface.Leather, Brown);
        });
        Bridle(mesh);
    }

    /// <summary>A cloth from neck to knee in the clan's colour, with its charge on the flanks.</summary>
    public static void Caparison(MeshBuilder mesh)
    {
        mesh.Crease = 60;
        mesh.Paint(Surface.Badge, Colour.White, tinted: true);
        var first = mesh.CornerCount;
        mesh.Skin = Horse.Barrel;
        mesh.Loft(34,
        [
            new(0.56f, 0.400f, 0.980f, -0.13f, square: 2.5f),
            new(0.80f, 0.380f, 0.955f, -0.13f, square: 2.5f),
            new(1.10f, 0.352f, 0.925f, -0.14f, square: 2.5f),
            new(1.30f, 0.325f, 0.880f, -0.15f, square: 2.4f),
            new(1.42f, 0.280f, 0.845f, -0.16f, square: 2.3f),
            new(1.500f, 0.190f, 0.790f, -0.17f, square: 2.2f),
            new(1.550f, 0.100f, 0.745f, -0.18f, square: 2.2f),
            new(1.568f, 0.015f, 0.550f, -0.18f),
        ], open: true);
        mesh.Rework(first, Folded);
        mesh.Skin = Horse.Throat;
        mesh.Loft(14, [.. Horses.NeckRings.Take(4).Select(ring => ring with
        {
            Width = ring.Width + 0.022f, Depth = ring.Depth + 0.026f,
        })]);
        mesh.Rework(first, corner => corner with { Pattern = OnFlank(corner.Position) });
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
            Position = p + new Vector3(MathF.Sign(p.X) * fold * 0.05f * low, fold * 0.015f * low, 0),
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
            mesh.Bar(3, new(-0.060f, 1.745f, 1.33f), new(-0.04f, 1.60f, 0.24f), 0.006f, 0.006f);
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
