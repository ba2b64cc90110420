/*
 * Checks which listening addresses ServiceAddress.Parse accepts, with 27415 as the port when none
 * is given.
 */
using Oathfield.Engine.Rooms;

namespace Oathfield.Tests;

public class ServiceAddressTests
{
    [Theory]
    [InlineData("0.0.0.0", "0.0.0.0", 27415)]
    [InlineData("localhost:5000", "127.0.0.1", 5000)]
    [InlineData("27415", null, 0)]
    [InlineData("::1", null, 0)]
    [InlineData("[::]:27415", null, 0)]
    public void AServiceListensAtAnIPv4Address(string text, string? address, int port)
    {
        var place = ServiceAddress.Parse(text);

        // A refused text gives a null place, which this turns into (null, 0).
        Assert.Equal((address, port), (place?.Literal?.ToString(), place?.Port ?? 0));
    }
}
