/*
 * Adds a ship's gear to its hull: anchors, cabin, hatches and coils in Fittings, and lanterns,
 * banners and shrouds in Rigging, which is kept apart so that it can go when the sail does.
 * Grapnels stands alone and is public, as it reaches across to a second ship. The bow is at +z.
 * Castle distances are positive and are negated for the stern, and paired gear is written for one
 * side and mirrored.
 */
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Harbour;

// What makes a hull a ship in service. All of it lies flat or hangs outside, as the decks are needed for fighting.
public static partial class Cog
{
    private static readonly Colour Gilt = 0xC9A254;

    /// <summary>The lines that hold a neighbour at +x, each with its hook over his rail.</summary>
    public static void Grapnels(MeshBuilder mesh)
    {
        // Puts the neighbour's rail two gangway lengths off. His deck and rail are taken to be as
        // high as this ship's.
        const float across = HalfBeam + 2 * GangwayLength;
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(1.5f, 3.6f), (-4.5f, -2.6f), (7.5f, 8.4f)])
        {
            var hook = new Vector3(across, Deck + RailHeight + 0.05f, to);
            Slack(mesh, new Vector3(HalfBeam, Deck + 1.35f, from), hook, sag: 0.25f, thick: 0.025f);
            mesh.Paint(Surface.Steel, Timber.Iron);
            for (int claw = -1; claw <= 1; claw++)
            {
                // The claws fan out along z, pass 0.3 beyond the rail and then turn down behind
                // it, narrowing to a point.
                var bend = hook + new Vector3(0.3f, 0.02f, claw * 0.13f);
                mesh.Bar(4, hook, bend, 0.025f, 0.025f);
                mesh.Bar(4, bend, bend + new Vector3(-0.05f, -0.25f, claw * 0.04f), 0.025f, 0.005f);
            }
        }
    }

    private static void Fittings(MeshBuilder mesh)
    {
        mesh.Crease = 42;
        mesh.BothSides(() => Anchor(mesh));
        Cabin(mesh);
        if (mesh.Detail != Detail.Far)
        {
            mesh.BothEnds(() => Hatch(mesh, new Vector3(0, Deck, 3.3f)));
            Coil(mesh, new Vector3(3.1f, Deck, 3));
            Coil(mesh, new Vector3(-3.1f, Deck, -2.8f));
            Coil(mesh, new Vector3(-1.8f, CastleFloor + 0.02f, 13.2f));
        }
    }

    /// <summary>
    /// What stands where a camera passes over the parapets.
    /// It comes with the sail, which gives way to one that is too near.
    /// </summary>
    private static void Rigging(MeshBuilder mesh)
    {
        mesh.Crease = 42;
        mesh.BothSides(() =>
        {
            Waterfront.Lantern(mesh, new Vector3(HalfSterncastle, CastleFloor + 1.7f, -CastleEnd));
            Standard(mesh, new Vector3(HalfSterncastle, CastleFloor + 1.7f, -CastleStart));
            Standard(mesh, new Vector3(HalfForecastle, CastleFloor + 1.7f, CastleEnd));
            Shrouds(mesh);
        });
    }

    private static void Slack(MeshBuilder mesh, Vector3 from, Vector3 to, float sag, float thick)
    {
        const int parts = 6;
        mesh.Paint(Surface.Rope, Hemp);
        for (int part = 0; part < parts; part++)
        {
            mesh.Bar(4, At(part), At(part + 1), thick, thick);
        }

        // The sine is nil at both ends, so the rope meets from and to exactly, and greatest
        // halfway. With a sag of 0.25, part 1 hangs 0.125 low and part 3 the full 0.25. Part is a
        // float, so the division keeps its fraction.
        Vector3 At(float part) => Vector3.Lerp(from, to, part / parts) + Vector3.Down * sag * MathF.Sin(part / parts * MathF.PI);
    }

    private static void Hatch(MeshBuilder mesh, Vector3 middle)
    {
        const float side = 2.1f;
        mesh.Paint(Surface.Plain, 0x1C1612);
        mesh.Box(middle, new Vector3(side, 0.015f, side));
        for (int bar = -4; bar <= 4; bar++)
        {
            // Bars are 0.2625 apart, and the outermost, at 1.05 either way, form the frame.
            var (isFrame, aside) = (Math.Abs(bar) == 4, bar * side / 8);
            mesh.Paint(Surface.Wood, isFrame ? Tarred : Oak);
            mesh.Box(middle + new Vector3(aside, 0, 0), new Vector3(isFrame ? 0.2f : 0.12f, isFrame ? 0.06f : 0.04f, side + 0.1f));
            // Kept 0.005 lower than the bars that cross it, so their top faces don't share a plane
            // and flicker.
            mesh.Box(middle + new Vector3(0, 0, aside), new Vector3(side + 0.1f, isFrame ? 0.055f : 0.035f, isFrame ? 0.2f : 0.12f));
        }
    }

    private static void Coil(MeshBuilder mesh, Vector3 middle)
    {
        using var _ = mesh.At(middle);
        mesh.Paint(Surface.Rope, Hemp.Shade(1.25f));
        // Four rings, at 0.2, 0.29, 0.38 and 0.47. A ring is as wide at its base as the step, so
        // they touch.
        for (float radius = 0.2f; radius < 0.5f; radius += 0.09f)
        {
            mesh.Lathe(12,
                [new(radius + 0.045f, 0), new(radius + 0.03f, 0.08f), new(radius - 0.03f, 0.08f), new(radius - 0.045f, 0)], true);
        }
    }

    private static void Anchor(MeshBuilder mesh)
    {
        var ring = new Vector3(3.55f, CastleFloor - 0.5f, 11);
        mesh.Paint(Surface.Wood, Tarred);
        mesh.Beam(ring + new Vector3(-0.9f, 0.35f, 0), ring + new Vector3(0.25f, 0.35f, 0), 0.24f, 0.24f, 0.02f);
        mesh.Beam(ring + new Vector3(0, -0.2f, -0.75f), ring + new Vector3(0, -0.2f, 0.75f), 0.14f, 0.14f, 0.02f);
        // Called before the frame below is opened, because both ends are given in the ship's
        // coordinates. It leaves rope as the paint, so the steel has to be set after it.
        Slack(mesh, ring, Skin(Waist + 0.93f, 2.7f), sag: 0.9f, thick: 0.05f);
        using var _ = mesh.At(ring);
        mesh.Paint(Surface.Steel, Timber.Iron);
        mesh.Bar(6, new(0, 0.3f, 0), new(0, -2.1f, 0), 0.06f, 0.08f);
        // Mirrors within the frame of the ring, so the two arms spread from the shank and not from
        // the middle of the ship.
        mesh.BothEnds(() =>
        {
            mesh.Bar(6, new(0, -2.1f, 0), new(0, -1.85f, 0.55f), 0.08f, 0.07f);
            mesh.Bar(4, new(0, -1.88f, 0.52f), new(0, -1.25f, 0.85f), 0.15f, 0.01f);
        });
    }

    /// <summary>A staff whose banner flies forwards, as the wind is astern.</summary>
    private static void Standard(MeshBuilder mesh, Vector3 foot)
    {
        mesh.Paint(Surface.Wood, Oak);
        mesh.Bar(5, foot, foot + Vector3.Up * 3, 0.05f, 0.035f);
        mesh.Paint(Surface.Steel, Gilt);
        mesh.Blob(6, foot + Vector3.Up * 3.05f, new Vector3(0.09f));
        mesh.Paint(Surface.Arms, Colour.White);
        // Sway grows by 0.5 for each unit away from the staff: nothing at the hoist and 0.675 at
        // the free edge, 1.35 off.
        mesh.Wind = point => MathF.Abs(point.Z - foot.Z) * 0.5f;
        // Here u runs out from the staff and v up the cloth. The ripple and the droop both grow
        // from zero at u 0, so the hoist stays straight against the staff.
        mesh.Sheet(5, 1, Vector2.One,
            (u, v) => foot + new Vector3(0.3f * u * MathF.Sin(u * 6), 1.65f + v * 1.3f - 0.15f * u * u, u * 1.35f), twoSided: true);
        // Cleared so that shapes added later, such as the shrouds, don't sway like the banner.
        mesh.Wind = null;
    }

    /// <summary>The master's quarters, which fill the room under the stern castle.</summary>
    private static void Cabin(MeshBuilder mesh)
    {
        const float floor = CastleFloor - 1.75f, length = CastleEnd - CastleStart - 0.3f, half = HalfSterncastle - 0.25f;
        // The length is 0.3 short of the castle's, and this centring leaves 0.15 of that at either
        // end.
        const float middle = -CastleStart - 0.15f - length / 2;
        mesh.Paint(Surface.Planks, Oak.Shade(0.8f));
        mesh.Box(new Vector3(0, floor, middle), new Vector3(half * 2, 1.5f, length));
        mesh.Paint(Surface.Wood, Tarred);
        mesh.Box(new Vector3(0, floor - 0.15f, middle), new Vector3(half * 2 + 0.2f, 0.22f, length + 0.2f), 0.03f);
        mesh.BothSides(() =>
        {
            Window(new Vector3(1.1f, floor + 0.4f, middle - length / 2), 0);
            Window(new Vector3(2.5f, floor + 0.4f, middle - length / 2), 0);
            Window(new Vector3(half, floor + 0.4f, middle - 1.3f), 90);
            mesh.Paint(Surface.Wood, Tarred);
            // The hull point is taken at the bow and its z turned round for the stern. The paint
            // is set again just before, as Window leaves its own behind.
            mesh.Beam(Skin(Waist + 0.85f, 0.8f) * new Vector3(1, 1, -1), new(half - 0.2f, floor, middle - 1.9f), 0.2f, 0.2f);
        });

        void Window(Vector3 foot, float yaw)
        {
            using var _ = mesh.At(foot, yaw);
            mesh.Paint(Surface.Wood, Gilt);
            // Frame, pane and bar are 0.1, 0.13 and 0.16 deep about one centre, so each stands out
            // before the last and no opening has to be cut.
            mesh.Box(new Vector3(0, -0.07f, 0), new Vector3(0.76f, 0.84f, 0.1f), 0.02f);
            mesh.Box(Vector3.Zero, new Vector3(0.05f, 0.7f, 0.16f));
            mesh.Paint(Surface.Plain, 0x20262C);
            mesh.Box(Vector3.Zero, new Vector3(0.6f, 0.7f, 0.13f));
        }
    }
}
