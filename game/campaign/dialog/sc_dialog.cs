/// <summary>The conversation window of every scene: it walks the trees of <c>content/conversations</c> for two sides.</summary>
public partial class sc_dialog : Component, IInitialization, IBattleWindow, ICampaignWindow, IEscapeHandler
{
    public const string TemplatePath = "Dialog";

    /// <summary>So many nodes may follow each other by themselves before a step is given up as a circle.</summary>
    private const int LongestStep = 1000;

    public sc_language language;
    public sc_info script_info;
    public global_windows? script_global_windows;
    public windows? script_windows;
    public sc_body_screen script_body_screen;
    public sc_camera2? script_camera;
    public AudioSource audio_source;
    public ui_info info_list;
    public Drel.ui_bar respect_bar;

    /// <summary>By <see cref="EnumDialog"/>.</summary>
    public ClassDialog[] dialog = [];
    public ClassDialog current_dialog = new();
    public ClassDialogElement current_element = new();
    public UiImage image_avatar;
    public UiText text_name;
    public UiText text_level;
    public UiText text_answer;
    public Entity parent_buttons;

    /// <summary>What the camera of a town turns to.</summary>
    public Entity? target;
    public Entity button_close;
    public Template template_button_dialog;
    public List<sc_dialog_button> button_dialog = [];

    /// <summary>The nodes that were displayed, oldest first.</summary>
    public List<ClassDialogElement> history = [];
    public ClassFIBuildInfo build_info = new();

    /// <summary>By <see cref="Ink"/>.</summary>
    public Color[] color = [];
    public ClassAudio[] sounds = [];

    // The two sides. What there is of the respondent depends on how the conversation was opened.
    public sc_global_unit? script_global_player;
    public sc_global_unit? script_global_respondent;
    public ClassGlobalUnit? player;
    public ClassGlobalUnit? respondent;
    public ClassGlobalMapUnit? global_player;
    public ClassGlobalMapUnit? global_respondent;
    public ClassGlobalTypeUnit? global_type_respondent;
    public ClassUnit? unit_player;
    public ClassUnit? unit_respondent;
    public sc_man? script_player;
    public sc_man? script_respondent;
    public sc_bot_town? script_talk_man;

    /// <summary>The respondent stands on the preview's stage rather than in the scene.</summary>
    public bool interior = true;
    public int interior_index;
    public int ce_count;
    public int commander_break_count;

    // For a scene's author; no rule reads this.
    public ClassGlobalTypeUnit? global_type_player;

    /// <summary>What the colours of <see cref="color"/> are for.</summary>
    private enum Ink
    {
        Person,
        Title,
        Place,
        Value,
        Money,
        Profession,
        Skill,
    }

    /// <summary>The scene's window, made on first use.</summary>
    public static sc_dialog instance
    {
        get
        {
            if (!Singleton<sc_dialog>.Value.Alive())
            {
                Resources.Need<Template>(TemplatePath).Instantiate().Get<sc_dialog>()!.Initialization();
            }

            return Singleton<sc_dialog>.Value!;
        }
    }

    public void Initialization()
    {
        Singleton<sc_dialog>.Value = this;
        language = sc_language.instance;
        script_info = sc_info.instance;
        script_global_windows = global_windows.instance;
        if (script_global_windows.Alive())
        {
            script_global_windows.window[(int)EnumGWN.dialog].window = Entity;
        }

        script_windows = windows.instance;
        if (script_windows.Alive())
        {
            script_windows.window[(int)EnumWindow.dialog].window = Entity;
        }

        // A new preview is on show, and would hide a town from its own camera.
        bool hadPreview = sc_body_screen.Instance();
        script_body_screen = sc_body_screen.instance;
        if (!hadPreview)
        {
            sc_body_screen.Hide();
        }

        script_camera = Entity.FindComponent<sc_camera2>();
    }

    /// <summary>Starts at the first entry whose condition holds.</summary>
    public void LoadDialog(EnumDialog _dialog)
    {
        ce_count = 0;
        LoadDialog(TreeOf(_dialog));
    }

    /// <summary>Starts at an entry, whatever its condition.</summary>
    public void LoadDialog(EnumDialog _dialog, int _element)
    {
        ce_count = 0;
        current_dialog = TreeOf(_dialog);
        if (current_dialog.element.ElementAtOrDefault(_element) is { } entry)
        {
            PreLoadElement(entry);
        }
        else
        {
            LoadDialog(current_dialog);
        }
    }

