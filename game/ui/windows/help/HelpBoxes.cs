/// <summary>A hint that closes by itself, also while the game is paused.</summary>
public class wn_help : Component
{
    private const float ShownSeconds = 3;

    public UiText text_info;

    public void Open(string? _text)
    {
        if (string.IsNullOrEmpty(_text))
        {
            return;
        }

        text_info.Text = _text;
        Entity.Active = true;
        WindowKit.PlayOwnSound(this);
        RestartRoutine(CloseLater());
    }

    public void Close() => Entity.Active = false;

    /// <summary>Asks for an advert that is rewarded with money.</summary>
    public void ButtonMoney()
    {
        if (M_Ads.sc_ads.instance.Alive())
        {
            M_Ads.sc_ads.instance.ShowRewardedAd(true);
        }
    }

    private IEnumerator<Wait> CloseLater()
    {
        yield return Wait.RealSeconds(ShownSeconds);
        Close();
    }
}

/// <summary>Labels that carry their own translations instead of a row of the tables.</summary>
public class wn_language_text : Component
{
    public ClassElement[] element = [];

    protected override void OnEnable()
    {
        foreach (var each in element)
        {
            if (each.text.Alive() && each.language_text.Length > 0)
            {
                each.text.Text = each.language_text.ElementAtOrDefault(sc_language.language_index) ?? each.language_text[0];
            }
        }
    }

    /// <summary>A label and its text in each language.</summary>
    public class ClassElement
    {
        public UiText? text;
        public string[] language_text = [];
    }
}

/// <summary>A warning of the `helpbox` table that stays until it is clicked away.</summary>
public class win_helpbox : Component
{
    public gui_button2 button_backround;
    public gui_button2 button_back;
    public gui_label info;
    public sc_language language;
    public int info_num;

    public void Activate(int _index)
    {
        Entity.Active = true;
        info_num = _index;
    }

    protected override void OnFrame()
    {
        info.text = language.helpbox[info_num];
        if (WindowKit.TakePress(button_back) | WindowKit.TakePress(button_backround))
        {
            Entity.Active = false;
        }
    }
}

/// <summary>A question in battle; yes runs a numbered action of the window manager.</summary>
public class win_help_aply : Component
{
    public windows script_windows;
    public gui_text text_info;
    public gui_button2 but_yes;
    public gui_button2 but_no;
    public int function;

    public void Activate(string _text, int _fun)
    {
        Entity.Active = true;
        text_info.text = _text;
        but_yes.text = script_windows.language[ButtonText.Yes];
        but_no.text = script_windows.language[ButtonText.No];
        function = _fun;
    }

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(but_yes))
        {
            Entity.Active = false;
            script_windows.HelpFunction(function);
        }

        if (WindowKit.TakePress(but_no))
        {
            Entity.Active = false;
        }
    }
}

/// <summary>Shows the next tip of a list each time its scene starts.</summary>
public class sc_help : Component
{
    private const string NextTipKey = "help";

    /// <summary>The tips, a list for each language.</summary>
    public ClassString[] text = [];

    protected override void OnStart()
    {
        var tips = new ClassLanguage { language = [.. text] };
        int tip = Prefs.GetInt(NextTipKey);
        if (tip < 0 || tip >= tips.Rows)
        {
            tip = 0;
        }

        Entity.Get<gui_label>()!.text = tips.Get(Prefs.GetInt(PrefKey.Language), tip);
        Prefs.SetInt(NextTipKey, Functions.IntLimitMax(tip + 1, tips.Rows));
    }
}
