using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using Oathfield.Engine.Rooms;

namespace Oathfield.Tests;

public sealed class RoomTests : Peers
{
    private static List<string> Heard => Stage.Get<List<string>>();

    [Fact]
    public void TheLobbyListsRoomsAndTheServiceTellsWhyItRefuses()
    {
        var (host, guest, third, stranger) = (Connect("Ann"), Connect("Bo"), Connect("Cy"), Connect("Di", version: "other"));
        host.Enter();
        Network.CreateRoom("keep", new(2, new Dictionary<string, object> { ["gm"] = 2, ["hidden"] = 1 })
        { LobbyKeys = ["gm"], Password = "oak" });
        Until(guest, () => Network.Rooms.Count == 1);
        Assert.Equal([new("gm", 2)], Network.Rooms[0].Properties);
        Assert.True(Network.Rooms[0].Locked);

        // Who comes with another version sees the room, and that it is not for him.
        Until(stranger, () => Network.Rooms is [{ Name: "keep", Version: "1" }]);

        Assert.Equal("WrongPassword", Answer(guest, () => Network.JoinRoom("keep", "ash")));
        Assert.Equal("NameTaken", Answer(guest, () => Network.CreateRoom("keep", new(2, new Dictionary<string, object>()))));
        Assert.Equal("joined", Answer(guest, () => Network.JoinRoom("keep", "oak")));
        Assert.Equal((1, "Ann"), (Network.RoomProperties["hidden"], Network.Master.Name));
        Assert.Equal("Full", Answer(third, () => Network.JoinRoom("keep", "oak")));
        Assert.Equal("NoSuchRoom", Answer(stranger, () => Network.JoinRoom("keep", "oak")));

        host.Enter();
        Network.SetRoomProperty("gm", 5);
        Until(third, () => Equals(Network.Rooms[0].Properties["gm"], 5));
        host.Enter();
        Network.Disconnect();
        Assert.False(Network.IsConnected || Network.InRoom);
        guest.Enter();
        Network.LeaveRoom();
        Until(third, () => Network.Rooms.Count == 0);
    }

    /// <summary>It does not say of which version a room is.</summary>
    [Fact]
    public void TheLobbyListsTheRoomsOfAnOlderService()
    {
        var ear = new EventBasedNetListener();
        ear.ConnectionRequestEvent += request => request.Accept();
        ear.PeerConnectedEvent += peer => peer.Send(
            new PacketWriter().Start(Message.Listed).Put("keep").Put(1).Put(2).Put(true).Put(false)
                .Put(new Dictionary<string, object>()).Bytes,
            DeliveryMethod.ReliableOrdered);
        var older = new NetManager(ear) { UnsyncedEvents = true };
        older.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
        var guest = Admit(new Stage());
        Prefs.SetString(Network.AddressKey, $"127.0.0.1:{older.LocalPort}");
        Network.Connect("1");
        Until(guest, () => Network.Rooms is [{ Name: "keep" }]);
        older.Stop();
    }

    [Fact]
    public void AServiceThatTurnsAwayWhoeverHasRepeatedItsWordsIsGivenUp()
    {
        var ear = new EventBasedNetListener();
        ear.ConnectionRequestEvent += request => request.RejectForce([1]);
        var rude = new NetManager(ear) { UnsyncedEvents = true };
        rude.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
        var guest = Admit(new Stage());
        Prefs.SetString(Network.AddressKey, $"127.0.0.1:{rude.LocalPort}");
        Network.Connect("1");
        Until(guest, () => Network.State == NetState.Disconnected);
        Assert.Equal(NetTrouble.NoAnswer, Network.Trouble);
        rude.Stop();
    }

