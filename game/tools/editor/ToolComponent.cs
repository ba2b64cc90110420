namespace Oathfield.Tools;

/// <summary>A component that only authors use, and attach in the scene view.</summary>
public abstract class ToolComponent : Component, IAuthored
{
    /// <summary>Its <see cref="ReplayedAttribute"/> commands that have been run.</summary>
    internal List<string> Replays { get; } = [];

    /// <summary>What its commands lack to do any work, if they would keep quiet about it.</summary>
    internal virtual string? Lack => null;
}

/// <summary>Lets the inspector and arrangements at a private field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StoredAttribute : Attribute;

/// <summary>Marks a command whose result no file can hold, such as a changed material: an arrangement runs it again instead.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReplayedAttribute : Attribute;
