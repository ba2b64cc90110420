using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>Hair and beards: shells around the head, thick where hair grows. The copy's tint is the hair's colour.</summary>
public static class Hair
{
    /// <summary>Eyebrows alone, for shaven heads and under helmets.</summary>
    public static void Brows(MeshBuilder mesh)
    {
        Begin(mesh);
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        mesh.BothSides(() => mesh.Loft(5,
        [
            new(new Vector3(-0.012f, 1.702f, 0.1005f), 0.0045f, 0.005f),
            new(new Vector3(-0.034f, 1.711f, 0.094f), 0.005f, 0.005f),
            new(new Vector3(-0.054f, 1.704f, 0.077f), 0.002f, 0.003f),
        ]));
    }

    public static void Short(MeshBuilder mesh)
    {
        Brows(mesh);
        Head.Shell(mesh, p => Grown(0.016f, Above(p, Hairline(p))) + Locks(p, 9, 0.004f));
    }

    public static void Long(MeshBuilder mesh)
    {
        Brows(mesh);
        Head.Shell(mesh, p =>
        {
            var front = Above(p, Hairline(p));
            var behind = p.Z < 0.012f ? 1 : 0;
            var fall = 0.02f + (MathF.Max(0, 1.62f - p.Y) * 0.18f);
            return Grown(fall, MathF.Max(front, behind)) + Locks(p, 11, 0.006f);
        });
    }

    /// <summary>A full beard with a moustache.</summary>
    public static void Beard(MeshBuilder mesh)
    {
        Begin(mesh);
        Head.Shell(mesh, p =>
        {
            var cheek = 1.618f + (0.6f * MathF.Max(0, 0.05f - p.Z)) - (0.022f * Bump(MathF.Abs(p.X) - 0.05f, 0.03f));
            var grows = p.Y < cheek && p.Y > 1.53f && p.Z > -0.005f;
            var chin = Bump(p.X, 0.05f) * Bump(p.Y - 1.57f, 0.03f);
            return (grows ? 0.007f + (0.024f * chin) : -0.012f) + Locks(p, 10, 0.003f);
        });
        Moustache(mesh);
    }

    public static void Moustache(MeshBuilder mesh)
    {
        Begin(mesh);
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        mesh.BothSides(() => mesh.Loft(6,
        [
            new(new Vector3(0, 1.622f, 0.108f), 0.006f, 0.007f),
            new(new Vector3(-0.018f, 1.617f, 0.106f), 0.009f, 0.009f),
            new(new Vector3(-0.036f, 1.603f, 0.093f), 0.007f, 0.008f),
            new(new Vector3(-0.046f, 1.584f, 0.082f), 0.002f, 0.002f),
        ]));
    }

    /// <summary>A few days without a razor.</summary>
    public static void Stubble(MeshBuilder mesh)
    {
        Begin(mesh);
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        Head.Shell(mesh, p => p.Y is < 1.612f and > 1.545f && p.Z > 0.01f ? 0.002f : -0.012f);
    }

    private static void Begin(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        mesh.Skin = Human.Torso;
        mesh.Crease = 60;
        mesh.Paint(Surface.Hair, Colour.White, tinted: true);
    }

    /// <summary>The height above which hair grows: high over the forehead, low at the nape.</summary>
    private static float Hairline(Vector3 p)
    {
        var front = (p.Z + 0.02f) / 0.08f;
        return float.Lerp(1.56f, 1.742f, Noise.Ease(front));
    }

    private static float Above(Vector3 p, float line) => p.Y > line ? 1 : 0;

    private static float Grown(float thickness, float grows) => grows > 0 ? thickness : -0.012f;

    /// <summary>Strands that stand out a little, as if combed with the fingers.</summary>
    private static float Locks(Vector3 p, int count, float depth) =>
        depth * MathF.Sin((MathF.Atan2(p.X, p.Z) * count) + (p.Y * 40));

    private static float Bump(float distance, float width) => MathF.Exp(-distance * distance / (width * width));
}
