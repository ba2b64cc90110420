/// <summary>Small operations that every part of the game calls: angles, areas, numbers and text.</summary>
public static partial class Functions
{
    /// <summary>What a frame counts for while time stands still.</summary>
    private const float StillFrameSeconds = 0.016f;

    /// <summary>Wraps any angle into -180..180.</summary>
    public static float AngleSingle180(float angle)
    {
        if (angle > 360)
        {
            angle -= MathF.Abs(MathF.Ceiling(angle / 360) * 360);
        }
        else if (angle < -360)
        {
            angle += MathF.Abs(MathF.Ceiling(angle / 360) * 360);
        }

        return WrapOnce(angle);
    }

    public static float AngleSingle180Abs(float angle) => MathF.Abs(AngleSingle180(angle));

    /// <summary>Wraps Euler angles as the engine reports them into -180..180.</summary>
    public static Vector3 Angle180(Vector3 angles) => Angle180(angles.X, angles.Y, angles.Z);

    public static Vector3 Angle180(float x, float y, float z) => new(WrapOnce(x), WrapOnce(y), WrapOnce(z));

    public static Vector3 Angle180Abs(Vector3 angles) => Vector3.Abs(Angle180(angles));

    public static Vector3 Angle180Abs(float x, float y, float z) => Vector3.Abs(Angle180(x, y, z));

    public static float AngleMax180Abs(Vector3 angles)
    {
        var size = Angle180Abs(angles);
        return MathF.Max(size.X, MathF.Max(size.Y, size.Z));
    }

    public static Vector3 Angle180ClampX(Vector3 angles, float min, float max)
    {
        float x = AngleSingle180(angles.X);
        return new Vector3(x < min ? min : MathF.Min(x, max), AngleSingle180(angles.Y), AngleSingle180(angles.Z));
    }

    public static float SlerpAngleSingle(float current, float target, float t) =>
        Maths.Slerp(Quaternion.FromEuler(current, 0, 0), Quaternion.FromEuler(target, 0, 0), t).Euler.X;

    public static float MoveTowards(float current, float target, float step)
    {
        if (current < target)
        {
            return MathF.Min(current + step, target);
        }

        return current > target ? MathF.Max(current - step, target) : current;
    }

    public static float Snap(float value, float step) => step * MathF.Round(value / step);

    public static Vector3 Direction(Vector3 rotation) => Direction(rotation, Vector3.Forward);

    public static Vector3 Direction(Vector3 rotation, Vector3 direction) =>
        Quaternion.FromEuler(rotation.X, rotation.Y, rotation.Z) * direction;

    public static void TransformSlerp(Entity transform, Vector3 target, float t) =>
        transform.LocalRotation = Maths.Slerp(transform.LocalRotation, Quaternion.Look(target - transform.Position), t);

    public static void TransformSlerpX(Entity transform, Vector3 target, float t) => SlerpAboutAxis(transform, target, t, 0);

    public static void TransformSlerpY(Entity transform, Vector3 target, float t) => SlerpAboutAxis(transform, target, t, 1);

    public static void TransformSlerpZ(Entity transform, Vector3 target, float t) => SlerpAboutAxis(transform, target, t, 2);

    /// <summary>Whether the point lies strictly inside a ground rectangle given by its centre and half widths.</summary>
    public static bool HitArea(Vector3 point, Vector3 centre, float halfX, float halfZ) =>
        point.X > centre.X - halfX && point.X < centre.X + halfX && point.Z > centre.Z - halfZ && point.Z < centre.Z + halfZ;

    /// <summary>The same for full widths, about the centre or from the low corner.</summary>
    public static bool HitArea(Vector3 point, Vector3 area, float widthX, float widthZ, bool centred) => centred
        ? HitArea(point, area, widthX / 2, widthZ / 2)
        : point.X > area.X && point.X < area.X + widthX && point.Z > area.Z && point.Z < area.Z + widthZ;

    public static bool HitAreaOut(Vector3 point, Vector3 centre, float halfX, float halfZ) =>
        point.X > centre.X + halfX || point.X < centre.X - halfX || point.Z < centre.Z - halfZ || point.Z > centre.Z + halfZ;

    /// <summary>The ground under a position, sought from <paramref name="raise"/> above it; the position itself if there is none.</summary>
    public static Vector3 RayPos(Vector3 position, int raise, int length) =>
        Physics.Raycast(position + Vector3.Up * raise, -Vector3.Up, out var hit, length) ? hit.Point : position;

    public static float GetDeltaTime() => Time.Delta == 0 ? StillFrameSeconds : Time.Delta;

    public static int PercentInt(int value, int percent) => (int)((long)value * percent / 100);

    public static float PercentFloat(float value, int percent) => percent * value * 0.01f;

    /// <summary>Every index as many times as its weight.</summary>
    public static List<int> PercentList(int[] weights) =>
        [.. weights.SelectMany((weight, index) => Enumerable.Repeat(index, Math.Max(weight, 0)))];

    /// <summary>An index drawn by weight; 0 when no weight is positive.</summary>
    public static int PercentRandomIndex(int[] weights)
    {
        int total = 0;
        foreach (int weight in weights)
        {
            total += Math.Max(weight, 0);
        }

        int drawn = total > 0 ? Rand.Range(0, total) : 0;
        for (int index = 0; index < weights.Length; index++)
        {
            drawn -= Math.Max(weights[index], 0);
            if (drawn < 0)
            {
                return index;
            }
        }

        return 0;
    }

    public static int RandomValues(params int[] values) => values[Rand.Range(0, values.Length)];

    public static int[] IntArray(params int[] values) => values;

    public static List<int> ReturnList(List<int> values) => [.. values];

    public static int GetMinuts(int day, int hour, int minute) => day * 1440 + hour * 60 + minute;

    /// <summary>Wraps an index that stepped past the end to the first.</summary>
    public static int IntLimitMax(int value, int count) => value < count ? value : 0;

    /// <summary>Wraps an index that stepped below the first to the last.</summary>
    public static int IntLimitMin(int value, int count) => value >= 0 ? value : count - 1;

    public static string InvertText(string text) => string.Create(text.Length, text, static (turned, source) =>
    {
        source.CopyTo(turned);
        turned.Reverse();
    });

    /// <summary>Gives Russian adjectives the ending of a gender.</summary>
    public static string GenderText(string text, EnumGender gender) => gender switch
    {
        EnumGender.Feminine => text.Replace("ый", "ая").Replace("ий", "ая").Replace("ой", "ая"),
        EnumGender.Neuter => text.Replace("ый", "ое").Replace("ий", "ее").Replace("ой", "ое"),
        EnumGender.Plural => text.Replace("ый", "ые").Replace("ий", "ие").Replace("ой", "ые"),
        _ => text,
    };

    public static string[] SplitString(string text, string separator) => text.Split(char.Parse(separator));

    private static float WrapOnce(float angle) => angle switch
    {
        > 180 => angle - 360,
        < -180 => angle + 360,
        _ => angle,
    };

    private static void SlerpAboutAxis(Entity transform, Vector3 target, float t, int axis)
    {
        var goal = transform.LocalEuler;
        goal[axis] = Quaternion.Look(target - transform.Position).Euler[axis];
        transform.LocalRotation = Maths.Slerp(transform.LocalRotation, Quaternion.FromEuler(goal.X, goal.Y, goal.Z), t);
    }
}
