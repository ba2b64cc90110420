/// <summary>An army entry: so many soldiers of one template in one army.</summary>
public class ClassGlobalTypeUnit
{
    public int clan;
    /// <summary>The template's position in its clan's units.</summary>
    public int type;
    /// <summary>The entry's profession, an <see cref="EnumSkillManType"/>.</summary>
    public int skill_type;
    /// <summary>All soldiers, the wounded included.</summary>
    public int count = 1;
    /// <summary>The soldiers who are fit to fight.</summary>
    public int count_alive = 1;
    public int experience;
    public int experience_max = 100;
    public bool lord;

    /// <summary>So many fit soldiers.</summary>
    public static ClassGlobalTypeUnit Of(int clan, int type, int count) =>
        new() { clan = clan, type = type, count = count, count_alive = count };

    public void AddCount(int value, bool add_alive)
    {
        count = Math.Max(count + value, 0);
        count_alive = Math.Max(add_alive ? count_alive + value : count_alive, 0);
    }

    public void SetCount(int value) => count = count_alive = value;

    public void SetCountAlive(int value) => count_alive = value;

    public ClassGlobalTypeUnit Clone() => (ClassGlobalTypeUnit)MemberwiseClone();
}

/// <summary>One line of a tally of soldiers.</summary>
public class ClassGlobalTypeUnitSimple
{
    public int clan;
    public int type;
    public int count;

    public ClassGlobalTypeUnitSimple Clone() => (ClassGlobalTypeUnitSimple)MemberwiseClone();
}

/// <summary>A tally of soldiers by template.</summary>
public class ClassGlobalTypeUnitSimpleArray
{
    public List<ClassGlobalTypeUnitSimple> units = [];

    public void Add(int clan, int type)
    {
        foreach (var line in units)
        {
            if (line.clan == clan && line.type == type)
            {
                line.count++;
                return;
            }
        }

        units.Add(new ClassGlobalTypeUnitSimple { clan = clan, type = type, count = 1 });
    }

    public int GetCount()
    {
        int total = 0;
        foreach (var line in units)
        {
            total += line.count;
        }

        return total;
    }
}

/// <summary>A reference to a unit template.</summary>
public class ClassUnitIndex
{
    public int clan;
    public int type;
}

/// <summary>The losses of both sides in a fight on the map; an entry is listed once for each soldier it lost.</summary>
public class ClassAutoFightUnit
{
    public List<ClassGlobalTypeUnit> unit_0 = [];
    public List<ClassGlobalTypeUnit> unit_1 = [];
    public List<ClassGlobalTypeUnit> wounded_unit_0 = [];
    public List<ClassGlobalTypeUnit> wounded_unit_1 = [];
}

/// <summary>How hungry an army's men and animals are.</summary>
public class ClassGlobalUnitInfo
{
    public bool hunger;
    public bool hunger_animal;
    public float timer_hunger;
    public float timer_hunger_animal;
}

/// <summary>A squad composition: which kinds of soldier an army is raised from.</summary>
public class ClassSquadType
{
    public string name = "";
    public bool horses;
    public ClassSquadTypeUnit[] squad = [];
    public ClassSquadTypeUnit[] lord = [];
    /// <summary>Positions in <see cref="squad"/>, each as often as its weight; filled when the campaign loads.</summary>
    public List<int> procent = [];
}

/// <summary>The share of one squad slot in a composition.</summary>
public class ClassSquadTypeUnit
{
    public EnumSquadTypes unit;
    public int procent = 100;
}

/// <summary>The compositions of one culture.</summary>
public class ClassClanSquadType
{
    public string name = "";
    public ClassSquadType[] squad = [];
}
