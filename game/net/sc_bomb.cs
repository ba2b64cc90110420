/// <summary>The bomb: its team carries it to a target and guards the fuse; the other team wins by smashing it.</summary>
public partial class sc_bomb : sc_unit, INetStreamed
{
    /// <summary>
    /// The numbers travel in the stream as integers, so peers must agree on them.
    /// </summary>
    public enum EnumCondition
    {
        None = 0,

        /// <summary>On the ground, also at its base.</summary>
        Dropped = 1,
        Taken = 2,
        Planted = 3,
        Explode = 4,
        Destroy = 5,
    }

    private const float ResultDelaySeconds = 2;

    public sc_game script_game;
    public sc_rope_fire script_rope;
    public Entity mesh;

    /// <summary>The wreck, with its splinters and its sound.</summary>
    public Entity mesh_destroy;
    public Entity health_mesh;
    public Entity health_parent;

    /// <summary>Who carries it.</summary>
    public sc_man? owner;
    /// <summary>
    /// The state that the rules work with. Methods and the stream only set it; OnFrame sees that it
    /// differs from old_condition and has it shown.
    /// </summary>
    public EnumCondition condition;

    /// <summary>The state that is shown.</summary>
    public EnumCondition old_condition;

    /// <summary>Index into the battle manager's explosion effects.</summary>
    public int explosion;
    /// <summary>
    /// No valid team is -1, so the first frame calls SetTeam and puts the bomb at its base, unless
    /// SetTeam has already run.
    /// </summary>
    public int old_team = -1;

    /// <summary>The reach for picking up and planting.</summary>
    public float distance = 3;
    public float explode_timer_max = 20;

    /// <summary>The target that bots carry it to.</summary>
    public int target_point_index;
    /// <summary>
    /// Seconds since the last search for a carrier or a target; Decide searches about once a
    /// second.
    /// </summary>
    public float find_owner_timer;
    public float explode_timer = 50;
    /// <summary>
    /// The place last received. Zero counts as nothing received, both in Follow and in TakeOver.
    /// </summary>
    public Vector3 network_pos;

    /// <summary>
    /// Remembers that another peer drove the bomb, so that TakeOver runs once, in the first frame
    /// of control here.
    /// </summary>
    private bool wasCopy;
    private float search_timer;

    /// <summary>
    /// Works for teams 0 and 1 only: |0 - 1| = 1 and |1 - 1| = 0.
    /// </summary>
    private int OtherTeam => Math.Abs(team - 1);

    /// <summary>
    /// The &amp;&amp; binds first: the health condition applies to a planted bomb, not to one on
    /// the ground. A carried bomb cannot be hurt.
    /// </summary>
    private bool CanBeHurt => condition == EnumCondition.Dropped || condition == EnumCondition.Planted && health > 0;

    public void SetTeam(int _team)
    {
        // Both fields change together, or OnFrame would see a new team and send the bomb to its
        // base again.
        team = old_team = _team;
        Base();
    }

    /// <summary>Back to its base, whole.</summary>
    public void Base()
    {
        condition = EnumCondition.Dropped;
        death = false;
        health = health_max;
        LeaveCarrier();
        var level = script_game.game_setting;
        if (level.bomb_base_point.Alive())
        {
            Entity.SetPose(level.bomb_base_point.Position, Quaternion.Identity);
        }

        // The choice is not part of the stream, so peers may hold different targets.
        target_point_index = Rand.Range(0, level.bomb_target_point.Length);
    }

    /// <summary>
    /// Links bomb and carrier in both directions; LeaveCarrier undoes both links.
    /// </summary>
    public void Taken(sc_man _man)
    {
        owner = _man;
        condition = EnumCondition.Taken;
        _man.script_bomb = this;
        _man.TakeObjectBomb(true);
    }

    public void Dropped() => PutDown(EnumCondition.Dropped);

    public void Planted()
    {
        // The driver's fuse starts here. A copy starts its own in SetCondition, when it learns of
        // the planting.
        explode_timer = explode_timer_max;
        PutDown(EnumCondition.Planted);
    }

    public void Explode()
    {
        // Leaving Planted keeps Decide from setting the bomb off again while the result is
        // pending.
        condition = EnumCondition.Explode;
        explode_timer = explode_timer_max;
        script_game.explosion[0].Instantiate(Entity.Position, Quaternion.Identity).Get<sc_explosion>()!.script_game = script_game;
        Invoke(nameof(InvokeWinner), ResultDelaySeconds);
        // Without a view nothing is sent, and the effect is made directly.
        if (!net_view.TrySend(nameof(ExplosionNet), NetTarget.All))
        {
            ExplosionNet();
        }
    }

    [Remote(Caller.Master, MostASecond = 1)]
    public void ExplosionNet() => script_game.res_explosion_effect.LoadAsync(explosion)?.Instantiate(Entity.Position, Quaternion.Identity);

    public void InvokeWinner()
    {
        // Must come before Base, which makes the bomb whole again. Base runs even if the round is
        // already over and EndRound does nothing.
        EndRound(team, OtherTeam);
        Base();
    }

