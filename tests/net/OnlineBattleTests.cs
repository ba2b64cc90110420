/*
 * Plays whole battles with one to five game clients in one room and checks what one client sees of
 * what another did. The stage that joins first creates the room and so is its master; the later
 * ones are guests. Game, Copy, Prefs and Network answer for the current stage, which Enter, Until
 * and Join change, so the order of these calls decides whose game a line touches. Objects kept in
 * locals still belong to the stage they were taken from, and a shared view number finds their
 * counterparts elsewhere. BeginMatch and the GatedField scene serve the tests that need a chosen
 * land or a gate.
 */
namespace Oathfield.Tests;

public sealed class OnlineBattleTests : OnlineBattle
{
    private const string Gated = "test-gated-field";

    /// <summary>
    /// Searched for on each use, so the same expression reads the master's ground after waiting on
    /// the host and the guest's after waiting on the guest.
    /// </summary>
    private static sc_ls_castle Ground => Entity.FindComponent<sc_ls_castle>()!;

    [Fact]
    public void AGuestFollowsTheMastersBattleAndTakesItOverWhenHeLeaves()
    {
        (var host, var guest) = (Join("Ann", bots: 4), Join("Bo"));
        // Four bots and two people make six named records, but only four men, for neither player
        // has taken a soldier yet.
        Until(guest, () => Game.man.Count == 4 && Game.all_player_info.Count(record => record.profile_name != "") == 6);
        Until(guest, () => Game.team[1].script_flag.Alive() && Game.round_condition == EnumRoundCondition.play);
        // The clans are those that Room puts into the room's properties, and both sides start from
        // a score of 3.
        Assert.Equal([(10, 3), (11, 3)], Game.team.Select(side => (side.clan, side.score)));

        Enlist(guest, team: 1);
        // Waiting on the host also makes his stage current, so the horse and the end of the round
        // below are the master's doing.
        Until(host, () => Game.team[1].man.Exists(soldier => soldier.is_player && soldier.player_name == "Bo"));
        var horse = AddHorse(Vector3.Zero);
        horse.Death();
        int carcass = horse.net_view!.Id;
        // Team 1 wins, which costs team 0 a point: its score goes from 3 to 2.
        Game.WinnerRound(1, 0);
        // The carcass has to be seen at the guest's first, or its absence after the next round
        // would prove nothing.
        Until(guest, () => Game.team[0].score == 2 && Game.team_winner == 1 && NetView.Find(carcass).Alive());

        // From here the guest is alone and must begin the next round himself, clearing away a
        // carcass that the departed master made.
        Leave(host);
        Until(guest, () => Game.round_condition == EnumRoundCondition.play && Game.man.Count == 4);
        Assert.False(NetView.Find(carcass).Alive());
        Assert.Contains(Game.all_log, line => line.text.Contains("Ann") && line.text.EndsWith("Left"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoJoinsLateMeetsNoGhostsOfTheDead(bool masterLeaves)
    {
        (var host, var guest) = (Join("Ann", bots: 2), Join("Bo"));
        // A man counts only once his animator is there, so the killing below meets finished bodies
        // at the guest's.
        Until(guest, () => Game.man.Count(soldier => soldier.animator.Alive()) == 2);
        host.Enter();
        var fallen = Game.man[0];
        // The number is what the stages share; the guest and the newcomer are asked for it, not
        // for the host's own object.
        int id = fallen.net_view!.Id;
        sc_game.KillOutright(fallen);
        Until(guest, () => NetView.Find(id)!.Get<sc_man>()!.death);

        host.Enter();
        if (masterLeaves)
        {
            // Only the connection goes. The stage stays among Stages, so errors it logs are still
            // collected at the end.
            Network.Disconnect();
        }
        else
        {
            Game.restart = true;
        }

        // The guest must have lost the body before a third player comes, since the newcomer's view
        // is checked against a room already cleared.
        Until(guest, () => !NetView.Find(id).Alive());
        Until(Join("Cy"), () => Game.man.Count > 0);
        Assert.False(NetView.Find(id).Alive());
    }

    /// <summary>
    /// A body that lies on an engine hangs under it in the hierarchy, so breaking the engine takes
    /// the body along. The test checks that the room forgets such a body too, whether its owner is
    /// still present or has left.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoVanishesWithAnEngineIsGoneForWhoeverJoinsLater(bool masterLeaves)
    {
        (var host, var guest) = (Join("Ann", bots: 1), Join("Bo"));
        var soldier = Enlist(guest, team: 1);
        // Two men are the master's bot and Bo's soldier. The host is current afterwards, so the
        // engine is made by the master.
        Until(host, () => Game.man.Count == 2 && Game.man.TrueForAll(man => man.IsArmed));
        var engine = Game.CreateSiege(sc_game.RandomCatapultItem(), new Vector3(30, 0, 30), Vector3.Zero)!;
        (var owner, var fallen) = masterLeaves ? (host, Game.man.Find(man => man.script_bot.Alive())!) : (guest, soldier);
        int id = fallen.net_view!.Id;
        // Both must have reached the guest, because the owner, who may be the guest, looks up his
        // own copy of the engine next.
        Until(guest, () => Copy(engine).Alive() && Copy(fallen) is { IsArmed: true });
        owner.Enter();
        fallen.UnDamaged(false);
        // He is set two units above the engine and given some ticks to come down on it before he
        // is killed.
        fallen.SetPosition(Copy(engine)!.Entity.Position + 2 * Vector3.Up, true);
        Play(30);
        owner.Enter();
        sc_game.KillOutright(fallen);
        // On the stage that made the engine Copy finds the original itself, so the same question
        // can be put to both stages.
        Stages.ForEach(stage => Until(stage, () => NetView.Find(id)!.Entity.Root == Copy(engine)!.Entity));

        host.Enter();
        // The damage is far beyond what the engine can bear, so one blow breaks it.
        engine.Damage(100_000, Vector3.Zero, 0, null);
        Until(host, () => !engine.Alive());
        if (masterLeaves)
        {
            // He cannot say any more that his bot has gone too.
            Leave(host);
            Until(guest, () => Network.IsMaster);
        }

        Play(30);
        Until(Join("Cy"), () => Game.man.Count > 0);
        Assert.False(NetView.Find(id).Alive());
    }

    /// <summary>
    /// With the master in team 0 the sides stand at one to none, so the newcomer is offered team 1,
    /// and the other way round.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void ANewcomerIsOfferedTheSmallerTeam(int mastersTeam, int offered)
    {
        var host = Join("Ann", scene: nameof(EnumScene.Village));
        Until(host, () => Game.start_game);
        Game.SetTeam(mastersTeam);

        var guest = Join("Bo", scene: nameof(EnumScene.Village));
        // The master's record must have arrived before the offer is looked at, for the choice
        // depends on the team he is in.
        Until(guest, () => Game.all_player_info.Exists(record => record.admin));
        Until(guest, () => Game.script_windows!.current_window == EnumWindow.units);
        guest.Tick();
        var choice = Game.script_windows!.window[(int)EnumWindow.units].window!.Get<win_units>()!;
        // The team noted in his record and the one selected in the window must agree, or he would
        // see one side and join another.
        Assert.Equal((offered, offered), (Game.player_info!.team, choice.list_teams.select_index));
    }

    [Fact]
    public void AGuestsVillageStandsInTheMastersLand()
    {
        (var host, var guest) = (Join("Ann", scene: nameof(EnumScene.Village)), Join("Bo", scene: nameof(EnumScene.Village)));
        var woods = new HashSet<bool>();
        // Lands are tried in the order 7, 8, 0, 1 and so on, until one with trees and one without
        // have both been seen.
        for (int land = 7; woods.Count < 2; land = (land + 1) % 9)
        {
            BeginMatch(host, land);
            Until(host, () => Ground.landscape_index == land);
            // Read while the host is current; inside the next wait Ground already means the
            // guest's.
            bool trees = Ground.trees;
            Until(guest, () => Ground.landscape_index == land && Ground.trees == trees);
            woods.Add(trees);
        }
    }

    /// <summary>The castle on the horizon is built as its country builds.</summary>
    [Fact]
    public void AGuestKnowsInWhichLandTheFieldLies()
    {
        const string Field = nameof(EnumScene.BattleField);
        (var host, var guest) = (Join("Ann", scene: Field), Join("Bo", scene: Field));
        // Two different lands in turn, so a guest who kept the first one, or a default, could not
        // pass both waits.
        foreach (int land in (int[])[2, 1])
        {
            BeginMatch(host, land);
            Until(guest, () => Game.level_info.landscape == land && Game.script_terrain!.landscape == land);
        }
    }

    /// <summary>
    /// The guest sends calls that belong to the master or to another player's record, and some that
    /// anyone may make but with false contents. The host must drop the first kind and correct or
    /// ignore the second.
    /// </summary>
    [Fact]
    public void AGuestCanNeitherDecideNorKickNorSpeakAsAnother()
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        Until(guest, () => Game.all_player_info.Exists(record => record.profile_name == "Ann"));
        var hostRecord = Game.all_player_info.Find(record => record.profile_name == "Ann")!.net_view!;
        // Were this obeyed, the host's device would get the flag KBV002, which is read as 0 below.
        hostRecord.Send(nameof(sc_player_info.SVNet), NetTarget.Others, "B02");
        hostRecord.Send(nameof(sc_player_info.SendParamsNet), NetTarget.Others, "Fool", "", true, 0, 0);
        Game.net_view!.Send(nameof(sc_game.WinnerRoundNet), NetTarget.Others, 1);
        Game.net_view.Send(nameof(sc_game.AttackArcherFake), NetTarget.Others, Vector3.Up, Vector3.Zero, 99);
        Game.net_view.Send(nameof(sc_net_work.InfoAddNet), NetTarget.Others, (int)EnumInfoAdd.left, "Cy", "");
        // Anyone may chat, so this line does arrive, but under the name of its real sender. Being
        // sent last, it also tells the host's stage that the forgeries before it have been dealt
        // with.
        Game.net_view.Send(nameof(sc_net_work.InfoAddNet), NetTarget.Others, (int)EnumInfoAdd.text, "Ann", "I yield");

        Until(host, () => Game.chat.Count == 1);
        Assert.Equal(Functions.GetColorText("Bo", Color.Green) + ": I yield", Game.chat[0]);
        Assert.Equal((0, "Ann", 0), (Game.team_winner, Game.player_info!.profile_name, Prefs.GetInt("KBV002")));
        Assert.DoesNotContain(Game.all_log, line => line.text.Contains("Cy"));
    }

    [Fact]
    public void AGuestCanForgeNeitherObjectivesNorTheMastersMark()
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        Until(host, () => Game.all_player_info.Exists(record => record.profile_name == "Bo"));
        Until(guest, () => Game.all_player_info.Exists(record => record.admin));
        // Bo makes a bomb and a flag of his own. The host must end up with no bomb and with two
        // flags, not three.
        NetObjects.CreateOwn(Game.res_object.bomb.LoadAsync()!, Vector3.One, Quaternion.Identity);
        NetObjects.CreateOwn(Game.res_object.flag.LoadAsync()!, Vector3.One, Quaternion.Identity);
        (Game.player_info!.Enabled, Game.player_info.admin, Game.player_info.kills) = (false, true, 7);

        // The harmless number 7 travels with the false admin mark, so its arrival shows that the
        // forged record has been received.
        Until(host, () => Game.all_player_info.Exists(record => record.kills == 7));
        // Single throws if two records carry the mark, so this also proves that Bo's claim was not
        // taken over.
        Assert.Equal("Ann", Game.all_player_info.Single(record => record.admin).profile_name);
        Assert.Equal((0, 2), (Count<sc_bomb>(), Count<sc_flag>()));

        int Count<T>() where T : Component => host.Roots.ToArray().Count(root => root.Get<T>().Alive());
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void OthersSeeAParryOnItsSide(int side)
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        var man = Enlist(guest, team: 0);
        Until(host, () => Copy(man) is { IsArmed: true });
        var seen = Copy(man)!;
        guest.Enter();
        // Without a shield he parries with the weapon, whose place is measured at the end.
        man.have_shield = false;
        man.Shield(true, false);
        man.DefendDirection(new Vector2(side, 0));
        Until(host, () => seen.shielding);
        for (int i = 0; i < 60; i++)
        {
            // Nobody looks at him here, and only who is seen is moved by the animator.
            seen.ActivateAnimator(true);
            Play(1);
            // Playing a tick runs the stages on, so the host is entered again before his copy of
            // the man is touched.
            host.Enter();
        }

        // The weapon's place is turned into the man's own space, where the sign of X tells the
        // side: at X = -0.3 it gives -1.
        Assert.Equal(side, MathF.Sign(seen.Entity.PointToLocal(seen.current_weapon.objects[0]!.Position).X));
    }

    [Fact]
    public void AnEngineTakesEachHitOnceAndPassesToWhoeverMansIt()
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        Until(host, () => Game.round_condition == EnumRoundCondition.play && Game.all_player_info.Count == 2);
        var original = Game.CreateSiege(sc_game.RandomCatapultItem(), new Vector3(30, 0, 30), new Vector3(0, 40, 0))!;
        original.SetHealth(2000);
        original.Damage(100, Vector3.Zero, 0, null);
        // A blow of 100 may cost between 100 and 150. Counted twice it would cost at least 200 and
        // leave 1800 or less, outside the range.
        Assert.InRange(original.health, 1850, 1900);

        int health = original.health;
        // The pattern demands exactly one engine, and its health must be the very number the host
        // arrived at.
        Until(guest, () => Game.siege is [var seen] && seen.health == health);
        var copy = Game.siege[0];
        // Negative damage would heal the engine by 500. The host's health must later equal the
        // copy's, so this must have no effect.
        copy.net_view!.Send(nameof(sc_siege.DamageNet), NetTarget.Owner, -500);
        copy.net_view.Send(nameof(sc_siege.SetViewIDNet), NetTarget.Owner, 1, 99);
        copy.Damage(100, Vector3.Zero, 0, null);
        health = copy.health;
        Until(host, () => original.health == health);

        var gunner = Enlist(guest, team: 1);
        Until(host, () => Game.man.Count == 1);
        guest.Enter();
        gunner.UseSiege(copy);
        // Manning the engine makes the guest its owner, and only then is he told to fire it.
        Until(guest, () => copy.net_view.IsMine);
        guest.Tick();
        copy.Fire();
        Until(host, () => original.place[0].man.Alive() && !original.visual_projectile!.Active);
        // The host is current here: his stone only shows the guest's shot and is marked as fake.
        Assert.True(Game.game_setting.projectiles!.GetInChildren<sc_stone>()!.fake);

        // Handed on while it was being loaded, it must be able to shoot when it comes back.
        var master = Network.LocalPlayer;
        Until(guest, () => copy.condition == sc_siege.EnumCondition.load);
        // Handed over in the middle of loading, which must break off into the idle pose and not
        // hold the engine in the load state.
        copy.net_view.Transfer(master);
        Until(guest, () => !copy.net_view.IsMine && copy.current_anim == sc_siege.EnumAnim.idle);
        copy.SetOwner();
        Until(guest, () => copy.net_view.IsMine && copy.have_projectile);
    }

