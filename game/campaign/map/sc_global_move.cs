/// <summary>What a lord answers when the player asks a favour; rolled once for each visit to the map.</summary>
public enum EnumDialogMove
{
    FollowPlayer = 0,
    AttackCastle = 1,
    GoToPlace = 2,
    LordsSupport = 3,
}

/// <summary>Moves an army over the campaign map. It goes straight for its goal, and takes ship wherever there is water.</summary>
public partial class sc_global_move : Component
{
    public enum EnumCondition
    {
        Idle = 0,
        Move = 1,
        Hide = 2,
        Camp = 3,
    }

    /// <summary>The share of its soldiers that must be fit for a lord to be called to arms.</summary>
    public const int FitToMuster = 50;

    /// <summary>The share by which each point of the best seaman's skill speeds the player's ships.</summary>
    private const float SpeedPerSeamanship = 0.005f;

    public sc_global_game script_game;
    public sc_global_unit script_unit;
    /// <summary>Missing on the player's army.</summary>
    public sc_global_bot? script_bot;
    public sc_global_anim? script_anim;
    public bool move;
    /// <summary>Out of sight it takes rare, long steps.</summary>
    public bool out_camera;
    public EnumCondition condition;
    /// <summary>By <see cref="EnumDialogMove"/>.</summary>
    public int[] dialog = new int[4];
    public float speed = 20;
    /// <summary>What the size of the army, or its fleet, leaves of <see cref="speed"/>.</summary>
    public float local_speed;
    public float timer;
    /// <summary>The seconds that one long step covers.</summary>
    public float timer_max = 1;
    /// <summary>The wait between two steps.</summary>
    public float timer_temp;
    public float delta_time;
    public EnumIcon icon_index;
    public Entity body;
    public Entity? icon_player;
    public Entity? icon_ship;
    public Entity? icon_camp;
    public sc_global_unit? target;
    /// <summary>The place in which it shelters.</summary>
    public sc_global_unit? target_build;
    /// <summary>What it has reached since its last order.</summary>
    public sc_global_unit? target_hit;
    public Vector3 target_position;

    private ClassGlobalMapUnit Record => script_unit.global_unit;

    private sc_info Info => script_unit.script_info;

    public bool IsCamping() => condition == EnumCondition.Camp;

    public bool IsHide() => script_unit.hide;

    public sc_global_unit? GetTarget() => target;

    public void SetTarget(sc_global_unit _target) => target = _target;

    public void TargetFalse() => target = target_hit = null;

    public void Go(sc_global_unit _target, bool _check_target)
    {
        // A march that somebody has halted is still to be made.
        if (_check_target && ReferenceEquals(target, _target) && (move || IsHide()))
        {
            return;
        }

        Go(_target.Entity.Position);
        target = _target;
    }

    public void Go(Vector3 point)
    {
        if (IsHide())
        {
            Hide(false, null);
        }

        if (IsCamping())
        {
            Camp(false);
        }

        TargetFalse();
        (condition, target_position, move) = (EnumCondition.Move, point, true);
        if (script_anim.Alive())
        {
            script_anim.run = true;
        }
    }

    public void GoRandomPosition(Vector3 point, float radius) =>
        Go(script_game.GetPosition(point + new Vector3(Rand.Range(-radius, radius), 0, Rand.Range(-radius, radius))));

    public void RandomNearPosition(int radius)
    {
        if (IsCamping())
        {
            Camp(false);
        }

        JumpTo(Entity.Position + Functions.Direction(Vector3.Up * Rand.Range(0f, 360f)) * radius);
    }

    /// <summary>Puts it on the ground at a point, or aboard if that is water.</summary>
    public void JumpTo(Vector3 point)
    {
        if (sc_global_game.LookDown(point, script_game.lm_global_unit, out var ground))
        {
            point.Y = ground.Point.Y;
            var fitting = sc_global_game.IsWater(ground) ? EnumIcon.Ship : EnumIcon.Player;
            if (icon_index != fitting && icon_index != EnumIcon.Camp)
            {
                ActivateIcon(fitting);
            }
        }

        Entity.Position = point;
        script_unit.AddToSector();
    }

    public void Stop()
    {
        if (!move)
        {
            return;
        }

        (move, condition) = (false, EnumCondition.Idle);
        if (script_anim.Alive())
        {
            script_anim.Idle();
        }

        if (script_bot.Alive())
        {
            script_bot.Stop();
        }
    }

    public void Camp(bool _activate)
    {
        condition = _activate ? EnumCondition.Camp : EnumCondition.Idle;
        UpdateIcon();
    }

    /// <summary>Goes into a place, or comes out of the one that it is in.</summary>
    public void Hide(bool _hide, sc_global_unit? _target)
    {
        if (!_hide || _target.Alive())
        {
            ShelterIn(_hide ? _target : null);
        }

        if (_hide && script_bot.Alive())
        {
            (script_bot.enemy, script_bot.enemy_siege) = (null, null);
        }

        script_unit.power_index = _hide ? sc_global_unit.ShelterPower : 1;
        script_unit.hide = _hide;
        script_unit.ColculateSolders();
        body.Active = !_hide;
        script_unit.ActivateName(!_hide);

        // Nothing has asked where the camera is while it was inside.
        script_unit.camera_timer_max = 0;
    }

