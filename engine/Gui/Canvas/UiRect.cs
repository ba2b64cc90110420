namespace Oathfield.Engine;

/// <summary>
/// The rectangle of a canvas element, in units with y upwards. Anchors are shares of the parent's rectangle. The object's
/// local scale and its local rotation about z act around the pivot.
/// </summary>
public sealed class UiRect : Component
{
    public Vector2 AnchorMin { get; set; } = new(0.5f);

    public Vector2 AnchorMax { get; set; } = new(0.5f);

    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition { get; set; }

    /// <summary>How much larger the rectangle is than the span of its anchors: its size when they meet.</summary>
    public Vector2 SizeDelta { get; set; } = new(100);

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin { get => AnchoredPosition - SizeDelta * Pivot; set => SetOffsets(value, OffsetMax); }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax { get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot); set => SetOffsets(OffsetMin, value); }

    public Vector2 Size => AnchorMin == AnchorMax && !IsCanvas ? SizeDelta : Placement.Units;

    /// <summary>Where it lies on the screen, rotation aside: pixels from the top left.</summary>
    public Rect ScreenRect => Placement.Box;

    /// <summary>Where the pivot lies on the screen: pixels from the bottom left, as touches count.</summary>
    public Vector2 ScreenPosition
    {
        get
        {
            var box = ScreenRect;
            return new Vector2(box.X, Screen.Height - box.Y - box.Height) + box.Size * Pivot;
        }

        set => AnchoredPosition += (value - ScreenPosition) / Vector2.Max(ParentPlacement.Scale, new Vector2(1e-6f));
    }

    internal Placement Placement => IsCanvas ? Placement.OfScreen : PlaceIn(ParentPlacement);

    private bool IsCanvas => Entity.Get<UiCanvas>().Alive();

    private Placement ParentPlacement
    {
        get
        {
            for (var parent = Entity.Parent; parent.Alive(); parent = parent.Parent)
            {
                var rect = parent.Get<UiRect>();
                if (rect.Alive())
                {
                    return rect.Placement;
                }
            }

            return Placement.OfScreen;
        }
    }

    /// <summary>Puts both anchors on one point.</summary>
    public void SetAnchor(Vector2 anchor) => AnchorMin = AnchorMax = anchor;

    /// <summary>Fills the parent, less a margin at the sides and another at the ends.</summary>
    public UiRect Stretch(float sides = 0, float ends = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SetOffsets(new Vector2(sides, ends), new Vector2(-sides, -ends));
        return this;
    }

    /// <summary>A point of the screen (pixels from the bottom left) in units from the pivot.</summary>
    public Vector2 ScreenToLocal(Vector2 point) => (point - ScreenPosition) / Placement.Scale;

    /// <summary>Sizes and arranges everything in it at once. The canvas does so by itself before it draws.</summary>
    public void RebuildLayout()
    {
        UiLayout.Fit(this);
        for (int i = 0; i < Entity.ChildCount; i++)
        {
            var child = Entity.Children[i].Get<UiRect>();
            if (child.Alive() && child.Entity.Active)
            {
                child.RebuildLayout();
            }
        }
    }

    /// <summary>Lays it at a place counted from its parent's upper left corner, y downwards.</summary>
    public void Place(Rect box)
    {
        SetAnchor(Vector2.UnitY);
        SizeDelta = box.Size;
        AnchoredPosition = new Vector2(box.X, -box.Y - box.Height) + box.Size * Pivot;
    }

    internal Placement PlaceIn(in Placement parent)
    {
        var units = parent.Units * (AnchorMax - AnchorMin) + SizeDelta;
        var pivot = (parent.Units * (AnchorMin + (AnchorMax - AnchorMin) * Pivot) + AnchoredPosition) * parent.Scale;
        var onScreen = new Vector2(parent.Box.X + pivot.X, parent.Box.Y + parent.Box.Height - pivot.Y);
        var scale = parent.Scale * new Vector2(Entity.LocalScale.X, Entity.LocalScale.Y);
        var size = units * scale;
        var turn = parent.Turn;
        if (!Entity.LocalRotation.IsIdentity)
        {
            var side = Vector3.Transform(Vector3.UnitX, Entity.LocalRotation);
            turn = Matrix3x2.CreateRotation(-MathF.Atan2(side.Y, side.X), onScreen) * turn;
        }

        return new Placement(new Rect(onScreen - size * new Vector2(Pivot.X, 1 - Pivot.Y), size), units, scale, turn);
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + SizeDelta * Pivot;
    }
}

/// <summary>A rectangle worked out: its pixels, its size in units, the pixels per unit within it and its rotation.</summary>
internal readonly record struct Placement(Rect Box, Vector2 Units, Vector2 Scale, Matrix3x2 Turn)
{
    public static Placement OfScreen
    {
        get
        {
            var (size, scale) = (new Vector2(Screen.Width, Screen.Height), Gui.Scale);
            return new Placement(new Rect(Vector2.Zero, size), size / scale, new Vector2(scale), Matrix3x2.Identity);
        }
    }
}
