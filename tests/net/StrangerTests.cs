/*
 * Runs a service with honest players in stages of their own and lets a misbehaving client loose
 * among them. Join brings an honest player into the shared room, Until and Play move the stages
 * on, and the stranger or bare peer must be attended in between, since it only hears and connects
 * when polled. Afterwards the tests look at the honest side: still in the room, no errors in the
 * journal, and able to go on. Calls on sc_game.instance or Network concern the stage entered last,
 * so the order of Enter, Until and Play matters.
 */
using System.Net.Sockets;
using Oathfield.Engine.Rooms;
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class StrangerTests : Peers
{
    /// <summary>A seeded run of thousands of messages of every kind, and of as many spoilt datagrams.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void WhateverAStrangerSendsTheBattleGoesOn(int seed)
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        // The stranger needs soldiers and a running round to act on, so it comes in only now.
        Until(guest, () => sc_game.instance is { round_condition: EnumRoundCondition.play, man.Count: > 0 });
        using var stranger = new Stranger(Service.Port, seed);
        using var line = new UdpClient();
        // 400 ticks of ten make 4,000 turns to speak and as many raw datagrams, sent from a socket
        // that has no connection.
        for (int tick = 0; tick < 400; tick++)
        {
            // Speak looks things up in the current stage, and Play may have left another one
            // entered.
            host.Enter();
            for (int i = 0; i < 10; i++)
            {
                stranger.Speak();
                line.Send(stranger.SpoiltDatagram(), "127.0.0.1", Service.Port);
            }

            Play(1);
        }

        // About a tenth of the messages are spawns, so a full run makes some 400 things. The lower
        // bound shows that the stranger really got in and was not just silent.
        Assert.InRange(stranger.Made, 20, 1000);
        // Something must have been logged, but not a line for each bad message.
        Assert.InRange(ServiceLog.Count, 1, 10);
        foreach (var honest in Stages)
        {
            honest.Enter();
            Assert.True(Network.InRoom && honest.Roots.All(thing => thing.Position.Finite));
            Assert.Empty(honest.Journal.Errors);
        }

        // The room must still take in a newcomer and give him the battle.
        Until(Join("Cy"), () => sc_game.instance.man.Count > 0);
    }

    /// <summary>What they have told of the horses they were lent is no burden on a friend whose line takes little.</summary>
    [Fact]
    public void StrangersPushNobodyOut()
    {
        var host = Join("Ann");
        Until(host, () => sc_game.instance.round_condition == EnumRoundCondition.play);
        using var friend = new BarePeer(Service.Port);
        Until(host, () => friend.Attend() && friend.IsConnected);
        friend.Say(new PacketWriter().Start(Message.Join).Put(Stranger.Room).Put("Bo").Put(""));
        Until(host, () => friend.Attend() && Network.PlayerCount == 2);
        // Ann, Bo and six riders fill the room's eight places, so the second visit can start only
        // after the first riders are gone.
        for (int visit = 0; visit < 2; visit++)
        {
            Stranger[] riders = [.. Enumerable.Range(0, 6).Select(seed => new Stranger(Service.Port, seed) { Garbles = false })];
            Until(host, () => Attend() && Network.PlayerCount == 8 && Array.TrueForAll(riders, rider => rider.Number > 0));
            foreach (var rider in riders)
            {
                var horse = sc_game.instance.CreateHorse(Recruit.Middling(EnumObjectType.Horses), Vector3.Zero, Vector3.Zero).net_view!;
                // The rider must own the horse before it can hand it to itself. The ticks that
                // follow give the transfer time to arrive.
                horse.Transfer(Network.Players.Single(player => player.Number == rider.Number));
                Play(5);
                host.Enter();
                rider.Clutch(horse.Id);
            }

            // The six riders together have sent 900 messages with 765,000 characters of state. The
            // friend is polled all the while, so that his connection does not lapse for want of
            // attention.
            Until(host, () => Attend() && Array.TrueForAll(riders, rider => rider.IsHeard));
            Array.ForEach(riders, rider => rider.Dispose());
            Until(host, () => friend.Attend() && Network.PlayerCount == 2);

            // Keeps the riders of this visit going as well, but answers only for the friend.
            bool Attend()
            {
                Array.ForEach(riders, rider => rider.Attend());
                return friend.Attend();
            }
        }

        Assert.True(friend.IsConnected);
        Assert.Empty(ServiceLog);
    }

    /// <summary>Whatever he has the room tell of its things, those who are there and those who come later can play on.</summary>
    [Fact]
    public void WhatAMasterLeavesBehindHarmsNobody()
    {
        // The stranger joins before Bo, so that it is the one to become master when Ann leaves.
        var host = Join("Ann");
        using var stranger = new Stranger(Service.Port, 1) { Garbles = false };
        Until(host, () => Attend() && stranger.Number > 0);
        var friend = Join("Bo");
        host.Dispose();
        // A disposed stage must leave the list too, since the loops below enter each stage in it.
        Stages.Remove(host);
        Until(friend, () => Network.PlayerCount == 2);
        stranger.Bequeath(ObjectiveTemplates.PlayerRecord, typeof(sc_player_info));
        stranger.Bequeath(UnitTemplates.Soldier, typeof(sc_man));
        stranger.Bequeath(UnitTemplates.Horse, typeof(sc_horse));
        stranger.Bequeath(Catapults.Light, typeof(sc_siege));
        // Disposing of the stranger earlier would lose what is still waiting in its queue.
        Until(friend, () => Attend() && stranger.IsHeard);
        stranger.Dispose();
        Until(friend, () => Network.PlayerCount == 1);
        // Cy was not there for the calls, so he meets them only through what the room has kept.
        Join("Cy");
        Play(100);
        foreach (var honest in Stages)
        {
            honest.Enter();
            Assert.True(Network.InRoom && sc_game.instance.player_info.Alive());
            Assert.Empty(honest.Journal.Errors);
        }

        bool Attend()
        {
            stranger.Attend();
            return true;
        }
    }

    /// <summary>He has another land in each word, hails stones, and takes away the battle itself.</summary>
    [Fact]
    public void WhateverAMasterSaysHisGuestsReachTheMenu()
    {
        var host = Join("Ann");
        using var master = new BarePeer(Service.Port);
        var words = new PacketWriter();
        Until(host, () => master.Attend() && master.IsConnected);
        master.Say(words.Start(Message.Join).Put(Stranger.Room).Put("Stranger").Put(""));
        Until(host, () => master.Attend() && Network.PlayerCount == 2);
        var guest = Join("Bo");
        Until(guest, () => sc_game.instance.round_condition == EnumRoundCondition.play);
        host.Dispose();
        Stages.Remove(host);
        Until(guest, () => master.Attend() && Network.PlayerCount == 2);

        var game = sc_game.instance;
        // The first id in the block of player 2, the master, who joined second.
        const int Engine = 2 * Wire.ViewsAPlayer;
        master.Say(words.Start(Message.Spawn).Put(Engine).Put(Wire.Room).Put(Catapults.Light).Put(Vector3.UnitY).Put(Quaternion.Identity));
        var lands = new HashSet<string?>();
        // Even words clear the scene and odd ones play, while the text runs from "0|" to "8|" and
        // starts again.
        for (int word = 0; word < 200; word++)
        {
            var round = word % 2 == 0 ? EnumRoundCondition.clear_scene : EnumRoundCondition.play;
            // The 7 is the number of values that follow it; the two must be changed together.
            master.Say(words.Start(Message.Streams).Put(game.net_view!.Id).Put(7)
                .Put((int)game.game_mod).Put((int)round).Put(0).Put(0).Put(0).Put(60f).Put($"{word % 9}|"));
            master.Say(words.Start(Message.Call).Put(Wire.Others).Put(Engine).Put(nameof(SiegeEngine.CreateProjectileNet))
                .Put((int)EnumProjectile.stone).Put(new Vector3(0, 9, 0)).Put(Vector3.Zero).Put(Vector3.Zero).Put(Vector3.Zero));
            master.Attend();
            Play(1);
            guest.Enter();
            lands.Add(game.level_info.landscape_info);
        }

        // Two hundred words named nine lands, yet the guest has seen two values only: the land
        // does not follow each word.
        Assert.Equal(2, lands.Count);
        // Two hundred stones were called for. At least ten living ones show that the calls worked,
        // at most a hundred that they do not heap up without limit.
        Assert.InRange(game.game_setting.projectiles!.Children.ToArray().Count(shot => shot.Get<sc_stone>().Alive()), 10, 100);
        // This takes away the view that carries the battle itself; the guest must still be able to
        // open the menu.
        master.Say(words.Start(Message.Despawn).Put(game.net_view!.Id));
        Until(guest, () => master.Attend() && Network.PlayerCount == 1);
        guest.Tap(Key.Escape);
        Assert.Equal(EnumWindow.menu, game.script_windows!.current_window);
        Assert.Empty(guest.Journal.Errors);
    }

    private Stage Join(string name)
    {
        var stage = Connect(new Stage(Stages.Count + 1), name);
        var room = new RoomProperties { Mode = EnumGameMod.CaptureFlag, Bots = 4, Clans = [10, 11, 0] };
        // Connect has already put the stage in the list, so a count of 1 means the first player,
        // who creates the room. Later ones join it.
        Assert.True(Stages.Count == 1 ? Network.CreateRoom(Stranger.Room, room.ToOptions(8, "")) : Network.JoinRoom(Stranger.Room));
        stage.Load(SmallBattle.Field);
        Until(stage, () => sc_game.instance.create_game);
        return stage;
    }
}
