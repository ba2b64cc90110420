// The player's replies: the children of a node, and the lists that some nodes make from the campaign.
public partial class sc_dialog
{
    private const int RansomOffers = 5;
    private const int MelodyPrice = 100;

    private static readonly string[] Melodies = ["Green Meadows", "Duel", "City Walk", "Adventure Traveler", "Serenity"];

    public void LoadQuestion(ClassDialogElement _element)
    {
        ResetButtons();
        CreateList(_element.type);
        foreach (var (index, child) in _element.element.Index())
        {
            bool seeksKing = Array.Exists(child.function.element, function => function.type == EnumDialogFunction.WhereIsKing);
            if (CheckCondition(child.condition) && !(seeksKing && KingOf(global_respondent) is null))
            {
                CreateButton(index, LoadAnswer(child.question) is { Length: > 0 } words ? words : StockLabel(child.type));
            }
        }
    }

    public void ResetButtons()
    {
        button_dialog.ForEach(WindowKit.DestroyRow);
        button_dialog.Clear();
        WindowKit.ResetOffsets(parent_buttons.Get<UiRect>());
    }

    public void CreateButton(
        int _index, string _text, ClassDialogFunctionElement? _function = null, ClassDialogConditionElement? _condition = null,
        ClassDialogFunctionElement? _condition_function = null)
    {
        var reply = WindowKit.AddRow<sc_dialog_button>(template_button_dialog, parent_buttons);
        reply.script_dialog = this;
        reply.index = _index;
        reply.text.Text = _function is null ? Tidy(_text) : _text.Trim();
        reply.text_key.Text = button_dialog.Count < ReplyKeys.Length ? $"{(button_dialog.Count + 1) % 10}." : "";
        reply.function = _function ?? reply.function;
        reply.condition = _condition ?? reply.condition;
        reply.condition_function = _condition_function ?? reply.condition_function;
        button_dialog.Add(reply);
    }

    public void CreateButtonBack() => Append(StockLabel(EnumDialogType.Back), EnumDialogFunction.Back);

    public void CreateButtonReset() => Append(StockLabel(EnumDialogType.Restart), EnumDialogFunction.Restart);

    public void CreateButtonQuit() => Append(StockLabel(EnumDialogType.Close), EnumDialogFunction.Close);

    public void LoadResetElement()
    {
        ResetButtons();
        CreateButtonReset();
    }

    public void LoadQuitElement()
    {
        ResetButtons();
        CreateButtonQuit();
    }

    public ClassDialogFunctionElement CreateFunction(EnumDialogFunction _type, bool _bool = false, int _int = 0, float _float = 0) =>
        new() { type = _type, value_bool = _bool, value_int = _int, value_float = _float };

    public ClassDialogConditionElement CreateCondition(
        EnumAnswerCondition _type, bool _bool, int _int, float _float = 0, EnumDialogParam _dialog = default) =>
        new() { condition = _type, value_bool = _bool, value_int = _int, value_float = _float, dialog_param = _dialog };

    /// <summary>The price of an army's life, from the cheapest offer, 0, to the dearest.</summary>
    public int GetPriceGlobalUnit(sc_global_unit? _unit, int _index) =>
        (100 + 20 * _index) * Math.Clamp(_unit.Alive() ? _unit.OpenPower / 100 : 0, 1, 1000);

    private string StockLabel(EnumDialogType type) => type switch
    {
        EnumDialogType.Back or EnumDialogType.Restart or EnumDialogType.CloseAsBack => language.Back,
        EnumDialogType.Close => GetLanguageDialog(TalkRow.Farewell),
        _ => "",
    };

    private void Append(string label, EnumDialogFunction function, int value = 0) =>
        CreateButton(button_dialog.Count, label, CreateFunction(function, _int: value));

    private void AppendPaid(string label, EnumDialogFunction function, int value, int price, EnumDialogFunction unpaid) => CreateButton(
        button_dialog.Count, label, CreateFunction(function, _int: value), CreateCondition(EnumAnswerCondition.PlayerPays, true, price),
        CreateFunction(unpaid));

    private void CreateList(EnumDialogType type)
    {
        switch (type)
        {
            case EnumDialogType.Lords:
                ListLords();
                break;
            case EnumDialogType.PlayerLifePrices:
                for (int i = 0; i < RansomOffers; i++)
                {
                    Append(Price(GetPriceGlobalUnit(script_global_player, i)), EnumDialogFunction.OfferRansom, RansomOffers - 1 - i);
                }

                break;
            case EnumDialogType.RespondentLifePrices:
                for (int i = 0; i < RansomOffers; i++)
                {
                    Append(Price(GetPriceGlobalUnit(script_global_respondent, i)), EnumDialogFunction.DemandRansom, i);
                }

                break;
            case EnumDialogType.Books:
                foreach (var (book, item) in build_info.books.Select(book => (book, BookItem(book))))
                {
                    Append(Priced(language.object_name[item.name_index], item.price), EnumDialogFunction.OfferBook, book);
                }

                break;
            case EnumDialogType.Heroes:
                ListHeroes();
                break;
            case EnumDialogType.Melodies:
                foreach (var (i, melody) in Melodies.Index())
                {
                    AppendPaid(Priced(melody, MelodyPrice), EnumDialogFunction.PlayMelody, i, MelodyPrice, EnumDialogFunction.NoMoney);
                }

                break;
            case EnumDialogType.Visitors:
                Append(language[NameText.Bookseller], EnumDialogFunction.AskForVisitor, 0);
                Append(language[NameText.Traveller], EnumDialogFunction.AskForVisitor, 1);
                Append(GetLanguageDialog(TalkRow.Companion), EnumDialogFunction.AskForVisitor, 2);
                break;
            default:
                return;
        }

        if (type is EnumDialogType.Books or EnumDialogType.Melodies)
        {
            CreateButtonQuit();
        }
        else
        {
            CreateButtonBack();
        }
    }

    private void ListLords()
    {
        if (global_respondent is null)
        {
            return;
        }

        foreach (var (position, number) in script_info.clan[global_respondent.clan].unit.Index())
        {
            var lord = script_info.global_unit[number];
            if (lord != global_player && lord != global_respondent)
            {
                CreateButton(position, Titled(lord), CreateFunction(EnumDialogFunction.WhereIsLord, _int: position));
            }
        }
    }

    private void ListHeroes()
    {
        for (int i = 0; i < build_info.heroes_info.Count; i++)
        {
            var hero = script_info.GetClanUnit(script_info.current_mod.hero[i]);
            Append(Spaced(Paint(script_info.GetUnitName(hero), Ink.Person), GetProfession(hero)), EnumDialogFunction.AskForHero, i);
        }
    }

    private string Priced(string ware, int price) => sc_language.Join(ware, "   ", Price(price));

    private ClassObject BookItem(int book) => script_info.objects[script_info.book[book].index];
}
