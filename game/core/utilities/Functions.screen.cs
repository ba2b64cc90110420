// Immediate-mode text, touch tests and screen anchors.
public static partial class Functions
{
    /// <summary>How far, in pixels, a touch may wander and still press a list item.</summary>
    private const float TapRadius = 30;

    /// <summary>Sizes a text style for this screen; <paramref name="screenSize"/> 0 means the mean of width and height.</summary>
    public static void SetTextParams(ClassTextParams style, Vector2 size, float screenSize)
    {
        if (screenSize == 0)
        {
            screenSize = GetAxis(EnumGuiAxis.xy);
        }

        style.temp_size = screenSize * style.size / 100;
        style.temp_shadow_offset = style.shadow_offset * style.temp_size / 100;
        style.gui_style.FontSize = (int)style.temp_size;
        if (!style.gui_style.WordWrap)
        {
            return;
        }

        style.gui_style.FixedWidth = size.X * style.max_size.X;
        style.gui_style.FixedHeight = size.Y * style.max_size.Y;
    }

    public static void DrawText(string text, Rect rect, ClassTextParams style, Color color) => DrawText(text, text, rect, style, color);

    /// <summary>Draws a text over its shadow. <see cref="SetTextParams"/> must have run.</summary>
    public static void DrawText(string text, string shadowText, Rect rect, ClassTextParams style, Color color)
    {
        float x = style.temp_shadow_offset.X;
        float y = style.temp_shadow_offset.Y;
        ReadOnlySpan<Vector2> offsets = style.shadow switch
        {
            EnumTextShadow.around_cross => [new(x, 0), new(-x, 0), new(0, y), new(0, -y)],
            EnumTextShadow.around => [new(x, y), new(-x, -y), new(x, -y), new(-x, y)],
            EnumTextShadow.simple => [new(x, y)],
            _ => [],
        };

        Gui.Color = GetColorSpace(style.color_shadow);
        foreach (var offset in offsets)
        {
            Gui.Label(new Rect(rect.X + offset.X, rect.Y + offset.Y, rect.Width, rect.Height), shadowText, style.gui_style);
        }

        Gui.Color = GetColorSpace(color);
        Gui.Label(rect, text, style.gui_style);
        Gui.Color = Color.White;
    }

    /// <summary>
    /// This frame's movement of the first touch that moves inside the rectangle of a scroll view or touch area. A mouse that went down
    /// elsewhere, or on something in front, may stray over it without dragging anything.
    /// </summary>
    public static Vector2 IsMoved(Widget owner, Rect rect)
    {
        if (Drel.sc_settings.gui_input_disabled || Input.Held(Key.Mouse0) && !Gui.PressBeganIn(owner, rect))
        {
            return Vector2.Zero;
        }

        foreach (var touch in Input.Touches)
        {
            float x = touch.Position.X;
            float y = Screen.Height - touch.Position.Y;
            if (touch.Phase == TouchPhase.Moved && x >= rect.X && x < rect.X + rect.Width && y >= rect.Y && y < rect.Y + rect.Height)
            {
                return touch.Delta * GetTouchDeltaTime(touch);
            }
        }

        return Vector2.Zero;
    }

    /// <summary>Turns a change per touch sample into a change per frame.</summary>
    public static float GetTouchDeltaTime(Touch touch) => touch.DeltaTime > 0 ? GetDeltaTime() / touch.DeltaTime : 1;

    /// <summary>Tells a tap from a scroll: items can be pressed only while the touch stays near where it began.</summary>
    public static void CanPress(ClassUpdateScroll scroll) => WatchTap(scroll, ref scroll.can_press, Vector2.One);

    public static void CanPressVer(ClassUpdateScroll scroll) => WatchTap(scroll, ref scroll.can_press_ver, Vector2.UnitY);

    /// <summary>Disables widgets. The stage does not fade them, so the tint needs no correction.</summary>
    public static void GUIEnabled(bool enabled) => Gui.Enabled = enabled;

    /// <summary>From a box's anchor point to its top left corner.</summary>
    public static Vector2 GetOrintation(EnumOrintation anchor, Vector2 size) => -size * GetOrientationAxis(anchor);

    /// <summary>An anchor as fractions of the screen from its top left.</summary>
    public static Vector2 GetOrientationAxis(EnumOrintation anchor) => anchor switch
    {
        EnumOrintation.center => new(0.5f, 0.5f),
        EnumOrintation.top_right => new(1, 0),
        EnumOrintation.down_left => new(0, 1),
        EnumOrintation.down_right => new(1, 1),
        EnumOrintation.top_center => new(0.5f, 0),
        EnumOrintation.down_center => new(0.5f, 1),
        EnumOrintation.left_center => new(0, 0.5f),
        EnumOrintation.right_center => new(1, 0.5f),
        _ => Vector2.Zero,
    };

    public static Vector2 GetOrientationAxis(EnumOrintation anchor, Vector2 position) =>
        Enum.IsDefined(anchor) ? GetOrientationAxis(anchor) - position : Vector2.Zero;

    public static float GetAxis(EnumGuiAxis axis) => axis switch
    {
        EnumGuiAxis.x => Screen.Width,
        EnumGuiAxis.y => Screen.Height,
        _ => (Screen.Width + Screen.Height) / 2,
    };

    public static Vector2 GetAxisVector2(EnumGuiAxis axis) =>
        axis == EnumGuiAxis.none ? new Vector2(Screen.Width, Screen.Height) : new Vector2(GetAxis(axis));

    public static Vector2 AspectRatio(float width, float height)
    {
        if (width > height)
        {
            return new Vector2(width / height, 1);
        }

        return width < height ? new Vector2(1, height / width) : Vector2.One;
    }

    private static void WatchTap(ClassUpdateScroll scroll, ref bool canPress, Vector2 axes)
    {
        if (Drel.sc_settings.gui_input_disabled)
        {
            return;
        }

        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began)
            {
                scroll.start_touch = touch.Position;
                canPress = true;
            }

            if (((touch.Position - scroll.start_touch) * axes).Length() > TapRadius)
            {
                canPress = false;
            }

            if (touch.Phase == TouchPhase.Ended)
            {
                canPress = true;
            }
        }
    }
}
