using Oathfield.Campaign;

/// <summary>The week's income and expenses; leaving it saves the campaign.</summary>
public class gwn_profit : PolledWindow, ICampaignWindow, IEscapeHandler
{
    private static readonly Color Loss = WindowKit.OnWood(Color.Red);

    public gui_button2 button_back;
    public gui_list2 list;

    public void Activate()
    {
        list.Reset();
        foreach (var line in script_game.profit)
        {
            var earner = line.type == (int)AccountLine.Hero ? script_info.unit[line.type2] : null;
            list.texture_icon.Add(earner is null ? script_windows.res_icons_profit.Load(line.type) : earner.image.Load());
            list.text_0.Add(earner?.name_text ?? sc_language.Capital(language.gwn_profit[line.type]));
            list.text_1.Add(line.money > 0 ? $"+{line.money}" : $"{line.money}");
            list.text_2.Add(line.text);
            list.colors.Add(line.money > 0 ? Color.Yellow : Loss);
        }
    }

    public void Escape()
    {
        script_windows.Close();
        script_windows.SaveSoon();
    }

    // The manager activates a window before it shows it, and a hidden source is silent.
    protected override void OnEnable() => WindowKit.PlayOwnSound(this);

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(button_back))
        {
            Escape();
        }
    }
}
