using Drel;

namespace M_Ads;

/// <summary>The advertising manager: it outlives every scene, counts down to an advert and chooses who serves it.</summary>
public partial class sc_ads : Component
{
    private const float CountdownSeconds = 3;
    private const int Russian = 1;

    public bool test_mode;

    // While both are set there are no full-screen adverts and no banners. A player may still ask for a rewarded one.
    public bool use_adblock = true;
    public bool have_adblock;

    public Network1 network1 = new();
    public Network2 network2 = new();
    public ClassCustomAds custom_ads = new();

    /// <summary>The numbers of the scenes that begin with a full-screen advert.</summary>
    public int[] ads_scenes = [];
    public ClassStartAdTimer start_ad_timer = new();
    public int current_scene = -1;

    // The first network's unit ids: those in use, and those of the test mode.
    public string n1_inter_id_current = "";
    public string n1_reward_id_current = "";
    public string n1_banner_id_current = "";
    public string n1_inter_id_test = "";
    public string n1_reward_id_test = "";
    public string n1_banner_id_test = "";

    public Banner banner = new();
    public IInterstitialAd? interstitialAd;
    public IRewardedAd? rewardedAd;
    public IBannerView? bannerView;
    public EnumAdCondition n2_inter_condition;
    public EnumAdCondition n2_reward_condition;

    /// <summary>The house advert that is open.</summary>
    public sc_custom_ads? ca_interstitial_ad;

    public enum EnumAdType
    {
        Interstitial = 0,
        Rewarded = 1,
        Banner = 2,
    }

    public enum EnumAdCondition
    {
        None = 0,
        IsReady = 1,
    }

    public static sc_ads instance { get => Singleton<sc_ads>.Value!; set => Singleton<sc_ads>.Value = value; }

    /// <summary>The language of house adverts, 0 English or 1 Russian. It follows the machine, not the game's options.</summary>
    public static int language { get => Stage.Get<Kept>().Language; set => Stage.Get<Kept>().Language = value; }

    /// <summary>Null while the game runs without that network.</summary>
    public IUnitNetwork? FirstNetwork { get; private set; }

    /// <inheritdoc cref="FirstNetwork"/>
    public IPlacementNetwork? SecondNetwork { get; private set; }

    private bool IsBlocked => use_adblock && have_adblock;

    public void ShowInterstitialAd(bool _start_timer)
    {
        if (IsBlocked)
        {
            return;
        }

        if (!_start_timer)
        {
            ChooseInterstitial()?.Invoke();
        }
        else if (InterstitialAdIsReady())
        {
            StartAdTimer(EnumAdType.Interstitial);
        }
    }

    public void ShowRewardedAd(bool _start_timer)
    {
        if (!_start_timer)
        {
            ChooseRewarded()?.Invoke();
        }
        else if (RewardedAdIsReady())
        {
            StartAdTimer(EnumAdType.Rewarded);
        }
    }

    public bool InterstitialAdIsReady() => N2_InterstitialAdIsReady() || N1_InterstitialAdIsReady() || CA_InterstitialAdIsReady();

    public bool RewardedAdIsReady() => N2_RewardAdIsReady() || N1_RewardAdIsReady();

    public void ShowBannerAd()
    {
        if (!IsBlocked)
        {
            LoadBannerView();
        }
    }

    public bool GetAdBlock() => have_adblock;

    public void EnableAdBlock() => have_adblock = true;

    public void DisableAdBlock() => have_adblock = false;

    public void StartAdTimer(EnumAdType _type)
    {
        (start_ad_timer.draw, start_ad_timer.time, start_ad_timer.type) = (true, CountdownSeconds, _type);
        if (start_ad_timer.ad_starting_gui.Alive())
        {
            start_ad_timer.ad_starting_gui.Activate(true, CountdownSeconds);
        }

        Pause(true);
    }

    public void StopAdTimer()
    {
        (start_ad_timer.draw, start_ad_timer.time) = (false, 0);
        if (start_ad_timer.ad_starting_gui.Alive())
        {
            start_ad_timer.ad_starting_gui.Activate(false);
        }

        Pause(false);
    }

