/// <summary>The conversation window.</summary>
public partial class sc_dialog : Component, IBattleWindow
{
    public static sc_dialog instance { get => Singleton<sc_dialog>.Value!; set => Singleton<sc_dialog>.Value = value; }

    /// <summary>
    /// Created with the window, so it can be filled in without a null check.
    /// </summary>
    public ClassFIBuildInfo build_info = new();

    public void Activate() => NotBuilt("sc_dialog.Activate");

    /// <summary>
    /// The compiler picks the overload from the declared type of _unit, not from the object's
    /// run-time type. A variable's declared type therefore decides which form is called.
    /// </summary>
    public void LoadDialogFULL(EnumDialog _dialog, sc_global_unit _unit, int _interior, Entity? _target) =>
        NotBuilt("sc_dialog.LoadDialogFULL");

    public void LoadDialogFULL(EnumDialog _dialog, ClassGlobalMapUnit _unit, int _interior, Entity? _target) =>
        NotBuilt("sc_dialog.LoadDialogFULL");

    public void LoadDialogFULL(EnumDialog _dialog, ClassGlobalUnit _unit, int _interior, Entity? _target) =>
        NotBuilt("sc_dialog.LoadDialogFULL");

    /// <summary>
    /// The overloads pass the same text to NotBuilt, so that text does not tell which unit type was
    /// given.
    /// </summary>
    public void LoadDialogFULL(EnumDialog _dialog, ClassUnit _unit, int _interior, Entity? _target) =>
        NotBuilt("sc_dialog.LoadDialogFULL");

    public void LoadDialogFULL(EnumDialog _dialog, sc_man _unit, int _interior, Entity? _target) =>
        NotBuilt("sc_dialog.LoadDialogFULL");
}
