/// <summary>One weapon that a soldier carries, with its models.</summary>
public class ClassWeapon
{
    public int index;
    public ClassObject info = null!;
    public ClassKickType kick_type = null!;
    /// <summary>The weapon in the hand.</summary>
    public Entity? weapon_object;
    /// <summary>The weapon stowed.</summary>
    public Entity? weapon_hide;
    /// <summary>The loose projectile.</summary>
    public Entity? projectile;
    /// <summary>The projectile on the string.</summary>
    public Entity? weapon_projectile;
    /// <summary>The quiver.</summary>
    public Entity? weapon_projectile_pack;
    public sc_weapon_controller? weapon_controller;
    public Collider? weapon_collider;
    public List<Entity> objects = [];
}

/// <summary>Something that a weapon has touched.</summary>
public class ClassWeapConHitOb
{
    public Entity? transform;
    public Collider? collider;
}

/// <summary>A group of animation clips.</summary>
public class ClassAnimationClip
{
    public Clip[] clip = [];
}

/// <summary>A group of area markers.</summary>
public class ClassArea
{
    public sc_area[] area = [];
}
