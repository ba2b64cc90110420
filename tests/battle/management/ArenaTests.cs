namespace Oathfield.Tests;

public sealed class ArenaTests
{
    [Theory]
    [InlineData(true, 8000 - 500 - 2500 + 5000 + 2 * 2500, 3 * 5 + 20, "VICTORY")]
    [InlineData(false, 8000 - 500 - 2500, 3 * 5, "LOSE")]
    public void ThePlayerPaysBetsAndFightsToTheLastRound(bool survivesIt, int purse, int fame, string verdict)
    {
        using var battle = new SmallBattle(EnumGameMod.Arena, scene: "arena");
        (sc_game game, sc_arena arena) = (battle.Game, battle.Game.script_arena!);
        int fameBefore = game.script_info.fame;
        battle.PlayUntil(() => arena.gui.Active && game.all_deaths.Count > 0, 60);

        arena.but_bet_2500.down_pressed = true;
        battle.Play(0.1f);
        arena.but_fight.down_pressed = true;
        foreach (ClassArenaRound round in arena.type[arena.type_index].round)
        {
            battle.PlayUntil(() => arena.start_fight, 10);
            Assert.Equal(round.max_unit, game.man.Count);
            bool last = round == arena.current_type.round[^1];
            game.team[last && !survivesIt ? 0 : 1].man.ToList().ForEach(sc_game.KillOutright);
            battle.Play(0.1f);
        }

        battle.PlayUntil(() => arena.lab_info.text == verdict, 6);
        Assert.Equal((purse, fame), (game.script_info.money, game.script_info.fame - fameBefore));
        Assert.False(Prefs.Has("SM0.xml"));
    }
}
