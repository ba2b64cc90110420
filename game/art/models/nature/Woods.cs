/*
 * Builds the large trees, shrubs and rocks. Most trees are a Habit given to Broadleaf or Bare:
 * both call Branches, which builds the trunk, grows limbs by recursion and returns the ends of the
 * last forks, and Broadleaf then hangs a ball of leaves from Foliage on each end. Cypress, Spruce
 * and Palm have shapes of their own, and the rocks are balls cut flat by Cleft. Chance comes from
 * the seed, so the same seed gives the same tree at any detail, with only fewer parts drawn.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Nature;

/// <summary>Grown trees of 9 to 17 metres, to stand and fight under. Their leaves are pale: the tint gives the season.</summary>
public static class Woods
{
    private static readonly Colour Pale = 0xE6E6E6;

    public static void Oak(MeshBuilder mesh) => Broadleaf(mesh, new Habit(0x6A5844, 0.5f, 3.4f, 4.6f, 44, 1), clump: 1.75f);

    public static void OldOak(MeshBuilder mesh) => Broadleaf(mesh, new Habit(0x625240, 0.68f, 2.8f, 5.4f, 52, 7), clump: 1.95f);

    public static void Beech(MeshBuilder mesh) => Broadleaf(mesh, new Habit(0x8A8478, 0.4f, 4.6f, 5.2f, 27, 3), clump: 1.7f);

    public static void Birch(MeshBuilder mesh) => Broadleaf(mesh, new Habit(0xC4C0B4, 0.2f, 4.4f, 3.7f, 21, 4), clump: 1.1f);

    /// <summary>The flat crown of dry country.</summary>
    public static void Acacia(MeshBuilder mesh) => Broadleaf(mesh, new Habit(0x6E5A46, 0.26f, 2, 3.6f, 48, 5), clump: 1.6f, flatness: 0.3f);

    public static void Olive(MeshBuilder mesh) => Broadleaf(mesh, new Habit(0x84786A, 0.36f, 1.3f, 2.2f, 48, 11), clump: 1);

    /// <summary>A long red trunk with its needles high up.</summary>
    public static void Pine(MeshBuilder mesh) =>
        Broadleaf(mesh, new Habit(0x7E5C46, 0.33f, 8.5f, 3.1f, 52, 6), clump: 1.45f, flatness: 0.45f);

    public static void BareOak(MeshBuilder mesh) => Bare(mesh, new Habit(0x5E5044, 0.48f, 3.2f, 3.8f, 42, 1));

    public static void BareBirch(MeshBuilder mesh) => Bare(mesh, new Habit(0xCFC8BA, 0.2f, 4.2f, 3.2f, 23, 4));

    /// <summary>A leafless shrub, for winter and for the desert.</summary>
    public static void Thorn(MeshBuilder mesh) => Bare(mesh, new Habit(0x7A6650, 0.04f, 0.1f, 0.6f, 48, 9));

    public static void Shrub(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        Foliage.Clump(mesh, new(0, 0.55f, 0), new(0.8f, 0.7f, 0.75f), Pale, 220, 0.1f, 21);
        Foliage.Clump(mesh, new(0.7f, 0.36f, 0.25f), new(0.55f, 0.46f, 0.5f), Pale, 120, 0.1f, 22);
        Foliage.Clump(mesh, new(-0.5f, 0.34f, -0.45f), new(0.55f, 0.44f, 0.55f), Pale.Shade(0.92f), 120, 0.1f, 23);
    }

    /// <summary>A few crowns with nothing below them, for woods on far hills.</summary>
    public static void Copse(MeshBuilder mesh)
    {
        for (int i = 0; i < 4; i++)
        {
            // Chance gives up to half a unit either way, so the centres lie within 5.5 of the
            // middle and between 2.5 and 5.5 high.
            Foliage.Clump(mesh, Chance(i, 50) * new Vector3(11, 3, 11) + Vector3.Up * 4, new(4, 3.8f, 4), Pale, 90, 0.7f, 50 + i);
        }
    }

    public static void Cypress(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Bark, 0x5C4636);
        mesh.Bar(7, new(0, -0.5f, 0), new(0, 2, 0), 0.26f, 0.18f);
        for (int i = 0; i < 4; i++)
        {
            // The widths are 1.25, 1.18, 0.97 and 0.62, so the tree narrows slowly at first and
            // then quickly. Each clump reaches 2.4 up and down but stands only 2.2 above the last,
            // which joins them into one column.
            float width = 1.25f - 0.07f * i * i;
            Foliage.Clump(mesh, new(0.1f * (i % 2), 3.2f + 2.2f * i, 0), new(width, 2.4f, width), Pale, 240, 0.2f, 30 + i);
        }
    }

    /// <summary>Whorls of drooping boughs, each a ridge with a ragged edge.</summary>
    public static void Spruce(MeshBuilder mesh)
    {
        const float height = 15;
        mesh.Grounded = true;
        mesh.Paint(Surface.Bark, 0x5C4636);
        mesh.Bar(7, new(0, -0.5f, 0), new(0, height * 0.9f, 0), 0.33f, 0.04f);
        // Set after the trunk is built, so that it belongs to the boughs and not to the wood.
        mesh.Wind = p => Math.Clamp(p.Y * 0.025f, 0, 0.4f);
        mesh.Facing = p => p.Flat.Normalized + Vector3.Up * 0.85f;
        mesh.Paint(Surface.Leaves, Pale.Shade(0.72f), tinted: true);
        // A darker cone inside the boughs, which fills the gaps between them.
        mesh.Lathe(9, [new(0.3f, 2.9f), new(1.9f, 2.7f), new(1, 8.5f), new(0.02f, height + 0.5f)], open: true);
        var (whorls, boughs) = mesh.Detail switch { Detail.Near => (17, 11), Detail.Middle => (10, 8), _ => (6, 5) };
        for (int i = 0; i < whorls * boughs; i++)
        {
            // Whole-number division gives the whorl, and the noise lifts each bough by up to 0.6
            // of a step so that the whorls don't look like shelves. The share stays below 1: at
            // most 16.6 / 17 near by.
            float share = (i / boughs + 0.6f * Noise.At(i, 1, 40)) / whorls;
            float length = (3.3f * (1 - share) + 0.35f) * float.Lerp(0.82f, 1.12f, Noise.At(i, 2, 40));
            using (mesh.At(new Vector3(0, float.Lerp(3.4f, height, share), 0), yaw: i * 137.5f))
            {
                // Half the width is 3.1 / boughs of the length, so the boughs of a whorl add up to
                // 6.2 lengths, about a full circle, whether there are 11 of them or 5.
                Bough(mesh, length, length * 3.1f / boughs, Pale.Shade(float.Lerp(0.84f, 1.08f, Noise.At(i, 3, 40))));
            }
        }
    }

    public static void Palm(MeshBuilder mesh)
    {
        var top = new Vector3(1.3f, 9.5f, 0.3f);
        mesh.Grounded = true;
        mesh.Paint(Surface.Bark, 0x8C7254);
        // Share runs from 0 to 1 over 19 rings, and the last lies exactly at top: 1 * 10 - 0.5 is
        // 9.5. Change top's height and this formula together, or the crown leaves the trunk. Every
        // second ring is thicker by 0.035, which gives the ridges of the bark.
        mesh.Loft(8, [.. Enumerable.Range(0, 19).Select(i =>
        {
            var (share, thick) = (i / 18f, 0.3f - 0.005f * i + i % 2 * 0.035f);
            return new Ring(new Vector3(top.X * share * share, share * 10 - 0.5f, top.Z * share), thick, thick);
        })]);
        // Measured from the top of the trunk, so that a frond is still at its root and moves most
        // at its end.
        mesh.Wind = p => Math.Clamp((p - top).Length() * 0.3f, 0, 1);
        mesh.Facing = p => (p - top).Normalized + Vector3.Up;
        for (int i = 0; i < 22; i++)
        {
            using (mesh.At(top, yaw: i * 137.5f))
            {
                mesh.Paint(Surface.Leaves, Pale.Shade(1.05f - i * 0.014f), tinted: true);
                // The rise falls from 1.25 for the first frond to about -0.12 for the last: the
                // young ones stand up, and the old ones, also darker, hang down.
                Frond(mesh, rise: 1.25f - i * 0.065f);
            }
        }
    }

    /// <summary>A rock of some three metres. The tint is its colour.</summary>
    public static void Crag(MeshBuilder mesh) => Rocks(mesh, 5, new(1.5f, 1.7f, 1.2f), 3);

    public static void Boulder(MeshBuilder mesh) => Rocks(mesh, 3, new(0.8f, 0.6f, 0.65f), 17);

    /// <summary>Stones that one steps over.</summary>
    public static void Stones(MeshBuilder mesh) => Rocks(mesh, 7, new(0.3f, 0.16f, 0.24f), 29, spread: 4);

    private static void Rocks(MeshBuilder mesh, int count, Vector3 size, int seed, float spread = 1)
    {
        (mesh.Grounded, mesh.Crease) = (true, 28);
        for (int i = 0; i < count; i++)
        {
            // The first stone is the full size given and lies in the middle; the rest are 0.3 to
            // 0.65 of it.
            float share = i == 0 ? 1 : float.Lerp(0.3f, 0.65f, Noise.At(i, 1, seed));
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            int first = mesh.CornerCount;
            // The centre lies at only 0.35 of the stone's half height, so most of its lower half
            // is in the ground. The smaller a side stone, the farther out it lies: a share of 0.3
            // gives a whole spread, 0.65 gives 0.65 of one.
            var centre = new Vector3(0, size.Y * share * 0.35f, 0)
                + (i == 0 ? Vector3.Zero : new Vector3(sin, 0, cos) * size * spread * (1.3f - share));
            mesh.Paint(Surface.Rock, Pale.Shade(float.Lerp(0.88f, 1.05f, Noise.At(i, 2, seed))), tinted: true);
            mesh.Blob(16, centre, size * share, 0.03f, seed + i);
            // Each corner is brought to the scale of a unit ball, cut there and put back, because
            // the depths in Cleft are meant for radius 1.
            mesh.Rework(first, corner =>
                corner with { Position = centre + Cleft((corner.Position - centre) / (size * share), seed + i) * size * share });
        }
    }

    /// <summary>Cuts flat faces off a ball, as frost splits a stone.</summary>
    private static Vector3 Cleft(Vector3 point, int seed)
    {
        for (int cut = 0; cut < 14; cut++)
        {
            var normal = Chance(cut, seed).Normalized;
            // A point beyond the cutting plane is moved straight back onto it, and one behind it
            // stays. With the plane at 0.7, a point at 1 along the normal moves back by 0.3.
            point -= normal * MathF.Max(Vector3.Dot(point, normal) - float.Lerp(0.6f, 0.85f, Noise.At(cut, 9, seed)), 0);
        }

        // Makes up for the size that the cuts took off.
        return point * 1.2f;
    }

    private static void Bough(MeshBuilder mesh, float length, float halfWidth, Colour colour)
    {
        Vector3 root = Vector3.Zero, knee = new(0, -0.16f * length, 0.55f * length), tip = new(0, -0.42f * length, length);
        // The points below describe the -x half only; BothSides builds the other half from the
        // same code.
        mesh.BothSides(() =>
        {
            var edge = new Vector3(-halfWidth, -0.48f * length, 0.62f * length);
            var notch = new Vector3(-halfWidth * 0.4f, -0.36f * length, 0.68f * length);
            mesh.Colour = colour;
            mesh.Triangle(root, tip, edge);
            // From near by, two small flaps break up the straight edge; farther off the plain
            // triangle is enough.
            if (mesh.IsNear)
            {
                mesh.Colour = colour.Shade(1.08f);
                mesh.Triangle(knee, tip + new Vector3(-halfWidth * 0.65f, -0.05f, -0.08f * length), notch);
                mesh.Triangle(root, knee, edge + new Vector3(-0.15f * halfWidth, 0.05f * length, -0.2f * length));
            }

            mesh.Colour = colour.Shade(0.62f);
            // The same triangle in the opposite order and darker: this is the underside.
            mesh.Triangle(root, edge, tip);
        });
    }

    private static void Frond(MeshBuilder mesh, float rise)
    {
        int leaflets = mesh.Detail switch { Detail.Near => 14, Detail.Middle => 7, _ => 3 };
        // The line of the midrib. It starts at 0, so the frond stays fixed to the trunk. At rise
        // 1.25 the end is 1.65 up and 2.56 out; at rise 0 it is 2.1 down and 3.9 out, as an
        // upright frond must reach less far to keep about its length.
        Vector3 Rib(float share) => new(0, rise * 3 * share - 2.1f * share * share, 3.9f * share * (1 - 0.22f * rise * rise));
        mesh.BothSides(() =>
        {
            for (int i = 0; i < leaflets; i++)
            {
                var (from, to) = ((float)i / leaflets, (i + 1f) / leaflets);
                float width = 0.75f * MathF.Sin(0.4f + 2.5f * from);
                // The tip lies to the side of the rib, lower and a little farther on, so the
                // leaflets hang and point outwards.
                var tip = Rib(to) + new Vector3(-width, -width * 0.55f, 0.15f);
                // Built in both orders, as a frond is seen from above and from below.
                mesh.Triangle(Rib(from), Rib(to), tip);
                mesh.Triangle(Rib(to), Rib(from), tip);
            }
        });
    }

    private static void Broadleaf(MeshBuilder mesh, Habit habit, float clump, float flatness = 0.78f)
    {
        // Two forks give 5 * 3 = 15 ends at any detail. From afar the second limbs aren't drawn,
        // but their ends still count, so the crown keeps its shape.
        var tips = Branches(mesh, habit, forks: 2, drawn: mesh.Detail == Detail.Far ? 1 : 2);
        var middle = tips.Aggregate(Vector3.Zero, (sum, tip) => sum + tip) / tips.Count;
        // Taken after the branches, so that only the leaves get the light of the whole crown.
        int first = mesh.CornerCount;
        foreach (var (i, tip) in tips.Index())
        {
            float radius = clump * float.Lerp(0.8f, 1.2f, Noise.At(i, 1, habit.Seed));
            var shade = Pale.Shade(float.Lerp(0.9f, 1.06f, Noise.At(i, 2, habit.Seed)));
            // The seeds of one tree go up by one for each of the 15 ends. Steps of 40 between
            // habits keep two kinds of tree from sharing a clump.
            Foliage.Clump(mesh, tip, new Vector3(radius, radius * flatness, radius), shade, 300, clump * 0.135f, habit.Seed * 40 + i);
        }

        // Light falls on the crown as on one round thing, not on a heap of balls.
        mesh.Rework(first, corner => corner with { Facing = corner.Facing.Normalized + (corner.Position - middle).Normalized * 0.9f });
    }

    /// <summary>
    /// With four forks, the limbs double as twigs and the ends returned aren't needed. Leaving out
    /// the last fork from afar cuts the limbs from 200 to 65.
    /// </summary>
    private static void Bare(MeshBuilder mesh, Habit habit) =>
        Branches(mesh, habit, forks: 4, drawn: mesh.Detail switch { Detail.Far => 3, _ => 4 });

    /// <summary>Grows a trunk that forks so many times, builds the first forks, and gives the ends of the last.</summary>
    private static List<Vector3> Branches(MeshBuilder mesh, Habit habit, int forks, int drawn)
    {
        var (tips, crotch, thick) = (new List<Vector3>(), new Vector3(habit.Thick * 0.5f, habit.Trunk, 0), habit.Thick);
        (mesh.Grounded, mesh.Crease) = (true, 60);
        mesh.Paint(Surface.Bark, habit.Bark);
        // The lowest ring lies 0.6 under the ground, and the foot is twice as thick as the trunk,
        // which gives the spread of the roots.
        mesh.Loft(9,
        [
            new(-0.6f, thick * 2, thick * 1.9f), new(habit.Trunk * 0.04f, thick * 1.3f, thick * 1.3f),
            new(habit.Trunk * 0.3f, thick, thick, x: thick * 0.1f), new(crotch, thick * 0.85f, thick * 0.85f),
        ]);
        // The first limbs start one trunk's thickness below the top, which hides their open ends
        // in the wood.
        Fork(crotch - Vector3.Up * thick, Vector3.Up, habit.Limb, thick * 0.6f, 1, habit.Seed);
        return tips;

        // Adds the limbs of one fork and calls itself at the end of each until depth equals forks.
        // Depth starts at 1 and only grows, so forks must be at least 1 or the recursion has no
        // end.
        void Fork(Vector3 from, Vector3 way, float length, float girth, int depth, int seed)
        {
            int count = depth == 1 ? 5 : 3;
            for (int i = 0; i < count; i++)
            {
                // The first of each fork carries the line on; the others spread around it.
                float lean = habit.Spread * (i == 0 ? 0.2f : float.Lerp(0.8f, 1.25f, Noise.At(i, 1, seed)));
                // The right-hand turn comes first: it leans the limb and turns it about the
                // upright, and FromTo then brings it into line with the parent. Of five limbs, the
                // last four stand 90 degrees apart. The noise takes 0 and not i, so that it turns
                // the whole fork and keeps these angles even.
                var turn = Quaternion.FromTo(Vector3.Up, way)
                    * Quaternion.FromEuler(lean, 360f * i / (count - 1) + Noise.At(0, 2, seed) * 360, 0);
                var next = (turn * Vector3.Up + Chance(i, seed) * 0.25f).Normalized;
                var to = from + next * length * float.Lerp(0.75f, 1.1f, Noise.At(i, 3, seed));
                // Decides only what is built. The growth below runs on regardless, so the ends
                // don't change with the detail.
                if (depth <= drawn)
                {
                    // The kink in the middle is only for show and doesn't move the end. Adding 9
                    // gives it other numbers than the direction above uses.
                    var elbow = Vector3.Lerp(from, to, 0.5f) + Chance(i + 9, seed) * length * 0.16f;
                    // Limbs have 6 sides at the first fork, 4 at the second and 3 from then on,
                    // the fewest that make a tube.
                    mesh.Loft(Math.Max(8 - depth * 2, 3), [new(from, girth, girth), new(elbow, girth * 0.75f, girth * 0.75f),
                        new(to, girth * 0.55f, girth * 0.55f)], open: true);
                }

                if (depth == forks)
                {
                    tips.Add(to);
                }
                else
                {
                    // Starts slightly before the parent's end so that no crack shows, and its
                    // girth is the 0.55 at which the parent ended. Multiplying the seed by 7, more
                    // than the number of limbs in a fork, keeps the seeds of neighbouring branches
                    // apart.
                    Fork(Vector3.Lerp(from, to, 0.97f), next, length * 0.6f, girth * 0.55f, depth + 1, seed * 7 + i + 1);
                }
            }
        }
    }

    /// <summary>
    /// A random vector of up to half a unit either way on each axis. It draws on noise 4, 5 and 6,
    /// while its callers use 1, 2, 3 and 9 for other things; sharing one would tie a limb's
    /// direction to its length or lean.
    /// </summary>
    private static Vector3 Chance(int number, int seed) =>
        new Vector3(Noise.At(number, 4, seed), Noise.At(number, 5, seed), Noise.At(number, 6, seed)) - new Vector3(0.5f);

    /// <summary>How a tree grows: the trunk's radius and height, the first limbs' length, and the degrees by which they spread.</summary>
    private readonly record struct Habit(Colour Bark, float Thick, float Trunk, float Limb, float Spread, int Seed);
}
