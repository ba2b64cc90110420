/*
 * Builds a flat field with two cameras and a panel of buttons that fill it with grids of copies,
 * to compare how different ways of drawing them perform. Build makes an sc_test_controller from
 * Stocked, gives it its grid root and cameras, and calls LayOut last, because the buttons and
 * labels are wired to that controller. Stocked describes the things as templates, which are
 * wrapped by small helpers such as Plain, Kept and Levelled. The side field links the slider to
 * the grid buttons.
 */
using M_Tools;
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>A lawn, and a button for each kind of thing that can be put on it by the hundred.</summary>
[Scene(SceneName)]
public sealed class RenderTestScene : Scene
{
    public const string SceneName = "render-test";

    private const float Step = 3;
    private const int FirstSide = 20;
    private const int LongestSide = 100;

    /// <summary>
    /// One material shared by the copies of Plain and Levelled, so a change to it recolours them
    /// together.
    /// </summary>
    private static readonly Material Green = new() { Color = Color.Hex(0x7C9A48) };

    private sc_test_controller controller;
    /// <summary>
    /// Written by the slider and read by a grid button at the moment it is clicked.
    /// </summary>
    private int side = FirstSide;

    public override void Build()
    {
        // The height function returns 0 everywhere, so the lawn is flat and copies can stand at
        // one level.
        var lawn = new Terrain(1200, 200, 0.07f, (_, _) => 0, (_, _) => default);
        new Entity("Lawn").Add(new TerrainRenderer(lawn) { Material = GroundPalette.Meadow.ToMaterial() });
        controller = new Entity("Controller").Add(Stocked());
        controller.batching_root = new Entity("Grid");
        controller.Entity.Add(new Drel.drel_test_controller { prefabs = [controller.obj!, controller.tree_deffault!] });

        var rig = controller.camera_transform = new Entity("Rig") { Position = new(-8, 9, -8), Euler = new(20, 45, 0) };
        controller.camera_standard = Eye(rig, "Camera").Entity;
        // This second camera starts switched off and draws into a picture of half the screen's
        // width and height, a quarter of its pixels: 960 by 540 on a 1920 by 1080 screen.
        var indirect = Eye(rig, "Camera with a target");
        (indirect.Target, indirect.Entity.Active) = (new Texture(Screen.Width / 2, Screen.Height / 2), false);
        controller.camera_render_texture = indirect.Entity;
        indirect.Entity.Add<Monitor>();
        LayOut(Ui.Screen("Controls"));
    }

    /// <summary>
    /// Both cameras hang on the same rig and carry the main tag, so turning the rig turns either
    /// view.
    /// </summary>
    private static Camera Eye(Entity rig, string name) => new Entity(name, rig) { Tag = Camera.MainTag }.Add<Camera>();

    /// <summary>Each family comes with the engine's own choice of detail, at fixed levels, and as a group of levels.</summary>
    private static sc_test_controller Stocked()
    {
        var barrel = Resources.Need<Template>("goods/barrel");
        var (tuft, flowers, oak) = (Model.Of(Undergrowth.Tussock), Model.Of(Undergrowth.Flowers), Model.Of(Trees.Oak));
        var horse = Resources.Need<Template>("horse/rouncey/bay");
        return new sc_test_controller
        {
            step = Step,
            obj = Plain(Meshes.Cube),
            obj2 = Plain(Meshes.Sphere),
            obj_rotate = With(Plain(Meshes.Cube), copy => copy.Add<Spinner>()),
            obj_static = Plain(Meshes.Cube),
            obj_empty = new Template("Empty", () => new Entity("Empty").Add<sc_test_script_a>().Entity),
            barrel_standart = Kept(barrel, Detail.Near),
            barrel_mobile = Kept(barrel, Detail.Far),
            barrel_legasy = Kept(barrel, Detail.Middle),
            barrel_deffault = barrel,
            horse_skin = horse,
            horse_batch = Rigid(horse, shadows: true),
            horse_batch_ns = Rigid(horse, shadows: false),
            grass_deffault = Plain(tuft),
            grass_dynamic = Kept(Plain(tuft), Detail.Near),
            grass_gibrid = Levelled(tuft, radius: 1),
            grass_dynamics = [Plain(tuft), Plain(flowers), Plain(Model.Of(Undergrowth.Tuft))],
            grass_deffault2 = Plain(flowers),
            grass_dynamic2 = Kept(Plain(flowers), Detail.Near),
            grass_gibrid2 = Levelled(flowers, radius: 1),
            tree_deffault = Plain(oak),
            tree_dynamic = Kept(Plain(oak), Detail.Near),
            tree_gibrid = Levelled(oak, radius: 7),
        };
    }

    /// <summary>
    /// A template holds a recipe and not an object: the function runs anew for each copy.
    /// </summary>
    private static Template Plain(Model model) => new(model.Name, () => new Entity("Copy").Show(model, Green).Entity);

