using Oathfield.Engine.Modelling;

namespace Oathfield.Art;

// Which bones move a place on the body.
public static partial class Human
{
    public static Binding Torso(Vector3 p) =>
        p.Y < 1.12f ? Binding.Between(Abdomen, Spine, p.Y, 1.04f, 1.2f)
        : p.Y < 1.44f ? Binding.Between(Spine, Thorax, p.Y, 1.2f, 1.36f)
        : Binding.Between(Thorax, Head, p.Y, 1.5f, 1.6f);

    /// <summary>As the torso, but chin and beard go with the head however low they hang.</summary>
    public static Binding Neck(Vector3 p) => p.Z > 0.055f ? new Binding(Head) : Torso(p);

    public static Binding Arm(Vector3 p)
    {
        int right = p.X > 0 ? 1 : 0;
        return p.Y > 1.3f ? Binding.Between(UpperArmL + right, ShoulderL + right, p.Y, 1.42f, 1.56f)
            : p.Y > 1.03f ? Binding.Between(ForearmL + right, UpperArmL + right, p.Y, 1.11f, 1.21f)
            : Binding.Between(HandL + right, ForearmL + right, p.Y, 0.88f, 0.93f);
    }

    public static Binding Leg(Vector3 p)
    {
        int right = p.X > 0 ? 1 : 0;
        return p.Y > 0.7f ? Binding.Between(ThighL + right, Abdomen, p.Y, 0.9f, 1.04f)
            : Binding.Between(CalfL + right, ThighL + right, p.Y, 0.43f, 0.57f);
    }

    /// <summary>
    /// Cloth below the belt hangs from the hips and follows the nearer thigh the more, the lower it is. Between the legs it is
    /// stretched from one thigh to the other, so that a stride leaves the hem in one line.
    /// </summary>
    public static Binding Skirt(Vector3 p)
    {
        if (p.Y > 1.0f)
        {
            return Torso(p);
        }

        if (p.Y < 0.84f)
        {
            float reach = 0.08f + (0.84f - p.Y) * 0.2f;
            return Binding.Between(ThighL, ThighR, p.X, -reach, reach);
        }

        float nearThigh = Math.Clamp(MathF.Abs(p.X) / 0.07f, 0.5f, 1);
        return new Binding(Abdomen, p.X > 0 ? ThighR : ThighL, nearThigh * (1.0f - p.Y) / 0.18f);
    }
}
