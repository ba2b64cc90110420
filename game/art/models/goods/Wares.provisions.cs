/*
 * Shapes the food, crops and trophies that Kinds names. A builder that serves several names takes
 * its colours, counts or sizes from that table, and solids come from Pole, Block and Lump, which
 * paint as they build. Where a loop turns its pieces one by one, it opens a frame in each pass and
 * disposes it before the next, so the turns don't add up. Variation between pieces is computed
 * from their index or place, with no state kept in the class.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Goods;

// What is eaten and what is hunted. A shop shows these side by side, so each has a shape of its own.
internal static partial class Wares
{
    private static readonly Colour Bone = 0xE8E0CC;
    private static readonly Colour Stalk = 0x5C8C38;

    private static void Bread(MeshBuilder mesh)
    {
        Lump(mesh, Surface.Leather, 0xB87C3C, new(0, 0.07f, 0), new(0.2f, 0.08f, 0.11f));
        Lump(mesh, Surface.Leather, 0x986030, new(0.1f, 0.07f, -0.2f), new(0.13f, 0.09f, 0.13f));
        for (int cut = -1; cut <= 1; cut++)
        {
            // The outer cuts sit 0.007 lower to follow the curve of the loaf. Their tops come to
            // about 0.146 where the crust is at 0.144, so they barely break the surface.
            Lump(mesh, Surface.Plain, 0xE8CC94, new(cut * 0.075f, 0.125f - cut * cut * 0.007f, 0), new(0.014f, 0.028f, 0.065f));
        }
    }

    private static void FlatBread(MeshBuilder mesh)
    {
        for (int cake = 0; cake < 4; cake++)
        {
            var middle = new Vector3(MathF.Sin(cake * 2.4f) * 0.04f, 0.03f + cake * 0.045f, 0);
            // The cakes are 0.06 thick but rise by 0.045, so they press into each other. The
            // literal is cast because Shade belongs to Colour and can't be called on a number.
            Lump(mesh, Surface.Leather, ((Colour)0xD0A040).Shade(0.8f + cake * 0.07f), middle, new(0.18f, 0.03f, 0.18f), 0.04f);
        }
    }

    private static void Cob(MeshBuilder mesh)
    {
        Lump(mesh, Surface.Leather, 0x6A4628, new(0, 0.09f, 0), new(0.18f, 0.12f, 0.18f), 0.03f);
        // Two thin lumps cross at right angles, and their tops at 0.218 clear the crust at 0.21,
        // so a pale cross shows.
        Lump(mesh, Surface.Plain, 0xC8AC80, new(0, 0.13f, 0), new(0.016f, 0.088f, 0.155f));
        Lump(mesh, Surface.Plain, 0xC8AC80, new(0, 0.13f, 0), new(0.155f, 0.088f, 0.016f));
    }

    private static void Cheese(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Plaster, 0xDCA838, Vector3.Zero, new(0, 0.11f, 0), 0.2f);
        // Changes the colour alone and keeps the plaster surface that Pole has set.
        mesh.Colour = 0xF0D470;
        // The pitch lays the wedge flat. Its middle is half of its 0.09 thickness above the wheel,
        // whose top is at 0.11, so it rests there.
        using var _ = mesh.At(new Vector3(0, 0.155f, 0), pitch: 90);
        mesh.Plate([new(-0.12f, 0.02f), new(0.12f, -0.08f), new(0.14f, 0.02f), new(0.11f, 0.1f)], 0.09f);
    }

    private static void Joint(MeshBuilder mesh, Colour colour)
    {
        Lump(mesh, Surface.Coat, colour, new(0, 0.11f, 0), new(0.17f, 0.11f, 0.12f));
        // Added without painting, so it takes the colour of the lump. It narrows to 0.03 at x
        // 0.26, and the bone starts at 0.24, inside the meat.
        mesh.Bar(10, new(0.08f, 0.12f, 0), new(0.26f, 0.17f, 0), 0.09f, 0.03f);
        Knuckle(mesh, new(0.24f, 0.165f, 0), new(0.35f, 0.2f, 0), 0.018f);
    }

    private static void Knuckle(MeshBuilder mesh, Vector3 from, Vector3 to, float thick)
    {
        Pole(mesh, Surface.Plain, Bone, from, to, thick);
        // The knob takes its size from the bone's thickness and its paint from Pole, so it must
        // come right after it.
        mesh.Blob(8, to, new Vector3(1.5f, 2, 1.7f) * thick);
    }

    /// <summary>A side of meat in its layers, the rind on top.</summary>
    private static void Flitch(MeshBuilder mesh, Colour lean, Colour rind)
    {
        ReadOnlySpan<Colour> layers = [lean, 0xDCC8B0, lean, 0xDCC8B0, rind];
        for (int layer = 0; layer < layers.Length; layer++)
        {
            // Layers rise by 0.03 but are 0.034 tall, so no gap opens between them. Each is 0.008
            // shorter than the one below, which steps the ends.
            Block(mesh, Surface.Coat, layers[layer], new(0, layer * 0.03f, 0), new(0.36f - layer * 0.008f, 0.034f, 0.22f));
        }
    }

    private static void Strips(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Wood, Oak, new(-0.24f, 0.4f, 0), new(0.24f, 0.4f, 0), 0.012f);
        for (int strip = -2; strip <= 2; strip++)
        {
            // Half the length of a strip, varied by its index: about 0.177 for strip 1 and 0.123
            // for strip -1. Taking it from 0.42 below puts all the tops at one height, just over
            // the rail, whatever the length.
            float half = 0.15f + 0.03f * MathF.Sin(strip * 2);
            Lump(mesh, Surface.Leather, 0x6E2E24, new(strip * 0.085f, 0.42f - half, 0), new(0.036f, half, 0.016f), 0.12f);
        }
    }

    private static void Roast(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Wood, Oak, Vector3.Zero, new(0, 0.02f, 0), 0.24f);
        Lump(mesh, Surface.Coat, 0xB06C30, new(0, 0.11f, 0), new(0.17f, 0.11f, 0.12f));
        mesh.BothEnds(() =>
        {
            Lump(mesh, Surface.Coat, 0x9A5828, new(0.06f, 0.13f, 0.11f), new(0.09f, 0.06f, 0.045f));
            Knuckle(mesh, new(0.12f, 0.15f, 0.11f), new(0.21f, 0.23f, 0.09f), 0.011f);
        });
    }

    /// <param name="curl">In radians from end to end: a ring, a horseshoe or nearly straight.</param>
    private static void Sausages(MeshBuilder mesh, Colour colour, float curl, int count)
    {
        const float Thick = 0.036f;
        const int Joints = 12;
        // Chosen so that radius times curl, the length of the sausage, is 0.3 plus 0.08 for each
        // radian. A curl of 1.2 gives a length of 0.396 and a radius of 0.33. Curl is a divisor
        // and must not be zero, so a nearly straight one needs a small value.
        float radius = (0.3f + 0.08f * curl) / curl;
        mesh.Crease = 70;
        mesh.Paint(Surface.Coat, colour);
        for (int sausage = 0; sausage < count; sausage++)
        {
            using var _ = mesh.At(new Vector3(0, 0.05f + sausage * 0.075f, sausage * -0.02f));
            mesh.Loft(8, [.. Enumerable.Range(0, Joints + 1).Select(i =>
            {
                // The angle runs from minus half the curl to plus half, so the middle lies at the
                // frame's origin and both ends bend upwards.
                var (sin, cos) = MathF.SinCos(curl * ((float)i / Joints - 0.5f));
                // True for the first and last ring alone, which draws the ends in to 0.012.
                float thick = i % Joints == 0 ? 0.012f : Thick;
                return new Ring(new Vector3(sin, 1 - cos, 0) * radius, thick, thick);
            })]);
        }
    }

    private static void Fishes(MeshBuilder mesh, Colour colour, int count, float roll)
    {
        // Turns the whole catch about one point at a height of 0.3. At 90 degrees the fish stand
        // on end, side by side.
        using var turned = mesh.At(new Vector3(0, 0.3f, 0), roll: roll);
        for (int fish = 0; fish < count; fish++)
        {
            using var _ = mesh.At(new Vector3(fish % 2 * 0.05f, (fish - count / 2f) * 0.11f, -fish * 0.04f));
            Lump(mesh, Surface.Scales, colour, Vector3.Zero, new(0.22f, 0.065f, 0.03f));
            mesh.Plate([new(0.19f, 0), new(0.31f, -0.07f), new(0.28f, 0), new(0.31f, 0.07f)], 0.008f);
            // A single lump serves for both eyes. It goes right through the head and stands out
            // about 0.004 on either side.
            Lump(mesh, Surface.Plain, 0x16110E, new(-0.16f, 0.012f, 0), new(0.01f, 0.01f, 0.024f));
        }
    }

    private static void Basket(MeshBuilder mesh, Colour fruit, float size = 0.048f)
    {
        mesh.Paint(Surface.Rope, 0xB08C50);
        mesh.Lathe(16, [new(0.14f, 0), new(0.21f, 0.16f), new(0.225f, 0.18f), new(0.19f, 0.17f)]);
        // The count falls with the square of the size, so small fruit fill the basket as well as
        // large: 44 at 0.03, 17 at 0.048 and 5 at 0.085. The width shrinks as the fruit grows, to
        // hold it within the rim.
        foreach (var place in Mound((int)(0.04f / (size * size)), 0.19f - size * 0.7f, 0.08f))
        {
            // The shade hangs on where the fruit lies. The factor of 999 turns small differences
            // in x into different whole numbers, which would otherwise all be cut to zero.
            mesh.Paint(Surface.Coat, fruit.Shade(0.85f + 0.3f * Noise.At((int)(place.X * 999), 1)));
            mesh.Blob(8, place + Vector3.UnitY * 0.19f, new Vector3(size));
        }
    }

    private static void Tomatoes(MeshBuilder mesh)
    {
        foreach (var place in Mound(5, 0.15f, 0.09f))
        {
            Lump(mesh, Surface.Coat, 0xC03420, place + Vector3.UnitY * 0.05f, new(0.07f, 0.058f, 0.07f));
            Lump(mesh, Surface.Plain, Stalk, place + Vector3.UnitY * 0.105f, new(0.028f, 0.012f, 0.028f), 0.3f);
        }
    }

    private static void Gourds(MeshBuilder mesh, Surface surface, Colour skin, float thick, int count)
    {
        for (int gourd = 0; gourd < count; gourd++)
        {
            // The first gourd is centred one radius up, so it lies on the ground. The next are 1.5
            // radii higher rather than two, and settle into those below.
            using var _ = mesh.At(new Vector3(0, thick * (1 + gourd * 1.5f), gourd * -0.04f), roll: 10 + gourd * 9);
            Lump(mesh, surface, skin.Shade(0.85f + 0.12f * gourd), Vector3.Zero, new(0.2f, thick, thick));
            Pole(mesh, Surface.Plain, Stalk, new(0.19f, 0, 0), new(0.24f, 0.01f, 0), thick * 0.25f);
        }
    }

    private static void Pumpkin(MeshBuilder mesh)
    {
        for (int rib = 0; rib < 10; rib++)
        {
            using var _ = mesh.At(Vector3.Zero, yaw: rib * 36);
            // The ribs reach 0.11 inwards from a centre at 0.1, so they meet past the axis and
            // leave no hollow. Ten turns of 36 degrees close the circle.
            Lump(mesh, Surface.Coat, 0xC86C1C, new(0, 0.14f, 0.1f), new(0.075f, 0.14f, 0.11f));
        }

        mesh.Paint(Surface.Bark, 0x5C6430);
        mesh.Cord(6, 0.028f, 0.014f, new(0, 0.22f, 0), new(0.005f, 0.31f, 0), new(0.04f, 0.35f, 0));
    }

    private static void Carrots(MeshBuilder mesh)
    {
        for (int carrot = -2; carrot <= 2; carrot++)
        {
            // Lifts the odd carrots by 0.03 so that neighbours cross. The bit test gives 1 for -1
            // too, where a remainder would give -1 and push that carrot down.
            using var _ = mesh.At(new Vector3(0, 0.03f + (carrot & 1) * 0.03f, 0), yaw: carrot * 12, roll: 15);
            mesh.Paint(Surface.Rope, 0xDC7420);
            mesh.Bar(7, new(-0.3f, 0, 0), new(-0.04f, 0, carrot * 0.012f), 0.004f, 0.028f);
            mesh.Paint(Surface.Leaves, Stalk);
            mesh.Bar(4, new(-0.04f, 0, 0), new(0.14f, 0.03f, 0), 0.008f, 0.03f);
        }
    }

    /// <summary>An open sack with a few ears stuck in it, by which one grain is told from another.</summary>
    private static void Corn(MeshBuilder mesh, Colour grain, Vector2 ear)
    {
        Sack(mesh, grain);
        for (int stalk = -1; stalk <= 1; stalk++)
        {
            using var _ = mesh.At(new Vector3(stalk * 0.03f, 0.45f, 0), roll: stalk * -24);
            Pole(mesh, Surface.Plain, 0xB8A060, Vector3.Zero, new(0, 0.2f, 0), 0.007f);
            // Ear holds a half-width and a half-length. Adding ear.Y to the height starts the ear
            // at 0.14 on the stalk however long it is: barley, at 0.12, runs from 0.14 to 0.38.
            Lump(mesh, Surface.Scales, grain, new(0, 0.14f + ear.Y, 0), new(ear.X, ear.Y, ear.X));
        }
    }

    private static void Hay(MeshBuilder mesh)
    {
        Lump(mesh, Surface.Thatch, 0x9CA050, new(0, 0.2f, 0), new(0.38f, 0.24f, 0.26f), 0.1f);
        mesh.BothSides(() => Lump(mesh, Surface.Rope, 0x6A4C30, new(0.14f, 0.2f, 0), new(0.025f, 0.25f, 0.27f)));
    }

    private static void Sheaf(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Thatch, 0xD0B058);
        mesh.Lathe(14, [new(0.26f, 0), new(0.13f, 0.36f), new(0.24f, 0.66f), new(0.02f, 0.74f)]);
        // The band's radius of 0.15 is just over the 0.14 that the straw measures at both its
        // edges, so it wraps the waist closely.
        Pole(mesh, Surface.Rope, 0x7A5A38, new(0, 0.33f, 0), new(0, 0.39f, 0), 0.15f);
    }

    private static void Antlers(MeshBuilder mesh)
    {
        mesh.Crease = 70;
        Lump(mesh, Surface.Plain, Bone, new(0, 0.04f, 0), new(0.06f, 0.05f, 0.04f));
        mesh.Paint(Surface.Coat, 0xB09468);
        mesh.BothSides(() =>
        {
            Vector3[] beam = [new(0.03f, 0.06f, 0), new(0.14f, 0.15f, 0), new(0.23f, 0.28f, 0), new(0.25f, 0.42f, 0), new(0.2f, 0.55f, 0)];
            mesh.Cord(6, 0.024f, 0.007f, beam);
            // Leaves out the root and the tip, so the three inner points of the beam carry a tine.
            foreach (var fork in beam[1..^1])
            {
                mesh.Cord(5, 0.014f, 0.004f, fork, fork + new Vector3(-0.06f, 0.05f, 0.03f), fork + new Vector3(-0.09f, 0.13f, 0.04f));
            }
        });
    }

    private static void Fangs(MeshBuilder mesh)
    {
        mesh.Crease = 70;
        mesh.Paint(Surface.Coat, Bone);
        mesh.BothSides(() =>
            mesh.Cord(8, 0.035f, 0.003f, new(0.04f, 0, 0), new(0.11f, 0.06f, 0), new(0.15f, 0.15f, 0), new(0.12f, 0.27f, 0)));
    }
}
