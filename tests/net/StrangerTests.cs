using System.Net.Sockets;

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
        Until(guest, () => sc_game.instance is { round_condition: EnumRoundCondition.play, man.Count: > 0 });
        using var stranger = new Stranger(Service.Port, seed);
        using var line = new UdpClient();
        for (int tick = 0; tick < 400; tick++)
        {
            host.Enter();
            for (int i = 0; i < 10; i++)
            {
                stranger.Speak();
                line.Send(stranger.SpoiltDatagram(), "127.0.0.1", Service.Port);
            }

            Play(1);
        }

        Assert.InRange(stranger.Made, 20, 1000);
        Assert.InRange(ServiceLog.Count, 1, 10);
        foreach (var honest in Stages)
        {
            honest.Enter();
            Assert.True(Network.InRoom && honest.Roots.All(thing => thing.Position.Finite));
            Assert.Empty(honest.Journal.Errors);
        }

        Until(Join("Cy"), () => sc_game.instance.man.Count > 0);
    }

    private Stage Join(string name)
    {
        var stage = Connect(new Stage(Stages.Count + 1), name);
        var room = new RoomProperties { Mode = EnumGameMod.CaptureFlag, Bots = 4, Clans = [10, 11, 0] };
        Assert.True(Stages.Count == 1 ? Network.CreateRoom(Stranger.Room, room.ToOptions(8, "")) : Network.JoinRoom(Stranger.Room));
        stage.Load(SmallBattle.Field);
        Until(stage, () => sc_game.instance.create_game);
        return stage;
    }
}
