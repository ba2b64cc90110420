/*
 * Builds the pieces of a round arena: three kinds of bay, the sanded floor, a brazier and the
 * onlookers. Stand, Gate and Lodge each fill one wedge of the ring, and HalfWidth gives the
 * wedge's breadth at any distance, so neighbouring bays meet edge to edge once turned. Sweep draws
 * most walls and steps from a profile of (distance, height) points, and BackWall closes all three
 * kinds of bay at the same line. Methods share no state but the mesh, whose paint, crease and wind
 * stay set until changed, so each part sets what it needs before it draws.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Buildings;

/// <summary>
/// A round arena in bays. Each bay is built at +z of the arena's centre, which is the origin, and is turned into its place.
/// </summary>
public static class Arena
{
    /// <summary>
    /// A bay spans 360 / 20 = 18 degrees, and its edges lie 9 degrees either side of +z.
    /// </summary>
    public const int Bays = 20;
    /// <summary>
    /// Distance to the middle of a bay's wall. The wall is flat, so its corners lie further out, at
    /// 16 / cos 9° = 16.2.
    /// </summary>
    public const float Radius = 16;
    public const float WallHeight = 2.5f;
    public const int Tiers = 5;
    public const float TierDepth = 1.05f;
    public const float TierRise = 0.62f;
    public const float LodgeFloor = 3.6f;

    private const float WallThick = 0.6f;
    /// <summary>
    /// Where the seating ends and the back wall begins: 16 + 0.6 + 5 * 1.05 = 21.85.
    /// </summary>
    private const float Back = Radius + WallThick + Tiers * TierDepth;
    private const float BackHeight = 7.4f;

    private static readonly Colour Stone = 0xC2B094;
    private static readonly Colour Linen = 0xE9DFC6;
    private static readonly Colour Gilt = 0xC9A254;
    private static readonly Colour Iron = 0x3C3A3C;

    /// <summary>Half the width of a bay at a distance from the centre.</summary>
    public static float HalfWidth(float z) => z * MathF.Tan(MathF.PI / Bays);

    /// <summary>The middle of a tier's bench.</summary>
    public static Vector3 Seat(int tier) => new(0, WallHeight + tier * TierRise, Radius + WallThick + (tier + 0.62f) * TierDepth);

    /// <summary>Benches under a striped awning, with arms hung on the wall below.</summary>
    public static void Stand(MeshBuilder mesh)
    {
        // The wall rises 0.25 above the lowest tread, which lies at WallHeight, and so gives the
        // front row a parapet.
        Wall(mesh, WallHeight + 0.25f);
        mesh.Paint(Surface.Planks, 0x96744E);
        for (int tier = 0; tier < Tiers; tier++)
        {
            // Each tier is a riser and a tread. The first riser starts directly behind the wall's
            // coping and the last tread ends exactly at Back, so changing Tiers or TierDepth
            // leaves no gap.
            var (z, y) = (Radius + WallThick + tier * TierDepth, Seat(tier).Y);
            Sweep(mesh, [new(z, y - TierRise), new(z, y), new(z + TierDepth, y)]);
        }

        BackWall(mesh);
        Hanging(mesh, new Vector3(0, 0.75f, Radius - 0.1f), 1.25f, 1.75f);
        // The swag starts at 0.8, just clear of the hanging's pole, which ends at 0.6 * 1.25 =
        // 0.75.
        mesh.BothSides(() => Swag(mesh, 0.8f, HalfWidth(Radius) - 0.3f));
        Awning(mesh);
    }

    /// <summary>Where the fighters come in: a portcullis between two turrets.</summary>
    public static void Gate(MeshBuilder mesh)
    {
        const float top = 6.2f;
        mesh.Paint(Surface.Stone, Stone);
        Sweep(mesh, [new(Radius, -0.5f), new(Radius, top), new(Back, top)]);
        // The gatehouse is taller than the seats beside it, so its flanks would be open without
        // these two walls along the wedge's edges.
        mesh.BothSides(() => mesh.Quad(
            new(-HalfWidth(Back), 0, Back), new(-HalfWidth(Radius), 0, Radius), new(-HalfWidth(Radius), top, Radius),
                new(-HalfWidth(Back), top, Back)));
        BackWall(mesh);
        Masonry.Battlement(mesh, new(-2.2f, top, Radius + 0.2f), new(2.2f, top, Radius + 0.2f));
        mesh.BothSides(() =>
        {
            using var _ = mesh.At(new(-HalfWidth(Radius) - 0.1f, 0, Radius + 0.75f));
            mesh.Paint(Surface.Stone, Stone);
            mesh.Lathe(14, [new(1.05f, -0.5f), new(0.95f, 1), new(0.95f, 7.2f), new(1.2f, 7.7f), new(1.2f, 8.5f)]);
            Masonry.Cone(mesh, 8.5f, 1.25f, 2.9f, Masonry.Clay);
        });
        Portal(mesh);
        // The cloth dips 0.15 at its middle, to 3.95, and so clears the portal's arch stones,
        // whose crown is at 2.2 + 1.15 + 0.45 = 3.8.
        Hanging(mesh, new Vector3(0, 4.1f, Radius - 0.08f), 1.5f, 1.85f);
    }

    /// <summary>The lord's box: a balcony under a pointed canopy.</summary>
    public static void Lodge(MeshBuilder mesh)
    {
        // The balcony juts 0.7 into the ring. The struts below carry that overhang back to the
        // wall.
        const float half = 2.5f, front = Radius - 0.7f, rear = Radius + 3.8f, eaves = LodgeFloor + 3;
        mesh.Paint(Surface.Stone, Stone);
        // A box stands on the given point, so this one ends at 3.4. The floor planks start at
        // 3.35, sunk slightly into it, and their top is exactly LodgeFloor.
        mesh.Box(new(0, -0.5f, (Radius + Back) / 2), new(2 * HalfWidth(Back), LodgeFloor + 0.3f, Back - Radius));
        BackWall(mesh);
        mesh.Paint(Surface.Planks, Masonry.Oak);
        mesh.Box(new(0, LodgeFloor - 0.25f, (front + rear) / 2), new(2 * half + 0.3f, 0.25f, rear - front + 0.3f), 0.04f);
        mesh.Box(new(0, LodgeFloor, front), new(2 * half, 0.75f, 0.1f));
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Planks, Masonry.Oak);
            mesh.Box(new(half, LodgeFloor, (front + rear) / 2), new(0.1f, 0.75f, rear - front));
            mesh.Paint(Surface.Wood, 0x5E4434);
            mesh.Beam(new(half, LodgeFloor, front), new(half, eaves, front), 0.2f, 0.2f, 0.03f);
            mesh.Beam(new(half, LodgeFloor, rear), new(half, eaves, rear), 0.2f, 0.2f, 0.03f);
            mesh.Beam(new(half - 0.3f, LodgeFloor - 1.3f, Radius), new(half - 0.3f, LodgeFloor - 0.2f, front), 0.2f, 0.2f, 0.03f);
            mesh.Box(new(0.6f, LodgeFloor, Radius + 0.95f), new(0.8f, 2.1f, 0.14f), 0.05f);
            mesh.Box(new(0.6f, LodgeFloor, Radius + 0.65f), new(0.8f, 0.6f, 0.6f), 0.05f);
        });
        // Its pole comes at 1.5 + 2.85 = 4.35, level with the top of the balustrade at LodgeFloor
        // + 0.75.
        Hanging(mesh, new Vector3(0, 1.5f, front - 0.2f), 2.3f, 2.85f);
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        mesh.Box(new(0, LodgeFloor, rear), new(2 * half, eaves - LodgeFloor, 0.05f));
        // Canopy takes its origin at the eaves, midway between the posts. Anything drawn after
        // this line would be moved there too.
        using var _ = mesh.At(new(0, eaves, (front + rear) / 2));
        Canopy(mesh, half + 0.3f);
    }

    /// <summary>Raked sand, trodden dark towards the middle and damp along the wall, with a ring of chalk, stones and straw.</summary>
    public static void Floor(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        mesh.Paint(Surface.Plaster, Colour.White);
        const float side = 2 * Radius + 2;
        // The sheet reaches 17 from the centre on every side, past the wall's corners at 16.2, so
        // no edge of it shows. Its cells of about 0.31 leave four or so to each raked ripple of
        // 1.34; a much coarser grid would lose the ripples.
        mesh.Sheet(110, 110, new(side), (u, v) => new((u - 0.5f) * side, 0.01f, (v - 0.5f) * side));
        // Recolours from corner 0 on, so the mesh should be empty when Floor is called, and the
        // chalk, stones and straw must come afterwards to keep their own colours.
        mesh.Rework(0, corner => corner with { Colour = Sand(corner.Position.X, corner.Position.Z) });

        mesh.Paint(Surface.Plaster, 0xD8C8A4);
        mesh.Sheet(96, 1, new(40, 0.2f), (u, v) =>
            Quaternion.FromEuler(0, 360 * u, 0) * new Vector3(0, 0.02f, 7 + v * (0.08f + 0.1f * Noise.Smooth(u * 60, 0, 2))));
        for (int i = 0; i < 900; i++)
        {
            // The small power crowds the litter towards the wall: a noise of 0.5 gives 0.86 of the
            // radius, where an even scatter would give 0.71. The second argument of Noise.At
            // differs for each use, so distance, direction and turn do not go hand in hand.
            float reach = Radius * MathF.Pow(Noise.At(i, 1, 4), 0.22f);
            using var _ =
                mesh.At(Quaternion.FromEuler(0, 360 * Noise.At(i, 2, 4), 0) * new Vector3(0, 0.015f, reach), yaw: 360 * Noise.At(i, 3, 4));
            if (i % 4 == 0)
            {
                mesh.Paint(Surface.Rock, 0x9A8A70);
                mesh.Blob(4, Vector3.Zero, new Vector3(0.05f, 0.025f, 0.04f) * (0.5f + Noise.At(i, 4, 4)), 0.2f, i);
            }
            else
            {
                mesh.Paint(Surface.Plain, 0xCFAE5C);
                mesh.Bar(3, Vector3.Zero, new(0, 0.015f, 0.3f), 0.007f, 0.005f);
            }
        }
    }

    public static void Brazier(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Steel, Iron);
        // The last point turns back inwards and down from the rim, which gives the bowl a lip.
        mesh.Lathe(10, [new(0.24f, 0), new(0.06f, 0.15f), new(0.05f, 0.6f), new(0.3f, 0.72f), new(0.42f, 0.98f), new(0.3f, 0.9f)]);
    }

    /// <summary>Somebody on a bench at the origin, looking towards -z, dressed in the tint.</summary>
    public static void Onlooker(MeshBuilder mesh) => Person(mesh, lift: 0, new(0.12f, 0.22f, -0.3f), 0x4A3220, hooded: false);

    public static void HoodedOnlooker(MeshBuilder mesh) => Person(mesh, lift: 0, new(0.05f, 0.42f, -0.26f), Linen, hooded: true);

    /// <summary>On his feet, waving both arms.</summary>
    public static void CheeringOnlooker(MeshBuilder mesh) => Person(mesh, lift: 0.42f, new(0.36f, 1.08f, -0.1f), 0x9A7238, hooded: false);

    private static Colour Sand(float x, float z)
    {
        // Distance as a share of the radius: 0 at the centre, 1 at the wall and more in the
        // sheet's corners.
        float reach = MathF.Sqrt(x * x + z * z) / Radius;
        // Broad and fine noise are multiplied for patchy footmarks, three times as strong at the
        // centre, where the factor is 1.5, as at the wall, where it is 0.5.
        float trodden = Noise.Smooth(x / 2.6f, z / 2.6f, 1) * Noise.Smooth(x / 0.6f, z / 0.6f, 2) * (1.5f - reach);
        float damp = Maths.Ease(0.84f, 1, reach) * (0.3f + 0.5f * Noise.Smooth(x, z, 3));
        float raked = 1 + 0.035f * reach * MathF.Sin(reach * 75);
        // Trodden and damp can add up to more than 1, so the share of the dark colour is capped.
        // The raking fades to nothing at the centre, because its strength grows with reach.
        return ((Colour)0xBC9A66).Mix(0x84623E, Math.Min(1, trodden + damp)).Shade(raked);
    }

    private static void Person(MeshBuilder mesh, float lift, Vector3 hand, Colour hair, bool hooded)
    {
        Colour skin = 0xD8A684;
        mesh.Crease = 80;
        // Sway starts at height 0.3 and grows upwards: at 0.7 it is 0.1 for a sitter and 0.24 for
        // one who cheers. A lift above zero is the sign for standing throughout this method, not
        // only a height.
        mesh.Wind = point => Math.Max(0, point.Y - 0.3f) * (lift > 0 ? 0.6f : 0.25f);
        using var _ = mesh.At(new(0, lift, lift > 0 ? -0.3f : 0));
        mesh.Paint(Surface.Cloth, 0x5A4C40);
        mesh.BothSides(() =>
        {
            // Standing legs hang straight down from the lifted hip, so the feet end at 0.42 - 0.4
            // - 0.5 = -0.48, close to a sitter's -0.42.
            var knee = lift > 0 ? new Vector3(0.1f, -0.4f, -0.03f) : new Vector3(0.12f, 0.08f, -0.44f);
            mesh.Bar(5, new(0.09f, 0.08f, 0), knee, 0.085f, 0.065f);
            mesh.Bar(5, knee, knee + new Vector3(0, -0.5f, -0.04f), 0.065f, 0.05f);
        });
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        mesh.Loft(
            8, [new(-0.04f, 0.22f, 0.17f), new(0.22f, 0.17f, 0.13f), new(0.5f, 0.21f, 0.13f, -0.02f), new(0.6f, 0.07f, 0.07f, -0.03f)]);
        var elbow = new Vector3(0.3f, lift > 0 ? 0.78f : 0.27f, -0.08f);
        mesh.BothSides(() =>
        {
            mesh.Bar(5, new(0.18f, 0.51f, -0.02f), elbow, 0.065f, 0.052f);
            mesh.Bar(5, elbow, hand, 0.052f, 0.04f);
        });
        mesh.Paint(Surface.Skin, skin);
        mesh.Blob(8, new(0, 0.71f, -0.045f), new(0.09f, 0.115f, 0.1f));
        mesh.BothSides(() => mesh.Blob(4, hand, new(0.05f)));
        mesh.Paint(hooded ? Surface.Cloth : Surface.Hair, hair);
        // Hood or hair is set 0.033 further back than the head and is the larger of the two, so it
        // wraps the skull while the face still stands out in front.
        mesh.Blob(8, new(0, hooded ? 0.71f : 0.75f, -0.012f), hooded ? new(0.118f, 0.15f, 0.11f) : new(0.1f, 0.1f, 0.105f));
    }

    /// <summary>Draws a line of (distance, height) points across the bay; it faces the centre where it rises.</summary>
    private static void Sweep(MeshBuilder mesh, ReadOnlySpan<Vector2> profile)
    {
        // Each pair of points gives one quad, which widens with distance to stay within the wedge.
        // The order of points decides which way it faces: rising looks to the centre, going
        // outwards looks up, falling looks away. Fewer than two points draw nothing.
        for (int i = 1; i < profile.Length; i++)
        {
            var (from, to) = (profile[i - 1], profile[i]);
            var (near, far) = (HalfWidth(from.X), HalfWidth(to.X));
            mesh.Quad(new(-near, from.Y, from.X), new(near, from.Y, from.X), new(far, to.Y, to.X), new(-far, to.Y, to.X));
        }
    }

    private static void Wall(MeshBuilder mesh, float top)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Stone, Stone);
        // A sloped plinth stands 0.12 proud at the foot and starts below ground, so no gap opens
        // at the sand.
        Sweep(mesh, [new(Radius - 0.12f, -0.5f), new(Radius - 0.12f, 0.45f), new(Radius, 0.55f), new(Radius, top - 0.2f)]);
        mesh.Paint(Surface.Rock, Masonry.Trim);
        // The coping runs inwards for its underside, then up, over the top and down behind. It
        // ends at 1.5, well below the first tread, so its foot is hidden.
        Sweep(mesh, [new(Radius, top - 0.2f), new(Radius - 0.1f, top - 0.2f), new(Radius - 0.1f, top), new(Radius + WallThick, top),
            new(Radius + WallThick, 1.5f)]);
        // Half a bay's turn puts the post over the joint with the next bay. It is built on one
        // edge only, or neighbouring stands would each put one in the same place.
        using var _ = mesh.At(Vector3.Zero, yaw: 180f / Bays);
        mesh.Box(new(0, -0.5f, Radius + 0.3f), new(0.6f, top + 0.75f, 0.75f), 0.05f);
    }

    private static void BackWall(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Stone, Stone);
        // The inner face starts at 2, hidden under the top tread at 4.98, while the outer one goes
        // down to the ground.
        Sweep(mesh, [new(Back, 2), new(Back, BackHeight), new(Back + 0.7f, BackHeight), new(Back + 0.7f, -0.5f)]);
        Masonry.Battlement(
            mesh, new(-HalfWidth(Back + 0.4f), BackHeight, Back + 0.4f), new(HalfWidth(Back + 0.4f), BackHeight, Back + 0.4f));
    }

    private static void Hanging(MeshBuilder mesh, Vector3 foot, float width, float height)
    {
        mesh.Crease = 60;
        mesh.Paint(Surface.Arms, Colour.White);
        // At the top, where v is 1, the cloth is straight and flat. Towards the foot it dips to a
        // point in the middle and ripples. One plus a sine is never negative, so the folds only
        // come forwards and do not sink into the wall.
        mesh.Sheet(6, 3, Vector2.One, (u, v) => foot + new Vector3(
            (u - 0.5f) * width, v * height - (1 - v) * 0.3f * (0.5f - MathF.Abs(u - 0.5f)), -0.04f * (1 - v) * (1 + MathF.Sin(u * 12))),
                twoSided: true);
        mesh.Crease = 42;
        mesh.Paint(Surface.Steel, Gilt);
        mesh.Bar(6, foot + new Vector3(-0.6f * width, height, -0.02f), foot + new Vector3(0.6f * width, height, -0.02f), 0.035f, 0.035f);
    }

    /// <summary>A half-round of cloth along the wall's top.</summary>
    private static void Swag(MeshBuilder mesh, float from, float to)
    {
        // Three half rings, each a third of the reach, so the swag shows a plain stripe between
        // two tinted ones. The outermost hangs 0.6 below the wall's top.
        for (int band = 0; band < 3; band++)
        {
            float inner = band / 3f;
            mesh.Paint(Surface.Cloth, band == 1 ? Linen : Colour.White, tinted: band != 1);
            mesh.Sheet(8, 1, Vector2.One, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.PI);
                float reach = inner + v / 3;
                return new((from + to) / 2 + cos * reach * (to - from) / 2, WallHeight + 0.05f - sin * reach * 0.6f, Radius - 0.12f);
            }, twoSided: true);
        }
    }

    private static void Awning(MeshBuilder mesh)
    {
        const float front = Back - 2.9f, low = BackHeight + 0.1f, high = BackHeight + 1.7f;
        const int stripes = 8;
        // Only the valance's free edge stirs: it hangs at 7.32 or lower, under the limit of 7.4.
        // Its upper edge and the awning's front are both at 7.5 and stay still, so the two do not
        // part.
        mesh.Wind = point => point.Z < front + 0.05f && point.Y < low - 0.1f ? 0.15f : 0;
        for (int stripe = 0; stripe < stripes; stripe++)
        {
            // All passes of a for loop share its variable, so the local function reads a copy that
            // belongs to this stripe.
            int first = stripe;
            // Turns a place within the stripe into one between -1 and 1 across the bay, then
            // widens it with z. Eight stripes, an even number, let the colours go on alternating
            // into the next bay.
            float Across(float u, float z) => (2 * (first + u) / stripes - 1) * HalfWidth(z);
            mesh.Paint(Surface.Cloth, stripe % 2 == 0 ? Colour.White : Linen, tinted: stripe % 2 == 0);
            mesh.Sheet(1, 4, new(0.8f, 3), (u, v) =>
            {
                float z = float.Lerp(front, Back, v);
                // The sag is zero at both ends, so the cloth meets the valance in front and the
                // wall behind.
                return new(Across(u, z), float.Lerp(low, high, v) - 0.22f * MathF.Sin(v * MathF.PI), z);
            }, twoSided: true);
            mesh.Sheet(4, 1, new(0.8f, 0.4f), (u, v) =>
                new(Across(u, front), low - (1 - v) * (0.18f + 0.26f * MathF.Sin(u * MathF.PI)), front), twoSided: true);
        }

        mesh.Wind = null;
        using var _ = mesh.At(Vector3.Zero, yaw: 180f / Bays);
        mesh.Paint(Surface.Wood, 0x5E4434);
        // On the joint's line the awning's front corner is 18.95 / cos 9° = 19.19 from the centre,
        // and so the post at 19.2 stands right under it.
        mesh.Beam(new(0, WallHeight, front + 0.25f), new(0, low + 0.3f, front + 0.25f), 0.16f, 0.16f, 0.02f);
        mesh.Bar(6, new(0, BackHeight - 1, Back + 0.2f), new(0, high + 3, Back + 0.2f), 0.07f, 0.035f);
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        // Marks where the pennant's corners begin, so that the rework leaves the rest of the stand
        // alone. Sway then grows from the pole to the tip with the pattern's x.
        int cloth = mesh.CornerCount;
        mesh.Sheet(8, 1, Vector2.One, (u, v) => new(
            2.6f * u, high + 2.6f + (v - 0.5f) * 0.7f * (1 - 0.92f * u), Back + 0.2f + 0.2f * u * MathF.Sin(u * 8)), twoSided: true);
        mesh.Rework(cloth, corner => corner with { Sway = corner.Pattern.X });
    }

    private static void Portal(MeshBuilder mesh)
    {
        const float half = 1.15f, spring = 2.2f;
        using var _ = mesh.At(new(0, 0, Radius));
        // Runs from the right springing at share 0 over the crown at 0.5 to the left at 1. The
        // dark plate lists its lower corners left to right first, so the outline goes round once
        // without crossing.
        Vector2 OnArch(float share, float radius) =>
            new(MathF.Cos(share * MathF.PI) * radius, spring + MathF.Sin(share * MathF.PI) * radius);
        mesh.Paint(Surface.Plain, 0x17130F);
        mesh.Plate([new(-half, -0.2f), new(half, -0.2f), .. Enumerable.Range(0, 9).Select(i => OnArch(i / 8f, half))], 0.06f);
        mesh.Paint(Surface.Rock, Masonry.Trim);
        for (int i = 0; i < 9; i++)
        {
            // Each stone gives up 0.04 of its share at either end for the joints. Nine stones put
            // one at the crown, and as its index is even it is among the deeper ones.
            var (from, to) = ((i + 0.04f) / 9, (i + 0.96f) / 9);
            mesh.Plate(
                [OnArch(from, half), OnArch(from, half + 0.45f), OnArch(to, half + 0.45f), OnArch(to, half)], i % 2 == 0 ? 0.4f : 0.3f);
        }

        mesh.BothSides(() => mesh.Box(new(half + 0.22f, -0.2f, 0), new(0.45f, spring + 0.2f, 0.34f), 0.04f));
        mesh.Paint(Surface.Steel, Iron);
        // Seven bars, from -0.9 to 0.9. The limit of 1 leaves room for rounding in the added
        // steps, and x must stay within half, or the square root below has no real value. Each bar
        // ends on the arch: 3.35 high in the middle, 2.92 at the sides.
        for (float x = -0.9f; x < 1; x += 0.3f)
        {
            mesh.Box(new(x, 0, -0.09f), new(0.07f, spring + MathF.Sqrt(half * half - x * x), 0.07f));
        }

        for (float y = 0.4f; y < 2.8f; y += 0.45f)
        {
            mesh.Box(new(0, y, -0.12f), new(2 * half, 0.07f, 0.05f));
        }
    }

    private static void Canopy(MeshBuilder mesh, float half)
    {
        const int stripes = 7;
        const float peak = 2.8f;
        for (int panel = 0; panel < 4 * stripes; panel++)
        {
            // Whole division picks the side, 0 to 3, and the remainder the stripe within it. The
            // odd number of stripes gives each side a tinted one at both ends, so the colours
            // match at the corners.
            using var _ = mesh.At(Vector3.Zero, yaw: 90 * (panel / stripes));
            int stripe = panel % stripes;
            float Across(float u) => half * (2 * (stripe + u) / stripes - 1);
            mesh.Paint(Surface.Cloth, stripe % 2 == 0 ? Colour.White : 0xE3B03A, tinted: stripe % 2 == 0);
            mesh.Sheet(1, 5, new(0.8f, 4), (u, v) =>
                new Vector3(Across(u), 0, -half) * MathF.Pow(1 - v, 1.5f) + new Vector3(0, v * peak, 0), twoSided: true);
            mesh.Sheet(4, 1, new(0.8f, 0.5f), (u, v) =>
                new(Across(u), (v - 1) * (0.25f + 0.3f * MathF.Sin(u * MathF.PI)), -half), twoSided: true);
        }

        mesh.Paint(Surface.Steel, Gilt);
        // The finial begins 0.3 below the peak, where its radius of 0.1 just covers the cloth's
        // 0.098, so the gathered tip is hidden.
        mesh.Lathe(8, [new(0.1f, peak - 0.3f), new(0.06f, peak + 0.2f), new(0.2f, peak + 0.4f), new(0.01f, peak + 0.9f)]);
    }
}
