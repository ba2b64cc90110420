/// <summary>Keeps the copies of one soldier in step: the owner streams his state, the other peers ease their copy toward it.</summary>
public partial class sc_man_network : Component, INetStreamed
{
    /// <summary>
    /// The count of what WriteAnimator writes: two floats, two bools and four ints. Change it
    /// together with WriteAnimator and ReadAnimator.
    /// </summary>
    private const int AnimatorValues = 8;
    /// <summary>
    /// How long a body stays when this peer takes over a man who is already dead.
    /// </summary>
    private const float InheritedCorpseSeconds = 3;

    public sc_man script_man;
    public Body? rigid_body;

    /// <summary>Ownership as the last tick saw it.</summary>
    public EnumBool is_mine;

    // What was last received.
    public float rot_hor;
    /// <summary>
    /// Eased into the animator by Follow, like rot_hor, and not set on arrival.
    /// </summary>
    public float rot_ver;
    public Vector3 correctPlayerPos;
    public Vector3 correctPlayerRot;
    public Vector3 aim_point_rot;
    public Vector3 velocity;
    public Vector3 current_velocity;
    public Vector2 direction_defend;

    private NetView view;
    private OwnersWord ownersWord;

    /// <summary>
    /// The order is the format: ReadStream must take the same values in the same sequence.
    /// </summary>
    public void WriteStream(NetStream stream)
    {
        var man = script_man;
        stream.Write(Entity.Position);
        stream.Write(Following.Told(Entity.Euler));
        stream.Write(man.aim_point_parent.LocalEuler);
        stream.Write(man.velocity);
        stream.Write(man.current_velocity);
        stream.Write(man.direction_defend);
        // Death has no field of its own in the stream; 0 health tells it.
        stream.Write(man.death ? 0 : man.health);
        stream.Write(man.health_max);
        stream.Write(man.shield_health);
        stream.Write(man.team);
        stream.Write(man.current_body);
        stream.Write(man.current_helmet);
        stream.Write(man.current_boot);
        stream.Write(man.current_shield);
        stream.Write(man.current_weapon_index);
        stream.Write(man.current_take_object);
        stream.Write(man.current_hair);
        stream.Write(man.current_head);
        stream.Write(man.kick_index);
        stream.Write(man.step_material);
        stream.Write(man.shielding);
        stream.Write(man.current_shield_inarm);
        stream.Write(man.fight);
        stream.Write(man.grounded);
        stream.Write(man.undamaged);
        // Comes last because it may be missing: a sender without an animator simply ends here, and
        // nothing after it can shift.
        if (man.animator.Alive())
        {
            WriteAnimator(stream, man.animator);
        }
    }

    /// <summary>A number that names nothing here (an item of the wrong family, a team that does not exist) leaves the old one.</summary>
    public void ReadStream(NetStream stream)
    {
        var man = script_man;
        correctPlayerPos = stream.ReadPlace();
        correctPlayerRot = stream.ReadVector3();
        aim_point_rot = stream.ReadVector3();
        velocity = stream.ReadVector3();
        current_velocity = stream.ReadVector3();
        direction_defend = stream.ReadVector2();
        man.health = stream.ReadInt();
        // Never below 1, even if 0 or a negative number arrives.
        man.health_max = Math.Max(stream.ReadInt(), 1);
        man.shield_health = stream.ReadInt();
        man.team = stream.ReadIndex(man.script_game.team.Count, man.team);
        man.current_body = stream.ReadItem(man.current_body, EnumObjectType.Armour);
        man.current_helmet = stream.ReadItem(man.current_helmet, EnumObjectType.Helmet);
        man.current_boot = stream.ReadItem(man.current_boot, EnumObjectType.Boots);
        man.current_shield = stream.ReadItem(man.current_shield, EnumObjectType.Shields);
        man.current_weapon_index = stream.ReadItem(man.current_weapon_index, EnumObjectType.Swords, EnumObjectType.Bows);
        man.current_take_object = stream.ReadIndex(man.script_game.take_object.Length, man.current_take_object);
        man.current_hair = Math.Max(stream.ReadInt(), 0);
        man.current_head = Math.Max(stream.ReadInt(), 0);
        // The range depends on the weapon he holds here. Unarmed, the count is 1, so only index 0
        // is valid.
        man.kick_index = stream.ReadIndex(man.IsArmed ? man.current_weapon.kick_type.direction.Length : 1, man.kick_index);
        man.step_material = stream.ReadInt();
        man.shielding = stream.ReadBool();
        man.current_shield_inarm = stream.ReadBool();
        man.fight = stream.ReadBool();
        man.grounded = stream.ReadBool();
        man.undamaged = stream.ReadBool();
        // Fewer than eight values left means the sender had no animator, and the one here keeps
        // its state.
        if (man.animator.Alive() && stream.Remaining >= AnimatorValues)
        {
            ReadAnimator(stream, man.animator);
        }

        // Needs the health read above, to set against the death known here. TellAgain sends the
        // owner that same health as the amount; Renew first takes back the death in the game's own
        // account.
        switch (ownersWord.On(man.death, man.health, view))
        {
            case Verdict.TellAgain:
                view.Send(nameof(sc_man.DamageNet), NetTarget.Owner, (float)man.health, 0, 0);
                break;
            case Verdict.Renew:
                man.script_game.TakeBackDeath(man);
                view.Renew();
                break;
        }
    }

