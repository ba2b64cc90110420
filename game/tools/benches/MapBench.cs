/*
 * Runs a campaign from a new start through a save and a reload, and logs the time of each stage.
 * The order counts: LiveAWeek, Save and Look measure the map that was just reloaded, and battle
 * and town are entered from it and left for it again, so OpenWindows still finds the map there.
 * LoadBench.Enter times the changes of scene, Timings the repeated work and PictureBench the
 * pictures. Map and Windows ask for the current instance at each use, which matters because a trip
 * changes the scene.
 */
using System.Diagnostics;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Measures the campaign: its ticks and pictures, its saves, and the waits on the ways to a battle or a town and back.</summary>
public static class MapBench
{
    private const int Saves = 10;
    private const int TicksPerWeek = 7 * 24 * 60;
    private const int SlowestListed = 6;
    private const string MapName = nameof(EnumScene.GlobalMap);

    private static sc_global_game Map => sc_global_game.instance;

    private static global_windows Windows => global_windows.instance;

    [Command("bench-map", "[World_13th]: milliseconds for the campaign's ticks, pictures, saves and windows, and into battle and town")]
    private static void Run(string[] arguments)
    {
        // Exactly one argument is parsed as a set, and an unknown name throws; with none or
        // several the world is 0.
        Prefs.SetInt(PrefKey.OfSlot(0, PrefKey.World), arguments is [var set] ? (int)Enum.Parse<EnumMod>(set) : 0);
        Log.Info($"New: {LoadBench.Enter(CampaignScene.ReadyName, () => SceneLoader.Load(CampaignScene.ReadyName))}");
        sc_info.instance.Save();
        LoadBench.GoToMenu();
        Log.Info($"Saved: {LoadBench.Enter(MapName, () => LoadBench.SetOut(MapName))}");
        LiveAWeek();
        Save();
        Look();
        foreach (string visit in (string[])["first", "second"])
        {
            GoToBattle(visit);
            GoToTown(visit);
        }

        OpenWindows();
    }

    private static void LiveAWeek()
    {
        var (ticks, paused) = (new Timings(), GC.GetTotalPauseDuration());
        // Attack is off for the 10,080 ticks of the loop and on again after it, whatever it was
        // before.
        Map.player_global_unit.attack = false;
        for (int tick = 0; tick < TicksPerWeek; tick++)
        {
            ticks.Take(() => Stage.Current.Tick());
            // A window that pauses the map is closed outside the measured step, so the closing
            // does not count as a tick.
            if (Map.pause)
            {
                Windows.Close();
            }
        }

        Map.player_global_unit.attack = true;
        Log.Info($"A week: a tick {ticks}; garbage took {(GC.GetTotalPauseDuration() - paused).TotalMilliseconds:0} ms in all");
    }

    private static void Save()
    {
        var (saves, disk) = (new Timings(), new Stopwatch());
        for (int save = 0; save < Saves; save++)
        {
            saves.Take(sc_info.instance.Save);
            // The wait for the disk needs the wall clock, since on Linux Timings counts the work
            // of this thread alone, which stands still while it waits. The mean is in whole
            // numbers: 47 ms over ten saves show as 4.
            disk.Start();
            DataFolder.Finish();
            disk.Stop();
        }

        Log.Info($"A save: {saves}; then {disk.ElapsedMilliseconds / Saves} ms on another thread");
    }

    private static void Look()
    {
        var rig = Map.script_camera;
        Log.Info($"As it opens: {PictureBench.Measure(rig.main_camera)}");
        rig.distance = rig.distance_max;
        rig.SetAngle(rig.angle_min);
        Log.Info($"At its widest: {PictureBench.Measure(rig.main_camera)}");
    }

    private static void GoToBattle(string visit)
    {
        Windows.Close();
        Encounters.Stage("lord", "40");
        Stage.Current.Tick(3);
        Windows.OpenWindow(EnumGWN.fight_set, true);
        Stage.Current.Tick(3);
        // The scene's name is worked out before Enter starts, so the window must have been opened
        // by then.
        Log.Info($"To the {visit} battle: {LoadBench.Enter($"{Windows.scene}", Windows.Opened<Drel.wn_fight_settings>()!.Fight)}");
        sc_fight.instance.BackFight();
        Stage.Current.Tick(3);
        var exit = Entity.FindComponent<win_fight_loss>()!.button_exit;
        // The press is a flag that the ticks in Enter act on; the wait lasts until the map is the
        // active scene.
        Log.Info($"  and back: {LoadBench.Enter(MapName, () => exit.down_pressed = true)}");
    }

    private static void GoToTown(string visit)
    {
        Windows.Close();
        Encounters.Stage("town");
        Stage.Current.Tick(3);
        Log.Info($"To the {visit} town: {LoadBench.Enter(nameof(EnumScene.Town), () => Windows.WalkIntoTown(-1))}");
        Log.Info($"  and back: {LoadBench.Enter(MapName, sc_interior_control.instance.LeaveForMap)}");
    }

    /// <summary>The longest tick of each window's first second.</summary>
    private static void OpenWindows()
    {
        List<(double Worst, string Name)> windows = [];
        foreach (var (name, open) in CampaignTour.Stops().Where(stop => !stop.Name.StartsWith(nameof(EnumGWN.player_menu))))
        {
            var ticks = new Timings();
            // The opening is a sample beside the ticks, so a window that is slow to build is
            // listed even if it then runs smoothly.
            ticks.Take(open);
            ticks.Take(() => LoadBench.Play(patiently: false), Time.TicksPerSecond);
            windows.Add((ticks.Worst, name));
        }

        // Pairs are sorted by their first part, the time, and by name where the times are equal.
        Log.Info("The slowest windows: "
            + string.Join(", ", windows.OrderDescending().Take(SlowestListed).Select(window => $"{window.Name} {window.Worst:0} ms")));
    }
}
