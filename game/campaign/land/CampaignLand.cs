using System.Runtime.CompilerServices;
using Oathfield.Content;
using Oathfield.Engine.Rendering;

namespace Oathfield.Campaign;

/// <summary>What a feature of the land is.</summary>
public enum LandKind
{
    Land,
    Sea,
    Mountains,
    Hills,
    Steppe,
    Desert,
    Forest,
    Snow,
    River,
}

/// <summary>An outline, or with a radius a band along a line of points.</summary>
public sealed class LandFeature
{
    public string Name = "";
    public LandKind Kind;
    public float Radius;
    public Vector2[] Points = [];

    private Vector2[]? corners;

    /// <summary>Whether <see cref="Depth"/> could come out above a value: much quicker to tell than the depth itself.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool MayExceed(float depth, Vector2 place)
    {
        var box = corners ??= [Points.Aggregate(Vector2.Min), Points.Aggregate(Vector2.Max)];
        float away = Vector2.Distance(place, Vector2.ClampNative(place, box[0], box[1]));
        return away == 0 || Radius - away > depth;
    }

    /// <summary>How far inside the feature a place lies; negative outside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float Depth(Vector2 place)
    {
        bool outline = Radius == 0;
        bool inside = false;
        float nearest = Vector2.DistanceSquared(place, Points[0]);
        for (int i = outline ? 0 : 1; i < Points.Length; i++)
        {
            var from = Points[i > 0 ? i - 1 : ^1];
            var to = Points[i];
            var along = to - from;
            float share = Math.Clamp(Vector2.Dot(place - from, along) / along.LengthSquared(), 0, 1);
            nearest = Math.Min(nearest, Vector2.DistanceSquared(place, from + along * share));
            inside ^= from.Y > place.Y != to.Y > place.Y && place.X < from.X + along.X * (place.Y - from.Y) / along.Y;
        }

        float distance = MathF.Sqrt(nearest);
        return !outline ? Radius - distance : inside ? distance : -distance;
    }
}

/// <summary>
/// The ground at one place of the map: how far inland it lies, negative at sea, and from 0 to 1 how much it is of each kind.
/// </summary>
public readonly record struct Ground(float Inland, float Height, float Mountains, float Hills, float Desert, float Forest, float Snow)
{
    private const float CoastWidth = 35;

    /// <summary>Dry grass. Battles are fought on it as on any other.</summary>
    public float Steppe { get; init; }

    /// <summary>The height without the mountains that stand on it.</summary>
    public float Foot { get; init; }

    /// <summary>How far it is to the bank of the nearest river, negative in it. Rivers can be forded anywhere.</summary>
    public float ToRiver { get; init; }

    /// <summary>0 grass, 1 snow, 2 sand.</summary>
    public int Climate => Snow > 0.25f ? 1 : Desert > 0.25f ? 2 : 0;

    /// <summary>The battlefield's landscape: plain 0, hills 3, mountains 6 or coast 9, plus the climate.</summary>
    public int Landscape => Climate + (Mountains > 0.3f ? 6 : Mountains > 0 || Hills > 0.2f ? 3 : Inland < CoastWidth ? 9 : 0);

    /// <summary>From 0, bare, to 4, deep forest.</summary>
    public int Trees => Desert > 0.25f ? 0 : Math.Min(1 + (int)(Forest * 6), 4);
}

/// <summary>
/// The land of one campaign, from content/land: coasts, ranges, rivers, woods and wastes. Places are (x, z) from the middle of the map.
/// </summary>
public sealed class CampaignLand
{
    /// <summary>A river waters the land so far from its banks.</summary>
    private const float Valley = 34;

    public Vector2 Size;
    public int Seed;
    public LandFeature[] Features = [];

    /// <summary>The content set that a resource's path ends in.</summary>
    public static EnumMod? SetNamed(string name) => Enum.IsDefined(typeof(EnumMod), name) ? Enum.Parse<EnumMod>(name) : null;

