using Oathfield.Tools;

namespace M_Tools;

/// <summary>Coloured lines on the screen. The oldest goes whenever there has been nothing new for a while.</summary>
public class sc_tool_log : ToolComponent
{
    private const float timer_max = 10;

    /// <summary>Its layout places the lines.</summary>
    public UiRect? content;

    /// <summary>Oldest first.</summary>
    public List<UiText?> logs = [];
    public float timer;

    public static sc_tool_log? instance { get => Singleton<sc_tool_log>.Value; private set => Singleton<sc_tool_log>.Value = value; }

    public void AddLog(string _message, Color _color)
    {
        timer = timer_max;
        var line = new Entity("LogText", content.Alive() ? content.Entity : null);
        line.Add(new UiRect { SizeDelta = new Vector2(150, 30) });
        logs.Add(line.Add(new UiText { Text = _message, FontSize = 30, Color = _color, Edge = TextEdge.Outline, Shrink = false }));
    }

    public void AddLogTest() => AddLog("Test", Color.Red);

    protected override void OnCreate() => instance = this;

    protected override void OnFrame()
    {
        if (logs is not [var oldest, ..] || (timer -= Time.Delta) > 0)
        {
            return;
        }

        if (oldest.Alive())
        {
            oldest.Entity.Destroy();
        }

        logs.RemoveAt(0);
        timer = timer_max;
    }
}

/// <summary>A panel that a control shows and hides.</summary>
public class sc_commands : ToolComponent
{
    public bool is_activate { get; private set; }

    public void Activate() => Activate(!is_activate);

    public void Activate(bool _activate) => Entity.Active = is_activate = _activate;

    protected override void OnCreate() => is_activate = Entity.Active;
}

/// <summary>Notes and colours that a scene's authors keep for each other.</summary>
public class sc_editor_info : ToolComponent
{
    public ClassText[] texts = [];
    public ClassColor[] colors = [];

    public class ClassText
    {
        public string name = "";
        public string text = "";
    }

    public class ClassColor
    {
        public string name = "";
        public Color color;
    }
}
