/*
 * Offers rewarded and interstitial ad requests through one shared instance held in Singleton; each
 * request passes its own name to NotBuilt.
 */
namespace M_Ads;

/// <summary>The advertising manager.</summary>
public partial class sc_ads : Component
{
    public static sc_ads instance { get => Singleton<sc_ads>.Value!; set => Singleton<sc_ads>.Value = value; }

    public void ShowRewardedAd(bool _start_timer) => NotBuilt("sc_ads.ShowRewardedAd");

    public void ShowInterstitialAd(bool _start_timer) => NotBuilt("sc_ads.ShowInterstitialAd");
}
