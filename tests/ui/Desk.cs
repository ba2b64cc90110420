using Oathfield.Engine.Widgets;
using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>A stage with an empty 1280 by 720 canvas, and a hand on its mouse.</summary>
public abstract class Desk : IDisposable
{
    protected Desk()
    {
        Stage.Get<GuiSystem>().Records = true;
        Page = Ui.Screen("Page");
    }

    protected Stage Stage { get; } = new();

    protected Area Page { get; }

    protected static DrawCall[] Drawn => Stage.Get<GuiSystem>().Drawn.ToArray();

    protected static string[] Texts => [.. Drawn.Select(call => call.Text).OfType<string>()];

    public void Dispose() => Stage.Dispose();

    /// <summary>A widget on an object of its own, laid out by fractions of the screen.</summary>
    protected static T Put<T>(T widget, float x, float y, float width, float height) where T : Component =>
        new Entity("Widget") { LocalPosition = new Vector3(x, y, 0), LocalScale = new Vector3(width, height, 1) }.Add(widget);

    /// <summary>Lets a layout settle, so that it takes the pointer.</summary>
    protected void Settle() => Stage.Tick(3);

    protected void Down(float x, float y)
    {
        Stage.Input.PointAt(x, y);
        Stage.Input.Press(Key.Mouse0);
        Stage.Tick();
    }

    protected void Move(float x, float y)
    {
        Stage.Input.PointAt(x, y);
        Stage.Tick();
    }

    protected void Up()
    {
        Stage.Input.Release(Key.Mouse0);
        Stage.Tick();
    }

    protected void Click(float x, float y)
    {
        Down(x, y);
        Up();
    }

    protected void Drag(float x, float y, float toX, float toY)
    {
        const int steps = 10;
        Down(x, y);
        for (int i = 1; i <= steps; i++)
        {
            Move(float.Lerp(x, toX, i / (float)steps), float.Lerp(y, toY, i / (float)steps));
        }

        Up();
    }

    protected void Type(string text, params Key[] keys)
    {
        Stage.Input.Type(text);
        Stage.Tick();
        foreach (var key in keys)
        {
            Stage.Input.Tap(key);
            Stage.Tick(2);
        }
    }

    protected void Wheel(float x, float y, float notches)
    {
        Stage.Input.Scroll(notches);
        Move(x, y);
    }

    /// <summary>Polls as a window does: in its frame update.</summary>
    protected sealed class Poller(Action poll) : Component
    {
        protected override void OnFrame() => poll();
    }
}
