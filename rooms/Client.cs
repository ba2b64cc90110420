using System.Diagnostics;
using LiteNetLib;
using Oathfield.Engine.Rooms;

namespace Oathfield.Rooms;

/// <summary>One connection, as the service knows it: what it may send, and what waits to be sent to it.</summary>
internal sealed class Client(NetPeer peer, string version)
{
    /// <summary>
    /// How many letters the network layer is given at a time. It would keep more, but nothing could be taken back from it.
    /// </summary>
    private const int Window = 64;

    /// <summary>What a waiting letter counts on top of its length.</summary>
    private const int LetterToll = 256;

    /// <summary>The most that may wait for it. Whoever enters a full battle is sent a tenth of this at once.</summary>
    private const int MostWaiting = 1024 * 1024;

    /// <summary>A room comes to three quarters of it if all that it can keep is as long as can be.</summary>
    private const int MostOfARoom = 8 * MostWaiting;

    /// <summary>The most of one guest's words that may wait for it; what he says beyond that is lost on it.</summary>
    private const int MostOfAGuest = 64 * 1024;

    /// <summary>What it costs to send a packet on top of its length, so that a flood of tiny ones counts too.</summary>
    private const int PacketToll = 400;

    /// <summary>What it costs a guest to have all in the room make, undo or keep in mind something, and not only hear it.</summary>
    private const int DeedPrice = 5000;

    /// <summary>What a guest's streams cost, where a master, who drives all the others, pays once.</summary>
    private const int GuestsStreamPrice = 20;

    /// <summary>
    /// Streams beyond this are lost, as they may be anyway. A master who drives a full battle spends about a sixth of it, but a
    /// game that makes up for lost time sends them faster.
    /// </summary>
    private readonly Purse streams = new(income: 2_000_000, size: 2_000_000);

    /// <summary>For all the rest. Whoever overdraws this is not busy but hostile.</summary>
    private readonly Purse all = new(income: 2_000_000, size: 2_000_000);

    /// <summary>
    /// Calls of a guest beyond this are lost, and no more: a stranger's questions may make him answer that often. On his own
    /// account he spends a fifth of the income, and an eighth of the purse when he enters a full battle and asks who is who.
    /// </summary>
    private readonly Purse talk = new(income: 100_000, size: 800_000);

    /// <summary>A guest makes a soldier now and then.</summary>
    private readonly Purse deeds = new(income: 100_000, size: 800_000);

    private readonly Queue<Letter> waiting = [];

    /// <summary>Things of which a letter waits that is not written yet, and whether it will be the first about them.</summary>
    private readonly Dictionary<int, bool> untold = [];

    /// <summary>How much waits of each guest.</summary>
    private readonly Dictionary<Client, int> shares = [];

    /// <summary>How much waits of all the rest.</summary>
    private int waitingBytes;

    public NetPeer Peer { get; } = peer;

    public string Version { get; } = version;

    public Room? Room { get; set; }

    /// <summary>Its number in the room.</summary>
    public int Number { get; set; }

    public string Name { get; set; } = "";

    /// <summary>It has begun to leave its room, and has said how all stands that it drives.</summary>
    public bool TakesLeave { get; set; }

    /// <summary>When it last sent something.</summary>
    public long LastSeen { get; private set; } = Stopwatch.GetTimestamp();

    /// <summary>It has let too much pile up. It is sent nothing more, and must go: it has missed something.</summary>
    public bool IsBehind { get; private set; }

    /// <param name="guest">The guest whose words these are. He can neither fill up another's line nor leave anything on it.</param>
    public void Send(byte[] packet, Client? guest = null)
    {
        if (!IsBehind && (guest is null || shares.GetValueOrDefault(guest) < MostOfAGuest))
        {
            waiting.Enqueue(new Letter(packet, guest, Thing: 0));
            Book(guest, packet.Length + LetterToll);
            IsBehind = waitingBytes > MostWaiting;
        }
    }

    /// <summary>
    /// Sends what it must know of a room that it enters, or in which another becomes master. However much others have there, it is not
    /// thrown out for that.
    /// </summary>
    public void Inform(byte[] packet)
    {
        waiting.Enqueue(new Letter(packet, Guest: this, Thing: 0));
        Book(this, packet.Length + LetterToll);
        IsBehind |= shares[this] > MostOfARoom;
    }

