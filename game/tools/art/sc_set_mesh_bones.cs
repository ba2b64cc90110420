using Oathfield.Tools;

namespace M_Tools;

/// <summary>Binds the skins under its object to the bones of the same names in another object's skeleton.</summary>
public class sc_set_mesh_bones : ToolComponent
{
    public Entity? target;

    internal override string? Lack => target.Alive() ? null : "a target";

    private IEnumerable<Entity> TargetBones => Shown<Renderer>(target).SelectMany(BonesOf).Where(bone => bone.Alive())!;

    [Replayed]
    public void SetBones()
    {
        if (!target.Alive())
        {
            return;
        }

        Dictionary<string, Entity> map = [];
        GetAllSkinnedMeshRenderers(ref map);
        foreach (var skin in Shown<SkinnedRenderer>(Entity))
        {
            skin.Bones = Array.ConvertAll(skin.Bones, Namesake);
            skin.RootBone = FindRoodBone(skin.RootBone);
        }

        Entity? Namesake(Entity? bone)
        {
            if (!bone.Alive())
            {
                return null;
            }

            if (!map.TryGetValue(bone.Name, out var found))
            {
                Log.Info($"Unable to map bone \"{bone.Name}\" to target skeleton.");
            }

            return found;
        }
    }

    /// <summary>The target's bones by name; of two with one name, the first.</summary>
    public void GetAllSkinnedMeshRenderers(ref Dictionary<string, Entity> map) =>
        map = TargetBones.DistinctBy(bone => bone.Name).ToDictionary(bone => bone.Name);

    /// <summary>Its namesake in the target, or else the bone itself.</summary>
    public Entity? FindRoodBone(Entity? _root_bone) =>
        _root_bone.Alive() ? TargetBones.FirstOrDefault(bone => bone.Name == _root_bone.Name, _root_bone) : _root_bone;

    private static IEnumerable<T> Shown<T>(Entity? top) where T : Renderer =>
        top.Alive() && top.ActiveInScene ? top.GetAllInChildren<T>() : [];

    /// <summary>What a figure wears is bent by all of that figure's bones.</summary>
    private static IEnumerable<Entity?> BonesOf(Renderer renderer) => renderer switch
    {
        SkinnedRenderer skin => skin.Bones,
        FigureRenderer { Fit: not PartFit.Held } when renderer.Entity.GetInParents<Figure>() is var figure && figure.Alive() =>
            Enumerable.Range(0, figure.Skeleton.Count).Select<int, Entity?>(figure.Bone),
        _ => [],
    };
}
