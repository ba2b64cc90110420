/*
 * Checks the rules that the running game must keep, on the map, in a battle or outside both. Look
 * chooses the checks by which scene objects are alive and is to be called once a tick, since
 * delays are counted in calls. Passing states go through Never, which reports only what lasts;
 * broken poses and falls are reported at once by Examine. The steward watches the map and is
 * replaced as soon as the map is gone.
 */
namespace Oathfield.Tools;

/// <summary>Looks after every tick for what must never be, and logs each fault once as an error.</summary>
internal sealed class Keeper
{
    /// <summary>No ground and no sea bed lies this low.</summary>
    private const float Abyss = -40;

    private const int TicksBetweenRollCalls = 15;

    /// <summary>So long a state may be wrong while windows change.</summary>
    private const int TicksOfGrace = 3;

    /// <summary>
    /// Counts the ticks in a row by the text of the fault, so a text given to Never must not vary
    /// from tick to tick.
    /// </summary>
    private readonly Dictionary<string, int> lasting = [];
    private readonly HashSet<string> fallen = [];
    private Steward steward = new();
    private int ticks;

    public static void Report(string fault) => Stage.Current.Journal.WriteOnce(LogLevel.Error, $"{SceneLoader.ActiveName}: {fault}");

    public void Look()
    {
        // The var pattern matches null too, so Alive decides; it also keeps map in scope for the
        // check of time further down.
        if (Singleton<sc_global_game>.Value is var map && map.Alive() && map.script_unit.Alive())
        {
            LookAtMap(map);
            return;
        }

        steward = new();
        var game = Singleton<sc_game>.Value;
        if (!game.Alive() || !game.script_windows.Alive())
        {
            Never(Input.PointerCaught, "the pointer is caught outside a battle");
            Never(Time.Scale != 1 && !map.Alive(), "time does not run as usual outside a battle");
            return;
        }

        var windows = game.script_windows;
        bool isOpen = windows.current_window != EnumWindow.none;
        Never(Input.PointerCaught && (isOpen || windows.help_box_aply.Entity.Active), "the pointer is caught under a window");
        Never(!isOpen && game.pause, "the battle is paused behind no window");
        // Either one without the other is a fault: a pause at scale 1, or scale 0 without a pause.
        Never(game.pause != (Time.Scale == 0), "time and the soldiers do not stand still together");
        Never(!Camera.Main.Alive(), "no camera looks at anything");
        // Poses cost more to examine, so they are looked at on the 15th, 30th and 45th battle tick
        // and so on.
        if (++ticks % TicksBetweenRollCalls != 0)
        {
            return;
        }

        foreach (var thing in game.man.Concat<Component?>(game.horse).Concat(game.siege).Append(Camera.Main))
        {
            if (thing.Alive())
            {
                Examine(thing);
            }
        }
    }

    private void LookAtMap(sc_global_game map)
    {
        var windows = map.script_windows;
        bool isOpen = windows.window_num >= 0;
        Never(Input.PointerCaught, "the pointer is caught on the map");
        Never(!isOpen && !SceneLoader.IsLoading && (map.pause || Time.Scale == 0), "the map is paused behind no window");
        Never(isOpen && !map.pause, "the map runs on behind a window");
        // The index is valid only because isOpen is tested first; a negative window_num means no
        // window.
        Never(isOpen && !windows.window[windows.window_num].window!.ActiveInScene, "the open window is not shown");
        Never(!isOpen && !windows.input!.ActiveInScene, "the map has no display");
        Never(!float.IsFinite(map.script_unit.Entity.Position.LengthSquared()), "the player's place is no number");
        steward.Look(map.script_info, windows.window_num);
    }

    private void Examine(Component thing)
    {
        var (entity, kind) = (thing.Entity, thing.GetType().Name);
        // Squares cannot cancel each other, so a single NaN or infinity anywhere in the pose shows
        // in the sum.
        float sum = entity.Position.LengthSquared() + entity.Rotation.LengthSquared();
        if (entity.GetInChildren<Figure>() is var figure && figure.Alive())
        {
            for (int bone = 0; bone < figure.LocalPositions.Length; bone++)
            {
                sum += figure.LocalPositions[bone].LengthSquared() + figure.LocalRotations[bone].LengthSquared();
            }
        }

        // Tested before the height, since a NaN height would compare as not below Abyss. Each kind
        // is reported as fallen once per keeper, and a dead sc_man may fall.
        if (!float.IsFinite(sum))
        {
            Report($"the pose of a {kind} is no number");
        }
        else if (entity.Position.Y < Abyss && thing is not sc_man { death: true } && fallen.Add(kind))
        {
            Report($"a {kind} has fallen through the world at {entity.Position}");
        }
    }

    private void Never(bool isSo, string fault)
    {
        // Wrong for three ticks counts 1, 2, 3 and reports at 3; wrong, wrong, right, wrong counts
        // 1, 2, 0, 1 and stays silent. Testing for equality gives one report for each unbroken
        // spell.
        lasting[fault] = isSo ? lasting.GetValueOrDefault(fault) + 1 : 0;
        if (lasting[fault] == TicksOfGrace)
        {
            Report(fault);
        }
    }
}
