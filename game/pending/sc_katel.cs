public partial class sc_katel : Component
{
    public void SetTeam(int _team) => NotBuilt("sc_katel.SetTeam");
}
