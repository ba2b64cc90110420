/*
 * Measures what the camera sees in real battle scenes, by casting rays from the lens against the
 * triangles that are drawn, and in some tests against colliders. The tests put the player or the
 * free camera at many places, aim, let the game tick and then judge the picture. CheckStart and
 * CheckEngines do so through Look, which gathers nearby solid meshes with SolidThingsNear and
 * tests rays with Meets. Failures mostly collect in blocked, so that one run names all bad places.
 * Rig is the scene's camera, so a battle must be running before anything here uses it.
 */
using System.Collections.Concurrent;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using Oathfield.Scenes;
using static EnumClanName;

namespace Oathfield.Tests;

/// <summary>
/// Whoever enters a battle must see himself. He, and whoever serves an engine or tips the oil, must see what he does: rays from the
/// lens search the picture itself for solid things, and so find those too that have no collider to keep the camera off.
/// </summary>
public sealed class ClearViewTests
{
    /// <summary>Start places that lie in one cell of so many metres have the same view; aboard ship there is none like another.</summary>
    private const float CellSize = 3;
    /// <summary>
    /// Finer than on land, so that places a step apart on a deck are each looked at.
    /// </summary>
    private const float CellAboard = 0.5f;

    /// <summary>What is nearer than this many metres may fill this share of the picture.</summary>
    private const float Near = 1.5f;
    /// <summary>
    /// Of the 45 rays 11 may be stopped, which is 24%; 12 are 27% and fail.
    /// </summary>
    private const float MostHidden = 0.25f;

    /// <summary>
    /// The picture is sampled at the centres of a grid of this size.
    /// </summary>
    private const int Columns = 9, Rows = 5;

    /// <summary>
    /// Shared by all cases, since building a tree is costly and scenes use the same meshes. Null is
    /// kept as well, for a mesh without solid faces, so that it isn't examined again.
    /// </summary>
    private static readonly ConcurrentDictionary<Mesh, TriangleTree?> Trees = [];

    /// <summary>
    /// Starts empty for each case, because xUnit makes a new instance of the class for it.
    /// </summary>
    private readonly List<string> blocked = [];

    private static sc_camera2 Rig => sc_camera2.instance;

    [Theory]
    [InlineData("BattleField", EnumGameMod.CustomBattle)]
    [InlineData("Village", EnumGameMod.CustomBattle)]
    [InlineData("Village", EnumGameMod.BattleOfNations)]
    [InlineData("Castle", EnumGameMod.CustomBattle, 0)]
    [InlineData("Castle", EnumGameMod.CustomBattle, 1)]
    [InlineData("Castle", EnumGameMod.CustomBattle, 2)]
    [InlineData("Castle", EnumGameMod.BattleOfNations)]
    [InlineData("Town", EnumGameMod.CustomBattle)]
    [InlineData("Town", EnumGameMod.BattleOfNations)]
    [InlineData("Port", EnumGameMod.CustomBattle)]
    [InlineData("Port", EnumGameMod.BattleOfNations)]
    [InlineData("Port", EnumGameMod.Battle)]
    [InlineData("BattleSea", EnumGameMod.Battle)]
    [InlineData("BattleSea", EnumGameMod.BattleOfNations)]
    public void EveryStartAndEveryCrewPlaceHasAClearView(string scene, EnumGameMod mode, int landscape = 0)
    {
        using (var battle = new SmallBattle(mode, scene: scene, prepare: () =>
        {
            // Set in the preparation, as the landscape and the armies have to be known before the
            // scene is built.
            Prefs.SetInt("landscape", landscape);
            if (mode == EnumGameMod.Battle)
            {
                FieldBattleTests.HandOff(SmallBattle.Army(France, (1, 14)), SmallBattle.Army(England, (1, 8)));
            }
        }))
        {
            battle.Play(1);
            battle.Game.script_man = new Recruit(EnumWeaponLocalType.sword) { Player = true, Baked = false }.Enlist(0, Vector3.Zero, 0);
            battle.Play(1.5f);

            // A catapult may stand behind anybody, and rolls away.
            battle.Game.siege.FindAll(engine => engine.type == sc_siege.EnumSiegeType.catapult)
                .ForEach(engine => engine.Entity.Active = false);
            // Of the starts in one cell only the first is checked.
            foreach (var (place, yaw) in StartsOf(battle.Game.game_setting, mode)
                .DistinctBy(start => Cell(start.Place, mode == EnumGameMod.Battle ? CellAboard : CellSize)))
            {
                CheckStart(battle, place, yaw);
            }

            // Comes after the starts, because it adds engines that would stand in the view there.
            if (mode == EnumGameMod.CustomBattle)
            {
                CheckEngines(battle);
            }
        }

        Assert.True(blocked.Count == 0, string.Join('\n', blocked));
    }

