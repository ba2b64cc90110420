/*
 * Builds unit templates from the tables in source: looks, clothes and skill scores. Soldier runs
 * the whole chain for a troop type, while Civilian stops after looks and training and leaves its
 * caller to add clothes with Dress and Hand. Order matters: Train overwrites scores, so scaling or
 * setting a skill comes after it, and Hand replaces what Dress gave. Looks and clothes are lists
 * of choices until MakeIndividual cuts each to one pick, so it follows the dressing. Item number 0
 * stands for an empty slot.
 */
using static EnumSkill;

namespace Oathfield.Tools;

/// <summary>Gives templates their clothes, looks and skills.</summary>
internal sealed class Outfitter(BaseData source, ClassObject[] objects)
{
    public const int LordRank = 5;
    /// <summary>The rules count health in whole hundredths, so nobody has under 100 points of it.</summary>
    private const int LeastHealth = 10;
    private const int HeadsPerSkin = 4;
    private const int BeardChoices = 19;

    private static readonly EnumSkill[] MeleeSkills = [OneHanded, TwoHanded, Polearm];
    private static readonly EnumSkill[] ShootingSkills = [Bow, Crossbow, Throwing];

    /// <summary>
    /// Where items share a model, the first one keeps it; without DistinctBy the second would make
    /// ToDictionary throw.
    /// </summary>
    private readonly Dictionary<string, int> numbers =
        source.Items.DistinctBy(item => item.Model).ToDictionary(item => item.Model, item => item.No);

    /// <summary>The number of the item with a model; a path that ends after its family is nothing.</summary>
    public int NumberOf(string model)
    {
        if (model.EndsWith('/'))
        {
            return 0;
        }

        return numbers.TryGetValue(model, out int number) ? number : throw new InvalidDataException($"No item is '{model}'.");
    }

    public Outfit OutfitOf(string people, int rank) =>
        Array.Find(source.Wardrobes, outfit => outfit.People == people && outfit.Rank == Math.Min(rank, Troop.EliteRank))
        ?? throw new InvalidDataException($"The wardrobes lack rank {rank} of '{people}'.");

    /// <summary>
    /// No models give a list holding a single 0, so MakeIndividual has something to pick even for
    /// an empty slot.
    /// </summary>
    public int[] Numbers(string family, IEnumerable<string> models) =>
        [.. models.Select(model => NumberOf($"{family}/{model}")).DefaultIfEmpty()];

    public ClassGlobalUnit Soldier(int clan, EnumSoldierTypes type, string people, Skin skin)
    {
        var troop = Troop.Of(type);
        var soldier = new ClassGlobalUnit { name = $"{type}", soldier_type = type, body = Looks(skin, woman: false) };
        Dress(soldier, people, troop);
        Train(soldier, troop.Rank);
        // Train has just assigned the level, so the extra one for riders of the middle ranks must
        // be added after it.
        if (troop is { Mounted: true, Rank: > 0 and < Troop.EliteRank })
        {
            soldier.level++;
        }

        var arm = Array.Find(source.Arms, row => row.Fits(troop)) ?? new ArmSkills();
        int edge = source.Drills.Where(drill => drill.Clan == clan && drill.Arm == troop.Arm && drill.Mounted == troop.Mounted)
            .Sum(drill => drill.Edge);
        Scale(soldier, [Health], arm.Health, edge, LeastHealth);
        Scale(soldier, MeleeSkills, arm.Melee, edge, least: 1);
        Scale(soldier, ShootingSkills, arm.Shooting, edge, least: 1);
        return soldier;
    }

    /// <summary>Someone who is no kind of soldier, still without clothes.</summary>
    public ClassGlobalUnit Civilian(string name, int rank, Skin skin, bool woman)
    {
        var person =
            new ClassGlobalUnit { name = name, soldier_type = EnumSoldierTypes.none, man = woman ? 1 : 0, body = Looks(skin, woman) };
        Train(person, rank);
        return person;
    }

