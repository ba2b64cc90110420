/*
 * Drives the running game to a named window, so that it can be pictured or its texts measured.
 * Show looks the name up in Stops and runs its action, which loads a scene if need be, opens pages
 * or battle windows and lets the game tick until they settle. Menu stops go through Walk, battle
 * stops through Enter and mostly TeamGame. Check runs Show for each name and language and logs
 * what CrampedTexts finds among the recorded drawing calls. Scenes are kept between stops, so each
 * path must cope with what the last one left open.
 */
using Oathfield.Engine.Widgets;
using Oathfield.Scenes;
using Page = sc_main_menu.EnumMenuWindow;

namespace Oathfield.Tools;

/// <summary>Opens any window of the menu, a battle or the campaign by name, and finds the texts that do not fit their places.</summary>
public static class WindowTour
{
    /// <summary>In units. A text that had to be set smaller than this is cramped.</summary>
    private const int SmallestLetters = 13;

    /// <summary>
    /// Passed to Stage.Tick by Settle after a step, so that the window has been laid out and drawn
    /// before anything reads it or clicks in it.
    /// </summary>
    private const int TicksToSettle = 12;

    /// <summary>
    /// Names must differ, since Show takes the first match. Check goes through them in this order,
    /// and neighbours that share a scene or battle mode spare it a load.
    /// </summary>
    private static readonly (string Name, Action Open)[] Stops =
    [
        ("front", () => Menu(Page.menu)),
        ("maps", () => Menu(Page.maps)),
        ("modes", () => Menu(Page.maps, Page.game_mods)),
        ("quick-battle", () => Menu(Page.maps, Page.game_mods, Page.create_game)),
        ("loading-card", () => LoadingCard(Menu)),
        ("custom-settings", () => Menu(Page.maps, Page.cb_settings)),
        ("options", () => Options(0)),
        ("graphics", () => Options(1)),
        ("keys", () => Menu(Page.toturials)),
        ("profile", () => Menu(Page.profile)),
        ("exit", () => Menu(Page.exit)),
        ("news", () => Menu(Page.whats_new)),
        ("languages", () => Menu(Page.language)),
        ("worlds", () => Menu(Page.global_game_mods)),
        ("world-grid", () => Menu(Page.mods)),
        ("online-or-not", () => Menu(Page.online_ofline)),
        ("rooms", () => Rooms(_ => { })),
        ("new-room", () => Rooms(list => list.OpenCreateGame(true))),
        ("empty-rooms", () => Rooms(list => list.OpenEmptyServers(true))),
        ("password", () => Rooms(list => list.OpenPassword(true))),
        ("older-rooms", () => OlderRooms(_ => { })),
        ("older-password", () => OlderRooms(list => list.OpenPassword(true))),
        ("older-empty-rooms", () => OlderRooms(list => list.OpenEmptyServers(true))),
        ("older-new-room", () => Classic(Page.create_game)),
        ("older-loading-card", () => LoadingCard(Classic)),
        ("older-options", () => Classic(Page.options)),
        ("house-advert", HouseAdvert),
        ("units", () => TeamGame(EnumWindow.units)),
        ("shop", Shop),
        ("players", () => TeamGame(EnumWindow.player_list)),
        ("vote", Vote),
        ("chat", Chat),
        ("talk", Talk),
        ("pause", () => TeamGame(EnumWindow.menu)),
        ("button-layout", () => TeamGame(EnumWindow.button_opt)),
        ("question", () => OverPause(() => Battle.OpenHelpBoxAply(Texts[HintText.AskOldControls], 0))),
        ("help-box", () => OverPause(() => Battle.OpenHelpBox(Texts[HintText.TeamFull]))),
        ("hint", () => OverPause(() => Box<wn_help>(HintWindows.MoneyHint).Open(Texts[WarningText.NoRoom]))),
        ("warning", () => OverPause(() => Box<win_helpbox>(HintWindows.Warning).Activate(1))),
        ("loading", () => OverPause(() => Battle.Loading(true, false))),
        ("winner", Winner),
        ("armies", () => Enter(EnumGameMod.CustomBattle)),
        ("results", Results),
        ("slots", () => Menu(Page.save_slot)),
        ("slot-list", () => Menu(Page.continue_game)),
        .. CampaignTour.Stops(),
    ];

    public static IEnumerable<string> Names => Stops.Select(stop => stop.Name);

