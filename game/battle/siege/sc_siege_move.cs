namespace Drel;

/// <summary>The base of what carries soldiers along a path. Nothing damages it.</summary>
public class sc_siege : Component
{
    public int team;

    // For a scene's author; no rule reads these.
    public sc_game script_game;
    public int health = 100;
    public int health_max = 100;
}

/// <summary>A carrier that does nothing: the pattern for a new kind.</summary>
public class sc_script_sample : sc_siege;

/// <summary>A landing ship.</summary>
public class sc_siege_ship : sc_siege_move;

/// <summary>Steers from point to point with soldiers aboard; at the last one it lowers its platforms and lets them go.</summary>
public class sc_siege_move : sc_siege
{
    public enum EnumCondition
    {
        idle,
        move,
    }

    public enum EnumPlatformOpenType
    {
        none,
        activate,
    }

    /// <summary>What the arrival does for a platform: nothing, open it, or open the one that it meets.</summary>
    public enum EnumPlatformOpenCondition
    {
        none,
        connected,
        target_connected,
    }

    /// <summary>The sounds of the journey and of the arrival.</summary>
    public class ClassSounds
    {
        public AudioSource? idle;
        public AudioSource? move;
        public AudioSource? effects;
        public ClassAudio[] sound_hit = [];
        public ClassAudio[] sound_connected = [];
    }

    /// <summary>What shows that it moves.</summary>
    public class ClassEffects
    {
        public ParticleSystem? particle_move;
    }

    /// <summary>A way off, with what is shown and what is hidden when it opens.</summary>
    public class ClassPlatform
    {
        public Entity? platform;
        public Entity? activate;
        public Entity? deactivate;
        public EnumPlatformOpenCondition open_condition;
        public ClassPlatformHit hit_target = new();
        public bool open;
    }

    /// <summary>A platform of another carrier.</summary>
    public class ClassPlatformHit
    {
        public sc_siege_move? target;
        public int platform;
    }

    private const float PointReached = 0.1f;
    private const float LinedUp = 0.999f;
    private const float ReleaseSeconds = 1.5f;

    public float speed = 1;

    /// <summary>Degrees a second.</summary>
    public float mobility = 1;

    /// <summary>Reinforcements appear on it too.</summary>
    public bool add_support_points;
    public bool rotate_to_end_point;
    public bool connected;
    public Animator? animator;
    public Entity? man_points;
    public Entity? archer_points;
    public Entity? target_point;
    public Entity? rotate_point;
    public ClassPlatform[] platforms = [];
    public Entity[] path_points = [];
    public Entity[] connected_activate_objects = [];
    public Entity[] connected_deactivate_objects = [];
    public ClassSounds sounds = new();
    public ClassEffects effects = new();
    public int point_index;

    // For a scene's author; no rule reads this.
    public EnumCondition condition;

    public void SetPath(Entity[] _points)
    {
        if (_points.Length > 1)
        {
            path_points = _points;
        }

        if (_points.Length > 0)
        {
            target_point = _points[0];
        }
    }

    public void AddSupportPoints()
    {
        if (add_support_points)
        {
            AddManPoints();
        }
    }

    public void AddManPoints() => CarriedPoints.Offer(sc_game.instance, team, man_points, archer_points);

    public void MoveAnim() => ShowCondition(connected ? EnumCondition.idle : EnumCondition.move);

    /// <summary>Turns towards a place and goes ahead: it never slides sideways.</summary>
    public void Move(Vector3 _position)
    {
        if (Vector3.Distance(_position, Entity.Position) > PointReached)
        {
            TurnTo(Quaternion.Look(_position - Entity.Position));
        }

        Entity.Position += Entity.Forward * speed * Time.Delta;
    }

    public void Rotate(Vector3 _euler) => TurnTo(Quaternion.FromEuler(_euler));

    public void NextPoint()
    {
        if (path_points.HasIndex(++point_index))
        {
            target_point = path_points[point_index];
        }
        else
        {
            EndPoint();
        }
    }

    public void EndPoint()
    {
        if (rotate_to_end_point)
        {
            rotate_point = target_point;
        }
        else
        {
            Connected();
        }

        target_point = null;
    }

    public void EndRotatePoint()
    {
        Connected();
        rotate_point = null;
    }

    public void Connected()
    {
        connected = true;
        condition = EnumCondition.idle;
        ShowArrival();
        for (int index = 0; index < platforms.Length; index++)
        {
            var way = platforms[index];
            if (way.open_condition == EnumPlatformOpenCondition.connected)
            {
                OpenPlatform(index);
            }
            else if (way.open_condition == EnumPlatformOpenCondition.target_connected && way.hit_target.target.Alive())
            {
                way.hit_target.target.OpenPlatform(way.hit_target.platform);
            }
        }

        Show(true, connected_activate_objects);
        Show(false, connected_deactivate_objects);
        Invoke(nameof(DeActivatePoints), ReleaseSeconds);
    }

    public void OpenPlatform(int _index)
    {
        if (platforms.HasIndex(_index))
        {
            platforms[_index].open = true;
            Show(true, platforms[_index].activate);
            Show(false, platforms[_index].deactivate);
        }
    }

    public void DeActivatePoints()
    {
        CarriedPoints.Release(man_points);
        CarriedPoints.Release(archer_points);
    }

    protected override void OnStart()
    {
        script_game = sc_game.instance;
        AddManPoints();

        // So that the oars of a fleet do not all dip at once.
        Invoke(nameof(MoveAnim), Rand.Range(0f, 5f));
    }

    protected override void OnFrame()
    {
        if (target_point.Alive())
        {
            Sail(target_point.Position);
        }
        else if (rotate_point.Alive())
        {
            Rotate(rotate_point.Euler);
            if (Vector3.Dot(Entity.Forward, rotate_point.Forward) > LinedUp)
            {
                EndRotatePoint();
            }
        }
    }

    private static void Show(bool shown, params ReadOnlySpan<Entity?> parts)
    {
        foreach (var part in parts)
        {
            if (part.Alive())
            {
                part.Active = shown;
            }
        }
    }

    /// <summary>A point that it passes counts as reached: one inside its turning circle would be circled for ever.</summary>
    private void Sail(Vector3 goal)
    {
        bool wasAhead = IsAhead(goal);
        Move(goal);
        if (Vector3.Distance(Entity.Position, goal) < PointReached || wasAhead && !IsAhead(goal))
        {
            NextPoint();
        }
    }

    private bool IsAhead(Vector3 place) => Vector3.Dot(Entity.Forward, place - Entity.Position) > 0;

    private void TurnTo(Quaternion wanted) => Entity.Rotation = Maths.RotateTowards(Entity.Rotation, wanted, mobility * Time.Delta);

    private void ShowArrival()
    {
        if (sounds.move.Alive())
        {
            sounds.move.Stop();
        }

        if (sounds.sound_connected.Length > 0)
        {
            Functions.PlayAudio(sounds.effects, Rand.Pick(sounds.sound_connected));
        }

        if (effects.particle_move.Alive())
        {
            effects.particle_move.Stop();
        }

        ShowCondition(EnumCondition.idle);
    }

    private void ShowCondition(EnumCondition shown)
    {
        if (animator.Alive())
        {
            animator.SetInteger("condition", (int)shown);
        }
    }
}
