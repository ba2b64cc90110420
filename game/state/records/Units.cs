/// <summary>A unit template: one kind of soldier, or one named character, of a clan.</summary>
public class ClassGlobalUnit
{
    /// <summary>One slot for each <see cref="EnumUnitArmor"/>.</summary>
    public const int SlotCount = 8;

    public string name = "";
    /// <summary>The name as shown, in the player's language.</summary>
    public string name_text = "";
    public EnumSoldierTypes soldier_type;
    public EnumSquadTypes squad_type;
    public EnumUnitType unit_type;
    public EnumUnitNation nation;
    public EnumDialog dialog;
    /// <summary>The template is kept in the save slot; the next three say which parts of it.</summary>
    public bool save;
    public bool save_body;
    public bool save_armor;
    public bool save_skills;
    /// <summary>A lord, a hero or the player rather than a kind of soldier.</summary>
    public bool character;
    public bool player;
    public bool hero;
    public int clan;
    /// <summary>The template's own position in its clan's units.</summary>
    public int type;
    /// <summary>The body and voice set; only set 0 grows beards.</summary>
    public int man;
    public int name_index;
    public int level;
    /// <summary>The named character's position in <see cref="sc_info.unit"/>; 0 for soldiers.</summary>
    public int unit;
    public int health;
    /// <summary>What his last wound, or the care for it, has left a hero of his health. No rule reads this.</summary>
    public int health_restore;
    public int price_index = 1;
    public ClassSkills skills = new();
    /// <summary>The look, by <see cref="EnumBodyType"/>.</summary>
    public ClassInt[] body = [];
    /// <summary>The catalogue objects that each slot may hold, by <see cref="EnumUnitArmor"/>; the first is the current one.</summary>
    public ClassInt[] armor = Records.Make(SlotCount, () => new ClassInt(0));
    /// <summary>The owned item in each slot.</summary>
    public ClassInventoryItem[] item = Records.Make<ClassInventoryItem>(SlotCount);
    /// <summary>The templates that this soldier can be raised to.</summary>
    public int[] next_solder = [];
    public List<int> booty = [];

    public void SetItem(ClassInventoryItem newItem, int index)
    {
        item[index] = newItem;
        armor[index].value[0] = newItem.index;
    }

    /// <summary>The piece takes the place of all that the slot might hold: every soldier of the kind wears it.</summary>
    public void SetItemIndex(int slot, int index)
    {
        item[slot].index = index;
        armor[slot].value = [index];
    }

    public ClassInventoryItem GetItem(EnumObjectType slot) => item[(int)slot];

    public ClassInventoryItem GetItem(int slot) => item[slot];

    public int GetMaxHealth(int factor) => factor * GetSkill(EnumSkill.Health);

    public void RestoreHealth(int factor) => health = GetMaxHealth(factor);

    /// <summary>So many whole hundredths of the full health.</summary>
    public int GetMaxHealthPercent(int percent, int factor) => percent * (GetMaxHealth(factor) / 100);

    public int GetSkill(EnumSkill skill) => skills.skill[(int)skill].score;

    public int GetBaseSkill(EnumBaseSkill skill) => skills.base_skill[(int)skill].score;

    /// <summary>A copy with skills, look and items of its own; without <paramref name="armor"/> every slot is bare.</summary>
    public ClassGlobalUnit Clone(bool armor)
    {
        var copy = (ClassGlobalUnit)MemberwiseClone();
        copy.skills = skills.Clone();
        copy.body = Array.ConvertAll(body, choice => choice.Clone());
        copy.item = Array.ConvertAll(item, owned => owned.Clone());
        copy.armor = Array.ConvertAll(this.armor, slot => armor ? slot.Clone() : new ClassInt(0));
        return copy;
    }
}

/// <summary>A list of numbers of which the first is the chosen one and the others are variants.</summary>
public class ClassInt
{
    public int[] value = [];

    public ClassInt()
    {
    }

    public ClassInt(params int[] values) => value = values;

    public ClassInt Clone() => new([.. value]);
}

/// <summary>A named character.</summary>
public class ClassUnit
{
    public string name = "";
    public string name_text = "";
    public int name_index;
    public int age;
    /// <summary>The character's position in <see cref="sc_info.unit_info"/>.</summary>
    public int unit_info;
    public ResourcesTexture image = new();
    public int[] relation = new int[1];
    /// <summary>What the character remembers of conversations.</summary>
    public int[] dialog = new int[10];
    /// <summary>The text rows of the character's life story.</summary>
    public int[] history = new int[10];
}

/// <summary>Where a named character is.</summary>
public class ClassUnitInfo
{
    public EnumUnitStatus status;
    public int building_clan;
    public int building;
    public int timer;
}

/// <summary>What a hero costs to hire and to keep.</summary>
public class ClassHeroInfo
{
    public int price = 1000;
    public int week_price = 100;
}

/// <summary>What a recruit costs.</summary>
public class ClassInfo
{
    public int create_solder_price = 50;
}

/// <summary>The default clothes and shoes of one body set.</summary>
public class ClassBodyType
{
    public int[] body = [];
    public int[] foot = [];
}

/// <summary>Fills the arrays that records are born with.</summary>
public static class Records
{
    public static T[] Make<T>(int count) where T : new() => Make(count, static () => new T());

    public static T[] Make<T>(int count, Func<T> make)
    {
        var records = new T[count];
        for (int i = 0; i < count; i++)
        {
            records[i] = make();
        }

        return records;
    }
}
