using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>
/// Words at a place in the world. They face the camera, and are set anew at their size on the screen, so they stay sharp.
/// </summary>
public sealed partial class TextMesh : Renderer
{
    /// <summary>Behind every window and display; among themselves, nearer words lie in front.</summary>
    private const int GuiDepth = 100_000;

    private readonly GuiStyle style = new() { Shrink = false };
    private long shownAt = -1;
    private (string Whole, string Words, Sprite? Sign) split = ("", "", null);

    public string Text { get; set; } = "";

    public Color Color { get; set; } = Color.White;

    public float FontSize { get; set; } = 32;

    /// <summary>The letters' height in metres for each unit of font size, before the entity's scale.</summary>
    public float MetresPerUnit { get; set; } = 0.01f;

    /// <summary>The letters' least and greatest height on the screen, in the widgets' units. Smaller words are left out.</summary>
    public Vector2 Heights { get; set; } = new(7, 64);

    /// <summary>Where the words' middle lies, in the entity's own space.</summary>
    public Vector3 Offset { get; set; }

    public bool Bold { get; set; }

    public bool Underline { get; set; }

    /// <summary>Tags are shown as they stand: for whatever another player typed.</summary>
    public bool Plain { get; set; }

    /// <summary>The layers whose colliders hide it when they stand between it and the camera.</summary>
    public LayerMask HiddenBy { get; set; }

    /// <summary>Lies behind the words, which then need no outline.</summary>
    public Sprite? Plate { get; set; }

    /// <summary>Turns <see cref="Color"/> into one that can be read where the words stand.</summary>
    public Func<Color, Color>? Ink { get; set; }

    /// <summary>Turns <see cref="Color"/> into the plate's tint.</summary>
    public Func<Color, Color>? PlateInk { get; set; }

    /// <summary>Words that begin with one of these show its picture in its place.</summary>
    public (string Beginning, Sprite? Picture)[] Signs { get; set; } = [];

    public override void Show(RenderQueue queue)
    {
        if (Rank > 0 && shownAt != queue.Tick)
        {
            Stage.Get<Crowd>().Join(this, queue.Tick);
        }

        shownAt = queue.Tick;
    }

    /// <summary>Whether the words stand on a pixel of the camera's picture, counted from the bottom left.</summary>
    public bool Covers(Camera camera, Vector2 pixel) => IsRunning && presence > 0.5f && Lay(camera) is { Plate: var plate }
        && plate.Contains(new Vector2(pixel.X, Screen.Height - pixel.Y + lift));

    protected override void OnGui()
    {
        var camera = Camera.Main;

        // The ray is cast in every tick, drawn or not, so that physics is asked the same whatever the picture cap.
        if (Text.Length == 0 || !camera.Alive() || !camera.Layers.Has(Entity.Layer) || IsHiddenFrom(camera) || shownAt != Time.Frame)
        {
            return;
        }

        if (Rank > 0)
        {
            Stage.Get<Crowd>().Settle(camera);
        }

        if (presence > Faint && Lay(camera) is { } layout)
        {
            Draw(layout);
        }
    }

    private bool IsHiddenFrom(Camera camera) =>
        HiddenBy != default && Physics.Linecast(camera.Entity.Position, Entity.Position, out _, HiddenBy);

    private (string Words, Sprite? Sign) Split()
    {
        if (split.Whole != Text)
        {
            var (beginning, picture) = Array.Find(Signs, sign => Text.StartsWith(sign.Beginning, StringComparison.Ordinal));
            split = (Text, Text[(beginning?.Length ?? 0)..], picture);
        }

        return (split.Words, split.Sign);
    }

    /// <summary>Where the words would stand if they were alone; nowhere if the camera does not see them.</summary>
    private Layout? Lay(Camera camera)
    {
        var seen = camera.WorldToScreen(Entity.PointToWorld(Offset));
        float metres = FontSize * MetresPerUnit * MathF.Abs(Entity.Scale.Y);
        float height = metres * camera.Viewpoint.Zoom * camera.PixelRect.Height / 2 / (camera.Orthographic ? 1 : seen.Z);
        var limits = Heights * Screen.Height / Gui.UnitsHigh;
        if (Text.Length == 0 || seen.Z <= MathF.Max(camera.Near, camera.Clearance) || height < limits.X)
        {
            return null;
        }

        int pixels = (int)MathF.Min(height, limits.Y);
        (style.FontSize, style.Bold, style.RichText, style.TextColor) = (pixels, Bold, !Plain, Ink?.Invoke(Color) ?? Color);
        style.Edge = Plate is null ? TextEdge.Outline : TextEdge.Shadow;
        var (words, sign) = Split();
        var (size, side) = (Gui.Measure(words, style), sign is null ? 0 : pixels * 1.3f);
        var plate = size + new Vector2(1, 0.2f) * pixels + new Vector2(side, 0);
        return new Layout(new Rect(new Vector2(seen.X, Screen.Height - seen.Y) - plate / 2, plate), size, side, (int)seen.Z);
    }

    private void Draw(Layout layout)
    {
        var (plate, size, side, distance) = layout;
        var (words, sign) = Split();
        plate.Y -= lift;
        var corner = plate.Center - size / 2 + new Vector2(side / 2, 0);
        Gui.Depth = GuiDepth + distance;
        Gui.Color = (PlateInk?.Invoke(Color) ?? Color.White).WithAlpha(presence);
        Gui.DrawTexture(plate, Plate);
        Gui.Color = Color.White.WithAlpha(presence);
        Gui.DrawTexture(new Rect(corner.X - side * 1.12f, plate.Center.Y - side / 2, side, side), sign);
        Gui.Label(new Rect(corner, size), words, style);
        if (Underline)
        {
            Gui.Color = style.TextColor.WithAlpha(presence * 0.6f);
            Gui.DrawTexture(new Rect(corner.X, corner.Y + size.Y - 1, size.X, Math.Max(style.FontSize / 14, 1)), Sprite.White);
        }
    }

    private readonly record struct Layout(Rect Plate, Vector2 Words, float SignSide, int Distance);
}
