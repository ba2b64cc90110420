using System.Diagnostics.CodeAnalysis;

namespace Oathfield.Engine;

/// <summary>What entities and components have in common: they belong to one stage, and references to them outlive them.</summary>
public abstract class SceneThing
{
    private protected SceneThing()
    {
    }

    internal bool Destroyed;

    internal Stage Stage { get; } = Stage.Current;

    /// <summary>Destroys it at the end of this tick, or after so many seconds of scaled time.</summary>
    public void Destroy(float delay = 0) => Stage.Schedule.Destroy(this, delay);

    public abstract void DestroyNow();
}

/// <summary>The one test for "missing".</summary>
public static class Liveness
{
    /// <summary>False for null and for what was destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this SceneThing? thing) => thing is { Destroyed: false };
}
