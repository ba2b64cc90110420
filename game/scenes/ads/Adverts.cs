using M_Ads;
using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>The advertising manager's object and the look of house adverts.</summary>
public static class Adverts
{
    /// <summary>
    /// The manager as the game ships it: no network and no house advert, so nothing is ever shown. List no battle in
    /// `ads_scenes`: the pause would stop an online master's battle for all.
    /// </summary>
    public static void Build() => Build(new sc_ads
    {
        network1 = { library = "" },
        network2 = { library = "" },
        custom_ads = { ads = [] },
        ads_scenes = [],
        banner = { position = BannerPosition.Bottom, scenes = [] },
    });

    public static sc_ads Build(sc_ads manager)
    {
        var root = new Entity("Adverts");
        var overlay = root.AddChild("Countdown");
        overlay.Active = false;
        overlay.Add<sc_ad_starting_gui>();
        root.Add<M_Analytics.sc_analytics>();
        return root.Add(manager);
    }

    /// <summary>Lays out a house advert around its words, counts and pictures; a film comes before the picture. For templates.</summary>
    public static Entity HouseAdvert(sc_custom_ads advert, Film? film = null)
    {
        var screen = Ui.Screen("House advert", depth: 0).Shade();
        var page = screen.Middle(880, 660).Panel(Ground.Board);
        var show = page.Top(468, 16).Panel(Ground.Slate, 6);
        advert.img_ad = show.Image();
        advert.img_ad.Crops = true;
        if (film is not null)
        {
            advert.img_ad.Entity.Active = false;
            advert.video = show.Image();
            advert.video.Crops = true;
            advert.video_player = screen.Root.Add(new FilmPlayer(film, advert.video));
        }

        var corner = show.Against(Align.TopRight, 48, 48, margin: 8).Clickable("skin/seal", advert.Close, out _);
        advert.txt_close = corner.Strong(size: 20, align: Align.Center);
        advert.img_close = corner.Inset(16).Image("stamps/cross", Palette.Cream);
        advert.img_close.Entity.Active = false;

        var side = page.Right(260, 24);
        advert.txt_button_install = side.Bottom(48).Button("", advert.Install, main: true).Entity.GetInChildren<UiText>()!;
        (advert.txt_installs_count, advert.txt_rates_count) = (side.Top(32, 4).Count("army"), side.Top(32).Count("crown"));
        advert.txt_description = page.Paragraph(size: 19);
        return screen.Root.Add(advert).Entity;
    }

    [Resource(sc_ad_starting_gui.BackgroundPath)]
    private static Texture CountdownBackground() => Texture.White;
}
