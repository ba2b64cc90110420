/*
 * Reads touches on buttons and a joystick, and gathers button states and view turning for the
 * game. CentredWidget works out the box; OlderButton and Joystick test touches against it in
 * OnFrame and store the outcome, which Draw and the getters then read. InputManager polls its
 * eight buttons in its own OnFrame, where it also turns rotation into view. Rotation is filled in
 * OnLateFrame, so a drag reaches view in a later OnFrame.
 */
using Oathfield.Engine.Widgets;

/// <summary>An older widget, centred on its object's world position and sized in means of the screen's sides.</summary>
public abstract class CentredWidget : Widget
{
    protected Rect Box
    {
        get
        {
            // With a scale of 0.1 on a screen of 1000 by 600, the mean side is 800 and the box is
            // 80 pixels; taking off half of it puts the centre at the position.
            var size = LocalScale * (Screen.Width + Screen.Height) / 2;
            return new Rect(new Vector2(Entity.Position.X, Entity.Position.Y) * Screen.Size - size / 2, size);
        }
    }
}

/// <summary>What the two older buttons share: an image with a caption, tapped at touch-down.</summary>
public abstract class OlderButton : CentredWidget
{
    private const float ShadowPixels = 2;

    public bool draw_text;
    public string text = "";
    public GuiStyle? gui_style_0 = WidgetLook.Strong();
    public Texture? image = WidgetLook.Picture("skin/button");
    public bool pressed;
    public bool downPressed;
    /// <summary>Where the touch is, y upwards.</summary>
    public Vector2 pointPressed;

    protected abstract Color Tint { get; }

    public bool IsPressed() => pressed;

    public bool IsDownPressed() => downPressed;

    public Vector2 GetPointPressed() => pointPressed;

    protected override void OnCreate() => pressed = downPressed = false;

    protected override void OnEnable() => pressed = downPressed = false;

    protected override void OnDisable() => pressed = downPressed = false;

    protected override void OnFrame()
    {
        // pressed holds as long as a touch is in the box, downPressed just on the frame the touch
        // began. pointPressed keeps the last position once the touch is gone.
        var touch = TouchIn(Box);
        (pressed, downPressed) = (touch is not null, touch is { Phase: TouchPhase.Began });
        pointPressed = touch?.Position ?? pointPressed;
    }

    protected override void Draw()
    {
        var box = Box;
        DrawPicture(box, image, LookOf(box, pressed) == Look.Hovered ? Gui.Lit(Tint) : Tint);
        // The letters are a fifth of the square root of the box's area, rounded up: 100 by 50
        // gives 14.1, so 15.
        if (!draw_text || Sized(gui_style_0, MathF.Ceiling(MathF.Sqrt(box.Width * box.Height) * 0.2f)) is not { } style)
        {
            return;
        }

        DrawText(box.Shifted(-ShadowPixels, -ShadowPixels), text, style, Color.Black);
        DrawText(box, text, style, Tint);
    }
}

/// <summary>An older button that is half seen until it is pressed.</summary>
public class Button0 : OlderButton
{
    protected override Color Tint => Color.White.WithAlpha(pressed ? 1 : 0.5f);
}

/// <summary>An older button that turns grey while it is pressed or chosen.</summary>
public class Button2 : OlderButton
{
    public bool select;

    protected override Color Tint => pressed || select ? Color.Gray : Color.White;
}

/// <summary>The older joystick, which draws itself.</summary>
public class Joystick : CentredWidget
{
    private const float Still = 0.00001f;

    /// <summary>The knob's travel and the joystick's reach, in its own radii.</summary>
    public float minRadius = 1;
    public float maxRadius = 3;
    public Texture? image = WidgetLook.Picture("skin/disc");
    public Texture? background = WidgetLook.Picture("skin/ring");
    public Color normalColor = Color.White;
    public Color pressedColor = Color.Gray;
    public bool pressed;
    public Vector2 offset;

    public bool IsPressed() => pressed;

    /// <summary>
    /// Gives the direction alone, with length 1; how far the knob is out is in offset. The
    /// threshold keeps a zero vector from Normalize, which would return NaN.
    /// </summary>
    public Vector2 GetOffset() => offset.Length() > Still ? Vector2.Normalize(offset) : Vector2.Zero;

