public partial class sc_dialog : ICampaignWindow
{
    public void LoadDialogFULL(EnumDialog _dialog, ClassGlobalTypeUnit _unit, int _interior, Entity? _target) =>
        NotBuilt("sc_dialog.LoadDialogFULL");

    /// <summary>
    /// The extra int selects this form by argument count, and _unit is typed object, so the
    /// compiler checks nothing about its type.
    /// </summary>
    public void LoadDialogFULL(EnumDialog _dialog, int _element, object _unit, int _interior, Entity? _target) =>
        NotBuilt("sc_dialog.LoadDialogFULL");
}
