/*
 * Plays short fights with horses on a Skirmish field: climbing on and off, riding, trampling,
 * shooting and striking from the saddle, and the death of horse or rider. Each test adds its
 * fighters, lets them settle, and then gives orders and reads the outcome from the soldiers and
 * horses themselves. Play and Until move the battle on, and an action handed to them repeats an
 * order such as Run meanwhile. Several tests run under more than one Shown value, because the
 * result must not depend on how the fighters are shown.
 */
using Oathfield.Scenes;
using static EnumWeaponLocalType;

namespace Oathfield.Tests;

public sealed class HorseTests
{
    /// <summary>
    /// The sign of side sets him at 1.2 or -1.2 from a horse at the origin, and mount_horse_right
    /// must follow that sign.
    /// </summary>
    [Theory]
    [InlineData(Shown.Baked, 1.2f)]
    [InlineData(Shown.BakedFarAway, -1.2f)]
    [InlineData(Shown.Animator, 1.2f)]
    [InlineData(Shown.AnimatorBehindCamera, -1.2f)]
    [InlineData(Shown.Unseen, -1.2f)]
    public void HeClimbsOnFromHisSideRidesAtTheHorsesPaceAndClimbsOff(Shown shown, float side)
    {
        using var field = new Skirmish(shown);
        var horse = field.AddHorse(Vector3.Zero);
        var man = field.Add(new Recruit(sword), 0, x: side);
        field.Settle();
        man.Mounting(horse);
        Assert.Equal(side > 0, man.mount_horse_right);
        Assert.True(field.Until(() => man.doing == EnumDoing.none, 4));
        Assert.Equal((sc_man.EnumUse.horse, man, 0), (man.use, horse.script_man, horse.team));

        // A rider told to mount a second horse keeps the one he has and starts no climb.
        man.Mounting(field.AddHorse(Vector3.Back * 5));
        Assert.Equal((horse, EnumDoing.none), (man.script_horse, man.doing));

        field.Play(5, () => Ride(1));
        // With a speed value of 80 the horse would have to run at 7.8 to 8.2.
        Assert.Equal(horse.speed / 10, horse.current_speed, 0.2f);
        Assert.InRange(man.pelvus.Position.Y, 1.3f, 2);
        // Throttle 0 keeps the direction but asks for no movement, so the horse can lose its pace
        // before he climbs off.
        field.Play(4, () => Ride(0));

        man.Dismounting();
        Assert.True(field.Until(() => man.use == sc_man.EnumUse.none, 4));
        field.Play(1);
        Assert.Equal((EnumDoing.none, sc_horse.NoTeam, false), (man.doing, horse.team, horse.script_man.Alive()));
        // He comes down on the same side whichever side he climbed on from. A world direction will
        // do here, since the horse was ridden only along Vector3.Forward.
        Assert.True(Vector3.Distance(horse.Entity.Position + Vector3.Left * 0.8f, man.Entity.Position) < 0.3f);

        void Ride(float throttle)
        {
            man.Run(Vector3.Forward, Vector3.Forward * throttle, 0, true);
            field.Watch(horse.Entity.Position);
        }
    }

    /// <summary>
    /// Team 0 is the rider's own and must keep full health; team 1 must lose some.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void AGallopingHorseTramplesOnlyEnemies(int team, bool hurt)
    {
        using var field = new Skirmish();
        var rider = field.Add(new Recruit(sword) { Horse = true }, 0, z: -40);
        var man = field.Add(new Recruit(sword), team);
        field.Settle();
        Assert.True(field.Until(() => rider.Entity.Position.Z > 1, 12, () => rider.Run(Vector3.Forward, Vector3.Forward, 0, true)));
        Assert.Equal(hurt, man.health < man.health_max);
    }

    /// <summary>
    /// One shot goes to each mark in turn: an enemy close before the horse's head, a friend's horse
    /// at x = -10 and an enemy's at x = 10. Only the first and the last may be hurt, and the
    /// archer's own horse never.
    /// </summary>
    [Theory]
    [InlineData(EnumProjectile.arrow)]
    [InlineData(EnumProjectile.axe)]
    public void ARidersShotGoesOverHisHorsesHeadAndSparesHisFriendsHorses(EnumProjectile missile)
    {
        using var field = new Skirmish();
        var archer = field.Add(new Recruit(bow) { Horse = true }, 0);
        var near = field.Add(new Recruit(sword), 1, z: 2.2f);
        var others = new[] { 0, 1 }
            .Select(team => field.Add(new Recruit(sword) { Horse = true }, team, x: 20 * team - 10, heading: 90))
            .ToArray();
        field.Settle();
        Vector3[] marks = [near.Entity.Position + Vector3.Up, .. others.Select(rider => rider.script_horse!.collision.Bounds.Center)];
        foreach (var mark in marks)
        {
            var hand = archer.Entity.Position + Vector3.Up * 1.5f;
            field.Game.AttackArcher(archer, hand, Quaternion.Look(mark - hand).Euler, 60, 100, (int)missile);
            // Each missile gets time to land before the next is loosed.
            field.Play(1);
        }

        Assert.Equal(
            [false, true, false, true],
            [Hurt(archer.script_horse!), near.health < near.health_max, .. others.Select(rider => Hurt(rider.script_horse!))]);

        static bool Hurt(sc_horse horse) => horse.health < horse.health_max;
    }

