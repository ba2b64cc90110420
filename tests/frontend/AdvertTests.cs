using Drel;
using M_Ads;
using Oathfield.Engine.Widgets;
using Oathfield.Scenes;
using static Oathfield.Tests.TestNetwork;

namespace Oathfield.Tests;

public sealed class AdvertTests : IDisposable
{
    private const string House = "tests/house-advert";
    private const string Lobby = "test-advert-lobby", Yard = "test-advert-yard";
    private const int LobbyNumber = 901, YardNumber = 902;

    private readonly Stage stage = new();
    private readonly sc_ads ads = new()
    {
        network1 = { library = Library, android_id = { inter_id = "inter", reward_id = "reward" } },
        network2 = { library = Library },
        custom_ads = { open_app = 1, ads = [new() { template_path = House, view_count_key = "seen" }] },
    };

    public AdvertTests() => App.NetworkReachable = Stage.Get<GuiSystem>().Records = true;

    private static bool IsPaused => Time.Scale == 0 && Sound.Paused && sc_settings.gui_input_disabled;

    private static IEnumerable<string?> Texts => Stage.Get<GuiSystem>().Drawn.ToArray().Select(call => call.Text);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AsShippedOneManagerLivesAndShowsNothing()
    {
        for (int visit = 0; visit < 2; visit++)
        {
            stage.Load("Menu");
            stage.Tick(3);
        }

        sc_ads.instance.ShowInterstitialAd(true);
        sc_ads.instance.ShowRewardedAd(true);
        sc_ads.instance.ShowBannerAd();
        Assert.Equal((false, 1, 0), (IsPaused, Prefs.GetInt("CA_open_app"), stage.Journal.ErrorCount));
        Assert.Single(stage.Roots.ToArray(), root => root.Get<sc_ads>().Alive());
        Assert.False(sc_ads.NETWORK2_ENABLED());
    }

    [Theory]
    [InlineData("first second", "", 0, "first", "first")]
    [InlineData("first second", "", 100, "house", "first")]
    [InlineData("second", "", 1, "second", "second")]
    [InlineData("", "", 1, "house", "")]
    [InlineData("", "", 0, "", "")]
    [InlineData("second", "first", 100, "", "")]
    [InlineData("first second", "second", 100, "second", "second")]
    [InlineData("first second", "house", 1, "house", "first")]
    [InlineData("first second", "blocked", 100, "", "first")]
    public void SourcesAreAskedInTheirOrder(string networks, string only, int percent, string interstitial, string rewarded)
    {
        ads.network1.library = networks.Contains("first") ? Library : "";
        ads.network2.library = networks.Contains("second") ? Library : "";
        (ads.network1.only_network1, ads.network2.only_network2) = (only == "first", only == "second");
        (ads.custom_ads.only_custom_ads, ads.have_adblock, ads.custom_ads.percent) = (only == "house", only == "blocked", percent);
        Start();
        ads.ShowInterstitialAd(false);
        Assert.Equal(interstitial, sc_settings.is_custom_ads ? "house" : string.Concat(Plan.Shown));
        Plan.Shown.Clear();
        ads.ShowRewardedAd(false);
        Assert.Equal(rewarded, string.Concat(Plan.Shown));
    }

    [Fact]
    public void TheCountdownPausesTheGameAndTheLastRequestWins()
    {
        Start();
        Time.Scale = 4;
        ads.ShowInterstitialAd(true);
        stage.Tick(100);
        ads.ShowRewardedAd(true);
        stage.Tick();
        Assert.Contains("Showing ad in 3", Texts);
        stage.Tick(175);
        Assert.Contains("Showing ad in 0", Texts);
        Assert.True(IsPaused && Plan.Shown.Count == 0);
        stage.Tick(6);
        Assert.Equal((1f, false, false), (Time.Scale, Sound.Paused, sc_settings.gui_input_disabled));
        Assert.Equal((true, false), (ads.N1_InterstitialAdIsReady(), ads.N1_RewardAdIsReady()));
        Assert.Empty(Texts.OfType<string>());
    }

    [Fact]
    public void ScenesBringTheirAdvertsAndBanners()
    {
        (ads.ads_scenes, ads.banner.scenes) = ([LobbyNumber], [LobbyNumber]);
        Start();
        Enter(Lobby);
        ads.ShowBannerAd();
        Enter(Yard);
        ads.EnableAdBlock();
        Enter(Lobby);
        Assert.Equal(["first"], Plan.Shown);
        Assert.Equal(["new banner", "load banner", "load banner", "destroy banner"], Plan.Asked.Where(wish => wish.EndsWith("banner")));
    }

    [Theory]
    [InlineData(false, null, true, "consent , form, load inter, load reward")]
    [InlineData(true, null, true, "consent EuropeanEconomicArea, form, load trial, load ")]
    [InlineData(false, "offline", true, "consent , load inter, load reward")]
    [InlineData(false, null, false, "consent , form")]
    public void NothingIsLoadedWithoutConsent(bool testMode, string? error, bool consents, string asked)
    {
        (ads.network1.consent_request, ads.test_mode, ads.n1_inter_id_test, ads.network2.library) = (true, testMode, "trial", "");
        (Plan.ConsentError, Plan.Consents) = (error, consents);
        Start();
        Assert.Equal(asked, string.Join(", ", Plan.Asked));
    }

