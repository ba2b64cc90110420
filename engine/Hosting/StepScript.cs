namespace Oathfield.Engine.Hosting;

/// <summary>Plays the game from lines of text. The game stands still between them, and only the pictures asked for are drawn.</summary>
internal sealed class StepScript(Stage stage, Window window)
{
    private const string Steps = """
        wait TICKS | picture FILE | tap KEY | hold KEY TICKS | down KEY | up KEY | type TEXT | wheel NOTCHES
        move X Y | click X Y | drag X Y X Y | steer RIGHT DOWN TICKS | scene NAME | tool COMMAND... | quit
        """;

    private const int DragTicks = 12;

    private InputFeed Feed => stage.Input;

    /// <summary>False if a line could not be understood.</summary>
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
        }
        return true;
    }

    private static Key KeyNamed(string name) =>
        Enum.TryParse(char.IsAsciiDigit(name[0]) ? "D" + name : name, ignoreCase: true, out Key key) ? key : throw new FormatException();

    private static Vector2 Point(string x, string y) => new(float.Parse(x), float.Parse(y));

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
            MoveTo(Maths.Lerp(from, to, (float)i / DragTicks));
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
