public partial class wn_profile : sc_window
{
    public void SelectAvatar(int index) => NotBuilt("wn_profile.SelectAvatar");
}
