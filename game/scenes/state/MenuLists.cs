using static EnumGameMod;

namespace Oathfield.Scenes;

/// <summary>What the menus offer: content sets, maps and game modes.</summary>
public static class MenuLists
{
    /// <summary>Quick battles offer them all, whichever world was looked at last.</summary>
    private static readonly int[] States = [1, 10, 11, 12, 13, 14, 16, 2, 21, 9, 7, 6, 18, 22, 17, 3, 5];
    private static readonly int[] FreeCompanies = [sc_info.MercenaryClan, 19, 20];

    public static List<ClassMenuMod> ContentSets() =>
    [
        ContentSet(EnumMod.Vorlund_14th, "VORLUND", nameRow: -1, century: 14),
        ContentSet(EnumMod.World_13th, "WHOLE WORLD", nameRow: 0, century: 13),
    ];

    /// <summary>A map's position is also the row of its name.</summary>
    public static List<ClassGameMap> Maps()
    {
        EnumGameMod[] anywhere = [Standard, BattleOfNations, WeaponRace, Mercenaries, Dynamic, OneKick];
        EnumGameMod[] onLand = [.. anywhere.Concat([CaptureFlag, Bomb]).Order()];
        return
        [
            Map(0, "Field", EnumScene.BattleField, onLand, horses: true, catapults: true),
            Map(1, "Town", EnumScene.Town, onLand, horses: false, catapults: true),
            Map(2, "Castle", EnumScene.Castle, onLand, horses: false, catapults: true),
            Map(3, "Port", EnumScene.Port, onLand, horses: false, catapults: true),
            Map(4, "Village", EnumScene.Village, onLand, horses: true, catapults: false),
            Map(5, "Sea", EnumScene.BattleSea, anywhere, horses: false, catapults: false),
        ];
    }

    /// <summary>A mode's position is its number.</summary>
    public static List<ClassGameMod> GameModes() => [.. Modes().Select(mode => new ClassGameMod
    {
        mod = mode,
        index = (int)mode,
        res_image = mode.IsTeamMode ? $"pictures/modes/{mode}" : "",
        hide = mode is < Standard or > OneKick,
        horses = mode is not (WeaponRace or OneKick),
        catapults = mode is not (WeaponRace or OneKick),
        teams = 2,
    })];

    private static IEnumerable<EnumGameMod> Modes() => Enum.GetValues<EnumGameMod>().Where(mode => mode >= Empty);

    private static ClassMenuMod ContentSet(EnumMod set, string name, int nameRow, int century) => new()
    {
        mod = set,
        name = name,
        name_index = nameRow,
        century = century,
        res_image = $"charts/{set}",
        clan_mod = [.. Modes().Select(mode => new ClassInt(mode == Mercenaries ? [.. FreeCompanies] : [.. States]))],
        scene = [EnumScene.Menu, EnumScene.Loading, EnumScene.GlobalMap, EnumScene.BattleField, EnumScene.BattleSea],
    };

    private static ClassGameMap Map(int index, string name, EnumScene scene, EnumGameMod[] modes, bool horses, bool catapults) => new()
    {
        index = index,
        name_index = index,
        name = name,
        name_level = $"{scene}",
        in_develop = !SceneLoader.Exists($"{scene}"),
        scene = scene,
        res_image = $"pictures/maps/{name}",
        mod = modes,
        horses = horses,
        catapults = catapults,
        teams = 2,
    };
}
