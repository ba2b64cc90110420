/*
 * Sets up a yard of older siege engines, mans them and lets a console command strike them.
 * BuildWorks places one template after another through Put, which sets the pose before it runs the
 * engine's own setup, so a setup may read where its engine stands. No list of the placed things is
 * kept: the command and Muster search the running scene by type through All, and so find whatever
 * has been added. Muster waits a moment after the start, then enlists the crews and after them the
 * riders.
 */
using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Modelling;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>
/// The siege yard with every engine of the earlier generations at work. West of the gate the catapults and towers shoot at a row of
/// men; east of it stand three gates by themselves, two crushers, and a pond with the ship.
/// </summary>
[Scene(SceneName)]
public sealed class OlderYardScene : SiegeYardScene
{
    public new const string SceneName = "older-yard";

    private static readonly Vector3 Pond = new(95, 0.2f, -60);
    /// <summary>
    /// The function is 0 on a circle of 36 around the middle, negative within it, and rises by 1
    /// for every 3 outwards, so it is 1 at 39. Moving the shore means changing the 36, and the
    /// ship's course must still fit inside.
    /// </summary>
    private static readonly Model Water = WaterSheet.Over((x, z) => (new Vector2(x, z).Length() - 36) / 3, reach: 40, deep: 2);

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(10, 20, -82), new Vector3(0, 2, -25));

    protected override void BuildWorks()
    {
        Level.gate = Gates.Build(new Vector3(0, 0, -1.6f), Outwards);

        // The wheeled crusher goes for whatever is called "Gate".
        Level.gate.Entity.Name = "Castle gate";
        // Kept in a variable because the crusher further down is given this gate, not the
        // castle's.
        var lone = Gates.Build(new Vector3(24, 0, -32), 90);
        // The path is given in places of the yard, not in steps from the ram: it begins 8 in front
        // of the wall's line and ends 10 behind it.
        Put<sc_siege_new>(OlderEngines.EarlierRam, 2, -30, 0, ram => ram.point = Path(new(0, 0, -8), new(0, 0, 10)));
        // The slot is worked out from the tower's position, which Put has already set. The first
        // child of its points is left out, and the tower gets the rest in their order.
        Put<sc_siege_tower_old>(SiegeTowers.Oldest, -17, -32, 0, tower =>
            tower.target_point = SiegeSlots.Tower(tower.Entity.Position, Breach, 0).points!.Children[1..].ToArray());
        Put<sc_siege_new>(OlderEngines.EarlierCatapult, -8, -56, -40);
        Put<sc_catapult_old>(OlderEngines.Catapult, -14, -47, -60);
        Put<sc_tower_old>(OlderEngines.StoneTower, -28, -36, 0);
        Put<sc_tower_old>(OlderEngines.ArcherTower, -36, -28, 0);
        Put<sc_catapult_new>(OlderEngines.Dummy, -56, -64, 30);
        Put<sc_wall_crusher2>(OlderEngines.Crusher, 42, -32, -90, crusher => crusher.gate_script = lone);
        Put<sc_well_crusher>(OlderEngines.WheeledCrusher, 8, -35, 80);
        Put<sc_gate_new>(OlderEngines.EarlierGate, 16, -48, Outwards);
        // This gate is handed the game and the fight by the setup.
        Put<sc_gate_old>(OlderEngines.Gate, 24, -48, Outwards, gate => (gate.script_game, gate.script_fight) = (Game, Fight));
        BuildPond();
        BuildProps();
        // Muster looks for engines only when its delayed calls run, by which time all of the above
        // stand.
        new Entity("Muster").Add<Muster>();
    }

    [Command("older-yard",
        "BLOW: deals the older yard a blow that nothing in a battle deals (strike, wreck), or has it begin again (restart)")]
    private static void Direct(string[] words)
    {
        // Each blow reaches only the types named in its case, so a new kind of engine has to be
        // added here to feel it.
        switch (words[0])
        {
            case "wreck":
                // The damage equals the health that is left, so one blow is enough whatever has
                // been dealt before.
                All<sc_siege_old>().ForEach(body => body.Damage(body.health));
                All<sc_siege_new>().ForEach(engine => engine.Damage(engine.health, Vector3.Zero, 0, null));
                break;
            case "restart":
                All<sc_ship>().ForEach(ship => ship.Restart());
                All<sc_wall_crusher2>().ForEach(crusher => crusher.Restart());
                All<sc_siege_tower_old>().ForEach(tower => tower.Restart());
                break;
            case "strike":
                All<sc_gate_old>().ForEach(gate => gate.Damage(500, Vector3.Forward * 200));
                // Takes the joint from the first leaf of each gate that is not marked as crashed.
                // A gate with no such leaf is passed over.
                All<sc_gate_new>().ForEach(gate => Array.Find(gate.gate, leaf => !leaf.crash)?.joint!.Destroy());
                All<sc_object>().ForEach(prop => prop.Damage(35, new Vector3(0, 0.02f, 0.02f)));
                break;
            default:
                throw new ArgumentException("That is no blow.");
        }
    }

    /// <summary>
    /// T may be a base class, as with SiegeEngine, and switched-off entities are found too. The
    /// result is a list of its own, so a blow that removes entities does not disturb the loop over
    /// it.
    /// </summary>
    private static List<T> All<T>()
        where T : class => [.. Stage.Current.Roots.ToArray().SelectMany(root => root.GetAllInChildren<T>(includeInactive: true))];

    /// <summary>
    /// The setup runs inside the instantiation, after the pose is set. T must sit where Get finds
    /// it on the made entity if there is a setup; without one the component is not looked up at
    /// all.
    /// </summary>
    private static Entity Put<T>(string template, float x, float z, float yaw, Action<T>? setUp = null)
        where T : class => Resources.Need<Template>(template).Instantiate(made =>
    {
        made.SetPose(new Vector3(x, 0, z), Quaternion.FromEuler(0, yaw, 0));
        setUp?.Invoke(made.Get<T>()!);
    });

    private static Entity[] Path(params Vector3[] places) => Array.ConvertAll(places, place => Point("Path point", place));

    private static void BuildPond()
    {
        Point("Pond", Pond).Show(Water, new Material("Pond"));
        // The ship starts at (110, -68), 17 from the middle of the pond, makes for the middle and
        // then for the landing 21 west of it. All three lie within the shore at 36.
        Entity ship = Put<sc_ship>(OlderEngines.Ship, Pond.X + 15, Pond.Z - 8, -70, ship =>
            ship.target_point = [Point("Path point", Pond.Flat, -90), Point("Landing", Pond.Flat + Vector3.Left * 21, -90)]);

        // A ring on the water follows the ship; its material gets its shader from the quality switch.
        var ring = new Material("Ring") { Color = Color.Hex(0xF4E8C0, 0.15f) };
        // At 0.25 the ring lies just above the water at 0.2, so the two surfaces do not coincide.
        var marker = new Entity("Ship marker").Add(
            new sc_mp_object { target = ship, set_position = true, set_rotation = true, height = Pond.Y + 0.05f }).Entity;
        // The marker's own rotation is overwritten from the ship, so the quarter turn that lays
        // the quad flat has to sit on a child. After that turn the scale of 9 is its width and 32
        // its length.
        var patch = marker.AddChild("patch").Show(Meshes.Quad, ring).Entity;
        (patch.LocalEuler, patch.LocalScale) = (new Vector3(90, 0, 0), new Vector3(9, 32, 1));
        // High and low quality get the same shader, so the ring keeps its look when the switch
        // changes.
        const sc_set_shader.EnumSetShader Unlit = sc_set_shader.EnumSetShader.Unlit_Transparent;
        marker.Add(new sc_set_shader { material = [new() { material = [ring], hight_shader = Unlit, low_shader = Unlit }] });
    }

    private static void BuildProps()
    {
        new Entity("ObjectScore").Add<sc_object_score>();

        // The barrels show their grain only with the preference "UseHightQuality".
        var staves = new Material("Staves");
        new Entity("Shaders").Add(
            new sc_set_shader { material = [new() { material = [staves], low_shader = sc_set_shader.EnumSetShader.Mobile_Diffuse }] });
        foreach (float x in (float[])[30, 33])
        {
            var prop = Point("Barrels", new Vector3(x, 0, -50)).Show(Clutter.Barrels.ModelIn(Style.Summer), staves).Entity;
            // The box is 1 high and its middle is at 0.5, so it rests on the ground.
            Workshop.Solid(prop, Vector3.Up * 0.5f, new Vector3(1.4f, 1, 1.4f));
            prop.Add(new sc_object
            {
                death_rigidbody = true,
                draw_health = true,
                health_distance = 60,
                sound_damage = [BattleTables.Clip("gate-blow")],
                sound_death = [BattleTables.Clip("gate-breaks")],
                tex_health1 = BattleTables.BarPictures[0],
                tex_health2 = BattleTables.BarPictures[1],
            });
        }
    }

    /// <summary>Once the battle runs: bots for the crews, riders, and men of the other side to be shot at.</summary>
    private sealed class Muster : Component
    {
        /// <summary>
        /// Puts a bot at every post of every engine. An sc_siege_new takes its man at once by the
        /// number of the post, while the others are sent for by the man's bot.
        /// </summary>
        public void Enlist()
        {
            var hand = new Recruit(EnumWeaponLocalType.sword) { Bot = true };
            foreach (var engine in All<SiegeEngine>())
            {
                foreach ((int index, var post) in engine.place.Index())
                {
                    var man = hand.Enlist(0, post.point.Position, engine.Entity.Euler.Y);
                    if (engine is sc_siege_new earlier)
                    {
                        man.Serve(earlier, index);
                    }
                    else
                    {
                        // The cast throws for an engine that is neither sc_siege_new nor sc_siege,
                        // so a further type in the yard needs a branch of its own.
                        man.script_bot!.GoToSiege((sc_siege)engine);
                    }
                }
            }

            // Twelve men of side 1 stand in two staggered columns, at x -62 and -66, from z -30 to
            // -57.5. They are made from a changed copy, so the crews' recruit stays a bot.
            for (int file = 0; file < 12; file++)
            {
                (hand with { Bot = false }).Enlist(1, new Vector3(-62 - file % 2 * 4, 0, -30 - file * 2.5f), 90);
            }
        }

        public void Embark()
        {
            foreach (var carrier in All<OldCarrier>())
            {
                // Only the first two points are manned, and a carrier with fewer than two would
                // make the slice throw.
                foreach (var point in carrier.swordsman_points.Children[..2])
                {
                    new Recruit(EnumWeaponLocalType.sword).Enlist(0, point.Position, 0).HoldAt(point);
                }
            }
        }

        /// <summary>The crews come before the tower offers its points, or some of them would ride instead of pushing.</summary>
        protected override void OnStart()
        {
            // The calls go by name, and the gap between the two delays is what keeps the crews
            // ahead of the riders.
            Invoke(nameof(Enlist), 0.05f);
            Invoke(nameof(Embark), 0.06f);
        }
    }
}
