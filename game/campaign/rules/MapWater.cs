namespace Oathfield.Campaign;

/// <summary>How much work goes into the look of the sea.</summary>
public enum WaterMode
{
    Simple,
    Reflective,
    Refractive,
}

/// <summary>The sea of the campaign map. It mirrors the land from the reflective mode on; the refractive one lights its bed.</summary>
public sealed class MapWater : Component
{
    /// <summary>The sea's own, since it is changed here.</summary>
    public Material? Surface;

    public WaterMode Mode { get; private set; }

    public LayerMask Reflected { get; private set; }

    public void Set(WaterMode mode, LayerMask reflected)
    {
        (Mode, Reflected) = (mode, reflected);
        Surface?.SetFloat("_Mirror", mode == WaterMode.Simple ? 0 : 1).SetFloat("_Refracts", mode == WaterMode.Refractive ? 1 : 0);
    }
}
