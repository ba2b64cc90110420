/// <summary>Asks for a reason and starts a vote against the player chosen in the player list.</summary>
public class win_vote : Component, IBattleWindow
{
    private const float SecondsBetweenVotes = 60;

    public windows script_windows;
    public gui_button2 but_back;
    public gui_button2 but_apply;
    public gui_new_label label_info;
    public gui_new_label label_reason;
    public gui_mobile_label input_reason;

    private bool namesSomebody;

    public void Activate()
    {
        var accused = script_windows.current_player_info;
        namesSomebody = accused.Alive();
        if (!accused.Alive())
        {
            return;
        }

        input_reason.text = "";
        input_reason.Focus();
        var texts = script_windows.language;
        but_apply.text = texts[MenuText.StartVote];
        label_reason.text = texts[WarReasonText.Caption];
        if (script_windows.current_vote == EnumVoteType.kick)
        {
            label_info.text = sc_language.Join(texts[MenuText.Kick], " ", accused.profile_name, "?");
        }
    }

    protected override void OnFrame()
    {
        // He may leave while the reason is being typed.
        var accused = script_windows.current_player_info;
        if (WindowKit.TakePress(but_back) || namesSomebody && !accused.Alive())
        {
            script_windows.Back();
            return;
        }

        if (!WindowKit.TakePress(but_apply) && !script_windows.EnterIsPressed)
        {
            return;
        }

        if (accused.Alive())
        {
            if (accused.net_view.Alive() && accused.net_view.Owner is { } owner)
            {
                script_windows.script_game.Vote(owner, input_reason.text, script_windows.current_vote);
            }

            script_windows.script_game.can_votekick_timer = SecondsBetweenVotes;
        }

        script_windows.Back();
    }
}
