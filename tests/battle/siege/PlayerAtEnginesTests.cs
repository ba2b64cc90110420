using Oathfield.Scenes;
using static Oathfield.Scenes.SiegeYardScene;

namespace Oathfield.Tests;

/// <summary>The engines of the siege yard, worked by keys and mouse.</summary>
public sealed class PlayerAtEnginesTests : IDisposable
{
    private const int Besiegers = 0;
    private const int Holders = 1;

    private readonly SmallBattle battle = new(EnumGameMod.CustomBattle, scene: SceneName);

    public PlayerAtEnginesTests()
    {
        battle.Play(0.2f);
        Game.siege.FindAll(engine => !engine.controlled).ForEach(engine => engine.Entity.DestroyNow());
    }

    private sc_game Game => battle.Game;

    private static sc_camera2 Rig => sc_camera2.instance;

    public void Dispose() => battle.Dispose();

    [Theory]
    [InlineData(Catapults.Light)]
    [InlineData(Catapults.Heavy)]
    public void HeRelievesABotThrowsWhereHeLooksWithTheMarkerOffAndLeavesArmed(string template)
    {
        Drel.sc_settings.instance.game_settings.visual_enemy = false;
        var catapult = Game.CreateSiege(Resources.Need<Template>(template), new Vector3(10, 0, -80), Vector3.Zero)!;
        catapult.other_doing = true;
        Array.ForEach(catapult.place, place =>
            new Recruit(EnumWeaponLocalType.sword) { Bot = true }.Enlist(Besiegers, place.point.Position, 0).UseSiege(catapult));
        var man = Enter(Besiegers, catapult.Entity.Position + Vector3.Right * 2.6f);
        var sword = man.current_weapon;
        Tap(BattleKeys.Use);
        Assert.Equal((man, true), (catapult.controll_man, catapult.full));

        // The field, the gate, and the sky over the wall, which stands for its battlements.
        (Vector3 LookedAt, Vector3 Hit)[] throws =
            [(new(-5, 0, -45), new(-5, 0, -45)), (new(0, 3, -1.8f), new(0, 3, -1.8f)), (new(-35, 30, -2.5f), new(-35, WallTop + 1, -2.5f))];
        foreach ((var lookedAt, var hit) in throws)
        {
            LookAt(lookedAt);
            Assert.InRange(Vector3.Distance(catapult.target_point.Position, hit), 0, 1);
            battle.PlayUntil(() => catapult.LoadedShare == 1, 10);
            catapult.accuracy = 0;
            Tap(BattleKeys.Attack);
            Assert.InRange(Vector3.Distance(battle.NextLanding().Entity.Position, hit), 0, 3);
        }

        Tap(BattleKeys.Use);
        Assert.Equal((false, sword, man), (man.script_siege.Alive(), man.current_weapon, Rig.target_man));
    }

    [Fact]
    public void AHitOnAnEngineOrAGateShowsItsOwnShareWhateverTheDiceMakeOfIt()
    {
        var man = Enter(Besiegers, new Vector3(10, 0, -80));
        var catapult = Game.CreateSiege(Resources.Need<Template>(Catapults.Light), new Vector3(10, 0, -60), Vector3.Zero)!;
        foreach (var mark in (sc_unit[])[catapult, Game.game_setting.gate!])
        {
            mark.health = mark.health_max = 1000;
            mark.Damage(600, Vector3.Zero, 0, man);
            Assert.Equal("60%", Game.script_input!.damage_enemy.element[^1].text);
        }

        // Who is taken out of the battle was not struck.
        sc_game.KillOutright(man);
        Assert.Equal((true, 0), (man.death, Game.script_input!.damage_player.element.Count));
    }

