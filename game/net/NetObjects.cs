/// <summary>Lets one rule serve both ways of playing: through the room when there is one, and locally when there is none.</summary>
public static class NetObjects
{
    /// <summary>The object's view online; offline the view is removed, and its absence is how the rules tell.</summary>
    public static NetView? ViewWhenOnline(Entity entity)
    {
        var view = entity.Get<NetView>();
        if (Network.IsConnected || !view.Alive())
        {
            return view;
        }

        view.DestroyNow();
        return null;
    }

    /// <summary>An object that belongs to this player and leaves with him. The template must be named by its resource path.</summary>
    public static Entity CreateOwn(Template template, Vector3 position, Quaternion rotation) =>
        Network.InRoom ? Network.Instantiate(template.Name, position, rotation) : template.Instantiate(position, rotation);

    /// <summary>An object that belongs to the room, driven by whoever is master.</summary>
    public static Entity CreateForRoom(Template template, Vector3 position, Quaternion rotation) =>
        Network.InRoom ? Network.InstantiateForRoom(template.Name, position, rotation) : template.Instantiate(position, rotation);

    /// <summary>Moves a copy after the position that its driver last sent, jumping when it has fallen far behind.</summary>
    public static void Follow(Entity copy, Vector3 sent)
    {
        const float JumpDistance = 10;
        const float Speed = 100;
        if (sent != Vector3.Zero)
        {
            bool far = Vector3.Distance(copy.Position, sent) > JumpDistance;
            copy.Position = far ? sent : Maths.MoveTowards(copy.Position, sent, Speed * Time.Delta);
        }
    }

    extension(NetView? view)
    {
        /// <summary>This client drives the object: it is offline, or the view is its own.</summary>
        public bool IsControlledHere => !view.Alive() || view.IsMine;

        /// <summary>It is a player's own, and not the room's.</summary>
        public bool BelongsToAPlayer => view.Alive() && view.Owner is not null;

        /// <summary>Makes a remote call. Returns false without a view: the caller then makes the call himself.</summary>
        public bool TrySend(string method, NetTarget target, params ReadOnlySpan<object?> arguments)
        {
            if (!view.Alive())
            {
                return false;
            }

            view.Send(method, target, arguments.ToArray());
            return true;
        }
    }
}
