/*
 * Plays battles at random, one outing for each seed, and reports crashes, warnings and places
 * where the game gets stuck. Repeat prepares the stage and makes a new monkey for each outing;
 * GoOut then takes it through the menu, SetOut into a chosen battle, and Battle through random
 * play. After that Watch or Decide may bring the battle to an end, and Leave goes back to the
 * menu. Waiting and input go through paws, which is given the keeper's checks to run along the
 * way. Scenes can change during any wait, so InMenu and InBattle are asked again after it.
 */
using Oathfield.Engine.Widgets;
using Page = sc_main_menu.EnumMenuWindow;

namespace Oathfield.Tools;

/// <summary>
/// A player who does anything at any moment. Each outing leads from the main menu into a battle and back; outings that follow each
/// other visit every mode on every map, and the arena. What goes wrong on the way is logged as an error.
/// </summary>
internal sealed partial class Monkey
{
    /// <summary>A prime, so that steps of this length through the list of battles reach them all.</summary>
    private const int Stride = 23;

    private const int SecondsToLoad = 30;
    private const int SecondsToEnd = 120;
    /// <summary>
    /// Bounds the presses of Escape, since a window may open another or refuse to close.
    /// </summary>
    private const int EscapesToPause = 6;
    private const int LongestRun = 30;
    /// <summary>
    /// Decide leaves a field battle alone when its second side started with more men than this.
    /// </summary>
    private const int MostToFell = 300;
    /// <summary>
    /// Counts the men of both sides at the start; a field battle up to this size is left to the
    /// bots by Watch.
    /// </summary>
    private const int MostToWatch = 80;
    private const int SecondsToWatch = 1200;

    private readonly Stage stage = Stage.Current;
    private readonly int seed;
    /// <summary>
    /// Shared with paws, so both draw from one sequence, and one draw more or less changes every
    /// later choice of the outing.
    /// </summary>
    private readonly Luck luck;
    private readonly Paws paws;

    private Monkey(int seed)
    {
        (this.seed, luck) = (seed, new Luck(seed));
        var keeper = new Keeper();
        // The joined delegate calls Look first and Note second. The cast is needed because two
        // bare method groups cannot be added.
        paws = new Paws(stage, luck, keeper.Look + (Action)Note);
    }

    private static sc_main_menu Menu => sc_main_menu.instance;

    private static sc_game Game => Singleton<sc_game>.Value!;

    private static bool InMenu => Menu.Alive() && !SceneLoader.IsLoading;

    /// <summary>
    /// False while a scene loads, as InMenu is, so during a load the monkey is in neither place.
    /// </summary>
    private static bool InBattle => Game.Alive() && !SceneLoader.IsLoading;

    /// <summary>
    /// Reads through the game and its windows, so InBattle has to be tested first wherever the
    /// scene may have changed.
    /// </summary>
    private static EnumWindow Window => Game.script_windows!.current_window;

    private static string OnScreen =>
        string.Join(" | ", Stage.Get<GuiSystem>().Drawn.ToArray().Select(call => call.Text).OfType<string>());

    [Command("monkey", "SEED [OUTINGS] [SECONDS]: plays at random from the menu through battles, and reports what goes wrong")]
    public static void Play(params string[] words) => Repeat(words, 40, (monkey, seconds) => monkey.GoOut(seconds));

    private static void Repeat(string[] words, int usualLength, Action<Monkey, int> outing)
    {
        int[] numbers = Array.ConvertAll(words, word => Commands.Number(word, least: 0));
        // "5 3 60" plays seeds 5, 6 and 7 with a length of 60; "5" alone plays seed 5 once at the
        // usual length.
        var (first, outings) = (numbers[0], numbers is [_, var count, ..] ? count : 1);
        var stage = Stage.Current;
        stage.Forgiving = true;
        stage.Journal.Written += line =>
        {
            // Report writes an error, not a warning, so this handler does not set itself off
            // again.
            if (line.Level == LogLevel.Warning)
            {
                Keeper.Report($"a warning was logged: {line.Text}");
            }
        };
        Stage.Get<GuiSystem>().Records = true;
        for (int seed = first; seed < first + outings; seed++)
        {
            // The catch stands inside the loop, so a crash ends its own outing and the next seed
            // still gets its turn.
            try
            {
                // Rand is seeded apart from the monkey's luck, so both start from the number of
                // the outing.
                Rand.Seed(seed);
                outing(new Monkey(seed), numbers is [_, _, var length] ? length : usualLength);
            }
            catch (Exception crash)
            {
                Keeper.Report($"the game crashed: {crash}");
            }
        }
    }