    public override void Damage(float _damage, Vector3 _force, int _material, sc_man? _killer)
    {
        if (!CanBeHurt)
        {
            return;
        }

        // Between one and one and a half times the damage, cut to a whole number: 10 gives 10 to
        // 15. It is rolled once, by the sender, and the master subtracts that amount.
        int amount = (int)Rand.Range(_damage, _damage * 1.5f);
        if (!net_view.TrySend(nameof(DamageNet), NetTarget.Master, amount))
        {
            DamageNet(amount);
        }
    }

    [Remote(Caller.Anyone)]
    public void DamageNet(int _damage)
    {
        // The state is tested again because it may have changed while the call was on its way. A
        // negative amount would add health, and a bomb without health must not die twice.
        if (_damage < 0 || health < 1 || !CanBeHurt || !script_game.HasAuthority)
        {
            return;
        }

        health -= _damage;
        if (health < 1)
        {
            Death();
        }
    }

    /// <summary>
    /// With death set at once, the check at the end of OnFrame does not call this again.
    /// </summary>
    public void Death()
    {
        death = true;
        condition = EnumCondition.Destroy;
        EndRound(OtherTeam, team);
    }

    public void FindOwner()
    {
        // Takes the first teammate in the game's list who is near enough, not the nearest.
        var finder = Objectives.FirstWithinReach(script_game, Entity.Position, distance, team, ofThatTeam: true);
        if (finder.Alive())
        {
            Taken(finder);
        }
    }

    public void FindBase()
    {
        foreach (var target in script_game.game_setting.bomb_target_point)
        {
            // Planted clears the owner, so this fails for the remaining targets and the bomb is
            // planted once at most.
            if (Objectives.IsStanding(owner) && Vector3.Distance(Entity.Position, target.Position) < distance)
            {
                Planted();
            }
        }
    }

    /// <summary>Shows a state: the models, the fuse and the sounds.</summary>
    public void SetCondition(EnumCondition _condition)
    {
        // Recorded as shown even if the value is undefined, or OnFrame would try again in each
        // frame.
        condition = old_condition = _condition;
        if (!Enum.IsDefined(_condition))
        {
            return;
        }

        mesh.Active = _condition is EnumCondition.Dropped or EnumCondition.Planted;
        mesh_destroy.Active = _condition == EnumCondition.Destroy;
        if (_condition == EnumCondition.Planted)
        {
            // The fuse is not in the stream: the driver keeps the time it has, and a copy starts
            // from the full time.
            explode_timer = net_view.IsControlledHere ? explode_timer : explode_timer_max;
            script_rope.Play();
            script_game.PlaySoundLanguage(script_game.sound_bomb_planted, 0);
        }
        else
        {
            script_rope.Stop();
        }

        if (_condition == EnumCondition.Destroy)
        {
            mesh_destroy.Get<AudioSource>()!.Play();
            mesh_destroy.GetInChildren<ParticleSystem>()!.Play();
        }
    }

    /// <summary>
    /// ReadStream must read the same values in the same order. Carrier and fuse are not sent, so a
    /// new master searches for the one and relies on his own countdown for the other.
    /// </summary>
    public void WriteStream(NetStream stream)
    {
        stream.Write(Entity.Position);
        stream.Write((int)condition);
        stream.Write(team);
        stream.Write(health);
    }

    public void ReadStream(NetStream stream)
    {
        network_pos = stream.ReadPlace();
        condition = stream.ReadMember(condition);
        team = stream.ReadIndex(script_game.team.Count, team);
        // Limited only from above; ShowHealth treats values below zero as zero.
        health = Math.Min(stream.ReadInt(), health_max);
        // Derived from the state, so that a copy told of a destroyed bomb does not run Death
        // itself.
        death = condition == EnumCondition.Destroy;
    }

    protected override void OnCreate()
    {
        // Needed first: IsControlledHere depends on whether a view is left.
        net_view = NetObjects.ViewWhenOnline(Entity);
        wasCopy = !net_view.IsControlledHere;
        if (!script_game.Alive())
        {
            script_game = sc_game.instance;
        }

        if (!script_game.game_setting.bomb.Alive())
        {
            script_game.game_setting.bomb = this;
        }
    }

    protected override void OnFrame()
    {
        if (!net_view.IsControlledHere)
        {
            wasCopy = true;
            NetObjects.Follow(Entity, network_pos);
        }
        else if (wasCopy)
        {
            wasCopy = false;
            TakeOver();
        }

        ShowHealth();
        if (condition == EnumCondition.Planted && script_game.round_condition == EnumRoundCondition.play)
        {
            // On every peer: whoever becomes master in the meantime has to know when it is due.
            explode_timer -= Time.Delta;
        }

        // Decided before the comparisons below, so that a new state is shown in the same frame.
        if (Objectives.AreDecidedHere(script_game))
        {
            Decide();
        }

        // One step a frame. A new team comes first, as it resets the state; what Base has set is
        // shown in the next frame if it differs.
        if (team != old_team)
        {
            SetTeam(team);
        }
        else if (condition != old_condition)
        {
            SetCondition(condition);
        }
        else if (health < 1 && !death)
        {
            Death();
        }
    }

