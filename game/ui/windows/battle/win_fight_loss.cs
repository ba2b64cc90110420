/// <summary>The results of a field battle: who won, the losses of both sides, and what they do to spirit and stamina.</summary>
public class win_fight_loss : Component, IBattleWindow
{
    public gui_button2 button_exit;

    /// <summary>"Back": to the battlefield, while both sides have men left.</summary>
    public gui_button2 button_fight;
    public gui_label lab_loss_0;
    public gui_label lab_loss_1;
    public gui_label lab_winer;
    public gui_list_loss list_loss_0;
    public gui_list_loss list_loss_1;
    public windows script_windows;
    public sc_language language;

    /// <summary>For the numbers of the killed and of the wounded.</summary>
    public Color[] color_loss = [];

    // For a scene's author; no rule reads this.
    public sc_info script_info;

    private sc_fight Fight => script_windows.script_game.scrip_fight!;

    public void Activate()
    {
        lab_winer.text = language[Fight.winner ? CampaignText.Victory : CampaignText.Defeat];
        CalculateLoss(Fight.unit_loss);
        if (Fight.unit_start_count_0 == list_loss_0.Fallen || Fight.unit_start_count_1 == list_loss_1.Fallen)
        {
            button_fight.Enabled = false;
        }
    }

    public void CalculateLoss(ClassAutoFightUnit _unit)
    {
        Tally(list_loss_0, lab_loss_0, CampaignText.OwnLoss, _unit.unit_0, _unit.wounded_unit_0);
        Tally(list_loss_1, lab_loss_1, CampaignText.EnemyLoss, _unit.unit_1, _unit.wounded_unit_1);
        if (Fight.script_fight_info.Alive())
        {
            Fight.script_fight_info.info.BookFallen(list_loss_0.Fallen, list_loss_1.Fallen);
        }
    }

    protected override void OnFrame()
    {
        button_exit.text = language[EntranceText.Exit];
        button_fight.text = language.Back;
        if (WindowKit.TakePress(button_fight))
        {
            script_windows.Back();
        }

        if ((WindowKit.TakePress(button_exit) || Input.Pressed(Key.Enter)) && !SceneLoader.IsLoading)
        {
            Leave();
        }
    }

    private void Leave()
    {
        bool campaign = script_windows.script_game.game_mod == EnumGameMod.Battle;
        if (campaign)
        {
            Fight.SaveUnits();
        }

        sc_info_simple.instance.LoadScene(campaign ? EnumModScene.GlobalMap : EnumModScene.Menu, true);
    }

    private void Tally(gui_list_loss list, gui_label label, CampaignText row, List<ClassGlobalTypeUnit> killed,
        List<ClassGlobalTypeUnit> wounded)
    {
        list.Empty();
        list.Add(killed, wounded);
        (label.text, label.text_shadow) = list.Caption(language[row], color_loss);
    }
}
