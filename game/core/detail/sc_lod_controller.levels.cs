/*
 * Puts objects under the controller's tests and switches their detail levels. The AddLOD overloads
 * end in Register, which appends a record to lods, the list that the per-frame pass walks. When
 * the distance asks for another level, that pass calls SetLOD, which goes through ActivateLOD to a
 * renderer, a set of renderers or a pooled object. ActivateLOD alone leaves index as it was, so a
 * change of level has to go through SetLOD. RemoveLOD ends a record and gives back its pooled
 * objects.
 */
using M_Pool;

namespace M_LG;

// Registering records, and showing and hiding their levels.
public partial class sc_lod_controller
{
    public LOD AddLOD(sc_lod settings)
    {
        var owner = settings.Entity;
        var group = owner.Get<LodGroup>();
        settings.Destroy();
        // A live engine group wins: its own levels are used and settings.renderers is ignored.
        return group.Alive()
            ? AddLOD(group, settings.type, settings.fov, settings.clamp, settings.size, settings.offset)
            : AddLOD(owner, settings.renderers, settings.type, settings.fov, settings.clamp, settings.size, settings.offset);
    }

    public LOD AddLOD(sc_lod_group settings)
    {
        var owner = settings.Entity;
        var group = owner.Get<LodGroup>();
        settings.Destroy();
        return group.Alive()
            ? AddLOD(group, settings.type, settings.fov, settings.clamp, settings.size, settings.offset)
            : AddLOD(owner, settings.renderers, settings.type, settings.fov, settings.clamp, settings.size, settings.offset);
    }

    /// <summary>Takes the levels of an engine group over.</summary>
    public LOD AddLOD(LodGroup group, EnumTypeDistance type_dis, bool fov, bool clamp, int size, Vector3 offset = default)
    {
        if (activate)
        {
            // Otherwise the group and this controller would both switch the same renderers. While
            // the controller is inactive the group keeps working, until Activate turns it off.
            group.Enabled = false;
        }

        var levels = group.Levels;
        // One level with no renderer, or with several, sends the whole group to the set form
        // below.
        if (levels.All(level => level.Renderers.Length == 1))
        {
            return AddLOD(group.Entity, levels.Select(level => level.Renderers[0]).ToArray(), type_dis, fov, clamp, size, offset);
        }

        var sets = levels.Select(level => new LOD_Renderer { renderers = [.. level.Renderers] }).ToArray();
        return AddLOD(group.Entity, sets, type_dis, fov, clamp, size, offset);
    }

    public LOD AddLOD(Entity transform, Renderer[] renderers, EnumTypeDistance type_dis, bool fov, bool clamp, int size,
        Vector3 offset = default) =>
        Register(new LOD { type = (int)EnumType.Renderers, renderers = renderers }, transform, type_dis, fov, clamp, size, offset);

    public LOD AddLOD(Entity transform, LOD_Renderer[] renderers, EnumTypeDistance type_dis, bool fov, bool clamp, int size,
        Vector3 offset = default) =>
        Register(new LOD { type = (int)EnumType.Group, renderers_group = renderers }, transform, type_dis, fov, clamp, size, offset);

    public LOD AddLOD(Entity transform, int[] pools, EnumTypeDistance type_dis, bool fov, bool clamp, int size, Vector3 offset = default)
    {
        var lod = new LOD { type = (int)EnumType.Pool, pools = Array.ConvertAll(pools, pool => new LOD_Pool { pool = pool }) };
        return Register(lod, transform, type_dis, fov, clamp, size, offset);
    }

    /// <summary>Makes an object show only while the record is seen.</summary>
    public void AddLodTransform(LOD? lod, Entity? transform)
    {
        if (lod is null || !transform.Alive())
        {
            return;
        }

        lod.fov_transforms.Add(transform);
        transform.Active = lod.fov;
    }

    public void AddLodTransforms(LOD? lod, Entity?[]? transforms)
    {
        foreach (var transform in transforms ?? [])
        {
            AddLodTransform(lod, transform);
        }
    }

    public void AddLodTransforms(LOD? lod, LodGroup? group)
    {
        if (!group.Alive())
        {
            return;
        }

        foreach (var renderer in group.Levels.SelectMany(level => level.Renderers))
        {
            if (renderer.Alive())
            {
                AddLodTransform(lod, renderer.Entity);
            }
        }
    }

