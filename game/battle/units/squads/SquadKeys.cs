/// <summary>Lets keys and the wheel do in the command view what its buttons do.</summary>
public class SquadKeys : Component
{
    /// <summary>Half heights of the view that the map moves in a second.</summary>
    private const float PanSpeed = 1.5f;

    private const float ZoomPerNotch = 0.88f;

    public sc_squad_controll view;

    /// <summary>The key that opened the view.</summary>
    public Key close;

    // One key for each entry of a list.
    public Key[] squads = [];
    public Key[] formations = [];
    public Key[] commands = [];
    public Key[] engineTargets = [];

    /// <summary>It closes on release, or the battle screen that comes back would take the same press and open it again.</summary>
    private bool closing;

    protected override void OnEnable() => closing = false;

    protected override void OnFrame()
    {
        if (Drel.sc_settings.gui_input_disabled || Gui.IsTyping)
        {
            return;
        }

        view.Zoom *= MathF.Pow(ZoomPerNotch, Input.Wheel);
        view.Pan(new Vector2(Input.Axis("Horizontal"), Input.Axis("Vertical")) * view.Zoom * PanSpeed * Time.UnscaledDelta);
        if (PressedOf(squads) is { } slot)
        {
            view.list_squad.select_num = slot;
            view.list_squad.select = true;
        }

        Choose(view.list_squad_type, formations);
        Choose(view.list_squad_command, commands);
        Choose(view.list_catapult_command, engineTargets);
        closing |= Input.Pressed(close);
        if (closing && !Input.Held(close) && !Input.Pressed(close))
        {
            view.Activate(false);
        }
    }

    private static int? PressedOf(Key[] keys)
    {
        int index = Array.FindIndex(keys, static key => Input.Pressed(key));
        return index < 0 ? null : index;
    }

    private static void Choose(gui_list_squad_type list, Key[] keys)
    {
        if (list.Enabled && PressedOf(keys) is { } index)
        {
            list.select_index = index;
            list.select = true;
        }
    }
}
