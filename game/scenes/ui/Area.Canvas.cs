using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>The canvas widgets that an area can be filled with.</summary>
public sealed partial class Area
{
    private const float ButtonIcon = 22;

    /// <summary>One line; it is set smaller when a translation is too long.</summary>
    public UiText Text(Words words = default, float size = 16, Align align = Align.Left, Color? color = null, Typeface font = Typeface.Text)
    {
        var text = Add("Text").Add(new UiText { FontSize = size, Alignment = align, Color = color ?? Ink, Font = font, Edge = Edge });
        words.Bind(text.Entity, shown => text.Text = shown);
        return text;
    }

    /// <summary>A name or a number that stands out.</summary>
    public UiText Strong(Words words = default, float size = 17, Align align = Align.Left, Color? color = null) =>
        Text(words, size, align, color, Typeface.Strong);

    /// <summary>What another player typed: tags in it are shown as they stand, and none of it leaves its room.</summary>
    public UiText Name(float size = 17, Align align = Align.Left, Typeface font = Typeface.Strong)
    {
        var room = Group("Name");
        room.Entity.Add<UiMask>();
        var name = room.Text(size: size, align: align, font: font);
        name.RichText = false;
        return name;
    }

    /// <summary>Small print.</summary>
    public UiText Note(Words words = default, Align align = Align.Left) =>
        Text(words, 14, align, IsLight ? Palette.FadedInk : Palette.FadedCream);

    /// <summary>Running text that wraps.</summary>
    public UiText Paragraph(Words words = default, float size = 17, Align align = Align.TopLeft)
    {
        var text = Text(words, size, align);
        text.WordWrap = true;
        return text;
    }

    /// <summary>A heading over a rule, cut off the top.</summary>
    public UiText Heading(Words words = default)
    {
        var text = Top(24, 0).Strong(words, 18, Align.Center, IsLight ? Palette.Ink : Palette.PaleGold);
        Top(12).Rule();
        return text;
    }

    public UiImage Rule() => Middle(Width, 12).Image("skin/rule", IsLight ? Palette.FadedInk : Palette.Gold);

    /// <summary>A picture by its path, or an icon by its name. Without either it waits, unseen, for a sprite.</summary>
    public UiImage Image(string? picture = null, Color? color = null) =>
        Add("Image").Add(
            new UiImage { Sprite = Ui.Picture(picture), Color = color ?? Color.White, TakesPointer = false, HiddenWhenEmpty = true });

    /// <summary>An icon with a number or a word to its right.</summary>
    public UiText Count(string icon, Words words = default, float size = 16)
    {
        var room = Group("Count");
        room.Left(size * 1.5f, 6).Image(icon);
        return room.Strong(words, size);
    }

    /// <summary>A picture in a square recess; gives the picture.</summary>
    public UiImage Slot(string? picture = null)
    {
        var slot = Group("Slot");
        slot.Image("skin/slot");
        return slot.Inset(Height / 9).Image(picture);
    }

    /// <summary>A groove; gives its filling, which follows both <c>Fill</c> and its object's local scale along x.</summary>
    public UiImage Bar(Color color)
    {
        var groove = Group("Bar");
        groove.Entity.Add(new UiImage { Sprite = Ui.Picture("skin/groove"), TakesPointer = false });
        var filling = groove.Image("skin/filling", color);
        filling.Rect.Pivot = new Vector2(0, 0.5f);
        filling.Rect.Stretch(2, 2);
        return filling;
    }

    /// <summary>A carved button. The main one, which the player most likely came for, is red.</summary>
    public UiButton Button(Words words, Action? click = null, string? icon = null, bool main = false)
    {
        var room = Clickable("skin/button", click, out var button).On(Ground.Board).Inset(12, 0);
        button.Selected = main;
        if (icon is not null)
        {
            (words.IsNone ? room : room.Left(ButtonIcon)).Middle(ButtonIcon, ButtonIcon).Image("stamps/" + icon, Palette.Cream);
        }

        room.Strong(words, Height < 36 ? 15 : 17, Align.Center);
        return button;
    }

    /// <summary>A button that is a picture on a ground: "skin/slot", "skin/disc", "skin/button".</summary>
    public UiButton IconButton(string picture, Action? click = null, string ground = "skin/slot")
    {
        Clickable(ground, click, out var button).Inset(MathF.Min(Width, Height) / 5).Image(picture);
        return button;
    }

    /// <summary>The wax seal that closes a window.</summary>
    public UiButton Seal(Action? click)
    {
        Clickable("skin/seal", click, out var button).Inset(Width / 3).Image("stamps/cross", Palette.Cream);
        button.Entity.Add<Drel.ui_button_settings>();
        return button;
    }

    /// <summary>
    /// A button with contents of one's own, such as a row of a list; gives the room in it. Grounds: "skin/row" on parchment,
    /// "skin/plank" for light or coloured texts, "skin/slot" for pictures.
    /// </summary>
    public Area Clickable(string ground, Action? click, out UiButton button)
    {
        var inside = Group("Button");
        button = inside.AsButton(ground, click);
        return ground is "skin/plank" or "skin/slot" ? inside.On(Ground.Board) : inside;
    }

