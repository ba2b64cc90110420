namespace Oathfield.Content;

/// <summary>
/// The made catalogue under content/catalogue. Every reading gives records of its own, because the rules change them in place.
/// </summary>
public static class Catalogue
{
    public const string Folder = "catalogue";
    private const string TablesFile = Folder + "/tables.json";
    private const string ItemsFile = Folder + "/items.json";
    private const string ProfileFile = Folder + "/profile.json";

    private static readonly HashSet<string> Tables =
    [
        nameof(sc_info.inventory), nameof(sc_info.inventory_max), nameof(sc_info.inventory_not_sell_index),
        nameof(sc_info.inventory_not_sell_min), nameof(sc_info.unit), nameof(sc_info.unit_info), nameof(sc_info.product),
        nameof(sc_info.product_price), nameof(sc_info.culture_product), nameof(sc_info.buisnese_create), nameof(sc_info.flag),
        nameof(sc_info.book), nameof(sc_info.levels), nameof(sc_info.global_map), nameof(sc_info.mod_type),
        nameof(sc_info.difficulties), nameof(sc_info.start_history), nameof(sc_info.game_info), nameof(sc_info.info),
        nameof(sc_info.skill_info), nameof(sc_info.hero_info), nameof(sc_info.object_condition), nameof(sc_info.soldier_type),
        nameof(sc_info.soldier_experience_type), nameof(sc_info.body_type), nameof(sc_info.res_head), nameof(sc_info.res_head_player),
        nameof(sc_info.res_hair), nameof(sc_info.res_hair_player), nameof(sc_info.res_tex_face), nameof(sc_info.res_unit_photo),
        nameof(sc_info.res_unit_type), nameof(sc_info.res_icon), nameof(sc_info.res_icon_camp), nameof(sc_info.res_icon_difficulty),
        nameof(sc_info.res_sprite_difficulty), nameof(sc_info.head_fps), nameof(sc_info.hand), nameof(sc_info.color_hair),
        nameof(sc_info.color_player_hair), nameof(sc_info.player_heads), nameof(sc_info.player_faces), nameof(sc_info.unit_type_index),
    ];

    /// <summary>A state object that holds the whole catalogue and stands on no entity yet.</summary>
    public static sc_info Read()
    {
        var info = ContentJson.Read<sc_info>(TablesFile);
        info.objects = Spread(ContentJson.Read<Dictionary<int, ClassObject>>(ItemsFile));
        info.clan = [.. ReadProfileLists().Clans.Select((_, number) => ContentJson.Read<ClassClan>(ClanFile(number)))];
        info.squad_type = Compositions(info.clan);
        return info;
    }

    /// <summary>Every clan's compositions at its place in the rules' table; they are stored with the clan alone.</summary>
    public static ClassClanSquadType[] Compositions(List<ClassClan> clans)
    {
        var table = Records.Make<ClassClanSquadType>(clans.Count);
        foreach (var clan in clans)
        {
            table[clan.squad_type_index] = new ClassClanSquadType { name = clan.name, squad = clan.squad_type };
        }

        return table;
    }

    /// <summary>Nine tenths of the first reading go into learning the shape of the records. Any thread can do that beforehand.</summary>
    public static void Rehearse()
    {
        ContentJson.Read<Dictionary<int, ClassObject>>(ItemsFile);
        ContentJson.Read<ClassClan>(ClanFile(1));
        ContentJson.Learn<sc_info>();
    }

    public static ProfileLists ReadProfileLists() => ContentJson.Read<ProfileLists>(ProfileFile);

    /// <summary>The text of every file that holds this catalogue, by its path in the content folder.</summary>
    public static Dictionary<string, string> Print(sc_info info, sc_info_simple profile)
    {
        string unused = ContentJson.Print(UnusedObject());
        var items = info.objects.Index().Where(place => ContentJson.Print(place.Item) != unused);
        var lists = new ProfileLists
        {
            Armor = profile.armor,
            BuyProducts = profile.buy_products,
            Clans = [.. info.clan.Select(clan =>
                new ClassClanSimple { name = clan.name, name_index = clan.name_index, color = clan.color })],
        };
        var files = info.clan.Index().ToDictionary(clan => ClanFile(clan.Index), clan => ContentJson.Print(clan.Item));
        files[TablesFile] = ContentJson.Print(info);
        files[ItemsFile] = ContentJson.Print(items.ToDictionary(place => place.Index, place => place.Item));
        files[ProfileFile] = ContentJson.Print(lists);
        return files;
    }

    /// <summary>The items at their numbers, with a record of no family in every gap.</summary>
    public static ClassObject[] Spread(Dictionary<int, ClassObject> items)
    {
        var objects = new ClassObject[items.Keys.Max() + 1];
        for (int number = 0; number < objects.Length; number++)
        {
            objects[number] = items.GetValueOrDefault(number) ?? UnusedObject();
        }

        return objects;
    }

    /// <summary>Whether a field of the state object is authored in the tables.</summary>
    internal static bool IsTable(string field) => Tables.Contains(field);

    private static ClassObject UnusedObject() => new() { type = (int)EnumObjectType.None, info = new float[4], value = new bool[4] };

    private static string ClanFile(int number) => $"{Folder}/clans/{number:00}.json";
}

/// <summary>The little of the catalogue that every scene needs, the menus too.</summary>
public sealed class ProfileLists
{
    public ClassListInt[] Armor = [];
    public ClassListInt[] BuyProducts = [];
    public List<ClassClanSimple> Clans = [];
}
