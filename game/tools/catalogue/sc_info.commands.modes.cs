/*
 * Stocks the mercenary clan's buy lists and race weapons, and spreads starting weapons among the
 * clans' player histories. Both commands write straight into the clan catalogue and log through
 * Done at the end. StockBuyLists relies on the order of the ModeEquipment tables matching the
 * kinds of men and the armour slots.
 */
using Oathfield.Tools;

/// <summary>
/// Authoring commands for what mercenaries can buy and race through, and for the weapons that a new player sets out with.
/// </summary>
public partial class sc_info
{
    public void CommandUpdateModArmor()
    {
        // Without a live helper and script_info_simple the command ends before it changes or logs
        // anything.
        var helper = Get<CommanderHelper>();
        if (!helper.Alive() || !helper.script_info_simple.Alive())
        {
            return;
        }

        foreach (var entry in clan[MercenaryClan].game_mods.mod)
        {
            if (entry.mod is EnumGameMod.Standard or EnumGameMod.Dynamic)
            {
                StockBuyLists(entry.man[0].man);
            }
            else if (entry.mod == EnumGameMod.WeaponRace)
            {
                foreach (var (kind, race) in ModeEquipment.Races.Index())
                {
                    entry.man[0].man[kind].weapon_race = [.. race];
                }
            }
        }

        Done();
    }

    public void CommandSetHistory()
    {
        (int Source, int[] Targets)[] likenesses =
            [(1, [14]), (3, [5]), (2, [6, 7, 9, 21]), (10, [11, 12, 13, 15, 16, 19, 20]), (17, [23])];
        foreach (var (source, targets) in likenesses)
        {
            // Index restarts at 0 for each target, so history 2 of clan 14 takes its sword and bow
            // from history 2 of clan 1. A source needs at least as many histories as its targets.
            foreach (var (number, history) in targets.SelectMany(target => clan[target].player_history.Index()))
            {
                var model = clan[source].player_history[number];
                history.armor[(int)EnumUnitArmor.Sword].value = model.armor[(int)EnumUnitArmor.Sword].value;
                history.armor[(int)EnumUnitArmor.Bow].value = model.armor[(int)EnumUnitArmor.Bow].value;
            }
        }

        // Clans without histories are passed over, since the Blacksmith index would fail on them.
        foreach (var one in clan.Where(one => one.player_history.Length > 0))
        {
            one.player_history[(int)EnumStartHistory.Blacksmith].inventory[(int)EnumInventoryType.Goods].value = [381, 382, 383, 386];
        }

        Done();
    }

    private static void StockBuyLists(ClassCGMMan[] kinds)
    {
        foreach (var kind in kinds)
        {
            foreach (var (slot, items) in ModeEquipment.Armour.Index())
            {
                kind.buy_armor[slot].value = Slots.Numbers(items);
            }
        }

        // Position 0 of a kind's arms lands in the Shield slot and position 1 in the slot after
        // it.
        foreach (var (kind, arms) in ModeEquipment.Arms.Index())
        {
            foreach (var (offset, items) in arms.Index())
            {
                kinds[kind].buy_armor[(int)EnumUnitArmor.Shield + offset].value = Slots.Numbers(items);
            }
        }
    }
}