    [Fact]
    public void AUsedAdvertIsReplacedButAFailedLoadOfTheFirstNetworkIsFinal()
    {
        Start();
        ads.ShowInterstitialAd(false);
        ((Ad)ads.interstitialAd!).Close();
        Assert.True(ads.N1_InterstitialAdIsReady());
        Plan.Fills = false;
        ((Ad)ads.interstitialAd!).Fail();
        ads.ShowInterstitialAd(false);
        Assert.False(ads.InterstitialAdIsReady());

        Plan.Fills = true;
        stage.Tick(6 * Time.TicksPerSecond);
        Assert.Equal((false, true), (ads.N1_InterstitialAdIsReady(), ads.N2_InterstitialAdIsReady()));
    }

    [Fact]
    public void ANetworkThatCrashesLeavesTheOtherAlone()
    {
        Plan.Crashes = true;
        Start();
        Assert.Contains("broken", Assert.Single(stage.Journal.Errors));
        Assert.True(ads.N2_RewardAdIsReady() && sc_ads.NETWORK2_ENABLED());
    }

    [Fact]
    public void TheCampaignOffersAndPaysARewardOnlyWhenThereIsOne()
    {
        stage.Load(CampaignScene.ReadyName);
        stage.Tick(3);
        var (offer, info) = (global_windows.instance.window_help_simple_money, sc_info.instance);
        global_windows.instance.Help(1, true);
        Assert.False(offer.Entity.Active);

        Adverts.Build(ads);
        stage.Tick();
        global_windows.instance.Help(1, true);
        Assert.True(offer.Entity.Active);
        int before = info.money;
        ads.ShowRewardedAd(false);
        ((Ad)ads.rewardedAd!).Close();
        Assert.Equal(before, info.money);

        ads.ShowRewardedAd(false);
        ((Ad)ads.rewardedAd!).Earn!("coins", 1);
        ads.ShowRewardedAd(false);
        Assert.Equal(before + 2000, info.money);
    }

    [Theory]
    [InlineData(4, 9, true, true)]
    [InlineData(3, 0, true, false)]
    [InlineData(4, 10, true, false)]
    [InlineData(4, 0, false, false)]
    public void AHouseAdvertWantsStartsViewsLeftAndANetwork(int earlierStarts, int views, bool reachable, bool ready)
    {
        Prefs.SetInt("CA_open_app", earlierStarts);
        Prefs.SetInt("seen", views);
        (ads.custom_ads.open_app, ads.custom_ads.percent, App.NetworkReachable) = (5, 1, reachable);
        Start();
        Assert.Equal(ready, ads.CA_InterstitialAdIsReady());
    }

    [Fact]
    public void AHouseAdvertPlaysItsFilmWaitsAndClosesEvenInAnotherScene()
    {
        App.SystemLanguage = "uk";
        ads.custom_ads.ads = [new() { view_count_key = "spent", max_view_count = 0 }, .. ads.custom_ads.ads];
        Start();
        ads.CA_ShowInterstitialAd();
        var advert = ads.ca_interstitial_ad!;
        stage.Tick(70);
        advert.Close();
        Assert.Equal((true, true, 1, "2"), (IsPaused, sc_settings.gui_disabled, Prefs.GetInt("seen"), advert.txt_close.Text));
        Assert.Equal(("Слова", "5 тыс.", "7 "), (advert.txt_description.Text, advert.txt_installs_count.Text, advert.txt_rates_count.Text));
        Assert.Equal((Ui.Picture("bow"), false), (advert.video!.Sprite, advert.img_ad!.Entity.Active));

        advert.Install();
        Enter(Yard);
        stage.Tick(115);
        Assert.Equal((true, 10, "https://example.org/"), (IsPaused, Prefs.GetInt("seen"), App.LastLink));
        Assert.Equal((null, true, true), (advert.video.Sprite, advert.img_ad.Entity.Active, advert.img_close.Entity.Active));
        advert.Close();
        Assert.Equal((true, false), (IsPaused, sc_settings.gui_disabled));
        stage.Tick(2);
        Assert.Equal((false, 1f), (advert.Alive(), Time.Scale));
    }

    [Theory]
    [InlineData("tests/no-such-advert")]
    [InlineData("tests/pawn")]
    public void ABrokenHouseAdvertIsCountedAndPausesNothing(string template)
    {
        ads.custom_ads.ads[0].template_path = template;
        Start();
        ads.CA_ShowInterstitialAd();
        stage.Tick();
        Assert.Equal((1f, 1, 1), (Time.Scale, Prefs.GetInt("seen"), stage.Roots.Count));
    }

    [Fact]
    public void AnElementMakesRoomForAnother()
    {
        var own = new Entity("Own").Add<UiRect>().Stretch(1, 2);
        var target = new Entity("Target").Add(new UiRect { SizeDelta = new(30) });
        own.Entity.Add(new ui_resize_element { target = target, size_left = true, size_right = true, factor = 2 });
        stage.Tick();
        Assert.Equal((new Vector2(60, 2), new Vector2(-60, -2)), (own.OffsetMin, own.OffsetMax));
    }

    [Resource(House)]
    private static Entity HouseAdvert() => Adverts.HouseAdvert(
        new()
        {
            link = "https://example.org",
            descriptions = [new() { languages = ["Words", "Слова"] }],
            installs_count = 5,
            installs_count_type = sc_custom_ads.EnumCount.thousand,
            rates_count = 7,
            ad_images = [Ui.Picture("crown")!],
        },
        new Film([(Ui.Picture("sword")!, 1), (Ui.Picture("bow")!, 1)]));

    private void Start()
    {
        stage.Load(Lobby);
        Adverts.Build(ads);
        stage.Tick(2);
    }

    private void Enter(string scene)
    {
        stage.Load(scene);
        stage.Tick(2);
    }

    [Scene(Lobby, LobbyNumber)]
    [Scene(Yard, YardNumber)]
    private sealed class Empty : Scene
    {
        public override void Build()
        {
        }
    }
}
