/*
 * Builds the geometry of a ship by handing boxes, bars and curved sheets to a MeshBuilder that the
 * caller passes in. Hull mirrors one quarter, then adds stairs, castles, spars and fittings; Sail
 * and FurledSail dress the same yard in two ways, and UnderSail joins the hull to the set sail.
 * Skin is the formula for the sides, and strakes, wales, deck ends and castle floors take points
 * from it so that they meet. Paint, crease and wind stay on the builder between calls, so they
 * must be set before the shapes that need them.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Harbour;

/// <summary>A cog of war with a castle at either end and three gangways a side. It sails towards +z; y 0 is the water.</summary>
public static partial class Cog
{
    public const float HalfBeam = 4;
    public const float Deck = 2;
    public const float CastleFloor = 4;
    public const float RailHeight = 1;

    // Along the ship, from its middle: the foot of each stair, where the castles begin and where they end.
    public const float StairFoot = 6.2f;
    public const float CastleStart = 9.5f;
    public const float CastleEnd = 14.3f;

    public const float HalfStair = 1.2f;
    public const float HalfForecastle = 2.9f;
    public const float HalfSterncastle = 3.7f;
    public const float GangwayWidth = 2.8f;
    public const float GangwayLength = 2.1f;
    /// <summary>
    /// Gangways lie at z -6, 0 and 6. The outer opening ends at 6 + 2.8 / 2 = 7.4, which is just
    /// Waist, so a change to spacing, width or waist has to keep that sum.
    /// </summary>
    public const float GangwaySpacing = 6;

    /// <summary>So far from the middle the sides are straight.</summary>
    private const float Waist = 7.4f;
    /// <summary>
    /// Quarter lays 13 strakes of 0.4 from here, and -1.2 + 13 * 0.4 = 4 brings the topmost edge to
    /// CastleFloor. Change one of these and the hull no longer closes under the castles.
    /// </summary>
    private const float Keel = -1.2f;
    private const float Strake = 0.4f;
    private const float YardHeight = 17;

    /// <summary>Half the beam and half the length where it floats.</summary>
    public static readonly Vector2 Waterline = new(3.3f, 12.2f);

    private static readonly Colour Tarred = 0x483628;
    private static readonly Colour Oak = 0x6E5238;
    private static readonly Colour Scrubbed = 0x947E62;
    private static readonly Colour Hemp = 0x6E5E44;

    public static void Hull(MeshBuilder mesh)
    {
        mesh.BothSides(() => mesh.BothEnds(() => Quarter(mesh)));
        mesh.BothEnds(() => Stair(mesh));
        Castle(mesh, HalfForecastle);
        // Castle builds towards +z, so the forecastle needs no turn, while the wider sterncastle
        // is made by the same code inside a half turn. The stairs are alike at both ends and can
        // simply be mirrored.
        using (mesh.At(Vector3.Zero, yaw: 180))
        {
            Castle(mesh, HalfSterncastle);
        }

        Spars(mesh);
        Fittings(mesh);
        // Fittings comes just before and may leave another paint on the builder, so the paint is
        // set afresh for this flat timber on the centre line behind the stern.
        mesh.Paint(Surface.Planks, Tarred);
        mesh.Beam(new(0, -1, -12.1f), new(0, 2.2f, -14.1f), 0.16f, 1.3f);
    }

    /// <summary>The sail, full of wind, with the copy's arms on it, and the rigging.</summary>
    public static void Sail(MeshBuilder mesh)
    {
        const float foot = 7.4f;
        const int cloths = 8;
        int rows = mesh.IsNear ? 10 : 5;
        mesh.Crease = 70;
        mesh.Paint(Surface.Sail, 0xE8E0D0);
        // The sway is 0 at the yard, where the cloth is tied, and grows evenly to 0.5 at the
        // height of the foot.
        mesh.Wind = point => 0.5f * (YardHeight - point.Y) / (YardHeight - foot);
        // Near, four columns a cloth put a column on every seam and three between, which shows the
        // swelling. Far, the columns fall on the seams alone, where the swelling is 0, so the
        // cloths look flat.
        mesh.Sheet(mesh.IsNear ? cloths * 4 : cloths, rows, Vector2.One, Canvas, twoSided: true);
        mesh.Paint(Surface.Rope, Hemp);
        // The ropes use the same Canvas points and the same rows as the sheet, so they lie on it.
        // The counters are floats to keep seam / cloths from being a whole-number division, and
        // the test of IsNear skips all the seams from afar.
        for (float seam = 0f; seam <= cloths && mesh.IsNear; seam++)
        {
            for (float row = 0f; row < rows; row++)
            {
                // Seams 0 and 8 are the outer edges of the sail and get the thicker rope.
                float thick = seam % cloths == 0 ? 0.04f : 0.015f;
                mesh.Bar(4, Canvas(seam / cloths, row / rows), Canvas(seam / cloths, (row + 1) / rows), thick, thick);
            }
        }

        // The seams above were drawn with the wind still set, to move with the cloth. It is
        // cleared here because the ropes that follow are made fast to the hull.
        mesh.Wind = null;
        mesh.Paint(Surface.Rope, Hemp);
        mesh.BothSides(() => mesh.Bar(4, new(5.4f, foot, 0.55f), new(3.9f, Deck + RailHeight, -4.2f), 0.03f, 0.03f));
        Rigging(mesh);

        // Each cloth swells between its seams.
        static Vector3 Canvas(float u, float v)
        {
            // At u 1 the sine of the rounded pi comes out a hair below 0, and its root would be
            // NaN without the Max. Over the height the belly is fullest at v = 1/3 and falls to 0
            // at the yard, so the head stays straight.
            float belly = MathF.Sqrt(MathF.Max(MathF.Sin(u * MathF.PI), 0)) * MathF.Sin((0.25f + v * 0.75f) * MathF.PI);
            // The foot is cut in an arch: its corners hang at 7.4, while its middle, with a belly
            // of 0.71, is lifted by 0.78.
            float height = float.Lerp(foot, YardHeight, v) + 1.1f * belly * (1 - v);
            float swelling = 0.16f * MathF.Abs(MathF.Sin(u * cloths * MathF.PI));
            return new Vector3((1 - 2 * u) * (5.4f - 0.4f * MathF.Sin(v * MathF.PI)), height, 0.55f + belly * (2.3f + swelling));
        }
    }

    /// <summary>The whole ship as one model.</summary>
    public static void UnderSail(MeshBuilder mesh)
    {
        Hull(mesh);
        Sail(mesh);
    }

    /// <summary>The sail of a ship in harbour, gathered under its yard, and the rigging.</summary>
    public static void FurledSail(MeshBuilder mesh)
    {
        mesh.Crease = 70;
        mesh.Paint(Surface.Cloth, 0xD8CCB0);
        for (int bunt = -2; bunt <= 2; bunt++)
        {
            mesh.Blob(8, new Vector3(bunt * 2.1f, YardHeight - 0.4f, 0.55f), new Vector3(1.3f, 0.48f, 0.36f), 0.12f, bunt);
        }

        Rigging(mesh);
    }

    /// <summary>It lies along +z from its hinge at the origin.</summary>
    public static void Gangway(MeshBuilder mesh)
    {
        // The planks are laid along +x, and this turn swings them to +z. So BothEnds, which
        // mirrors z, makes the two side timbers here.
        using var _ = mesh.At(Vector3.Zero, yaw: -90);
        mesh.Paint(Surface.Planks, Scrubbed.Shade(0.9f));
        mesh.Box(new Vector3(GangwayLength / 2, -0.08f, 0), new Vector3(GangwayLength, 0.11f, GangwayWidth - 0.1f), 0.02f);
        mesh.Paint(Surface.Wood, Tarred);
        mesh.BothEnds(() => mesh.Box(new Vector3(GangwayLength / 2, -0.16f, 1.3f), new Vector3(GangwayLength, 0.32f, 0.14f), 0.02f));
        // Gives three battens, at 0.35, 1.05 and 1.75. Their tops stand at 0.06, which is 0.03
        // above the planks.
        for (float x = 0.35f; x < GangwayLength; x += 0.7f)
        {
            mesh.Box(new Vector3(x, -0.14f, 0), new Vector3(0.1f, 0.2f, GangwayWidth - 0.2f), 0.01f);
        }
    }

    /// <summary>A point of the skin: <paramref name="along"/> is metres up to the waist's end, and one more at the stem.</summary>
    private static Vector3 Skin(float along, float y, float proud = 0)
    {
        // Beyond the waist, along is no longer in metres but a share from 0 to 1 of the way to the
        // stem. The clamp also keeps the base of the power below from going negative.
        float taper = Math.Clamp(along - Waist, 0, 1);
        // From y 1.6 up the side is upright and at full beam. Below that it rounds in: 0.82 of the
        // beam at y 0, or 3.27 m, which agrees with Waterline. The outer Max holds off NaN for a y
        // under -1.4.
        float bilge = MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Max(1.6f - y, 0) / 3, 2)), 0.6f);
        float x = HalfBeam * bilge * MathF.Pow(1 - MathF.Pow(taper, 2.3f), 0.75f);
        // The stem leans forward by 0.7 m for each metre of height, from z 11.16 at the keel to
        // 13.4 at the deck. Proud pushes a point out along x alone, not square to the skin.
        return new Vector3(x + proud, y, MathF.Min(along, Waist) + taper * (12 + 0.7f * y - Waist));
    }

    /// <summary>A strake stands out at its foot, and an edge below joins it to the next: between bare laps the sea would show.</summary>
    private static void Planking(MeshBuilder mesh, float from, float to, float low, float high)
    {
        // The side is straight up to the waist, so one frame is enough there; the bow needs more
        // to look round.
        int frames = to > Waist ? mesh.Sides(12) : 1;
        // Two rows give v the exact values 0, 0.5 and 1. The first two share the low edge, once
        // drawn in and once standing out by 0.05, which makes the ledge; v 1 draws in again at the
        // high edge, where the next strake begins. Another count of rows would break the test for
        // 0.5.
        mesh.Sheet(frames, 2, new Vector2(7, Strake),
            (u, v) => Skin(float.Lerp(from, to, u), v < 1 ? low : high, v == 0.5f ? 0.05f : -0.01f), twoSided: true);
    }

    private static void Quarter(MeshBuilder mesh)
    {
        mesh.Crease = 25;
        for (int row = 0; row < 13; row++)
        {
            float low = Keel + row * Strake;
            bool isPainted = row == 7;
            mesh.Paint(Surface.Wood, isPainted ? 0xB4B4B4 : (row < 5 ? Tarred : Oak).Shade(0.86f + 0.08f * (row % 3)), isPainted);
            // From row 10, at y 2.8, the strakes begin 0.3 further on, in line with the castle
            // floor in Castle.
            Planking(mesh, row < 10 ? Waist : Waist + 0.3f, Waist + 1, low, low + Strake);
            // Rows 0 to 7 go on amidships and end at the deck; above it the bulwarks take over.
            // The 0.1 keeps rounding from letting row 8 in, whose foot is at deck height.
            if (low < Deck - 0.1f)
            {
                Planking(mesh, 0, Waist, low, low + Strake);
            }
        }

        Wale(mesh, 0.75f);
        Wale(mesh, 1.5f);
        mesh.Paint(Surface.Planks, Scrubbed);
        mesh.Sheet(1, 1, new Vector2(HalfBeam, Waist), (u, v) => new Vector3(u * HalfBeam, Deck, v * Waist));
        // The deck narrows with the skin, and the scaling by u spreads each point between the
        // middle line and the side. It runs on to z 9.8, a little behind the wall under the castle
        // at 9.5.
        mesh.Sheet(1, 4, new Vector2(HalfBeam, 2.4f), (u, v) => Skin(Waist + v * 0.4f, Deck) * new Vector3(u, 1, 1));
        // This fills the side from z 1.4 to 4.6, between the middle gangway and the next.
        Bulwark(mesh, GangwayWidth / 2, GangwaySpacing - GangwayWidth / 2);
        mesh.Paint(Surface.Wood, Tarred);
        mesh.Beam(new(3.95f, Deck + 0.95f, Waist), new(3.72f, Deck + 0.95f, CastleStart), 0.24f, 0.3f, 0.02f);
        mesh.Box(new Vector3(HalfBeam - 0.05f, Deck, Waist + 0.1f), new Vector3(0.26f, 1.5f, 0.26f), 0.03f);
        mesh.Beam(Skin(Waist + 1, Keel), Skin(Waist + 1, CastleFloor), 0.3f, 0.4f);
        for (float z = 1.5f; z < Waist; z += 3)
        {
            mesh.Box(new Vector3(HalfBeam, 1.2f, z), new Vector3(0.5f, 0.3f, 0.3f), 0.04f);
        }
    }

    /// <summary>A heavy timber from amidships to the stem, which takes the blow of another hull.</summary>
    private static void Wale(MeshBuilder mesh, float y)
    {
        const int bends = 8;
        mesh.Paint(Surface.Wood, Tarred.Shade(0.75f));
        for (int bend = 0; bend <= bends; bend++)
        {
            // The first bar spans the whole straight side from 0 to Waist. The other eight each
            // cover an eighth of the bow and start where the last one ended.
            float from = bend == 0 ? 0 : Waist + (bend - 1f) / bends;
            mesh.Bar(4, Skin(from, y, 0.05f), Skin(Waist + (float)bend / bends, y, 0.05f), 0.12f, 0.12f);
        }
    }

    /// <summary>The rail between two gangways, hung with shields.</summary>
    private static void Bulwark(MeshBuilder mesh, float from, float to)
    {
        var (middle, x) = ((from + to) / 2, HalfBeam - 0.05f);
        mesh.Paint(Surface.Planks, Oak);
        mesh.Box(new Vector3(x, Deck, middle), new Vector3(0.12f, RailHeight - 0.1f, to - from));
        mesh.Paint(Surface.Wood, Tarred);
        mesh.Box(new Vector3(x, Deck + RailHeight - 0.12f, middle), new Vector3(0.26f, 0.12f, to - from), 0.02f);
        mesh.Box(new Vector3(x, Deck, from + 0.1f), new Vector3(0.26f, 1.5f, 0.26f), 0.03f);
        mesh.Box(new Vector3(x, Deck, to - 0.1f), new Vector3(0.26f, 1.5f, 0.26f), 0.03f);
        for (int shield = -1; shield <= 1; shield++)
        {
            using var _ = mesh.At(new Vector3(HalfBeam + 0.12f, Deck + 0.55f, middle + shield * 0.9f), yaw: 90);
            Shield(mesh, shield != 0);
        }
    }

    private static void Shield(MeshBuilder mesh, bool inColour)
    {
        mesh.Paint(Surface.Plain, inColour ? Colour.White : 0xDCD0B0, inColour);
        mesh.Plate([new(0, -0.55f), new(0.26f, -0.28f), new(0.35f, 0.1f), new(0.35f, 0.42f), new(-0.35f, 0.42f), new(-0.35f, 0.1f),
            new(-0.26f, -0.28f)], 0.08f, 0.1f);
    }

    private static void Stair(MeshBuilder mesh)
    {
        const int steps = 9;
        mesh.Crease = 42;
        mesh.Paint(Surface.Wood, Scrubbed.Shade(0.9f));
        for (int step = 0; step < steps; step++)
        {
            // Each tread sits at the middle of its share of the climb, so the flight is even at
            // top and bottom. Nine treads rise 0.22 and go 0.37 each, and their depth of 0.4 makes
            // them overlap slightly.
            float share = (step + 0.5f) / steps;
            var foot = new Vector3(0, float.Lerp(Deck, CastleFloor, share) - 0.04f, float.Lerp(StairFoot, CastleStart, share));
            mesh.Box(foot, new Vector3(HalfStair * 2, 0.08f, 0.4f), 0.01f);
        }

        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Wood, Tarred);
            mesh.Beam(new(HalfStair, Deck - 0.05f, StairFoot), new(HalfStair, CastleFloor - 0.05f, CastleStart), 0.12f, 0.4f, 0.02f);
            mesh.Paint(Surface.Planks, Oak.Shade(0.85f));
            mesh.Box(new Vector3(1.85f, Deck, CastleStart + 0.06f), new Vector3(3.7f, CastleFloor - Deck - 0.2f, 0.12f));
            mesh.Paint(Surface.Plain, 0x241C16);
            // The doorway is a dark panel standing 0.03 in front of the wall, with no hole cut. At
            // x 1.98 to 2.83 it is clear of the stair.
            mesh.Box(new Vector3(2.4f, Deck + 0.1f, CastleStart), new Vector3(0.85f, 1.5f, 0.06f));
        });
    }

    private static void Castle(MeshBuilder mesh, float half)
    {
        const float length = CastleEnd - CastleStart;
        const float middle = CastleStart + length / 2;
        mesh.Crease = 42;
        mesh.Paint(Surface.Planks, Scrubbed);
        mesh.Box(new Vector3(0, CastleFloor - 0.2f, middle), new Vector3(half * 2, 0.22f, length));
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Planks, Oak);
            mesh.Sheet(1, 6, new Vector2(3, 4), (u, v) => Skin(Waist + 0.3f + v * 0.7f, CastleFloor - 0.03f) * new Vector3(u, 1, 1),
                twoSided: true);
            Parapet(mesh, new Vector3(half, CastleFloor, middle), 90, length);
            // Runs from the stair's edge to the castle's side and leaves 2.4 m open in the middle
            // for the stair. The half turn makes the painted face look amidships.
            Parapet(mesh, new Vector3((half + HalfStair) / 2, CastleFloor, CastleStart), 180, half - HalfStair);
            mesh.Paint(Surface.Wood, Tarred);
            mesh.Beam(Skin(Waist + 0.9f, 1.8f), new(half - 0.2f, CastleFloor - 0.2f, CastleEnd - 0.2f), 0.2f, 0.2f);
            mesh.Box(new Vector3(half, CastleFloor - 0.4f, CastleEnd), new Vector3(0.26f, 2.1f, 0.26f), 0.03f);
            mesh.Box(new Vector3(half, CastleFloor - 0.4f, CastleStart), new Vector3(0.26f, 2.1f, 0.26f), 0.03f);
        });
        // This side crosses the middle line, so it is drawn once, outside BothSides.
        Parapet(mesh, new Vector3(0, CastleFloor, CastleEnd), 0, half * 2);
    }

    /// <summary>Boards with merlons, painted by turns in the copy's colour and in white.</summary>
    private static void Parapet(MeshBuilder mesh, Vector3 middle, float yaw, float length)
    {
        using var _ = mesh.At(middle, yaw);
        mesh.Paint(Surface.Planks, Oak);
        mesh.Box(new Vector3(0, -0.3f, 0), new Vector3(length, RailHeight + 0.2f, 0.1f));
        mesh.Paint(Surface.Wood, Tarred);
        mesh.Box(new Vector3(0, -0.36f, 0), new Vector3(length, 0.18f, 0.26f), 0.02f);
        mesh.Box(new Vector3(0, RailHeight - 0.2f, 0), new Vector3(length, 0.12f, 0.24f), 0.02f);
        // The count is odd, so a merlon stands at both ends. A length of 4.8 gives 3 * 2 + 1 = 7
        // panels, and one under 1.3 gives a single merlon.
        int panels = (int)(length / 1.3f) * 2 + 1;
        for (int panel = 0; panel < panels; panel++)
        {
            var (x, isMerlon) = (length * ((panel + 0.5f) / panels - 0.5f), panel % 2 == 0);
            mesh.Paint(Surface.Wood, isMerlon ? Colour.White : 0xDCD0B0, isMerlon);
            mesh.Box(new Vector3(x, -0.18f, 0.07f), new Vector3(length / panels - 0.05f, isMerlon ? 1.5f : 0.98f, 0.06f), 0.01f);
        }
    }

    private static void Spars(MeshBuilder mesh)
    {
        const float top = 18.2f;
        mesh.Crease = 50;
        mesh.Paint(Surface.Wood, 0x7A5C3E);
        mesh.Bar(10, new(0, Deck, 0), new(0, top + 4, 0), 0.34f, 0.12f);
        mesh.BothSides(() => mesh.Bar(8, new(0, YardHeight, 0.45f), new(5.9f, YardHeight, 0.45f), 0.17f, 0.09f));
        mesh.Bar(8, new(0, 3.2f, 13), new(0, 6.6f, 19.5f), 0.2f, 0.09f);
        mesh.Paint(Surface.Planks, Colour.White, tinted: true);
        mesh.Lathe(10, [new(0.2f, top - 0.4f), new(0.8f, top), new(0.95f, top + 1), new(0.85f, top + 1), new(0.7f, top + 0.2f)]);
        mesh.Paint(Surface.Rope, Hemp);
        for (float y = Deck + 1.2f; y < YardHeight; y += 2.4f)
        {
            // The bands thin with height at nearly the mast's own rate, which keeps them about
            // 0.02 proud of it all the way up.
            mesh.Bar(10, new(0, y, 0), new(0, y + 0.25f, 0), 0.38f - y * 0.0105f, 0.38f - y * 0.0105f);
        }

        mesh.Bar(4, new(0, top, 0), new(0, 6.5f, 19.2f), 0.04f, 0.04f);
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        // The streamer is fast to the mast at z 0 and sways more towards its tip at z 6. It also
        // tapers, from 1 m high to 0.1.
        mesh.Wind = point => point.Z * 0.25f;
        mesh.Sheet(8, 1, new Vector2(5, 1),
            (u, v) => new Vector3(0.3f * u * MathF.Sin(u * 9), top + 3.4f + (v - 0.5f) * (1 - 0.9f * u), u * 6), twoSided: true);
        mesh.Wind = null;
    }

    private static void Shrouds(MeshBuilder mesh)
    {
        // All these ropes are on the +x side; the other side needs a mirrored call.
        var head = new Vector3(0.2f, 17.9f, 0);
        mesh.Paint(Surface.Rope, Hemp);
        mesh.Bar(4, head, new(HalfSterncastle, CastleFloor + 1.6f, -CastleEnd), 0.03f, 0.03f);
        mesh.Bar(4, new(5.8f, YardHeight, 0.45f), new(HalfSterncastle, CastleFloor + 1.6f, -CastleStart), 0.02f, 0.02f);
        mesh.Bar(4, new(5.8f, YardHeight, 0.45f), head + Vector3.Up * 2.6f, 0.02f, 0.02f);
        for (float z = -2f; z >= -4; z--)
        {
            mesh.Paint(Surface.Rope, Hemp.Shade(0.7f));
            mesh.Bar(4, head, Foot(z), 0.025f, 0.025f);
            mesh.Paint(Surface.Wood, Tarred);
            mesh.Blob(6, Vector3.Lerp(Foot(z), head, 0.03f), new Vector3(0.06f, 0.13f, 0.12f));
        }

        mesh.Paint(Surface.Rope, Hemp.Shade(0.7f));
        // The rungs join the first and last shroud at equal shares of their length. As the three
        // feet stand in one line, each rung crosses the middle shroud too. They shorten from 1.9 m
        // to under 0.4 and are left out from afar.
        for (float share = 0.06f; mesh.IsNear && share < 0.85f; share += 0.04f)
        {
            mesh.Bar(3, Vector3.Lerp(Foot(-2), head, share), Vector3.Lerp(Foot(-4), head, share), 0.016f, 0.016f);
        }

        static Vector3 Foot(float z) => new(HalfBeam, Deck + RailHeight, z);
    }
}
