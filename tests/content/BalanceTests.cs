using Oathfield.Content;
using Oathfield.Tools;

namespace Oathfield.Tests;

/// <summary>The balance itself takes a quarter of an hour to measure, with "./play tool balance"; these keep the measure true.</summary>
public sealed class BalanceTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly Levy levy = new(Catalogue.Read(), new BaseData());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void EveryArmyIsWorthAsMuchAsTheReference()
    {
        Assert.All(levy.Named("clans"), trial => Assert.Equal(Levy.Size, trial.Army.Men.Length));
        Assert.All(levy.Named("clans").Concat(levy.Named("kinds")),
            trial => Assert.InRange(trial.Army.Worth, trial.Rival.Worth * 0.97, trial.Rival.Worth));
    }

    [Fact]
    public void TheStrongerArmyWinsFromEitherSide()
    {
        var trial = levy.Named("Vikings").Single();
        var lopsided = trial with { Rival = new TrialArmy(trial.Rival.Men[..4]) };
        var outcomes = Trial.FightAll([lopsided], battles: 2, firstSeed: 0)[0];
        Assert.All(outcomes, outcome => Assert.True(outcome is { Decided: true, Margin: > 20 }));
    }

    [Fact]
    public void AnArmyThatLosesWithEvenFootIsMendedThroughItsRiders()
    {
        var master = new Drillmaster([]);
        master.Note(levy.Named("Rus").Single(), [.. Enumerable.Repeat(new Outcome(-3, 100), 400)]);
        master.Note(levy.Named("Rus/line-up").Single(), [.. Enumerable.Repeat(new Outcome(0, 100), 400)]);

        var lines = master.Revise().ToLookup(drill => drill.Mounted);
        Assert.NotEmpty(lines[true]);
        Assert.All(lines[true], drill => Assert.InRange(drill.Edge, 12, 20));
        Assert.All(lines[false], drill => Assert.InRange(drill.Edge, -4, 4));
    }
}
