/*
 * Plays whole visits to towns, castles, ports and villages on a LiveCampaign, pressing keys and
 * ticking the stage instead of calling the game's logic where a player would act. A visit usually
 * starts with Strolls or Encounters, then Arrive waits for the scene and the player, and Leave or
 * AwaitMap brings the campaign back to the map. TalkTo, AnswerUntil and WalkInto are built from
 * Tap, held keys and Await, and they assert on the way, so a failure shows at the step that broke.
 * Outcomes are read from the scene's people, from Info and from the squad on the map.
 */
using Oathfield.Art.Heraldry;
using Oathfield.Scenes;
using Oathfield.Tools;

namespace Oathfield.Tests;

/// <summary>Visits to the campaign's places, from the map and back to it.</summary>
public sealed class TownTests : IDisposable
{
    /// <summary>
    /// Index of the tavern's slot in Town.interior.
    /// </summary>
    private const int Tavern = 5;

    private readonly LiveCampaign campaign = new();

    /// <summary>
    /// Looked up on each use and not kept, since a test may leave the town and enter it again with
    /// another instance.
    /// </summary>
    private static sc_town Town => sc_town.instance;

    private static sc_info Info => sc_info.instance;

    /// <summary>
    /// Needs a loaded scene with a player in it, which Arrive waits for.
    /// </summary>
    private static sc_man Player => sc_game.instance.script_man!;

    private Stage Stage => campaign.Stage;

    public void Dispose() => campaign.Dispose();

    [Theory]
    [InlineData("key")]
    [InlineData("gate")]
    [InlineData("pause, map")]
    [InlineData("pause, main menu")]
    [InlineData("crash")]
    public void WhoIsHiredInTheTavernAndTheStreetIsInTheSquadAndPaidForHoweverTheVisitEnds(string way)
    {
        // Only a hero who is staying in a building can be met, and the building's number then
        // picks the place to enter.
        var hero = Info.current_mod.hero.First(each => Info.GetWhereabouts(each).building > 0);
        int purse = Info.money;
        Strolls.Enter(LiveCampaign.Game.unit[Info.GetWhereabouts(hero).building], tavern: true);
        Arrive();
        Assert.True(Town.interior_activate);

        var guest = sc_game.instance.man.Single(person => person.clan == hero.clan && person.type == hero.type);
        TalkTo(guest);
        AnswerUntil(() => Info.CheckHero(hero.clan, hero.type));

        Strolls.StandBefore(Town.interior[Tavern].interior!.door_trigger.Entity, 2);
        Tap(BattleKeys.Use);
        Assert.False(Town.interior_activate);
        Stage.Tick(120);
        var guard = Town.town_man.First(person => person.script_bot_town is { dialog_type: EnumDialog.Soldier, go_to_target: false });
        // Sets the guard's dialogue state by hand so that the talk does not depend on what he
        // happened to be given.
        guard.script_bot_town!.dialog = [0, 0, 0, 0, 0, 0, 5];
        // Copied now because the guard is gone with the town by the time the squad is checked.
        var (clan, type) = (guard.clan, guard.type);
        TalkTo(guard);
        AnswerUntil(() => guard.script_bot_town.dialog[(int)EnumBotTownDialog.State] == 1);
        int left = Info.money;
        // Both hirings are paid for by now, so the purse must be smaller but not below zero.
        Assert.InRange(left, 0, purse - 1);
        sc_game.instance.AddFame(3);
        int fame = Info.fame;

        Leave(way);
        // A crash loads the map without a proper departure and loses the 3 fame won in the street.
        // The hired people and the money spent are kept in either case.
        Assert.Equal(way == "crash" ? fame - 3 : fame, Info.fame);
        var squad = LiveCampaign.Player.global_unit.unit;
        Assert.Contains(squad, entry => entry.clan == hero.clan && entry.type == hero.type);
        Assert.Contains(squad, entry => entry.clan == clan && entry.type == type);
        Assert.Equal(EnumUnitStatus.Squad, Info.GetWhereabouts(hero).status);
        Assert.Equal(left, Info.money);
    }

