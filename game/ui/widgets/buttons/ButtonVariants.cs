/*
 * Implements the concrete buttons and two helpers that move or scale existing objects. A button's
 * frame step first places its rectangle, then tests the touches against it and sets down_pressed
 * anew, so a tap is visible to readers only until that button's next step. The draw step paints
 * from the flags left by the frame step. The buttons differ in what counts as a tap, in what they
 * remember and in what a tap sets off.
 */
using Oathfield.Engine.Widgets;

/// <summary>The oldest button: tapped at touch-down, drawn by a style of its own.</summary>
public class gui_button : ButtonWidget
{
    public GuiStyle? gui_style = GuiSkin.Default.Button.Copy();

    protected override void OnLateFrame()
    {
        Place(Third);
        Poll();
    }

    protected override void Draw()
    {
        if (gui_style is not null)
        {
            // The result only feeds button_pressed. The tap itself comes from Poll, so a null
            // style removes the look but not the function.
            button_pressed = Gui.Button(rect, null, gui_style);
        }

        var style = CaptionStyle(gui_style_text);
        if (Shadow)
        {
            DrawText(rect.Shifted(shadow_size, shadow_size), text, style, Color.Black);
        }

        DrawText(rect, text, style, Color.White);
    }
}

/// <summary>A button that draws nothing and hands its caption to a canvas text.</summary>
public class gui_button_empty : ButtonWidget
{
    public AudioClip? sound;
    public UiText? ui_text;

    protected override void OnLateFrame()
    {
        if (ui_text.Alive())
        {
            ui_text.Text = text;
        }

        // Placing comes before polling, because Poll tests the touches against the rectangle set
        // here.
        Place(Third);
        Poll();
        button_pressed = down_pressed;
        if (down_pressed)
        {
            PlaySound(sound);
        }
    }
}

/// <summary>A button that stays down: every touch-down flips <see cref="ButtonWidget.pressed"/>.</summary>
public class gui_button_active : ButtonWidget
{
    /// <summary>The scale value is the screen's shorter side.</summary>
    public bool one_axis;

    protected override bool Scrolls => false;

    protected override void OnLateFrame()
    {
        Place(one_axis ? Math.Min(Screen.Width, Screen.Height) : Third);
        // Poll is not used here: it would overwrite pressed with the mere presence of a touch,
        // while this button keeps its state in that flag.
        down_pressed = TouchIn(rect) is { Phase: TouchPhase.Began };
        // Flips only in the frame of a touch-down: false becomes true, and the following frames,
        // with down_pressed false, leave it so until the next touch-down.
        pressed ^= down_pressed;
        if (down_pressed)
        {
            PlaySound();
        }
    }

    protected override void Draw()
    {
        Gui.Block(rect, wheelToo: false);
        UseSkin(gui_skin, res_gui_skin);
        DrawImageShadow();
        DrawFace(rect, Tint, LookOf(rect, held: false, selected: pressed));
        DrawCaption(gui_style_text);
    }
}

/// <summary>A hint that blinks until it has been pressed once, ever.</summary>
public class gui_button_help : ButtonWidget
{
    private const float BlinkSeconds = 0.5f;

    public AudioClip? sound;
    /// <summary>Follows the object's name in the key under which the press is remembered.</summary>
    public string save_button_pressed = "";
    /// <summary>It is still shown: true until it was pressed.</summary>
    public bool has_pressed;
    public bool draw;
    public float draw_timer;

    /// <summary>
    /// Objects with the same name and suffix share one remembered press, and renaming the object
    /// makes the hint appear again.
    /// </summary>
    private string Key => Entity.Name + save_button_pressed;

    protected override void OnStart() => has_pressed = !Prefs.Has(Key);

    protected override void OnLateFrame()
    {
        float unit = UnitOf(size_x, size_y);
        Place(unit, offset_position / 10 * unit);
        Poll();
        // While input is gated the blinking stands still and no press is remembered.
        if (InputGated)
        {
            return;
        }

        draw_timer += Time.Delta;
        // Half a second hidden, then half a second shown; draw starts false, so the hint begins
        // hidden.
        if (draw_timer > BlinkSeconds)
        {
            (draw_timer, draw) = (0, !draw);
        }

        if (!down_pressed)
        {
            return;
        }

        PlaySound(sound);
        Prefs.SetInt(Key, 1);
        has_pressed = false;
    }

