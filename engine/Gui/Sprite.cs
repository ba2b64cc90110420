using Oathfield.Engine.Painting;
using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>The state in which a control is shown.</summary>
public enum Look
{
    Normal,
    Hovered,
    Pressed,
    Disabled,
    Selected,

    /// <summary>Selected, and under the pointer. No sprite paints it: it is the selected look, a little brighter.</summary>
    SelectedHovered,
}

/// <summary>
/// A picture of the interface that knows how to fill a rectangle of any size. It is a texture too, so the same icon or
/// flag can be given to a widget or to a material.
/// </summary>
public abstract class Sprite : Texture
{
    private protected Sprite(int width, int height, Func<byte[]> paint)
        : base(width, height, paint)
    {
    }

    /// <summary>Plain white, to be tinted.</summary>
    public static new Sprite White { get; } = new StretchedSprite(4, 4, (_, _) => Vector4.One);

    /// <summary>A sprite over a whole texture.</summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(texture))]
    public static Sprite? Of(Texture? texture) => texture is null ? null : texture as Sprite ?? new TextureSprite(texture);

    internal abstract void Draw(Surface surface, Rect box, Look look, Color tint);

    internal virtual Picture Paint(int width, int height, float scale, Look look) => new(1, 1);

    private sealed class TextureSprite(Texture texture) : Sprite(texture.Width, texture.Height, () => texture.Pixels)
    {
        internal override void Draw(Surface surface, Rect box, Look look, Color tint) => surface.Draw(texture, box, tint);
    }
}

/// <summary>A drawing that is painted anew for every size it is shown at, and so is never blurred: icons, arms, marks.</summary>
/// <param name="aspect">Width over height, kept in any rectangle; 0 fills the rectangle.</param>
public sealed class PaintedSprite(Func<int, int, Look, Picture> paint, float aspect = 0)
    : Sprite(TextureWidth(aspect), TextureSide, () => paint(TextureWidth(aspect), TextureSide, Look.Normal).ToBytes())
{
    private const int TextureSide = 256;
    private const int LargestSide = 768;

    /// <summary>It is painted differently when hovered, pressed and so on.</summary>
    public bool HasLooks { get; init; }

    internal override void Draw(Surface surface, Rect box, Look look, Color tint)
    {
        var size = Vector2.Abs(box.Size);

        // A mirrored picture is in the middle of a flip, and may be squeezed.
        if (aspect > 0 && box is { Width: > 0, Height: > 0 })
        {
            size = size.X > size.Y * aspect ? new Vector2(size.Y * aspect, size.Y) : new Vector2(size.X, size.X / aspect);
        }

        size = Vector2.Round(size);
        if (size.X < 1 || size.Y < 1)
        {
            return;
        }

        look = HasLooks ? look : Look.Normal;
        var pixels = size * MathF.Min(1, LargestSide / MathF.Max(size.X, size.Y));
        var (width, height) = (Math.Max(1, (int)pixels.X), Math.Max(1, (int)pixels.Y));
        if (!surface.PaintsExactly(this, width, height, look))
        {
            height = NextStep(height);
            width = aspect > 0 ? Math.Max(1, (int)(height * aspect)) : NextStep(width);
        }

        size = Vector2.CopySign(size, box.Size);
        var corner = Vector2.Round(box.Position + (box.Size - size) / 2);
        surface.Draw(surface.Painted(this, width, height, look), new Rect(corner.X, corner.Y, size.X, size.Y), tint);
    }

    internal override Picture Paint(int width, int height, float scale, Look look) => paint(width, height, look);

    private static int TextureWidth(float aspect) => aspect > 0 ? (int)(TextureSide * aspect) : TextureSide;

    private static int NextStep(int pixels) => (int)MathF.Round(MathF.Pow(2, MathF.Ceiling(MathF.Log2(pixels) * 3) / 3));
}

