// Who talks to whom, and what each of them remembers.
public partial class sc_dialog
{
    /// <summary>The <see cref="EnumBotTownDialog.Persuasion"/> of a soldier whom no words move to join.</summary>
    private const int Unwilling = 2;

    public void LoadDialogFULL(EnumDialog _dialog, sc_global_unit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, null, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, ClassGlobalMapUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, null, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, ClassGlobalUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, null, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, ClassUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, null, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, ClassGlobalTypeUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, null, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, sc_man _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, null, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, int _element, sc_global_unit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, _element, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, int _element, ClassGlobalMapUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, _element, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, int _element, ClassGlobalUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, _element, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, int _element, ClassUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, _element, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, int _element, ClassGlobalTypeUnit _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, _element, _interior, _target);

    public void LoadDialogFULL(EnumDialog _dialog, int _element, sc_man _unit, int _interior, Entity? _target) =>
        Begin(() => SetDialogUnit(_unit), _dialog, _element, _interior, _target);

    public void SetDialogUnit(sc_global_unit _unit)
    {
        SetDialogUnit(_unit.global_unit);
        script_global_respondent = _unit;
        global_type_player = script_info.player_global_unit.unit.FirstOrDefault();
    }

    public void SetDialogUnit(ClassGlobalMapUnit _unit)
    {
        SetDialogUnit(_unit.commander);
        global_respondent = _unit;
    }

    public void SetDialogUnit(ClassGlobalTypeUnit _unit)
    {
        SetDialogUnit(script_info.GetClanUnit(_unit));
        global_type_respondent = _unit;
    }

    public void SetDialogUnit(sc_man _unit)
    {
        SetDialogUnit(_unit.unit);
        script_respondent = _unit;
        script_talk_man = _unit.Get<sc_bot_town>();
        if (script_talk_man.Alive() && build_info.hired >= MostHired)
        {
            script_talk_man.dialog[(int)EnumBotTownDialog.Persuasion] = Unwilling;
        }

        if (script_windows.Alive() && script_windows.script_player.Alive())
        {
            script_player = script_windows.script_player.script_man;
        }
    }

    public void SetDialogUnit(ClassGlobalUnit _unit)
    {
        SetDialogUnit(script_info.unit[_unit.unit]);
        respondent = _unit;
    }

    public void SetDialogUnit(ClassUnit _unit)
    {
        script_global_player = script_global_windows.Alive() ? sc_global_game.instance.script_unit : null;

        // Away from the map only the hand-off knows whom he serves.
        global_player = !script_global_player.Alive() && sc_fight_info.instance.Alive()
            ? sc_fight_info.instance.global_map_player
            : script_info.player_global_unit;
        global_type_player = global_player.commander;
        player = script_info.player_unit;
        unit_player = script_info.unit[player.unit];

        unit_respondent = _unit;
        respondent = null;
        global_respondent = null;
        global_type_respondent = null;
        script_global_respondent = null;
        script_player = script_respondent = null;
    }

    /// <summary>0 for a side that has no memory.</summary>
    public int GetDialog(EnumInsertUnit _unit, EnumDialogParam _dialog) => MemoryOf(_unit).ElementAtOrDefault((int)_dialog);

    public void SetDialog(EnumInsertUnit _unit, EnumDialogParam _dialog, int _value)
    {
        int[] memory = MemoryOf(_unit);
        if ((int)_dialog < memory.Length)
        {
            memory[(int)_dialog] = _value;
        }
    }

    private void Begin(Action takeSides, EnumDialog kind, int? entry, int backdrop, Entity? faced)
    {
        // A conversation that ended in another window was never closed; going back must not lead into it.
        Forget();
        takeSides();
        if (entry is { } number)
        {
            LoadDialog(kind, number);
        }
        else
        {
            LoadDialog(kind);
        }

        target = faced;
        interior = backdrop >= 0;
        interior_index = backdrop;
    }

    private int[] MemoryOf(EnumInsertUnit side) =>
        (side == EnumInsertUnit.Player ? unit_player : unit_respondent)?.dialog is [_, ..] own ? own : RecordOf(side)?.dialog ?? [];

    private ClassGlobalMapUnit? RecordOf(EnumInsertUnit side) => side == EnumInsertUnit.Player ? global_player : global_respondent;

    private ClassGlobalUnit? TemplateOf(EnumInsertUnit side) => side == EnumInsertUnit.Player ? player : respondent;

    private sc_global_unit? ArmyOf(EnumInsertUnit side) => side == EnumInsertUnit.Player ? script_global_player : script_global_respondent;

    private sc_global_move? MoverOf(EnumInsertUnit side) => ArmyOf(side) is var army && army.Alive() ? army.script_move : null;

    private ClassGlobalMapUnit? KingOf(ClassGlobalMapUnit? subject) =>
        subject is null ? null : script_info.GetClassGlobalUnit(script_info.clan[subject.clan].king);

    private int? TownsmanValue(EnumBotTownDialog trait) => script_talk_man.Alive() ? script_talk_man.dialog[(int)trait] : null;
}
