namespace Oathfield.Engine;

/// <summary>A window onto a content that is higher than itself, moved by the wheel, by dragging and by its bar.</summary>
public sealed class UiScrollView : UiElement, IDragHandler, IWheelHandler
{
    public const float BarWidth = 12;
    public const float BarGap = 4;

    /// <summary>Clips the content.</summary>
    public UiRect Viewport { get; private set; } = null!;

    /// <summary>The parent of what is scrolled; it hangs from the viewport's upper edge.</summary>
    public UiRect Content { get; private set; } = null!;

    /// <summary>It stands to the right of the view's own rectangle, and shows only when there is something to scroll.</summary>
    public UiRect VerticalBar { get; private set; } = null!;

    /// <summary>Units from the start.</summary>
    public float Offset
    {
        get => Content.AnchoredPosition.Y;
        set => Content.AnchoredPosition = new Vector2(Content.AnchoredPosition.X, Math.Clamp(value, 0, Range));
    }

    public float Range => MathF.Max(0, Content.Size.Y - Viewport.Size.Y);

    /// <summary>Makes an object with a rectangle a scroll view, with viewport, content and bar.</summary>
    public static UiScrollView AddTo(Entity entity)
    {
        var view = entity.Add<UiScrollView>();
        view.Viewport = entity.AddChild("Viewport").Add<UiMask>().Rect.Stretch();
        view.Content = view.Viewport.Entity.AddChild("Content").Add(new UiRect
        {
            AnchorMin = Vector2.UnitY,
            AnchorMax = Vector2.One,
            Pivot = new Vector2(0.5f, 1),
            SizeDelta = Vector2.Zero,
        });
        view.VerticalBar = entity.AddChild("Bar").Add(new UiRect
        {
            AnchorMin = Vector2.UnitX,
            AnchorMax = Vector2.One,
            Pivot = new Vector2(0, 0.5f),
            AnchoredPosition = new Vector2(BarGap, 0),
            SizeDelta = new Vector2(BarWidth, 0),
        });
        view.VerticalBar.Entity.Add(new Bar(view));
        return view;
    }

    void IDragHandler.OnDrag(PointerEvent pointer) => Offset += pointer.Delta.Y / Gui.Scale;

    void IWheelHandler.OnWheel(float notches) => Offset -= notches * Gui.WheelUnits;

    internal override void Show(in UiPass pass)
    {
        pass.Claim(this);

        // The content may have become shorter.
        if (Offset != 0)
        {
            UiLayout.Fit(Content);
            Offset = Offset;
        }
    }

    private sealed class Bar(UiScrollView view) : UiControl, IPointerHandler, IDragHandler
    {
        private float grip;

        void IPointerHandler.OnPointerDown(PointerEvent pointer)
        {
            // A press beside the thumb fetches it by its middle.
            var thumb = Thumb(Rect.ScreenRect);
            float within = Screen.Height - pointer.Position.Y - thumb.Y;
            grip = within >= 0 && within <= thumb.Height ? within : thumb.Height / 2;
            OnDrag(pointer);
        }

        public void OnDrag(PointerEvent pointer)
        {
            var box = Rect.ScreenRect;
            view.Offset = view.Range * (Screen.Height - pointer.Position.Y - box.Y - grip) / MathF.Max(1, box.Height - Thumb(box).Height);
        }

        internal override void Show(in UiPass pass)
        {
            if (view.Range >= 1)
            {
                pass.Claim(this);
                pass.List.Picture(Skin.VerticalBar.Background, pass.Box, pass.Tint);
                pass.List.Picture(Skin.VerticalThumb.Background, Thumb(pass.Box), pass.Tint, Look);
            }
        }

        private Rect Thumb(Rect box)
        {
            var (range, shown) = (view.Range, view.Viewport.Size.Y);
            float height = MathF.Max(box.Width * 2, box.Height * shown / (shown + range));
            return new Rect(box.X, box.Y + (box.Height - height) * (range > 0 ? view.Offset / range : 0), box.Width, height);
        }
    }
}
