/*
 * Builds grass and flowers from very few triangles, as these models stand in great numbers. Blades
 * and Flowers each make one patch around the origin, and Spread repeats such a patch over a wider
 * circle, each copy turned and smaller than the last. Both patches cast no shadow, face straight
 * up for the light and sway more with height. They leave these settings on the builder, so
 * whatever is built after them in the same mesh inherits them.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Nature;

/// <summary>Small things that cover the ground.</summary>
public static class Undergrowth
{
    /// <summary>A patch of grass about a metre wide. The tint matches the ground it grows on.</summary>
    public static void Tuft(MeshBuilder mesh) => Blades(mesh, 46, 0.24f, 0.55f);

    /// <summary>A few clumps of knee-high grass.</summary>
    public static void Tussock(MeshBuilder mesh)
    {
        Spread(mesh, 5, 1.3f, () => Blades(mesh, 34, 0.55f, 0.2f));
        // Starts at corner 0 and so shades the whole mesh, once, after all clumps stand. Inside
        // the callback it would shade the earlier clumps again. The factor is 0.8 at the ground
        // and about 1.05 at height 0.55.
        mesh.Rework(0, corner => corner with { Colour = corner.Colour.Shade(0.8f + 0.45f * corner.Position.Y) });
    }

    /// <summary>Flowers over some three metres.</summary>
    public static void FlowerBed(MeshBuilder mesh) => Spread(mesh, 12, 1.8f, () => Flowers(mesh));

    /// <summary>A handful of flowers on their stalks; the tint is the colour of the petals.</summary>
    public static void Flowers(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        mesh.Facing = _ => Vector3.UnitY;
        mesh.Wind = p => Math.Clamp(p.Y, 0, 1);
        for (int i = 0; i < (mesh.Detail == Detail.Far ? 3 : 9); i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // Divides by 9 even when only three flowers are built, so from afar the three
            // innermost remain, where they stood.
            float away = 0.32f * MathF.Sqrt(i / 9f);
            var head = new Vector3(sin * away, float.Lerp(0.16f, 0.32f, Noise.At(i, 1, 61)), cos * away);
            float size = mesh.IsNear ? 0.024f : 0.04f;
            mesh.Paint(Surface.Grass, 0x5E7A38);
            // The stalk is a single sliver 0.012 wide at the ground that ends in a point at the
            // head.
            mesh.Triangle(head with { X = head.X - 0.006f, Y = 0 }, head with { X = head.X + 0.006f, Y = 0 }, head);
            mesh.Paint(Surface.Grass, Colour.White, tinted: true);
            using (mesh.At(head))
            {
                if (mesh.IsNear)
                {
                    mesh.Lathe(5, [new(0.004f, 0), new(size, 0.014f), new(size * 0.4f, 0.02f)]);
                }
                else
                {
                    mesh.Lathe(3, [new(size * 1.3f, 0), new(0, 0.03f)]);
                }
            }
        }
    }

    private static void Spread(MeshBuilder mesh, int count, float reach, Action build)
    {
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // The first copy lies in the centre at scale 1.25; the last of twelve is scaled by
            // 0.79. The cast is needed, as i / count in whole numbers would be 0 for all of them.
            using (mesh.Within(
                Scenery.Place(new Vector3(sin, 0, cos) * reach * MathF.Sqrt(i / (float)count), i * 77, 1.25f - 0.5f * i / count)))
            {
                build();
            }
        }
    }

    private static void Blades(MeshBuilder mesh, int count, float height, float spread)
    {
        // Lit like the ground below, so that a meadow is one surface with a soft edge.
        mesh.Shadowless = true;
        mesh.Facing = _ => Vector3.UnitY;
        mesh.Wind = p => Math.Clamp(p.Y * 1.2f, 0, 1);
        // Cut before the loop, because the distance below divides by it: 46, 23 or 9 blades all
        // fill the same circle, only more thinly.
        count = mesh.Detail switch { Detail.Near => count, Detail.Middle => count / 2, _ => count / 5 };
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            float away = spread * MathF.Sqrt((i + 0.5f) / count);
            var foot = new Vector3(sin * away, -0.03f, cos * away);
            float tall = height * float.Lerp(0.55f, 1.15f, Noise.At(i, 1, 41));
            var lean = new Vector3(Noise.At(i, 2, 41) - 0.5f, 0, Noise.At(i, 3, 41) - 0.5f) * tall * 0.9f;
            var (s, c) = MathF.SinCos(i * 1.7f);
            // Blades are twice as wide beyond the near detail, to make up for their smaller
            // number.
            var side = new Vector3(s, 0, c) * 0.016f * (mesh.IsNear ? 1 : 2);
            // Just over half way up, the blade has taken only 0.3 of its lean, so it bends instead
            // of tilting.
            var middle = foot + lean * 0.3f + new Vector3(0, tall * 0.55f, 0);
            var tip = foot + lean + new Vector3(0, tall, 0);

            mesh.Paint(Surface.Grass, Colour.White.Shade(float.Lerp(0.84f, 1, Noise.At(i, 4, 41))), tinted: true);
            // Each face is built twice with its corners in opposite order, so that a blade shows
            // from both sides. The factor 0.7 must be the same in all four calls, or the lower and
            // upper halves come apart.
            mesh.Quad(foot - side, foot + side, middle + side * 0.7f, middle - side * 0.7f);
            mesh.Quad(foot + side, foot - side, middle - side * 0.7f, middle + side * 0.7f);
            mesh.Triangle(middle - side * 0.7f, middle + side * 0.7f, tip);
            mesh.Triangle(middle + side * 0.7f, middle - side * 0.7f, tip);
        }
    }
}
