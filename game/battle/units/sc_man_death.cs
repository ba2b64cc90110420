/// <summary>The earlier corpse controller: it only notes whether the body is seen, and removes a surplus one that is not.</summary>
public partial class sc_man_death : Component
{
    public List<Renderer> lod_mesh = [];
    public bool visible;
    public bool delete;
    public int timer;

    protected override void OnFrame()
    {
        if (++timer <= 9)
        {
            return;
        }

        timer = 0;
        visible = UnitDetail.VisibleLevel(lod_mesh) >= 0;
        if (!visible && delete)
        {
            Entity.Destroy();
        }
    }
}