    protected override void Draw()
    {
        if (!has_pressed || !draw)
        {
            return;
        }

        DrawImageShadow();
        DrawSelection(behind: true);
        DrawPicture(rect, texture, Tint, LookOf(rect, pressed));
        DrawSelection(behind: false);
        DrawCaption(gui_style_text);
    }
}

/// <summary>A button that opens a web address.</summary>
public class gui_button_link : ButtonWidget
{
    /// <summary>Without an image it is drawn as a box.</summary>
    public bool box;
    public float rotate;
    public float rotate_speed;
    public GuiSkin? skin_0;
    public string link = "";

    protected override void OnLateFrame()
    {
        float unit = UnitOf(size_x, size_y);
        Place(unit, offset_position * unit);
        Poll();
        if (!InputGated)
        {
            rotate += Time.Delta * rotate_speed;
        }
    }

    protected override void Draw()
    {
        UseSkin(skin_0);
        Turn(rotate, rect);
        DrawImageShadow();
        if (texture is not null)
        {
            DrawFace(rect, Tint, LookOf(rect, pressed));
        }
        else if (box)
        {
            DrawBox(rect, Gui.IsHovered(rect) ? Gui.Lit(Tint) : Tint);
        }

        // The link opens from the hidden button's result within the draw step, not from
        // down_pressed; Poll's pressed only affects the look.
        if (HiddenButton(rect))
        {
            App.OpenLink(link);
        }

        DrawCaption(gui_style_text);
    }
}

/// <summary>The newer button, placed by axes: tapped on release, unless the touch became a drag.</summary>
public class gui_new_button : AxisTextWidget
{
    /// <summary>With a skin it looks like that skin's button instead of its box.</summary>
    public bool button_skin = true;
    public Color color_pressed = Color.Gray;
    public Action? event_down_pressed;

    public bool selected;
    public bool pressed;
    public bool down_pressed;
    public bool touched;

    /// <summary>
    /// Forgets a touch that began before the button was disabled, so its release cannot count as a
    /// tap after the button returns.
    /// </summary>
    protected override void OnEnable() => touched = pressed = down_pressed = false;

    /// <summary>
    /// A tap needs a touch-down on the button, which sets touched, and a release on it while
    /// touched still holds. A scroll window that reports can_press as false clears touched in
    /// between; that check precedes the release check, so a release in the same frame is no tap
    /// either.
    /// </summary>
    protected override void OnFrame()
    {
        PlaceWithText(text_params.use);
        var touch = TouchIn(Seen);
        (pressed, down_pressed) = (touch is not null, false);
        if (touch is { Phase: TouchPhase.Began })
        {
            touched = true;
        }
        else if (pressed && scroll_window.Alive() && !scroll_window.update_scroll.can_press)
        {
            touched = false;
        }
        else if (touch is { Phase: TouchPhase.Ended } && touched)
        {
            ReportTap();
        }

        // Must follow the tap check, which still needs touched. A release by any finger clears it,
        // so lifting outside the button leaves nothing behind for a later release.
        if (AnyTouchEnded)
        {
            touched = false;
        }
    }

    protected override void Draw()
    {
        bool skinned = BeginDrawing();
        // Comes before the exit below, so that it also runs in passes that paint nothing.
        Gui.Block(rect, wheelToo: false);
        if (!Gui.IsDrawing)
        {
            return;
        }

        var (tint, look) = (pressed || selected ? color_pressed : color_normal, LookOf(Seen, pressed, selected));
        if (skinned && shadow_box)
        {
            DrawPlate(rect_shadow, color_shadow, Look.Normal);
        }

        if (skinned)
        {
            DrawPlate(rect, tint, look);
        }

        DrawImage(tint, look);
        if (text_params.use)
        {
            Functions.DrawText(text, rect_text, temp_text_params, Color.White);
        }
        else
        {
            DrawStyled(gui_style, shadow_text);
        }
    }

