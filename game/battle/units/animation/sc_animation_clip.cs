/// <summary>A clip for the crowd's player: one pose per 1/60 s and a table of events. Shared by all soldiers.</summary>
public class sc_animation_clip
{
    public string name = "";

    /// <summary>The rate of playing; it scales fades too.</summary>
    public float speed = 1;

    /// <summary>The length of a fade into this clip, and the frame whose pose sets the fade's speed.</summary>
    public int fade_frames = 40;

    /// <summary>The bone whose distance from that pose sets the fade's speed.</summary>
    public int fade_bone = (int)EnumAnimBone.handR;

    public float time;
    public bool loop;

    /// <summary>The poses: <c>frame[f][bone]</c>, in the order of the player's bone list.</summary>
    public PoseTrack frame = PoseTrack.Empty;

    /// <summary>Of L entries, entry k holds the event that fires around (k + 1) / L of the clip, or 0.</summary>
    public int[] event_frame = [];
}

/// <summary>Clips in a tree, of which a layer's parameters choose one.</summary>
public class sc_animation_tree
{
    public ClassAnimTree tree = new();
}

/// <summary>Either a clip or further branches.</summary>
public class ClassAnimTree
{
    public sc_animation_clip? animation;
    public ClassAnimTree[] tree = [];
}
