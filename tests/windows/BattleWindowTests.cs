/*
 * Plays through the windows that lie over a battle, by keys, by the windows' own methods and by
 * setting the game's state directly. The test runner builds the class anew for each test, so each
 * has its own stage, which Dispose takes down. Open writes the mode and the number of bots into
 * the preferences, loads the scene and waits for the window that the mode starts with; other
 * preferences a test needs are set before it. Shown asserts that a window is the current one and
 * hands out its component. Tap is a whole key press with a few ticks after it, so its effects can
 * be read at once.
 */
namespace Oathfield.Tests;

public sealed class BattleWindowTests : IDisposable
{
    private readonly Stage stage = new();

    /// <summary>
    /// Read from the static instance at each use and not kept, so that it stays right after a test
    /// loads the scene a second time.
    /// </summary>
    private static windows Windows => windows.instance;

    private static sc_game Game => sc_game.instance;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ThePauseMenuStopsTimeAndReturnsToAChoiceStillToBeMade()
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        Tap(Key.Escape);
        // Time stands at scale 0 here, yet the next Escape must still be heard, since keys are
        // handled by ticks and not by game time.
        Assert.Equal((EnumWindow.menu, 0, false), (Windows.current_window, Time.Scale, sc_body_screen.instance.activate));
        Tap(Key.Escape);
        // The menu returns to the window it covered, with time and the soldier's preview running
        // again, and not to the bare battle.
        Assert.Equal((EnumWindow.units, 1, true), (Windows.current_window, Time.Scale, sc_body_screen.instance.activate));

