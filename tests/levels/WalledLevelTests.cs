using Oathfield.Scenes;
using Oathfield.Tools;
using static EnumClanName;
using static Oathfield.Tests.SmallBattle;

namespace Oathfield.Tests;

public sealed class WalledLevelTests
{
    [Theory]
    [InlineData("Castle")]
    [InlineData("Town")]
    public void TheHoldersReachEveryPostAndTheBesiegersNoneWhileTheGateStands(string scene)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: scene);
        var level = battle.Game.game_setting;
        Vector3[] musters = [.. level.spawn_points[0].points.Select(point => point.Entity.Position)];
        foreach (int side in (int[])[0, 1])
        {
            var area = level.spawn_area[side];
            Assert.All(area.archer_points.Concat(area.swordsman_points),
                post => Assert.True(Leads(musters[side], post.position), $"{post.position}"));
        }

        // A tower covers the middle of its slot: what must be reached is the place where a man works it.
        Assert.All(level.siege_defence, slot => Assert.True(Leads(musters[0],
            slot.siege.Alive() ? slot.siege.place[0].point.Position : slot.type[0].point.Position)));
        Assert.False(Leads(musters[1], musters[0]));
        level.gate!.Open();
        Assert.True(Leads(musters[1], musters[0]));
    }

    [Theory]
    [InlineData("Castle", 1, 1)]
    [InlineData("Town", 0, 2)]
    public void ACampaignSiegeIsFoughtOutInTheLookOfItsLand(string scene, int holders, int landscape)
    {
        using var battle = new SmallBattle(EnumGameMod.Battle, scene: scene, prepare: () =>
        {
            Prefs.SetInt("fight_scale", 44);
            var handOff = HandOff(holders, Army(France, (2, 40), (5, 20)), Army(England, (1, 6), (5, 6)));
            DirectStart.SeedPreferences();
            (handOff.landscape, handOff.gate, handOff.gate_weapon, handOff.tower) = (landscape, 2, 1, [1, 0, 0, 0]);
            handOff.team_set[1 - holders].siege_ram.Add(Functions.AddInvetoryItem(84, -1, -1));
            handOff.team_set[1 - holders].siege_tower.Add(Functions.AddInvetoryItem(86, -1, -1));
        });

        var outcome = SiegeTrial.Watch(battle.Stage, seconds: 400);

        Assert.True(outcome is { Taken: true, GateFell: > 0, TowerLanded: > 0, Heap: < 6 }, $"{outcome}");
        Assert.Equal(landscape, SceneObjects.Find<sc_ls_castle>("Ground")!.landscape_index);
    }

    [Fact]
    public void WithoutEnginesAFewHewAtTheGateAndTheRestWait()
    {
        using var battle = new SmallBattle(EnumGameMod.Battle, scene: "Castle",
            prepare: () => HandOff(1, Army(France, (2, 30)), Army(England, (1, 2))).gate = 1);

        var outcome = SiegeTrial.Watch(battle.Stage, seconds: 170);

        Assert.True(outcome is { Taken: true, GateFell: > 0, Heap: > 0 and < 5 }, $"{outcome}");
    }

    [Fact]
    public void ThePosternsStandOpenInTeamModes()
    {
        using var battle = new SmallBattle(EnumGameMod.CaptureFlag, scene: "Castle");
        var path = new WayPath();
        Ways.FindPath(new Vector3(36, 0, 36), new Vector3(54, 0, 32), path);
        Assert.True(path.IsComplete && path.Corners.ToArray().All(corner => corner.Z > 20));
    }

    [Fact]
    public void TheWallsEnginesChangeHandsWithTheWalls()
    {
        using var battle = new SmallBattle(EnumGameMod.BattleOfNations, scene: "Castle");
        var game = battle.Game;
        foreach (int holders in (int[])[0, 1])
        {
            Assert.True(battle.Stage.TickUntil(() => game.team[holders].spawn_area_index == 0 && game.siege.Count > 0, seconds: 90));
            Assert.All(game.game_setting.siege_defence.Where(slot => slot.siege_index > 0),
                slot => Assert.Equal(holders, slot.siege!.team));
            game.team[0].score = 0;
        }
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void TheWeatherIsOfTheKindChosenInTheMenu(int choice, bool isClear)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: "Town", prepare: () => Prefs.SetInt("weather", choice));
        foreach (int landscape in (int[])[1, 2, 3, 4, 5])
        {
            battle.Game.level_info.landscape = landscape;
            battle.Stage.Tick(2);
            Assert.Equal(isClear, battle.Game.script_weather!.weather == sc_weather_new.EnumWeather.sunny);
        }
    }

    [Fact]
    public void ReinforcementsKeepClearOfCatapultsThatHaveHaltedOnTheirGround()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: "Castle", prepare: () => Prefs.SetInt("tactic_team", 1));
        var muster = battle.Game.game_setting.spawn_points[0].points[1].Entity.Position;
        battle.Game.CreateSiege(92, muster, Vector3.Zero);
        SiegeTrial.Muster(attackers: 30, holders: 1);
        Assert.True(battle.Stage.TickUntil(() => sc_fight.instance.fight_ready, seconds: 5));
        Assert.All(battle.Game.team[0].man, man => Assert.True(Vector3.Distance(man.Entity.Position, muster) > 3));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoDiesAtTheParapetLiesBehindIt(bool baked)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: "Castle");
        var walls = LayerMask.Of(Layers.Buildings);
        var men = new List<sc_man>();
        foreach (var post in battle.Game.game_setting.spawn_area.SelectMany(area => area.archer_points.Concat(area.swordsman_points)))
        {
            var outwards = Quaternion.FromEuler(0, post.rotation.Y, 0) * Vector3.Forward;
            if (post.position.Y > 6 && Physics.Raycast(post.position + Vector3.Up * 0.4f, outwards, out var parapet, 3, walls))
            {
                var place = parapet.Point.WithY(post.position.Y) - outwards * 0.45f;
                men.Add(new Recruit(EnumWeaponLocalType.sword) { Baked = baked }.Enlist(0, place, post.rotation.Y));
            }
        }

        battle.Play(0.5f);
        Assert.True(men.Count > 20);
        foreach ((int number, var man) in men.Index())
        {
            man.hit_type = number % 2;
            man.hit_direction = new Vector2(number / 2 % 3 - 1, number / 6 % 5);
            man.Death();
        }

        battle.Play(3);
        Assert.All(men.SelectMany(man => (Entity[])[man.head, man.hand_l, man.hand_r]), limb => Assert.True(
            Physics.Raycast(limb.Position + Vector3.Up * 0.2f, Vector3.Down, out var floor, 1.2f, walls) && floor.Normal.Y > 0.9f,
            $"{limb.Name} at {limb.Position}"));
    }

    private static bool Leads(Vector3 from, Vector3 to)
    {
        var path = new WayPath();
        return Ways.FindPath(from, to, path) && path.IsComplete && Vector3.Distance(path.Corners[^1], to) < 0.8f;
    }

    private static sc_fight_info HandOff(int holders, ClassGlobalMapUnit besiegers, ClassGlobalMapUnit garrison)
    {
        var handOff = StateObjects.FightInfo().Get<sc_fight_info>()!;
        (var own, var enemy) = holders == 0 ? (garrison, besiegers) : (besiegers, garrison);
        (handOff.FU_0, handOff.FU_1, handOff.global_map_player, handOff.team_set) = ([own], [enemy], own, [new(), new()]);
        handOff.team = holders;
        handOff.Entity.SurvivesLoads = true;
        return handOff;
    }
}