/// <summary>A few pixels stretched smoothly over any rectangle: plain colours, fades, shades.</summary>
/// <param name="shade">The colour at a point, both coordinates running from 0 to 1.</param>
public sealed class StretchedSprite(int width, int height, Func<float, float, Vector4> shade)
    : Sprite(width, height, () => Shade(width, height, shade).ToBytes())
{
    internal override void Draw(Surface surface, Rect box, Look look, Color tint) =>
        surface.Draw(surface.Painted(this, 0, 0, Look.Normal).Part(1, 1, Width - 2, Height - 2), box, tint);

    internal override Picture Paint(int wanted, int high, float scale, Look look) => Shade(Width, Height, shade);

    private static Picture Shade(int width, int height, Func<float, float, Vector4> shade) =>
        new Picture(width, height).Shade((x, y, _) => shade(x / (width - 1f), y / (height - 1f)));
}

/// <summary>A material that repeats without a seam, painted for the screen's scale: parchment, oak.</summary>
public sealed class TiledSprite(int side, Func<float, Picture> paint) : Sprite(side, side, () => paint(1).ToBytes())
{
    private const float LargestScale = 4;

    internal override void Draw(Surface surface, Rect box, Look look, Color tint)
    {
        var tile = surface.Painted(this, 0, 0, Look.Normal);
        for (float y = 0f; y < box.Height; y += tile.Height)
        {
            for (float x = 0f; x < box.Width; x += tile.Width)
            {
                var (width, height) = (MathF.Min(tile.Width, box.Width - x), MathF.Min(tile.Height, box.Height - y));
                surface.Draw(tile.Part(0, 0, width, height), new Rect(box.X + x, box.Y + y, width, height), tint);
            }
        }
    }

    internal override Picture Paint(int width, int height, float scale, Look look) => paint(MathF.Min(scale, LargestScale));
}

/// <summary>A picture whose corners keep their size while edges and middle stretch: panels and controls. Measures are units.</summary>
/// <param name="paint">Paints one look at a scale in pixels per unit.</param>
/// <param name="outset">How far shadows and glows reach beyond the rectangle.</param>
public sealed class FrameSprite(Func<float, Look, Picture> paint, float border, float outset = 0)
    : Sprite(TextureSide, TextureSide, () => new Picture(TextureSide, TextureSide).Lay(paint(1, Look.Normal)).ToBytes())
{
    private const int TextureSide = 128;

    public bool HasLooks { get; init; }

    /// <summary>Drawn under the frame.</summary>
    public Sprite? Ground { get; init; }

    /// <summary>When above 0, the frame is a band of this height in the middle of its rectangle.</summary>
    public float Thickness { get; init; }

    internal override void Draw(Surface surface, Rect box, Look look, Color tint)
    {
        var (low, high) = (Vector2.Round(box.Position), Vector2.Round(box.Position + box.Size));
        if (Thickness > 0)
        {
            float band = MathF.Round(Thickness * surface.Scale);
            low.Y = MathF.Round((low.Y + high.Y - band) / 2);
            high.Y = low.Y + band;
        }

        if (high.X > low.X && high.Y > low.Y)
        {
            Ground?.Draw(surface, new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y), look, tint);
            var reach = new Vector2(MathF.Round(outset * surface.Scale));
            DrawSlices(surface, surface.Painted(this, 0, 0, HasLooks ? look : Look.Normal), low - reach, high + reach, tint);
        }
    }

    internal override Picture Paint(int width, int height, float scale, Look look) => paint(scale, look);

    private void DrawSlices(Surface surface, Patch patch, Vector2 low, Vector2 high, Color tint)
    {
        // Corners shrink together when the rectangle has no room for them.
        float edge = MathF.Round(border * surface.Scale);
        float corner = MathF.Min(edge, MathF.Floor(MathF.Min(high.X - low.X, high.Y - low.Y) / 2));
        ReadOnlySpan<float> x = [low.X, low.X + corner, high.X - corner, high.X];
        ReadOnlySpan<float> y = [low.Y, low.Y + corner, high.Y - corner, high.Y];
        ReadOnlySpan<float> u = [0, edge, patch.Width - edge, patch.Width];
        ReadOnlySpan<float> v = [0, edge, patch.Height - edge, patch.Height];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var slice = patch.Part(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]);
                surface.Draw(slice, new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]), tint);
            }
        }
    }
}
