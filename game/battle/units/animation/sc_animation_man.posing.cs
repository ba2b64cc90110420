// Writes a clip's frame into the figure. What the masks call world space is worked out in the model's space, which comes to the same.
public partial class sc_animation_man
{
    private const float SlowestFade = 0.1f;
    private const float FastestFade = 2;
    private const float NoLimit = 360;

    /// <summary>The level of detail whose mask entries hold for a layer's first frame, which sets every bone.</summary>
    protected virtual int FirstFrameLod => 0;

    /// <summary>The farther the clip's fade bone is from where the given frame has it, the faster the fade.</summary>
    protected virtual float FadeSpeed(sc_animation_clip clip, int frame)
    {
        var wanted = clip.frame[Math.Clamp(frame, 0, clip.frame.Count - 1)][clip.fade_bone].Position;
        return Math.Clamp(Vector3.Distance(figure.ModelPosition(bone[clip.fade_bone].bone), wanted), SlowestFade, FastestFade);
    }

    private void ShowFrame(ClassAnimLayer playing, sc_animation_clip clip, float step)
    {
        var frame = clip.frame[playing.animation_frame];
        if (playing.fade_time > 0)
        {
            float pace = step * playing.fade_speed;
            Write(frame, MaskOf(playing), lod, Maths.Clamp01(pace * fade_pos), pace * fade_rot);
        }
        else
        {
            Write(frame, MaskOf(playing), playing.animation_frame == 0 ? FirstFrameLod : lod, 1, NoLimit);
        }
    }

    private void ShowAtOnce(sc_animation_clip clip, int frame, int number)
    {
        Write(clip.frame[frame], MaskOf(layer[number]), 0, 1, NoLimit);
        figure.Commit();
    }

    /// <param name="share">How much of the way to its place a bone goes.</param>
    /// <param name="degrees">How far it turns at most.</param>
    private void Write(ReadOnlySpan<BonePose> frame, sc_animation_mask mask, int level, float share, float degrees)
    {
        var positions = figure.LocalPositions;
        var rotations = figure.LocalRotations;

        // Most bones are within reach of their place, and this tells so without working out an angle.
        float withinReach = degrees >= NoLimit ? 0 : MathF.Cos(degrees / 2 * Maths.DegToRad);
        for (int i = 0; i < mask.bones.Length; i++)
        {
            var flags = mask.bones[i].lod[level];
            int target = bone[i].bone;
            if (flags.update_position)
            {
                var wanted = flags.global ? PlaceBelowParent(bone[i], frame[i].Position) : frame[i].LocalPosition;
                positions[target] = Vector3.Lerp(positions[target], wanted, share);
            }

            if (flags.update_rotation)
            {
                var wanted = flags.global ? ParentTurn(bone[i]).Inverted * Aim() * frame[i].Rotation : frame[i].LocalRotation;
                bool arrives = MathF.Abs(Quaternion.Dot(rotations[target], wanted)) >= withinReach;
                rotations[target] = arrives ? wanted : Maths.RotateTowards(rotations[target], wanted, degrees);
            }
        }
    }

    private int ParentOf(ClassAnimBone entry) => entry.root < 0 ? -1 : bone[entry.root].bone;

    private Quaternion ParentTurn(ClassAnimBone entry) => figure.ModelRotation(ParentOf(entry));

    private Vector3 PlaceBelowParent(ClassAnimBone entry, Vector3 place) =>
        ParentTurn(entry).Inverted * (place - figure.ModelPosition(ParentOf(entry)));

    private Quaternion Aim()
    {
        if (!rotate_object.Alive())
        {
            return Quaternion.Identity;
        }

        return rotate_object.Parent == Entity ? rotate_object.LocalRotation : Entity.Rotation.Inverted * rotate_object.Rotation;
    }
}
