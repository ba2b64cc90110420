using Oathfield.Scenes;
using static Oathfield.Tests.LiveCampaign;
using static Oathfield.Tests.QuietMap;

namespace Oathfield.Tests;

public sealed class ContactTests : IDisposable
{
    private const int Castle = sc_info.CastleLevel, Village = sc_info.VillageLevel, Nobody = -1, Own = 0;
    private const int Germany = (int)EnumClanName.Germany;
    private const int Ram = 84, RoofedRam = 85, FireStones = 87, Catapult = 91;

    private readonly QuietMap map = new();

    public void Dispose() => map.Dispose();

    [Fact]
    public void WhatAwaitsThePlayerAtAPlaceDependsOnWhoHoldsAndWhoPressesIt()
    {
        const EnumBuildStatus Calm = EnumBuildStatus.Normal, Besieged = EnumBuildStatus.Siege, Open = EnumBuildStatus.Attack;
        SetWar(Own, Germany);
        Info.GetInventory(EnumInventoryType.SiegeEngines).Add(new ClassInventoryItem { index = Ram });
        (int Holder, int Kind, EnumBuildStatus Status, int Presser, bool Storm, string Answer)[] cases =
        [
            (England, Castle, Calm, Nobody, false, "ask 29 to 8"),
            (England, Castle, Besieged, Own, false, "ask 29 to 8"),
            (England, Castle, Besieged, France, false, "ask 30 to 8"),
            (England, Castle, Open, France, false, "fight"),
            (England, Castle, Besieged, Germany, false, "tell 31"),
            (England, Castle, Open, Germany, false, "tell 31"),
            (England, Village, Calm, Germany, true, "tell 31"),
            (England, Village, Calm, France, true, "fight"),
            (England, Village, Calm, Nobody, false, "fight"),
            (France, Castle, Open, England, true, "attack_town"),
            (France, Castle, Open, Poland, true, "tell 35"),
            (France, Castle, Calm, Nobody, false, "menu_town"),
            (France, Castle, Open, England, false, "menu_town"),
            (France, Castle, Besieged, England, false, "ask 36 to 9"),
            (France, Castle, Besieged, Poland, false, "tell 34"),
        ];
        foreach (var one in cases)
        {
            Assert.Equal(one, one with { Answer = Arrive(Place(one.Holder, one.Kind), one.Status, one.Presser, one.Storm) });
        }

        var fief = Place(France);
        fief.player_controll = true;
        Assert.Equal("menu_town", Arrive(fief, Besieged, Poland, storm: false));
        Assert.Equal("attack_town", Arrive(fief, Open, Poland, storm: true));
        Assert.Equal(Poland, Windows.global_unit_1.global_unit.clan);

        Info.GetInventory(EnumInventoryType.SiegeEngines).Clear();
        Arrive(Place(England), Calm, Nobody, storm: false);
        Assert.StartsWith("To siege you must have any of these items: ", Windows.text_info);
    }

    [Fact]
    public void AnArmyIsTalkedToUnlessThePlayerComesReadyToFightAnEnemy()
    {
        foreach (var (clan, ready, window) in ((int, bool, EnumGWN)[])
            [(England, false, EnumGWN.dialog), (England, true, EnumGWN.fight), (France, true, EnumGWN.dialog)])
        {
            Game.HitUnit(Player, map.Lord(clan, Player, 100), ready);
            Assert.Equal((window, true), (Open, Windows.player_hit_unit));
            Windows.Close();
        }

        var pursuer = map.Lord(England, Player, 20);
        pursuer.script_move!.Go(Player, false);
        map.Until(() => Open == EnumGWN.dialog, seconds: 10);
        Assert.Equal((pursuer, false), (Windows.global_unit_1, Windows.player_hit_unit));
    }

    [Fact]
    public void ArmiesWithinReachTakeSidesAndBringTheirEngines()
    {
        Player.script_move!.JumpTo(map.Wilds);
        var (enemy, theirFriend) = (map.Lord(England, Player, 3), map.Lord(England, Player, -20));
        var ally = map.Lord(France, enemy, 22);
        map.Lord(France, enemy, 26);
        map.Lord(Germany, enemy, 5);
        map.Lord(Poland, enemy, 5).script_move!.LieLow();
        ally.inventory = [new() { index = Catapult }];
        foreach (int engine in (int[])[RoofedRam, RoofedRam, FireStones, Catapult])
        {
            Info.AddInventory(EnumInventoryType.SiegeEngines, new ClassInventoryItem { index = engine, health = 100 });
        }

        Player.HitUnit(enemy);

        var battle = Game.script_fight;
        Assert.Equal([Player.global_unit, ally.global_unit], battle.FU_0);
        Assert.Equal([enemy.global_unit, theirFriend.global_unit], battle.FU_1);
        Assert.Equal((0, 2, 5), (battle.team_set[0].siege_ram.Count, battle.team_set[0].siege_ram2.Count, battle.team_set[0].fire_stone));
        Assert.Equal((2, 1), (battle.siege_weapon_0.Count, battle.siege_weapon_player.Count));
        Assert.Equal((EnumScene.BattleField, 1, -1), (Windows.scene, battle.team, battle.forest));
    }