    [Fact]
    public void CallsReachTheirTargetsWithTheirSenderAndOnlyWhatIsOpenToThem()
    {
        var (host, guest, third) = (Seat("Ann"), Seat("Bo"), Seat("Cy"));
        int id = Spawn(guest, Network.Instantiate);
        Until(third, () => NetView.Find(id).Alive());

        var view = NetView.Find(id)!;
        view.Send(nameof(Pawn.Order), NetTarget.Others);
        view.Send(nameof(Pawn.Confess), NetTarget.Others);
        view.Send(nameof(Pawn.Yield), NetTarget.Others);
        view.Send(nameof(Pawn.Secret), NetTarget.Others);
        view.Send(nameof(Pawn.Say), NetTarget.Others, 7);
        view.Send(nameof(Pawn.Say), NetTarget.Master, "master");
        view.Send(nameof(Pawn.Say), NetTarget.Owner, "owner");
        view.Send(nameof(Pawn.Say), NetTarget.All, "all");

        Assert.Equal(["Cy: all"], Heard);
        Until(host, () => Heard.Contains("Cy: all"));
        Assert.Equal(["Cy: master", "Cy: all"], Heard);
        NetView.Find(id)!.Send(nameof(Pawn.Order), NetTarget.Owner);
        NetView.Find(id)!.Send(nameof(Pawn.Confess), NetTarget.Owner);
        NetView.Find(id)!.Send(nameof(Pawn.Yield), NetTarget.Owner);
        Until(guest, () => Heard.Count == 4);
        Assert.Equal(["Cy: owner", "Cy: all", "order", "yield"], Heard);
        NetView.Find(id)!.Send(nameof(Pawn.Confess), NetTarget.Others);
        NetView.Find(id)!.Send(nameof(Pawn.Yield), NetTarget.Others);
        Until(third, () => Heard.Count == 3);
        Assert.Equal(["Cy: all", "confess", "yield"], Heard);
    }

    [Fact]
    public void NobodyStreamsOrDestroysWhatAnotherDrives()
    {
        var (host, guest, third) = (Seat("Ann"), Seat("Bo"), Seat("Cy"));
        int[] things = [Spawn(host, Network.Instantiate), Spawn(host, Network.InstantiateForRoom)];
        Until(third, () => Array.TrueForAll(things, id => NetView.Find(id).Alive()));
        Until(guest, () => Array.TrueForAll(things, id => NetView.Find(id).Alive()));

        // A changed client that takes all for its own.
        NetView[] stolen = [.. things.Select(id => NetView.Find(id)!)];
        for (int ticks = 40; ticks > 0; ticks--)
        {
            Array.ForEach(stolen, view => (view.OwnerNumber, view.Get<Pawn>()!.Health) = (2, 99));
            Play(1);
            third.Enter();
            Assert.All(things, id => Assert.Equal(0, NetView.Find(id)!.Get<Pawn>()!.Health));
        }

        int own = Spawn(guest, Network.Instantiate);
        Array.ForEach(stolen, view => view.OwnerNumber = 2);
        Array.ForEach(stolen, view => Network.Destroy(view.Entity));
        NetView.Find(own)!.Send(nameof(Pawn.Say), NetTarget.Others, "done");
        Until(third, () => Heard.Count == 1);
        Assert.All(things, id => Assert.Equal("Ann", NetView.Find(id)!.Driver.Name));
    }

    [Fact]
    public void ObjectsStreamReachLateJoinersAndOutliveOrFollowALeavingMaster()
    {
        var host = Seat("Ann");
        var (own, shared) = (Spawn(host, Network.Instantiate), Spawn(host, Network.InstantiateForRoom));
        NetView.Find(shared)!.Get<Pawn>()!.Health = 40;

        var (guest, third) = (Seat("Bo"), Seat("Cy"));
        Until(third, () => NetView.Find(shared) is { } view && view.Get<Pawn>()!.Health == 40);
        NetView.Find(own)!.Transfer(Network.LocalPlayer);
        Until(third, () => NetView.Find(own)!.Driver.Name == "Ann");
        Network.PlayerLeft += player => Heard.Add(player.Name);

        host.Enter();
        Network.Disconnect();
        Until(guest, () => Network.IsMaster && !NetView.Find(own).Alive());
        NetView.Find(shared)!.Get<Pawn>()!.Health = 10;
        Until(third, () => NetView.Find(shared)!.Get<Pawn>()!.Health == 10);
        Assert.Equal(["Ann"], Heard);

        NetView.Find(shared)!.Transfer(Network.LocalPlayer);
        Until(third, () => !NetView.Find(shared)!.IsMine);
        guest.Enter();
        NetView.Find(shared)!.Transfer(Network.Players.Single(player => player.Name == "Cy"));
        Until(third, () => NetView.Find(shared)!.IsMine);
        Network.LeaveRoom();
        Until(guest, () => Network.PlayerCount == 1 && NetView.Find(shared)!.IsMine);
    }