    protected override void OnFrame()
    {
        // Gated input counts as a hold at the centre.
        (pressed, offset) = (InputGated, Vector2.Zero);
        var box = Box;
        // For a box of 80 by 80 the radius is 40: with the default limits, touches count up to 120
        // from the centre and the knob travels at most 40.
        float radius = (box.Width + box.Height) / 4;
        foreach (var touch in Input.Touches)
        {
            // The first touch in reach wins, since pressed then skips the rest; under gated input
            // pressed is already true and no touch moves the knob.
            if (pressed || Vector2.Distance(OnScreen(touch), box.Center) > maxRadius * radius)
            {
                continue;
            }

            (pressed, offset) = (true, Maths.MoveTowards(Vector2.Zero, OnScreen(touch) - box.Center, minRadius * radius));
        }
    }

    protected override void Draw()
    {
        DrawPicture(Box, background, pressed ? pressedColor : normalColor);
        DrawPicture(Box.Shifted(offset), image, pressed ? pressedColor : normalColor);
    }
}

/// <summary>The older collector of input: eight buttons, and a view turned by dragging in the middle of the screen.</summary>
public class InputManager : Component
{
    private const float FastestTurn = 2;

    /// <summary>
    /// The turn for a drag across the whole screen, before the clamp: on a screen 1000 wide, 5
    /// pixels sideways already give the limit of 2.
    /// </summary>
    private static readonly Vector2 TurnPerScreen = new(400, 100);

    public bool pause_menu;
    public bool mobile;
    public bool pause, resume, exit, fire, up, down, left, right, touch;
    public Button0 pauseButton, resumeButton, exitButton, fireButton, upButton, downButton, leftButton, rightButton;
    public Vector3 rotation;

    /// <summary>
    /// Kept in the stage's Shared object and not in a component, so callers need no reference to an
    /// InputManager.
    /// </summary>
    public static Vector2 view { get => Stage.Get<Shared>().View; set => Stage.Get<Shared>().View = value; }

    public static Vector2 movement { get => Stage.Get<Shared>().Movement; set => Stage.Get<Shared>().Movement = value; }

    public static Vector2 touch_position { get => Stage.Get<Shared>().Touch; set => Stage.Get<Shared>().Touch = value; }

    protected override void OnFrame()
    {
        (pause, resume, exit) = (pauseButton.IsDownPressed(), resumeButton.IsDownPressed(), exitButton.IsDownPressed());
        view = Vector2.Clamp(
            new Vector2(rotation.X, rotation.Y) * TurnPerScreen / Screen.Size, new Vector2(-FastestTurn), new Vector2(FastestTurn));
        (fire, up, down) = (fireButton.IsPressed(), upButton.IsPressed(), downButton.IsPressed());
        (left, right) = (leftButton.IsPressed(), rightButton.IsPressed());
    }

    protected override void OnLateFrame()
    {
        if (Drel.sc_settings.gui_input_disabled)
        {
            return;
        }

        // Cleared first so that the view stops turning when no finger drags; without mobile it
        // stays zero.
        rotation = Vector3.Zero;
        if (mobile)
        {
            ReadTouches();
        }
        else
        {
            (touch, touch_position) = (Input.Pressed(Key.Mouse0), Input.MousePosition);
        }
    }

    /// <summary>
    /// Only the middle three fifths turn the view: on a screen 1000 wide, X must lie strictly
    /// between 200 and 800. The first such finger ends the loop, so touch and touch_position keep
    /// its values; if there is none, the last finger's remain.
    /// </summary>
    private void ReadTouches()
    {
        int margin = Screen.Width / 5;
        foreach (var finger in Input.Touches)
        {
            (touch_position, touch) = (finger.Position, finger.Phase == TouchPhase.Began);
            if (finger.Position.X <= margin || finger.Position.X >= Screen.Width - margin)
            {
                continue;
            }

            rotation = new Vector3(finger.Delta, 0);
            return;
        }
    }

    private sealed class Shared
    {
        public Vector2 View;
        public Vector2 Movement;
        public Vector2 Touch;
    }
}
