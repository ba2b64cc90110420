using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class FortressTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void ACampaignCastleHasTheTowersAndTheGateThatWereBought(int gateLevel)
    {
        using var battle = new SmallBattle(EnumGameMod.Battle, scene: SiegeYardScene.SceneName, prepare: () =>
        {
            var handOff = StateObjects.FightInfo().Get<sc_fight_info>()!;
            var own = SiegeYardScene.Army(EnumClanName.France, 10);
            (handOff.FU_0, handOff.FU_1, handOff.global_map_player) = ([own], [SiegeYardScene.Army(EnumClanName.England, 10)], own);
            (handOff.team, handOff.team_set, handOff.tower, handOff.gate) = (1, [new(), new()], [5, 0], gateLevel);
            handOff.Entity.SurvivesLoads = true;
        });
        battle.Play(1);

        var tower = Assert.Single(battle.Game.siege);
        var gate = battle.Game.game_setting.gate!;
        Assert.Equal((WallEngines.RoofedTower, 1), (tower.Entity.Name, tower.team));
        Assert.Equal((gateLevel * 2000, 1), (gate.health_max, gate.team));
        Assert.True(gate.health_mesh!.LocalScale.Finite);
    }

    [Theory]
    [InlineData("Castle", 84)]
    [InlineData("Castle", 85)]
    [InlineData("Town", 84)]
    [InlineData("Town", 85)]
    public void EitherRamOpensEveryGate(string scene, int item)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: scene, prepare: () => Prefs.SetInt("tactic_team", 1));
        battle.Play(0.2f);
        battle.Game.siege.ToList().ForEach(engine => engine.Entity.DestroyNow());
        (battle.Fight.default_ram, battle.Game.towers_active, battle.Game.game_setting.oil_pot.activate) = (item, false, false);
        battle.Fight.CreateSiegeWeapons(false);
        var behind = battle.Game.game_setting.ram.point[0].Position + Vector3.Back * 8;
        for (int man = 0; man < 4; man++)
        {
            new Recruit(EnumWeaponLocalType.sword) { Bot = true }.Enlist(0, behind + Vector3.Right * man, 0);
        }

        var gate = battle.Game.game_setting.gate!;
        battle.PlayUntil(() => gate.death, 150);
    }
}
