/*
 * Makes every save fail and checks that the player is told, that nothing is lost and that he
 * cannot leave the map meanwhile. The constructor saves fame 10, blocks the save file and then
 * sets fame 20, so a test can tell by the number whether it sees the file or the memory. Deleting
 * the obstacle lets saving work again. xUnit builds the class anew for each case, so each starts
 * blocked.
 */
using Drel;
using Oathfield.Tools;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public sealed class FailedSaveTests : IDisposable
{
    private readonly LiveCampaign map = new();
    private readonly string obstacle;

    public FailedSaveTests()
    {
        Info.fame = 10;
        Info.Save();
        obstacle = Path.Combine(DataFolder.Path, Prefs.FileName + FileStore.Waiting);
        // A directory under the name of the waiting file keeps a file from being written there. It
        // has to come after the first save, which must succeed.
        Directory.CreateDirectory(obstacle);
        Info.fame = 20;
    }

    public void Dispose() => map.Dispose();

    [Fact]
    public void ASaveThatFailsAsTheMapIsLeftIsToldOnTheNextMap()
    {
        map.Reload();
        map.Stage.Tick();

        Assert.Equal(10, Info.fame);
        Assert.Contains(sc_info.FailedSaveMessage, News);
    }

    [Fact]
    public void WhatABattleOrATownCouldNotSaveIsThereOnTheNextMapAndInItsNextSave()
    {
        Info.SaveMain();
        Info.SaveClanUnits();
        // This change comes after the two saves, so the next map must show 20: neither the 10 of
        // the file nor this 30.
        Info.fame = 30;
        map.Stage.Load(nameof(EnumScene.GlobalMap));
        map.Stage.Tick();
        Assert.Equal(20, Info.fame);

        Directory.Delete(obstacle);
        Assert.True(Info.SaveAndWait());
        // The last load comes after a save that succeeded and without this object, so the 20 does
        // not depend on it.
        sc_fight_info.instance.Entity.Destroy();
        map.Stage.Load(nameof(EnumScene.GlobalMap));
        Assert.Equal(20, Info.fame);
    }

    [Fact]
    public void SaveAndQuitStaysInACampaignThatCouldNotBeSaved()
    {
        Windows.OpenWindow(EnumGWN.menu, true);
        map.Stage.Tick();
        Windows.Opened<gwn_menu>()!.button[gwn_menu.Quit]!.down_pressed = true;
        map.Stage.Tick(2);

        Assert.False(App.IsQuitting);
        Assert.Contains(sc_info.FailedSaveMessage, News);
    }

    [Theory]
    [InlineData("street")]
    [InlineData("tavern")]
    [InlineData("arena")]
    [InlineData("business")]
    [InlineData("battle")]
    [InlineData("main menu")]
    public void EveryWayOutOfTheMapIsShutUntilTheCampaignCanBeSaved(string way)
    {
        if (way == "battle")
        {
            Encounters.Attack(Encounters.ForeignLord());
            Windows.OpenWindow(EnumGWN.fight, true);
            Windows.Opened<wn_global_fight>()!.ButtonFight();
        }
        else
        {
            // A place with an arena is needed, or the way to the arena could not be tried.
            Encounters.Meet(Game.buildings.First(place => place.script_build!.arena > 0));
        }

        var window = Open;
        Go();
        map.Stage.Tick(2);
        Assert.Equal((false, window, 20), (SceneLoader.IsLoading, Open, Info.fame));
        Assert.Equal(sc_info.FailedSaveMessage, Windows.window_help_simple.text_info.Text);

        // The same way out works once the obstacle is gone, so it was the failed save alone that
        // shut it.
        Directory.Delete(obstacle);
        Go();
        Assert.True(SceneLoader.IsLoading);

        void Go()
        {
            // Looked up at each call, because the second attempt must start from the window that
            // is open then.
            var shown = Windows.Opened<sc_window>()!;
            Action leave = way switch
            {
                "street" => shown.WF_Street,
                "tavern" => shown.WF_Tavern,
                "arena" => shown.WF_Arena,
                "business" => () => Windows.WalkIntoTown(startPoint: 1),
                "battle" => Windows.Opened<wn_fight_settings>()!.Fight,
                _ => shown.MainMenu,
            };
            leave();
        }
    }
}