    private void Decide()
    {
        find_owner_timer += Time.Delta;
        if (find_owner_timer > 1)
        {
            find_owner_timer = 0;
            // Repeated even with a known carrier, since it also tells others who still hold the
            // bomb to let go.
            FindCarrier();
            if (condition == EnumCondition.Dropped)
            {
                FindOwner();
            }
            else if (condition == EnumCondition.Taken)
            {
                FindBase();
            }
        }

        if (condition == EnumCondition.Planted && explode_timer <= 0)
        {
            Explode();
        }

        // The bomb moves with its carrier, which is why FindBase can measure from the bomb.
        if (Objectives.IsStanding(owner))
        {
            Entity.Position = owner.Entity.Position;
        }
        else if (condition == EnumCondition.Taken && search_timer > 0)
        {
            search_timer -= Time.Delta;
            FindCarrier();
        }
        else if (condition == EnumCondition.Taken)
        {
            Dropped();
        }
    }

    /// <summary>The master has left in the middle of something, and this peer is to bring it to its end.</summary>
    private void TakeOver()
    {
        // This copy may still have been on its way there.
        Entity.Position = network_pos == Vector3.Zero ? Entity.Position : network_pos;
        search_timer = Objectives.SearchSeconds;
        FindCarrier();
        // The result was scheduled on the former master's device, so it is scheduled again here
        // with the full delay. The explosion itself is not repeated.
        if (condition == EnumCondition.Explode)
        {
            Invoke(nameof(InvokeWinner), ResultDelaySeconds);
        }
        else if (condition == EnumCondition.Destroy)
        {
            EndRound(OtherTeam, team);
        }
    }

    private void FindCarrier()
    {
        owner = Objectives.FindCarrier(script_game, sc_man.BombObject, condition == EnumCondition.Taken, owner);
        if (owner.Alive())
        {
            owner.script_bomb = this;
        }
    }

    private void ShowHealth()
    {
        if (script_game.script_camera.Alive())
        {
            health_parent.Rotation = script_game.script_camera.camera_main_transform.Rotation;
        }

        // The bar's width is the share of health left: 50 of 200 gives 0.25. Without the cast,
        // whole-number division would give 0.
        health_mesh.LocalScale = health_mesh.LocalScale with { X = Math.Max(health, 0) / (float)health_max };
    }

    /// <summary>A round that the clock has ended in the meantime is not decided a second time.</summary>
    private void EndRound(int winner, int loser)
    {
        if (Objectives.AreDecidedHere(script_game))
        {
            script_game.WinnerRound(winner, loser);
        }
    }

    private void PutDown(EnumCondition state)
    {
        condition = state;
        LeaveCarrier();
        // The search starts 1 above the bomb and is 5 long, so ground is found down to 4 below it;
        // otherwise the bomb stays where it is.
        Objectives.PutDown(script_game, Entity, 1);
    }

    private void LeaveCarrier()
    {
        if (owner.Alive())
        {
            owner.TakeObjectBomb(false);
            owner.script_bomb = null;
        }

        // Cleared even if the carrier no longer exists, so that no dead reference remains.
        owner = null;
    }
}

/// <summary>The bomb's fuse: a rope that grows shorter behind a spark.</summary>
public class sc_rope_fire : Component
{
    private const float BurntOut = 0.5f;

    /// <summary>The rope, standing along its y axis; it is scaled as it burns.</summary>
    public Renderer renderer_rope;

    /// <summary>The fire at the rope's end.</summary>
    public Entity spark;

    /// <summary>Where the rope ends while it is whole.</summary>
    public Vector3 tip;
    /// <summary>
    /// Separate from the bomb's explode_timer_max; the two must match for the rope to end when the
    /// bomb goes off.
    /// </summary>
    public float burn_seconds = 20;

    /// <summary>How far it has burnt: from 0 to <see cref="BurntOut"/>.</summary>
    public float alpha_offset;

    public void Play()
    {
        alpha_offset = 0;
        // The parent is switched, not this entity alone, so the fuse must have one.
        Entity.Parent!.Active = true;
    }

    public void Stop()
    {
        alpha_offset = BurntOut;
        Entity.Parent!.Active = false;
    }

    protected override void OnFrame()
    {
        // Covers the whole way in burn_seconds: with 20 seconds, 0.5 / 20 = 0.025 a second.
        alpha_offset = Maths.MoveTowards(alpha_offset, BurntOut, BurntOut / burn_seconds * Time.Delta);
        // The share of rope left: an offset of 0.25 gives 0.5. The lower limit keeps the scale
        // from reaching zero.
        float left = Math.Max(1 - alpha_offset / BurntOut, 0.01f);
        renderer_rope.Entity.LocalScale = new Vector3(1, left, 1);
        // Scaled like the rope, so the spark stays at its shrinking end.
        spark.LocalPosition = tip with { Y = tip.Y * left };
    }
}
