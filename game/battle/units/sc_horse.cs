/// <summary>A riding animal. It moves by the throttle and steer that its rider sets, and wanders off once he is dead.</summary>
public partial class sc_horse : Component
{
    /// <summary>The team of riderless horses.</summary>
    public const int NoTeam = 2;

    /// <summary>The name of the head's collider, on which hits count threefold.</summary>
    public const string HeadName = "collider_head";

    private const int SlowStepTicks = 6;
    private const int TicksPerLod = 5;

    public bool death;
    public bool create;
    public bool TEMP_ISMINE = true;
    public bool visible;
    public bool optimize_grounded;

    /// <summary>Its catalogue number; a change rebuilds the body.</summary>
    public int horse;
    public int health = 500;
    public int health_max = 500;
    public int team;

    /// <summary>The team whose spare horse this is, or -1.</summary>
    public int team_spawn = -1;
    public int animal_type;
    public int material;

    /// <summary>The rider's view id, or 0.</summary>
    public int man_id;
    public int lod;
    public int lod_visible;

    /// <summary>Ten times the top speed in m/s.</summary>
    public float speed = 50;

    /// <summary>How readily it answers throttle and steer.</summary>
    public float quckly = 10;
    public float throttle;
    public float steer;
    public float steer_throttle = 1;
    public float anim_speed_death = 1;
    public Vector3 velocity;
    public EnumAnimAnimal anim;
    public EnumAnimAnimal anim_network;
    public ClipPlayer? anim_component;
    public Body rigid_body;
    public ParticleSystem? dust;
    public AudioSource audio_source;
    public AudioSource audio_source_voice;
    public Collider collision;
    public Collider collision_head;
    public Collider collision_move;

    /// <summary>The seat: the rider takes its position and rotation.</summary>
    public Entity bone;
    public Entity bone_parent;
    public Entity? body;
    public Entity? shadow;
    public Entity this_transform;
    public Entity? spine_2;
    public Entity? saddle;
    public sc_game script_game;
    public NetView? net_view;
    public sc_man? script_man;

    /// <summary>The soldier who is on his way to it or climbing on.</summary>
    public sc_man? script_man_busy;

    /// <summary>The hero for whose own horse it stands. What befalls it is booked to him, whoever rides it, and to nobody else.</summary>
    public ClassFU? owner;
    public bool grounded;
    public bool interpolate;
    public bool anim_component_enabled = true;
    public Vector3 bone_pos;
    public Vector3 bone_rot;
    public Vector3 body_rotation;
    public Vector3 normal;
    public Vector3 normal_point;
    public Vector3 normal_direction;
    public float magnitude;

    /// <summary>Its speed along its own nose.</summary>
    public float current_speed;
    public float anim_speed;
    public float throttle_temp;
    public float steer_temp;
    public float grounded_ray_timer;
    public float sound_timer;
    public float idle_timer;
    public float speed_steer = 1;
    public float temp_distance;
    public float ray_position_lerp;
    public float normal_angle;
    public int current_horse;
    public int update_timer_01;
    public int update_lod_timer_0;
    public int anim_timer;
    public int team_spawn_old = -1;
    public int temp_sound_index;
    public Vector3 temp_direction_anim;
    public Vector3 temp_direction;
    public Vector3 temp_velocity;
    public Vector3 temp_force;
    public float temp_angle;
    public List<Renderer> lod_mesh = [];
    public RayHit ray_cast;

    // For a scene's author; no rule reads these.
    public BodyConstraints rb_constraints;
    public Entity? abdomen;
    public Entity? thorax;
    public Entity? spine_3;
    public Entity? neck;
    public Entity? neck2;
    public Vector3 bone_parent_pos;
    public Vector3 bone_parent_rot;
    public int shadow_index;

    /// <summary>Offline, or this device owns it.</summary>
    public bool IsSimulatedHere => TEMP_ISMINE && (!net_view.Alive() || net_view.IsMine);

    private bool IsLodTick => update_lod_timer_0 >= TicksPerLod * lod;

    public void SetTeam(int _team)
    {
        team = _team;
        if (collision.Alive())
        {
            collision.Entity.Layer = collision_head.Entity.Layer = team > 1 ? BattleLayers.RiderlessHorse : BattleLayers.Fighters(team);
        }

        WearLivery();
    }

    public void SetTeamSpawn(int _team)
    {
        team_spawn = team_spawn_old = _team;
        Spares?.Add(this);
        WearSideLivery();
    }

    /// <summary>The rider has fallen: after a while the horse begins to wander.</summary>
    public void ManDeath()
    {
        team = NoTeam;
        script_man = script_man_busy = null;
        Invoke(nameof(ResetThrottle), AWhile());
    }

    public void Dismount() => script_man = null;

    public void ResetThrottle()
    {
        if (!script_man.Alive())
        {
            Invoke(nameof(ResetThrottle), AWhile());
            throttle_temp = Rand.OneIn(3) ? 0 : 1;
            steer_temp = 0;
        }
    }

    /// <summary>Removes a riderless horse that has left the fight.</summary>
    public void OutArea()
    {
        Invoke(nameof(OutArea), AWhile());
        if (script_man.Alive() || !IsSimulatedHere)
        {
            return;
        }

        bool inTheField = script_game.game_mod is EnumGameMod.Battle or EnumGameMod.CustomBattle;
        if (inTheField ? IsFarOutOfSight() : IsOutOfBounds())
        {
            DestroyObject();
        }
    }

    /// <summary>The master clears away what others have ridden, too.</summary>
    public void DestroyObject()
    {
        if (!net_view.Alive() || net_view.IsMine || Network.IsMaster)
        {
            UnitRemoval.Destroy(Entity);
        }
    }

