namespace Oathfield.Tools;

/// <summary>Measures what ticks and pictures cost without a window: with everybody alive and locked in the fight, and fought out.</summary>
public static class Bench
{
    /// <summary>By then about the same share of a small army is engaged as of a large one.</summary>
    private const int MarchSeconds = 75;

    private const int Turns = 20;
    private const int TicksATurn = 60;

    /// <summary>Ticks that bring a battle back into the processor's caches after the others had their turn.</summary>
    private const int WarmingTicks = 5;

    private const int LargestFoughtOut = 600;
    private const int LongestSeconds = 240;
    private const int IdleComponents = 10_000;
    private const float CrowdReach = 10;

    /// <summary>More than the whole bench can take from a man, so that the number of fighters stays what was asked for.</summary>
    private const int LastingHealth = 1_000_000;

    private static readonly int[] Sizes = [100, 300, 600, 1000];
    private static readonly int[] SiegeSizes = [300, 600];

    [Command("bench", "[SCENE] [SOLDIERS...]: milliseconds and bytes a tick and a picture, for battles in the field and at the castle")]
    private static void Run(string[] arguments)
    {
        int[] sizes = [.. arguments.Where(word => char.IsDigit(word[^1])).Select(word => Commands.Number(word))];
        var place = arguments.Length > sizes.Length ? Enum.Parse<EnumScene>(arguments[0], ignoreCase: true) : EnumScene.BattleField;
        var lines = Measure(place, sizes.Length > 0 ? sizes : Sizes);
        if (arguments.Length == 0)
        {
            lines.AddRange(Measure(EnumScene.Castle, SiegeSizes));
            lines.Add($"An empty stage: a tick {TicksOf(components: 0)}");
            lines.Add($"{IdleComponents} components with OnFrame: a tick {TicksOf(IdleComponents)}");
        }

        lines.ForEach(line => Log.Info(line));
    }

    private static List<string> Measure(EnumScene place, int[] sizes)
    {
        var home = Stage.Current;
        var battles = Array.ConvertAll(sizes, soldiers => new Battle(place, soldiers));

        // They take turns, so that the compiler's progress and whatever else the machine does weigh on all alike.
        for (int turn = 0; turn < Turns; turn++)
        {
            Array.ForEach(battles, battle => battle.Fight());
        }

        List<string> lines = [$"{place}", .. battles.Select(battle => battle.DescribeTicks())];
        lines.AddRange(battles.Zip(battles.Skip(1), Compare));
        lines.AddRange(battles.Select(battle => battle.DescribePictures()));
        Array.ForEach(battles, battle => battle.Dispose());
        lines.AddRange(sizes.Where(soldiers => soldiers <= LargestFoughtOut).Select(soldiers => FightOut(place, soldiers)));
        home.Enter();
        return lines;
    }

    /// <summary>With deaths, corpses, dropped arms, the list of kills and a gate that falls, which the lasting battles lack.</summary>
    private static string FightOut(EnumScene place, int soldiers)
    {
        using var stage = new Stage();
        var (game, ticks) = (MassBattle.Begin(stage, soldiers, inView: true, place), new Timings());
        while (!sc_fight.instance.restart && Time.Now < LongestSeconds)
        {
            ticks.Take(() => stage.Tick());
        }

        return $"{soldiers,5} soldiers fought out: a tick {ticks}; {game.man.Count} left after {Time.Now:0} s";
    }

    private static string Compare(Battle small, Battle large) =>
        $"{(float)large.Soldiers / small.Soldiers:0.00} times the soldiers, {small.Soldiers} to {large.Soldiers}, "
        + $"cost {large.Ticks.Median / small.Ticks.Median:0.00} times as much "
        + $"(undisturbed {large.Ticks.Undisturbed / small.Ticks.Undisturbed:0.00})";

    private static Timings TicksOf(int components)
    {
        (var home, var stage) = (Stage.Current, new Stage());
        for (int made = 0; made < components; made++)
        {
            new Entity().Add<Counter>();
        }

        var ticks = new Timings();
        stage.Tick(TicksATurn);
        ticks.Take(() => stage.Tick(), Turns * TicksATurn);
        stage.Dispose();
        home.Enter();
        return ticks;
    }

    /// <summary>One battle on a stage of its own.</summary>
    private sealed class Battle : IDisposable
    {
        private readonly Stage stage;
        private readonly Timings march = new();
        private readonly sc_game game;

        public Battle(EnumScene place, int soldiers)
        {
            bool developer = App.Developer;
            (Soldiers, stage) = (soldiers, new Stage());
            App.Developer = developer;
            game = MassBattle.Begin(stage, soldiers, inView: true, place);
            game.man.ForEach(man => man.health = man.health_max = LastingHealth);
            game.horse.ForEach(horse => horse.health = horse.health_max = LastingHealth);
            march.Take(() => stage.Tick(), MarchSeconds * Time.TicksPerSecond);
        }

        public int Soldiers { get; }

        public Timings Ticks { get; } = new();

        public void Fight()
        {
            stage.Tick(WarmingTicks);
            Ticks.Take(() => stage.Tick(), TicksATurn);
        }

        /// <summary>The wounds tell whether a change made for speed has changed the battle.</summary>
        public string DescribeTicks()
        {
            int engaged = game.man.Count(man => man.Alive() && man.fight);
            int seen = game.man.Count(man => man.Alive() && man.visible);
            double wounds = game.man.Sum(man => (double)LastingHealth - man.health);
            return $"{Soldiers,5} soldiers: a tick {Ticks}; worst of the march {march.Worst:0.0}; "
                + $"{engaged} engaged, {seen} in view, {wounds:0} wounds";
        }

        /// <summary>From the onlooker's place, and over the shoulder of a man at the rear of the thickest crowd.</summary>
        public string DescribePictures()
        {
            stage.Enter();
            var camera = Camera.Main!;
            string fromAbove = PictureBench.Measure(camera);
            Vector3[] places = [.. game.man.Select(man => man.Entity.Position)];
            var thick = places.MaxBy(place => places.Count(other => Vector3.Distance(place, other) < CrowdReach));
            camera.Entity.Position = thick + new Vector3(0, 2.5f, -CrowdReach);
            camera.Entity.LookAt(thick + Vector3.Up);
            return $"{Soldiers,5} soldiers from above: {fromAbove}\n{Soldiers,5} soldiers from their midst: {PictureBench.Measure(camera)}";
        }

        public void Dispose() => stage.Dispose();
    }

    private sealed class Counter : Component
    {
        private float seconds;

        protected override void OnFrame() => seconds += Time.Delta;
    }
}
