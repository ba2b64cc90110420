public partial class sc_arena : Component
{
}
