namespace M_Ads;

/// <summary>A house advert on the screen: a picture or a film, a few words, a link, and a short wait before it can be closed.</summary>
public class sc_custom_ads : Component
{
    public string link = "";

    /// <summary>One of them is shown, as is one of the pictures.</summary>
    public ClassDescription[] descriptions = [];
    public int installs_count;
    public int rates_count;
    public float close_time = 3;
    public EnumCount installs_count_type;
    public EnumCount rates_count_type;
    public Sprite[] ad_images = [];
    public UiText txt_description;
    public UiText txt_installs_count;
    public UiText txt_rates_count;
    public UiText txt_close;
    public UiText txt_button_install;
    public UiImage? img_ad;
    public UiImage img_close;
    public UiImage? video;
    public FilmPlayer? video_player;
    public string[] lang_install = ["Install", "Установить"];
    public string[,] lang_count = { { "", "thousands", "millions" }, { "", "тыс.", "млн." } };
    public bool can_close;
    public int current_preview;
    public int current_description;

    /// <summary>Its place in the manager's list.</summary>
    public int ad_number;

    public enum EnumCount
    {
        none = 0,
        thousand = 1,
        million = 2,
    }

    public void LoadAd()
    {
        int language = sc_ads.language;
        if (ad_images.Length > 0 && img_ad.Alive())
        {
            img_ad.Sprite = ad_images[current_preview = Rand.Range(0, ad_images.Length)];
        }

        if (descriptions.Length > 0)
        {
            txt_description.Text = descriptions[current_description = Rand.Range(0, descriptions.Length)].languages[language];
        }

        txt_button_install.Text = lang_install[language];
        txt_installs_count.Text = $"{installs_count} {lang_count[language, (int)installs_count_type]}";
        txt_rates_count.Text = $"{rates_count} {lang_count[language, (int)rates_count_type]}";
        if (video_player.Alive())
        {
            video_player.Ended += EndReached;
        }
    }

    /// <summary>Whoever has followed the link is not shown this advert again.</summary>
    public void Install()
    {
        var record = sc_ads.instance.custom_ads.ads[ad_number];
        Prefs.SetInt(record.view_count_key, record.max_view_count);
        App.OpenLink(link);
    }

    public void Close()
    {
        if (!can_close)
        {
            return;
        }

        RT_Release();
        sc_ads.instance.CA_CloseInterstitialAd();
    }

    public void EndReached()
    {
        WindowKit.ShowObjectOf(video, false);
        WindowKit.ShowObjectOf(img_ad, true);
        RT_Release();
    }

    public void RT_Release()
    {
        if (video_player.Alive())
        {
            video_player.Release();
        }
    }

    protected override void OnCreate()
    {
        LoadAd();
        Entity.SurvivesLoads = true;
    }

    protected override void OnFrame()
    {
        if (can_close)
        {
            if (Input.Pressed(Key.Escape))
            {
                Close();
            }

            return;
        }

        close_time = MathF.Max(close_time - Time.UnscaledDelta, 0);
        can_close = close_time == 0;
        (txt_close.Entity.Active, img_close.Entity.Active) = (!can_close, can_close);
        txt_close.Text = $"{MathF.Ceiling(close_time)}";
    }

    public class ClassDescription
    {
        /// <summary>In English and in Russian.</summary>
        public string[] languages = [];
    }
}