    /// <summary>
    /// Looks only in the page that is open now, so the page must have been opened before the call.
    /// </summary>
    private static T Shown<T>() where T : Component => Menu.window[(int)Menu.window_num]!.GetInChildren<T>()!;

    private void GoOut(int seconds)
    {
        if (!InMenu)
        {
            stage.Load(nameof(EnumScene.Menu));
        }

        paws.Wait(2);
        // Stops early when the clicks happen to lead out of the menu.
        for (int i = luck.Range(0, 3 * seconds); i > 0 && InMenu; i--)
        {
            paws.Fidget();
        }

        // The campaign has a monkey of its own.
        paws.Rest();
        // Random clicks may have led into the campaign. The wait accepts that as an arrival, and
        // only then is the menu loaded again.
        if (paws.WaitUntil(() => InMenu || InBattle || sc_global_game.instance.Alive(), SecondsToLoad) && !InMenu && !InBattle)
        {
            stage.Load(nameof(EnumScene.Menu));
            paws.Wait(2);
        }

        // If the clicks have already begun a battle, that one is played and none is chosen.
        if (InMenu)
        {
            SetOut();
        }

        paws.Rest();
        // The scene being loaded is not enough; the game must also have set start_game.
        if (!paws.WaitUntil(() => InBattle && Game.start_game, SecondsToLoad))
        {
            Keeper.Report($"no battle begins; the screen says: {OnScreen}");
            return;
        }

        Log.Info($"{seed}: {Game.game_mod} in {SceneLoader.ActiveName}");
        // About one outing in eight plays only for a moment, which tries leaving a battle that has
        // barely begun.
        Battle(paws.OneIn(8) ? luck.Range(0, 2) : seconds);
        paws.Rest();
        // A small field battle with men in it is watched to its end. Of the others half are
        // decided by force, and the rest are left unfinished.
        if (InBattle && Game.game_mod.IsFieldBattle && Game.scrip_fight!.unit_start_count_0 + Game.scrip_fight.unit_start_count_1
            is > 0 and <= MostToWatch)
        {
            Watch();
        }
        else if (InBattle && paws.OneIn(2))
        {
            Decide();
        }

        if (InBattle)
        {
            Leave(win_menu.MainMenu);
        }

        if (!paws.WaitUntil(() => InMenu, SecondsToLoad))
        {
            Keeper.Report($"the battle cannot be left; the screen says: {OnScreen}");
        }
    }

