using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The pieces of the campaign's menus: a window of large buttons, each with its icon above its name.</summary>
internal static class Tiles
{
    private const float Width = 176, Height = 140, Gap = 12;

    /// <summary>A window for so many tiles; gives their places and the footer.</summary>
    public static (Area[] Places, Area Footer) Window(Area screen, Words title, int count, int columns, Action close)
    {
        int rows = (count + columns - 1) / columns;
        var page = screen.Window(title, columns * (Width + Gap) - Gap + 80, rows * (Height + Gap) + 146, close);
        page.Top(8, 0);
        var footer = page.Bottom(46, 20);
        return ([.. page.Rows(rows, Gap).SelectMany(row => row.Columns(columns, Gap)).Take(count)], footer);
    }

    /// <summary>With a path in place of an icon's name, that picture fills its upper part.</summary>
    public static UiButton Tile(this Area place, Words name, string icon, Action click)
    {
        var room = place.Clickable("skin/button", click, out var button).On(Ground.Board);
        if (icon.Contains('/'))
        {
            room.Inset(8).Top(88).Image(icon).Crops = true;
        }
        else
        {
            IconPlace(room).Image(icon);
        }

        room.Inset(12, 10).Bottom(icon.Contains('/') ? 32 : 44).Paragraph(name, 17, Align.Center).Font = Typeface.Strong;
        return button;
    }

    public static gui_button2 GuiTile(this Area place, string icon, Words name = default)
    {
        var button = place.GuiButton(name);
        button.font_position = new Vector2(0, 0.27f);
        button.gui_style_text!.Padding = new Vector2(12, 0);
        IconPlace(place).GuiPicture(icon).depth--;
        return button;
    }

    /// <summary>A canvas window's way back; its picture tells whether that leads to the map.</summary>
    public static void WayBack(Area footer, Action back)
    {
        var arrow = footer.Left(200).Button(BackWord, back, "left").Entity.GetAllInChildren<UiImage>()[^1];
        arrow.Entity.Add(new ui_button_back { image_back = arrow.Sprite, image_close = Ui.Picture("stamps/cross") });
    }

    private static Area IconPlace(Area tile) => tile.Against(Align.Top, 64, 64, margin: 18);
}
