using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>
/// Words at a place in the world. They face the camera, and are set anew at their size on the screen, so they stay sharp.
/// </summary>
public sealed class TextMesh : Renderer
{
    /// <summary>Behind every window and display; among themselves, nearer words lie in front.</summary>
    private const int GuiDepth = 100_000;

    private readonly GuiStyle _style = new() { Shrink = false };
    private long _shownAt = -1;
    private float _lift;
    private (string Whole, string Words, Sprite? Sign) _split = ("", "", null);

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

    /// <summary>Moves up when it would cover other words that do so too.</summary>
    public bool GivesWay { get; set; }

    public bool Underline { get; set; }

    /// <summary>Tags are shown as they stand: for whatever another player typed.</summary>
    public bool Plain { get; set; }

    /// <summary>The layers whose colliders hide it when they stand between it and the camera.</summary>
    public LayerMask HiddenBy { get; set; }

    /// <summary>Lies behind the words, which then need no outline.</summary>
    public Sprite? Plate { get; set; }

    /// <summary>Turns <see cref="Color"/> into one that can be read where the words stand.</summary>
    public Func<Color, Color>? Ink { get; set; }

    /// <summary>Words that begin with one of these show its picture in its place.</summary>
    public (string Beginning, Sprite? Picture)[] Signs { get; set; } = [];

    public override void Show(RenderQueue queue) => _shownAt = queue.Tick;

    protected override void OnGui()
    {
        var camera = Camera.Main;

        // The ray is cast in every tick, drawn or not, so that physics is asked the same whatever the picture cap.
        if (Text.Length == 0 || !camera.Alive() || !camera.Layers.Has(Entity.Layer) || IsHiddenFrom(camera) || _shownAt != Time.Frame)
        {
            return;
        }

        var seen = camera.WorldToScreen(Entity.PointToWorld(Offset));
        var metres = FontSize * MetresPerUnit * MathF.Abs(Entity.Scale.Y);
        var pixels = metres * camera.Viewpoint.Zoom * camera.PixelRect.Height / 2 / (camera.Orthographic ? 1 : seen.Z);
        var limits = Heights * Screen.Height / Gui.UnitsHigh;
        if (seen.Z > MathF.Max(camera.Near, camera.Clearance) && pixels >= limits.X)
        {
            Gui.Depth = GuiDepth + (int)seen.Z;
            Draw(new Vector2(seen.X, Screen.Height - seen.Y), (int)MathF.Min(pixels, limits.Y));
        }
    }

    private bool IsHiddenFrom(Camera camera) =>
        HiddenBy != default && Physics.Linecast(camera.Entity.Position, Entity.Position, out _, HiddenBy);

    /// <summary>Finds the lowest free place from a point upward, and glides towards it.</summary>
    private float Lift(Vector2 middle, Vector2 size)
    {
        var crowd = Stage.Get<Crowd>();
        if (crowd.Frame != Time.Frame)
        {
            crowd.Taken.Clear();
            crowd.Frame = Time.Frame;
        }

        var free = middle;
        for (var i = 0; i < crowd.Taken.Count; i++)
        {
            var (other, room) = crowd.Taken[i];
            if (Vector2.LessThanAll(Vector2.Abs(other - free) * 2, room + size))
            {
                (free.Y, i) = (other.Y - ((room.Y + size.Y) / 2) - 1, -1);
            }
        }

        crowd.Taken.Add((free, size));
        return _lift = float.Lerp(_lift, middle.Y - free.Y, 0.25f);
    }

    private (string Words, Sprite? Sign) Split()
    {
        if (_split.Whole != Text)
        {
            var (beginning, picture) = Array.Find(Signs, sign => Text.StartsWith(sign.Beginning, StringComparison.Ordinal));
            _split = (Text, Text[(beginning?.Length ?? 0)..], picture);
        }

        return (_split.Words, _split.Sign);
    }

    private void Draw(Vector2 middle, int pixels)
    {
        (_style.FontSize, _style.Bold, _style.RichText, _style.TextColor) = (pixels, Bold, !Plain, Ink?.Invoke(Color) ?? Color);
        _style.Edge = Plate is null ? TextEdge.Outline : TextEdge.Shadow;
        var (words, sign) = Split();
        var (size, side) = (Gui.Measure(words, _style), sign is null ? 0 : pixels * 1.3f);
        var plate = size + (new Vector2(1, 0.24f) * pixels) + new Vector2(side, 0);
        middle.Y -= GivesWay ? Lift(middle, plate * 0.9f) : 0;
        Gui.DrawTexture(new Rect(middle - (plate / 2), plate), Plate);
        middle.X += side / 2;
        Gui.DrawTexture(new Rect(middle.X - (size.X / 2) - (side * 1.12f), middle.Y - (side / 2), side, side), sign);
        Gui.Label(new Rect(middle - (size / 2), size), words, _style);
        if (Underline)
        {
            Gui.Color = _style.TextColor;
            Gui.DrawTexture(new Rect(middle.X - (size.X / 2), middle.Y + (size.Y / 2), size.X, Math.Max(pixels / 14, 1)), Sprite.White);
        }
    }

    /// <summary>The places that words have taken in this picture.</summary>
    private sealed class Crowd
    {
        public List<(Vector2 Middle, Vector2 Size)> Taken { get; } = [];

        public int Frame { get; set; }
    }
}
