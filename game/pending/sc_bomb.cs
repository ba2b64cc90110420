public partial class sc_bomb : sc_unit
{
}
