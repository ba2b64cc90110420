using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>What an input field takes and shows.</summary>
public enum FieldContent
{
    Any,
    Digits,
    Password,
}

/// <summary>One line to type into. Tags in it are never obeyed.</summary>
public sealed class UiInputField : UiControl
{
    private const float PlaceholderOpacity = 0.5f;

    private bool editing;
    private bool wantsFocus;

    /// <summary>Raised by every key that changes the text, never by setting <see cref="Text"/>.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when the field loses the keyboard: by Enter, by a click elsewhere, by being hidden.</summary>
    public event Action<string>? EditEnded;

    /// <summary>Raised by Enter, after <see cref="EditEnded"/>.</summary>
    public event Action<string>? Submitted;

    [System.Diagnostics.CodeAnalysis.AllowNull]
    public string Text { get; set => field = value ?? ""; } = "";

    /// <summary>Shown faintly while the text is empty.</summary>
    public string Placeholder { get; set; } = "";

    /// <summary>0 allows any length.</summary>
    public int MaxLength { get; set; }

    public FieldContent Content { get; set; }

    /// <summary>In units.</summary>
    public float FontSize { get; set; } = 16;

    public bool IsFocused => Editor.Focus == Id;

    private static TextEditor Editor => Stage.Get<GuiSystem>().Editor;

    private ControlId Id => new(this, 0);

    /// <summary>Takes the keyboard, from the next frame on: the key that opened the window is not typed into it.</summary>
    public void Focus() => wantsFocus = true;

    protected override void OnFrame()
    {
        var pointer = Stage.Get<GuiSystem>().Pointer;
        if (Interactable && !IsFocused && pointer.WentDown && pointer.Over == Id)
        {
            Editor.Take(Id);
        }

        if (!IsFocused || !Interactable || Input.Pressed(Key.Escape))
        {
            EndEdit();
            return;
        }

        editing = true;
        string typed = Editor.Edit(Text, MaxLength, Content == FieldContent.Digits, Content == FieldContent.Password);
        if (typed != Text)
        {
            Text = typed;
            Changed?.Invoke(typed);
        }

        if (Input.Pressed(Key.Enter) || Input.Pressed(Key.KeypadEnter))
        {
            EndEdit();
            Submitted?.Invoke(Text);
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        EndEdit();
    }

    internal override void Show(in UiPass pass)
    {
        if (wantsFocus)
        {
            wantsFocus = false;
            Editor.Take(Id);
        }

        pass.Claim(this);
        if (Interactable)
        {
            Editor.OfferToTab(Id, pass.Box);
        }

        var (style, scale) = (Skin.TextField, pass.Place.Scale.Y);
        pass.List.Picture(style.Background, pass.Box, pass.Tint, IsFocused ? Look.Selected : Look);
        var line = pass.Box.Shrunk(style.Padding.X * scale, 0);
        var text = style.ToText() with { Size = (int)MathF.Round(FontSize * scale) };
        if (Text.Length == 0)
        {
            pass.List.Text(Placeholder, line, text, pass.Tint with { A = pass.Opacity * PlaceholderOpacity });
        }

        Editor.Show(Id, Content == FieldContent.Password ? TextEditor.Masked(Text) : Text, line, text, pass.Tint);
    }

    private void EndEdit()
    {
        if (IsFocused)
        {
            Editor.Release();
        }

        if (editing)
        {
            editing = false;
            EditEnded?.Invoke(Text);
        }
    }
}
