namespace Oathfield.Art.Skinning;

/// <summary>The skins of the immediate widgets. They differ in what a button and a box look like.</summary>
public static class Skins
{
    [Resource("skins/*")]
    private static GuiSkin? Make(string name) => name switch
    {
        "default" => Skin(button: "button", box: "slate"),
        "list" => Skin(button: "plank", box: "plank"),
        "grid" => Skin(button: "cell", box: "cell"),
        "battle" => Skin(button: "cell", box: "glass"),
        _ => null,
    };

    private static GuiSkin Skin(string button, string box) => new()
    {
        Label = new GuiStyle { TextColor = Palette.Cream, Alignment = Align.Left, Edge = TextEdge.Shadow },
        Box = OnWood(box, Typeface.Text),
        Button = OnWood(button, Typeface.Strong),
        TextField = new GuiStyle
        {
            Background = SkinSprites.Get("field"),
            TextColor = Palette.Ink,
            Alignment = Align.Left,
            Padding = new Vector2(10, 0),
        },
        HorizontalBar = Bare("groove"),
        HorizontalThumb = Bare("handle"),
        VerticalBar = Bare("groove"),
        VerticalThumb = Bare("handle"),
        Slider = Bare("track"),
        SliderThumb = Bare("handle"),
        Pictures = new SkinPictures
        {
            Toggle = SkinSprites.Get("toggle"),
            Ticked = SkinSprites.Get("ticked"),
            Arrow = SkinSprites.Get("arrow"),
            List = SkinSprites.Get("sheet"),
            Row = SkinSprites.Get("row"),
            SliderFill = SkinSprites.Get("track-filling"),
        },
    };

    private static GuiStyle Bare(string sprite) => new() { Background = SkinSprites.Get(sprite) };

    private static GuiStyle OnWood(string sprite, Typeface font) => new()
    {
        Background = SkinSprites.Get(sprite),
        Font = font,
        TextColor = Palette.Cream,
        Edge = TextEdge.Shadow,
        Padding = new Vector2(10, 5),
    };
}