    /// <summary>Makes this area's own object a button: for the root of an element.</summary>
    public UiButton AsButton(string ground = "skin/row", Action? click = null)
    {
        var button = Entity.Add<UiButton>();
        Entity.Add(new UiImage { Sprite = Ui.Picture(ground) });
        button.Clicked += Ui.PlayClick;
        button.Clicked += click;
        return button;
    }

    /// <summary>Page markers side by side. A click marks its tab and tells its number; code marks one by <c>Selected</c>.</summary>
    public UiButton[] Tabs(Action<int>? open, params Words[] captions)
    {
        var tabs = new UiButton[captions.Length];
        var places = Columns(captions.Length, 4);
        for (int i = 0; i < tabs.Length; i++)
        {
            int number = i;
            var room = places[i].Clickable("skin/tab", () => Array.ForEach(tabs, tab => tab.Selected = tab == tabs[number]), out tabs[i]);
            tabs[i].Selected = i == 0;
            tabs[i].Clicked += () => open?.Invoke(number);
            room.Entity.Add(new TabInk(tabs[i], room.Inset(10, 0).Strong(captions[i], 16, Align.Center)));
        }

        return tabs;
    }

    /// <summary>A box to tick, with its caption to the right if it has one.</summary>
    public UiToggle Toggle(Words words = default, Action<bool>? changed = null, bool on = false)
    {
        var room = Group("Toggle");
        var toggle = room.Entity.Add(new UiToggle { IsOn = on });
        toggle.Changed += _ => Ui.PlayClick();
        toggle.Changed += changed;
        room.Left(28);
        room.Text(words);
        return toggle;
    }

    public UiSlider Slider(float min, float max, Action<float>? changed = null, bool whole = true)
    {
        var slider = Add("Slider").Add(new UiSlider { Min = min, Max = max, WholeNumbers = whole });
        slider.Changed += changed;
        return slider;
    }

    public UiDropDown DropDown(Action<int>? changed = null, params string[] options)
    {
        var list = Add("DropDown").Add<UiDropDown>();
        list.SetOptions(options);
        list.Changed += _ => Ui.PlayClick();
        list.Changed += changed;
        return list;
    }

    public UiInputField Input(Words placeholder = default, int maxLength = 0, Action<string>? ended = null, FieldContent content = default)
    {
        var field = Add("Input").Add(new UiInputField { MaxLength = maxLength, Content = content });
        placeholder.Bind(field.Entity, shown => field.Placeholder = shown);
        field.EditEnded += ended;
        return field;
    }

    /// <summary>A bare scroll view; its bar takes 16 units at the right.</summary>
    public UiScrollView ScrollView() =>
        UiScrollView.AddTo(At(0, 0, Width - UiScrollView.BarWidth - UiScrollView.BarGap, Height).Add("Scroll"));

    /// <summary>Rows that scroll: put elements under its <c>Content</c>. They are made 16 units narrower than this area.</summary>
    public UiScrollView List(float gap = 4)
    {
        var view = ScrollView();
        view.Content.Entity.Add(new UiListLayout { Spacing = gap, FitsContent = true });
        return view;
    }

    /// <summary>Cells that scroll, as many in a row as fit: put elements under its <c>Content</c>.</summary>
    public UiScrollView Grid(float cellWidth, float cellHeight, float gap = Gap)
    {
        var view = ScrollView();
        var (cell, margin) = (new Vector2(cellWidth, cellHeight), new Vector2(gap / 2));
        view.Content.Entity.Add(new UiGridLayout { CellSize = cell, Spacing = new Vector2(gap), Padding = margin, FitsContent = true });
        return view;
    }

    /// <summary>A page higher than this area, laid out by hand; gives its room.</summary>
    public Area Scrolling(float height)
    {
        var view = ScrollView();
        view.Content.SizeDelta = new Vector2(0, height);
        return new Area(Root, view.Content.Entity, new Rect(0, 0, view.Rect.Size.X, height), Ground, depth);
    }

    /// <summary>Running text of any length, which scrolls when it must.</summary>
    public UiText ScrollingText(Words words = default, float size = 17)
    {
        var text = new Area(Root, List().Content.Entity, Box, Ground, depth).Paragraph(words, size);
        text.FitsHeight = true;
        return text;
    }

    /// <summary>A group whose shown children close ranks: feeds, rows of buttons that come and go.</summary>
    public Area Stack(float gap = Gap, bool horizontal = false, Align align = Align.TopLeft)
    {
        var stack = Group("Stack");
        stack.Entity.Add(new UiListLayout { Spacing = gap, Horizontal = horizontal, Alignment = align });
        return stack;
    }

    /// <summary>The open tab is parchment and wants ink; the others are wood.</summary>
    private sealed class TabInk(UiButton tab, UiText caption) : Component
    {
        protected override void OnLateFrame()
        {
            caption.Color = tab.Selected ? Palette.Ink : Palette.Cream;
            caption.Edge = tab.Selected ? TextEdge.None : TextEdge.Shadow;
        }
    }
}
