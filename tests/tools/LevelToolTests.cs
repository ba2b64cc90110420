/*
 * Drives the level tools the way a developer would, through lines of edit commands, and then reads
 * the resulting entities, gizmo lines or journal. xUnit builds a new instance for each case, so
 * each starts with its own Stage, and the constructor turns developer mode on before the first
 * command. Commands share one current selection: edit-new or edit-select sets it and later
 * edit-set, edit-mark and edit-run act on it, also across separate calls of Run. Marker and Markup
 * build on that and expect the markup entity to be named Markup.
 */
using Oathfield.Tools;
using static sm_scene_marker;

namespace Oathfield.Tests;

public sealed class LevelToolTests : IDisposable
{
    private readonly Stage stage = new();

    public LevelToolTests() => App.Developer = true;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The reach is the largest To per axis, counted up from zero, so a shape that draws nothing
    /// gives 0, 0, 0. The square is 4 deep, which a turn by 90 degrees brings onto X as 4 / 2 = 2;
    /// its height of 9 and its scale of 3 leave no trace. The box reaches 6 / 2 + 1 = 4 upwards
    /// because of its offset.
    /// </summary>
    [Theory]
    [InlineData("type=Circle radius=2", 12, 2, 0, 2)]
    [InlineData("type=Square size=[2,9,4] euler=[0,90,0] scale=[3,3,3]", 4, 2, 0, 1)]
    [InlineData("type=Box size=[2,6,4] offset=[0,1,0]", 12, 1, 4, 2)]
    [InlineData("type=7", 0, 0, 0, 0)]
    [InlineData("type=Circle selected=true", 0, 0, 0, 0)]
    public void ShapesHaveTheirLinesAndReach(string fields, int lines, float x, float y, float z)
    {
        Run($"edit-new Shape edit-attach sc_gizmos edit-set {fields} edit-run DrawOutline");
        Assert.Equal(lines, Gizmos.Drawn.Count);
        Yard.AssertNear(new(x, y, z), Gizmos.Drawn.Aggregate(Vector3.Zero, (most, line) => Vector3.Max(most, line.To)));
    }

    [Fact]
    public void ChildrenAreLinedUpAndSetOnGroundWithinReach()
    {
        Yard.Ground(height: (x, _) => x / 2);
        var helper = new Entity("Row").Add<M_Tools.sc_objects_helper>();
        var (buried, high) = (helper.Entity.AddChild("Buried"), helper.Entity.AddChild("High"));
        helper.LinePos();
        helper.SetRayCastPosition();
        // The children stand 10 apart towards negative X. The cast has moved neither of them yet,
        // as the helper gets its layer only afterwards.
        Assert.Equal([Vector3.Zero, new(-10, 0, 0)], [buried.Position, high.Position]);

        (helper.layer, high.Position, buried.Euler) = (LayerMask.All, new(-10, 150, 0), new(0, 70, 0));
        helper.SetRayCastPosition();
        helper.SetRayCastNormalRotation();
        Assert.True(Physics.Raycast(new Vector3(0, 90, 0), Vector3.Down, out var ground));
        Yard.AssertNear(ground.Point, buried.Position);
        // The ground climbs 1 for every 2 along X, which is a tilt of atan(0.5) = 26.57 degrees,
        // and the heading of 70 must survive it. DeltaAngle folds an X angle just below 360 to one
        // near 0.
        Yard.AssertNear(new(0, 70, 26.57f), buried.Euler with { X = Maths.DeltaAngle(0, buried.Euler.X) });
        Assert.Equal(150, high.Position.Y);
    }

    [Fact]
    public void AChainIsLinkedWalkedAndMended()
    {
        var markup = Markup("line", "0,0 10,0 20,0");
        var (a, b, c) = (Marker("lines/point_0"), Marker("lines/point_1"), Marker("lines/point_2"));
        // Neighbours are linked both ways, so the middle marker knows two and the ends one each.
        Assert.Equal([[b], [a, c], [b]], new[] { a.markers, b.markers, c.markers });
        Assert.Equal(90, a.Entity.Euler.Y, 0.01f);

        markup.EndDraw();
        markup.select = EnumSelect.element;
        markup.PointAt(new(11, 0, 0));
        // The marker nearest to the pointer comes first, and the rest of the chain is reached from
        // it through the links.
        Assert.Equal([b, a, c], markup.markers_select);
        markup.BrushSizePlus();
        // A press adds 0.5 to the selected markers and leaves the brush at 5, because something is
        // selected.
        Assert.Equal((5.5f, 5), (c.size.X, markup.brush_size.X));

        // From one end on to the other: a ring, of which each marker is selected once.
        foreach (float x in (float[])[20, 0])
        {
            markup.select = EnumSelect.marker;
            markup.PointAt(new(x, 0, 0));
            markup.Create();
        }

        markup.select = EnumSelect.element;
        markup.PointAt(Vector3.Zero);
        Assert.Equal((3, EnumCondition.start), (markup.markers_select.Count, markup.condition));
        markup.BrushSizePlus();
        // The sizes went from 5 to 5.5 before the ring was closed. A marker that the walk round
        // the ring selected twice would now stand at 6.5 instead of 6.
        Assert.Equal([6, 6, 6], new[] { a.size.X, b.size.X, c.size.X });

        markup.ClearEnd();
        // Removing the last marker must also take it out of both neighbours' lists, or the ring
        // would keep links to a dead marker.
        Assert.Equal([[b], [a]], new[] { a.markers, b.markers });
        markup.ClearSelect();
        Assert.False(a.Alive() || b.Alive());
    }

