/*
 * Plays an arena evening from the bet to the final verdict and checks the player's purse, fame and
 * score. The test presses the buttons by setting their down_pressed flags, then decides each round
 * by striking men down in the player's name. SmallBattle supplies the scene and the clock.
 */
namespace Oathfield.Tests;

public sealed class ArenaTests
{
    /// <summary>In the first two rounds he falls, having struck down as many as are asked for, or one fewer.</summary>
    [Theory]
    [InlineData(4, 8000 - 500 - 2500 + 5000 + 2 * 2500, 3 * 5 + 20, "VICTORY")]
    [InlineData(3, 8000 - 500 - 2500, 3 * 5, "LOSE")]
    [InlineData(0, 8000 - 500 - 2500, 0, "LOSE")]
    public void ThePlayerPaysBetsAndFightsUntilHeLosesOrTheLastRoundEnds(int roundsWon, int purse, int fame, string verdict)
    {
        using var battle = new SmallBattle(EnumGameMod.Arena, scene: "arena");
        (var game, var arena) = (battle.Game, battle.Game.script_arena!);
        // Fame is compared as a gain, so the test does not depend on what the player starts with.
        int fameBefore = game.script_info.fame;
        battle.PlayUntil(() => arena.gui.Active && game.all_deaths.Count > 0, 60);

        arena.but_bet_2500.down_pressed = true;
        battle.Play(0.1f);
        arena.but_fight.down_pressed = true;
        int kills = 0;
        // One round more than those won is taken, to hold the defeat; if the arena has no further
        // round, Take simply stops at the last.
        foreach ((int number, var round) in arena.type[arena.type_index].round.Index().Take(roundsWon + 1))
        {
            battle.PlayUntil(() => arena.start_fight, 10);
            Assert.Equal(round.max_unit, game.man.Count);
            bool won = number < roundsWon;
            sc_man[] struck = [.. game.team[1].man.Take(won ? round.win_kill : round.win_kill - 1)];
            Array.ForEach(struck, man => man.Damage(100_000, Vector3.Zero, 0, game.script_man, 0, EnumDamageType.none));
            kills += struck.Length;
            // The enemies are finished off only in a won round whose winner flag is set; otherwise
            // the player's own side falls, which ends the round even when he has met its quota.
            game.team[round.winner && won ? 1 : 0].man.ToList().ForEach(sc_game.KillOutright);
            battle.Play(0.1f);
        }

        battle.PlayUntil(() => arena.lab_info.text == verdict, 6);
        Assert.Equal((purse, fame), (game.script_info.money, game.script_info.fame - fameBefore));
        Assert.Equal((kills, 0), (game.script_info.save_info.kills, game.script_info.save_info.deaths));
        Assert.False(Prefs.Has("SM0.xml"));
    }
}
