using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The four shapes of land, in the order of the landscape numbers. Each comes in three climates.</summary>
public enum Relief
{
    Plain,
    Hills,
    Mountains,
    Coast,
}

/// <summary>The splat layers of every terrain. A climate says what each looks like.</summary>
public enum GroundLayer
{
    Open,
    Dry,
    Woods,
    Track,
    Gravel,
    Rock,
    Beach,
    Lush,
}

/// <summary>
/// The formulas of the land: a square of 1000 m that repeats on all sides. Battles are fought around a few points of it,
/// and there it is gentle and open.
/// </summary>
public static class LandForms
{
    public const int Extent = drel_terrain.TileSize * drel_terrain.TilesAcross;
    public const int LayerCount = 8;

    /// <summary>How far north of the middle of the field the sea begins, give or take its bays.</summary>
    public const float ShoreDistance = 178;

    private const float Tile = drel_terrain.TileSize;
    private const float SeaBed = -9;

    /// <summary>The layouts whose playable square lies around a gentle point.</summary>
    public static int[] Variants(Relief relief) => relief == Relief.Coast ? [0, 4, 8, 12] : [0, 2, 8, 10];

    public static float Height(Relief relief, float x, float z)
    {
        // Crooked coordinates hide the grid that the noise is made on.
        var (u, v) = (x + 70 * (Hills(x, z, 5, 2, 1) - 0.5f), z + 70 * (Hills(x, z, 5, 2, 2) - 0.5f));
        var (away, bumps) = (FromField(relief, x, z), 1.6f * (Hills(u, v, 36, 3, 3) - 0.5f));
        return relief switch
        {
            Relief.Plain => bumps + 9 * (Hills(u, v, 7, 2, 4) - 0.5f) + 24 * Maths.Ease(130, 330, away) * Hills(u, v, 6, 3, 5),
            Relief.Hills => bumps + 46 * (Hills(u, v, 8, 2, 6) - 0.5f) * float.Lerp(0.6f, 1, Maths.Ease(40, 220, away))
                + 62 * Maths.Ease(120, 330, away) * Hills(u, v, 8, 4, 7),
            Relief.Mountains => bumps * 1.4f + 24 * (Hills(u, v, 8, 3, 8) - 0.5f) + away * 0.06f
                + Maths.Ease(140, 350, away + 90 * (Hills(u, v, 10, 3, 9) - 0.6f)) * (35 + 105 * Ridges(u, v, 7, 10)),
            _ => CoastHeight(x, z < 3 * Tile ? z : z - Extent, u, v, bumps),
        };
    }

    /// <summary>Beach and sea bed, by the place measured from the middle of the field. They are the same in every layout.</summary>
    public static float Shore(float x, float z)
    {
        float inland = Inland(x, z);
        return inland < 0 ? MathF.Max(inland * 0.06f, SeaBed) : inland * 0.04f;
    }

    /// <summary>Fills in each layer's share of a place.</summary>
    /// <param name="slope">Rise over run.</param>
    /// <param name="hollow">How far the place lies below the ground around it.</param>
    public static void Paint(Relief relief, float x, float z, float slope, float hollow, Span<float> shares)
    {
        var (away, ragged) = (FromField(relief, x, z), Hills(x, z, 70, 2, 11) - 0.5f);
        float woods = Hills(x, z, 9, 3, 12) + 0.1f * ragged - 0.3f * Maths.Ease(150, 60, away);
        shares.Clear();
        shares[(int)GroundLayer.Open] = 1;
        Cover(shares, GroundLayer.Dry, Maths.Ease(0.44f, 0.72f, Hills(x, z, 16, 4, 13) - hollow * 0.1f + 0.2f * ragged));
        Cover(shares, GroundLayer.Lush, Maths.Ease(0.5f, 0.75f, Hills(x, z, 21, 3, 14) + hollow * 0.14f + 0.2f * ragged));
        Cover(shares, GroundLayer.Woods, Maths.Ease(0.48f, 0.55f, woods));
        Cover(shares, GroundLayer.Track, 0.62f * Maths.Ease(0.7f, 0.82f, Hills(x, z, 44, 3, 15)));
        Cover(shares, GroundLayer.Gravel, Maths.Ease(0.46f, 0.7f, slope + 0.35f * ragged + Stony(relief, x, z)));
        Cover(shares, GroundLayer.Track, Maths.Ease(3.3f, 0.9f, FromRoad(relief, x, z) + ragged) * Maths.Ease(0.5f, 0.3f, slope));
        Cover(shares, GroundLayer.Rock, Maths.Ease(0.62f, 0.85f, slope + 0.3f * ragged));
        if (relief == Relief.Coast && z < 3 * Tile)
        {
            Cover(shares, GroundLayer.Beach, Maths.Ease(46, 26, Inland(x - Tile, z - Tile) + 24 * ragged));
        }
    }

