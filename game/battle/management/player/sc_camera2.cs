/// <summary>
/// The battle's camera rig. It follows a soldier from behind or through his eyes, sits on an engine, or flies free.
/// From the rig down: yaw node, pitch node, pivot, distance node, camera.
/// </summary>
public partial class sc_camera2 : Component, IOutlined
{
    /// <summary>The catalogue entry whose models are the hands and forearms seen in the first person.</summary>
    private const int FirstPersonParts = 1440;

    public sc_game script_game;
    /// <summary>The player steers with fingers rather than with the mouse.</summary>
    public bool mobile;
    /// <summary>The view turns with its target, as behind a couched lance.</summary>
    public bool local_rotation;
    public bool raycast = true;
    /// <summary>Whether it listens to the player.</summary>
    public bool controll = true;
    public LayerMask mask;
    public sc_exit_arrow? arrow;

    public ClassCameraType[] camera_type_man = [];
    public ClassCameraType camera_type = new();
    public int index;
    public sc_man? target_man;
    public Entity? target;
    public Entity? target_direction;

    public Entity camera_root;
    public Entity camera_children_root;
    public Entity camera_children;
    public Entity camera_transform;
    public Entity camera_main_transform;
    public Entity ray_point;
    public Camera main_camera;
    public Camera? fon_main_camera;

    public Entity? head;
    public Entity? hand_l;
    public Entity? hand_r;
    public Entity? fofearm_l;
    public Entity? fofearm_r;

    // Looking around.
    public float rotation_speed = 50;
    /// <summary>Pitch, -90 to 90.</summary>
    public float rotate_y;
    /// <summary>Yaw.</summary>
    public float rotate_x;
    /// <summary>This frame's look input, and the finger's drag that the next one comes from.</summary>
    public Vector2 view;
    public Vector3 rotation;
    public float view_x;
    public float view_y;
    public float view_hor;
    public float view_ver;
    /// <summary>The player has looked around within the last seconds.</summary>
    public bool rotate;
    public float rotate_timer;
    /// <summary>The rig has caught up with its target and now sticks to it.</summary>
    public bool snap_target;

    // Free flight; the limits are (least, most).
    public float speed = 10;
    public float speed_target = 10;
    public Vector2 fc_limit_x = new(-250, 250);
    public Vector2 fc_limit_z = new(-250, 250);
    public Vector2 fc_limit_y = new(-100, 100);
    public Vector3 start_position;
    public Vector3 start_rotation;

    /// <summary>The last step of the flight as it was wanted and as it went, and how often one like it has turned back.</summary>
    private (Vector3 Step, Vector3 Move, int Returns) flown;

    /// <summary>How far walls keep the lens from its place behind the target, as the distance node sees it.</summary>
    private Vector3 yielded;

    // Shaking.
    public float explosion_effect;
    public Vector2 explosion_pos;
    public Vector2 explosion_target_pos;

    // For a scene's author; no rule reads these.
    public bool create_hands;
    public bool cam_clamp;
    public float distance;
    public float lt_angle;

    /// <summary>The shake is only seen, so it must not draw on the battle's luck.</summary>
    private readonly Luck tremor = new(1);

    public static sc_camera2 instance { get => Singleton<sc_camera2>.Value!; set => Singleton<sc_camera2>.Value = value; }

    public bool IsFree => camera_type.type == EnumCameraType.free;

    private Vector3 FlightLeast => new(fc_limit_x.X, fc_limit_y.X, fc_limit_z.X);

    private Vector3 FlightMost => new(fc_limit_x.Y, fc_limit_y.Y, fc_limit_z.Y);

    private bool IsFirstPerson => camera_type.type == EnumCameraType.FPS;

    public void SetCamera(int _index, Entity? _target = null)
    {
        Log.Trace("SetCamera");
        bool flew = IsFree;
        var lens = camera_main_transform.Position;
        var man = target_man.Alive() ? target_man.Entity.Position + Vector3.Up * PivotUnderRoof : lens;
        lens = IsFirstPerson ? man : lens;
        LeaveEyes();
        index = _index;
        camera_type = camera_type_man[_index];
        SetTarget(_target);
        if (IsFree)
        {
            (target, target_man) = (null, null);
            if (!flew)
            {
                TakeOff(lens, man);
            }
        }
        else
        {
            EnterEyes();
        }
    }

    public void SetTarget(Entity? _target)
    {
        if (!_target.Alive())
        {
            return;
        }

        LeaveEyes();
        target = _target;
        snap_target = false;
        yielded = Vector3.Zero;
        target_man = camera_type.target_type == EnumCameraTargetType.man ? _target.Get<sc_man>() : null;
        EnterEyes();
    }

