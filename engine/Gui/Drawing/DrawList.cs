using System.Runtime.InteropServices;
using Oathfield.Engine.Text;

namespace Oathfield.Engine.Widgets;

/// <summary>One picture or text that a pass wants drawn, in screen pixels.</summary>
public struct DrawCall
{
    public Rect Box;
    public Rect Clip;
    public Matrix3x2 Turn;
    public Color Tint;
    public int Depth;
    public Texture? Picture;
    public Look Look;
    public string? Text;
    public TextStyle Style;

    internal TextBlock? Block;

    /// <summary>The size that the text takes when drawn.</summary>
    public readonly Vector2 TextSize => Block?.Size ?? Vector2.Zero;

    /// <summary>The size of its letters, which is less than the style's where the text had to shrink.</summary>
    public readonly int LetterSize => Block?.FontSize ?? 0;
}

/// <summary>
/// The one set of drawing calls under both widget layers. Calls are collected during the pass and drawn at its end, the
/// largest depth first, so that widgets may run in any order.
/// </summary>
internal sealed class DrawList(TextCache texts)
{
    private readonly List<DrawCall> calls = [];
    private readonly List<long> order = [];

    /// <summary>Off in ticks without a picture: calls then cost nothing.</summary>
    public bool IsOn { get; set; }

    public int Depth { get; set; }

    public Rect Clip { get; set; }

    public Matrix3x2 Turn { get; set; }

    public Span<DrawCall> Calls => CollectionsMarshal.AsSpan(calls);

    public void Clear() => calls.Clear();

    public void Picture(Texture? picture, Rect box, Color tint, Look look = Look.Normal)
    {
        if (IsOn && picture is not null && tint.A > 0)
        {
            if (look == Look.SelectedHovered)
            {
                (look, tint) = (Look.Selected, Gui.Lit(tint));
            }

            calls.Add(Call(box, tint) with { Picture = picture, Look = look });
        }
    }

    public void Text(string? text, Rect box, in TextStyle style, Color tint)
    {
        if (IsOn && !string.IsNullOrEmpty(text) && tint.A > 0)
        {
            calls.Add(Call(box, tint) with { Text = text, Style = style, Block = texts.Fit(text, style, box.Width, box.Height) });
        }
    }

    public void Flush(Surface surface)
    {
        // The place in the list is the low half of the key: calls of one depth keep their order.
        order.Clear();
        var all = Calls;
        for (int i = 0; i < all.Length; i++)
        {
            order.Add((-(long)all[i].Depth << 32) + i);
        }

        order.Sort();
        foreach (long key in order)
        {
            surface.Draw(all[(int)key]);
        }
    }

    private DrawCall Call(Rect box, Color tint) => new() { Box = box, Clip = Clip, Turn = Turn, Tint = tint, Depth = Depth };
}
