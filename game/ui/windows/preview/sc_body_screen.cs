/// <summary>One screen layout of the preview.</summary>
public class ClassBSgui
{
    /// <summary>The preview's own widgets for this layout.</summary>
    public Entity? gui;

    /// <summary>Dragging turns the figure.</summary>
    public bool touch_area;

    /// <summary>The camera buttons are shown.</summary>
    public bool buttons;
}

/// <summary>What stands behind the preview's figure: the positions in <see cref="sc_body_screen.res_interior"/>.</summary>
public static class Backdrop
{
    public const int Camp = 0;
    public const int Street = 1;
    public const int CastleYard = 2;
    public const int Wayside = 3;
}

/// <summary>The small stage with a camera of its own on which windows show a soldier or an item.</summary>
public partial class sc_body_screen : Wearer, IInitialization
{
    private const float GlideRate = 10;
    private const float TurnRate = -50;
    private const int ListLayout = 1;

    /// <summary>It registers itself when it is created.</summary>
    public bool instance_set;

    /// <summary>Where figures stand; the first one turns.</summary>
    public Entity[] create_point = [];
    public ClassBSgui[] gui = [];
    public Entity create_point_horse;
    public Entity cameras;
    public Entity? buttons;
    public Entity? shadow;
    public Entity? shadow_horse;
    public AnimatorController[] controller = [];
    public gui_touch_area touch_area;
    public gui_button2[] button_camera = [];

    /// <summary>The markers of the places where weapons are carried.</summary>
    public Template?[] point_weapon = [];

    /// <summary>How each kind of weapon is carried, by the catalogue's `type2`.</summary>
    public ClassWeaponType[] weapon_type = [];
    public ClassArmourPreview armour_preview = new();

    // The parts of the last figure that the face editor changes.
    public Entity? face;
    public Entity? hair;
    public Entity? beard;

    public Entity? camera_tr;
    public Entity weapon_point;
    public Entity? flag;

    /// <summary>The last figure's carrying places, by <see cref="EnumWeaponPointType"/>.</summary>
    public Entity?[] point = new Entity?[9];
    public Entity?[] camera_point = [];

    /// <summary>The backdrops built so far.</summary>
    public Entity?[] interior = [];
    public ResourcesTransforms res_interior = new();
    public bool activate;
    public float angle;
    public float angle_man = 10;
    public float angle_horse = 45;
    public int camera_index;
    public Entity? unit;
    public Entity? weapon;
    public Entity? horse;

    // For a scene's author; no rule reads this.
    public sc_info? script_info;

    /// <summary>The scene's preview, made on first use.</summary>
    public static sc_body_screen instance
    {
        get
        {
            if (!Instance())
            {
                Resources.Need<Template>("BodyScreen").Instantiate().Get<sc_body_screen>()!.Initialization();
            }

            return Singleton<sc_body_screen>.Value!;
        }
        set => Singleton<sc_body_screen>.Value = value;
    }

    /// <summary>Whether the scene has a preview; it never makes one.</summary>
    public static bool Instance() => Singleton<sc_body_screen>.Value.Alive();

    /// <summary>Hides the preview, if there is one.</summary>
    public static void Hide()
    {
        if (Instance())
        {
            instance.Activate(false, ListLayout, 0, 0, Backdrop.Camp);
        }
    }

    public void Initialization() => instance = this;

    /// <summary>Shows the stage with a layout, a camera point, a banner (none below 1) and a backdrop; or hides it.</summary>
    public void Activate(bool _activate, int _gui, int _camera, int _flag, int _interior)
    {
        activate = _activate;
        Entity.Active = _activate;
        if (!_activate)
        {
            return;
        }

        angle = angle_man;
        WindowKit.Show(buttons, gui[_gui].buttons);
        touch_area.Enabled = gui[_gui].touch_area;
        touch_area.move_delta = Vector2.Zero;
        for (int i = 0; i < gui.Length; i++)
        {
            WindowKit.Show(gui[i].gui, i == _gui);
        }

        camera_index = _camera;
        RaiseBanner(_flag);
        ShowBackdrop(_interior);
    }

