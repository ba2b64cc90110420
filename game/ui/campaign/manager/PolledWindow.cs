/// <summary>A campaign window of immediate widgets, whose buttons it polls. It is made on the running map and takes its services.</summary>
public abstract class PolledWindow : Component
{
    public readonly global_windows script_windows = global_windows.instance;
    public readonly sc_global_game script_game = global_windows.instance.script_game;
    public readonly sc_global_player script_player = global_windows.instance.script_player;
    public readonly sc_info script_info = global_windows.instance.script_info;
    public readonly sc_language language = global_windows.instance.language;
}
