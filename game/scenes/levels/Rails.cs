namespace Oathfield.Scenes;

/// <summary>Unseen walls that keep walkers out of the water and within a level.</summary>
internal static class Rails
{
    private const float Thickness = 0.4f;

    /// <summary>A wall from foot to foot through the points, which are in the parent's space.</summary>
    public static Entity Along(Entity parent, float height, params ReadOnlySpan<Vector3> feet)
    {
        var rail = parent.AddChild("Rail");
        for (int i = 1; i < feet.Length; i++)
        {
            Workshop.Span(rail, Layers.Fences, feet[i - 1], feet[i], Thickness, below: 0, above: height);
        }

        return rail;
    }
}

/// <summary>Fishes out whoever a crush has pushed into the sea: he would sink for ever, and the battle would never end.</summary>
internal sealed class Lifeline : Component
{
    private const float OverHisHead = -1.8f;
    private const float Reach = 40;

    private int next;

    protected override void OnFrame()
    {
        var soldiers = sc_game.instance.man;
        if (soldiers.Count == 0)
        {
            return;
        }

        next = (next + 1) % soldiers.Count;
        var soldier = soldiers[next];
        if (soldier.Alive() && !soldier.death && soldier.Entity.Position.Y < OverHisHead
            && Ways.Nearest(soldier.Entity.Position.WithY(-OverHisHead), Reach, out var footing))
        {
            soldier.Entity.Position = footing;
            soldier.rigid_body.Velocity = Vector3.Zero;
            soldier.TakeOverPose();
        }
    }
}
