using System.Globalization;

/// <summary>A row of the skills window.</summary>
public class ui_skill : Component
{
    public UiText text_name;
    public UiText text_score;
    public UiText text_bar_experience;
    public UiRect bar_score;
    public UiRect bar_experience;
    public UiButton but_plus;
    public Action? event_button_plus;

    // For a scene's author; no rule reads this.
    public UiText text_bar_score;

    public void PressButtonPlus() => event_button_plus?.Invoke();
}

/// <summary>The panel that describes a skill.</summary>
public class ui_skill_info : Component
{
    public UiText text_name;
    public UiText text_info;
    public UiText text_type;
    public UiText text_experience;
}

/// <summary>Shows a slider's value, with a picture for each step.</summary>
public class ui_slider : Component
{
    public UiSlider? slider;
    public UiText? text_value;
    public UiImage? image;
    public Sprite[] images = [];

    public void ButtonRight() => Step(1);

    public void ButtonLeft() => Step(-1);

    protected override void OnFrame()
    {
        if (!slider.Alive())
        {
            return;
        }

        if (text_value.Alive())
        {
            text_value.Text = slider.Value.ToString(CultureInfo.InvariantCulture);
        }

        if (image.Alive() && images.Length > 0)
        {
            image.Sprite = images[Math.Clamp((int)slider.Value, 0, images.Length - 1)];
        }
    }

    private void Step(int by)
    {
        if (slider.Alive())
        {
            slider.Value += by;
        }
    }
}

/// <summary>Marks the text that shows a slider's value.</summary>
public class ui_slider_value : Component;

/// <summary>A canvas button that its owner polls.</summary>
public class ui_button : Component
{
    public UiText? text;
    public bool pressed;

    // For a scene's author; no rule reads these.
    public UiImage? image;
    public UiRect? rect_select;

    public void Pressed()
    {
        pressed = true;
        WindowKit.PlayOwnSound(this);
    }

    public void Enable() => Entity.Active = true;

    public void Disable() => Entity.Active = false;

    /// <summary>Whether the button's own object is shown.</summary>
    public new bool Enabled() => Entity.Active;

    protected override void OnStart()
    {
        var button = Entity.Get<UiButton>();
        if (button.Alive())
        {
            button.Clicked += Pressed;
        }
    }
}

/// <summary>Blinks on a help button that is newer than the player's first version, until it is pressed once.</summary>
public class ui_button_help : Component
{
    private const float BlinkSeconds = 0.5f;

    public string key_name = "";
    public float version = 1.5f;
    public UiImage? image;
    public float timer;
    public bool draw;

    private string Key => key_name + version.ToString(CultureInfo.InvariantCulture);

    public void Pressed()
    {
        Prefs.SetInt(Key, 1);
        WindowKit.Enable(image, false);
        draw = false;
    }

    protected override void OnStart() => draw = Prefs.GetFloat(PrefKey.FirstVersion) < version && !Prefs.Has(Key);

    protected override void OnFrame()
    {
        if (!draw || !image.Alive())
        {
            return;
        }

        timer += Functions.GetDeltaTime();
        if (timer < BlinkSeconds)
        {
            return;
        }

        image.Enabled = !image.Enabled;
        timer = 0;
    }
}

/// <summary>Gives every entry of a drop-down, and its caption, a colour of its own.</summary>
public class ui_drop_down_controller : Component
{
    public UiDropDown dropdown;
    public List<ClassElement> element = [];

    public void AddElement(Color _color) => element.Add(new ClassElement { text_color = _color });

    public void UpdateDropDown()
    {
        if (dropdown.Value < element.Count)
        {
            dropdown.Caption.Color = element[dropdown.Value].text_color;
        }
    }

    protected override void OnStart() =>
        dropdown.RowMade += (row, label) => row.Add(new ui_drop_down_element { controller = this, text = label });

    /// <summary>The look of one entry.</summary>
    public class ClassElement
    {
        public Color text_color;
    }
}

/// <summary>Colours one row of an open drop-down.</summary>
public class ui_drop_down_element : Component
{
    public ui_drop_down_controller? controller;
    public UiText text;

    // For a scene's author; no rule reads these.
    public UiImage? backround;
    public UiImage? check_mark;

    protected override void OnStart()
    {
        // The list's first child is not an entry.
        int entry = Entity.SiblingIndex - 1;
        if (controller.Alive() && entry >= 0 && entry < controller.element.Count)
        {
            text.Color = controller.element[entry].text_color;
        }
    }
}

/// <summary>An element that is shown only when its condition holds.</summary>
public class ui_activate_element : Component
{
    public EnumType type;

    public enum EnumType
    {
        none = 0,
        is_save_slots = 1,
    }

    /// <summary>Tests the condition again; the menu does so once its start-up has named the slots.</summary>
    public void Check()
    {
        if (type == EnumType.is_save_slots)
        {
            Entity.Active = sc_info_simple.instance.Alive() && sc_info_simple.instance.CheckSaveSlots();
        }
    }

    protected override void OnCreate() => Check();
}

/// <summary>One avatar of the profile window.</summary>
public class ui_avatar_element : Component
{
    public wn_profile? script_profile;
    public int index;
    public UiButton button;
    public UiImage avatar;
    public UiImage apply;

    // For a scene's author; no rule reads this.
    public UiText text;

    public void PressButton()
    {
        if (script_profile.Alive())
        {
            script_profile.SelectAvatar(index);
        }
    }
}
