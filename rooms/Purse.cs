using System.Diagnostics;

namespace Oathfield.Rooms;

/// <summary>What somebody may do: so much at once, and again as time passes.</summary>
/// <param name="income">By the second.</param>
internal sealed class Purse(double income, double size)
{
    private double spent;
    private long seen = Stopwatch.GetTimestamp();

    public bool IsFull => Spent() == 0;

    /// <summary>Whether it can pay so much; it then has.</summary>
    public bool Pay(double price)
    {
        bool pays = Spent() + price <= size;
        spent += pays ? price : 0;
        return pays;
    }

    /// <summary>Takes so much, even if it is not there: its owner has to make up for it.</summary>
    public void Charge(double price) => spent = Spent() + price;

    private double Spent()
    {
        spent = Math.Max(0, spent - Stopwatch.GetElapsedTime(seen).TotalSeconds * income);
        seen = Stopwatch.GetTimestamp();
        return spent;
    }
}
