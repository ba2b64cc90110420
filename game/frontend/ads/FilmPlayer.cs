namespace M_Ads;

/// <summary>Pictures that follow one another, each for its seconds, to one sound.</summary>
public sealed record Film((Sprite Picture, float Seconds)[] Shots, AudioClip? Sound = null);

/// <summary>Plays a film once into an image. It runs, and is heard, while the game is paused.</summary>
public sealed class FilmPlayer(Film film, UiImage target) : Component
{
    private readonly AudioSource speaker = new() { Clip = film.Sound, Spatial = false, IgnoresPause = true };
    private int shot;
    private float shownFor;

    public event Action? Ended;

    /// <summary>Falls silent and lets go of the picture.</summary>
    public void Release()
    {
        Enabled = false;
        speaker.Stop();
        target.Sprite = null;
    }

    protected override void OnStart() => Entity.Add(speaker).Play();

    protected override void OnFrame()
    {
        for (; shot < film.Shots.Length && shownFor >= film.Shots[shot].Seconds; shot++)
        {
            shownFor -= film.Shots[shot].Seconds;
        }

        shownFor += Time.UnscaledDelta;
        if (shot < film.Shots.Length)
        {
            target.Sprite = film.Shots[shot].Picture;
            return;
        }

        Enabled = false;
        Ended?.Invoke();
    }
}
