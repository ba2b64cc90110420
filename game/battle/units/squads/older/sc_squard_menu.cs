/// <summary>What was last chosen for one group of soldiers.</summary>
public class ClassSquadMenu
{
    public bool activate;
    public int squad = sc_squad.Loose;
    public int command = sc_squad.Attack;
}

/// <summary>The older squad panel: buttons that order three fixed groups and the catapults about.</summary>
public class sc_squard_menu : Component
{
    public Entity input;

    /// <summary>By group, like <see cref="squad_ob"/>: everybody, melee, ranged.</summary>
    public ClassSquadMenu[] squad_menu = [new(), new(), new()];

    public gui_convas_button but_squad_player;

    // The buttons of groups, formations, commands, catapult commands and catapult targets.
    public gui_button_active[] but_solder = [];
    public gui_button_active[] but_squad = [];
    public gui_button_active[] but_command = [];
    public gui_button_active[] but_cat_com = [];
    public gui_button_active[] but_cat_tar = [];

    public gui_button2 but_close;
    public sc_squad[] squad_ob = [];
    public sc_game script_game;

    /// <summary>The selected group.</summary>
    public int solder;

    /// <summary>The archers stand in everybody's formation.</summary>
    public bool all_squad = true;

    // For a scene's author; no rule reads this.
    public sc_player? script_player;

    public void ActivateParam()
    {
        var group = squad_menu[solder];
        ActivateButtons(but_solder, solder, true);
        ActivateButtons(but_squad, group.squad, group.activate);
        ActivateButtons(but_command, group.command, group.activate);
    }

    public void ActivateSquadMenu()
    {
        squad_menu[solder].activate = true;
        if (solder == sc_squad.Everybody)
        {
            squad_menu[sc_squad.Melee].activate = false;
            squad_menu[sc_squad.Ranged].activate = false;
            squad_ob[sc_squad.Ranged].activate = false;
        }
        else if (squad_menu[sc_squad.Melee].activate && squad_menu[sc_squad.Ranged].activate)
        {
            squad_menu[sc_squad.Everybody].activate = false;
        }

        squad_ob[solder == sc_squad.Ranged ? sc_squad.Ranged : sc_squad.Everybody].activate = true;
    }

    public void ActivateButtons(gui_button_active[] _buttons, int _index, bool _activate)
    {
        for (int i = 0; i < _buttons.Length; i++)
        {
            _buttons[i].pressed = i == _index && _activate;
        }
    }

    /// <summary>Type 0 halts (0) or frees (1) the catapults; type 1 chooses the kind of their targets.</summary>
    public void CatapultCommand(int _type, int _index)
    {
        foreach (var engine in script_game.siege.Where(engine => engine.Alive() && engine.type == sc_siege.EnumSiegeType.catapult))
        {
            if (_type == 1)
            {
                SquadRules.SetTargetKind(engine, _index);
            }
            else if (_type == 0 && _index == 0)
            {
                SquadRules.Halt(engine, true);
            }
            else if (_type == 0 && _index == 1)
            {
                SquadRules.Halt(engine, false);
                SignalAttack();
            }
        }
    }

    protected override void OnStart() => ActivateParam();

    protected override void OnFrame()
    {
        if (Tapped(but_solder, but_solder.Length) is { } group)
        {
            solder = group;
            squad_ob[group].Solders(group);
            ActivateParam();
        }

        if (Tapped(but_squad, but_solder.Length) is { } formation)
        {
            ChooseFormation(formation);
        }

        if (Tapped(but_command, but_command.Length) is { } command)
        {
            ChooseCommand(command);
        }

        if (but_close.down_pressed)
        {
            but_close.down_pressed = false;
            Entity.Active = false;
            but_squad_player.SetEnabled(true);
            input.Active = true;
        }

        OrderCatapults(but_cat_com, 0);
        OrderCatapults(but_cat_tar, 1);
    }

    private static int? Tapped(gui_button_active[] buttons, int count)
    {
        for (int i = 0; i < Math.Min(count, buttons.Length); i++)
        {
            if (buttons[i].down_pressed)
            {
                return i;
            }
        }

        return null;
    }

    private void ChooseFormation(int formation)
    {
        squad_menu[solder].squad = formation;
        ActivateSquadMenu();
        squad_ob[solder].Squad(formation);
        all_squad &= solder != sc_squad.Ranged;
        ActivateParam();
    }

    private void ChooseCommand(int command)
    {
        squad_menu[solder].command = command;
        ActivateSquadMenu();
        if (!all_squad && solder == sc_squad.Everybody)
        {
            squad_ob[solder].Squad(squad_menu[solder].squad);
            all_squad = true;
        }

        if (command == sc_squad.Attack)
        {
            SignalAttack();
        }

        squad_ob[solder].SquadCommand(command);
        ActivateParam();
    }

    private void OrderCatapults(gui_button_active[] buttons, int type)
    {
        if (Tapped(buttons, buttons.Length) is { } index)
        {
            ActivateButtons(buttons, index, true);
            CatapultCommand(type, index);
        }
    }

    private void SignalAttack()
    {
        if (script_game.script_man.Alive())
        {
            script_game.script_man.Action(sc_man.EnumAction.command_attack);
        }
    }
}
