using Oathfield.Scenes;
using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class OlderEngineTests : IDisposable
{
    private readonly SmallBattle battle = new(EnumGameMod.CustomBattle, scene: OlderYardScene.SceneName);

    public void Dispose() => battle.Dispose();

    [Fact]
    public void EveryOlderEngineDoesItsWork()
    {
        var ram = Named<sc_siege_new>("earlier-ram");
        (var ship, var tower) = (Named<sc_ship>("ship"), Named<sc_siege_tower_old>("tower"));
        (var crusher, var wheeled) =
            (Named<sc_wall_crusher2>("crusher"), Named<sc_well_crusher>("wheeled-crusher"));
        var gate = battle.Game.game_setting.gate!;

        battle.PlayUntil(() => ship.open_platform, 20);
        Assert.True(battle.Fight.can_attack && !ship.script_siege.Enabled);
        battle.PlayUntil(() => wheeled.sound, 20);
        battle.PlayUntil(() => gate.death && crusher.gate_script.death && tower.open_platform, 60);
        Assert.Equal(tower.target_point[^1].Position, tower.Entity.Position);
        battle.PlayUntil(() => !crusher.rotate && wheeled.distance >= 20 && !ram.controll_man.Alive(), 40);
        Assert.Equal((false, 0), (ram.activate, ram.mans_throttle));
    }

    [Theory]
    [InlineData("earlier-catapult")]
    [InlineData("catapult")]
    [InlineData("stone-tower")]
    public void AThrowerAloneKillsMenWithItsStones(string thrower)
    {
        foreach (string other in new[] { "earlier-catapult", "catapult", "stone-tower" }.Except([thrower]))
        {
            Named<Component>(other).Entity.Active = false;
        }

        battle.Play(1);
        int men = battle.Game.team[1].man.Count;
        battle.PlayUntil(() => battle.Game.team[1].man.Count <= men - 2, 60);
    }

    [Fact]
    public void AnIdleBotTakesTheFallenDriversPlace()
    {
        var catapult = Named<sc_siege_new>("earlier-catapult");
        battle.Play(1);
        sc_game.KillOutright(catapult.place[0].man!);
        battle.Game.team_controll[0].man_points.Clear();
        var spare = new Recruit(EnumWeaponLocalType.sword) { Bot = true }.Enlist(0, new Vector3(-4, 0, -51), 0);
        spare.script_bot!.Enabled = false;
        battle.PlayUntil(() => catapult.controll_man == spare, 20);
        battle.PlayUntil(() => Vector3.Distance(spare.Entity.Position, catapult.place[0].point.Position) < 0.1f, 3);
    }

    [Fact]
    public void GatesAndPropsFallToTheScenesBlowsAndWrecksRestart()
    {
        (var hinged, var oldest) = (Named<sc_gate_new>("earlier-gate"), Named<sc_gate_old>("gate"));
        (var ship, var catapult) = (Named<sc_ship>("ship"), Named<sc_siege_new>("earlier-catapult"));
        Direct("strike");
        Assert.Equal((500, 500, false), (hinged.health, oldest.health, battle.Fight.can_attack));
        Direct("strike");
        Assert.Equal((0, false, true), (hinged.health, oldest.Alive(), battle.Fight.can_attack));
        Direct("strike");
        Direct("strike");
        Assert.Equal(2, Entity.FindComponent<sc_object_score>()!.score);

        var driver = catapult.place[0].man!;
        Direct("wreck");
        Assert.Equal((true, true, false), (catapult.death, ship.script_siege.death, driver.Served.Alive()));
        Direct("restart");
        Assert.Equal((true, 5000), (ship.Entity.Active, ship.script_siege.health));
        Assert.Equal(12 + 12, battle.Game.team_controll[0].man_points.Count);
    }

    private static T Named<T>(string template)
        where T : class => Entity.FindByName("siege/older/" + template)!.Get<T>()!;

    private void Direct(string word)
    {
        Assert.True(Commands.Run(["older-yard", word]));
        battle.Play(0.3f);
    }
}
