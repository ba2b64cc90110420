using System.Globalization;

namespace Oathfield.Tools;

/// <summary>Steps that take the player anywhere on a running campaign map, to look at it.</summary>
internal static class MapTour
{
    private static sc_global_game Game => sc_global_game.instance;

    [Command("map-place", "NUMBER: puts the player's army before that town, castle, village or port")]
    private static void ToPlace(string[] words)
    {
        var place = Game.buildings[(int)Number(words[0])];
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

    [Command("map-siege", "NUMBER: has a foreign king lay siege to that place")]
    private static void Besiege(string[] words)
    {
        var place = Game.buildings[(int)Number(words[0])];
        var lord = Game.unit.First(army => army.IsKing() && army.GetClan() != place.GetClan());
        place.script_build!.Siege(lord);
    }

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    private static void Put(Vector3 position)
    {
        Game._camera.Position = Game.script_unit.Entity.Position = Game.GetPosition(position);
        Game.script_unit_move.Go(Game.script_unit.Entity.Position);
        Game.DrawNames();
    }
}
