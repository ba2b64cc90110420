/// <summary>The oldest catapult, which needs no crew: it drives at somebody until anybody is in range, turns, and throws.</summary>
public class sc_catapult_old : OldThrower
{
    private const int Anything = 0, Soldiers = 1, Engines = 2, Gate = 3;
    private const int Idle = 0, Driving = 1, Throwing = 2;
    private const int Force = 60000;
    private const float PatienceSeconds = 10;
    private const float OrderReached = 1;
    private const float SafeRadius = 5;

    /// <summary>What it goes for: 0 anything, 1 soldiers, 2 engines, 3 the gate.</summary>
    public int target_type;
    public bool other_doing;

    /// <summary>It has chosen where to drive.</summary>
    public bool target;
    public float speed = 10;
    public float rotation_speed = 2;
    public Body rigid_body;
    public sc_man? script_man_target;
    public Entity? target_enemy;

    /// <summary>Where it was ordered to go; that comes before all else.</summary>
    public Entity? squad_target;
    public Vector3 target_position;
    public float noenemy_timer;
    public float stop_distance;
    public bool stop;

    private Entity? LevelGate => script_game.game_setting.gate is var gate && gate.Alive() ? gate.Entity : null;

    public void FindTarget()
    {
        Invoke(nameof(FindTarget), 3);
        // With target_type 0, a man who no longer lives is replaced even while his entity remains.
        // With the other kinds the choice stands until the entity itself is gone.
        if (!target_enemy.Alive() || target_type == Anything && !IsLiving(script_man_target))
        {
            ChooseTarget();
        }

        if (target_enemy.Alive())
        {
            (target_position, target) = (target_enemy.Position, true);
        }
    }

    public void FindEnemy()
    {
        // Booked before the early returns below, so none of them can end the chain of searches.
        Invoke(nameof(FindEnemy), SearchSeconds);
        // While an order is still to be reached there is no enemy, and only without one does
        // OnFrame drive.
        if (squad_target.Alive() && (squad_target.Position - Entity.Position).Flat.Length() > OrderReached)
        {
            enemy = null;
            return;
        }

        bool hasFallen = script_enemy.Alive() && script_enemy.death;
        // A valid enemy is kept, so the aim does not jump between targets at each search. For an
        // engine or a gate script_enemy may be null, and then only range and nearby friends
        // decide.
        if (enemy.Alive() && !hasFallen && IsInRange(enemy) && !HasFriendWithin(enemy, SafeRadius))
        {
            return;
        }

        var found = Candidate();
        // A search tries one candidate: if a friend stands within 5 of it, there is no enemy until
        // a later search.
        enemy = found.Alive() && !HasFriendWithin(found, SafeRadius) ? found : null;
        script_enemy = enemy.Alive() ? enemy.Get<sc_man>() : null;
        stop = false;
    }

    /// <summary>
    /// Attack only starts the throwing clip and the pause; the throw itself is made here.
    /// </summary>
    public void Shoot()
    {
        Throw(Force, Entity.LocalEuler.X);
        Show(Idle);
    }

    protected override void OnStart()
    {
        base.OnStart();
        rigid_body = Get<Body>()!;
        // The random first delays spread the searches of several catapults over different frames;
        // from then on each method books its own next run.
        Invoke(nameof(FindTarget), Rand.Range(1f, 3f));
        Invoke(nameof(FindEnemy), Rand.Range(2f, 5f));
    }

    protected override void OnFrame()
    {
        var drive = Vector3.Zero;
        if (enemy.Alive())
        {
            Attack(enemy_old_position = enemy.Position);
        }
        else if (target && !stop && !other_doing)
        {
            // Attack sets this to 10 in each frame with an enemy, so after losing the last one the
            // catapult waits ten seconds before it drives on.
            if (noenemy_timer > 0)
            {
                noenemy_timer = MathF.Max(noenemy_timer - Time.Delta, 0);
                return;
            }

            drive = Advance();
        }

        // The vertical speed is kept so that the body can still fall; a zero drive stops only the
        // level movement.
        rigid_body.Velocity = drive.WithY(rigid_body.Velocity.Y);
        CountPause();
    }

    private void Attack(Vector3 mark)
    {
        // TurnTo must stand first, since && stops at the first false: the catapult has to turn
        // even while it cannot fire or is still rolling.
        bool throws = TurnTo(mark) && can_fire && rigid_body.Velocity.Length() < 1;
        Show(throws ? Throwing : Idle);
        noenemy_timer = PatienceSeconds;
        if (throws)
        {
            BeginPause();
        }
    }

    private Vector3 Advance()
    {
        var goal = squad_target.Alive() ? squad_target : target_enemy;
        // When both goals are gone, it goes on to the last known place.
        target_position = goal.Alive() ? goal.Position : target_position;
        stop_distance = squad_target.Alive() ? OrderReached : range_min;
        distance = (target_position - Entity.Position).Flat.Length();
        // It turns on the spot until it points at the goal, and only then rolls. Within
        // stop_distance TurnTo is not reached, so it does not turn either.
        if (distance <= stop_distance || !TurnTo(target_position))
        {
            return Vector3.Zero;
        }

        Show(Driving);
        return Entity.Forward * speed;
    }

    /// <summary>True once it points at that place.</summary>
    private bool TurnTo(Vector3 place)
    {
        float error = Steering.YawError(Entity, angle = Steering.AnglesTo(Entity, place));
        Steering.Turn(Entity, error, rotation_speed);
        return MathF.Abs(error) < AimTolerance;
    }

    /// <summary>Where there is nothing of one kind, it goes for the next from then on.</summary>
    private void ChooseTarget()
    {
        // An engine hunter (2) that finds no engines becomes a gate hunter (3). When the gate is
        // gone too, it falls back to 0, and the next FindTarget may pick soldiers again.
        if (target_type <= Soldiers && EnemySoldiers.Count > 0)
        {
            script_man_target = Rand.Pick(EnemySoldiers);
            target_enemy = script_man_target.Alive() ? script_man_target.Entity : null;
        }
        else if (target_type <= Engines && script_game.siege.Count > 0)
        {
            (target_type, script_man_target, target_enemy) = (Engines, null, NearestEngine(inRangeOnly: false));
        }
        else if (LevelGate.Alive())
        {
            (target_type, script_man_target, target_enemy) = (Gate, null, LevelGate);
        }
        else
        {
            target_type = Anything;
        }
    }

    private Entity? Candidate()
    {
        // There are as many draws as soldiers, but a man can be drawn twice, so one search may
        // miss somebody in range whom a later one finds.
        for (int draw = 0; target_type <= Soldiers && draw < EnemySoldiers.Count; draw++)
        {
            if (Rand.Pick(EnemySoldiers) is var soldier && IsLiving(soldier) && IsInRange(soldier.Entity))
            {
                return soldier.Entity;
            }
        }

        // Type 0 tries an engine first and then the gate. Type 1 always gets null here, because
        // its men were drawn above.
        return target_type is Anything or Engines && NearestEngine(inRangeOnly: true) is var engine && engine.Alive() ? engine
            : target_type is Anything or Gate && LevelGate.Alive() && IsInRange(LevelGate) ? LevelGate
            : null;
    }

    private void Show(int doing) => animator!.SetInteger("doing", doing);
}