    [Fact]
    public void AnEngineStopsWhenAWindowTakesTheKeysInAnOnlineBattle()
    {
        var catapult = Game.CreateSiege(Resources.Need<Template>(Catapults.Light), new Vector3(10, 0, -80), Vector3.Zero)!;
        Enter(Besiegers, catapult.Entity.Position + Vector3.Right * 2.6f);
        Tap(BattleKeys.Use);
        battle.Stage.Input.Press(Key.W);
        battle.Play(3);
        Assert.InRange(Pace(), 0.5f, 5);

        // Online every window leaves the battle running, as this one does everywhere.
        windows.instance.ActivateWindow(EnumWindow.winner);
        battle.Play(2);
        Assert.Equal(0, Pace(), 0.01f);

        windows.instance.Back();
        battle.Play(2);
        Assert.InRange(Pace(), 0.5f, 5);

        float Pace()
        {
            var start = catapult.Entity.Position;
            battle.Play(1);
            return Vector3.Distance(start, catapult.Entity.Position);
        }
    }

    [Fact]
    public void ACatapultThatHasThrownItsLastStoneStaysEmptyAndSaysSo()
    {
        var catapult = Game.CreateSiege(Resources.Need<Template>(Catapults.Light), new Vector3(10, 0, -80), Vector3.Zero)!;
        catapult.projectile_count = 1;
        var man = Enter(Besiegers, catapult.Entity.Position + Vector3.Right * 2.6f);
        Tap(BattleKeys.Use);
        Tap(BattleKeys.Attack);
        battle.PlayUntil(() => !man.script_siege.Alive(), 15);
        man.SetPosition(catapult.find_point.Position, true);
        battle.Play(8);
        Tap(BattleKeys.Use);
        Assert.Equal((false, false, false, catapult), (man.script_siege.Alive(), catapult.visual_projectile!.Active,
            catapult.Entity.Find("model/stock")!.Active, Game.script_player!.SpentEngineAtHand));
    }

    [Theory]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(100)]
    public void HisBoltHitsTheManUnderTheCrosshairNearOrFar(float distance)
    {
        var ballista = Game.game_setting.siege_defence[0].siege!;
        var mark = SmallBattle.Stand(Besiegers, new Vector3(ballista.Entity.Position.X + distance / 5, 0, -distance));
        Enter(Holders, ballista.Entity.Position - ballista.Entity.Forward * 1.4f);
        Tap(BattleKeys.Use);
        ballista.accuracy = 100;
        LookAt(mark.Entity.Position + Vector3.Up);
        Tap(BattleKeys.Attack);
        battle.PlayUntil(() => mark.health < mark.health_max, 3);
    }

    [Theory]
    [InlineData(Holders, true)]
    [InlineData(Besiegers, false)]
    public void AHolderTipsTheOilOnASingleManOnceItBoils(int side, bool poured)
    {
        (Game.rams_active, Game.towers_active) = (false, false);
        battle.Fight.CreateSiegeWeapons(false);
        var pot = Game.game_setting.oil_pot.oil_pot!;
        var below = SmallBattle.Stand(Besiegers, pot.hit_point.Position);
        Enter(side, pot.Entity.Position - pot.Entity.Forward * 2);
        Tap(BattleKeys.Use);
        Assert.False(battle.Stage.TickUntil(() => pot.fire, pot.fire_rate));

        Tap(BattleKeys.Use);
        Assert.Equal(poured, battle.Stage.TickUntil(() => below.health < below.health_max, 5));
    }

    private sc_man Enter(int team, Vector3 place)
    {
        var man = new Recruit(EnumWeaponLocalType.sword) { Player = true, Baked = false }.Enlist(team, place, 0);
        battle.Play(1.5f);
        return man;
    }

    private void Tap(Key key)
    {
        battle.Stage.Input.Press(key);
        battle.Stage.Tick(2);
        battle.Stage.Input.Release(key);
        battle.Stage.Tick(2);
    }

    /// <summary>Moves the mouse until the crosshair rests on a place.</summary>
    private void LookAt(Vector3 place)
    {
        for (int tick = 0; tick < 4 * Time.TicksPerSecond; tick++)
        {
            var wanted = Quaternion.Look(place - Rig.camera_main_transform.Position).Euler;
            battle.Stage.Input.Steer(Maths.DeltaAngle(Rig.rotate_x, wanted.Y), Maths.DeltaAngle(Rig.rotate_y, wanted.X));
            battle.Stage.Tick();
        }
    }
}
