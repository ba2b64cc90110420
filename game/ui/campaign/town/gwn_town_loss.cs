/// <summary>Names a place that has fallen to the player's realm, and lets him choose how its garrison is refilled.</summary>
public class gwn_town_loss : PolledWindow, ICampaignWindow, IEscapeHandler
{
    public gui_button2 button_back;
    public gui_label lab_loss;
    public gui_label lab_name;
    public gui_label lab_photo;
    public gui_label lab_clan;
    public gui_label lab_name_owner;

    /// <summary>One for each rule of recruiting, with its description.</summary>
    public gui_tumbler[] tumb_recruit = [];
    public gui_box[] lab_recruit = [];

    private sc_global_unit Place => script_windows.global_town_loss!;

    public void Activate()
    {
        var (record, loser, owner) = (Place.global_unit, script_info.GetClan(script_windows.town_loss_clan), Place.GetOwner());
        button_back.text = language.Back;
        lab_loss.text = $"{language[CampaignText.YouCaptured]} {record.name_text}";
        lab_name.text = WithSoldiers(record);
        lab_photo.texture = script_info.res_unit_photo[0].LoadAsync(record.photo);
        lab_clan.text = loser.name_text;
        lab_clan.gui_style!.TextColor = WindowKit.OnWood(loser.color);
        lab_name_owner.text = owner.Alive() ? sc_language.Pair(language[CampaignText.Owner], WithSoldiers(owner.global_unit)) : "";
    }

    public void Escape() => Leave();

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(button_back))
        {
            Leave();
        }

        for (int rule = 0; rule < tumb_recruit.Length; rule++)
        {
            tumb_recruit[rule].text = language.gwn_town_loss_button[rule];
            lab_recruit[rule].text = language.gwn_town_loss[rule];
            tumb_recruit[rule].pressed = Place.global_unit.recruit == rule;
            if (tumb_recruit[rule].down_pressed)
            {
                Place.global_unit.recruit = rule;
            }
        }
    }

    private static string WithSoldiers(ClassGlobalMapUnit record) => sc_language.Join(record.name_text, $"({record.unit_count})");

    private void Leave()
    {
        if (sc_fight_info.instance.booty.active)
        {
            script_windows.OpenWindow(EnumGWN.booty, true);
            return;
        }

        script_windows.Back();
        script_windows.SaveSoon();
    }
}
