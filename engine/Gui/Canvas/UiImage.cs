using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>The side from which a partly filled image grows.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,
}

/// <summary>A picture on a canvas; without a sprite, a plain rectangle of its colour.</summary>
public sealed class UiImage : UiElement
{
    public Sprite? Sprite { get; set; }

    /// <summary>The same picture, for code that deals in textures.</summary>
    public Texture? Texture { get => Sprite; set => Sprite = Sprite.Of(value); }

    public Color Color { get; set; } = Color.White;

    /// <summary>The share that is shown, kept between 0 and 1.</summary>
    public float Fill { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    public FillFrom FillFrom { get; set; }

    /// <summary>It catches the pointer, for a handler on its own object or a parent, and keeps it from what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Without a sprite it draws nothing rather than a plain rectangle: for places that wait for a picture.</summary>
    public bool HiddenWhenEmpty { get; set; }

    /// <summary>The picture keeps its proportions and is cut to the rectangle, in place of being stretched.</summary>
    public bool Crops { get; set; }

    /// <summary>Set by the button that it belongs to.</summary>
    public Look Look { get; set; }

    internal override void Show(in UiPass pass)
    {
        if (TakesPointer)
        {
            pass.Claim(this);
        }

        if (Fill < 1)
        {
            pass.List.Clip = pass.Clip.Within(Filled(pass.Box));
        }

        var box = pass.Box;
        if (Crops && Sprite is not null)
        {
            var size = new Vector2(Sprite.Width, Sprite.Height) * MathF.Max(box.Width / Sprite.Width, box.Height / Sprite.Height);
            pass.List.Clip = pass.Clip.Within(box);
            box = new Rect(box.Center - size / 2, size);
        }

        pass.List.Picture(Sprite ?? (HiddenWhenEmpty ? null : Sprite.White), box, Color * pass.Tint, Look);
    }

    private Rect Filled(Rect box) => FillFrom switch
    {
        FillFrom.Left => new Rect(box.X, box.Y - 1, box.Width * Fill, box.Height + 2),
        FillFrom.Right => new Rect(box.X + box.Width * (1 - Fill), box.Y - 1, box.Width * Fill, box.Height + 2),
        FillFrom.Top => new Rect(box.X - 1, box.Y, box.Width + 2, box.Height * Fill),
        _ => new Rect(box.X - 1, box.Y + box.Height * (1 - Fill), box.Width + 2, box.Height * Fill),
    };
}
