/*
 * Runs one state per layer, chosen by parameters that all layers share and that are stored as
 * floats, whatever type they are set as. In a tick, Advance lets the layers choose their states,
 * then moves their clips on, which also moves plain objects and sends events, and last poses the
 * figure. Without a figure the states, objects and events still run.
 */
namespace Oathfield.Engine;

public enum AnimatorCulling
{
    AlwaysAnimate,

    /// <summary>States and events go on, but no bones are written while no camera sees the figure.</summary>
    CullUpdateTransforms,
}

/// <summary>Plays the states of a controller as its named parameters say, on a figure or on plain objects.</summary>
public sealed partial class Animator : AnimationPlayer
{
    private readonly Dictionary<string, Parameter> parameters = [];
    /// <summary>
    /// Indexed like the controller's layers; a higher index lies over a lower one.
    /// </summary>
    private Playing[] layers = [];
    private Figure? figure;
    private PoseFade? fade;

    private sealed class Parameter
    {
        public float Value;
        /// <summary>
        /// Compared with ChangesSeen, so that a value which goes from 0 to 1 and back between two
        /// ticks still counts as changed.
        /// </summary>
        public int Changes;
    }

    private sealed class Playing(AnimatorLayer layer)
    {
        public readonly AnimatorLayer Layer = layer;
        public AnimatorState? State;
        public Clip? Clip;
        public float Time;
        public float Weight = 1;
        /// <summary>
        /// Times the fade of plain objects only, and runs on below zero once that is over; bones
        /// fade through PoseFade.
        /// </summary>
        public float FadeLeft;
        public int ChangesSeen;

        public bool HasEnded => Clip is { Loops: false } && Time >= Clip.Length;
    }

    /// <summary>Raised before each pose is finished: the moment to set the look-at weight and position.</summary>
    public event Action? IkPass;

    public AnimatorController? Controller
    {
        get;
        set
        {
            field = value;
            // The layers start afresh, with no state and weight 1, while the parameters keep their
            // values.
            layers = value is null ? [] : [.. value.Layers.Select(layer => new Playing(layer))];
        }
    }

    public AnimatorCulling Culling { get; set; }

    public float GetFloat(string name) => parameters.TryGetValue(name, out var parameter) ? parameter.Value : 0;

    /// <summary>
    /// The cast cuts toward zero: a damped 1.9 reads as 1.
    /// </summary>
    public int GetInteger(string name) => (int)GetFloat(name);

    public bool GetBool(string name) => GetFloat(name) != 0;

