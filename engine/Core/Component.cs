namespace Oathfield.Engine;

/// <summary>A piece of behaviour on an entity. The stage makes only those calls that its class overrides.</summary>
public abstract class Component : SceneThing
{
    /// <summary>The lists of the stage that it stands in at the moment.</summary>
    internal Calls Listed;

    internal List<Schedule.DelayedCall>? Delayed;

    private bool enabled = true;
    private bool created;
    private bool started;
    private bool ended;

    protected Component() => Table = CallTable.Of(GetType());

    public Entity Entity { get; private set; } = null!;

    /// <summary>Its own switch. A disabled component gets no calls per frame, but still delayed calls and contacts.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
            {
                return;
            }

            enabled = value;
            if (Entity is not null)
            {
                Refresh();
            }
        }
    }

    /// <summary>Whether it is enabled on an entity that is active in the scene: true between OnEnable and OnDisable.</summary>
    public bool IsRunning { get; private set; }

    internal CallTable Table { get; }

    /// <summary>Another component of the same entity.</summary>
    public T? Get<T>() where T : class => Entity.Get<T>();

    /// <summary>Calls one of its methods after so many seconds of scaled time. Several calls of one name may be pending.</summary>
    public void Invoke(string method, float delay) => Stage.Schedule.Invoke(this, method, delay, interval: 0);

    public void InvokeRepeating(string method, float delay, float interval) => Stage.Schedule.Invoke(this, method, delay, interval);

    /// <summary>Cancels the pending calls of that name, or all of them.</summary>
    public void CancelInvoke(string? method = null)
    {
        for (int i = (Delayed?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (method is null || Delayed![i].Method == method)
            {
                Delayed!.RemoveAt(i);
            }
        }
    }

    public bool IsInvoking(string? method = null)
    {
        for (int i = 0; i < Delayed?.Count; i++)
        {
            if (method is null || Delayed[i].Method == method)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The seconds until the first pending call of that name; 0 if there is none.</summary>
    public float SecondsUntil(string method) =>
        Delayed?.Find(call => call.Method == method) is { Due: > 0 and var due } ? (float)(due - Stage.Clock.Now) : 0;

    /// <summary>Runs a routine up to its first wait now, and the rest as its waits end. It ends with the component.</summary>
    public void StartRoutine(IEnumerator<Wait> routine) => Stage.Schedule.Start(this, routine);

    /// <summary>
    /// Runs a routine in place of those that earlier calls of the same method started, so that none of them ends what is new.
    /// </summary>
    public void RestartRoutine(IEnumerator<Wait> routine)
    {
        Stage.Schedule.StopRoutines(this, routine.GetType());
        StartRoutine(routine);
    }

    public void StopRoutines() => Stage.Schedule.StopRoutines(this);

    /// <summary>Calls its method of that name, which takes no argument or one int. False if it has none.</summary>
    public bool Call(string method, int argument = 0)
    {
        if (Table.Find(method) is not { } call)
        {
            return false;
        }

        try
        {
            call(this, argument);
        }
        catch (Exception error) when (Stage.Forgives(error))
        {
        }

        return true;
    }

    public sealed override void DestroyNow()
    {
        if (ended)
        {
            return;
        }

        AnnounceEnd();
        Destroyed = true;
        Entity?.Remove(this);
    }

    public override string ToString() => $"{GetType().Name} of {Entity}";

    /// <summary>Once, when its entity is first active in the scene, even if the component is disabled.</summary>
    protected virtual void OnCreate()
    {
    }

    protected virtual void OnEnable()
    {
    }

    /// <summary>Once, before its first frame, and after everything built together with it was created.</summary>
    protected virtual void OnStart()
    {
    }

    protected virtual void OnFrame()
    {
    }

    /// <summary>After clips have posed the bones.</summary>
    protected virtual void OnAnimated()
    {
    }

    protected virtual void OnLateFrame()
    {
    }

    /// <summary>The one pass of a tick in which immediate widgets take input and, if a picture is due, draw.</summary>
    protected virtual void OnGui()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>Only if it was created.</summary>
    protected virtual void OnDestroy()
    {
    }

    /// <summary>When a collider of its entity, or of its entity's body, first touches another.</summary>
    protected virtual void OnContact(in Contact contact)
    {
    }

    protected virtual void OnTriggerStay(Collider other)
    {
    }

    protected virtual void OnTriggerExit(Collider other)
    {
    }

    internal void Attach(Entity entity)
    {
        Entity = entity;
        Destroyed = ended = entity.Destroyed;
        Refresh();
    }

    /// <summary>Makes the calls that are owed after a switch of the component or of an entity above it has changed.</summary>
    internal void Refresh()
    {
        if (!created && !Create())
        {
            return;
        }

        bool running = enabled && Entity.ActiveInScene && !ended;
        if (running == IsRunning)
        {
            return;
        }

        IsRunning = running;
        if (running)
        {
            Stage.Enlist(this, started ? Table.Overrides & ~Calls.Start : Calls.Start);
        }
        else
        {
            Stage.Delist(this);
        }

        Run(running ? Calls.Enable : Calls.Disable);
    }

    internal void Start()
    {
        if (started || !IsRunning)
        {
            return;
        }

        started = true;
        Stage.Enlist(this, Table.Overrides & ~Calls.Start);
        Run(Calls.Start);
    }

    internal void AnnounceEnd()
    {
        if (ended)
        {
            return;
        }

        ended = true;
        if (!created)
        {
            return;
        }

        Refresh();
        Run(Calls.Destroy);
    }

    /// <summary>Makes one of the calls; the last two arguments belong to the calls of physics.</summary>
    internal void Run(Calls call, Collider? other = null, in Contact contact = default)
    {
        try
        {
            switch (call)
            {
                case Calls.Frame: OnFrame(); break;
                case Calls.Animated: OnAnimated(); break;
                case Calls.LateFrame: OnLateFrame(); break;
                case Calls.Gui: OnGui(); break;
                case Calls.Create: OnCreate(); break;
                case Calls.Enable: OnEnable(); break;
                case Calls.Start: OnStart(); break;
                case Calls.Disable: OnDisable(); break;
                case Calls.Destroy: OnDestroy(); break;
                case Calls.Contact: OnContact(contact); break;
                case Calls.TriggerStay: OnTriggerStay(other!); break;
                case Calls.TriggerExit: OnTriggerExit(other!); break;
            }
        }
        catch (Exception error) when (Stage.Forgives(error))
        {
        }
    }

    private bool Create()
    {
        if (ended || !Entity.ActiveInScene || Stage.Postpones(this))
        {
            return false;
        }

        created = true;
        Run(Calls.Create);
        return true;
    }
}