    [Theory]
    [InlineData("BattleField")]
    [InlineData("Village")]
    [InlineData("Castle")]
    [InlineData("Town")]
    [InlineData("Port")]
    [InlineData("BattleSea")]
    [InlineData("arena")]
    public void TheFreeCameraStaysOverLandOrSea(string scene)
    {
        const int steps = 8;
        using var battle = new SmallBattle(EnumGameMod.BattleOfNations, scene: scene);
        battle.Play(1);
        Rig.SetCamera((int)EnumCamera.free);
        for (int place = 0; place <= steps * steps; place++)
        {
            // The number is split into a row and a column: place 10 gives x = 1 and z = 2, so one
            // eighth and two eighths of the way between the limits.
            var (x, z) = Math.DivRem(place, steps);
            // The height given here is far down, so the height of the lens is up to the camera's
            // own tick. The ray must then find land or water below it.
            Rig.Entity.Position = new Vector3(
                float.Lerp(Rig.fc_limit_x.X, Rig.fc_limit_x.Y, x / (float)steps),
                -50,
                float.Lerp(Rig.fc_limit_z.X, Rig.fc_limit_z.Y, z / (float)steps));
            battle.Stage.Tick();
            var lens = Rig.main_camera.Entity.Position;
            Assert.True(
                Physics.Raycast(lens, Vector3.Down, out _, 300, LayerMask.Of(Layers.Ground, Layers.Water)),
                $"There is nothing under {lens}.");
        }
    }

    [Theory]
    [InlineData("Castle")]
    [InlineData("Town")]
    [InlineData("Port")]
    public void TheFreeCameraHasAFreeViewAboveTheFallenAndIsHeldByNoWall(string scene)
    {
        const float free = 2;
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: scene);
        battle.Play(1);
        var man = new Recruit(EnumWeaponLocalType.sword) { Player = true, Baked = false }.Enlist(0, Vector3.Zero, 0);
        foreach (var (number, (place, yaw)) in StartsOf(battle.Game.game_setting, EnumGameMod.CustomBattle)
            .DistinctBy(start => Cell(start.Place, CellSize)).Index())
        {
            // Turns each further start by a quarter, so that walls are met from several sides:
            // start 6 with yaw 30 looks to 30 + 2 * 90 = 210.
            float heading = yaw + number % 4 * 90;
            man.HoldAt(new Entity("Start") { Position = place });
            // Follows the man for half a second first, so that the free camera takes over from the
            // view that a falling player has, and not from wherever the last round ended.
            Rig.SetCamera((int)EnumCamera.man_0, man.Entity);
            Aim(place, heading, pitch: 9);
            battle.Play(0.5f);
            Rig.SetCamera((int)EnumCamera.free);
            battle.Stage.Tick(2);
            // Measured before the flight, to tell a bad beginning from a camera that flew up
            // against a wall.
            float first = FreeAhead();
            battle.Stage.Input.Press(Key.W);
            battle.Play(5);
            battle.Stage.Input.Release(Key.W);
            if (first < free || FreeAhead() < free)
            {
                blocked.Add($"fallen at {place}, heading {heading}: {first} m free, and {FreeAhead()} m after the flight");
            }
        }

        Assert.True(blocked.Count == 0, string.Join('\n', blocked));

