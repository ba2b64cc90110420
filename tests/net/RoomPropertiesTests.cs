/*
 * Checks that a room's settings survive being written to a property table and read back, and that
 * one bad value makes TryRead refuse the table.
 */
namespace Oathfield.Tests;

public sealed class RoomPropertiesTests
{
    private static readonly RoomProperties Room =
        new() { Mode = EnumGameMod.Bomb, Bots = 8, Horses = 2, Catapults = 3, Aim = false, Clans = [3, 4, 0] };

    [Fact]
    public void ARoomIsReadAsWrittenAndNeverShowsItsPassword()
    {
        var options = Room.ToOptions(100, "oak");

        Assert.Equal((64, "2|3|True|False|0|0"), (options.MaxPlayers, options.Properties["i"]));
        Assert.DoesNotContain(options.Properties.Values, value => $"{value}".Contains("oak"));
        Assert.True(RoomProperties.TryRead(options.Properties, out var read));
        // Clans is taken over from the result, so this equality covers the other members only; the
        // clans are tested through Fits below.
        Assert.Equal(Room with { Locked = true, Clans = read.Clans }, read);
        // The clans are 3, 4 and 0: a count of 4 is too small for number 4, while 5 fits it.
        Assert.Equal((true, false), (read.Fits(clans: 5), read.Fits(clans: 4)));
    }

    /// <summary>
    /// A null stands for a missing key, and "4" for a number sent as text.
    /// </summary>
    [Theory]
    [InlineData("gm", 1)]
    [InlineData("gm", 13)]
    [InlineData("l", -1)]
    [InlineData("v", 1)]
    [InlineData("b", 100_000)]
    [InlineData("c1", "4")]
    [InlineData("c2", null)]
    [InlineData("i", "2|2")]
    [InlineData("i", "-2|2|True|True")]
    [InlineData("i", "2|99999999999|True|True")]
    public void AStrangersRoomWithOneBadValueIsRefused(string key, object? value)
    {
        var table = Room.ToTable();
        table.Remove(key);
        if (value is not null)
        {
            table[key] = value;
        }

        Assert.False(RoomProperties.TryRead(table, out _));
    }
}
