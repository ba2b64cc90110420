/// <summary>Shows the battle's chat and sends a line.</summary>
public class win_chat : Component, IBattleWindow
{
    public const int LongestLine = 200;
    private const float SecondsBetweenLines = 5;
    private const float RefreshSeconds = 1;

    public windows script_windows;
    public gui_info_scroll list_chat;
    public gui_button2 but_back;
    public gui_mobile_label label_input;
    public float update_timer;

    // For a scene's author; no rule reads this.
    public gui_button2 but_send;

    public void Activate()
    {
        UpdateChat();
        list_chat.ScrollToEnd();
        label_input.Focus();
    }

    public void UpdateChat()
    {
        list_chat.Reset();
        list_chat.element.AddRange(script_windows.script_game.chat.Select(line => new ClassGLS { text = line, color = Color.White }));
    }

    /// <summary>Sends the typed line; too soon after the last, it stays in the field.</summary>
    public void ButtonSend()
    {
        string line = label_input.text;
        if (script_windows.chat_timer != 0 || string.IsNullOrWhiteSpace(line))
        {
            return;
        }

        script_windows.chat_timer = SecondsBetweenLines;
        script_windows.script_game.AddChatMessage(line.Length > LongestLine ? line[..LongestLine] : line);
        label_input.text = "";
        UpdateChat();
    }

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(but_back))
        {
            script_windows.Back();
        }

        if (script_windows.EnterIsPressed)
        {
            SendByKey();
        }

        update_timer += Time.Delta;
        if (update_timer < RefreshSeconds)
        {
            return;
        }

        UpdateChat();
        update_timer = 0;
    }

    /// <summary>Enter on an empty line leaves the chat.</summary>
    private void SendByKey()
    {
        if (string.IsNullOrWhiteSpace(label_input.text))
        {
            script_windows.Back();
            return;
        }

        ButtonSend();
        label_input.Focus();
    }
}
