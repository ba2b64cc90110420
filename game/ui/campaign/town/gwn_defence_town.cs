/// <summary>Tells the player that the place he is at is being stormed, and lets him defend it or leave.</summary>
public class gwn_defence_town : PolledWindow, IEscapeHandler
{
    public gui_button2 button_back;
    public gui_button2 button_defend;
    public gui_label label;

    public void Escape() => Answer(defends: false);

    protected override void OnFrame()
    {
        button_back.text = language.Back;
        button_defend.text = language[CampaignText.Defend];
        label.text = language[CampaignText.CastleBesieged];
        if (WindowKit.TakePress(button_back))
        {
            Answer(defends: false);
        }
        else if (WindowKit.TakePress(button_defend))
        {
            Answer(defends: true);
        }
    }

    private void Answer(bool defends)
    {
        // Not the army of the last contact: one that was loaded inside the walls has had none.
        script_windows.Close();
        script_game.script_unit_move.Hide(false, null);
        if (defends)
        {
            script_game.HitUnit(script_game.script_unit, script_windows.global_unit_1!, true);
        }
    }
}
