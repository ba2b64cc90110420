using Oathfield.Engine.Audio;

namespace Oathfield.Engine;

/// <summary>What the current stage lets the player hear.</summary>
public static class Sound
{
    public static float MasterVolume
    {
        get => Current.MasterVolume;
        set => Current.MasterVolume = Maths.Clamp01(value);
    }

    /// <summary>Holds every sound where it is.</summary>
    public static bool Paused
    {
        get => Current.Paused;
        set => Current.Paused = value;
    }

    /// <summary>Where the ears are; while it is missing, at the main camera.</summary>
    public static Entity? Listener
    {
        get => Current.Listener;
        set => Current.Listener = value;
    }

    /// <summary>Whether there is a device that plays.</summary>
    public static bool IsAudible => Stage.IsLive && Current.Mixer is not null;

    private static SoundStage Current => Stage.Get<SoundStage>();

    /// <summary>Once, straight to both ears.</summary>
    public static void Play(AudioClip? clip, float volume = 1) => Current.Play(clip, volume, null, 0);

    /// <summary>Once, from a place, fading evenly to nothing at the range.</summary>
    public static void PlayAt(AudioClip? clip, Vector3 place, float volume = 1, float range = 100) =>
        Current.Play(clip, volume, place, range);
}
