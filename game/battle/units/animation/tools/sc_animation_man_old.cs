/// <summary>What the single-clip player is doing.</summary>
public enum EnumAnimCondition
{
    play,
    stop,
    end,
}

/// <summary>A bone of the single-clip player, with what is written of it in a clip's first frame.</summary>
public class ClassAnimBone : sc_animation_man.ClassAnimBone
{
    public bool global;
    public bool update_position;
    public bool update_rotation;
    public bool update_scale;
    public ClassAnimBoneLod[] bone_lod = [];
}

/// <summary>The older player of baked clips: one clip at a time, no layers.</summary>
public class sc_animation_man_old : Component
{
    private const int SkippedPerLevel = 4;
    private const int FadeFrames = 20;
    private const int LastRearmedEvent = 4;
    private const float FadePositionRate = 10;
    private const float FadeRotationRate = 15;

    public sc_animation_clip? current_animation;
    public List<sc_animation_clip> animation = [];
    public ClassAnimBone[] bone = [];
    /// <summary>
    /// Counts clip frames, not seconds; animation_frame is this value rounded.
    /// </summary>
    public float animation_time;
    public int animation_frame;
    public int skip_frame = 1;
    public int lod;
    public EnumAnimCondition anim_condition;
    public string[] bone_name = [.. sc_animation_man.BoneNames];
    public bool fade;
    public int skip_frame_index;
    public int current_anim_index;
    public int current_skip_frame;
    public sc_man? script_man;
    public sc_game script_game;

    /// <summary>
    /// Serves only as the event clock. The pose runs on animation_time and animation_frame, so
    /// ResetParams must set both back together.
    /// </summary>
    private readonly ClassAnimLayer clock = new();
    private Figure figure;

    public float current_time => clock.current_time;

    public int current_frame => clock.current_frame;

    public Span<int> anim_event => clock.anim_event;

    /// <summary>
    /// Asking for the clip already chosen neither restarts nor fades it, and only sets the
    /// condition to play. One that has ended still begins anew, since End has put it back to frame
    /// 0.
    /// </summary>
    public void PlayAnimation(int _index)
    {
        anim_condition = EnumAnimCondition.play;
        if (_index != current_anim_index)
        {
            current_anim_index = _index;
            current_animation = script_game.animation_man_clip[_index];
            ResetParams();
            fade = true;
        }
    }

    /// <summary>
    /// Steps through this component's own list, while PlayAnimation takes its clips from the game.
    /// It wraps from the last clip to 0, needs a list that is not empty, and leaves fade and
    /// anim_condition as they are.
    /// </summary>
    public void NextAnim()
    {
        current_anim_index = current_anim_index + 1 < animation.Count ? current_anim_index + 1 : 0;
        current_animation = animation[current_anim_index];
        ResetParams();
    }

    public void Play()
    {
    }

    public void Stop()
    {
    }

    /// <summary>
    /// A looping clip goes on from frame 0. Otherwise OnFrame returns early until the condition is
    /// play again.
    /// </summary>
    public void End()
    {
        anim_condition = current_animation is { loop: true } ? EnumAnimCondition.play : EnumAnimCondition.end;
        ResetParams();
    }

    /// <summary>
    /// Event entries 1 to 4 are cleared; entry 0 keeps its value.
    /// </summary>
    public void ResetParams()
    {
        animation_frame = 0;
        animation_time = 0;
        clock.current_time = 0;
        anim_event.Slice(1, LastRearmedEvent).Clear();
    }

    /// <summary>
    /// An entry's name serves as an index into bone_name, so root, which is -1, must not occur
    /// here.
    /// </summary>
    public void FindBones()
    {
        figure = Entity.Get<Figure>()!;
        foreach (var entry in bone)
        {
            entry.bone = figure.Skeleton.IndexOf(bone_name[(int)entry.name]);
        }
    }

    protected override void OnCreate() => FindBones();

    protected override void OnStart()
    {
        if (!script_game.Alive())
        {
            script_game = sc_game.instance;
        }
    }

    protected override void OnFrame()
    {
        lod = script_man.Alive() ? script_man.lod_visible : lod;
        current_skip_frame = skip_frame + SkippedPerLevel * lod;
        if (anim_condition != EnumAnimCondition.play || current_animation is not { } clip)
        {
            return;
        }

        // Runs before the skip below, so that low detail thins out the poses but not the event
        // clock.
        clock.RunEvents(clip, Time.Delta);
        // With skip_frame 1, level 0 poses on each tick and level 2 on every ninth (1 + 4 * 2).
        if (++skip_frame_index < current_skip_frame)
        {
            return;
        }

        skip_frame_index = 0;
        Show(clip);
        fade &= animation_frame <= FadeFrames;
        // One pose stands for all the ticks skipped, hence the factor: at 5 ticks a pose the clip
        // moves on five ticks' worth at once.
        animation_time += Time.Delta * PoseTrack.FramesPerSecond * clip.speed * current_skip_frame;
        animation_frame = Maths.RoundToInt(animation_time);
        if (animation_frame >= clip.frame.Count)
        {
            End();
        }
    }

    private void Show(sc_animation_clip clip)
    {
        var frame = clip.frame[animation_frame];
        // PlayAnimation starts a new clip with a fade, so the bones' own flags count when a clip
        // loops, is replayed after its end, or comes from NextAnim.
        bool ownFlags = !fade && animation_frame == 0;
        float step = Time.Delta * clip.speed;
        for (int i = 0; i < bone.Length; i++)
        {
            // Bones, settings and the frame's poses are matched by index alone, so all three must
            // keep the same order.
            var setting = script_game.animation_man_setting.bone[i].bone_lod[lod];
            ref var position = ref figure.LocalPositions[bone[i].bone];
            ref var rotation = ref figure.LocalRotations[bone[i].bone];
            if (ownFlags ? bone[i].update_position : setting.update_position)
            {
                // Each pose covers a share of what is left: a step of 0.02 gives 0.2 for positions
                // and 0.3 for rotations.
                position = fade ? Maths.Slerp(position, frame[i].LocalPosition, step * FadePositionRate) : frame[i].LocalPosition;
            }

            if (ownFlags ? bone[i].update_rotation : setting.update_rotation)
            {
                rotation = fade ? Maths.Slerp(rotation, frame[i].LocalRotation, step * FadeRotationRate) : frame[i].LocalRotation;
            }
        }

        figure.Commit();
    }
}
