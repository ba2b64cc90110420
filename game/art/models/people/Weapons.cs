/*
 * Models hand weapons and a quiver from lofts, bars and sheets. Each public method fills the given
 * mesh by itself; the axe, spear and lance share Shaft, and the last two SpearHead as well.
 * Crease, paint, wind and skin are settings of the mesh, so they are set before the shapes they
 * are meant for. Blades are thin in x and broad in y; the axe's edge looks towards -y, away from
 * the side where the bow has its string. Sword and Quiver leave out their smaller parts at far
 * detail.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>Weapons as a fist holds them: the grip at the origin, blade or shaft along +z.</summary>
public static class Weapons
{
    private static readonly Colour Blade = 0xC4C8CE;
    private static readonly Colour Iron = 0x8E939A;
    private static readonly Colour Brass = 0xC9A254;
    private static readonly Colour Ash = 0xA8845A;
    private static readonly Colour DarkLeather = 0x4A3424;

    public static void Sword(MeshBuilder mesh)
    {
        mesh.Crease = 25;
        mesh.Paint(Surface.Steel, Blade);
        // Four sides give the blade a plain diamond section. It starts at 0.07, inside the guard,
        // so its open root is hidden.
        mesh.Loft(4,
        [
            new(new Vector3(0, 0, 0.07f), 0.004f, 0.027f),
            new(new Vector3(0, 0, 0.62f), 0.0035f, 0.021f),
            new(new Vector3(0, 0, 0.80f), 0.003f, 0.015f),
            new(new Vector3(0, 0, 0.87f), 0.001f, 0.002f),
        ]);
        // From far away the blade alone stands for the sword; guard, pommel and grip are skipped.
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        // The blade needed a low crease angle to keep its edges hard; the guard and pommel are
        // rounder and get a higher one.
        mesh.Crease = 45;
        mesh.Paint(Surface.Steel, Brass);
        mesh.Loft(6,
        [
            new(new Vector3(0, -0.105f, 0.075f), 0.009f, 0.008f),
            new(new Vector3(0, 0, 0.062f), 0.013f, 0.012f),
            new(new Vector3(0, 0.105f, 0.075f), 0.009f, 0.008f),
        ]);
        mesh.Loft(10,
        [
            new(new Vector3(0, 0, -0.115f), 0.006f, 0.010f),
            new(new Vector3(0, 0, -0.108f), 0.014f, 0.024f),
            new(new Vector3(0, 0, -0.082f), 0.014f, 0.024f),
            new(new Vector3(0, 0, -0.074f), 0.008f, 0.012f),
        ]);
        mesh.Paint(Surface.Leather, DarkLeather);
        // Both ends are sunk, the lower one in the pommel, whose top is at -0.074, and the upper
        // one in the guard's middle at 0.062.
        mesh.Bar(8, new(0, 0, -0.078f), new(0, 0, 0.062f), 0.012f, 0.014f);
    }

    public static void Axe(MeshBuilder mesh)
    {
        Shaft(mesh, -0.25f, 0.62f, 0.014f);
        mesh.Crease = 25;
        mesh.Paint(Surface.Steel, Blade);

        // The outline lies in the plane of the swing: along the shaft and away from it.
        using (mesh.Within(new Matrix4x4(0, 0, 1, 0, 0, -1, 0, 0, 1, 0, 0, 0, 0, 0, 0.54f, 1)))
        {
            // The matrix sends the outline's x to z, 0.54 up the shaft, and its y to -y. The point
            // (0.115, 0.165) thus lands at y -0.165, z 0.655. The minus sign keeps the matrix a
            // pure rotation; without it the plate would be mirrored and its faces turned inside
            // out.
            mesh.Plate(
            [
                new(-0.030f, -0.035f), new(0.030f, -0.035f), new(0.034f, 0.030f), new(0.070f, 0.110f),
                new(0.115f, 0.165f), new(0.050f, 0.190f), new(-0.030f, 0.190f), new(-0.105f, 0.160f),
                new(-0.050f, 0.090f), new(-0.034f, 0.030f),
            ], 0.026f, edge: 0.35f);
        }
    }

    public static void Spear(MeshBuilder mesh)
    {
        Shaft(mesh, -0.95f, 1.25f, 0.015f);
        // The head's socket starts 0.02 below the height given, at 1.20, so 0.05 of the shaft is
        // sunk in it. Keep this overlap when changing the length.
        SpearHead(mesh, 1.22f);
    }

    /// <summary>A spear with a pennon in the clan's colour.</summary>
    public static void Lance(MeshBuilder mesh)
    {
        Shaft(mesh, -0.75f, 2.25f, 0.019f);
        SpearHead(mesh, 2.2f);
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        // The pull of the wind grows with the distance from the shaft: about 0.03 at the hoist,
        // where y is -0.02, and about 0.9 at the tail, where y is -0.64. So the cloth stays fixed
        // where it is tied.
        mesh.Wind = p => Math.Clamp(p.Y * -1.4f, 0, 1);
        mesh.Sheet(5, 2, new Vector2(0.6f, 0.3f), (u, v) =>
        {
            // Draws v towards the middle as u grows, which narrows the pennon to a point-like
            // tail: 0.34 high at the shaft, 0.051 at the end, both centred on z 1.99.
            var taper = float.Lerp(0.5f, v, 1 - (0.85f * u));
            // The ripple is multiplied by u, so it vanishes at the shaft and is free to swing
            // further out.
            return new Vector3(0.05f * MathF.Sin(u * 7) * u, -0.02f - (0.62f * u), 2.16f - (0.34f * taper));
        }, twoSided: true);
    }

    /// <summary>The limbs bend towards the archer (+y), and the string spans their tips.</summary>
    public static void Bow(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, 0x8A5A34);
        // One limb is built from the grip to its tip and repeated for the other end; the leather
        // grip then covers the joint at z 0.
        mesh.BothEnds(() => mesh.Loft(6,
        [
            new(new Vector3(0, 0, 0), 0.014f, 0.017f),
            new(new Vector3(0, 0.012f, 0.25f), 0.013f, 0.014f),
            new(new Vector3(0, 0.065f, 0.55f), 0.010f, 0.010f),
            new(new Vector3(0, 0.160f, 0.82f), 0.005f, 0.005f),
        ]));
        mesh.Paint(Surface.Leather, DarkLeather);
        mesh.Bar(8, new(0, 0, -0.06f), new(0, 0, 0.06f), 0.018f, 0.018f);
        mesh.Paint(Surface.Plain, 0xD8CCB0);
        // The string ends just short of the limb tips at y 0.160, z 0.82. Move both together.
        mesh.Bar(3, new(0, 0.158f, -0.81f), new(0, 0.158f, 0.81f), 0.0022f, 0.0022f);
    }

    public static void Crossbow(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, 0x8A6242);
        mesh.Loft(6,
        [
            new(new Vector3(0, 0.02f, -0.36f), 0.018f, 0.042f, 3),
            new(new Vector3(0, 0.02f, -0.15f), 0.020f, 0.030f, 3),
            new(new Vector3(0, 0.03f, 0.42f), 0.022f, 0.024f, 3),
        ]);
        mesh.Paint(Surface.Steel, Iron);
        mesh.BothSides(() => mesh.Loft(5,
        [
            new(new Vector3(0, 0.035f, 0.40f), 0.020f, 0.011f),
            new(new Vector3(-0.20f, 0.035f, 0.37f), 0.016f, 0.009f),
            new(new Vector3(-0.36f, 0.035f, 0.28f), 0.009f, 0.006f),
        ]));
        mesh.Loft(5, [new(new Vector3(0, 0.03f, 0.42f), 0.02f, 0.006f), new(new Vector3(0, -0.03f, 0.53f), 0.03f, 0.006f)]);
        mesh.Paint(Surface.Plain, 0xD8CCB0);
        // Half the string, from a limb's tip to the middle; mirrored, it makes a V drawn back to z
        // 0.06, where the bolt's tail begins. The bow is therefore always shown spanned.
        mesh.BothSides(() => mesh.Bar(3, new(-0.36f, 0.04f, 0.28f), new(0, 0.06f, 0.06f), 0.003f, 0.003f));
        mesh.Paint(Surface.Wood, Ash);
        mesh.Bar(4, new(0, 0.062f, 0.06f), new(0, 0.062f, 0.44f), 0.006f, 0.006f);
    }

    /// <summary>Worn on the belt at the right hip, so it is skinned like clothing.</summary>
    public static void Quiver(MeshBuilder mesh)
    {
        // Binds every corner to the abdomen, so the quiver follows the body and not the hand.
        mesh.Skin = _ => new Binding(Human.Abdomen);
        using var _ = mesh.At(new Vector3(0.21f, 0.72f, -0.02f), pitch: -14, roll: 5);
        mesh.Paint(Surface.Leather, 0x6B4A32);
        mesh.Lathe(10, [new(0.035f, 0), new(0.045f, 0.02f), new(0.05f, 0.42f), new(0.054f, 0.44f)]);
        for (var arrow = 0; arrow < (mesh.Detail == Detail.Far ? 0 : 7); arrow++)
        {
            // Steps of 2.4 radians, about 137.5 degrees, spread the arrows round the quiver
            // without any two lining up.
            var (sin, cos) = MathF.SinCos(arrow * 2.4f);
            var foot = new Vector3(sin * 0.026f, 0.40f, cos * 0.026f);
            mesh.Paint(Surface.Plain, arrow % 3 == 0 ? 0xB8523E : 0xE0D8C4);
            var tail = foot + new Vector3(sin * 0.02f, 0.19f, cos * 0.02f);
            // Only the feathered ends are built. They start at 0.46, just above the rim at 0.44,
            // and lean outwards from 0.026 to 0.046 off the axis.
            mesh.Bar(4, foot + new Vector3(0, 0.06f, 0), tail, 0.004f, 0.012f);
        }
    }

    private static void Shaft(MeshBuilder mesh, float from, float to, float thick)
    {
        mesh.Crease = 60;
        mesh.Paint(Surface.Wood, Ash);
        mesh.Bar(7, new(0, 0, from), new(0, 0, to), thick, thick * 0.85f);
    }

    private static void SpearHead(MeshBuilder mesh, float z)
    {
        mesh.Crease = 25;
        mesh.Paint(Surface.Steel, Blade);
        mesh.Loft(4,
        [
            new(new Vector3(0, 0, z - 0.02f), 0.019f, 0.019f),
            new(new Vector3(0, 0, z + 0.07f), 0.012f, 0.014f),
            new(new Vector3(0, 0, z + 0.13f), 0.007f, 0.036f),
            new(new Vector3(0, 0, z + 0.33f), 0.002f, 0.002f),
        ]);
    }
}