    /// <summary>Shows the stage as lists and shops have it.</summary>
    public void ShowStage(int backdrop = Backdrop.Camp, int banner = 0) => Activate(true, ListLayout, 0, banner, backdrop);

    public void ButtonBodyCamera(int _index) => camera_index = _index;

    protected override void OnCreate()
    {
        if (instance_set)
        {
            Initialization();
        }
    }

    protected override void OnFrame()
    {
        // Campaign windows stop the clock, and the preview must move all the same.
        float step = Functions.GetDeltaTime();
        Glide(step * GlideRate);
        if (unit.Alive())
        {
            angle += touch_area.move_delta.X * TurnRate * step;
            create_point[0].LocalEuler = new Vector3(0, angle, 0);
            create_point_horse.LocalEuler = new Vector3(0, angle + angle_horse, 0);
        }

        if (weapon.Alive())
        {
            weapon_point.Euler = new Vector3(0, angle, weapon_point.Euler.Z);
        }
    }

    private void Glide(float share)
    {
        var goal = camera_point.ElementAtOrDefault(camera_index);
        if (!camera_tr.Alive() || !goal.Alive())
        {
            return;
        }

        camera_tr.SetPose(Maths.Lerp(camera_tr.Position, goal.Position, share), Maths.Slerp(camera_tr.Rotation, goal.Rotation, share));
        for (int i = 0; i < button_camera.Length; i++)
        {
            if (button_camera[i].down_pressed)
            {
                camera_index = i;
            }
        }
    }

    private void RaiseBanner(int number)
    {
        WindowKit.Show(flag, number >= 1);
        if (flag.Alive() && number >= 1)
        {
            flag.Find("flag")!.Get<Renderer>()!.OwnMaterial.MainTexture = sc_info.instance.flag[number].res_image.LoadAsync();
        }
    }

    private void ShowBackdrop(int number)
    {
        if (!interior[number].Alive())
        {
            interior[number] = Hang(res_interior.LoadAsync(number), Entity);
        }

        for (int i = 0; i < interior.Length; i++)
        {
            WindowKit.Show(interior[i], i == number);
        }

        var shown = interior[number];
        var landscape = shown.Alive() ? shown.Get<sc_bs_landscape_interior>() : null;
        var campaign = sc_global_game.instance;
        if (landscape.Alive() && campaign.Alive())
        {
            landscape.CreateLandscape(campaign.GetLandscape(), campaign.GetLandscapeDistance());
        }
    }

    /// <summary>How one kind of weapon is carried.</summary>
    public class ClassWeaponType
    {
        public string name = "";
        public EnumWeaponType type;
        public EnumWeaponPointType weapon_point;
        public bool shield;
        public bool create_weapon = true;
        public bool create_quiver = true;
    }

    /// <summary>The mannequin on which a single item is shown.</summary>
    public class ClassArmourPreview
    {
        public ResourcesTransform head = new();
        public ResourcesTransform body = new();
        public ResourcesTransform hair = new();
        public ResourcesTransforms boots = new();
        public ResourcesTransforms hands = new();
    }
}

/// <summary>A backdrop that shows scenery like the ground under the player's army.</summary>
public class sc_bs_landscape_interior : Component
{
    /// <summary>The variants of each kind of landscape.</summary>
    public ResourcesTransforms[] res_lanscape = [];

    /// <summary>Those that were built so far.</summary>
    public ClassTransform[] lanscape = [];
    public int current_landscape;

    public void CreateLandscape(int _landscape, bool _random)
    {
        foreach (var child in Entity.Children)
        {
            child.Active = false;
        }

        int variants = res_lanscape[_landscape].Lenght();
        current_landscape = Drel.Functions.Clamp(_random ? Rand.Range(0, variants) : current_landscape, 0, variants - 1);
        var built = lanscape[_landscape]._transform;
        if (built[current_landscape].Alive())
        {
            built[current_landscape].Active = true;
        }
        else
        {
            built[current_landscape] = Wearer.Hang(res_lanscape[_landscape].LoadAsync(current_landscape), Entity)!;
        }
    }
}
