namespace Oathfield.Engine;

/// <summary>
/// One running game: its scene, its time, its luck and its services. Nothing but <see cref="Tick"/> moves it.
/// A thread has one current stage, to which the static doors (<see cref="Time"/>, <see cref="Rand"/>, <see cref="Prefs"/>) lead.
/// </summary>
public sealed class Stage : IDisposable
{
    [ThreadStatic]
    private static Stage? Running;

    private static int SlotCount;

    private readonly CallList frames = new(Calls.Frame);
    private readonly CallList animated = new(Calls.Animated);
    private readonly CallList lateFrames = new(Calls.LateFrame);
    private readonly List<Component> unstarted = [];
    private List<Component> uncreated = [];
    private StageSystem[] systems = [];
    private object?[] slots = new object?[256];
    private int buildDepth;
    private bool drawing;

    /// <param name="seed">One seed gives one game.</param>
    /// <param name="dataFolder">Where saves and preferences live; without one they go to a folder that ends with the stage.</param>
    public Stage(int seed = 1, string? dataFolder = null)
    {
        Running = this;
        Schedule = new Schedule(Clock);
        Luck = new Luck(seed);
        Folder = new FileStore(dataFolder);
        foreach (var type in Registry.AlwaysRunning)
        {
            Join((StageSystem)Activator.CreateInstance(type, nonPublic: true)!);
        }
    }

    public static Stage Current => Running ?? throw new InvalidOperationException("No stage runs on this thread.");

    /// <summary>Whether this tick ends in a picture. Only then may the graphics library be called.</summary>
    public static bool IsDrawing => Current.drawing;

    /// <summary>Whether there is a window, so that pictures may be asked for at some time.</summary>
    public static bool HasDisplay => Running?.Display is not null;

    /// <summary>
    /// Whether somebody plays in real time. Then a picture shows what is ready; otherwise (tests, scripts) work in the
    /// background is waited for, so that every run is the same.
    /// </summary>
    public static bool IsLive => Running?.Display?.IsLive ?? false;

    /// <summary>What was logged, in order.</summary>
    public Journal Journal { get; } = new();

    /// <summary>Where a window or a script puts keys and clicks.</summary>
    public InputFeed Input { get; } = new();

    /// <summary>Whether an exception in a component is logged and the game goes on. Tests let it through.</summary>
    public bool Forgiving { get; set; }

    /// <summary>
    /// While it lives, the scene holds still to be looked at: only the components within this entity get frames and OnGui.
    /// </summary>
    public Entity? Soloist { get; set; }

    /// <summary>The entities without a parent.</summary>
    public IReadOnlyList<Entity> Roots => RootList;

    internal static Stage? CurrentOrNone => Running;

    internal IDisplay? Display { get; set; }

    internal List<Entity> RootList { get; } = [];

    internal Clock Clock { get; } = new();

    internal Schedule Schedule { get; }

    internal Luck Luck { get; }

    internal FileStore Folder { get; }

    /// <summary>Those that override OnGui, for the widget system to run.</summary>
    internal CallList GuiCalls { get; } = new(Calls.Gui);

    /// <summary>The current stage's one object of a class, made on first use. State that would be static lives in such objects.</summary>
    public static T Get<T>() where T : class, new() => (T)(Current.Slot(SlotOf<T>.Index) ?? Current.Make<T>());

    /// <summary>Makes this the thread's current stage, for tests in which several take turns.</summary>
    public Stage Enter() => Running = this;

    /// <summary>Replaces the scene at once; its components are started by the next tick.</summary>
    public void Load(string scene)
    {
        Enter();
        Get<SceneSwitch>().Replace(Registry.SceneNamed(scene) ?? throw new ArgumentException($"There is no scene '{scene}'."));
    }

    /// <summary>Runs a builder as scenes and templates are run: no component is created before all its objects stand.</summary>
    public void Build(Action builder)
    {
        buildDepth++;
        try
        {
            builder();
        }
        finally
        {
            buildDepth--;
        }

        if (buildDepth > 0)
        {
            return;
        }

        var built = uncreated;
        uncreated = [];
        foreach (var component in built)
        {
            component.Refresh();
        }
    }

    public void Tick(int count = 1)
    {
        Enter();
        for (int i = 0; i < count; i++)
        {
            if (Soloist.Alive())
            {
                PlaySolo(Soloist);
            }
            else
            {
                Play();
            }

            Show();
            foreach (var system in systems)
            {
                system.EndTick();
            }

            Schedule.DestroyDue();
            Get<SceneSwitch>().FinishTick();
        }
    }

    /// <summary>Ticks until something holds, for so many seconds of play at most. False if it never did.</summary>
    public bool TickUntil(Func<bool> condition, float seconds)
    {
        Enter();
        for (int ticks = (int)(seconds * Time.TicksPerSecond); ticks > 0 && !condition(); ticks--)
        {
            Tick();
        }

        return condition();
    }

    public void Dispose()
    {
        Enter();
        App.AnnounceEnd();
        Clear(survivorsToo: true);
        for (int i = systems.Length - 1; i >= 0; i--)
        {
            systems[i].Dispose();
        }

        systems = [];
        if (!Folder.IsTemporary)
        {
            Prefs.Save();
        }

        Folder.Dispose();
        Running = null;
    }

