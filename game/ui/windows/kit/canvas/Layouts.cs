namespace Drel;

/// <summary>Sizes the cells of a grid so that a fixed number of them fills a row or a column.</summary>
public class ui_grid_layout_cell_size : Component
{
    public Axis expand;
    public RatioMode ratioMode;
    public float cellRatio = 1;
    public UiRect? target_width;
    public UiRect? transform;
    public UiGridLayout? grid;

    private Vector2 sizedFor;

    public enum Axis
    {
        X = 0,
        Y = 1,
        Width = 2,
    }

    public enum RatioMode
    {
        Free = 0,
        Fixed = 1,
    }

    public void UpdateCellSize()
    {
        if (!grid.Alive() || !transform.Alive())
        {
            return;
        }

        sizedFor = transform.Size;
        int count = Math.Max(grid.Columns, 1);
        var share = (sizedFor - 2 * grid.Padding - grid.Spacing * (count - 1)) / count;
        var cell = grid.CellSize;
        bool keepsRatio = ratioMode == RatioMode.Fixed;
        if (expand == Axis.X)
        {
            grid.CellSize = new Vector2(share.X, keepsRatio ? share.X * cellRatio : cell.Y);
        }
        else if (expand == Axis.Y)
        {
            grid.CellSize = new Vector2(keepsRatio ? share.Y * cellRatio : cell.X, share.Y);
        }
        else if (target_width.Alive())
        {
            float width = (target_width.Size.X - 2 * grid.Padding.X) / count;
            grid.CellSize = new Vector2(keepsRatio ? width : cell.X, width * cellRatio);
        }
    }

    protected override void OnCreate()
    {
        transform = Entity.Get<UiRect>();
        grid = Entity.Get<UiGridLayout>();
    }

    protected override void OnStart() => UpdateCellSize();

    protected override void OnFrame()
    {
        if (transform.Alive() && transform.Size != sizedFor)
        {
            UpdateCellSize();
        }
    }
}

/// <summary>Keeps a panel clear of a neighbour that comes and goes.</summary>
public class ui_edit_element : Component
{
    public UiRect? target;
    public UiRect? edit;
    public bool snap_left;
    public bool snap_right;
    public bool snap_top;
    public bool snap_bottom;
    public float snap_factor = 1;

    /// <summary>Added to the left and to the right inset.</summary>
    public Vector2 snap_offset_x;

    /// <summary>Added to the top and to the bottom inset.</summary>
    public Vector2 snap_offset_y;

    public void UpdateUI()
    {
        if (!target.Alive() || !edit.Alive())
        {
            return;
        }

        var inset = WindowKit.ShownSize(target) * snap_factor;
        if (snap_left)
        {
            edit.SetLeft(inset.X + snap_offset_x.X);
        }

        if (snap_right)
        {
            edit.SetRight(inset.X + snap_offset_x.Y);
        }

        if (snap_top)
        {
            edit.SetTop(inset.Y + snap_offset_y.X);
        }

        if (snap_bottom)
        {
            edit.SetBottom(inset.Y + snap_offset_y.Y);
        }
    }

    protected override void OnFrame() => UpdateUI();
}

/// <summary>Puts its rectangle back at the start of its scroll view, once or whenever it is shown.</summary>
public class ui_element_functions : Component
{
    public bool on_enable;
    public bool reset_scroll;

    public void ResetScroll() => WindowKit.ResetOffsets(Entity.Get<UiRect>());

    public void LoadFunctions()
    {
        if (reset_scroll)
        {
            ResetScroll();
        }
    }

    protected override void OnCreate()
    {
        if (!on_enable)
        {
            LoadFunctions();
        }
    }

    protected override void OnEnable()
    {
        if (on_enable)
        {
            LoadFunctions();
        }
    }
}

/// <summary>Gives a button the size that the player chose, whenever it appears.</summary>
public class ui_button_settings : Component
{
    public IEnumerator<Wait> SetButton()
    {
        yield return Wait.RealSeconds(0.01f);
        if (Entity.Get<UiRect>().Alive())
        {
            Entity.LocalScale = new Vector3(1 + 0.1f * sc_info_simple.controll_info.bb_scale);
        }
    }

    protected override void OnEnable() => StartRoutine(SetButton());
}

/// <summary>Shows the player's money.</summary>
public class ui_money_element : Component
{
    public UiText? text;

    protected override void OnFrame()
    {
        if (text.Alive() && sc_info.instance.Alive())
        {
            text.Text = sc_info.instance.money.ToString();
        }
    }
}
