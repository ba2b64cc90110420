public partial class sc_town : Component
{
    public int man_current;
}
