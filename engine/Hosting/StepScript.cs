using Oathfield.Engine.Widgets;

namespace Oathfield.Engine.Hosting;

/// <summary>Plays the game from lines of text. The game stands still between them, and only the pictures asked for are drawn.</summary>
internal sealed class StepScript(Stage stage, Window window)
{
    private const string Steps = """
        wait TICKS | picture FILE | tap KEY | hold KEY TICKS | down KEY | up KEY | type TEXT | wheel NOTCHES
        move X Y | click X Y | drag X Y X Y | steer RIGHT DOWN TICKS | scene NAME | tool COMMAND... | quit
        see WORDS (plays on until they are on the screen, and fails if they never come) | press WORDS (the same, then clicks them)
        """;

    private const int DragTicks = 12;
    private const int SettleTicks = 30;

    /// <summary>Of the game's time: enough for a whole battle.</summary>
    private const float PatienceSeconds = 1200;

    private InputFeed Feed => stage.Input;

    /// <summary>False if a line could not be understood, or waited in vain.</summary>
    public bool Run(TextReader script)
    {
        while (!App.IsQuitting && script.ReadLine() is { } line)
        {
            try
            {
                Do(line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
            }
            catch (FormatException)
            {
                Log.Error($"What is '{line}'? The steps are:\n{Steps}");
                return false;
            }
            catch (TimeoutException)
            {
                Log.Error($"'{line}' waited in vain.");
                return false;
            }
        }

        return true;
    }

    private static Key KeyNamed(string name) =>
        Enum.TryParse(char.IsAsciiDigit(name[0]) ? "D" + name : name, ignoreCase: true, out Key key) ? key : throw new FormatException();

    private static Vector2 Point(string x, string y) => new(float.Parse(x), float.Parse(y));

    private static Vector2? Find(GuiSystem gui, string caption)
    {
        Vector2? last = null;
        foreach (ref readonly var call in gui.Drawn)
        {
            last = call.Text == caption ? call.Box.Center : last;
        }

        return last;
    }

    private void Do(string[] words)
    {
        switch (words)
        {
            case [] or [['#', ..], ..]:
                break;
            case ["wait", var ticks]:
                stage.Tick(int.Parse(ticks));
                break;
            case ["picture", var file]:
                window.TakePicture(stage, file);
                break;
            case ["tap", var key]:
                Hold(KeyNamed(key), 2);
                break;
            case ["hold", var key, var ticks]:
                Hold(KeyNamed(key), int.Parse(ticks));
                break;
            case ["down", var key]:
                Feed.Press(KeyNamed(key));
                break;
            case ["up", var key]:
                Feed.Release(KeyNamed(key));
                break;
            case ["type", .. var text]:
                Feed.Type(string.Join(' ', text));
                stage.Tick();
                break;
            case ["wheel", var notches]:
                Feed.Scroll(float.Parse(notches));
                stage.Tick();
                break;
            case ["move", var x, var y]:
                MoveTo(Point(x, y));
                break;
            case ["click", var x, var y]:
                MoveTo(Point(x, y));
                Hold(Key.Mouse0, 2);
                break;
            case ["see", .. var caption]:
                Await(string.Join(' ', caption));
                break;
            case ["press", .. var caption]:
                MoveTo(Await(string.Join(' ', caption)));
                Hold(Key.Mouse0, 2);
                break;
            case ["drag", var x, var y, var toX, var toY]:
                Drag(Point(x, y), Point(toX, toY));
                break;
            case ["steer", var right, var down, var ticks]:
                Steer(Point(right, down), int.Parse(ticks));
                break;
            case ["scene", var name]:
                SceneLoader.Load(name);
                stage.Tick();
                break;
            case ["tool", .. var commands]:
                Commands.Run(commands);
                break;
            case ["quit"]:
                App.Quit();
                break;
            default:
                throw new FormatException();
        }
    }

    /// <summary>The ticks after the release let widgets notice it and windows act on it.</summary>
    private void Hold(Key key, int ticks)
    {
        Feed.Press(key);
        stage.Tick(ticks);
        Feed.Release(key);
        stage.Tick(3);
    }

    /// <returns>The middle of the caption.</returns>
    private Vector2 Await(string caption)
    {
        var gui = Stage.Get<GuiSystem>();
        gui.Records = true;
        stage.Tick();

        // A window that is still coming in takes no clicks, so the words must be there for a moment.
        int shownFor = 0;
        bool came = stage.TickUntil(() => (shownFor = Find(gui, caption) is null ? 0 : shownFor + 1) > SettleTicks, PatienceSeconds);
        gui.Records = false;
        return came ? Find(gui, caption)!.Value : throw new TimeoutException();
    }

    private void MoveTo(Vector2 point)
    {
        Feed.PointAt(point.X, point.Y);
        stage.Tick();
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        MoveTo(from);
        Feed.Press(Key.Mouse0);
        for (int i = 0; i <= DragTicks; i++)
        {
            MoveTo(Maths.Lerp(from, to, (float)i / DragTicks));
        }

        Hold(Key.Mouse0, 1);
    }

    private void Steer(Vector2 pixels, int ticks)
    {
        for (int i = 0; i < ticks; i++)
        {
            Feed.Steer(pixels.X / ticks, pixels.Y / ticks);
            stage.Tick();
        }
    }
}
