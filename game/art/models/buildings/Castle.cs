/*
 * Builds curtain wall, towers, gatehouse and keep by adding boxes, quads and turned profiles to
 * the MeshBuilder the caller passes in. The mesh is the state the methods share: its paint and
 * crease stay in force until set again, so the order of steps matters. Shaft is the body under
 * both round towers and the gatehouse pair, and Wall stacks two Courses. Heights count from the
 * ground at y = 0 with feet sunk below it, and a box is placed by the middle of its base.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Buildings;

/// <summary>Pieces of a castle that fit side by side. The enemy stands at +z.</summary>
public static class Castle
{
    public const float WallLength = 12;
    public const float WallHeight = 7.5f;

    private const float HalfThick = 1.2f;

    /// <summary>A stretch of curtain wall with a walk behind the battlements.</summary>
    public static void Wall(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        const float half = WallLength / 2;
        mesh.Paint(Surface.Stone, Masonry.Stone);

        // The foot spreads outwards, against rams and ladders.
        Course(mesh, half, -1.5f, 1.8f, 1.75f, HalfThick);
        // Starts where the foot ends, 1.8 high and HalfThick deep, so the courses meet without a
        // step. Neither has a top face; the trim box at the wall's head covers the opening.
        Course(mesh, half, 1.8f, WallHeight, HalfThick, HalfThick);
        mesh.Paint(Surface.Rock, Masonry.Trim);
        mesh.Box(new Vector3(0, WallHeight - 0.35f, 0), new Vector3(WallLength, 0.35f, HalfThick * 2 + 0.36f), 0.06f);
        mesh.Box(new Vector3(0, 1.7f, HalfThick), new Vector3(WallLength, 0.2f, 0.24f), 0.05f);
        Masonry.Battlement(mesh, new(-half, WallHeight, HalfThick - 0.1f), new(half, WallHeight, HalfThick - 0.1f));
        mesh.Paint(Surface.Planks, Masonry.Oak);
        // The walk is 1.7 deep about z = -0.35, so it runs from the back face at -1.2 to 0.5,
        // short of the battlements at 1.1.
        mesh.Box(new Vector3(0, WallHeight, -0.35f), new Vector3(WallLength, 0.08f, 1.7f));
        Masonry.ProudStones(mesh, -half, half, 2, WallHeight - 0.6f, HalfThick, 5);
        Masonry.ArrowSlit(mesh, new Vector3(-3, 3.6f, HalfThick));
        Masonry.ArrowSlit(mesh, new Vector3(3, 3.6f, HalfThick));
    }

    public static void RoundTower(MeshBuilder mesh)
    {
        Shaft(mesh, 3.6f, 11.5f);
        // Shaft widens by 0.5 at its top, hence 3.6 + 0.5 = 4.1 here. Radius and height must
        // change together with the call above.
        Masonry.RoundBattlement(mesh, 11.5f, 4.1f);
    }

    public static void RoofedTower(MeshBuilder mesh)
    {
        Shaft(mesh, 3.3f, 13.5f);
        mesh.Paint(Surface.Planks, Masonry.Oak);
        mesh.Lathe(16, [new(3.7f, 13.5f), new(3.8f, 13.5f), new(3.8f, 15.3f), new(3.6f, 15.3f)], open: true);
        Masonry.Cone(mesh, 15.3f, 3.8f, 6.5f, Masonry.Slate);
    }

    /// <summary>Two towers with the gate between them, and the owner's arms above it.</summary>
    public static void Gatehouse(MeshBuilder mesh)
    {
        mesh.BothSides(() =>
        {
            using (mesh.At(new Vector3(-4.4f, 0, 0.8f)))
            {
                Shaft(mesh, 2.7f, 11f);
                Masonry.RoundBattlement(mesh, 11f, 3.15f);
            }
        });

        mesh.Paint(Surface.Stone, Masonry.Stone);
        // Each pier spans 1.6 to 3.1 from the middle and ends at 4.8, where the block above
        // begins. The arch must match this opening: half width 1.6, crown at 3.2 + 1.6 = 4.8.
        mesh.BothSides(() => mesh.Box(new Vector3(-2.35f, -1.5f, 0), new Vector3(1.5f, 6.3f, 4)));
        mesh.Box(new Vector3(0, 4.8f, 0), new Vector3(6.2f, 4.7f, 4));
        Masonry.Battlement(mesh, new(-3.1f, 9.5f, 1.7f), new(3.1f, 9.5f, 1.7f));
        Arch(mesh, 1.6f, 3.2f, 2.05f);
        Portcullis(mesh, 1.2f);

        // Doors stand open inwards, and the passage is dark.
        mesh.Paint(Surface.Plain, 0x1A1613);
        mesh.Quad(new(1.6f, -0.5f, -0.4f), new(-1.6f, -0.5f, -0.4f), new(-1.6f, 4.8f, -0.4f), new(1.6f, 4.8f, -0.4f));
        // The arms hang at z = 2.06, just off the stone face at 2, so the surfaces don't share a
        // plane. Their foot at 5.5 clears the arch ring, which tops out at 5.35.
        mesh.Paint(Surface.Arms, Colour.White);
        mesh.Quad(
            new(0.85f, 5.5f, 2.06f), new(-0.85f, 5.5f, 2.06f), new(-0.85f, 8.1f, 2.06f), new(0.85f, 8.1f, 2.06f),
            new(0, 0), new(1, 0), new(1, 1), new(0, 1));
    }

    /// <summary>The lord's tower: square, high, with turrets at its corners.</summary>
    public static void Keep(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Stone, Masonry.Stone.Mix(0xC8B090, 0.3f));
        mesh.Box(new Vector3(0, -2, 0), new Vector3(12, 4, 12), 0.3f);
        mesh.Box(new Vector3(0, 1, 0), new Vector3(11, 16, 11), 0.12f);
        mesh.Paint(Surface.Rock, Masonry.Trim);
        mesh.Box(new Vector3(0, 9, 0), new Vector3(11.3f, 0.3f, 11.3f), 0.06f);
        mesh.Box(new Vector3(0, 16.6f, 0), new Vector3(11.7f, 0.5f, 11.7f), 0.1f);
        // Everything inside is written for the +z face at 5.5, half the body's width. Each quarter
        // turn also adds one corner turret, so four turns fill the four corners.
        for (int side = 0; side < 4; side++)
        {
            using (mesh.At(Vector3.Zero, yaw: side * 90))
            {
                Masonry.Battlement(mesh, new(-5.6f, 17, 5.5f), new(5.6f, 17, 5.5f));
                Masonry.ProudStones(mesh, -5.4f, 5.4f, 2, 16, 5.5f, side + 7);
                Window(mesh, new Vector3(-2.4f, 11, 5.5f));
                Window(mesh, new Vector3(2.4f, 11, 5.5f));
                Masonry.ArrowSlit(mesh, new Vector3(0, 5, 5.5f));
                using (mesh.At(new Vector3(5.4f, 13, 5.4f)))
                {
                    // Window leaves its dark paint on the mesh, so the turret has to set stone
                    // again.
                    mesh.Paint(Surface.Stone, Masonry.Stone);
                    mesh.Lathe(12, [new(0.2f, -1.8f), new(1.4f, 0), new(1.4f, 6.5f)]);
                    Masonry.Cone(mesh, 6.5f, 1.45f, 3.2f, Masonry.Slate);
                }
            }
        }

        mesh.Paint(Surface.Tiles, Masonry.Slate);
        Roofs.Hip(mesh, 17.2f, 4.6f, 4.6f, 4.5f);
    }

    /// <summary>
    /// The front face leans from z = below at the low edge to z = above at the high one, while the
    /// back stays upright. Seen from outside, the quads list their corners the same way round; a
    /// new face must keep that order.
    /// </summary>
    private static void Course(MeshBuilder mesh, float half, float low, float high, float below, float above)
    {
        mesh.Quad(new(half, low, below), new(-half, low, below), new(-half, high, above), new(half, high, above));
        mesh.Quad(
            new(-half, low, -HalfThick), new(half, low, -HalfThick),
            new(half, high, -HalfThick), new(-half, high, -HalfThick));
        mesh.BothSides(() => mesh.Quad(
            new(-half, low, below), new(-half, low, -HalfThick), new(-half, high, -HalfThick), new(-half, high, above)));
    }

    /// <summary>A round tower's body: spreading foot, bands, and a collar of corbels.</summary>
    private static void Shaft(MeshBuilder mesh, float radius, float height)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Stone, Masonry.Stone);
        // Points are radius, then height. The upright part runs from 2.4 to height - 1.1, so
        // height must exceed 3.5 for the profile to keep climbing.
        mesh.Lathe(24,
        [
            new(radius + 0.8f, -2), new(radius + 0.55f, 0), new(radius, 2.4f), new(radius, height - 1.1f),
            new(radius + 0.5f, height - 0.3f), new(radius + 0.5f, height),
        ]);
        mesh.Paint(Surface.Rock, Masonry.Trim);
        foreach (float y in (ReadOnlySpan<float>)[2.4f, height * 0.62f])
        {
            float proud = radius + 0.12f;
            mesh.Lathe(
                24, [new(radius, y), new(proud, y + 0.05f), new(proud, y + 0.22f), new(radius, y + 0.27f)], open: true);
        }

        for (int i = 0; i < 6; i++)
        {
            using (mesh.At(Vector3.Zero, yaw: i * 60))
            {
                // Slits alternate between 4 and 0.7 of the height, which is 8.05 on an 11.5 tower.
                Masonry.ArrowSlit(mesh, new Vector3(0, i % 2 == 0 ? 4 : height * 0.7f, radius - 0.02f));
            }
        }
    }

    /// <summary>A ring of wedge stones around a round-headed opening.</summary>
    private static void Arch(MeshBuilder mesh, float half, float spring, float z)
    {
        const int stones = 9;
        mesh.Paint(Surface.Rock, Masonry.Trim);
        mesh.Crease = 20;
        for (int i = 0; i < stones; i++)
        {
            // Each stone fills 0.04 to 0.96 of its 20 degree share, leaving joints of 1.6 degrees.
            // The odd count puts a keystone, i = 4, at the crown.
            var (from, to) = (MathF.PI * (i + 0.04f) / stones, MathF.PI * (i + 0.96f) / stones);
            var (inner, outer) = (half, half + 0.55f);
            ReadOnlySpan<Vector2> wedge =
            [
                new(MathF.Cos(from) * inner, spring + MathF.Sin(from) * inner),
                new(MathF.Cos(from) * outer, spring + MathF.Sin(from) * outer),
                new(MathF.Cos(to) * outer, spring + MathF.Sin(to) * outer),
                new(MathF.Cos(to) * inner, spring + MathF.Sin(to) * inner),
            ];
            using (mesh.At(new Vector3(0, 0, z)))
            {
                mesh.Plate(wedge, i % 2 == 0 ? 0.34f : 0.26f);
            }
        }

        mesh.Crease = 42;
        for (int i = 0; i < 6; i++)
        {
            float x = half + 0.27f;
            // Blocks 0.52 high at steps of 0.55 leave thin joints. Six of them end at 3.17, just
            // under the spring at 3.2, so another spring height needs another count.
            mesh.BothSides(() => mesh.Box(
                new Vector3(-x, i * 0.55f - 0.1f, z), new Vector3(i % 2 == 0 ? 0.6f : 0.48f, 0.52f, 0.3f), 0.04f));
        }
    }

    private static void Portcullis(MeshBuilder mesh, float z)
    {
        mesh.Paint(Surface.Wood, 0x5A4634);
        // Eight uprights, from -1.4 to 1.4. The limit of 1.5 lies between steps, so rounding can't
        // drop the last one.
        for (float x = -1.4f; x < 1.5f; x += 0.4f)
        {
            mesh.Box(new Vector3(x, 2.0f, z), new Vector3(0.13f, 2.9f, 0.13f));
            mesh.Bar(4, new(x, 2.0f, z), new(x, 1.7f, z), 0.07f, 0.01f);
        }

        for (float y = 2.2f; y < 4.6f; y += 0.55f)
        {
            mesh.Box(new Vector3(0, y, z + 0.08f), new Vector3(3.1f, 0.13f, 0.1f));
        }
    }

    private static void Window(MeshBuilder mesh, Vector3 foot)
    {
        mesh.Paint(Surface.Rock, Masonry.Trim);
        mesh.Box(foot + new Vector3(0, -0.25f, 0), new Vector3(1.5f, 0.25f, 0.4f), 0.04f);
        // BothSides mirrors about x = 0 of the current frame, not about the window. The call at
        // -2.4 makes the jambs at -3 and 3, and the call at 2.4 those at 1.8 and -1.8, so windows
        // must come in mirrored pairs.
        mesh.BothSides(() => mesh.Box(new Vector3(foot.X - 0.6f, foot.Y, foot.Z), new Vector3(0.25f, 1.9f, 0.24f), 0.04f));
        mesh.Box(foot + new Vector3(0, 1.9f, 0), new Vector3(1.5f, 0.3f, 0.3f), 0.04f);
        mesh.Paint(Surface.Plain, 0x2A2420);
        mesh.Box(foot, new Vector3(1, 1.9f, 0.08f));
    }
}
