/*
 * Builds the strategic map as a single hidden entity: a camera looking straight down, a screen of
 * labels, a flat chart of the land and the `sc_global_map` that joins them. The label builders are
 * passed to the map as templates, with their pictures and texts in arrays that go by position.
 * `Magnifier` then runs late in the frame, reads the camera's size and from it sets the chart's
 * opacity, the layers drawn, the zoom speed, the limits of movement and the size of the labels.
 */
using Drel;
using Oathfield.Art.Skinning;
using Oathfield.Campaign;
using static Oathfield.Scenes.CampaignParts;

namespace Oathfield.Scenes;

/// <summary>The strategic map's camera and labels. From afar it shows the chart, from near the land itself.</summary>
internal static class StrategicMap
{
    /// <summary>The chart lies on a layer of its own, and the land's names on one that this camera leaves out.</summary>
    public const int ChartLayer = 5, NamesLayer = 6;

    /// <summary>From the middle of an army's sign to that of its count.</summary>
    public const float CountAbove = 34;

    private const int Depth = Ui.Windows + 100;
    private const float CameraHeight = 150;

    /// <summary>Between these sizes of the view the chart fades in.</summary>
    private const float LandUntil = 150, ChartFrom = 210;

    public static Sprite?[] TaskPictures => [Ui.Picture("castle"), Ui.Picture("food")];

    public static Sprite?[] Marks => [.. new[] { "attack", "defend", "army", "target" }.Select(icon => Ui.Picture("stamps/" + icon))];

    [Resource(sc_global_map.TemplatePath)]
    private static Entity Overlay()
    {
        var set = Info.mod;
        // The land lies around the origin, so half its size serves as the limit of movement to
        // either side and, doubled again, as the chart's size.
        var half = CampaignLand.Of(set).Size / 2;
        var root = new Entity("Strategic map");
        var lens = root.AddChild("Camera", new Vector3(0, CameraHeight, 0));
        lens.LocalEuler = new Vector3(90, 0, 0);
        var camera = lens.Add(new Camera
        {
            Orthographic = true, Far = 600, Clear = CameraClear.Color, Background = Palette.DarkOak, ShadowReach = new(160, 320),
        });

        var screen = Ui.Screen(root.AddChild("Labels"), Depth);
        var whole = screen.Backdrop("skin/white");
        whole.Color = Color.Clear;
        var map = new sc_global_map
        {
            current_camera = camera,
            limit_zoom = new(70, half.Y * 1.1f),
            speed_move = 167,
            content_names = Room(screen, "Names"),
            content_states = Room(screen, "States"),
            content_icons = Room(screen, "Icons"),
            object_name = new("Name", Name),
            object_state = new("State", State),
            object_icons = [new("Army", Army), new("Destination", Destination), new("Task", Task), new("Choice", Choice)],
            icon = TaskPictures,
            icon_simple = Marks,
            icon_name = [Ui.Picture("fame"), Ui.Picture("stamps/catapult"), Ui.Picture("stamps/attack")],
            colors = [Palette.Blood, Color.Hex(0x7CE05C)],
        };
        // Made after `map`, whose method it calls, and set before the first frame, because
        // `Magnifier` writes to `input_area` without checking it for null.
        map.input_area = whole.Entity.Add(new sc_input_area { event_pressed_up = map.ViewAreaPressed });
        root.Add(map);
        root.Add(new Magnifier(map, Chart(root, set, half * 2), half));
        root.Add(new ChartLettering(map));
        // Starts hidden, so whoever shows the map must switch the root on.
        root.Active = false;
        return root;
    }

    private static UiRect Room(Area screen, string name) => screen.Root.AddChild(name).Add<UiRect>().Stretch();

    private static MeshRenderer Chart(Entity root, EnumMod set, Vector2 size)
    {
        // A quad stands upright, so it is turned by 90 degrees to lie flat. The material is its
        // own, which lets `Magnifier` fade it without touching another mesh.
        var sheet = new Entity("Chart", root) { Layer = ChartLayer, LocalEuler = new(90, 0, 0), LocalScale = new(size, 1) };
        return sheet.Show(Meshes.Quad, new Material("Chart") { Shading = Shading.Overlay, MainTexture = CampaignChart.Large(set) });
    }

    private static Entity Name()
    {
        var spot = Ui.Element("Name", 26, 26, Ground.World);
        return spot.Root.Add(new ui_global_map_name
        {
            img_point = spot.Image(),
            img_status = spot.At(16, -8, 20, 20).Image(),
            txt_name = Loose(spot.Strong(size: 15, align: Align.Center)),
        }).Entity;
    }

    private static Entity State()
    {
        // `Magnifier` sets the font size of `texts[0]`, so the name must stay first.
        var label = Ui.Element("State", 320, 40, Ground.World);
        var name = Loose(label.Text(size: 27, align: Align.Center, font: Typeface.Title));
        return label.Root.Add(new ui_global_map_icon { texts = [name] }).Entity;
    }

    /// <summary>Words whose place is counted from their label's middle, with room for the longest.</summary>
    private static UiText Loose(UiText words, float above = 0)
    {
        // With anchor and pivot both at the middle, `SizeDelta` is the plain size and `above` the
        // plain distance between the two middles.
        words.Rect.SetAnchor(new Vector2(0.5f));
        (words.Rect.Pivot, words.Rect.SizeDelta, words.Rect.AnchoredPosition) = (new(0.5f), new(480, 40), new(0, above));
        return words;
    }