    [Fact]
    public void TheStreetsHaveSoManySoldiersForHireHoweverOftenTheyAreWalkedUntilThePlaceDrawsNewOnes()
    {
        int place = Encounters.ForeignPlace(Encounters.Town).index;
        const int Most = 8;
        Info.player_unit.skills.skill[(int)EnumSkill.Leadership].score = 100;
        // Five walks through the same streets give 8 soldiers in total, not 8 per walk.
        Assert.Equal(Most, Enumerable.Range(0, 5).Sum(_ => HireGuards()));
        // Lets the place's timer run out within the next ticks, after which new soldiers can be
        // hired.
        LiveCampaign.Game.unit[place].script_build!.timer_300 = 0.01f;
        Stage.Tick(3);
        Assert.InRange(HireGuards(), 2, Most);

        int HireGuards()
        {
            Strolls.Enter(LiveCampaign.Game.unit[place], tavern: false);
            Arrive();
            Stage.Tick(120);
            int before = Info.GetSaveMaxSolders();
            // FindAll returns a list of its own, so the loop does not depend on town_man staying
            // unchanged while time passes.
            foreach (var guard in Town.town_man.FindAll(person =>
                person.script_bot_town is { dialog_type: EnumDialog.Soldier, go_to_target: false }))
            {
                guard.script_bot_town!.dialog = new int[7];
                TalkTo(guard);
                // Gives three first replies and closes the talk whether or not the guard joins.
                // AnswerUntil would fail on a guard who is not for hire, and here that is a normal
                // result.
                Array.ForEach([Key.D1, Key.D1, Key.D1, Key.Escape], Tap);
                Stage.Tick(70);
            }

            // Counted from the campaign's own figure before and after, so a refusal adds nothing.
            int hired = Info.GetSaveMaxSolders() - before;
            Leave("key");
            return hired;
        }
    }

    [Fact]
    public void OptionsSavedInATownMarkNobodyThere()
    {
        Strolls.Visit("Village");
        Arrive();
        Await(() => Town.town_man.Count > 3, seconds: 5);
        Prefs.SetInt(PrefKey.FriendMarks, 1);
        sc_game.instance.ActivateTeamPoints();
        // The marks are switched on in the options, and still no one in the street may show one.
        Assert.DoesNotContain(Town.town_man, person => person.script_squad_gui.team_point!.Entity.Active);
    }

    [Theory]
    [InlineData("Town")]
    [InlineData("Castle")]
    [InlineData("Port")]
    [InlineData("Village")]
    public void PeopleKeepWalkingAndEveryDoorLeadsInAndOut(string level)
    {
        Strolls.Visit(level);
        Arrive();
        Assert.Empty(ThingsInTheStreets());
        Stage.Tick(40 * Time.TicksPerSecond);
        Assert.InRange(Town.town_man.Count, Town.man_max - 2, Town.man_max);
        // Remembers where each walker is heading now, to find those who have got no further later
        // on.
        var goals = Town.town_man.Select(person => person.script_bot_town!).Where(mind => mind.go_to_target)
            .Select(mind => (Mind: mind, Goal: mind.target_position)).ToList();
        Assert.NotEmpty(goals);
        Stage.Tick(25 * Time.TicksPerSecond);
        // A walker counts as stuck if he is still alive, has kept the same target for 25 seconds
        // and is not held by a talk. The positions are listed so that a failure shows where to
        // look.
        Assert.Empty(goals.Where(each => each.Mind.Alive() && each.Mind.target_position == each.Goal && !each.Mind.talk_man.Alive())
            .Select(each => each.Mind.Entity.Position));

        foreach (var (number, slot) in Town.interior.Index())
        {
            Assert.Equal(slot.type != EnumInteriorType.business, slot.door.Entity.Active);
            // Business doors are shut away here because the place has no business, but their rooms
            // and ways out are to be tested too.
            slot.door.Entity.Active = true;
            WalkInto(slot.door, indoors: true);
            Assert.Equal(number, Town.current_interior_point);
            WalkInto(slot.interior!.door_trigger, indoors: false);
            // The player must come out at the door he went in by, at most 1 away from its point.
            Assert.InRange(Vector3.Distance(Player.Entity.Position, slot.door.point.Position), 0, 1);
        }

        Assert.All(sc_game.instance.man, person => Assert.False(person.death));
    }