    private void SetOut()
    {
        paws.Rest();
        // Pages can lie several deep, so Escape is pressed until the first one shows, at most 40
        // times.
        for (int i = 0; i < 40 && InMenu && Menu.window_num != Page.menu; i++)
        {
            paws.Tap(Key.Escape);
        }

        if (Menu.window_num != Page.menu)
        {
            Keeper.Report($"Escape does not lead out of {Menu.window_num}");
        }

        var lists = Menu.script_info_simple;
        lists.prifile_info.name = "Monkey";

        // A battle takes its content set from the current slot.
        lists.current_mod = paws.Pick(Menu.mods).mod;
        Prefs.SetInt(PrefKey.OfSlot(0, PrefKey.World), (int)lists.current_mod);

        // Custom battles have the most to set, so each map is tried with several.
        var battles = lists.map
            .SelectMany(map => map.mod.Concat(Enumerable.Repeat(EnumGameMod.CustomBattle, 4)).Select(mode => (map.index, mode)))
            .Concat(Enumerable.Repeat((index: 0, mode: EnumGameMod.Arena), 3)).ToList();
        // With 50 battles, seeds 0, 1, 2 and 3 give places 0, 23, 46 and 19, the last being 69
        // less 50. The list is reached in full unless its length is a multiple of 23. The uint
        // keeps the index from going negative when the product overflows.
        var (place, kind) = battles[(int)((uint)seed * Stride % battles.Count)];
        // The arena is loaded directly and skips the menu pages below.
        if (kind == EnumGameMod.Arena)
        {
            lists.LoadScene(EnumScene.ArenaEur, true);
            return;
        }

        Menu.SetMultiplayer(false);
        Menu.SetGameType((int)(kind == EnumGameMod.CustomBattle ? EnumGameType.custom_battle : EnumGameType.quick_battle));
        Menu.OpenWindow(Page.maps);
        var maps = Shown<sc_menu_maps>();
        // The place is the map's own index, which need not be its position in the shown list, so
        // the position is searched for.
        maps.list_maps.select_num = maps.list_maps.map.FindIndex(map => map.index == place);
        paws.Wait(2);
        maps.Next();
        // A custom battle goes from the maps straight to its settings; the other modes pass
        // through the list of modes first.
        if (kind == EnumGameMod.CustomBattle)
        {
            Twiddle(Shown<wn_cb_settings>()).Play();
            return;
        }

        var modes = Shown<sc_menu_mods>().list_mods;
        modes.select_num = modes.element.FindIndex(mode => mode.mod == kind);
        paws.Wait(2);
        Shown<sc_menu_window>().Next();
        Twiddle(Shown<Drel.wn_create_game>()).Play();
    }

    /// <summary>Sets every control of a window, with a liking for the ends of their ranges.</summary>
    private T Twiddle<T>(T window, params UiControl[] skipping) where T : Component
    {
        paws.Wait(2);
        // Interactable is asked as each control comes up, so one that an earlier setting has
        // disabled is passed over.
        foreach (var control in window.Entity.GetAllInChildren<UiControl>().Except(skipping).Where(control => control.Interactable))
        {
            if (control is UiSlider slider)
            {
                // A slider from 0 to 90 gets 0, 1, 90 or something in the lowest third, each a
                // quarter of the time.
                slider.Value = paws.Pick([slider.Min, slider.Min + 1, slider.Max, luck.Range(slider.Min, slider.Max / 3)]);
            }
            else if (control is UiDropDown list && paws.OneIn(2))
            {
                list.Choose(luck.Range(0, list.Options.Count));
            }
            else if (control is UiToggle && paws.OneIn(3))
            {
                control.Click();
            }

            paws.Wait(1);
        }

        return window;
    }

    private void Battle(int seconds)
    {
        // Measured in real time, so a paused battle uses up its seconds too.
        for (float end = Time.RealNow + seconds; InBattle && Time.RealNow < end;)
        {
            // The branches are tried in order, and a failed roll falls through to the next. An
            // open pause menu is nearly always handled by Pause, but one time in thirty it goes on
            // to the Escape, the felling or the fidgeting below.
            if (Window == EnumWindow.custom_battle && paws.OneIn(12))
            {
                Muster(Entity.FindComponent<wn_custom_battle>()!);
            }
            else if (Window == EnumWindow.menu && !paws.OneIn(30))
            {
                Pause(Entity.FindComponent<win_menu>()!);
            }
            else if (Window == EnumWindow.menu_options && paws.OneIn(10))
            {
                Twiddle(Entity.FindComponent<wn_options>()!);
            }
            else if (Window == EnumWindow.none && Game.script_arena is var arena && arena.Alive() && arena.gui.Active && paws.OneIn(2))
            {
                paws.Click(arena.but_fight.rect.Center);
            }
            else if (Window == EnumWindow.none && Game.script_man.Alive() && paws.OneIn(15))
            {
                Roam(Game.script_man);
            }
            else if (Window is not (EnumWindow.none or EnumWindow.custom_battle) && paws.OneIn(8))
            {
                // The units and shop windows are answered with Enter, the others with Escape.
                paws.Tap(Window is EnumWindow.units or EnumWindow.shop ? Key.Enter : Key.Escape);
            }
            else if (Game.man.Count > 0 && paws.OneIn(60))
            {
                // One man falls, and half the time it is the player if he is alive.
                Fell([Game.script_man.Alive() && paws.OneIn(2) ? Game.script_man : paws.Pick(Game.man)]);
            }
            else
            {
                paws.Fidget();
            }
        }
    }

