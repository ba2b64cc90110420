/*
 * Writes the bones as the last step of a tick. Pose lays the layers from the lowest up over the
 * bones as they stand, applies the fade, raises IkPass, adds the look-at turn and commits.
 * BeginFade comes earlier in the tick, from Choose, for the bones on which a change of clip would
 * show. The look-at weight lasts for one pose, so handlers of IkPass must set it each time.
 */
namespace Oathfield.Engine;

// Lays the layers over each other and turns the body toward what it looks at.
public sealed partial class Animator
{
    /// <summary>
    /// Degrees on either side. The head's limit counts from the body's turn, so the head can reach
    /// a yaw of 115 + 55 = 170.
    /// </summary>
    private const float MostBodyYaw = 115;
    private const float MostBodyPitch = 55;
    private const float MostHeadTurn = 55;

    private Vector3 lookPosition;
    private float lookWeight;
    private float lookBodyWeight;
    private float lookHeadWeight;

    /// <summary>How far the figure turns toward the look-at position in the coming pose.</summary>
    public void SetLookAtWeight(float weight, float bodyWeight = 0, float headWeight = 1)
    {
        lookWeight = weight;
        lookBodyWeight = bodyWeight;
        lookHeadWeight = headWeight;
    }

    /// <summary>A place that is no number is ignored: each pose is blended from the last, so the bones would never recover.</summary>
    public void SetLookAtPosition(Vector3 position) => lookPosition = position.Finite ? position : lookPosition;

    /// <summary>
    /// A default BoneMask would have weight 0, so a layer without a mask needs the full weight
    /// spelled out.
    /// </summary>
    private static BoneMask MaskOf(Playing playing, int bone) => playing.Layer.Mask?[bone] ?? new BoneMask(1);

    private void BeginFade(int layer, float seconds)
    {
        if (fade is null || !figure.Alive())
        {
            return;
        }

        for (int bone = 0; bone < figure.Skeleton.Count; bone++)
        {
            if (MaskOf(layers[layer], bone).Weight * layers[layer].Weight > 0 && !IsCovered(layer, bone))
            {
                fade.Begin(bone, seconds);
            }
        }
    }

    /// <summary>
    /// A layer above hides the bone if it replaces it at full weight. A mask in model space does
    /// not count: its local turn depends on the parents, which lower layers move.
    /// </summary>
    private bool IsCovered(int layer, int bone)
    {
        for (int above = layer + 1; above < layers.Length; above++)
        {
            var playing = layers[above];
            if (playing.Clip is not null && MaskOf(playing, bone) is { InModelSpace: false } mask && mask.Weight * playing.Weight >= 1)
            {
                return true;
            }
        }

        return false;
    }

    private void Pose()
    {
        if (fade is null || !figure.Alive())
        {
            return;
        }

        // Leaves before IkPass, so its handlers are not called for an unseen figure.
        if (Culling == AnimatorCulling.CullUpdateTransforms && !figure.IsVisible)
        {
            fade.Forget();
            return;
        }

        foreach (var playing in layers)
        {
            if (playing is { Clip.Poses: { } poses, Weight: > 0 })
            {
                Lay(figure, playing, poses);
            }
        }

        fade.Apply(figure, Time.Delta);
        IkPass?.Invoke();
        // Look divides by the number of bones below the head, so it needs at least one besides the
        // head.
        if (lookWeight > 0 && Controller is { LookBones.Length: > 1 })
        {
            Look(figure, Controller.LookBones);
        }

        lookWeight = 0;
        figure.Commit();
    }

    private static void Lay(Figure figure, Playing playing, PoseTrack poses)
    {
        Span<BonePose> pose = stackalloc BonePose[poses.Bones];
        poses.Sample(playing.Time, playing.Clip!.Loops, pose);
        var positions = figure.LocalPositions;
        var rotations = figure.LocalRotations;
        for (int bone = 0; bone < pose.Length; bone++)
        {
            var mask = MaskOf(playing, bone);
            float weight = mask.Weight * playing.Weight;
            if (weight <= 0)
            {
                continue;
            }

            // A model turn is the parent's times the local one, so the parent's is taken out: with
            // the parent at 30 degrees and the clip at 10 about the same axis, the local turn is
            // -20. The parent must already be laid, hence come earlier in the bone order.
            var wanted = mask.InModelSpace
                ? Quaternion.Conjugate(figure.ModelRotation(figure.Skeleton.Parent(bone))) * pose[bone].Rotation
                : pose[bone].LocalRotation;
            positions[bone] = Vector3.Lerp(positions[bone], pose[bone].LocalPosition, weight);
            rotations[bone] = Quaternion.Lerp(rotations[bone], wanted, weight);
        }
    }

    // Clips aim straight ahead, so the turn from there to the target is shared out over the back; the head takes the rest.
    private void Look(Figure looker, int[] bones)
    {
        var facing = looker.Skeleton.Facing;
        var eye = Entity.Position + Vector3.Transform(looker.ModelPosition(bones[^1]), Entity.Rotation);
        // Brings the direction into a frame where +Z is straight ahead: (1, 0, 1) gives a yaw of
        // 45, and a target above gives a negative pitch.
        var way = Vector3.Transform(lookPosition - eye, Quaternion.Conjugate(Entity.Rotation * facing));
        var aim = new Vector2(
            float.RadiansToDegrees(MathF.Atan2(-way.Y, new Vector2(way.X, way.Z).Length())),
            float.RadiansToDegrees(MathF.Atan2(way.X, way.Z))) * lookWeight;
        var most = new Vector2(MostBodyPitch, MostBodyYaw);
        var body = Vector2.Clamp(aim * lookBodyWeight, -most, most);
        // With an aim of 100 degrees yaw, body weight 0.5 and head weight 1, the body takes 50 and
        // the head adds the other 50.
        var head = body + Vector2.Clamp((aim - body) * lookHeadWeight, new Vector2(-MostHeadTurn), new Vector2(MostHeadTurn));

        var done = Quaternion.Identity;
        for (int i = 0; i < bones.Length; i++)
        {
            // These are totals, not steps: with three back bones they are 1/3, 2/3 and all of the
            // body's turn.
            var angles = i == bones.Length - 1 ? head : body * (i + 1) / (bones.Length - 1);
            var turn = facing * Quaternion.FromEuler(angles.X, angles.Y, 0) * Quaternion.Conjugate(facing);
            var parent = looker.ModelRotation(looker.Skeleton.Parent(bones[i]));
            ref var local = ref looker.LocalRotations[bones[i]];
            // The parent's rotation already contains the turn given to the bone before, so that is
            // undone before this bone's total is applied; otherwise the turns would add up. This
            // relies on the bones being listed from the waist up.
            local = Quaternion.Normalize(Quaternion.Conjugate(parent) * turn * Quaternion.Conjugate(done) * parent * local);
            done = turn;
        }
    }
}