    /// <summary>Shelters where it stands, with no walls around it.</summary>
    public void LieLow()
    {
        Stop();
        Hide(true, null);
    }

    public void OutCamera(bool _out)
    {
        out_camera = _out;
        timer_temp = _out ? timer_max + Rand.Range(0f, 2f) : 0;
    }

    public void UpdatePlayerRelation() => dialog[(int)EnumDialogMove.LordsSupport] = Rand.Chance(Record.GetPlayerRelation(true)) ? 1 : 0;

    /// <summary>The clan's army that it marches with.</summary>
    public sc_clan_ai.ClassArmy? Army => script_bot.Alive() ? script_bot.army : script_game.script_global_player.army;

    public bool IsArmy() => script_bot.Alive() ? script_bot.IsArmy() : script_game.script_global_player.IsArmy();

    public int GetArmyCondition() =>
        script_bot.Alive() ? script_bot.GetArmyCondition() : script_game.script_global_player.GetArmyCondition();

    /// <param name="_player">It is the player who calls to arms, not the clan.</param>
    public bool IsReadyToArmy(bool _player)
    {
        if (!script_bot.Alive())
        {
            return !IsArmy() && (_player || !Record.IsWarlord());
        }

        return !(_player && script_unit.IsNeedLeadership())
            && script_unit.IsReadyAndRestoreSoldiers(FitToMuster)
            && script_bot.condition == sc_global_bot.EnumCondition.idle
            && (_player || !script_bot.IsSent);
    }

    public void CreateArmy(sc_clan_ai.ClassArmy _army)
    {
        if (script_bot.Alive())
        {
            script_bot.CreateArmy(_army);
        }
        else
        {
            script_game.script_global_player.PlayerArmy(_army);
        }
    }

    public void DestroyArmy()
    {
        if (script_bot.Alive())
        {
            script_bot.DestroyArmy();
        }
        else
        {
            script_game.script_global_player.PlayerArmy(null);
        }
    }

    protected override void OnCreate()
    {
        if (!script_game.Alive())
        {
            script_game = sc_global_game.instance;
        }

        (script_unit, script_bot, body) = (Get<sc_global_unit>()!, Get<sc_global_bot>(), Entity.Find("body")!);
    }

    protected override void OnStart()
    {
        CreateDefaultIcon();
        OutCamera(false);
        Step(Time.Delta);
        for (int favour = 0; favour < (int)EnumDialogMove.LordsSupport; favour++)
        {
            dialog[favour] = Rand.Range(0, 5);
        }

        UpdatePlayerRelation();
    }

    protected override void OnFrame()
    {
        if (script_game.pause)
        {
            return;
        }

        local_speed = icon_index == EnumIcon.Ship ? SpeedAtSea() : speed / (1 + Record.squad_speed / MarchingColumn);
        if (!move)
        {
            return;
        }

        if (script_anim.Alive())
        {
            script_anim.speed = local_speed;
        }

        timer += Time.Delta;
        if (timer < timer_temp)
        {
            return;
        }

        timer = 0;
        Step(delta_time = out_camera ? timer_max : Time.Delta);
    }

    /// <summary>The number of soldiers that halves an army's speed.</summary>
    private int MarchingColumn => 100 + 2 * Record.scouting;

    private float SpeedAtSea()
    {
        int fullColumns = Record.unit_count / MarchingColumn;
        float sailing = speed / (1 + fullColumns);
        if (script_bot.Alive())
        {
            return sailing;
        }

        int overload = Math.Max(Record.unit_count - Info.overall_capacity, 0);
        return sailing * Info.overall_speed * 0.1f * (1 + Record.shipping * SpeedPerSeamanship) / (1 + 0.05f * overload);
    }

    private void Step(float seconds)
    {
        if (target.Alive() && target.hide)
        {
            target = null;
        }

        var sought = target;
        if (sought.Alive())
        {
            target_position = sought.Entity.Position;
        }

        // Heights are left out: a goal above or below the ground could never be reached.
        var way = (target_position - Entity.Position).Flat;
        Entity.Rotation = Quaternion.FromEuler(0, way.Heading, 0);
        float stride = local_speed * seconds, reach = sought.Alive() ? sought.global_unit.scale : 0;
        if (!move || MathF.Abs(way.Length() - stride) >= reach + stride)
        {
            JumpTo(Entity.Position + Entity.Forward * stride);
            return;
        }

        Entity.Position = target_position - Entity.Forward * reach;
        if (sought.Alive())
        {
            script_unit.HitUnit(sought);
            target_hit = sought;
        }

        Stop();
        JumpTo(Entity.Position);
    }

    private void ShelterIn(sc_global_unit? place)
    {
        if (ReferenceEquals(place, target_build))
        {
            return;
        }

        if (target_build.Alive())
        {
            target_build.friend.Remove(script_unit);
        }

        target_build = place;
        if (place.Alive())
        {
            place.friend.Add(script_unit);
        }
    }
}
