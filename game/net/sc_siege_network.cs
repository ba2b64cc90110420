/// <summary>Keeps the copies of one siege engine in step: the owner streams its state, the other peers ease their copy toward it.</summary>
public class sc_siege_network : Component, INetStreamed
{
    /// <summary>
    /// A copy's body drifting faster than this is stopped at once; at exactly 10 or below it is
    /// only braked.
    /// </summary>
    private const float RunawaySpeed = 10;
    /// <summary>
    /// Speed taken off per second: a frame of 0.02 s removes 0.1.
    /// </summary>
    private const float Braking = 5;

    public sc_siege script_siege;
    public Body? rigid_body;

    // What was last received.
    public Vector3 correctPlayerPos;
    public Vector3 correctPlayerRot;
    public Vector3 velocity;
    /// <summary>
    /// The turret's target on a copy; OnFrame turns the engine's own turret_angle toward it.
    /// </summary>
    public Vector3 turret_angle;

    private NetView? view;
    private OwnersWord ownersWord;

    /// <summary>
    /// The order and types here are the message format, and ReadStream must mirror them exactly: a
    /// field added or moved on one side alone shifts all that follow.
    /// </summary>
    public void WriteStream(NetStream stream)
    {
        var engine = script_siege;
        stream.Write(Entity.Position);
        stream.Write(Following.Told(Entity.Euler));
        stream.Write(engine.velocity);
        stream.Write((int)engine.network_anim);
        stream.Write(engine.team_spawn);
        stream.Write(engine.spawn_defence_index);
        stream.Write(engine.team);
        stream.Write(engine.projectile_count);
        // No death flag is sent. A dead engine reports 0 whatever health it has left, so the other
        // peers learn of its end from this number.
        stream.Write(engine.death ? 0 : engine.health);
        stream.Write(engine.controll_place);
        stream.Write(engine.anim_speed);
        stream.Write(engine.turret_angle);
        stream.Write(engine.full);
        stream.Write(engine.full_busy);
        // The count is not sent, so both peers must have equally many places.
        foreach (var place in engine.place)
        {
            stream.Write(place.man_id);
        }
    }

    /// <summary>
    /// Position, rotation, velocity and turret angle are only stored as targets for OnFrame; the
    /// other values go straight into the engine.
    /// </summary>
    public void ReadStream(NetStream stream)
    {
        var engine = script_siege;
        var game = engine.script_game;
        correctPlayerPos = stream.ReadPlace();
        correctPlayerRot = stream.ReadVector3();
        velocity = stream.ReadVector3();
        engine.network_anim = stream.ReadMember(engine.network_anim);
        engine.team_spawn = stream.ReadIndexOrNone(game.team_controll.Count, engine.team_spawn);
        engine.spawn_defence_index = stream.ReadIndexOrNone(game.game_setting.siege_defence.Length, engine.spawn_defence_index);
        engine.team = stream.ReadIndexOrNone(game.team.Count, engine.team);
        engine.projectile_count = stream.ReadInt();
        engine.health = stream.ReadInt();
        engine.controll_place = stream.ReadIndex(engine.place.Length, engine.controll_place);
        engine.anim_speed = stream.ReadFloat();
        turret_angle = stream.ReadVector3();
        engine.full = stream.ReadBool();
        engine.full_busy = stream.ReadBool();
        for (int index = 0; index < engine.place.Length; index++)
        {
            engine.HearOfPlace(index, stream.ReadInt());
        }

        // Comes after the reads because it weighs this peer's own death flag, which the stream
        // does not carry, against the health just heard.
        switch (ownersWord.On(engine.death, engine.health, view!))
        {
            case Verdict.TellAgain:
                // The damage sent is the whole health just read: if the owner still reports 40, it
                // is told of 40 damage.
                view!.Send(nameof(sc_siege.DamageNet), NetTarget.Owner, engine.health);
                break;
            case Verdict.Renew:
                view!.Renew();
                break;
        }
    }

    protected override void OnCreate()
    {
        script_siege = Get<sc_siege>()!;
        rigid_body = Get<Body>();

        // Until the first message it stays where it was made, instead of jumping to the world's origin.
        correctPlayerPos = Entity.Position;
        // Without a live view there is nobody to keep in step with, so the component removes
        // itself; ReadStream relies on the view being there.
        view = NetObjects.ViewWhenOnline(Entity);
        if (!view.Alive())
        {
            DestroyNow();
        }
    }

    protected override void OnFrame()
    {
        if (view.IsControlledHere)
        {
            // Where it will be shown if it passes to another peer, until that one speaks.
            (correctPlayerPos, correctPlayerRot, turret_angle) = (Entity.Position, Entity.Euler, script_siege.turret_angle);
            return;
        }

        var engine = script_siege;
        // The part of the remaining gap closed in this frame. At 0.1, a velocity of 0 heading for
        // 10 becomes 1, then 1.9.
        float share = Following.Rate * Time.Delta;
        engine.velocity = Maths.Lerp(engine.velocity, velocity, share);
        if (rigid_body.Alive())
        {
            var drift = rigid_body.Velocity;
            rigid_body.Velocity =
                drift.Length() > RunawaySpeed ? Vector3.Zero : Maths.MoveTowards(drift, Vector3.Zero, Braking * Time.Delta);
        }

        // A dead engine stops following the owner's pose and turret, while its velocity is still
        // eased and its body still braked.
        if (!engine.death)
        {
            Following.Pose(Entity, correctPlayerPos, correctPlayerRot);
            // Blended as rotations, since easing plain numbers from 350 to 10 degrees would swing
            // back through 340.
            engine.turret_angle = Maths.Slerp(Quaternion.FromEuler(engine.turret_angle), Quaternion.FromEuler(turret_angle), share).Euler;
        }
    }
}

/// <summary>Carries a gate's health from its owner to the other peers.</summary>
public class sc_gate_network : Component, INetStreamed
{
    /// <summary>
    /// Not looked up in OnCreate, so it must be assigned before the first message is written or
    /// read.
    /// </summary>
    public sc_gate script_gate;

    public void WriteStream(NetStream stream) => stream.Write(script_gate.health);

    public void ReadStream(NetStream stream)
    {
        script_gate.health = stream.ReadInt();

        // A gate that has fallen for its owner must not go on barring the way here.
        if (script_gate.health < 1 && script_gate.Stands)
        {
            script_gate.Collapse();
        }
    }

    protected override void OnCreate()
    {
        if (!NetObjects.ViewWhenOnline(Entity).Alive())
        {
            DestroyNow();
        }
    }
}
