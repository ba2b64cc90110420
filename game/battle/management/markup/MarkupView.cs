/// <summary>Markup that a player never sees, and that can show itself to a level's author.</summary>
public interface IOutlined
{
    /// <summary>Draws it into this tick's picture.</summary>
    void DrawOutline();
}

/// <summary>A component that a level's author attaches himself. Its fields are kept with his work.</summary>
public interface IAuthored;

/// <summary>What shows itself in the scene view only while its object is selected.</summary>
public interface IOutlinedWhenSelected
{
    void DrawGizmosSelected();
}

/// <summary>Shows a developer all of the level's markup, from one press of its key to the next.</summary>
public sealed class MarkupView : Component
{
    private readonly List<IOutlined> markup = [];
    private bool shown;

    protected override void OnFrame()
    {
        shown ^= App.Developer && Input.Pressed(BattleKeys.Markup);
        if (!shown)
        {
            return;
        }

        foreach (var root in Stage.Current.Roots)
        {
            markup.Clear();
            root.GetAllInChildren(into: markup).ForEach(static part => part.DrawOutline());
        }
    }
}
