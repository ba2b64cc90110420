// The buttons and keys that open and close windows.
public partial class windows
{
    private bool wasTyping;

    private bool PollButtons()
    {
        if (!script_input.Alive())
        {
            return false;
        }

        return OpenOnPress(script_input.ui_but_menu, EnumWindow.menu)
            || OpenOnPress(script_input.ui_but_list, EnumWindow.player_list)
            || OpenOnPress(script_input.ui_but_chat, EnumWindow.chat);
    }

    private bool OpenOnPress(gui_convas_button? button, EnumWindow opened)
    {
        if (!button.Alive() || !button.down_pressed)
        {
            return false;
        }

        button.down_pressed = false;
        ActivateWindow(opened);
        return true;
    }

    private void PollKeys()
    {
        // The key that ends the typing in a field is the field's, whichever of the two hears it first.
        bool typing = wasTyping || Gui.IsTyping;
        wasTyping = Gui.IsTyping;
        if (Drel.sc_settings.gui_input_disabled)
        {
            return;
        }

        if (Input.Pressed(Key.Escape) && (!typing || current_window is EnumWindow.chat or EnumWindow.vote))
        {
            Escape();
        }
        else if (!typing && Input.Pressed(Key.Tab) && current_window == EnumWindow.player_list)
        {
            Back();
        }
        else if (!typing && current_window == EnumWindow.none && !help_box_aply.Entity.Active && script_game.all_player_info.Count > 0)
        {
            PollTeamKeys();
        }
    }

    private void PollTeamKeys()
    {
        if (Input.Pressed(Key.Tab))
        {
            ActivateWindow(EnumWindow.player_list);
        }
        else if (EnterIsPressed)
        {
            ActivateWindow(EnumWindow.chat);
        }
    }

    private void Escape()
    {
        if (help_box_aply.Entity.Active)
        {
            help_box_aply.Entity.Active = false;
            return;
        }

        if (WindowKit.CloseOpenList(canvas))
        {
            return;
        }

        switch (current_window)
        {
            case EnumWindow.none when sc_squad_controll.IsOpen:
                sc_squad_controll.instance.StepBack();
                break;
            case EnumWindow.none or EnumWindow.winner:
                ActivateWindow(EnumWindow.menu);
                break;
            case EnumWindow.units or EnumWindow.shop or EnumWindow.custom_battle:
                Interrupt();
                break;
            case EnumWindow.fight_loss when !Opened<win_fight_loss>()!.button_fight.Enabled:
                break;
            case EnumWindow.dialog:
                Opened<sc_dialog>()!.Escape();
                break;
            case EnumWindow.menu_options:
                Opened<wn_options>()!.Back();
                break;
            default:
                Back();
                break;
        }
    }

    /// <summary>Opens the pause menu over a choice that is still to be made; closing the menu returns to the choice.</summary>
    public void Interrupt()
    {
        var choice = current_window;
        ActivateWindow(EnumWindow.menu);
        interrupted = choice;
    }

    private EnumWindow Resume(EnumWindow asked)
    {
        if (OpensForPlayer(asked))
        {
            return asked;
        }

        var opened = asked == EnumWindow.none ? interrupted : asked;
        interrupted = EnumWindow.none;
        return opened;
    }
}
