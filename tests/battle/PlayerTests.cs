/*
 * Plays the battle through keys, mouse and touch, and checks what the player's soldier, the camera
 * and the screen do. The constructor loads the Meadow scene, Enter puts the player's soldier at
 * the origin and waits until he is ready, and Hold and Steer feed input while the stage ticks.
 * Player, Rig and Hud read the current battle's singletons, so they hold only while that stage is
 * in use.
 */
using Oathfield.Scenes;
using static EnumWeaponLocalType;

namespace Oathfield.Tests;

public sealed class PlayerTests : IDisposable
{
    /// <summary>
    /// xUnit builds the class anew for each case, so each has its own stage, and Dispose ends it.
    /// </summary>
    private readonly Stage stage = new();

    public PlayerTests()
    {
        // Set before the scene loads, so that anything it reads from Prefs on loading finds these
        // values.
        Prefs.SetInt("aim", 0);
        Prefs.SetInt("s_wds", 1);
        stage.Load("test-player");
        stage.Tick(2);
    }

    private static sc_player Player => sc_game.instance.script_player!;

    private static sc_camera2 Rig => sc_camera2.instance;

    private static sc_input Hud => sc_input.instance;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A move of 720 turns the camera by 90 degrees, an eighth of a degree per unit, and he then
    /// runs to the right of where he first faced.
    /// </summary>
    [Fact]
    public void HeRunsWhereTheCameraLooksUntilAWindowOrTheFreeKeyTakesTheMouse()
    {
        var man = Enter(new(sword));
        Steer(720, 0, ticks: 30);
        Hold(Key.W, 180);
        Assert.InRange(man.Entity.Position.Heading, 75, 100);
        Assert.InRange(man.Entity.Position.X, 5, 20);

        stage.Input.Press(BattleKeys.FreePointer);
        stage.Tick(2);
        Steer(300, 0, ticks: 10);
        Assert.False(Input.PointerCaught);
        // Had the free pointer still steered, 300 more would have brought the camera to about 127.
        Assert.Equal(90, Rig.rotate_x, 1f);

        stage.Input.Release(BattleKeys.FreePointer);
        Steer(0, 5000, ticks: 10);
        // However far the mouse goes, the tilt stops at exactly 90.
        Assert.Equal(90, Rig.rotate_y);
        // The first Escape opens a window and frees the mouse; the second closes it and catches
        // the mouse again.
        Hold(Key.Escape, 2);
        Assert.False(Input.PointerCaught);
        Hold(Key.Escape, 2);
        Assert.True(Input.PointerCaught);
    }

    /// <summary>
    /// Up, left, down and right choose blows 2, 3, 4 and 5. Without a recent move the choice is 1.
    /// </summary>
    [Theory]
    [InlineData(0, -8, 2)]
    [InlineData(-8, 0, 3)]
    [InlineData(0, 8, 4)]
    [InlineData(8, 0, 5)]
    public void TheMousesLastMoveChoosesTheBlowForHalfASecond(float right, float down, int direction)
    {
        var man = Enter(new(sword));
        Steer(right, down, ticks: 1);
        stage.Tick(19);

        // A hand that comes to rest.
        stage.Clock.PicturesPerSecond = 30;
        // A small move back, 3.2 after 8, must not turn the choice round. The choice still stands
        // 21 ticks after the first move and has lapsed 15 ticks later.
        Steer(-0.4f * right, -0.4f * down, ticks: 1);
        Assert.Equal((direction, true), (man.attack_direction, Hud.cross_dir.Enabled));
        stage.Tick(15);
        Assert.Equal((1, false), (man.attack_direction, Hud.cross_dir.Enabled));
    }

    [Theory]
    [InlineData(sword, 1.1f)]
    [InlineData(bow, 25)]
    [InlineData(crossbow, 25)]
    public void HoldingReadiesAndLettingGoHitsWhomTheAssistHasFound(EnumWeaponLocalType weapon, float distance)
    {
        Enter(new(weapon) { Skill = 100 });
        // The foe stands a tenth of the distance to the side, nearly 6 degrees off the line
        // straight ahead, so at 25 a shot straight ahead would pass 2.5 beside him.
        var foe = new Recruit(sword).Enlist(1, new Vector3(distance / 10, 0, distance), 180);
        Hold(BattleKeys.AimAssist, 2);
        stage.Tick(90);
        Assert.Same(foe, Player.script_man_enemy);
        Assert.Equal(1, Prefs.GetInt("aim"));

        stage.Input.Press(BattleKeys.Attack);
        stage.Tick(150);
        // While the button is held the blow is only drawn: 150 ticks pass and nobody is hurt.
        Assert.Equal(foe.health_max, foe.health);
        stage.Input.Release(BattleKeys.Attack);
        Assert.True(stage.TickUntil(() => foe.health < foe.health_max, 5));
    }

