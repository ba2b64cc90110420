using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using static EnumWeaponLocalType;

namespace Oathfield.Scenes;

/// <summary>A flat meadow with the battle's managers and a camera, and nobody on it: soldiers are tried here without a game mode.</summary>
[Scene(SceneName)]
public class DrillGroundScene : BattleScene
{
    public const string SceneName = "drill-ground";

    private const float Side = 1200;

    /// <summary>Puts the camera at a distance from a place, looking at it along the given heading.</summary>
    public static void Watch(Vector3 place, float heading, float distance)
    {
        var camera = Camera.Main!.Entity;
        camera.Rotation = Quaternion.FromEuler(10, heading, 0);
        camera.Position = place + Vector3.Up * 1.2f - camera.Forward * distance;
    }

    protected override void BuildLevel()
    {
        Game.game_mod = EnumGameMod.Empty;
        Level.horses = true;
        Level.spawn_area = [Camp(-30), Camp(30)];
        var ground = new Entity("Ground") { Layer = Layers.Ground };
        ground.Add(new BoxCollider { Center = new(0, -1, 0), Size = new(Side, 2, Side), Material = PhysicsMaterials.Grass });
        ground.Add(new TerrainRenderer(new Terrain(Side, 200, 0.07f, (_, _) => 0, (_, _) => default))
        {
            Material = GroundPalette.Meadow.ToMaterial(),
        });
        Sky.Atmosphere = Atmosphere.Day;
    }

    private static ClassSpawnArea Camp(float z) => new() { area = [Rectangle("Camp", new Vector3(0, 0, z), 0, 10, 4)] };

    protected override void BuildView() =>
        new Entity("Camera") { Tag = Camera.MainTag, Position = new Vector3(0, 2.5f, -7), Euler = new Vector3(10, 0, 0) }
            .Add(new Camera { FieldOfView = 45 });
}

/// <summary>
/// A row of duels, one for every kind of weapon, on foot and mounted. The left man of each is played by the crowd's baked player,
/// the right one by the animator. In a script, "tool drill-watch 3" turns the camera to the fourth duel.
/// </summary>
[Scene("drill")]
public sealed class DrillScene : DrillGroundScene
{
    private const float Spacing = 70;

    private static readonly (Recruit Left, Recruit Right, float Gap)[] Duels =
    [
        (new(sword) { Shield = true }, new(sword) { Shield = true }, 5),
        (new(sword_big), new(sword_big), 5),
        (new(axe) { Shield = true }, new(axe), 5),
        (new(axe_big), new(axe_big), 5),
        (new(spear) { Shield = true }, new(spear) { Shield = true }, 6),
        (new(spear_big), new(spear_big), 6),
        (new(hand), new(hand), 4),
        (new(bow), new(bow), 6),
        (new(crossbow), new(crossbow), 6),
        (new(javelin) { Shield = true }, new(javelin), 6),
        (new(throwing_axes), new(throwing_axes) { Shield = true }, 6),
        (new(sword) { Horse = true, Shield = true }, new(sword) { Horse = true }, 14),
        (new(spear) { Horse = true, Shield = true }, new(spear_big), 28),
        (new(bow) { Horse = true }, new(bow) { Horse = true }, 12),
    ];

    protected override void BuildLevel()
    {
        base.BuildLevel();
        new Entity("Drill master").Add<DrillMaster>();
    }

    [Command("drill-watch", "DUEL [HEADING [DISTANCE]]: turns the camera of the drill scene to a duel")]
    private static void WatchDuel(string[] arguments)
    {
        int[] numbers = Array.ConvertAll(arguments, int.Parse);
        var (left, right) = Entity.FindComponent<DrillMaster>()!.Pairs[numbers[0]];
        var middle = (left.Position + right.Position) / 2;
        Watch(middle, numbers is [_, var heading, ..] ? heading : 0, numbers is [_, _, var distance] ? distance : 6);
    }

    /// <summary>Sends the pairs out once the battle manager has formed its teams.</summary>
    private sealed class DrillMaster : Component
    {
        public List<(Entity Left, Entity Right)> Pairs { get; } = [];

        protected override void OnStart() => Invoke(nameof(Begin), 0);

        private void Begin()
        {
            foreach (var (left, right, gap) in Duels)
            {
                float middle = Pairs.Count * Spacing - Spacing * (Duels.Length / 2);
                var one = (left with { Bot = true }).Enlist(0, new Vector3(-gap / 2, 0, middle), 90);
                var other = (right with { Bot = true, Baked = false }).Enlist(1, new Vector3(gap / 2, 0, middle), -90);
                one.script_bot!.SetEnemy(other);
                other.script_bot!.SetEnemy(one);
                Pairs.Add((one.Entity, other.Entity));
            }

            Watch(Pairs[0].Left.Position.WithX(0), 0, 6);
        }
    }
}
