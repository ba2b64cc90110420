/// <summary>Lets a key do what a click on its button does, for as long as the button is shown and nobody is typing.</summary>
public sealed class HotKey(Key key, Action press) : Component
{
    protected override void OnFrame()
    {
        if (Input.Pressed(key) && !Gui.IsTyping && !Drel.sc_settings.gui_input_disabled)
        {
            press();
        }
    }
}
