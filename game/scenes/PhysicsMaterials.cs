namespace Oathfield.Scenes;

/// <summary>What the game's colliders are made of; steps, arrows and blows choose their sound by these names.</summary>
public static class PhysicsMaterials
{
    /// <summary>Says only that it is terrain: the terrain itself knows what lies at each point.</summary>
    public static readonly PhysicsMaterial Terrain = new("Terrain");

    public static readonly PhysicsMaterial Grass = new("Grass");
    public static readonly PhysicsMaterial Snow = new("Snow");
    public static readonly PhysicsMaterial Sand = new("Sand");
    public static readonly PhysicsMaterial Wood = new("Wood");
    public static readonly PhysicsMaterial Metal = new("Metal");
    public static readonly PhysicsMaterial Stone = new("Stone");
    public static readonly PhysicsMaterial Ground = new("Ground");

    /// <summary>Soldiers and horses slide along walls instead of sticking to them.</summary>
    public static readonly PhysicsMaterial Soldier = new("Soldier", friction: 0);
}