    private static Entity Army()
    {
        var sign = Ui.Element("Army", 40, 40, Ground.World);
        var arrow = sign.Inset(-14).Add("Heading")
            .Add(new UiImage { Sprite = CampaignChart.Heading, Color = Palette.Gold, TakesPointer = false });
        sign.Image("skin/disc");
        var face = sign.Inset(7).Image();
        var badge = Badge(sign, out var number);
        // The places matter: face, small mark and arrow; count, then number. The badge's rect goes
        // along because the badge starts hidden and must be switched on from outside.
        return sign.Root.Add(new ui_global_map_icon
        {
            images = [face, sign.At(26, -4, 20, 20).Image(), arrow],
            texts = [Loose(sign.Strong(size: 15, align: Align.Center), CountAbove), number],
            transforms = [badge],
        }).Entity;
    }

    /// <summary>An army's number in a corner, hidden until it is given.</summary>
    public static UiRect Badge(Area sign, out UiText number)
    {
        var badge = sign.Against(Align.BottomLeft, 22, 22, -5).Group("Badge");
        badge.Image("skin/disc");
        number = badge.Strong(size: 14, align: Align.Center);
        badge.Entity.Active = false;
        return badge.Rect;
    }

    private static Entity Destination() => Pictured("Destination", 30, "target");

    private static Entity Choice() => Pictured("Choice", 56, "skin/ring");

    private static Entity Pictured(string name, float side, string picture)
    {
        var sign = Ui.Element(name, side, side, Ground.World);
        return sign.Root.Add(new ui_global_map_icon { images = [sign.Image(picture)] }).Entity;
    }

    private static Entity Task()
    {
        var sign = Ui.Element("Task", 40, 40, Ground.World);
        sign.Image("skin/disc");
        return sign.Root.Add(new ui_global_map_icon { images = [sign.Inset(7).Image(), sign.At(26, -4, 20, 20).Image()] }).Entity;
    }

    /// <summary>Shows as much as the zoom has room for, and makes wheel and drag feel the same at any zoom and on any screen.</summary>
    private sealed class Magnifier(sc_global_map map, MeshRenderer chart, Vector2 half) : Component
    {
        /// <summary>Up to this size any point can be the middle; beyond it the view keeps ever more to the chart.</summary>
        private const float FreeUntil = 300;

        protected override void OnLateFrame()
        {
            var camera = map.current_camera!;
            float size = camera.OrthographicSize;
            // Clear up to size 150 and solid from 210, so the switch of layers on the next line
            // happens when the chart already hides the land.
            chart.Material!.Color = Color.White.WithAlpha(Maths.Ease(LandUntil, ChartFrom, size));
            // Once the chart is solid the camera draws nothing else; below that it draws all
            // layers but the names'.
            camera.Layers = size >= ChartFrom ? LayerMask.Of(ChartLayer) : ~LayerMask.Of(NamesLayer);
            camera.PostProcessing = size < ChartFrom && Prefs.GetInt(PrefKey.PostProcessing) == 1;
            // Turns screen pixels into interface units: 720 units on a screen 1440 high give 0.5.
            // The zoom speed below uses it, so it is set first.
            map.input_area.magnitudeMultiplier = Gui.UnitsHigh / Screen.Height;
            // Zero while something covers the pointer, so the wheel does not zoom the map beneath
            // a window. Otherwise size 160 with a multiplier of 1 gives 40 + 20 = 60.
            map.speed_zoom = Gui.IsCovered(Input.Pointer, Depth) ? 0 : (int)((40 + size / 8) * map.input_area.magnitudeMultiplier);
            // Held between its bounds: 1 at size 640, already 1.15 at size 70, and 0.6 at size
            // 1200.
            float shrink = Math.Clamp(640 / size, 0.6f, 1.15f);
            // Full reach up to size 300, shrinking evenly to 0.3 of `half` at the zoom's limit;
            // midway between them it is 0.65.
            var reach = half * (1 - 0.7f * Maths.Clamp01((size - FreeUntil) / (map.limit_zoom.Y - FreeUntil)));
            (map.limit_move_x, map.limit_move_z) = (new(-reach.X, reach.X), new(-reach.Y, reach.Y));
            foreach (var label in map.states)
            {
                // 27 up to a size of about 740, 20 at 1000 and 16 from 1250 on.
                label.texts[0].FontSize = MathF.Round(Math.Clamp(20_000 / size, 16, 27));
            }

            foreach (var label in map.names)
            {
                var record = label.target.global_unit;
                label.img_point.Sprite = size < LandUntil ? null : CampaignChart.EmblemOf(record);
                label.img_point.Entity.LocalScale = new Vector3((0.55f + record.scale / 22f) * shrink);
                // A place in any state but `Normal` keeps its sign at full size however far the
                // view is, so it stands out among the calm ones.
                bool calm = label.target.script_build!.status == EnumBuildStatus.Normal;
                label.img_status.Entity.LocalScale = new Vector3(calm ? 0.7f * shrink : 1);
            }
        }
    }
}
