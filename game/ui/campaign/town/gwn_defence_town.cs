/// <summary>Tells the player that the place he is at is being stormed, and lets him defend it or leave.</summary>
public class gwn_defence_town : Component, IEscapeHandler
{
    private const int BesiegedRow = 23;
    private const int DefendRow = 24;

    public gui_button2 button_back;
    public gui_button2 button_defend;
    public gui_label label;
    public global_windows script_windows;
    public sc_info script_info;
    public sc_language language;

    public void Escape() => Answer(defends: false);

    protected override void OnFrame()
    {
        button_back.text = language.menu_button[2];
        button_defend.text = language.gwn_other[DefendRow];
        label.text = language.gwn_other[BesiegedRow];
        if (WindowKit.TakePress(button_back))
            Answer(defends: false);
        else if (WindowKit.TakePress(button_defend))
            Answer(defends: true);
    }

    private void Answer(bool defends)
    {
        // Not the army of the last contact: one that was loaded inside the walls has had none.
        var game = script_windows.script_game;
        script_windows.Close();
        game.script_unit_move.Hide(false, null);
        if (defends)
            game.HitUnit(game.script_unit, script_windows.global_unit_1!, true);
    }
}
