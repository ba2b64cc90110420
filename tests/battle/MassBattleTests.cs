/*
 * Fights a whole battle of two hundred twice from one seed and demands equal outcomes. Fight steps
 * the stage one second at a time, folds positions and health into a trace and notes which kinds of
 * fighting occurred; the test then compares the two records and checks that the battle was decided
 * and varied.
 */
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
        // Both battles run at the same time, so state leaking from one into the other could show
        // up as a difference too.
        Parallel.For(0, runs.Length, run => runs[run] = Fight(inView));

        var battle = runs[0];
        // Record equality compares each field, the trace and the tick count included.
        Assert.Equal(battle, runs[1]);
        Assert.True(battle.Ended && Math.Min(battle.Left0, battle.Left1) == 0, battle.ToString());
        Assert.True(battle.Shot && battle.Unhorsed && battle.Mounted && battle.SquadFought, battle.ToString());

        // A blow is seen coming by an event of its clip, and nobody plays clips unseen.
        Assert.Equal((inView, inView), (battle.Seen, battle.Blocked));
    }

    private static Outcome Fight(bool inView)
    {
        using var stage = new Stage(seed: 7);
        var game = MassBattle.Begin(stage, 200, inView);
        // Who rides at the start is fixed here: one of these without a living horse was unhorsed,
        // and anyone else on a horse has mounted during the battle.
        HashSet<sc_man> riders = [.. game.man.Where(man => man.script_horse.Alive())];
        var squads = new Entity("Squads").Add(new sc_squad_new { squad_ob = Resources.Need<Template>("units/squad") });
        squads.AddSquad((int)sc_squad_new.Kind.FootMelee)!.CreateSquad(EnumSquadType.line);
        var outcome = new Outcome();
        // The battle stops at the restart flag or after 900 seconds; in the latter case Ended
        // stays false and the test fails.
        for (int second = 0; second < 900 && !sc_fight.instance.restart; second++)
        {
            stage.Tick(Time.TicksPerSecond);
            foreach (var man in game.team.SelectMany(side => side.man))
            {
                // The order of the men counts in this hash. HashCode is seeded per process, so a
                // trace can be compared only within one run of the tests.
                outcome.Trace = HashCode.Combine(outcome.Trace, man.Entity.Position, man.health);
                outcome.Blocked |= man.shielding && man.direction_defend != Vector2.Zero;
                outcome.Shot |= man.shoot;
                outcome.Unhorsed |= !man.script_horse.Alive() && riders.Contains(man);
                outcome.Mounted |= man.use == sc_man.EnumUse.horse && !riders.Contains(man);
                outcome.SquadFought |= man.kick && man.script_bot!.squad.Alive();
                outcome.Seen |= man.visible && second > 1;
            }
        }

        (outcome.Left0, outcome.Left1) = (game.team[0].man.Count, game.team[1].man.Count);
        return outcome with { Ended = sc_fight.instance.restart, Ticks = Time.Frame };
    }

    private record struct Outcome(
        bool Ended, int Ticks, int Left0, int Left1, int Trace,
        bool Blocked, bool Shot, bool Unhorsed, bool Mounted, bool SquadFought, bool Seen);
}
