using Oathfield.Engine.Widgets;

/// <summary>The main button: windows poll <see cref="ButtonWidget.down_pressed"/> in their frame update.</summary>
public class gui_button2 : ButtonWidget
{
    private const float ArmingSeconds = 0.01f;

    public bool draw_text = true;
    public EnumButtonPressType pressed_type;
    /// <summary>A key that taps it too.</summary>
    public Key key;
    public float shadow_button_size = 3;
    public float alpha_text = 1;
    public float rotate;
    public float rotate_speed;
    /// <summary>A small picture on the face: at the left of a caption, in the middle without one.</summary>
    public Texture? icon;
    /// <summary>While one of these is held, this button does nothing.</summary>
    public gui_button2[] can_press_buttons = [];
    /// <summary>Put on the clipboard by every tap.</summary>
    public string text_copy = "";
    public Action? event_down_pressed;

    /// <summary>A touch began on the button and has neither ended nor become a drag.</summary>
    public bool touched;
    /// <summary>Off for a moment after it is enabled, so that the touch which opened a window presses nothing in it.</summary>
    public bool can_press = true;

    public void IsPressed()
    {
        if (CanPressButtons() && TouchIn(Seen(rect)) is { } touch)
        {
            if (touch.Phase == TouchPhase.Began)
            {
                touched = true;
            }
            else if (ScrollCancels)
            {
                touched = false;
            }

            if (IsTap(touch.Phase))
            {
                ReportTap();
            }

            pressed = true;
        }

        if (AnyTouchEnded)
        {
            touched = false;
        }

        if (can_press && key != Key.None && !InputGated && !Gui.IsTyping && Input.Pressed(key))
        {
            ReportTap();
        }
    }

    public bool CanPressButtons()
    {
        foreach (var other in can_press_buttons)
        {
            if (other.pressed)
            {
                return false;
            }
        }

        return can_press;
    }

    public void DownPressed()
    {
        if (!string.IsNullOrEmpty(text_copy))
        {
            CopyText(text_copy);
        }
    }

    public void CopyText(string copied) => App.Clipboard = copied;

    public Vector2 GetOrintation(float width, float height) => Functions.GetOrintation(orintation, new Vector2(width, height));

    public IEnumerator<Wait> CanPress()
    {
        yield return Wait.RealSeconds(ArmingSeconds);
        can_press = true;
    }

    protected override void OnEnable()
    {
        can_press = touched = pressed = down_pressed = false;
        StartRoutine(CanPress());
    }

    protected override void OnFrame() => rotate += Time.Delta * rotate_speed;

    protected override void OnLateFrame()
    {
        float unit = UnitOf(size_x, size_y);
        Place(unit, offset_position / 10 * unit);
        pressed = down_pressed = false;
        IsPressed();
    }

    protected override void Draw()
    {
        ClipToWindow();
        Gui.Block(rect, wheelToo: false);
        if (!Gui.IsDrawing)
        {
            return;
        }

        UseSkin(gui_skin, res_gui_skin);
        if (shadow_button)
        {
            DrawFace(rect.Shifted(new Vector2(shadow_button_size * FineUnit)), HalfBlack, Look.Normal);
        }

        DrawSelection(behind: true);
        Turn(rotate, rect);
        DrawFace(rect, Tint, LookOf(Seen(rect), pressed, select && texture_select is null));
        DrawIcon();
        DrawSelection(behind: false);
        Turn(-rotate, rect);
        if (draw_text)
        {
            DrawCaption(gui_style_text, alpha_text);
        }
    }

    private void DrawIcon()
    {
        var place = string.IsNullOrEmpty(text) ? rect.Shrunk(rect.Height / 7) : (rect with { Width = rect.Height }).Shrunk(rect.Height / 4);
        DrawPicture(place, icon, Color.White.WithAlpha(alpha));
    }

    private bool IsTap(TouchPhase phase) => pressed_type switch
    {
        EnumButtonPressType.pressed_down => phase == TouchPhase.Began,
        EnumButtonPressType.pressed_up => phase == TouchPhase.Ended && touched,
        _ => false,
    };

    private void ReportTap()
    {
        // The sound comes first: a listener may hide the button.
        PlaySound();
        event_down_pressed?.Invoke();
        DownPressed();
        down_pressed = true;
    }
}
