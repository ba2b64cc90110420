using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// The land behind the main menu: a camp on a brow at the origin, a meadow and a lake below it, and a castle on a hill beyond.
/// </summary>
internal static class MenuValley
{
    public const float CampHeight = 14;
    public const float CastleHeight = 24;

    public static readonly Vector2 CastleHill = new(38, 245);
    public static readonly Vector2 Lake = new(-78, 170);
    public static readonly Vector2 Hearth = new(0.2f, 9.2f);

    public static readonly Countryside Country = new(Height, Paint);

    public static Vector3 At(float x, float z) => new(x, Height(x, z), z);

    /// <summary>Where the road from the camp to the castle's gate is at a depth.</summary>
    public static float Road(float z) => 0.13f * z + 7 * MathF.Sin(z / 26 - 2.6f) * Maths.Ease(215, 180, z) * Maths.Ease(0, 50, z);

    /// <summary>The lake's surface is at 0.</summary>
    public static float Height(float x, float z)
    {
        var (place, rough) = (new Vector2(x, z), Noise.Layered(x / 26, z / 26, 4, 3) - 0.5f);
        float rim = Maths.Ease(500, 380, MathF.Max(MathF.Abs(x), MathF.Abs(z)));
        float hills = 60 * Maths.Ease(150, 360, Vector2.Distance(place, new(-40, 130))) * Noise.Layered(x / 150, z / 150, 4, 8);
        float height = 3 + 1.6f * rough + rim * hills;
        height -= 8 * Maths.Ease(1.2f, 0.65f, ((place - Lake) / new Vector2(92, 115)).Length() + rough * 0.3f);

        // The slope is hollow, so that all of it is seen from the brow.
        float brow = Maths.Clamp01(1 - (Vector2.Distance(place, new(4, -10)) - 20.5f) / 84);
        height = float.Lerp(height, CampHeight + 0.3f * rough, brow * brow);

        float fromCastle = Vector2.Distance(place, CastleHill);
        return float.Lerp(height, CastleHeight, Maths.Ease(116, 44, fromCastle + rough * 26 * Maths.Ease(46, 62, fromCastle)));
    }

    /// <summary>How thick the woods are, 0..1. They leave the meadow and the hilltop free.</summary>
    public static float Wooded(float x, float z)
    {
        var place = new Vector2(x, z);
        float open = Maths.Ease(62, 84, Vector2.Distance(place, CastleHill)) * Maths.Ease(130, 160, place.Length())
            * Maths.Ease(26, 44, MathF.Abs(x - Road(z)) + MathF.Max(0, z - CastleHill.Y));
        return open * Maths.Ease(0.4f, 0.52f, Noise.Layered(x / 70, z / 70, 3, 21)) * Maths.Ease(1, 2.5f, Height(x, z));
    }

    private static void Paint(float x, float z, Span<float> shares)
    {
        var (height, ragged) = (Height(x, z), Noise.Layered(x / 7, z / 7, 2, 5) - 0.5f);
        float slope = new Vector2(Height(x + 1, z) - height, Height(x, z + 1) - height).Length();
        LandForms.Cover(shares, GroundLayer.Dry, Maths.Ease(0.45f, 0.75f, Noise.Layered(x / 34, z / 34, 3, 6) + 0.3f * ragged));
        LandForms.Cover(shares, GroundLayer.Woods, Wooded(x, z));
        LandForms.Cover(shares, GroundLayer.Gravel, Maths.Ease(1, 0.3f, height + ragged));
        LandForms.Cover(shares, GroundLayer.Rock, Maths.Ease(0.62f, 0.8f, slope + 0.5f * ragged));
        LandForms.Cover(shares, GroundLayer.Track, Maths.Ease(1.8f, 0.4f, Vector2.Distance(new(x, z), Hearth) + ragged));
        if (z > 16 && z < CastleHill.Y)
        {
            LandForms.Cover(shares, GroundLayer.Track, Maths.Ease(3.2f, 1.4f, MathF.Abs(x - Road(z)) + ragged));
        }
    }
}
