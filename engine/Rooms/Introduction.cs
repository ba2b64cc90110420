using LiteNetLib;
using LiteNetLib.Utils;

namespace Oathfield.Engine.Rooms;

/// <summary>
/// A service turns everybody away at first, with a few bytes that he has to repeat behind his version: whoever writes another's address
/// on his request does not hear them.
/// </summary>
internal static class Introduction
{
    private const int MostBytes = 32;

    /// <summary>What is to be said at the second knock; null if the first was not turned away for that.</summary>
    public static NetDataWriter? Words(DisconnectInfo end, string version)
    {
        if (end is not { Reason: DisconnectReason.ConnectionRejected, AdditionalData.AvailableBytes: > 0 and <= MostBytes })
        {
            return null;
        }

        var words = new NetDataWriter();
        words.Put(version);
        words.Put(end.AdditionalData.GetRemainingBytes());
        return words;
    }
}
