/*
 * Adds stone details of walls and towers, and pointed roofs, to a mesh that the caller passes in.
 * Battlement and RoundBattlement lay a solid parapet 0.75 high and then have Merlon set a tooth
 * with its capstone at even steps of length or angle. The public methods paint before they add
 * shapes, so none depends on the paint the caller had set.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Buildings;

/// <summary>What every fortification is made of.</summary>
internal static class Masonry
{
    private const float MerlonHeight = 1.05f;

    public static readonly Colour Stone = 0xB4AA98;
    public static readonly Colour Trim = 0xC8BEAA;
    public static readonly Colour Oak = 0x7A5C42;
    public static readonly Colour Slate = 0x6E7480;
    public static readonly Colour Clay = 0xA85A40;

    /// <summary>Merlons with capstones along a straight line; they face +z before the line is turned.</summary>
    public static void Battlement(MeshBuilder mesh, Vector3 from, Vector3 to, float thick = 0.55f)
    {
        float length = Vector3.Distance(from, to);
        // Turns local +x onto the way between the ends: a line toward +z gives Atan2(-1, 0), or
        // -90 degrees. No tilt is applied, so the parapet stays level at the height of its first
        // end.
        float yaw = float.RadiansToDegrees(MathF.Atan2(-(to.Z - from.Z), to.X - from.X));
        using var _ = mesh.At(from, yaw);
        mesh.Paint(Surface.Stone, Stone);
        mesh.Box(new Vector3(length / 2, 0, 0), new Vector3(length, 0.75f, thick), 0.04f);
        // Merlons stand about 1.7 apart, stretched to fit: a length of 10 gives 5.88, so 6 of
        // them, 1.67 apart. Max keeps one on a very short wall.
        int count = Math.Max(1, (int)MathF.Round(length / 1.7f));
        for (int i = 0; i < count; i++)
        {
            Merlon(mesh, new Vector3((i + 0.5f) * length / count, 0.75f, 0), thick);
        }
    }

    /// <summary>Merlons around a round tower.</summary>
    public static void RoundBattlement(MeshBuilder mesh, float y, float radius)
    {
        mesh.Paint(Surface.Stone, Stone);
        var (inner, top) = (radius - 0.55f, y + 0.75f);
        mesh.Lathe(24, [new(inner, y), new(radius, y), new(radius, top), new(inner, top), new(inner, y)], open: true);
        int count = (int)(MathF.Tau * radius / 1.8f);
        for (int i = 0; i < count; i++)
        {
            using (mesh.At(new Vector3(0, y + 0.75f, 0), yaw: 360f * i / count))
            {
                // Half the thickness is 0.275, so the merlon's outer face lies 0.015 inside the
                // parapet's.
                Merlon(mesh, new Vector3(0, 0, radius - 0.29f), 0.55f);
            }
        }
    }

    /// <summary>A few stones stand out of the wall, and their edges break up its plain face.</summary>
    public static void ProudStones(
        MeshBuilder mesh, float left, float right, float low, float high, float z, int seed, Colour? stone = null)
    {
        if (!mesh.IsNear)
        {
            return;
        }

        int count = (int)((right - left) * (high - low) * 0.16f);
        for (int i = 0; i < count; i++)
        {
            mesh.Paint(Surface.Rock, (stone ?? Stone).Shade(float.Lerp(0.86f, 1.12f, Noise.At(i, 3, seed))));
            float x = float.Lerp(left + 0.5f, right - 0.5f, Noise.At(i, 1, seed));
            // Snapped down to rows 0.38 high, counted from y = 0: 1.0 becomes 0.76. A stone 0.34
            // high, raised by 0.02, leaves an even joint above and below.
            float y = MathF.Floor(float.Lerp(low, high - 0.4f, Noise.At(i, 2, seed)) / 0.38f) * 0.38f;
            mesh.Box(new Vector3(x, y + 0.02f, z), new Vector3(0.68f, 0.34f, 0.1f), 0.03f);
        }
    }

    public static void ArrowSlit(MeshBuilder mesh, Vector3 foot, Colour? trim = null)
    {
        mesh.Paint(Surface.Rock, trim ?? Trim);
        // Each jamb covers 0.09 to 0.31 on its side and the dark box reaches 0.1, so they overlap
        // and leave no gap; the box is shallower and looks sunk.
        mesh.Box(foot + new Vector3(-0.2f, -0.1f, 0), new Vector3(0.22f, 1.5f, 0.14f), 0.02f);
        mesh.Box(foot + new Vector3(0.2f, -0.1f, 0), new Vector3(0.22f, 1.5f, 0.14f), 0.02f);
        mesh.Paint(Surface.Plain, 0x1C1815);
        mesh.Box(foot, new Vector3(0.2f, 1.3f, 0.05f));
    }

    /// <summary>A pointed roof with a ball on top.</summary>
    public static void Cone(MeshBuilder mesh, float y, float radius, float height, Colour tiles)
    {
        mesh.Paint(Surface.Tiles, tiles);
        // From inside the wall out to the lip, then up to the tip. The radius has to exceed 0.7,
        // or the first point would cross the axis.
        mesh.Lathe(20,
        [
            new(radius - 0.7f, y + 0.12f), new(radius + 0.35f, y - 0.25f), new(radius + 0.38f, y - 0.15f),
            new(radius * 0.72f, y + height * 0.26f), new(radius * 0.36f, y + height * 0.62f), new(0.05f, y + height),
        ], open: true);
        mesh.Paint(Surface.Steel, 0xC9A254);
        using var _ = mesh.At(new Vector3(0, y + height, 0));
        mesh.Lathe(8, [new(0.04f, -0.1f), new(0.04f, 0.35f), new(0.15f, 0.5f), new(0.12f, 0.65f), new(0.01f, 0.9f)]);
    }

    private static void Merlon(MeshBuilder mesh, Vector3 foot, float thick)
    {
        mesh.Paint(Surface.Stone, Stone);
        mesh.Box(foot, new Vector3(0.95f, MerlonHeight, thick), 0.05f);
        mesh.Paint(Surface.Rock, Trim);
        mesh.Box(foot + new Vector3(0, MerlonHeight, 0), new Vector3(1.05f, 0.13f, thick + 0.12f), 0.03f);
    }
}
