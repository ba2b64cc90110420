namespace Oathfield.Engine;

/// <summary>The running components that want one of the calls made every tick, in the order in which they joined.</summary>
internal sealed class CallList(Calls call)
{
    private readonly List<Component> members = [];

    public void Add(Component component, Calls wanted)
    {
        if ((wanted & call & ~component.Listed) == 0)
            return;
        component.Listed |= call;
        members.Add(component);
    }

    /// <summary>Drops those that have stopped and gives the rest. Newcomers join at the end, so it may be walked by index.</summary>
    public List<Component> Sweep()
    {
        int kept = 0;
        for (int i = 0; i < members.Count; i++)
        {
            var component = members[i];
            if (!component.WantsFrames)
                component.Listed &= ~call;
            else if (kept++ != i)
                members[kept - 1] = component;
        }
        members.RemoveRange(kept, members.Count - kept);
        return members;
    }

    public void Run()
    {
        int count = Sweep().Count;
        for (int i = 0; i < count; i++)
        {
            if (members[i].IsRunning)
                members[i].Run(call);
        }
    }
}
