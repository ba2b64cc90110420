using System.Diagnostics;
using Oathfield.Engine.Rendering;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>
/// Measures the waits between the menu and the battles, and what battles leave behind in memory. Without a window nothing is
/// prepared ahead and nothing is painted; the first run after a build makes the models, later ones read them from disk.
/// </summary>
public static class LoadBench
{
    /// <summary>A place is judged by its first seconds too, in which the soldiers appear.</summary>
    private const int OpeningSeconds = 8;

    private const int BattlesInARow = 10;
    private const int BattleSeconds = 40;
    private const double Megabyte = 1 << 20;

    private static readonly string[] Places = ["BattleField", "Castle", "Town", "Village", "Port", "BattleSea"];

    [Command("bench-loads", "milliseconds from the start to the menu, and from there twice into each battle scene, or into those given")]
    private static void Run(string[] arguments)
    {
        Log.Info($"The program's start: {Timings.Now():0} ms");
        Log.Info($"Menu: {Enter(nameof(EnumScene.Menu), () => SceneLoader.Load(nameof(EnumScene.Menu)))}");
        foreach (string place in arguments.Length > 0 ? arguments : Places)
        {
            foreach (string visit in (string[])["first", "second"])
            {
                Log.Info($"{place}, {visit} visit: {Enter(place, () => SetOut(place))}");
                GoToMenu();
            }
        }
    }

    /// <summary>Models and lands are kept once made, so the total grows until all were seen; a battle itself must be gone.</summary>
    [Command("bench-memory", "[SCENE...]: megabytes that are in use in the menu after each of ten battles in a row")]
    private static void Memory(string[] arguments)
    {
        string[] places = arguments.Length > 0 ? arguments : Places[..2];
        List<WeakReference> battles = [];
        Stage.Current.Load(nameof(EnumScene.Menu));
        while (battles.Count < BattlesInARow)
        {
            string place = places[battles.Count % places.Length];
            battles.Add(Fight(place));
            GoToMenu();
            Log.Info($"After battle {battles.Count}, {place}: {GC.GetTotalMemory(forceFullCollection: true) / Megabyte:0.0} MB of objects, "
                + $"{Environment.WorkingSet / Megabyte:0} MB in all, {battles.Count(battle => battle.IsAlive)} battles still held");
        }
    }

    private static WeakReference Fight(string place)
    {
        Enter(place, () => SetOut(place));
        Stage.Current.Tick(BattleSeconds * Time.TicksPerSecond);
        return new WeakReference(sc_game.instance);
    }

    internal static void SetOut(string place)
    {
        DirectStart.SeedPreferences();
        sc_info_simple.instance.LoadScene(place, _loading: true);
    }

    internal static void GoToMenu()
    {
        Stage.Current.Load(nameof(EnumScene.Menu));
        Stage.Current.Tick(Time.TicksPerSecond);
    }

    /// <summary>"Stands still" is the game's own thread at work; "all cores" adds what is made in the background.</summary>
    internal static string Enter(string scene, Action setOut)
    {
        var (stage, journey, opening) = (Stage.Current, new Timings(), new Timings());
        var (watch, allBefore) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
        int errors = stage.Journal.ErrorCount;
        journey.Take(setOut);
        while (SceneLoader.ActiveName != scene)
        {
            if (stage.Journal.ErrorCount > errors)
            {
                throw new ArgumentException($"No way leads to '{scene}'.");
            }

            journey.Take(() => stage.Tick());
        }

        journey.Take(() => Play(patiently: true));
        var (wall, all) = (watch.ElapsedMilliseconds, Environment.CpuUsage.TotalTime - allBefore);
        opening.Take(() => Play(patiently: false), OpeningSeconds * Time.TicksPerSecond);
        return $"stands still for {journey.Sum:0} ms, all cores {all.TotalMilliseconds:0} ms, by the clock {wall} ms; "
            + $"then a tick and its picture {opening}";
    }

    internal static void Play(bool patiently)
    {
        Stage.Current.Tick();
        if (Camera.Main is var camera && camera.Alive())
        {
            var system = Stage.Get<RenderSystem>();
            do
            {
                system.Collect(camera);
            }
            while (patiently && system.Queue.AwaitModels());
        }
    }
}
