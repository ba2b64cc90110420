using System.Net;
using LiteNetLib;
using Oathfield.Engine.Rooms;
using Oathfield.Engine.Widgets;
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class BadServerTests : OnlineBattle
{
    private readonly PacketWriter packet = new();

    /// <summary>A seeded run through the lobby and a battle, again and again, in which many of the service's words are twisted.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void WhateverAServerSaysItsGuestPlaysOnAndCanLeave(int seed)
    {
        Join("Ann", bots: 4);
        using var server = new BadServer(Service.Port, seed);
        var game = Visit(server.Port);
        for (int battles = 0; battles < 2;)
        {
            Network.Connect("1");
            Until(game, () => Hears() && Network.IsConnected);
            Network.JoinRoom("field");
            LoadBattle(game, "Bo");
            for (int tick = 0; tick < 300; tick++)
            {
                server.Poll();
                Play(1);
            }

            game.Enter();
            battles += Network.InRoom ? 1 : 0;
            Network.LeaveRoom();
            game.Load("test-campaign-menu");
            Network.Disconnect();
        }

        bool Hears()
        {
            server.Poll();
            return true;
        }
    }

    [Fact]
    public void OthersCanPutOnlySoManyCatapultsIntoABattle()
    {
        (var host, var guest) = (Join("Ann"), Join("Bo"));
        host.Enter();
        for (int i = 0; i < 60; i++)
        {
            Network.InstantiateForRoom(Catapults.Heavy, new Vector3(i % 8 * 10, 1, i / 8 * 10), Quaternion.Identity);
        }

        var last = AddHorse(Vector3.Zero);
        Until(guest, () => Copy(last).Alive());
        guest.Tick(2);
        Assert.Equal(50, Game.siege.Count);
    }

    [Fact]
    public void InTheMenuNothingIsMadeAndAFloodOfWordsIsHungUpOn()
    {
        using var server = new LoudServer();
        var game = Visit(server.Port);
        Stage.Get<GuiSystem>().Records = true;
        game.Load("Menu");
        game.Tick(10);
        int things = game.Roots.Count;
        game.Click("ONLINE");
        Until(game, () => Network.IsConnected);
        server.Say(packet.Start(Message.Joined).Put(1).Put(1).Put("field").Put(8).Put([]).Put(1).Put("Ann"));
        for (int i = 0; i < 2 * Wire.MostClients; i++)
        {
            packet.Start(Message.Spawn).Put(Wire.ViewsAPlayer + i).Put(Wire.Room).Put(true);
            server.Say(packet.Put(Ships.Transport).Put(Vector3.Zero).Put(Quaternion.Identity));
            server.Say(packet.Start(Message.PlayerJoined).Put(i).Put("Bo"));
            server.Say(packet.Start(Message.Listed).Put($"{i}").Put(64).Put(64).Put(true).Put(false).Put([]).Put("1"));
        }

        Until(game, () => Network.Rooms.Count == Wire.MostClients);
        server.Say(packet.Start(Message.Unlisted).Put("0").Put("1"));
        Until(game, () => Network.Rooms.Count < Wire.MostClients);
        Assert.Equal((things, false, 0), (game.Roots.Count, Network.InRoom, Network.PlayerCount));

        // The game stands still for a while.
        server.Flood();
        game.Tick(100);
        Assert.Equal((NetTrouble.Flood, NetState.Disconnected), (Network.Trouble, Network.State));
        game.Click("This server sends too much data.", "Back");
        Assert.Equal(sc_main_menu.EnumMenuWindow.menu, sc_main_menu.instance.window_num);
    }

    [Theory]
    [InlineData(true, MenuText.NoConnection)]
    [InlineData(false, MenuText.NoAnswer)]
    public void WhoeverIsNotLetInIsBackInTheMenuAndReadsWhy(bool isLost, MenuText why)
    {
        using var server = new LoudServer();
        var game = Visit(server.Port);
        Network.Connect("1");
        Until(game, () => Network.IsConnected);
        Network.JoinRoom("field");
        SceneLoader.Load(SmallBattle.Field);
        if (isLost)
        {
            server.Dispose();
            Thread.Sleep(100);
        }

        game.Tick();
        string text = Game.language[why];
        Until(game, () => SceneLoader.ActiveName == "Menu");
        game.Tick(2);
        Assert.Equal(text, sc_main_menu.instance.log);
    }

    private Stage Visit(int port)
    {
        var game = Admit(new Stage(1));
        Prefs.SetString(Network.AddressKey, $"127.0.0.1:{port}");
        return game;
    }

    /// <summary>A server that lets everybody in, hears nobody, and says what it is told to.</summary>
    private sealed class LoudServer : IDisposable
    {
        private readonly NetManager manager;

        public LoudServer()
        {
            var ear = new EventBasedNetListener();
            ear.ConnectionRequestEvent += request => request.Accept();
            manager = new NetManager(ear) { UnsyncedEvents = true, IPv6Enabled = false, UpdateTime = 1 };
            manager.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
        }

        public int Port => manager.LocalPort;

        public void Dispose() => manager.Stop();

        public void Say(PacketWriter word) => manager.FirstPeer.Send(word.Bytes, DeliveryMethod.ReliableOrdered);

        /// <summary>Says more than any game can keep in mind, in the shortest of words.</summary>
        public void Flood()
        {
            byte[] word = [(byte)Message.Streams];
            for (int left = 600_000; left > 0; left--)
            {
                manager.FirstPeer.Send(word, DeliveryMethod.ReliableOrdered);
            }

            while (manager.FirstPeer.GetPacketsCountInReliableQueue(ordered: true) > 0)
            {
                Thread.Sleep(1);
            }
        }
    }
}
