namespace Drel;

/// <summary>Binds one text to a row, or to a sequence of rows and fixed pieces, and refreshes it whenever it is shown.</summary>
public abstract class LanguageElement : Component
{
    public UiText? text;

    /// <summary>Refresh every frame.</summary>
    public bool update;
    public EnumLanguageType language_type;
    public int language_index;
    public int language_type_index;
    public ClassLanguageElement[] language_elements = [];

    public virtual void Activate()
    {
        var language = sc_language.instance;
        if (!text.Alive() || !language.Alive())
        {
            return;
        }

        if (language_elements.Length > 0)
        {
            text.Text = string.Concat(language_elements.Select(Piece));
        }
        else if (language_type != EnumLanguageType.none)
        {
            text.Text = language.GetLanguageType(language_type, language_index, language_type_index);
        }
    }

    // An element of the scene may be enabled before the "Language" object is created.
    protected override void OnStart() => Activate();

    protected override void OnEnable() => Activate();

    protected override void OnFrame()
    {
        if (update)
        {
            Activate();
        }
    }

    private static string Piece(ClassLanguageElement piece) => piece.language_type == EnumLanguageType.none
        ? piece.text
        : sc_language.instance.GetLanguageType(piece.language_type, piece.language_index, piece.language_type_index);

    /// <summary>A row of a table or, without a table, a fixed text.</summary>
    public class ClassLanguageElement
    {
        public string text = "";
        public EnumLanguageType language_type;
        public int language_index;
        public int language_type_index;
    }
}

/// <summary>A text bound to the tables.</summary>
public class gwnui_language_element : LanguageElement;

/// <summary>A text bound to the tables, and a set of objects of which only the current language's is shown.</summary>
public class ui_language_element : LanguageElement
{
    public Entity[] activate_elements = [];

    public override void Activate()
    {
        base.Activate();
        for (int i = 0; i < activate_elements.Length; i++)
        {
            WindowKit.Show(activate_elements[i], i == sc_language.Current);
        }
    }
}
