/// <summary>A text of a window and the row that it shows.</summary>
public class ClassGWNUILangElement
{
    public UiText? text;
    public EnumLanguageType language_type;
    public int language_index;
    public int language_type_index;
}

/// <summary>Fills a window's captions in the current language whenever a manager activates the window.</summary>
public class gwnui_language_elements : Component
{
    /// <summary>Normally empty; with it the binding fills its texts by itself.</summary>
    public sc_language? language;
    public bool update;
    public ClassGWNUILangElement[] element = [];

    /// <summary>Fills the captions of a window, if it has bound any.</summary>
    public static void Localise(Entity window, sc_language? language)
    {
        var binding = window.Get<gwnui_language_elements>();
        if (binding.Alive())
        {
            binding.Activate(language);
        }
    }

    public void Activate(sc_language? _language)
    {
        if (!_language.Alive())
        {
            return;
        }

        foreach (var bound in element)
        {
            if (bound.text.Alive())
            {
                bound.text.Text = _language.GetLanguageType(bound.language_type, bound.language_index, bound.language_type_index);
            }
        }
    }

    protected override void OnStart() => Activate(language);

    protected override void OnFrame()
    {
        if (update)
        {
            Activate(language);
        }
    }
}
