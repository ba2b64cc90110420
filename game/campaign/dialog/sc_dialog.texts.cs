using static EnumAnswerInsert;

// Speech from text rows, and what is put in the place of their marks. What is missing of a side is said as nothing.
public partial class sc_dialog
{
    /// <summary>The blocks in order, each followed by a blank.</summary>
    public string LoadAnswer(ClassAnswer[] _element) => EachWithBlank(_element.Select(LoadAnswerElement));

    public string LoadAnswerElement(ClassAnswer _answer)
    {
        if (!CheckCondition(_answer.condition) || _answer.element.Length == 0)
        {
            return "";
        }

        var holding = _answer.element.Where(text => CheckCondition(text.condition));
        return _answer.type switch
        {
            EnumDialogElementType.Random => GetText(Rand.Pick(_answer.element)),
            EnumDialogElementType.Append => EachWithBlank(holding.Select(GetText)),
            _ => holding.FirstOrDefault() is { } first ? GetText(first) : GetLanguageDialog(TalkRow.NothingToSay),
        };
    }

    public string GetText(ClassAnswerElement _element) => _element.type switch
    {
        _ when Array.Exists(_element.insert.insert, NamesMissingKing) => "",
        EnumDialogTextType.Text => GetLanguageDialog(_element.text, _element.insert),
        EnumDialogTextType.History when unit_respondent is not null =>
            GetLanguageDialog(unit_respondent.history[_element.text], _element.insert),
        EnumDialogTextType.unit_name => GetLanguageDialog(language.unit_name[_element.text], _element.insert),
        _ => "",
    };

    public string GetLanguageDialog(int _index) => language.gwn_dialog[_index];

    public string GetLanguageDialog(int _index, ClassDialogInsert? _insert) => GetLanguageDialog(GetLanguageDialog(_index), _insert);

    public string GetLanguageDialog(string _text, ClassDialogInsert? _insert)
    {
        if (_insert is not { insert.Length: > 0 })
        {
            return _text;
        }

        var applied = _insert.type == EnumDialogElementType.Random ? [Rand.Pick(_insert.insert)] : _insert.insert;
        return Fill(_text, [.. applied.Select(one => (one.symbol, Insert(one)))]);
    }

    public string GetLanguageDialogInsert(int _index, string _insert_symbol, string _insert_text) =>
        Fill(GetLanguageDialog(_index), (_insert_symbol, _insert_text));

    public ClassDialogInsert GetDialogInsert(EnumAnswerInsert _insert, EnumInsertUnit _unit, string _symbol) =>
        new() { insert = [CreateInsert(_insert, _unit, _symbol)] };

    public ClassDialogInsertElement CreateInsert(EnumAnswerInsert _type, EnumInsertUnit _unit, string _symbol) =>
        new() { insert = _type, unit = _unit, symbol = _symbol };

