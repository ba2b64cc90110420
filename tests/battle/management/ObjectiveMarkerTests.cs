/*
 * Checks which objective markers the HUD shows, and on which side of the screen, as flags and the
 * bomb change hands. Each test calls Enter, which loads WatchedField in the wanted mode and puts
 * the player into the battle, then changes the objectives directly and plays a few ticks so that
 * the HUD can catch up. The left and right checks rest on the layout of WatchedField, so its
 * coordinates cannot be moved freely.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class ObjectiveMarkerTests
{
    private static sc_input Hud => sc_input.instance;

    private static (bool Own, bool Enemy) FlagsShown => (Hud.flag[0].Entity.Active, Hud.flag[1].Entity.Active);

    private static (bool Bomb, int Sites) BombShown => (Hud.bomb.Entity.Active, Hud.bomb_target.Count(site => site.Entity.Active));

    [Fact]
    public void TheFlagMarkerLeadsToTheEnemysFlagOrHomeOrAfterTheThief()
    {
        using var battle = Enter(EnumGameMod.CaptureFlag);
        var game = battle.Game;
        (var own, var enemys) = (game.team[0].script_flag!, game.team[1].script_flag!);
        Assert.Equal((false, true), FlagsShown);

        // The thief stands at x = 40, to the right of the view, while the flag's base lies to the
        // left at x = -30, so the marker's side tells which of them it follows.
        own.FlagTaken(SmallBattle.Stand(1, new Vector3(40, 0, 30)));
        battle.Play(0.1f);
        Assert.Equal((true, false), FlagsShown);
        Assert.True(Hud.flag[0].AnchorMin.X > 0.5f, "The thief is to the right.");

        // Now both flags are taken. The same marker stays on, but for a carrier the way home goes
        // before the chase.
        enemys.FlagTaken(game.script_man!);
        battle.Play(0.1f);
        Assert.Equal((true, false), FlagsShown);
        Assert.True(Hud.flag[0].AnchorMin.X < 0.5f, "Home is to the left.");

        // At 19 from his base the carrier is close enough to need no marker.
        game.script_man!.SetPosition(own.base_point!.Position + Vector3.Right * 19, true);
        battle.Play(0.1f);
        Assert.Equal((false, false), FlagsShown);
    }

    [Fact]
    public void TheBombMarkerLeadsToTheBombAndItsCarrierToTheSites()
    {
        using var battle = Enter(EnumGameMod.Bomb);
        (var bomb, var player) = (battle.Game.game_setting.bomb!, battle.Game.script_man!);
        Assert.Equal(((true, 0), Hud.color_bomb[0]), (BombShown, Hud.bomb.Color));

        player.SetPosition(bomb.Entity.Position, true);
        // Standing at the bomb for this long picks it up, which swaps its marker for those of the
        // two sites.
        battle.Play(1.2f);
        Assert.Equal((false, 2), BombShown);

        // The bomb is handed to the other team and planted, then the player is moved off; the
        // marker must return in the second colour.
        bomb.SetTeam(1);
        bomb.Planted();
        player.SetPosition(Vector3.Zero, true);
        battle.Play(0.1f);
        Assert.Equal(((true, 0), Hud.color_bomb[1]), (BombShown, Hud.bomb.Color));

        bomb.Death();
        battle.Play(0.1f);
        Assert.Equal((false, 0), BombShown);
    }

    private static SmallBattle Enter(EnumGameMod mode)
    {
        var battle = new SmallBattle(mode, scene: nameof(WatchedField));
        TeamModeTests.EnterAsFirstUnit(battle.Game);
        battle.Play(2);
        return battle;
    }

    [Scene(nameof(WatchedField))]
    private sealed class WatchedField : DrillGroundScene
    {
        protected override void BuildLevel()
        {
            base.BuildLevel();
            Game.game_mod = EnumGameMod.Change;
            // The camps lie at z = 0 and z = 50, each with its flag 30 to the left and 10 further
            // on.
            Level.spawn_area = [Camp(0), Camp(50)];
            PlaceBomb(new Vector3(0, 0, 25), (new Vector3(-20, 0, 40), 0), (new Vector3(20, 0, 40), 0));
        }

        protected override void BuildView() => BattleView.Build(Game, new Vector3(0, 3, -5), Vector3.Zero);

        private static ClassSpawnArea Camp(float z) =>
            new() { area = [Rectangle("Camp", new Vector3(0, 0, z), 0, 1, 1)], flag_point = Point("Flag", new Vector3(-30, 0, z + 10)) };
    }
}
