namespace Oathfield.Tests;

/// <summary>A new campaign whose windows are worked by their buttons.</summary>
public abstract class WarTable : IDisposable
{
    private readonly LiveCampaign campaign = new();

    protected WarTable() => campaign.Run(0.5f);

    protected Stage Stage => campaign.Stage;

    protected static global_windows Windows => global_windows.instance;

    protected static sc_global_game Game => sc_global_game.instance;

    protected static sc_info Info => sc_info.instance;

    protected static ClassGlobalMapUnit Player => Info.player_global_unit;

    protected static sc_fight_info HandOff => sc_fight_info.instance;

    protected static EnumGWN OpenWindow => (EnumGWN)Windows.window_num;

    public void Dispose() => campaign.Dispose();

    /// <summary>The open window, which must be that one.</summary>
    protected T Shown<T>(EnumGWN expected) where T : class
    {
        Stage.Tick(3);
        Assert.Equal(expected, OpenWindow);
        return Windows.Opened<T>()!;
    }

    protected T Open<T>(EnumGWN window) where T : class
    {
        Windows.OpenWindow(window, true);
        return Shown<T>(window);
    }

    /// <summary>A click with the mouse, so that a button which is hidden or covered fails the test.</summary>
    protected void Click(Vector2 at)
    {
        Stage.Input.PointAt(at.X, at.Y);
        Stage.Tick();
        Stage.Input.Press(Key.Mouse0);
        Stage.Tick();
        Stage.Input.Release(Key.Mouse0);
        Stage.Tick(3);
    }

    protected void Click(gui_button2 button) => Click(button.rect.Center);

    /// <summary>Clicks the canvas button with a caption.</summary>
    protected void Click(string caption)
    {
        Stage.Tick(3);
        Click(Windows.Entity.GetAllInChildren<UiButton>()
            .Single(button => button.Entity.ActiveInScene && button.Entity.GetAllInChildren<UiText>().Exists(text => text.Text == caption))
            .Rect.ScreenRect.Center);
    }

    protected void Escape()
    {
        Stage.Input.Tap(Key.Escape);
        Stage.Tick(3);
    }
}