    /// <summary>Asks its owner to hand the horse over to this device.</summary>
    public void SetOwner()
    {
        if (net_view.Alive() && !net_view.IsMine)
        {
            net_view.Send(nameof(SetOwnerNet), NetTarget.Owner, Network.LocalPlayer);
        }
    }

    [Remote(Caller.Anyone)]
    public void SetOwnerNet(NetPlayer _player)
    {
        if (_player == Network.Sender && !script_man.Alive() && net_view.Alive() && net_view.IsMine)
        {
            net_view.Transfer(_player);
        }
    }

    public void SetViewID(NetView? _view)
    {
        if (net_view.Alive() && _view.Alive())
        {
            man_id = _view.Id;
            net_view.Send(nameof(SetViewIDNet), NetTarget.Owner, man_id);
        }
    }

    /// <summary>This device has been handed the horse. Pace and temper are not streamed, so they are read from the catalogue.</summary>
    public void TakeOver()
    {
        if (script_game.script_info.objects[horse].info is [_, var pace, var temper, ..])
        {
            speed = pace;
            quckly = temper;
        }

        visible = true;
        ray_position_lerp = this_transform.Position.Y;
        grounded_ray_timer = 2;
    }

    /// <summary>Another device runs it from now on. A copy is shown and heard in full, wherever it is.</summary>
    public void HandOver()
    {
        lod = lod_visible = 0;
        visible = false;
        anim_component_enabled = true;
        if (anim_component.Alive())
        {
            anim_component.Enabled = true;
        }
    }

    /// <summary>A peer may seat only a soldier of its own.</summary>
    [Remote(Caller.Anyone)]
    public void SetViewIDNet(int _id)
    {
        var rider = NetView.Find(_id);
        if (IsSimulatedHere && rider.Alive() && rider.Driver == Network.Sender)
        {
            man_id = _id;
        }
    }

    protected override void OnCreate()
    {
        this_transform = Entity;
        rigid_body = Entity.Get<Body>()!;
        net_view = Entity.Get<NetView>();
        if (!script_game.Alive())
        {
            script_game = sc_game.instance;
        }
    }

    protected override void OnStart()
    {
        script_game.horse.Add(this);
        script_game.AddShadow(shadow);
        idle_timer = Rand.Range(1f, 3f);
        update_timer_01 = Rand.Range(0, 60);
        update_lod_timer_0 = Rand.Range(-60, 0);
        anim_timer = Rand.Range(-60, 0);
        grounded_ray_timer = 2;
        bone_pos = bone.LocalPosition;
        bone_rot = bone.LocalEuler;
        bone_parent_pos = bone_parent.LocalPosition;
        bone_parent_rot = bone_parent.LocalEuler;
        if (optimize_grounded)
        {
            OptimizeGrounded(true);
        }

        Interpolate(true);
        Invoke(nameof(OutArea), AWhile());
    }

    protected override void OnFrame()
    {
        if (!script_game.pause)
        {
            Tick();
        }

        if (script_game.game_mod != EnumGameMod.Battle && team_spawn != team_spawn_old && !death)
        {
            SetTeamSpawn(team_spawn);
        }
    }

    protected override void OnDestroy() => LeaveTheRolls();

    /// <summary>The list of spare horses that it belongs to.</summary>
    private List<sc_horse>? Spares =>
        (uint)team_spawn < script_game.team_controll.Count ? script_game.team_controll[team_spawn].horse : null;

    private static float AWhile() => Rand.Range(10f, 15f);

    private void Tick()
    {
        update_timer_01--;
        update_lod_timer_0++;
        if (create && !death)
        {
            Live();
        }

        if (horse != current_horse)
        {
            CreateBody();
        }

        ThinAnimation();
        if (update_timer_01 < 1)
        {
            update_timer_01 = SlowStepTicks;
        }

        if (IsLodTick)
        {
            update_lod_timer_0 = 0;
        }
    }

    private void Live()
    {
        if (IsSimulatedHere)
        {
            Simulate();
        }
        else
        {
            FollowOwner();
        }

        if (lod == 0)
        {
            MakeSounds();
        }

        if (health < 1)
        {
            Death();
        }
    }

    private void FollowOwner()
    {
        MeasureSpeed();
        if (anim_network != anim)
        {
            PlayAnim(anim_network, anim_speed);
        }

        if (!script_man.Alive())
        {
            FindManID();
        }
        else if (man_id == 0 && !script_man.is_mine)
        {
            script_man.SetHorse(null, false);
        }
    }

    private void FindManID()
    {
        var view = man_id != 0 ? NetView.Find(man_id) : null;
        var rider = view.Alive() ? view.Entity.Get<sc_man>() : null;
        if (rider.Alive() && !rider.death)
        {
            rider.SetHorse(this, false);
        }
    }

    private bool IsFarOutOfSight()
    {
        var camera = Camera.Main;
        if (!camera.Alive())
        {
            return false;
        }

        var away = this_transform.Position - camera.Entity.Position;
        temp_distance = away.Length();
        var offCentre = Functions.Angle180Abs(camera.Entity.Euler - Quaternion.Look(away).Euler);
        return temp_distance > 50 && (offCentre.X > 30 || offCentre.Y > 60);
    }

    private bool IsOutOfBounds()
    {
        var area = script_game.game_setting.deactivate_area;
        return area.Alive() && Functions.HitAreaOut(this_transform.Position, area.Entity.Position, area.width, area.height);
    }

    private void LeaveTheRolls()
    {
        if (script_game.Alive())
        {
            script_game.horse.Remove(this);
            Spares?.Remove(this);
        }
    }
}