    protected override void OnCreate()
    {
        script_man = Get<sc_man>()!;
        rigid_body = Get<Body>();
        view = Get<NetView>()!;
        if (!Network.IsConnected)
        {
            // Has to be set here, because this component is about to go and its OnFrame would
            // otherwise do it.
            script_man.is_mine = true;
            view.DestroyNow();
            DestroyNow();
            return;
        }

        // Until the first message comes, the place where he was made is the best guess.
        correctPlayerPos = Entity.Position;
        script_man.FindServices();
        script_man.is_mine = view.IsMine;
        if (!view.IsMine)
        {
            // Marks him as a copy from the start, so that ownership gained later counts as handed
            // over. A man made here keeps the unset value instead.
            is_mine = EnumBool.False;
            script_man.RequestParams();
        }
    }

    protected override void OnFrame()
    {
        // Whoever takes him over may know who he is, and not have him dressed yet. Until then he stays a copy.
        bool isDressing = script_man is { death: false, set_params: true, IsArmed: false, current_body: not 0 };
        // The wait for his dress holds only for a former copy. A man made here is his own at once,
        // since his is_mine is not False.
        script_man.is_mine = view.IsMine && !(is_mine == EnumBool.False && isDressing);
        if (!script_man.is_mine)
        {
            is_mine = EnumBool.False;
            Follow(Time.Delta);
        }
        else if (is_mine != EnumBool.True)
        {
            // Must be read before the next line overwrites it.
            bool handedOver = is_mine == EnumBool.False;
            is_mine = EnumBool.True;
            if (script_man.death)
            {
                // The master who would have counted the death and cleared the body away has left.
                if (script_man.health > 0)
                {
                    // An owner who knows of the death streams 0, so health left on a dead man
                    // suggests that it was never settled. A call with 0 damage does that now.
                    script_man.health = 0;
                    script_man.script_game.DamageManAll(script_man, 0);
                }

                // Is reached once for each takeover, since is_mine is True from now on.
                Invoke(nameof(RemoveCorpse), InheritedCorpseSeconds);
                return;
            }

            // An unarmed man with known params and a body number such as 5 is still dressing and
            // stayed a copy above. So this meets one whose params never came, or who is unarmed
            // with body 0.
            if (handedOver && !(script_man.set_params && script_man.IsArmed))
            {
                // The master left before he could tell who this is, and now nobody knows.
                RemoveCorpse();
                return;
            }

            if (handedOver)
            {
                script_man.TakeOver();
            }

            // A rider, a crewman and a man on a start point are kinematic for reasons of their own.
            if (rigid_body.Alive() && script_man.use == sc_man.EnumUse.none && !script_man.set_position)
            {
                rigid_body.IsKinematic = false;
                // A man on the ground needs no gravity; one taken over in the air must go on
                // falling.
                rigid_body.UseGravity = !script_man.grounded;
                script_man.TakeOverPose();
            }
        }
    }

