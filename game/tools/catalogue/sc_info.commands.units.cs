/*
 * Corrects unit templates in bulk, copies lords within the town's templates, and ties army
 * commanders to those lords and to character profiles. The commands share the clan and unit lists,
 * so their order matters: copying the Jin lords replaces whole templates and must precede
 * CommandSetCommanders, which in turn must run just before CommandAddUnitProfiles. ArmiesOf gives
 * the armies in the same order to both of these, and their numbering depends on it.
 */
using Oathfield.Content;

/// <summary>
/// Authoring commands on unit templates, armies and characters. Each changes the catalogue in place and then logs its name.
/// </summary>
public partial class sc_info
{
    /// <summary>Where the characters, and among them the lords, begin in the town's templates.</summary>
    public const int FirstCharacter = 50;
    public const int FirstLord = 70;
    public const int FirstBanditLeader = 295;
    private const int FirstJinLord = 380;

    private ClassGlobalUnit[] TownTemplates => clan[(int)EnumClanName.Town].units;

    private IEnumerable<ClassGlobalUnit> AllTemplates => clan.SelectMany(one => one.units);

    public void CommandSetUnitType()
    {
        foreach (var template in AllTemplates)
        {
            // The ranges are numeric values of EnumSoldierTypes, so renumbering that enum would
            // shift them. Type 20 becomes an archer, while type 21 keeps the unit_type it had.
            if ((int)template.soldier_type is >= 13 and <= 20 or >= 34 and <= 41 or >= 46 and <= 49 or >= 54 and <= 57)
            {
                template.unit_type = EnumUnitType.archer;
            }
        }

        Done();
    }

    public void CommandSetHealthUnits()
    {
        foreach (var template in AllTemplates)
        {
            SetHealthUnit(template);
        }

        Done();
    }

    public void CommandSetItems()
    {
        foreach (var template in AllTemplates)
        {
            // One new record is made for each armour slot, and whatever item held before is
            // dropped.
            template.item = Records.Make<ClassInventoryItem>(template.armor.Length);
        }

        Done();
    }

    public void CommandSetUnitNativeClan()
    {
        // Clan and type record where a template stands, so this has to run again after templates
        // are moved or copied to another place.
        foreach (var (number, one) in clan.Index())
        {
            foreach (var (position, template) in one.units.Index())
            {
                (template.clan, template.type) = (number, position);
            }
        }

        Done();
    }

    public void CommandSetUnitCharacter()
    {
        foreach (var (position, template) in TownTemplates.Index().Skip(FirstCharacter))
        {
            template.character = true;
            // The &= can only take the hero flag away: a hero at place 60 stays one, and one at
            // place 70 does not.
            template.hero &= position < FirstLord;
        }

        Done();
    }

    /// <summary>Fills places 265 to 279 with copies of as many different western lords.</summary>
    public void CommandSetRandomUnits()
    {
        // The pool is places 210 to 264, which ends just before the first place to be filled, so a
        // copy is never copied again. Removing each pick keeps the 15 copies different.
        var pool = Enumerable.Range(210, 55).ToList();
        for (int place = 265; place <= 279; place++)
        {
            int pick = Rand.Range(0, pool.Count);
            TownTemplates[place] = ContentJson.Copy(TownTemplates[pool[pick]]);
            pool.RemoveAt(pick);
        }

        Done();
    }

    /// <summary>Fills the places of the Jin lords with copies of the Song lords.</summary>
    public void CommandSetUnitsRange()
    {
        const int Lords = 20;
        for (int place = FirstJinLord; place < FirstJinLord + Lords; place++)
        {
            // Place 380 is copied from 360 and place 399 from 379, so no source has been
            // overwritten by the time it is read.
            TownTemplates[place] = ContentJson.Copy(TownTemplates[place - Lords]);
        }

        Done();
    }

