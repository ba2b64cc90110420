using Oathfield.Art.Models.Nature;

namespace Oathfield.Scenes;

/// <summary>The player's side of a battle scene: camera, controls and screen.</summary>
public static class BattleView
{
    /// <summary>With the usual sensitivity, an eighth of a degree for each pixel that the mouse moves.</summary>
    private const float TurnSpeed = 5;

    private static readonly Material Ring = new("Target ring")
    {
        Shading = Shading.Flat,
        MainTexture = Texture.Painted(128, 128, static (u, v) =>
        {
            var spot = new Vector2(u - 0.5f, v - 0.5f);
            float band = Maths.Ease(0.035f, 0.02f, MathF.Abs(spot.Length() - 0.42f));
            float gaps = Maths.Ease(0.04f, 0.07f, MathF.Min(MathF.Abs(spot.X), MathF.Abs(spot.Y)));
            return new Color(1, 0.36f, 0.22f, 0.9f * band * gaps);
        }),
    };

    private static readonly Material Pin = new("Target pin")
    {
        Shading = Shading.Flat,
        MainTexture = Texture.Painted(96, 96, static (u, v) =>
        {
            // An arrowhead that stands on its point, with a notch in its back and a pale rim.
            (float aside, float up) = (MathF.Abs(u - 0.5f), v);
            float inside = MathF.Min((up - 0.02f) * 0.38f - aside * 0.92f, (0.74f + aside * 0.55f - up) * 0.88f);
            var color = Maths.Lerp(Color.Hex(0xFFF2D0), Color.Hex(0xF03A1C), Maths.Ease(0.04f, 0.06f, inside));
            return color with { A = Maths.Ease(0, 0.015f, inside) };
        }),
    };

    private static readonly Material Chevron = new("Way to the enemy")
    {
        Shading = Shading.Flat,
        MainTexture = Texture.Painted(64, 64, static (u, v) =>
        {
            float aside = MathF.Abs(u - 0.5f);
            float band = Maths.Ease(0.12f, 0.09f, MathF.Abs(v + aside - 0.75f)) * Maths.Ease(0.42f, 0.39f, aside);
            return new Color(1, 0.86f, 0.5f, 0.7f * band);
        }),
    };

    /// <param name="overlook">Where the camera stands until it has somebody to follow.</param>
    /// <param name="target">What it looks at from there.</param>
    public static void Build(sc_game game, Vector3 overlook, Vector3 target)
    {
        var camera = game.script_camera = BuildCamera(game, overlook, target);
        var screen = game.script_input = new BattleScreen(game).Build();
        game.script_player = game.Entity.Add(new sc_player
        {
            script_game = game,
            script_info = game.script_info,
            script_input = screen,
            script_camera = camera,
            joystick = screen.joystick,
            lab_money_add = game.lab_money_add,
            cursor_lock = true,
            cameras = [(int)EnumCamera.man_0, (int)EnumCamera.man_1, (int)EnumCamera.man_2, (int)EnumCamera.man_fps],
            texture_use = [.. new[] { "horse", "catapult", "ram", "siege-tower", "crossbow", "castle", "cauldron" }.Select(Ui.Picture)],
            textures = [null, Ui.Picture("skin/groove"), Ui.Picture("skin/filling")],
            layer_mask_cross = Layers.Kick & ~LayerMask.Of(Layers.Player, Layers.Shields),
            target_plane_ob = new Template("Target marker", TargetMarker),
        });
    }

    private static ClassCameraType[] Presets() =>
    [
        Behind("Shoulder", distance: 3.5f, height: 2, flang: 0.5f),
        Behind("Far", distance: 5.2f, height: 2.4f, flang: 0.3f),
        Behind("Commander", distance: 9, height: 3.6f, flang: 0),
        Behind("Close", distance: 2.2f, height: 1.8f, flang: 0.55f),
        Behind("Centred", distance: 3.8f, height: 2.3f, flang: 0),
        Behind("Aiming", distance: 2.2f, height: 1.85f, flang: 0.6f, zoom: 28),
        Eyes("Eyes", zoom: 76),
        Eyes("Eyes, aiming", zoom: 30),
        Engine("Catapult", EnumCamera.catapult_zoom, distance: 10.5f, zoom: 58, turning: 0.5f),
        Engine("Ballista", EnumCamera.balista_zoom, distance: 3.6f, zoom: 55, turning: 0.8f, flang: 0.85f),
        Engine("Ballista, aiming", EnumCamera.balista_zoom, distance: 0.6f, zoom: 22, turning: 0.7f),
        new() { name = "Free", type = EnumCameraType.free, raycast = false, height = 0, flang = 0, rotate_speed = TurnSpeed, zoom = 55 },

        // From before the arm, which stands in the line of sight just while the stone comes down.
        Engine("Catapult, aiming", EnumCamera.catapult_zoom, distance: -8, zoom: 26, turning: 0.6f),
    ];

    private static ClassCameraType Behind(string name, float distance, float height, float flang, float zoom = 58) => new()
    {
        name = name,
        type = EnumCameraType.TPS,
        target_type = EnumCameraTargetType.man,
        camera_zoom = EnumCamera.man_zoom,
        distance = -distance,
        height = height,
        flang = flang,
        zoom = zoom,
        ray_offset = 0.3f,
        rotate_speed = TurnSpeed * zoom / 58,
    };

