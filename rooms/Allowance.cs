using System.Net;

namespace Oathfield.Rooms;

/// <summary>A purse for each address, on whichever connection it comes.</summary>
/// <param name="income">By the second.</param>
internal sealed class Allowance(double income, double most)
{
    private const int MostRemembered = 4096;

    private readonly Dictionary<IPAddress, Purse> purses = [];

    public Purse this[IPAddress address]
    {
        get
        {
            if (purses.TryGetValue(address, out var purse))
            {
                return purse;
            }

            if (purses.Count >= MostRemembered)
            {
                foreach (var (rested, _) in purses.Where(entry => entry.Value.IsFull).ToList())
                {
                    purses.Remove(rested);
                }
            }

            return purses[address] = new Purse(income, most);
        }
    }
}