    private static void WriteAnimator(NetStream stream, Animator animator)
    {
        stream.Write(animator.GetFloat("rotation_hor"));
        stream.Write(animator.GetFloat("rotation_ver"));
        stream.Write(animator.GetBool("have_projectile"));
        stream.Write(animator.GetBool("can_attack"));
        stream.Write(animator.GetInteger("weapon"));
        stream.Write(animator.GetInteger("weapon_type"));
        stream.Write(animator.GetInteger("doing"));
        stream.Write(animator.GetInteger("doing_local"));
    }

    /// <summary>
    /// Without parameters, so that Invoke can call it by name.
    /// </summary>
    private void RemoveCorpse() => UnitRemoval.Destroy(Entity);

    /// <summary>
    /// Takes the values in WriteAnimator's order. The switches and numbers apply at once, while the
    /// two rotations are only stored, for Follow to ease.
    /// </summary>
    private void ReadAnimator(NetStream stream, Animator animator)
    {
        rot_hor = stream.ReadFloat();
        rot_ver = stream.ReadFloat();
        animator.SetBool("have_projectile", stream.ReadBool());
        animator.SetBool("can_attack", stream.ReadBool());
        animator.SetInteger("weapon", stream.ReadInt());
        animator.SetInteger("weapon_type", stream.ReadInt());
        animator.SetInteger("doing", stream.ReadInt());
        animator.SetInteger("doing_local", stream.ReadInt());
    }

    private void Follow(float dt)
    {
        var man = script_man;
        // The share of the remaining gap that is closed in this frame, so a copy nears its target
        // quickly at first and then more slowly.
        float ease = Following.Rate * dt;
        man.velocity = Maths.Lerp(man.velocity, velocity, ease);
        man.current_velocity = Maths.Lerp(man.current_velocity, current_velocity, ease);
        man.direction_defend = Maths.Lerp(man.direction_defend, direction_defend, ease);
        // Stands before the check for death because a falling body needs HoldBody too.
        if (rigid_body.Alive())
        {
            HoldBody(rigid_body, dt);
        }

        if (man.animator.Alive())
        {
            // In a frame of 0.02 s a tenth of the gap closes: from 0 toward 10 the value goes to
            // 1, then to 1.9.
            man.animator.SetFloat("rotation_hor", Maths.Lerp(man.animator.GetFloat("rotation_hor"), rot_hor, 5 * dt));
            man.animator.SetFloat("rotation_ver", Maths.Lerp(man.animator.GetFloat("rotation_ver"), rot_ver, 5 * dt));
        }

        // The place of a dead man is no longer taken from the stream, or it would pull against his
        // fall.
        if (man.death)
        {
            return;
        }

        // A rider is not moved to his own streamed place while his horse is alive here; his aim
        // below is still followed.
        if (!man.script_horse.Alive())
        {
            Following.Pose(Entity, correctPlayerPos, correctPlayerRot);
        }

        man.aim_point_parent.LocalRotation = Maths.Slerp(man.aim_point_parent.LocalRotation, Quaternion.FromEuler(aim_point_rot), ease);
    }

    /// <summary>A living copy is never moved by physics; a dead one falls, but is not flung away.</summary>
    private void HoldBody(Body body, float dt)
    {
        // Only ever switches kinematic on. A dead man whose body was already kinematic stays so,
        // and the braking below is skipped.
        body.IsKinematic |= !script_man.death;
        if (!body.IsKinematic)
        {
            // A speed above 10 is stopped dead; a lower one loses 5 per second. In a frame of 0.02
            // s, 8 becomes 7.9, while 12 becomes 0.
            body.Velocity = body.Velocity.Length() > 10 ? Vector3.Zero : Maths.MoveTowards(body.Velocity, Vector3.Zero, 5 * dt);
        }
    }
}