    private static sc_language Texts => sc_language.instance;

    private static windows Battle => windows.instance;

    [Command("show-window", "NAME [LANGUAGE]: opens a window of the menu, a battle or the campaign, for a picture")]
    public static void Show(params string[] words)
    {
        // An unknown or missing name ends here, before any setting or scene is touched.
        if (words is not [var name, ..] || !Names.Contains(name))
        {
            Log.Error($"The windows are: {string.Join(' ', Names)}");
            return;
        }

        // The scene is reloaded just when the language changes, so Check pays for it once per
        // language and not once per window.
        if (words is [_, var language] && int.Parse(language) != sc_language.Current)
        {
            // A scene keeps some words, such as the names of teams, in the language that it began in.
            Prefs.SetInt(PrefKey.Language, int.Parse(language));
            Stage.Current.Load(nameof(EnumScene.Menu));
        }

        // Recording must be on before the window is drawn, as CrampedTexts reads the calls that
        // this system has kept.
        Stage.Get<GuiSystem>().Records = true;
        Array.Find(Stops, stop => stop.Name == name).Open();
        Settle();
    }

    [Command("show-backdrop", "NUMBER [LANDSCAPE]: puts a backdrop of the preview behind its mannequin, for a picture")]
    private static void ShowBackdrop(string[] numbers)
    {
        TeamGame(EnumWindow.units);
        // The unit window is opened to bring up the preview; then the battle's canvas is hidden so
        // that it does not cover the picture.
        Battle.canvas.Active = false;
        var (preview, backdrop) = (sc_body_screen.instance, int.Parse(numbers[0]));
        preview.ShowStage(backdrop, banner: backdrop);
        // The armour alternates between the first two entries: backdrop 3 takes entry 3 % 2 = 1,
        // and of that the last value.
        preview.CreateUnitPreview(sc_info.instance.objects[sc_info_simple.instance.armor[backdrop % 2].value[^1]]);
        if (numbers is [_, var landscape])
        {
            preview.interior[backdrop]!.Get<sc_bs_landscape_interior>()!.CreateLandscape(int.Parse(landscape), _random: false);
        }

        Settle();
    }

    /// <summary>The texts on the screen that run over their places, or fit them only in tiny letters.</summary>
    public static IEnumerable<string> CrampedTexts() => Stage.Get<GuiSystem>().Drawn.ToArray()
        .Where(call => call.Text is not null && call.Style.Shrink && call.Box.Width > 0)
        .Where(call => call.TextSize.X > call.Box.Width + 1 || call.LetterSize < Math.Min(call.Style.Size, SmallestLetters * Gui.Scale))
        .Select(call => $"'{call.Text}' at {call.LetterSize} of {call.Style.Size} in {call.Box.Width:f0}")
        .Distinct();

    [Command("check-windows", "[LANGUAGE...]: lists the texts that are cramped in any window")]
    private static void Check(string[] languages)
    {
        // Without arguments the check runs in language 0 alone.
        foreach (string language in languages.DefaultIfEmpty("0"))
        {
            foreach (string name in Names)
            {
                Show(name, language);
                // At a scale of 1, a text styled at 20 is listed when its letters fall below 13,
                // and one styled at 10 when they fall below 10.
                foreach (string text in CrampedTexts())
                {
                    Log.Info($"{language} {name}: {text}");
                }
            }
        }
    }

    private static void Settle() => Stage.Current.Tick(TicksToSettle);

    private static Entity Menu(params Page[] road) => Walk(nameof(EnumScene.Menu), road);

    private static Entity Classic(params Page[] road) => Walk(MenuScene.ClassicName, road);

    /// <summary>
    /// Opens the pages of the road one after another and returns the window of the last, so the
    /// road may not be empty.
    /// </summary>
    private static Entity Walk(string menuScene, Page[] road)
    {
        // A menu scene that is already running is used again, with whatever pages were opened in
        // it before.
        if (SceneLoader.ActiveName != menuScene)
        {
            Stage.Current.Load(menuScene);
        }

        // The order matters: "quick-battle" passes through maps and game_mods to reach
        // create_game, and each page settles before the next is opened.
        foreach (var page in road)
        {
            Settle();
            sc_main_menu.instance.OpenWindow(page);
        }

        Settle();
        return sc_main_menu.instance.window[(int)road[^1]]!;
    }