    public void LoadDialog(ClassDialog _dialog)
    {
        current_dialog = _dialog;
        if (FirstThatHolds(_dialog.element) is { } entry)
        {
            PreLoadElement(entry);
        }
    }

    /// <summary>One step: runs the functions of the node, and of those that follow from it by themselves, until one is displayed.</summary>
    public void PreLoadElement(ClassDialogElement _element)
    {
        var node = _element;
        while (node is not null && ++ce_count <= LongestStep && Function(node.function, node.name) == EnumDialogFunctionReturn.None)
        {
            node = Enter(node);
        }
    }

    public void LoadElement(ClassDialogElement _element)
    {
        history.Add(_element);
        Display(_element);
    }

    public void BackElement()
    {
        if (history.Count < 2)
        {
            LoadDialog(current_dialog);
            return;
        }

        history.RemoveAt(history.Count - 1);
        Display(history[^1]);
    }

    public void PressButton(sc_dialog_button _button)
    {
        ce_count = 0;
        if (!RunsOut(_button) && _button.index < current_element.element.Length)
        {
            PreLoadElement(current_element.element[_button.index]);
        }
    }

    /// <summary>Gives the node marked for pasting all that the node marked for copying has.</summary>
    public void CommandCopyElement()
    {
        commander_break_count = 0;
        List<ClassDialogElement> nodes = [];
        foreach (var entry in dialog.SelectMany(tree => tree.element))
        {
            nodes.Add(entry);
            CommandFindElement(entry, nodes);
        }

        var source = nodes.FindLast(node => node.command == EnumDialogCommander.Copy);
        var copy = nodes.FindLast(node => node.command == EnumDialogCommander.Paste);
        nodes.ForEach(node => node.command = EnumDialogCommander.None);
        if (source is not null && copy is not null)
        {
            (copy.name, copy.type, copy.condition, copy.function) = (source.name, source.type, source.condition, source.function);
            (copy.element, copy.answer, copy.question) = (source.element, source.answer, source.question);
            Log.Info($"successfully {source.name}=>{copy.name}");
        }

        if (source is null)
        {
            Log.Info("copy_null");
        }

        if (copy is null)
        {
            Log.Info("paste_null");
        }

        Log.Info($"CommandCopyElement {commander_break_count}");
    }

    public void CommandFindElement(ClassDialogElement _element, List<ClassDialogElement> _add)
    {
        foreach (var child in _element.element)
        {
            if (child.element.Length > 0 && ++commander_break_count <= LongestStep)
            {
                CommandFindElement(child, _add);
            }

            _add.Add(child);
        }
    }

    /// <summary>A conversation that nobody wrote is that of a person with nothing to say.</summary>
    private ClassDialog TreeOf(EnumDialog kind) => dialog.ElementAtOrDefault((int)kind) ?? dialog[(int)EnumDialog.None];

    private ClassDialogElement? FirstThatHolds(ClassDialogElement[] nodes) => Array.Find(nodes, node => CheckCondition(node.condition));

    /// <summary>Does what the node's type asks; gives the node at which the step goes on, if it does.</summary>
    private ClassDialogElement? Enter(ClassDialogElement node)
    {
        switch (node.type)
        {
            case EnumDialogType.Random:
                return node.element.Length > 0 ? Rand.Pick(node.element) : null;
            case EnumDialogType.Condition:
                return FirstThatHolds(node.element);
            case EnumDialogType.Restart:
                return FirstThatHolds(current_dialog.element);
            case EnumDialogType.Back:
                BackElement();
                return null;
            case EnumDialogType.Close or EnumDialogType.CloseAsBack:
                ButtonClose();
                return null;
            default:
                LoadElement(node);
                return null;
        }
    }

    private void Display(ClassDialogElement node)
    {
        Input.HearsDoubleClick = false;
        current_element = node;
        Say(LoadAnswer(node.answer));
        LoadQuestion(node);
    }

    /// <summary>Runs a reply's own function; true when that is all that the reply does.</summary>
    private bool RunsOut(sc_dialog_button reply)
    {
        if (reply.function.type == EnumDialogFunction.None)
        {
            return false;
        }

        if (reply.condition.condition == EnumAnswerCondition.None)
        {
            return FunctionElement(reply.function) == EnumDialogFunctionReturn.Stop;
        }

        if (!CheckConditionElement(reply.condition))
        {
            return FunctionElement(reply.condition_function) == EnumDialogFunctionReturn.Stop;
        }

        FunctionElement(reply.function);
        return true;
    }
}
