namespace Oathfield.Engine;

/// <summary>How one plain object moves in a clip: each part is a function of the clip's time in seconds.</summary>
/// <param name="Path">The object below the playing one; empty for that one itself.</param>
public sealed record ClipTrack(string Path)
{
    public Func<float, Vector3>? Position { get; init; }

    public Func<float, Vector3>? Euler { get; init; }

    public Func<float, Vector3>? Scale { get; init; }

    /// <summary>Anything else that changes with the clip: a material's offset, a part that is switched on.</summary>
    public Action<Entity, float>? Apply { get; init; }

    /// <summary>A value that eases from each key to the next.</summary>
    public static Func<float, Vector3> Keys(params (float Time, Vector3 Value)[] keys) => time =>
    {
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
        {
            next++;
        }

        if (next == 0 || next == keys.Length)
        {
            return keys[Math.Max(next - 1, 0)].Value;
        }

        float share = (time - keys[next - 1].Time) / (keys[next].Time - keys[next - 1].Time);
        return Vector3.Lerp(keys[next - 1].Value, keys[next].Value, share * share * (3 - 2 * share));
    };

    internal void Move(Entity root, float time, float share)
    {
        var target = Path.Length == 0 ? root : root.Find(Path);
        if (!target.Alive())
        {
            return;
        }

        if (Position is not null)
        {
            target.LocalPosition = Vector3.Lerp(target.LocalPosition, Position(time), share);
        }

        if (Euler is not null)
        {
            var angles = Euler(time);
            target.LocalRotation = Quaternion.Slerp(target.LocalRotation, Quaternion.FromEuler(angles.X, angles.Y, angles.Z), share);
        }

        if (Scale is not null)
        {
            target.LocalScale = Vector3.Lerp(target.LocalScale, Scale(time), share);
        }

        Apply?.Invoke(target, time);
    }
}
