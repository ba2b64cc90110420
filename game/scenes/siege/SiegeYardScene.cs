using Oathfield.Art.Models.Buildings;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// One wall along x with a gate and a slot of every kind, besieged from -z (by side 0, unless the menu said otherwise); far to
/// the east, a pond for the ships. It is empty until armies are named, or until a script says "tool yard ...".
/// </summary>
[Scene(SceneName)]
public class SiegeYardScene : BattleScene
{
    public const string SceneName = "siege-yard";
    public const float WallTop = Castle.WallHeight;

    protected const float Outwards = 180;

    private const float Depth = 5;
    private const float Reach = 48;

    public static readonly Vector3 Breach = new(-14, WallTop, -Depth / 2);

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(26, 12, -52), new Vector3(-4, 4, -10));

    protected override void BuildLevel()
    {
        Game.game_mod = Entity.FindByName(sc_fight_info.ObjectName).Alive() ? EnumGameMod.Battle : EnumGameMod.CustomBattle;
        Game.game_mod_info[(int)Game.game_mod].start_window = EnumWindow.none;
        Prefs.SetInt(PrefKey.DefendingTeam, Prefs.GetInt(PrefKey.DefendingTeam, 1));
        Level.spawn_area = [Camp(12), Camp(-45)];
        Level.spawn_points = [new() { points = [Muster(14, Outwards), Muster(-52, 0)] }];
        Fight.set_fight_distance = 0;
        Game.navmesh = true;
        BuildGround();
        BuildWall();
        BuildWorks();
    }

    protected virtual void BuildWorks()
    {
        Fight.castle = Level.catapults = true;
        Fight.support_area = Level.spawn_area[0].area;
        Level.gate = Gates.Build(new Vector3(0, 0, -1.6f), Outwards);
        Level.ram = SiegeSlots.Ram(Level.gate, new Vector3(3, 0, -34));
        Level.siege_towers = [SiegeSlots.Tower(new Vector3(-17, 0, -34), Breach, 0)];
        Level.oil_pot = SiegeSlots.Oil(Breach.WithX(0), Outwards, WallTop);
        Level.siege_defence = [Slot(9.35f, 1), Slot(22, 2), Slot(-28, 3)];
        Level.catapult_stop_point = Point("Catapult stop", Vector3.Zero).Add(new sc_point_radius { radius = 40 });
        (var holders, var besiegers) = (Level.spawn_area[0], Level.spawn_area[1]);
        const int Hold = (int)EnumSoldierPoint.hold;
        for (int post = 0; post < 60; post++)
        {
            // From the middle outwards, as posts are taken in order.
            float x = (post % 2 * 2 - 1) * (post / 2 % 8 * 2 + 3);
            holders.AddAP(x, WallTop, post < 16 ? -1.5f : 1.5f, 0, Outwards, 0, Hold, false);
            holders.AddSP(x, post < 10 ? WallTop : 0, post < 10 ? 1.4f : 16 + post / 16 * 2, 0, Outwards, 0, Hold, false);
            besiegers.AddAP(x, 0, -44 - post / 16 * 2, 0, 0, 0, Hold, false);
            besiegers.AddSP(x, 0, -54 - post / 16 * 2, 0, 0, 0, Hold, false);
        }

        static ClassGSSiegeDefence Slot(float x, int level) => SiegeSlots.Defence(new Vector3(x, WallTop, -0.5f), Outwards, level);
    }

    [Command("yard", "armies N | man ENGINE | make ENGINE X Z YAW | pour | wreck | look X Y Z X Y Z: directs the siege yard")]
    private static void Direct(string[] words)
    {
        var game = sc_game.instance;
        float[] numbers = [.. words.Skip(1).Where(word => !char.IsLetter(word[0])).Select(float.Parse)];
        switch (words[0])
        {
            case "armies":
                sc_fight.instance.SetFightUnits([Army(EnumClanName.France, (int)numbers[0])],
                    [Army(EnumClanName.England, (int)numbers[0])], 1, 0);
                break;
            case "make":
                game.CreateSiege(Resources.Need<Template>("siege/" + words[1]), new Vector3(numbers[0], 0, numbers[1]),
                    new Vector3(0, numbers[2], 0));
                break;
            case "man":
                sc_siege engine = game.siege.First(engine => engine.Entity.Name == "siege/" + words[1]);
                new Recruit(EnumWeaponLocalType.sword) { Player = true, Baked = false }
                    .Enlist(Math.Max(engine.team, 0), engine.place[0].point.Position, engine.Entity.Euler.Y);
                break;
            case "pour":
                game.game_setting.oil_pot.oil_pot!.Fire();
                break;
            case "wreck":
                Array.ForEach([.. game.unit], unit => unit.Damage(unit.health, Vector3.Zero, 0, null));
                break;
            default:
                Watch(game.script_camera!, new Vector3(numbers), new Vector3(numbers.AsSpan(3)));
                break;
        }
    }

    private static void Watch(sc_camera2 rig, Vector3 from, Vector3 at)
    {
        rig.Enabled = false;
        rig.camera_main_transform.SetPose(from, Quaternion.Look(at - from));
    }

    /// <summary>Ten kinds of a clan's soldiers in equal numbers.</summary>
    public static ClassGlobalMapUnit Army(EnumClanName clan, int size) => new()
    {
        active = true,
        clan = (int)clan,
        unit = [.. Enumerable.Range(1, 10).Select(type =>
            new ClassGlobalTypeUnit { clan = (int)clan, type = type, count = size / 10, count_alive = size / 10 })],
    };

    private static ClassSpawnArea Camp(float z) => new() { area = [Rectangle("Camp", new Vector3(0, 0, z), 0, 10, 4)] };

    private static Drel.drel_spawn_point Muster(float z, float yaw) =>
        Point("Muster", new Vector3(0, 0, z), yaw).Add<Drel.drel_spawn_point>();

    private static void BuildGround()
    {
        var ground = new Entity("Ground") { Layer = Layers.Ground };
        ground.Add(new BoxCollider { Center = new(0, -1, 0), Size = new(300, 2, 400), Material = PhysicsMaterials.Grass });
        ground.Add(new TerrainRenderer(new Terrain(1200, 200, 0.07f, (_, _) => 0, (_, _) => default))
        {
            Material = GroundPalette.Meadow.ToMaterial(),
        });
        Landscapes.Sun();
    }

    private static void BuildWall()
    {
        var wall = new Entity("Wall") { Layer = Layers.Buildings };
        wall.Show(WallModel);
        foreach ((var foot, var size) in Blocks())
        {
            wall.Add(new BoxCollider { Center = foot + Vector3.Up * size.Y / 2, Size = size, Material = PhysicsMaterials.Stone });
        }

        Workshop.Walk(wall, new Vector3(-7, WallTop, Depth / 2), new Vector3(-7, 0, 14), 3);
    }

    /// <summary>The curtain on both sides of the gate, the lintel, the yard's other three walls, and the parapet with its breach.</summary>
    private static IEnumerable<(Vector3 Foot, Vector3 Size)> Blocks()
    {
        foreach (int side in (int[])[-1, 1])
        {
            yield return (new Vector3(side * (Reach + 2) / 2, 0, 0), new Vector3(Reach - 2, WallTop, Depth));
            yield return (new Vector3(side * Reach, 0, 19), new Vector3(2, WallTop + 2, 44));
        }

        yield return (new Vector3(0, 5, 0), new Vector3(4, WallTop - 5, Depth));
        yield return (new Vector3(0, 0, 40), new Vector3(Reach * 2, WallTop + 2, 2));
        for (float x = 1 - Reach; x < Reach; x += 2)
        {
            if (MathF.Abs(x - Breach.X) > 2)
            {
                yield return (new Vector3(x, WallTop, 0.25f - Depth / 2), new Vector3(2, 0.75f, 0.5f));
                yield return (new Vector3(x, WallTop + 0.75f, 0.25f - Depth / 2), new Vector3(0.9f, 0.7f, 0.5f));
            }
        }
    }

    private static void WallModel(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Stone, 0xB4AA98);
        foreach ((var foot, var size) in Blocks())
        {
            mesh.Box(foot, size, 0.04f);
        }

        mesh.Paint(Surface.Planks, 0x8A6848);
        mesh.Beam(new Vector3(-7, WallTop - 0.1f, Depth / 2), new Vector3(-7, -0.1f, 14), 3, 0.2f);
    }
}
