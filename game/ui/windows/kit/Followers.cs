/// <summary>Keeps a rectangle's insets or size in step with another's size.</summary>
public class ui_edit : Component
{
    public UiRect? target;
    public UiRect? edit;
    public bool size_to_posX;
    public bool size_left;
    public bool size_right;
    public bool size_top;
    public bool size_bottom;
    public float factor = 1;

    /// <summary>Added to the left and to the right inset.</summary>
    public Vector2 offset_x;

    /// <summary>Added to the top and to the bottom inset.</summary>
    public Vector2 offset_y;
    public bool snap_size_x;
    public bool snap_size_y;
    public Vector2 snap_size_padding;

    /// <summary>The largest size to follow; 0 for no limit.</summary>
    public Vector2 snap_max_size;
    public UiRect? snap_max_target;

    public void UpdateUI()
    {
        if (!target.Alive() || !edit.Alive())
        {
            return;
        }

        var inset = WindowKit.ShownSize(target) * factor;
        if (size_to_posX)
        {
            edit.SetLeft(inset.X);
        }

        if (size_left)
        {
            edit.SetLeft(inset.X + offset_x.X);
        }

        if (size_right)
        {
            edit.SetRight(inset.X + offset_x.Y);
        }

        if (size_top)
        {
            edit.SetTop(inset.Y + offset_y.X);
        }

        if (size_bottom)
        {
            edit.SetBottom(inset.Y + offset_y.Y);
        }

        if (snap_size_x)
        {
            edit.SizeDelta = edit.SizeDelta with { X = Snapped(target, 0) };
        }

        if (snap_size_y)
        {
            edit.SizeDelta = edit.SizeDelta with { Y = Snapped(target, 1) };
        }
    }

    protected override void OnFrame() => UpdateUI();

    private float Snapped(UiRect followed, int axis)
    {
        float size = followed.SizeDelta[axis];
        float ownLimit = snap_max_size[axis] > 0 ? snap_max_size[axis] : size;
        float limit = snap_max_target.Alive() ? snap_max_target.SizeDelta[axis] : ownLimit;
        return snap_size_padding[axis] + Drel.Functions.Clamp(size, 0, limit);
    }
}

/// <summary>Gives a rectangle the size of its target, every frame.</summary>
public class ui_copy_params : Component
{
    public UiRect? current;
    public UiRect? target;
    public bool sizeDeltaX;
    public bool sizeDeltaY;

    protected override void OnFrame()
    {
        if (!current.Alive() || !target.Alive())
        {
            return;
        }

        var own = current.SizeDelta;
        var wanted = target.SizeDelta;
        current.SizeDelta = new Vector2(sizeDeltaX ? wanted.X : own.X, sizeDeltaY && wanted.Y != 0 ? wanted.Y : own.Y);
    }
}

/// <summary>Gives its target the size of a rectangle, once.</summary>
public class ui_copy_params_start : Component
{
    public UiRect? current;
    public UiRect? target;
    public bool sizeDeltaX;
    public bool sizeDeltaY;

    protected override void OnStart()
    {
        if (current.Alive() && target.Alive())
        {
            target.SizeDelta = new Vector2((sizeDeltaX ? current : target).SizeDelta.X, (sizeDeltaY ? current : target).SizeDelta.Y);
        }
    }
}

/// <summary>Makes its rectangle as wide as a share of the screen's height.</summary>
public class ui_element : Component
{
    public float scale = 1;
    public UiRect? rect_transform;

    protected override void OnStart() => rect_transform = Entity.Get<UiRect>();

    protected override void OnFrame()
    {
        if (rect_transform.Alive())
        {
            rect_transform.SizeDelta = rect_transform.SizeDelta with { X = scale * Screen.Height };
        }
    }
}

/// <summary>Puts a scroll view's content back at its start whenever it is shown.</summary>
public class ui_scroll_content : Component
{
    public bool on_enable;

    public void ResetScroll()
    {
        var rect = Entity.Get<UiRect>();
        if (rect.Alive())
        {
            rect.OffsetMax = Vector2.Zero;
        }
    }

    protected override void OnEnable()
    {
        if (on_enable)
        {
            ResetScroll();
        }
    }
}

/// <summary>Lays its rectangle out again shortly after it starts, when its contents have their sizes.</summary>
public class ui_rebuild_layout : Component
{
    public void Rebuild()
    {
        var rect = Entity.Get<UiRect>();
        if (rect.Alive())
        {
            rect.RebuildLayout();
        }
    }

    protected override void OnStart() => Invoke(nameof(Rebuild), 0.1f);
}
