using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>The carpenter's stock from which every engine is made, and into which it falls again.</summary>
public static class Timber
{
    internal static readonly Colour Oak = 0x8A6848;
    internal static readonly Colour DarkOak = 0x654A34;
    internal static readonly Colour Ash = 0xA4845C;
    internal static readonly Colour Iron = 0x524A42;
    internal static readonly Colour Hemp = 0xB8A070;
    internal static readonly Colour Bronze = 0xB0843E;

    /// <summary>A spoked wheel of radius 1 that turns about x.</summary>
    public static void Wheel(MeshBuilder mesh)
    {
        using var _ = mesh.At(Vector3.Zero, roll: 90);
        mesh.Paint(Surface.Wood, Oak);
        mesh.Lathe(20, [new(0.74f, -0.13f), new(0.96f, -0.13f), new(0.96f, 0.13f), new(0.74f, 0.13f), new(0.74f, -0.13f)], open: true);
        mesh.Lathe(10, [new(0.17f, -0.24f), new(0.25f, -0.1f), new(0.25f, 0.1f), new(0.17f, 0.24f)]);
        for (int spoke = 0; spoke < 4; spoke++)
        {
            using (mesh.At(Vector3.Zero, yaw: spoke * 45))
            {
                mesh.Beam(new(0, 0, -0.78f), new(0, 0, 0.78f), 0.13f, 0.15f, 0.02f);
            }
        }

        mesh.Paint(Surface.Steel, Iron);
        mesh.Lathe(20, [new(0.95f, -0.14f), new(1, -0.14f), new(1, 0.14f), new(0.95f, 0.14f)], open: true);
        mesh.Lathe(8, [new(0.1f, -0.3f), new(0.1f, 0.3f)]);
    }

    /// <summary>A metre of rope along +z.</summary>
    public static void Rope(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Rope, Hemp);
        mesh.Bar(5, Vector3.Zero, Vector3.UnitZ, 0.025f, 0.025f);
    }

    /// <summary>A drum with handspikes that turns about x, 2 m from end to end.</summary>
    public static void Windlass(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Ash);
        mesh.Bar(10, new(-1, 0, 0), new(1, 0, 0), 0.12f, 0.12f);
        mesh.BothSides(() =>
        {
            mesh.Bar(6, new(0.94f, -0.52f, 0), new(0.94f, 0.52f, 0), 0.035f, 0.035f);
            mesh.Bar(6, new(0.94f, 0, -0.52f), new(0.94f, 0, 0.52f), 0.035f, 0.035f);
        });
        mesh.Paint(Surface.Rope, Hemp);
        mesh.Bar(10, new(-0.3f, 0, 0), new(0.3f, 0, 0), 0.17f, 0.17f);
        mesh.Paint(Surface.Steel, Iron);
        mesh.BothSides(() => mesh.Bar(12, new(0.52f, 0, 0), new(0.57f, 0, 0), 0.24f, 0.24f));
    }

    /// <summary>A broken timber, 1 m along z and 1 m through, to be scaled.</summary>
    public static void Splinter(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Oak);
        mesh.Beam(new(0, 0, -0.5f), new(0, 0, 0.38f), 1, 1, 0.01f);
        mesh.Paint(Surface.Wood, 0xC8A878);
        mesh.Bar(4, new(-0.2f, 0.1f, 0.36f), new(-0.3f, 0.2f, 0.56f), 0.34f, 0.02f);
        mesh.Bar(4, new(0.22f, -0.12f, 0.36f), new(0.3f, -0.2f, 0.48f), 0.3f, 0.02f);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Beam(new(0, 0, -0.3f), new(0, 0, -0.25f), 1.08f, 1.08f);
    }

    /// <summary>An iron plate with a bolt at each end, on a face that looks along x.</summary>
    internal static void Strap(MeshBuilder mesh, Vector3 from, Vector3 to)
    {
        var (surface, colour) = (mesh.Surface, mesh.Colour);
        mesh.Paint(Surface.Steel, Iron);
        if (mesh.Detail != Detail.Far)
        {
            mesh.Beam(from, to, 0.03f, 0.1f);
        }

        foreach (float share in mesh.IsNear ? (ReadOnlySpan<float>)[0.12f, 0.88f] : [])
        {
            mesh.Blob(5, Vector3.Lerp(from, to, share), new Vector3(0.04f, 0.03f, 0.03f));
        }

        mesh.Paint(surface, colour);
    }

    /// <summary>A hide of about a metre by a metre, pegged flat in the plane of x and y.</summary>
    internal static void Hide(MeshBuilder mesh, float width, float height, int seed)
    {
        ReadOnlySpan<int> coats = [0x8F6B48, 0x6B4A30, 0xA98B66, 0x7C5A3C, 0x54402F];
        mesh.Paint(Surface.Leather, coats[(int)(Noise.At(seed, 1) * 4.99f)]);
        Vector2[] outline =
        [
            new(-0.52f, -0.56f), new(-0.2f, -0.44f), new(0, -0.54f), new(0.2f, -0.44f), new(0.52f, -0.56f), new(0.44f, -0.1f),
            new(0.46f, 0.2f), new(0.54f, 0.5f), new(0, 0.47f), new(-0.54f, 0.5f), new(-0.46f, 0.2f), new(-0.44f, -0.1f),
        ];
        using var _ = mesh.At(Vector3.Zero, roll: (Noise.At(seed, 2) - 0.5f) * 9);
        mesh.Plate(Array.ConvertAll(outline, corner => corner * new Vector2(width, height)), 0.04f + 0.02f * (seed % 3));
    }

    /// <summary>A round shield in its owner's colour that looks along +x.</summary>
    internal static void Shield(MeshBuilder mesh, Vector3 centre, bool tinted)
    {
        using var _ = mesh.At(centre, roll: -90);
        mesh.Paint(Surface.Plain, tinted ? Colour.White : 0xD8C490, tinted);
        mesh.Lathe(14, [new(0.44f, -0.02f), new(0.44f, 0.03f), new(0.12f, 0.07f)]);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Lathe(8, [new(0.12f, 0.06f), new(0.09f, 0.13f), new(0.01f, 0.16f)]);
        mesh.Lathe(14, [new(0.45f, -0.02f), new(0.46f, 0.04f), new(0.41f, 0.045f)], open: true);
    }

    /// <summary>A walk of boards with cleats, from its hinge along +z.</summary>
    internal static void Gangway(MeshBuilder mesh, float width, float length)
    {
        mesh.Paint(Surface.Planks, Ash);
        mesh.Box(new Vector3(0, -0.1f, length / 2), new Vector3(width, 0.1f, length), 0.02f);
        mesh.Paint(Surface.Wood, DarkOak);
        mesh.BothSides(() => mesh.Beam(new(width / 2, -0.05f, 0), new(width / 2, -0.05f, length), 0.14f, 0.24f, 0.02f));
        for (float z = 0.35f; z < length && mesh.Detail != Detail.Far; z += 0.6f)
        {
            mesh.Box(new Vector3(0, -0.16f, z), new Vector3(width, 0.19f, 0.08f));
        }

        // The hooks that bite into what it falls on.
        mesh.Paint(Surface.Steel, Iron);
        mesh.BothSides(() => mesh.Bar(5, new(width / 2, 0, length - 0.1f), new(width / 2, -0.45f, length + 0.1f), 0.07f, 0.01f));
    }
}