    [Theory]
    [InlineData(sword)]
    [InlineData(bow)]
    public void WhatWasDrawnBeforeAWindowOpenedIsLetGoAfterwards(EnumWeaponLocalType weapon)
    {
        var man = Enter(new(weapon));
        stage.Input.Press(BattleKeys.Attack);
        stage.Tick(60);
        Hold(Key.Escape, 2);
        // The button is let go while the window is open, so the soldier must not act on it yet;
        // kick_index stays set until the window closes.
        stage.Input.Release(BattleKeys.Attack);
        stage.Tick(30);
        Assert.NotEqual(0, man.kick_index);
        Hold(Key.Escape, 2);
        Assert.True(stage.TickUntil(() => man.kick_index == 0, 4));
    }

    /// <summary>
    /// The same press and release are made in both cases, and only the shield decides whether he
    /// still guards afterwards.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AShieldStaysUpButABladeParriesOnlyWhileHeld(bool shield)
    {
        var man = Enter(new(sword) { Shield = shield });
        stage.Input.Press(BattleKeys.Block);
        stage.Tick(10);
        Assert.True(man.shielding);
        stage.Input.Release(BattleKeys.Block);
        stage.Tick(10);
        Assert.Equal(shield, man.shielding);
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(8)]
    public void ABladeParriesOnTheSideToWhichTheMouseWent(float right)
    {
        var man = Enter(new(sword));
        stage.Input.Press(BattleKeys.Block);
        stage.Tick(10);
        // The mouse moves after the guard is already up, so the blade has to change sides during
        // the parry.
        Steer(right, 0, ticks: 1);
        stage.Tick(25);
        // Measured in his own space, so that the sign means his left or right whichever way he
        // faces.
        float side = man.Entity.PointToLocal(man.current_weapon.objects[0].Position).X;
        Assert.Equal(MathF.Sign(right), MathF.Sign(side));
    }

    [Fact]
    public void KeysChangeWeaponAndMountAndTheScreenFollows()
    {
        var man = Enter(new(sword));
        Hold(Key.D1, 2);
        stage.Tick(90);
        Assert.Equal(0, man.weapon_index);

        sc_game.instance.CreateHorse(Recruit.Middling(EnumObjectType.Horses), new Vector3(1.1f, 0, 0), Vector3.Zero);
        // The button appears by itself once a horse is near enough to mount, and must be gone
        // again while he rides at pace.
        Assert.True(stage.TickUntil(() => Hud.ui_but_dismount.Enabled, 3));
        Hold(BattleKeys.Use, 2);
        Assert.True(stage.TickUntil(() => Hud.input_horse.Active && man.doing == 0, 5));
        Hold(Key.W, 180);
        Assert.False(Hud.ui_but_dismount.Enabled);
        Assert.True(man.Entity.Position.Z > 5);
    }

    [Fact]
    public void TheCameraKeepsOutOfWallsAndGivesTheHeadBackAfterTheFirstPerson()
    {
        var man = Enter(new(bow));
        new Entity("Wall") { Layer = Layers.Buildings, Position = new(0, 2, -2) }.Add(new BoxCollider { Size = new(20, 6, 1) });
        stage.Tick();
        // The wall is 1 thick about z = -2, so its near face is at -1.5. The lens has to stay at
        // least 0.1 before it, yet behind the man.
        Assert.InRange(Rig.camera_main_transform.Position.Z, -1.4f, -1);

        // The third press reaches the first person, and the fourth, further down, leaves it.
        for (int i = 0; i < 3; i++)
        {
            Hold(BattleKeys.Camera, 2);
        }

        Assert.True(man.fps && Rig.hand_r!.Parent == man.hand_r && !man.c_head!.ActiveInScene);
        Assert.True(Rig.fofearm_r!.ActiveInScene, "The hand that draws the bow has no arm.");
        Steer(800, 0, 20);
        stage.Tick(60);
        Assert.InRange(Rig.rotate_x, 60, 180);
        // In the first person his body turns with the camera.
        Assert.Equal(Rig.rotate_x, man.Entity.Euler.Y, 2f);
        Hold(BattleKeys.Camera, 2);
        Assert.True(!man.fps && Rig.target == man.Entity && !Rig.hand_r!.Active && man.c_head!.ActiveInScene);
    }

