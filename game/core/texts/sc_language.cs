/// <summary>The scene's texts: every table, the current language and the look-ups by table and row.</summary>
public partial class sc_language : Component
{
    private const string LanguageFoundKey = "find_lang";

    /// <summary>The player has chosen another language: whoever keeps names or sentences makes them anew.</summary>
    public event Action? Changed;

    public static sc_language instance { get => Singleton<sc_language>.Value!; set => Singleton<sc_language>.Value = value; }

    /// <summary>The language as the last "Language" object read it; outlives the scene.</summary>
    public static int language_index { get => Stage.Get<Kept>().Language; set => Stage.Get<Kept>().Language = value; }

    /// <summary>The language that look-ups use now.</summary>
    public static int Current => instance.Alive() ? instance.language : language_index;

    /// <summary>0 English, 1 Russian, 2 Chinese, 3 Japanese, 4 Portuguese, 5 Spanish, 6 Arabic, 7 Turkish, 8 German, 9 French,
    /// 10 Italian, 11 Thai.</summary>
    public int language;

    public ClassLanguage[] button = [];
    public ClassLanguage[] shop_objects = [new(), new(), new(), new(), new(), new(), new()];
    public ClassLanguage[] gwn_open_windows = [new(), new(), new(), new()];
    public ClassLanguage object_name = new();
    public ClassLanguage time = new();
    public ClassLanguage week = new();
    public ClassLanguage mounth = new();
    public ClassLanguage window_level = new();
    public ClassLanguage base_skills = new();
    public ClassLanguage skills = new();
    public ClassLanguage base_skills_info = new();
    public ClassLanguage skills_info = new();
    public ClassLanguage skills_type = new();
    public ClassLanguage skills_experience = new();
    public ClassLanguage skill_man_type = new();
    public ClassLanguage object_condition = new();
    public ClassLanguage object_health = new();
    public ClassLanguage other = new();
    public ClassLanguage entrance = new();
    public ClassLanguage entrance_info = new();
    public ClassLanguage object_info = new();
    public ClassLanguage inventory = new();
    public ClassLanguage game_menu = new();
    public ClassLanguage fight = new();
    public ClassLanguage helpbox = new();
    public ClassLanguage product_type = new();
    public ClassLanguage landscape = new();
    public ClassLanguage menu = new();
    public ClassLanguage menu_language = new();
    public ClassLanguage menu_question = new();
    public ClassLanguage menu_button = new();
    public ClassLanguage menu_options = new();
    public ClassLanguage menu_window = new();
    public ClassLanguage global_menu = new();
    public ClassLanguage team_name = new();
    public ClassLanguage clan_name = new();
    public ClassLanguage unit_name = new();
    public ClassLanguage unit_type = new();
    public ClassLanguage unit_nation = new();
    public ClassLanguage unit_title = new();
    public ClassLanguage mod = new();
    public ClassLanguage game_mod = new();
    public ClassLanguage global_mod = new();
    public ClassLanguage map = new();
    public ClassLanguage gwn_other = new();
    public ClassLanguage gwn_help = new();
    public ClassLanguage gwn_help_simple = new();
    public ClassLanguage gwn_war = new();
    public ClassLanguage gwn_profit = new();
    public ClassLanguage gwn_mail = new();
    public ClassLanguage gwn_town = new();
    public ClassLanguage gwn_town_loss = new();
    public ClassLanguage gwn_town_loss_button = new();
    public ClassLanguage gwn_army = new();
    public ClassLanguage gwn_king = new();
    public ClassLanguage gwn_info = new();
    public ClassLanguage gwn_dialog = new();
    public ClassLanguage gwn_difficulty = new();
    public ClassLanguage gwn_bisnes = new();
    public ClassLanguage gwn_siege_shop = new();
    public ClassLanguage gwn_spirit = new();
    public ClassLanguage gwn_create_buisnese = new();
    public ClassLanguage gwn_war_reason = new();
    public ClassLanguage gwn_advisor = new();
    public ClassLanguage gwn_start_history = new();
    public ClassLanguage peoples = new();
    public ClassLanguage battle_labels = new();
    public ClassLanguage map_labels = new();
    public ClassLanguage engines = new();
    public ClassLanguage realm_hints = new();
    public ClassLanguage captions = new();
    public ClassLanguage squads = new();

