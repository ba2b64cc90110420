/*
 * Plays seven kinds of scene, each first in a stage of its own and then all of them in one
 * long-lived stage, and demands the same description both times, so that state left behind by one
 * scene shows up as a difference in the next. Begin builds a stage that stands in the menu; Play
 * starts a kind through its entry in Kinds, waits for the scene, lets Describe put it into one
 * string and returns to the menu. The starters below drive the menu or the campaign as a player
 * would, and need the menu to be alive when they are called.
 */
using Drel;
using Oathfield.Engine.Widgets;
using Oathfield.Scenes;
using Oathfield.Tools;
using Page = sc_main_menu.EnumMenuWindow;

namespace Oathfield.Tests;

/// <summary>Nobody can tell from a scene what was played before it.</summary>
public sealed class SceneOrderTests
{
    /// <summary>
    /// The index in this table is the identity of a kind: the fresh descriptions and the order of
    /// play both use it. Scene is the name that must become active after Start, or Play fails.
    /// </summary>
    private static readonly (string Scene, Action<Stage> Start)[] Kinds =
    [
        (nameof(EnumScene.BattleField), QuickBattle), (nameof(EnumScene.Castle), CustomBattle), (nameof(EnumScene.Port), OnlineBattle),
        (CampaignScene.ReadyName, stage => BeginCampaign(stage, EnumMod.World_13th)),
        (nameof(EnumScene.Village), VillageBattle), (nameof(EnumScene.Town), Visit), (nameof(EnumScene.ArenaEur), Fair),
    ];

    private static sc_main_menu Menu => sc_main_menu.instance;

    [Fact]
    public void EachKindOfSceneIsTheSameAfterEveryOther()
    {
        string[] fresh = new string[Kinds.Length];
        for (int kind = 0; kind < Kinds.Length; kind++)
        {
            // Disposed at the end of each round, so a description in fresh comes from a scene that
            // had only the menu before it.
            using var alone = Begin();
            fresh[kind] = Play(alone, kind);
        }

        // 0 1 0 2 0 3 ... 1 2 1 3 ... 0: every kind follows every other once.
        using var stage = Begin();
        // Seven kinds make 21 pairs and so 42 plays. The step from the last pair (5, 6) back to 0
        // is still missing, which the appended 0 supplies: 43 plays with 42 different successions.
        var order = from first in Enumerable.Range(0, Kinds.Length)
                    from second in Enumerable.Range(first + 1, Kinds.Length - first - 1)
                    from kind in (int[])[first, second]
                    select kind;
        string before = "the menu";
        foreach (int kind in order.Append(0))
        {
            string seen = Play(stage, kind), name = Kinds[kind].Scene;
            Assert.True(seen == fresh[kind], $"{name} after {before}:\n{seen}\nbut at once:\n{fresh[kind]}");
            before = name;
        }
    }

    private static Stage Begin()
    {
        var stage = new Stage();
        Stage.Get<GuiSystem>().Records = true;

        // What may differ: the luck, which the first choices of a name and of a time to ask for a rating would shift.
        SceneLoader.Unloaded += () => Rand.Seed(1);
        Prefs.SetInt(PrefKey.AskForRating, 1000);
        stage.Load(nameof(EnumScene.Menu));
        sc_info_simple.instance.SaveProfile();
        stage.Tick(3);
        return stage;
    }

    /// <summary>Starts a scene from the menu, says what a player sees of it, and leaves it.</summary>
    private static string Play(Stage stage, int kind)
    {
        // The online kind yields an empty string in both passes, so only its arrival and its
        // effect on the scene after it are tested. Its delegate can be compared with the method
        // because delegates are equal when method and target are.
        var (scene, start) = Kinds[kind];
        start(stage);
        Assert.True(stage.TickUntil(() => SceneLoader.ActiveName == scene, 10), scene);
        // The count must be the same in both passes, since times and texts that move on with the
        // ticks go into the description.
        stage.Tick(90);

        // What is in an online battle is the room's word.
        string seen = start == OnlineBattle ? "" : Describe();
        // The next starter works on the menu, so it has to be alive again before this returns.
        win_menu.LeaveForMenu();
        Assert.True(stage.TickUntil(() => Menu.Alive(), 10));
        stage.Tick(3);
        return seen;
    }