    [Fact]
    public void WhoeverTakesOverOrJoinsBeginsFromTheLastWord()
    {
        var (host, guest, third) = (Seat("Ann"), Seat("Bo"), Seat("Cy"));
        int[] things = [.. Enumerable.Range(0, 50).Select(_ => Spawn(host, Network.InstantiateForRoom))];
        NetView.Find(things[^1])!.Send(nameof(Pawn.Christen), NetTarget.OthersAndLater, "Rex");
        Say(1, view => view.Transfer(Network.Players[1]));
        Until(guest, AllAreMine);
        AllSay(1);
        Say(2, view => view.Transfer(null));
        Until(host, AllAreMine);
        AllSay(2);
        Say(3, view => view.Transfer(Network.Players[1]));
        Until(guest, AllAreMine);
        Say(4, _ => { });
        Network.LeaveRoom();
        Until(host, () => Network.PlayerCount == 2);
        AllSay(4);
        Say(5, _ => { });
        Network.Disconnect();
        Until(third, () => Network.IsMaster);
        AllSay(5);

        // A new master who is busy, and says nothing yet.
        Stages.Remove(third);
        Until(Seat("Di"), () => NetView.Find(things[^1]) is { } view && view.Get<Pawn>()!.Health > 0);
        AllSay(5);
        Assert.Equal("Rex", NetView.Find(things[^1])!.Get<Pawn>()!.Name);
        Stages.Add(third);

        bool AllAreMine() => Array.TrueForAll(things, id => NetView.Find(id) is { IsMine: true });

        void Say(int health, Action<NetView> then)
        {
            foreach (int id in things)
            {
                NetView.Find(id)!.Get<Pawn>()!.Health = health;
                then(NetView.Find(id)!);
            }
        }

        void AllSay(int health) => Assert.All(things, id => Assert.Equal(health, NetView.Find(id)!.Get<Pawn>()!.Health));
    }

    [Fact]
    public void AGameThatMakesUpForLostTimeStaysInItsRoom()
    {
        var (host, guest) = (Seat("Ann"), Seat("Bo"));
        int[] things = [.. Enumerable.Range(0, 300).Select(_ => Spawn(host, Network.InstantiateForRoom))];
        Until(guest, () => guest.Roots.Count == things.Length);
        host.Tick(3000);
        host.Enter();
        NetView.Find(things[^1])!.Get<Pawn>()!.Health = 40;
        Until(guest, () => NetView.Find(things[^1])!.Get<Pawn>()!.Health == 40);
    }

