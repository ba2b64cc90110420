namespace Oathfield.Engine;

/// <summary>The current stage's time. It counts ticks, never the wall clock: "real" means only that the scale is left out.</summary>
public static class Time
{
    public const int TicksPerSecond = 60;
    public const float UnscaledDelta = 1f / TicksPerSecond;

    /// <summary>The length of this tick in scaled seconds.</summary>
    public static float Delta => Stage.Current.Clock.Delta;

    /// <summary>How fast the game runs from the next tick on; 0 pauses physics and delayed calls.</summary>
    public static float Scale
    {
        get => Stage.Current.Clock.Scale;
        set => Stage.Current.Clock.Scale = value > 0 ? value : 0;
    }

    public static float Now => (float)Stage.Current.Clock.Now;

    public static float RealNow => (float)Stage.Current.Clock.RealNow;

    public static int Frame => Stage.Current.Clock.Frame;

    /// <summary>How many pictures the window has lately drawn in a second of the wall clock.</summary>
    public static float PicturesPerSecond => Stage.Current.Clock.PicturesPerSecond;
}

internal sealed class Clock
{
    public float Scale = 1;
    public float Delta = Time.UnscaledDelta;
    public double Now;
    public int Frame;
    public float PicturesPerSecond = Time.TicksPerSecond;

    public double RealNow => (double)Frame / Time.TicksPerSecond;

    public void Advance()
    {
        Frame++;
        Delta = Scale * Time.UnscaledDelta;
        Now += (double)Scale / Time.TicksPerSecond;
    }
}
