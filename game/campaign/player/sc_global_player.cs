using System.Xml.Linq;

/// <summary>Turns the player's presses on the map into orders, marks where his army is going, and trains him on the way.</summary>
public class sc_global_player : Component
{
    /// <summary>The tag of the walls around the map.</summary>
    public const string FrameTag = "map_collider";

    private const float RayLength = 5000;
    private const float PressSlack = 3;
    private const float FigureRadius = 4;
    private const float SecondsPerLesson = 10;

    public UiText text_money;
    public sc_global_bot.EnumCondition army_condition;

    /// <summary>The marker of the destination.</summary>
    public Entity target;
    public Camera main_camera;
    public global_windows script_windows;
    public sc_info script_info;
    public sc_global_game script_game;
    public sc_global_unit script_unit;
    public sc_global_move script_move;
    public ClassGlobalUnit player_unit;
    public float timer_move_skill;
    public sc_clan_ai.ClassArmy? army;

    // For a scene's author; no rule reads these.
    public Entity? _camera;
    public sc_global_input script_input;
    public Vector2 touch_pos;

    public static sc_global_player instance
    {
        get => Singleton<sc_global_player>.Value!;
        set => Singleton<sc_global_player>.Value = value;
    }

    public void PressTarget(Vector2 _position)
    {
        if (script_game.script_camera.condition != EnumCameraCondition.None || PointAt(_position) is not { } point)
        {
            return;
        }

        var (shown, near) = (ShownAt(_position), FindNearUnit(point));
        if (shown.Alive() && !(shown.IsBuilding && near.Contains(shown)))
        {
            near = [shown];
        }

        if (near.Count == 0)
        {
            script_move.Go(point);
        }
        else if (near.Count == 1)
        {
            script_game.GoTo(Entity, near[0].Entity);
        }
        else
        {
            script_windows.unit_0 = near;
            script_windows.OpenWindow(EnumGWN.many_units, true);
        }

        TargetVisual(point);
    }

    /// <summary>The point of the map under a pixel; none beyond the map's edge.</summary>
    public Vector3? PointAt(Vector2 pixel) =>
        Meets(main_camera, pixel, out var hit) && hit.Collider.Entity.Tag != FrameTag ? hit.Point : null;

    public List<sc_global_unit> FindNearUnit(Vector3 _position) => script_game.unit.FindAll(piece => IsTouched(piece, _position));

    /// <summary>Whose name, figure or walls stand on a pixel. The ground that is met there lies far behind them.</summary>
    public sc_global_unit? ShownAt(Vector2 pixel)
    {
        sc_global_unit? figure = null, place = null;
        var ray = main_camera.ScreenRay(pixel);
        foreach (var piece in script_game.unit)
        {
            if (!CanBeChosen(piece))
            {
                continue;
            }

            if (piece.draw_name && piece.name_text_tmp.Covers(main_camera, pixel))
            {
                return piece;
            }

            if (piece.IsBuilding)
            {
                bool hidden = place.Alive() && place.DistanceTo(ray.Origin) < piece.DistanceTo(ray.Origin);
                place = !hidden && piece.walls?.Invoke(ray) == true ? piece : place;
            }
            else if (piece.draw_name)
            {
                float radius = FigureRadius * piece.script_move!.body.LocalScale.Y;
                if (Vector3.Cross(piece.ShownPosition + Vector3.Up * radius - ray.Origin, ray.Direction).Length() < radius)
                {
                    figure = piece;
                }
            }
        }

        return figure.Alive() ? figure : place;
    }

    public static bool IsTouched(sc_global_unit piece, Vector3 point) => CanBeChosen(piece)
        && MathF.Min(piece.DistanceTo(point), Vector3.Distance(piece.ShownPosition, point)) < piece.global_unit.scale + PressSlack;

    public void TargetVisual(Vector3 _position)
    {
        target.Active = true;
        Mark(_position + Vector3.Up, 2);
    }

    /// <summary>Walks to what another camera shows at a pixel; false if that is not the map.</summary>
    public bool GoToScreenPosition(Vector2 _position, Camera _camera)
    {
        if (!Meets(_camera, _position, out var hit))
        {
            return false;
        }

        script_move.Go(hit.Point);
        TargetVisual(hit.Point);
        return true;
    }

    public bool TargetDistaneGreater(int _distance) => Vector3.Distance(script_unit.Entity.Position, target.Position) > _distance;

    public bool IsArmy() => army is not null && army_condition == sc_global_bot.EnumCondition.army;

    public int GetArmyCondition() => army is null ? -1 : (int)army.type;

    public void PlayerArmy(sc_clan_ai.ClassArmy? _army)
    {
        Log.Trace($"PlayerArmy {army_condition}");
        army = _army;
        army_condition = _army is null ? sc_global_bot.EnumCondition.idle : sc_global_bot.EnumCondition.army;
    }

    /// <summary>What the developer's switch <see cref="sc_global_game.start_money"/> gives.</summary>
    public void AddStartMoney()
    {
        if (script_info.money <= 999_999)
        {
            script_info.AddMoney(100_000_000);
        }

        script_info.fame = script_info.respect = script_info.throne = script_info.lord_support = sc_info.FullScale;
    }

    /// <summary>A developer's trial of the storage: writes a document as large as a crowded slot.</summary>
    public void Save()
    {
        var armies = Enumerable.Range(0, 600)
            .Select(army => Sample($"unit_{army}", Enumerable.Range(0, 10).Select(soldier => Sample($"solder_{soldier}", []))));
        DataFolder.Write("sv_file.xml", new XElement("root", armies).ToString());

        static XElement Sample(string name, IEnumerable<XElement> children) =>
            new(name, new XAttribute("health", 100), new XAttribute("defence", 50), children);
    }

    /// <summary>Notes where a single touch has just ended.</summary>
    public void Touch() => touch_pos = Input.Touches is [{ Phase: TouchPhase.Ended } lifted] ? lifted.Position : Vector2.Zero;

    protected override void OnCreate() => instance = this;

    protected override void OnStart() => _camera = Entity.FindByName("Camera");

    protected override void OnFrame()
    {
        if (script_game.pause || !script_unit.Alive())
        {
            return;
        }

        text_money.Text = Phrases.Of($"{script_info.money}");
        if (script_move.target is var sought && sought.Alive())
        {
            Mark(sought.ShownPosition + Vector3.Up * sought.global_unit.scale / 5, 1.5f * sought.global_unit.scale);
        }

        if (script_move.move)
        {
            Travel();
        }
    }

    private static bool CanBeChosen(sc_global_unit piece) => piece is { player: false, hide: false, global_unit.attack: true };

    private bool Meets(Camera camera, Vector2 pixel, out RayHit hit) =>
        Physics.Raycast(camera.ScreenRay(pixel), out hit, RayLength, script_game.lm_global_unit);

    private void Mark(Vector3 place, float size) => (target.Position, target.LocalScale) = (place, new Vector3(size));

    private void Travel()
    {
        timer_move_skill += script_game.DeltaTime;
        if (timer_move_skill < SecondsPerLesson)
        {
            return;
        }

        timer_move_skill = 0;
        if (script_move.icon_index == sc_global_move.EnumIcon.Camp)
        {
            return;
        }

        var skill = script_move.icon_index == sc_global_move.EnumIcon.Ship ? EnumSkill.Seamanship
            : player_unit.GetItem((int)EnumUnitArmor.Horse).index != 0 ? EnumSkill.Riding : EnumSkill.Athletics;
        script_game.AddSkillExperience(skill, Rand.Range(5, 15), false);
    }
}
