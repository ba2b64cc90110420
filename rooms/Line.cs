using System.Diagnostics;
using LiteNetLib;
using Oathfield.Engine.Rooms;

namespace Oathfield.Rooms;

/// <summary>
/// The way to a client. Only as much is under way on it as it takes without delay: the rest waits where it can still be changed, and what
/// is urgent is never behind much.
/// </summary>
internal sealed class Line(NetPeer peer)
{
    /// <summary>What a packet takes on the way on top of its length.</summary>
    private const int HeadBytes = 40;

    /// <summary>How much may be under way: on a line that has just begun to take something, on any other, and on a good one.</summary>
    private const int FirstWindow = 4 * 1024, SureWindow = 20 * 1024, MostWindow = 96 * 1024;

    /// <summary>What takes so much longer than the quickest had to wait on the way.</summary>
    private static readonly TimeSpan MostDelay = TimeSpan.FromMilliseconds(50);

    /// <summary>How long the quickest counts: a way may become longer.</summary>
    private static readonly TimeSpan Measurement = TimeSpan.FromSeconds(10);

    /// <summary>Whoever takes nothing for so long must go, whatever he says. If he is silent too, the network misses him sooner.</summary>
    private static readonly TimeSpan MostSilence = TimeSpan.FromSeconds(8);

    private static readonly byte[] Mark = [(byte)Message.Streams];

    /// <summary>Until something is taken, one packet at a time.</summary>
    private int window = 1;
    private int underWay;

    /// <summary>Of what may be lost nobody hears whether it is taken. Now and then a mark goes behind it, of which one does.</summary>
    private int unmarked;
    private long lastTaken;
    private long measuredSince;
    private TimeSpan quickest;

    public int UnderWay => underWay + unmarked;

    public bool IsFree => UnderWay < window;

    public bool IsDead => underWay > 0 && Stopwatch.GetElapsedTime(lastTaken) > MostSilence;

    public void Send(byte[] packet) => Send(packet, packet.Length + HeadBytes);

    /// <summary>For what is soon out of date and may be lost.</summary>
    public void SendStream(ReadOnlySpan<byte> packet)
    {
        peer.Send(packet, DeliveryMethod.Sequenced);
        unmarked += packet.Length + HeadBytes;
        if (unmarked > window / 16)
        {
            Send(Mark, unmarked);
            unmarked = 0;
        }
    }

    private void Send(byte[] packet, int price)
    {
        long now = Stopwatch.GetTimestamp();
        lastTaken = underWay == 0 ? now : lastTaken;
        underWay += price;
        peer.SendWithDeliveryEvent(packet, DeliveryMethod.ReliableOrdered, () => Take(price, now));
    }

    private void Take(int price, long sent)
    {
        var took = Stopwatch.GetElapsedTime(sent);

        // That a little arrives without delay does not tell how much would.
        bool isInUse = UnderWay > window / 2;
        underWay -= price;
        lastTaken = Stopwatch.GetTimestamp();
        if (Stopwatch.GetElapsedTime(measuredSince) > Measurement)
        {
            (measuredSince, quickest, window) = (lastTaken, took, window / 2);
        }

        quickest = took < quickest ? took : quickest;
        int change = window < SureWindow ? price : took - quickest > MostDelay ? -price / 2 : isInUse ? price / 8 : 0;
        window = Math.Clamp(window + change, FirstWindow, MostWindow);
    }
}
