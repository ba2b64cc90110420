using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>How the soldiers of a test are animated; each way resolves attacks and climbs by rules of its own.</summary>
public enum Shown
{
    Baked,
    BakedFarAway,
    Animator,
    AnimatorBehindCamera,
    Unseen,
}

/// <summary>The shared small battle: the real battle manager and catalogue on a flat meadow, with soldiers put there by hand.</summary>
public sealed class Skirmish : IDisposable
{
    private readonly Shown shown;

    public Skirmish(Shown shown = Shown.Baked, int seed = 1)
    {
        this.shown = shown;
        Stage = new Stage(seed);
        Stage.Load(DrillGroundScene.SceneName);
        Stage.Tick(2);
        Watch(Vector3.Zero);
    }

    public Stage Stage { get; }

    public sc_game Game => sc_game.instance;

    public void Dispose() => Stage.Dispose();

    /// <summary>Keeps the place in view, near or far, or behind the camera, as the test has asked.</summary>
    public void Watch(Vector3 place) => DrillGroundScene.Watch(place, 90, shown switch
    {
        Shown.BakedFarAway => 90,
        Shown.AnimatorBehindCamera => -6,
        Shown.Unseen => -60,
        _ => 8,
    });

    /// <summary>A soldier on the z axis; team 0 faces along it and team 1 against it unless a heading is given.</summary>
    public sc_man Add(Recruit recruit, int team, float z = 0, float x = 0, float? heading = null) =>
        (recruit with { Baked = shown is not (Shown.Animator or Shown.AnimatorBehindCamera) })
            .Enlist(team, new Vector3(x, 0, z), heading ?? team * 180);

    public sc_horse AddHorse(Vector3 place) => Game.CreateHorse(Recruit.Middling(EnumObjectType.Horses), place, Vector3.Zero);

    /// <summary>Waits until new soldiers have found the ground and their level of detail, and have drawn their weapons.</summary>
    public void Settle() => Play(2);

    /// <param name="orders">Given before every tick, as a driver would.</param>
    public void Play(float seconds, Action? orders = null) => Until(() => false, seconds, orders);

    public bool Until(Func<bool> reached, float seconds, Action? orders = null)
    {
        for (int ticks = (int)(seconds * Time.TicksPerSecond); ticks > 0 && !reached(); ticks--)
        {
            orders?.Invoke();
            Stage.Tick();
        }

        return reached();
    }

    /// <summary>One whole attack, as a bot would make it.</summary>
    public void Attack(sc_man man, int direction = 0)
    {
        man.Kick(direction);
        Assert.True(Until(() => man.kick_index == 0, 8, () => man.Fight(true)), "The attack never ended.");
    }
}
