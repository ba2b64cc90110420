using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>
/// Shows a model bent by any objects, whichever figure they belong to. For single things: a <see cref="FigureRenderer"/> is far cheaper.
/// </summary>
/// <param name="rest">The skeleton on which the model was made.</param>
public sealed class SkinnedRenderer(Skeleton rest) : MeshRenderer
{
    /// <summary>An object for each of the skeleton's bones. Where one is missing, the skin goes with the bone above.</summary>
    public Entity?[] Bones { get; set; } = [];

    /// <summary>Where the skin is taken to be when it is tested against the view.</summary>
    public Entity? RootBone { get; set; }

    internal override Vector3 Whereabouts => RootBone.Alive() ? RootBone.Position : Entity.Position;

    public override void Show(RenderQueue queue)
    {
        if (Model is null || !queue.View.Shows(Whereabouts, SightRadius, out var detail))
        {
            return;
        }

        int offset = queue.Bones.Add(rest.Count);
        var moves = queue.Bones.At(offset);
        for (int i = 0; i < rest.Count; i++)
        {
            var bone = i < Bones.Length ? Bones[i] : null;
            if (bone.Alive())
            {
                var turn = Entity.Rotation.Inverted * bone.Rotation;
                moves[i] = new BoneMove(turn, Entity.PointToLocal(bone.Position) - turn * rest.Joint(i));
            }
            else
            {
                moves[i] = i > 0 ? moves[rest.Parent(i)] : new BoneMove(Quaternion.Identity, Vector3.Zero);
            }
        }

        queue.Add(Model, detail, Entity.World, Appearance.Of(Material), offset);
    }
}
