using System.Runtime.InteropServices;

namespace Oathfield.Engine;

/// <summary>An object of the scene: a name, a place in the hierarchy, a pose, and the components that give it behaviour.</summary>
public sealed partial class Entity : SceneThing
{
    private List<Entity>? children;
    private Component[] components = [];
    private bool active = true;
    private bool dying;
    private int layer;

    public Entity(string name = "", Entity? parent = null)
    {
        Name = name;
        Link(parent);
        ActiveInScene = parent?.ActiveInScene ?? true;
    }

    /// <summary>Raised when its layer or its parent has changed.</summary>
    internal event Action? Rearranged;

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    public int Layer
    {
        get => layer;
        set
        {
            layer = value;
            Rearranged?.Invoke();
        }
    }

    /// <summary>Whether it stays when the scene changes. Counts on roots only.</summary>
    public bool SurvivesLoads { get; set; }

    /// <summary>The template that it is the root of an instance of.</summary>
    public Template? Origin { get; internal set; }

    /// <summary>Its own switch; see <see cref="ActiveInScene"/>.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || dying)
            {
                return;
            }

            active = value;
            InheritActivity();
        }
    }

    /// <summary>Whether it and all its parents are active.</summary>
    public bool ActiveInScene { get; private set; }

    public Entity? Parent { get; private set; }

    public Entity Root => Parent?.Root ?? this;

    /// <summary>In order. Do not add or remove children while walking them.</summary>
    public ReadOnlySpan<Entity> Children => CollectionsMarshal.AsSpan(children);

    public int ChildCount => children?.Count ?? 0;

    public ReadOnlySpan<Component> Components => components;

    /// <summary>Its place among its parent's children.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (Siblings.Remove(this))
            {
                Siblings.Insert(Math.Clamp(value, 0, Siblings.Count), this);
            }
        }
    }

    /// <summary>The calls that any of its components takes.</summary>
    internal Calls Overrides { get; private set; }

    private List<Entity> Siblings => Parent is null ? Stage.RootList : Parent.children ??= [];

    /// <summary>The first active entity of that name in the scene; roots are asked before anything below them.</summary>
    public static Entity? FindByName(string name)
    {
        var roots = Stage.Current.RootList;
        foreach (var root in roots)
        {
            if (root.active && root.Name == name)
            {
                return root;
            }
        }

        foreach (var root in roots)
        {
            if (root.FindBelow(name, activeOnly: true) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The first component of a kind on an active entity of the scene.</summary>
    public static T? FindComponent<T>() where T : class
    {
        foreach (var root in Stage.Current.RootList)
        {
            if (root.active && root.GetInChildren<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public Entity Child(int index) => Children[index];

    public Entity AddChild(string name, Vector3 localPosition = default) => new(name, this) { LocalPosition = localPosition };

    /// <summary>A child by name, or a descendant by a path such as "root/beards". Inactive ones count.</summary>
    public Entity? Find(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in Children)
        {
            if (name.SequenceEqual(child.Name))
            {
                return slash < 0 ? child : child.Find(path[(slash + 1)..]);
            }
        }

        return null;
    }

    /// <summary>The first descendant of that name, at any depth.</summary>
    public Entity? FindBelow(string name, bool activeOnly = false)
    {
        foreach (var child in Children)
        {
            if (activeOnly && !child.ActiveInScene)
            {
                continue;
            }

            if ((child.Name == name ? child : child.FindBelow(name, activeOnly)) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Whether it is that entity or stands anywhere below it.</summary>
    public bool IsWithin(Entity ancestor) => this == ancestor || (Parent?.IsWithin(ancestor) ?? false);

    /// <summary>Moves it under another parent, as the last child; under a missing one it becomes a root.</summary>
    public void SetParent(Entity? parent, bool keepWorldPose = true)
    {
        if (!parent.Alive())
        {
            parent = null;
        }

        if (parent == Parent || dying)
        {
            return;
        }

        if (parent is not null && parent.IsWithin(this))
        {
            throw new InvalidOperationException($"'{Name}' cannot hang below itself.");
        }

        var (position, rotation, scale) = (Position, Rotation, Scale);
        LeavePuppeteer();
        Unlink();
        Link(parent);
        MarkStale();
        if (keepWorldPose)
        {
            SetPose(position, rotation);
            Scale = scale;
        }

        Rearranged?.Invoke();
        InheritActivity();
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component whose fields are already set. It is created at once, unless a scene or template is being built.</summary>
    public T Add<T>(T component) where T : Component
    {
        components = [.. components, component];
        Overrides |= component.Table.Overrides;
        component.Attach(this);
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T wanted)
            {
                return wanted;
            }
        }

        return null;
    }

    /// <summary>On itself or the nearest parent that has one.</summary>
    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>On itself or the first descendant that has one.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (Get<T>() is { } own)
        {
            return own;
        }

        foreach (var child in Children)
        {
            if ((includeInactive || child.active) && child.GetInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>All on itself and its descendants, in hierarchy order, appended to the list if one is given.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false, List<T>? into = null) where T : class
    {
        into ??= [];
        foreach (var component in components)
        {
            if (component is T wanted)
            {
                into.Add(wanted);
            }
        }

        foreach (var child in Children)
        {
            if (includeInactive || child.active)
            {
                child.GetAllInChildren(includeInactive, into);
            }
        }

        return into;
    }

    /// <summary>Calls the method of that name on each of its components that has one. It may take no argument or one int.</summary>
    public void Send(string method, int argument = 0)
    {
        foreach (var component in components)
        {
            if (!component.Destroyed)
            {
                component.Call(method, argument);
            }
        }
    }

    /// <summary>A new instance of the template that it came from, with its present name, scale, switch and material.</summary>
    public Entity Copy(Vector3 position, Quaternion rotation)
    {
        var template = Origin ?? throw new InvalidOperationException($"'{Name}' did not come from a template.");
        return template.Instantiate(copy =>
        {
            copy.Name = Name;
            copy.SetPose(position, rotation);
            copy.LocalScale = LocalScale;
            copy.Active = active;
            if (Get<Renderer>() is { } shown && copy.Get<Renderer>() is { } showing)
            {
                showing.Material = shown.Material;
            }
        });
    }

    public override void DestroyNow()
    {
        if (dying)
        {
            return;
        }

        // Everything below hears of its end while all of it can still be read; only then does it go missing.
        try
        {
            AnnounceEnd();
        }
        finally
        {
            // Left half dead by an exception, it could never be destroyed again, and no scene change would end.
            Unlink();
            Bury();
        }
    }

    public override string ToString() => Parent is null ? Name : $"{Parent}/{Name}";

    internal void Remove(Component component)
    {
        components = Array.FindAll(components, other => other != component);
        Overrides = components.Aggregate(Calls.None, static (calls, other) => calls | other.Table.Overrides);
    }

    private void Link(Entity? parent)
    {
        Parent = parent;
        Siblings.Add(this);
    }

    private void Unlink()
    {
        LeaveFreshList();
        Siblings.RemoveSame(this);
    }

    private void InheritActivity()
    {
        if (SpreadActivity())
        {
            RefreshComponents();
        }
    }

    private bool SpreadActivity()
    {
        bool now = active && !dying && (Parent?.ActiveInScene ?? true);
        if (now == ActiveInScene)
        {
            return false;
        }

        ActiveInScene = now;
        foreach (var child in Children)
        {
            child.SpreadActivity();
        }

        return true;
    }

    private void RefreshComponents()
    {
        foreach (var component in components)
        {
            component.Refresh();
        }

        VisitChildren(static child =>
        {
            if (child.active)
            {
                child.RefreshComponents();
            }
        });
    }

    private void AnnounceEnd()
    {
        if (dying)
        {
            return;
        }

        dying = true;
        foreach (var component in components)
        {
            component.AnnounceEnd();
        }

        VisitChildren(static child => child.AnnounceEnd());
    }

    /// <summary>Bears visits that remove the visited child or add others.</summary>
    private void VisitChildren(Action<Entity> visit)
    {
        for (int i = 0; i < ChildCount; i++)
        {
            var child = children![i];
            visit(child);
            if (i < ChildCount && children[i] != child)
            {
                i--;
            }
        }
    }

    private void Bury()
    {
        if (Destroyed)
        {
            return;
        }

        foreach (var child in Children)
        {
            child.Bury();
        }

        foreach (var component in components)
        {
            component.AnnounceEnd();
            component.Destroyed = true;
        }

        FreezePose();
        Destroyed = dying = true;
        ActiveInScene = false;
        children = null;
        Parent = null;
    }
}
