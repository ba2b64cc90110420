using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The pieces that the layouts of trade are put together from.</summary>
internal static class TradeParts
{
    /// <summary>A page of goods at the side of the preview's figure.</summary>
    public const float GoodsWidth = 400;

    public static Words BuyWord => Title(texts => texts[TradeText.Buy]);

    public static Words SellWord => Title(texts => texts[TradeText.Sell]);

    public static Texture? PictureOf(int item) => Info.objects[item].image_res.LoadAsync();

    public static AudioSource Sound(Area screen, string name) => Speaker(screen.Add("Sound"), name);

    public static gui_inventory Grid(Area place, int columns)
    {
        var grid = place.GuiGrid<gui_inventory>(columns);
        grid.script_windows = Manager;
        return grid;
    }

    /// <summary>How full one of the player's inventories is.</summary>
    public static void Load(Area line, Func<int> kind)
    {
        int Count() => Info.GetInventory(kind()).Count;
        var share = Words.Live(() => Phrases.Of($"{Count()} / {Info.inventory_max[kind()]}"));
        var bar = line.Middle(line.Width, 24).GuiBar(Palette.Lapis, share);
        Keep(line, () => (bar.count_0, bar.count_1) = (Info.inventory_max[kind()], Count()));
    }

    /// <summary>Says what a double click on an item does.</summary>
    public static Entity DoubleClickNote(Area line, Words verb)
    {
        var note = line.Group("Note");
        var text = ClickNote(note, default);
        verb.Bind(text.Entity, now => text.Text = sc_language.Pair(sc_language.instance[GearText.DoubleClick], now));
        return note.Entity;
    }

    /// <summary>Says what a click in the grid above does.</summary>
    public static UiText ClickNote(Area line, Words verb)
    {
        line.Left(20, 4).Middle(20, 20).Image("mouse-left");
        return line.Note(verb);
    }

    /// <summary>A large button that is a picture with a caption under it.</summary>
    public static gui_button2 Tile(Area place, Texture? picture, Words caption)
    {
        var button = place.GuiPictureButton("skin/slot");
        var image = place.At(0, 8, place.Width, place.Height - 44).Middle(place.Height - 52, place.Height - 52).GuiPicture();
        var name = place.Against(Align.Bottom, place.Width - 16, 28, margin: 8).On(Ground.Board)
            .GuiLabel(caption, 18, Align.Center, Typeface.Strong);
        (image.texture, image.depth, name.depth) = (picture, button.depth - 1, button.depth - 1);
        return button;
    }
}
