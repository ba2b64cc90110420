using Oathfield.Campaign;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>The kinds of place, in the order in which lords are given them.</summary>
public enum PlaceKind
{
    Town,
    Castle,
    Port,
    Village,
}

/// <summary>
/// A wish for a place: a town or castle at a spot, or a port or village near the town of a name row, whose clan it shares.
/// </summary>
public sealed class BasePlace
{
    public PlaceKind Kind;
    public int Row;
    public int Clan;
    public Vector2 At;
    public int? Near;
}

/// <summary>Settles each wished place on the nearest ground that suits it, then deals out the fiefs and lays the roads.</summary>
internal sealed class PlaceMaker(CampaignLand land, sc_info info)
{
    /// <summary>The least distance between two places. Lords look 30 ahead, so that none sees two sieges at once.</summary>
    public const float Spacing = 100;
    private const int Step = 10;
    private const int FarthestMove = 260;
    private const int Climates = 3;
    private const int VillageNameRow = 224;
    private const int PortNameRow = 225;
    private const float LongestRoad = 420;

    private static readonly Vector2[] NearestFirst =
    [
        .. from x in Enumerable.Range(-FarthestMove / Step, 2 * FarthestMove / Step + 1)
           from z in Enumerable.Range(-FarthestMove / Step, 2 * FarthestMove / Step + 1)
           orderby x * x + z * z
           select new Vector2(x, z) * Step,
    ];

    private readonly List<(PlaceKind Kind, Place Place)> settled = [];

    public CampaignPlaces Make(BasePlace[] wishes)
    {
        foreach (var wish in wishes.OrderBy(wish => wish.Kind))
        {
            settled.Add((wish.Kind, Settle(wish)));
        }

        foreach (var realm in settled.Select(entry => entry.Place.Unit).GroupBy(record => record.clan))
        {
            DealFiefs([.. realm], info.clan[realm.Key].global_unit[sc_info.ArmiesList].global_unit.Count);
        }

        List<Place> places = [.. settled.Select(entry => entry.Place).OrderBy(place => place.Unit.clan)];
        return new CampaignPlaces { Places = places, Roads = [.. Roads(places)], WanderAreas = [.. WanderAreas(places)] };
    }

    /// <summary>Towns have lords, the ruler in the first, and so has every other castle. The lords who are left hold nothing.</summary>
    /// <remarks>
    /// A lord follows his fief to whoever takes it. Were there one in every place, each victory would bring the next, and two states
    /// would share the map after three years.
    /// </remarks>
    private static void DealFiefs(List<ClassGlobalMapUnit> places, int lords)
    {
        int castles = 0;
        foreach (var (position, place) in places.Index())
        {
            bool fief = place.type_level == sc_info.TownLevel || place.type_level == sc_info.CastleLevel && castles++ % 2 == 0;
            place.owner = position < lords && fief ? position : -1;
        }
    }

    private Place Settle(BasePlace wish)
    {
        var town = wish.Near is { } row ? settled.First(entry => entry.Place.Unit.name_index == row).Place : null;
        var wished = town?.Spot ?? wish.At;
        var spot = NearestFirst.Select(offset => (Vector2?)(wished + offset)).FirstOrDefault(tried => Suits(tried!.Value, wish.Kind))
            ?? throw new InvalidDataException($"There is no room for the {wish.Kind} of name row {wish.Near ?? wish.Row}.");
        var ground = land.At(spot);
        var record = RecordOf(wish.Kind);
        record.name = $"{wish.Kind} {wish.Near ?? wish.Row}";
        record.clan = town?.Unit.clan ?? wish.Clan;
        record.name_index = wish.Kind switch { PlaceKind.Village => VillageNameRow, PlaceKind.Port => PortNameRow, _ => wish.Row };
        record.name_index_near = wish.Near ?? 0;
        record.flag = record.clan;
        record.photo = LevelOf(wish.Kind) + info.levels.Length * (ground.Climate + Climates * (int)MapPieces.CultureOf(record.clan));
        return new Place
        {
            Position = new Vector3(spot.X, MathF.Round(ground.Height, 1), spot.Y),
            Radius = wish.Kind switch { PlaceKind.Town => 12, PlaceKind.Castle => 8, PlaceKind.Port => 7, _ => 5 },
            Unit = record,
            Build = new ClassGlobalBuild
            {
                siege = wish.Kind != PlaceKind.Village,
                level = LevelOf(wish.Kind),
                landscape_texture = ground.Climate,
                forest = ground.Trees,
                trees_count = ground.Trees,
                interior = [0, (int)TavernOf(wish), 0, 0, 0],
            },
        };
    }

