using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>The renderers that show a thing at one level of detail.</summary>
public sealed record LodLevel(params Renderer[] Renderers)
{
    /// <summary>The share of the picture's height below which the next level takes over, where that is not left to the group.</summary>
    public float? LeastSize { get; init; }

    public static implicit operator LodLevel(Renderer[] renderers) => new(renderers);

    public static implicit operator LodLevel(Renderer renderer) => new(renderer);
}

/// <summary>
/// Lets only one of its levels be drawn, the finer the larger the thing is in the picture. While it is disabled,
/// every enabled renderer is drawn, so that somebody else can do the choosing.
/// </summary>
public sealed class LodGroup : Component
{
    /// <summary>
    /// The finest level shows while the radius fills this share of half the picture; each further one down to a third of that.
    /// </summary>
    private const float FinestSize = 0.2f;

    private (long Picture, int Level) chosen;

    /// <summary>Finest first.</summary>
    public LodLevel[] Levels
    {
        get;
        set
        {
            Claim(false);
            field = value;
            Claim(IsRunning);
        }
    } = [];

    /// <summary>The middle of the thing, in the entity's own space.</summary>
    public Vector3 Centre { get; set; }

    public float Radius { get; set; } = 1;

    /// <summary>Each of its renderers asks, so the answer is kept for the picture.</summary>
    internal int LevelFor(RenderQueue queue)
    {
        if (chosen.Picture == queue.Picture)
        {
            return chosen.Level;
        }

        float size = queue.View.SizeOf(Entity.PointToWorld(Centre), Radius * RenderQueue.LargestScale(Entity.World));
        int level = 0;
        for (float least = FinestSize; level < Levels.Length - 1 && size < (Levels[level].LeastSize ?? least); least /= 3)
        {
            level++;
        }

        chosen = (queue.Picture, level);
        return level;
    }

    protected override void OnEnable() => Claim(true);

    protected override void OnDisable() => Claim(false);

    private void Claim(bool choosing)
    {
        for (int level = 0; level < Levels.Length; level++)
        {
            foreach (var renderer in Levels[level].Renderers)
            {
                if (renderer.Alive())
                {
                    renderer.Group = choosing ? this : null;
                    renderer.GroupLevels = choosing ? renderer.GroupLevels | (1 << level) : 0;
                }
            }
        }
    }
}
