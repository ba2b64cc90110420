public partial class sc_flag : Component
{
}
