/*
 * Plays whole clashes the way a player would, with clicks and keys on the real windows. Encounters
 * sets the scene on the map; then GoIntoBattle, Win, ReturnToMap and TakeBooty follow in that
 * order, because each expects the window or scene that the one before leaves open. FightItOut
 * takes the place of the first three when the clash is settled without a battle scene. HandOff
 * carries armies, losses and booty between map and battle. Since the map is loaded again after a
 * battle, the tests remember places and armies by index and look them up afresh.
 */
using Oathfield.Tools;

namespace Oathfield.Tests;

/// <summary>From the contact on the map through the battle scene and back.</summary>
public sealed class BattleRoadTests : WarTable
{
    /// <summary>
    /// Looked up at each use, because every battle scene brings its own.
    /// </summary>
    private static sc_fight Fight => sc_fight.instance;

    [Fact]
    public void AWonFieldBattleCostsSoldiersAndBringsBootyPrisonersAndFame()
    {
        Encounters.Reinforce(60);
        var lord = Encounters.ForeignLord();
        // Plain numbers are kept here, to be compared with the state after the map has been loaded
        // again.
        var (enemy, enemies, money, fame) = (lord.index, lord.global_unit.unit_count, Info.money, Info.fame);
        // Picks the first kind of squad in the lord's clan that has no horses, which the check on
        // his mount below relies on.
        lord.global_unit.squad = Array.FindIndex([.. Info.squad_type[lord.GetClan().squad_type_index].squad], kind => !kind.horses);
        Encounters.Attack(lord);
        // All armies on the other side count, not just the lord's, because the money in the booty
        // is paid per head of them all.
        int allEnemies = Windows.unit_1.Sum(army => army.global_unit.unit_count);
        GoIntoBattle(EnumGWN.fight_set, EnumScene.BattleField, "Time Tactical Catapult Fire");
        int soldiers = Fight.unit_start_count_0;

        // He was authored with a horse, but his men have none.
        Assert.False(sc_global_unit.HasHorse(Fight.script_info.GetClanUnit(HandOff.FU_1[0].commander)));

        // Whatever the dice say, there is a prisoner.
        Functions.AddGlobalTypeUnitOnce(HandOff.prisoner, HandOff.FU_1[0].unit[^1], false);
        // The player's side has to take losses too, or the counts of dead and wounded below would
        // prove nothing.
        Fight.Damage0();
        Win();

        // The player himself is back on his feet when the map opens.
        int wounded = Fight.unit_loss.wounded_unit_0.Count(entry => entry is not { clan: 0, type: 0 });
        // These have to be read before the return, while the battle that holds the losses is still
        // open.
        var (killed, reward, captured) = (Fight.unit_loss.unit_0.Count, HandOff.info.fame, HandOff.prisoner.Sum(entry => entry.count));
        ReturnToMap();

        // Whoever closes the game over his booty finds it, and what else the battle brought, as he left it.
        Shown<gwn_booty>(EnumGWN.booty);
        int clan = Info.global_unit[enemy].clan, friend = Game.LowClanFriend(Info.clan[clan])!.index;
        // An arbitrary mark, looked for again after the game has been closed and continued.
        HandOff.info.spirit = 7;

        // Each war waits for the news of the one before, and there is one for every ally of the enemy's.
        HandOff.war.Clear();
        // The war is only queued here. It has to be declared after the game has been continued,
        // which shows that the queue was saved as well.
        Game.AddDeclareWar(clan, friend, 0, "");
        Info.Save();
        CloseAndContinue();
        Assert.Equal((7, true), (HandOff.info.spirit, Info.IsClanWar(clan, friend)));
        Escape();

        // The dead leave the army, while the wounded stay in it and only lower the count of the
        // fit. Of 60 men with 5 killed and 3 wounded, 55 remain and 52 can fight.
        Assert.Equal(soldiers - killed, Player.unit_count);
        Assert.Equal(soldiers - killed - wounded, Player.unit_alive_count);
        Assert.True(killed > 0);
        TakeBooty();
        Assert.Equal((money + 10 * allEnemies, fame + reward), (Info.money, Info.fame));
        // The player takes no more prisoners than he has room for, so the smaller of the two
        // numbers counts.
        Assert.Equal(Math.Min(captured, Info.GetPrisonersCount()), Player.prisoner.Sum(entry => entry.count));
        // Time passes to show that no further window comes up once the booty is settled.
        Stage.Tick(60);
        Assert.Equal(EnumGWN.none, OpenWindow);
        Assert.InRange(Info.global_unit[enemy].unit_count, 1, enemies / 2);
    }

