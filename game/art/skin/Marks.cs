using Oathfield.Engine.Painting;

namespace Oathfield.Art.Skinning;

/// <summary>Paints the small round and pointed things of the battle display, each on a sheet of 64 units.</summary>
internal sealed class Marks(Bench bench)
{
    public const float Side = 64;
    private const float Middle = Side / 2;

    private static readonly Color Rim = new(0, 0, 0, 0.6f);

    /// <summary>A round button of smoked glass in a gold ring.</summary>
    public Picture Disc(Look look)
    {
        bool lit = look is Look.Hovered or Look.Selected or Look.Pressed;
        var glass = look == Look.Selected ? Palette.Vermilion.Darker(0.3f) : Palette.DarkOak.Mix(Palette.Oak, lit ? 0.7f : 0.2f);
        return Sheet()
            .Fill(Circle(30), Paints.Down(0, Side, glass.Fade(0.8f), glass.Darker(0.5f).Fade(0.85f)))
            .Stroke(Circle(29.5f), 4, Rim)
            .Stroke(Circle(29.5f), 2, Bench.Metal(0, Side, lit ? Palette.Gold.Lighter(0.3f) : Palette.Gold));
    }

    public Picture Ring() => Line(Circle(29), 2);

    public Picture Dot() => Sheet().Fill(Circle(31), Color.White);

    public Picture Crosshair() =>
        Line(Shape.Parse("M 32 6 L 32 20 M 32 44 L 32 58 M 6 32 L 20 32 M 44 32 L 58 32").With(Circle(0.6f)), 3.5f);

    /// <summary>The four slanted strokes that tell of a hit.</summary>
    public Picture HitMark() => Line(Shape.Parse("M 10 10 L 22 22 M 54 10 L 42 22 M 10 54 L 22 42 M 54 54 L 42 42"), 4);

    /// <summary>It points up.</summary>
    public Picture Chevron() => Line(Shape.Parse("M 10 42 L 32 20 L 54 42"), 7);

    public Picture Tick() => Sheet().Stroke(Shape.Parse("M 18 32 L 28.5 43.5 L 48 17"), 8.5f, Palette.Vermilion.Darker(0.1f));

    /// <summary>A dividing line that fades out on both sides of a lozenge, in white.</summary>
    public static Picture Rule(int width, int height)
    {
        var (middle, y, reach) = (width / 2f, height / 2, height * 0.42f);
        float line = MathF.Max(1, MathF.Round(height / 12f));
        var (faded, centre) = (Color.White.Fade(0), y + line / 2);
        var arms = Shape.Box(0, y, middle - reach * 2, line).With(Shape.Box(middle + reach * 2, y, middle - reach * 2, line));
        var lozenge = new Shape().Move(middle, centre - reach).Line(middle + reach, centre).Line(middle, centre + reach);
        return new Picture(width, height)
            .Fill(arms, Paints.Radial(new Vector2(middle, y), middle, Color.White, faded))
            .Fill(lozenge.Line(middle - reach, centre).Close(), Color.White);
    }

    private static Shape Circle(float radius) => Shape.Circle(Middle, Middle, radius);

    private Picture Sheet() => bench.Blank(Side, Side);

    private Picture Line(Shape shape, float width) => Sheet().Stroke(shape, width + 3, Rim).Stroke(shape, width, Color.White);
}
