/// <summary>Asks for one to five stars, and leads a pleased player to the game's page where one is configured.</summary>
public class uiwn_rate_app : sc_window, IEscapeHandler
{
    /// <summary>The preference that holds the address of that page.</summary>
    public const string AddressKey = "store_address";

    public int rate;

    /// <summary>The lowest rating that opens the page.</summary>
    public int rate_min = 4;
    public string link_android = "";
    public UiImage[] button_star = [];
    public Entity button_rate;
    public Color color_star;
    public Action? event_close;
    public string rate_key = "rate1";

    public void SetRate(int _rate)
    {
        Prefs.SetInt(rate_key, rate = _rate);
        for (int i = 0; i < button_star.Length; i++)
        {
            button_star[i].Color = i < _rate ? color_star : Color.White;
        }
    }

    public void ButtonStar(int _star)
    {
        button_rate.Active = true;
        SetRate(_star);
    }

    public void ButtonRate()
    {
        if (rate >= rate_min && link_android.Length > 0)
        {
            App.OpenLink(link_android);
        }

        StartRoutine(CloseInvoke());
        button_rate.Active = false;
    }

    public void ButtonClose()
    {
        Hide();
        if (!Prefs.Has(rate_key))
        {
            Prefs.SetInt(rate_key, 0);
        }
    }

    public void Escape() => ButtonClose();

    public IEnumerator<Wait> CloseInvoke()
    {
        yield return Wait.RealSeconds(1);
        Hide();
    }

    protected override void OnStart()
    {
        button_rate.Active = false;
        if (Prefs.GetInt(rate_key) is > 0 and var stored)
        {
            SetRate(stored);
        }
    }

    /// <summary>Closed by hand, it must not close what is opened after it.</summary>
    protected override void OnDisable() => StopRoutines();

    private void Hide()
    {
        Entity.Active = false;
        event_close?.Invoke();
    }
}
