using Oathfield.Engine.Audio;

namespace Oathfield.Engine;

/// <summary>Plays a clip at its entity, or all around. It holds a voice only while it sounds, and falls silent when switched off.</summary>
public sealed class AudioSource : Component
{
    private const float LowestPitch = 0.05f;

    private double silentFrom;

    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>How fast it plays. It neither stands still nor runs backwards.</summary>
    public float Pitch { get; set => field = value > LowestPitch ? value : LowestPitch; } = 1;

    public bool Loop { get; set; }

    /// <summary>Whether it sounds from its place; otherwise it goes straight to both ears.</summary>
    public bool Spatial { get; set; } = true;

    /// <summary>It is at full strength up to here, and fades evenly to nothing at <see cref="MaxDistance"/>.</summary>
    public float MinDistance { get; set; } = 1;

    public float MaxDistance { get; set; } = 50;

    public bool PlayOnEnable { get; set; }

    /// <summary>Whether it plays on while <see cref="Sound.Paused"/> holds all others.</summary>
    public bool IgnoresPause { get; set; }

    public bool IsPlaying => Stage.Clock.RealNow < silentFrom;

    /// <summary>Changes with every start and stop, so that the voice of an earlier playing knows that it is over.</summary>
    internal int Playing { get; private set; }

    /// <summary>From the clip's start. A source that is switched off does not play.</summary>
    public void Play()
    {
        Stop();
        if (Clip is null || !IsRunning)
        {
            return;
        }

        silentFrom = Loop ? double.MaxValue : Stage.Clock.RealNow + Clip.Length / Pitch;
        Stage.Get<SoundStage>().Play(Clip, this);
    }

    public void Play(AudioClip? clip, float volume)
    {
        (Clip, Volume) = (clip, volume);
        Play();
    }

    public void Stop()
    {
        silentFrom = 0;
        Playing++;
    }

    /// <summary>A real voice knows better than the clip's usual length when it ends.</summary>
    internal void SoundsFor(double seconds) => silentFrom = Stage.Clock.RealNow + seconds;

    protected override void OnEnable()
    {
        if (PlayOnEnable)
        {
            Play();
        }
    }

    protected override void OnDisable() => Stop();
}
