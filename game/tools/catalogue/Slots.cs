namespace Oathfield.Tools;

/// <summary>A template's equipment lists, as the authoring commands read and write them.</summary>
public static class Slots
{
    /// <summary>Replaces a slot's list with one of its own.</summary>
    public static void Give(this ClassGlobalUnit template, EnumUnitArmor slot, params IEnumerable<int> items)
    {
        template.armor[(int)slot].value = [.. items];
    }

    public static int[] Choices(this ClassGlobalUnit template, EnumUnitArmor slot) => template.armor[(int)slot].value;

    public static bool Carries(this ClassGlobalUnit template, EnumUnitArmor slot) => template.Choices(slot)[0] != 0;

    /// <summary>Every shield, weapon and bow, and perhaps horse, that the template may carry.</summary>
    public static IEnumerable<int> Loot(ClassGlobalUnit template, bool withHorse)
    {
        var last = withHorse ? EnumUnitArmor.Horse : EnumUnitArmor.Bow;
        return template.armor[(int)EnumUnitArmor.Shield..((int)last + 1)].SelectMany(slot => slot.value).Where(item => item != 0);
    }

    /// <summary>Item numbers from a text such as "380-386 420".</summary>
    public static int[] Numbers(string runs) => [.. runs.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(run =>
    {
        int[] ends = [.. run.Split('-').Select(int.Parse)];
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    })];
}