        Tap(Key.Enter);
        Assert.Equal((EnumWindow.none, false), (Windows.current_window, Game.pause));
        Assert.True(Game.player_info!.script_man.Alive());
    }

    /// <summary>Until then a window lay over the battle, and neither his controls nor the camera have run.</summary>
    [Fact]
    public void TheFirstRoundOfStandardBeginsInTheViewThatHeLastChose()
    {
        // Written before the scene loads, so that it counts as the choice of an earlier game. The
        // value 2 is expected to select the man_2 entry.
        Prefs.SetInt("cam", 2);
        Open<win_units>(EnumGameMod.Standard, EnumWindow.units);
        Tap(Key.Enter);
        Shown<win_shop>(EnumWindow.shop);
        Tap(Key.Enter);

        var rig = sc_camera2.instance;
        Assert.Equal((Game.script_man!.Entity.Position, 9), (rig.Entity.Position, rig.rotate_y));
        Assert.Equal(rig.camera_type_man[(int)EnumCamera.man_2].distance, rig.camera_transform.LocalPosition.Z);
    }

    [Fact]
    public void WithNoSoldierToChooseNobodyEnters()
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        // With the list empty, Enter has to leave the window standing and log no error.
        Game.player_units.Clear();
        Tap(Key.Enter);
        Assert.Equal((EnumWindow.units, false), (Windows.current_window, Game.player_info!.script_man.Alive()));
        Assert.Empty(stage.Journal.Errors);
    }

    [Fact]
    public void TheShopSellsOnlyWhatThePlayerCanPay()
    {
        Open<win_units>(EnumGameMod.Dynamic, EnumWindow.units);
        Tap(Key.Enter);
        var shop = Shown<win_shop>(EnumWindow.shop);
        var player = Game.player_info!;
        var dearest = shop.inventory.objects[0];
        // One coin short must bring up the help box and leave the armour as it was. The exact
        // price is enough further down, and leaves 0.
        player.money = dearest.price - 1;
        Buy();
        Assert.True(Windows.help_box.Active);
        Assert.NotEqual(dearest.index, player.unit!.armor[0].value[0]);

        player.money = dearest.price;
        Buy();
        Assert.Equal((0, dearest.index), (player.money, player.unit.armor[0].value[0]));
        Assert.Equal(EnumWindow.shop, Windows.current_window);

        // He lives to see the field cleared, and chooses again though the shop has nothing for him.
        Tap(Key.Enter);
        // He is removed at once, because StartRound and Ready follow without a tick between them.
        player.script_man!.Entity.DestroyNow();
        player.StartRound();
        player.Ready();
        stage.Tick(3);
        Assert.Equal(EnumWindow.units, Windows.current_window);

        // Names no item, so whatever the list has chosen is bought; the test relies on that being
        // the first object. The selection gets a tick of its own before the button is pressed, and
        // the button is set by its flag and not by the pointer.
        void Buy()
        {
            shop.inventory.selected = true;
            stage.Tick();
            shop.button_buy.down_pressed = true;
            stage.Tick(2);
        }
    }

    [Fact]
    public void OnePressOfEnterNeverPassesTheShop()
    {
        Open<win_units>(EnumGameMod.Dynamic, EnumWindow.units);
        // The second visit returns from a shop that has been open before, where a press still held
        // could slip through differently than on the first. Tap lets four ticks go by, and the
        // shop must outlast them.
        for (int visit = 0; visit < 2; visit++)
        {
            Windows.ActivateWindow(EnumWindow.units);
            Tap(Key.Enter);
            Assert.Equal(EnumWindow.shop, Windows.current_window);
        }
    }

    [Fact]
    public void OnTheBattleScreenNoListLiesOverAnotherAndNothingStaysHidden()
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        Tap(Key.Enter);
        var screen = sc_input.instance;
        Tap(Key.E);
        // Opening the voice list has to close the weapon list that E opened.
        Tap(Key.R);
        Assert.Equal((false, true), (screen.list_weapon.Enabled, screen.input_voice.Active));

        var options = Drel.sc_settings.instance.game_settings;
        options.hide_interface = true;
        // The option takes effect through LoadSettings. Switching it off again must bring the
        // interface back by itself, without a second press of H.
        screen.LoadSettings();
        Tap(Key.H);
        Assert.Equal(0, screen.canvas_group.Alpha);
        options.hide_interface = false;
        screen.LoadSettings();
        Assert.Equal(screen.current_alpha, screen.canvas_group.Alpha);
    }

    [Fact]
    public void ArmyEntriesKeepTheirNumbersWhenARowAboveGoes()
    {
        var setUp = Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle);
        var rows = setUp.clan_element_1[0].unit_element;
        (rows[0].count.Text, rows[1].count.Text, rows[2].count.Text) = ("-", "7", "8");
        // The typed numbers are taken over in this tick, before a row is removed.
        stage.Tick();
        // The entry with 7 goes and the one with 8 moves up to index 1. The list in rows is the
        // live one, so it shows the shift and the row added next.
        rows[1].RemoveUnit();
        setUp.AddUnit(1, 0);
        stage.Tick(5);

        var men = setUp.FU_1[0].unit.ConvertAll(entry => entry.count_alive);
        // A text that is no number counts as 0, the 8 has kept its place beside its row, and the
        // new entry starts with 100 men.
        Assert.Equal((0, 8, 100), (men[0], men[1], men[^1]));
        // The first row is left out, because its text is still "-" while its number is 0.
        Assert.Equal(men.Select(number => $"{number}").Skip(1), rows.Select(row => row.count.Text).Skip(1));
    }

    [Fact]
    public void ThePreviewFollowsItsRow()
    {
        var setUp = Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle);
        // The first argument is the side and the second the clan's block within it. Both sides
        // share one preview, so a change on either must replace the figure.
        Action[] changes =
        [
            () => setUp.SelectClan(0, 0, 3),
            () => setUp.SelectClan(1, 0, 2),
            () => setUp.RemoveUnit(1, 0, 0),
            () => setUp.SelectUnit(1, 0, 2, 0),
        ];
        foreach (var change in changes)
        {
            // Taken anew before each change, so that every change is shown to build a figure of
            // its own.
            var before = sc_body_screen.instance.unit;
            change();
            stage.Tick(3);
            Assert.NotSame(before, sc_body_screen.instance.unit);
        }
    }

    [Fact]
    public void TheLordsClanOffersOnlyArmedPeopleOfName()
    {
        var setUp = Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle);
        // The lords' clan is expected at the end of the list of clans.
        setUp.SelectClan(0, 0, setUp.clans.Count - 1);
        stage.Tick(5);
        var people = sc_info.instance.clan[setUp.FU_0[0].clan].units;
        // Two entries are set up: one man of type 0, who is a hero, and a hundred of type 50, who
        // are not.
        Assert.Equal([(0, 1), (50, 100)], setUp.FU_0[0].unit.Select(entry => (entry.type, entry.count_alive)));
        Assert.Equal((true, false), (people[0].hero, people[50].hero));
        // A slot value above 0 is a weapon. A sword or a bow is enough, so the values of both
        // slots are joined before the search.
        Assert.All(people, person => Assert.Contains(
            person.armor[(int)EnumUnitArmor.Sword].value.Concat(person.armor[(int)EnumUnitArmor.Bow].value), item => item > 0));

        // Two lords of different realms may both be called Martin.
        Assert.DoesNotContain(people.CountBy(sc_info.instance.GetUnitName), name => name.Value > 2);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void TheCameraFollowsThePostProcessingOption(int option, bool processed)
    {
        Prefs.SetInt("postprocessing", option);
        Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle);
        Assert.Equal(processed, Camera.Main!.PostProcessing);
    }

    [Fact]
    public void ACustomBattleThatIsWatchedEndsInItsResults()
    {
        var setUp = Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle);
        foreach (var row in setUp.clan_element_0[0].unit_element.Concat(setUp.clan_element_1[0].unit_element))
        {
            // Rows with unit 1 get three men and the others none, which makes the 3 against 3
            // checked below.
            row.count.Text = row.unit_element == 1 ? "3" : "0";
        }

        setUp.clan_element_0[0].unit_element[0].toggle_spectator.IsOn = false;
        Array.ForEach(setUp.catapults_count, field => field.Text = "");
        // The counts are gathered from the text fields in a tick, so Play must not come before it.
        stage.Tick();
        Assert.Equal([3, 3], setUp.count);
        setUp.Play();

        // Nothing is pressed between Play and the results, so the battle has to come to its end by
        // itself.
        Assert.True(stage.TickUntil(() => Windows.current_window == EnumWindow.fight_loss, 400));
        Tap(Key.Escape);
        Assert.False(Shown<win_fight_loss>(EnumWindow.fight_loss).button_fight.Enabled);
    }

    [Theory]
    [InlineData(1, 1, 65)]
    [InlineData(0, 5, 0)]
    public void LossesCostSpiritAndStamina(int own, int allies, int stamina)
    {
        var info = new ClassFIInfo { player_count = own, friend_count = allies };
        info.BookFallen(own: 14, enemy: 26);
        Assert.Equal((10, stamina), (info.spirit, info.stamina));
    }

    [Fact]
    public void ChatLinesAreCutAndSpacedOut()
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        Tap(Key.Enter);
        Tap(Key.Enter);
        var chat = Shown<win_chat>(EnumWindow.chat);
        // One letter over the limit of 200. The space in the expected ending matters: with 201
        // letters kept, an "a" would stand in its place.
        chat.label_input.text = new string('a', 201);
        chat.ButtonSend();
        chat.label_input.text = "too soon";
        chat.ButtonSend();
        // A line refused for coming too soon stays in the field, so it can be sent unchanged once
        // the five seconds are over.
        Assert.Equal("too soon", chat.label_input.text);
        Assert.EndsWith(" " + new string('a', 200), Game.chat[^1]);
        stage.Tick(5 * Time.TicksPerSecond);
        chat.ButtonSend();
        Assert.EndsWith(" too soon", Game.chat[^1]);
    }

    [Fact]
    public void TheChatShowsItsNewestLineUnlessThePlayerReadsAnOlderOne()
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        Tap(Key.Enter);
        // Thirty lines are more than the list can show, which gives it an end to scroll to.
        Game.chat.AddRange(Enumerable.Range(0, 30).Select(number => $"{number}"));
        Windows.ActivateWindow(EnumWindow.chat);
        stage.Tick(3);
        var chat = Shown<win_chat>(EnumWindow.chat);
        float end = chat.list_chat.scroll.Y;
        Assert.True(end > 0);
        AddLine();
        Assert.True(chat.list_chat.scroll.Y > end);

        // Halfway up stands for a player who is reading. The offset must then stay exactly the
        // same, while at the end it follows the new line.
        chat.list_chat.scroll.Y = end / 2;
        AddLine();
        Assert.Equal(end / 2, chat.list_chat.scroll.Y);

        // The line goes straight into the game's list, so the window has to be told to take it in.
        void AddLine()
        {
            Game.chat.Add("new");
            chat.UpdateChat();
            stage.Tick(3);
        }
    }

    [Theory]
    [InlineData(EnumWindow.chat)]
    [InlineData(EnumWindow.player_list)]
    [InlineData(EnumWindow.vote)]
    [InlineData(EnumWindow.menu_options)]
    public void WhatAFallenPlayerHasOpenedStaysOverTheNextChoiceAndTheNextRound(EnumWindow window)
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        Tap(Key.Enter);
        // Ready, StartModALL and WinnerNet would each bring up a window for a player without a
        // soldier. The one he opened himself has to stay in front through all three.
        Game.player_info!.script_man!.Entity.DestroyNow();
        Windows.ActivateWindow(window);
        Game.player_info.Ready();
        stage.Tick(3);
        Assert.Equal(window, Windows.current_window);
        Game.StartModALL();
        Assert.Equal(window, Windows.current_window);
        Game.player_info.Ready();
        Game.WinnerNet(0);
        Assert.Equal(window, Windows.current_window);

        // The winners wait behind it; the Enter that closes it makes no choice.
        Tap(Key.Escape);
        Assert.Equal(EnumWindow.winner, Windows.current_window);
        // Set by hand, so that closing the chat finds a running round and leads to the choice of a
        // soldier instead of the winners.
        Game.round_condition = EnumRoundCondition.play;
        Windows.ActivateWindow(EnumWindow.chat);
        Tap(Key.Enter);
        Assert.Equal((EnumWindow.units, false), (Windows.current_window, Game.player_info.script_man.Alive()));

        // Nor does one that is made while the field is cleared, which would sweep him away.
        Game.round_condition = EnumRoundCondition.clear_scene;
        Tap(Key.Enter);
        Assert.Equal((EnumWindow.none, false), (Windows.current_window, Game.player_info.script_man.Alive()));
    }

    [Fact]
    public void AButtonDraggedInTheEditorKeepsItsPlaceAndHiddenOnesStayOff()
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        Tap(Key.Enter);
        Windows.ActivateWindow(EnumWindow.button_opt);
        stage.Tick(3);
        var grip = sc_input.instance.ui_but_zoom.Get<gui_move_button>()!.rect.Center;
        stage.Input.PointAt(grip.X, grip.Y);
        stage.Input.Press(Key.Mouse0);
        stage.Tick(2);
        // A quarter of the width and half the height of a 1280 by 720 view, which is the anchor
        // (0.25, 0.5) expected after the reload.
        stage.Input.PointAt(320, 360);
        stage.Tick(2);
        stage.Input.Release(Key.Mouse0);
        Shown<win_button_opt>(EnumWindow.button_opt).SaveButton();
        Tap(Key.Escape);
        Assert.Equal((true, false), (sc_input.instance.ui_but_dismount.Entity.Active, sc_input.instance.ui_but_squad.Enabled));

        // The scene is loaded again, so the place can only come from what SaveButton stored.
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        Assert.Equal(0, Vector2.Distance(new(0.25f, 0.5f), sc_input.instance.ui_but_zoom.Get<UiRect>()!.AnchorMin), 0.01f);
    }

    [Fact]
    public void TypedCatapultsOutlastThePauseMenu()
    {
        var setUp = Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle);
        // No tick is given between typing and Escape, so the number must survive although the
        // pause follows at once.
        setUp.catapults_count[1].Text = "3";
        Tap(Key.Escape);
        Tap(Key.Escape);
        Assert.Equal("3", Shown<wn_custom_battle>(EnumWindow.custom_battle).catapults_count[1].Text);
    }

    [Fact]
    public void ArmiesAndButtonEditorSpeakALanguageThatIsChosenInTheBattle()
    {
        Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle);
        // The editor is opened once in the old language first. Otherwise its texts would be made
        // in the new one from the start, and the test would not show that they are renewed.
        Windows.ActivateWindow(EnumWindow.button_opt);
        stage.Tick(3);
        Tap(Key.Escape);
        Game.language.SetLanguage(8);
        Windows.ActivateWindow(EnumWindow.button_opt);
        Assert.Equal("Zurücksetzen", Shown<win_button_opt>(EnumWindow.button_opt).but_default.text);
        Windows.ActivateWindow(EnumWindow.custom_battle);
        stage.Tick(3);
        var block = Shown<wn_custom_battle>(EnumWindow.custom_battle).clan_element_0[0];
        Assert.Equal("FRANKREICH", block.drop_down.Caption.Text);
        Assert.EndsWith("Franzose", block.unit_element[0].drop_down.Caption.Text);
    }

    [Fact]
    public void EscapeEndsTheTypingAndThenPauses()
    {
        // While a field has the focus, Escape belongs to the typing and leaves the window alone.
        // Only the second press reaches the pause.
        Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle).catapults_count[0].Focus();
        stage.Tick(2);
        Tap(Key.Escape);
        Assert.Equal((false, EnumWindow.custom_battle), (Gui.IsTyping, Windows.current_window));
        Tap(Key.Escape);
        Assert.Equal(EnumWindow.menu, Windows.current_window);
    }

    [Fact]
    public void APauseDuringTheLoadingComesIntoViewAndOffersNoSave()
    {
        // Open cannot be used here: it waits for the mode's first window, and the pause has to
        // fall while the loading picture is still up.
        Prefs.SetInt("game_mod", (int)EnumGameMod.Mercenaries);
        stage.Load(nameof(EnumScene.BattleField));
        Assert.True(stage.TickUntil(() => Windows.loading.Active, 1));
        Tap(Key.Escape);
        stage.Tick(10);
        var buttons = Shown<win_menu>(EnumWindow.menu).button;
        // The menu takes the loading picture away and offers to continue, but has no button for
        // saving.
        Assert.Equal((false, true, false), (Windows.loading.Active, buttons[win_menu.Continue].Alive(), buttons[win_menu.Save].Alive()));
    }

    [Fact]
    public void AWeaponRaceRunPastItsListsShowsTheirLastWeapon()
    {
        // Both counters are put far past the ends of their lists, and the preview must then fall
        // back to the last weapon of the unit.
        var choice = Open<win_units>(EnumGameMod.WeaponRace, EnumWindow.units);
        (Game.player_info!.current_unit, Game.player_info.current_weapon) = (99, 99);
        var last = Game.ClanOffer(Game.player_info.team)!.man[^1].man[0];
        choice.list.unit = [new() { clan = Game.team[Game.player_info.team].clan, type = last.man }];
        choice.CreateUnit();
        // The weapon may lie in any slot, so the first value of each is searched.
        Assert.Contains(last.weapon_race[^1], choice.unit!.armor.Select(slot => slot.value[0]));
    }

    [Fact]
    public void ALandscapeBackdropStaysBareWithoutACampaign()
    {
        Open<win_units>(EnumGameMod.BattleOfNations, EnumWindow.units);
        var preview = sc_body_screen.instance;
        preview.ShowStage(Backdrop.Wayside);
        // The array can hold backdrops that do not exist, so they are sorted out before asking
        // which is active.
        Assert.Equal([preview.interior[Backdrop.Wayside]], preview.interior.Where(backdrop => backdrop.Alive() && backdrop.Active));
        Assert.Equal(0, preview.interior[Backdrop.Wayside]!.Get<sc_bs_landscape_interior>()!.Entity.ChildCount);
        Assert.DoesNotContain(stage.Journal.Lines, line => line.Level != LogLevel.Info);
    }

    [Fact]
    public void NoCatapultIsSetDownBeyondTheEdgeOfTheLand()
    {
        var setUp = Open<wn_custom_battle>(EnumGameMod.CustomBattle, EnumWindow.custom_battle, EnumScene.Port);
        setUp.catapults_count[0].Text = setUp.catapults_count[1].Text = "99";
        setUp.Play();
        stage.Tick(5 * Time.TicksPerSecond);
        // An empty list would pass the check of heights below, so first a good number of engines
        // must really stand.
        Assert.True(Game.siege.Count > 16 && Game.scrip_fight!.FU.Count == 0);
        Assert.All(Game.siege, engine => Assert.True(engine.Entity.Position.Y > -15));
    }

    /// <summary>
    /// The preferences are written before the load because the scene starts from them. A mode that
    /// begins with another window than the one named fails here, and the last ten ticks let the
    /// window finish building.
    /// </summary>
    private T Open<T>(EnumGameMod mode, EnumWindow first, EnumScene scene = EnumScene.BattleField) where T : Component
    {
        Prefs.SetInt("game_mod", (int)mode);
        Prefs.SetInt("bots", 2);
        stage.Load($"{scene}");
        stage.Tick(60);
        Assert.True(stage.TickUntil(() => Windows.current_window == first, 20));
        stage.Tick(10);
        return Shown<T>(first);
    }

    /// <summary>
    /// Windows are stored by the number of their enum value. Asserting first makes a wrong window
    /// fail by its name.
    /// </summary>
    private static T Shown<T>(EnumWindow window) where T : Component
    {
        Assert.Equal(window, Windows.current_window);
        return Windows.window[(int)window].window!.Get<T>()!;
    }

    /// <summary>
    /// Held for one tick and then released, so that the next Tap of the same key counts as a new
    /// press.
    /// </summary>
    private void Tap(Key key)
    {
        stage.Input.Press(key);
        stage.Tick();
        stage.Input.Release(key);
        stage.Tick(3);
    }
}
