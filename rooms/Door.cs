using System.Diagnostics;
using System.Net;

namespace Oathfield.Rooms;

/// <summary>
/// How often each address may ask to enter a room. Coming and going makes work for all who are inside, and passwords can be
/// guessed at; so whoever asks too often waits, on whichever connection he asks.
/// </summary>
internal sealed class Door
{
    private const double WishesASecond = 1;

    /// <summary>What may be asked at once: a whole company can play from one address.</summary>
    private const double MostWishes = 40;

    /// <summary>What a wrong password costs on top.</summary>
    private const double GuessPrice = 2;

    private const int MostRemembered = 4096;

    private readonly Dictionary<IPAddress, Visitor> visitors = [];

    /// <summary>Whether the next wish from there may be heard now; it is then counted.</summary>
    public bool Opens(IPAddress address)
    {
        var visitor = Find(address);
        bool opens = visitor.Wishes >= 1;
        visitors[address] = visitor with { Wishes = visitor.Wishes - (opens ? 1 : 0) };
        return opens;
    }

    public void NoteWrongPassword(IPAddress address)
    {
        var visitor = Find(address);
        visitors[address] = visitor with { Wishes = visitor.Wishes - GuessPrice };
    }

    private Visitor Find(IPAddress address)
    {
        if (visitors.TryGetValue(address, out var visitor))
        {
            return visitor.Now;
        }

        if (visitors.Count >= MostRemembered)
        {
            foreach (var (rested, _) in visitors.Where(entry => entry.Value.Now.Wishes >= MostWishes).ToList())
            {
                visitors.Remove(rested);
            }
        }

        return new Visitor(MostWishes, Stopwatch.GetTimestamp());
    }

    private readonly record struct Visitor(double Wishes, long Seen)
    {
        public Visitor Now => new(
            Math.Min(Wishes + Stopwatch.GetElapsedTime(Seen).TotalSeconds * WishesASecond, MostWishes), Stopwatch.GetTimestamp());
    }
}