    internal static int NewSlot() => Interlocked.Increment(ref SlotCount);

    internal ref object? Slot(int index)
    {
        if (index >= slots.Length)
        {
            Array.Resize(ref slots, index * 2);
        }

        return ref slots[index];
    }

    /// <summary>Keeps a component's creation back while something is being built.</summary>
    internal bool Postpones(Component component)
    {
        if (buildDepth > 0)
        {
            uncreated.Add(component);
        }

        return buildDepth > 0;
    }

    internal void Enlist(Component component, Calls calls)
    {
        if ((calls & Calls.Start) != 0)
        {
            unstarted.Add(component);
        }

        frames.Add(component, calls);
        animated.Add(component, calls);
        lateFrames.Add(component, calls);
        GuiCalls.Add(component, calls);
    }

    internal void Delist(Component component)
    {
        frames.NoteStop(component);
        animated.NoteStop(component);
        lateFrames.NoteStop(component);
        GuiCalls.NoteStop(component);
    }

    internal bool Forgives(Exception error)
    {
        if (Forgiving)
        {
            Journal.WriteOnce(LogLevel.Error, error.ToString());
        }

        return Forgiving;
    }

    /// <summary>Raises an event of the engine as forgivingly as components are called.</summary>
    internal void Raise<T>(Action<T>? listeners, T news)
    {
        try
        {
            listeners?.Invoke(news);
        }
        catch (Exception error) when (Forgives(error))
        {
        }
    }

    internal void UnloadScene()
    {
        Clear(survivorsToo: false);
        Input.PointerCaught = false;
        foreach (var system in systems)
        {
            system.SceneUnloaded();
        }
    }

    private void Play()
    {
        Folder.Finish(wait: false);
        Input.BeginTick();
        Clock.Advance();
        foreach (var system in systems)
        {
            system.BeginTick();
        }

        if (Clock.Delta > 0)
        {
            foreach (var system in systems)
            {
                system.StepPhysics();
            }
        }

        Schedule.RunDue();
        StartNew();
        frames.Run();
        foreach (var system in systems)
        {
            system.Animate();
        }

        animated.Run();
        lateFrames.Run();
        foreach (var system in systems)
        {
            system.Look();
        }
    }

    private void PlaySolo(Entity soloist)
    {
        Input.BeginTick();
        Clock.Frame++;
        foreach (var system in systems)
        {
            system.BeginTick();
        }

        StartNew();
        foreach (var component in soloist.GetAllInChildren<Component>())
        {
            if (component.IsRunning)
            {
                component.Run(Calls.Frame);
            }
        }

        foreach (var system in systems)
        {
            system.Look();
        }
    }

    /// <summary>Widgets take their input in every tick, drawn or not, so that the picture cap never changes the game.</summary>
    private void Show()
    {
        drawing = Display?.BeginPicture(sceneEnds: Get<SceneSwitch>().IsDue) ?? false;
        if (drawing)
        {
            foreach (var system in systems)
            {
                system.DrawWorld();
            }
        }

        foreach (var system in systems)
        {
            system.RunGui();
        }

        if (drawing)
        {
            Display!.EndPicture();
        }

        drawing = false;
    }

    private void StartNew()
    {
        for (int i = 0; i < unstarted.Count; i++)
        {
            unstarted[i].Start();
        }

        unstarted.Clear();
    }

    private void Clear(bool survivorsToo)
    {
        // What is destroyed may leave new roots behind: children that it lets go, or things that it makes.
        while (RootList.FindAll(root => survivorsToo || !root.SurvivesLoads) is { Count: > 0 } leaving)
        {
            for (int i = leaving.Count - 1; i >= 0; i--)
            {
                leaving[i].DestroyNow();
            }
        }
    }

    private T Make<T>() where T : class, new()
    {
        var made = Array.Find(systems, system => system.GetType() == typeof(T)) as T;
        if (made is null)
        {
            made = new T();
            if (made is StageSystem system)
            {
                Join(system);
            }
        }

        Slot(SlotOf<T>.Index) = made;
        return made;
    }

    private void Join(StageSystem system) => systems = [.. systems.Append(system).OrderBy(each => each.Order)];

    private static class SlotOf<T>
    {
        public static readonly int Index = NewSlot();
    }
}

/// <summary>The current stage's one instance of a class, as the class itself registers it.</summary>
public static class Singleton<T> where T : class
{
    private static readonly int Index = Stage.NewSlot();

    public static T? Value
    {
        get => (T?)Stage.Current.Slot(Index);
        set => Stage.Current.Slot(Index) = value;
    }

    /// <summary>For an instance that goes: a successor that has registered already keeps its place.</summary>
    public static void Release(T leaving)
    {
        if (ReferenceEquals(Value, leaving))
        {
            Value = null;
        }
    }
}

/// <summary>Where pictures go.</summary>
internal interface IDisplay
{
    bool IsLive { get; }

    /// <summary>Starts a picture if one is due.</summary>
    bool BeginPicture(bool sceneEnds);

    void EndPicture();
}