    [Fact]
    public void ABoxTakesTwoClicksAndBandsAreDrawnFromBothEnds()
    {
        var markup = Markup("box", "5,5 9,5");
        var box = Marker("boxs/point_0").Entity;
        // The heading is put in place of the height so that one comparison covers both: the box
        // stands at its first click and is turned 90 degrees towards the second.
        Yard.AssertNear(new(5, 90, 5), box.Position.WithY(box.Euler.Y));
        Run("edit-set marker_type=road edit-mark 0,0 0,10 edit-run EndDraw");
        markup.DrawOutline();
        Assert.Empty(Gizmos.Drawn);

        Run("edit-set draw=true edit-run DrawOutline");
        var upright = Gizmos.Drawn.Where(line => line.Color == Color.White).Select(line => line.To.Y).ToList();
        Assert.Equal((12, 1, 6), (upright.Count, MathF.Round(upright.Min()), MathF.Round(upright.Max())));
        // The road is 10 long, so a length above 9 picks out its long edges and drops the shorter
        // yellow strokes.
        var edges = Gizmos.Drawn.Where(line => line.Color == Color.Yellow && Vector3.Distance(line.From, line.To) > 9);
        // The band is 5 wide, with edges at -2.5 and 2.5. Both appear twice since each of the two
        // markers draws the band to its neighbour.
        Assert.Equal([-2.5f, -2.5f, 2.5f, 2.5f], edges.Select(line => line.From.X).Order());
    }

    [Fact]
    public void AnArrangementBringsTheWorkBackIntoAFreshScene()
    {
        string file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.json");
        Run("edit-open tool-yard edit-select Fitting/Coat edit-run SetBones");
        // Two entities share the path Fitting/Rock, so the second is found as Rock#1, counting
        // from 0.
        Run("edit-new Fitting/Rock models/nature/woods/boulder edit-new Fitting/Rock models/nature/woods/crag edit-set position=[1,2,3]");
        Run("edit-new Fitting/Area edit-attach sc_target edit-set size=[30,20]");
        // Run splits at spaces, so the value of notes arrives as two arguments that the command
        // has to join again.
        Run("edit-new Fitting/Markup edit-attach sm_scene_marker edit-set notes=two words edit-mark 0,0 5,0 edit-select Fitting");
        Run($"edit-save {file} edit-open tool-yard edit-load {file}");
        File.Delete(file);

        var crag = ScenePaths.Need("Fitting/Rock#1");
        Assert.Equal((new Vector3(1, 2, 3), "models/nature/woods/crag"), (crag.LocalPosition, Resources.PathOf(crag.Origin!)));
        Assert.Equal(new Vector2(30, 20), ScenePaths.Need("Fitting/Area").Get<sc_target>()!.size);
        var markup = Selection.Current!.GetInChildren<sm_scene_marker>()!;
        var points = markup.parents[0]!.GetAllInChildren<sm_marker>();
        // The link must lead to the newly made second point, not merely exist.
        Assert.Equal(("two words", points[1]), (markup.notes, Assert.Single(points[0].markers)));
        var coat = ScenePaths.Need("Fitting/Coat").Get<SkinnedRenderer>()!;
        Assert.All(coat.Bones.Append(coat.RootBone), bone => Assert.True(bone!.IsWithin(ScenePaths.Need("Fitting/Extra"))));
    }

    [Fact]
    public void AnArrangementLeavesTemplatesAloneThatHaveNoPath()
    {
        string file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.json");
        // This template is made from a delegate and not loaded from the resources. Saving and
        // loading must leave the references to it as they are, both in the single field and in the
        // list.
        var bench = new Entity("Bench").Add(new sc_test_controller { obj = new Template("Bare", () => new Entity("Bare")) });
        bench.grass_dynamics = [bench.obj];
        Run($"edit-select Bench edit-save {file} edit-load {file}");
        File.Delete(file);
        Assert.All([bench.obj, bench.grass_dynamics[0]], Assert.NotNull);
    }

