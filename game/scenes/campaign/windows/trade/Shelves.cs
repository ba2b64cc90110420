using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.TradeParts;

namespace Oathfield.Scenes;

/// <summary>
/// The row of pictures over a grid, which leads to the neighbouring lists without the way back through a menu: the other
/// categories of a stall, or the player's other inventories. Its caption names the list under the pointer, else the open one.
/// </summary>
internal sealed class Shelves(ItemWindow window) : Component
{
    private const int Most = 8;

    /// <summary>By <see cref="EnumInventoryType"/>.</summary>
    private static readonly (string Icon, Func<sc_language, string> Name)[] Inventories =
    [
        ("armour", texts => texts[CampaignText.Things]),
        ("food", texts => texts[CampaignText.Provisions]),
        ("ram", texts => texts.shop_objects[gwn_shop_objects.Engines][0]),
        ("ship", texts => texts[TownText.Ships]),
        ("wood", texts => texts.shop_objects[gwn_shop_objects.Sundries][2]),
        ("horse", texts => texts.shop_objects[gwn_shop_objects.Sundries][3]),
    ];

    private readonly UiButton[] buttons = new UiButton[Most];
    private readonly UiImage[] pictures = new UiImage[Most];
    private readonly UiImage[] frames = new UiImage[Most];
    private UiText caption;
    private gwn_shop_objects? stall;
    private string[] names = [];
    private int open;
    private bool stale;

    /// <summary>The buttons are squares as high as <paramref name="row"/>.</summary>
    public static void Build(Area row, Area caption, ItemWindow window, Align align = Align.Left)
    {
        var shelves = new Shelves(window) { caption = caption.Strong(size: 19, align: align) };
        float side = row.Height;
        for (int i = 0; i < Most; i++)
        {
            int number = i;
            var inside = row.At(i * (side + 2), 0, side, side).Clickable("skin/slot", () => shelves.Open(number), out shelves.buttons[i]);
            shelves.pictures[i] = inside.Inset(side / 9).Image();
            shelves.frames[i] = inside.Image(WidgetLook.Selection);
        }

        row.Entity.Add(shelves);
    }

    // The manager records a window in its history only after showing it.
    protected override void OnEnable() => stale = true;

    protected override void OnLateFrame()
    {
        if (stale)
        {
            Fill();
        }

        int named = open;
        for (int i = 0; i < names.Length; i++)
        {
            named = buttons[i].Rect.ScreenRect.Contains(Input.Pointer) ? i : named;
        }

        caption.Text = names.ElementAtOrDefault(named) ?? "";
    }

    private void Fill()
    {
        bool isShop = window is gwn_shop or gwn_shop2 { IsShop: true };
        var opener = isShop && Manager.history is [.., var before, _] ? Manager.window[before].window : null;
        stall = opener.Alive() ? opener.Get<gwn_shop_objects>() : null;
        var texts = Manager.language;
        (string Name, Texture? Picture)[] shelves = stall.Alive()
            ? [.. MarketWindows.Samples(stall.index).Select((item, i) => (texts.shop_objects[stall.index][i], PictureOf(item)))]
            : isShop ? [] : [.. Inventories.Select(kind => (kind.Name(texts), (Texture?)Ui.Picture(kind.Icon)))];
        (stale, open) = (false, stall.Alive() ? stall.Current : Manager.inventory_index);
        names = [.. shelves.Select(shelf => sc_language.Capital(shelf.Name))];
        for (int i = 0; i < Most; i++)
        {
            (buttons[i].Entity.Active, buttons[i].Selected, frames[i].Enabled) = (i < shelves.Length, i == open, i == open);
            pictures[i].Texture = shelves.ElementAtOrDefault(i).Picture;
        }
    }

    private void Open(int number)
    {
        if (number == open)
        {
            return;
        }

        // The new list takes this one's place in the history, so that Back leaves them all.
        Manager.history.Remove(Manager.window_num);
        if (stall.Alive())
        {
            stall.ButtonPressed(number);
        }
        else
        {
            Manager.shop_sale = window is gwn_sale;
            window.WF_Open_Inventory(number);
        }
    }
}
