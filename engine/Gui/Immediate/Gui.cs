using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>
/// Immediate-mode widgets, to be called from <c>OnGui</c>. Rectangles are pixels from the top left. The pass runs in every
/// tick, for input; it draws only when a picture is due.
/// </summary>
public static partial class Gui
{
    /// <summary>The screen that layouts are made for, in units.</summary>
    public const float UnitsWide = 1280;

    public const float UnitsHigh = 720;

    private const float ThumbUnits = 20;
    private const float NotchesAlongSlider = 20;
    private const float HoverGain = 1.2f;

    /// <summary>Pixels per unit: the largest scale at which a whole layout fits on the screen.</summary>
    public static float Scale => MathF.Max(0.1f, MathF.Min(Screen.Width / UnitsWide, Screen.Height / UnitsHigh));

    /// <summary>Multiplies pictures and texts; it may exceed 1.</summary>
    public static Color Color { get => Pass.Tint; set => Pass.Tint = value; }

    /// <summary>Smaller is in front, for drawing and for input. Canvases share this scale.</summary>
    public static int Depth { get => Runner.List.Depth; set => Runner.List.Depth = value; }

    /// <summary>Disabled controls look as ever and take no input; one that is being held lets go.</summary>
    public static bool Enabled { get => Pass.Enabled; set => Pass.Enabled = value; }

    /// <summary>The component's own copy of the current skin: changes last until its <c>OnGui</c> ends. None is the default.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public static GuiSkin Skin { get => Pass.Skin; set => Pass.Use(value); }

    /// <summary>This pass ends in a picture. Work that only serves drawing may be skipped otherwise.</summary>
    public static bool IsDrawing => Runner.List.IsOn;

    /// <summary>A text field has the keyboard, so keys are not commands.</summary>
    public static bool IsTyping => !Runner.Editor.Focus.IsNone;

    /// <summary>The pointer is over a control or a canvas element that takes it.</summary>
    public static bool IsPointerOver => !Runner.Pointer.Over.IsNone;

    /// <summary>The part of the current scroll view's content, or of the screen, that can be seen.</summary>
    public static Rect Visible => Runner.List.Clip.Shifted(-Pass.Origin);

    private static GuiSystem Runner => Stage.Get<GuiSystem>();

    private static ImmediatePass Pass => Runner.Pass;

    /// <summary>Whether something in front of a depth takes the pointer at a point of the screen.</summary>
    public static bool IsCovered(Vector2 point, int depth) => Runner.Pointer.IsCovered(point, depth);

    /// <summary>Whether the mouse went down within a part of the screen where a component's scroll view or block lay in front.</summary>
    public static bool PressBeganIn(Component owner, Rect box) =>
        Runner.Pointer.Press is var press && ReferenceEquals(press.View.Owner, owner) && box.Contains(press.Position);

    /// <summary>Whether the pointer rests on the button that this component draws over a rectangle.</summary>
    public static bool IsHovered(Rect box) => Pass.Enabled && Runner.Pointer.LookOf(Pass.IdAt(box)) != Look.Normal;

    /// <summary>The tint of a picture that has no look of its own for being under the pointer.</summary>
    public static Color Lit(Color tint) => (tint * HoverGain).WithAlpha(tint.A);

    /// <summary>The look of a selected control that would otherwise have another.</summary>
    public static Look SelectedLook(Look look) => look == Look.Hovered ? Look.SelectedHovered : Look.Selected;

    /// <summary>How far one notch of the wheel moves a slider.</summary>
    public static float WheelStep(float range, bool wholeNumbers) =>
        wholeNumbers ? MathF.Max(1, MathF.Round(range / NotchesAlongSlider)) : range / NotchesAlongSlider;

    /// <summary>Keeps presses, and if asked the wheel, from whatever lies behind a rectangle.</summary>
    public static void Block(Rect box, bool wheelToo = true) =>
        Pass.Claim(Pass.ToScreen(box), Pass.IdAt(box), wheelToo ? HitKind.Solid : HitKind.Control);

    /// <summary>All that the component draws from here on is seen, and takes the pointer, only within a rectangle.</summary>
    public static void Clip(Rect box) => Runner.List.Clip = Runner.List.Clip.Within(Pass.ToScreen(box));

    /// <summary>A text, never clipped by its own rectangle.</summary>
    public static void Label(Rect box, string? text, GuiStyle? style = null) => Draw(box, text, style ?? Pass.Styles.Label, Look.Normal);

    public static void Box(Rect box, string? text = null, GuiStyle? style = null) => Draw(box, text, style ?? Pass.Styles.Box, Look.Normal);

    /// <summary>A button's look alone, for widgets that read the touches themselves.</summary>
    public static void ButtonLook(Rect box, Look look) => Draw(box, null, Pass.Styles.Button, look);

    /// <summary>True in the tick in which the mouse is released over the button that it was pressed on.</summary>
    public static bool Button(Rect box, string? text = null, GuiStyle? style = null, bool selected = false)
    {
        var system = Runner;
        var (pass, pointer) = (system.Pass, system.Pointer);
        style ??= pass.Styles.Button;
        var id = pass.IdAt(box);
        pass.Claim(pass.ToScreen(style.Fix(box)), id, HitKind.Control);
        if (!pass.Enabled && pointer.Grabbed == id)
        {
            pointer.Grabbed = default;
        }

        var look = pass.Enabled ? pointer.LookOf(id) : Look.Normal;
        Draw(box, text, style, selected ? SelectedLook(look) : look);
        return pointer.WentUp && pointer.Grabbed == id && pointer.Over == id;
    }

