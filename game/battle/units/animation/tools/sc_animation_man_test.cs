/// <summary>The crowd's player with clip trees, plain fades and keys, for trying clips and masks by hand.</summary>
public class sc_animation_man_test : sc_animation_man
{
    private const int TicksBetweenLooks = 10;
    private const int TriedClip = 6;
    private const int TreeBranches = 8;

    public int timer_10;
    public sc_man? script_man;

    // For a scene's author; no rule reads these.
    public Vector3 TEMP_angle;
    public Vector3 TEMP_direction;
    public Vector3 rotate_object_offset;
    public int fade_frames = 40;

    /// <summary>
    /// The entries go by level of detail, so only level 0 is marked for fading.
    /// </summary>
    public sc_animation_man_test() => fade_mask = [true, false, false, false, false];

    protected override bool SwitchesOffAtEnd => false;

    /// <summary>
    /// The first frame is written by the current level's mask entries instead of level 0's, so a
    /// bone that this level leaves out is not set by it either.
    /// </summary>
    protected override int FirstFrameLod => lod;

    public override void FadeAll()
    {
        base.FadeAll();
        // Logs only if there is a first layer and it has a clip.
        if (fade_mask[lod] && layer is [{ animation: { } clip } first, ..])
        {
            float longest = clip.frame.Count * SecondsPerFadeFrame;
            Log.Info($"fade_time {first.fade_time} animation_time {first.animation_time} time_max {longest}");
        }
    }

    public void FadeFalse(int _layer)
    {
    }

    /// <summary>Hands the layers tried here to the real player on the same object.</summary>
    public void CommandCopyComponentParams()
    {
        // The test player is itself a sc_animation_man, so it has to be excluded. The layer
        // objects are shared, not copied: a later change to one shows in both players.
        foreach (var component in Entity.Components)
        {
            if (component is sc_animation_man player and not sc_animation_man_test)
            {
                player.layer = layer;
            }
        }

        Log.Info("CommandCopyComponentParams");
    }

    /// <summary>
    /// Ignores the distance, by which the base player varies the speed between 0.1 and 2.
    /// </summary>
    protected override float FadeSpeed(sc_animation_clip clip, int frame) => 1;

    protected override void OnStart()
    {
        base.OnStart();
        script_man = Entity.Get<sc_man>();
        AddLODController();
    }

    protected override void OnFrame()
    {
        // Detail, keys and trees come before the base tick, so that it already works with this
        // tick's level and clips.
        FollowDetail();
        AnswerKeys();
        for (int number = 0; number < layer.Length; number++)
        {
            if (layer[number].animation_tree is { } branches)
            {
                PlayAnimation(layer[number].GetAnim(branches.tree, 0), number);
            }
        }

        base.OnFrame();
    }

    private void FollowDetail()
    {
        if (script_man.Alive())
        {
            lod = script_man.lod_visible;
        }
        else if (check_visible && --timer_10 < 1)
        {
            // Without a soldier to ask, visibility is checked on every tenth tick. The countdown
            // stands still while check_visible is off.
            timer_10 = TicksBetweenLooks;
            CheckVisible();
        }
    }

    private void AnswerKeys()
    {
        if (Input.Pressed(Key.N))
        {
            // Switches between 0 and 1.
            doing = doing < 1 ? doing + 1 : 0;
            FadeAll();
        }

        if (Input.Pressed(Key.P))
        {
            PlayAnimation(1, TriedClip);
        }

        if (Input.Pressed(Key.O))
        {
            // Runs through 0 to 7 and back to 0; the first layer needs at least three parameters.
            layer[0].anim_tree_params[2] = (layer[0].anim_tree_params[2] + 1) % TreeBranches;
        }
    }
}