    [Fact]
    public void AStormedCastleBecomesTheKingsOwnAndStaysSoInTheSlot()
    {
        Encounters.Reinforce(60);
        var castle = Encounters.ForeignPlace(Encounters.Castle);
        // The map is loaded twice more before the end, so only the index is of use by then.
        int place = castle.index;
        Encounters.Besiege(castle);
        Click(Shown<gwn_help>(EnumGWN.help).button_ok!);
        var camp = Windows.window_fon[(int)EnumGWindowFon.siege].window!.Get<fgwn_siege>()!;
        Assert.Equal((EnumBuildStatus.Siege, false), (castle.script_build!.status, camp.but_attack.Active));

        // Puts the siege just short of its end, so that the attack button comes up within seconds.
        castle.script_build.siege.process = 99.9f;
        Assert.True(Stage.TickUntil(() => camp.but_attack.Active, 5));
        Stage.Tick(150);
        Assert.Contains("Seconds left for the assault - 28", camp.Entity.GetAllInChildren<UiText>().Select(line => line.Text));
        Stage.Current.Tap(Key.Enter);
        GoIntoBattle(EnumGWN.fight_set_siege, EnumScene.Castle, "Tactical Catapult Fire Rams Siege");
        Assert.True(sc_game.instance.game_setting.ram.ram.Alive());
        Win();
        ReturnToMap();
        TakeBooty();

        // After a fought battle the captured place is announced once the booty has been taken. In
        // an auto fight the order is the other way round.
        Assert.True(Stage.TickUntil(() => OpenWindow == EnumGWN.town_loss, 2));
        var captured = Shown<gwn_town_loss>(EnumGWN.town_loss);
        Click(captured.tumb_recruit[1].rect_box.Center);
        Click(captured.button_back);
        Stage.Tick(30);
        // Loading the map once more shows that owner and recruit choice come from the slot and not
        // just from memory.
        Stage.Load(nameof(EnumScene.GlobalMap));
        Stage.Tick(30);
        Assert.Equal((Player.clan, 1, EnumGWN.none), (Info.global_unit[place].clan, Info.global_unit[place].recruit, OpenWindow));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATournamentIsOverOnceThePlayerHasPaidToFightInIt(bool fights)
    {
        var town = Game.buildings.Find(place => place.script_build!.arena > 0)!;
        // Both are noted now, because the arena is another scene and the town has to be found
        // again by its index.
        var (place, contest) = (town.index, town.script_build!.arena);
        Encounters.Meet(town);
        Windows.OpenWindow(EnumGWN.menu_town2, true)!.WF_Arena();
        Await(EnumScene.ArenaEur);
        var arena = sc_game.instance.script_arena!;
        // Sets the button as pressed or not, and the tick after it lets the arena act on that.
        // Leaving without the press must keep the tournament open.
        arena.but_fight.down_pressed = fights;
        Stage.Tick();
        arena.Quit();
        Await(EnumScene.GlobalMap);
        Stage.Tick(3);
        Assert.Equal(fights ? 0 : contest, Game.unit[place].script_build!.arena);
    }

    [Fact]
    public void ADefenderHoldsTheWallsAndTheSiegeEndsWithTheBesiegers()
    {
        var castle = Encounters.OwnPlace(Encounters.Castle);
        int place = castle.index;
        Encounters.Relieve(castle);
        Stage.Tick(3);
        Stage.Current.Tap(Key.Enter);
        GoIntoBattle(EnumGWN.fight_set_siege, EnumScene.Castle, "Tactical Fire");
        Assert.Equal(0, sc_game.instance.game_setting.gate!.team);

        // No man of the garrison is left standing, and yet the castle is held.
        Fight.FU_all[0].FU.RemoveAll(IsOfGarrison);
        // The garrison has to go from three places: the soldiers still listed for the fight, the
        // men on the field and the living in the handed-over army. FindAll returns a list of its
        // own, so killing the men cannot disturb the loop.
        sc_game.instance.team[0].man.FindAll(man => IsOfGarrison(man.fight_unit!)).ForEach(sc_game.KillOutright);
        HandOff.FU_0.Single(army => army.index == place).unit.ForEach(entry => entry.count_alive = 0);
        Win();
        ReturnToMap();
        TakeBooty();
        Stage.Tick(60);
        // The place is still the player's and its status is normal again, so the siege has ended
        // with the battle.
        Assert.Equal((Player.clan, EnumBuildStatus.Normal), (Info.global_unit[place].clan, Game.unit[place].script_build!.status));

        bool IsOfGarrison(ClassFU soldier) => soldier.global_unit.index == place;
    }

    [Fact]
    public void AnAmbushWaitsForWhoeverAttacksThePlayersVillage()
    {
        Encounters.Reinforce(40);
        Encounters.Relieve(Encounters.OwnPlace(Encounters.Village));
        Click(Shown<gwn_defence_town>(EnumGWN.attack_town).button_defend);
        // Has to be set before the battle is entered, since the check comes as soon as the scene
        // is ready.
        Prefs.SetInt("ambush", 1);
        GoIntoBattle(EnumGWN.fight_set_siege, EnumScene.Village, "Tactical Fire Make");
        Assert.Contains(sc_game.instance.team[0].man, soldier => soldier.target_point is { ambush: true });
    }

    [Fact]
    public void ARetreatAtSeaBringsNothingAndLeavesTheEnemyAfloat()
    {
        var lord = Encounters.ForeignLord();
        var (enemy, enemies, money) = (lord.index, lord.global_unit.unit_count, Info.money);
        Encounters.AttackAtSea(lord);
        GoIntoBattle(EnumGWN.fight_set, EnumScene.BattleSea, "Tactical");
        Fight.BackFight();
        ReturnToMap();
        // After a retreat the purse and the enemy's army are exactly as they were, and there is no
        // booty to collect.
        Assert.Equal((false, money, enemies), (HandOff.booty.active, Info.money, Info.global_unit[enemy].unit_count));
    }

    [Theory]
    [InlineData(400, true)]
    [InlineData(0, false)]
    public void AnAutoFightEndsInBootyOnlyForTheWinner(int reinforcements, bool wins)
    {
        Encounters.Reinforce(reinforcements);
        Encounters.Attack(Encounters.ForeignLord());
        FightItOut();

        // The same help window closes both outcomes. Only its page differs: 4 for a victory and 5
        // for a defeat.
        Assert.Equal((EnumGWN.help1, wins ? 4 : 5, wins), (OpenWindow, Windows.help_index, HandOff.booty.active));
        Escape();
        Assert.Equal(wins, OpenWindow == EnumGWN.booty);
        // A beaten player is left with one man at the most.
        Assert.Equal(wins, Player.unit_count > 1);
        // Saving and continuing must neither lose the winner's booty nor give the loser any.
        Info.Save();
        CloseAndContinue();
        Assert.Equal(wins, HandOff.booty.active);
    }

    [Fact]
    public void AVillageTakenInAnAutoFightIsAnnouncedBeforeItsBooty()
    {
        Encounters.Reinforce(400);
        Encounters.Crown();
        var village = Encounters.ForeignPlace(Encounters.Village);
        Encounters.Attack(village);
        FightItOut();

        // Both windows answer to Enter, and one press must not pass through both.
        Stage.Current.Tap(Key.Enter);
        Click(Shown<gwn_town_loss>(EnumGWN.town_loss).button_back);
        TakeBooty();
        // The village can be asked directly here, because an auto fight does not leave the map
        // scene.
        Assert.Equal((true, EnumGWN.none), (village.IsPlayerClan(), OpenWindow));
    }

    [Theory]
    [InlineData("storm-castle")]
    [InlineData("defence")]
    public void ALookIntoTheAutoFightLeavesTheStormAsItIsAndARoundOfItEndsIt(string clash)
    {
        Encounters.Reinforce(400);
        Encounters.Stage(clash);
        Stage.Tick(3);
        // If the player is the one attacked, he is first asked what to do and has to choose
        // defence before the fight window opens.
        if (OpenWindow == EnumGWN.attack_town)
        {
            Click(Shown<gwn_defence_town>(EnumGWN.attack_town).button_defend);
        }

        var storm = Storms();
        Assert.Single(storm);
        Click("Auto fight");
        Click(Shown<gwn_auto_fight>(EnumGWN.auto_fight).button_back);
        // Going back has to return to the fight window with the very same place still under
        // attack.
        Assert.Equal((EnumGWN.fight, storm[0]), (OpenWindow, Storms().SingleOrDefault()));

        Click("Auto fight");
        // The first button fights a single round, and even that has to end the storm.
        Click(Shown<gwn_auto_fight>(EnumGWN.auto_fight).button_fight[0]);
        Escape();
        Assert.Empty(Storms());

        // A place counts if it has a fight or is marked as attacked, so a trace left behind in
        // either would be found.
        static List<sc_global_unit> Storms() =>
            Game.buildings.FindAll(place => place.fight.Alive() || place.script_build!.status == EnumBuildStatus.Attack);
    }

    /// <summary>
    /// Goes to the menu and back to the map. It does not save, so callers do that first if
    /// something has to survive.
    /// </summary>
    private void CloseAndContinue()
    {
        Stage.Load(nameof(EnumScene.Menu));
        Stage.Tick(3);
        Stage.Load(nameof(EnumScene.GlobalMap));
        Stage.Tick();
    }

    /// <summary>
    /// Presses the last button until the window gives way. The limit of ten keeps a fight that
    /// never ends from hanging the test; the caller's next check then fails.
    /// </summary>
    private void FightItOut()
    {
        Click("Auto fight");
        var window = Shown<gwn_auto_fight>(EnumGWN.auto_fight);
        for (int press = 0; press < 10 && OpenWindow == EnumGWN.auto_fight; press++)
        {
            Click(window.button_fight[^1]);
        }
    }

    /// <summary>
    /// Leads from the fight window through the settings into the battle and returns when the fight
    /// is ready. The options are the first words of the visible switches in order, so an extra or
    /// missing switch fails the test.
    /// </summary>
    private void GoIntoBattle(EnumGWN settings, EnumScene scene, string options)
    {
        var clash = Shown<Drel.wn_global_fight>(EnumGWN.fight);
        Assert.Equal(clash.select_global_unit!.GetNameSoldiers2(), MarkedArmy());
        var own = clash.list_units_0.elements[0].GetButton(0).Rect.ScreenRect.Center;
        // Clicking the first of the own armies has to move the mark to it from the army that was
        // marked on opening.
        Stage.Input.Click(own.X, own.Y);
        Stage.Tick(3);
        Assert.Equal((clash.units_0[0], clash.units_0[0].GetNameSoldiers2()), (clash.select_global_unit, MarkedArmy()));
        Click("Fight");
        var window = Shown<Drel.wn_fight_settings>(settings);
        var shown = window.Entity.GetAllInChildren<UiToggle>().Where(toggle => toggle.Entity.ActiveInScene);
        Assert.Equal(options, string.Join(' ', shown.Select(toggle => toggle.Entity.GetInChildren<UiText>()!.Text.Split(' ')[0])));
        window.slider_fight_scale.Value = 40;
        Click("Fight");
        Await(scene);
        // The fight counts as begun only when it is ready and its list of soldiers has run empty.
        // Checks on the men in the field would come too early before that.
        Assert.True(Stage.TickUntil(() => Fight.fight_ready && Fight.FU.Count == 0, 20));
        Assert.Equal(40, Fight.fight_scale);
        Assert.Contains(sc_game.instance.team[0].man, soldier => soldier.player);

        // Searches the rows of both sides and throws unless exactly one of them is marked.
        string MarkedArmy() => clash.list_units_0.elements.Concat(clash.list_units_1.elements)
            .Single(row => row.image_select!.Enabled).GetText(0).Text;
    }

    /// <summary>
    /// Strikes the enemy until the battle is decided, with time between the blows for it to take
    /// effect. It ends by opening the window that ReturnToMap leaves through.
    /// </summary>
    private void Win()
    {
        for (int blow = 0; blow < 100 && !Fight.restart; blow++)
        {
            Fight.Damage1();
            Stage.Tick(20);
        }

        Assert.True(Fight.winner);
        Fight.OpenEndFightWin();
    }

    private void ReturnToMap()
    {
        Stage.Tick(3);
        Click(windows.instance.Entity.GetInChildren<win_fight_loss>()!.button_exit);
        Await(EnumScene.GlobalMap);
        Stage.Tick(5);
    }

    /// <summary>
    /// The first way back leads from the objects to the prisoners, and the second closes the booty.
    /// A skill window may follow and is closed as well, so that the map is free afterwards.
    /// </summary>
    private void TakeBooty()
    {
        var booty = Shown<gwn_booty>(EnumGWN.booty);
        Assert.DoesNotContain(HandOff.booty.objects, item => item.index == 0);
        Click(booty.but_take_all);
        Click(booty.but_back);
        Click(booty.but_take_prisoner_all);
        Click(booty.but_back);
        if (OpenWindow == EnumGWN.menu_skills)
        {
            Escape();
        }
    }

    /// <summary>
    /// Fails if the scene has not become the active one within 30 seconds.
    /// </summary>
    private void Await(EnumScene scene) => Assert.True(Stage.TickUntil(() => SceneLoader.ActiveName == scene.ToString(), 30));
}
