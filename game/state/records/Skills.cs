/// <summary>The attributes and skills of one unit.</summary>
public class ClassSkills
{
    public const int BaseSkillCount = 5;
    public const int SkillCount = 30;

    /// <summary>Points that are still to be spent.</summary>
    public int score;
    public int experience;
    public ClassBaseSkill[] base_skill = Records.Make<ClassBaseSkill>(BaseSkillCount);
    public ClassSkill[] skill = Records.Make<ClassSkill>(SkillCount);

    public ClassSkills Clone()
    {
        var copy = (ClassSkills)MemberwiseClone();
        copy.base_skill = Array.ConvertAll(base_skill, one => one.Clone());
        copy.skill = Array.ConvertAll(skill, one => one.Clone());
        return copy;
    }
}

/// <summary>One attribute of a unit.</summary>
public class ClassBaseSkill
{
    public int score;
    /// <summary>Skill points that were granted through this attribute.</summary>
    public int score_skills;

    public ClassBaseSkill Clone() => (ClassBaseSkill)MemberwiseClone();
}

/// <summary>One skill of a unit.</summary>
public class ClassSkill
{
    public int score;
    public int experience;

    public ClassSkill Clone() => (ClassSkill)MemberwiseClone();
}

/// <summary>The tables that govern levels and skills.</summary>
public class ClassAllSkillInfo
{
    /// <summary>What a single use can teach.</summary>
    private const int MostPractice = 1000;

    public int max_level = 50;
    public int max_base_score = 100;
    public int max_score = 100;
    /// <summary>Free points for each level gained.</summary>
    public int base_score_plus = 3;
    /// <summary>Skill points for each attribute point.</summary>
    public int score_plus = 15;
    /// <summary>The roll of a persuasion test lies below this.</summary>
    public int conviction_random = 120;
    public ClassBaseSkillInfo[] base_skill = Records.Make<ClassBaseSkillInfo>(ClassSkills.BaseSkillCount);
    public ClassSkillInfo[] skill = Records.Make<ClassSkillInfo>(ClassSkills.SkillCount);
    public ClassSkillManType[] skill_man_type = [];
    /// <summary>The order in which skills are listed.</summary>
    public EnumSkill[] skill_list = new EnumSkill[ClassSkills.SkillCount];
    /// <summary>The experience that leads out of each level, from level 1 on.</summary>
    public int[] experience_max = [];
    public Color base_skill_color = Color.White;
    public Color skill_color = Color.White;

    /// <summary>The experience that a skill needs for its next point.</summary>
    public int GetSkillExpMax(int score) => score * 10 + 100;

    /// <summary>Using a skill trains it. Answers with the experience and the points that this was worth.</summary>
    public (int Experience, int Points) Practise(ClassSkill trained, int use)
    {
        if (trained.score >= max_score)
        {
            return default;
        }

        int experience = Math.Clamp(use, 0, MostPractice);
        int before = trained.score;
        trained.experience += experience;
        while (trained.experience > GetSkillExpMax(trained.score))
        {
            trained.score++;
            trained.experience -= GetSkillExpMax(trained.score);
        }

        trained.score = Math.Min(trained.score, max_score);
        trained.experience = Math.Max(trained.experience, 0);
        return (experience, trained.score - before);
    }
}

/// <summary>What one attribute is and which skills belong to it.</summary>
public class ClassBaseSkillInfo
{
    public EnumBaseSkill name;
    public ResourcesTexture image = new();
    public int name_index;
    public int type;
    public int factor;
    public int[] skills = [];
}

/// <summary>What one skill is and how it counts.</summary>
public class ClassSkillInfo
{
    /// <summary>The <see cref="type"/> of skills that all characters of a party add up.</summary>
    public const int SummedType = 3;

    public EnumSkill name;
    public ResourcesTexture image = new();
    public int name_index;
    public int base_skill;
    public int type;
    /// <summary>The profession that the skill gives, an <see cref="EnumSkillManType"/>.</summary>
    public int type_man;
    /// <summary>The skill that counts with this one when the best member is chosen; 0 for none.</summary>
    public int second_skill;
    public int factor;
    /// <summary>The text rows of the ways in which the skill is learned.</summary>
    public int[] experience = [];
}

/// <summary>A profession.</summary>
public class ClassSkillManType
{
    public EnumSkillManType type;
    public ResourcesTexture icon = new();
    public ResourcesSprite icon_sprite = new();
    public int skill;
    public int skill_second;
}

/// <summary>Who in a party is best at a skill.</summary>
public class ClassReturnSquadSkill
{
    public int skill;
    /// <summary>The member's position in the army.</summary>
    public int unit;

    // No rule reads these.
    public bool has;
    public int skill_count;
}

/// <summary>Whether a unit may use an object, with the line that says so.</summary>
public class ClassReturnSkillPermission
{
    public bool permission;
    public string text = "";
    public Color color;
}

/// <summary>The skills that one background gives a new player.</summary>
public class ClassStartHistory
{
    public EnumStartHistory name;
    public int level;
    public int[] skill = [];
    public int[] base_skill = [];
}

/// <summary>Which campaign rules hold at one difficulty.</summary>
public class ClassDifficulty
{
    public string name = "";
    public bool squad_fight_spirit;
    public bool squad_food;
    public bool squad_stamina;
    public bool animal_food;
    public bool item_permission;
    public int level;
    public int retreat;
}

/// <summary>A book that can be read in camp.</summary>
public class ClassBook
{
    /// <summary>The book's catalogue object.</summary>
    public int index;
    public EnumSkill skill_first;
    public EnumSkill skill_second;
    public bool readed;
    public float process;
}
