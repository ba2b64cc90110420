/*
 * Puts swords, bows and shields on the soldier templates from the SoldierWeapons tables, then
 * rebuilds booty from the result. CommandSetClanWeapon drives it: ArmClan handles the clans with
 * an armoury, while bandits and mercenaries are armed by position. Within ArmClan the tables run
 * from general to particular, and a later match overwrites an earlier one.
 */
using Oathfield.Tools;
using static EnumSoldierGlobalTypes;

/// <summary>The authoring command that hands every clan's soldiers their weapons.</summary>
public partial class sc_info
{
    public void CommandSetClanWeapon()
    {
        foreach (var armoury in SoldierWeapons.Clans)
        {
            ArmClan(armoury);
            // Booty follows the weapon slots, so it has to be rebuilt after the clan is armed.
            SetClanBooty((int)armoury.Clan);
        }

        ArmBandits();
        SetClanBooty((int)EnumClanName.Bandits);
        ArmMercenaries();
        Done();
    }

    /// <summary>Arms a soldier of that arm from the western table.</summary>
    public void SetSoldierTypeWeapon(EnumSoldierGlobalTypes _type, ClassGlobalUnit _unit) => ArmFrom(SoldierWeapons.Western, _type, _unit);

    /// <summary>Arms a soldier of that arm from the eastern table, and any mounted swordsman with his sabre.</summary>
    public void SetSoldierTypeWeaponArab(EnumSoldierGlobalTypes _type, ClassGlobalUnit _unit)
    {
        ArmFrom(SoldierWeapons.Eastern, _type, _unit);
        // This goes by soldier type alone, whatever _type is, and comes second so that the sabre
        // replaces a sword from the eastern table.
        ArmByType(SoldierWeapons.RidersSabres, _unit);
    }

    /// <summary>
    /// Rebuilds the booty lists that are not empty: their armour stays, and shields, weapons and cheap horses follow the slots.
    /// </summary>
    public void SetClanBooty(int _clan)
    {
        foreach (var template in clan[_clan].units.Where(template => template.booty.Count > 0))
        {
            // The query is lazy: it reads the old booty while the new list is being built, before
            // the assignment replaces it. The range test relies on the order of EnumObjectType
            // from Helmet to Boots.
            var armour =
                template.booty.Where(item => (EnumObjectType)objects[item].type is >= EnumObjectType.Helmet and <= EnumObjectType.Boots);
            bool withHorse = RankOf(template) is >= EnumSoldierExperienceType.recruit and <= EnumSoldierExperienceType.trained;
            template.booty = [.. armour, .. Slots.Loot(template, withHorse)];
        }
    }

    public EnumSoldierGlobalTypes ArmOf(ClassGlobalUnit template) => soldier_type[(int)template.soldier_type];

    public EnumSoldierExperienceType RankOf(ClassGlobalUnit template) => soldier_experience_type[(int)template.soldier_type];

    private static void ArmByType(Dictionary<EnumSoldierTypes, int[]> weapons, ClassGlobalUnit template)
    {
        if (weapons.TryGetValue(template.soldier_type, out int[]? weapon))
        {
            template.Give(EnumUnitArmor.Sword, weapon);
        }
    }

    private void ArmFrom(WeaponRow[] table, EnumSoldierGlobalTypes arm, ClassGlobalUnit template)
    {
        // The rank ordinary gives step 0 and so ByRank[0], the next rank ByRank[1]. A lower rank
        // gives a negative step, and it or a rank past the end of the row leaves the template
        // unchanged.
        int step = RankOf(template) - EnumSoldierExperienceType.ordinary;
        if (ArmOf(template) == arm && Array.Find(table, row => row.Arm == arm) is { } found && step >= 0 && step < found.ByRank.Length)
        {
            template.Give(arm is archer or crossbowman ? EnumUnitArmor.Bow : EnumUnitArmor.Sword, found.ByRank[step]);
        }
    }

    private void ArmClan(Armoury armoury)
    {
        var templates = clan[(int)armoury.Clan].units;
        // The first template takes its weapons directly and is skipped by the loop below, so
        // neither the clearing nor the tables touch it.
        templates[0].Give(EnumUnitArmor.Sword, armoury.RecruitWeapons);
        templates[0].Give(EnumUnitArmor.Bow, armoury.RecruitBow);
        foreach (var template in templates.Skip(1))
        {
            // Both slots are zeroed first, so a template that no table matches does not keep a
            // weapon from an earlier run.
            template.Give(EnumUnitArmor.Sword, 0);
            template.Give(EnumUnitArmor.Bow, 0);
            if (armoury.WithoutShields)
            {
                template.Give(EnumUnitArmor.Shield, 0);
            }

            foreach (var arm in armoury.Western)
            {
                SetSoldierTypeWeapon(arm, template);
            }

            foreach (var arm in armoury.Eastern)
            {
                SetSoldierTypeWeaponArab(arm, template);
            }

            foreach (var row in armoury.Own)
            {
                // ArmFrom searches the whole table and takes the first row for the arm, so a
                // second row for the same arm would have no effect.
                ArmFrom(armoury.Own, row.Arm, template);
            }

            ArmByType(armoury.ByType, template);
        }
    }

    private void ArmBandits()
    {
        foreach (var (position, template) in clan[(int)EnumClanName.Bandits].units.Index())
        {
            // A position missing from the table gets 0 here, so old swords are cleared.
            template.Give(EnumUnitArmor.Sword, SoldierWeapons.BanditWeapons.GetValueOrDefault(position, [0]));
            template.Give(EnumUnitArmor.Bow, SoldierWeapons.BanditBows.GetValueOrDefault(position));
        }
    }

    private void ArmMercenaries()
    {
        foreach (var (position, (weapon, bow)) in SoldierWeapons.Mercenaries.Index())
        {
            var template = clan[MercenaryClan].units[position];
            template.Give(EnumUnitArmor.Sword, weapon);
            // A bow of 0 leaves the template's present bow in place, unlike the clearing done for
            // clans.
            if (bow != 0)
            {
                template.Give(EnumUnitArmor.Bow, bow);
            }
        }
    }
}
