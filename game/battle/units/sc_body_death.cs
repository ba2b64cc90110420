/// <summary>A corpse: it settles onto the slope, and sheds its gear or vanishes when nobody is looking.</summary>
public partial class sc_body_death : Component
{
    private const int CheckTicks = 15;
    private const float SettleDegreesPerSecond = 20;

    /// <summary>The battle manager has more corpses than it wants to keep.</summary>
    public bool delete;
    public List<Renderer> lod_mesh = [];

    /// <summary>What disappears once the corpse is out of view.</summary>
    public List<Entity> armour = [];
    public int timer;

    /// <summary>The rotation that lays the body on the slope, while it is still turning toward it.</summary>
    private Quaternion? rest;

    /// <summary>Lists those of the things that are shown now.</summary>
    public void HideWhenUnseen(params ReadOnlySpan<Entity?> gear)
    {
        foreach (var piece in gear)
        {
            if (piece.Alive() && piece.Active)
            {
                armour.Add(piece);
            }
        }
    }

    public void AddDelete() => sc_game.instance.body_deaths_delete.Add(this);

    protected override void OnStart()
    {
        Invoke(nameof(AddDelete), 10);
        if (Physics.Raycast(Entity.Position + Vector3.Up, Vector3.Down, out var ground, 2, sc_game.instance.layer_mask_static_default))
        {
            rest = Quaternion.FromTo(Entity.Up, ground.Normal) * Entity.Rotation;
        }
    }

    protected override void OnFrame()
    {
        RotateTowardsNormal();
        if (++timer < CheckTicks)
        {
            return;
        }

        timer = 0;
        if (UnitDetail.VisibleLevel(lod_mesh) < 0)
        {
            TidyUp();
        }
    }

    private void RotateTowardsNormal()
    {
        if (rest is not { } goal)
        {
            return;
        }

        if (Maths.Angle(Entity.Rotation, goal) <= 0.1f)
        {
            rest = null;
        }
        else
        {
            Entity.Rotation = Maths.RotateTowards(Entity.Rotation, goal, Time.Delta * SettleDegreesPerSecond);
        }
    }

    private void TidyUp()
    {
        if (delete)
        {
            Entity.Destroy();
            return;
        }

        foreach (var piece in armour)
        {
            if (piece.Alive())
            {
                piece.Active = false;
            }
        }
    }
}
