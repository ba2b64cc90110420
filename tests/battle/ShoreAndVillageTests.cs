using static EnumClanName;
using static Oathfield.Tests.SmallBattle;

namespace Oathfield.Tests;

public sealed class ShoreAndVillageTests
{
    private const int Swordsmen = 1;
    private const int Onager = 91;
    private const float Waterline = 54;

    [Fact]
    public void TwoCrewsBoardEachOtherAndNobodyIsLostOverboard()
    {
        using var battle = CampaignBattle(EnumScene.BattleSea, own: 14, enemies: 8);
        WaitUntilAlongside(battle);

        var overboard = battle.Game.team[1].man[0];
        overboard.SetPosition(new Vector3(-20, -3, 0), false);
        battle.Play(1);
        Assert.Equal(2, overboard.Entity.Position.Y, 0.5f);

        // The fleet that holds the place lies at -x, and here that is the enemy's.
        bool boarded = false;
        battle.PlayUntil(() =>
        {
            boarded |= battle.Game.man.Exists(man => man != overboard && man.Entity.Position.X * (man.team == 0 ? -1 : 1) > 2.5f);
            Assert.DoesNotContain(battle.Game.man, man => !man.death && man.Entity.Position.Y < 1.5f);
            return battle.Fight.restart;
        }, 150);
        Assert.True(boarded);
    }

    [Fact]
    public void EnemiesWhoSeeEachOtherAcrossTheWaterTakeAGangway()
    {
        using var battle = CampaignBattle(EnumScene.BattleSea, own: 1, enemies: 1);
        WaitUntilAlongside(battle);
        (var own, var enemy) = (battle.Game.team[0].man[0], battle.Game.team[1].man[0]);
        own.SetPosition(new Vector3(2.8f, 2, 3), false);
        enemy.SetPosition(new Vector3(-2.8f, 2, 3), false);
        own.script_bot!.SetEnemy(enemy);
        enemy.script_bot!.SetEnemy(own);
        battle.PlayUntil(() => Vector3.Distance(own.Entity.Position, enemy.Entity.Position) < 2.5f, 8);
    }

    [Fact]
    public void ArmiesFindEachOtherThroughTheVillage()
    {
        using var battle = CampaignBattle(EnumScene.Village, own: 12, enemies: 6);
        battle.PlayUntil(() => battle.Fight.restart, 180);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void TheVillagesDefendersLieInAmbushWhenAskedToAndBringTheirCatapults(int asked, bool hidden)
    {
        using var battle = new SmallBattle(EnumGameMod.Battle, scene: nameof(EnumScene.Village), prepare: () =>
        {
            Prefs.SetInt("ambush", asked);
            Prefs.SetInt("catapults_active", 1);
            var handOff = FieldBattleTests.HandOff(Army(France, (Swordsmen, 20)), Army(England, (Swordsmen, 20)));
            handOff.team = 0;
            handOff.siege_weapon_0.Add(Functions.AddInvetoryItem(Onager, -1, -1));
        });
        battle.Play(2);
        var ambush = battle.Game.man.FindAll(man => man.target_point is { ambush: true });
        Assert.Equal((hidden, 1), (ambush.Count > 4, battle.Game.siege.Count));
        Assert.All(ambush, man =>
            Assert.True(man.team == 0 && Vector3.Distance(man.Entity.Position, man.target_point!.position) < 0.5f));
        battle.PlayUntil(() => battle.Fight.restart, 240);
    }

    [Fact]
    public void BesiegersWithoutEnginesLandOnThePortsStrand()
    {
        using var battle = CampaignBattle(EnumScene.Port, own: 40, enemies: 12);
        battle.Play(5);
        var aboard = battle.Game.team[0].man.FindAll(man => man.position_point.Alive());
        Assert.NotEmpty(aboard);

        battle.PlayUntil(() => aboard.Count(man => man.Alive() && man.Entity.Position.Z < Waterline - 2) > aboard.Count / 2, 100);
        battle.PlayUntil(() => battle.Fight.restart, 240);
        Assert.True(battle.Fight.winner);
    }

    private static void WaitUntilAlongside(SmallBattle battle)
    {
        battle.Play(1);
        battle.PlayUntil(() => battle.Game.game_setting.team[0].ships[0].ship!.connected, 30);
        battle.Play(2);
    }

    /// <summary>Side 0 attacks.</summary>
    private static SmallBattle CampaignBattle(EnumScene scene, int own, int enemies) => new(EnumGameMod.Battle, scene: $"{scene}",
        prepare: () => FieldBattleTests.HandOff(Army(France, (Swordsmen, own)), Army(England, (Swordsmen, enemies))));
}
