/*
 * Drives the physics through whole scenes and compares the outcome with figures worked out by
 * hand. The Yard helpers take no stage and build in the current one, so a Stage must exist before
 * they are called; xUnit makes a new test object, and so a new stage, for each case. A tick is a
 * sixtieth of a second, and a walker's position is at its feet. Forces are one-off pushes that
 * count as if they had acted for a twentieth of a second. Witness components collect the contacts,
 * stays and exits that the tests examine.
 */
using Oathfield.Scenes;
using static Oathfield.Tests.Yard;

namespace Oathfield.Tests;

public sealed class BodyTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_stone_flies_as_if_its_force_had_acted_for_a_twentieth_of_a_second_and_reports_one_landing()
    {
        Ground(300);
        var stone = At(new Vector3(0, 0.4f, 0));
        stone.Add(new SphereCollider { Radius = 0.3f });
        var witness = stone.Add<Witness>();
        // The push gives 60000 × 0.05 / 100 = 30 m/s at 45 degrees. The range is then 30² / 9.81,
        // about 92 m, well inside a ground that reaches 150 m each way.
        stone.Add(new Body { Mass = 100 }).AddForce(new Vector3(0, 1, 1).Normalized * 60000);

        Assert.True(stage.TickUntil(() => witness.Contacts.Count > 0, 10));
        // The extra ticks would bring out a second report of the same landing.
        stage.Tick(5);
        var landing = Assert.Single(witness.Contacts);
        AssertNear(new Vector3(0, 0, 30 * 30 / 9.81f), landing.Point, 1);
        Assert.Equal(30, landing.RelativeSpeed, 0.5f);
        Assert.InRange(stone.Position.Y, 0.25f, 0.5f);
    }

    [Theory]
    [InlineData("field")]
    [InlineData("box")]
    [InlineData("shell")]
    public void Dropped_crates_come_to_rest_and_fall_when_their_floor_is_switched_off(string kind)
    {
        // The block is 2 high with its centre at -1, so its top lies at 0 like the field, and the
        // same heights hold for the three floors.
        var floor = kind == "field" ? Ground() : Block(kind == "shell", Vector3.Down, new Vector3(40, 2, 40));
        var crate = Box(new Vector3(3, 2, 1), Vector3.One, new Vector3(20, 30, 10)).Entity.Add(new Body { Mass = 10 });
        stage.Tick(240);
        // The small crate is 0.5 high and starts 0.25 above the big one. It should rest at 1 +
        // 0.25 = 1.25.
        var upper = Box(crate.Position + Vector3.Up, Vector3.One / 2).Entity.Add(new Body { Mass = 2 });
        stage.Tick(120);
        Assert.Equal(0.5f, crate.Position.Y, 0.03f);
        Assert.Equal(1.25f, upper.Position.Y, 0.05f);
        Assert.InRange(crate.Velocity.Length(), 0, 0.05f);

        // In one second of free fall the crate drops 4.9 m, from 0.5 to about -4.4. A resting body
        // that was not woken would stay at 0.5.
        floor.Enabled = false;
        stage.Tick(60);
        Assert.InRange(crate.Position.Y, -6, -3);
    }

    /// <summary>
    /// NaN spoils whatever is computed from it, and 3e38 is finite but becomes infinite when
    /// squared.
    /// </summary>
    [Theory]
    [InlineData(float.NaN)]
    [InlineData(3e38f)]
    public void A_thing_that_is_nowhere_costs_one_step_and_not_the_game(float place)
    {
        Ground();
        var crate = Box(new Vector3(0, 3, 0), Vector3.One).Entity.Add(new Body { Mass = 10 });
        var man = Walker(new Vector3(5, 1, 0), gravity: true);
        stage.Tick(5);
        stage.Forgiving = true;
        var lost = Box(new Vector3(-5, 3, 0), Vector3.One).Entity.Add(new Body { Mass = 10 });
        lost.Position = new Vector3(place, 3, 0);
        stage.Tick(240);
        Assert.Equal(0.5f, crate.Position.Y, 0.03f);
        Assert.Equal(0, man.Position.Y, 0.05f);
        // The lost crate stays for 240 ticks, so one error at most means that it is not reported
        // anew at each step.
        Assert.InRange(stage.Journal.ErrorCount, 0, 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_walker_slides_along_a_thin_wall_and_climbs_a_ramp(bool shell)
    {
        Ground();
        // The near face is at 1 - 0.05 = 0.95, and a walker of radius 0.35 stops at 0.6.
        Block(shell, new Vector3(1, 5, 0), new Vector3(0.1f, 10, 60));
        Block(shell, new Vector3(0, 0, 10), new Vector3(10, 0.2f, 30), new Vector3(-20, 0, 0));
        var man = Walker(Vector3.Zero, gravity: true);
        var witness = man.Entity.Add<Witness>();
        for (int tick = 0; tick < 300; tick++)
        {
            // At 30 m/s a tick covers 0.5 m, five times the wall's thickness, so a test of end
            // positions alone could miss it. The vertical speed is kept, or gravity and the climb
            // would be wiped out.
            man.Velocity = new Vector3(30, man.Velocity.Y, 4);
            stage.Tick();
        }

        Assert.Equal(0.6f, man.Position.X, 0.02f);
        Assert.InRange(man.Position.Z, 18, 20.1f);
        // The ramp's top lies 0.1 / cos 20° = 0.106 above its middle plane, and a round foot on a
        // slope stands about 0.02 higher still, hence 0.12. At z = 20 this gives about 3.76.
        Assert.Equal((man.Position.Z - 10) * MathF.Tan(20 * Maths.DegToRad) + 0.12f, man.Position.Y, 0.1f);
        // One contact each for ground, wall and ramp, though the walker touches them over many
        // ticks.
        Assert.Equal(3, witness.Contacts.Count);
    }

    [Fact]
    public void A_moving_deck_carries_what_grips_it()
    {
        var deck = Box(new Vector3(0, -0.5f, 0), new Vector3(6, 1, 6));
        var man = Walker(Vector3.Zero, gravity: true);
        man.Get<Collider>()!.Friction = 1;
        for (int tick = 0; tick < 300; tick++)
        {
            // The deck has no Body and is moved by its position alone. After 300 ticks, or 5 s, it
            // has gone 10 m sideways and 1 m up, and the walker must have gone with it.
            deck.Entity.Position += new Vector3(2, 0.2f, 0) * Time.Delta;
            stage.Tick();
        }

        AssertNear(new Vector3(10, 1, 0), man.Position, 0.4f);
    }

    [Fact]
    public void Layers_and_pairs_can_be_switched_while_playing()
    {
        var wall = Box(new Vector3(0, 1, 2), new Vector3(10, 4, 1));
        wall.Entity.Layer = 9;
        var man = Walker(Vector3.Zero);
        var capsule = man.Get<Collider>()!;
        Assert.False(GetsThrough());

        // The two layers, and below the two colliders, are given in opposite order when the rule
        // is lifted: a rule holds for the pair whichever comes first.
        Physics.IgnoreLayers(9, 0);
        Assert.True(GetsThrough());
        Physics.IgnoreLayers(0, 9, ignore: false);
        Physics.IgnorePair(wall, capsule);
        // Switching the wall off and on must not make the physics forget the ignored pair.
        wall.Enabled = false;
        wall.Enabled = true;
        Assert.True(GetsThrough());
        Physics.IgnorePair(capsule, wall, ignore: false);
        Assert.False(GetsThrough());
        capsule.IsTrigger = true;
        Assert.True(GetsThrough());

        bool GetsThrough()
        {
            // Each trial starts afresh. At 5 m/s for one second a free walker reaches z = 5, while
            // the wall's face at 1.5 holds him near 1.15.
            man.Position = Vector3.Zero;
            man.Velocity = Vector3.Forward * 5;
            stage.Tick(60);
            return man.Position.Z > 4;
        }
    }

    [Fact]
    public void A_blade_feels_enemies_and_riders_but_not_friends_or_its_owner()
    {
        // Sets up the game's layer rules, on which the choice of friend and enemy below depends.
        Layers.Apply();
        var owner = Walker(Vector3.Zero);
        owner.Entity.Layer = Layers.Player;
        var blade = owner.Entity.AddChild("blade", new Vector3(0, 1, 2));
        blade.Layer = Layers.Weapons;
        // Four long and centred at z = 2, the blade reaches from 0 to 4, through its owner and the
        // three men alike. Only the rules can tell them apart.
        blade.LocalScale = new Vector3(0.25f, 0.25f, 4);
        blade.Add(new BoxCollider { IsTrigger = true });
        var witness = blade.Add<Witness>();
        Body[] men = [.. Enumerable.Range(1, 3).Select(i => Walker(new Vector3(0, 0, i)))];
        men[0].Entity.Layer = Layers.Soldiers;
        men[1].Entity.Layer = men[2].Entity.Layer = Layers.Soldiers + 1;
        // A rider is kinematic and a trigger, and the blade must feel him nonetheless.
        men[2].IsKinematic = men[2].Get<Collider>()!.IsTrigger = true;

        stage.Tick(2);
        // Two ticks give two stays each for the men at z = 2 and 3, and none for the friend at 1
        // or the owner at 0.
        Assert.Equal([2, 2, 3, 3], witness.Stays.Select(other => (int)other.Entity.Position.Z).Order());
        owner.Entity.Euler = new Vector3(0, 45, 0);
        stage.Tick(2);
        // Turned by 45 degrees, the blade passes 1.4 m from the nearer man. The stays remain at
        // four and each of the two men has one exit.
        Assert.Equal((4, 2), (witness.Stays.Count, witness.Exits.Count));
    }

    [Fact]
    public void A_horse_shoves_a_man_and_both_feel_the_blow_once()
    {
        var man = Walker(new Vector3(0, 0, 4));
        var horse = At(Vector3.Zero).Add(new Body { Mass = 500, Constraints = BodyConstraints.FreezeRotation, UseGravity = false });
        horse.Entity.AddChild("barrel", Vector3.Up).Add(new CapsuleCollider { Axis = CapsuleAxis.Z, Radius = 0.4f });
        Witness[] witnesses = [man.Entity.Add<Witness>(), horse.Entity.Add<Witness>()];
        // A disabled component must still be told of the blow.
        witnesses[0].Enabled = false;
        horse.Velocity = Vector3.Forward * 9;
        stage.Tick(40);

        var blow = Assert.Single(witnesses[0].Contacts);
        Assert.Equal((horse.Entity, 9f), (blow.Root, blow.RelativeSpeed));
        Assert.Same(man.Entity, Assert.Single(witnesses[1].Contacts).Root);
        // They go on together after the blow: 9 × 500 / 580, about 7.8 m/s, the man weighing 80.
        Assert.Equal(9 * 500 / 580f, horse.Velocity.Z, 0.1f);
        Assert.Equal(0, man.Position.Y);
    }

    [Fact]
    public void A_hinge_bears_its_leaf_and_light_blows_and_breaks_under_a_heavy_one()
    {
        var leaf = Box(new Vector3(1, 2, 0), new Vector3(2, 4, 0.2f)).Entity;
        var body = leaf.Add(new Body { Mass = 200 });
        // The anchor is in the leaf's own space: one to the left of its centre at x = 1 puts the
        // hinge at the world's x = 0. The leaf's weight, 200 × 9.81 or about 1,960, is a tenth of
        // what breaks it.
        var hinge = leaf.Add(new Hinge { Anchor = Vector3.Left, MinAngle = -5, MaxAngle = 5, BreakForce = 20000 });
        var breaks = new List<float>();
        hinge.Broke += breaks.Add;
        body.AddForceAt(Vector3.Forward * 5000, new Vector3(2, 2, 0));
        stage.Tick(120);
        Assert.True(hinge.Alive());
        AssertNear(new Vector3(0, 2, 0), leaf.PointToWorld(Vector3.Left), 0.05f);
        Assert.InRange(Maths.DeltaAngle(0, leaf.Euler.Y), -6, 6);

        body.AddForceAt(Vector3.Forward * 60000, leaf.Position);
        stage.Tick(60);
        Assert.False(hinge.Alive());
        // Let go at a height of 2, the leaf falls 4.9 m in a second, so a negative height proves
        // that nothing holds it.
        Assert.True(leaf.Position.Y < 0);
        Assert.InRange(Assert.Single(breaks), 20000, 70000);
    }

    [Fact]
    public void A_push_acts_along_the_worlds_axes_or_the_bodys_own()
    {
        var body = Walker(Vector3.Zero, mass: 10);
        body.Entity.Euler = new Vector3(0, 90, 0);
        body.AddForce(Vector3.Up * 400);
        body.AddRelativeForce(Vector3.Forward * 1200);
        // Up is 400 × 0.05 / 10 = 2. The body's forward, turned by 90 degrees, is the world's X,
        // with 1200 × 0.05 / 10 = 6. No tick is needed, as the speed changes at once.
        AssertNear(new Vector3(6, 2, 0), body.Velocity);
    }

    [Fact]
    public void A_cart_rests_on_its_wheels_drives_steers_and_brakes()
    {
        Ground(200);
        var cart = Box(new Vector3(0, 1, 0), new Vector3(2, 0.4f, 3)).Entity;
        var body = cart.Add(new Body { Mass = 400 });
        // The first two hubs are the front ones, at z = 1; the steering below relies on that
        // order.
        List<Vector3> hubs = [new(-1, 0, 1), new(1, 0, 1), new(-1, 0, -1), new(1, 0, -1)];
        var wheels = hubs.ConvertAll(hub => cart.AddChild("wheel", hub).Add<WheelCollider>());
        stage.Tick(180);
        AssertNear(new Vector3(0, 0.6f, 0), cart.Position, 0.03f);

        wheels.ForEach(wheel => wheel.MotorTorque = 50);
        stage.Tick(180);
        // Reaching 3 m/s in 3 s takes 400 N on 400 kg, which is four torques of 50 at a wheel
        // radius of 0.5.
        AssertNear(Vector3.Forward * 3, body.Velocity.Flat, 0.2f);

        wheels[0].SteerAngle = wheels[1].SteerAngle = 15;
        stage.Tick(120);
        Assert.InRange(cart.Euler.Y, 30, 90);

        wheels.ForEach(wheel => (wheel.MotorTorque, wheel.BrakeTorque) = (0, 400));
        stage.Tick(180);
        AssertNear(Vector3.Zero, body.Velocity.Flat, 0.05f);
    }

    [Fact]
    public void A_crowd_pressed_against_a_wall_stays_calm_allocates_nothing_and_is_the_same_on_every_thread()
    {
        var ends = new Vector3[2][];
        // Both runs go on at once, each with its own stage, and the places must agree exactly,
        // without a tolerance. State shared between stages, or random numbers that differ, would
        // show here.
        Parallel.For(0, 2, run => ends[run] = PressCrowd());
        Assert.Equal(ends[0], ends[1]);
    }

    private static Vector3[] PressCrowd()
    {
        using var own = new Stage();
        Ground();
        Shell(new Vector3(0, 2, 0.1f), new Vector3(80, 4, 0.2f));
        // Twenty columns and ten rows, from z = -1 back to -10. The small random shift breaks up
        // the even grid.
        Body[] men = [.. Enumerable.Range(0, 200).Select(i => Walker(new Vector3(i % 20 - 10 + Rand.Value / 4, 0.01f, -1 - i / 20)))];
        var crate = Box(new Vector3(0, 3, 5), Vector3.One, new Vector3(30, 0, 20)).Entity.Add<Body>();
        Press(660);
        // The wall's face is at z = 0, so a walker of radius 0.35 stands at -0.35 or farther back.
        Assert.All(men, man => Assert.InRange(man.Position.Z, -20, -0.33f));
        Assert.InRange(men.Average(man => man.Velocity.Length()), 0, 0.6f);
        float closest = men.Min(man => men.Where(other => other != man).Min(other => Vector3.Distance(man.Position, other.Position)));
        // Two radii make 0.7. Anything less is overlap, of which the press may cause 0.15, and the
        // upper bound shows that they really are crowded.
        Assert.InRange(closest, 0.55f, 0.7f);
        Vector3[] ends = [crate.Position, .. men.Select(man => man.Position)];
        // Measured after 660 ticks, when buffers have had time to grow, and after the places were
        // recorded, so that these 60 ticks do not alter the result.
        Assert.Equal(0, Allocation.Of(() => Press(60)));
        return ends;

        void Press(int ticks)
        {
            for (int tick = 0; tick < ticks; tick++)
            {
                foreach (var man in men)
                {
                    // Each man heads for z = 3, behind the wall, and his speed is drawn towards
                    // 3.5 m/s, so the pressure never lets up.
                    man.AddAcceleration(((Vector3.Forward * 3 - man.Position).Flat.Normalized * 3.5f - man.Velocity) * Time.Delta * 100);
                }

                own.Tick();
            }
        }
    }
}
