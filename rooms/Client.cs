using System.Diagnostics;
using LiteNetLib;
using Oathfield.Engine.Rooms;

namespace Oathfield.Rooms;

/// <summary>One connection, as the service knows it: what it may send, and what waits to be sent to it.</summary>
internal sealed class Client(NetPeer peer, string version)
{
    /// <summary>How many letters the network layer is given at a time. It would keep more, but nothing could be taken back from it.</summary>
    private const int Window = 64;

    /// <summary>What a waiting letter counts on top of its length.</summary>
    private const int LetterToll = 256;

    /// <summary>The most that may wait for it. Whoever enters a full battle is sent a tenth of this at once.</summary>
    private const int MostWaiting = 1024 * 1024;

    /// <summary>How many letters of one guest may wait for it; what he says beyond that is lost on it.</summary>
    private const int MostOfAGuest = 256;

    /// <summary>A master who drives a full battle spends about a sixth of this.</summary>
    private static readonly Purse Masters = new(Income: 2_000_000, Size: 2_000_000, Word: 400, Deed: 400);

    /// <summary>A guest spends about a fifth of his income, and half the purse when he enters a full battle and asks who is who.</summary>
    private static readonly Purse Guests = new(Income: 100_000, Size: 800_000, Word: 1000, Deed: 5000);

    private readonly Queue<Letter> waiting = [];
    private double money = Guests.Size;
    private int waitingBytes;

    public NetPeer Peer { get; } = peer;

    public string Version { get; } = version;

    public Room? Room { get; set; }

    /// <summary>Its number in the room.</summary>
    public int Number { get; set; }

    public string Name { get; set; } = "";

    /// <summary>When it last sent something.</summary>
    public long LastSeen { get; private set; } = Stopwatch.GetTimestamp();

    /// <summary>It has let too much pile up. It is sent nothing more, and must go: it has missed something.</summary>
    public bool IsBehind { get; private set; }

    /// <param name="guest">The guest whose words these are. He can neither fill up another's line nor leave anything on it.</param>
    public void Send(byte[] packet, Client? guest = null)
    {
        if (IsBehind || (guest is not null && waiting.Count >= MostOfAGuest && waiting.Count(letter => letter.Guest == guest) >= MostOfAGuest))
        {
            return;
        }

        waiting.Enqueue(new Letter(packet, guest));
        waitingBytes += guest is null ? packet.Length + LetterToll : 0;
        IsBehind = waitingBytes > MostWaiting;
    }

    /// <summary>For what is soon out of date and may be lost.</summary>
    public void SendStream(ReadOnlySpan<byte> packet) => Peer.Send(packet, DeliveryMethod.Sequenced);

    /// <summary>Hands on as much as the line takes.</summary>
    public void Post()
    {
        while (waiting.Count > 0 && Peer.GetPacketsCountInReliableQueue(0, ordered: true) < Window)
        {
            var letter = waiting.Dequeue();
            waitingBytes -= letter.Guest is null ? letter.Packet.Length + LetterToll : 0;
            Peer.Send(letter.Packet, DeliveryMethod.ReliableOrdered);
        }
    }

    /// <summary>Takes back what a guest who has left still had to say.</summary>
    public void Forget(Client guest)
    {
        for (int left = waiting.Count; left > 0; left--)
        {
            var letter = waiting.Dequeue();
            if (letter.Guest != guest)
            {
                waiting.Enqueue(letter);
            }
        }
    }

    /// <summary>Books a packet against its purse, and refuses one that is too big or one too many.</summary>
    public void Charge(byte[] packet)
    {
        var purse = Room?.Master == this ? Masters : Guests;
        double income = Stopwatch.GetElapsedTime(LastSeen).TotalSeconds * purse.Income;
        LastSeen = Stopwatch.GetTimestamp();
        money = Math.Min(money + income, purse.Size) - packet.Length - purse.Toll(packet);
        if (packet.Length > Wire.MostPacketBytes)
        {
            throw PacketReader.Bad("a packet that is too big");
        }

        if (money < 0)
        {
            throw PacketReader.Bad("too much too fast");
        }
    }

    /// <summary>What a client may send: every byte costs 1, and every packet a toll, so that a flood of tiny ones counts too.</summary>
    /// <param name="Income">By the second.</param>
    /// <param name="Deed">The toll for what all must make, undo or keep in mind, and not only hear.</param>
    private sealed record Purse(int Income, int Size, int Word, int Deed)
    {
        private const int Stream = 200;

        public int Toll(byte[] packet) => packet is [var kind, ..] ? (Message)kind switch
        {
            Message.Streams => Stream,
            Message.Call => Word,
            _ => Deed,
        } : Word;
    }

    private readonly record struct Letter(byte[] Packet, Client? Guest);
}
