public partial class sc_menu_online : Component
{
    public void OpenPassword(bool open) => NotBuilt("sc_menu_online.OpenPassword");
}
