public partial class sc_player : Component
{

    public void SetHorse(bool _index) => NotBuilt("sc_player.SetHorse");

    public void UpdateWeaponIcon() => NotBuilt("sc_player.UpdateWeaponIcon");
}