    [Theory]
    [InlineData("garbage")]
    [InlineData("oversize")]
    [InlineData("foreign object")]
    [InlineData("no number")]
    [InlineData("flood")]
    public void ABadPacketEndsThatConnectionAndNothingElse(string kind)
    {
        var host = Seat("Ann");
        using var rogue = new BarePeer(Service.Port);
        Until(host, () => rogue.Attend() && rogue.IsConnected);
        var packet = new PacketWriter();
        rogue.Say(packet.Start(Message.Join).Put("field").Put("Rogue").Put(""));
        Until(host, () => rogue.Attend() && Network.PlayerCount == 2);

        packet.Start(Message.Call).Put(99).Put(1).Put("Say");
        _ = kind switch
        {
            "garbage" => packet.Append([200, 1, 2]),
            "oversize" => packet.Append(new byte[Wire.MostPacketBytes]),
            "foreign object" =>
                packet.Start(Message.Spawn).Put(Wire.ViewsAPlayer).Put(1).Put("tests/pawn").Put(Vector3.Zero).Put(Quaternion.Identity),
            "no number" => packet.Append([(byte)Tag.Float, .. BitConverter.GetBytes(float.NaN)]),
            _ => packet,
        };
        for (int i = kind == "flood" ? 100_000 : 1; i > 0; i--)
        {
            rogue.Line.Send(packet.Bytes, kind == "flood" ? DeliveryMethod.Unreliable : DeliveryMethod.ReliableOrdered);
        }

        Until(host, () => rogue.Attend() && Network.PlayerCount == 1);
        Assert.True(Network.InRoom && host.Roots.Count == 0);
    }

    /// <summary>Anybody can write another's address and port on a datagram; what comes back he does not hear.</summary>
    [Fact]
    public void NobodyIsConnectedOrDisconnectedInAnothersName()
    {
        var host = Seat("Ann");
        using var friend = new BarePeer(Service.Port);
        using var other = new BarePeer(Service.Port);
        using var silent = new UdpClient();
        Until(host, () => friend.Attend() && friend.IsConnected);
        friend.Say(new PacketWriter().Start(Message.Join).Put("field").Put("Bo").Put(""));
        Until(host, () => friend.Attend() && Network.PlayerCount == 2);

        byte[] isGone = [15, 1];
        friend.Forge(other.Request);
        friend.Forge(isGone);
        silent.Send(other.Request, "127.0.0.1", Service.Port);
        Until(host, () => silent.Available > 0);
        int ticks = 0;
        Until(host, () => friend.Attend() && ++ticks == 100);
        Assert.Equal((2, true), (Network.PlayerCount, friend.IsConnected));
        var place = new IPEndPoint(IPAddress.Any, 0);
        Assert.InRange(silent.Receive(ref place).Length, 1, other.Request.Length);
        Assert.Equal(0, silent.Available);
    }

    [Fact]
    public void WhoeverOverfillsALobbyEntryLosesHisRoomAndTheEntryStays()
    {
        using var rogue = new BarePeer(Service.Port);
        var guest = Connect("Bo");
        Until(guest, () => rogue.Attend() && rogue.IsConnected);
        string[] keys = [.. "abcdefghij".Select(letter => $"{letter}")];
        var packet = new PacketWriter().Start(Message.Create).Put("field").Put("Rogue").Put("").Put(8).Put(true).Put(true).Put(keys.Length);
        Array.ForEach(keys, key => packet.Put(key));
        rogue.Say(packet.Put(0));
        Until(guest, () => rogue.Attend() && Network.Rooms.Count == 1);
        Assert.Equal("joined", Answer(guest, () => Network.JoinRoom("field")));
        rogue.Say(packet.Start(Message.Properties).Put([.. keys.Select(key => KeyValuePair.Create(key, (object)new string('x', 128)))]));
        Until(guest, () => rogue.Attend() && Network.IsMaster);
        Until(Connect("Cy"), () => Network.Rooms is [{ Properties.Count: 0 }]);
    }

    [Fact]
    public void WhoeverShoutsWithACompanyIsNotHeardAndHisQuietNeighbourIs()
    {
        var host = Seat("Ann");
        BarePeer[] company = [.. Enumerable.Range(0, 12).Select(_ => new BarePeer(Service.Port))];
        Until(host, () => Array.TrueForAll(company, peer => peer.Attend() && peer.IsConnected));
        var (quiet, loud, word) = (company[0], company[1], new PacketWriter().Start(Message.Streams));
        int silence = 0;
        Until(host, () =>
        {
            Shout();
            quiet.Attend();
            silence = loud.IsHeard ? 0 : silence + 1;
            if (silence == 0)
            {
                loud.Say(word);
                quiet.Say(word);
            }

            return silence > 50 && quiet.IsHeard;
        });
        Array.ForEach(company, peer => peer.Dispose());

        void Shout()
        {
            foreach (var peer in company[1..])
            {
                for (int i = 0; i < 200; i++)
                {
                    peer.Line.Send(word.Bytes, DeliveryMethod.Unreliable);
                }

                peer.Attend();
            }
        }
    }

