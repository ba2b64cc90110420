using System.Diagnostics;
using LiteNetLib;
using Oathfield.Engine.Rooms;

namespace Oathfield.Rooms;

/// <summary>One connection, as the service knows it: who it is, and what it may say.</summary>
/// <param name="entryOf">What the lobby shows of a room.</param>
internal sealed partial class Client(NetPeer peer, string version, Func<(string Version, string Name), byte[]> entryOf)
{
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

    /// <summary>What he may have all others do besides. A rider or a crew spends little of it.</summary>
    private readonly Purse deeds = new(income: 100_000, size: 800_000);

    /// <summary>What he may make for himself: a soldier now and then.</summary>
    private readonly Purse births = new(income: 1, size: 20);

    /// <summary>What it may say however much others of its address do. A guest spends a quarter of the income.</summary>
    private readonly Purse share = new(income: 50_000, size: 200_000);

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

    /// <summary>Whether a packet is within what it and its company may say.</summary>
    /// <param name="company">What it and all others of its address may say on top of their shares.</param>
    public bool CanPay(byte[] packet, Purse company) => share.Pay(packet.Length + PacketToll) || company.Pay(packet.Length + PacketToll);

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

    public bool MayMake() => births.Pay(1);
}
