/// <summary>The base of all that can be damaged in a battle and is neither soldier nor horse: engines, the gate, the bomb.</summary>
public partial class sc_unit : Component
{
    /// <summary>Which kind of unit it is.</summary>
    public enum EnumUnitType
    {
        siege,
        gate,
        bomb,
    }

    public NetView? net_view;
    public Collider collision;

    /// <summary>Where others aim.</summary>
    public Entity center_point;
    public EnumUnitType unit_type;

    /// <summary>Nobody picks it as a target.</summary>
    public bool invisible;
    public bool damage_melee = true;
    public int team;
    public int health = 100;
    public int health_max = 100;

    /// <summary>The row of the impact sounds: 0 earth, 1 stone, 2 wood, 3 metal.</summary>
    public int material;
    public float speed;
    public bool death;
    public bool unkillable;
    public bool player;
    public Vector3 velocity;

    /// <summary>Each kind of unit has its own rule for being hurt.</summary>
    public virtual void Damage(float _damage, Vector3 _force, int _material, sc_man? _killer)
    {
    }

    public void DestroyObject()
    {
        // The master needs nobody for it: an owner who is just handing it on could destroy it for himself alone.
        if (net_view.Alive() && !Network.IsMaster)
        {
            net_view.Send(nameof(DestroyObjectNet), NetTarget.Owner);
        }
        else
        {
            UnitRemoval.Destroy(Entity);
        }
    }

    [Remote(Caller.OwnerOrMaster)]
    public void DestroyObjectNet() => UnitRemoval.Destroy(Entity);
}
