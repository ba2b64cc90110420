using System.Globalization;
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The pieces that the menu's layouts have in common.</summary>
internal static class MenuParts
{
    private const float FooterHeight = 46;
    private const float FooterButton = 200;

    public static Words ExitWord => Menu(MenuText.Exit);

    public static Words Menu(MenuText row) => Title(texts => texts[row]);

    public static Words Option(OptionText row) => Title(texts => texts[row]);

    public static string[] LanguageNames(sc_language texts) =>
        [.. Enumerable.Range(0, texts.menu_language.Rows).Select(row => texts.menu_language.Get(0, row))];

    /// <summary>Cuts off a page's last line: the places of Back, of the way on, and what lies between them.</summary>
    public static (Area Back, Area Between, Area Next) Footer(Area page)
    {
        var footer = page.Bottom(FooterHeight, 16);
        return (footer.Left(FooterButton, 24), footer, footer.Right(FooterButton, 24));
    }

    /// <summary>Back, and the red button that starts the battle, as Enter does.</summary>
    public static void PlayFooter(Area page, sc_window window, Action play)
    {
        var (back, _, next) = Footer(page);
        back.Button(BackWord, window.BackRoot, "left");
        next.Button(Menu(MenuText.Play), play, "sword", main: true).Entity.Add(new HotKey(Key.Enter, play));
    }

    /// <summary>A line with a slider and its number.</summary>
    public static UiSlider Number(Area page, Words label, int min, int max, string unit = "", float share = 0.55f)
    {
        var room = page.Line(label, share);
        var number = room.Right(48, 4);
        var slider = room.Slider(min, max);
        number.Strong(Words.Live(() => slider.Value.ToString(CultureInfo.InvariantCulture) + unit), 16, Align.Right);
        return slider;
    }

    public static UiDropDown Choice(Area page, Words label) => page.Line(label, 0.55f).DropDown();

    public static UiToggle Switch(Area page, Words label) => page.Top(30, 6).Toggle(label);

    /// <summary>A picture in a dark frame; gives the picture.</summary>
    public static UiImage Framed(Area place, string? picture = null) => place.Panel(Ground.Slate, 6).Image(picture);

    /// <summary>A framed picture with its name across the foot.</summary>
    public static (UiImage Picture, UiText Name) Plate(Area place)
    {
        var picture = Framed(place);
        var band = place.Inset(6).Bottom(32).On(Ground.Board);
        band.Image("skin/white", Palette.DarkOak.WithAlpha(0.8f));
        return (picture, band.Inset(8, 0).Strong(size: 18, align: Align.Center));
    }
}
