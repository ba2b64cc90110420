/// <summary>The playlists.</summary>
public enum EnumMusicType
{
    GlobalMap = 0,
    Battle = 1,
}

/// <summary>Plays a playlist in random order, each track once a cycle, with a silence between tracks.</summary>
public class musicScript : Component
{
    public EnumMusicType type;
    public ClassAudio current_music = new();
    public ClassAudioArray[] music = [];
    public AudioSource audio_source;

    /// <summary>Per playlist, the tracks not yet played in this cycle.</summary>
    public ClassListInt[] music_list = [new(), new()];
    public float time_rate = 10;
    public float timer;

    /// <summary>The music volume, 0 to 1, shared by every player.</summary>
    public static float volume { get => Stage.Get<Kept>().Volume; set => Stage.Get<Kept>().Volume = value; }

    private ClassAudio[] Tracks => music[(int)type].audios;

    private List<int> Remaining => music_list[(int)type].value;

    /// <summary>Plays a piece at once, in place of the one that sounds.</summary>
    public void Play(ClassAudio piece)
    {
        (current_music, timer) = (piece, 0);
        audio_source.Play(piece.audio, volume * piece.volume);
    }

    protected override void OnStart()
    {
        volume = Prefs.GetInt(PrefKey.MusicVolume) / 100f;
        Refill();
    }

    protected override void OnFrame()
    {
        audio_source.Volume = volume * current_music.volume;
        if (audio_source.IsPlaying)
        {
            return;
        }

        timer += Functions.GetDeltaTime();
        if (timer >= time_rate && Tracks.Length > 0)
        {
            PlayNext();
        }
    }

    private void PlayNext()
    {
        if (Remaining.Count == 0)
        {
            Refill();
        }

        int position = Rand.Range(0, Remaining.Count);
        Play(Tracks[Remaining[position]]);
        Remaining.RemoveAt(position);
    }

    private void Refill()
    {
        Remaining.Clear();
        Remaining.AddRange(Enumerable.Range(0, Tracks.Length));
    }

    private sealed class Kept
    {
        public float Volume;
    }
}
