/*
 * Takes the player into a town from the campaign map and moves him about in it, by console
 * commands. Visit finds a building on the map and hands it to Enter, which meets the place and
 * presses a button of the window that has opened. GoToDoor, Meet and Found work on the running
 * sc_town, so a town must have been entered before them. GoToDoor and Meet both end in
 * StandBefore, which does the moving.
 */
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Takes the player into a town, and about in it, at once: for pictures and tests.</summary>
public static class Strolls
{
    private const int LastLandscape = 11;

    private static sc_man Player => sc_game.instance.script_man!;

    [Command("visit", "LEVEL [tavern] [LANDSCAPE]: on the campaign map, walks into the first Town, Castle, Port or Village")]
    public static void Visit(params string[] words)
    {
        var levels = sc_info.instance.levels;
        // A place answers to the scene name of its building's level, in any letter case; the first
        // match on the map wins.
        var place = Array.Find([.. sc_global_game.instance.buildings], place =>
            string.Equals($"{levels[place.script_build!.build.level].scene}", words[0], StringComparison.OrdinalIgnoreCase));
        if (!place.Alive())
        {
            throw new ArgumentException($"No place on this map is a '{words[0]}'.");
        }

        bool tavern = words is [_, "tavern", ..];
        // The number is the last word: "X tavern 5" and "X 5" both give 5, while "X tavern" has no
        // word left over and gives null.
        int? landscape = words.Length > (tavern ? 2 : 1) ? Commands.Number(words[^1], 0, LastLandscape) : null;
        Enter(place, tavern);
        // Set after Enter, so that a given number replaces whatever landscape stands there by
        // then; null keeps that one.
        sc_fight_info.instance.landscape = landscape ?? sc_fight_info.instance.landscape;
    }

    public static void Enter(sc_global_unit place, bool tavern)
    {
        Encounters.Meet(place);
        var window = global_windows.instance.Opened<Drel.wn_global_build>()!;
        if (tavern)
        {
            window.WF_Tavern();
        }
        else
        {
            window.ButtonStreet();
        }
    }

    [Command("town-door", "SLOT: in a town, stands the player in the street before that door")]
    public static void GoToDoor(params string[] words)
    {
        var town = sc_town.instance;
        if (town.interior_activate)
        {
            // The door is reached from the street, so an open interior is left first.
            town.ActivateInterior(town.current_interior_point, 0, false);
        }

        StandBefore(town.interior[int.Parse(words[0])].door.Entity, 2.2f);
    }

    [Command("town-meet", "CONVERSATION: in a town, stands the player before the first person of that kind")]
    public static void Meet(params string[] words)
    {
        // Letter case counts here, unlike in Visit.
        var met = sc_game.instance.man.Find(person =>
            person.Entity.ActiveInScene && person.script_bot_town is var mind && mind.Alive() && $"{mind.dialog_type}" == words[0]);
        StandBefore(met.Alive() ? met.Entity : throw new ArgumentException($"There is no '{words[0]}' here."), 1);
    }

    [Command("town-business", "KIND: in a town's street, founds a thriving business of that kind on the first plot, for this visit only")]
    public static void Found(params string[] words)
    {
        int type = int.Parse(words[0]);
        var kind = sc_info.instance.buisnese_create[type];
        sc_town.instance.interior[0].door.Entity.Active = true;
        sc_town.instance.create_buisness[0] = new ClassBuildBuisnes
        {
            type = type, trader = true, provider = true, workers_count = kind.workers_count, animals_count = kind.animals_count,
            objects = [.. kind.objects], product = [.. kind.products], food = [.. kind.food],
        };
    }

    /// <summary>Stands the player so far before a thing, or behind it, and turns him to it.</summary>
    public static void StandBefore(Entity thing, float distance)
    {
        // A positive distance lies ahead of the thing and needs a half turn to look back at it; a
        // negative one lies behind it and needs none. The spot is an entity made just for this
        // move, so it is destroyed afterwards.
        var spot = Room.Spot(thing, Vector3.Forward * distance, distance > 0 ? 180 : 0);
        sc_town.instance.MovePlayer(Player, spot);
        spot.Destroy();
    }
}
