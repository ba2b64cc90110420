/// <summary>The trigger along a melee weapon: it collects what the blade touches, for its soldier's hit test.</summary>
public partial class sc_weapon_controller : Component
{
    public List<Entity> hit_objects = [];

    /// <summary>Where on the weapon a hit is placed.</summary>
    public Entity hit_point;
    public Collider collision;
    public sc_man script_man;

    protected override void OnTriggerStay(Collider other)
    {
        var touched = other.Entity;
        if (!hit_objects.Contains(touched) && !IsFriendlyShield(touched))
        {
            hit_objects.Add(touched);
        }
    }

    /// <summary>All shields share one layer, so the layers cannot let a blow pass the shields of its own line.</summary>
    private bool IsFriendlyShield(Entity touched) =>
        touched.Layer == BattleLayers.Shield
        && touched.GetInParents<sc_man>() is var bearer && bearer.Alive() && bearer.team == script_man.team;
}
