/// <summary>Plays the battle's sound tables on the sources of soldiers and horses.</summary>
public static class UnitSound
{
    /// <summary>Plays one of the set's variants at the set's volume.</summary>
    public static void Play(AudioSource? source, ClassAudioClip set)
    {
        if (set.sound.Length > 0)
        {
            Play(source, Rand.Pick(set.sound), set.volume);
        }
    }

    public static void Play(AudioSource? source, AudioClip? clip, float volume)
    {
        if (!source.Alive())
        {
            return;
        }

        source.Enabled = true;
        source.Play(clip, volume);
    }
}