    public void RemoveLOD(LOD? lod)
    {
        if (lod is null)
        {
            return;
        }

        foreach (var slot in lod.pools)
        {
            Return(slot);
        }

        lods.Remove(lod);
    }

    public void RemoveLODS(List<LOD> removed)
    {
        // Runs backwards so that the list may be lods itself, which RemoveLOD shortens during the
        // loop.
        for (int i = removed.Count - 1; i >= 0; i--)
        {
            RemoveLOD(removed[i]);
        }
    }

    /// <summary>Switches a record to a level; out of view it only notes it.</summary>
    public void SetLOD(LOD lod, int level)
    {
        if (lod.fov)
        {
            // Hiding must come before showing, because clamping can turn both levels into one.
            // With two levels present, going from 1 to 3 hides renderer 1 and then shows it again;
            // the other order would leave it hidden.
            ActivateLOD(lod, lod.index, false);
            ActivateLOD(lod, level, true);
            if (lod.type != (int)EnumType.Pool)
            {
                ActivateLodTransforms(lod);
            }
        }

        // Stored last, since the hiding above needs the old index. For a record out of view,
        // SetInView passes this value back to SetLOD later.
        lod.index = level;
    }

    /// <summary>Shows the current level and hides the others.</summary>
    public void ActivateCurrentLOD(LOD lod)
    {
        for (int level = 0; level < lod.Levels; level++)
        {
            ActivateLOD(lod, level, level == lod.index);
        }
    }

    /// <summary>Shows or hides one level.</summary>
    public void ActivateLOD(LOD lod, int level, bool shown)
    {
        // With two levels and max_lods 4, levels 2 and 3 become 1, while 4 still means hidden and
        // falls through to the return below. Pool records are not clamped.
        if (lod.clamp && lod.type != (int)EnumType.Pool && level >= lod.Levels && level < max_lods)
        {
            level = lod.Levels - 1;
        }

        if (level < 0 || level >= lod.Levels)
        {
            return;
        }

        switch ((EnumType)lod.type)
        {
            case EnumType.Renderers:
                Show(lod.renderers[level], shown);
                break;
            case EnumType.Group:
                foreach (var renderer in lod.renderers_group[level].renderers)
                {
                    Show(renderer, shown);
                }

                break;
            case EnumType.Pool:
                ShowPooled(lod, lod.pools[level], shown);
                break;
        }
    }

    public void ActivateLodTransforms(LOD lod)
    {
        foreach (var transform in lod.fov_transforms)
        {
            if (transform.Alive())
            {
                // TestDistance sets visible before it calls SetLOD, so the new range result counts
                // here.
                transform.Active = lod.fov && lod.visible;
            }
        }
    }

    private LOD Register(LOD lod, Entity transform, EnumTypeDistance row, bool fov, bool clamp, int size, Vector3 offset)
    {
        lod.type_dis = (int)row;
        // Starts in view whatever the parameter says. The parameter only sets time_fov, and at 0
        // WantsViewTests refuses the record, so it stays in view.
        lod.fov = true;
        lod.clamp = clamp;
        lod.size = size;
        lod.time_fov = fov ? update_fov_time : 0;
        // Turned into world directions once, so a later rotation of the object does not move the
        // measuring point.
        lod.offset = transform.Rotation * offset;
        lod.transform = transform;
        // A provisional level: time is still 0, so the next active frame with a camera tests the
        // distance and corrects it.
        lod.index = lod.Levels - 1;
        lods.Add(lod);
        if (activate)
        {
            ActivateCurrentLOD(lod);
        }

        return lod;
    }

    private static void Show(Renderer? renderer, bool shown)
    {
        if (renderer.Alive())
        {
            renderer.Enabled = shown;
        }
    }

    private static void ShowPooled(LOD lod, LOD_Pool slot, bool shown)
    {
        if (!shown)
        {
            Return(slot);
        }
        else if (!slot.transform.Alive() && lod.transform.Alive())
        {
            // Without a parent the object goes under the pool controller, so it does not follow
            // the record if that moves.
            slot.transform = sc_pool_controller.instance.PoolInstantiate(slot.pool, null, lod.transform.Position, lod.transform.Euler);
        }
    }

    private static void Return(LOD_Pool slot)
    {
        if (slot.transform.Alive())
        {
            sc_pool_controller.instance.PoolReadyAddCheck(slot.pool, slot.transform);
        }

        // An object waiting in the pool is still alive. If the slot kept it, ShowPooled would take
        // the level as filled and request nothing.
        slot.transform = null;
    }
}