    /// <summary>
    /// Wraps a template without altering it; the change is applied to each copy as it is made. So
    /// the barrel can serve as it is and in three fixed details.
    /// </summary>
    private static Template With(Template template, Action<Entity> change) => new(template.Name, () => template.Instantiate(change));

    /// <summary>
    /// Sets the detail on all meshes below the copy, since a thing may consist of several.
    /// </summary>
    private static Template Kept(Template template, Detail detail) =>
        With(template, copy => copy.GetAllInChildren<MeshRenderer>().ForEach(mesh => mesh.Detail = detail));

    /// <summary>A figure's body without its bones.</summary>
    private static Template Rigid(Template figure, bool shadows)
    {
        // One figure is made just to read its model and is removed at once, so that it does not
        // stand on the lawn. The copies then show that model in the common green material.
        var pattern = figure.Instantiate();
        var model = pattern.GetInChildren<FigureRenderer>()!.Model!;
        pattern.DestroyNow();
        return With(Plain(model), copy => copy.Get<Renderer>()!.CastsShadows = shadows);
    }

    /// <summary>
    /// Puts one renderer for each Detail value on the same entity and lets a LodGroup choose
    /// between them by the given radius.
    /// </summary>
    private static Template Levelled(Model model, float radius) => new(model.Name, () =>
    {
        var copy = new Entity("Copy");
        // This query adds a renderer each time it is run through, so it must be run once, as the
        // spread into Levels does; a second pass would double the renderers.
        var levels = Enum.GetValues<Detail>().Select(detail =>
            new LodLevel(copy.Add(new MeshRenderer { Model = model, Material = Green, Detail = detail, SightRadius = radius })));
        return copy.Add(new LodGroup { Levels = [.. levels], Radius = radius }).Entity;
    });

    private void LayOut(Area screen)
    {
        var corner = screen.Pinned(Align.TopLeft).Inset(12);
        var bar = corner.Top(36);
        var lines = corner.Left(400).Stack();
        var log = screen.Root.Add(new sc_tool_log { content = lines.Rect });

        var panel = screen.Pinned(Align.TopRight).Against(Align.TopRight, 400, 640, margin: 12).Panel(Ground.Board);
        // sc_commands shows and hides the entity it sits on, so it is added to the panel, while
        // its button stays outside in the bar and can bring the panel back.
        bar.Left(130).Button("Commands", panel.Entity.Add<sc_commands>().Activate);
        bar.Left(110).Button("Test log", log.AddLogTest);
        var figures = bar.Left(340).Panel(Ground.Slate, margin: 8);
        controller.text_count = figures.Left(130).Strong("Count: 0");
        // Live takes a function, so the text follows the current rate instead of the one at
        // layout.
        controller.text_info = figures.Text(Words.Live(() => $"{Time.PicturesPerSecond:F0} pictures a second"));

        // The cast drops the fraction, so 37.9 gives 37. Setting Value at the end starts the
        // slider at the field's 20.
        panel.Line(Words.Live(() => $"{side} by {side}"), 0.7f).Slider(0, LongestSide, value => side = (int)value).Value = side;
        // Finds the controller's methods that begin with "Create" and take one parameter, so a new
        // one gets its button by itself: CreateX would be captioned "X". They must accept an int,
        // and side is read at the click, not here.
        var grids = Inspector.MethodsOf(controller)
            .Where(method => method.Name.StartsWith("Create", StringComparison.Ordinal) && method.GetParameters().Length == 1)
            .Select(method => (method.Name["Create".Length..], (Action)(() => controller.Call(method.Name, side))));
        (string Caption, Action Click)[] buttons =
        [
            .. grids,
            ("Turn left", () => controller.CamRotate(-15)), ("Turn right", () => controller.CamRotate(15)),
            ("See 50 m", () => controller.CamDIS(50)), ("See 1000 m", () => controller.CamDIS(1000)),
            ("Other camera", controller.SwitchCameraType), ("Unseen off / on", controller.DeactivateInvisibleRenderers),
        ];
        // Two buttons share a row, and Zip stops at the shorter list, so the number of buttons has
        // to be even: 7 would give three rows and six cells.
        foreach (var (cell, (caption, click)) in panel.Rows(buttons.Length / 2, 4).SelectMany(row => row.Columns(2, 4)).Zip(buttons))
        {
            cell.Button(caption, click);
        }
    }

    private sealed class Spinner : Component
    {
        /// <summary>
        /// Multiplying by the frame's time keeps the turn at 90 degrees a second at any picture
        /// rate, so a full turn takes four seconds.
        /// </summary>
        protected override void OnFrame() => Entity.Rotate(0, 90 * Time.Delta, 0);
    }

    /// <summary>Shows its camera's target, behind the controls.</summary>
    private sealed class Monitor : Component
    {
        protected override void OnGui()
        {
            Gui.Depth = Ui.Hud;
            // Stretches the smaller picture over the whole screen, so this camera's view fills it
            // as the other one's does.
            Gui.DrawTexture(new Rect(Vector2.Zero, Screen.Size), Get<Camera>()!.Target);
        }
    }
}
