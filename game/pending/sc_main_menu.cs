public partial class sc_main_menu : sc_windows
{
    public float online_version;

    public void Join(RoomInfo? room) => NotBuilt("sc_main_menu.Join");

    /// <summary>
    /// The result is null whichever window is asked for, so a caller must check it before use.
    /// </summary>
    public sc_window? ActivateWindow(EnumMenuWindow _window, int _function, bool _history)
    {
        NotBuilt("sc_main_menu.ActivateWindow");
        return null;
    }

    public enum EnumMenuWindow
    {
        /// <summary>
        /// Negative, so it must not be used as an index into a list of windows.
        /// </summary>
        back = -1,
    }
}
