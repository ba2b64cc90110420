namespace Drel;

/// <summary>A row or icon whose widgets are numbered slots; what each slot means is agreed between template and window.</summary>
public class ui_element : Component
{
    /// <summary>Free for the window, which keeps the number of the shown record here.</summary>
    public int index;
    public UiText[] texts = [];
    public UiImage[] images = [];
    public UiButton[] buttons = [];
    public ui_bar[] bars = [];
    public UiRect[] transforms = [];
    public UiImage? image_select;

    /// <summary>The tint of its own image while selected, when it has no selection mark.</summary>
    public Color color_select = Color.White;

    public void Enable() => Entity.Active = true;

    public void Disable() => Entity.Active = false;

    public bool IsEnabled() => Entity.Active;

    public UiText GetText(int slot) => texts[slot];

    public UiImage GetImage(int slot) => images[slot];

    public UiButton GetButton(int slot) => buttons[slot];

    public ui_bar GetBar(int slot) => bars[slot];

    public UiRect GetTransform(int slot) => transforms[slot];

    public UiImage? GetImageMain() => Entity.Get<UiImage>();

    /// <summary>An empty text hides the slot.</summary>
    public UiText SetText(string? text, int slot)
    {
        texts[slot].Enabled = !string.IsNullOrEmpty(text);
        texts[slot].Text = text ?? "";
        return texts[slot];
    }

    public UiText SetTextColor(Color color, int slot)
    {
        texts[slot].Color = color;
        return texts[slot];
    }

    /// <summary>No sprite hides the slot.</summary>
    public UiImage SetImage(Sprite? sprite, int slot)
    {
        images[slot].Enabled = sprite is not null;
        images[slot].Sprite = sprite;
        return images[slot];
    }

    public UiImage SetRotateImage(float angle, int slot)
    {
        images[slot].Entity.LocalEuler = new Vector3(0, 0, angle);
        return images[slot];
    }

    public void Select()
    {
        WindowKit.PlayOwnSound(this);
        Mark(true);
    }

    public void UnSelect() => Mark(false);

    public void ForceRebuildLayoutImmediate() => Entity.Get<UiRect>()!.RebuildLayout();

    private void Mark(bool marked)
    {
        var own = GetImageMain();
        if (image_select.Alive())
        {
            image_select.Enabled = marked;
        }
        else if (own.Alive())
        {
            own.Color = marked ? color_select : Color.White;
        }
    }
}

/// <summary>An element that serves as a button.</summary>
public class ui_button : ui_element;

/// <summary>An element that serves as a row of a list.</summary>
public class ui_list_element : ui_element;

/// <summary>A bar that is filled by percent, with a caption and a table of colours.</summary>
public class ui_bar : Component
{
    public UiText? text;
    public UiImage? image_bar;
    public Color[] colors = [];

    // For a scene's author; no rule reads this.
    public UiText? text_value;

    public void SetValue(int _value)
    {
        if (image_bar.Alive())
        {
            image_bar.Fill = _value * 0.01f;
        }
    }

    public void SetText(string _text)
    {
        if (text.Alive())
        {
            text.Text = _text;
        }
    }

    public void SetColor(int _color)
    {
        if (image_bar.Alive())
        {
            image_bar.Color = colors[_color];
        }
    }
}

/// <summary>The row of a soldier or an army entry: text 0 is the name, image 0 the avatar.</summary>
public class ui_unit : ui_element
{
    public ui_bar bar_health;
    public UiRect level_up;
    public UiText level_up_count;

    /// <summary>Whom the row shows, for layouts that tell more of him.</summary>
    public ClassGlobalUnit? Kind { get; private set; }

    public ClassGlobalTypeUnit? Entry { get; private set; }

    public void SetUnit(ClassGlobalUnit _unit)
    {
        (Kind, Entry) = (_unit, null);
        SetText(sc_info.instance.GetUnitName(_unit), 0);
        SetImage(sc_info.instance.GetUnitAvatar(_unit), 0);
        bar_health.Entity.Active = false;
    }

    public void SetUnitType(ClassGlobalTypeUnit _unit, bool _level_up)
    {
        var info = sc_info.instance;
        var template = info.GetClanUnit(_unit);
        (Kind, Entry) = (template, _unit);
        SetText(info.GetUnitName(_unit), 0);
        SetImage(info.GetUnitAvatar(template), 0);
        float fit = 100 * info.FitShare(_unit);
        bar_health.SetValue((int)fit);
        bar_health.SetColor(fit switch
        {
            < 33 => 2,
            < 66 => 1,
            _ => 0,
        });

        if (_level_up)
        {
            MarkLevelUp(_unit, template);
        }
    }

    private void MarkLevelUp(ClassGlobalTypeUnit entry, ClassGlobalUnit template)
    {
        bool ready = template.hero
            ? template.skills.score >= 1
            : entry.experience > entry.experience_max && template.next_solder.Length > 0;
        if (!ready)
        {
            return;
        }

        level_up.Entity.Active = true;
        level_up_count.Entity.Active = !template.hero;
        int trained = entry.experience_max == 0 ? 0 : entry.experience / entry.experience_max;
        if (!template.hero)
        {
            level_up_count.Text = Functions.Clamp(trained, 0, entry.count).ToString();
        }
    }
}
