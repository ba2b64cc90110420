/// <summary>Shows the other peers where an earlier engine is, which clip it plays and how much health it has left.</summary>
public sealed class EarlierEngineStream(sc_siege_new engine) : Component, INetStreamed
{
    private Vector3 position;
    private Vector3 angles;

    /// <summary>
    /// ReadStream takes these five values back in the same order, so a change here needs its match
    /// there.
    /// </summary>
    public void WriteStream(NetStream stream)
    {
        stream.Write(Entity.Position);
        stream.Write(Entity.Euler);
        stream.Write((int)engine.network_anim);
        stream.Write(engine.anim_speed);
        stream.Write(engine.health);
    }

    public void ReadStream(NetStream stream)
    {
        (position, angles) = (stream.ReadPlace(), stream.ReadVector3());
        engine.network_anim = stream.ReadMember(engine.network_anim);
        engine.anim_speed = stream.ReadFloat();
        engine.health = stream.ReadInt();
    }

    /// <summary>
    /// Until the first reading arrives a peer follows this place; left at zero, it would draw the
    /// engine towards the world's origin.
    /// </summary>
    protected override void OnCreate() => position = Entity.Position;

    protected override void OnFrame()
    {
        if (engine.rigid_body.Alive())
        {
            // Physics moves the body on its owner's peer alone; elsewhere it would pull against
            // the pose followed below.
            engine.rigid_body.IsKinematic = !engine.IsOwnedHere;
        }

        // The owner keeps the goal at its own pose, so following starts from there if ownership
        // passes on.
        if (engine.IsOwnedHere)
        {
            (position, angles) = (Entity.Position, Entity.Euler);
        }
        else
        {
            Following.Pose(Entity, position, angles);
        }
    }
}