    /// <summary>
    /// Tells how a thing stands: now, or when the line takes it. Until then it may change as often as guests like, and is one letter.
    /// </summary>
    /// <param name="now">What is to be told if it is to be told now.</param>
    public void TellOf(int thing, bool isNew, bool isGone, IEnumerable<byte[]>? now)
    {
        if (untold.TryGetValue(thing, out bool isUnknown))
        {
            // What it has never heard of need not end either.
            if (isGone && isUnknown)
            {
                untold.Remove(thing);
                TakeBack(letter => letter.Thing == thing);
            }
        }
        else if (now is null)
        {
            untold.Add(thing, isNew);
            waiting.Enqueue(new Letter([], Guest: null, thing));
        }
        else
        {
            foreach (byte[] packet in now)
            {
                Send(packet);
            }
        }
    }

    public bool AwaitsNewsOf(int thing) => untold.ContainsKey(thing);

    /// <summary>For what is soon out of date and may be lost.</summary>
    public void SendStream(ReadOnlySpan<byte> packet) => Peer.Send(packet, DeliveryMethod.Sequenced);

    /// <summary>Hands on as much as the line takes.</summary>
    public void Post()
    {
        while (waiting.Count > 0 && Peer.GetPacketsCountInReliableQueue(0, ordered: true) < Window)
        {
            var letter = waiting.Dequeue();
            if (untold.Remove(letter.Thing, out bool isNew))
            {
                foreach (byte[] packet in Room!.NewsOf(letter.Thing, isNew))
                {
                    Peer.Send(packet, DeliveryMethod.ReliableOrdered);
                }

                continue;
            }

            Book(letter.Guest, -letter.Packet.Length - LetterToll);
            Peer.Send(letter.Packet, DeliveryMethod.ReliableOrdered);
        }
    }

    /// <summary>Takes back what a guest who has left still had to say.</summary>
    public void Forget(Client guest)
    {
        TakeBack(letter => letter.Guest == guest);
        shares.Remove(guest);
    }

    /// <summary>Of what still waits, only the last word of an earlier stay is of use to it.</summary>
    public void LeaveRoom()
    {
        Room = null;
        TakeBack(letter => letter.Packet is not [(byte)Message.Leave]);
        untold.Clear();
        shares.Clear();
        waitingBytes = waiting.Sum(letter => letter.Packet.Length + LetterToll);
    }

    /// <summary>Books a packet, and refuses one that is too big or one too many.</summary>
    /// <returns>Whether it is heard.</returns>
    public bool Charge(byte[] packet)
    {
        LastSeen = Stopwatch.GetTimestamp();
        if (packet.Length > Wire.MostPacketBytes)
        {
            throw PacketReader.Bad("a packet that is too big");
        }

        var kind = packet is [var first, ..] ? (Message)first : Message.Call;
        bool isMaster = Room?.Master == this;
        if (kind == Message.Streams)
        {
            return streams.Pay((packet.Length + PacketToll / 2) * (isMaster ? 1 : GuestsStreamPrice));
        }

        bool isTalk = kind == Message.Call;
        if (!all.Pay(packet.Length + PacketToll) || !(isTalk || isMaster || deeds.Pay(DeedPrice)))
        {
            throw PacketReader.Bad("too much too fast");
        }

        return isMaster || !isTalk || talk.Pay(packet.Length + PacketToll * 2);
    }

    private void Book(Client? guest, int price)
    {
        if (guest is null)
        {
            waitingBytes += price;
        }
        else if ((shares[guest] = shares.GetValueOrDefault(guest) + price) == 0)
        {
            shares.Remove(guest);
        }
    }

    private void TakeBack(Predicate<Letter> which)
    {
        for (int left = waiting.Count; left > 0; left--)
        {
            var letter = waiting.Dequeue();
            if (!which(letter))
            {
                waiting.Enqueue(letter);
            }
        }
    }

    /// <param name="income">By the second.</param>
    private sealed class Purse(int income, int size)
    {
        private double money = size;
        private long seen = Stopwatch.GetTimestamp();

        public bool Pay(int price)
        {
            money = Math.Min(money + Stopwatch.GetElapsedTime(seen).TotalSeconds * income, size);
            seen = Stopwatch.GetTimestamp();
            bool paid = money >= price;
            money -= paid ? price : 0;
            return paid;
        }
    }

    /// <param name="Thing">Of which it tells, if it is still to be written.</param>
    private readonly record struct Letter(byte[] Packet, Client? Guest, int Thing);
}
