using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Buildings;

internal static class Roofs
{
    private static readonly Colour Boards = 0x6A5440;

    /// <summary>Four slopes that meet in a short ridge along x.</summary>
    public static void Hip(MeshBuilder mesh, float eaves, float halfX, float halfZ, float height)
    {
        float ridge = MathF.Max(halfX - halfZ, 0.3f);
        for (int side = 0; side < 2; side++)
        {
            using (mesh.At(Vector3.Zero, yaw: side * 180))
            {
                mesh.Quad(
                    new(halfX, eaves, halfZ), new(-halfX, eaves, halfZ),
                    new(-ridge, eaves + height, 0), new(ridge, eaves + height, 0));
                mesh.Triangle(new(halfX, eaves, -halfZ), new(halfX, eaves, halfZ), new(ridge, eaves + height, 0));
            }
        }
    }

    /// <summary>A gable roof of straw: ragged courses, each lapping over the one below, under a ridge that is pinned with rods.</summary>
    public static void Thatch(MeshBuilder mesh, Colour straw, float eaves, float halfX, float halfZ, float height)
    {
        const float thick = 0.36f;
        const int courses = 4;
        mesh.Paint(Surface.Thatch, straw.Shade(0.85f));
        Gable(mesh, eaves, halfX, halfZ, height, thick);
        int tufts = (int)(halfX * (mesh.IsNear ? 7 : 2));
        mesh.BothEnds(() =>
        {
            for (int course = 0; course <= courses; course++)
            {
                var (isRidge, low) = (course == courses, course * 0.2f);
                mesh.Paint(Surface.Thatch, straw.Shade(isRidge ? 0.74f : 0.92f + 0.05f * course));

                // By turns they are a little longer, or their cut ends would lie in one plane.
                using var _ = mesh.Within(Matrix4x4.CreateScale(1 + course % 2 * 0.002f, 1, 1));

                // The lowest one has a row more, which closes it from below.
                int rows = course == 0 ? 3 : 2;
                mesh.Sheet(tufts, rows, new Vector2(halfX * 2, 0.3f * rows), (u, v) => Straw(u, rows - (int)MathF.Round(v * rows)));
                mesh.Quad(Straw(0, 1), Straw(0, 0), On(0, low + 0.2f, -0.2f), On(0, low - 0.02f, -0.2f));
                mesh.Quad(Straw(1, 0), Straw(1, 1), On(1, low - 0.02f, -0.2f), On(1, low + 0.2f, -0.2f));

                Vector3 Straw(float u, int down)
                {
                    int tuft = (int)MathF.Round(u * tufts);
                    float hem = low + (isRidge ? tuft % 2 * 0.05f : Noise.At(tuft, course) * 0.035f) - 0.03f;
                    return down switch
                    {
                        0 => On(u, low + 0.2f, isRidge ? 0.26f : 0.07f),
                        1 => On(u, hem + 0.015f, 0.26f),
                        2 => On(u, hem, course == 0 ? 0 : 0.13f),
                        _ => On(u, hem + 0.1f, -0.12f),
                    };
                }
            }

            mesh.Paint(Surface.Wood, straw.Shade(0.5f));
            for (float rod = 0f; rod < tufts && mesh.IsNear; rod++)
            {
                float lean = rod % 2 * 0.08f;
                mesh.Bar(3, On(rod / tufts, 0.86f + lean, 0.27f), On((rod + 1) / tufts, 0.94f - lean, 0.27f), 0.02f, 0.02f);
            }
        });

        Vector3 On(float along, float up, float proud)
        {
            float sag = 0.14f * (1 - MathF.Pow(1 - 2 * along, 2)) * (0.2f + up);
            return new Vector3((halfX + 0.01f) * (1 - 2 * along), eaves + height * up + thick * 1.1f + proud - sag, halfZ * (1 - up));
        }
    }

    /// <summary>
    /// A thick roof of two slopes over a house whose ridge runs along x. It sags a little between its ends,
    /// and its lower edge is rounded as thatch is cut.
    /// </summary>
    public static void Gable(MeshBuilder mesh, float eaves, float halfX, float halfZ, float height, float thick)
    {
        // From under the eaves, round the edge, up to the ridge: share of the half width, rise over the slope.
        ReadOnlySpan<(float Out, float Lift)> profile =
            [(1.00f, -0.45f), (1.09f, -0.15f), (1.06f, 0.55f), (0.92f, 0.95f), (0.5f, 1.06f), (0.16f, 1.1f), (0, 1.25f)];
        (float Out, float Lift) crown = (0, -0.3f);
        const int parts = 6;
        var (surface, colour) = (mesh.Surface, mesh.Colour);
        for (int side = 0; side < 2; side++)
        {
            using (mesh.At(Vector3.Zero, yaw: side * 180))
            {
                // The boards under the tiles, seen below every overhang and in open sheds.
                mesh.Paint(surface == Surface.Tiles ? Surface.Planks : surface, surface == Surface.Tiles ? Boards : colour.Shade(0.8f));
                for (int part = 0; part < parts; part++)
                {
                    mesh.Quad(Point(profile[0], part), Point(profile[0], part + 1), Point(crown, part + 1), Point(crown, part));
                }

                mesh.Paint(surface, colour);
                for (int i = 0; i < profile.Length - 1; i++)
                {
                    for (int part = 0; part < parts; part++)
                    {
                        mesh.Quad(
                            Point(profile[i], part + 1), Point(profile[i], part),
                            Point(profile[i + 1], part), Point(profile[i + 1], part + 1));
                    }
                }

                // The cut ends.
                for (int i = 1; i < profile.Length - 1; i++)
                {
                    var (a, b) = (profile[i], profile[i + 1]);
                    mesh.Quad(Point(a, parts), Point(b, parts), Point(Under(b), parts), Point(Under(a), parts));
                    mesh.Quad(Point(b, 0), Point(a, 0), Point(Under(a), 0), Point(Under(b), 0));
                }
            }
        }

        Vector3 Point((float Out, float Lift) at, int part)
        {
            float x = halfX * (2f * part / parts - 1);
            float sag = 0.14f * (1 - MathF.Pow(x / halfX, 2));
            float y = eaves + height * (1 - at.Out) + thick * at.Lift - sag * (1.2f - at.Out);
            return new Vector3(x, y, halfZ * at.Out);
        }

        // The place on the boards under a place of the profile; beyond them, their lower edge.
        static (float Out, float Lift) Under((float Out, float Lift) at) =>
            (MathF.Min(at.Out, 1), -0.3f - 0.15f * MathF.Min(at.Out, 1));
    }
}