    public string Insert(ClassDialogInsertElement _insert)
    {
        if (_insert.insert_int != 0)
        {
            return Paint($"{_insert.insert_int}", Ink.Value);
        }

        if (_insert.insert_text.Length > 0)
        {
            return Paint(_insert.insert_text, Ink.Value);
        }

        var subject = TemplateOf(_insert.unit);
        bool woman = subject?.man == 1;
        return _insert.insert switch
        {
            PlayerName => Paint(unit_player?.name_text, Ink.Person),
            RespondentName => Paint(NameOfRespondent(), Ink.Person),
            PlayerTitle => GetTitle(global_player),
            RespondentTitle => GetTitle(global_respondent),
            PlayerState => StateName(global_player?.clan),
            RespondentState => StateName(global_respondent?.clan),
            PlayerHomeland => StateName(global_player?.old_clan),
            RespondentHomeland => StateName(global_respondent?.old_clan),
            PlayerHoldings when global_player?.name_home is "" => GetLanguageDialog(TalkRow.NoHoldings),
            PlayerHoldings => Paint(global_player?.name_home, Ink.Place),
            RespondentHoldings => Paint(global_respondent?.name_home, Ink.Place),
            PlayerKing => Paint(KingOf(global_player)?.name_text, Ink.Person),
            RespondentKing => Paint(KingOf(global_respondent)?.name_text, Ink.Person),
            PlayerKingTitled => Titled(KingOf(global_player)),
            RespondentKingTitled => Titled(KingOf(global_respondent)),

            Stranger => GetLanguageDialog(woman ? 40 : 39),
            SirMadam => GetLanguageDialog(woman ? 42 : 41),
            SirLady => GetLanguageDialog(woman ? 44 : 43),
            MyLord => GetLanguageDialog(woman ? 202 : 199),
            Sovereign => GetLanguageDialog(woman ? 203 : 200),
            YourMajesty => GetLanguageDialog(woman ? 204 : 201),
            Traitor => AnyRow(woman ? [90, 92, 94] : [89, 91, 93]),
            Scoundrel => AnyRow(woman ? [96, 108, 110] : [95, 107, 109]),

            PastEnding => woman ? "а" : "",
            ReflexiveEnding => woman ? "ась" : "ся",
            AdjectiveEnding => woman ? "на" : "ен",
            NounEndingEts => woman ? "ка" : "ец",
            NounEndingIk => woman ? "ица" : "ик",

            Profession => GetProfession(subject),
            HeroPrice => Price(PriceOfHero),
            HeroWage or SoldierWage => Price(respondent is null ? null : script_info.PayOf(respondent)),
            SoldierPrice => Price(PriceOfSoldier),
            _ => "",
        };
    }

    public string GetTitle(ClassGlobalMapUnit? _unit) =>
        _unit is null ? "" : Paint(language.unit_title[script_info.clan[_unit.clan].title[_unit.IsKing() ? 0 : 1]], Ink.Title);

    public string GetProfession(ClassGlobalUnit? _unit) =>
        _unit is null ? "" : Paint(language.skill_man_type[script_info.GetSkillType(_unit)], Ink.Profession);

    /// <summary>In one pass: a mark in the name that the player gave himself or his state is a letter of that name.</summary>
    private static string Fill(string text, params ReadOnlySpan<(string Mark, string Words)> inserts)
    {
        if (inserts is not [var (mark, words), .. var others])
        {
            return text;
        }

        string[] pieces = text.Split(mark);
        for (int i = 0; i < pieces.Length; i++)
        {
            pieces[i] = Fill(pieces[i], others);
        }

        return string.Join(words, pieces);
    }

    /// <summary>A state can be without a king. Nobody is sent to him then, nor told where he is.</summary>
    private bool NamesMissingKing(ClassDialogInsertElement insert) => insert.insert switch
    {
        PlayerKing or PlayerKingTitled => KingOf(global_player) is null,
        RespondentKing or RespondentKingTitled => KingOf(global_respondent) is null,
        _ => false,
    };

    private static string EachWithBlank(IEnumerable<string> texts) => sc_language.Join([.. texts.SelectMany(text => new[] { text, " " })]);

    private static string Spaced(params ReadOnlySpan<string> texts) => EachWithBlank(texts.ToArray()).Trim();

    private string AnyRow(int[] rows) => GetLanguageDialog(Functions.RandomValues(rows));

    /// <summary>A row with the ending that the sex of a side gives its Russian word.</summary>
    private string Gendered(int row, EnumAnswerInsert ending, EnumInsertUnit side, string mark = "*") =>
        GetLanguageDialog(row, GetDialogInsert(ending, side, mark));

    private string Paint(string? text, Ink ink) => string.IsNullOrEmpty(text) ? "" : Functions.GetColorText(text, color[(int)ink]);

    private string Price(int? money) => Paint(money?.ToString(), Ink.Money);

    private string Titled(ClassGlobalMapUnit? lord) => Spaced(GetTitle(lord), Paint(lord?.name_text, Ink.Person));

    private string StateName(int? clan) => clan is { } number
        ? Functions.GetColorText(script_info.NameOnMap(number), WindowKit.OnParchment(script_info.clan[number].color))
        : "";
}