    private static TavernKind TavernOf(BasePlace wish) => wish.Kind switch
    {
        PlaceKind.Town => wish.Row % 3 == 0 ? TavernKind.Cellar : TavernKind.Inn,
        PlaceKind.Castle => wish.Row % 2 == 0 ? TavernKind.Cellar : TavernKind.Alehouse,
        PlaceKind.Port => wish.Near % 3 == 0 ? TavernKind.Inn : TavernKind.Cellar,
        _ => TavernKind.Alehouse,
    };

    private static ClassGlobalMapUnit RecordOf(PlaceKind kind) => kind switch
    {
        PlaceKind.Town => new()
        {
            type = EnumGlobalUnitType.TownCastle, type_level = 4, min_units = 220, max_units = 320, profit = 12500,
            gate = 3, gate_weapon = 1, tower = [1, 1, 1, 1],
        },
        PlaceKind.Castle => new()
        {
            type = EnumGlobalUnitType.TownCastle, type_level = 2, min_units = 130, max_units = 190, profit = 7500,
            gate = 2, tower = [1, 1, 0, 0],
        },
        PlaceKind.Port => new() { type = EnumGlobalUnitType.Port, type_level = 8, min_units = 110, max_units = 160, profit = 9500 },
        _ => new() { type = EnumGlobalUnitType.Village, type_level = 3, min_units = 25, max_units = 45, profit = 1800 },
    };

    private int LevelOf(PlaceKind kind) => Array.FindIndex(info.levels, level => level.name == $"{kind}");

    private bool Suits(Vector2 spot, PlaceKind kind)
    {
        var margin = land.Size / 2 - Vector2.Abs(spot);
        if (Math.Min(margin.X, margin.Y) < Spacing / 2 || settled.Exists(entry => Vector2.Distance(entry.Place.Spot, spot) < Spacing))
        {
            return false;
        }

        var ground = land.At(spot);
        return ground is { Mountains: < 0.35f, ToRiver: > 8 }
            && (kind == PlaceKind.Port ? ground.Inland is > 6 and < 18 : ground.Inland > 18);
    }

    /// <summary>Two places are joined where the way is dry and low and no third place lies nearer to both.</summary>
    private IEnumerable<Road> Roads(List<Place> places) =>
        from first in Enumerable.Range(0, places.Count)
        from second in Enumerable.Range(first + 1, places.Count - first - 1)
        let start = places[first].Spot
        let end = places[second].Spot
        let length = Vector2.Distance(start, end)
        where length < LongestRoad
        where !places.Exists(third => Math.Max(Vector2.Distance(third.Spot, start), Vector2.Distance(third.Spot, end)) < length * 0.92f)
        where Enumerable.Range(1, 19).All(step => land.At(Vector2.Lerp(start, end, step / 20f)) is { Inland: > 2, Mountains: < 0.7f })
        select new Road { From = first, To = second };

    /// <summary>One area beside each town that has open land all round.</summary>
    private IEnumerable<WanderArea> WanderAreas(List<Place> places)
    {
        const float HalfSide = 60;
        return places.Where(place => place.Unit.type_level == sc_info.TownLevel)
            .Where(town => land.At(town.Spot) is { Inland: > 2 * HalfSide, Mountains: 0 })
            .Select(town => new WanderArea { Centre = town.Spot, HalfSide = HalfSide });
    }
}
