/// <summary>The results of a field battle: who won, the losses of both sides, and what they do to spirit and stamina.</summary>
public class win_fight_loss : Component, IBattleWindow
{
    private const int Killed = 0;
    private const int Wounded = 1;
    private const int OwnLossRow = 9;
    private const int EnemyLossRow = 10;
    private const int VictoryRow = 19;
    private const int DefeatRow = 20;

    public gui_button2 button_exit;

    /// <summary>"Back": to the battlefield, while both sides have men left.</summary>
    public gui_button2 button_fight;
    public gui_label lab_loss_0;
    public gui_label lab_loss_1;
    public gui_label lab_winer;
    public gui_list_loss list_loss_0;
    public gui_list_loss list_loss_1;
    public windows script_windows;
    public sc_info script_info;
    public sc_language language;

    /// <summary>For the numbers of the killed and of the wounded.</summary>
    public Color[] color_loss = [];

    private sc_fight Fight => script_windows.script_game.scrip_fight!;

    public void Activate()
    {
        lab_winer.text = language.gwn_other[Fight.winner ? VictoryRow : DefeatRow];
        CalculateLoss(Fight.unit_loss);
        if (Fight.unit_start_count_0 == Fallen(list_loss_0) || Fight.unit_start_count_1 == Fallen(list_loss_1))
            button_fight.Enabled = false;
    }

    public void CalculateLoss(ClassAutoFightUnit _unit)
    {
        Tally(list_loss_0, _unit.unit_0, _unit.wounded_unit_0);
        Tally(list_loss_1, _unit.unit_1, _unit.wounded_unit_1);
        Caption(lab_loss_0, OwnLossRow, list_loss_0);
        Caption(lab_loss_1, EnemyLossRow, list_loss_1);
        if (Fight.script_fight_info.Alive())
            BookConsequences(Fight.script_fight_info.info, Fallen(list_loss_0), Fallen(list_loss_1));
    }

    /// <summary>What the campaign map applies on return. Allies share the toil.</summary>
    public static void BookConsequences(ClassFIInfo info, int ownFallen, int enemyFallen)
    {
        info.spirit = 2 * (enemyFallen - (int)(1.5f * ownFallen));
        int shares = info.player_count > 0 ? (info.player_count + info.friend_count) / info.player_count : 0;
        info.stamina = shares > 0 ? (int)(1f / shares * enemyFallen * 5) : 0;
    }

    protected override void OnFrame()
    {
        button_exit.text = language.entrance[0];
        button_fight.text = language.menu_button[2];
        if (WindowKit.TakePress(button_fight))
            script_windows.Back();

        if (WindowKit.TakePress(button_exit) && !SceneLoader.IsLoading)
            Leave();
    }

    private void Leave()
    {
        bool campaign = script_windows.script_game.game_mod == EnumGameMod.Battle;
        if (campaign)
            Fight.SaveUnits();

        sc_info_simple.instance.LoadScene(campaign ? EnumModScene.GlobalMap : EnumModScene.Menu, true);
    }

    private static int Fallen(gui_list_loss list) => list.units[Killed].GetCount() + list.units[Wounded].GetCount();

    private static void Tally(gui_list_loss list, List<ClassGlobalTypeUnit> killed, List<ClassGlobalTypeUnit> wounded)
    {
        list.units = [new(), new()];
        killed.ForEach(entry => list.units[Killed].Add(entry.clan, entry.type));
        wounded.ForEach(entry => list.units[Wounded].Add(entry.clan, entry.type));
    }

    private void Caption(gui_label label, int row, gui_list_loss list)
    {
        string side = language.gwn_other[row];
        string killed = list.units[Killed].GetCount().ToString();
        string wounded = list.units[Wounded].GetCount().ToString();
        string colouredKilled = Functions.GetColorText(killed, color_loss[Killed]);
        label.text = $"{side} ({colouredKilled}/{Functions.GetColorText(wounded, color_loss[Wounded])})";
        label.text_shadow = $"{side} ({killed}/{wounded})";
    }
}
