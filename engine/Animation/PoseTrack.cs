namespace Oathfield.Engine;

/// <summary>One bone in one frame: first as seen from its parent, then in the model's space.</summary>
public readonly record struct BonePose(Vector3 LocalPosition, Quaternion LocalRotation, Vector3 Position, Quaternion Rotation);

/// <summary>A skeleton's baked poses, one per 1/60 s, side by side in one array.</summary>
public sealed class PoseTrack(int bones, BonePose[] poses)
{
    public const int FramesPerSecond = 60;

    public static PoseTrack Empty { get; } = new(1, []);

    public int Bones => bones;

    /// <summary>The number of frames.</summary>
    public int Count { get; } = poses.Length / bones;

    public ReadOnlySpan<BonePose> this[int frame] => poses.AsSpan(frame * bones, bones);

    /// <summary>The pose at any time, between two frames if need be.</summary>
    public void Sample(float seconds, bool loops, Span<BonePose> pose)
    {
        float place = MathF.Max(0, seconds * FramesPerSecond);
        int before = loops ? (int)place % Count : Math.Min((int)place, Count - 1);
        int after = loops ? (before + 1) % Count : Math.Min(before + 1, Count - 1);
        float share = place - MathF.Floor(place);
        var from = this[before];
        var to = this[after];
        for (int bone = 0; bone < bones; bone++)
        {
            pose[bone] = new BonePose(
                Vector3.Lerp(from[bone].LocalPosition, to[bone].LocalPosition, share),
                Quaternion.Lerp(from[bone].LocalRotation, to[bone].LocalRotation, share),
                Vector3.Lerp(from[bone].Position, to[bone].Position, share),
                Quaternion.Lerp(from[bone].Rotation, to[bone].Rotation, share));
        }
    }
}
