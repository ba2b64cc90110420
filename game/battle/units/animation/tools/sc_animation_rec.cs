/// <summary>Records what an animator or a clip player does with a body into a clip for the crowd's player, a frame a tick.</summary>
public class sc_animation_rec : Component
{
    private const string PlayParameter = "play";

    public Animator? animator;
    public ClipPlayer? animation;

    /// <summary>Supplies the bone list.</summary>
    public sc_animation_man animation_man;

    public sc_animation_clip? rec_animation;
    public sc_animation_clip[] animations = [];

    /// <summary>Stores the hands' turns as the shorter of their two ways round.</summary>
    public bool angle_180_hands;

    /// <summary>Cancel the first bone's starting offset along an axis.</summary>
    public bool reset_x, reset_y, reset_z;

    public bool play;
    public int frame;
    public Vector3 offset_pos;
    public Vector3 reset_pos;

    /// <summary>
    /// All frames in one flat list, bone after bone: with 16 bones, bone 3 of frame 2 is entry 35.
    /// </summary>
    private readonly List<BonePose> recorded = [];

    /// <summary>
    /// Either source is enough. When neither runs, OnAnimated adds nothing, though play stays true.
    /// </summary>
    private bool SourceRuns =>
        animator.Alive() && animator.Enabled && animator.GetBool(PlayParameter)
            || animation.Alive() && animation is { Enabled: true, IsPlaying: true };

    /// <summary>
    /// Empties the old recording before it starts the sources. Setting frame to 0 also makes
    /// FirstBoneOffset take the starting place anew. Without a rec_animation the poses are still
    /// collected, but no clip receives them.
    /// </summary>
    public void Rec()
    {
        play = true;
        frame = 0;
        recorded.Clear();
        rec_animation?.frame = PoseTrack.Empty;
        rec_animation?.time = 0;
        if (animation.Alive() && animation.Enabled)
        {
            animation.Play();
        }

        if (animator.Alive() && animator.Enabled)
        {
            animator.SetBool(PlayParameter, true);
        }
    }

    public void CommandSetAnims()
    {
        var game = Entity.FindByName("Game");
        var manager = game.Alive() ? game.Get<sc_game>() : null;
        // Keeps the present list if the game object or its manager is not found.
        animations = manager.Alive() ? manager.animation_man_clip : animations;
        Log.Info("CommandSetAnims");
    }

    // The events of a soldier's clips, which mean nothing to a model that is only being recorded.
    public void DefenceEnemy() { }
    public void KickFalse() { }
    public void StartKick() { }
    public void EndKick() { }
    public void Shoot() { }
    public void ActivateArrow() { }
    public void ActivateArrowFalse() { }
    public void ActivateArrowFalse2() { }
    public void BowReleaseSound() { }
    public void DoingLocalFalse() { }
    public void HitFalse() { }
    public void SelectWeaponSound() { }
    public void SelectWeaponFalse() { }
    public void Mount() { }
    public void Dismount() { }

    protected override void OnStart()
    {
        if (animation.Alive() && animation is { Enabled: true, DefaultClip: { } name })
        {
            // A copy that does not loop goes in under the same name, so that playing comes to an
            // end and SourceRuns with it, instead of recording the clip over and over.
            animation.Add(animation[name].Clip with { Loops = false }, name);
        }
    }

    protected override void OnFrame()
    {
        if (Input.Pressed(Key.P))
        {
            Rec();
        }
    }

    protected override void OnAnimated()
    {
        if (!play || !SourceRuns)
        {
            return;
        }

        var figure = animation_man.Entity.Get<Figure>()!;
        for (int i = 0; i < animation_man.bone.Length; i++)
        {
            // The order of animation_man.bone becomes the order in the clip, and the player
            // matches poses to its bones by that index.
            recorded.Add(Read(figure, i));
        }

        // The track is rebuilt from all poses on each tick, so the clip is complete whenever the
        // source stops; the work grows with its length.
        rec_animation?.frame = new PoseTrack(animation_man.bone.Length, [.. recorded]);
        // Adds one frame of the track, however long the tick really took.
        rec_animation?.time += 1f / PoseTrack.FramesPerSecond;
        frame++;
    }

    /// <summary>
    /// A quaternion and its negative are the same rotation. W of -0.5 stands for 240 degrees;
    /// negated, it is 120 the other way round.
    /// </summary>
    private static Quaternion ShorterWay(Quaternion turn) => turn.W < 0 ? -turn : turn;

    private BonePose Read(Figure figure, int i)
    {
        var entry = animation_man.bone[i];
        var bone = figure.Bone(entry.bone);
        var offset = i == 0 ? FirstBoneOffset(bone.LocalPosition) : Vector3.Zero;
        // The offset is a local length, so the entity's X scale converts it for the second
        // position; this takes the scale to be the same on all axes.
        var pose = new BonePose(bone.LocalPosition + offset, bone.LocalRotation, bone.Position + offset * Entity.LocalScale.X,
            bone.Rotation);
        // The "or" belongs to the pattern, so angle_180_hands governs both hands.
        return angle_180_hands && entry.name is EnumAnimBone.handL or EnumAnimBone.handR
            ? pose with { LocalRotation = ShorterWay(pose.LocalRotation), Rotation = ShorterWay(pose.Rotation) }
            : pose;
    }

    /// <summary>
    /// With only reset_y set, reset_pos at zero and a start at height 1.1, the first frame gets
    /// height 0 and a later 1.3 becomes 0.2. An axis not chosen keeps its old reset_pos, which is
    /// subtracted too once any axis is chosen.
    /// </summary>
    private Vector3 FirstBoneOffset(Vector3 place)
    {
        if (frame == 0)
        {
            reset_pos = new Vector3(reset_x ? place.X : reset_pos.X, reset_y ? place.Y : reset_pos.Y, reset_z ? place.Z : reset_pos.Z);
        }

        return offset_pos = reset_x || reset_y || reset_z ? -reset_pos : Vector3.Zero;
    }
}
