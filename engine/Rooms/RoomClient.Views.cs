using LiteNetLib;

namespace Oathfield.Engine.Rooms;

// The things in the room: their coming and going, their owners, calls and streams.
internal sealed partial class RoomClient
{
    private const int TicksAStream = 6;

    /// <summary>That others have here made. No service lets them make more.</summary>
    private const int MostThings = Wire.MostThings + Wire.MostPlayers * Wire.MostOfAPlayer;

    /// <summary>What a view's number and the count of its values take in a packet.</summary>
    private const int StreamHeadBytes = 2 * (1 + sizeof(int));

    private readonly Dictionary<int, NetView> views = [];

    /// <summary>What has gone here without the room's knowing, as with its parent. Its driver tells, or else the next one.</summary>
    private readonly Dictionary<int, NetView> lost = [];

    /// <summary>For what peers may show only so often: the tick until which it would go on if it had come evenly.</summary>
    private readonly Dictionary<RemoteMethod, double> busyUntil = [];

    private readonly NetStream stream = new();
    private int sceneViews;
    private int ownViews;

    public NetView? ViewNumbered(int id) => views.GetValueOrDefault(id);

    public void Register(NetView view)
    {
        if (view.Id == 0)
        {
            view.Id = sceneViews++ % (Wire.ViewsAPlayer - 1) + 1;
        }

        views[view.Id] = view;
        lost.Remove(view.Id);
    }

    public void Forget(NetView view)
    {
        if (ViewNumbered(view.Id) != view)
        {
            return;
        }

        views.Remove(view.Id);

        // Of what its scene brings along, everybody has his own.
        if (RoomName is not null && view.Template is not null)
        {
            lost[view.Id] = view;
        }
    }

    public Entity Spawn(string path, Vector3 position, Quaternion rotation, bool forRoom)
    {
        var template = Resources.Need<Template>(path);
        if (RoomName is null)
        {
            return template.Instantiate(position, rotation);
        }

        int id;
        do
        {
            id = Local.Number * Wire.ViewsAPlayer + ownViews++ % Wire.ViewsAPlayer;
        }
        while (views.ContainsKey(id));

        // Said before it is made, so that what it sends while being created finds it on the other peers.
        int owner = forRoom ? Wire.Room : Local.Number;
        Send(writer.Start(Message.Spawn).Put(id).Put(owner).Put(path).Put(position).Put(rotation));
        return Make(template, id, owner, position, rotation);
    }

    public void Despawn(Entity entity)
    {
        var view = entity.Get<NetView>();
        if (RoomName is not null && view.Alive() && view.Template is not null && (view.IsMine || Local.IsMaster))
        {
            Send(writer.Start(Message.Despawn).Put(view.Id));
            views.Remove(view.Id);
        }

        entity.Destroy();
    }

    public void Renew(NetView view)
    {
        if (view.Template is { } template)
        {
            var (place, turn) = (view.Entity.Position, view.Entity.Rotation);
            view.Entity.DestroyNow();
            Make(template, view.Id, view.OwnerNumber, place, turn);
        }
    }

    public void Transfer(NetView view, int owner)
    {
        if (RoomName is not null)
        {
            writer.Start(Message.Transfer).Put(view.Id).Put(owner);
            if (WritesState(view))
            {
                writer.Put(stream.Writer.Count).Append(stream.Writer.Bytes[1..]);
            }

            Send(writer);
        }

        view.OwnerNumber = owner;
    }

    public void SendCall(int receiver, NetView view, string method, object?[] arguments) =>
        SendCall(writer.Start(Message.Call).Put(receiver), view, method, arguments);

    /// <summary>Tells the others, and whoever joins while the view exists, what it is.</summary>
    public void Describe(NetView view, string method, object?[] arguments)
    {
        if (!RemoteMethod.IsDescription(view, method))
        {
            throw new ArgumentException($"{method} is not marked as one that only describes.");
        }

        SendCall(writer.Start(Message.Describe), view, method, arguments);
    }

    public void Deliver(NetView view, string name, object?[] arguments, NetPlayer sender)
    {
        var outer = Sender;
        Sender = sender;
        try
        {
            foreach (var component in view.Entity.Components)
            {
                if (RemoteMethod.Find(component, name) is not { } method)
                {
                    continue;
                }

                if (sender != Local && method.MostASecond > 0 && IsTooMuch(method))
                {
                    return;
                }

                if (!method.TryCall(component, view, sender, arguments))
                {
                    Log.WarnOnce($"A call of {name} was refused: the wrong sender or the wrong arguments.");
                }

                return;
            }

            Log.WarnOnce(sender == Local ? $"{view.Entity} has no remote method {name}." : "A peer called a method that is not remote.");
        }
        finally
        {
            Sender = outer;
        }
    }

    /// <summary>What a line has held up for some seconds comes all at once.</summary>
    private bool IsTooMuch(RemoteMethod method)
    {
        const int Patience = 5 * Time.TicksPerSecond;
        double end = Math.Max(busyUntil.GetValueOrDefault(method), Time.Frame) + (double)Time.TicksPerSecond / method.MostASecond;
        if (end > Time.Frame + Patience)
        {
            return true;
        }

        busyUntil[method] = end;
        return false;
    }

    private static Entity Make(Template template, int id, int owner, Vector3 place, Quaternion turn) => template.Instantiate(entity =>
    {
        entity.SetPose(place, turn);
        if (entity.Get<NetView>() is not { } view)
        {
            entity.DestroyNow();
            throw new InvalidDataException($"The template {template.Name} is not made for rooms.");
        }

        (view.Id, view.OwnerNumber, view.Template) = (id, owner, template);
    });

