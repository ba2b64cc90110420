/// <summary>A notice, or with <see cref="button_ok"/> a question; the manager acts on a yes in the next frame.</summary>
public class gwn_help : PolledWindow, IEscapeHandler
{
    public gui_button2 button_back;
    public gui_button2? button_ok;
    public gui_label label;

    public void Escape()
    {
        ForgetTexts();
        if ((EnumGWN)script_windows.back_level is EnumGWN.town_loss or EnumGWN.booty)
        {
            OpenFollowing();
        }
        else if (script_info.add_level)
        {
            script_windows.history.Clear();
            script_windows.OpenWindow(EnumGWN.menu_skills, true);
        }
        else
        {
            script_windows.Back();
        }
    }

    public void Confirm()
    {
        ForgetTexts();
        script_windows.apply = true;
        script_windows.Close();
        if (script_windows.back_level >= 0)
        {
            OpenFollowing();
        }
    }

    protected override void OnFrame()
    {
        label.text = script_windows.help_text_0 + language.gwn_help[script_windows.help_index] + script_windows.help_text_1;
        if (WindowKit.TakePress(button_back))
        {
            Escape();
        }
        else if (WindowKit.TakePress(button_ok))
        {
            Confirm();
        }
    }

    private void ForgetTexts() => script_windows.help_text_0 = script_windows.help_text_1 = "";

    private void OpenFollowing()
    {
        script_windows.OpenWindow(script_windows.back_level);
        script_windows.back_level = -1;
    }
}
