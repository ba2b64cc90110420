using Oathfield.Engine.Painting;

namespace Oathfield.Art.Skinning;

/// <summary>The game's name, written with a broad pen and gilded, over a sword. It needs no font, and so is the same everywhere.</summary>
internal static class Wordmark
{
    public const float Width = 408;
    public const float Height = 136;

    private const float Margin = 20;
    private const float Hairline = 2.2f;

    /// <summary>From the pen's middle to its upper corner: strokes up to the right come out thin, the others broad.</summary>
    private static readonly Vector2 Nib = new(5, -3.8f);

    /// <summary>The way of the pen, and how far on the next letter begins. Small letters stand between 40 and 88.</summary>
    private static readonly (string Strokes, float Advance)[] Letters =
    [
        ("M 32 11 C 10 20 3 38 4 54 C 5 74 19 88 38 89 M 32 11 C 52 13 65 28 65 49 C 65 68 55 82 38 89", 82),
        ("M 6 53 L 3 49 L 16 39 L 26 48 L 26 81 L 32 88 L 37 84 M 25 58 L 4 69 L 4 80 L 12 88 L 25 79", 44),
        ("M 8 26 L 8 80 L 16 88 L 26 80 M 1 43 L 22 43", 35),
        ("M 15 11 L 4 20 L 4 82 L 9 88 M 5 50 L 18 39 L 27 48 L 27 82 L 32 88 L 37 84", 46),
        ("M 10 88 L 5 82 L 5 22 L 17 11 L 24 18 M -1 43 L 18 43", 33),
        ("M -1 41 L 4 47 L 4 81 L 10 88 L 15 84 M 2 25 L 6 30", 24),
        ("M 27 78 L 13 88 L 4 80 L 4 49 L 17 39 L 25 54 L 5 68", 39),
        ("M 15 11 L 4 20 L 4 81 L 10 88 L 15 84", 24),
        ("M 18 39 L 4 50 L 4 80 L 14 88 L 28 78 L 28 48 L 4 17", 0),
    ];

    private static readonly Color Edge = Palette.DarkOak.Darker(0.4f);

    public static Picture Paint(int width)
    {
        var bench = new Bench(width / Width);
        var picture = bench.Blank(Width, Height);
        var (broad, fine) = Write();
        var shadow = bench.Blank(Width, Height).Fill(broad, Color.Black).Stroke(broad, 9, Color.Black).Blur(width / 130);
        picture.Lay(shadow, 0, width / 130, 0.7f).Stroke(broad, Hairline + 3.6f, Edge);
        Gild(Matrix3x2.CreateTranslation(0.5f, 0.9f), Paints.Flat(Palette.Gold.Darker(0.5f)));
        Gild(Matrix3x2.CreateTranslation(-0.5f, -0.7f), Paints.Flat(Palette.Cream));
        Gild(Matrix3x2.Identity, Paints.Down(30, 100, Palette.Cream.Mix(Palette.Gold, 0.15f), Palette.Gold.Darker(0.1f)));
        LaySword(picture);
        return picture;

        void Gild(Matrix3x2 shift, Paint paint) =>
            picture.Fill(broad.Transform(shift), paint).Stroke(fine.Transform(shift), Hairline, paint);
    }

    /// <summary>What the whole breadth of the pen covers, and the line of its middle.</summary>
    private static (Shape Broad, Shape Fine) Write()
    {
        var (broad, fine, pen) = (new Shape(), new Shape(), Margin);
        foreach (var (strokes, advance) in Letters)
        {
            fine = fine.With(Shape.Parse(strokes).Transform(Matrix3x2.CreateTranslation(pen, 6)));
            pen += advance;
        }

        foreach (var (from, to) in fine.Contours.SelectMany(stroke => stroke.Zip(stroke.Skip(1))))
        {
            // All patches must wind the same way, or they would cancel where they overlap.
            var nib = (to.X - from.X) * Nib.Y > (to.Y - from.Y) * Nib.X ? Nib : -Nib;
            broad.Move(from.X + nib.X, from.Y + nib.Y).Line(to.X + nib.X, to.Y + nib.Y)
                .Line(to.X - nib.X, to.Y - nib.Y).Line(from.X - nib.X, from.Y - nib.Y).Close();
        }

        return (broad, fine);
    }

    private static void LaySword(Picture picture)
    {
        var steel = Color.Hex(0xD4D8DE);
        var blade = Shape.Parse("M 78 112.5 L 366 114.5 L 392 118 L 366 121.5 L 78 123.5 Z");
        Part(blade, point => (point.Y < 118 ? steel.Lighter(0.4f) : steel.Darker(0.3f)).Channels);
        picture.Stroke(Shape.Parse("M 82 118 L 290 118"), 1.6f, steel.Darker(0.5f));
        Part(Shape.Box(32, 114.5f, 42, 7, 2), Bench.Metal(114, 122, Palette.Vermilion));
        Part(Shape.Parse("M 73 103 L 80 105 Q 77 118 80 131 L 73 133 Q 70 118 73 103 Z"), Bench.Metal(103, 140, Palette.Gold));
        Bench.Knob(picture, 27, 118, 7, Palette.Gold);

        void Part(Shape shape, Paint paint) => picture.Stroke(shape, 3, Edge).Fill(shape, paint);
    }
}
