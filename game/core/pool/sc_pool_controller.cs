namespace M_Pool;

/// <summary>The built-in pools; their values are their pool numbers.</summary>
public enum EnumObjectPool
{
    none = -1,
    hit_arrow = 0,
    hit_arrow_blood = 1,
}

/// <summary>All pools of a scene; a pool's number is its position.</summary>
public class ClassPool
{
    public List<ClassPoolObjects> pool_objects = [];
}

/// <summary>One pool: the objects that wait and those that are out, oldest first.</summary>
public class ClassPoolObjects
{
    public string name = "";
    public bool update;
    public int type;
    public int max_count;
    public int ready_timer;

    /// <summary>A named pool's first object, made when it was registered. The others are copies of it.</summary>
    public Entity? transform;

    /// <summary>What the first object is made from, and the others once it is gone.</summary>
    public Template? template;
    public Material? material;

    public List<Entity> ready = [];
    public List<Entity> active = [];
    public List<float> timer = [];
}

/// <summary>Keeps short-lived scene objects for reuse: stuck projectiles, and the detail levels of scenery.</summary>
public class sc_pool_controller : Component
{
    private const int BuiltInPools = 2;
    private const int BuiltInCap = 300;
    private const int BuiltInSeconds = 10;
    private const float ZeroLengthSquared = 9.99999944e-11f;

    public ResourcesTransforms objects = new();
    public ClassPool pool = new();

    // For a scene's author; no rule reads this.
    /// <summary>The objects directly under the controller, as of this frame.</summary>
    public int count;

    /// <summary>The scene's controller, made on first use.</summary>
    public static sc_pool_controller instance
    {
        get
        {
            if (!Singleton<sc_pool_controller>.Value.Alive())
            {
                Resources.Load<Template>("PoolController")!.Instantiate().Get<sc_pool_controller>()!.TakeInstance();
            }

            return Singleton<sc_pool_controller>.Value!;
        }
    }

    public void Load() => LoadObjectPool();

    public void LoadObjectPool()
    {
        var pools = pool.pool_objects;
        for (int type = pools.Count; type < BuiltInPools; type++)
        {
            pools.Add(new ClassPoolObjects { type = type, update = true, max_count = BuiltInCap, ready_timer = BuiltInSeconds });
        }
    }

    /// <summary>Registers a pool without expiry or cap, or finds the one of that name.</summary>
    public int AddPool(string name, Template template, Material? material = null)
    {
        foreach (var known in pool.pool_objects)
        {
            if (known.name == name)
            {
                return known.type;
            }
        }

        var added = new ClassPoolObjects { name = name, type = pool.pool_objects.Count, template = template, material = material };
        var first = Make(added, Vector3.Zero, Vector3.Zero);
        first.SetParent(Entity);
        first.Active = false;
        added.transform = first;
        added.ready.Add(first);
        pool.pool_objects.Add(added);
        return added.type;
    }

    /// <summary>Hands out an object. A zero position or rotation leaves a reused object as it was.</summary>
    public Entity PoolInstantiate(int number, Entity? parent, Vector3 pos, Vector3 rot)
    {
        var from = pool.pool_objects[number];
        var taken = Reuse(from, pos, rot);
        if (!taken.Alive())
        {
            taken = Make(from, pos, rot);
        }

        taken.SetParent(parent.Alive() ? parent : Entity);
        PoolActiveAdd(number, taken, from.ready_timer);
        return taken;
    }

    public void PoolActiveAdd(int number, Entity taken, float seconds)
    {
        var from = pool.pool_objects[number];
        from.active.Add(taken);
        from.timer.Add(seconds);
        if (from.max_count > 0 && from.active.Count > from.max_count)
        {
            // The oldest stays in sight until a request moves it.
            if (from.active[0].Alive())
            {
                from.ready.Add(from.active[0]);
            }

            Unbook(from, 0);
        }

        taken.Active = true;
    }

    public void PoolReadyAdd(int number, Entity returned) => PoolReadyAddCheck(number, returned);

    /// <summary>Takes an object back; one that is not out in this pool is left alone.</summary>
    public void PoolReadyAddCheck(int number, Entity returned)
    {
        var to = pool.pool_objects[number];
        int position = to.active.IndexOf(returned);
        if (position < 0)
        {
            return;
        }

        Unbook(to, position);
        to.ready.Add(returned);
        returned.Active = false;
    }

    public void UpdatePool()
    {
        count = Entity.ChildCount;
        foreach (var timed in pool.pool_objects)
        {
            if (timed.update)
            {
                Expire(timed);
            }
        }
    }

    protected override void OnCreate()
    {
        if (!Singleton<sc_pool_controller>.Value.Alive())
        {
            TakeInstance();
        }
    }

    protected override void OnFrame() => UpdatePool();

    protected override void OnDestroy() => Singleton<sc_pool_controller>.Release(this);

    private void TakeInstance()
    {
        Singleton<sc_pool_controller>.Value = this;
        LoadObjectPool();
    }

    private void Expire(ClassPoolObjects timed)
    {
        for (int i = timed.active.Count - 1; i >= 0; i--)
        {
            if (timed.timer[i] > 0)
            {
                timed.timer[i] -= Time.Delta;
            }

            if (timed.timer[i] > 0)
            {
                continue;
            }

            var expired = timed.active[i];
            if (expired.Alive())
            {
                expired.Active = false;
                expired.SetParent(Entity);
                timed.ready.Add(expired);
            }

            Unbook(timed, i);
        }
    }

    private static Entity? Reuse(ClassPoolObjects from, Vector3 pos, Vector3 rot)
    {
        if (from.ready.Count == 0)
        {
            return null;
        }

        var first = from.ready[0];
        from.ready.RemoveAt(0);
        if (!first.Alive())
        {
            return null;
        }

        if (pos.LengthSquared() >= ZeroLengthSquared)
        {
            first.Position = pos;
        }

        if (rot.LengthSquared() >= ZeroLengthSquared)
        {
            first.Euler = rot;
        }

        return first;
    }

    private Entity Make(ClassPoolObjects from, Vector3 pos, Vector3 rot)
    {
        var turn = Quaternion.FromEuler(rot);
        if (from.transform.Alive())
        {
            return from.transform.Copy(pos, turn);
        }

        var template = from.template ?? objects.LoadAsync(from.type)
            ?? throw new InvalidOperationException($"Pool {from.type} has no template");
        var made = template.Instantiate(pos, turn);
        var renderer = made.Get<MeshRenderer>();
        if (from.material is not null && renderer.Alive())
        {
            renderer.Material = from.material;
        }

        return made;
    }

    private static void Unbook(ClassPoolObjects from, int position)
    {
        from.active.RemoveAt(position);
        from.timer.RemoveAt(position);
    }
}
