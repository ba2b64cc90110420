/*
 * Gives the siege-move component its conditions for opening a platform, with none as the default
 * value, and an AddSupportPoints call that takes no arguments.
 */
namespace Drel;

public partial class sc_siege_move : Component
{
    public enum EnumPlatformOpenCondition { none, connected, target_connected }
    public void AddSupportPoints() => NotBuilt("sc_siege_move.AddSupportPoints");
}
