using Oathfield.Art.Skinning;
using Oathfield.Engine.Widgets;

namespace Oathfield.Scenes;

/// <summary>
/// Room in a layout, in units from the top left. Strips are cut off it, and what is left is the room for the rest; any
/// piece can then be filled with a panel or a control.
/// </summary>
public sealed partial class Area
{
    private const float Gap = 8;

    private readonly int depth;

    internal Area(Entity root, Entity entity, Rect box, Ground ground, int depth)
    {
        Root = root;
        Entity = entity;
        Box = box;
        Ground = ground;
        this.depth = depth;
    }

    /// <summary>The object of the whole canvas or element: what a template gives back.</summary>
    public Entity Root { get; }

    /// <summary>The object that contents become children of: show and hide a group or a panel by it.</summary>
    public Entity Entity { get; }

    public UiRect Rect => Entity.Get<UiRect>()!;

    public Rect Box { get; private set; }

    public float Width => Box.Width;

    public float Height => Box.Height;

    /// <summary>What lies under it; it decides the colour of texts.</summary>
    public Ground Ground { get; }

    public Color Ink => IsLight ? Palette.Ink : Palette.Cream;

    private bool IsLight => Ground is Ground.Page or Ground.Sheet or Ground.Well;

    private TextEdge Edge => IsLight ? TextEdge.None : Ground == Ground.World ? TextEdge.Outline : TextEdge.Shadow;

    public Area Top(float height, float gap = Gap) =>
        Cut(new Rect(Box.X, Box.Y, Width, height), new Rect(Box.X, Box.Y + height + gap, Width, Height - height - gap));

    public Area Bottom(float height, float gap = Gap) =>
        Cut(new Rect(Box.X, Box.Y + Height - height, Width, height), new Rect(Box.X, Box.Y, Width, Height - height - gap));

    public Area Left(float width, float gap = Gap) =>
        Cut(new Rect(Box.X, Box.Y, width, Height), new Rect(Box.X + width + gap, Box.Y, Width - width - gap, Height));

    public Area Right(float width, float gap = Gap) =>
        Cut(new Rect(Box.X + Width - width, Box.Y, width, Height), new Rect(Box.X, Box.Y, Width - width - gap, Height));

    /// <summary>A piece at a place counted from this area's corner; nothing is cut.</summary>
    public Area At(float x, float y, float width, float height) => With(new Rect(Box.X + x, Box.Y + y, width, height));

    /// <summary>A piece against an edge or a corner, kept a margin away from it; nothing is cut.</summary>
    public Area Against(Align place, float width, float height, float margin = 0)
    {
        var corner = new Vector2(margin) + (Box.Size - new Vector2(width + 2 * margin, height + 2 * margin)) * place.Shares();
        return At(corner.X, corner.Y, width, height);
    }

    public Area Middle(float width, float height) => Against(Align.Center, width, height);

    public Area Inset(float margin) => With(Box.Shrunk(margin));

    public Area Inset(float sides, float ends) => With(Box.Shrunk(sides, ends));

    public Area Move(float x, float y) => With(Box.Shifted(x, y));

    public Area[] Columns(int count, float gap = Gap)
    {
        float width = (Width - gap * (count - 1)) / count;
        return [.. Enumerable.Range(0, count).Select(i => At(i * (width + gap), 0, width, Height))];
    }

    public Area[] Rows(int count, float gap = Gap)
    {
        float height = (Height - gap * (count - 1)) / count;
        return [.. Enumerable.Range(0, count).Select(i => At(0, i * (height + gap), Width, height))];
    }

    /// <summary>The same room with an object of its own, to be shown, hidden or moved as one.</summary>
    public Area Group(string name) => Inside(Add(name), Ground);

    /// <summary>The same room with texts coloured for another ground.</summary>
    public Area On(Ground ground) => new(Root, Entity, Box, ground, depth);

    /// <summary>The 1280 by 720 units once more, held to an edge or a corner of the real screen, whatever its shape.</summary>
    public Area Pinned(Align place) => OnScreen(Root, place, depth);

