// Switches for measuring what the parts of a battle cost. They do nothing unless the game runs with --developer.
public partial class sc_input
{
    public const int LastCommand = 41;

    private const int GrassStep = 5;

    public void SetvSyncCount(int _count)
    {
        if (App.Developer)
        {
            Screen.PictureCap = _count > 0 ? Time.TicksPerSecond / _count : 0;
        }
    }

    /// <summary>Physics makes exactly one step a tick, so that one seed gives one battle; the wish is only logged.</summary>
    public void SetFixedDeltaTime(float _time) => Log.Info($"The physics step stays {Time.UnscaledDelta} s, not {_time} s.");

    public void SetCommand(int _com)
    {
        if (App.Developer)
        {
            CommandNumbered(_com)?.Invoke();
        }
    }

    private static void SetFarPlane(float metres)
    {
        Camera.Main!.Far = metres;
        Log.Info($"farClipPlane{metres}");
    }

    private Action? CommandNumbered(int number) => number switch
    {
        1 => script_game.ActivateMan,
        2 => script_game.ActivateVisibling,
        3 => script_game.ActivateShield,
        4 => script_game.ActivateSkin,
        5 => script_game.ActivateShadows,
        6 => script_game.ActivateTP,
        7 => script_game.ActivateLOD,
        9 => script_game.ActivateSkeleton,
        >= 10 and <= 12 => () => Screen.PictureCap = 60 - 15 * (number - 10),
        >= 13 and <= 15 => () => Drel.sc_settings.instance.SetVSync(number - 14),
        16 => () => Screen.PictureCap = 1000,
        17 => () => Screen.PictureCap = 0,
        18 => LogResolution,
        19 => script_game.ActivateObjectParent,
        20 => () => M_LG.sc_lod_controller.instance.Enabled(),
        >= 21 and <= 23 => () => SowGrass(100 * (number - 20)),
        24 => SwapGrassForPool,
        >= 25 and <= 28 => () => SetFarPlane(new[] { 10000, 500, 1000, 5000 }[number - 25]),
        30 => script_game.Activate0,
        31 => script_game.Activate1,
        32 => script_game.Activate2,
        33 => script_game.Activate3,
        34 => script_game.Activate4,
        35 => () => script_game.script_info.Entity.Destroy(),
        >= 36 and <= 38 => () => SetDrawnShare(new[] { 1, 0.5f, 0.3f }[number - 36]),
        >= 39 and <= 41 => () => Screen.PictureCap = new[] { 20, 30, 60 }[number - 39],
        _ => null,
    };

    private static void SetDrawnShare(float share) => Drel.sc_settings.instance.SetDynamicResolution(share, share);

    private static void LogResolution()
    {
        Log.Info($"{Screen.Desktop.Width} x {Screen.Desktop.Height}");
        Log.Info($"{Screen.Width} X {Screen.Height}");
    }

    private void SowGrass(int side)
    {
        foreach (var tuft in TEMP_pool_objects)
        {
            tuft.Destroy();
        }

        TEMP_pool_objects = Drel.Functions.CreateObjectsOnGrid(Resources.Need<Template>("grass_a_0"), side, Vector3.Zero, GrassStep, true);
        foreach (var tuft in TEMP_pool_objects)
        {
            tuft.LocalEuler += new Vector3(0, Rand.Range(0, 360), 0);
        }
    }

    private void SwapGrassForPool()
    {
        TEMP_pool_grass = !TEMP_pool_grass;
        foreach (var tuft in TEMP_pool_objects)
        {
            tuft.Active = !TEMP_pool_grass;
        }

        M_Pool.sc_pool_controller.instance.Entity.Active = TEMP_pool_grass;
    }
}
