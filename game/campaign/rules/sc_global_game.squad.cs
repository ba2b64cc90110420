/// <summary>The men and animals of the player's squad: they desert, sicken, heal and learn.</summary>
public partial class sc_global_game
{
    private int HealthFactor => script_info.GetSkillFactor(EnumSkill.Health);

    /// <summary>All care and drill goes twice as far in a camp.</summary>
    private int CampFactor => IsInCamp ? 2 : 1;

    public void Deserters()
    {
        if (IsPutOff())
        {
            return;
        }

        script_unit.ColculateCharacters();
        int characters = player_global_unit.character_counts;
        if (Squad.Count <= characters || !Rand.OneIn(5) || Rand.Range(0, 700) <= script_info.spirit)
        {
            return;
        }

        int discipline = player.GetSkill(EnumSkill.Discipline);
        if (Rand.Range(0, 150) <= discipline)
        {
            Report(ReportText.DesertionSuppressed, Color.Green);
            return;
        }

        float unrest = (sc_info.FullScale - script_info.spirit) / 200f + (100 - discipline) / 10f;
        List<ClassGlobalTypeUnit> gone = [];
        for (int left = (int)Rand.Range(unrest / 3, unrest) + 1; left > 0 && Squad.Count > characters; left--)
        {
            int position = Rand.Range(characters, Squad.Count);
            Functions.AddGlobalTypeUnitOnce(gone, Squad[position], false);
            script_unit.RemoveSolders(position);
        }

        if (gone.Count == 0)
        {
            return;
        }

        script_windows.deserter = gone;
        script_windows.OpenWindow(EnumGWN.deserters, true);
    }

    public void RestoreWoundedUnits()
    {
        if (IsPutOff() || Squad.Count == 0)
        {
            return;
        }

        if (global_unit_info.hunger)
        {
            Victims(ManByMan(Squad)).ForEach(Weaken);
        }
        else
        {
            HealSoldiers();
        }

        script_unit.ColculateSolders();
    }

    public void RestoreWoundedHorses()
    {
        if (IsPutOff())
        {
            return;
        }

        var animals = Animals().Select(animal => animal.item).ToList();
        if (!global_unit_info.hunger_animal)
        {
            HealAnimals(animals.FindAll(animal => animal.health < 100));
            return;
        }

        foreach (var animal in Victims(animals.Where(animal => animal.health > 0)))
        {
            animal.health = Math.Clamp(animal.health - Rand.Range(10, 30), 0, 100);
        }
    }

    public void TrainingSquad()
    {
        int skill = player_global_unit.training;
        if (IsPutOff() || skill < 1 || Squad.Count == 0)
        {
            return;
        }

        int points = Rand.Range(2 * skill, 4 * skill) * CampFactor;
        int trainerLevel = Squad.ElementAtOrDefault(player_global_unit.trainer) is { } trainer ? script_info.GetClanUnit(trainer).level : 0;
        var pupils = Squad.FindAll(entry => script_info.GetClanUnit(entry).level < trainerLevel);
        int learnt = 0;
        for (int lesson = 0; lesson <= 1000 && points > 0 && pupils.Count > 0; lesson++)
        {
            int experience = Rand.Range(5, 10);
            learnt += Teach(Rand.Pick(pupils), experience) ? experience : 0;
            points -= experience;
        }

        if (learnt > 0)
        {
            Report(ReportText.TrainingExperience, Color.Yellow, learnt);
        }

        CheckExperience(false);
    }

    /// <summary>Shows a new level at once.</summary>
    public void CheckExperience(bool mail)
    {
        if (script_info.add_level)
        {
            script_windows.OpenWindow(EnumGWN.menu_skills, true);
        }

        MarkSquad();
    }

    /// <summary>Marks the squad's button while somebody can be promoted or has points to spend.</summary>
    public void MarkSquad()
    {
        if (lab_squad_arrow.Alive() && script_unit.Alive())
        {
            lab_squad_arrow.Enabled = Squad.Exists(CanAdvance);
        }
    }

    /// <summary>Horses decide the army's pace and its figure on the map.</summary>
    public void FollowHorses()
    {
        script_unit_move.CreateDefaultIcon();
        script_unit.ColculateSolders();
    }

    private bool CanAdvance(ClassGlobalTypeUnit entry)
    {
        var template = script_info.GetClanUnit(entry);
        return entry.experience > entry.experience_max && template.next_solder.Length > 0 || template.hero && template.skills.score > 0;
    }

    /// <summary>False for soldiers who have nothing more to learn.</summary>
    private bool Teach(ClassGlobalTypeUnit pupil, int experience)
    {
        var template = script_info.GetClanUnit(pupil);
        if (template.hero)
        {
            script_info.AddExperience(template, experience);
        }
        else if (template.next_solder.Length > 0)
        {
            pupil.experience += experience;
        }
        else
        {
            return false;
        }

        return true;
    }

    private void Weaken(ClassGlobalTypeUnit entry)
    {
        const int LeastHealth = 10;
        var template = script_info.GetClanUnit(entry);
        if (!template.hero)
        {
            entry.count_alive = Math.Max(entry.count_alive - 1, 0);
        }
        else if (template.health > LeastHealth)
        {
            int left = template.health - template.GetMaxHealthPercent(Rand.Range(10, 30), HealthFactor);
            template.health_restore = template.health = Math.Max(Math.Min(left, template.GetMaxHealth(HealthFactor)), LeastHealth);
        }
    }

    private void HealSoldiers()
    {
        var patients = Squad.FindAll(entry => entry.count_alive < entry.count
            || script_info.GetClanUnit(entry) is { hero: true } hero && hero.health < hero.GetMaxHealth(HealthFactor));
        int bandaging = player_global_unit.bandaging * CampFactor;
        for (int visits = bandaging / 10 + 1; visits > 0 && patients.Count > 0; visits--)
        {
            var patient = Rand.Pick(patients);
            if (Nurse(patient, bandaging))
            {
                patients.Remove(patient);
            }
        }
    }

    /// <summary>True when the entry needs no more care. A character fights again with a third of his health.</summary>
    private bool Nurse(ClassGlobalTypeUnit patient, int bandaging)
    {
        var template = script_info.GetClanUnit(patient);
        if (!template.character)
        {
            return ++patient.count_alive >= patient.count;
        }

        int full = template.GetMaxHealth(HealthFactor);
        template.health_restore = template.health = Math.Clamp(template.health + (int)(full * 0.1f + full * bandaging * 0.002f), 0, full);
        if (template.health > full / 3 && patient.count_alive <= 0)
        {
            patient.count_alive++;
        }

        return template.health >= full;
    }

    private void HealAnimals(List<ClassInventoryItem> patients)
    {
        int veterinary = player_global_unit.veterinary * CampFactor;
        int care = player_global_unit.animalcare * CampFactor;
        for (int visits = veterinary / 10 + care / 50 + 1; visits > 0 && patients.Count > 0; visits--)
        {
            var patient = Rand.Pick(patients);
            patient.health = Math.Min(patient.health + (int)(veterinary * 0.3f + care * 0.05f + 10), 100);
            if (patient.health >= 100)
            {
                patients.Remove(patient);
            }
        }
    }
}