    [Fact]
    public void ABoltThatHasFlownLiesOnNobodysEngine()
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        Until(host, () => Game.round_condition == EnumRoundCondition.play && Game.all_player_info.Count == 2);
        var original = Game.CreateSiege(Resources.Need<Template>(Scenes.WallEngines.Manned), new Vector3(30, 0, 30), Vector3.Zero)!;
        Until(guest, () => Copy(original).Alive());
        var copy = Copy(original)!;
        host.Enter();
        Until(host, () => original.have_projectile && original.condition == SiegeEngine.EnumCondition.idle);
        original.Fire();
        Until(guest, () => !copy.visual_projectile!.Active);
        // The bolt must first vanish and then return. This wait alone would be met before the
        // shot, so the two cannot be swapped or merged.
        Until(guest, () => copy.visual_projectile!.Active);
    }

    [Fact]
    public void AnEarlierEngineIsSeenToTurnThrowChangeHandsAndBreak()
    {
        (var host, var guest) = (Join("Ann", scene: Gated), Join("Bo", scene: Gated));
        Until(host, () => Game.all_player_info.Count == 2);
        // The room can make this engine by name because GatedField adds it to the makers.
        var original = Network.InstantiateForRoom(Scenes.OlderEngines.EarlierCatapult, new Vector3(-30, 0, 0), Quaternion.Identity)
            .Get<sc_siege_new>()!;
        original.steer = 1;
        Until(guest, () => Copy(original).Alive());
        var copy = Copy(original)!;
        // The angle is read at the guest's, so it shows that the turning itself is passed on. The
        // upper bound of 180 excludes a turn the wrong way, such as 350.
        Until(guest, () => copy.current_anim == SiegeEngine.EnumAnim.move && copy.Entity.Euler.Y is > 10 and < 180);

        host.Enter();
        original.steer = 0;
        // The engine is fired only once it has stopped turning.
        Until(host, () => !original.steering);
        original.Fire();
        Until(guest, () => !copy.visual_projectile!.Active);
        Assert.True(Game.game_setting.projectiles!.GetInChildren<sc_stone>()!.fake);
        Until(guest, () => copy.visual_projectile!.Active && copy.current_anim == SiegeEngine.EnumAnim.idle);

        copy.net_view!.Send(nameof(sc_siege_new.DamageNet), NetTarget.Owner, -500);
        copy.Damage(200, Vector3.Zero, 0, null);
        int health = copy.health;
        Until(host, () => original.health == health);

        guest.Enter();
        copy.SetViewID();
        // The guest must own the engine before he breaks it, so that the host learns of its death
        // from another player.
        Until(guest, () => copy.IsOwnedHere);
        copy.Damage(copy.health, Vector3.Zero, 0, null);
        Until(host, () => original.death);
        Until(host, () => !original.Alive());
    }

    [Fact]
    public void AGuestSeesTheMastersGateWornDownAndFall()
    {
        (var host, var guest) = (Join("Ann", scene: Gated), Join("Bo", scene: Gated));
        Until(host, () => Game.all_player_info.Count == 2);
        var gate = Game.game_setting.gate!;
        gate.Damage(1000, Vector3.Zero, 0, null);
        Until(guest, () => Game.game_setting.gate!.health == gate.health);
        // The guest is current now, so the same expression that gave the master's gate above gives
        // the guest's copy.
        var copy = Game.game_setting.gate!;
        Assert.True(copy.Stands && copy.health < copy.health_max);

        host.Enter();
        // Exactly the health that is left, so the gate falls at zero without any surplus.
        gate.Damage(gate.health, Vector3.Zero, 0, null);
        Until(guest, () => copy.death);
        Assert.True(copy.gate.All(leaf => leaf.crash) && !copy.collision.Enabled);
    }

    [Fact]
    public void HalfTheRoomEachVotingOnceKicksAPlayer()
    {
        (var host, var accuser, var second, var accused) = (Join("Ann"), Join("Bo"), Join("Cy"), Join("Di"));
        Until(host, () => Game.all_player_info.Exists(record => record.profile_name == "Di"));
        Until(accuser, () => Network.PlayerCount == 4);
        // The vote is opened by Bo, and his two further votes must not raise the count above one.
        Game.Vote(Network.Players.Single(player => player.Name == "Di"), "idle", EnumVoteType.kick);
        Game.VotePlus();
        Game.VotePlus();
        // The chat line follows the votes, so once the host has it he has received them too.
        Game.AddChatMessage("done");
        Until(host, () => Game.chat.Count == 1);
        Assert.Equal(1, Game.vote_player.vote_count);

        // Whoever comes after the vote was opened, as one who has already voted and returns, has none.
        Join("Bo");
        // Join left the newcomer current, so this is the vote of the second Bo, who came too late
        // to have one.
        Game.VotePlus();
        Game.AddChatMessage("again");
        Until(host, () => Game.chat.Count == 2);
        Assert.Equal(1, Game.vote_player.vote_count);

        second.Enter();
        // Cy's is the second vote that counts: two of the four who were there at the opening,
        // although five are in the room now.
        Game.VotePlus();
        Until(accused, () => !Network.InRoom);
        Assert.Equal("You were kicked out of the game", Prefs.GetString(sc_main_menu.MessageKey));
        second.Enter();
        // Preferences belong to a stage, and the message may be left only with the player who was
        // kicked.
        Assert.False(Prefs.Has(sc_main_menu.MessageKey));
    }

    [Fact]
    public void ARoomMadeInTheMenuHidesItsPasswordAndLetsInOnlyWhoKnowsIt()
    {
        var host = OpenMenu();
        var menu = sc_main_menu.instance;
        (menu.password, menu.bots) = ("swordfish", 0);
        menu.StartGame();
        menu.SaveMainOptions();
        Until(host, () => Game.Alive() && Game.create_game && Network.InRoom);

        (var guest, var late) = (OpenMenu(), OpenMenu());
        (var lobby, var lastLobby) = (AskForPassword(guest), AskForPassword(late));
        // A wrong password must leave the prompt open, so that the same window can be used for the
        // second try.
        Try(guest, lobby, "herring");
        Until(guest, () => sc_main_menu.instance.log == "Invalid password");
        Assert.True(lobby.Alive() && lobby.password.window.Active);

        Try(guest, lobby, "swordfish");
        Until(host, () => Game.all_player_info.Count == 2);
        Leave(guest);
        Leave(host);
        // This player's prompt was opened while the room still existed. The password is right, but
        // everyone has left, so he must be told that the game is closed.
        Try(late, lastLobby, "swordfish");
        Until(late, () => sc_main_menu.instance.log == "This game has closed");

        Drel.wn_online AskForPassword(Stage stage)
        {
            Until(stage, () => Network.Rooms.Count == 1);
            // The properties of a listed room can be read before joining, so the password must not
            // stand among them.
            Assert.DoesNotContain("swordfish", Network.Rooms[0].Properties.Values);
            var lobby = (Drel.wn_online)sc_main_menu.instance.ActivateWindow(sc_main_menu.EnumMenuWindow.online, 0, true)!;
            stage.Tick(2);
            // Joining a locked room brings up the password prompt and does not enter it yet.
            lobby.servers[0].Join();
            return lobby;
        }

        static void Try(Stage stage, Drel.wn_online lobby, string password)
        {
            stage.Enter();
            lobby.password.input.Text = password;
            lobby.ApplyPasswordJoin();
        }

        Stage OpenMenu()
        {
            var stage = Admit(new Stage(Stages.Count + 1));
            stage.Load(nameof(EnumScene.Menu));
            stage.Tick();
            Connect(stage);
            return stage;
        }

        // Within this test the name hides the inherited Connect, since here the connection has to
        // be made with the menu's own version.
        void Connect(Stage stage)
        {
            sc_main_menu.instance.SetMultiplayer(true);
            Network.Connect(sc_main_menu.instance.version);
            Until(stage, () => Network.IsConnected);
        }
    }

    [Theory]
    [InlineData("B01", "KBV001", true)]
    [InlineData("B03", "KBV003", false)]
    public void TheMastersBanSetsTheDevicesFlagAndSendsItAway(string command, string flag, bool announced)
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        Until(host, () => Game.all_player_info.Exists(record => record.profile_name == "Bo"));
        var banned = Game.all_player_info.Find(record => record.profile_name == "Bo")!.net_view!;
        // Sent to the owner of Bo's record, so the command is carried out on the guest's stage,
        // where the flag is then read.
        banned.Send(nameof(sc_player_info.SVNet), NetTarget.Owner, command);
        Until(guest, () => !Network.InRoom);
        Assert.Equal((1, "You are banned"), (Prefs.GetInt(flag), Prefs.GetString(sc_main_menu.MessageKey)));

        // The departure is waited for in both cases, so that a missing "Banned" line can be judged
        // once Bo has certainly gone.
        Until(host, () => Game.all_log.Exists(line => line.text.EndsWith("Left")));
        Assert.Equal(announced, Game.all_log.Exists(line => line.text.Contains("Bo") && line.text.EndsWith("Banned")));
    }

    /// <summary>
    /// With KBV002 set the player is out of the room by second 58. With close_server he is still in
    /// it then, is out by second 61, and the key is back to 0.
    /// </summary>
    [Theory]
    [InlineData("KBV002")]
    [InlineData("close_server")]
    public void ABannedDeviceLeavesAtOnceAndALonelyHostAfterHisMinute(string key)
    {
        var host = Connect("Ann");
        // The key has to be set between connecting and creating the room, so the steps of Join are
        // done by hand.
        Prefs.SetInt(key, 1);
        Assert.True(Network.CreateRoom("field", Room(0).ToOptions(8, "")));
        LoadBattle(host, "Ann");
        var game = Game;
        Until(host, () => game.start_game);
        host.Tick(58 * Time.TicksPerSecond);
        Assert.Equal(key == "close_server", Network.InRoom);

        host.Tick(3 * Time.TicksPerSecond);
        Assert.Equal((false, 0), (Network.InRoom, Prefs.GetInt("close_server")));
    }

    /// <summary>
    /// Ends the running match so that the next one is fought in the given land. The preference
    /// holds the land plus one, so land 7 is stored as 8. Waiting on the host first makes his
    /// preferences the ones written and ensures that a round is in play to be ended.
    /// </summary>
    private void BeginMatch(Stage host, int land)
    {
        Until(host, () => Game.round_condition == EnumRoundCondition.play);
        Prefs.SetInt("landscape", land + 1);
        Game.Winner();
    }

    [Scene(Gated)]
    private sealed class GatedField : SmallBattle.SmallField
    {
        protected override void BuildLevel()
        {
            // The base builds the level that the gate is then added to, so it must run first.
            base.BuildLevel();
            Level.gate = Scenes.Gates.Build(new Vector3(30, 0, 0), 0);
            // A new dictionary is filled from the common makers and extended, which leaves the
            // shared table as it is for other scenes.
            Game.script_network.makers = new Dictionary<string, (NetMaker, int)>(Scenes.RoomThings.Makers)
            {
                [Scenes.OlderEngines.EarlierCatapult] = (NetMaker.Master, 1),
            };
            // Keeps the gate shut in the mode that Join uses by default, so there is a standing
            // gate to wear down.
            Game.game_mod_info[(int)EnumGameMod.CaptureFlag].open_gate = false;
        }
    }
}
