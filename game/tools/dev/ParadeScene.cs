/*
 * Lines up the soldiers of one clan on the drill ground and points the camera at them. The clan
 * number travels in the FirstTeam preference: the command writes it and loads the scene, and the
 * Marshal that BuildLevel adds reads it when it draws up the rows.
 */
using Oathfield.Content;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>A clan's soldiers in a row, for looking at: start it with "--set team_0=CLAN". Riders stand behind the foot.</summary>
[Scene("parade")]
public sealed class ParadeScene : DrillGroundScene
{
    protected override void BuildLevel()
    {
        base.BuildLevel();
        new Entity("Marshal").Add<Marshal>();
    }

    [Command("parade", "CLAN: draws up that clan's soldiers, to be looked at with --steps")]
    private static void Show(string[] words)
    {
        // The upper bound is the last clan in the catalogue, and the preference must be set before
        // the scene loads.
        Prefs.SetInt(PrefKey.FirstTeam, Commands.Number(words[0], 0, Catalogue.Read().clan.Count - 1));
        SceneLoader.Load("parade");
    }

    private sealed class Marshal : Component
    {
        private const int NoDriver = 2;

        /// <summary>
        /// The short delay lets the rest of the scene start before units are created in it.
        /// </summary>
        protected override void OnStart() => Invoke(nameof(DrawUp), 0.1f);

        private static void Row(List<ClassGlobalUnit> men, float gap, float depth, float heading)
        {
            foreach (var (place, man) in men.Index())
            {
                // Centres the row on zero: three men at a gap of 1.05 stand at -1.05, 0 and 1.05.
                var spot = new Vector3((place - (men.Count - 1) / 2f) * gap, 0, depth);
                var facing = new Vector3(0, heading, 0);
                sc_game.instance.CreateUnit(man, man.clan, man.type, spot, facing, false, 0, null, NoDriver, false, false);
            }
        }

        private void DrawUp()
        {
            const int LongestRow = 25;
            int clan = Prefs.GetInt(PrefKey.FirstTeam);
            var soldiers = sc_info.instance.clan[clan].units.ToLookup(unit => Troop.Of(unit.soldier_type).Mounted);
            List<ClassGlobalUnit> foot = [.. soldiers[false].Take(LongestRow)];
            Liveries.WearArms(0, clan);
            sc_game.instance.horses_active = true;
            Row(foot, gap: 1.05f, depth: 0, heading: 170);
            // Riders take twice the gap and at most 12 places (25 / 2), so a full row is about as
            // wide as the foot: 23.1 against 25.2.
            Row([.. soldiers[true].Take(LongestRow / 2)], gap: 2.1f, depth: 5, heading: 150);
            Camera.Main!.FieldOfView = 24;
            // The camera backs off with the length of the foot row: 37.5 for 25 men, and never
            // nearer than 18.
            Watch(new Vector3(0, 0.3f, 0), heading: 0, distance: 1.5f * Math.Max(foot.Count, 12));
        }
    }
}
