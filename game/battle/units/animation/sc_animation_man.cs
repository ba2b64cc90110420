/// <summary>
/// The crowd's animation: plays baked poses in layers straight into a figure's bones, less often the farther away it is,
/// and keeps the clips' events in a table that the soldier polls.
/// </summary>
public partial class sc_animation_man : Component
{
    /// <summary>The event with which a blow, a shot or a climb ends.</summary>
    public const int EndEvent = 3;

    protected const float SecondsPerFadeFrame = 0.0166f;

    private const int LastRearmedEvent = 5;

    // Longer than the most distant soldier goes without looking at his events.
    private const int TicksAnEndWaits = 24;

    internal static readonly string[] BoneNames =
    [
        "abdomen", "spine", "thorax", "head", "shoulder.L", "shoulder.R", "upperarm.L", "upperarm.R",
        "forearm.L", "forearm.R", "hand.L", "hand.R", "thigh.L", "thigh.R", "calf.L", "calf.R",
    ];

    public ClassAnimLayer[] layer = [];

    /// <summary>The soldier's aim, by which the bones written in world space are turned.</summary>
    public Entity? rotate_object;

    public List<Renderer> lod_mesh = [];
    public ClassAnimBone[] bone = [];
    public bool check_visible;
    public int base_layer;

    /// <summary>Chooses every layer's masks: the last layer but the base on which a clip was started.</summary>
    public int current_layer;

    /// <summary>Chooses among those masks: 0 standing, 1 moving or riding.</summary>
    public int doing;

    public int skip_frame = 1;
    public int skip_frame_factor = 4;
    public int lod;
    public string[] bone_name = BoneNames;

    /// <summary>The levels of detail at which clips fade into each other.</summary>
    public bool[] fade_mask = [true, true, false, false, false];

    public int skip_frame_index;
    public int current_skip_frame = 1;
    public float fade_pos = 10;
    public float fade_rot = 300;
    public float DeltaTime;

    /// <summary>Loops without events run on a beat of this body's own, so that a rank does not breathe and step as one.</summary>
    public bool own_beat;

    // For a scene's author; no rule reads this.
    public Entity this_transform;

    private Figure figure;
    private float beat;

    /// <summary>One animated bone: its name, its parent's place in the list, and its number in the figure.</summary>
    public class ClassAnimBone
    {
        public EnumAnimBone name;
        public int root = -1;
        public int bone;
    }

    public void PlayAnimation(int _layer, int _anim) => PlayAnimation(layer[_layer].animations[_anim], _layer);

    /// <summary>Starts a clip with a fade, unless it is playing there already.</summary>
    public void PlayAnimation(sc_animation_clip? _anim, int _layer)
    {
        var playing = layer[_layer];
        bool endIsUnanswered = playing.ended == _anim && playing.anim_event[EndEvent] == ClassAnimLayer.Fired;
        if (_anim is null || playing.animation == _anim || endIsUnanswered)
        {
            return;
        }

        if (_layer != base_layer)
        {
            current_layer = _layer;
        }

        if (playing.animation is { loop: true } before && _layer == base_layer)
        {
            beat = playing.animation_time / before.frame.Count;
        }

        playing.animation = _anim;
        ResetParams(_layer);
        if (own_beat && _layer == base_layer && _anim is { loop: true, event_frame: [] })
        {
            playing.animation_frame = (int)(beat * _anim.frame.Count) % _anim.frame.Count;
            playing.animation_time = playing.animation_frame;
        }

        Fade(_anim, _layer);
    }

    public void PlayAnimationAll(sc_animation_clip? _anim)
    {
        ClearLayers();
        PlayAnimation(_anim, base_layer);
    }

    /// <summary>Plays a last clip and stays in its final pose; a player that is off shows that pose at once.</summary>
    public void PlayAnimationAndEnd(sc_animation_clip? _anim)
    {
        layer[base_layer].end = true;
        if (Enabled)
        {
            PlayAnimationAll(_anim);
        }
        else
        {
            PlayAnimationEndFrameAll(_anim);
        }
    }

    public void PlayAnimationEndFrameAll(sc_animation_clip? _anim)
    {
        ClearLayers();
        PlayAnimationEndFrame(_anim, base_layer);
    }

    public void PlayAnimationEndFrame(sc_animation_clip? _anim, int _layer)
    {
        if (_anim is null || layer[_layer].animation == _anim)
        {
            return;
        }

        layer[_layer].animation = null;
        ResetParams(_layer);
        ShowAtOnce(_anim, _anim.frame.Count - 1, _layer);
    }

    public void PlayAnimationStartFrame(sc_animation_clip? _anim, int _layer)
    {
        if (_anim is not null)
        {
            ShowAtOnce(_anim, 0, _layer);
        }
    }

    public void StopAnimation(sc_animation_clip? _anim, int _layer)
    {
        if (_anim is not null && layer[_layer].animation == _anim)
        {
            Stop(_layer);
        }
    }

    /// <param name="_loop">Stops only a loop; any other clip is left to finish.</param>
    public void StopAnimation(int _layer, bool _loop)
    {
        if (layer[_layer].animation is { } clip && (!_loop || clip.loop))
        {
            Stop(_layer);
        }
    }

