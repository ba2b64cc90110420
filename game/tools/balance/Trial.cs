using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>What is tried: a clan's usual army, one line of its troops alone, or the line-up that it sends into the team modes.</summary>
internal enum TrialKind
{
    Clan,
    Troops,
    LineUp,
}

/// <summary>How one battle ended: how many more of the army than of its rival were left, and when.</summary>
internal readonly record struct Outcome(int Margin, float Seconds)
{
    public bool Decided => Seconds < Trial.LongestBattle;

    /// <summary>A battle that drags on goes to the side with more men left.</summary>
    public bool Won => Margin > 0;
}

/// <summary>An army and the rival that it is measured against, in battles without a window.</summary>
internal sealed record Trial(string Name, TrialKind Kind, TrialArmy Army, TrialArmy Rival)
{
    public const int LongestBattle = 400;

    /// <summary>In so many seeds in a row the army stands on either side, seen and unseen.</summary>
    public const int Turns = 4;

    private static readonly int Threads = Math.Max(1, Environment.ProcessorCount / 2);

    /// <summary>The outcomes of so many battles of each trial. Every battle has a seed of its own, counted up from the first.</summary>
    public static Outcome[][] FightAll(IReadOnlyList<Trial> trials, int battles, int firstSeed)
    {
        var home = Stage.Current;
        var outcomes = new Outcome[trials.Count * battles];
        Parallel.For(0, outcomes.Length, new ParallelOptions { MaxDegreeOfParallelism = Threads },
            battle => outcomes[battle] = trials[battle / battles].Fight(firstSeed + battle));
        home.Enter();
        return [.. outcomes.Chunk(battles)];
    }

    /// <summary>The seeds take turns at the sides, and at being seen: blows out of sight are worked out more simply.</summary>
    private Outcome Fight(int seed)
    {
        using var stage = new Stage(seed);
        Prefs.SetInt(PrefKey.GameMode, (int)EnumGameMod.CustomBattle);
        stage.Load(TrialGround.Name);
        DrillGroundScene.Watch(Vector3.Zero, heading: 90, distance: seed / 2 % 2 == 0 ? 45 : -200);

        // A custom battle waits, paused, until its armies are chosen. Nobody reads its window, which would take a third of the time.
        stage.Tick(2);
        sc_game.instance.Pause(false, time_scale: 1, weather: true, camera: true, input: true, camera_controll: true);
        sc_game.instance.script_windows!.Entity.Active = false;

        var fight = sc_fight.instance;
        bool first = seed % 2 == 0;
        fight.fight_scale = fight.fight_scale_max = 2 * Levy.Size;
        fight.SetFightUnits([(first ? Army : Rival).Record()], [(first ? Rival : Army).Record()], 0, 0);
        float seconds = stage.TickUntil(() => fight.restart, LongestBattle) ? Time.Now : LongestBattle;
        var teams = sc_game.instance.team;
        int lead = teams[0].man.Count - teams[1].man.Count;
        return new Outcome(first ? lead : -lead, seconds);
    }

    /// <summary>Level ground on which the armies begin as far apart as in a near field battle.</summary>
    [Scene(Name)]
    private sealed class TrialGround : DrillGroundScene
    {
        public new const string Name = "trial-ground";

        protected override void BuildLevel()
        {
            base.BuildLevel();
            Game.game_mod = EnumGameMod.Change;
            Level.spawn_points = [Ring(Vector3.Zero, 55, 2)];
        }
    }
}