    /// <summary>Passers-by push each other aside, and then a trough or a stall may stand in the way.</summary>
    [Fact]
    public void AWalkerPushedBehindAFlowerTroughFindsHisWayAroundIt()
    {
        Strolls.Visit("Town");
        Arrive();
        Await(() => Town.town_man.Exists(person => person.script_bot_town!.go_to_target), seconds: 10);
        var walker = Town.town_man.Find(person => person.script_bot_town!.go_to_target)!;
        var mind = walker.script_bot_town!;
        var trough = Town.town_objects[0].Children.ToArray()
            .First(piece => piece.Name == "planter" && piece.Position is { X: > 30, Z: < 50 });
        // Tries both directions. With side = 1 the walker starts 1.6 before the trough on X and
        // his goal is the node nearest to 7 beyond it; with -1 it is the mirror image.
        foreach (float side in (float[])[-1, 1])
        {
            walker.SetPosition(trough.Position + new Vector3(-1.6f * side, 0, 0), true);
            var goal = Town.script_path!.path.Where(node => node.near_point.Count > 0)
                .MinBy(node => Vector3.Distance(node._position, trough.Position + new Vector3(7 * side, 0, 0)))!;
            mind.SetPoint(goal);
            // Moves the target level with the trough on Z, so that the straight way leads right
            // through it.
            mind.target_position = goal._position with { Z = trough.Position.Z };
            // Once he arrives he picks another node, so a changed point is the sign that he got
            // there.
            Await(() => mind.point != goal, seconds: 25);
        }
    }

    [Fact]
    public void AWalkerWhoWasHeldUpOnHisFirstWayDoesNotCircleRoundItsEnd()
    {
        Strolls.Visit("Town");
        Arrive();
        Await(() => Town.town_man.Exists(person => person.script_bot_town!.go_to_target), seconds: 10);
        var walker = Town.town_man.Find(person => person.script_bot_town!.go_to_target)!;
        var mind = walker.script_bot_town!;
        var goal = mind.point!;
        // Without an old point the walker is as he would be on his first way, and SetPoint then
        // sends him to the same node again.
        mind.point_old = null;
        mind.SetPoint(goal);
        for (int tick = 0; tick < 3 * Time.TicksPerSecond; tick++)
        {
            // Puts him back 2 short of his target on every tick for 3 seconds, so he walks without
            // getting nearer. Let go, he must reach the node and move on to another.
            walker.SetPosition(mind.target_position + new Vector3(0, 0, 2), true);
            Stage.Tick();
        }

        Await(() => mind.point != goal, seconds: 25);
    }

    [Fact]
    public void WalkersTakeToTheWaysThatAnAuthorDrawsAmongThem()
    {
        Strolls.Visit("Town");
        Arrive();
        Stage.Tick(20 * Time.TicksPerSecond);
        // One line carries three commands, and each path-node takes its own two numbers.
        Assert.True(Commands.Run("path-node 0 20 path-node 0 40 path-node 6 50".Split(' ')));
        Entity.FindComponent<PathCreator>()!.RecPathes();
        Stage.Tick(60 * Time.TicksPerSecond);
        var walkers = Town.town_man.Select(person => person.script_bot_town!).Where(mind => mind.go_to_target).ToList();

        // One or two may still be on a long way to where they were going.
        Assert.InRange(walkers.Count(mind => Town.script_path.path.Contains(mind.point!)), walkers.Count - 3, 40);
    }

    [Fact]
    public void SouthernersWearTheirOwnDressAndKeepTheirHeads()
    {
        Strolls.Visit("Town", $"{(int)drel_landscape.EnumTerrainLandscape.DesertLandscape}");
        Arrive();
        Stage.Tick(20 * Time.TicksPerSecond);
        var locals = Town.town_man.Where(person => person.script_bot_town!.dialog_type == EnumDialog.Local).ToList();
        // Makes sure that both kinds of dress are really looked at below, as the check of each
        // person would also pass without anyone in an abaya.
        Assert.Contains(locals, person => person.unit.man != 0);
        Assert.All(locals, person =>
        {
            Assert.Matches(person.unit.man != 0 ? "^body/abaya/" : "^body/(robe|kaftan)/", Info.objects[person.current_body].name);
            Assert.True(person.c_head.Alive() && person.c_helmet.Alive());
        });
    }

