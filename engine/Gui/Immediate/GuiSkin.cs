namespace Oathfield.Engine;

/// <summary>The styles and pictures that controls have unless they are given others.</summary>
public sealed class GuiSkin
{
    private const string DefaultPath = "skins/default";

    private static readonly GuiSkin Bare = new();

    /// <summary>The game's own skin. It is shared: change only copies.</summary>
    public static GuiSkin Default => Resources.Load<GuiSkin>(DefaultPath) ?? Bare;

    public GuiStyle Label { get; init; } = new();

    public GuiStyle Box { get; init; } = new();

    public GuiStyle Button { get; init; } = new();

    public GuiStyle TextField { get; init; } = new();

    public GuiStyle HorizontalBar { get; init; } = new();

    public GuiStyle HorizontalThumb { get; init; } = new();

    public GuiStyle VerticalBar { get; init; } = new();

    public GuiStyle VerticalThumb { get; init; } = new();

    public GuiStyle Slider { get; init; } = new();

    public GuiStyle SliderThumb { get; init; } = new();

    /// <summary>Pictures that only canvas controls use, and the filled part of sliders.</summary>
    public SkinPictures Pictures { get; set; } = new();

    /// <summary>A style by the name of its property, in any case; none for an unknown name.</summary>
    public GuiStyle? Find(string name) =>
        Is(name, nameof(Box)) ? Box
        : Is(name, nameof(Button)) ? Button
        : Is(name, nameof(Label)) ? Label
        : Is(name, nameof(TextField)) ? TextField
        : null;

    public GuiSkin CopyFrom(GuiSkin other)
    {
        Label.CopyFrom(other.Label);
        Box.CopyFrom(other.Box);
        Button.CopyFrom(other.Button);
        TextField.CopyFrom(other.TextField);
        HorizontalBar.CopyFrom(other.HorizontalBar);
        HorizontalThumb.CopyFrom(other.HorizontalThumb);
        VerticalBar.CopyFrom(other.VerticalBar);
        VerticalThumb.CopyFrom(other.VerticalThumb);
        Slider.CopyFrom(other.Slider);
        SliderThumb.CopyFrom(other.SliderThumb);
        Pictures = other.Pictures;
        return this;
    }

    /// <summary>Sets the width of the vertical and the height of the horizontal scroll bar, thumbs included.</summary>
    public void SizeBars(Vector2 thickness)
    {
        VerticalBar.FixedWidth = VerticalThumb.FixedWidth = thickness.X;
        HorizontalBar.FixedHeight = HorizontalThumb.FixedHeight = thickness.Y;
    }

    private static bool Is(string name, string wanted) => name.Equals(wanted, StringComparison.OrdinalIgnoreCase);
}

/// <summary>The parts of controls that have no text of their own.</summary>
public sealed record SkinPictures
{
    public Sprite? Toggle { get; init; }

    public Sprite? Ticked { get; init; }

    public Sprite? Arrow { get; init; }

    /// <summary>The ground of an open drop-down list.</summary>
    public Sprite? List { get; init; }

    public Sprite? Row { get; init; }

    public Sprite? SliderFill { get; init; }
}
