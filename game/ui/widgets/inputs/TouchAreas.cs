/// <summary>An unseen rectangle that tells how far a finger dragged inside it in this frame, y upwards.</summary>
public class gui_touch_area : FractionWidget
{
    public EnumGuiAxis scale_axis;
    public Vector2 move_delta;

    public gui_touch_area() => set_orintation = true;

    public float scale_temp => Unit;

    protected override void OnFrame()
    {
        Place(UnitOf(scale_axis), offset_position * Screen.Size);
        move_delta = Functions.IsMoved(this, rect);
    }

    /// <summary>It takes the presses in it, which is how a drag is known to have begun here.</summary>
    protected override void Draw() => Gui.Block(rect);
}

/// <summary>A handle by which the player drags a control to another place on the screen.</summary>
public class gui_move_button : Widget
{
    /// <summary>The second picture lies under the first.</summary>
    public Texture? texture = WidgetLook.Picture(WidgetLook.Selection);
    public Texture? texture2;
    public Color normalColor = Color.White;
    public float alpha = 1;
    public float scale = 1;
    public bool center = true;
    public bool proporce = true;
    /// <summary>The object's local position is moved even if it has a canvas rectangle.</summary>
    public bool transform_position;

    public bool pressed;
    /// <summary>The touch began on the handle.</summary>
    public bool can_pressed;
    public Rect rect;
    public UiRect? rect_transform;
    public Vector2 touch_pos;
    public Vector2 touch_offset_pos;

    // For a scene's author; no rule reads these.
    public bool down_pressed;
    public UiImage? image;

    /// <summary>The point that is moved, in pixels from the top left.</summary>
    private Vector2 Anchor
    {
        get => (OnCanvas ? new Vector2(rect_transform!.AnchorMin.X, 1 - rect_transform.AnchorMin.Y) : LocalPosition) * Screen.Size;
        set
        {
            var share = value / Screen.Size;
            if (OnCanvas)
            {
                rect_transform!.SetAnchor(new Vector2(share.X, 1 - share.Y));
            }
            else
            {
                Entity.LocalPosition = new Vector3(share, 0);
            }
        }
    }

    private bool OnCanvas => rect_transform.Alive() && !transform_position;

    protected override void OnCreate() => (image, rect_transform) = (Get<UiImage>(), Get<UiRect>());

    protected override void OnLateFrame()
    {
        pressed = down_pressed = false;
        var size = scale * (OnCanvas
            ? rect_transform!.SizeDelta * gui_convas_button.SizeFactor * Third
            : LocalScale * (proporce ? new Vector2(Third) : Screen.Size));
        rect = new Rect(center ? Anchor - size / 2 : Anchor, size);
        if (!InputGated)
        {
            Drag();
        }
    }

    protected override void Draw()
    {
        Gui.DrawTexture(rect, texture2);
        DrawPicture(rect, texture, normalColor.WithAlpha(alpha));
    }

    private void Drag()
    {
        // A mouse outruns a small handle in one frame: while it holds the handle, it need not stay inside.
        if ((can_pressed && Input.Touches is [{ FingerId: 0 } mouse] && !Input.HasTouchScreen ? mouse : TouchIn(rect)) is not { } touch)
        {
            can_pressed = false;
            return;
        }

        touch_pos = OnScreen(touch);
        if (touch.Phase == TouchPhase.Began)
        {
            down_pressed = can_pressed = rect.Contains(touch_pos);
            touch_offset_pos = Anchor - touch_pos;
        }

        pressed = can_pressed;
        if (pressed)
        {
            Anchor = Vector2.Clamp(touch_pos + touch_offset_pos, Vector2.Zero, Screen.Size);
        }
    }
}