    public static CampaignLand Of(EnumMod set) => Resources.Need<CampaignLand>($"campaign/land/{set}");

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Ground At(Vector2 place)
    {
        // Looking a little beside the place turns straight edges into bays and spurs, and straight rivers into meanders.
        var course = place + Drift(place, 70, 1) * 60;
        var shore = course + Drift(place, 22, 9) * 22;
        var country = shore + Drift(place, 190, 3) * 90;

        var (land, sea, river, uplands) = (float.MinValue, float.MinValue, float.MinValue, 0f);
        Span<float> shares = stackalloc float[(int)LandKind.Snow + 1];
        foreach (var feature in Features)
        {
            if (feature.Kind == LandKind.Land)
            {
                land = Deepest(land, feature, shore);
            }
            else if (feature.Kind == LandKind.Sea)
            {
                sea = Deepest(sea, feature, shore);
            }
            else if (feature.Kind == LandKind.River)
            {
                river = Deepest(river, feature, course);
            }
            else if (feature.MayExceed(-1.3f * feature.Radius, country))
            {
                float share = feature.Depth(country) / feature.Radius;
                shares[(int)feature.Kind] = Math.Max(shares[(int)feature.Kind], share);
                uplands = feature.Kind == LandKind.Mountains ? Math.Max(uplands, (share + 1.3f) / 2) : uplands;
            }
        }

        // A range swells and sinks along its length, and stands among foothills.
        float mountains = Math.Clamp(uplands * 2 - 1.3f + (Swell(place, 85, 11) - 0.5f) * 1.6f * Math.Min(uplands * 2, 1), 0, 1);
        float watered = Noise.Ease(1 + river / Valley);
        float hills = Math.Max(shares[(int)LandKind.Hills], Math.Min(uplands, 0.7f)) * (1 - watered);
        float inland = Math.Min(land, -sea);
        var (downs, ashore) = ((7 + 32 * Noise.Ease(hills)) * Swell(place, 50, 6), Math.Min(inland / 30, 1));
        float height = inland < 0 ? Math.Max(inland * 0.2f, -30) : (2 + (Crags(place, mountains) + downs)) * ashore;

        float desert = shares[(int)LandKind.Desert] * (1 - watered);
        float steppe = Math.Clamp(shares[(int)LandKind.Steppe] * 4 * Swell(place, 90, 12), 0, 1) * (1 - watered);
        float copses = 3 * (Swell(place, 75, 8) - 0.56f - 0.3f * steppe - desert);
        float woods = Math.Max(shares[(int)LandKind.Forest] * 3.2f * (Swell(place, 45, 7) - 0.25f), copses);
        return new Ground(inland, height, mountains, hills, desert, Math.Clamp(woods, 0, 1), shares[(int)LandKind.Snow])
        {
            Foot = inland < 0 ? height : (2 + downs) * ashore,
            Steppe = steppe,
            ToRiver = mountains > 0.3f ? Valley : -river,
        };
    }

    [Resource("campaign/land/*")]
    private static CampaignLand? Read(string name) => SetNamed(name) is { } set ? ContentJson.Read<CampaignLand>($"land/{set}.json") : null;

    private static float Deepest(float soFar, LandFeature feature, Vector2 place) =>
        feature.MayExceed(soFar, place) ? Math.Max(soFar, feature.Depth(place)) : soFar;

    private float Crags(Vector2 place, float mountains)
    {
        float crags = 1 - Math.Abs(2 * Swell(place, 44, 5) - 1);
        return 95 * Noise.Ease(mountains) * (0.2f + 0.8f * crags * crags * crags);
    }

    /// <summary>Up to half a unit each way. It uses this layer of noise and the next.</summary>
    private Vector2 Drift(Vector2 place, float width, int layer) =>
        new Vector2(Swell(place, width, layer), Swell(place, width, layer + 1)) - new Vector2(0.5f);

    private float Swell(Vector2 place, float width, int layer)
    {
        var corner = (place + Size) / width;
        return Noise.Layered(corner.X, corner.Y, 3, Seed * 100 + layer * 10);
    }
}
