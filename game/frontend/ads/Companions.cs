namespace M_Ads;

/// <summary>Darkens the screen and counts down to an advert.</summary>
public class sc_ad_starting_gui : Component
{
    public const string BackgroundPath = "ad_white_fon";

    private const int Foremost = -9999;
    private const int LettersAcross = 40;
    private const float LabelSide = 50;

    public Texture? texture_fon;
    public string text = "Showing ad in ";
    public float time;

    private readonly GuiStyle style = new() { TextColor = Color.White, Alignment = Align.Center, Shrink = false };

    public void Activate(bool _activate, float _time)
    {
        if (_activate)
        {
            time = _time;
            texture_fon ??= Resources.Load<Texture>(BackgroundPath);
        }

        Activate(_activate);
    }

    public void Activate(bool _activate) => Entity.Active = _activate;

    protected override void OnFrame() => time = MathF.Max(time - Time.UnscaledDelta, 0);

    protected override void OnGui()
    {
        var screen = new Rect(Vector2.Zero, Screen.Size);
        Gui.Depth = Foremost;
        Gui.Block(screen);
        if (texture_fon is null)
        {
            Gui.Box(screen);
        }
        else
        {
            Gui.Color = new Color(0, 0, 0, 0.8f);
            Gui.DrawTexture(screen, texture_fon);
        }

        Gui.Color = Color.White;
        style.FontSize = Screen.Width / LettersAcross;
        Gui.Label(new Rect(Screen.Width / 2, Screen.Height / 2, LabelSide, LabelSide), $"{text}{time:f0}", style);
    }
}

/// <summary>For a button that shows an advert without the countdown.</summary>
public class sc_ads_events : Component
{
    public void ShowInterstitialAd()
    {
        if (sc_ads.instance.Alive())
        {
            sc_ads.instance.ShowInterstitialAd(false);
        }
    }

    public void ShowRewardedAd()
    {
        if (sc_ads.instance.Alive())
        {
            sc_ads.instance.ShowRewardedAd(false);
        }
    }
}

/// <summary>Takes the rewards of adverts for its scene; in a scene without one they are lost.</summary>
public class sc_ads_reward : Component
{
    private const int Money = 1000;

    public Action? reward_event;

    // For a scene's author; no rule reads this.
    public bool is_rewarded;

    public static sc_ads_reward instance { get => Singleton<sc_ads_reward>.Value!; set => Singleton<sc_ads_reward>.Value = value; }

    /// <summary>The handler that the campaign binds.</summary>
    public static void AddMoney()
    {
        if (sc_global_game.instance.Alive())
        {
            sc_global_game.instance.AddMoney(Money, true);
        }
    }

    public void Reward()
    {
        is_rewarded = true;
        reward_event?.Invoke();
    }

    protected override void OnCreate() => instance = this;

    protected override void OnDestroy() => Singleton<sc_ads_reward>.Release(this);
}

/// <summary>Keeps its rectangle's left or right edge as far in as another rectangle is wide.</summary>
public class ui_resize_element : Component
{
    public UiRect? target;

    // The first two both move the left edge.
    public bool size_to_posX;
    public bool size_left;
    public bool size_right;
    public float factor = 1;

    protected override void OnFrame()
    {
        var own = Get<UiRect>();
        if (!target.Alive() || !own.Alive())
        {
            return;
        }

        float width = target.SizeDelta.X * factor;
        if (size_to_posX || size_left)
        {
            RectTransformParams.SetLeft(own, width);
        }

        if (size_right)
        {
            RectTransformParams.SetRight(own, width);
        }
    }

    /// <summary>Sets one edge's distance inwards from its anchor.</summary>
    public static class RectTransformParams
    {
        public static void SetLeft(UiRect _rect, float _left) => _rect.OffsetMin = _rect.OffsetMin with { X = _left };

        public static void SetRight(UiRect _rect, float _right) => _rect.OffsetMax = _rect.OffsetMax with { X = -_right };

        public static void SetTop(UiRect _rect, float _top) => _rect.OffsetMax = _rect.OffsetMax with { Y = -_top };

        public static void SetBottom(UiRect _rect, float _bottom) => _rect.OffsetMin = _rect.OffsetMin with { Y = _bottom };
    }
}
