using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

public enum LightKind
{
    /// <summary>The sun, shining along its entity's +z. The brightest one takes the place of the atmosphere's own.</summary>
    Directional,

    /// <summary>A fire or a lamp. The few nearest to the camera count, and they throw no shadows.</summary>
    Point,
}

/// <summary>A source of light.</summary>
public sealed class Light : Component
{
    public LightKind Kind { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>A clear day's sun has about 2.</summary>
    public float Intensity { get; set; } = 2;

    /// <summary>Metres that a point light reaches.</summary>
    public float Range { get; set; } = 10;

    public bool Shadows { get; set; } = true;

    /// <summary>From 0, coarse, to 3.</summary>
    public int ShadowResolution { get; set; } = 2;

    /// <summary>Turns it so that it shines from where an atmosphere has its sun.</summary>
    public void ShineLike(Atmosphere air) => Entity.Rotation = Quaternion.Look(-air.SunDirection);

    protected override void OnEnable() => Stage.Get<RenderSystem>().Lights.Add(this);

    protected override void OnDisable() => Stage.Get<RenderSystem>().Lights.Remove(this);
}
