/// <summary>Keeps the copies of one horse in step: the owner streams its state, the other peers ease their copy toward it.</summary>
public partial class sc_horse_network : Component, INetStreamed
{
    public sc_horse script_horse;
    public Body? rigid_body;

    /// <summary>Ownership as the last tick saw it.</summary>
    public EnumBool is_mine;

    // What was last received.
    public Vector3 correctPlayerPos;
    /// <summary>
    /// Euler angles, like body_rotation, which is local to the horse's body.
    /// </summary>
    public Vector3 correctPlayerRot;
    public Vector3 velocity;
    public Vector3 body_rotation;

    private NetView view;
    private OwnersWord ownersWord;

    /// <summary>
    /// ReadStream reads these values in this very order, so a value added here needs its reader at
    /// the same place there.
    /// </summary>
    public void WriteStream(NetStream stream)
    {
        var horse = script_horse;
        stream.Write(Entity.Position);
        stream.Write(Following.Told(Entity.Euler));
        stream.Write(horse.velocity);
        // Zero stands in when there is no body, so the number of values stays the same and the
        // later ones keep their places.
        stream.Write(horse.body.Alive() ? Following.Told(horse.body.LocalEuler) : Vector3.Zero);
        stream.Write(horse.horse);
        // A dead horse is told as 0 health whatever its field holds, so the receiver can compare
        // this with its own idea of the death.
        stream.Write(horse.death ? 0 : horse.health);
        stream.Write(horse.health_max);
        stream.Write(horse.team);
        stream.Write(horse.team_spawn);
        stream.Write(horse.man_id);
        stream.Write(horse.anim_speed);
        stream.Write((int)horse.anim_network);
    }

    public void ReadStream(NetStream stream)
    {
        var horse = script_horse;
        correctPlayerPos = stream.ReadPlace();
        correctPlayerRot = stream.ReadVector3();
        velocity = stream.ReadVector3();
        body_rotation = stream.ReadVector3();
        horse.horse = stream.ReadItem(horse.horse, EnumObjectType.Horses);
        horse.health = stream.ReadInt();
        horse.health_max = Math.Max(stream.ReadInt(), 1);
        // The limit is a count, so the added 1 lets NoTeam itself through.
        horse.team = stream.ReadIndex(sc_horse.NoTeam + 1, horse.team);
        horse.team_spawn = stream.ReadIndexOrNone(horse.script_game.team_controll.Count, horse.team_spawn);
        horse.man_id = stream.ReadInt();
        horse.anim_speed = stream.ReadFloat();
        horse.anim_network = stream.ReadMember(horse.anim_network);
        // Compares the death known here with the health just read. When telling again, that same
        // health is the amount sent: an owner who still reports 40 gets 40.
        switch (ownersWord.On(horse.death, horse.health, view))
        {
            case Verdict.TellAgain:
                view.Send(nameof(sc_horse.DamageNet), NetTarget.Owner, horse.health);
                break;
            case Verdict.Renew:
                view.Renew();
                break;
        }
    }

    protected override void OnCreate()
    {
        script_horse = Get<sc_horse>()!;
        rigid_body = Get<Body>();
        view = Get<NetView>()!;
        // Before the first message Follow eases toward this place; otherwise the copy would drift
        // to the origin.
        correctPlayerPos = Entity.Position;
        // Offline there is nobody to stream to, so the view and this component go and OnFrame has
        // no work.
        if (!Network.IsConnected)
        {
            view.DestroyNow();
            DestroyNow();
        }
    }

    protected override void OnFrame()
    {
        // Acts on changes of ownership only. A horse that is ours from the start goes from the
        // unset value to True without TakeOver; one that was a copy passes through False and gets
        // it once.
        if (!view.IsMine)
        {
            if (is_mine == EnumBool.True)
            {
                script_horse.HandOver();
            }

            is_mine = EnumBool.False;
            Follow();
        }
        else if (is_mine != EnumBool.True)
        {
            if (is_mine == EnumBool.False)
            {
                script_horse.TakeOver();
            }

            is_mine = EnumBool.True;
            SetKinematic(false);
        }
    }

    private void Follow()
    {
        var horse = script_horse;
        // Repeated every frame, so physics does not move the copy while the stream guides it.
        SetKinematic(true);
        horse.velocity = Maths.Lerp(horse.velocity, velocity, Following.Rate * Time.Delta);
        // A dead horse keeps its own pose and is no longer drawn to the streamed one.
        if (horse.death)
        {
            return;
        }

        Following.Pose(Entity, correctPlayerPos, correctPlayerRot);
        if (horse.body.Alive())
        {
            horse.body.LocalRotation = Following.Turned(horse.body.LocalRotation, body_rotation);
        }
    }

    private void SetKinematic(bool kinematic)
    {
        if (rigid_body.Alive())
        {
            rigid_body.IsKinematic = kinematic;
        }
    }
}
