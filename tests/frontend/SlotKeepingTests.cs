/*
 * Checks that a saved campaign survives restarts, lost preferences, abandoned new games and a
 * second running game. The constructor saves one campaign in slot 0, with hero Edric, world
 * World_13th and 77 coins, and the tests disturb it and then call Continue to see what the menu
 * brings back. A restart is played by disposing the stage and calling Start again on the same
 * folder. Info, Windows and the menu are reached statically, so with two games running Enter
 * decides which one the next lines speak to.
 */
using Oathfield.Engine.Widgets;
using Oathfield.Scenes;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

/// <summary>
/// A campaign that was saved is there at the next start, whatever happened to the preferences, the menu or a second game.
/// </summary>
public sealed class SlotKeepingTests : IDisposable
{
    /// <summary>
    /// Outlives the stages and is the one thing they share; what a later stage knows of the
    /// campaign comes from here.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private Stage stage;

    public SlotKeepingTests()
    {
        stage = Start();
        Prefs.SetInt("0mod", (int)EnumMod.World_13th);
        stage.Load(nameof(EnumScene.GlobalMap));
        stage.Tick(2);
        Windows.Opened<gwn_player_menu>()!.lab_name.text = "Edric";
        Windows.Opened<gwn_player_menu>()!.PlayGame();
        // Adds the difference, so the sum is 77 whatever the hero began with: from 100 it adds
        // -23.
        Info.AddMoney(77 - Info.money);
        Info.Save();
    }

    private static wn_save_slots Slots => Entity.FindComponent<wn_save_slots>()!;

