namespace Oathfield.Engine;

/// <summary>The running components that want one of the calls made every tick, in the order in which they joined.</summary>
internal sealed class CallList(Calls call)
{
    private readonly List<Component> members = [];
    private readonly List<Component> stopped = [];

    public void Add(Component component, Calls wanted)
    {
        if ((wanted & call & ~component.Listed) == 0)
        {
            return;
        }

        component.Listed |= call;
        members.Add(component);
    }

    public void NoteStop(Component component)
    {
        if ((component.Listed & call) != 0)
        {
            stopped.Add(component);
        }
    }

    /// <summary>Drops those that have stopped and gives the rest. Newcomers join at the end, so it may be walked by index.</summary>
    public List<Component> Sweep()
    {
        foreach (var component in stopped)
        {
            if (component.IsRunning || (component.Listed & call) == 0)
            {
                continue;
            }

            component.Listed &= ~call;
            members.RemoveSame(component);
        }

        stopped.Clear();
        return members;
    }

    public void Run()
    {
        int count = Sweep().Count;
        for (int i = 0; i < count; i++)
        {
            if (members[i].IsRunning)
            {
                members[i].Run(call);
            }
        }
    }
}