    /// <summary>Has the lens where it belongs at once, without a way there.</summary>
    public void Cut()
    {
        snap_target = true;
        yielded = Vector3.Zero;
        camera_transform.LocalPosition = new Vector3(0, 0, camera_type.distance);
        camera_children.LocalPosition = camera_children.LocalPosition with { X = camera_type.flang, Y = camera_type.height };
    }

    public void SetTargetNull()
    {
        LeaveEyes();
        (target, target_man) = (null, null);
    }

    public void NextCamera() => SetCamera((index + 1) % camera_type_man.Length);

    public void SetRotationHor(float _rot)
    {
        Entity.Euler = new Vector3(0, _rot, 0);
        rotate_x = _rot;
    }

    public void LookToTarget(Vector3 _target, float _speed, float _offset)
    {
        var wanted = Quaternion.Look(_target + Vector3.Up * _offset - camera_children.Position).Euler;
        rotate_x = Maths.LerpAngle(rotate_x, wanted.Y, _speed);
        rotate_y = Maths.LerpAngle(rotate_y, wanted.X, _speed);
    }

    public void ExplosionEffect(float _power)
    {
        explosion_effect = _power;
        explosion_target_pos = NextTremor();
    }

    /// <summary>The brief tremor of a blow that the player deals or takes. It never cuts a stronger shake short.</summary>
    public void Jolt(float power)
    {
        if (power > explosion_effect)
        {
            ExplosionEffect(power);
        }
    }

    public void CreateHands()
    {
        var info = script_game.script_info;
        var parts = info.objects[FirstPersonParts].res_objects;
        head = Made(head, info.head_fps.Load());
        hand_l = Made(hand_l, parts.Load(0));
        hand_r = Made(hand_r, parts.Load(1));
        fofearm_l = Made(fofearm_l, parts.Load(2));
        fofearm_r = Made(fofearm_r, parts.Load(3));
        create_hands = true;

        static Entity? Made(Entity? present, Template? template) => present.Alive() ? present : template?.Instantiate();
    }

    public void ActivateHands(bool _activate)
    {
        // Hands that hung on a soldier were destroyed with him.
        if (_activate)
        {
            CreateHands();
        }

        bool bare = _activate && !(target_man.Alive() && target_man.full_costume);
        WindowKit.Show(hand_l, bare);
        WindowKit.Show(hand_r, bare);
        WindowKit.Show(fofearm_l, _activate);
        WindowKit.Show(fofearm_r, _activate);
    }

    public void SetHands(bool _set)
    {
        ActivateHands(_set);
        bool worn = _set && target_man.Alive();
        Hang(hand_l, worn ? target_man!.hand_l : null);
        Hang(hand_r, worn ? target_man!.hand_r : null);
        Hang(fofearm_l, worn ? target_man!.fofearm_l : null);
        Hang(fofearm_r, worn ? target_man!.fofearm_r : null);

        static void Hang(Entity? part, Entity? bone)
        {
            if (!part.Alive())
            {
                return;
            }

            part.SetParent(bone, keepWorldPose: false);
            part.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        }
    }

    /// <summary>The box that free flight keeps to.</summary>
    public void DrawOutline() => Gizmos.WireBox(FlightLeast, FlightMost, Color.Blue);

    protected override void OnCreate()
    {
        instance = this;
        start_position = Entity.Position;
        start_rotation = Entity.Euler;
    }

    protected override void OnStart()
    {
        mobile = Input.HasTouchScreen;
        ray_point = Entity.Find("ray_point")!;
        camera_children.LocalPosition = new Vector3(camera_type.flang, camera_type.height, 0);
        camera_transform.LocalPosition = new Vector3(0, 0, camera_type.distance);
        rotation_speed = Prefs.GetInt(PrefKey.Sensitivity, 50);
        rotate_x = camera_root.Euler.Y;
        rotate_y = target.Alive() ? rotate_y : camera_children.LocalEuler.X;
        SetCamera(index);
    }

    protected override void OnDestroy() => Singleton<sc_camera2>.Release(this);

    private void EnterEyes()
    {
        if (!target_man.Alive() || !IsFirstPerson || target == target_man.head)
        {
            return;
        }

        target = target_man.head;
        target_man.FPS(true);
        SetHands(true);

        // On a way there the lens would see a pair of arms without a man.
        Cut();
    }

    private void LeaveEyes()
    {
        if (!target_man.Alive() || target != target_man.head)
        {
            return;
        }

        target = target_man.Entity;
        target_man.FPS(false);
        SetHands(false);
    }

    private Vector2 NextTremor() => new Vector2(tremor.Range(-1f, 1f), tremor.Range(-1f, 1f)) * explosion_effect;
}
