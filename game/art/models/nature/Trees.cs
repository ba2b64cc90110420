/*
 * Models a leafy oak, a conifer and a dead tree at a scale to be seen from near by. Each starts
 * with Trunk, which also sets Grounded, the crease and the bark paint that the limbs after it rely
 * on. The oak then hangs balls of leaves from Foliage on its limbs, the conifer stacks ragged
 * cones made by Tier, and the dead tree grows bare, bent branches. Detail changes the number of
 * leaves and tiers, while the trunks stay the same.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Nature;

/// <summary>Trees of 6 to 12 metres. Leaves take the copy's tint, so autumn is only a colour away.</summary>
public static class Trees
{
    /// <summary>A tint that changes slowly over the land, so that a wood is not one green.</summary>
    public static Colour Tint(float x, float z) => Colour.White.Mix(0xF2D488, Noise.Smooth(x / 9, z / 9, 81));

    public static void Oak(MeshBuilder mesh)
    {
        Trunk(mesh, 0x6E5844, 0.36f, 3.4f, 0.2f);
        // Limbs come before the crowns, as they use the bark paint left by Trunk. Each ends inside
        // one of the crowns below, so a limb and its crown must be moved together.
        Limb(mesh, new(0, 2.6f, 0), new(1.7f, 4.6f, 0.5f), 0.16f);
        Limb(mesh, new(0, 2.8f, 0), new(-1.6f, 4.8f, -0.6f), 0.16f);
        Limb(mesh, new(0, 3.0f, 0), new(0.2f, 5.2f, -1.5f), 0.14f);
        Colour green = 0x6F8A3C;
        Crown(mesh, new(0, 6.1f, 0), new(2.2f, 1.7f, 2.2f), green.Shade(1.06f), 1);
        Crown(mesh, new(1.9f, 4.9f, 0.6f), new(1.7f, 1.25f, 1.6f), green, 2);
        Crown(mesh, new(-1.8f, 5.1f, -0.5f), new(1.7f, 1.3f, 1.7f), green.Shade(0.96f), 3);
        Crown(mesh, new(0.2f, 5.0f, -1.9f), new(1.6f, 1.2f, 1.5f), green.Shade(0.93f), 4);
        Crown(mesh, new(-0.3f, 4.7f, 1.8f), new(1.5f, 1.1f, 1.4f), green, 5);
    }

    /// <summary>Tiers of drooping boughs with ragged edges.</summary>
    public static void Conifer(MeshBuilder mesh)
    {
        Trunk(mesh, 0x5C4636, 0.22f, 4, 0);
        mesh.Crease = 30;
        mesh.Wind = p => Math.Clamp(p.Y * 0.03f, 0, 0.4f);
        int tiers = mesh.Detail switch { Detail.Near => 9, Detail.Middle => 6, _ => 3 };
        for (int tier = 0; tier < tiers; tier++)
        {
            // Never reaches 1, so the top tier keeps some width: of nine tiers the last has share
            // 0.89 and radius 0.51.
            float share = tier / (float)tiers;
            float foot = float.Lerp(1.3f, 9.2f, share);
            float radius = 2.15f * MathF.Pow(1 - share, 0.85f) + 0.18f;
            // Tiers are about twice as high as the step between them, whatever their number: nine
            // are 1.75 high and 0.88 apart, three are 5.25 and 2.63. They overlap, so no gap
            // shows.
            Tier(mesh, foot, radius, 9.0f / tiers * 1.75f, tier);
        }

        mesh.Wind = null;
    }

    public static void Dead(MeshBuilder mesh)
    {
        Trunk(mesh, 0x8A7C6C, 0.26f, 3.6f, 0.5f);
        mesh.Paint(Surface.Bark, 0x8A7C6C);
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The seven branches climb from 1.7 to 3.5, just under the trunk's top at 3.6.
            var foot = new Vector3(0.03f * i, 1.7f + 0.3f * i, 0);
            var elbow = foot + new Vector3(sin * 0.9f, 0.5f + 0.08f * i, cos * 0.9f);
            // The second pair of terms points sideways, square to the branch, so the tip bends off
            // to one side.
            var tip = elbow + new Vector3(sin * 0.5f + cos * 0.4f, 0.9f, cos * 0.5f - sin * 0.4f);
            mesh.Bar(5, foot, elbow, 0.1f, 0.06f);
            mesh.Bar(4, elbow, tip, 0.06f, 0.012f);
            mesh.Bar(4, elbow, elbow + new Vector3(sin * 0.8f, 0.25f, cos * 0.8f), 0.045f, 0.01f);
        }
    }

    private static void Crown(MeshBuilder mesh, Vector3 centre, Vector3 radius, Colour colour, int seed) =>
        Foliage.Clump(mesh, centre, radius, colour, 210, 0.31f, seed);

    /// <summary>A trunk that spreads at the root and leans a little.</summary>
    private static void Trunk(MeshBuilder mesh, Colour bark, float thick, float height, float lean)
    {
        mesh.Grounded = true;
        mesh.Crease = 35;
        mesh.Paint(Surface.Bark, bark);
        // The lowest ring lies below the ground, which hides the foot on uneven land.
        mesh.Loft(8,
        [
            new(-0.3f, thick * 1.9f, thick * 1.8f),
            new(0.15f, thick * 1.3f, thick * 1.3f),
            new(0.7f, thick, thick, 0, lean * 0.1f),
            new(height * 0.6f, thick * 0.8f, thick * 0.8f, 0, lean * 0.5f),
            new(height, thick * 0.5f, thick * 0.5f, 0, lean),
        ]);
    }

    private static void Limb(MeshBuilder mesh, Vector3 from, Vector3 to, float thick) =>
        mesh.Bar(6, from, to, thick, thick * 0.5f);

    private static void Tier(MeshBuilder mesh, float foot, float radius, float height, int tier)
    {
        int points = mesh.Sides(18);
        Colour dark = 0x3A5636, light = 0x5E7E44;
        var tip = new Vector3(0, foot + height, 0);
        // Each tier marks its own start; from 0, the lower tiers would be shaded again by every
        // tier above.
        int first = mesh.CornerCount;
        for (int i = 0; i < points; i++)
        {
            var (a, b) = (Edge(i), Edge(i + 1));
            // Dividing by 2 gives two neighbouring wedges one shade, so they read as one bough.
            // The paint is set anew on each turn because the underside changes the colour.
            mesh.Paint(Surface.Leaves, dark.Mix(light, Noise.At(i / 2, tier, 31) * 0.6f + 0.2f), tinted: true);
            mesh.Triangle(tip, b, a);
            mesh.Colour = dark.Shade(0.6f);
            // The underside has its corners in the opposite order, so that it faces down, and its
            // peak only a quarter of the way up.
            mesh.Triangle(new Vector3(0, foot + height * 0.25f, 0), a, b);
        }

        // Young needles at the ends of the boughs are lighter.
        mesh.Rework(first, corner =>
        {
            // 0 on the trunk's axis and 1 at the tier's radius, which shades from 0.8 to 1.2; the
            // longest points go slightly beyond.
            float away = new Vector2(corner.Position.X, corner.Position.Z).Length() / radius;
            return corner with { Colour = corner.Colour.Shade(0.8f + 0.4f * away) };
        });

        // Even points are the ends of boughs and odd ones the notches between. At radius 2 and
        // before the noise, an end reaches 2.16 and hangs 0.24 below foot, while a notch reaches
        // 1.48 and sits 0.1 above it.
        Vector3 Edge(int i)
        {
            // Makes the point after the last equal to the first, which closes the ring.
            i %= points;
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / points + tier);
            float reach = radius * (i % 2 == 0 ? 1.08f : 0.74f) * float.Lerp(0.88f, 1.1f, Noise.At(i, tier, 30));
            return new Vector3(sin * reach, foot + (i % 2 == 0 ? -0.12f * radius : 0.1f), cos * reach);
        }
    }
}