    public void SetInteger(string name, int value) => SetFloat(name, value);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);

    public void SetFloat(string name, float value)
    {
        if (!parameters.TryGetValue(name, out var parameter))
        {
            parameters[name] = parameter = new Parameter();
        }

        // NaN differs from every number, itself included, so the inequality alone would let it in.
        // Setting the same value again is no change and restarts nothing.
        if (parameter.Value != value && float.IsFinite(value))
        {
            parameter.Value = value;
            parameter.Changes++;
        }
    }

    /// <summary>Moves a parameter part of the way to a value; it gets there in about <paramref name="dampTime"/>.</summary>
    public void SetFloat(string name, float value, float dampTime, float step) =>
        SetFloat(name, dampTime <= 0 ? value : float.Lerp(GetFloat(name), value, step / (dampTime + step)));

    public void SetLayerWeight(int layer, float weight)
    {
        if (layer < layers.Length && !layers[layer].Layer.KeepsWeight)
        {
            layers[layer].Weight = Math.Clamp(weight, 0, 1);
        }
    }

    /// <summary>The name of the state that a layer is in.</summary>
    public string? StateName(int layer = 0) => layer < layers.Length ? layers[layer].State?.Name : null;

    protected override void OnCreate()
    {
        figure = Entity.Get<Figure>();
        fade = figure.Alive() ? new PoseFade(figure.Skeleton.Count) : null;
    }

    internal override void Advance()
    {
        // All layers choose before any clip runs, so a parameter set by a clip event affects the
        // choice of states from the next tick on.
        for (int layer = 0; layer < layers.Length; layer++)
        {
            Choose(layer);
        }

        foreach (var playing in layers)
        {
            Run(playing);
        }

        Pose();
    }

    private void Choose(int layer)
    {
        var playing = layers[layer];
        var before = playing.State;
        var state = Wanted(playing);
        if (state != before && before is not null)
        {
            foreach (var behaviour in before.Behaviours)
            {
                // The layer still holds the old state here, but the next one is already chosen: a
                // parameter set by a behaviour can alter that state's clip, not the choice.
                behaviour.OnStateExit(this, before, layer);
            }
        }

        var clip = state?.Clip(this);
        int changes = state?.RestartsOn is { } name && parameters.TryGetValue(name, out var parameter) ? parameter.Changes : 0;
        bool restarts = state != before || state?.RestartsOn is not null && (changes != playing.ChangesSeen || playing.HasEnded);
        // Clip is a record, so == would compare contents; only a different object counts as a new
        // clip.
        if (!restarts && ReferenceEquals(clip, playing.Clip))
        {
            return;
        }

        // From one gait to the next the legs keep their beat.
        bool keepsBeat = !restarts && clip is { Loops: true } && playing.Clip is { Loops: true };
        // At 0.3 s of a 1.2 s loop, a 0.8 s loop goes on at 0.2 s. Any other change starts at 0.
        playing.Time = keepsBeat ? playing.Time / playing.Clip!.Length * clip!.Length : 0;
        playing.State = state;
        playing.Clip = clip;
        playing.ChangesSeen = changes;
        // A layer that falls empty fades by the state it leaves. Both cannot be null, as that case
        // has returned above.
        playing.FadeLeft = (state ?? before)!.Fade;
        BeginFade(layer, playing.FadeLeft);
    }

    private AnimatorState? Wanted(Playing playing)
    {
        var states = playing.Layer.States;
        for (int i = 0; i < states.Count; i++)
        {
            var state = states[i];
            // A state that plays out ignores its condition while it is current, and yields for a
            // tick's choice once its clip has ended. A state without a condition holds, so those
            // after it are not reached.
            bool holds = state == playing.State && state.PlaysOut ? !playing.HasEnded : state.When?.Invoke(this) ?? true;
            if (holds)
            {
                return state;
            }
        }

        return null;
    }

    private void Run(Playing playing)
    {
        if (playing is not { State: { } state, Clip: { } clip })
        {
            return;
        }

        float from = playing.Time;
        float to = from + Time.Delta * MathF.Max(0, state.Speed?.Invoke(this) ?? 1);
        // The hold stops only a clip that has not passed it: from 0.75 toward 0.85 with a hold at
        // 0.8 gives 0.8, but a clip already at 0.9 runs on.
        if (state.HoldsAt?.Invoke(this, clip) is float hold && from <= hold)
        {
            to = MathF.Min(to, hold);
        }

        // Read before the time moves, so that a clip resting at its end does not send its last
        // events again every tick.
        bool hadEnded = playing.HasEnded;
        // Only the stored time wraps; the unwrapped one goes to SendEvents, which needs it to find
        // events just after the loop's start.
        playing.Time = clip.Loops ? to % clip.Length : MathF.Min(to, clip.Length);
        // The share grows as the fade runs out: with 0.2 s left and ticks of 0.05 s it is 1/4,
        // 1/3, 1/2, then 1, which makes even steps toward a resting target.
        clip.MoveObjects(Entity, playing.Time, playing.FadeLeft > Time.Delta ? Time.Delta / playing.FadeLeft : 1);
        playing.FadeLeft -= Time.Delta;
        if (!playing.Layer.Silent && !hadEnded)
        {
            // The end of the span is exclusive, so an event exactly at the clip's length is due
            // only with the open end.
            clip.SendEvents(Entity, from, playing.HasEnded ? float.MaxValue : to);
        }
    }
}
