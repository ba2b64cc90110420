/// <summary>One language's column of a text table.</summary>
public class ClassString
{
    public List<string> text = [];
}

/// <summary>One text table: a column per language, in language order.</summary>
public class ClassLanguage
{
    public List<ClassString> language = [];

    /// <summary>The row in the current language.</summary>
    public string this[int row] => Get(sc_language.Current, row);

    /// <summary>The number of rows of the English column.</summary>
    public int Rows => language.Count > 0 ? language[0].text.Count : 0;

    /// <summary>The one way to a text: a missing column reads English, a missing row is the empty text.</summary>
    public string Get(int column, int row)
    {
        if (language.Count == 0)
        {
            return "";
        }

        var rows = language[column >= 0 && column < language.Count ? column : 0].text;
        return row >= 0 && row < rows.Count ? rows[row] : "";
    }
}

/// <summary>Names a table for labels that are bound to a row.</summary>
public enum EnumLanguageType
{
    none = 0,
    gwn_town = 1,
    gwn_open_windows = 2,
    other = 3,
    gwn_other = 4,
    global_menu = 5,
    gwn_king = 6,
    menu_window = 7,
    menu = 8,
    menu_options = 9,
    game_menu = 10,
    gwn_army = 11,
    base_skills = 12,
    skills = 13,
    object_info = 14,
    window_level = 15,
    menu_button = 16,
    shop_objects = 17,
    global_mod = 18,
    global_game_mod = 19,
    gwn_info = 34,
    game_mod = 35,
}