    [Fact]
    public void ABusinessShowsOnlyWhatItHas()
    {
        var place = Encounters.ForeignPlace(Encounters.Town);
        place.script_build!.create_buisness[1] = new()
        {
            type = 2, objects = [116, 0, 120], product = [42, 46], food = [34], animals_count = 5, workers_count = 2, trader = true,
        };
        Encounters.Meet(place);
        LiveCampaign.Windows.WalkIntoTown(1);
        Arrive();
        Assert.True(Town.interior_activate);
        // Only place 1 was given a business, so of the first three doors only the middle one is
        // there.
        Assert.Equal([false, true, false], Town.interior[..3].Select(slot => slot.door.Entity.Active));
        // The second visit must show the same counts as the first; fittings, animals or people
        // left over from before would raise them.
        for (int visit = 0; visit < 2; visit++)
        {
            Town.ActivateInterior(1, 0, true);
            Stage.Tick(2);
            var room = Town.interior[1].interior!;
            var set = Assert.Single(room.buisnese, kind => kind.current.Active);
            Assert.Equal("Pigsty", set.name);
            // The 0 in the middle of objects leaves the second fitting hidden.
            Assert.Equal([true, false, true], set.current_object.Select(fitting => fitting.transform_object!.Active));
            Assert.Equal([2, 0, 0], set.current_object.Select(fitting => fitting.script_object!.pints.Sum(slot => slot.Children.Length)));
            Assert.Equal(5, set.animals.Count(animal => animal!.Active));
            // Two workers and the trader make three people.
            Assert.Equal(3, room.Entity.GetAllInChildren<sc_bot_town>().Count());
            Town.ActivateInterior(1, 0, false);
        }
    }

