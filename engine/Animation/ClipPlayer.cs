namespace Oathfield.Engine;

/// <summary>A clip as one player has it: with a speed and a time of its own.</summary>
public sealed class ClipState(Clip clip)
{
    public Clip Clip => clip;

    /// <summary>Below zero a loop runs backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds into the clip. A clip that plays once is back at 0 when it has ended.</summary>
    public float Time { get; set; }

    public float Length => clip.Length;
}

/// <summary>Plays one named clip at a time on a figure or on plain objects: horses, siege engines.</summary>
public sealed class ClipPlayer : AnimationPlayer
{
    private const float UsualFade = 0.3f;

    // A player that is switched on only now and then catches up, so that thinned animation keeps its pace.
    private const float LongestCatchUp = 0.5f;

    private readonly Dictionary<string, ClipState> states = [];
    private Figure? figure;
    private PoseFade? fade;
    private float fadeLeft;
    private float lastAdvance = float.NaN;

    /// <summary>The clip that is playing.</summary>
    public ClipState? Current { get; private set; }

    /// <summary>The clip that <see cref="Play()"/> starts: the first one added, unless set.</summary>
    public string? DefaultClip { get; set; }

    public bool PlayAutomatically { get; set; }

    /// <summary>Poses the figure even while no camera sees it.</summary>
    public bool AlwaysAnimate { get; set; }

    public bool IsPlaying => Current is not null;

    public ClipState this[string name] => states[name];

    public bool Has(string name) => states.ContainsKey(name);

    /// <summary>Adds a clip under its own name or the given one; a name that is taken keeps playing as it does.</summary>
    public ClipPlayer Add(Clip clip, string? name = null)
    {
        name ??= clip.Name;
        states[name] = states.TryGetValue(name, out var known) && ReferenceEquals(known.Clip, clip) ? known : new ClipState(clip);
        DefaultClip ??= name;
        return this;
    }

    public void Play()
    {
        if (DefaultClip is not null)
        {
            Play(DefaultClip);
        }
    }

    public void Play(string name) => CrossFade(name, 0);

    /// <summary>Changes to a clip; nothing happens when it is playing already or unknown.</summary>
    public void CrossFade(string name, float seconds = UsualFade)
    {
        if (!states.TryGetValue(name, out var next) || next == Current)
        {
            return;
        }

        // From one gait to the next the legs keep their beat.
        bool keepsBeat = Current is { Clip: { Loops: true, Travel: not 0 } } && next.Clip is { Loops: true, Travel: not 0 };
        float beat = keepsBeat ? Current!.Time / Current.Length : 0;
        Stop();
        Current = next;
        next.Time = beat * next.Length;
        fadeLeft = seconds;
        if (fade is not null && figure.Alive())
        {
            for (int bone = 0; bone < figure.Skeleton.Count; bone++)
            {
                fade.Begin(bone, seconds);
            }
        }
    }

    /// <summary>Stops and rewinds the clip; everything stays as it stands.</summary>
    public void Stop()
    {
        Current?.Time = 0;
        Current = null;
    }

    protected override void OnCreate()
    {
        figure = Entity.Get<Figure>();
        fade = figure.Alive() ? new PoseFade(figure.Skeleton.Count) : null;
        if (PlayAutomatically)
        {
            Play();
        }
    }

    internal override void Advance()
    {
        float elapsed = float.IsNaN(lastAdvance) ? Time.Delta : Math.Clamp(Time.Now - lastAdvance, 0, LongestCatchUp);
        lastAdvance = Time.Now;
        if (Current is not { } state)
        {
            return;
        }

        var clip = state.Clip;
        float from = state.Time;
        float to = from + elapsed * state.Speed;
        bool ends = !clip.Loops && (to >= clip.Length || to < 0);
        state.Time = clip.Loops ? Maths.Repeat(to, clip.Length) : Math.Clamp(to, 0, clip.Length);
        Show(clip, state.Time, elapsed, ends);
        if (ends)
        {
            Stop();
        }

        clip.SendEvents(Entity, from, ends && to > 0 ? float.MaxValue : to);
    }

    private void Show(Clip clip, float time, float elapsed, bool ends)
    {
        clip.MoveObjects(Entity, time, fadeLeft > elapsed && !ends ? elapsed / fadeLeft : 1);
        fadeLeft -= elapsed;
        if (fade is null || !figure.Alive())
        {
            return;
        }

        if (!AlwaysAnimate && !ends && !figure.IsVisible)
        {
            fade.Forget();
            return;
        }

        figure.Sample(clip, time);
        fade.Apply(figure, elapsed);
        figure.Commit();
    }
}
