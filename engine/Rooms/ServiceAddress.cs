using System.Net;
using System.Net.Sockets;

namespace Oathfield.Engine.Rooms;

/// <summary>Where a room service is looked for: "host" or "host:port", as a player typed it.</summary>
internal readonly record struct ServiceAddress(string Host, int Port)
{
    public const string ThisMachine = "localhost";

    public bool IsThisMachine => Literal is { } address && IPAddress.IsLoopback(address);

    /// <summary>Null if it is a name, which has to be looked up.</summary>
    public IPAddress? Literal => Host == ThisMachine ? IPAddress.Loopback
        : Host.Count(letter => letter == '.') == 3 && IPAddress.TryParse(Host, out var address) ? address
        : null;

    /// <summary>Null if the text is no address.</summary>
    public static ServiceAddress? Parse(string text) => text.ToLowerInvariant().Split(':') switch
    {
        [var host] when IsHost(host) => new(host, Wire.DefaultPort),
        [var host, var port] when IsHost(host) && ushort.TryParse(port, out ushort number) && number > 0 => new(host, number),
        _ => null,
    };

    /// <summary>A name may take seconds to look up, so that happens on another thread. Null if there is no such machine.</summary>
    public Task<IPEndPoint?> Find() => Literal is { } address ? Task.FromResult<IPEndPoint?>(new(address, Port)) : Task.Run(LookUp);

    /// <summary>A bare number is none, though it could be read as an address: it is a port without its host.</summary>
    private static bool IsHost(string host) => Uri.CheckHostName(host) != UriHostNameType.Unknown && !host.All(char.IsAsciiDigit);

    private async Task<IPEndPoint?> LookUp()
    {
        try
        {
            return await Dns.GetHostAddressesAsync(Host, AddressFamily.InterNetwork) is [var first, ..] ? new(first, Port) : null;
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            return null;
        }
    }
}
