using Drel;

namespace M_Ads;

// House adverts: the game shows them itself, from templates, and each only so often.
public partial class sc_ads
{
    private const string StartsKey = "CA_open_app";
    private const float ResumeSeconds = 0.01f;

    public void CA_Initialize() => CountOne(StartsKey);

    public bool CA_InterstitialAdIsReady() => custom_ads.percent > 0 && CA_IsInterstitialAdViews() && App.NetworkReachable;

    public bool CA_IsInterstitialAdViews() => Prefs.GetInt(StartsKey) >= custom_ads.open_app && custom_ads.ads.Any(ad => ad.IsEligible);

    public bool CA_CalculatePercents() => Rand.Range(0, 100) < custom_ads.percent;

    public void CA_ShowInterstitialAd()
    {
        // A second one over the first would leave one of them on the screen for good.
        int[] eligible = [.. Enumerable.Range(0, custom_ads.ads.Length).Where(number => custom_ads.ads[number].IsEligible)];
        if (eligible.Length == 0 || ca_interstitial_ad.Alive())
        {
            return;
        }

        int chosen = eligible[Rand.Range(0, eligible.Length)];
        var made = Resources.Load<Template>(custom_ads.ads[chosen].template_path)?.Instantiate();
        ca_interstitial_ad = made.Alive() ? made.Get<sc_custom_ads>() : null;
        if (ca_interstitial_ad.Alive())
        {
            sc_settings.is_custom_ads = sc_settings.gui_disabled = true;
            ca_interstitial_ad.ad_number = chosen;
            Pause(true);
        }
        else if (made.Alive())
        {
            made.Destroy();
        }

        CountOne(custom_ads.ads[chosen].view_count_key);
    }

    public void CA_CloseInterstitialAd()
    {
        sc_settings.is_custom_ads = sc_settings.gui_disabled = false;
        if (ca_interstitial_ad.Alive())
        {
            ca_interstitial_ad.Entity.Destroy();
        }

        // Not in this tick: the click that closes it must not reach what lies under it.
        StartRoutine(PauseFalse(ResumeSeconds));
    }

    private static void CountOne(string key) => Prefs.SetInt(key, Prefs.GetInt(key) + 1);

    public class ClassCustomAds
    {
        public bool only_custom_ads;

        /// <summary>The chance that a house advert goes before the networks; 0 switches house adverts off.</summary>
        public int percent;

        /// <summary>The start of the game from which on they are shown.</summary>
        public int open_app = 5;
        public ClassCustomAd[] ads = [];
    }

    public class ClassCustomAd
    {
        public string template_path = "";
        public string view_count_key = "";
        public int max_view_count = 10;

        public bool IsEligible => Prefs.GetInt(view_count_key) < max_view_count;
    }
}
