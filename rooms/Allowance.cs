using System.Diagnostics;
using System.Net;

namespace Oathfield.Rooms;

/// <summary>What each address may do: so much at once, and again as time passes, on whichever connection it comes.</summary>
/// <param name="income">By the second.</param>
/// <param name="most">What may be spent at once.</param>
internal sealed class Allowance(double income, double most)
{
    private const int MostRemembered = 4096;

    private readonly Dictionary<IPAddress, Purse> purses = [];

    /// <summary>Whether it can pay for one more; it then has.</summary>
    public bool Grants(IPAddress address)
    {
        bool grants = Find(address).Money >= 1;
        Charge(address, grants ? 1 : 0);
        return grants;
    }

    /// <summary>Takes so much, even if it is not there: the address has to make up for it.</summary>
    public void Charge(IPAddress address, double price)
    {
        var purse = Find(address);
        purses[address] = purse with { Money = purse.Money - price };
    }

    private Purse Find(IPAddress address)
    {
        if (purses.TryGetValue(address, out var purse))
        {
            return Filled(purse);
        }

        if (purses.Count >= MostRemembered)
        {
            foreach (var (rested, _) in purses.Where(entry => Filled(entry.Value).Money >= most).ToList())
            {
                purses.Remove(rested);
            }
        }

        return new Purse(most, Stopwatch.GetTimestamp());
    }

    private Purse Filled(Purse purse) =>
        new(Math.Min(purse.Money + Stopwatch.GetElapsedTime(purse.Seen).TotalSeconds * income, most), Stopwatch.GetTimestamp());

    private readonly record struct Purse(double Money, long Seen);
}
