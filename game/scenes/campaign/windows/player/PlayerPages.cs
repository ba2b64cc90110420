/*
 * Builds three windows of the player, each by a method tied to its own resource path. A method
 * makes the screen, cuts areas from its pages and stores the controls in the fields of a window
 * object, which it adds to the screen's root at the end. Values that the layout itself shows, such
 * as a price or the number of a look, are read from the window through lambdas, so they follow its
 * state without rebuilding.
 */
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the player's standing, his banners and his looks.</summary>
internal static class PlayerPages
{
    [Resource(Folder + nameof(EnumGWN.player_info))]
    private static Entity Standing()
    {
        var screen = Ui.Screen("Standing").Shade();
        var window = new gwn_info();
        var page = screen.Window(Title(texts => texts[PageText.Info]), 640, 500, Manager.Back);
        window.button_back = BackButton(page.Bottom(46, 20).Left(200));
        (string Icon, Color Color)[] looks =
            [("fame", Palette.Gold), ("respect", Palette.Leaf), ("crown", Palette.Gold), ("spirit", Palette.Blood), ("army", Palette.Leaf)];
        // The position in `looks` is also the index into `window.bar` and `window.label`, so
        // reordering the icons would put them beside the wrong values.
        foreach (var (number, row) in page.Rows(looks.Length, 12).Index())
        {
            row.Left(row.Height, 14).Slot(looks[number].Icon);
            window.bar[number] = row.Bottom(24, 0).GuiBar(looks[number].Color);
            window.label[number] = row.GuiLabel(size: 18, font: Typeface.Strong);
        }

        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.flags))]
    private static Entity Flags()
    {
        var screen = Ui.Screen("Flags").Shade();
        var window = new gwn_flags();
        var page = screen.Window(Title(texts => texts[PageText.Flags]), 1000, 600, Manager.Back);
        var footer = page.Bottom(46, 16);
        window.button_back = BackButton(footer.Left(200));
        window.lab_money = Purse(footer);

        var side = page.Right(260, 20).Panel(Ground.Board);
        var deed = side.Bottom(46);
        // Buy and use fill the same area, so they would overlap if both were shown; the layout
        // itself does not choose between them.
        window.button_buy = deed.GuiButton(Title(texts => texts[TradeText.Buy]), icon: "money", main: true);
        window.button_use = deed.GuiButton(Title(texts => texts[CampaignText.Use]), icon: "check", main: true);
        window.lab_fight_spirit = side.Bottom(52).GuiLabel(size: 18, align: Align.Center, font: Typeface.Strong, wrap: true);
        // With `text_0` empty the price is shown as a number; otherwise the text takes its place.
        side.Top(28).Strong(Words.Live(() => window.Cell.text_0 is "" ? $"{window.Cell.price}" : window.Cell.text_0), 19, Align.Center);
        // The picture in the list and the large one differ by folder name alone: a path holding
        // `flags/3` becomes `banners/3`.
        Follow(side.Middle(132, 250).Image(), () => window.Chosen.res_image.path.Replace("flags", "banners"));
        window.inv_flags = page.GuiGrid<gui_inventory_simple>(6);
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.menu_player_face))]
    private static Entity Face()
    {
        var screen = Ui.Screen("Face");
        var window = new gwn_player_face { color_texture = Ui.Picture("skin/white") };

        var left = SidePage(screen, Align.Left, 360, out var title);
        TitleOn(title, Title(texts => texts[PageText.Character]));
        window.button_back = BackButton(left.Bottom(46));
        var genders = left.Top(46, 28).Columns(2);
        window.but_man = genders[0].GuiActiveButton(Title(texts => texts[CampaignText.Man]));
        window.but_woman = genders[1].GuiActiveButton(Title(texts => texts[CampaignText.Woman]));
        (window.button_head_left, window.button_head_right) = Arrows(left, ButtonText.Head, EnumBodyType.Head);
        (window.button_face_left, window.button_face_right) = Arrows(left, ButtonText.Skin, EnumBodyType.Face);
        window.tum_helmet = left.Top(28).GuiToggle(Title(texts => texts[ItemText.Helmet]));

        var right = SidePage(screen, Align.Right, 360, out title);
        TitleOn(title, Title(texts => texts[ButtonText.Hair]));
        (window.button_hair_left, window.button_hair_right) = Arrows(right, ButtonText.Hair, EnumBodyType.Hair);
        window.hair_color = Colours(right);
        // A group of its own, so that the heading, arrows and colours of the beard can be hidden
        // together.
        var beard = right.Group("Beard");
        (window.button_beard_left, window.button_beard_right) = Arrows(beard, ButtonText.Beard, EnumBodyType.Beard);
        window.beard_color = Colours(beard);
        // Watched from the root, so the check does not depend on the group it hides. Without a
        // player unit the pattern fails, and the beard is hidden as it is for any `man` but 0.
        Keep(screen.Root, () => beard.Entity.Active = window.player_unit is { man: 0 });
        return screen.Root.Add(window).Entity;

        (gui_button2, gui_button2) Arrows(Area page, ButtonText name, EnumBodyType part)
        {
            page.Heading(Title(texts => texts[name]));
            var line = page.Top(46, 24);
            var arrows = (line.Left(72).GuiButton(icon: "left"), line.Right(72).GuiButton(icon: "right"));
            // Looks count from 0 but are shown from 1, so look 0 reads "1". The number fills the
            // room between the two arrows cut off before.
            line.Strong(Words.Live(() => $"{window.Look(part) + 1}"), 22, Align.Center);
            return arrows;
        }

        static gui_inventory_simple1 Colours(Area page)
        {
            var grid = page.Top(112, 48).GuiGrid<gui_inventory_simple1>(6);
            grid.image_color = true;
            return grid;
        }
    }
}
