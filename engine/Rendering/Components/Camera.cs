using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>What a camera's picture begins with.</summary>
public enum CameraClear
{
    Sky,
    Color,

    /// <summary>What the cameras before it drew.</summary>
    Depth,
}

/// <summary>Looks along its entity's +z. Screen points are pixels from the bottom left, with the distance ahead in z.</summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    /// <summary>After each of its pictures, when its target can be read.</summary>
    public event Action<Camera>? Rendered;

    /// <summary>The running camera whose entity has the tag <see cref="MainTag"/>, or else the first that draws to the screen.</summary>
    public static Camera? Main => Stage.Get<RenderSystem>().MainCamera;

    /// <summary>From the picture's bottom to its top, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.2f;

    /// <summary>Things beyond it are neither drawn nor visible; backdrops are.</summary>
    public float Far { get; set; } = 3000;

    /// <summary>Figures, what is carried and leaves dissolve when they come nearer than this. Their shadows stay.</summary>
    public float Clearance { get; set; }

    /// <summary>Leaves and thatch give way as far as this, where it is more: one crown or low roof can fill a whole picture.</summary>
    public float LeafClearance { get; set; }

    public bool Orthographic { get; set; }

    /// <summary>Half the height that an orthographic picture spans.</summary>
    public float OrthographicSize { get; set; } = 5;

    /// <summary>Cameras draw in rising order of this.</summary>
    public float Depth { get; set; }

    public LayerMask Layers { get; set; } = LayerMask.All;

    public CameraClear Clear { get; set; }

    public Color Background { get; set; } = Color.Black;

    /// <summary>Its part of the screen, as shares from the bottom left.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Takes the picture in place of the screen.</summary>
    public Texture? Target { get; set; }

    /// <summary>Glow and darker corners.</summary>
    public bool PostProcessing { get; set; } = true;

    /// <summary>The amount of light from which things glow.</summary>
    public float BloomThreshold { get; set; } = 0.42f;

    /// <summary>Light of its own, in place of the scene's sky, sun and weather: for a stage that stands apart.</summary>
    public Atmosphere? Atmosphere { get; set; }

    /// <summary>Metres ahead with fine shadows, and with any.</summary>
    public Vector2 ShadowReach { get; set; } = new(40, 240);

    public Rect PixelRect => Target is { } target
        ? new Rect(0, 0, target.Width, target.Height)
        : new Rect(Viewport.Position * Screen.Size, Viewport.Size * Screen.Size);

    public float Aspect => PixelRect.Width / MathF.Max(PixelRect.Height, 1);

    public Viewpoint Viewpoint =>
        new(Entity.Position, Entity.Rotation, Math.Clamp(FieldOfView, 1, 179), Aspect, Orthographic ? OrthographicSize : 0)
        {
            Near = Near,
            Far = Far,
            Clearance = Clearance,
            LeafClearance = LeafClearance,
        };

    /// <summary>As shares of the picture, from its bottom left.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var view = Viewpoint;
        var seen = Entity.DirectionToLocal(point - view.Position);
        float scale = view.Zoom / 2 / (Orthographic ? 1 : seen.Z);
        return float.IsFinite(scale) ? new Vector3(0.5f + seen.X * scale / view.Aspect, 0.5f + seen.Y * scale, seen.Z) : Vector3.Zero;
    }

    public Vector3 WorldToScreen(Vector3 point)
    {
        var (seen, pixels) = (WorldToViewport(point), PixelRect);
        return new Vector3(pixels.Position + seen.AsVector2() * pixels.Size, seen.Z);
    }

    public Vector3 ScreenToWorld(Vector3 point)
    {
        var (view, pixels) = (Viewpoint, PixelRect);
        var across = (point.AsVector2() - pixels.Center) / (pixels.Height / 2) / view.Zoom * (Orthographic ? 1 : point.Z);
        return view.Position + Entity.DirectionToWorld(new Vector3(across, point.Z));
    }

    /// <summary>From the near plane through a pixel.</summary>
    public Ray ScreenRay(Vector2 pixel)
    {
        // Two points far apart keep the direction exact at a great distance from the origin.
        const float ahead = 1000;
        var start = ScreenToWorld(new Vector3(pixel, Near));
        return new Ray(start, ScreenToWorld(new Vector3(pixel, ahead)) - start);
    }

    /// <summary>Draws into <see cref="Target"/> at once, enabled or not. False without a window or a target.</summary>
    public bool RenderNow() => Stage.Get<RenderSystem>().DrawNow(this);

    /// <summary>For listeners of <see cref="Rendered"/>: what it has just drawn into, its target or else the screen.</summary>
    public Texture ReadPicture() => Target ?? Texture.OfScreen();

    internal void AnnouncePicture() => Stage.Raise(Rendered, this);

    protected override void OnEnable() => Stage.Get<RenderSystem>().Cameras.Add(this);

    protected override void OnDisable() => Stage.Get<RenderSystem>().Cameras.Remove(this);
}