    public void Dress(ClassGlobalUnit template, string people, Troop troop)
    {
        var outfit = OutfitOf(people, troop.Rank);
        template.Give(EnumUnitArmor.Helmet, Numbers("helmet", ByRole(outfit.Helmets)));
        template.Give(EnumUnitArmor.BodyArmour, Numbers("body", ByRole(outfit.Bodies)));
        template.Give(EnumUnitArmor.Boots, Numbers("boots", outfit.Boots));
        template.Give(EnumUnitArmor.Shield, Numbers("shield", troop.Shoots ? [] : outfit.Shields));
        template.Give(EnumUnitArmor.Horse, Numbers("horse", troop.Mounted ? outfit.Horses : []));

        // Shooting is tested before riding: a mounted archer gets only the last and lightest
        // piece, other riders only the first, and men on foot keep the whole list.
        IEnumerable<string> ByRole(string[] heavyFirst) =>
            troop.Shoots ? heavyFirst.TakeLast(1) : troop.Mounted ? heavyFirst.Take(1) : heavyFirst;
    }

    /// <summary>Each family among the models replaces the list of its slot.</summary>
    public void Hand(ClassGlobalUnit template, string[] gear)
    {
        // A path ending in '/' has number 0 and so no type to read; it counts as a helmet,
        // whatever its family. Other items name their slot by their type, so the item types and
        // EnumUnitArmor must keep matching numbers.
        foreach (var slot in gear.GroupBy(model => model.EndsWith('/')
            ? EnumUnitArmor.Helmet : (EnumUnitArmor)objects[NumberOf(model)].type))
        {
            template.Give(slot.Key, slot.Select(NumberOf));
        }
    }

    /// <summary>A character is one person: of every list of looks and clothes, one choice stays.</summary>
    public static void MakeIndividual(ClassGlobalUnit template)
    {
        foreach (var choices in template.body.Concat(template.armor))
        {
            choices.value = [Rand.Pick(choices.value)];
        }

        // Hair and beard colours were picked separately above, so the beard takes over the hair's
        // result or the two could differ.
        template.body[(int)EnumBodyType.BeardColor] = template.body[(int)EnumBodyType.HairColor].Clone();
    }

    /// <summary>The choices of each <see cref="EnumBodyType"/>, as positions in the lists of the base's tables.</summary>
    public static ClassInt[] Looks(Skin skin, bool woman)
    {
        // A number listed twice, such as 6 here or 0 among the colours, weighs double when one is
        // picked.
        int[] hair = woman ? [1, 2, 3, 5] : skin == Skin.Eastern ? [1, 6, 6, 8] : [1, 2, 3, 4, 10];
        int[] colours = skin == Skin.Fair ? [1, 2, 3, 4, 5, 6, 7, 9] : [0, 0, 1, 2, 9];
        int[] beards = woman ? [0] : [.. Enumerable.Range(0, BeardChoices)];
        // Each skin owns a block of four heads: a skin of value 2 gets 8 to 11.
        int[] heads = [.. Enumerable.Range((int)skin * HeadsPerSkin, HeadsPerSkin)];
        return [new(heads), new(hair), new(beards), new(0), new(colours), new([.. colours])];
    }

    public static void Set(ClassGlobalUnit template, EnumSkill skill, int score) => template.skills.skill[(int)skill].score = score;

    private static void Scale(ClassGlobalUnit template, EnumSkill[] skills, int percent, int edge, int least)
    {
        foreach (var skill in skills)
        {
            // Adding 5000 before the division rounds to the nearest whole: a score of 45 at 110
            // percent with an edge of 5 is 519750, and 524750 / 10000 gives 52 where plain
            // division would give 51.
            Set(template, skill, Math.Clamp((template.GetSkill(skill) * percent * (100 + edge) + 5000) / 10_000, least, 100));
        }
    }

    private void Train(ClassGlobalUnit template, int rank)
    {
        // Single throws unless exactly one row has this rank.
        var skills = source.Ranks.Single(row => row.Rank == rank);
        template.level = skills.Level;
        template.skills.base_skill[(int)EnumBaseSkill.Strength].score = skills.Strength;
        template.skills.base_skill[(int)EnumBaseSkill.Agility].score = skills.Agility;
        Set(template, Health, skills.Health);
        Set(template, Athletics, skills.Athletics);
        Set(template, Endurance, skills.Endurance);
        Set(template, Shield, skills.Shield);
        Set(template, Riding, skills.Riding);
        foreach (var skill in MeleeSkills.Concat(ShootingSkills))
        {
            Set(template, skill, skills.Weapon);
        }
    }
}