    /// <summary>
    /// The opener is a parameter so that the same card can be shown in either menu scene.
    /// </summary>
    private static void LoadingCard(Func<Page[], Entity> open)
    {
        // The front page comes first so that sc_main_menu and its chosen map exist; the loading
        // page is opened after its information has been filled in.
        open([Page.menu]);
        var menu = sc_main_menu.instance;
        menu.loading_info = new() { map_name = menu.ChosenMap.GetName(), game_mod = 3, players_max = 32, bots = 100, clan = [1, 11] };
        open([Page.loading]);
    }

    /// <summary>The game has none to show, so this one is for the game itself.</summary>
    private static void HouseAdvert()
    {
        // The advert borrows its picture from the map chosen in the menu, so the menu must be
        // running.
        Menu(Page.menu);
        string words = Texts[MenuText.CampaignNote];
        var advert = Adverts.HouseAdvert(new()
        {
            descriptions = [new() { languages = [words, words] }],
            ad_images = [sc_main_menu.instance.ChosenMap.res_image.GetSprite()!],
        });
        // Tied to the scene, so that it does not stay over the stops that come after the next
        // load.
        advert.SurvivesLoads = false;
    }

    private static void Options(int tab)
    {
        var buttons = Menu(Page.options).GetAllInChildren<UiButton>();
        // The tabs are known by their picture, and tab counts among those buttons alone: 1 is the
        // second tab. It is opened by a real click at its centre, so the pointer must be placed
        // before the press.
        var place = buttons.FindAll(button => button.Get<UiImage>()!.Sprite == Ui.Picture("skin/tab"))[tab].Rect.ScreenRect.Center;
        Stage.Current.Input.PointAt(place.X, place.Y);
        Press(Key.Mouse0);
    }

    /// <summary>
    /// The three prompts are closed before the wanted one opens, because an earlier stop in the
    /// same scene may have left one up.
    /// </summary>
    private static void Rooms(Action<Drel.wn_online> prompt)
    {
        var list = Menu(Page.online).Get<Drel.wn_online>()!;
        FillLobby();
        list.OpenCreateGame(false);
        list.OpenEmptyServers(false);
        list.OpenPassword(false);
        prompt(list);
    }

    private static void OlderRooms(Action<sc_menu_online> prompt)
    {
        var list = Classic(Page.online).Get<sc_menu_online>()!;
        FillLobby();
        list.OpenEmptyServers(false);
        list.OpenPassword(false);
        prompt(list);
    }

    /// <summary>
    /// Relies on Network.Rooms being a List underneath. It is emptied first, so that repeated stops
    /// show three rooms and not six or nine.
    /// </summary>
    private static void FillLobby()
    {
        var lobby = (List<RoomInfo>)Network.Rooms;
        lobby.Clear();
        lobby.AddRange(Enumerable.Range(0, 3).Select(SampleRoom));
    }

    /// <summary>Of an older version, of this one and of a newer one.</summary>
    private static RoomInfo SampleRoom(int number)
    {
        float version = sc_main_menu.instance.online_version + number - 1;
        // The number also picks the map and shifts the mode, so the three rows differ in more than
        // their version.
        var battle = new RoomProperties { Version = version, Map = number, Mode = EnumGameMod.BattleOfNations + number, Bots = 20 };
        return new RoomInfo($"Game Name {number}", 12, 32, true, number == 1, battle.ToTable());
    }

    /// <summary>Has a battle of the mode under way, with no box left open in it.</summary>
    private static void Enter(EnumGameMod mode)
    {
        // A battle of the right mode is kept, with its progress; another mode, or no battle at
        // all, means a new load.
        if (!sc_game.instance.Alive() || sc_game.instance.game_mod != mode)
        {
            // The battle scene takes its mode from the preferences, so they are written before the
            // load.
            Prefs.SetInt(PrefKey.GameMode, (int)mode);
            DirectStart.SeedPreferences();
            Stage.Current.Load(nameof(EnumScene.BattleField));
            Settle();
            // Waits for the battle to put up its own first window, so that it cannot come up later
            // over the one asked for; 20 limits the wait.
            Stage.Current.TickUntil(() => Battle.current_window != EnumWindow.none, 20);
        }

        // Boxes opened by an earlier stop would otherwise lie over the next window, as the battle
        // is used again.
        Battle.help_box.Active = Battle.help_box_aply.Entity.Active = Battle.loading.Active = false;
        foreach (var box in Battle.fon_windows.Children)
        {
            box.Active = false;
        }
    }

