namespace Oathfield.Engine;

/// <summary>A service that takes part in every tick from the first time that <see cref="Stage.Get{T}"/> is asked for it.</summary>
public abstract class StageSystem
{
    /// <summary>Within each step of a tick, lower orders come first.</summary>
    public virtual int Order => 0;

    /// <summary>After input and time have moved on.</summary>
    public virtual void BeginTick()
    {
    }

    /// <summary>Left out while the time scale is 0.</summary>
    public virtual void StepPhysics()
    {
    }

    /// <summary>Between OnFrame and OnAnimated.</summary>
    public virtual void Animate()
    {
    }

    /// <summary>After OnLateFrame, with or without a window: what cameras see and ears hear.</summary>
    public virtual void Look()
    {
    }

    /// <summary>Only when a picture is drawn.</summary>
    public virtual void DrawWorld()
    {
    }

    /// <summary>In every tick; it draws only if <see cref="Stage.IsDrawing"/>.</summary>
    public virtual void RunGui()
    {
    }

    public virtual void EndTick()
    {
    }

    /// <summary>After the old scene's entities are gone and before the next one is built.</summary>
    public virtual void SceneUnloaded()
    {
    }

    /// <summary>With the stage, while its window is still open.</summary>
    public virtual void Dispose()
    {
    }
}

/// <summary>Marks a <see cref="StageSystem"/> that every stage runs from its start, asked for or not.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AlwaysRunningAttribute : Attribute;
