public partial class windows : sc_windows
{
    public void SelectList(int row) => NotBuilt("windows.SelectList");
}
