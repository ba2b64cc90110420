namespace M_Ads;

// What the manager asks of the two kinds of advertising network. The game brings no network of its own: a build that wants one
// implements an interface here and names the class in the manager's settings. Every answer must come on the game's thread.

/// <summary>The first network: it serves adverts by unit id. An error is its text, or null when all went well.</summary>
public interface IUnitNetwork
{
    bool RaisesEventsOnGameThread { set; }

    /// <summary>Whether the platform itself halts the game under a full-screen advert, where it can.</summary>
    bool PausesApp { set; }

    IConsentService Consent { get; }

    void Initialize(Action done);

    void LoadInterstitial(string unit, AdRequest request, Action<IInterstitialAd?, string?> answer);

    void LoadRewarded(string unit, AdRequest request, Action<IRewardedAd?, string?> answer);

    /// <summary>A view of the network's standard size.</summary>
    IBannerView CreateBanner(string unit, BannerPosition position);
}

/// <summary>Asks the player what the first network may do, where the law wants that.</summary>
public interface IConsentService
{
    bool CanRequestAds { get; }

    void Update(ConsentTrial? trial, Action<string?> done);

    void ShowFormIfRequired(Action<string?> done);

    void ShowPrivacyOptions(Action<string?> done);
}

/// <summary>A loaded advert that fills the screen; it can be shown once.</summary>
public interface IFullScreenAd
{
    /// <summary>With the value and its currency.</summary>
    event Action<long, string> Paid;

    event Action ImpressionRecorded;

    event Action Clicked;

    event Action Opened;

    event Action Closed;

    event Action<string> FailedToOpen;

    bool CanShow { get; }

    string ResponseInfo { get; }

    void Destroy();
}

public interface IInterstitialAd : IFullScreenAd
{
    void Show();
}

public interface IRewardedAd : IFullScreenAd
{
    /// <summary>Tells the reward's type and amount if the player earns it.</summary>
    void Show(Action<string, double> earned);
}

public interface IBannerView
{
    void Load(AdRequest request);

    void Destroy();
}

/// <summary>The second network: it serves adverts from named placements.</summary>
public interface IPlacementNetwork
{
    bool IsSupported { get; }

    void Initialize(string game, bool testMode, IPlacementListener listener);

    void Load(string placement, IPlacementListener listener);

    void Show(string placement, IPlacementListener listener);
}

public interface IPlacementListener
{
    void OnInitializationComplete();

    void OnInitializationFailed(string error, string message);

    void OnNetwork2AdLoaded(string placement);

    void OnNetwork2FailedToLoad(string placement, string error, string message);

    void OnNetwork2ShowStart(string placement);

    void OnNetwork2ShowClick(string placement);

    void OnNetwork2ShowComplete(string placement, ShowCompletion state);

    void OnNetwork2ShowFailure(string placement, string error, string message);
}

public enum BannerPosition
{
    Top,
    Bottom,
}

public enum ShowCompletion
{
    Skipped,
    Completed,
}

public enum ConsentRegion
{
    Elsewhere,
    EuropeanEconomicArea,
}

public sealed record AdRequest(HashSet<string> Keywords);

/// <summary>Has the consent service take these devices, given by their hashed ids, to be in a region.</summary>
public sealed record ConsentTrial(ConsentRegion Region, string[] Devices);
