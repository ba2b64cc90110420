/// <summary>Remembers what was last inside its volume, for a second or until something leaves.</summary>
public class sc_trigger : Component
{
    private const float Memory = 1;

    public Entity? hit_object;
    public float hit_timer;

    public bool Holds(Entity root) => hit_object.Alive() && ReferenceEquals(hit_object.Root, root);

    public void Remember(Entity visitor) => (hit_object, hit_timer) = (visitor, 0);

    protected override void OnTriggerStay(Collider other) => Remember(other.Entity);

    protected override void OnTriggerExit(Collider other) => hit_object = null;

    protected override void OnFrame()
    {
        if (!hit_object.Alive())
        {
            return;
        }

        hit_timer += Time.Delta;
        if (hit_timer > Memory)
        {
            (hit_object, hit_timer) = (null, 0);
        }
    }
}

public class sc_door_trigger : sc_trigger
{
    /// <summary>Where one stands who has come through this door; outside the volume, or he would go straight back.</summary>
    public Entity point;
}

/// <summary>A flag that falls when something leaves its volume.</summary>
public class sc_hitarea : Component
{
    // For a scene's author; no rule reads this.
    public bool hit;

    protected override void OnTriggerExit(Collider other) => hit = false;
}