    public void CommandSetCommandersAndResetUnits()
    {
        foreach (var army in clan.SelectMany(ArmiesOf))
        {
            army.commander.lord = true;
            army.commander.SetCount(1);
            army.unit.Clear();
        }

        Done();
    }

    /// <summary>Numbers the Jin lords' characters as <see cref="CommandAddUnitProfiles"/> is about to add them.</summary>
    public void CommandSetCommanders()
    {
        // With 200 profiles in unit, the army at position 3 gets lord 383 and profile number 203.
        // That number comes true only if the profiles are appended before anything else is added
        // to unit.
        Appoint(EnumClanName.JinEmpire, (position, _) => FirstJinLord + position);
        Done();
    }

    public void CommandSetBanditsCommanders()
    {
        // Here the lord follows from the army's type_clan and not from its position: type_clan 3
        // gives place 298.
        Appoint(EnumClanName.Bandits, (_, army) => FirstBanditLeader + army.type_clan);
        Done();
    }

    public void CommandAddUnitProfiles()
    {
        var names = CommandAddNames();
        foreach (var army in ArmiesOf(clan[(int)EnumClanName.JinEmpire]))
        {
            army.name = names[army.name_index];
            // The count is read before Add, so the number in the name is the profile's own index.
            // Each run appends the profiles once more.
            unit.Add(new ClassUnit { name = $"{unit.Count}){army.name}", name_index = army.name_index });
        }

        Done();
    }

    /// <summary>
    /// The authors' list of the names of places and persons, by name number: the Russian texts without the outlaws' titles.
    /// </summary>
    public List<string> CommandAddNames()
    {
        const int Russian = 1;
        const int Count = 661;
        var rows = TextLibrary.Shared["unit_name"][Russian].text;
        // The titles are blanked and not removed, so that name numbers after 649 still match their
        // positions.
        return [.. rows.Take(Count).Select((name, number) => number is >= 641 and <= 649 ? "" : name)];
    }

    public void CommandSetExperienceMax()
    {
        float needed = 100;
        for (int level = 0; level < skill_info.experience_max.Length; level++)
        {
            // The steps run 100, 120, 144, 172: the fraction is cut off only in the stored value
            // and still counts in the next step. The comparison is made in double because
            // int.MaxValue rounds up as a float, and the cast would then overflow.
            skill_info.experience_max[level] = (int)Math.Min((double)needed, int.MaxValue);
            needed *= 1.2f;
        }

        Done();
    }

    public void CommandSetGameModToClan()
    {
        var modes = clan[MercenaryClan].game_mods.mod;
        var battle = modes[(int)EnumGameMod.Battle];
        modes[(int)EnumGameMod.Bomb] = new ClassClanGameMod { man = battle.man, horse = battle.horse };
        Done();
    }

    public void CommandSetRandomSkills()
    {
    }

    public void CommandSetLordsSkills()
    {
    }

    public void CommandSetSingleSkill()
    {
    }

    /// <summary>
    /// The compiler fills in the calling member's name, so a command must call this directly and
    /// without an argument.
    /// </summary>
    private static void Done([System.Runtime.CompilerServices.CallerMemberName] string command = "") => Log.Info(command);

    /// <summary>
    /// Only the first group of armies counts, and a clan without groups gives an empty list.
    /// </summary>
    private static List<ClassGlobalMapUnit> ArmiesOf(ClassClan one) => one.global_unit.Count > 0 ? one.global_unit[0].global_unit : [];

    private void Appoint(EnumClanName owner, Func<int, ClassGlobalMapUnit, int> lordOf)
    {
        foreach (var (position, army) in ArmiesOf(clan[(int)owner]).Index())
        {
            // Clan and type come first because GetClanUnit is then given this commander to find
            // the lord's template.
            army.commander.clan = (int)EnumClanName.Town;
            army.commander.type = lordOf(position, army);
            GetClanUnit(army.commander).unit = unit.Count + position;
        }
    }
}
