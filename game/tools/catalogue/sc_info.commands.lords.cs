using Oathfield.Tools;

/// <summary>The authoring command that hands the lords their weapons.</summary>
public partial class sc_info
{
    public void CommandSetLordsWeapon()
    {
        foreach (var (position, lord) in TownTemplates.Index().Skip(FirstLord))
        {
            lord.Give(EnumUnitArmor.Sword2, 0);
            if (Array.Find(LordWeapons.Blocks, block => position >= block.First && position <= block.Last) is not { } block)
            {
                continue;
            }

            int place = position - block.First;
            lord.Give(EnumUnitArmor.Sword, place < block.Fixed.Length ? block.Fixed[place] : Functions.RandomValues(block.DrawnBy(lord)));
            if (block.Spear != 0)
            {
                SetLordsSpear(lord, block.Spear, block.BigSpear);
            }
        }

        Done();
    }

    /// <summary>A lord who rides gets a spear as well: the big one, if there is one, when he has no shield.</summary>
    public void SetLordsSpear(ClassGlobalUnit _unit, int _spear, int _spear_big)
    {
        if (!_unit.Carries(EnumUnitArmor.Horse))
        {
            _unit.Give(EnumUnitArmor.Sword2, 0);
        }
        else if (_unit.Carries(EnumUnitArmor.Shield))
        {
            _unit.Give(EnumUnitArmor.Sword2, _spear);
        }
        else if (_spear_big != 0)
        {
            _unit.Give(EnumUnitArmor.Sword2, _spear_big);
        }
    }
}
