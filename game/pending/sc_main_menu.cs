public partial class sc_main_menu : sc_windows
{
    public float online_version;

    public void Join(RoomInfo? room) => NotBuilt("sc_main_menu.Join");
}
