using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The village's ground: a level green where two roads cross, a pond, the mill's hill, and strips of field.</summary>
internal static class VillageLand
{
    /// <summary>The height of the village green.</summary>
    public const float Green = 6;

    /// <summary>From the crossroads to the edge of the level.</summary>
    public const float Reach = 112;

    public static readonly Vector2 MillHill = new(52, 56);
    public static readonly Vector3 PondPlace = new(-38, Green - 0.3f, -35);
    public static readonly Rect[] Cornfields = [new(25, -77, 40, 28), new(43, -45, 32, 20), new(-57, 48, 32, 28)];
    public static readonly Rect[] Gardens = [new(-25, -45, 8, 8), new(17, -43, 12, 8)];
    public static readonly Rect Stubble = new(-84, 23, 28, 18);

    public static readonly LevelGround Soil = new("village", new Rect(-Reach, -Reach, Reach * 2, Reach * 2), Height, Paint, Woods);

    public static float Height(float x, float z)
    {
        var (place, rim) = (new Vector2(x, z), Maths.Ease(500, 380, MathF.Max(MathF.Abs(x), MathF.Abs(z))));
        float away = place.Length();
        return Green
            + Maths.Ease(55, 110, away) * 5 * (Noise.Layered(x / 70, z / 70, 2, 3) - 0.45f)
            + rim * Maths.Ease(115, 300, away) * 46 * Noise.Layered(x / 150, z / 150, 4, 8)
            + 7 * Maths.Ease(34, 5, Vector2.Distance(place, MillHill))
            - 0.9f * Maths.Ease(1.1f, 0.3f, FromPond(x, z));
    }

    public static bool IsMeadow(Vector2 place) => place.Length() > 14 && FromRoad(place.X, place.Y) > 4 && FromPond(place.X, place.Y) > 1.2f
        && !Holds(Cornfields, place) && !Holds(Gardens, place) && !Stubble.Contains(place) && Vector2.Distance(place, MillHill) > 22;

    /// <summary>0 in its middle, about 1 on its bank.</summary>
    private static float FromPond(float x, float z) =>
        new Vector2((x - PondPlace.X) / 10, (z - PondPlace.Z) / 8).Length() + 0.3f * (Noise.Smooth(x / 5, z / 5, 2) - 0.5f);

    /// <summary>Metres to the middle of the nearest road. They wind more and more beyond the houses.</summary>
    private static float FromRoad(float x, float z)
    {
        return MathF.Min(MathF.Abs(x - Winding(z)), MathF.Abs(z + Winding(x)));

        static float Winding(float along) => MathF.Sin(along / 19) * (1 + 7 * Maths.Ease(50, 200, MathF.Abs(along)));
    }

    private static float Woods(float x, float z) => Maths.Ease(Reach + 2, Reach + 10, MathF.Max(MathF.Abs(x), MathF.Abs(z)))
        * Maths.Ease(0.36f, 0.48f, Noise.Layered(x / 70, z / 70, 3, 21)) * Maths.Ease(5, 9, FromRoad(x, z));

    private static void Paint(float x, float z, Span<float> shares)
    {
        var (place, ragged) = (new Vector2(x, z), Noise.Layered(x / 4, z / 4, 2, 5) - 0.5f);
        LandForms.Cover(shares, GroundLayer.Dry, Maths.Ease(0.45f, 0.75f, Noise.Layered(x / 30, z / 30, 3, 6) + 0.3f * ragged));
        LandForms.Cover(shares, GroundLayer.Woods, Woods(x, z));
        LandForms.Cover(shares, GroundLayer.Lush, Maths.Ease(2.2f, 1.2f, FromPond(x, z)));
        LandForms.Cover(shares, GroundLayer.Dry, Stubble.Contains(place) ? 1 : 0);

        float toMill = Math.Clamp(Vector2.Dot(place, MillHill) / MillHill.LengthSquared(), 0, 1);
        float trodden = MathF.Min(MathF.Min(FromRoad(x, z), place.Length() - 7), Vector2.Distance(place, MillHill * toMill) + 1.3f);
        LandForms.Cover(shares, GroundLayer.Track, Maths.Ease(3.3f, 1.8f, trodden + ragged * 2.5f));
        LandForms.Cover(shares, GroundLayer.Track, Holds(Cornfields, place) || Holds(Gardens, place) ? 0.9f : 0);
        LandForms.Cover(shares, GroundLayer.Track, Maths.Ease(1, 0.8f, FromPond(x, z)));
    }

    private static bool Holds(Rect[] plots, Vector2 place)
    {
        foreach (var plot in plots)
        {
            if (plot.Contains(place))
            {
                return true;
            }
        }

        return false;
    }
}
