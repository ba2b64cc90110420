namespace Oathfield.Scenes;

/// <summary>A caption: a plain string, or one that is asked for again in every frame and so follows the language.</summary>
public readonly struct Words
{
    private readonly string? text;
    private readonly Func<string>? source;

    private Words(string? text, Func<string>? source) => (this.text, this.source) = (text, source);

    /// <summary>No caption was given, not even an empty one.</summary>
    public bool IsNone => text is null && source is null;

    public static implicit operator Words(string? text) => new(text, null);

    public static Words Live(Func<string> source) => new(null, source);

    /// <summary>Gives the caption to a widget on an object, now or for as long as the object is shown.</summary>
    public void Bind(Entity entity, Action<string> show)
    {
        if (source is null)
        {
            show(text ?? "");
        }
        else
        {
            entity.Add(new Follower(source, show));
        }
    }

    private sealed class Follower(Func<string> source, Action<string> show) : Component
    {
        private string? shown;

        // Only a change is passed on, so a window may overwrite the caption.
        protected override void OnLateFrame()
        {
            string now = source();
            if (now != shown)
            {
                show(shown = now);
            }
        }
    }
}