    /// <summary>
    /// Disposes whichever stage the test left in the field, and only then deletes the folder it
    /// worked in. After the test with two games that stage has already been disposed by its using,
    /// so a second Dispose must do no harm.
    /// </summary>
    public void Dispose()
    {
        stage.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void ADirectStartInAnotherWorldLeavesTheSlotsCampaignUntilItIsSavedItself()
    {
        // Only the preference names the other world. The campaign that starts from it is never
        // saved here, so the restart must bring back the stored one.
        Prefs.SetInt("0mod", (int)EnumMod.Vorlund_14th);
        stage.Load(CampaignScene.ReadyName);
        stage.Tick(3);
        Assert.Equal((EnumMod.Vorlund_14th, true), (Info.mod, Player.Alive()));
        stage.Dispose();
        stage = Start();
        Assert.Equal(("Edric", EnumMod.World_13th, 77), Continue());
    }

    [Theory]
    [InlineData(0, "back to the menu")]
    [InlineData(3, "back to the menu")]
    [InlineData(1, "the game ends")]
    public void ANewGameOverACampaignThatIsGivenUpLeavesTheOldOne(int page, string way)
    {
        BeginAnew();
        // Turns the pages of the opening dialogue, so the game is given up on its first, second or
        // fourth page, before PlayGame.
        for (int turn = 0; turn < page; turn++)
        {
            Windows.Opened<gwn_player_menu>()!.Next();
        }

        // Whatever the key does while the dialogue is open, it must not replace the stored
        // campaign.
        stage.Tap(Key.F5);
        stage.Tick(30);
        if (way == "the game ends")
        {
            stage.Dispose();
            stage = Start();
        }
        else
        {
            gwn_menu.LeaveForMainMenu();
            Arrive("Menu");
        }

        Assert.Equal(("Edric", EnumMod.World_13th, 77), Continue());
    }

    [Theory]
    [InlineData("Edric", "Edith")]
    [InlineData("Given by hand", "Given by hand")]
    public void ANewHeroTakesOverTheSlotAtOnce(string label, string newLabel)
    {
        // A label equal to the hero's name follows the hero: Edric becomes Aldith and then Edith.
        // Any other label counts as chosen by the player and stays.
        Prefs.SetString("0save_name", label);
        BeginAnew();
        Windows.Opened<gwn_player_menu>()!.lab_name.text = "Aldith";
        Windows.Opened<gwn_player_menu>()!.PlayGame();
        // Ends the game right after PlayGame, without a call to Info.Save, so the new hero must be
        // in the slot by then.
        stage.Dispose();
        stage = Start();

        var (name, set, money) = Continue();
        Assert.Equal(("Aldith", EnumMod.Vorlund_14th), (name, set));
        Assert.NotEqual(77, money);

        Info.SetPlayerName("Edith");
        Assert.Equal(newLabel, new SaveSlot(0).Label);
    }

    [Theory]
    [InlineData(Prefs.FileName, "Edric")]
    [InlineData("preferences*", "Player")]
    public void WholeFilesAreACampaignWhateverThePreferencesSay(string lost, string name)
    {
        // Disposed before the files are deleted, so that the ending game can't write them again.
        // Without the one file the name is still known; without all that match the pattern the
        // hero is called Player, while world and money still come from the campaign.
        stage.Dispose();
        Array.ForEach(Directory.GetFiles(folder, lost), File.Delete);
        stage = Start();

        Assert.Equal((name, EnumMod.World_13th, 77), Continue());
    }

    [Fact]
    public void ASecondGameMayNotPlayTheCampaignsOfTheFirstAndTakesNothingFromThem()
    {
        stage.Load("Menu");
        stage.Tick(5);
        using var second = Start();
        OpenSlots(newGame: true);
        // Slot 0 is taken by Edric, so the new game is offered the next one.
        Assert.Equal(1, Slots.current_slot);

        // From here Enter switches between the games: the first opens its campaign, and the
        // second's attempt to play must end in a text, without loading.
        stage.Enter();
        Continue();
        second.Enter();
        Slots.Play();
        Assert.Equal((sc_language.instance.menu_button[23], false), (Slots.txt_info.Text, SceneLoader.IsLoading));

        // The first plays on in the slot that the second has chosen, and ends.
        stage.Enter();
        foreach (string file in sc_info_simple.FilesOf(0))
        {
            // Replaces each 0 in the name, not just the slot's number, which suits names where no
            // other 0 occurs. Read must find the file, or the copy fails.
            DataFolder.Write(file.Replace('0', '1'), DataFolder.Read(file)!);
        }

        Prefs.SetInt("1save", 1);
        Prefs.SetString("1player_name", "Aldith");
        stage.Dispose();

        second.Enter();
        // The second still has slot 1 chosen from when it was empty. Play must notice the campaign
        // that has come there since, refuse, and show its hero in the list.
        Slots.Play();
        Assert.Equal((sc_language.instance[ButtonText.SlotBusy], false), (Slots.txt_info.Text, SceneLoader.IsLoading));
        stage = second;
        Assert.Equal("Aldith", Slots.save_slots[1].txt_name.Text);
    }

    [Fact]
    public void AGameThatWaitsInItsMenuOffersTheFirstCampaignThatAnotherSaves()
    {
        stage.Dispose();
        string aside = Directory.CreateDirectory(Path.Combine(folder, "aside")).FullName;
        // Lists only the top folder, so the moved files under aside are not in it. The full paths
        // are kept to move them back later.
        string[] files = Directory.GetFiles(folder);
        Array.ForEach(files, file => File.Move(file, Path.Combine(aside, Path.GetFileName(file))));
        stage = Start();
        Assert.False(OffersToContinue());

        // Overwrites, because the waiting game may have written files of the same names meanwhile.
        Array.ForEach(files, file => File.Move(Path.Combine(aside, Path.GetFileName(file)), file, overwrite: true));
        stage.Tick(2 * Time.TicksPerSecond);
        Assert.True(OffersToContinue());
        Assert.Equal(("Edric", EnumMod.World_13th, 77), Continue());

        static bool OffersToContinue() =>
            sc_main_menu.instance.canvas.GetAllInChildren<ui_activate_element>(includeInactive: true).Any(element => element.Entity.Active);
    }

    [Fact]
    public void ADamagedSlotKeepsNobodyFromABattleOfItsOwn()
    {
        // Damages both the file and the entry of that name in the preferences, so neither can
        // stand in for the other.
        DataFolder.Write("SM0.xml", "broken");
        Prefs.SetString("SM0.xml", "broken");
        stage.Load("Menu");
        stage.Tick(5);
        stage.Click("QUICK BATTLE", "Next", "Dynamic", "Next", "Play");
        Assert.True(stage.TickUntil(() => sc_game.instance.Alive() && SceneLoader.ActiveName != "Loading", 30));
        stage.Tick(60);

        Assert.Equal((true, false, 0), (sc_game.instance.Alive(), SceneLoader.IsLoading, stage.Journal.ErrorCount));
        // The unreadable file must be left as it is, not replaced by an empty campaign.
        Assert.Equal("broken", DataFolder.Read("SM0.xml"));
    }

    /// <summary>
    /// Leaves the previous stage alone: a caller who wants a restart disposes it first, one who
    /// wants two games doesn't.
    /// </summary>
    private Stage Start()
    {
        var started = new Stage(dataFolder: folder);
        Stage.Get<GuiSystem>().Records = true;
        started.Load("Menu");
        started.Tick(5);
        return started;
    }

    private static void OpenSlots(bool newGame)
    {
        sc_main_menu.instance.SetNewGame(newGame);
        sc_main_menu.instance.OpenWindow(sc_main_menu.EnumMenuWindow.save_slot);
        Stage.Current.Tick(2);
    }

    /// <summary>
    /// Chooses the occupied slot 0 for a game in another world and stops at the hero's dialogue,
    /// before anything is confirmed.
    /// </summary>
    private void BeginAnew()
    {
        stage.Load("Menu");
        stage.Tick(5);
        sc_info_simple.instance.current_mod = EnumMod.Vorlund_14th;
        OpenSlots(newGame: true);
        Slots.SelectSlot(0);
        Slots.Play();
        Arrive(nameof(EnumScene.GlobalMap));
        Assert.Equal((EnumGWN.player_menu, EnumMod.Vorlund_14th), (Open, Info.mod));
    }

    /// <summary>
    /// Selects no slot itself, so it also proves that the menu proposes the right one. An open
    /// window on the map would mean a new game instead of a continued one.
    /// </summary>
    private (string Hero, EnumMod World, int Money) Continue()
    {
        OpenSlots(newGame: false);
        Slots.Play();
        Arrive(nameof(EnumScene.GlobalMap));
        Assert.Equal(EnumGWN.none, Open);
        return (Info.player_name, Info.mod, Info.money);
    }

    private void Arrive(string scene)
    {
        Assert.True(stage.TickUntil(() => SceneLoader.ActiveName == scene, 30));
        stage.Tick(3);
    }
}
