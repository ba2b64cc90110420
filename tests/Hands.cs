using Oathfield.Engine.Widgets;

namespace Oathfield.Tests;

/// <summary>What a player does to a stage. Captions are found only while the widgets' drawing is recorded.</summary>
internal static class Hands
{
    /// <summary>Clicks on each of these captions in turn, wherever it is drawn.</summary>
    public static void Click(this Stage stage, params string[] captions)
    {
        foreach (string caption in captions)
        {
            var middle = Stage.Get<GuiSystem>().Drawn.ToArray().Last(call => call.Text == caption).Box.Center;
            stage.Input.PointAt(middle.X, middle.Y);
            stage.Tick();
            stage.Tap(Key.Mouse0);
        }
    }

    public static void Tap(this Stage stage, Key key)
    {
        stage.Input.Press(key);
        stage.Tick(2);
        stage.Input.Release(key);
        stage.Tick(4);
    }
}
