using Drel;
using Oathfield.Scenes;
using static EnumClanName;
using static Oathfield.Scenes.SiegeYardScene;

namespace Oathfield.Tests;

public sealed class ShipTests
{
    [Fact]
    public void TwoCrewsBoardEachOtherAndNobodyFallsIntoTheSea()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: ShipYardScene.SceneName);
        battle.Fight.SetFightUnits([Army(France, 30)], [Army(England, 30)], 0, 0);
        bool boarded = false;
        battle.PlayUntil(() =>
        {
            Assert.DoesNotContain(battle.Game.man, man => man.Entity.Position.Y < Pond.Y + 1);

            // The besiegers' ship lies east of the middle.
            boarded |= battle.Game.man.Exists(man => (man.Entity.Position.X - Pond.X) * (man.team == 0 ? -1 : 1) > 2);
            return battle.Fight.restart;
        }, 300);
        Assert.True(boarded);
    }

    [Theory]
    [InlineData(110, 1)]
    [InlineData(111, 2)]
    [InlineData(400, 3)]
    public void EachStartedShiploadGetsAShipThatMeetsItsNeighbours(int soldiers, int ships)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: ShipYardScene.SceneName);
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
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: ShipYardScene.SceneName);
        sc_siege_ship ship = new Entity("Slow ship").Add<sc_siege_ship>();
        ship.SetPath([new Entity("Aside") { Position = new Vector3(20, 0, 10) }]);
        battle.PlayUntil(() => ship.connected, 60);
    }
}