    [Theory]
    [InlineData(Layers.Buildings, -90, -90)]
    [InlineData(Layers.Buildings, -65, -65)]
    [InlineData(Layers.Buildings, 45, -45)]
    [InlineData(Layers.Units, 0, 0)]
    public void NothingSolidCutsIntoTheCamerasPicture(int layer, float firstYaw, float secondYaw)
    {
        Enter(new(sword));
        var walls = new Entity("Walls") { Layer = layer };
        foreach (float yaw in new[] { firstYaw, secondYaw })
        {
            var wall = walls.AddChild("Wall");
            (wall.Layer, wall.Euler) = (layer, new Vector3(0, yaw, 0));
            // The box lies off its entity's centre, so the yaw swings it round the man with its
            // near face always 0.5 from him. Yaws of 45 and -45 make a corner, and equal yaws make
            // one wall.
            wall.Add(new BoxCollider { Center = new(0, 2, -1.5f), Size = new(20, 6, 2) });
        }

        Hold(BattleKeys.CameraDistance, 30);
        var lens = Rig.camera_main_transform.Position;
        Assert.False(Physics.PushOut(ref lens, 0.25f, LayerMask.Of(layer)), $"The lens stands in a wall at {lens}.");
        // A lens that has slipped right through the wall touches nothing, so the line from the man
        // to the lens is tested as well.
        Assert.False(Physics.Linecast(new(0, 1.2f, 0), lens, out _, LayerMask.Of(layer)), $"The lens stands behind a wall at {lens}.");
    }

    [Fact]
    public void TheCameraIsAtOnceBehindWhoeverEnters()
    {
        // Enter is not used here, since its 150 ticks would give the camera time to glide over.
        // The scene's camera starts near the origin, some 65 away, and has only two ticks.
        var man = new Recruit(sword) { Player = true, Baked = false }.Enlist(0, new(0, 0, 60), 0);
        stage.Tick(2);
        Assert.InRange(Vector3.Distance(Rig.camera_main_transform.Position, man.Entity.Position), 3, 5);
    }

    [Fact]
    public void TheWheelBringsTheCameraNearButNeverBeforeHisFace()
    {
        Enter(new(sword));
        stage.Input.Press(BattleKeys.CameraDistance);
        for (int notch = 0; notch < 20; notch++)
        {
            stage.Input.Scroll(1);
            stage.Tick(3);
        }

        stage.Tick(60);
        // Twenty notches are more than the camera can use. It stops behind him, as he stands at z
        // = 0.
        Assert.InRange(Rig.camera_main_transform.Position.Z, -1.6f, -0.8f);
    }

    [Fact]
    public void TheDeadWatchTheLivingOrFlyWithinTheField()
    {
        var man = Enter(new(sword));
        var (first, second) = (new Recruit(axe).Enlist(0, new(5, 0, 0), 0), new Recruit(axe).Enlist(0, new(9, 0, 0), 0));
        stage.Tick(30);
        man.Death();
        stage.Tick(5);
        Assert.True(Hud.input_spectator.Active && !Hud.input_man.Active);

        Hold(Key.Mouse1, 2);
        var watched = Rig.target_man;
        Hold(Key.Mouse1, 2);
        // Sorted by position, as the test does not care whom the camera takes first, only that two
        // presses show both men.
        Assert.Equal([first, second], new[] { watched, Rig.target_man }.OrderBy(one => one!.Entity.Position.X));

        // A man flung out of the world must not take the camera with him for good.
        Rig.target_man!.Entity.Position = new Vector3(-3e38f, 3e38f, 0);
        stage.Tick();
        Hold(Key.Mouse1, 20);
        // The two living men stand at x = 5 and 9, so this range means that the camera is back
        // with one of them.
        Assert.InRange(Rig.Entity.Position.X, 3, 11);

        // What he meets lifts him over it, and no porch before it catches him.
        new Entity("Wall") { Layer = Layers.Buildings, Position = new(0, 0, 60) }.Add(new BoxCollider { Size = new(600, 30, 2) });
        // The wall's top is at 15. The porch reaches from z = 55 to the wall at 59, at a height of
        // about 12, so a camera rising before the wall would meet it from below.
        new Entity("Porch") { Layer = Layers.Buildings, Position = new(0, 12, 57) }.Add(new BoxCollider { Size = new(600, 1, 4) });
        Hold(BattleKeys.FreeCamera, 2);
        Hold(Key.W, 2000);
        // The flight ends exactly at the limit of the field, although W is held long enough to go
        // on.
        Assert.Equal(250, Rig.Entity.Position.Z);
        Assert.True(Rig.Entity.Position.Y > 0);
    }

