/*
 * Builds one ball of leaves: a solid core, then loose quads scattered over it by Leaf. Clump sets
 * the builder's Facing and Wind for its own corners and clears both at the end, so a caller that
 * wants its own must set them after the call. Less detail means fewer and larger leaves over a
 * larger and lighter core, until from afar the core alone is the crown.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Nature;

/// <summary>Leaves around a dark core. They are lit as one ball, which keeps a crown soft and readable.</summary>
internal static class Foliage
{
    public static void Clump(
        MeshBuilder mesh, Vector3 centre, Vector3 radius, Colour colour, int leaves, float leafSize, int seed)
    {
        // Dividing by the radius makes the ball's light fit a flattened crown too; the added 0.25
        // tips it towards the sky.
        mesh.Facing = p => (p - centre) / radius + new Vector3(0, 0.25f, 0);
        mesh.Wind = p => Math.Clamp(p.Y * 0.06f, 0, 0.5f);
        mesh.Paint(Surface.Leaves, colour.Shade(mesh.Detail switch { Detail.Near => 0.74f, Detail.Middle => 0.84f, _ => 0.95f }),
            tinted: true);
        mesh.Blob(9, centre, radius * mesh.Detail switch { Detail.Near => 0.72f, Detail.Middle => 0.84f, _ => 1 }, 0.1f, seed);

        leaves = mesh.Detail switch { Detail.Near => leaves, Detail.Middle => leaves / 3, _ => 0 };
        // A third of the leaves at 1.6 times the size, or 2.56 times the area, cover nearly as
        // much as before.
        leafSize *= mesh.IsNear ? 1 : 1.6f;
        for (int i = 0; i < leaves; i++)
        {
            Leaf(mesh, centre, radius, colour, i, leaves, leafSize, seed);
        }

        mesh.Facing = null;
        mesh.Wind = null;
    }

    private static void Leaf(
        MeshBuilder mesh, Vector3 centre, Vector3 radius, Colour colour, int i, int leaves, float size, int seed)
    {
        // Spread evenly over the ball, each a little off its place.
        float height = 1 - 2 * (i + Noise.At(i, 1, seed)) / leaves;
        var (sin, cos) = MathF.SinCos(i * 2.39996f + Noise.At(i, 2, seed));
        // The Max guards the root against a height that rounding has pushed past 1 or -1.
        float flat = MathF.Sqrt(MathF.Max(0, 1 - height * height));
        var outward = new Vector3(sin * flat, height, cos * flat);
        var place = centre + outward * radius * float.Lerp(0.74f,
            0.9f + 0.42f * Noise.Smooth((outward.X + outward.Y) * 2.2f, (outward.Z - outward.Y) * 2.2f, seed), Noise.At(i, 3, seed));

        var lean = Vector3.Normalize(outward + (new Vector3(
            Noise.At(i, 4, seed), Noise.At(i, 5, seed), Noise.At(i, 6, seed)) - new Vector3(0.5f)) * 1.5f);
        size *= float.Lerp(0.7f, 1.3f, Noise.At(i, 7, seed));
        var along = Vector3.Normalize(Vector3.Cross(lean, new Vector3(0.3f, 0.2f, 1))) * size;
        // Leaves are kites lying square to lean: along is as long as size and across 0.62 of it.
        var across = Vector3.Cross(along, lean) * 0.62f;
        mesh.Colour = colour.Shade(float.Lerp(0.82f, 1.1f, Noise.At(i, 8, seed)) + 0.12f * height);
        mesh.Quad(place - along, place - across, place + along, place + across);
    }
}
