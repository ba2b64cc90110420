using System.Net;
using Oathfield.Rooms;

namespace Oathfield.Tests;

/// <summary>A room service on this machine and the stages that meet on it.</summary>
public abstract class Peers : IDisposable
{
    /// <summary>Patience is counted in ticks, not by the clock: a busy machine plays more slowly, but it plays the same.</summary>
    private const int Patience = 20_000;

    protected Peers()
    {
        Service = new(ServiceLog.Add);
        Assert.True(Service.Start(IPAddress.Loopback, 0));
    }

    protected RoomService Service { get; }

    protected List<string> ServiceLog { get; } = [];

    protected List<Stage> Stages { get; } = [];

    public virtual void Dispose()
    {
        Stages.ForEach(stage => stage.Dispose());
        Service.Dispose();
    }

    /// <summary>Makes a stage that was just created one of the peers, and tells it where the service is.</summary>
    protected Stage Admit(Stage stage)
    {
        Stages.Add(stage);
        Prefs.SetString(Network.AddressKey, $"127.0.0.1:{Service.Port}");
        return stage;
    }

    /// <summary>Admits a stage that was just created and waits until its player is connected.</summary>
    protected Stage Connect(Stage stage, string name, string version = "1")
    {
        Admit(stage);
        Network.PlayerName = name;
        Network.Connect(version);
        Until(stage, () => Network.IsConnected);
        return stage;
    }

    /// <summary>Lets everyone play until something holds on one stage, which is then the current one.</summary>
    protected void Until(Stage stage, Func<bool> condition)
    {
        int ticks = 0;
        for (stage.Enter(); !condition(); stage.Enter())
        {
            Assert.True(++ticks < Patience, "It never came true.");
            Play(1);
        }
    }

    protected void Play(int ticks)
    {
        for (int tick = 0; tick < ticks; tick++)
        {
            Service.Poll();
            Stages.ForEach(each => each.Tick());

            // Packets travel on threads of their own.
            Thread.Sleep(1);
        }
    }
}
