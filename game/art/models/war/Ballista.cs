/*
 * Builds a ballista as four separate parts, each round its own origin, so that they can be turned
 * apart from one another. Stand rises from the ground, Fork and Stock are built about the pin, and
 * Arm about the point where it leaves its skein. PinHeight, Shoulder and ArmLength tie the parts
 * together and also shape them, so a change to one moves geometry here as well as the joints.
 */
using Oathfield.Engine.Modelling;

namespace Oathfield.Art.Models.War;

/// <summary>A bolt thrower on a swivel. It shoots towards +z; its stock's origin is the pin about which it nods.</summary>
public static class Ballista
{
    public const float PinHeight = 1.3f;
    public const float ArmLength = 0.85f;

    /// <summary>Where the right arm leaves its skein.</summary>
    public static readonly Vector3 Shoulder = new(0.3f, 0.13f, 0.62f);

    public static void Stand(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Wood, Timber.Oak);
        // The post ends at 0.95. With the fork's origin at PinHeight, the fork's collar starts at
        // 0.92 and so overlaps it by 0.03.
        mesh.Lathe(8, [new(0.15f, 0), new(0.12f, PinHeight - 0.35f)]);
        for (int leg = 0; leg < 4; leg++)
        {
            using (mesh.At(Vector3.Zero, yaw: 45 + leg * 90))
            {
                mesh.Beam(new(0, 0.08f, 0), new(0, 0.08f, 0.85f), 0.16f, 0.16f, 0.025f);
                mesh.Beam(new(0, 0.14f, 0.7f), new(0, 0.8f, 0.08f), 0.1f, 0.1f, 0.02f);
            }
        }
    }

    public static void Fork(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Steel, Timber.Iron);
        mesh.Lathe(10, [new(0.17f, -0.38f), new(0.19f, -0.26f)]);
        mesh.BothSides(() => mesh.Beam(new(0.13f, -0.28f, 0), new(0.15f, 0.06f, 0), 0.04f, 0.16f, 0.01f));
    }

    public static void Stock(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Timber.Ash);
        mesh.Beam(new(0, 0, -0.95f), new(0, 0, 1.15f), 0.2f, 0.14f, 0.02f);
        // Two rails, sunk 0.005 into the stock's top, leave a groove 0.1 wide between them for the
        // bolt.
        mesh.BothSides(() => mesh.Beam(new(0.07f, 0.085f, -0.9f), new(0.07f, 0.085f, 1.15f), 0.04f, 0.04f));
        mesh.Paint(Surface.Wood, Timber.DarkOak);
        mesh.Box(new Vector3(0, -0.2f, Shoulder.Z), new Vector3(1, 0.1f, 0.28f), 0.02f);
        mesh.Box(new Vector3(0, 0.38f, Shoulder.Z), new Vector3(1, 0.1f, 0.28f), 0.02f);
        mesh.BothSides(() => Spring(mesh));
        // Scale comes before translation, so the offset stays -0.85; the other way round it would
        // shrink to -0.306.
        using (mesh.Within(Matrix4x4.CreateScale(0.27f, 0.36f, 0.36f) * Matrix4x4.CreateTranslation(0, 0, -0.85f)))
        {
            Timber.Windlass(mesh);
        }
    }

    /// <summary>From its skein along +z.</summary>
    public static void Arm(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Timber.Ash);
        // Starts 0.1 behind the origin so that the butt is buried in the rope.
        mesh.Bar(7, new(0, 0, -0.1f), new(0, 0, ArmLength), 0.055f, 0.03f);
        mesh.Paint(Surface.Steel, Timber.Bronze);
        mesh.Bar(7, new(0, 0, ArmLength - 0.1f), new(0, 0, ArmLength + 0.04f), 0.04f, 0.035f);
    }

    private static void Spring(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Timber.Oak);
        // A box stands on the point given: this post runs from -0.1, the top of the lower plank,
        // to 0.4, which is 0.02 inside the upper one.
        mesh.Box(new Vector3(0.46f, -0.1f, Shoulder.Z + 0.09f), new Vector3(0.07f, 0.5f, 0.1f), 0.01f);
        mesh.Box(new Vector3(0.15f, -0.1f, Shoulder.Z), new Vector3(0.05f, 0.5f, 0.22f), 0.01f);
        mesh.Beam(new(0.44f, -0.15f, Shoulder.Z - 0.1f), new(0.1f, -0.04f, -0.25f), 0.05f, 0.05f);
        // Height is dropped because the skein's own heights are measured from the pin.
        using var _ = mesh.At(Shoulder.WithY(0));
        mesh.Paint(Surface.Rope, Timber.Hemp);
        // The rope fills the space between the planks and is thickest at 0.13, the height of
        // Shoulder, where the arm passes through.
        mesh.Lathe(10, [new(0.08f, -0.1f), new(0.115f, 0.13f), new(0.08f, 0.38f)]);
        mesh.Paint(Surface.Steel, Timber.Bronze);
        mesh.Lathe(10, [new(0.12f, 0.48f), new(0.1f, 0.55f)]);
        mesh.Lathe(10, [new(0.1f, -0.27f), new(0.12f, -0.2f)]);
    }
}
