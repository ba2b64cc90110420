public partial class windows : sc_windows
{
    public void SelectList(int row) => NotBuilt("windows.SelectList");
    public EnumWindow current_window;
    /// <summary>
    /// Two separate lists, both empty at first; adding to one does not touch the other.
    /// </summary>
    public List<ClassGlobalMapUnit> global_unit_0 = [];
    public List<ClassGlobalMapUnit> global_unit_1 = [];
    public void ActivateWindow(EnumWindow _window) => NotBuilt("windows.ActivateWindow");
}
