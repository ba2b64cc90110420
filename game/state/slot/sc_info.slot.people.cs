/// <summary>"SCU", how heroes and lords have grown and what they carry, and "SCH", where the named characters are.</summary>
public partial class sc_info
{
    public void SaveClanUnits() => Write("SCU", DescribeTemplates);

    public void LoadClanUnits()
    {
        if (SlotIsSaved)
        {
            DescribeTemplates(Read("SCU"));
        }
    }

    public void SaveCharacters()
    {
        if (save_info.save_characters)
        {
            Write("SCH", DescribeCharacters);
        }
    }

    public void LoadCharacters()
    {
        if (save_info.load_characters && SlotIsSaved)
        {
            DescribeCharacters(Read("SCH"));
        }

        foreach (var homeless in unit_info.Skip(1).Where(whereabouts => whereabouts.building == 0))
        {
            var towns = clan[homeless.building_clan].native_unit[(int)EnumGlobalUnitType.TownCastle].value;
            if (towns.Count > 0)
            {
                homeless.building = Rand.Pick(towns);
            }
        }

        LoadCharacterNames();
    }

    private void LoadCharacterNames()
    {
        foreach (var character in unit.Skip(PlayerCharacter + 1))
        {
            character.name_text = NameOfRow(character.name_index);
        }
    }

    private static void DescribeSkills(SlotElement element, ClassGlobalUnit template)
    {
        element.Value("l", ref template.level);
        element.Value("h", ref template.health);
        if (!element.Writing)
        {
            template.health_restore = template.health;
        }

        element.Value("sc", ref template.skills.score);
        element.Value("ex", ref template.skills.experience);
        foreach (var (i, skill) in template.skills.base_skill.Index())
        {
            element.Value($"bsk_{i}", ref skill.score);
            element.Value($"bss_{i}", ref skill.score_skills);
        }

        foreach (var (i, skill) in template.skills.skill.Index())
        {
            element.Value($"sk_{i}", ref skill.score);
            element.Value($"skex_{i}", ref skill.experience);
        }
    }

    private static void DescribeBody(SlotElement element, ClassGlobalUnit template)
    {
        foreach (var (i, choice) in template.body.Index())
        {
            element.Value($"b_{i}", ref choice.value[0]);
        }
    }

    private static void DescribeArmor(SlotElement element, ClassGlobalUnit template)
    {
        foreach (var (slot, item) in template.item.Index())
        {
            element.Value($"a_{slot}", ref template.armor[slot].value[0]);
            if (!element.Writing)
            {
                template.SetItemIndex(slot, template.armor[slot].value[0]);
            }

            element.Truncated($"a_h_{slot}", ref item.health);
            element.Truncated($"a_c_{slot}", ref item.condition);
            element.Value($"a_s_{slot}", ref item.seller, optional: true);
        }
    }

    private void DescribeTemplates(SlotElement root)
    {
        var (units, skills, body, armor) = root.Writing
            ? (save_info.save_units, save_info.save_skills, save_info.save_body, save_info.save_armor)
            : (save_info.load_units, save_info.load_skills, save_info.load_body, save_info.load_armor);

        foreach (var owner in current_mod.save_clans.Select(number => clan[number]))
        {
            if (root.OptionalChild($"cl_{owner.index}") is not { } ofClan || !units)
            {
                continue;
            }

            foreach (var (i, template) in owner.units.Index())
            {
                if (!template.save || ofClan.OptionalChild($"u_{i}") is not { } element)
                {
                    continue;
                }

                if (skills && template.save_skills)
                {
                    DescribeSkills(element, template);
                }

                if (body && template.save_body)
                {
                    DescribeBody(element, template);
                }

                if (armor && template.save_armor)
                {
                    DescribeArmor(element, template);
                }
            }
        }
    }

    private void DescribeCharacters(SlotElement root)
    {
        for (int i = 1; i < unit_info.Count; i++)
        {
            if (root.OptionalChild($"ui_{i}") is not { } element)
            {
                continue;
            }

            element.Member("st", ref unit_info[i].status);
            element.Value("bld", ref unit_info[i].building);
            element.Value("t", ref unit_info[i].timer);
        }

        for (int i = 1; i < unit.Count; i++)
        {
            if (root.OptionalChild($"u_{i}") is not { } element)
            {
                continue;
            }

            for (int k = 0; k < unit[i].dialog.Length; k++)
            {
                element.Value($"d{k}", ref unit[i].dialog[k]);
            }
        }
    }
}