    [Fact]
    public void AFingerOnTheJoystickMovesHimAndAnotherTurnsTheCamera()
    {
        var man = Enter(new(sword));
        stage.Input.HasTouchScreen = true;
        stage.Tick(3);
        for (int i = 0; i < 90; i++)
        {
            // The finger climbs 4 a tick up to 60 above its start and then stays there, but
            // reports a movement of 4 throughout. That must not tilt the camera, whose rotate_y
            // stays near 9.
            stage.Input.Finger(new Touch(1, i == 0 ? TouchPhase.Began : TouchPhase.Moved, new(185, 235 + Math.Min(i * 4, 60)), new(0, 4)));
            stage.Tick();
        }

        Assert.True(man.Entity.Position.Z > 1);
        Assert.Equal(9, Rig.rotate_y, 1f);

        stage.Input.Finger(new Touch(2, TouchPhase.Moved, new(500, 500), new(30, 0)));
        stage.Tick(2);
        Assert.True(Rig.rotate_x > 1);
    }

    /// <summary>
    /// The same command and key are given twice, with only App.Developer changed in between. At
    /// first neither may work; then the view must reach 10000 and the enemy must die.
    /// </summary>
    [Fact]
    public void DeveloperCommandsAreDeadUnlessAskedFor()
    {
        Enter(new(sword));
        var enemy = SmallBattle.Stand(1, new Vector3(0, 0, 9));
        Hud.SetCommand(25);
        Hold(Key.U, 2);
        stage.Tick();
        Assert.False(Camera.Main!.Far == 10000 || enemy.death);

        App.Developer = true;
        Hud.SetCommand(25);
        Hold(Key.U, 2);
        stage.Tick();
        Assert.True(Camera.Main.Far == 10000 && enemy.death);
    }

    [Fact]
    public void AStoredCameraOutsideTheListIsTheNearestInIt()
    {
        Prefs.SetInt("cam", 99);
        // The stored number is read here, before he enters. Number 99 is past the end of the list
        // and becomes its last camera.
        Player.Load();
        Enter(new(sword));
        Assert.Equal(Player.cameras[^1], Rig.index);
    }

    [Fact]
    public void CaptionsAndTeamNamesFollowALanguageChosenInTheBattle()
    {
        var before = (Hud.text_brt.Text, sc_game.instance.team[0].team_name);
        sc_language.instance.SetLanguage(1);
        stage.Tick();
        Assert.NotEqual(before.Text, Hud.text_brt.Text);
        Assert.NotEqual(before.team_name, sc_game.instance.team[0].team_name);
    }

    [Fact]
    public void TheSquadButtonComesWithTheFirstWaveUnlessTheLevelForbidsIt()
    {
        sc_fight.instance.fight_sit[0].create = true;
        stage.Tick(2);
        Assert.True(Hud.ui_but_squad.Enabled);

        // The wave is still there, so it is near_fight alone that hides the button.
        sc_game.instance.game_setting.near_fight = true;
        stage.Tick(2);
        Assert.False(Hud.ui_but_squad.Enabled);
    }

    /// <summary>
    /// At 30 the arrow shows and points along the x axis; at 15 it still has its target but is
    /// hidden, so the limit lies between the two.
    /// </summary>
    [Fact]
    public void TheArrowLeadsToALivingEnemyWhileHeIsFarAway()
    {
        Enter(new(sword));
        var far = SmallBattle.Stand(1, new Vector3(30, 0, 0));
        stage.Tick(5);
        Assert.True(Rig.arrow!.mesh.Enabled);
        Assert.Equal(90, Rig.arrow.Entity.Forward.Heading, 1f);

        var near = SmallBattle.Stand(1, new Vector3(-15, 0, 0));
        sc_game.KillOutright(far);
        stage.Tick(5);
        Assert.Equal((near.Entity, false), (Rig.arrow.target, Rig.arrow.mesh.Enabled));
    }

    private sc_man Enter(Recruit recruit)
    {
        var man = (recruit with { Player = true, Baked = false }).Enlist(0, Vector3.Zero, 0);
        stage.Tick(150);
        Assert.Same(man, Player.script_man);
        return man;
    }

    private void Hold(Key key, int ticks)
    {
        stage.Input.Press(key);
        stage.Tick(ticks);
        stage.Input.Release(key);
        // These ticks let the release be noticed before the next key goes down.
        stage.Tick(3);
    }

    /// <summary>
    /// Spreads one movement evenly over the ticks, so 720 in 30 ticks comes as 24 in each.
    /// </summary>
    private void Steer(float right, float down, int ticks)
    {
        for (int i = 0; i < ticks; i++)
        {
            stage.Input.Steer(right / ticks, down / ticks);
            stage.Tick();
        }
    }

    /// <summary>
    /// The name in the attribute is the one that the constructor loads. BuildView sets up the
    /// battle view and its windows, which the tests of the screen and of Escape need.
    /// </summary>
    [Scene("test-player")]
    private sealed class Meadow : DrillGroundScene
    {
        protected override void BuildView()
        {
            BattleView.Build(Game, new Vector3(0, 3, -5), Vector3.Zero);
            BattleWindows.Build(Game);
        }
    }
}
