namespace Oathfield.Engine;

/// <summary>What a collider is made of: a name for sounds to go by, and how well it grips.</summary>
public sealed class PhysicsMaterial(string name, float friction = 0.6f)
{
    public static readonly PhysicsMaterial Default = new("Default");

    public string Name { get; } = name;

    public float Friction { get; } = friction;

    /// <summary>The name of a collider's own copy of the material.</summary>
    internal string InstanceName { get; } = name + " (Instance)";
}
