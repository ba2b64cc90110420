using Oathfield.Engine.Painting;

namespace Oathfield.Art.Skinning;

/// <summary>The panels, controls and marks of the interface by their resource paths.</summary>
public static class SkinSprites
{
    private const float SmallControl = 28;
    private const float TrackThickness = 8;

    public static Sprite Get(string name) => Resources.Load<Sprite>("skin/" + name) ?? Sprite.White;

    [Resource("skin/*")]
    private static Sprite? Make(string name) => Ground(name) ?? Control(name) ?? Mark(name);

    /// <summary>An illuminated square for a large letter or a face; the number picks its colour.</summary>
    [Resource("initials/*")]
    private static Sprite? Initial(string number) =>
        int.TryParse(number, out int color) && color >= 0 ? new PaintedSprite((side, _, _) => Illumination.Paint(color, side), 1) : null;

    private static Sprite? Ground(string name) => name switch
    {
        "parchment" => new TiledSprite(Materials.TileUnits, scale => new Materials(scale).Parchment()),
        "oak" => new TiledSprite(Materials.TileUnits, scale => new Materials(scale).Oak()),
        "page" => Panel(frames => frames.Page(), Frames.PageBorder, Frames.PageOutset, "parchment"),
        "sheet" => Panel(frames => frames.Sheet(), 28, 8, "parchment"),
        "board" => Panel(frames => frames.Board(), 44, 12, "oak"),
        "well" => Panel(frames => frames.Well(), 16, 0),
        "slate" => Panel(frames => frames.Glass(0.96f, Palette.Gold.Fade(0.8f)), 20, 8),
        "glass" => Panel(frames => frames.Glass(0.9f, Palette.Gold.Fade(0.45f)), 20, 8),
        "white" => Sprite.White,
        "shade" => new StretchedSprite(96, 54, (x, y) => new Vector4(0, 0, 0, 0.45f + 0.5f * FromMiddle(x, y))),
        "vignette" => new StretchedSprite(96, 54, (x, y) => new Vector4(1, 1, 1, 4 * MathF.Pow(FromMiddle(x, y), 2))),
        "fade" => new StretchedSprite(64, 4, (x, _) => new Vector4(1, 1, 1, 1 - x)),
        "fade-down" => new StretchedSprite(4, 64, (_, y) => new Vector4(1, 1, 1, 1 - y)),
        _ => null,
    };

    private static Sprite? Control(string name) => name switch
    {
        "button" => Carved((controls, look) => controls.Button(look), 18, Controls.Outset),
        "title" => Carved((controls, _) => controls.Title(), 40, Controls.Outset),
        "tab" => Carved((controls, look) => controls.Tab(look), 18, 0),
        "slot" => Carved((controls, look) => controls.Slot(look), 14, Controls.Outset),

        // The slot again, with its margin inside the rectangle: for grids whose cells touch.
        "cell" => Carved((controls, look) => controls.Slot(look), 14, Controls.Outset - 2),
        "field" => Inlaid((inputs, look) => inputs.Field(look), 10),
        "row" => Inlaid((inputs, look) => inputs.Row(look), 6),
        "plank" => Inlaid((inputs, look) => inputs.Plank(look), 8),
        "selection" => Inlaid((inputs, _) => inputs.Selection(), 10),
        "handle" => Inlaid((inputs, look) => inputs.Handle(look), 9),
        "groove" => Inlaid((inputs, _) => inputs.Groove(), 6),
        "frame" => Inlaid((inputs, _) => inputs.Frame(), 6),
        "filling" => Inlaid((inputs, _) => inputs.Filling(), 3),
        "enamel-filling" => Inlaid((inputs, _) => inputs.Filling().Shade((_, _, grey) => grey * new Vector4(0.8f, 0.62f, 0.6f, 1)), 3),
        "dull-filling" => Inlaid((inputs, _) => inputs.Filling().Shade((_, _, grey) => grey * new Vector4(0.8f, 0.68f, 0.6f, 0.7f)), 3),
        "track" => Inlaid((inputs, _) => inputs.Groove(), 6, TrackThickness),
        "track-filling" => Inlaid((inputs, _) => Gilded(inputs.Filling()), 3, TrackThickness / 2),
        "toggle" => Square(SmallControl, (bench, look) => new Inputs(bench).Toggle(look, ticked: false)),
        "ticked" => Square(SmallControl, (bench, look) => new Inputs(bench).Toggle(look, ticked: true)),
        "arrow" => Square(SmallControl, (bench, look) => new Inputs(bench).Arrow(look)),
        "seal" => Square(Marks.Side, (bench, look) => new Controls(bench).Seal(look)),
        _ => null,
    };

    private static Sprite? Mark(string name) => name switch
    {
        "disc" => Square(Marks.Side, (bench, look) => new Marks(bench).Disc(look)),
        "ring" => Square(Marks.Side, (bench, _) => new Marks(bench).Ring()),
        "dot" => Square(Marks.Side, (bench, _) => new Marks(bench).Dot()),
        "crosshair" => Square(Marks.Side, (bench, _) => new Marks(bench).Crosshair()),
        "hit-mark" => Square(Marks.Side, (bench, _) => new Marks(bench).HitMark()),
        "chevron" => Square(Marks.Side, (bench, _) => new Marks(bench).Chevron()),
        "tick" => Square(Marks.Side, (bench, _) => new Marks(bench).Tick()),
        "wordmark" => new PaintedSprite((width, _, _) => Wordmark.Paint(width), Wordmark.Width / Wordmark.Height),
        "rule" => new PaintedSprite((width, height, _) => Marks.Rule(width, height)),
        _ => null,
    };

    private static float FromMiddle(float x, float y) => Vector2.DistanceSquared(new Vector2(x, y), new Vector2(0.5f));

    private static Picture Gilded(Picture picture) => picture.Shade((_, _, grey) => grey * Palette.Gold.Channels);

    private static FrameSprite Panel(Func<Frames, Picture> paint, float border, float outset, string? ground = null) =>
        new((scale, _) => paint(new Frames(new Bench(scale))), border, outset) { Ground = ground is null ? null : Get(ground) };

    private static FrameSprite Carved(Func<Controls, Look, Picture> paint, float border, float outset) =>
        new((scale, look) => paint(new Controls(new Bench(scale)), look), border, outset) { HasLooks = true };

    private static FrameSprite Inlaid(Func<Inputs, Look, Picture> paint, float border, float thickness = 0) =>
        new((scale, look) => paint(new Inputs(new Bench(scale)), look), border) { HasLooks = true, Thickness = thickness };

    private static PaintedSprite Square(float units, Func<Bench, Look, Picture> paint) =>
        new((side, _, look) => paint(new Bench(side / units), look), aspect: 1) { HasLooks = true };
}