    [Theory]
    [InlineData(Shown.Baked)]
    [InlineData(Shown.Animator)]
    public void ALanceIsCouchedAtSpeedStrikesHardAndComesUpAgain(Shown shown)
    {
        using var field = new Skirmish(shown);
        var knight = field.Add(new Recruit(spear) { Horse = true, Lance = true, Shield = true }, 0, z: -40);
        var man = field.Add(new Recruit(sword), 1, x: 0.5f);
        field.Settle();
        // With this much health he outlives the strike, so that its damage can be measured below.
        man.health = man.health_max = 100_000;
        knight.Shield(true, false);
        // The lance comes down only during the charge, so the order to run is repeated until
        // knight_spear is set.
        Assert.True(field.Until(() => knight.knight_spear, 6, Charge));
        Assert.True(knight.script_horse!.magnitude > 6);
        Assert.True(field.Until(() => man.health < man.health_max, 8, Charge));
        // The strike must do more than CalculateDamage(3) gives, so a touch that merely costs him
        // some health is not enough.
        Assert.True(man.health_max - man.health > knight.CalculateDamage(3), "The lance missed.");
        Assert.False(knight.knight_spear || knight.shielding);

        void Charge()
        {
            knight.Run(Vector3.Forward, Vector3.Forward, 0, true);
            field.Watch(knight.Entity.Position);
        }
    }

    [Theory]
    [InlineData(Shown.Baked)]
    [InlineData(Shown.Animator)]
    public void FromTheSaddleEverySwingReachesAManOnTheGroundAndNoneTheOwnHorse(Shown shown)
    {
        using var field = new Skirmish(shown);
        var rider = field.Add(new Recruit(sword) { Horse = true }, 0);
        var man = field.Add(new Recruit(sword), 1, x: 1, z: 0.6f);
        field.Settle();
        var aim = Quaternion.Look(man.Entity.Position - rider.Entity.Position).Euler;
        // Swings count from 1, as a kick_index of 0 means that no blow is running. The bound is
        // the weapon's own table, so a swing added there is tested too.
        for (int swing = 1; swing < rider.current_weapon.kick_type.direction.Length; swing++)
        {
            // Health is filled up before each swing, so that an earlier hit cannot pass for this
            // one.
            man.health = man.health_max = 100_000;
            field.Play(1, () => rider.RotateVer(aim.X, aim.Y));
            field.Attack(rider, swing);
            Assert.True(man.health < man.health_max, $"Swing {swing} missed.");
        }

        // The horse's health is not restored between swings, so one look at the end covers them
        // all.
        Assert.Equal(rider.script_horse!.health_max, rider.script_horse.health);
    }

    [Fact]
    public void ARiderWhoseHorseIsKilledFightsOnFoot()
    {
        using var field = new Skirmish();
        var rider = field.Add(new Recruit(sword) { Horse = true }, 0);
        var axeman = field.Add(new Recruit(axe_big), 1, x: 1.4f, z: -0.8f, heading: -90);
        field.Settle();
        // Kept here because the rider no longer has a living script_horse once it is killed.
        var horse = rider.script_horse!;
        // One point is left, so that a single blow of the axe kills the horse.
        horse.health = 1;
        field.Attack(axeman, 3);
        field.Play(2);
        Assert.True(horse.death && rider.grounded && !rider.script_horse.Alive());
        Assert.Equal(0, rider.Entity.Position.Y, 0.05f);
        Assert.True(Vector3.Distance(horse.Entity.Position, rider.Entity.Position) > 1.2f, "He stands in the carcass.");
        Assert.Empty(field.Game.horse);
        // The dead horse has moved from the list of horses to the list of bodies, and is there
        // once.
        Assert.Equal(horse.Entity, Assert.Single(field.Game.body_deaths).Entity);
    }

    [Fact]
    public void ARiderKilledAtAGallopIsThrownAndHisHorseRunsOutOfTheBattle()
    {
        using var field = new Skirmish();
        field.Game.game_mod = EnumGameMod.CustomBattle;
        sc_fight.instance.Enabled = false;
        var rider = field.Add(new Recruit(sword) { Horse = true }, 0, z: -30);
        field.Settle();
        // Both are taken before he dies, so that the horse and his entity can still be followed
        // after the two are parted.
        var (horse, body) = (rider.script_horse!, rider.Entity);
        field.Play(4, () => rider.Run(Vector3.Forward, Vector3.Forward, 0, true));
        rider.Damage(100_000, Vector3.Zero, -1, null, 0, EnumDamageType.none);
        // He is thrown forward at one and a half times the horse's pace: 12 if it gallops at 8.
        Assert.Equal(1.5f * horse.velocity.Z, rider.rigid_body.Velocity.Z, 0.01f);
        Assert.Equal(sc_horse.NoTeam, horse.team);

        // His entity outlives its Body, and must by then lie on the ground.
        Assert.True(field.Until(() => !body.Get<Body>().Alive(), 5));
        Assert.Equal(0, body.Position.Y, 0.05f);
        Assert.True(field.Until(() => !horse.Alive(), 30));
    }
}
