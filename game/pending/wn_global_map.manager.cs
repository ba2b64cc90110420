/*
 * Lists the modes of the global map window, numbered from 0, so Map is the default.
 */
namespace Drel;

public partial class wn_global_map : sc_window
{
    public enum EnumMod
    {
        Map,
        ArmyAttack,
        ArmyDefence,
        ArmyPoint,
        DialogAttack,
        DialogDefence,
    }
}
