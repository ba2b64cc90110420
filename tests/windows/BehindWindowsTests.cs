/*
 * Plays scenes on a stage tick by tick, opens windows over them and checks what goes on behind.
 * The battle test compares snapshots: BlowLands remembers each man's health and reports a later
 * loss, while Field writes the battlefield out as text. The other tests cover the handover between
 * the squad view and a window, and conversations that must hold the player still. Each test loads
 * its place and waits for it to be ready before it opens anything.
 */
using Oathfield.Tools;
using static EnumWindow;

namespace Oathfield.Tests;

/// <summary>Behind an open window a battle either runs as if there were none, or it stands.</summary>
public sealed class BehindWindowsTests
{
    private static windows Windows => windows.instance;

    private static sc_game Game => sc_game.instance;

    private static sc_man Player => Game.script_man!;

    [Fact]
    public void ABattleRunsOrStandsBehindEachOfItsWindows()
    {
        Dictionary<EnumWindow, string> cases = new()
        {
            [level] = "stands",
            [button_opt] = "stands",
            [player_list] = "stands",
            [winner] = "runs",
            [units] = "runs",
            [chat] = "stands",
            [shop] = "runs",
            [dialog] = "runs",
            [menu] = "stands",
            [fight_loss] = "stands",
            [vote] = "stands",
            [custom_battle] = "runs",
            [menu_options] = "stands",
        };
        // The sequences are compared in order, so a new window fails here until it gets a case at
        // its place in the enum.
        Assert.Equal(Enum.GetValues<EnumWindow>().Except([none, fight_soldiers]), cases.Keys);

        using var stage = new Stage();
        Prefs.SetInt("game_mod", (int)EnumGameMod.BattleOfNations);
        Prefs.SetInt("bots", 40);
        stage.Load(nameof(EnumScene.BattleField));
        Assert.True(stage.TickUntil(() => Windows.current_window == units, 20));
        stage.Tap(Key.Enter);
        // The loop only activates windows, so the dialogue is loaded beforehand.
        sc_dialog.instance.LoadDialogFULL(EnumDialog.Local, Player, -1, null);
        foreach ((var window, string expected) in cases)
        {
            // The player keeps out of the melee, as his death would open a window of its own.
            Player.SetPosition(new Vector3(0, 30, 200), true);
            Windows.ActivateWindow(none);
            // A blow must land with no window open, or a battle that had died down would pass for
            // one that stands.
            Assert.True(stage.TickUntil(BlowLands(), 90), $"Nobody fights before the test of {window}.");

            Windows.ActivateWindow(window);
            Assert.True(Windows.window[(int)window].window!.ActiveInScene);
            stage.Tick();
            string field = Field();
            // A blow means the battle runs, and an unchanged field that it stands. Men who move
            // without hurting each other give "slides", which no case expects, so that fails.
            string seen = stage.TickUntil(BlowLands(), 10) ? "runs" : Field() == field ? "stands" : "slides";
            Assert.Equal((window, expected), (window, seen));
        }
    }

    [Fact]
    public void AWindowTakesThePlaceOfTheSquadsViewAndGivesBackTheBattle()
    {
        using var stage = new Stage();
        Prefs.SetInt("game_mod", (int)EnumGameMod.BattleOfNations);
        stage.Load(nameof(EnumScene.BattleField));
        Assert.True(stage.TickUntil(() => Windows.current_window == units, 20));
        stage.Tap(Key.Enter);
        Resources.Need<Template>("SquadControll").Instantiate().Get<sc_squad_controll>()!.Activate(true);
        Assert.False(sc_camera2.instance.Entity.Active);

        // He has learnt something while he gave orders.
        Windows.ActivateWindow(level);
        Assert.False(sc_squad_controll.IsOpen);
        stage.Tap(Key.Escape);
        Assert.Equal((none, true, true), (Windows.current_window, sc_camera2.instance.Entity.Active, sc_input.instance.Entity.Active));
    }

    [Theory]
    [InlineData("Town")]
    [InlineData("Village")]
    public void AConversationInTheStreetLastsUntilThePlayerEndsIt(string place)
    {
        using var campaign = new LiveCampaign();
        var stage = campaign.Stage;
        Strolls.Visit(place);
        Assert.True(stage.TickUntil(() => sc_town.instance.Alive() && Game.script_man.Alive(), 30));
        stage.Tick(20 * Time.TicksPerSecond);
        int conversations = 0;
        // Ticks run inside the loop, so it walks a copy of the list.
        foreach (var person in sc_town.instance.town_man.ToArray())
        {
            Strolls.StandBefore(person.Entity, 0.8f);
            if (!stage.TickUntil(() => ReferenceEquals(sc_interior_control.instance.talk_man, person.script_bot_town), 2))
            {
                // Somebody else has come up first.
                continue;
            }

            // The player is still on his way when he begins to talk: backwards, where nobody stands in it.
            stage.Input.Press(Key.S);
            stage.Tap(BattleKeys.Use);
            // S stays pressed from here on: it must not move him during the conversation, yet must
            // do so once Escape ends it.
            var spot = Player.Entity.Position;
            Assert.Equal(dialog, Windows.current_window);
            Assert.False(stage.TickUntil(() => Windows.current_window != dialog, 60));
            Assert.Equal(0, Vector3.Distance(spot, Player.Entity.Position), 0.01f);

            stage.Tap(Key.Escape);
            Assert.True(stage.TickUntil(() => Vector3.Distance(spot, Player.Entity.Position) > 0.1f, 2));
            stage.Input.Release(Key.S);
            conversations++;
        }

        // People may be skipped above, so a minimum keeps the test from passing without
        // conversations.
        Assert.InRange(conversations, 6, 100);
    }

    /// <summary>
    /// Health is noted when this is called, not when the result runs, so each wait needs a fresh
    /// call. A man noted at 100 who later has 90 makes it true; healing does not.
    /// </summary>
    private static Func<bool> BlowLands()
    {
        List<(sc_man Man, int Health)> before = Game.man.ConvertAll(man => (man, man.health));
        return () => before.Exists(each => !each.Man.Alive() || each.Man.health < each.Health);
    }

    private static string Field() => string.Join('\n', Game.man.Select(man => $"{man.Entity.Position} {man.health}")
        .Concat(Game.horse.Select(horse => $"{horse.Entity.Position}")));
}
