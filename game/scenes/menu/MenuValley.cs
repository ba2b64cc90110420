using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// The land behind the main menu: a camp on a brow at the origin, a lake below it, and a castle on a rock across the water.
/// </summary>
internal static class MenuValley
{
    public const float CampHeight = 19;
    public const float CastleHeight = 21;

    public static readonly Vector2 CastleRock = new(34, 176);

    public static readonly Countryside Country = new(Height, Paint);

    private static readonly Vector2 Lake = new(-42, 150);

    public static Vector3 At(float x, float z) => new(x, Height(x, z), z);

    /// <summary>The lake's surface is at 0.</summary>
    public static float Height(float x, float z)
    {
        var (place, rough) = (new Vector2(x, z), Noise.Layered(x / 26, z / 26, 4, 3) - 0.5f);
        var rim = Maths.Ease(500, 380, MathF.Max(MathF.Abs(x), MathF.Abs(z)));
        var height = 4 + (3 * rough)
            + (rim * 52 * Maths.Ease(110, 330, Vector2.Distance(place, Lake)) * Noise.Layered(x / 150, z / 150, 4, 8));
        height -= 10 * Maths.Ease(1.25f, 0.6f, ((place - Lake) / new Vector2(105, 92)).Length() + (rough * 0.35f));
        height = float.Lerp(height, CampHeight + (0.5f * rough), Maths.Ease(72, 9, Vector2.Distance(place, new Vector2(6, 0))));

        // Sheer towards the lake, a long slope on the side of the road.
        var toRock = place - CastleRock;
        var foot = float.Lerp(58, 96, Maths.Ease(-10, 50, toRock.X));
        return float.Lerp(height, CastleHeight, Maths.Ease(foot, 36, toRock.Length() + (rough * 16 * Maths.Ease(34, 46, toRock.Length()))));
    }

    /// <summary>How thick the woods are, 0..1. They leave the view from the camp free.</summary>
    public static float Woods(float x, float z)
    {
        var place = new Vector2(x, z);
        var open = MathF.Min(Maths.Ease(44, 62, Vector2.Distance(place, CastleRock)), Maths.Ease(95, 120, place.Length()));
        return open * Maths.Ease(0.44f, 0.54f, Noise.Layered(x / 70, z / 70, 3, 21)) * Maths.Ease(1, 2.5f, Height(x, z));
    }

    private static void Paint(float x, float z, Span<float> shares)
    {
        var (height, ragged) = (Height(x, z), Noise.Layered(x / 7, z / 7, 2, 5) - 0.5f);
        var slope = new Vector2(Height(x + 1, z) - height, Height(x, z + 1) - height).Length();
        LandForms.Cover(shares, GroundLayer.Dry, Maths.Ease(0.45f, 0.75f, Noise.Layered(x / 34, z / 34, 3, 6) + (0.3f * ragged)));
        LandForms.Cover(shares, GroundLayer.Woods, Woods(x, z));
        LandForms.Cover(shares, GroundLayer.Track, Maths.Ease(2.4f, 0.6f, Vector2.Distance(new(x, z), MenuBackdrop.Hearth) + ragged));
        LandForms.Cover(shares, GroundLayer.Gravel, Maths.Ease(1, 0.3f, height + ragged));
        LandForms.Cover(shares, GroundLayer.Rock, Maths.Ease(0.6f, 0.85f, slope + (0.5f * ragged)));
    }
}
