namespace Oathfield.Engine;

// Words that keep out of each other's way.
public sealed partial class TextMesh
{
    private const float Faint = 0.03f;

    /// <summary>What is left of a glide or a fade after one tick.</summary>
    private const float Lag = 0.75f;

    private float _lift;
    private float _presence = 1;
    private long _settledAt = -1;

    /// <summary>
    /// Words with a rank never cover each other: the lower one moves up, or fades if that is too far. At 0 they heed nothing.
    /// </summary>
    public int Rank { get; set; }

    /// <summary>How far it may move up, in its own heights.</summary>
    public float Leeway { get; set; }

    /// <summary>Takes the lowest free place within its leeway. <paramref name="last"/> is the tick of the picture before.</summary>
    private void Settle(Rect plate, List<Rect> taken, long last)
    {
        // What has gone asks for more room than it needs, or it would flicker at the edge of another.
        var wasThere = _settledAt == last;
        var margin = wasThere && _presence < 0.5f ? plate.Height / 4 : 0;
        var wanted = plate with { X = plate.X - margin, Width = plate.Width + (2 * margin) };
        for (var i = 0; i < taken.Count; i++)
        {
            if (taken[i].Overlaps(wanted))
            {
                (wanted.Y, i) = (taken[i].Y - wanted.Height - 0.5f, -1);
            }
        }

        var lift = plate.Y - wanted.Y;
        var fits = lift <= MathF.Max((Leeway * plate.Height) - margin, 0);
        var lag = wasThere ? MathF.Pow(Lag, Time.Frame - last) : 0;
        if (fits)
        {
            taken.Add(plate with { Y = wanted.Y });
            _lift = _presence > Faint ? float.Lerp(lift, _lift, lag) : lift;
        }

        (_presence, _settledAt) = (float.Lerp(fits ? 1 : 0, _presence, lag), Time.Frame);
    }

    /// <summary>The ranked words of one picture, highest first.</summary>
    private sealed class Crowd
    {
        private readonly List<TextMesh> _members = [];
        private readonly List<Rect> _taken = [];
        private long _gatheredAt, _settledAt;

        public void Join(TextMesh words, long tick)
        {
            if (_gatheredAt != tick)
            {
                _members.Clear();
                _gatheredAt = tick;
            }

            var at = _members.Count;
            while (at > 0 && _members[at - 1].Rank < words.Rank)
            {
                at--;
            }

            _members.Insert(at, words);
        }

        public void Settle(Camera camera)
        {
            if (_settledAt == Time.Frame)
            {
                return;
            }

            _taken.Clear();
            var screen = new Rect(0, 0, Screen.Width, Screen.Height);
            foreach (var words in _members)
            {
                if (words.Alive() && words.Lay(camera) is { Plate: var plate } && plate.Overlaps(screen))
                {
                    words.Settle(plate, _taken, _settledAt);
                }
            }

            _settledAt = Time.Frame;
        }
    }
}
