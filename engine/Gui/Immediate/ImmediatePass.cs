namespace Oathfield.Engine.Widgets;

/// <summary>The state of the immediate pass. Every component starts with a clean one, so none can spoil another's drawing.</summary>
internal sealed class ImmediatePass(GuiSystem system)
{
    private readonly GuiSkin workingSkin = new();
    private readonly Stack<(Vector2 Origin, Rect Clip)> frames = [];
    private GuiSkin? defaultSkin;
    private GuiSkin? chosenSkin;
    private bool skinCopied;
    private object? owner;
    private int controls;

    public Color Tint { get; set; }

    public bool Enabled { get; set; }

    public bool FocusNextField { get; set; }

    /// <summary>Where the point (0, 0) of the current scroll view or area lies on the screen.</summary>
    public Vector2 Origin { get; private set; }

    /// <summary>Where in the held thumb the pointer took it.</summary>
    public float Grip { get; set; }

    public LayoutState Layout { get; } = new();

    /// <summary>The current skin, for reading only.</summary>
    public GuiSkin Styles => skinCopied ? workingSkin : chosenSkin ?? (defaultSkin ??= GuiSkin.Default);

    /// <summary>The current skin as a copy that the component may change; it is made only when asked for.</summary>
    public GuiSkin Skin
    {
        get
        {
            if (!skinCopied)
            {
                workingSkin.CopyFrom(Styles);
                skinCopied = true;
            }

            return workingSkin;
        }
    }

    public void Use(GuiSkin? skin)
    {
        if (skin != workingSkin)
        {
            chosenSkin = skin;
            skinCopied = false;
        }
    }

    public void Begin(Component component)
    {
        owner = component;
        controls = 0;
        Tint = Color.White;
        Enabled = true;
        FocusNextField = false;
        Origin = Vector2.Zero;
        Use(null);
        frames.Clear();
        Layout.Groups.Clear();
        system.List.Depth = 0;
        system.List.Turn = Matrix3x2.Identity;
        system.List.Clip = new Rect(0, 0, Screen.Width, Screen.Height);
    }

    public void Forget() => Layout.Heights.Clear();

    /// <summary>For controls that a component draws in every pass, in the same order.</summary>
    public ControlId NextId() => new(owner, controls++);

    /// <summary>For controls that come and go as a list scrolls: they are known by their place in the content.</summary>
    public ControlId IdAt(Rect box) => new(owner, HashCode.Combine((int)box.X, (int)box.Y, (int)box.Width) | int.MinValue);

    public Rect ToScreen(Rect box) => box.Shifted(Origin);

    public void Claim(Rect onScreen, ControlId id, HitKind kind)
    {
        var seen = onScreen.Within(system.List.Clip);
        if (seen is { Width: > 0, Height: > 0 })
        {
            system.Pointer.Add(new Hit(seen, system.List.Depth, kind, id));
        }
    }

    public void Enter(Rect onScreen, Vector2 offset)
    {
        frames.Push((Origin, system.List.Clip));
        Origin = onScreen.Position - Vector2.Round(offset);
        system.List.Clip = onScreen.Within(system.List.Clip);
    }

    public void Leave() => (Origin, system.List.Clip) = frames.Pop();
}

/// <summary>The open layout groups, and how high each layout scroll view's content was in the last pass.</summary>
internal sealed class LayoutState
{
    public Stack<LayoutGroup> Groups { get; } = [];

    public Dictionary<ControlId, float> Heights { get; } = [];
}

/// <summary>A group being filled from the top: its room, how much of it is used, and the call that draws its ground.</summary>
internal readonly record struct LayoutGroup(Rect Room, float Used = 0, Vector2 Padding = default, int Ground = -1, ControlId Id = default);