    [Fact]
    public void AClientThatStopsAcknowledgingIsDroppedBeforeMuchPilesUp()
    {
        var host = Seat("Ann");
        using var deaf = new BarePeer(Service.Port);
        Until(host, () => deaf.Attend(15) && deaf.IsConnected);
        deaf.Say(new PacketWriter().Start(Message.Join).Put("field").Put("Deaf").Put(""));
        Until(host, () => deaf.Attend(15) && Network.PlayerCount == 2);

        // It keeps talking, so that it never times out, but reads nothing any more.
        Until(host, () =>
        {
            deaf.Line.Send(new PacketWriter().Start(Message.Streams).Bytes, DeliveryMethod.Unreliable);
            deaf.Send(0);
            Network.SetRoomProperty("news", Time.Frame);
            return Network.PlayerCount == 1;
        });
        Assert.Contains("does not take", Assert.Single(ServiceLog));
        Assert.True(Network.InRoom);
    }

    [Fact]
    public void NobodyTalksAnotherOutOfTheRoom()
    {
        var host = Seat("Ann");
        using var victim = new BarePeer(Service.Port);
        Until(host, () => victim.Attend() && victim.IsConnected);
        victim.Say(new PacketWriter().Start(Message.Join).Put("field").Put("Slow").Put(""));
        Until(host, () => victim.Attend() && Network.PlayerCount == 2);

        // He comes back again and again, and his victim's line takes a few letters at a time.
        var words = new PacketWriter().Start(Message.Call).Put(Network.Players[1].Number).Put(1).Put("");
        for (int visit = 0; visit < 8; visit++)
        {
            using (var rogue = new BarePeer(Service.Port))
            {
                Until(host, () => Attend() && rogue.IsConnected);
                rogue.Say(new PacketWriter().Start(Message.Join).Put("field").Put("Rogue").Put(""));
                Until(host, () => Attend() && Network.PlayerCount == 3);
                for (int i = 0; i < 2000; i++)
                {
                    rogue.Say(words);
                }

                Until(host, () => Attend() && rogue.IsHeard);

                bool Attend() => victim.Attend() && rogue.Attend();
            }

            Until(host, () => victim.Attend() && Network.PlayerCount == 2);
        }

        Assert.True(victim.IsConnected);
    }

    /// <summary>What he was sent before is out of date, and stands in the way of the rest.</summary>
    [Fact]
    public void WhoeverTakesLittleHearsHowThingsStandNowAndNotHowTheyStood()
    {
        var host = Seat("Ann");
        var (states, last) = (0, 0);
        var ear = new EventBasedNetListener();
        ear.NetworkReceiveEvent += (_, data, _, _) =>
        {
            if (new PacketReader(data.GetRemainingBytes()) is { Message: Message.Streams } stream)
            {
                for (; !stream.AtEnd; states++)
                {
                    (_, _, last) = (stream.Int(), stream.Int(), stream.Int());
                }
            }
        };
        using var slow = new BarePeer(Service.Port, ear);
        Until(host, () => slow.Attend() && slow.IsConnected);
        slow.Say(new PacketWriter().Start(Message.Join).Put("field").Put("Bo").Put(""));
        Until(host, () => slow.Attend() && Network.PlayerCount == 2);
        int[] things = [.. Enumerable.Range(0, 100).Select(_ => Spawn(host, Network.InstantiateForRoom))];
        for (int moment = 1; moment <= 1000; moment++)
        {
            Array.ForEach(things, id => NetView.Find(id)!.Get<Pawn>()!.Health = moment);
            Play(1);
            host.Enter();
        }

        Until(host, () => slow.Attend() && last == 1000);
        Assert.InRange(states, things.Length, 50 * things.Length);
    }

