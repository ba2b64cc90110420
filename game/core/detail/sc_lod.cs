namespace M_LG;

/// <summary>The authored settings with which an object registers with the level-of-detail controller.</summary>
public abstract class LodSettings : Component
{
    public bool fov = true;
    public bool clamp;
    public int size = 1;
    public Vector3 offset;
    public sc_lod_controller.EnumTypeDistance type = sc_lod_controller.EnumTypeDistance.LOD_10_20_40_80;

    /// <summary>Authoring: measures from where the object's engine group does.</summary>
    public void UpdateOffsetByLodGroup()
    {
        var group = Entity.Get<LodGroup>();
        if (group.Alive())
        {
            offset = group.Centre;
        }
    }
}

/// <summary>Registers its object, with one renderer a level, and is gone.</summary>
public class sc_lod : LodSettings
{
    public Renderer[] renderers = [];

    protected override void OnStart() => sc_lod_controller.instance.AddLOD(this);
}

/// <summary>Registers its object, with a set of renderers a level, and is gone.</summary>
public class sc_lod_group : LodSettings
{
    public sc_lod_controller.LOD_Renderer[] renderers = [];

    protected override void OnStart() => sc_lod_controller.instance.AddLOD(this);
}