    public void SetDoing(int _doing)
    {
        if (doing != _doing)
        {
            doing = _doing;
            FadeAll();
        }
    }

    public void Fade(sc_animation_clip _anim, int _layer)
    {
        if (fade_mask[lod] && layer[_layer].animation is not null)
        {
            BeginFade(layer[_layer], _anim, FadeSpeed(_anim, _anim.fade_frames));
        }
    }

    public void Fade(int _layer)
    {
        if (fade_mask[lod] && layer[_layer].animation is { } clip)
        {
            BeginFade(layer[_layer], clip, 1);
        }
    }

    public virtual void FadeAll()
    {
        if (!fade_mask[lod])
        {
            return;
        }

        foreach (var playing in layer)
        {
            if (playing.animation is { } clip)
            {
                BeginFade(playing, clip, FadeSpeed(clip, playing.current_frame));
            }
        }
    }

    /// <summary>Past its last frame a loop begins again and any other clip leaves its layer.</summary>
    public void End(int _layer)
    {
        var playing = layer[_layer];
        if (playing.animation is not { loop: false } clip)
        {
            ResetParams(_layer);
            return;
        }

        if (playing.end && SwitchesOffAtEnd)
        {
            Enabled = false;
        }

        // A distant soldier looks at his events seldom. If he missed the end he would strike again, or hang on the horse's side.
        bool endIsOwed = playing.anim_event[EndEvent] != ClassAnimLayer.Handled && Array.IndexOf(clip.event_frame, EndEvent) >= 0;
        Stop(_layer);
        ResetParams(_layer);
        if (endIsOwed)
        {
            playing.anim_event[EndEvent] = ClassAnimLayer.Fired;
            playing.ended = clip;
            playing.ended_until = Time.Frame + TicksAnEndWaits;
        }
    }

    public void ResetParams(int _layer)
    {
        var playing = layer[_layer];
        playing.animation_frame = 0;
        playing.current_time = 0;
        playing.animation_time = 0;
        playing.ended = null;
        playing.anim_event[1..(LastRearmedEvent + 1)].Clear();
    }

    public void FindBones()
    {
        this_transform = Entity;
        figure = Entity.Get<Figure>()!;
        foreach (var entry in bone)
        {
            entry.bone = figure.Skeleton.IndexOf(bone_name[(int)entry.name]);
        }
    }

    public void AddLODController() => UnitDetail.CollectRenderers(Entity, lod_mesh);

    public void CheckVisible()
    {
        for (int level = 0; level < lod_mesh.Count; level++)
        {
            if (lod_mesh[level].IsVisible)
            {
                lod = level;
                return;
            }
        }
    }

    protected virtual bool SwitchesOffAtEnd => true;

    protected override void OnCreate()
    {
        FindBones();
        beat = own_beat ? Rand.Value : 0;
    }

    // Soldiers that were made together write their bones in different ticks.
    protected override void OnStart() => skip_frame_index = Rand.Range(-10, 0);

    protected override void OnFrame()
    {
        DeltaTime = Time.Delta;
        current_skip_frame = skip_frame + skip_frame_factor * lod;
        skip_frame_index++;
        bool bonesAreDue = skip_frame_index >= current_skip_frame;
        for (int number = 0; number < layer.Length; number++)
        {
            Run(number, bonesAreDue);
        }

        if (bonesAreDue)
        {
            skip_frame_index = 0;
            figure.Commit();
        }
    }

    private static void BeginFade(ClassAnimLayer playing, sc_animation_clip clip, float speed)
    {
        playing.fade_time = clip.fade_frames * SecondsPerFadeFrame;
        playing.fade_speed = speed;
    }

    private void Run(int number, bool bonesAreDue)
    {
        var playing = layer[number];
        if (playing.ended is not null && Time.Frame > playing.ended_until)
        {
            ResetParams(number);
        }

        if (playing.animation is not { } clip || !playing.active || MaskOf(playing).empty)
        {
            return;
        }

        playing.RunEvents(clip, DeltaTime);
        float step = DeltaTime * clip.speed * current_skip_frame;
        playing.fade_time = MathF.Max(0, playing.fade_time - step);
        if (!bonesAreDue)
        {
            return;
        }

        ShowFrame(playing, clip, step);
        playing.animation_time += step * PoseTrack.FramesPerSecond;
        playing.animation_frame = Maths.RoundToInt(playing.animation_time);
        if (playing.animation_frame < clip.frame.Count)
        {
            return;
        }

        // A distant body skips frames, but it must come to lie as its last one says.
        if (playing.end && !clip.loop)
        {
            ShowAtOnce(clip, clip.frame.Count - 1, number);
        }

        End(number);
    }

    private sc_animation_mask MaskOf(ClassAnimLayer playing) => playing.layer_mask[current_layer].mask[doing];

    private void Stop(int number)
    {
        layer[number].animation = null;
        current_layer = base_layer;
        FadeAll();
    }

    private void ClearLayers()
    {
        foreach (var playing in layer)
        {
            playing.animation = null;
        }

        current_layer = base_layer;
    }
}
