namespace Oathfield.Engine;

/// <summary>Changes the scene. A change takes effect at the end of a tick, after that tick's picture.</summary>
public static class SceneLoader
{
    /// <summary>After a scene's components were created and before any is started.</summary>
    public static event Action Loaded
    {
        add => Switch.Loaded += value;
        remove => Switch.Loaded -= value;
    }

    public static event Action Unloaded
    {
        add => Switch.Unloaded += value;
        remove => Switch.Unloaded -= value;
    }

    public static string ActiveName => Switch.Active?.Name ?? "";

    public static int ActiveNumber => Switch.Active?.Number ?? -1;

    /// <summary>How many scenes have ended; what caches things for one scene compares this.</summary>
    public static int UnloadCount => Switch.UnloadCount;

    /// <summary>Whether a change was asked for and has not happened yet.</summary>
    public static bool IsLoading => Switch.Next is not null;

    private static SceneSwitch Switch => Stage.Get<SceneSwitch>();

    public static bool Exists(string name) => Registry.SceneNamed(name) is not null;

    public static void Load(string name) => Ask(Registry.SceneNamed(name), name, inBackground: false);

    public static void Load(int number) =>
        Ask(Array.Find(Registry.Scenes, scene => number >= 0 && scene.Number == number), $"{number}", inBackground: false);

    /// <summary>Lets the present scene run on while the next is prepared. Null if there is no such scene.</summary>
    public static SceneLoad? LoadInBackground(string name) => Ask(Registry.SceneNamed(name), name, inBackground: true);

    /// <summary>Has a scene's preparations done one by one on another core, ahead of a load that is likely to come.</summary>
    public static void Expect(string name)
    {
        Action[] preparations = [.. Registry.SceneNamed(name)?.Make().Preparations() ?? []];
        Task.Run(() => Array.ForEach(preparations, prepare => prepare()));
    }

    private static SceneLoad? Ask(SceneEntry? entry, string asked, bool inBackground)
    {
        if (entry is not null)
        {
            return Switch.Next = new SceneLoad(entry.Make(), inBackground);
        }

        Log.Error($"There is no scene '{asked}'.");
        return null;
    }
}

/// <summary>A scene on its way in.</summary>
public sealed class SceneLoad
{
    private readonly Task[] work;

    internal SceneLoad(Scene scene, bool inBackground)
    {
        Scene = scene;
        work = inBackground && Stage.HasDisplay ? [.. scene.Preparations().Select(Task.Run)] : [];
    }

    /// <summary>The share of the preparations that is done, 0..1.</summary>
    public float Progress => work.Length == 0 || !Stage.IsLive ? 1 : (float)work.Count(task => task.IsCompleted) / work.Length;

    /// <summary>While set, the scene waits even though it is ready.</summary>
    public bool Hold { get; set; }

    internal Scene Scene { get; }

    internal void Finish() => Task.WaitAll(work);
}

/// <summary>Knows the active scene and the next, and swaps them.</summary>
internal sealed class SceneSwitch
{
    public Action? Loaded;
    public Action? Unloaded;
    public SceneLoad? Next;

    public Scene? Active { get; private set; }

    public int UnloadCount { get; private set; }

    public bool IsDue => Next is { Hold: false, Progress: 1 };

    public void FinishTick()
    {
        if (!IsDue)
        {
            return;
        }

        Next!.Finish();
        Replace(Next.Scene);
    }

    public void Replace(SceneEntry entry) => Replace(entry.Make());

    private void Replace(Scene scene)
    {
        var stage = Stage.Current;
        Next = null;
        if (Active is not null || stage.Roots.Count > 0)
        {
            stage.UnloadScene();
            UnloadCount++;
            Unloaded?.Invoke();
        }

        Prefs.Save();
        Active = scene;
        stage.Build(scene.Build);
        Loaded?.Invoke();
    }
}
