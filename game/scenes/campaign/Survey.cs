using System.Runtime.CompilerServices;
using Oathfield.Campaign;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>A campaign's land on a grid, measured once for all loads: what armies walk on and what its pictures are made from.</summary>
public sealed class Survey
{
    public const float Spacing = 4;

    private const float Peaks = 52;

    private readonly Campaign.Ground[] samples;
    private readonly Lazy<Vector2[][]> roads;

    private Survey(EnumMod set)
    {
        var land = CampaignLand.Of(set);
        (Size, Built) = (land.Size, CampaignPlaces.Read(set));
        (Columns, Rows) = ((int)(Size.X / Spacing) + 1, (int)(Size.Y / Spacing) + 1);
        samples = new Campaign.Ground[Columns * Rows];
        float[] heights = new float[samples.Length];
        Parallel.For(0, Rows, row =>
        {
            for (int column = 0; column < Columns; column++)
            {
                var ground = samples[row * Columns + column] = land.At(SpotOf(column, row));
                float height = HeightOf(SpotOf(column, row), ground);

                // The land sinks to its frame.
                int fromEdge = Math.Min(Math.Min(column, Columns - 1 - column), Math.Min(row, Rows - 1 - row));
                heights[row * Columns + column] = float.Lerp(MathF.Min(height, 3), height, Noise.Ease(fromEdge / 10f));
            }
        });
        Built.Places.ForEach(place => Settle(heights, place, land));
        Heights = new HeightField(Columns, Rows, Spacing, heights);
        roads = new(() => Highways.All(this));
    }

    public Vector2 Size { get; }

    public int Columns { get; }

    public int Rows { get; }

    /// <summary>Shared by all, so never handed to the rules.</summary>
    public CampaignPlaces Built { get; }

    /// <summary>Its first sample lies at <see cref="Corner"/>.</summary>
    public HeightField Heights { get; }

    /// <summary>Each as a line of points. They are only seen, so they are laid when first asked for.</summary>
    public Vector2[][] Roads => roads.Value;

    public Vector2 Corner => -Size / 2;

    public static Survey Of(EnumMod set) => Resources.Need<Survey>($"campaign/survey/{set}");

    public Vector2 SpotOf(int column, int row) => Corner + new Vector2(column, row) * Spacing;

    public float HeightAt(Vector2 spot) => Heights.HeightAt(spot.X - Corner.X, spot.Y - Corner.Y);

    /// <summary>The point of the ground, or of the sea over it.</summary>
    public Vector3 On(Vector2 spot) => new(spot.X, MathF.Max(HeightAt(spot), 0), spot.Y);

    /// <summary>The nearest sample.</summary>
    public ref readonly Campaign.Ground At(Vector2 spot)
    {
        var cell = Vector2.Round((spot - Corner) / Spacing);
        return ref Sample((int)cell.X, (int)cell.Y);
    }

    /// <summary>A blend of the four nearest samples.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Campaign.Ground Between(Vector2 spot)
    {
        var cell = (spot - Corner) / Spacing;
        var (column, row) = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y));
        return Mix(
            Mix(Sample(column, row), Sample(column + 1, row), cell.X - column),
            Mix(Sample(column, row + 1), Sample(column + 1, row + 1), cell.X - column),
            cell.Y - row);
    }

    [Resource("campaign/survey/*")]
    private static Survey? Make(string name) => CampaignLand.SetNamed(name) is { } set ? new Survey(set) : null;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Campaign.Ground Mix(in Campaign.Ground a, in Campaign.Ground b, float share) => new(
        float.Lerp(a.Inland, b.Inland, share), float.Lerp(a.Height, b.Height, share), float.Lerp(a.Mountains, b.Mountains, share),
        float.Lerp(a.Hills, b.Hills, share), float.Lerp(a.Desert, b.Desert, share), float.Lerp(a.Forest, b.Forest, share),
        float.Lerp(a.Snow, b.Snow, share))
    {
        Steppe = float.Lerp(a.Steppe, b.Steppe, share),
        ToRiver = float.Lerp(a.ToRiver, b.ToRiver, share),
    };

    /// <summary>The land's own heights are those of a chart. Beside towns and riders, hills must be lower and ranges broader.</summary>
    private static float HeightOf(Vector2 spot, in Campaign.Ground ground)
    {
        if (ground.Inland < 0)
        {
            return ground.Height;
        }

        float foot = MathF.Min(ground.Foot, 8) + MathF.Max(ground.Foot - 8, 0) * 0.6f;
        float range = ground.Mountains > 0 ? Peaks * MathF.Min(ground.Mountains * 1.2f, 0.6f + 0.4f * ground.Mountains) * Ridges(spot) : 0;
        return (foot + range * Noise.Ease(ground.Inland / 50)) * float.Lerp(0.45f, 1, Noise.Ease(ground.ToRiver / 30));
    }

    /// <summary>From 0 to 1: sharp crests with spurs that grow out of them, and smooth valleys between.</summary>
    private static float Ridges(Vector2 spot)
    {
        var (at, sum, weight, share) = (spot / 52 + new Vector2(200), 0f, 1f, 0.56f);
        for (int layer = 0; layer < 3; layer++, share /= 2)
        {
            float crest = 1 - MathF.Abs(2 * Noise.Smooth(at.X, at.Y, layer) - 1);
            sum += crest * crest * weight * share;
            weight = MathF.Min(crest * 1.3f, 1);
            at = new Vector2(at.X * 1.7f - at.Y * 1.2f, at.X * 1.2f + at.Y * 1.7f);
        }

        return 0.16f + 0.84f * sum;
    }

    private ref readonly Campaign.Ground Sample(int column, int row) =>
        ref samples[Math.Clamp(row, 0, Rows - 1) * Columns + Math.Clamp(column, 0, Columns - 1)];

    /// <summary>Makes a flat site for a place and leads rivers around it. The coast stays where it is.</summary>
    private void Settle(float[] heights, Place place, CampaignLand land)
    {
        const float Slope = 16, Detour = 26;
        var cell = Vector2.Round((place.Spot - Corner) / Spacing);
        float level = MathF.Max(heights[(int)cell.Y * Columns + (int)cell.X], 1);
        float flat = place.Radius * MapPieces.PlaceScale + Spacing;
        int reach = (int)((flat + Detour) / Spacing) + 1;
        for (int row = Math.Max((int)cell.Y - reach, 0); row <= Math.Min(cell.Y + reach, Rows - 1); row++)
        {
            for (int column = Math.Max((int)cell.X - reach, 0); column <= Math.Min(cell.X + reach, Columns - 1); column++)
            {
                var away = SpotOf(column, row) - place.Spot;
                float beyond = away.Length() - flat;
                ref var ground = ref samples[row * Columns + column];
                ref float height = ref heights[row * Columns + column];
                height = float.Lerp(height, level, Noise.Ease(1 - beyond / Slope) * Noise.Ease(ground.Inland / 6));
                if (beyond < Detour && ground.ToRiver < flat + Detour)
                {
                    // The whole circle is squeezed into the ring outside the site. A river would come out too thin for the grid there.
                    float widening = 2 * Noise.Ease((Detour - beyond) / 8);
                    var source = beyond > 0 ? Vector2.Normalize(away) * (flat + Detour) * beyond / Detour : Vector2.Zero;
                    ground = ground with { ToRiver = land.At(place.Spot + source).ToRiver - widening + 4 * MathF.Max(2 - beyond, 0) };
                }
            }
        }
    }
}
