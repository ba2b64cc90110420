using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>
/// A battle in one mode on a small level field, with nobody at the screen. It fails when disposed if it has logged an error.
/// </summary>
internal sealed class SmallBattle : IDisposable
{
    public const string Field = "test-small-field";

    /// <param name="prepare">Runs before the scene is loaded, to set preferences or build a hand-off.</param>
    public SmallBattle(EnumGameMod mode, int bots = 0, Action? prepare = null, string scene = Field)
    {
        Prefs.SetInt("game_mod", (int)mode);
        Prefs.SetInt("bots", bots);
        prepare?.Invoke();
        Stage.Load(scene);
        Game.script_windows = null;
        Stage.Tick(2);
    }

    public Stage Stage { get; } = new();

    public sc_game Game => sc_game.instance;

    public sc_fight Fight => sc_fight.instance;

    /// <summary>An army of one clan, its entries given as template and number.</summary>
    public static ClassGlobalMapUnit Army(EnumClanName clan, params (int Type, int Count)[] entries) => new()
    {
        active = true,
        clan = (int)clan,
        unit = [.. entries.Select(entry =>
            new ClassGlobalTypeUnit { clan = (int)clan, type = entry.Type, count = entry.Count, count_alive = entry.Count })],
    };

    /// <summary>A swordsman whom nobody drives, so that he stays where he is put.</summary>
    public static sc_man Stand(int team, Vector3 place) => new Recruit(EnumWeaponLocalType.sword).Enlist(team, place, 0);

    public void Play(float seconds) => Stage.Tick((int)(seconds * Time.TicksPerSecond));

    public void PlayUntil(Func<bool> reached, float seconds) =>
        Assert.True(Stage.TickUntil(reached, seconds), $"Not reached in {seconds} s; the round is in {Game.round_condition}.");

    /// <summary>The next stone that is thrown, at the moment that it lands.</summary>
    public sc_stone NextLanding()
    {
        sc_stone? stone = null;
        PlayUntil(() => (stone = Game.game_setting.projectiles!.GetInChildren<sc_stone>()).Alive(), 60);
        PlayUntil(() => !stone!.Entity.Active, 10);
        return stone!;
    }

    public void Dispose()
    {
        string[] errors = [.. Stage.Journal.Errors];
        Stage.Dispose();
        Assert.Empty(errors);
    }

    [Scene(Field)]
    internal class SmallField : DrillGroundScene
    {
        protected override void BuildLevel()
        {
            base.BuildLevel();
            Game.game_mod = EnumGameMod.Change;
            Level.spawn_points = [Ring(Vector3.Zero, 14, 4)];
            Level.spawn_area = [Camp(-14), Camp(14)];
            PlaceBomb(new Vector3(0, 0, -8), (new Vector3(-12, 0, 6), 0), (new Vector3(12, 0, 6), 0));
        }

        private static ClassSpawnArea Camp(float z) =>
            new()
            {
                area = [Rectangle("Camp", new Vector3(0, 0, z), 0, 6, 2)], flag_point =
                Point("Flag point", new Vector3(z, 0.4f, z / 2))
            };
    }
}