    /// <summary>A button that shows a picture.</summary>
    public static bool Button(Rect box, Texture? picture)
    {
        bool clicked = Button(box);
        DrawTexture(box.Shrunk(MathF.Min(box.Width, box.Height) / 8), picture);
        return clicked;
    }

    /// <summary>Stretches a picture over a rectangle; a negative size mirrors it.</summary>
    public static void DrawTexture(Rect box, Texture? picture, Look look = Look.Normal)
    {
        var system = Runner;
        system.List.Picture(picture, system.Pass.ToScreen(box), system.Pass.Tint, look);
    }

    /// <summary>Turns all that follows clockwise about a point; the opposite angle turns it back.</summary>
    public static void Rotate(float degrees, Vector2 pivot)
    {
        var list = Runner.List;
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), pivot + Pass.Origin) * list.Turn;
        bool isBack = MathF.Abs(turn.M12) < 1e-5f && turn.M11 > 0 && turn.Translation.LengthSquared() < 0.01f;
        list.Turn = isBack ? Matrix3x2.Identity : turn;
    }

    /// <summary>The size of a text without the style's padding. The width matters only to styles that wrap.</summary>
    public static Vector2 Measure(string? text, GuiStyle style, float width = 0) =>
        Runner.Texts.Set(text ?? "", style.ToText(), width).Size;

    /// <summary>A slider from left to right; gives the value, changed while the player drags it.</summary>
    public static float Slider(Rect box, float value, float min, float max)
    {
        var (pass, pointer, skin) = (Pass, Runner.Pointer, Pass.Styles);
        var (id, track) = (pass.NextId(), pass.ToScreen(skin.Slider.Fix(box)));
        var thumb = skin.SliderThumb.Fix(new Rect(0, track.Y + skin.SliderThumb.MarginTop, ThumbUnits * Scale, track.Height));
        float way = track.Width - thumb.Width;
        pass.Claim(track, id, HitKind.Control);
        if (pass.Enabled && pointer.Grabbed == id && way > 0)
        {
            value = float.Lerp(min, max, Math.Clamp((pointer.Position.X - track.X - thumb.Width / 2) / way, 0, 1));
        }

        float share = max == min ? 0 : Math.Clamp((value - min) / (max - min), 0, 1);
        DrawSlider(Runner.List, skin, track, thumb.Shifted(track.X + way * share, 0), pass.Tint, pointer.LookOf(id));
        return value;
    }

    /// <summary>The next text field of this component takes the keyboard without a click.</summary>
    public static void FocusNextField() => Pass.FocusNextField = true;

    public static void StopTyping() => Runner.Editor.Release();

    /// <summary>One line to type into; gives the text after this tick's keys. Tags in it are never obeyed.</summary>
    public static string TextField(Rect box, string? text, int maxLength, GuiStyle? style = null, bool secret = false)
    {
        var (pass, pointer, editor) = (Pass, Runner.Pointer, Runner.Editor);
        style ??= pass.Styles.TextField;
        text ??= "";
        var (id, field) = (pass.NextId(), pass.ToScreen(style.Fix(box)));
        pass.Claim(field, id, HitKind.Control);
        if (pass.Enabled && editor.Focus != id && (pass.FocusNextField || pointer.WentDown && pointer.Over == id))
        {
            editor.Take(id);
        }

        pass.FocusNextField = false;
        if (pass.Enabled)
        {
            editor.OfferToTab(id, field);
            text = editor.Focus == id ? editor.Edit(text, maxLength, false, secret) : text;
        }

        Runner.List.Picture(style.Background, field, pass.Tint, editor.Focus == id ? Look.Selected : pointer.LookOf(id));
        editor.Show(id, secret ? TextEditor.Masked(text) : text, field.Shrunk(style.Padding.X * Scale, 0), style.ToText(), pass.Tint);
        return text;
    }

    internal static void DrawSlider(DrawList list, GuiSkin skin, Rect track, Rect thumb, Color tint, Look look)
    {
        list.Picture(skin.Slider.Background, track, tint);
        if (look != Look.Disabled)
        {
            float edge = 2 * Scale;
            list.Picture(skin.Pictures.SliderFill, new Rect(track.X + edge, track.Y, thumb.Center.X - track.X, track.Height), tint);
        }

        list.Picture(skin.SliderThumb.Background, thumb, tint, look);
    }

    private static void Draw(Rect box, string? text, GuiStyle style, Look look)
    {
        var system = Runner;
        if (!system.List.IsOn)
        {
            return;
        }

        box = system.Pass.ToScreen(style.Fix(box));
        system.List.Picture(style.Background, box, system.Pass.Tint, look);
        if (!string.IsNullOrEmpty(text))
        {
            var padding = style.Padding == Vector2.Zero ? Vector2.Zero : style.Padding * Scale;
            system.List.Text(text, box.Shrunk(padding.X, padding.Y), style.ToText(), system.Pass.Tint);
        }
    }
}
