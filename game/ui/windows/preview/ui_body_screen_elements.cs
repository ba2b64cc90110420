namespace Drel;

/// <summary>Lets a canvas button move the preview's camera.</summary>
public class ui_body_screen_elements : Component
{
    public void ButtonBodyCamera(int _index) => sc_body_screen.instance.camera_index = _index;
}
