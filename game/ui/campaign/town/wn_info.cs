namespace Drel;

/// <summary>The campaign's message: a text, a line of explanation and a picture, each of which a layout may leave out.</summary>
public class wn_info : sc_window, IEscapeHandler
{
    public UiText? text;
    public UiText? text_help;
    public UiImage? image;

    public override void Activate()
    {
        var manager = script_global_windows;
        if (text.Alive())
        {
            text.Text = WindowKit.OnWood(manager.text_info);
        }

        if (text_help.Alive())
        {
            (text_help.Entity.Active, text_help.Text) = (manager.text_info_help != "", WindowKit.OnWood(manager.text_info_help));
        }

        if (image.Alive() && manager.text_image is not null)
        {
            image.Sprite = manager.text_image;
        }
    }

    public void ButtonBack()
    {
        BackRoot();
        if (script_global_windows.save_after_close)
        {
            Save();
        }
    }

    public void Escape() => ButtonBack();
}

/// <summary>A menu whose buttons do what every window can.</summary>
public class wn_global_menu : sc_window;
