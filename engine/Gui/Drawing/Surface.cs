using Oathfield.Engine.Text;
using Raylib_cs;

namespace Oathfield.Engine.Widgets;

/// <summary>
/// The graphics card's side of the interface, made for one scale: it keeps what was painted and draws quads. Quads are
/// clipped here rather than by the card, so that scrolling lists do not break the batch.
/// </summary>
internal sealed class Surface : IDisposable
{
    private const int MostPages = 6;

    /// <summary>A sprite met at more sizes than this is growing or pulsing, and is painted in steps from then on.</summary>
    private const int MostExactSizes = 12;

    private readonly Atlas atlas = new();
    private readonly TextPainter text;
    private readonly Dictionary<(Sprite Sprite, int Width, int Height, Look Look), Patch> patches = [];
    private readonly Dictionary<Sprite, int> sizesPainted = [];
    private Rect clip;
    private Matrix3x2 turn;

    public Surface(float scale)
    {
        Scale = scale;
        text = new TextPainter(this, atlas);
    }

    /// <summary>Pixels per unit.</summary>
    public float Scale { get; }

    /// <summary>So much has piled up that starting afresh is cheaper than keeping it.</summary>
    public bool IsFull => atlas.PageCount > MostPages;

    public void Draw(in DrawCall call)
    {
        clip = call.Clip;
        turn = call.Turn;
        if (call.Block is { } block)
        {
            text.Draw(block, call.Box, call.Style, call.Tint);
        }
        else if (call.Picture is Sprite sprite)
        {
            sprite.Draw(this, call.Box, call.Look, call.Tint);
        }
        else if (call.Picture is { } texture)
        {
            Draw(texture, call.Box, call.Tint);
        }
    }

    public void Draw(Texture texture, Rect box, Color tint) => Draw(new Patch(texture.Gpu, 0, 0, texture.Width, texture.Height), box, tint);

    /// <summary>Stretches a patch over a rectangle; a negative width or height mirrors it.</summary>
    public void Draw(in Patch patch, Rect box, Color tint)
    {
        if (patch.Width <= 0 || box.Width == 0 || box.Height == 0)
        {
            return;
        }

        var (low, high) = (Vector2.Min(box.Position, box.Position + box.Size), Vector2.Max(box.Position, box.Position + box.Size));
        if (turn.IsIdentity)
        {
            low = Vector2.Max(low, clip.Position);
            high = Vector2.Min(high, clip.Position + clip.Size);
        }

        if (high.X <= low.X || high.Y <= low.Y)
        {
            return;
        }

        var texels = new Vector2(patch.Width, patch.Height) / box.Size;
        var (first, last) = ((low - box.Position) * texels, (high - box.Position) * texels);
        var source = new Rectangle(new Vector2(patch.X, patch.Y) + Vector2.Min(first, last), last - first);
        DrawQuad(patch.Page, source, new Rectangle(Vector2.Transform(low, turn), high - low), tint);
    }

    /// <summary>Whether anything between two heights can be seen.</summary>
    public bool Shows(float top, float bottom) => !turn.IsIdentity || bottom > clip.Y && top < clip.Y + clip.Height;

    /// <summary>The sprite painted at a size, kept for the next time.</summary>
    public Patch Painted(Sprite sprite, int width, int height, Look look)
    {
        if (!patches.TryGetValue((sprite, width, height, look), out var patch))
        {
            var picture = sprite.Paint(width, height, Scale, look);
            patch = atlas.Add(picture.ToBytes(), picture.Width, picture.Height);
            patches.Add((sprite, width, height, look), patch);
            sizesPainted[sprite] = sizesPainted.GetValueOrDefault(sprite) + 1;
        }

        return patch;
    }

    public bool PaintsExactly(Sprite sprite, int width, int height, Look look) =>
        patches.ContainsKey((sprite, width, height, look)) || sizesPainted.GetValueOrDefault(sprite) < MostExactSizes;

    public void Dispose() => atlas.Dispose();

    private void DrawQuad(Texture2D page, Rectangle source, Rectangle target, Color tint)
    {
        float angle = turn.IsIdentity ? 0 : float.RadiansToDegrees(MathF.Atan2(turn.M12, turn.M11));
        Raylib.DrawTexturePro(page, source, target, Vector2.Zero, angle, Clamped(tint.Channels));

        // The card's tint stops at white: what goes beyond is added on top.
        if (tint.R > 1 || tint.G > 1 || tint.B > 1)
        {
            Raylib.BeginBlendMode(Raylib_cs.BlendMode.Additive);
            Raylib.DrawTexturePro(page, source, target, Vector2.Zero, angle, Clamped(tint.Channels - new Vector4(1, 1, 1, 0)));
            Raylib.EndBlendMode();
        }
    }

    private static Raylib_cs.Color Clamped(Vector4 color)
    {
        var bytes = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return new Raylib_cs.Color((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W);
    }
}