    private static float Hills(float x, float z, int across, int layers, int seed) =>
        Noise.LayeredTiles(x / Extent, z / Extent, across, layers, seed * 10);

    /// <summary>Worn crests, with smaller ones on their flanks.</summary>
    private static float Ridges(float x, float z, int across, int seed)
    {
        var (sum, share) = (0f, 0.58f);
        for (int layer = 0; layer < 4; layer++, across *= 2, share *= 0.45f)
        {
            float side = 2 * Hills(x, z, across, 1, seed + layer) - 1;
            float crest = 1.1f - MathF.Sqrt(side * side + 0.02f);
            sum += share * crest * crest;
        }

        return sum;
    }

    private static float Stony(Relief relief, float x, float z) =>
        relief == Relief.Mountains ? 0.5f * Maths.Ease(0.58f, 0.8f, Hills(x, z, 24, 3, 16)) : 0;

    /// <summary>Metres from the nearest line on which fields have their middles.</summary>
    private static float FromLine(float place) => MathF.Abs(Maths.Repeat(place, 2 * Tile) - Tile);

    private static float FromField(Relief relief, float x, float z) => relief == Relief.Coast
        ? MathF.Abs((z < 3 * Tile ? z : z - Extent) - Tile)
        : new Vector2(FromLine(x), FromLine(z)).Length();

    /// <summary>One road winds past the middle of each field; on the plain a second one crosses it.</summary>
    private static float FromRoad(Relief relief, float x, float z)
    {
        static float Winding(float along) =>
            14 + 26 * MathF.Sin(along * MathF.Tau * 3 / Extent) + 7 * MathF.Sin(along * MathF.Tau * 8 / Extent);
        return relief switch
        {
            Relief.Plain => MathF.Min(FromLine(x + Winding(z)), FromLine(z - 62 + Winding(x))),
            Relief.Coast => MathF.Abs(z - Tile - 60 + Winding(x)),
            _ => FromLine(x + Winding(z)),
        };
    }

    private static float Inland(float x, float z) =>
        ShoreDistance - z + 13 * MathF.Sin(x * MathF.Tau / Tile) + 5 * MathF.Sin(x * MathF.Tau * 2 / Tile + 1);

    /// <summary>Behind the last hills the land drops to the sea bed again, where it meets its own far edge out of sight.</summary>
    private static float CoastHeight(float x, float z, float u, float v, float bumps)
    {
        float inland = Inland(x - Tile, z - Tile);
        float downs = Maths.Ease(18, 70, inland) * (bumps + 9 * (Hills(u, v, 11, 2, 17) - 0.3f))
            + Maths.Ease(290, 500, inland) * 55 * Hills(u, v, 7, 4, 18);
        return float.Lerp(SeaBed, Shore(x - Tile, z - Tile) + downs, Maths.Ease(-Tile, -Tile * 0.7f, z));
    }

    /// <summary>Lays a share of a layer over all that is there.</summary>
    public static void Cover(Span<float> shares, GroundLayer layer, float share)
    {
        foreach (ref float below in shares)
        {
            below *= 1 - share;
        }

        shares[(int)layer] += share;
    }
}
