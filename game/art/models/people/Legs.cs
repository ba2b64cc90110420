/*
 * Builds leg and foot coverings as mesh layers, from the skin outwards. A caller picks a builder
 * by name from Kinds and runs it on a MeshBuilder, whose skin, paint and colour carry over from
 * one call to the next. Shafts, bands and plates go through Tube, which cuts a span out of the Leg
 * table and thickens it, so layers stack by their thickness. Foot or Tube has to come before Knee,
 * Sole, cords and boxes, because those two set mesh.Skin and the others use what is set. Only the
 * left leg is modelled, except in Hose, which mirrors it.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>Hose, which belong to the body, and the shoes, boots and armour of the left leg.</summary>
internal static class Legs
{
    public static readonly Dictionary<string, Action<MeshBuilder, Design>> Kinds = new()
    {
        ["bare"] = Bare, ["sandals"] = Sandals, ["wraps"] = Wraps, ["shoes"] = (mesh, design) => Boot(mesh, design, 0.12f),
        ["ankle"] = (mesh, design) => Boot(mesh, design, 0.22f), ["boots"] = (mesh, design) => Boot(mesh, design, 0.38f),
        ["riding"] = (mesh, design) => Boot(mesh, design, 0.5f), ["fur"] = Fur, ["pointed"] = Pointed, ["mail"] = Mail,
        ["splinted"] = Splinted, ["greaves"] = Greaves, ["plate"] = Plate, ["suneate"] = Suneate,
    };

    /// <summary>
    /// The bare left leg from hip to ankle: height, two half sizes, then the centre's offsets
    /// forwards and sideways. Heights must fall from ring to ring, since Tube puts its own cuts
    /// before and after the rings it takes from here without sorting them.
    /// </summary>
    private static readonly Ring[] Leg =
    [
        new(0.970f, 0.086f, 0.100f, -0.005f, -0.080f),
        new(0.860f, 0.090f, 0.100f, 0.000f, -0.094f),
        new(0.700f, 0.080f, 0.088f, 0.004f, -0.102f),
        new(0.560f, 0.066f, 0.072f, 0.004f, -0.107f),
        new(0.500f, 0.062f, 0.068f, 0.006f, -0.109f),
        new(0.440f, 0.059f, 0.064f, -0.002f, -0.110f),
        new(0.350f, 0.062f, 0.069f, -0.012f, -0.111f),
        new(0.220f, 0.049f, 0.054f, -0.011f, -0.111f),
        new(0.090f, 0.038f, 0.043f, -0.008f, -0.111f),
    ];

    /// <summary>Both legs down to the ankles; baggy trousers are gathered below the knee.</summary>
    public static void Hose(MeshBuilder mesh, Design design, bool baggy = false, Colour? colour = null)
    {
        // Hose lie too close for the folds of other cloth.
        mesh.Paint(baggy ? Surface.Cloth : Surface.Plaster, colour
            ?? design.Pick<Colour>(0x5A4E40, 0x46494C, 0x665A48, 0x565C42, 0x5C4238, 0x403C3C));
        // Marks where the hose begin, so that the bulge below moves their corners and none built
        // earlier.
        int first = mesh.CornerCount;
        mesh.BothSides(() => Tube(mesh, 0.97f, 0.09f, 0));
        if (baggy)
        {
            mesh.Rework(first, corner =>
            {
                var p = corner.Position;
                // Measured from the middle of the corner's own leg at the corner's own height, so
                // the push is level. CopySign picks 0.108 or -0.108, as both legs are already
                // built.
                var outward = (p - new Vector3(MathF.CopySign(0.108f, p.X), p.Y, 0)).Normalized;
                // A bell curve about height 0.58: there the cloth moves out by the full 0.022, at
                // 0.47 or 0.69 by about 0.008, and at 0.36 by less than 0.001, so it lies close
                // again.
                return corner with { Position = p + outward * 0.022f * MathF.Exp(-MathF.Pow((p.Y - 0.58f) / 0.11f, 2)) };
            });
        }
    }

    /// <summary>A layer around the left leg between two heights.</summary>
    public static void Tube(MeshBuilder mesh, float top, float bottom, float thick)
    {
        mesh.Skin = Human.Leg;
        // Rings within 0.01 of either end are dropped, because the cut sections take their place.
        // Tube(0.3, 0.05) keeps 0.22 and 0.09 and so lofts 0.3, 0.22, 0.09, 0.05; a band no taller
        // than 0.02 keeps none.
        var between = Leg.Where(ring => ring.Centre.Y < top - 0.01f && ring.Centre.Y > bottom + 0.01f);
        Ring[] rings = [Garment.Section(Leg, top), .. between, Garment.Section(Leg, bottom)];
        mesh.Loft(12, [.. rings.Select(ring => Garment.Thicker(ring, thick))], open: mesh.IsFar());
    }

    private static void Bare(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Skin, Colour.White, tinted: true);
        Foot(mesh, -0.003f);
        Tube(mesh, 0.3f, 0.05f, 0.003f);
    }

    private static void Sandals(MeshBuilder mesh, Design design)
    {
        Bare(mesh, design);
        mesh.Leather(design);
        Sole(mesh);
        Bands(mesh, 0.1f, 3, 0.05f, 0.012f, 0.007f);
        mesh.Box(new Vector3(-0.122f, 0.01f, 0.09f), new Vector3(0.104f, 0.072f, 0.02f), 0.008f);
    }

    private static void Wraps(MeshBuilder mesh, Design design)
    {
        Boot(mesh, design, 0.12f);
        mesh.Paint(Surface.Cloth, design.Main ?? design.Pick<Colour>(0xB0A080, 0x8C8068, 0xC0B498));
        // At 0.005 the cloth lies under the shoe's 0.009 where they overlap, and the bands at
        // 0.008 bind it from outside.
        Tube(mesh, 0.43f, 0.11f, 0.005f);
        mesh.Leather(design, 0.8f);
        Bands(mesh, 0.16f, 5, 0.06f, 0.012f, 0.008f);
    }

    /// <summary>
    /// The base layer for several other kinds. It leaves the mesh painted as its last step had it:
    /// hide when far, otherwise the sole's or the fittings' paint, so a caller must paint again
    /// before adding its own layer.
    /// </summary>
    private static void Boot(MeshBuilder mesh, Design design, float top)
    {
        var hide = design.Main ?? design.Leather;
        top *= design.Vary(0.92f, 1.06f);
        mesh.Paint(Surface.Leather, hide);
        Foot(mesh);
        Tube(mesh, top, 0.05f, 0.009f);
        if (mesh.IsFar())
        {
            return;
        }

        mesh.Colour = design.Second ?? hide.Shade(1.3f);
        // The cuff stands 0.008 proud of the shaft and takes a fifth of its height, at most 0.07:
        // a top of 0.2 gives 0.04, and from 0.35 upwards the cap holds.
        Tube(mesh, top + 0.004f, top - MathF.Min(0.07f, top * 0.2f), 0.017f);
        mesh.Colour = 0x30261E;
        Sole(mesh);
        if (design.Grade > 0)
        {
            mesh.Fitting(design);
            // Grade is the number of straps as well as the switch for them. Their spacing follows
            // the shaft: with a top of 0.4, two straps start at 0.12 and 0.26.
            Bands(mesh, 0.12f, design.Grade, top * 0.35f, 0.014f, 0.013f);
        }
    }

    private static void Fur(MeshBuilder mesh, Design design)
    {
        Boot(mesh, design, 0.36f);
        mesh.Paint(Surface.Hair, design.Pick<Colour>(0x8A7458, 0x9C9488, 0x5E4A36));
        // Taken after the boot is built, so that Tuft starts at the fur's first corner and leaves
        // the leather alone.
        int first = mesh.CornerCount;
        Tube(mesh, 0.42f, 0.28f, 0.026f);
        mesh.Tuft(first, 0.014f);
    }

    private static void Pointed(MeshBuilder mesh, Design design)
    {
        Boot(mesh, design, design.Pick(0.4f, 0.14f, 0.34f));
        mesh.Paint(Surface.Leather, design.Main ?? design.Leather);
        // The drawn-out toe climbs from 0.028 to 0.075 while it runs forwards, which curls the tip
        // upwards.
        mesh.Cord(6, 0.026f, 0.003f, new(-0.132f, 0.028f, 0.16f), new(-0.138f, 0.036f, 0.21f), new(-0.141f, 0.075f, 0.235f));
    }

    private static void Mail(MeshBuilder mesh, Design design)
    {
        mesh.Metal(design, Surface.Mail);
        Foot(mesh);
        Tube(mesh, 0.72f, 0.05f, 0.006f);
        mesh.Leather(design);
        Sole(mesh);
        Bands(mesh, 0.12f, 2, 0.31f, 0.018f, 0.01f);
    }

    private static void Splinted(MeshBuilder mesh, Design design)
    {
        Boot(mesh, design, 0.44f);
        mesh.Metal(design);
        // Five splints stand 36 degrees apart, from -72 to 72. Each follows the leg through four
        // heights, 0.014 out from it and so clear of the boot's shaft at 0.009.
        for (int splint = -2; splint <= 2 && !mesh.IsFar(); splint++)
        {
            mesh.Cord(4, 0.009f, 0.011f, Splint(0.13f), Splint(0.24f), Splint(0.35f), Splint(0.42f));

            Vector3 Splint(float y) => Garment.On(Garment.Thicker(Garment.Section(Leg, y), 0.014f), splint * 36);
        }
    }

    private static void Greaves(MeshBuilder mesh, Design design)
    {
        Boot(mesh, design, 0.2f);
        mesh.Metal(design);
        // A thickness of 0.018 just clears the cuff of the boot beneath, which stands at 0.017.
        Tube(mesh, 0.46f, 0.12f, 0.018f);
        Knee(mesh, design);
    }

    private static void Plate(MeshBuilder mesh, Design design)
    {
        mesh.Metal(design);
        Foot(mesh, 0.004f);
        Tube(mesh, 0.46f, 0.05f, 0.012f);
        // The gap between the two plates, from 0.46 to 0.54, is closed by Knee, which spans 0.45
        // to 0.555. Change these heights together.
        Tube(mesh, 0.8f, 0.54f, 0.012f);
        Knee(mesh, design);
        Bands(mesh, 0.11f, 1, 0, 0.016f, 0.016f);
    }

    private static void Suneate(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Cloth, 0x34343C);
        Foot(mesh);
        Tube(mesh, 0.2f, 0.05f, 0.005f);
        mesh.Paint(Surface.Quilt, design.Main ?? 0x38302C);
        Tube(mesh, 0.5f, 0.12f, 0.016f);
        mesh.Paint(Surface.Rope, design.Grade > 0 ? design.Fitting : 0xCCC0A0);
        Sole(mesh);
        Bands(mesh, 0.18f, 2, 0.22f, 0.016f, 0.02f);
    }

    private static void Knee(MeshBuilder mesh, Design design)
    {
        mesh.Fitting(design);
        mesh.Loft(10,
            [new(0.45f, 0.072f, 0.078f, 0.004f, -0.109f), new(0.5f, 0.083f, 0.094f, 0.012f, -0.109f),
                new(0.555f, 0.078f, 0.084f, 0.005f, -0.108f)]);
    }

    private static void Bands(MeshBuilder mesh, float from, int count, float apart, float height, float thick)
    {
        // Bands are counted upwards from the lowest, and there are none unless the mesh is near,
        // so callers need no check of their own.
        for (int band = 0; band < (mesh.IsNear ? count : 0); band++)
        {
            Tube(mesh, from + band * apart + height, from + band * apart, thick);
        }
    }

    private static void Sole(MeshBuilder mesh)
    {
        if (mesh.IsNear)
        {
            // The same place and turn as in Foot; if they differ, the sole no longer lies under
            // the shoe.
            using var _ = mesh.At(new Vector3(-0.111f, 0, 0), yaw: -7);
            mesh.Loft(12, [new(-0.002f, 0.052f, 0.132f, 0.062f, square: 2.8f), new(0.016f, 0.053f, 0.134f, 0.062f, square: 2.8f)]);
        }
    }

    private static void Foot(MeshBuilder mesh, float thicker = 0)
    {
        mesh.Skin = Human.Leg;
        // Scaling about the foot's own middle on the ground widens it without moving it sideways
        // or off the floor. Scaled about the origin, the middle would shift from -0.111 to about
        // -0.124.
        using var larger = mesh.Within(Matrix4x4.CreateScale(1.12f, 1.05f, 1, new Vector3(-0.111f, 0, 0)));
        using (mesh.At(new Vector3(-0.111f, 0, 0), yaw: -7))
        {
            mesh.Loft(10,
            [
                new(new Vector3(0, 0.045f, -0.062f), 0.022f, 0.036f, 2.4f),
                new(new Vector3(0, 0.055f, -0.045f), 0.036f + thicker, 0.055f, 2.6f),
                new(new Vector3(0, 0.055f, 0.015f), 0.038f + thicker, 0.055f, 2.6f),
                new(new Vector3(0, 0.042f, 0.070f), 0.044f + thicker, 0.042f, 2.8f),
                new(new Vector3(0, 0.032f, 0.130f), 0.046f + thicker, 0.032f, 2.6f),
                new(new Vector3(0, 0.024f, 0.175f), 0.032f + thicker, 0.023f, 2.2f),
                new(new Vector3(0, 0.022f, 0.200f), 0.010f, 0.010f),
            ]);
        }
    }
}
