public partial class sc_player : Component
{

    public void SetHorse(bool _index) => NotBuilt("sc_player.SetHorse");

    public void UpdateWeaponIcon() => NotBuilt("sc_player.UpdateWeaponIcon");
    public void SetPlayer(sc_man _player) => NotBuilt("sc_player.SetPlayer");
    public void ResetPlayer() => NotBuilt("sc_player.ResetPlayer");
    public void PlayerDeath() => NotBuilt("sc_player.PlayerDeath");
    public void AddExperience(int num) => NotBuilt("sc_player.AddExperience");
    public void ExperienceEffect() => NotBuilt("sc_player.ExperienceEffect");
    public void Save() => NotBuilt("sc_player.Save");
}