    /// <summary>A group as large as the real screen; pin things inside it to show and hide them together.</summary>
    public Area Layer(string name)
    {
        var layer = Root.AddChild(name);
        layer.Add<UiRect>().Stretch();
        return OnScreen(layer, Align.Center, depth);
    }

    /// <summary>An empty object with a rectangle over this area, for components of one's own.</summary>
    public Entity Add(string name)
    {
        var entity = Entity.AddChild(name);
        entity.Add<UiRect>().Place(Box);
        return entity;
    }

    /// <summary>A picture over the whole real screen, behind everything else of this canvas or layer.</summary>
    public UiImage Backdrop(string picture)
    {
        var image = Root.AddChild("Backdrop").Add(new UiImage { Sprite = Ui.Picture(picture) });
        image.Rect.Stretch();
        image.Entity.SiblingIndex = 0;
        return image;
    }

    /// <summary>Darkens the whole screen behind this canvas and keeps the pointer from it.</summary>
    public Area Shade()
    {
        Backdrop("skin/shade");
        return this;
    }

    /// <summary>Draws a ground; gives the room inside its margin.</summary>
    public Area Panel(Ground ground, float? margin = null)
    {
        var panel = Add(ground.ToString());
        if (ground != Ground.World)
        {
            panel.Add(new UiImage
            {
                Sprite = SkinSprites.Get(ground.ToString().ToLowerInvariant()),
                TakesPointer = ground != Ground.Glass,
            });
        }

        // A well is see-through: on wood it stays dark.
        var inside = Inside(panel, ground == Ground.Well ? Ground : ground);
        return margin is { } all ? inside.Inset(all) : ground switch
        {
            Ground.Page => inside.Inset(40, 44),
            Ground.Board => inside.Inset(24),
            Ground.Sheet or Ground.Slate => inside.Inset(16),
            _ => inside.Inset(8),
        };
    }

    /// <summary>A parchment window in the middle of this area, with a title board and, if it can be closed, a seal.</summary>
    public Area Window(Words title, float width, float height, Action? close = null) => Window(title, width, height, close, out _);

    public Area Window(Words title, float width, float height, Action? close, out UiText heading)
    {
        var page = Middle(width, height).Move(0, Gap).Panel(Ground.Page, 0);
        var board = page.Against(Align.Top, Math.Clamp(width * 0.45f, MathF.Min(280, width - 120), 420), 48).Move(0, -16).On(Ground.Board);
        board.Image("skin/title").Enabled = !title.IsNone;
        heading = board.Inset(36, 0).Text(title, 22, Align.Center, Palette.PaleGold, Typeface.Title);
        if (close is not null)
        {
            page.At(width - 38, -10, 48, 48).Seal(close);
        }

        return page.At(40, 48, width - 80, height - 48 - 36);
    }

    /// <summary>A line of a form, cut off the top: the label at the left; gives the room for its control.</summary>
    public Area Line(Words label, float controlShare = 0.5f, float height = 34) => Line(label, out _, controlShare, height);

    public Area Line(Words label, out UiText caption, float controlShare = 0.5f, float height = 34)
    {
        var line = Top(height).Group("Line");
        var control = line.Right(MathF.Round(Width * controlShare));
        caption = line.Text(label);
        return control;
    }

    internal static Area OnScreen(Entity root, Align place, int depth)
    {
        var anchor = new Vector2(place.Shares().X, 1 - place.Shares().Y);
        var frame = root.AddChild(place.ToString());
        frame.Add(new UiRect
        {
            AnchorMin = anchor,
            AnchorMax = anchor,
            Pivot = anchor,
            SizeDelta = new Vector2(Gui.UnitsWide, Gui.UnitsHigh),
        });
        return new Area(root, frame, new Rect(0, 0, Gui.UnitsWide, Gui.UnitsHigh), Ground.World, depth);
    }

    private Area With(Rect box) => new(Root, Entity, box, Ground, depth);

    private Area Inside(Entity entity, Ground ground) => new(Root, entity, new Rect(0, 0, Width, Height), ground, depth);

    private Area Cut(Rect taken, Rect rest)
    {
        Box = rest;
        return With(taken);
    }
}