    /// <summary>Clicks at random would soon end every battle, so the pause menu's other buttons are preferred.</summary>
    private void Pause(win_menu menu) =>
        paws.Click(menu.button[paws.Pick([win_menu.Continue, win_menu.Continue, win_menu.Options, win_menu.ControlSettings])]!.rect.Center);

    /// <summary>Steps at random would never get anywhere: he runs straight on, or is put beside something to use or to strike.</summary>
    private void Roam(sc_man player)
    {
        // The kind is picked before the thing, so a few siege engines are visited as often as a
        // crowd of men.
        var things = paws.Pick<IEnumerable<Component>>([Game.horse, Game.siege, Game.man]).Where(thing => thing.Alive()).ToList();
        // Someone dead, mounted or at an engine is not moved about; the key is held instead.
        if (things.Count == 0 || player.death || player.script_horse.Alive() || player.script_siege.Alive() || paws.OneIn(4))
        {
            paws.Hold(Key.W, luck.Range(1, LongestRun) * Time.TicksPerSecond);
            return;
        }

        var thing = paws.Pick(things).Entity;
        // Aims at a spot two units behind the thing, and gives up this turn if no place to stand
        // is found there.
        if (!Ways.Nearest(thing.Position - thing.Forward * 2, 3, out var beside))
        {
            return;
        }

        player.SetPosition(beside, false);
        // Lets some ticks pass at the new place before the key is pressed.
        paws.Wait(20);
        paws.Tap(BattleKeys.Use);
    }

    private void Muster(wn_custom_battle window)
    {
        paws.Rest();
        // The copy keeps the walk steady should choosing a clan alter the lists.
        foreach (var clan in window.clan_element_0.Concat(window.clan_element_1).ToList().Where(_ => paws.OneIn(2)))
        {
            clan.drop_down.Choose(luck.Range(0, window.clans.Count));
        }

        // The rows follow their lists at one a tick.
        paws.Wait(30);
        // The clan lists are skipped, because another choice there would change the rows that have
        // just been waited for.
        Twiddle(window, skipping: [.. window.clan_element_0.Concat(window.clan_element_1).Select(clan => clan.drop_down)]);
        foreach (var side in (List<ui_cb_clan_element>[])[window.clan_element_0, window.clan_element_1])
        {
            // One set is drawn for a whole side and each row draws from it. So "0" empties a side,
            // four zeros and a one give a man in about one row of five, and "9999" asks for far
            // more than usual.
            string[] numbers = paws.Pick<string[]>([["0"], ["0", "0", "0", "0", "1"], ["1"], ["0", "3", "10"], ["2"], ["9999"]]);
            foreach (var row in side.SelectMany(clan => clan.unit_element))
            {
                row.count.Text = paws.Pick(numbers);
            }
        }

        // The empty text tries a field that the player has cleared.
        Array.ForEach(window.catapults_count, field => field.Text = paws.Pick(["", "1", "3", "99"]));
        paws.Wait(2);
        Log.Info($"  {window.count[0]} men against {window.count[1]}");
        window.Play();
    }

    private static void Fell(IEnumerable<sc_man> men)
    {
        // Callers pass the game's own lists, which may shrink as men die, so the victims are
        // copied first. Nobody is struck while the game is paused.
        foreach (var man in men.Where(man => man.Alive() && !man.death && !Game.pause).ToList())
        {
            sc_game.KillOutright(man);
        }
    }

