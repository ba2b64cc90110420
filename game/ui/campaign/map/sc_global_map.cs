using MapMode = Drel.wn_global_map.EnumMod;

namespace Drel;

/// <summary>The strategic map: a camera above the land that is zoomed and dragged, and the labels over its picture.</summary>
public partial class sc_global_map : Component
{
    public const string TemplatePath = "GlobalMap";

    private const float GlideGain = 0.005f;
    private const int Arrived = 20;
    private const int ChoiceReach = 50;

    public wn_global_map script_window;
    public MapMode current_mod;
    public Camera? current_camera;
    public int speed_move = 100;
    public int speed_zoom = 100;
    public int speed_move_help = 10;
    public int speed_move_help_distance = 10;
    public Vector2 limit_move_x = new(-2000, 2000);
    public Vector2 limit_move_z = new(-2000, 2000);
    public Vector2 limit_zoom = new(20, 500);
    public Vector2 input;
    public float zoom;
    public sc_input_area input_area;

    /// <summary>Presses send the player's army.</summary>
    public bool player_target;

    /// <summary>Where the camera glides to; zero for no glide.</summary>
    public Vector3 target_help;
    public sc_global_unit? select_unit;

    /// <summary>It is made at the first asking.</summary>
    public static sc_global_map instance => Singleton<sc_global_map>.Value.Alive()
        ? Singleton<sc_global_map>.Value!
        : Singleton<sc_global_map>.Value = Resources.Need<Template>(TemplatePath).Instantiate().Get<sc_global_map>()!;

    private static sc_global_game Game => sc_global_game.instance;

    private static sc_info Info => sc_info.instance;

    private bool IsAttack => current_mod is MapMode.ArmyAttack or MapMode.DialogAttack;

    private bool IsDefence => current_mod is MapMode.ArmyDefence or MapMode.DialogDefence;

    public void Activate(bool _activate)
    {
        Entity.Active = _activate;
        if (!_activate)
        {
            return;
        }

        current_camera!.Entity.Position = Game.script_unit.Entity.Position.WithY(GetCameraPos().Y);
        current_camera.OrthographicSize = (limit_zoom.Y - limit_zoom.X) / 2;
        target_help = Vector3.Zero;
        CreateNames();
        CreateStates();
        CreateIcons();
    }

    public void SetMod(int _mod)
    {
        current_mod = (MapMode)_mod;
        if (IsAttack || IsDefence)
        {
            icon_target_build = CreateIcon(ChosenPlaceIcon);
            icon_target_build.GetImage(0).Color = colors[IsAttack ? 0 : 1];
            icon_target_build.Disable();
        }

        UpdateNames();
    }

    public void ShowTask()
    {
        if (MapSigns.OfTask(default) is not null)
        {
            TargetHelp(Game.task_castle!.Entity.Position);
        }
    }

    public void ShowPlayer() => ShowLord(Game.script_unit);

    public void ShowLord(sc_global_unit? _unit)
    {
        if (_unit.Alive())
        {
            TargetHelp(_unit.Entity.Position);
        }
    }

    /// <summary>A clan without holdings has no middle to show.</summary>
    public void ShowClan(int _clan)
    {
        if (Game.GetClanBuildings(_clan) is { Count: > 0 } holdings)
        {
            TargetHelp(Functions.MiddlePos(holdings));
        }
    }

    public void TargetHelp(Vector3 _position)
    {
        if ((_position - GetCameraPos()).Flat.Length() > 2 * speed_move_help_distance)
        {
            target_help = _position;
        }
    }

    public void ViewAreaPressed()
    {
        var pixel = input_area.pressed_position;
        if (IsAttack || IsDefence)
        {
            SelectBuild(pixel.X, pixel.Y, IsAttack);
        }
        else if (current_mod == MapMode.Map && player_target)
        {
            Game.script_global_player.GoToScreenPosition(pixel, current_camera!);
        }
    }

    public void SelectBuild(float _x, float _y, bool _enemy)
    {
        var ray = Game.ScreenPosition(_x, _y, current_camera!);
        if (!ray.hit)
        {
            return;
        }

        int clan = Info.player_global_unit.clan;
        select_unit = _enemy ? Game.FindBuildEnemy(clan, ray.point, ChoiceReach) : Game.FindBuildClan(clan, ray.point, ChoiceReach);
        if (!select_unit.Alive())
        {
            return;
        }

        script_window.SelectUnit(select_unit);
        icon_target_build!.SetTarget(select_unit.Entity);
        icon_target_build.Enable();
    }

    public void SetPlayerTarget(bool _value) => player_target = _value;

    public Vector3 GetCameraPos() => current_camera!.Entity.Position;

    public Vector2 GetCameraPosXZ() => new(GetCameraPos().X, GetCameraPos().Z);

    public float GetCameraOrthographicSize() => current_camera!.OrthographicSize;

    protected override void OnCreate()
    {
        if (!Singleton<sc_global_map>.Value.Alive())
        {
            Singleton<sc_global_map>.Value = this;
        }
    }

    protected override void OnFrame()
    {
        if (current_camera.Alive())
        {
            Zoom(current_camera);
            if (zoom == 0)
            {
                Pan(current_camera);
            }
        }

        WindowKit.ShowObjectOf(icon_target, player_target && Game.script_global_player.TargetDistaneGreater(Arrived));
    }

    private void Zoom(Camera camera)
    {
        zoom = Functions.InputCustom.Zoom();
        input_area.block_pressed_up = zoom != 0;
        camera.OrthographicSize = Math.Clamp(camera.OrthographicSize + Time.Delta * zoom * speed_zoom, limit_zoom.X, limit_zoom.Y);
    }

    private void Pan(Camera camera)
    {
        input = -input_area.drag_position;
        if (target_help != Vector3.Zero)
        {
            var way = new Vector2(target_help.X, target_help.Z) - GetCameraPosXZ();
            input = way * speed_move_help * GlideGain;
            if (way.Length() < speed_move_help_distance || input_area.drag_position != Vector2.Zero)
            {
                target_help = Vector3.Zero;
            }
        }

        var spot = GetCameraPosXZ() + Time.Delta * speed_move * camera.OrthographicSize / 1000 * input;
        camera.Entity.Position = new Vector3(
            Math.Clamp(spot.X, limit_move_x.X, limit_move_x.Y), GetCameraPos().Y, Math.Clamp(spot.Y, limit_move_z.X, limit_move_z.Y));
    }
}