    [Fact]
    public void ThePlayerWhoWaitsInACastleDefendsItWithItsGuests()
    {
        var castle = Place(France);
        var (guest, stranger, attacker) = (map.Lord(Poland, castle), map.Lord(Germany, castle), map.Lord(England, castle));
        guest.HitUnit(castle);
        stranger.HitUnit(castle);
        Player.script_move!.JumpTo(castle.Entity.Position);
        Player.script_move.Hide(true, castle);
        castle.script_build!.SiegeAttack();
        attacker.HitUnit(castle);
        Assert.Equal((EnumGWN.attack_town, attacker), (Open, Windows.global_unit_1));
        Assert.Equal([castle, guest], castle.fight!.units2);

        Game.HitUnit(Player, attacker, ready_to_fight: true);
        var battle = Game.script_fight;
        Assert.Equal([Player, castle, guest], Windows.unit_all_0);
        Assert.Equal((EnumGWN.fight, 0, France, castle.script_build), (Open, battle.team, battle.clan, Windows.siege_build));
        Assert.Equal((Info.levels[castle.script_build.build.level].scene, EnumScene.BattleField), (Windows.scene, battle.scene_type));
    }

    [Fact]
    public void LordsEnterJoinOrFightButNeverStormWallsThatAreShut()
    {
        var castle = Place(France);
        var (attacker, second) = (map.Lord(England, castle), map.Lord(England, castle));
        var (relief, stranger) = (map.Lord(France, castle), map.Lord(Germany, castle));
        castle.script_build!.Siege(attacker);
        attacker.HitUnit(castle);
        stranger.HitUnit(relief);
        Assert.DoesNotContain(Game.unit, piece => piece.fight.Alive());

        castle.script_build.SiegeAttack();
        foreach (var lord in (sc_global_unit[])[attacker, second, relief, stranger])
        {
            lord.HitUnit(castle);
        }

        Assert.Equal([attacker, second], castle.fight!.units1);
        Assert.Equal([castle, relief], castle.fight.units2);
        Assert.Equal([relief, stranger], castle.friend);
        Assert.Equal((true, 3), (stranger.hide, stranger.power_index));
    }

    [Fact]
    public void TheBattleTakesItsGroundFromTheMapAndItsForestFromATown()
    {
        var (battle, town) = (Game.script_fight, Place(France, sc_info.TownLevel));
        var patch = new Entity("Patch") { Layer = Layers.Zones, Tag = "ls_m_s", Position = town.Entity.Position };
        patch.Add(new BoxCollider { Size = new Vector3(100, 1, 100) });
        town.script_build!.build.forest = 4;
        Player.script_move!.JumpTo(town.Entity.Position + Vector3.UnitX * 5);
        map.Stage.Tick();
        Player.HitUnit(town);
        Game.SetLandscapePlayer();
        Assert.Equal((7, 4, 2, 7), (battle.landscape, battle.forest, battle.fon_castle, Game.GetLandscape()));

        (patch.Tag, battle.forest) = ("ls_g2", -1);
        Game.SetLandscapeBuild();
        Assert.Equal((9, 0), (battle.landscape, Game.GetLandscape()));
        Assert.InRange(battle.forest, 0, 2);

        Player.script_move.JumpTo(Sea);
        Game.SetLandscape(Sea);
        Assert.Equal((9, 12, EnumScene.BattleSea), (battle.landscape, Game.GetLandscape(), (EnumScene)Game.GetLandscapeBattleScene()));
    }

    private string Arrive(sc_global_unit place, EnumBuildStatus status, int presser, bool storm)
    {
        var by = presser is Nobody or Own ? Player : map.Lord(presser, place);
        var town = place.script_build!;
        (town.status, town.siege.clan, town.siege.unit) = (status, by.global_unit.clan, by.index);
        if (storm)
        {
            Game.CreateGlobalFight(by, place);
        }

        Windows.help_index = 0;
        Player.HitUnit(place);
        string answer = Open switch
        {
            _ when Windows.help_index > 0 => $"ask {Windows.help_index} to {Windows.apply_index}",
            EnumGWN.text_info => $"tell {Enumerable.Range(0, 40).FirstOrDefault(row => Game.language.gwn_help[row] == Windows.text_info)}",
            _ => $"{Open}",
        };
        Windows.Close();
        if (storm)
        {
            place.fight!.End();
        }

        if (!by.player)
        {
            map.Dismiss(by);
        }

        return answer;
    }
}
