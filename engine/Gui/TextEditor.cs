using Oathfield.Engine.Text;

namespace Oathfield.Engine.Widgets;

/// <summary>
/// The one line that is being typed into: who has the keyboard, where the caret stands, what is selected. Fields hold their text as it
/// is shown, like every other string; keys, clipboard and caret follow the <see cref="ReadingOrder"/>.
/// </summary>
internal sealed class TextEditor(GuiSystem system)
{
    private const float BlinkSeconds = 0.5f;
    private const float CaretUnits = 1.5f;

    private static readonly Color Marked = new(0.85f, 0.66f, 0.28f, 0.5f);

    private readonly List<ControlId> reachable = [];
    private int caret;
    private int anchor;
    private float blinkStart;
    private bool seen;

    public ControlId Focus { get; private set; }

    private static bool ShiftHeld => Input.Held(Key.LeftShift) || Input.Held(Key.RightShift);

    private (int From, int To) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    public void BeginTick()
    {
        if (system.Pointer.WentDown && system.Pointer.Over != Focus)
        {
            Focus = default;
        }
    }

    /// <summary>A field that was not shown in this pass has lost the keyboard.</summary>
    public void EndPass()
    {
        Focus = seen ? Focus : default;
        if (!Focus.IsNone && reachable.Count > 1 && Input.Pressed(Key.Tab))
        {
            Take(reachable[(reachable.IndexOf(Focus) + reachable.Count + (ShiftHeld ? -1 : 1)) % reachable.Count]);
            anchor = 0;
        }

        reachable.Clear();
        seen = false;
    }

    /// <summary>Tab goes through the fields in the order in which they are offered, past those that a click would not reach.</summary>
    public void OfferToTab(ControlId id, Rect box)
    {
        if (Focus == id || !Focus.IsNone && system.Pointer.Reaches(box.Center, id))
        {
            reachable.Add(id);
        }
    }

    public void Take(ControlId id)
    {
        Focus = id;
        caret = anchor = int.MaxValue;
        blinkStart = Time.RealNow;
        seen = true;
    }

    public void Release() => Focus = default;

    /// <summary>What a field shows of a secret.</summary>
    public static string Masked(string text) => new('•', text.Length);

    /// <summary>Applies this tick's keys to the text of the field in focus. A limit of 0 allows any length.</summary>
    public string Edit(string text, int limit, bool digitsOnly = false, bool secret = false)
    {
        seen = true;
        text = ReadingOrder.Turn(text);
        (caret, anchor) = (Math.Min(caret, text.Length), Math.Min(anchor, text.Length));
        int before = caret;
        bool command = OperatingSystem.IsMacOS()
            ? Input.Held(Key.LeftSuper) || Input.Held(Key.RightSuper)
            : Input.Held(Key.LeftControl) || Input.Held(Key.RightControl);
        text = command ? RunCommand(text, limit, digitsOnly, secret) : text;
        text = Erase(Insert(text, Input.Typed, limit, digitsOnly));
        MoveCaret(text.Length, ReadingOrder.IsBackwards(text) ? -1 : 1);
        blinkStart = caret == before ? blinkStart : Time.RealNow;
        return ReadingOrder.Turn(text);
    }

    /// <summary>Draws a field's line, slid so that the caret is in view, and lets the mouse place the caret.</summary>
    public void Show(ControlId id, string shown, Rect box, TextStyle style, Color tint)
    {
        var list = system.List;
        style = style with { Plain = true, Wrap = false, Shrink = false };
        float width = Width(shown, shown.Length, style);
        float left = box.X + MathF.Max(0, box.Width - width) * style.Align.Shares().X;
        var outer = list.Clip;
        list.Clip = outer.Within(box.Shrunk(-2, -style.Size));
        if (Focus == id)
        {
            left -= MathF.Max(0, CaretOffset(shown, caret, style) - box.Width);
            FollowMouse(id, shown, left, style);
            DrawCaret(shown, new Vector2(left, box.Center.Y), style, tint);
        }

        list.Text(shown, new Rect(left, box.Y, width, box.Height), style with { Align = Align.Left }, tint);
        list.Clip = outer;
    }

    private string RunCommand(string text, int limit, bool digitsOnly, bool secret)
    {
        var (from, to) = Selection;
        if (Input.Pressed(Key.A))
        {
            (anchor, caret) = (0, text.Length);
        }
        else if (Input.Pressed(Key.V))
        {
            return Insert(text, App.Clipboard, limit, digitsOnly);
        }
        else if (to > from && !secret && (Input.Pressed(Key.C) || Input.Pressed(Key.X)))
        {
            App.Clipboard = text[from..to];
            return Input.Pressed(Key.X) ? RemoveSelection(text) : text;
        }

        return text;
    }

