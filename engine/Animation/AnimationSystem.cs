namespace Oathfield.Engine;

/// <summary>A component that moves things in the animation step of a tick, between <c>OnFrame</c> and <c>OnAnimated</c>.</summary>
public abstract class AnimationPlayer : Component
{
    internal bool IsListed { get; set; }

    protected override void OnEnable() => Stage.Get<AnimationSystem>().Add(this);

    internal abstract void Advance();
}

/// <summary>Runs every enabled animator and clip player once a tick.</summary>
public sealed class AnimationSystem : StageSystem
{
    private readonly List<AnimationPlayer> players = [];

    internal void Add(AnimationPlayer player)
    {
        if (!player.IsListed)
        {
            player.IsListed = true;
            players.Add(player);
        }
    }

    public override void Animate()
    {
        // Events may add players while the list is walked.
        int kept = 0;
        for (int i = 0; i < players.Count; i++)
        {
            var player = players[i];
            player.IsListed = player.Alive() && player.Enabled && player.Entity.ActiveInScene;
            if (player.IsListed)
            {
                players[kept++] = player;
                Stage.Current.Raise(static each => each.Advance(), player);
            }
        }

        players.RemoveRange(kept, players.Count - kept);
    }
}