    [Fact]
    public void GoingIndoorsWhileTheStreetFillsLosesNobody()
    {
        Strolls.Visit("Town");
        // Does not use Arrive, since the point is to go indoors as soon as the first person is in
        // the street and others are still to come.
        Await(() => Town.Alive() && Town.man_current > 0, seconds: 30);
        Town.distance_max = 1;
        Town.ActivateInterior(Tavern, 0, true);
        Stage.Tick(120);
        // The count kept by the town must agree with its list even though people were being added
        // as the player went in.
        Assert.Equal(Town.town_man.Count, Town.man_current);
        Assert.All(Town.town_man, person => Assert.False(person.Entity.Active));

        // With the street's people hidden, those active now are the ones indoors, the player among
        // them.
        int guests = sc_game.instance.man.Count(person => person.Entity.ActiveInScene);
        Town.ActivateInterior(Tavern, 0, false);
        Await(() => Town.man_current == 0, seconds: 10);
        Assert.Empty(Town.town_man);
        // Once the street has emptied, exactly the people counted indoors must be left: no guest
        // removed with the passers-by and no passer-by left behind.
        Assert.Equal(guests, sc_game.instance.man.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoIsStruckFightsThePlayerAloneAndTalksNoMore(bool indoors)
    {
        Strolls.Enter(Encounters.ForeignPlace(Encounters.Town), tavern: indoors);
        Arrive();
        Stage.Tick(90);
        var victim = sc_game.instance.man.First(person => indoors
            ? person.script_bot_town is { type: EnumManTownType.musician }
            : person.script_bot_town is { dialog_type: EnumDialog.Soldier, go_to_target: false });
        // Strikes at most 5 times and stops at the first blow that gives the victim a fighting
        // mind. He is approached anew each time, as he may have moved.
        for (int blow = 0; blow < 5 && !victim.script_bot.Alive(); blow++)
        {
            Strolls.StandBefore(victim.Entity, 0.8f);
            Tap(BattleKeys.Attack);
            Stage.Tick(70);
        }

        Assert.True(victim.script_bot.Alive());
        Assert.Equal(0, victim.current_take_object);
        Assert.False(sc_game.instance.script_input!.but_talk.Enabled());

        // His arrows spare a neighbour who comes between the two.
        var neighbour = sc_game.instance.man.First(person => person.Entity.ActiveInScene && person != victim && person != Player);
        // Stands the neighbour 2 in front of the victim, in the line of the shot that follows.
        neighbour.SetPosition(victim.Entity.Position + victim.Entity.Forward * 2, true);
        Stage.Tick();
        sc_game.instance.AttackArcher(victim, victim.Entity.Position + Vector3.Up, victim.Entity.Euler, 100, 0, 0);

        // He follows a player who backs off, past whoever is nearer, and whom he fells is back on the map.
        Strolls.StandBefore(victim.Entity, indoors ? 5 : 22);
        Player.health = 1;
        // Ends as soon as the player falls, or early if the victim turns on anyone else. The next
        // assertion tells the two apart, so a wrong enemy fails at once and not after 180 seconds.
        Await(() => Player.death || victim.script_bot.enemy is var foe && foe.Alive() && foe != Player, seconds: 180);
        Assert.True(Player.death);
        // Only the victim may count as attacked, which also shows that the arrow did not draw the
        // neighbour into the fight.
        Assert.Single(sc_game.instance.man, person => person.script_bot_town is { attacked: true });
        // Nobody leaves by hand here: the player's death alone has to lead back to the map.
        AwaitMap();
    }

    [Fact]
    public void AGuestWearsHisOwnColoursAndTurnsToWhoeverHeTalksTo()
    {
        int red = Enumerable.Range(1, 40).First(number => Arms.Of(number).First == Tincture.Red);
        // Set before the visit, because the guest is dressed when the town is entered.
        LiveCampaign.Player.global_unit.flag = red;
        Strolls.Visit("Town");
        Arrive();
        Stage.Tick(120);
        Assert.Equal(Liveries.OfArms(red).Color, Player.Livery.Color);

        var person = Town.town_man.First(person => person.script_bot_town is { dialog_type: EnumDialog.Soldier, go_to_target: false });
        TalkTo(person);
        // Turns the player's back on the person he talks to, so that he has to turn round by
        // himself.
        Player.Entity.Euler += new Vector3(0, 180, 0);
        Player.TakeOverPose();
        Stage.Tick(90);
        float wanted = (person.Entity.Position - Player.Entity.Position).Heading;
        // DeltaAngle goes the short way round, so headings of 350 and 10 are 20 apart and not 340.
        Assert.InRange(MathF.Abs(Maths.DeltaAngle(Player.Entity.Euler.Y, wanted)), 0, 20);
    }

    [Fact]
    public void TownsfolkHearWhomTheGuestServesAndTellInWhichStateACompanionIs()
    {
        LiveCampaign.Player.NewClan((int)EnumClanName.France);
        int woman = Info.current_mod.hero.FindIndex(hero => Info.GetClanUnit(hero).man == 1);
        Strolls.Visit("Town");
        Arrive();
        Stage.Tick(120);
        // Plants what is known about her before the talk starts: the building gives KIEV in the
        // answer and the clan gives GERMANY.
        sc_fight_info.instance.build_info.heroes_info[woman] = new() { know = true, build = 1, clan = (int)EnumClanName.Germany };
        var person = Town.town_man.First(person => person.script_bot_town is { dialog_type: EnumDialog.Soldier, go_to_target: false });
        TalkTo(person);
        var talk = sc_dialog.instance;
        string state = talk.Insert(talk.CreateInsert(EnumAnswerInsert.PlayerState, EnumInsertUnit.Player, "*"));
        Assert.Equal("FRANCE", LiveCampaign.Plain(state));
        Assert.StartsWith("I last saw her in KIEV, in the state GERMANY.", LiveCampaign.Plain(talk.GetHeroPosition(woman)));
    }

    [Fact]
    public void ABystanderBeforeTheLensIsUnseenForAsLongAsTheTalkLasts()
    {
        Strolls.Visit("Town", "tavern");
        Arrive();
        var people = sc_game.instance.man;
        var maid = people.Single(person => person.script_bot_town is { type: EnumManTownType.waiter });
        TalkTo(people.Single(person => person.script_bot_town is { type: EnumManTownType.musician }));
        Stage.Tick(60);
        // Counts the parts enabled before she is hidden, as the same number has to come back and
        // not simply all of them.
        int whole = Shown();
        // Puts her where the camera is but keeps her own height, so she stays on the floor.
        maid.SetPosition(sc_game.instance.script_camera!.camera_main_transform.Position.WithY(maid.Entity.Position.Y), false);
        Stage.Tick(2);
        Assert.Equal(0, Shown());
        Tap(Key.Escape);
        Assert.Equal(whole, Shown());
        // Guards the comparison above, which would also hold if she had never been visible.
        Assert.NotEqual(0, whole);

        int Shown() => maid.Entity.GetAllInChildren<Renderer>().Count(part => part.Enabled);
    }

    [Fact]
    public void TheArenasPrizeReachesTheMap()
    {
        var (purse, fame) = (Info.money, Info.fame);
        Encounters.Meet(LiveCampaign.Game.buildings.First(place => place.script_build!.arena > 0));
        LiveCampaign.Windows.Opened<Drel.wn_global_build>()!.WF_Arena();
        Await(() => sc_game.instance.Alive() && sc_game.instance.script_arena is { activate_gui: true }, seconds: 30);
        var arena = sc_game.instance.script_arena!;
        // Setting down_pressed stands for a click, and the ticks after it let the arena notice.
        arena.but_bet_2500.down_pressed = true;
        Stage.Tick(2);
        arena.but_fight.down_pressed = true;
        for (int round = 0; round < 4; round++)
        {
            Await(() => arena.start_fight, seconds: 15);
            // The team is copied into an array first, so that deaths cannot disturb the list being
            // gone through.
            Array.ForEach([.. sc_game.instance.team[1].man], foe => foe.Death());
            Await(() => !arena.start_fight, seconds: 5);
        }

        // He need not wait for the cheering to end.
        Await(() => Info.money > purse, seconds: 6);
        Tap(BattleKeys.Leave);
        Assert.False(arena.Alive());
        AwaitMap();
        // Bet and prize together leave the purse 7000 fuller, and this is read on the map, after
        // the arena is gone.
        Assert.Equal(purse - 500 + 5000 + 2500, Info.money);
        Assert.Equal(fame + 3 * 5 + 20, Info.fame);
    }

    [Theory]
    [InlineData("pause, map")]
    [InlineData("pause, main menu")]
    public void WhoWalksOutOfTheArenaHasLostHisBet(string way)
    {
        int purse = Info.money;
        Encounters.Meet(LiveCampaign.Game.buildings.First(place => place.script_build!.arena > 0));
        LiveCampaign.Windows.Opened<Drel.wn_global_build>()!.WF_Arena();
        Await(() => sc_game.instance.Alive() && sc_game.instance.script_arena is { activate_gui: true }, seconds: 30);
        sc_game.instance.script_arena!.but_bet_500.down_pressed = true;
        Leave(way);
        // The fight is never started, yet the stake of 500 is gone once the bet is placed and the
        // player leaves.
        Assert.Equal(purse - 500, Info.money);
    }

    [Fact]
    public void APlaceHasItsOwnTavernWhicheverWayItIsEntered()
    {
        foreach (var kind in Enum.GetValues<TavernKind>())
        {
            // Picks a place by the tavern number stored in its build, so the room met inside can
            // be compared with it.
            var place = LiveCampaign.Game.buildings.First(place => place.script_build!.build.interior[1] == (int)kind);
            Strolls.Enter(place, tavern: false);
            Arrive();
            WalkInto(Town.interior[Tavern].door, indoors: true);
            Assert.Equal((int)kind, Town.interior_index[(int)EnumInteriorType.tavern]);

            // The innkeeper can be reached across his counter, also by a guest half a step beside him.
            var host = sc_game.instance.man.Single(person => person.script_bot_town is { type: EnumManTownType.barman });
            Town.MovePlayer(Player, Room.Spot(host.Entity, new Vector3(-0.6f, 0, 1.8f), 180));
            Stage.Input.Press(Key.W);
            // The key is held until the innkeeper himself is the one to talk to; someone else in
            // reach would not do.
            Await(() => ReferenceEquals(sc_interior_control.instance.talk_man, host.script_bot_town), seconds: 4);
            Stage.Input.Release(Key.W);
            Leave("key");
        }
    }

    [Fact]
    public void WithoutACampaignTheTavernHasABooksellerAndATraveller()
    {
        // Destroyed at once and before the scene is loaded, so the town starts without any
        // campaign to draw on.
        sc_fight_info.instance.Entity.DestroyNow();
        sc_info_simple.instance.SetGameMod(EnumGameMod.LevelInterior);
        Stage.Load(nameof(EnumScene.Town));
        Arrive();
        Town.ActivateInterior(Tavern, 0, true);
        var roles = Town.interior[Tavern].interior!.Entity.GetAllInChildren<sc_bot_town>().Select(person => person.dialog_type).ToList();
        Assert.Contains(EnumDialog.Bookseller, roles);
        Assert.Contains(EnumDialog.Traveller, roles);
    }

    /// <summary>
    /// Ticks the stage until the condition holds and fails the test if the time runs out first.
    /// </summary>
    private void Await(Func<bool> condition, float seconds) => Assert.True(Stage.TickUntil(condition, seconds));

    private void Arrive()
    {
        // The scene can exist before its player does, so both are awaited, and a few more ticks
        // let things settle.
        Await(() => Town.Alive() && sc_game.instance.script_man.Alive(), seconds: 30);
        Stage.Tick(5);
    }

    private void AwaitMap() =>
        Await(() => sc_global_game.instance.Alive() && sc_global_game.instance.script_unit.Alive(), seconds: 30);

    /// <summary>
    /// Ends a visit in the given way and returns only when the map is running again. A way without
    /// a case of its own, such as crash, loads the map directly.
    /// </summary>
    private void Leave(string way)
    {
        switch (way)
        {
            case "key":
                Tap(BattleKeys.Leave);
                break;
            case "gate":
                Strolls.StandBefore(Town.Entity.Children.ToArray().First(child => child.Name == "Way"), 0.5f);
                Tap(BattleKeys.Use);
                break;
            case "pause, map":
                Choose(win_menu.Retreat);
                break;
            case "pause, main menu":
                Choose(win_menu.MainMenu);
                // The main menu is not the map, so the town must first be gone and then the map is
                // loaded as in the default case.
                Await(() => !sc_game.instance.Alive(), seconds: 5);
                goto default;
            default:
                Stage.Load(nameof(EnumScene.GlobalMap));
                break;
        }

        AwaitMap();

        void Choose(int entry)
        {
            Tap(Key.Escape);
            windows.instance.Entity.Root.GetInChildren<win_menu>()!.button[entry]!.down_pressed = true;
            Stage.Tick(2);
        }
    }

    /// <summary>
    /// The key is up for 3 ticks, down for 2 and up for 3 again, so taps in a row are seen as
    /// separate presses.
    /// </summary>
    private void Tap(Key key)
    {
        Stage.Tick(3);
        Stage.Input.Press(key);
        Stage.Tick(2);
        Stage.Input.Release(key);
        Stage.Tick(3);
    }

    private void WalkInto(sc_door_trigger door, bool indoors)
    {
        Strolls.StandBefore(door.Entity, 2);
        Stage.Input.Press(Key.W);
        // The result is not checked here, so that the key is released even if the door did not
        // work; the assertion at the end reports it.
        Stage.TickUntil(() => Town.interior_activate == indoors, seconds: 4);
        Stage.Input.Release(Key.W);
        Stage.Tick(70);
        Assert.True(Town.interior_activate == indoors, $"The door at {door.Entity.Position}");
    }

    private void TalkTo(sc_man person)
    {
        // From behind, as a guest has his table before him.
        Strolls.StandBefore(person.Entity, -0.8f);
        // The use key only opens a talk with whoever is in reach, so this waits until that is the
        // wanted person.
        Await(() => ReferenceEquals(sc_interior_control.instance.talk_man, person.script_bot_town), seconds: 2);
        Tap(BattleKeys.Use);
        Assert.Equal(EnumWindow.dialog, windows.instance.current_window);
    }

    /// <summary>The first reply is always the one that leads towards hiring.</summary>
    private void AnswerUntil(Func<bool> hired)
    {
        // The condition is checked before each reply, so no key is pressed after the hiring, and 8
        // replies without success fail the test.
        for (int reply = 0; reply < 8 && !hired(); reply++)
        {
            Tap(Key.D1);
        }

        Assert.True(hired());
        Tap(Key.Escape);
    }

    /// <summary>People stray up to a node's radius from the line between two nodes, and walk round nothing.</summary>
    private static IEnumerable<string> ThingsInTheStreets()
    {
        var nodes = Town.script_path.path;
        // near_point holds indices into the path, so each pair is a node and one neighbour. A link
        // stored at both ends is tested in both directions.
        foreach (var (from, to) in nodes.SelectMany(node => node.near_point.Select(next => (node._position, nodes[next]._position))))
        {
            var aside = Vector3.Cross((to - from).Normalized, Vector3.Up);
            // Tests 15 parallel lines from -1.75 to 1.75 in steps of 0.25. A link that rises or
            // falls by 1 or more fails the condition at once and is skipped.
            for (float off = -1.75f; off < 1.8f && MathF.Abs(to.Y - from.Y) < 1; off += 0.25f)
            {
                // Lifted 0.45 so that the line runs above the ground but still meets low things.
                var shift = aside * off + Vector3.Up * 0.45f;
                if (Physics.Linecast(from + shift, to + shift, out var hit, LayerMask.Of(Layers.Buildings, Layers.Fences)))
                {
                    yield return $"{hit.Collider.Entity.Parent!.Name} at {hit.Collider.Entity.Position}";
                }
            }
        }
    }
}
