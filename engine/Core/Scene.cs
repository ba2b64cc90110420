namespace Oathfield.Engine;

/// <summary>What stands in one scene. A new object of the class builds it anew for every load.</summary>
public abstract class Scene
{
    /// <summary>The name under which it was loaded; one class may serve several.</summary>
    public string Name { get; internal set; } = "";

    public int Number { get; internal set; }

    /// <summary>Makes the scene's entities and sets their fields. No component is created before it returns.</summary>
    public abstract void Build();

    /// <summary>
    /// Work that makes <see cref="Build"/> and the first picture quick, such as making resources. A background load does it on other
    /// threads, where there is no stage. Without a window it is left out.
    /// </summary>
    public virtual IEnumerable<Action> Preparations() => [];
}

/// <summary>Gives a <see cref="Scene"/> its name, in which case does not count, and its number.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class SceneAttribute(string name, int number = -1) : Attribute
{
    public string Name { get; } = name;

    public int Number { get; } = number;
}
