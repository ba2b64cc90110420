/*
 * Builds the models of a harbour, from quay, jetty and crane to boats, rocks and a gull, by adding
 * painted shapes to a MeshBuilder that the caller passes in. The public methods stand alone,
 * except that Smack enlarges a Skiff and rigs it. Crane and Cargo share Cask, and LampPost hangs
 * up a Lantern. Paint, wind, crease and flags stay on the builder until changed, so each is set
 * before the shapes it is meant for. Where several pieces must follow one curve, a local function
 * gives the points to them all.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Harbour;

/// <summary>What stands at the water's edge. The sea is towards +z; y 0 is the level that one walks on.</summary>
public static class Waterfront
{
    public const float QuayLength = 8;
    public const float QuayDepth = 6;
    public const float JettyLength = 6;
    public const float JettyWidth = 4;

    private static readonly Colour Driftwood = 0x84705A;
    private static readonly Colour Tarred = 0x4E3C2E;
    private static readonly Colour Hemp = 0x9A8660;

    /// <summary>A length of quay wall along x with its edge at z 0, and the paving behind it.</summary>
    public static void Quay(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Stone, Masonry.Stone.Shade(0.9f));
        // A box stands on the point it is given, so this course reaches from -1.35 to -0.15, where
        // the paving begins. The darker one below ends at -1.35 and juts out by 0.06, as a
        // footing.
        mesh.Box(new Vector3(0, -1.35f, -QuayDepth / 2), new Vector3(QuayLength, 1.2f, QuayDepth));
        mesh.Paint(Surface.Stone, 0x5A6250);
        mesh.Box(new Vector3(0, -6, -QuayDepth / 2), new Vector3(QuayLength, 4.65f, QuayDepth + 0.12f));
        mesh.Paint(Surface.Rubble, 0x9C9484);
        mesh.Box(new Vector3(0, -0.15f, -QuayDepth / 2 - 0.3f), new Vector3(QuayLength, 0.18f, QuayDepth - 0.6f));
        for (int block = 0; block < 6; block++)
        {
            // The shade comes from the block's number, so neighbours differ while the row can be
            // built again alike.
            mesh.Paint(Surface.Rock, Masonry.Trim.Shade(0.86f + 0.14f * Noise.At(block, 3)));
            // Six blocks share the 8 m with a joint of 0.03 between them. Their tops at 0.09 make
            // a low kerb above the paving at 0.03, and they overlap its front edge.
            mesh.Box(new Vector3((block - 2.5f) * QuayLength / 6, -0.25f, -0.25f),
                new Vector3(QuayLength / 6 - 0.03f, 0.34f, 0.8f), 0.05f);
        }

        mesh.Paint(Surface.Bark, Tarred);
        mesh.BothSides(() => mesh.Bar(7, new(2, -4, 0.4f), new(2, 0.75f, 0.3f), 0.2f, 0.17f));
        mesh.Paint(Surface.Rope, Hemp);
        // The rope is wound round the post at +x alone, being outside BothSides.
        mesh.Bar(7, new(2, 0.3f, 0.31f), new(2, 0.52f, 0.31f), 0.22f, 0.22f);
    }

    /// <summary>A length of planks on piles, from z 0 onwards.</summary>
    public static void Jetty(MeshBuilder mesh)
    {
        // Fifteen planks, from z 0.2 to 5.8, each leave a gap of 0.025. The first and last lie
        // half a step from the ends, so the spacing holds where two jetties are joined.
        for (float z = 0.2f; z < JettyLength; z += 0.4f)
        {
            float luck = Noise.At((int)(z * 10), 5);
            mesh.Paint(Surface.Wood, Driftwood.Shade(0.88f + 0.3f * luck));
            // The same luck that shades a plank shifts it sideways; 0.5 leaves it centred.
            mesh.Box(new Vector3((luck - 0.5f) * 0.16f, -0.08f, z), new Vector3(JettyWidth + 0.2f, 0.1f, 0.375f), 0.012f);
        }

        mesh.BothSides(() =>
        {
            const float x = JettyWidth / 2;
            mesh.Paint(Surface.Bark, Tarred);
            mesh.Beam(new(x - 0.3f, -0.22f, 0), new(x - 0.3f, -0.22f, JettyLength), 0.24f, 0.28f);
            // Two bays of 3 m, with piles at z 2.8 and 5.8.
            for (float z = 0f; z < JettyLength; z += JettyLength / 2)
            {
                mesh.Paint(Surface.Bark, Tarred);
                mesh.Bar(7, new(x + 0.1f, -6, z + 2.8f), new(x, 1, z + 2.8f), 0.19f, 0.14f);
                // The brace crosses to the other side as it goes down, so with its mirror image it
                // makes an X under the planks.
                mesh.Beam(new(x, -0.3f, z + 2.8f), new(-x, -2.2f, z + 2.8f), 0.14f, 0.14f);
                mesh.Paint(Surface.Rope, Hemp);
                // The rope sags from pile to pile. In the first bay it starts at z -0.2, where the
                // last pile of a jetty laid before this one stands (5.8 - 6), so a row of jetties
                // has an unbroken rope.
                mesh.Loft(4, [new(new Vector3(x, 0.85f, z - 0.2f), 0.03f, 0.03f), new(new Vector3(x, 0.62f, z + 1.3f), 0.03f, 0.03f),
                    new(new Vector3(x, 0.85f, z + 2.8f), 0.03f, 0.03f)]);
            }
        });
    }

    /// <summary>A crane worked by a treadwheel, with a barrel in its sling.</summary>
    public static void Crane(MeshBuilder mesh)
    {
        var (hub, tip) = (new Vector3(0, 2.3f, -0.6f), new Vector3(0, 9.5f, 6.2f));
        mesh.Grounded = true;
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Wood, Masonry.Oak.Shade(0.8f));
            mesh.Box(new Vector3(1.35f, 0, 0), new Vector3(0.36f, 0.34f, 5.4f), 0.03f);
            mesh.Beam(new(1.35f, 0.2f, -2.5f), new(1.2f, 5, -0.6f), 0.26f, 0.26f, 0.02f);
            mesh.Beam(new(1.35f, 0.2f, 1.4f), new(1.2f, 5, -0.6f), 0.26f, 0.26f, 0.02f);
            mesh.Beam(new(1.3f, 2.3f, -1.7f), new(1.3f, 2.3f, 0.55f), 0.24f, 0.24f, 0.02f);
            mesh.Beam(new(1.35f, 0.2f, 2.4f), tip.WithX(0.15f), 0.28f, 0.3f, 0.02f);
            mesh.Beam(new(1.2f, 5, -0.6f), tip.WithX(0.15f) - new Vector3(0, 0.6f, 0.3f), 0.16f, 0.18f, 0.02f);
            mesh.Paint(Surface.Wood, Driftwood);
            // Each spoke runs right across the wheel, so four of them at 45 degrees look like
            // eight. They end at 2, inside the rim, which is 1.85 to 2.05 from the hub.
            for (int spoke = 0; spoke < 4; spoke++)
            {
                using var _ = mesh.At(hub.WithX(0.75f), pitch: spoke * 45);
                mesh.Beam(new(0, -2, 0), new(0, 2, 0), 0.1f, 0.12f);
            }
        });
        // Lathe turns its outline about the y axis, and the roll lays that axis along x for the
        // wheel and its axle.
        using (mesh.At(hub, roll: 90))
        {
            mesh.Paint(Surface.Planks, Driftwood);
            // The outline comes back to its first point, which gives the rim an inner face and two
            // edges; left open, the wheel stays hollow.
            mesh.Lathe(18, [new(1.85f, -0.8f), new(2.05f, -0.8f), new(2.05f, 0.8f), new(1.85f, 0.8f), new(1.85f, -0.8f)], open: true);
            mesh.Paint(Surface.Wood, Tarred);
            mesh.Bar(8, new(0, -1.5f, 0), new(0, 1.5f, 0), 0.17f, 0.17f);
        }

        // Moves the origin over the hub, so that the roof is mirrored about the wheel and not
        // about the foot of the crane.
        using (mesh.At(new Vector3(0, 0, -0.6f)))
        {
            mesh.Paint(Surface.Tiles, Masonry.Slate);
            Roofs.Gable(mesh, 4.6f, 1.9f, 2.1f, 1.2f, 0.12f);
            mesh.Paint(Surface.Planks, Driftwood);
            mesh.BothEnds(() => mesh.Beam(new(0, 4.55f, 2.1f), new(0, 5.7f, 0), 3.7f, 0.06f));
        }

        mesh.Paint(Surface.Rope, Hemp);
        mesh.Bar(4, hub, tip, 0.035f, 0.035f);
        // The rope ends at 3.4, inside the cask, whose middle is at 3 and whose radius is 0.49, so
        // no gap shows.
        mesh.Bar(4, tip, tip.WithY(3.4f), 0.035f, 0.035f);
        using (mesh.At(tip.WithY(3), roll: 90))
        {
            Cask(mesh);
        }
    }

    /// <summary>A tower with an iron basket for the fire, whose middle is 17 m up.</summary>
    public static void Beacon(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Stone, Masonry.Stone);
        // The outline starts at -7 so that the tower still meets the ground where it falls away.
        mesh.Lathe(8, [new(4.4f, -7), new(4.2f, 0), new(3.5f, 2), new(3.2f, 9.4f), new(3.8f, 10), new(3.8f, 10.6f)]);
        Masonry.RoundBattlement(mesh, 10.6f, 3.5f);
        mesh.Paint(Surface.Stone, Masonry.Trim);
        mesh.Lathe(8, [new(2.1f, 10.6f), new(1.9f, 15.4f), new(2.4f, 15.9f), new(2.4f, 16.3f)]);
        for (int post = 0; post < 8; post++)
        {
            using var _ = mesh.At(Vector3.Zero, yaw: post * 45);
            mesh.Paint(Surface.Steel, 0x3A3634);
            mesh.Beam(new(0, 16.3f, 0.6f), new(0, 17.6f, 1.2f), 0.1f, 0.06f);
            // Every second turn also cuts a slit, which makes four, a quarter turn apart.
            if (post % 2 == 0)
            {
                Masonry.ArrowSlit(mesh, new Vector3(0, 5.5f, 3.25f));
            }
        }
    }

    /// <summary>Nets and a catch hung up to dry, 5 m along x.</summary>
    public static void Nets(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Bark, Driftwood);
        // Mirrored along z, each pair of poles crosses at a height of about 2.08, and the
        // crosspole at 2.15 rests in the fork.
        mesh.BothSides(() => mesh.BothEnds(() => mesh.Bar(5, new(2.3f, 0, 0.6f), new(2.3f, 2.5f, -0.12f), 0.06f, 0.045f)));
        mesh.Bar(5, new(-2.6f, 2.15f, 0), new(2.6f, 2.15f, 0), 0.045f, 0.045f);
        mesh.Paint(Surface.Rope, 0x5E5440);
        // Nothing moves at the crosspole; the sway grows with the distance below it. The catch is
        // drawn before the wind is cleared, so it swings as well.
        mesh.Wind = point => 0.06f * (2.15f - point.Y);
        float gap = mesh.IsNear ? 0.13f : 0.3f;
        // One counter lays both directions of the net: along is the place on the pole for the
        // hanging strand and, times 0.6, the drop for the level one. From afar the wider gap saves
        // strands.
        for (float along = 0f; along < 2.6f; along += gap)
        {
            mesh.Bar(3, new(along - 2.1f, 2.15f, 0), new(along - 2.05f, 0.4f + 0.2f * MathF.Sin(along * 4), 0.1f), 0.01f, 0.01f);
            mesh.Bar(3, new(-2.1f, 2.15f - along * 0.6f, 0.03f), new(0.5f, 2.1f - along * 0.6f, 0.05f), 0.01f, 0.01f);
        }

        mesh.Paint(Surface.Leather, 0xA8A49A);
        for (float x = 0.9f; x < 2.1f; x += 0.22f)
        {
            mesh.Blob(5, new Vector3(x, 1.78f, 0), new Vector3(0.07f, 0.3f, 0.03f));
        }

        mesh.Wind = null;
    }

    /// <summary>A ship in the building, 10 m along z: keel and ribs on the stocks, and its lowest planks.</summary>
    public static void Stocks(MeshBuilder mesh)
    {
        const int ribs = 13, bends = 5;
        mesh.Paint(Surface.Wood, 0xB0946A);
        mesh.Beam(new(0, 0.6f, -4.2f), new(0, 0.6f, 4.2f), 0.22f, 0.3f, 0.02f);
        mesh.BothEnds(() => mesh.Beam(new(0, 0.55f, 4.1f), new(0, 3.7f, 5.5f), 0.2f, 0.3f, 0.02f));
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Wood, 0xB0946A);
            // Rib and bend are floats, or the divisions would give whole numbers. Ribs 0 and 14
            // are left out because Frame has no width at either end.
            for (float rib = 1f; rib <= ribs; rib++)
            {
                for (float bend = 0f; bend < bends; bend++)
                {
                    mesh.Bar(4, Frame(rib / (ribs + 1), bend / bends), Frame(rib / (ribs + 1), (bend + 1) / bends), 0.08f, 0.08f);
                }
            }

            mesh.Paint(Surface.Planks, Driftwood.Shade(1.1f));
            // With ribs + 1 columns the sheet bends just at the ribs. It covers the lower 0.55 of
            // their curve and is moved a little outwards to lie upon them.
            mesh.Sheet(ribs + 1, 3, new Vector2(10, 1.6f), (u, v) => Frame(u, v * 0.55f) + new Vector3(0.07f, -0.05f, 0), twoSided: true);
            mesh.Paint(Surface.Bark, Tarred);
            foreach (float along in (ReadOnlySpan<float>)[0.25f, 0.5f, 0.75f])
            {
                var head = Frame(along, 0.6f);
                // The prop leans against a rib at 0.6, just above the planks. Taking away head.Y
                // puts its foot at -0.5 whatever the height of the head.
                mesh.Bar(5, head + new Vector3(0.7f, -head.Y - 0.5f, 0), head, 0.08f, 0.07f);
                // The top of the block is at 0.45, which is the underside of the keel. Each side
                // builds half of it, from the middle line out.
                mesh.Box(new Vector3(0.35f, -0.6f, head.Z), new Vector3(0.7f, 1.05f, 0.45f), 0.04f);
            }
        });

        static Vector3 Frame(float along, float up)
        {
            float end = 2 * along - 1;
            var (sin, cos) = MathF.SinCos(up * MathF.PI / 2);
            // Up goes a quarter turn from the keel at 0.7 to the top at 3.1, while the length
            // grows from 4.2 to 5.2 either way. Abs is needed because a negative number to the
            // power 2.6 is NaN.
            return new Vector3(1.9f * sin * (1 - MathF.Pow(MathF.Abs(end), 2.6f)), 3.1f - 2.4f * cos, end * (5.2f - cos));
        }
    }

    /// <summary>Corded bales and casks that wait for a ship, 3.4 m by 2 m.</summary>
    public static void Cargo(MeshBuilder mesh)
    {
        // Two bales lie on the ground and the third on top of them at 0.8, their height. The
        // number turns them by -6, 3 and 12 degrees and lightens them by steps, so they do not
        // look alike.
        foreach (var (number, (x, y, z)) in (((float, float, float)[])[(-1.1f, 0, -0.5f), (-1.05f, 0, 0.5f), (-1, 0.8f, 0)]).Index())
        {
            using var _ = mesh.At(new Vector3(x, y, z), yaw: number * 9 - 6);
            mesh.Paint(Surface.Cloth, Hemp.Shade(1.05f + 0.12f * number));
            mesh.Box(Vector3.Zero, new Vector3(1.2f, 0.8f, 0.9f), 0.14f);
            mesh.Paint(Surface.Rope, Tarred);
            mesh.BothSides(() => mesh.Box(new Vector3(0.28f, -0.01f, 0), new Vector3(0.04f, 0.83f, 0.93f)));
        }

        // The lower casks are 0.98 apart, twice their radius, so they touch; the third lies in the
        // hollow between them.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0.2f, 0.48f), (1.18f, 0.48f), (0.69f, 1.3f)])
        {
            using var _ = mesh.At(new Vector3(x, y, 0), pitch: 90);
            Cask(mesh);
        }
    }

    /// <summary>A post with a lantern on its arm, which reaches towards +z.</summary>
    public static void LampPost(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Tarred);
        mesh.Box(Vector3.Zero, new Vector3(0.2f, 4.2f, 0.2f), 0.03f);
        // Set after the post is built, so it holds for the arm and the lantern but not for the
        // post.
        mesh.Yielding = true;
        mesh.Beam(new(0, 4, -0.2f), new(0, 4, 1), 0.1f, 0.12f);
        mesh.Beam(new(0, 3.3f, 0), new(0, 4, 0.55f), 0.08f, 0.08f);
        // The lantern is 1.05 high, so from 2.95 its tip reaches the arm at 4.
        Lantern(mesh, new Vector3(0, 2.95f, 0.85f));
    }

    /// <summary>A line of pennants, 12 m along x, with its ends at the origin's height.</summary>
    public static void Bunting(MeshBuilder mesh)
    {
        const int pennants = 18;
        ReadOnlySpan<int> dyes = [0xB04434, 0xE0D4B0, 0x3E6E8C, 0xD0A440];
        mesh.Grounded = false;
        for (int pennant = 0; pennant < pennants; pennant++)
        {
            var (from, to) = (Line(pennant), Line(pennant + 1));
            // The pennant of the turn before left its wind set, and the rope must hang still.
            mesh.Wind = null;
            mesh.Paint(Surface.Rope, Tarred);
            mesh.Bar(3, from, to, 0.015f, 0.015f);
            // The upper 0.2 of a pennant stays with the rope and the rest sways more the lower it
            // hangs. Each turn has its own from, so every pennant measures from its own piece of
            // the sagging rope.
            mesh.Wind = point => MathF.Max(from.Y - point.Y - 0.2f, 0);
            mesh.Paint(Surface.Cloth, dyes[pennant % dyes.Length]);
            // V 1 is the edge at the rope, 0.8 of the piece wide, and v 0 is the tip, 0.65 lower
            // and only 0.05 wide.
            mesh.Sheet(1, 1, Vector2.One,
                (u, v) => Vector3.Lerp(from, to, 0.5f + (u - 0.5f) * (0.05f + 0.75f * v)) - new Vector3(0, 0.65f * (1 - v), 0), true);
        }

        static Vector3 Line(float at) => new(at / pennants * 12 - 6, -0.9f * MathF.Sin(at / pennants * MathF.PI), 0);
    }

    /// <summary>An open boat with a painted top strake; y 0 is the water.</summary>
    public static void Skiff(MeshBuilder mesh)
    {
        const float half = 2.7f;
        const int strakes = 4;
        mesh.Crease = 25;
        mesh.BothSides(() =>
        {
            for (int strake = 0; strake < strakes; strake++)
            {
                bool isTop = strake == strakes - 1;
                mesh.Paint(Surface.Wood, isTop ? 0xD0D0D0 : Driftwood.Shade(0.8f + 0.09f * strake), isTop);
                // Each strake goes a tenth beyond its share and so laps over the foot of the next.
                mesh.Sheet(10, 1, new Vector2(5, 0.3f), (u, v) => Skin(2 * u - 1, (strake + v * 1.1f) / strakes), twoSided: true);
            }
        });
        mesh.Paint(Surface.Planks, Driftwood.Shade(0.8f));
        // Scaling x from -1 to 1 makes one sheet reach both sides, so it needs no mirror. WithY
        // lays flat what would otherwise rise with the sides at the ends.
        mesh.Sheet(1, 8, new Vector2(1.4f, 5), (u, v) => (Skin(2 * v - 1, 0.5f) * new Vector3(2 * u - 1, 1, 1)).WithY(0.2f));
        mesh.Paint(Surface.Wood, Driftwood.Shade(1.15f));
        mesh.BothEnds(() =>
        {
            mesh.Box(new Vector3(0, 0.45f, 0.8f), new Vector3(1.6f, 0.05f, 0.3f));
            // An up of 1.25 is meant to overshoot: float.Lerp does not clamp, so the stem stands
            // above the planks, at about 1.28 against 0.97.
            mesh.Beam(Skin(1, 0), Skin(1, 1.25f), 0.08f, 0.12f);
        });
        mesh.Bar(5, new(0.3f, 0.52f, -1.6f), new(0.6f, 0.7f, 1.9f), 0.03f, 0.05f);

        // Along runs from -1 to 1 and up from keel to rim. The width shrinks to 0 at both ends,
        // the rim rises there by 0.35, and the ends lean out from 2.2 to 2.7.
        static Vector3 Skin(float along, float up) => new(
            0.95f * (1 - along * along) * MathF.Pow(up, 0.45f), float.Lerp(-0.25f, 0.62f + 0.35f * along * along, up),
            along * half * (0.82f + 0.18f * up));
    }

    /// <summary>A fishing boat under a slanting sail.</summary>
    public static void Smack(MeshBuilder mesh)
    {
        // The scale holds for the hull alone; mast and sail below are given in their full size.
        using (mesh.Within(Matrix4x4.CreateScale(1.6f)))
        {
            Skiff(mesh);
        }

        var (tack, peak, clew) = (new Vector3(0.15f, 2, 3.8f), new Vector3(0.15f, 9, -2.6f), new Vector3(0.8f, 1.9f, -3));
        mesh.Paint(Surface.Wood, Masonry.Oak);
        mesh.Bar(6, new(0, 0.2f, 0.6f), new(0, 6.4f, 0.6f), 0.11f, 0.07f);
        mesh.Bar(5, tack, peak, 0.06f, 0.04f);
        mesh.Crease = 70;
        mesh.Paint(Surface.Cloth, 0xDCCCA8);
        // At u 0 all points fall together on the tack, which makes a triangle of the sheet, with v
        // going from the foot up to the yard. The bulge towards +x is 0 along both of these and
        // greatest halfway up the free edge.
        mesh.Sheet(5, 5, new Vector2(6, 6), (u, v) => Vector3.Lerp(Vector3.Lerp(tack, clew, u * 0.99f), Vector3.Lerp(tack, peak, u), v)
            + Vector3.Right * u * MathF.Sin(v * MathF.PI) * 0.8f, twoSided: true);
    }

    /// <summary>A heap of rocks that the sea has worn round, about 3 m across.</summary>
    public static void Skerry(MeshBuilder mesh)
    {
        mesh.Crease = 34;
        for (int rock = 0; rock < 7; rock++)
        {
            // 2.4 radians is about the golden angle, and with the root in the distance it strews
            // the rocks evenly without lining them up. The biggest lies in the middle and the
            // smallest, of 0.35, some 1.5 m out.
            var (sin, cos) = MathF.SinCos(rock * 2.4f);
            var (size, away) = (0.95f - rock * 0.1f, MathF.Sqrt(rock) * 0.62f);
            using var _ = mesh.At(new Vector3(sin * away, 0.3f * size, cos * away), yaw: rock * 50, roll: 18);
            mesh.Paint(Surface.Rock, new Colour(104, 100, 94).Shade(0.8f + 0.3f * Noise.At(rock, 2)));
            mesh.Blob(9, Vector3.Zero, new Vector3(1, 1.25f, 0.8f) * size, 0.3f, rock);
        }
    }

    /// <summary>A gull in flight towards +z.</summary>
    public static void Gull(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        mesh.Paint(Surface.Plain, 0xF4F4F0);
        mesh.Blob(6, Vector3.Zero, new Vector3(0.08f, 0.07f, 0.28f));
        // The wing rises to about two thirds of its span and droops to the tip. It narrows from
        // 0.27 to almost nothing and sweeps back by 0.12.
        mesh.BothSides(() => mesh.Sheet(2, 1, Vector2.One,
            (u, v) => new Vector3(u * 0.75f, 0.16f * MathF.Sin(u * 2.4f), (v - 0.4f) * 0.26f * (1.05f - u * u) - 0.12f * u * u),
            twoSided: true));
    }

    /// <summary>A metre high, and lit.</summary>
    internal static void Lantern(MeshBuilder mesh, Vector3 foot)
    {
        using var _ = mesh.At(foot);
        mesh.Paint(Surface.Fire, 0xC88434);
        // The flame fills the space from 0.15 to 0.62 and is closed in by the steel foot below and
        // the wider cap above.
        mesh.Lathe(6, [new(0.13f, 0.15f), new(0.2f, 0.62f)]);
        mesh.Paint(Surface.Steel, War.Timber.Iron);
        mesh.Lathe(6, [new(0.06f, 0), new(0.17f, 0.16f)]);
        mesh.Lathe(6, [new(0.27f, 0.62f), new(0.08f, 0.85f), new(0.01f, 1.05f)]);
    }

    private static void Cask(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Planks, Masonry.Oak);
        // The cask stands about its own middle on the y axis; callers turn it to lay it down.
        mesh.Lathe(12, [new(0.38f, -0.65f), new(0.49f, -0.2f), new(0.49f, 0.2f), new(0.38f, 0.65f)]);
        mesh.Paint(Surface.Steel, War.Timber.Iron);
        // The hoops follow the slope of the staves, 0.01 to 0.02 outside them, so that they show.
        mesh.Lathe(12, [new(0.43f, -0.5f), new(0.455f, -0.42f)], open: true);
        mesh.Lathe(12, [new(0.455f, 0.42f), new(0.43f, 0.5f)], open: true);
    }
}
