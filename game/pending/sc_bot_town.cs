public partial class sc_bot_town : Component
{

    public void Attacked() => NotBuilt("sc_bot_town.Attacked");
}
