/*
 * Paints the marks of a face into a small transparent texture, one picture for each number. Face
 * turns the resource name into a number and hands Marks to the texture as the function that
 * colours each point. Marks builds its pictures from Spot and Line, whose strength becomes the
 * alpha.
 */
namespace Oathfield.Art.Models.People;

/// <summary>What life has written on a face, as a see-through picture over the skin: shadow of a beard, lines, scars, paint.</summary>
internal static class Faces
{
    /// <summary>
    /// Numbers from 0 up to 11 are served and others give null, so a new case in Marks also needs
    /// this raised. Number 0 has no case and stays clear.
    /// </summary>
    private const int Count = 12;
    private const int Size = 128;

    private static readonly Color Shade = Color.Hex(0x4A3428);
    private static readonly Color Scar = Color.Hex(0x8E4A40);

    [Resource("face/*")]
    private static Texture? Face(string name) => int.TryParse(name, out int number) && number is >= 0 and < Count
        ? new Texture(Size, Size)
        { Name = $"face/{number}", Emblem = Texture.Painted(Size, Size, (u, v) => Marks(number, new Vector2(u - 0.5f, v))) }
        : null;

    // The eyes lie at (±0.18, 0.61), the mouth at (0, 0.27).
    private static Color Marks(int number, Vector2 p)
    {
        // Folding the left half onto the right draws a mark on both cheeks at once. One-sided
        // marks, such as the scars, use p itself.
        var either = p with { X = MathF.Abs(p.X) };
        float speckle = Engine.Rendering.Noise.At((int)(p.X * Size + Size), (int)(p.Y * Size));
        float lines = Line(either, new(0.09f, 0.38f), new(0.17f, 0.24f)) + Line(either, new(0, 0.82f), new(0.22f, 0.81f))
            + Line(either, new(0, 0.87f), new(0.2f, 0.86f)) + Line(either, new(0.12f, 0.55f), new(0.26f, 0.55f));
        return number switch
        {
            1 => Shade.WithAlpha(Maths.Ease(0.4f, 0.3f, p.Y - either.X * 0.3f) * (0.3f + 0.25f * speckle)),
            2 => Shade.WithAlpha(lines * 0.5f),
            3 => Color.Hex(0x9A5A30).WithAlpha(speckle > 0.8f ? Spot(either, new(0.18f, 0.48f), 0.17f) : 0),
            4 => Scar.WithAlpha(Line(p, new(0.12f, 0.8f), new(0.27f, 0.38f), 0.018f)),
            5 => Color.Hex(0xB84838).WithAlpha(Spot(either, new(0.24f, 0.44f), 0.15f) * 0.45f),
            6 => Color.Hex(0x2A4A80).WithAlpha(Line(either, new(0.1f, 0.5f), new(0.36f, 0.46f), 0.035f) * 0.85f),
            7 => Color.Hex(0x201A1C).WithAlpha(Line(either, new(0.1f, 0.61f), new(0.3f, 0.62f), 0.07f) * 0.7f),
            8 => Scar.WithAlpha(Line(p, new(-0.32f, 0.5f), new(-0.12f, 0.32f)) + Line(p, new(-0.3f, 0.34f), new(-0.16f, 0.48f))),
            9 => Shade.WithAlpha(Spot(p, new(0.25f, 0.42f), 0.14f) * 0.5f + Spot(p, new(-0.12f, 0.82f), 0.16f) * 0.45f),
            10 => Color.Hex(0xB02820).WithAlpha(Line(p, new(0, 0.74f), new(0, 0.86f), 0.03f)),
            11 => Shade.WithAlpha(lines * 0.6f + Spot(either, new(0.18f, 0.57f), 0.1f) * 0.4f),
            _ => Color.Clear,
        };
    }

    private static float Spot(Vector2 p, Vector2 centre, float radius) => Maths.Ease(radius, radius * 0.2f, Vector2.Distance(p, centre));

    private static float Line(Vector2 p, Vector2 from, Vector2 to, float width = 0.013f)
    {
        // Finds the nearest point of the segment. Clamping rounds the ends off instead of letting
        // the line run on. The two ends must differ, since their squared distance is the divisor.
        float along = Maths.Clamp01(Vector2.Dot(p - from, to - from) / (to - from).LengthSquared());
        return Spot(p, Vector2.Lerp(from, to, along), width);
    }
}
