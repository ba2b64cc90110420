/*
 * Stands in for two advertising networks, their banner and the consent service in a single class,
 * without any network traffic. Tests set the switches of the stage's Script beforehand, the game
 * then calls the interfaces, and the answers come back within the same call. Requests are written
 * to Asked and shown ads to Shown, where the tests can read them in order. An interstitial or
 * rewarded ad stays open until a test closes it or lets it fail.
 */
using M_Ads;

namespace Oathfield.Tests;

/// <summary>Both advertising networks and the consent service. They answer at once, as the stage's <see cref="Script"/> says.</summary>
public sealed class TestNetwork : IUnitNetwork, IPlacementNetwork, IConsentService, IBannerView
{
    /// <summary>
    /// The full name with its assembly, by which reflection can find this class.
    /// </summary>
    public static readonly string Library = typeof(TestNetwork).AssemblyQualifiedName!;

    /// <summary>
    /// Looked up at each use, so the answers follow the current stage and not the one in which an
    /// instance was made.
    /// </summary>
    public static Script Plan => Stage.Get<Script>();

    public bool RaisesEventsOnGameThread { get; set; }

    public bool PausesApp { get; set; }

    public IConsentService Consent => this;

    public bool CanRequestAds => Plan.Consents;

    public bool IsSupported => true;

    /// <summary>
    /// Either throws before done is called, or calls done before returning.
    /// </summary>
    public void Initialize(Action done) => (Plan.Crashes ? throw new InvalidOperationException("broken") : done)();

    public void LoadInterstitial(string unit, AdRequest request, Action<IInterstitialAd?, string?> answer) => Load(unit, answer);

    public void LoadRewarded(string unit, AdRequest request, Action<IRewardedAd?, string?> answer) => Load(unit, answer);

    /// <summary>
    /// Returns the network itself, so Load and Destroy below are those of the banner.
    /// </summary>
    public IBannerView CreateBanner(string unit, BannerPosition position)
    {
        Plan.Asked.Add("new banner");
        return this;
    }

    public void Load(AdRequest request) => Plan.Asked.Add("load banner");

    public void Destroy() => Plan.Asked.Add("destroy banner");

    /// <summary>
    /// A null error means success. Without a trial the entry is the word consent and a space.
    /// </summary>
    public void Update(ConsentTrial? trial, Action<string?> done)
    {
        Plan.Asked.Add($"consent {trial?.Region}");
        done(Plan.ConsentError);
    }

    public void ShowFormIfRequired(Action<string?> done)
    {
        Plan.Asked.Add("form");
        done(null);
    }

    public void ShowPrivacyOptions(Action<string?> done) => done(null);

    /// <summary>
    /// Ignores Crashes, so the second network still starts when the first one breaks.
    /// </summary>
    public void Initialize(string game, bool testMode, IPlacementListener listener) => listener.OnInitializationComplete();

    public void Load(string placement, IPlacementListener listener)
    {
        Plan.Asked.Add($"load {placement}");
        if (Plan.Fills)
        {
            listener.OnNetwork2AdLoaded(placement);
        }
        else
        {
            listener.OnNetwork2FailedToLoad(placement, "empty", "");
        }
    }

    /// <summary>
    /// Completes at once as skipped, so a caller that rewards only a finished ad gives nothing
    /// here.
    /// </summary>
    public void Show(string placement, IPlacementListener listener)
    {
        Plan.Shown.Add("second");
        listener.OnNetwork2ShowComplete(placement, ShowCompletion.Skipped);
    }

    /// <summary>
    /// Exactly one of the two arguments is null: an ad without an error when Fills is set, else no
    /// ad and the word empty. Callbacks for either interface fit because Ad implements both.
    /// </summary>
    private static void Load(string unit, Action<Ad?, string?> answer)
    {
        Plan.Asked.Add($"load {unit}");
        answer(Plan.Fills ? new Ad() : null, Plan.Fills ? null : "empty");
    }

    /// <summary>
    /// Untouched, it describes networks that work: ads are there, consent is given and nothing
    /// fails.
    /// </summary>
    public sealed class Script
    {
        public readonly List<string> Asked = [];
        public readonly List<string> Shown = [];
        public bool Fills = true;
        public bool Consents = true;
        public bool Crashes;
        public string? ConsentError;
    }

    public sealed class Ad : IInterstitialAd, IRewardedAd
    {
        /// <summary>
        /// The empty accessors accept subscribers and forget them, as this and the next three
        /// events are never raised.
        /// </summary>
        public event Action<long, string> Paid { add { } remove { } }

        public event Action ImpressionRecorded { add { } remove { } }

        public event Action Clicked { add { } remove { } }

        public event Action Opened { add { } remove { } }

        public event Action? Closed;

        public event Action<string>? FailedToOpen;

        /// <summary>
        /// Null until the rewarded Show. Showing alone earns nothing; a test calls this to grant
        /// the reward.
        /// </summary>
        public Action<string, double>? Earn { get; private set; }

        /// <summary>
        /// True for one showing: Show and Destroy both end it.
        /// </summary>
        public bool CanShow { get; private set; } = true;

        public string ResponseInfo => "test";

        public void Show(Action<string, double> earned)
        {
            Earn = earned;
            Show();
        }

        public void Show()
        {
            Plan.Shown.Add("first");
            CanShow = false;
        }

        /// <summary>
        /// Raises the event only; the ad was already used up by Show.
        /// </summary>
        public void Close() => Closed?.Invoke();

        public void Fail() => FailedToOpen?.Invoke("busy");

        public void Destroy() => CanShow = false;
    }
}
