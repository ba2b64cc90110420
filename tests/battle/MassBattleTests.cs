using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class MassBattleTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hundred_against_a_hundred_fight_to_the_end_the_same_way_for_the_same_seed(bool inView)
    {
        var runs = new Outcome[2];
        Parallel.For(0, runs.Length, run => runs[run] = Fight(inView));

        Outcome battle = runs[0];
        Assert.Equal(battle, runs[1]);
        Assert.True(battle.Ended && Math.Min(battle.Left0, battle.Left1) == 0, battle.ToString());
        Assert.True(battle.Blocked && battle.Shot && battle.Remounted, battle.ToString());
        Assert.Equal(inView, battle.Seen);
    }

    private static Outcome Fight(bool inView)
    {
        using var stage = new Stage(seed: 7);
        sc_game game = MassBattle.Begin(stage, 200, inView);
        HashSet<sc_man> onFoot = [.. game.man.Where(man => !man.script_horse.Alive())];
        var outcome = new Outcome();
        for (int second = 0; second < 900 && !sc_fight.instance.restart; second++)
        {
            stage.Tick(Time.TicksPerSecond);
            foreach (sc_man man in game.team.SelectMany(side => side.man))
            {
                outcome.Trace = HashCode.Combine(outcome.Trace, man.Entity.Position, man.health);
                outcome.Blocked |= man.shielding && man.direction_defend != Vector2.Zero;
                outcome.Shot |= man.shoot;
                outcome.Remounted |= man.script_horse.Alive() && onFoot.Contains(man);
                outcome.Seen |= man.visible && second > 1;
            }
        }

        (outcome.Left0, outcome.Left1) = (game.team[0].man.Count, game.team[1].man.Count);
        return outcome with { Ended = sc_fight.instance.restart, Ticks = Time.Frame };
    }

    private record struct Outcome(
        bool Ended, int Ticks, int Left0, int Left1, int Trace, bool Blocked, bool Shot, bool Remounted, bool Seen);
}