    private void DrawPlate(Rect box, Color tint, Look look)
    {
        Gui.Color = tint;
        if (button_skin)
        {
            Gui.ButtonLook(box, look);
        }
        else
        {
            Gui.Box(box);
        }
    }

    private void ReportTap()
    {
        PlaySound();
        // Handlers run before the flag is raised, so one that reads down_pressed still sees false.
        event_down_pressed?.Invoke();
        down_pressed = true;
    }
}

/// <summary>Slides a set of buttons in from a side, each further out than the one before, and back.</summary>
public class gui_button_animation : Component
{
    private const float LeavingSlowdown = 3;
    private const float SoundVolume = 0.5f;

    public EnumBA type;
    public float start_position = 1;
    public float speed = 10;
    public float step = 0.5f;
    public AudioSource? audio_source;
    public AudioClip? sound;
    public Entity[] button = [];

    /// <summary>Where the buttons are heading, where they belong, and where they hide.</summary>
    public Vector3[] button_position = [];
    public Vector3[] button_start_position = [];
    public Vector3[] button_end_position = [];
    public float temp_speed;

    public enum EnumBA
    {
        up = 0,
        down = 1,
        left = 2,
        right = 3,
    }

    /// <summary>
    /// The way from a button's home to its hiding place. For up that is towards negative Y, so the
    /// type names the movement of sliding in. An unknown value gives zero, and the buttons hide at
    /// home.
    /// </summary>
    private Vector3 Direction => type switch
    {
        EnumBA.up => -Vector3.UnitY,
        EnumBA.down => Vector3.UnitY,
        EnumBA.left => -Vector3.UnitX,
        EnumBA.right => Vector3.UnitX,
        _ => Vector3.Zero,
    };

    /// <summary>
    /// Only picks the target and the speed; OnFrame does the moving. With a speed of 10, buttons
    /// come in at 10 and leave at about 3.3.
    /// </summary>
    public void Animate(bool start)
    {
        button_position = start ? button_start_position : button_end_position;
        temp_speed = start ? speed : speed / LeavingSlowdown;
        if (audio_source.Alive())
        {
            audio_source.Play();
        }
        else if (sound is not null)
        {
            Sound.PlayAt(sound, Entity.Position, SoundVolume);
        }
    }

    protected override void OnCreate()
    {
        // If disabled at creation, the position arrays stay empty and the buttons stay where the
        // scene put them.
        if (!Enabled)
        {
            return;
        }

        // The homes must be read before the loop below moves the buttons away.
        button_start_position = [.. button.Select(each => each.Position)];
        // With the default start_position 1 and step 0.5, the first three buttons hide 0.5, 1 and
        // 1.5 units from home.
        button_end_position = [.. button_start_position.Select((home, i) => home + Direction * start_position * step * (i + 1))];
        for (int i = 0; i < button.Length; i++)
        {
            button[i].Position = button_end_position[i];
        }
    }

    protected override void OnStart() => Animate(true);

    protected override void OnFrame()
    {
        // Runs over the targets, not the buttons, so button must not become shorter than the
        // arrays built in OnCreate.
        for (int i = 0; i < button_position.Length; i++)
        {
            // Covers a fraction of the remaining way, so buttons slow down as they near the
            // target: at speed 10 a frame of 0.02 seconds covers a fifth.
            button[i].Position = Maths.Lerp(button[i].Position, button_position[i], temp_speed * Time.Delta);
        }
    }
}

/// <summary>Sizes a back button by the player's setting whenever it appears.</summary>
public class gui_button_back : Component
{
    // For a scene's author; no rule reads this.
    public Vector2 start_pos;

    protected override void OnEnable()
    {
        int setting = sc_info_simple.controll_info.bb_scale;
        // A canvas object starts from full size, other objects from 0.08: a setting of 5 gives 1.5
        // or 0.13 on each axis. The setting is read only on enabling, so a change shows the next
        // time the button appears.
        Entity.LocalScale = new Vector3(Get<UiRect>().Alive() ? 1 + 0.1f * setting : 0.08f + 0.01f * setting);
    }
}
