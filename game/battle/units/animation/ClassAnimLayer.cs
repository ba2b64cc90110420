/// <summary>One layer of the crowd's player: what it plays, and how far it has got.</summary>
public class ClassAnimLayer
{
    public const int NotFired = 0, Fired = 1, Handled = 2;

    public bool active = true;

    /// <summary>When a clip ends on this layer, the whole player switches itself off.</summary>
    public bool end;

    public sc_animation_clip? animation;
    public sc_animation_clip[] animations = [];
    public sc_animation_tree? animation_tree;

    /// <summary>By the player's <c>current_layer</c>.</summary>
    public ClassAnimLayerMask[] layer_mask = [];

    /// <summary>Frames played, counted every tick; drives the events.</summary>
    public float current_time;

    /// <summary>Frames played, counted when bones are written; drives the pose.</summary>
    public float animation_time;

    public float fade_time;
    public float fade_speed;

    /// <summary>The last place examined in the event table.</summary>
    public int current_frame;

    public int animation_frame;
    public int[] anim_tree_params = [];

    /// <summary>The state of each event by its number.</summary>
    public EventStates anim_event;

    /// <summary>The clip that has just ended with its end event unanswered, and the tick until which that event waits.</summary>
    internal sc_animation_clip? ended;

    internal int ended_until;

    /// <summary>They lie within the layer, as every soldier polls them.</summary>
    [System.Runtime.CompilerServices.InlineArray(10)]
    public struct EventStates
    {
        private int first;
    }

    /// <summary>Follows the parameters down a tree, from parameter <paramref name="_param"/> on.</summary>
    public sc_animation_clip GetAnim(ClassAnimTree _tree, int _param)
    {
        while (_tree.animation is null)
        {
            _tree = _tree.tree[anim_tree_params[_param++]];
        }

        return _tree.animation;
    }

    /// <summary>Moves the event clock on and fires the one entry of the table that it has reached.</summary>
    internal void RunEvents(sc_animation_clip clip, float seconds)
    {
        current_time += seconds * PoseTrack.FramesPerSecond * clip.speed;
        int entries = clip.event_frame.Length;
        if (entries == 0)
        {
            return;
        }

        current_frame = Math.Clamp(Maths.RoundToInt(entries * current_time / clip.frame.Count) - 1, 0, entries - 1);
        int number = clip.event_frame[current_frame];
        if (number >= 1 && anim_event[number] == NotFired)
        {
            anim_event[number] = Fired;
        }
    }
}