    /// <summary>The word on every button that leads back.</summary>
    public string Back => menu_button[2];

    /// <summary>The row in the current language; English where the table lacks that language, empty where it lacks the row.</summary>
    public string GetText(ClassLanguage table, int row) => table.Get(language, row);

    /// <summary>A row by its table's name, for a moment when the scene may have no "Language" object.</summary>
    public static string Read(string table, int row) => new ClassLanguage { language = [.. TextLibrary.Shared[table]] }[row];

    /// <summary>A clan's word for its people in the current language; one that "peoples" lacks, like the player's, as it is.</summary>
    public string GetNation(string nation)
    {
        int row = peoples.language.Count > 0 ? peoples.language[0].text.IndexOf(nation) : -1;
        return row >= 0 ? GetText(peoples, row) : nation;
    }

    /// <summary>The text of a bound label: a row of the table that <paramref name="type"/> names.</summary>
    public string GetLanguageType(EnumLanguageType type, int row, int subTable = 0) =>
        TableOf(type, subTable) is { } table ? GetText(table, row) : "";

    public void SetLanguage(int value)
    {
        language = value;
        language_index = value;
        Prefs.SetInt(PrefKey.Language, value);
        Changed?.Invoke();
    }

    /// <summary>Turns every row of the column back to front.</summary>
    public static ClassString InvertLanguageText(ClassString column)
    {
        for (int row = 0; row < column.text.Count; row++)
        {
            column.text[row] = Functions.InvertText(column.text[row]);
        }

        return column;
    }

    /// <summary>The language number for a language tag such as "de" or "zh-TW". Thai is only ever chosen by hand.</summary>
    public static int FromSystemLanguage(string tag) => tag.Split('-')[0] switch
    {
        "ru" or "uk" or "be" => 1,
        "zh" => 2,
        "ja" => 3,
        "pt" => 4,
        "es" => 5,
        "ar" => 6,
        "tr" => 7,
        "de" => 8,
        "fr" => 9,
        "it" => 10,
        _ => 0,
    };

    protected override void OnCreate()
    {
        instance = this;
        if (!Prefs.Has(LanguageFoundKey))
        {
            Prefs.SetInt(PrefKey.Language, FromSystemLanguage(App.SystemLanguage));
            Prefs.SetInt(LanguageFoundKey, 1);
        }

        language = Prefs.GetInt(PrefKey.Language);
        language_index = language;
    }

    private ClassLanguage? TableOf(EnumLanguageType type, int subTable) => type switch
    {
        EnumLanguageType.gwn_town => gwn_town,
        EnumLanguageType.other => other,
        EnumLanguageType.gwn_other => gwn_other,
        EnumLanguageType.global_menu => global_menu,
        EnumLanguageType.gwn_king => gwn_king,
        EnumLanguageType.menu_window => menu_window,
        EnumLanguageType.menu => menu,
        EnumLanguageType.menu_options => menu_options,
        EnumLanguageType.game_menu => game_menu,
        EnumLanguageType.gwn_army => gwn_army,
        EnumLanguageType.base_skills => base_skills,
        EnumLanguageType.skills => skills,
        EnumLanguageType.object_info => object_info,
        EnumLanguageType.window_level => window_level,
        EnumLanguageType.menu_button => menu_button,
        EnumLanguageType.global_mod => global_mod,
        EnumLanguageType.gwn_info => gwn_info,
        EnumLanguageType.game_mod => game_mod,
        EnumLanguageType.global_game_mod => mod,
        EnumLanguageType.gwn_open_windows => gwn_open_windows.ElementAtOrDefault(subTable),
        EnumLanguageType.shop_objects => shop_objects.ElementAtOrDefault(subTable),
        _ => null,
    };

    private sealed class Kept
    {
        public int Language;
    }
}