    [Fact]
    public void TheSceneViewHoldsTheSceneStillAndGivesTheBrushTheMouse()
    {
        Yard.Ground();
        var camera = new Entity("Camera") { Position = new(3, 20, 4), Euler = new(89, 0, 0) }.Add<Camera>();
        var mover = new Entity("Mover").Add<sc_test3>();
        SceneView.Install();
        Run("edit-new Markup edit-attach sm_scene_marker edit-set create=true");
        stage.Tap(SceneView.Switch);
        var held = mover.temp;
        stage.Tick(9);
        stage.Input.Click(640, 360);
        stage.Tick(3);
        // From a height of 20 a camera pitched at 89 degrees meets the ground 20 * tan(1) = 0.35
        // away from the spot below it, which is within the tolerance of 0.5.
        Yard.AssertNear(new(3, 0, 4), Marker("points/point_0").Entity.Position, 0.5f);
        Assert.Equal(held, mover.temp);

        // On the way to a button the brush stays behind.
        stage.Input.PointAt(1270, 360);
        stage.Tick(3);
        Yard.AssertNear(new(3, 0, 4), ScenePaths.Need("Markup/Brush").Position, 0.5f);

        stage.Tap(SceneView.Switch);
        stage.Tick();
        Assert.NotEqual(held, mover.temp);
        Assert.Same(camera, Camera.Main);
    }

    [Fact]
    public void NormalsAreBakedWithRowsAlongXAndAMissingTerrainFailsTheCommand()
    {
        var field = HeightField.From(5, 5, 1, (x, z) => z > 2 ? z - 2 : 0);
        var terrain = new Entity("Ground").Add(new HeightFieldCollider { Field = field });
        var picture = terrain.Entity.Add<sc_create_normalmap>().CreateNormalTexture(terrain)!;
        // The ground is flat up to z = 2 and then rises 1 per 1. Pixel (0, 4) is flat and (4, 0)
        // is on the slope, so the first pixel coordinate follows Z and the second X.
        Assert.Equal((128, 128, 255, 255), picture.GetPixel(0, 4).ToBytes());
        // The slope's normal is 0.707 up and -0.707 along Z. Packed as (n + 1) / 2 * 255 that
        // gives 218 in blue for up and 37 in green for Z.
        Assert.Equal((128, 37, 218, 255), picture.GetPixel(4, 0).ToBytes());
        // Commands.Run is called directly because Run would fail the test on a command that fails.
        Assert.False(Commands.Run("edit-new Bare edit-attach sc_create_normalmap edit-run CreateNormalMap".Split(' ')));
    }

    [Theory]
    [InlineData("sieges Menu 1")]
    [InlineData("sieges Castle 1 -5")]
    [InlineData("parade 999")]
    [InlineData("chronicle Vorlund_14th -1")]
    [InlineData("split-terrain Hills 0 4 CreateFULL_4X4")]
    [InlineData("split-terrain Hills 2 999 CreateFULL_4X4")]
    [InlineData("split-terrain Hills 4 2 CreateFULL_4X4")]
    [InlineData("terrain Hills CreateTerrainLod")]
    [InlineData("path-node 1 2 sideways")]
    [InlineData("path-export")]
    [InlineData("edit-look 1,2,3 4,5,6 7,8,9")]
    public void AWrongArgumentFailsWithOneLineThatSaysWhatTheCommandTakes(string line)
    {
        Assert.False(Commands.Run(line.Split(' ')));
        string error = Assert.Single(Stage.Current.Journal.Errors);
        // The line must name the command and have a colon with text on both sides; the pattern
        // admits no line break after the command's name.
        Assert.Matches($"^.+ {line.Split(' ')[0]} [^\n]+: [^\n]+$", error);
    }

    /// <summary>
    /// On failure the journal's errors become the assertion's message, so a broken command explains
    /// itself.
    /// </summary>
    private static void Run(string line) => Assert.True(Commands.Run(line.Split(' ')), string.Join('\n', Stage.Current.Journal.Errors));

    private static sm_marker Marker(string path) => ScenePaths.Need($"Markup/{path}").Get<sm_marker>()!;

    private static sm_scene_marker Markup(string kind, string clicks)
    {
        Run($"edit-new Markup edit-attach sm_scene_marker edit-set marker_type={kind} edit-mark {clicks}");
        return Selection.Current!.Get<sm_scene_marker>()!;
    }
}
