/// <summary>A soldier's animated bones.</summary>
public enum EnumAnimBone
{
    root = -1,
    abdomen, spine, thorax, head,
    shoulderL, shoulderR, upperarmL, upperarmR, forearmL, forearmR, handL, handR,
    thighL, thighR, calfL, calfR,
}

/// <summary>Says for each bone whether and how a layer writes it. Shared by all soldiers.</summary>
public class sc_animation_mask
{
    /// <summary>A layer with this mask is not played at all; its clock stands still.</summary>
    public bool empty;

    public ClassAnimMaskBone[] bones = [];

    /// <summary>Labels the entries like the bones of a test animator.</summary>
    public void CommandSetBones(sc_animation_man _animator)
    {
        for (int i = 0; i < Math.Min(bones.Length, _animator.bone.Length); i++)
        {
            bones[i].name = _animator.bone[i].name;
        }

        Log.Info("CommandSetBones");
    }
}

/// <summary>One bone of a mask, for each level of detail.</summary>
public class ClassAnimMaskBone
{
    public EnumAnimBone name;
    public ClassAnimMaskBoneLod[] lod = [];
}

/// <summary>What is written of a bone at one level of detail.</summary>
public struct ClassAnimMaskBoneLod
{
    /// <summary>The bone faces as in the clip, turned by the aim, whatever its parents do.</summary>
    public bool global;

    public bool update_position;
    public bool update_rotation;
    public bool update_scale;
}

/// <summary>A layer's masks, by what the soldier is doing.</summary>
public class ClassAnimLayerMask
{
    public sc_animation_mask[] mask = [];
}
