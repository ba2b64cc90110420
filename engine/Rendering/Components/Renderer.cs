using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Something that cameras show while it is enabled. A new kind overrides <see cref="Show"/>.</summary>
public abstract class Renderer : Component
{
    private Material? material;
    private bool ownsMaterial;
    private bool wasVisible;
    private Action<bool>? visibilityChanged;

    /// <summary>When it comes into the picture of some camera (true), and when it has left them all (false).</summary>
    public event Action<bool> VisibilityChanged
    {
        add
        {
            visibilityChanged += value;
            Stage.Get<RenderSystem>().Watch(this);
        }
        remove => visibilityChanged -= value;
    }

    /// <summary>Shared with whoever else has it.</summary>
    public Material? Material
    {
        get => material;
        set => (material, ownsMaterial) = (value, false);
    }

    /// <summary>A material that this renderer alone has; the shared one is copied at the first asking.</summary>
    public Material OwnMaterial
    {
        get
        {
            if (!ownsMaterial)
            {
                (material, ownsMaterial) = (material?.Copy() ?? new Material(), true);
            }

            return material!;
        }
    }

    public bool CastsShadows { get; set; } = true;

    /// <summary>Part of the horizon: drawn even beyond a camera's far plane.</summary>
    public bool IsBackdrop { get; set; }

    /// <summary>
    /// The ball, in the entity's own space, that decides <see cref="IsVisible"/>. It is given and not taken from a model,
    /// so that the rules get the same answer with and without a window.
    /// </summary>
    public Vector3 SightCentre { get; set; } = Vector3.UnitY;

    public float SightRadius { get; set; } = 1.5f;

    /// <summary>Whether it lies in the picture of some camera, as the cameras stood at the end of the last tick.</summary>
    public bool IsVisible => IsRunning && Stage.Get<RenderSystem>().IsSeen(
        Entity.PointToWorld(SightCentre), SightRadius * RenderQueue.LargestScale(Entity.World), Entity.Layer);

    /// <summary>Its place in the list of the running renderers.</summary>
    internal int Number { get; set; }

    /// <summary>About where it is, for the test against a camera's far plane.</summary>
    internal virtual Vector3 Whereabouts => Entity.Position;

    internal LodGroup? Group { get; set; }

    /// <summary>A bit for each level of its group that it belongs to.</summary>
    internal int GroupLevels { get; set; }

    /// <summary>Adds what it shows to a picture. It changes nothing that the rules read, as pictures are not drawn in every tick.</summary>
    public abstract void Show(RenderQueue queue);

    internal void AnnounceVisibility()
    {
        if (IsVisible != wasVisible)
        {
            wasVisible = !wasVisible;
            Stage.Raise(visibilityChanged, wasVisible);
        }
    }

    protected override void OnEnable() => Stage.Get<RenderSystem>().Add(this);

    protected override void OnDisable() => Stage.Get<RenderSystem>().Remove(this);
}
