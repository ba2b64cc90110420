namespace Oathfield.Engine;

/// <summary>Arranges the active children of its object, in their order.</summary>
public abstract class UiLayout : UiElement
{
    private readonly List<UiRect> rows = [];

    private protected UiLayout()
    {
    }

    /// <summary>The inner margin at the sides and at the ends, in units.</summary>
    public Vector2 Padding { get; set; }

    /// <summary>Its own rectangle becomes as long as its children need.</summary>
    public bool FitsContent { get; set; }

    /// <summary>Lets a rectangle's text or layout decide its size.</summary>
    internal static void Fit(UiRect rect)
    {
        var components = rect.Entity.Components;
        for (int i = 0; i < components.Length; i++)
        {
            if (components[i] is UiLayout { Enabled: true } layout)
            {
                layout.Arrange(layout.ActiveChildren());
            }
            else if (components[i] is UiText text && (text.FitsWidth || text.FitsHeight))
            {
                var (needed, size) = (text.PreferredSize, rect.Size);
                rect.SizeDelta += new Vector2(text.FitsWidth ? needed.X - size.X : 0, text.FitsHeight ? needed.Y - size.Y : 0);
            }
        }
    }

    internal override UiPass ForChildren(in UiPass pass) => pass with { Culls = true };

    private protected abstract void Arrange(List<UiRect> children);

    private protected void Grow(int axis, float length)
    {
        if (FitsContent)
        {
            var delta = Rect.SizeDelta;
            delta[axis] += length - Rect.Size[axis];
            Rect.SizeDelta = delta;
        }
    }

    private List<UiRect> ActiveChildren()
    {
        rows.Clear();
        for (int i = 0; i < Entity.ChildCount; i++)
        {
            var rect = Entity.Children[i].Get<UiRect>();
            if (rect.Alive() && rect.Entity.Active)
            {
                rows.Add(rect);
            }
        }

        return rows;
    }
}

/// <summary>Children one below the other, or side by side, each as long as it is.</summary>
public sealed class UiListLayout : UiLayout
{
    public bool Horizontal { get; set; }

    public float Spacing { get; set; }

    /// <summary>Children are made as wide as the list (as high, in a horizontal one).</summary>
    public bool Stretches { get; set; } = true;

    /// <summary>Where the children gather when they leave room.</summary>
    public Align Alignment { get; set; }

    private protected override void Arrange(List<UiRect> children)
    {
        var (along, across) = Horizontal ? (0, 1) : (1, 0);
        float breadth = Rect.Size[across] - 2 * Padding[across];
        float length = children.Count > 0 ? -Spacing : 0;
        foreach (var child in children)
        {
            var size = child.SizeDelta;
            size[across] = Stretches ? breadth : size[across];
            child.SetAnchor(Vector2.UnitY);
            child.SizeDelta = size;
            Fit(child);
            length += child.SizeDelta[along] + Spacing;
        }

        Grow(along, length + 2 * Padding[along]);
        var (shares, corner) = (Alignment.Shares(), Padding);
        corner[along] += (Rect.Size[along] - 2 * Padding[along] - length) * shares[along];
        foreach (var child in children)
        {
            corner[across] = Padding[across] + (breadth - child.SizeDelta[across]) * shares[across];
            child.Place(new Rect(corner, child.SizeDelta));
            corner[along] += child.SizeDelta[along] + Spacing;
        }
    }
}

/// <summary>Children in equal cells, row by row.</summary>
public sealed class UiGridLayout : UiLayout
{
    public Vector2 CellSize { get; set; } = new(100);

    public Vector2 Spacing { get; set; }

    /// <summary>0 takes as many as fit, and shares what is left between both sides.</summary>
    public int Columns { get; set; }

    private protected override void Arrange(List<UiRect> children)
    {
        var pitch = CellSize + Spacing;
        int columns = Columns > 0 ? Columns : Math.Max(1, (int)((Rect.Size.X - 2 * Padding.X + Spacing.X + 0.01f) / pitch.X));
        var corner = Columns > 0 ? Padding : Padding with { X = (Rect.Size.X - columns * pitch.X + Spacing.X) / 2 };
        for (int i = 0; i < children.Count; i++)
        {
            children[i].Place(new Rect(corner + pitch * new Vector2(i % columns, i / columns), CellSize));
        }

        int rows = (children.Count + columns - 1) / columns;
        Grow(1, MathF.Max(0, rows * pitch.Y - Spacing.Y) + 2 * Padding.Y);
    }
}