    [Fact]
    public void AMasterWhoDrownsAGuestCostsHimTheRoomAndNoMore()
    {
        var (host, friend) = (Seat("Ann"), Seat("Cy"));
        JoinFailure? why = null;
        var ear = new EventBasedNetListener();
        ear.NetworkReceiveEvent += (_, data, _, _) =>
        {
            var news = new PacketReader(data.GetRemainingBytes());
            why = news.Message == Message.Refused ? (JoinFailure)news.Int() : why;
        };
        using var guest = new BarePeer(Service.Port, ear);
        Until(host, () => guest.Attend() && guest.IsConnected);
        guest.Say(new PacketWriter().Start(Message.Join).Put("field").Put("Bo").Put(""));
        Until(host, () => guest.Attend() && Network.PlayerCount == 3);
        var pawn = NetView.Find(Spawn(host, Network.Instantiate))!;
        var victim = Network.Players[^1];
        Until(host, () =>
        {
            pawn.Send(nameof(Pawn.Say), victim, new string('x', 2000));
            return Network.PlayerCount == 2;
        });
        guest.Say(new PacketWriter().Start(Message.Call).Put(Wire.Others).Put(pawn.Id).Put("too late"));
        Until(friend, () => guest.Attend() && why == JoinFailure.Closed);
        Play(20);
        Assert.True(guest.IsConnected);
        Assert.Empty(ServiceLog);
    }

    /// <summary>His game heeds no room before it has heard the last of each that he has left.</summary>
    [Fact]
    public void WhoeverLeavesTwiceWhileHisLineIsFullHearsTheLastOfBothStays()
    {
        var (host, friend) = (Seat("Ann"), Seat("Cy"));
        int ends = 0;
        var ear = new EventBasedNetListener();
        ear.NetworkReceiveEvent += (_, data, _, _) => ends += data.GetRemainingBytes() is [(byte)Message.Leave] ? 1 : 0;
        using var slow = new BarePeer(Service.Port, ear);
        Until(host, () => slow.Attend() && slow.IsConnected);
        Say(new PacketWriter().Start(Message.Join).Put("field").Put("Bo").Put(""), players: 3);
        var pawn = NetView.Find(Spawn(host, Network.Instantiate))!;
        for (int i = 0; i < 200; i++)
        {
            pawn.Send(nameof(Pawn.Say), NetTarget.Others, new string('x', 1000));
        }

        Until(friend, () => Heard.Count == 200);
        Say(new PacketWriter().Start(Message.Leave), players: 2);
        Say(new PacketWriter().Start(Message.Join).Put("field").Put("Bo").Put(""), players: 3);
        Say(new PacketWriter().Start(Message.Leave), players: 2);
        Until(host, () => slow.Attend() && ends == 2);

        void Say(PacketWriter words, int players)
        {
            slow.Say(words);
            Until(host, () =>
            {
                slow.Send(1);
                return Network.PlayerCount == players;
            });
        }
    }

    [Fact]
    public void WhatAGuestMakesIsLimitedStaysHisAndLeavesWithHim()
    {
        var (host, guest) = (Seat("Ann"), Seat("Bo"));
        for (int i = 0; i < 60; i++)
        {
            var made = NetView.Find(Spawn(guest, Network.Instantiate))!;
            made.Transfer(i % 2 == 0 ? null : Network.Master);
        }

        Until(guest, () => guest.Roots.Count < 60 && guest.Roots.All(thing => thing.Get<NetView>()!.IsMine));
        int left = guest.Roots.Count;
        Assert.InRange(left, 5, 30);
        Until(host, () => host.Roots.Count == left);
        guest.Enter();
        Network.LeaveRoom();
        Until(host, () => host.Roots.Count == 0);
        Seat("Cy");
        Play(20);
        Assert.Empty(Stages[^1].Roots);
    }

