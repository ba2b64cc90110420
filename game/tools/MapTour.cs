/*
 * Offers console commands that move the player's army and the camera about the running map, or
 * bring about a siege or a crowning there. Both commands that travel end in Put, and every number
 * passes through Number. The commands work on the live game, so a campaign map must be loaded
 * first.
 */
using System.Globalization;

namespace Oathfield.Tools;

/// <summary>Steps that take the player anywhere on a running campaign map, to look at it.</summary>
internal static class MapTour
{
    /// <summary>
    /// Looked up at each use, so that a command reaches the present map even after another has been
    /// loaded.
    /// </summary>
    private static sc_global_game Game => sc_global_game.instance;

    [Command("map-place", "NUMBER: puts the player's army before that town, castle, village or port")]
    private static void ToPlace(string[] words)
    {
        // The number is a position in the list of buildings, from 0; a fraction is cut off, so 3.9
        // means 3.
        var place = Game.buildings[(int)Number(words[0])];
        // A place of a larger scale is kept farther off: a scale of 4 puts the army 12 back and 6
        // aside.
        Put(place.Entity.Position + new Vector3(6, 0, -8 - place.global_unit.scale));
    }

    [Command("map-spot", "X Z: puts the player's army there")]
    private static void ToSpot(string[] words) => Put(new Vector3(Number(words[0]), 0, Number(words[1])));

    [Command("map-view", "DISTANCE PITCH: sets the map's camera")]
    private static void View(string[] words)
    {
        Game.script_camera.distance = Number(words[0]);
        Game.script_camera.SetAngle(Number(words[1]));
    }

    [Command("map-siege", "NUMBER: has a foreign king lay siege to that place, and marks it as a task would")]
    private static void Besiege(string[] words)
    {
        var place = Game.buildings[(int)Number(words[0])];
        var lord = Game.unit.First(army => !army.player && army.IsKing() && army.GetClan() != place.GetClan());
        // War is declared before the siege, so that it is not laid between clans at peace. The
        // lord's bot and the place are then each told of it.
        Game.script_info.GetRelation(lord.global_unit.clan, place.global_unit.clan).state = EnumClanRespectType.War;
        lord.script_move!.JumpTo(place.Entity.Position);
        lord.script_bot!.Siege(place);
        place.script_build!.Siege(lord);
        Game.ActivateTargetTask(place);
    }

    [Command("map-crown", "NUMBER: makes the player king of that place's clan, and has him choose a target for an army of its lords")]
    private static void Crown(string[] words)
    {
        var clan = Game.buildings[(int)Number(words[0])].GetClan();
        // The player joins the clan before he is crowned in it. Its roll holds indices into
        // Game.unit, and the army takes the first three lords, or fewer if there are no more.
        Game.script_unit.NewClan(clan.index);
        Game.script_info.SetKing(Game.script_unit, ClassGlobalMapUnit.KingTitle);
        var army = clan.clan_ai!.CreateArmy([.. clan.unit.Take(3).Select(lord => Game.unit[lord])], false)!;
        Game.script_windows.OpenMap(Drel.wn_global_map.EnumMod.ArmyDefence, army);
    }

    /// <summary>
    /// The invariant culture reads 2.5 alike whatever the system's decimal sign is.
    /// </summary>
    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    private static void Put(Vector3 position)
    {
        Game._camera.Position = Game.script_unit.Entity.Position = Game.GetPosition(position);
        // Sending the army to where it already stands replaces its former goal, or it could walk
        // off again towards that.
        Game.script_unit_move.Go(Game.script_unit.Entity.Position);
        Game.DrawNames();
    }
}
