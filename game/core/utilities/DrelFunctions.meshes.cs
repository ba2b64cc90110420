namespace Drel;

// Joining and batching the meshes of a battlefield.
public static partial class Functions
{
    /// <summary>Joins meshes, as they stand in the world, into one on the parent with the first one's material, and hides them.</summary>
    public static void CombineMeshes(MeshRenderer[]? parts, Entity parent)
    {
        if (parts is not { Length: > 0 })
        {
            return;
        }

        var joined = Meshes.Combine(parts);
        var material = parts[0].Material;
        foreach (var part in parts)
        {
            part.Entity.Active = false;
        }

        var renderer = parent.Get<MeshRenderer>();
        if (!renderer.Alive())
        {
            renderer = parent.Add<MeshRenderer>();
        }

        renderer.Model = joined;
        renderer.Material = material;
        parent.Active = true;
    }

    /// <summary>
    /// Batches the first and the second renderers of each level of detail below the parent. Levels past the end one join the last
    /// batch. Batching here needs no renderer switched on, so their switches stay as they are whatever the last argument says.
    /// </summary>
    public static void StaticBatching(Entity parent, int firstLevel, int endLevel, Entity[]? extra, bool keepRenderers)
    {
        int count = Math.Max(endLevel - firstLevel, 1);
        var firsts = Enumerable.Range(0, count).Select(_ => new List<Entity>()).ToArray();
        var seconds = Enumerable.Range(0, count).Select(_ => new List<Entity>()).ToArray();
        foreach (var group in parent.GetAllInChildren<LodGroup>())
        {
            for (int level = firstLevel; level < group.Levels.Length; level++)
            {
                int batch = Math.Min(level - firstLevel, count - 1);
                var objects = group.Levels[level].Renderers.Select(renderer => renderer.Entity);
                firsts[batch].AddRange(objects.Take(1));
                seconds[batch].AddRange(objects.Skip(1).Take(1));
            }
        }

        firsts[^1].AddRange(extra ?? []);
        foreach (var batch in firsts.Concat(seconds))
        {
            Meshes.Batch(batch);
        }

        Log.Trace($"StaticBatchingComplited - {count}");
    }

    /// <summary>One object that shows each mesh bound rigidly to the bone of the same number.</summary>
    public static Entity CreateSkinnedMesh(List<Model> meshes, List<Entity> bones)
    {
        var skin = new Entity("CombinedSkinnedMesh");
        foreach (var (mesh, bone) in meshes.Zip(bones))
        {
            skin.AddChild(bone.Name).Show(mesh).Entity.Add(new BoneFollower(bone));
        }

        return skin;
    }

    /// <summary>Moves its object as a bone has moved since it was bound.</summary>
    private sealed class BoneFollower(Entity bone) : Component
    {
        private readonly Vector3 offset = bone.PointToLocal(Vector3.Zero);
        private readonly Quaternion turn = bone.Rotation.Inverted;

        protected override void OnLateFrame()
        {
            if (bone.Alive())
            {
                Entity.SetPose(bone.PointToWorld(offset), bone.Rotation * turn);
            }
        }
    }
}