    [Fact]
    public void WhatAMasterMakesForTheRoomTakesNobodysPlace()
    {
        var (host, guest) = (Seat("Ann"), Seat("Bo"));
        for (int i = 0; i < 1100; i++)
        {
            Spawn(host, Network.InstantiateForRoom);
        }

        Until(guest, () => guest.Roots.Count > 1000);
        int own = Spawn(guest, Network.Instantiate);
        Until(host, () => NetView.Find(own).Alive());
    }

    [Fact]
    public void WhoeverGuessesAtAPasswordMustWaitAndAFriendStillGetsIn()
    {
        var (host, guest, friend) = (Connect("Ann"), Connect("Bo"), Connect("Cy"));
        host.Enter();
        Network.CreateRoom("keep", new(4, new Dictionary<string, object>()) { Password = "oak" });
        var clock = Stopwatch.StartNew();
        int guesses = 0;
        Until(guest, () =>
        {
            guesses += Network.JoinRoom("keep", $"{guesses}") ? 1 : 0;
            return clock.ElapsedMilliseconds > 500;
        });
        Assert.InRange(guesses, 1, 20);
        Assert.Equal("joined", Answer(friend, () => Network.JoinRoom("keep", "oak")));
    }

    [Theory]
    [InlineData("two words")]
    [InlineData("localhost:70000")]
    [InlineData(":1")]
    public void WhatIsNoAddressIsToldAndAGoodOneMendsIt(string typed)
    {
        var stage = Connect("Ann");
        Network.Address = typed;
        Network.Connect("1");
        stage.Tick();
        Assert.Equal((NetState.Disconnected, NetTrouble.UnknownAddress), (Network.State, Network.Trouble));

        Network.Address = $" LocalHost:{Service.Port} ";
        Network.Connect("1");
        Until(stage, () => Network.IsConnected);
        Assert.Equal((true, NetTrouble.None), (Network.IsServiceLocal, Network.Trouble));
    }

    [Resource("tests/pawn")]
    private static Entity BuildPawn() => new Entity("pawn").Add<NetView>().Entity.Add<Pawn>().Entity;

    private static int Spawn(Stage stage, Func<string, Vector3, Quaternion, Entity> make)
    {
        stage.Enter();
        return make("tests/pawn", Vector3.Zero, Quaternion.Identity).Get<NetView>()!.Id;
    }

    private Stage Connect(string name, string version = "1")
    {
        var stage = Connect(new Stage(), name, version);
        Network.Joined += () => Heard.Add("joined");
        Network.JoinFailed += why => Heard.Add($"{why}");
        return stage;
    }

    private Stage Seat(string name)
    {
        var stage = Connect(name);
        Assert.Equal("joined", Answer(stage, () =>
            Stages.Count == 1 ? Network.CreateRoom("field", new(8, new Dictionary<string, object>())) : Network.JoinRoom("field")));
        return stage;
    }

    private string Answer(Stage stage, Func<bool> ask)
    {
        stage.Enter();
        Assert.True(ask());
        Until(stage, () => Heard.Count > 0);
        string answer = Heard.Single();
        Heard.Clear();
        return answer;
    }

    private sealed class Pawn : Component, INetStreamed
    {
        public int Health;

        public string Name = "";

        [Remote(Caller.Owner, Describes = true)]
        public void Christen(string name) => Name = name;

        [Remote(Caller.Anyone)]
        public void Say(string text) => Heard.Add($"{Network.Sender.Name}: {text}");

        [Remote(Caller.Master)]
        public void Order() => Heard.Add("order");

        [Remote(Caller.Owner)]
        public void Confess() => Heard.Add("confess");

        [Remote(Caller.OwnerOrMaster)]
        public void Yield() => Heard.Add("yield");

        public void Secret() => Heard.Add("secret");

        public void WriteStream(NetStream stream) => stream.Write(Health);

        public void ReadStream(NetStream stream) => Health = stream.ReadInt();
    }
}
