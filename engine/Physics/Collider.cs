namespace Oathfield.Engine;

/// <summary>A shape that rays hit and bodies touch.</summary>
public abstract partial class Collider : Component;
