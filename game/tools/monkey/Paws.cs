using Oathfield.Engine.Widgets;

namespace Oathfield.Tools;

/// <summary>Keys and a mouse, used at random or on purpose. Every tick that they play is followed by a look at the game.</summary>
internal sealed class Paws(Stage stage, Luck luck, Action look)
{
    private static readonly Key[] AllKeys = [.. Enum.GetValues<Key>().Where(key => key is not (Key.None or Key.Escape))];
    private static readonly Key[] FightingKeys =
        [Key.W, Key.W, Key.W, Key.A, Key.S, Key.D, Key.Mouse0, Key.Mouse0, Key.Mouse1, Key.E, Key.F, Key.G, Key.V, Key.X, Key.LeftShift];

    private static readonly string[] Words =
        ["0", "1", "9999", "-3", " ", "Aldith", "<color=#ff0000ff>", "{0}", "قلعة 漢字 🏰", new('W', 300)];
    private static readonly (int Width, int Height)[] Sizes = [(1280, 720), (640, 360), (1920, 1080), (3440, 1440), (640, 1400), (1, 1)];

    private InputFeed Feed => stage.Input;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[luck.Range(0, choices.Count)];

    public bool OneIn(int cases) => luck.Range(0, cases) == 0;

    public void Wait(int ticks)
    {
        for (int i = 0; i < ticks; i++)
        {
            stage.Tick();
            look();
        }
    }

    /// <summary>False if it has not come true within so many seconds.</summary>
    public bool WaitUntil(Func<bool> condition, int seconds)
    {
        for (int ticks = seconds * Time.TicksPerSecond; ticks > 0 && !condition(); ticks--)
        {
            Wait(1);
        }

        return condition();
    }

    public void Tap(Key key)
    {
        Feed.Tap(key);
        Wait(3);
    }

    public void Hold(Key key, int ticks)
    {
        Feed.Press(key);
        Wait(ticks);
        Feed.Release(key);
    }

    public void Click(Vector2 point)
    {
        Feed.PointAt(point.X, point.Y);
        Wait(1);
        Tap(Key.Mouse0);
    }

    /// <summary>Now and then twice, which many a button does not expect.</summary>
    public void ClickAnything()
    {
        Click(OneIn(2) ? AnyControl() : AnyCaption());
        if (OneIn(6))
        {
            Tap(Key.Mouse0);
        }
    }

    /// <summary>Lets go of every key and gives the window its usual size.</summary>
    public void Rest()
    {
        Array.ForEach(AllKeys, Feed.Release);
        Screen.SetResolution(Sizes[0].Width, Sizes[0].Height, false);
        Wait(3);
    }

    /// <summary>Does one thing, mostly to the controls on the screen while there is a pointer and with the weapons otherwise.</summary>
    public void Fidget()
    {
        int roll = luck.Range(0, 100);
        if (roll < 2)
        {
            Resize();
        }
        else if (roll < 5)
        {
            Tap(Key.Escape);
        }
        else if (roll < 10)
        {
            Feed.Scroll(luck.Range(-9, 10));
        }
        else if (roll < 30)
        {
            Tap(Pick(AllKeys));
        }
        else if (Input.PointerCaught)
        {
            Fight();
        }
        else if (roll < 36 || Gui.IsTyping && roll < 70)
        {
            Feed.Type(Pick(Words));
        }
        else if (roll < 44)
        {
            Drag();
        }
        else if (roll < 50)
        {
            Fight();
        }
        else
        {
            Click(AnyControl());
        }

        Wait(luck.Range(0, 4));
    }

    private void Resize()
    {
        var (width, height) = Pick(Sizes);
        Screen.SetResolution(width, height, false);
    }

    private void Fight()
    {
        var key = Pick(FightingKeys);
        Feed.Press(key);
        var turn = luck.InsideUnitCircle * (OneIn(10) ? 400 : 12);
        for (int ticks = luck.Range(1, 50); ticks > 0; ticks--)
        {
            Feed.Steer(turn.X, turn.Y);
            Wait(1);
        }

        // A key that stays down meets whatever comes next.
        if (!OneIn(4))
        {
            Feed.Release(key);
        }
    }

    private void Drag()
    {
        var (from, to) = (AnyControl(), new Vector2(luck.Range(-0.1f, 1.1f), luck.Range(-0.1f, 1.1f)) * Screen.Size);
        Feed.PointAt(from.X, from.Y);
        Feed.Press(Key.Mouse0);
        Wait(2);
        Feed.PointAt(to.X, to.Y);
        Wait(2);
        if (OneIn(5))
        {
            Tap(Key.Escape);
        }

        Feed.Release(Key.Mouse0);
    }

    /// <summary>The rows of a list and the replies of a talk are easier found by their words. "Back" is pressed often enough.</summary>
    private Vector2 AnyCaption()
    {
        var captions = Stage.Get<GuiSystem>().Drawn.ToArray().Where(call => call.Text is not (null or "Back")).ToList();
        return captions.Count > 0 ? Pick(captions).Box.Center : AnyControl();
    }

    private Vector2 AnyControl()
    {
        var box = Pick([.. Stage.Get<GuiSystem>().Places, new Rect(0, 0, Screen.Width, Screen.Height)]);
        return box.Position + new Vector2(box.Width * luck.Value, box.Height * luck.Value);
    }
}