    private static string Describe()
    {
        var (game, fight, armies) = (sc_game.instance, sc_fight.instance, Entity.FindComponent<wn_custom_battle>());
        // These values belong to no scene object and can outlive a scene, so they are described
        // even where there is no battle.
        List<object?> seen = [Time.Scale, Input.PointerCaught, Sound.Paused, Shaders.GetFloat("_WindTurbulence")];
        if (game.Alive())
        {
            seen.AddRange(
                game.game_mod, game.level_info.landscape, game.man.Count, game.siege.Count, game.script_camera!.camera_type?.name);
            // Time and distance of the fight are added for field battles only; other modes add
            // nothing here.
            seen.AddRange(game.game_mod.IsFieldBattle ? [fight.fight_time, fight.fight_dis] : []);
            seen.Add(armies.Alive() ? armies.clans.Count : 0);
        }

        // Calls without a text are dropped by OfType, the rest stay in the order in which they
        // were drawn.
        seen.AddRange(Stage.Get<GuiSystem>().Drawn.ToArray().Select(call => call.Text).OfType<string>());
        return string.Join(" | ", seen);
    }

    /// <summary>
    /// The window is looked up by the number of its page after two ticks; a page without a T ends
    /// in a null reference at the caller.
    /// </summary>
    private static T Open<T>(Stage stage, Page page) where T : Component
    {
        Menu.OpenWindow(page);
        stage.Tick(2);
        return Menu.window[(int)page]!.Get<T>()!;
    }

    private static void QuickBattle(Stage stage)
    {
        Menu.SetMultiplayer(false);

        // Whoever has looked at the other world on his way is offered the same peoples.
        var lists = sc_info_simple.instance;
        // Changes the world after four unloads each: counts 0 to 3 give 0, 4 to 7 give 1, 8 gives
        // 0 again. The lone stage and the long one may thus come here with different worlds, and
        // must still show the same battle.
        lists.current_mod = (EnumMod)(SceneLoader.UnloadCount / 4 % 2);
        lists.current_game_mod = EnumGameMod.BattleOfNations;
        var page = Open<wn_create_game>(stage, Page.create_game);
        Assert.Equal(17, page.dropdown_clan[0].dropdown.Options.Count);
        page.Play();
    }

    private static void CustomBattle(Stage stage)
    {
        Menu.SetMultiplayer(false);
        sc_info_simple.instance.current_map = sc_info_simple.instance.map.FindIndex(map => map.scene == EnumScene.Castle);
        var page = Open<wn_cb_settings>(stage, Page.cb_settings);
        (page.slider_fight_distance.Value, page.slider_catapults.Value, page.toggle_fight_time.IsOn) = (2, 7, true);
        page.Play();
    }

    /// <summary>The room is gone when the player arrives.</summary>
    private static void OnlineBattle(Stage stage)
    {
        int port = sc_info_simple.instance.map.FindIndex(map => map.scene == EnumScene.Port);
        var battle = new RoomProperties { Version = 1, Map = port, Mode = EnumGameMod.Bomb, Clans = [1, 2, 0] };
        Menu.Join(new("Gone", 1, 8, true, false, battle.ToTable()));
    }

    /// <summary>
    /// The preferences of slot 0 are set before the scene is loaded, so that the campaign begins in
    /// the given world.
    /// </summary>
    private static void BeginCampaign(Stage stage, EnumMod world = EnumMod.Vorlund_14th)
    {
        Prefs.SetInt("0mod", (int)world);
        Prefs.SetInt("0save", 0);
        Prefs.SetInt("help", 0);
        stage.Load(CampaignScene.ReadyName);
        stage.Tick(3);
    }

    private static void VillageBattle(Stage stage)
    {
        BeginCampaign(stage);
        Encounters.Reinforce(20);
        Encounters.Attack(Encounters.ForeignPlace(Encounters.Village));
        global_windows.instance.OpenWindow(EnumGWN.fight_set_siege, true);
        stage.Tick(3);
        global_windows.instance.Opened<wn_fight_settings>()!.Fight();
    }

    private static void Visit(Stage stage)
    {
        BeginCampaign(stage);
        Strolls.Visit("Town");
    }

    private static void Fair(Stage stage)
    {
        BeginCampaign(stage);
        // First throws if no building of the campaign has an arena, so the test needs a world with
        // at least one.
        Encounters.Meet(sc_global_game.instance.buildings.First(place => place.script_build!.arena > 0));
        global_windows.instance.Opened<wn_global_build>()!.WF_Arena();
    }
}
