namespace M_Ads;

// The first network: consent, one loaded advert of each kind, and the banner.
public partial class sc_ads
{
    private const string Keyword = "game";

    public void N1_Initialize()
    {
        (n1_inter_id_current, n1_reward_id_current, n1_banner_id_current) = test_mode
            ? (n1_inter_id_test, n1_reward_id_test, n1_banner_id_test)
            : (network1.android_id.inter_id, network1.android_id.reward_id, network1.android_id.banner_id);
        try
        {
            FirstNetwork = LoadLibrary<IUnitNetwork>(network1.library);
            if (FirstNetwork is null)
            {
                return;
            }

            FirstNetwork.PausesApp = FirstNetwork.RaisesEventsOnGameThread = true;
            if (network1.consent_request)
            {
                RequestConsent();
            }
            else
            {
                FirstNetwork.Initialize(N1_InitializeComplete);
            }
        }
        catch (Exception error)
        {
            FirstNetwork = null;
            Log.Error($"{error}");
        }
    }

    public void RequestConsent() => FirstNetwork?.Consent.Update(
        test_mode ? new ConsentTrial(ConsentRegion.EuropeanEconomicArea, [network1.test_device]) : null, OnConsentInfoUpdated);

    public void OnConsentInfoUpdated(string? _error)
    {
        Log.Info("OnConsentInfoUpdated");
        if (_error is not null)
        {
            Warn("Consent update error: ", _error);
            TryInitializeAds();
            return;
        }

        FirstNetwork?.Consent.ShowFormIfRequired(error =>
        {
            Warn("Consent form error: ", error);
            TryInitializeAds();
        });
    }

    public void TryInitializeAds()
    {
        if (network1.initialized)
        {
            return;
        }

        if (FirstNetwork is { Consent.CanRequestAds: true })
        {
            FirstNetwork.Initialize(N1_InitializeComplete);
        }
        else
        {
            Log.Info("Network1: cannot request ads yet.");
        }
    }

    public void ShowPrivacyOptions() => FirstNetwork?.Consent.ShowPrivacyOptions(error => Warn("Privacy options error: ", error));

    public void N1_InitializeComplete()
    {
        Log.Info("NETWORK1InitializeComplete");
        network1.initialized = true;
        N1_LoadInterstitialAd();
        N1_LoadRewardedAd();
    }

    public bool N1_Is_Initialized() => network1.initialized;

    public void N1_LoadInterstitialAd()
    {
        N1_DestroyInterstitialAd();
        Log.Info("Loading the interstitial ad.");
        FirstNetwork?.LoadInterstitial(n1_inter_id_current, NewRequest(), (ad, error) =>
        {
            if (ad is null || error is not null)
            {
                Log.Error($"interstitial ad failed to load an ad with error : {error}");
                return;
            }

            Log.Info($"Interstitial ad loaded with response : {ad.ResponseInfo}");
            RegisterEventHandlers(interstitialAd = ad);
        });
    }

    public void N1_LoadRewardedAd()
    {
        N1_DestroyRewardAd();
        Log.Info("Loading the rewarded ad.");
        FirstNetwork?.LoadRewarded(n1_reward_id_current, NewRequest(), (ad, error) =>
        {
            if (ad is null || error is not null)
            {
                Log.Error($"Rewarded ad failed to load an ad with error : {error}");
                return;
            }

            Log.Info($"Rewarded ad loaded with response : {ad.ResponseInfo}");
            RegisterEventHandlers(rewardedAd = ad);
        });
    }

    public void N1_DestroyInterstitialAd()
    {
        interstitialAd?.Destroy();
        interstitialAd = null;
    }

    public void N1_DestroyRewardAd()
    {
        rewardedAd?.Destroy();
        rewardedAd = null;
    }

    public void RegisterEventHandlers(IInterstitialAd _ad) => Follow(_ad, "Interstitial", N1_LoadInterstitialAd);

    public void RegisterEventHandlers(IRewardedAd _ad) => Follow(_ad, "Rewarded", N1_LoadRewardedAd);

    public bool N1_InterstitialAdIsReady() => interstitialAd is { CanShow: true };

    public bool N1_RewardAdIsReady() => rewardedAd is { CanShow: true };

    public void N1_ShowInterstitialAd()
    {
        if (!N1_InterstitialAdIsReady())
        {
            Log.Error("Interstitial ad is not ready yet.");
            return;
        }

        Log.Info("Showing interstitial ad.");
        interstitialAd!.Show();
    }

    public void N1_ShowRewardedAd()
    {
        if (!N1_RewardAdIsReady())
        {
            return;
        }

        rewardedAd!.Show((type, amount) =>
        {
            Log.Info($"Rewarded ad rewarded the user. Type: {type}, amount: {amount}.");
            GiveReward();
        });
    }

    public void LoadBannerView()
    {
        if (FirstNetwork is null)
        {
            return;
        }

        if (bannerView is null)
        {
            CreateBannerView();
        }

        Log.Info("Loading banner ad.");
        bannerView!.Load(NewRequest());
    }

    public void CreateBannerView()
    {
        Log.Info("Creating banner view");
        DestroyBanner();
        bannerView = FirstNetwork?.CreateBanner(n1_banner_id_current, banner.position);
    }

    public void DestroyBanner()
    {
        if (bannerView is null)
        {
            return;
        }

        Log.Info("Destroying banner ad.");
        bannerView.Destroy();
        bannerView = null;
    }

    private static AdRequest NewRequest() => new([Keyword]);

    private static void Warn(string about, string? error)
    {
        if (error is not null)
        {
            Log.Warning(about + error);
        }
    }

    private static void Follow(IFullScreenAd ad, string kind, Action loadNext)
    {
        ad.Paid += (value, currency) => Log.Info($"{kind} ad paid {value} {currency}.");
        ad.ImpressionRecorded += () => Log.Info($"{kind} ad recorded an impression.");
        ad.Clicked += () => Log.Info($"{kind} ad was clicked.");
        ad.Opened += () => Log.Info($"{kind} ad full screen content opened.");
        ad.Closed += () =>
        {
            loadNext();
            Log.Info($"{kind} ad full screen content closed.");
        };
        ad.FailedToOpen += error =>
        {
            loadNext();
            Log.Error($"{kind} ad failed to open full screen content with error : {error}");
        };
    }

    public class Network1
    {
        /// <summary>The type name of an <see cref="IUnitNetwork"/>; empty for none.</summary>
        public string library = "";
        public bool only_network1;
        public bool consent_request;

        /// <summary>The ids in use, on every platform.</summary>
        public Network1ID android_id = new();
        public Network1ID IOS_id = new();
        public bool initialized;

        /// <summary>The hashed id of the machine on which the consent form is tried in test mode.</summary>
        public string test_device = "";
    }

    public class Network1ID
    {
        public string game_id = "";
        public string inter_id = "";
        public string reward_id = "";
        public string banner_id = "";
    }
}
