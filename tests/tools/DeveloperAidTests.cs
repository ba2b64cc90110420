/*
 * Exercises the developer helpers: the on-screen log, screenshots, bulk material changes, bone
 * mapping, the render test grids, arrow aiming and the physics sample. Each test sets up a small
 * scene on its own stage, moves time on with Tick where frames matter, and reads the result from
 * the objects or from the journal through Logged. Expected numbers depend on the count of ticks,
 * so a changed step length or an extra tick can break them.
 */
using M_Tools;
using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class DeveloperAidTests : IDisposable
{
    private readonly Stage stage = new();

    /// <summary>
    /// Evaluated on each use, so it also holds lines written after an earlier look.
    /// </summary>
    private IEnumerable<string> Logged => stage.Journal.Lines.Select(line => line.Text);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The second line comes at tick 300, and the first leaves between ticks 890 and 910, which is
    /// about 600 ticks after the newest line and not after its own arrival. The second then needs a
    /// further 600 and is gone by tick 1510.
    /// </summary>
    [Fact]
    public void LogLinesLeaveOneByOneAfterAQuietTime()
    {
        var log = new Entity("Log").Add<sc_tool_log>();
        log.AddLogTest();
        stage.Tick(300);
        log.AddLog("Second", Color.White);
        stage.Tick(590);
        var first = log.logs[0];
        stage.Tick(20);
        Assert.Equal((false, "Second"), (first.Alive(), Assert.Single(log.logs)!.Text));
        stage.Tick(600);
        Assert.Empty(log.logs);
    }

    /// <summary>
    /// The second press comes while the first shot may still be under way, yet both must end up in
    /// files with their own numbers. While shots are being taken the camera draws into a target,
    /// which must be null again afterwards.
    /// </summary>
    [Fact]
    public void QuickPressesEachSaveAScreenshotAndGiveTheCameraBack()
    {
        var folder = Directory.CreateTempSubdirectory();
        Screen.SetResolution(32, 16, fullscreen: false);
        var camera = new Entity("Camera").Add<Camera>();
        // The helper takes its directory relative to the content folder, hence the conversion. The
        // last part, "new", does not exist yet, so the helper has to create it.
        var shots = camera.Entity.Add(
            new sc_screen_shot { mainCam = camera, directoryName = Path.GetRelativePath(ContentFolder.Path, folder.FullName) + "/new" });
        stage.Tap(Key.Q);
        stage.Tap(Key.Q);
        Assert.NotNull(camera.Target);
        stage.Tick(180);

        // Sorted because the order in which a directory lists its files is not guaranteed.
        Assert.Equal(["Screen_1.png", "Screen_2.png"], folder.GetFiles("new/*").Select(file => file.Name).Order());
        Assert.True(camera.Target is null && !shots.showText);
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(EnumMaterialType.Standard, false, false, false, false)]
    [InlineData(EnumMaterialType.LegasyDefuse, true, false, false, false)]
    [InlineData(EnumMaterialType.LegasySpecular, true, true, false, false)]
    [InlineData(EnumMaterialType.QR_LegasySpecular, true, true, true, true)]
    public void AKindDecidesWhatAMaterialIsGiven(EnumMaterialType kind, bool colored, bool shines, bool hasMaps, bool meshGetsShader)
    {
        var (listed, found, tooDeep) = (new Material(), new Material(), new Material());
        var root = new Entity("Helpers");
        // Each chain has steps + 2 children below the root, so one renderer sits 7 levels down and
        // the other 8. The first must be found by the mesh helper and the second left alone.
        foreach (var (material, steps) in new[] { (found, 5), (tooDeep, 6) })
        {
            Enumerable.Range(0, steps + 2).Aggregate(root, (above, _) => above.AddChild("part")).Show(Meshes.Cube, material);
        }

        // The null entry checks that empty places are skipped, and the normal map sits at the same
        // index as the material that should receive it.
        var list = root.Add(new sc_materials_helper { materials = [null, listed], textures_normal = [null, Texture.White] });
        var meshes = root.Add<sc_mesh_materials_helper>();
        foreach (var helper in (MaterialHelper[])[list, meshes])
        {
            (helper.type, helper.color) = (kind, Color.Red);
            helper.set_shader = helper.set_color = helper.set_color_surface = helper.set_shininess = list.set_textures = true;
        }

        list.SetMaterials();
        meshes.SetMaterials();
        Assert.Equal((colored, colored, shines), (listed.Shading is not null, listed.Color == Color.Red, listed.Has("_Shininess")));
        Assert.Equal((hasMaps, hasMaps), (listed.Has("_SurfaceColor"), listed.GetTexture("_NormalMap") is not null));
        // White is the colour of the material that lies too deep, whichever kind is chosen, so it
        // shows that the search stopped before it.
        Assert.Equal((meshGetsShader, colored, Color.White), (found.Shading is not null, found.Color == Color.Red, tooDeep.Color));
    }

    /// <summary>
    /// Only layer 8 has textures here. Its picture is replaced by texture_simple_6 and its bump map
    /// by texture_simple_n, while the unset _Splat1 must stay null and not be given a plain
    /// texture.
    /// </summary>
    [Fact]
    public void OnlyFilledSplatLayersAreMadePlain()
    {
        var ground = new Material().SetTexture("_Splat8", Texture.White).SetTexture("_Splat8_bumpMap", Texture.White);
        new Entity("Helper").Add(new sc_materials_helper { type = EnumMaterialType.QR_SplatMapSetSimpleTextures, materials = [ground] })
            .SetMaterials();
        Assert.Equal(
            [null, Resources.Need<Texture>("texture_simple_6"), Resources.Need<Texture>("texture_simple_n")],
            new[] { "_Splat1", "_Splat8", "_Splat8_bumpMap" }.Select(ground.GetTexture));
    }

    /// <summary>
    /// The target has two bones called "hip", and the first of them is taken. "tail" has no
    /// partner, so its place becomes null and one line is logged, while the root bone, also "tail",
    /// stays as it was.
    /// </summary>
    [Fact]
    public void ABoneWithoutANamesakeIsReportedAndLeftEmpty()
    {
        var (own, target) = (Skin("tail", "hip"), Skin("hip", "hip"));
        var tail = own.RootBone;
        own.Entity.Add(new sc_set_mesh_bones { target = target.Entity }).SetBones();
        Assert.Equal([null, target.Bones[0], tail], own.Bones.Append(own.RootBone));
        Assert.Equal(["Unable to map bone \"tail\" to target skeleton."], Logged);

        static SkinnedRenderer Skin(params string[] names)
        {
            Entity?[] bones = [.. names.Select(name => new Entity(name))];
            return new Entity("Skin").Add(new SkinnedRenderer(new Skeleton(("hip", null, 0, 0, 0))) { Bones = bones, RootBone = bones[0] });
        }
    }

    [Fact]
    public void EveryGridReplacesTheLastAndUnseenRenderersAreSwitched()
    {
        stage.Load(RenderTestScene.SceneName);
        var controller = Entity.FindComponent<sc_test_controller>()!;
        // Found by reflection, so a new Create method with one parameter is run too, provided it
        // accepts the number 2.
        var grids = Inspector.MethodsOf(controller).Where(method => method.Name.StartsWith("Create") && method.GetParameters().Length == 1);
        Assert.All(grids, grid => grid.Invoke(controller, [2]));
        Assert.Empty(stage.Journal.Errors);
        Assert.Single(Logged, "Combine");
        controller.CreateTreeGibrid(2);
        // Four copies set 3 units apart must be all that is left; copies remaining from the grids
        // before would raise the child count and the text.
        controller.CreateObjects(3, (Template?)null, false);
        Assert.Equal([new(0, 0, 0), new(0, 0, 3), new(3, 0, 0), new(3, 0, 3)], controller.objects.Select(copy => copy.Position));
        Assert.Equal((4, "Count: 4"), (controller.batching_root!.ChildCount, controller.text_count!.Text));

        // Moved out of the camera's view, with a frame run before the renderers are judged. The
        // first call switches that renderer off, and the second switches it on again although the
        // object has not moved.
        controller.objects[0].Position = new(-90, 0, -90);
        stage.Tick();
        controller.DeactivateInvisibleRenderers();
        Assert.Equal([false, true, true, true], controller.objects.Select(copy => copy.Get<Renderer>()!.Enabled));
        controller.DeactivateInvisibleRenderers();
        Assert.True(controller.objects[0].Get<Renderer>()!.Enabled);
    }

    /// <summary>
    /// The aim keeps the target's horizontal place and is raised to make up for the drop: by 1.74
    /// at distance 87 on level ground. At distance 75 the raise is 1.268 when shooting down and
    /// 1.321 when shooting up.
    /// </summary>
    [Theory]
    [InlineData(0, 87, 1.74f)]
    [InlineData(-45, 60, -43.732f)]
    [InlineData(45, 60, 46.321f)]
    public void ArrowsAreAimedAboveTheirTarget(float height, float away, float aim) =>
        Yard.AssertNear(new(0, aim, away), new sc_test().CalcArrow(Vector3.Zero, new(0, height, away), false), 0.001f);

    [Fact]
    public void TheSampleHearsOfJointsParticlesAndClicksWhileSwitchedOff()
    {
        stage.Load(ToolYardScene.SceneName);
        var spray = new Entity("Spray") { Position = new(50, 53, 0) };
        // A single particle falls straight down onto the box below. With gravity off for the box,
        // its speed comes from that one hit alone: a push of 5 during one force step.
        spray.Add(new ParticleSystem { Rate = 0, Burst = 1, Lifetime = 5, Scatter = 0, Velocity = Vector3.Down * 6 });
        spray.Add<ParticleCollisions>();
        spray.Add<Tutoreal>();
        var struck = Yard.Box(new(50, 50, 0), Vector3.One).Entity.Add(new Body { UseGravity = false });
        stage.Tick(120);
        Yard.AssertNear(Vector3.Down * 5 * Physics.ForceTime, struck.Velocity);
        Assert.Contains("script was removed", Logged);
        Assert.Contains(Logged, line => line.StartsWith("Joint Broke!, force: 65"));
        Assert.Contains("The broken joint exerted a reaction force of (0.00, 65.40)", Logged);

        var pixel = Camera.Main!.WorldToScreen(ScenePaths.Need("Samples/Hinge").Position);
        // The height is turned over because the projected point and the click measure it from
        // opposite edges of the screen. The click comes last, since it leaves the scene.
        stage.Input.Click(pixel.X, Screen.Height - pixel.Y);
        stage.Tick(2);
        Assert.Equal(Tutoreal.NextScene, SceneLoader.ActiveName);
    }

    /// <summary>
    /// The anchor is set back by the arm, so the pivot lies at x = 0 in both cases and the box
    /// hangs to its right or its left. The sign of the torque follows the side: about 65.4 for an
    /// arm of 1 and -130.8 for -2.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-2)]
    public void AFlatHingeThatBreaksAtItsStopTellsTheTorqueItBore(float arm)
    {
        var sign = Yard.Box(new(arm, 50, 0), Vector3.One).Entity;
        sign.Add(new Body { Mass = 20 });
        var hinge = sign.Add(new Hinge2D { Anchor = Vector3.Left * arm, MinAngle = -1, MaxAngle = 1 });
        sign.Add<Tutoreal>();
        stage.Tick(60);
        // Lowered only after 60 ticks, when the box rests against its stop, so that the joint
        // breaks on the next tick while bearing the settled load.
        hinge.BreakForce = 1;
        stage.Tick();
        Assert.Equal(65.4f * arm, hinge.ReactionTorque, 1f);
        Assert.Contains($"The broken joint exerted a reaction torque of {hinge.ReactionTorque}", Logged);
    }
}
