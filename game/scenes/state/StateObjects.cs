using Oathfield.Content;

namespace Oathfield.Scenes;

/// <summary>Builds the objects that hold the game's state: "InfoSimple", "Info" and "FightInfo".</summary>
public static class StateObjects
{
    /// <summary>The profile object, which stands in every scene.</summary>
    public static sc_info_simple InfoSimple() => new Entity(sc_info_simple.ObjectName).Add(ProfileRecords());

    /// <summary>The profile object's authored values, on no entity yet.</summary>
    public static sc_info_simple ProfileRecords()
    {
        var lists = Catalogue.ReadProfileLists();
        return new sc_info_simple
        {
            scenes = Enum.GetNames<EnumScene>(),
            mod = MenuLists.ContentSets(),
            map = MenuLists.Maps(),
            game_mod = MenuLists.GameModes(),
            avatar = Avatars.Records(),
            quality = DetailPresets.Graphics(),
            fight_opt = DetailPresets.Battles(),
            current_fo = DetailPresets.DefaultBattle,
            current_game_mod = EnumGameMod.BattleOfNations,
            clan = lists.Clans,
            armor = lists.Armor,
            buy_products = lists.BuyProducts,
        };
    }

    /// <summary>
    /// The state object with a catalogue of its own. A scene that writes the saved templates or characters back must have loaded them:
    /// battles and the arena the templates, towns both. The map loads everything by itself.
    /// </summary>
    public static sc_info Info(bool loadClanUnits = true, bool loadCharacters = false)
    {
        var info = Catalogue.Read();
        info.load_clan_units = loadClanUnits;
        info.load_characters = loadCharacters;
        return new Entity(sc_info.ObjectName).Add(info);
    }

    [Resource(sc_fight_info.ObjectName)]
    public static Entity FightInfo() => new Entity(sc_fight_info.ObjectName).Add<sc_fight_info>().Entity;
}
