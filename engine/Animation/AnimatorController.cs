namespace Oathfield.Engine;

/// <summary>The states that an <see cref="Animator"/> can be in, layer by layer. Shared, and never changed by playing.</summary>
public sealed class AnimatorController(params AnimatorLayer[] layers)
{
    public IReadOnlyList<AnimatorLayer> Layers => layers;

    /// <summary>The bones that turn toward a look-at target, from the waist up; the last one is the head.</summary>
    public int[] LookBones { get; init; } = [];

    /// <summary>A controller of one layer.</summary>
    public static AnimatorController Of(params AnimatorState[] states) => new(new AnimatorLayer("base", states));
}

/// <summary>How a layer treats one bone.</summary>
/// <param name="InModelSpace">The bone faces as in the clip whatever lower layers do with its parents: a chest over running legs.</param>
public readonly record struct BoneMask(float Weight, bool InModelSpace = false);

/// <summary>A list of states of which the first whose condition holds is played. With none the layer moves nothing.</summary>
public sealed class AnimatorLayer(string name, params AnimatorState[] states)
{
    public string Name => name;

    public IReadOnlyList<AnimatorState> States => states;

    /// <summary>One entry for each bone; none for the whole body.</summary>
    public BoneMask[]? Mask { get; init; }

    /// <summary>Sends no events, for a layer that plays the same clips as another one.</summary>
    public bool Silent { get; init; }

    /// <summary>Keeps its full weight whatever is set, so that it does not thin out while a partner layer fades.</summary>
    public bool KeepsWeight { get; init; }
}

/// <summary>Something that happens when a state is left.</summary>
public abstract class StateBehaviour
{
    public abstract void OnStateExit(Animator animator, AnimatorState state, int layer);
}

/// <summary>One thing that an animator can do: a clip, or a choice of clips by the parameters.</summary>
public sealed class AnimatorState(string name, Func<Animator, Clip> clip)
{
    public AnimatorState(string name, Clip clip)
        : this(name, _ => clip)
    {
    }

    public string Name => name;

    /// <summary>Asked every tick; when the answer changes, the state fades over to the new clip.</summary>
    public Func<Animator, Clip> Clip => clip;

    /// <summary>When the state is played; none for always.</summary>
    public Func<Animator, bool>? When { get; init; }

    public Func<Animator, float>? Speed { get; init; }

    /// <summary>The time beyond which the clip does not run for now, such as a drawn bow that waits to be loosed.</summary>
    public Func<Animator, Clip, float>? HoldsAt { get; init; }

    /// <summary>Seconds of the fade into this state and out of it.</summary>
    public float Fade { get; init; } = 0.2f;

    /// <summary>The clip begins anew whenever this parameter changed, or the clip ran out, and the condition still holds.</summary>
    public string? RestartsOn { get; init; }

    /// <summary>The state ends with its clip and not before, unless an earlier state of the layer takes over.</summary>
    public bool PlaysOut { get; init; }

    public StateBehaviour[] Behaviours { get; init; } = [];
}
