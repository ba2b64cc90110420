/// <summary>What soldiers, horses and corpses ask of their body's levels of detail.</summary>
public static class UnitDetail
{
    /// <summary>Fills the list with the first renderer of each of the model's levels.</summary>
    public static void CollectRenderers(Entity model, List<Renderer> renderers)
    {
        renderers.Clear();
        var group = model.Get<LodGroup>();
        if (!group.Alive())
        {
            return;
        }

        foreach (var level in group.Levels)
        {
            renderers.Add(level.Renderers[0]);
        }
    }

    /// <summary>Lets a body throw the sun's shadow only at the levels at which the chosen detail of soldiers has one.</summary>
    public static void SetShadows(List<Renderer> renderers, ClassFightOpt options)
    {
        for (int level = 0; level < renderers.Count; level++)
        {
            if (renderers[level].Alive())
            {
                renderers[level].CastsShadows = options.lod_man[level].shadow;
            }
        }
    }

    /// <summary>The coarsest level that a camera sees, or -1.</summary>
    public static int VisibleLevel(List<Renderer> renderers)
    {
        for (int level = renderers.Count - 1; level >= 0; level--)
        {
            if (renderers[level].Alive() && renderers[level].IsVisible)
            {
                return level;
            }
        }

        return -1;
    }

    /// <summary>Hands a body to the level-of-detail controller; its shadow is shown only while it is in view.</summary>
    public static M_LG.sc_lod_controller.LOD? Register(Entity model, Entity? shadow)
    {
        var group = model.Get<LodGroup>();
        if (!group.Alive())
        {
            return null;
        }

        var controller = M_LG.sc_lod_controller.instance;
        var record = controller.AddLOD(group, M_LG.sc_lod_controller.EnumTypeDistance.LOD_Unit, true, true, 1);
        if (shadow.Alive())
        {
            controller.AddLodTransform(record, shadow.Parent);
        }

        return record;
    }
}
