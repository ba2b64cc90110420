namespace Oathfield.Engine.Widgets;

/// <summary>Small sums with rectangles on the screen.</summary>
public static class Boxes
{
    /// <summary>Smaller by a margin at the sides and another at the ends; negative margins widen.</summary>
    public static Rect Shrunk(this Rect box, float sides, float ends) =>
        new(box.X + sides, box.Y + ends, box.Width - 2 * sides, box.Height - 2 * ends);

    public static Rect Shrunk(this Rect box, float margin) => box.Shrunk(margin, margin);

    public static Rect Shifted(this Rect box, float x, float y) => new(box.X + x, box.Y + y, box.Width, box.Height);

    public static Rect Shifted(this Rect box, Vector2 by) => box.Shifted(by.X, by.Y);

    /// <summary>What both rectangles cover; without a size when they do not meet.</summary>
    public static Rect Within(this Rect box, Rect other)
    {
        var low = Vector2.Max(box.Position, other.Position);
        return new Rect(low, Vector2.Max(Vector2.Min(box.Position + box.Size, other.Position + other.Size) - low, Vector2.Zero));
    }
}