    private void ReceiveOfView(PacketReader packet)
    {
        switch (packet.Message)
        {
            case Message.Spawn:
                var (id, owner) = (packet.Int(Wire.ViewsAPlayer, int.MaxValue), packet.Int());
                if (views.ContainsKey(id) || views.Values.Count(view => view.Template is not null) + lost.Count >= MostThings)
                {
                    throw PacketReader.Bad("more than a room has");
                }

                var maker = packet.Bool() ? NetMaker.Master : NetMaker.Player;
                Make(FindTemplate(packet.Text(), maker), id, owner, packet.Place(), packet.Rotation());
                break;
            case Message.Despawn:
                while (!packet.AtEnd)
                {
                    int gone = packet.Int();
                    if (ViewNumbered(gone) is { Template: not null } made)
                    {
                        made.Entity.DestroyNow();
                    }

                    lost.Remove(gone);
                }

                break;
            case Message.Transfer when packet.Int() is var moved && (ViewNumbered(moved) ?? lost.GetValueOrDefault(moved)) is { } view:
                view.OwnerNumber = packet.Int();
                break;
            case Message.Call when (PlayerNumbered(packet.Int()), ViewNumbered(packet.Int())) is ({ } sender, { } called):
                Deliver(called, packet.Text(), ReadArguments(packet), sender);
                break;
            case Message.Describe when ViewNumbered(packet.Int()) is { } described:
                Deliver(described, packet.Text(), ReadArguments(packet), RemoteMethod.Describer);
                break;
            case Message.Streams:
                ReadStreams(packet);
                break;
        }
    }

    private void TellLost()
    {
        foreach (var view in lost.Values)
        {
            if (view.IsMine)
            {
                lost.Remove(view.Id);
                Send(writer.Start(Message.Despawn).Put(view.Id));
            }
        }
    }

    /// <summary>A stranger must not be able to fill the scene with whatever has a path, nor to have it built and looked at.</summary>
    private Template FindTemplate(string path, NetMaker maker)
    {
        var (least, most) = Makers?.GetValueOrDefault(path) ?? (NetMaker.Player, MostThings);
        bool mayBeMade = least >= maker && views.Values.Count(view => view.Template?.Name == path) < most;
        return (mayBeMade ? Resources.Find<Template>(path) : null) ?? throw PacketReader.Bad("something that it may not make");
    }

    private void SendCall(PacketWriter call, NetView view, string method, object?[] arguments)
    {
        if (RoomName is null)
        {
            return;
        }

        call.Put(view.Id).Put(method);
        foreach (object? argument in arguments)
        {
            call.PutAny(argument);
        }

        Send(call);
    }

    private object?[] ReadArguments(PacketReader packet)
    {
        var arguments = new List<object?>();
        while (!packet.AtEnd)
        {
            arguments.Add(packet.Any() is var value && value is PlayerNumber player ? PlayerNumbered(player.Value) : value);
        }

        return [.. arguments];
    }

    private void ReadStreams(PacketReader packet)
    {
        stream.Reader = packet;
        int moment = 0;
        while (!packet.AtEnd)
        {
            var (id, count) = (packet.Int(), packet.Int());
            if (id == Wire.Moment)
            {
                moment = packet.Int();
                continue;
            }

            int start = packet.Position;
            stream.Remaining = count;
            if (ViewNumbered(id) is { IsMine: false } view && moment >= view.Heard)
            {
                view.Heard = moment;
                try
                {
                    view.Get<INetStreamed>()?.ReadStream(stream);
                }
                catch (InvalidDataException error)
                {
                    // The next may be another player's, who is not to suffer for it.
                    Log.WarnOnce(error.Message);
                    (packet.Position, stream.Remaining) = (start, count);
                }
            }

            packet.Skip(stream.Remaining);
        }
    }

    /// <param name="last">For whoever takes over when this peer leaves: of all that it drives, and so that nothing is lost.</param>
    private void SendStreams(bool last = false)
    {
        // The views take turns, so that every tick sends a little instead of every sixth a lot.
        var method = last ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Sequenced;
        writer.Start(Message.Streams);
        foreach (var view in views.Values)
        {
            if (!(last || view.IsDue || (view.Id + Time.Frame) % TicksAStream == 0) || !WritesState(view))
            {
                continue;
            }

            view.IsDue = false;
            var values = stream.Writer.Bytes[1..];
            if (writer.Bytes.Length + StreamHeadBytes + values.Length > Wire.MostStreamBytes)
            {
                FlushStreams(method);
            }

            writer.Put(view.Id).Put(stream.Writer.Count).Append(values);
        }

        FlushStreams(method);
    }

    /// <summary>Puts the state of what this peer drives into <see cref="stream"/>; false if there is none to be sent.</summary>
    private bool WritesState(NetView view)
    {
        if (!view.IsRunning || !view.IsMine || view.Get<INetStreamed>() is not { } state)
        {
            return false;
        }

        stream.Writer.Start(Message.Streams);
        state.WriteStream(stream);
        bool fits = StreamHeadBytes + stream.Writer.Bytes.Length <= Wire.MostStreamBytes && stream.Writer.Count <= Wire.MostStreamValues;
        if (!fits)
        {
            // The service would end the connection for it.
            Log.WarnOnce($"The stream of {view.Entity} is too long to be sent.");
        }

        return fits;
    }

    private void FlushStreams(DeliveryMethod method)
    {
        if (writer.Count > 0)
        {
            Send(writer, method);
        }

        writer.Start(Message.Streams);
    }
}