        // Metres to the first collider in the camera's mask straight ahead, or 100 if there is
        // none so near.
        static float FreeAhead() =>
            Physics.Raycast(Rig.main_camera.Entity.Position, Rig.camera_root.Forward, out var hit, 100, Rig.mask) ? hit.Distance : 100;
    }

    /// <summary>Two corners whose ways out lead back to one another, and eaves from under which it finds out bit by bit.</summary>
    [Theory]
    [InlineData("Castle", -25.7f, 1.7f, -2.7f, 310, -6, 4)]
    [InlineData("Town", -29.7f, 1.7f, 51.7f, 158, -3, 0)]
    [InlineData("Port", -30.14f, 6.41f, -42.86f, 285, 25, 7)]
    public void TheFreeCameraDoesNotTrembleInACorner(string scene, float x, float y, float z, float heading, float pitch, float least)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: scene);
        battle.Play(1);
        Rig.SetCamera((int)EnumCamera.free);
        var start = new Vector3(x, y, z);
        Aim(start, heading, pitch);
        battle.Stage.Input.Press(Key.W);
        (var last, int returns) = (Vector3.Zero, 0);
        for (int tick = 0; tick < 150; tick++)
        {
            // The step is what the tick really moved the rig, after all corrections, not what the
            // key asked for.
            var before = Rig.Entity.Position;
            battle.Stage.Tick();
            var step = Rig.Entity.Position - before;
            // A negative product means that the step goes against the one before: (1, 0, 0) after
            // (-1, 0, 0) gives -1. The first step is compared with zero and never counts.
            returns += Vector3.Dot(step, last) < 0 ? 1 : 0;
            last = step;
        }

        Assert.InRange(returns, 0, 10);
        // Standing still would not tremble either, so the camera must also have got away by the
        // given distance. With 0 that is not asked.
        Assert.True(Vector3.Distance(Rig.Entity.Position, start) >= least);
    }

    /// <summary>Signs, and the lanterns of a tavern, hang where the camera passes behind whoever walks along the houses.</summary>
    [Fact]
    public void NothingThatHangsOverAStreetHidesWhoWalksBelow()
    {
        using (var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: "Town"))
        {
            battle.Play(1);
            battle.Game.script_man = new Recruit(EnumWeaponLocalType.sword) { Player = true, Baked = false }.Enlist(0, Vector3.Zero, 0);
            battle.Play(1.5f);
            // Walks along the street in half metres, 24 places from 30 to 41.5, with the view
            // along it.
            for (float x = 30; x < 42; x += 0.5f)
            {
                CheckStart(battle, new Vector3(x, 0, 37.3f), yaw: 90);
            }
        }

        Assert.True(blocked.Count == 0, string.Join('\n', blocked));
    }

    /// <summary>
    /// Battle takes the crew points of the first living ship only. CustomBattle takes a field of
    /// points around each spawn point and the exact posts of archers and swordsmen. Any other mode
    /// takes points spread over the spawn areas, whose width and height serve as half extents.
    /// </summary>
    private static IEnumerable<(Vector3 Place, float Yaw)> StartsOf(ClassGameSetting level, EnumGameMod mode) => mode switch
    {
        EnumGameMod.Battle => level.team.SelectMany(team => team.ships).Where(slot => slot.ship.Alive()).Take(1)
            .SelectMany(slot => slot.ship!.man_points!.Children.ToArray()).Select(point => (point.Position, point.Euler.Y)),
        EnumGameMod.CustomBattle => level.spawn_points.SelectMany(ring => ring.points).SelectMany(point => Around(point.Entity, 5, 5))
            .Concat(level.spawn_area.SelectMany(area => area.archer_points.Concat(area.swordsman_points))
                .Select(post => (post.position, post.rotation.Y))),
        _ => level.spawn_area.SelectMany(area => area.area).SelectMany(area => Around(area.Entity, area.width, area.height)),
    };

    /// <summary>
    /// Gives 25 points, five by five, in the entity's own space, so that the field turns with it;
    /// all share its yaw. With a half width of 5 the points lie at -5, -2.5, 0, 2.5 and 5.
    /// </summary>
    private static IEnumerable<(Vector3 Place, float Yaw)> Around(Entity middle, float halfWidth, float halfDepth) =>
        from x in new[] { -1, -0.5f, 0, 0.5f, 1 }
        from z in new[] { -1, -0.5f, 0, 0.5f, 1 }
        select (middle.PointToWorld(new Vector3(x * halfWidth, 0, z * halfDepth)), middle.Euler.Y);

    /// <summary>
    /// The casts cut towards zero: with size 3, 4.5 falls in cell 1 and -4.5 in cell -1, while 2.9
    /// and -2.9 both fall in cell 0.
    /// </summary>
    private static (int X, int Y, int Z) Cell(Vector3 place, float size) =>
        ((int)(place.X / size), (int)(place.Y / size), (int)(place.Z / size));

    /// <summary>
    /// Needs script_man to be enlisted already. Moves him to the start, aims the camera from behind
    /// him and reports both a crowded picture and a player who isn't in it.
    /// </summary>
    private void CheckStart(SmallBattle battle, Vector3 place, float yaw)
    {
        var man = battle.Game.script_man!;
        float height = MathF.Max(2.5f, battle.Game.game_setting.spawn_height);
        // The ray begins as far above the place as it ends below: with 2.5 it covers 5 m. If it
        // meets nothing, the place itself is used, height included.
        bool stands = Physics.Raycast(place + Vector3.Up * height, Vector3.Down, out var ground, height * 2, Layers.StaticDefault);
        if (stands && !battle.Game.layer_mask_spawn.Has(ground.Entity.Layer))
        {
            // Nobody starts in a rock.
            return;
        }

        // On a ship he would else be drawn back to the place that he was given.
        man.HoldAt(new Entity("Start") { Position = stands ? ground.Point : place, Euler = new Vector3(0, yaw, 0) });
        Rig.SetCamera((int)EnumCamera.man_0, man.Entity);
        Aim(man.Entity.Position, yaw, pitch: 9);
        // The lens is placed by the camera's own ticks, so looking earlier would judge the
        // previous place.
        battle.Stage.Tick(2);
        Look($"start at {place}, heading {yaw}", man.Entity.Position + Vector3.Up * 1.5f);
        // Two heights of the upper body are asked for, so that a head at the very edge of the
        // picture isn't enough.
        if (!(Shows(man, 1.3f) && Shows(man, 1.6f)))
        {
            blocked.Add($"start at {place}, heading {yaw}: he doesn't see himself");
        }
    }

    /// <summary>Whether the lens has a height of the man in its picture, and not so near that he dissolves.</summary>
    private static bool Shows(sc_man man, float height)
    {
        // Inside the picture means both coordinates between 0 and 1 and a positive depth, as a
        // point behind the lens could project there too. Whether something stands in between is
        // not asked here; Look does that.
        var (point, camera) = (man.Entity.Position + Vector3.Up * height, Rig.main_camera);
        return camera.WorldToViewport(point) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 }
            && Vector3.Distance(point, camera.Entity.Position) > camera.Clearance;
    }

    private void CheckEngines(SmallBattle battle)
    {
        var game = battle.Game;
        (game.rams_active, game.towers_active) = (true, true);
        // Rams and towers are switched on before this call, so that they are among the engines it
        // creates.
        battle.Fight.CreateSiegeWeapons(false);
        battle.Play(0.5f);
        foreach (var engine in game.siege)
        {
            foreach (var (number, place) in engine.place.Index())
            {
                // Whoever commands the engine looks through its own camera at its own point; the
                // others are followed like a man on foot.
                bool commands = engine.controlled && number == engine.controll_place;
                game.script_man!.SetPosition(place.point.Position, false);
                Rig.SetCamera(
                    (int)(commands ? engine.camera_type : EnumCamera.man_2),
                    commands ? engine.camera_point : game.script_man.Entity);
                // SetCamera comes first because it decides the target that is aimed at here.
                Aim(Rig.target!.Position, engine.Entity.Euler.Y, pitch: 5);
                battle.Play(1);
                // No subject is given, so only the share of the picture counts: a man may be
                // partly covered by the engine he serves.
                Look($"place {number} of {engine.Entity.Name} at {engine.Entity.Position}");
            }
        }

        // Levels without oil are passed over, and so is a pot that no longer lives.
        if (game.game_setting.oil_pot.oil_pot is { } pot && pot.Alive())
        {
            pot.Entity.Active = true;
            Rig.SetCamera((int)EnumCamera.balista, pot.camera_point);
            // Looks almost straight down, as whoever tips the oil has to see what is below.
            Aim(pot.camera_point.Position, pot.Entity.Euler.Y, pitch: 82);
            battle.Play(1);
            Look("the oil");
        }
    }

    /// <summary>
    /// Puts the rig on the target and sets both angles directly. The callers choose the camera
    /// first and let the battle tick afterwards, which is when the lens follows.
    /// </summary>
    private static void Aim(Vector3 target, float yaw, float pitch)
    {
        Rig.Entity.Position = target;
        Rig.SetRotationHor(yaw);
        (Rig.rotate_y, Rig.rotate, Rig.rotate_timer) = (pitch, true, 0);
    }

    /// <param name="subject">What must not be hidden at all.</param>
    private void Look(string what, Vector3? subject = null)
    {
        var (camera, system) = (Rig.main_camera, Stage.Get<RenderSystem>());
        // Collects again as long as models had to be waited for, since a queue filled before they
        // were there would lack them and the view would seem free.
        do
        {
            system.Collect(camera);
        }
        while (system.Queue.AwaitModels());

        var eye = camera.Entity.Position;
        var things = SolidThingsNear(eye, system.Queue);
        // Rays go through the middles of the cells, so none lies on the border: the first column
        // is at 0.5 / 9 of the width.
        var rays = from x in Enumerable.Range(0, Columns)
                   from y in Enumerable.Range(0, Rows)
                   select camera.ScreenRay(new Vector2((x + 0.5f) / Columns * Screen.Width, (y + 0.5f) / Rows * Screen.Height)).Direction;
        // Only what the first 1.5 m of a ray meets counts as hiding the picture.
        float hidden = rays.Count(way => Meets(things, eye, way * Near)) / (float)(Columns * Rows);
        // The subject is tested over the whole way from the lens, however far, and a single hit is
        // enough. Without a subject only the share decides.
        if (hidden > MostHidden || subject is { } point && Meets(things, eye, point - eye))
        {
            blocked.Add($"{what}: {hidden:0%} hidden from {eye}");
        }
    }

    private static List<(Matrix4x4 Inverse, TriangleTree Tree)> SolidThingsNear(Vector3 eye, RenderQueue queue)
    {
        // Things further than this from the lens are left out, so the rays asked about should not
        // be longer; a subject beyond it could be hidden unnoticed.
        const float reach = 6;
        var things = new List<(Matrix4x4, TriangleTree)>();
        foreach (var batch in queue.Filled)
        {
            // Distance is taken to the nearest point of the mesh's box: the eye is brought into
            // mesh space, clamped to the box and placed back in the world. An eye at (5, 1, 0)
            // before a box that ends at x = 2 is measured from (2, 1, 0). The tree is asked for
            // last, so that none is built for far things.
            foreach (var copy in batch.Shading == Shading.Surface ? batch.All : [])
            {
                // Men, engines and leaves give way to the lens.
                if (copy.Bones is 0 or (float)Handling.Swept && Matrix4x4.Invert(copy.World, out var inverse)
                    && Vector3.Distance(
                        copy.Place(Vector3.Clamp(Vector3.Transform(eye, inverse), batch.Mesh.Low, batch.Mesh.High)), eye) < reach
                    && Trees.GetOrAdd(batch.Mesh, TreeOf) is { } tree)
                {
                    // The inverse goes along with the tree, as one tree in mesh space serves all
                    // copies of the mesh.
                    things.Add((inverse, tree));
                }
            }
        }

        return things;
    }

    /// <summary>
    /// The identity matrix keeps the corners in the mesh's own space, where Meets expects them.
    /// Faces are taken as three indices each and judged by their first corner alone. Null means
    /// that nothing solid is left.
    /// </summary>
    private static TriangleTree? TreeOf(Mesh mesh)
    {
        var (vertices, indices) = (new List<Vertex>(), new List<int>());
        mesh.CopyTo(vertices, indices, Matrix4x4.Identity);
        Vector3[] corners = [.. indices.Chunk(3)
            .Where(face => !Yields(vertices[face[0]]))
            .SelectMany(face => face.Select(i => vertices[i].Position))];
        return corners.Length > 0 ? new TriangleTree(corners) : null;
    }

    /// <summary>
    /// The surface and its flags share the top byte of the binding. The shift binds tighter than
    /// the mask, and the tinted bit is cleared before comparing, so that tinted leaves are still
    /// known as leaves.
    /// </summary>
    private static bool Yields(Vertex corner) =>
        (corner.Binding >> 24 & MeshBuilder.YieldingBit) != 0
        || (Surface)(corner.Binding >> 24 & ~MeshBuilder.TintedBit) is Surface.Leaves or Surface.Thatch or Surface.Grass;

    /// <summary>
    /// The way keeps its length when it is brought into mesh space, so a hit is a share of the way
    /// and is the same in either space, even for scaled copies. Hits in the last hundredth don't
    /// count, so that a surface at the very end hides nothing: of 1.5 m the first 1.485 m matter.
    /// </summary>
    private static bool Meets(List<(Matrix4x4 Inverse, TriangleTree Tree)> things, Vector3 from, Vector3 way) =>
        things.Exists(thing => thing.Tree.FirstHit(
            Vector3.Transform(from, thing.Inverse), Vector3.TransformNormal(way, thing.Inverse), reach: 1) < 0.99f);
}