    /// <summary>
    /// Brings the team battle past its opening choices and then opens the window.
    /// </summary>
    private static void TeamGame(EnumWindow window)
    {
        Enter(EnumGameMod.Dynamic);
        // While the player has not chosen yet, Enter confirms the choice for him; the unit window
        // itself is wanted before that.
        if (window != EnumWindow.units && !sc_game.instance.player_info!.chosen)
        {
            Press(Key.Enter);
        }

        // Checked after the first press, since the shop may be the current window by then; a
        // second Enter leaves it, unless the shop or the unit window was asked for.
        if (window is not (EnumWindow.units or EnumWindow.shop) && Battle.current_window == EnumWindow.shop)
        {
            Press(Key.Enter);
        }

        Battle.ActivateWindow(window);
    }

    /// <summary>With a townsman who has just been put in the player's way.</summary>
    private static void Talk()
    {
        const int Citizen = 10;
        TeamGame(EnumWindow.none);
        Settle();
        var (game, own) = (sc_game.instance, sc_game.instance.player_info!.script_man!);
        var template = sc_info.instance.GetClanUnit((int)EnumClanName.Town, Citizen);
        // The man stands 1.2 ahead and 0.8 to the right. From there the way back to the player is
        // a turn of about 214 degrees, so the 210 below makes him nearly face him.
        var place = own.Entity.Position + 1.2f * own.Entity.Forward + 0.8f * own.Entity.Right;
        var turned = own.Entity.Euler + new Vector3(0, 210, 0);
        var local = game.CreateUnit(template, 0, 0, place, turned, false, own.team, null, sc_game.TownBot, false, false)!;
        // Gives the new man some ticks of his own before a dialogue is opened with him.
        Settle();
        Battle.OpenDialog(EnumDialog.Local, local, -1, local.Entity);
    }

    /// <summary>
    /// Holds the key down for one tick, so that the game sees both the press and the release.
    /// </summary>
    private static void Press(Key key)
    {
        Stage.Current.Input.Press(key);
        Stage.Current.Tick();
        Stage.Current.Input.Release(key);
        Settle();
    }

    private static void Shop()
    {
        TeamGame(EnumWindow.shop);
        Entity.FindComponent<win_shop>()!.inventory.selected = true;
    }

    private static void Vote()
    {
        // The list is opened before the vote's subject is set, and the subject before the vote
        // window opens. The player himself stands in as the one to be voted on.
        TeamGame(EnumWindow.player_list);
        (Battle.current_player_info, Battle.current_vote) = (sc_game.instance.player_info, EnumVoteType.kick);
        Battle.ActivateWindow(EnumWindow.vote);
    }

    private static void Chat()
    {
        TeamGame(EnumWindow.chat);
        sc_game.instance.AddChatMessage(Texts[WarningText.NoRoom]);
        Battle.ActivateWindow(EnumWindow.chat);
    }

    /// <summary>
    /// The pause menu stays beneath, as a steady background for the box.
    /// </summary>
    private static void OverPause(Action open)
    {
        TeamGame(EnumWindow.menu);
        open();
    }

    /// <summary>
    /// The template must exist and carry a T.
    /// </summary>
    private static T Box<T>(string template) where T : Component => Battle.CreateWindow(template, _fon_windows: true)!.Get<T>()!;

    /// <summary>It doesn't come over a window in which the player may be busy.</summary>
    private static void Winner()
    {
        TeamGame(EnumWindow.none);
        sc_game.instance.Winner();
    }

    private static void Results()
    {
        Enter(EnumGameMod.CustomBattle);
        Entity.FindComponent<wn_custom_battle>()!.Play();
        // Four seconds of game time let the battle get going before anyone falls.
        Stage.Current.Tick(4 * Time.TicksPerSecond);
        // Takes the men at places 1, 4, 7 and so on, about a third of the list, so that the
        // results show losses. ToList fixes the choice before the killing starts, which may change
        // the list.
        foreach (var soldier in sc_game.instance.man.Where((man, number) => man.Alive() && number % 3 == 1).ToList())
        {
            sc_game.KillOutright(soldier);
        }

        // The deaths are given time to be counted before the fight is ended.
        Settle();
        sc_game.instance.scrip_fight!.BackFight();
    }
}
