namespace M_SC;

/// <summary>Plays sounds at points of the world on sources of its own, so that they outlast what caused them.</summary>
public class sc_sound_controller : Component
{
    public List<AudioSource> ready = [];
    public List<AudioSource> active = [];

    /// <summary>The scene's controller, made on first use.</summary>
    public static sc_sound_controller instance
    {
        get
        {
            if (!Singleton<sc_sound_controller>.Value.Alive())
            {
                Singleton<sc_sound_controller>.Value = new Entity("SoundController").Add<sc_sound_controller>();
            }

            return Singleton<sc_sound_controller>.Value!;
        }
    }

    /// <summary>Plays a clip at <paramref name="pos"/>, heard up to <paramref name="dis"/> metres.</summary>
    public AudioSource? PlaySound(AudioClip? clip, Vector3 pos, float vol, float dis)
    {
        if (clip is null)
        {
            return null;
        }

        var source = TakeSource();
        source.Entity.Position = pos;
        source.Enabled = true;
        source.Clip = clip;
        source.Volume = vol;
        source.MaxDistance = dis;
        source.Play();
        active.Add(source);
        return source;
    }

    protected override void OnFrame()
    {
        for (int i = active.Count - 1; i >= 0; i--)
        {
            var source = active[i];
            if (!source.Alive() || !source.Enabled || source.IsPlaying)
            {
                continue;
            }

            source.Enabled = false;
            ready.Add(source);
            active.RemoveAt(i);
        }
    }

    protected override void OnDestroy() => Singleton<sc_sound_controller>.Release(this);

    private AudioSource TakeSource()
    {
        if (ready.Count == 0)
        {
            return Entity.AddChild("Sound").Add(new AudioSource { Spatial = true });
        }

        var source = ready[0];
        ready.RemoveAt(0);
        return source;
    }
}