    private static ClassCameraType Eyes(string name, float zoom)
    {
        // Well to the right, or a drawn bow would stand just before its mark; and far enough back that the drawing arm stays whole.
        var preset = Behind(name, distance: 0.14f, height: 0.14f, flang: 0.08f, zoom);
        (preset.type, preset.camera_zoom, preset.raycast) = (EnumCameraType.FPS, EnumCamera.man_fps_zoom, false);
        return preset;
    }

    /// <summary>It looks along the line by which an engine is aimed, so the mark lies under the crosshair.</summary>
    private static ClassCameraType Engine(string name, EnumCamera closer, float distance, float zoom, float turning, float flang = 0)
    {
        var preset = Behind(name, distance, sc_player.SightHeight, flang, zoom);
        (preset.target_type, preset.camera_zoom) = (EnumCameraTargetType.siege, closer);
        preset.raycast = distance > 0;
        preset.rotate_speed *= turning;
        return preset;
    }

    private static sc_camera2 BuildCamera(sc_game game, Vector3 overlook, Vector3 target)
    {
        var presets = Presets();
        var turn = Quaternion.Look(target - overlook).Euler;
        var rig = new Entity("Camera") { Position = overlook, Euler = new Vector3(0, turn.Y, 0) };
        rig.AddChild("ray_point");
        var yaw = rig.AddChild("yaw");
        var pitch = yaw.AddChild("pitch");
        var pivot = pitch.AddChild("pivot");
        var arm = pivot.AddChild("distance");
        var lens = arm.AddChild("lens");
        pivot.LocalEuler = new Vector3(turn.X, 0, 0);
        lens.Tag = Camera.MainTag;
        var direction = rig.AddChild("direction");
        return rig.Add(new sc_camera2
        {
            script_game = game,
            mask = Layers.StaticDefaultWater | LayerMask.Of(Layers.Units),
            camera_type_man = presets,
            camera_type = presets[(int)EnumCamera.free],
            index = (int)EnumCamera.free,
            target_direction = direction,
            arrow = EnemyArrow(direction),
            camera_root = yaw,
            camera_children_root = pitch,
            camera_children = pivot,
            camera_transform = arm,
            camera_main_transform = lens,
            main_camera = lens.Add(new Camera { Near = 0.1f, FieldOfView = presets[(int)EnumCamera.free].zoom }),
        });
    }

    /// <summary>A chevron that circles the player's feet, on the side where a distant enemy is.</summary>
    private static sc_exit_arrow EnemyArrow(Entity holder)
    {
        var root = holder.AddChild("Way to the enemy");
        root.Active = false;
        var chevron = root.AddChild("chevron", new Vector3(0, 0.45f, 1.2f));
        chevron.LocalEuler = new Vector3(90, 0, 0);
        chevron.LocalScale = new Vector3(0.45f);
        var mesh = chevron.Add(new MeshRenderer { Model = Meshes.Quad, Material = Chevron, CastsShadows = false });
        return root.Add(new sc_exit_arrow { mesh = mesh });
    }

    private static Entity TargetMarker()
    {
        var root = new Entity("Target marker") { Active = false };
        var plane = root.AddChild("plane");
        var ring = plane.AddChild("ring");
        ring.LocalEuler = new Vector3(90, 0, 0);
        ring.LocalScale = new Vector3(1.5f);
        ring.Add(new MeshRenderer { Model = Meshes.Quad, Material = Ring, CastsShadows = false });

        // Seen from an engine the ring is a mere line, so a pin stands over it.
        var arrow = root.AddChild("arrow");
        var head = arrow.AddChild("pin", new Vector3(0, 0.5f, 0));
        head.Add(new MeshRenderer { Model = Meshes.Quad, Material = Pin, CastsShadows = false });
        arrow.Add(new Signpost());
        return root.Add(new sc_enemy_point { plane = plane, arrow = arrow, speed = 40 }).Entity;
    }

    [Resource("grass_a_0")]
    private static Entity TestGrass()
    {
        var tuft = new Entity("grass_a_0");
        tuft.Show(Undergrowth.Tuft, tint: 0x7C9A48);
        return tuft;
    }

    /// <summary>Faces the camera and keeps its size on the screen, a little in front of what it marks.</summary>
    private sealed class Signpost : Component
    {
        private const float ShareOfScreen = 0.05f;
        private const float Forwards = 0.08f;

        protected override void OnLateFrame()
        {
            var marker = Entity.Parent!;
            var lens = sc_camera2.instance.main_camera;
            var place = Vector3.Lerp(marker.Position, lens.Entity.Position, Forwards);
            float screenHeight = 2 * Vector3.Distance(place, lens.Entity.Position) * MathF.Tan(lens.FieldOfView / 2 * Maths.DegToRad);
            Entity.SetPose(place, lens.Entity.Rotation);
            Entity.LocalScale = new Vector3(ShareOfScreen * screenHeight) / marker.LocalScale;
        }
    }
}
