/*
 * Builds the mill, stores, fences, crops and yard pieces of a village, each method adding one
 * model to the mesh it is given. Paint, wind and crease act on what is added after them, so they
 * are set just before the parts they belong to. Frames opened with At last until their using scope
 * ends, which keeps the turns of one loop pass out of the next. Scatter and shade come from
 * Noise.At, fed with the loop index and a number that differs for each property. The mill's body
 * and sails are separate models that meet at MillHub.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Buildings;

/// <summary>What a village lives by. Doors and the mill's sails are at +z; fences run along x.</summary>
public static class Farm
{
    public const float FenceLength = 3;
    public const float PlotSide = 4;

    /// <summary>
    /// The outer end of the mill's axle. The sails are 7.8 long, so at a hub height of 10.2 their
    /// tips pass 2.4 above the ground, and z = 3.5 keeps them in front of the tower, whose radius
    /// there is about 3.2.
    /// </summary>
    public static readonly Vector3 MillHub = new(0, 10.2f, 3.5f);

    private static readonly Colour Weathered = 0x7C6A54;
    private static readonly Colour Straw = 0xBC9C5A;

    public static void Mill(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Rubble, 0xA09686);
        mesh.Lathe(16, [new(3.6f, -1.5f), new(3.45f, 0), new(3.2f, 2.6f)]);
        mesh.Paint(Surface.Plaster, 0xE2D8C2);
        mesh.Lathe(16, [new(3.15f, 2.6f), new(2.4f, 9.2f)]);
        mesh.Paint(Surface.Planks, Weathered);
        // The skirt starts at 8.7, below the plaster's end at 9.2, and the thatch at 9.3, below
        // the skirt's end at 9.5. These overlaps hide the joins.
        mesh.Lathe(16, [new(2.4f, 8.7f), new(2.65f, 8.8f), new(2.65f, 9.5f)]);
        mesh.Box(new Vector3(0, 0, 3.2f), new Vector3(1.3f, 2.2f, 0.6f), 0.03f);
        mesh.Paint(Surface.Thatch, Straw.Shade(0.85f));
        mesh.Lathe(16, [new(2.6f, 9.3f), new(3.05f, 9.35f), new(2.5f, 10.9f), new(1.3f, 12.3f), new(0.05f, 13.1f)]);
        mesh.Paint(Surface.Wood, Masonry.Oak.Shade(0.8f));
        mesh.Bar(8, MillHub.WithZ(1), MillHub, 0.3f, 0.24f);
        mesh.Beam(new(0, 9.4f, -2.6f), new(0, 0, -7), 0.2f, 0.2f);
        mesh.Paint(Surface.Plain, 0x2E2620);
        for (int window = 0; window < 4; window++)
        {
            using var _ = mesh.At(Vector3.Zero, yaw: window * 90);
            float y = window % 2 == 0 ? 6.4f : 4.2f;
            // The wall narrows by 0.75 over 6.6 of height, about 0.114 per unit, and z follows it.
            // At y = 6.4 the box is centred on 2.57 and its front reaches 2.77, just outside the
            // wall's 2.72.
            mesh.Box(new Vector3(0, y, 3.3f - y * 0.114f), new Vector3(0.6f, 0.85f, 0.4f));
        }
    }

    /// <summary>They turn about z.</summary>
    public static void MillSails(MeshBuilder mesh)
    {
        for (int arm = 0; arm < 4; arm++)
        {
            // Rolling the arm, rather than mirroring it, keeps the lattice on the same side of
            // each arm as the wheel goes round.
            using var _ = mesh.At(Vector3.Zero, roll: arm * 90);
            mesh.Paint(Surface.Wood, Masonry.Oak.Shade(0.8f));
            mesh.Beam(Vector3.Zero, new(0, 7.8f, 0), 0.2f, 0.2f);
            mesh.Beam(new(1.7f, 1.6f, 0), new(1.7f, 7.7f, 0), 0.08f, 0.08f);
            for (float y = 1.6f; y < 7.8f; y += 0.75f)
            {
                mesh.Beam(new(-0.35f, y, 0.04f), new(1.75f, y, 0.04f), 0.07f, 0.07f);
            }

            mesh.Paint(Surface.Cloth, 0xDED2B6);
            // The cloth lies behind the lattice, at z = -0.06 against 0.04.
            mesh.Box(new Vector3(0.85f, 2.1f, -0.06f), new Vector3(1.5f, 5.4f, 0.02f));
        }
    }

    /// <summary>11 by 7 m.</summary>
    public static void Barn(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Rubble, 0x9C9282);
        mesh.Box(new Vector3(0, -1, 0), new Vector3(11.2f, 1.8f, 7.2f), 0.06f);
        mesh.Paint(Surface.Planks, Weathered);
        mesh.Box(Vector3.Zero, new Vector3(11, 3.7f, 7));
        using (mesh.At(Vector3.Zero, yaw: 90))
        {
            // The triangle is drawn across x and given a thickness of 11. The quarter turn lays
            // that thickness along the barn and makes the 7 wide base its depth.
            mesh.Plate([new(-3.5f, 3.7f), new(3.5f, 3.7f), new(0, 7.2f)], 11);
        }

        mesh.Paint(Surface.Wood, Weathered.Shade(0.65f));
        foreach (float x in (ReadOnlySpan<float>)[-5.45f, -1.8f, 0, 1.8f, 5.45f])
        {
            // One box runs right through the barn. At 7.34 deep against 7 it shows as a post 0.17
            // proud on front and back alike.
            mesh.Box(new Vector3(x, 0, 0), new Vector3(0.26f, 3.6f, 7.34f));
        }

        mesh.BothSides(() => mesh.Beam(new(1.7f, 0.2f, 3.68f), new(0.1f, 3, 3.68f), 0.16f, 0.08f));
        mesh.Paint(Surface.Planks, 0x6A4834);
        // The door's front at 3.64 stays behind the post faces at 3.67, so the middle post divides
        // it into two leaves and the braces at 3.68 lie over it.
        mesh.Box(new Vector3(0, 0, 3.56f), new Vector3(3.5f, 3.1f, 0.16f));
        mesh.Crease = 50;
        Roofs.Thatch(mesh, Straw.Shade(0.74f), 3.35f, 6.1f, 4.2f, 4.1f);
    }

    /// <summary>The barn of the south: mud walls under two domes.</summary>
    public static void Granary(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Plaster, 0xBE9C72);
        mesh.Box(Vector3.Down, new Vector3(11, 4.8f, 7), 0.15f);
        mesh.BothSides(() =>
        {
            // The walls end at -1 + 4.8 = 3.8, so a dome based at 3.7 sits a little way into them.
            // At x = 2.7 with radius 2.5 it stops 0.2 short of the middle and so doesn't meet its
            // twin.
            using var _ = mesh.At(new Vector3(2.7f, 3.7f, 0));
            mesh.Lathe(14, [new(2.5f, 0), new(2.3f, 1.1f), new(1.6f, 2.2f), new(0.6f, 2.9f), new(0.05f, 3.1f)]);
        });
        mesh.Paint(Surface.Bark, Weathered);
        for (float x = -4.8f; x < 5; x += 1.2f)
        {
            // Nine poles, each 0.4 longer than the walls at either end, so the tips stick out
            // front and back.
            mesh.Bar(5, new(x, 3.2f, -3.9f), new(x, 3.2f, 3.9f), 0.09f, 0.09f);
        }

        mesh.Paint(Surface.Planks, 0x6A4834);
        mesh.Box(new Vector3(0, 0, 3.5f), new Vector3(2.6f, 2.7f, 0.16f));
    }

    public static void Fence(MeshBuilder mesh)
    {
        const float half = FenceLength / 2;
        mesh.Grounded = true;
        mesh.Paint(Surface.Bark, Weathered);
        mesh.Bar(5, new(-half, -0.4f, 0), new(-half + 0.03f, 1.2f, 0.03f), 0.075f, 0.06f);
        // This post stands 0.1 inside the end and a little off the line, so it doesn't coincide
        // with the first post of the next length of fence.
        mesh.Bar(5, new(half - 0.1f, -0.4f, 0.08f), new(half - 0.12f, 1.1f, 0.06f), 0.06f, 0.05f);
        mesh.Paint(Surface.Wood, Weathered.Shade(1.15f));
        for (int rail = 0; rail < 3; rail++)
        {
            var (y, tilt) = (0.3f + rail * 0.33f, (Noise.At(rail, 9) - 0.5f) * 0.12f);
            // The rails overshoot both ends and so lap over those of a neighbour set FenceLength
            // away. Tilt lowers one end as much as it raises the other.
            mesh.Bar(5, new(-half - 0.12f, y - tilt, 0.08f), new(half + 0.1f, y + tilt, 0), 0.05f, 0.04f);
        }
    }

    public static void FieldWall(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Rubble, 0x968E80);
        // The extra 0.05 makes neighbouring lengths overlap instead of showing a seam.
        mesh.Box(new Vector3(0, -0.5f, 0), new Vector3(FenceLength + 0.05f, 1.35f, 0.5f), 0.05f);
        for (int stone = 0; stone < 7; stone++)
        {
            mesh.Paint(Surface.Rock, new Colour(0x9A, 0x94, 0x88).Shade(0.85f + 0.25f * Noise.At(stone, 4)));
            // The stones sit 3 / 7 = 0.43 apart but are 0.52 long, so they close up into a coping
            // over the wall's top at 0.85.
            mesh.Blob(6, new Vector3((stone - 3) * FenceLength / 7, 0.88f, 0), new Vector3(0.26f, 0.15f, 0.31f), 0.2f, stone);
        }
    }

    /// <summary>Sheaves leaning on each other to dry.</summary>
    public static void Stook(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Thatch, Straw.Shade(1.08f));
        for (int sheaf = 0; sheaf < 5; sheaf++)
        {
            using var turn = mesh.At(Vector3.Zero, yaw: sheaf * 72);
            // Opened inside the turn, so the step of 0.38 goes outwards in each sheaf's own
            // direction. A lean of 16 degrees over 1.25 of height brings the top back by about
            // 0.34, nearly to the middle.
            using var lean = mesh.At(new Vector3(0, 0, 0.38f), pitch: -16);
            mesh.Lathe(6, [new(0.2f, -0.1f), new(0.11f, 0.65f), new(0.21f, 1.05f), new(0.05f, 1.25f)]);
        }
    }

    /// <summary>A square of standing corn in the copy's colour.</summary>
    public static void Corn(MeshBuilder mesh)
    {
        // Fewer stalks are made wider to keep the plot looking full: 1300 × 0.012 = 15.6 of width
        // near by, 170 × 0.07 = 11.9 far off.
        var (stalks, width) = mesh.Detail switch { Detail.Near => (1300, 0.012f), Detail.Middle => (620, 0.022f), _ => (170, 0.07f) };
        mesh.Shadowless = true;
        // One upward direction for every stalk, so the thin blades are lit as a field and not each
        // by its own angle.
        mesh.Facing = _ => Vector3.Up;
        mesh.Wind = point => 0.1f * point.Y;
        for (int stalk = 0; stalk < stalks; stalk++)
        {
            var foot = new Vector3(Noise.At(stalk, 1, 7) - 0.5f, 0, Noise.At(stalk, 2, 7) - 0.5f) * PlotSide;
            float tall = 0.65f + 0.3f * Noise.At(stalk, 3, 7);
            using var _ = mesh.At(foot, yaw: stalk * 137, pitch: 12 * Noise.At(stalk, 4, 7));
            mesh.Paint(Surface.Grass, Colour.White.Shade(0.72f + 0.28f * Noise.At(stalk, 5, 7)), tinted: true);
            Vector3 root = new(0, -0.1f, 0), left = new(-width, tall * 0.84f, 0), right = left.WithX(width), tip = new(0, tall, 0.05f);
            // The same four corners are listed both ways round, so the blade has a face on either
            // side.
            mesh.Quad(root, right, tip, left);
            mesh.Quad(root, left, tip, right);
        }

        // Little light gets down between the stalks.
        mesh.Rework(0, corner => corner.Position.Y < 0.1f ? corner with { Colour = corner.Colour.Shade(0.55f) } : corner);
    }

    /// <summary>A square of cabbages on ridges.</summary>
    public static void Cabbages(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        for (int head = 0; head < 24; head++)
        {
            // Six columns by four rows. The whole-number division head / 6 gives the row and is
            // intended: head 13 lands in column 1, row 2.
            var place = new Vector3((head % 6 - 2.5f) * PlotSide / 6, 0.1f, (head / 6 - 1.5f) * PlotSide / 4);
            mesh.Paint(Surface.Leaves, new Colour(0x4E, 0x74, 0x44).Shade(0.8f + 0.35f * Noise.At(head, 2)));
            mesh.Blob(6, place, new Vector3(0.3f, 0.2f, 0.3f) * (0.75f + 0.4f * Noise.At(head, 3)), 0.25f, head);
        }
    }

    public static void Reeds(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        mesh.Wind = point => 0.12f * point.Y;
        for (int reed = 0; reed < (mesh.IsNear ? 46 : 22); reed++)
        {
            var (foot, tall) = (new Vector3(Noise.At(reed, 1) - 0.5f, 0, Noise.At(reed, 2) - 0.5f) * 1.7f, 1 + Noise.At(reed, 3));
            mesh.Paint(Surface.Grass, Colour.White.Shade(0.75f + 0.25f * Noise.At(reed, 4)), tinted: true);
            // The tip is the foot moved 1.3 times as far from the middle, so reeds at the edge
            // lean outwards most.
            mesh.Bar(3, foot, (foot * 1.3f).WithY(tall), mesh.IsNear ? 0.018f : 0.035f, 0.003f);
        }
    }

    /// <summary>Linen on a line.</summary>
    public static void Washing(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Bark, Weathered);
        mesh.BothSides(() => mesh.Bar(5, new(2.2f, -0.2f, 0), new(2.3f, 2.2f, 0), 0.05f, 0.035f));
        mesh.Paint(Surface.Rope, 0x9A8660);
        mesh.Bar(3, new(-2.3f, 2.05f, 0), new(2.3f, 2.05f, 0), 0.012f, 0.012f);
        // Set after the poles and line, which therefore stay still. Sway is nil at the line, 2.05
        // high, and grows downwards to 0.325 at the hem of the longest cloth.
        mesh.Wind = point => 0.25f * (2.05f - point.Y);
        foreach (var (left, width, drop, dye) in (ReadOnlySpan<(float, float, float, Colour)>)
            [(-1.9f, 1.5f, 1.3f, 0xDCD4C0), (-0.2f, 0.7f, 0.9f, 0x8A4A3A), (0.7f, 1.1f, 1.1f, 0xB8BCC0)])
        {
            mesh.Paint(Surface.Cloth, dye);
            // u runs across the cloth and v down it. The ripple is scaled by v, so the top edge
            // stays straight on the line.
            mesh.Sheet(4, 3, new Vector2(width, drop),
                (u, v) => new Vector3(left + u * width, 2.05f - v * drop, 0.06f * v * MathF.Sin(u * 9)), twoSided: true);
        }

        mesh.Wind = null;
    }

    /// <summary>Straw beehives on a bench.</summary>
    public static void Hives(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Weathered);
        mesh.Box(new Vector3(0, 0.5f, 0), new Vector3(2.4f, 0.07f, 0.65f));
        mesh.BothSides(() => mesh.Box(new Vector3(0.95f, -0.1f, 0), new Vector3(0.1f, 0.6f, 0.55f)));
        mesh.Paint(Surface.Rope, Straw);
        for (int hive = -1; hive <= 1; hive++)
        {
            // 0.57 is the top of the bench, 0.5 + 0.07.
            using var _ = mesh.At(new Vector3(hive * 0.75f, 0.57f, 0));
            mesh.Lathe(9, [new(0.28f, 0), new(0.28f, 0.22f), new(0.2f, 0.42f), new(0.04f, 0.53f)]);
        }
    }

    public static void Scarecrow(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Bark, Weathered);
        mesh.Bar(5, Vector3.Zero, new(0, 2, 0), 0.04f, 0.035f);
        mesh.Bar(5, new(-0.85f, 1.6f, 0), new(0.85f, 1.68f, 0), 0.03f, 0.03f);
        mesh.Paint(Surface.Cloth, 0x7A5646);
        // Loft sections give height first, then the two half widths, unlike Lathe points, which
        // give radius first.
        mesh.Loft(7, [new(0.85f, 0.32f, 0.18f), new(1.3f, 0.2f, 0.13f), new(1.72f, 0.26f, 0.1f)]);
        // The sleeves end at 0.65 and the stick at 0.85, so bare wood shows at both hands.
        mesh.Bar(6, new(-0.65f, 1.59f, 0), new(0.65f, 1.65f, 0), 0.09f, 0.09f);
        mesh.Paint(Surface.Thatch, Straw);
        mesh.Blob(7, new Vector3(0, 1.9f, 0), new Vector3(0.14f, 0.17f, 0.14f));
        mesh.Lathe(8, [new(0.36f, 1.97f), new(0.14f, 2.06f), new(0.02f, 2.25f)]);
    }
}
