/// <summary>The hint line over an immediate-mode window; it goes after three seconds, or when it is clicked away.</summary>
public class gwn_help_simple : Component
{
    private const float ShownSeconds = 3;

    /// <summary>Counted in frames, as time may stand still behind a window.</summary>
    private const float FrameSeconds = 0.0166f;

    public gui_button2? button_back;
    public gui_new_button? button_money;
    public gui_new_label info;
    public global_windows script_windows;
    public sc_language language;
    public float timer = ShownSeconds;

    protected override void OnEnable() => timer = ShownSeconds;

    protected override void OnFrame()
    {
        timer -= FrameSeconds;
        info.text = script_windows.help_simple_text is { Length: > 0 } given
            ? given
            : language.gwn_help_simple[script_windows.help_simple_index];
        if (WindowKit.TakePress(button_back) || timer <= 0)
        {
            script_windows.HelpClose();
        }

        if (!button_money.Alive() || !button_money.down_pressed)
        {
            return;
        }

        button_money.down_pressed = false;
        if (M_Ads.sc_ads.instance.Alive())
        {
            M_Ads.sc_ads.instance.ShowRewardedAd(true);
        }
    }
}