    private string Insert(string text, string typed, int limit, bool digitsOnly)
    {
        foreach (char character in typed)
        {
            // Halves of pairs are left out: no font of ours draws them, and a limit could part them.
            if (char.IsControl(character) || char.IsSurrogate(character) || digitsOnly && !char.IsAsciiDigit(character))
            {
                continue;
            }

            text = RemoveSelection(text);
            if (limit <= 0 || text.Length < limit)
            {
                text = text.Insert(caret, character.ToString());
                anchor = ++caret;
            }
        }

        return text;
    }

    private string Erase(string text)
    {
        int step = Input.Repeated(Key.Backspace) ? -1 : Input.Repeated(Key.Delete) ? 1 : 0;
        if (step != 0 && caret == anchor)
        {
            anchor = Math.Clamp(caret + step, 0, text.Length);
        }

        return step == 0 ? text : RemoveSelection(text);
    }

    private string RemoveSelection(string text)
    {
        var (from, to) = Selection;
        caret = anchor = from;
        return text.Remove(from, to - from);
    }

    private void MoveCaret(int length, int rightwards)
    {
        int? target = Input.Repeated(Key.Left) ? caret - rightwards
            : Input.Repeated(Key.Right) ? caret + rightwards
            : Input.Pressed(Key.Home) ? 0
            : Input.Pressed(Key.End) ? length
            : null;
        if (target is { } place)
        {
            caret = Math.Clamp(place, 0, length);
            anchor = ShiftHeld ? anchor : caret;
        }
    }

    private void FollowMouse(ControlId id, string shown, float left, in TextStyle style)
    {
        var pointer = system.Pointer;
        if (pointer.Grabbed != id || !pointer.IsHeld)
        {
            return;
        }

        float nearest = float.MaxValue;
        for (int place = 0; place <= shown.Length; place++)
        {
            float distance = MathF.Abs(left + CaretOffset(shown, place, style) - pointer.Position.X);
            if (distance < nearest)
            {
                (nearest, caret) = (distance, place);
            }
        }

        anchor = pointer.WentDown ? caret : anchor;
    }

    private void DrawCaret(string shown, Vector2 start, in TextStyle style, Color tint)
    {
        var (top, height) = (MathF.Round(start.Y - style.Size * 0.6f), MathF.Round(style.Size * 1.2f));
        var (first, last) = ShownSelection(shown);
        var (from, to) = (Width(shown, first, style), Width(shown, last, style));
        system.List.Picture(Sprite.White, new Rect(start.X + from, top, to - from, height), Marked * tint);
        if ((int)((Time.RealNow - blinkStart) / BlinkSeconds) % 2 == 0)
        {
            var line = new Rect(MathF.Round(start.X + CaretOffset(shown, caret, style)), top, MathF.Round(CaretUnits * Gui.Scale), height);
            system.List.Picture(Sprite.White, line, style.Color * tint);
        }
    }

    /// <summary>The span of shown letters that holds all selected ones.</summary>
    private (int First, int Last) ShownSelection(string shown)
    {
        var (first, last) = (shown.Length, 0);
        for (int read = Selection.From; read < Math.Min(Selection.To, shown.Length); read++)
        {
            var (start, end) = ReadingOrder.Edges(shown, read);
            (first, last) = (Math.Min(first, Math.Min(start, end)), Math.Max(last, Math.Max(start, end)));
        }

        return (Math.Min(first, last), last);
    }

    /// <summary>Pixels from the line's left end to a caret that so many letters are read before.</summary>
    private float CaretOffset(string shown, int place, in TextStyle style)
    {
        int gap = place > 0 && shown.Length > 0 ? ReadingOrder.Edges(shown, Math.Min(place, shown.Length) - 1).End
            : ReadingOrder.IsBackwards(shown) ? shown.Length : 0;
        return Width(shown, gap, style);
    }

    private float Width(string shown, int length, in TextStyle style)
    {
        // Arabic is joined before it is cut, or the letter at the cut would be measured in another form.
        string part = length >= shown.Length ? shown : (ArabicLetters.AppearsIn(shown) ? ArabicLetters.Join(shown) : shown)[..length];
        return system.Texts.Set(part, style, 0).Size.X;
    }
}
