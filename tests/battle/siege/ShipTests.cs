using Drel;

namespace Oathfield.Tests;

public sealed class ShipTests
{
    [Theory]
    [InlineData(110, 1)]
    [InlineData(111, 2)]
    [InlineData(400, 3)]
    public void EachStartedShiploadGetsAShipThatMeetsItsNeighbours(int soldiers, int ships)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: nameof(EnumScene.BattleSea));
        (battle.Fight.unit_0_scale, battle.Fight.unit_1_scale) = (20, soldiers);
        battle.Game.CreateShips();
        battle.Play(20);

        // Only the two outermost sides have nobody to meet.
        List<sc_siege_move> afloat =
            [.. battle.Game.game_setting.team.SelectMany(fleet => fleet.ships).Select(slot => slot.ship).OfType<sc_siege_move>()];
        Assert.Equal((ships * 2, ships * 4 - 2), (afloat.Count, afloat.Sum(ship => ship.platforms.Count(way => way.open))));
    }

    [Fact]
    public void AShipDoesNotCircleAPointThatItCannotTurnInto()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: nameof(EnumScene.BattleSea));
        var ship = new Entity("Slow ship").Add<sc_siege_ship>();
        ship.SetPath([new Entity("Aside") { Position = new Vector3(20, 0, 10) }]);
        battle.PlayUntil(() => ship.connected, 60);
    }
}