    /// <summary>The game goes on at its plain speed, whatever that was before.</summary>
    public void Pause(bool _pause)
    {
        Time.Scale = _pause ? 0 : 1;
        Sound.Paused = sc_settings.gui_input_disabled = _pause;
    }

    public IEnumerator<Wait> PauseFalse(float _time)
    {
        yield return Wait.RealSeconds(_time);
        Pause(false);
    }

    public void LoadAdTimer() =>
        start_ad_timer.ad_starting_gui = Entity.Children is [var first, ..] ? first.Get<sc_ad_starting_gui>() : null;

    public void LoadLanguages() => language = sc_language.FromSystemLanguage(App.SystemLanguage) == Russian ? Russian : 0;

    public void Initialize()
    {
        N1_Initialize();
        N2_Initialize();
        CA_Initialize();
    }

    /// <summary>An open house advert outlives the scene too, and must still be found when it is closed.</summary>
    public void OnSceneLoaded()
    {
        if (!ca_interstitial_ad.Alive())
        {
            ca_interstitial_ad = null;
        }
    }

    protected override void OnCreate()
    {
        if (instance.Alive() && instance != this)
        {
            Enabled = false;
            Entity.Destroy();
            return;
        }

        Entity.SurvivesLoads = true;
        instance = this;
        LoadAdTimer();
        LoadLanguages();
    }

    protected override void OnEnable() => SceneLoader.Loaded += OnSceneLoaded;

    protected override void OnDisable() => SceneLoader.Loaded -= OnSceneLoaded;

    protected override void OnStart() => Initialize();

    protected override void OnFrame()
    {
        if (SceneLoader.ActiveNumber != current_scene)
        {
            EnterScene(SceneLoader.ActiveNumber);
        }

        if (!start_ad_timer.draw || (start_ad_timer.time -= Time.UnscaledDelta) > 0)
        {
            return;
        }

        StopAdTimer();
        if (start_ad_timer.type == EnumAdType.Rewarded)
        {
            ShowRewardedAd(false);
        }
        else if (start_ad_timer.type == EnumAdType.Interstitial)
        {
            ShowInterstitialAd(false);
        }
    }

    private static void GiveReward()
    {
        if (sc_ads_reward.instance.Alive())
        {
            sc_ads_reward.instance.Reward();
        }
    }

    /// <summary>Makes the class of that name; no name is no network.</summary>
    private static T? LoadLibrary<T>(string name) where T : class =>
        name.Length == 0 ? null : (T?)Activator.CreateInstance(Type.GetType(name, throwOnError: true)!);

    private void EnterScene(int number)
    {
        current_scene = number;
        if (ads_scenes.Contains(number))
        {
            ShowInterstitialAd(false);
        }

        if (banner.scenes.Contains(number))
        {
            ShowBannerAd();
        }
        else
        {
            DestroyBanner();
        }
    }

    private Action? ChooseInterstitial()
    {
        Action? first = N1_InterstitialAdIsReady() ? N1_ShowInterstitialAd : null;
        Action? second = N2_InterstitialAdIsReady() ? N2_InterstitialAdShow : null;
        Action? house = CA_InterstitialAdIsReady() ? CA_ShowInterstitialAd : null;
        return network1.only_network1 ? first
            : network2.only_network2 ? second
            : custom_ads.only_custom_ads || house is not null && CA_CalculatePercents() ? house
            : first ?? second ?? house;
    }

    private Action? ChooseRewarded()
    {
        Action? first = N1_RewardAdIsReady() ? N1_ShowRewardedAd : null;
        Action? second = N2_RewardAdIsReady() ? N2_RewardAdShow : null;
        return network1.only_network1 ? first : network2.only_network2 ? second : first ?? second;
    }

    /// <summary>The countdown, and the kind of advert that follows it.</summary>
    public class ClassStartAdTimer
    {
        public bool draw;
        public float time;
        public EnumAdType type;
        public sc_ad_starting_gui? ad_starting_gui;
    }

    public class Banner
    {
        public BannerPosition position;

        /// <summary>The numbers of the scenes that show it.</summary>
        public int[] scenes = [];
    }

    private sealed class Kept
    {
        public int Language;
    }
}