    /// <summary>The player falls, and the bots must fight it out by themselves.</summary>
    private void Watch()
    {
        var fight = Game.scrip_fight!;
        // Each turn waits a second's worth of ticks, so the bots get SecondsToWatch of game time
        // before they are reported.
        for (int second = 0; second < SecondsToWatch; second++)
        {
            if (!InBattle || fight.restart || Window == EnumWindow.fight_loss)
            {
                return;
            }

            PlayOn();
            // Asked again each second, so a player who has come back falls too.
            Fell(Game.man.Where(man => man == Game.script_man));
            paws.Wait(Time.TicksPerSecond);
        }

        // Three men from each side are enough to show where the bots are stuck.
        var left = Game.team.SelectMany(side => side.man.Take(3)).Select(man => $"side {man.team} at {man.Entity.Position:f0}");
        Keeper.Report($"the bots never end the battle; {Game.man.Count} are left: {string.Join(", ", left)}");
    }

    /// <summary>Takes away what the battle waits for.</summary>
    private void PlayOn()
    {
        if (Window != EnumWindow.none)
        {
            paws.Tap(Window is EnumWindow.units or EnumWindow.shop ? Key.Enter : Key.Escape);
        }

        // As long as fight_time is set, each call asks for the fight to begin.
        if (Game.game_mod.IsFieldBattle && Game.scrip_fight!.fight_time)
        {
            Game.scrip_fight.ReadyToFight();
        }
    }

    /// <summary>Strikes down every man of one side, and its reserves, until the battle or its round has a winner.</summary>
    private void Decide()
    {
        // May be null outside a field battle; it is read only behind isField.
        var fight = Game.scrip_fight!;
        bool isField = Game.game_mod.IsFieldBattle;
        // The arena is left alone, and so is a field battle whose second side started empty or too
        // large.
        if (Game.game_mod == EnumGameMod.Arena || isField && fight.unit_start_count_1 is 0 or > MostToFell)
        {
            return;
        }

        // InBattle comes first, for Window cannot be read once the battle is gone.
        for (int second = 0; InBattle && Window is not (EnumWindow.fight_loss or EnumWindow.winner); second++)
        {
            if (second == SecondsToEnd)
            {
                Keeper.Report($"{Game.game_mod} does not end: {Window}, {Game.round_condition}, {Game.man.Count} men");
                return;
            }

            // Goes before Fell, which strikes nobody while an open window keeps the game paused.
            PlayOn();

            // Where the fallen come back for ever, the clock and the score decide; neither is waited for.
            if (!isField)
            {
                // A score of 7 becomes 1, and 0 stays 0, on both sides alike.
                Game.team.ForEach(side => side.score = Math.Min(side.score, 1));
                // In play the timer is set to 0.5. In any other state it is only shortened: 40
                // becomes 2, and 1 stays 1.
                Game.game_timer = Game.round_condition == EnumRoundCondition.play ? 0.5f : Math.Min(Game.game_timer, 2);
            }

            // Repeated each second, since reserves or returning men may have filled the side
            // again.
            Fell(Game.team[1].man);
            paws.Wait(Time.TicksPerSecond);
        }

        // Random play goes on after the verdict, longer outside field battles, so that what
        // follows a win is tried as well.
        Battle(isField ? 1 : 14);
        paws.Rest();
    }

    /// <summary>
    /// The choice is an index into the pause menu's buttons. It counts only there, for the window
    /// of a lost fight has its own exit button.
    /// </summary>
    private void Leave(int choice)
    {
        // Stops at either window that offers a way out, since one more Escape could close it
        // again.
        for (int i = 0; i < EscapesToPause && InBattle && Window is not (EnumWindow.menu or EnumWindow.fight_loss); i++)
        {
            paws.Tap(Key.Escape);
        }

        if (InBattle && Window is EnumWindow.menu or EnumWindow.fight_loss)
        {
            paws.Wait(10);
            var button = Window == EnumWindow.menu
                ? Entity.FindComponent<win_menu>()!.button[choice]!
                : Entity.FindComponent<win_fight_loss>()!.button_exit;
            // Only clicks; the caller waits for the scene to change and reports it if nothing
            // happens.
            paws.Click(button.rect.Center);
        }
    }
}
