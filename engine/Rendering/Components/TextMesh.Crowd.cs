namespace Oathfield.Engine;

// Words that keep out of each other's way.
public sealed partial class TextMesh
{
    private const float Faint = 0.03f;

    /// <summary>What is left of a glide or a fade after one tick.</summary>
    private const float Lag = 0.75f;

    private float lift;
    private float presence = 1;
    private long settledAt = -1;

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
        bool wasThere = settledAt == last;
        float margin = wasThere && presence < 0.5f ? plate.Height / 4 : 0;
        var wanted = plate with { X = plate.X - margin, Width = plate.Width + 2 * margin };
        for (int i = 0; i < taken.Count; i++)
        {
            if (taken[i].Overlaps(wanted))
            {
                (wanted.Y, i) = (taken[i].Y - wanted.Height - 0.5f, -1);
            }
        }

        float lift = plate.Y - wanted.Y;
        bool fits = lift <= MathF.Max(Leeway * plate.Height - margin, 0);
        float lag = wasThere ? MathF.Pow(Lag, Time.Frame - last) : 0;
        if (fits)
        {
            taken.Add(plate with { Y = wanted.Y });
            this.lift = presence > Faint ? float.Lerp(lift, this.lift, lag) : lift;
        }

        (presence, settledAt) = (float.Lerp(fits ? 1 : 0, presence, lag), Time.Frame);
    }

    /// <summary>The ranked words of one picture, highest first.</summary>
    private sealed class Crowd
    {
        private readonly List<TextMesh> members = [];
        private readonly List<Rect> taken = [];
        private long gatheredAt, settledAt;

        public void Join(TextMesh words, long tick)
        {
            if (gatheredAt != tick)
            {
                members.Clear();
                gatheredAt = tick;
            }

            int at = members.Count;
            while (at > 0 && members[at - 1].Rank < words.Rank)
            {
                at--;
            }

            members.Insert(at, words);
        }

        public void Settle(Camera camera)
        {
            if (settledAt == Time.Frame)
            {
                return;
            }

            taken.Clear();
            var screen = new Rect(0, 0, Screen.Width, Screen.Height);
            foreach (var words in members)
            {
                if (words.Alive() && words.Lay(camera) is { Plate: var plate } && plate.Overlaps(screen))
                {
                    words.Settle(plate, taken, settledAt);
                }
            }

            settledAt = Time.Frame;
        }
    }
}
