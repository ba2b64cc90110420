using Oathfield.Tools;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

/// <summary>A rich player in a town, who works the windows with the mouse: a control that is hidden or covered fails the test.</summary>
public abstract class Shopper : IDisposable
{
    protected const int Fortune = 1_000_000;

    private readonly LiveCampaign campaign = new();

    protected Shopper()
    {
        campaign.Run(0.5f);
        SetMoney(Fortune);
        Encounters.Meet(Encounters.ForeignPlace(Encounters.Town));
    }

    protected static sc_global_build Town => Windows.shop_build;

    protected static int Spent => Fortune - Info.money;

    /// <summary>The row of the hint on show.</summary>
    protected static HintText? Hint => Windows.help ? (HintText)Windows.help_simple_index : null;

    public void Dispose() => campaign.Dispose();

    protected static List<ClassInventoryItem> Give(EnumInventoryType kind, params int[] items)
    {
        Array.ForEach(items, item => Info.AddInventoryOld((int)kind, item, 100, 100));
        return Info.GetInventory(kind);
    }

    protected T Shown<T>() where T : class
    {
        campaign.Stage.Tick(3);
        return Assert.IsAssignableFrom<T>(Windows.Opened<T>());
    }

    protected T Enter<T>(EnumGWN window) where T : class
    {
        Windows.OpenWindow(window, true);
        return Shown<T>();
    }

    protected T Baggage<T>(EnumInventoryType kind) where T : class
    {
        Windows.shop_sale = typeof(T) == typeof(gwn_sale);
        Enter<sc_window>(EnumGWN.menu_inventory).WF_Open_Inventory((int)kind);
        return Shown<T>();
    }

    protected void Click(FractionWidget button, int times = 1) => Click(button.rect.Center, times);

    /// <summary>A cell of a grid's first row.</summary>
    protected void Click(gui_inventory grid, int cell, int times = 1) =>
        Click(grid.rect.Position + new Vector2(cell + 0.5f, 0.5f) * grid.slot_size * Screen.Width, times);

    protected void ClickFirst(ScrollWidget grid, int times = 1) => Click(grid.rect.Position + new Vector2(20), times);

    /// <summary>Clicks in quick succession, and then waits for longer than a double click takes.</summary>
    protected void Click(Vector2 at, int times = 1)
    {
        var stage = campaign.Stage;
        Windows.HelpClose();
        stage.Input.PointAt(at.X, at.Y);
        for (int i = 0; i < times; i++)
        {
            stage.Tick(2);
            stage.Input.Press(Key.Mouse0);
            stage.Tick();
            stage.Input.Release(Key.Mouse0);
        }

        stage.Tick(25);
    }

    protected void Reload()
    {
        campaign.Reload();
        campaign.Run(0.1f);
    }

    protected void Escape()
    {
        campaign.Stage.Input.Tap(Key.Escape);
        campaign.Stage.Tick(3);
    }
}
