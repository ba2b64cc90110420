using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>One entry of a drop-down list.</summary>
public sealed record UiOption(string Text, Sprite? Sprite = null);

/// <summary>A field that shows the chosen entry and opens into the list of all.</summary>
public sealed class UiDropDown : UiControl
{
    private const int ListDepth = -5000;
    private const int MostRowsShown = 8;
    private const float RowHeight = 30;
    private const float EntrySize = 16;
    private const float ListMargin = 8;
    private const float TextMargin = 10;
    private const float ArrowMargin = 3;

    private Entity? list;
    private UiText? caption;

    /// <summary>Raised when the player chooses another entry, never by setting <see cref="Value"/>.</summary>
    public event Action<int>? Changed;

    /// <summary>
    /// Raised for each row when the list opens, with the row's object and its text. Rows stand after one hidden
    /// sibling, so a row's entry is its place among its siblings less one.
    /// </summary>
    public event Action<Entity, UiText>? RowMade;

    public List<UiOption> Options { get; } = [];

    /// <summary>The chosen entry; always read within the list, so list and value may be set in any order.</summary>
    public int Value { get => Math.Clamp(field, 0, Math.Max(0, Options.Count - 1)); set; }

    public bool IsOpen => list.Alive();

    /// <summary>The text of the closed field. It follows the chosen entry by itself.</summary>
    public UiText Caption
    {
        get
        {
            if (!caption.Alive())
            {
                caption = AddText(Entity, TextMargin);
            }

            return caption;
        }
    }

    private float BarRoom => Options.Count > MostRowsShown ? UiScrollView.BarWidth + UiScrollView.BarGap : 0;

    public void SetOptions(IEnumerable<string> texts)
    {
        Options.Clear();
        Options.AddRange(texts.Select(text => new UiOption(text)));
        RefreshCaption();
    }

    /// <summary>Brings the caption up to date at once.</summary>
    public void RefreshCaption() => Caption.Text = Options.Count > 0 ? Options[Value].Text : "";

    /// <summary>Does what a click on an entry does.</summary>
    public void Choose(int entry)
    {
        Close();
        bool changed = entry != Value;
        Value = entry;
        RefreshCaption();
        if (changed)
        {
            Changed?.Invoke(Value);
        }
    }

    public void Close()
    {
        if (list.Alive())
        {
            list.Active = false;
            list.Destroy();
        }

        list = null;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    private protected override void OnClick()
    {
        if (Options.Count == 0 || IsOpen)
        {
            return;
        }

        // A canvas of its own lies over everything, and a click beside the list closes it.
        list = Entity.AddChild("List");
        list.Add<UiRect>();
        list.Add(new UiCanvas { Depth = ListDepth });
        list.Add<UiButton>().Clicked += Close;

        var sheet = list.AddChild("Sheet").Add(new UiImage { Sprite = Skin.Pictures.List });
        sheet.Rect.Place(ListPlace());
        var view = UiScrollView.AddTo(sheet.Entity.AddChild("View"));
        view.Rect.Stretch(ListMargin, ListMargin);
        view.Rect.OffsetMax -= new Vector2(BarRoom, 0);
        view.Content.Entity.Add(new UiListLayout { FitsContent = true });
        view.Content.Entity.AddChild("Pattern").Active = false;
        for (int i = 0; i < Options.Count; i++)
        {
            AddRow(view.Content.Entity, i);
        }

        view.Content.RebuildLayout();
        view.Offset = (Value - MostRowsShown / 2) * RowHeight;
    }

    internal override void Show(in UiPass pass)
    {
        RefreshCaption();

        // The arrow is as wide as the field is high.
        Caption.Rect.OffsetMax = new Vector2(-pass.Place.Units.Y, 0);
        pass.Claim(this);
        var (box, margin, look) = (pass.Box, ArrowMargin * pass.Place.Scale.Y, IsOpen ? Look.Selected : Look);
        float side = box.Height - 2 * margin;
        pass.List.Picture(Skin.TextField.Background, box, pass.Tint, look);
        pass.List.Picture(Skin.Pictures.Arrow, new Rect(box.X + box.Width - side - margin, box.Y + margin, side, side), pass.Tint, look);
    }

    /// <summary>Below the field, or above it where the screen ends; wider than the field if an entry needs it.</summary>
    private Rect ListPlace()
    {
        var (pixels, scale) = (Rect.ScreenRect, Gui.Scale);
        var field = new Rect(pixels.Position / scale, pixels.Size / scale);
        float height = Math.Min(Options.Count, MostRowsShown) * RowHeight + 2 * ListMargin;
        float below = field.Y + field.Height + ArrowMargin;
        float top = below + height <= Screen.Height / scale ? below : field.Y - ArrowMargin - height;
        float width = MathF.Max(field.Width, WidestEntry() + 4 * ListMargin + BarRoom);
        return new Rect(MathF.Min(field.X, Screen.Width / scale - width - ListMargin), top, width, height);
    }

    private float WidestEntry()
    {
        var (texts, scale) = (Stage.Get<GuiSystem>().Texts, Gui.Scale);
        var style = new TextStyle(Typeface.Text, (int)MathF.Round(EntrySize * scale), Color.White);
        return Options.Max(option => texts.Set(option.Text, style, 0).Size.X) / scale;
    }

    private void AddRow(Entity parent, int entry)
    {
        var (option, row) = (Options[entry], parent.AddChild("Row"));
        row.Add(new UiRect { SizeDelta = new Vector2(RowHeight) });
        row.Add(new UiButton { Selected = entry == Value }).Clicked += () => Choose(entry);
        row.Add(new UiImage { Sprite = Skin.Pictures.Row, HiddenWhenEmpty = true });
        var text = AddText(row, ListMargin);
        text.Text = option.Text;
        if (option.Sprite is not null)
        {
            row.AddChild("Image").Add(new UiImage { Sprite = option.Sprite }).Rect.Place(new Rect(0, 0, RowHeight, RowHeight).Shrunk(3));
            text.Rect.OffsetMin += new Vector2(RowHeight - ListMargin, 0);
        }

        RowMade?.Invoke(row, text);
    }

    private UiText AddText(Entity parent, float margin)
    {
        var text = parent.AddChild("Text").Add(new UiText { Color = Skin.TextField.TextColor, FontSize = EntrySize });
        text.Rect.Stretch(margin);
        return text;
    }
}
