using Oathfield.Art.Models.Kit;
using static EnumUnitArmor;

namespace Oathfield.Scenes;

/// <summary>
/// Gives the townspeople, who are described as westerners, the faces and the dress of the place. Their templates and the catalogue
/// are read anew for every scene, and what is changed here is never saved.
/// </summary>
internal sealed class LocalDress(sc_info info)
{
    /// <summary>The templates before the knight's are the civilians.</summary>
    private const int Knight = Interiors.Knight;

    private static readonly EnumBodyType[] Complexion = [EnumBodyType.Head, EnumBodyType.HairColor, EnumBodyType.BeardColor];

    private static readonly string[] Dyes = ["teal/linen", "crimson/tan", "navy/linen", "linen/brown", "white/teal", "olive/linen"];
    private static readonly string[] Shawls = ["white/teal", "tan/crimson/v1", "black/saffron", "white/crimson/v1", "sky/navy"];
    private static readonly string[] SouthernHats = ["turban/white/white/v3", "keffiyeh/linen/linen", "turban/tan/linen/v8"];
    private static readonly string[] NorthernHats = ["fur-cap/umber/v5/ragged", "hood/brown/ragged", "hood/grey/ragged"];

    private static readonly bool[] FaceShown = [true, true, false, false];

    /// <summary>Where a people's poorest soldiers wear one of these coats, everybody does.</summary>
    private static readonly string[] EasternCoats = ["deel", "hanfu", "kimono", "attush"];

    /// <param name="nativeClan">Whose people live in the place, whoever holds it.</param>
    public void PutOn(int nativeClan, Style land)
    {
        var people = info.clan[sc_town.Townspeople].units;
        var troops = info.clan[nativeClan].units.Where(unit => !unit.character).OrderBy(unit => unit.level).ToList();
        if (troops is not [var recruit, ..])
        {
            return;
        }

        var guard = troops.FindLast(unit => unit.armor[(int)Horse].value is [0] && unit.armor[(int)Bow].value is [0]) ?? troops[^1];
        foreach (var slot in (EnumUnitArmor[])[Helmet, BodyArmour, Boots])
        {
            people[Knight].armor[(int)slot] = guard.armor[(int)slot].Clone();
        }

        string? eastern = KindsOf(recruit, BodyArmour).FirstOrDefault(EasternCoats.Contains);
        bool isSouthern = land.IsSouthern || troops.Exists(unit => KindsOf(unit, Helmet).Any(kind => kind is "turban" or "keffiyeh"));
        foreach (var (number, person) in people.Take(Knight + 1).Index())
        {
            Array.ForEach(Complexion, part => person.body[(int)part] = recruit.body[(int)part].Clone());
            if (number < Knight)
            {
                Clothe(person, number);
            }
        }

        void Clothe(ClassGlobalUnit person, int number)
        {
            bool isWoman = person.man != 0, isNoble = KindsOf(person, BodyArmour).Any(kind => kind is "noble" or "gown");
            string dye = $"{Dyes[number % Dyes.Length]}{(isNoble ? "/rich" : "")}";
            if (eastern is not null)
            {
                Recut(person, BodyArmour, $"body/{(isWoman ? "wrap-gown" : eastern)}/{dye}");
                person.armor[(int)Helmet] = isWoman || isNoble ? new ClassInt(0) : recruit.armor[(int)Helmet].Clone();
            }
            else if (isSouthern)
            {
                Recut(person, BodyArmour, $"body/{(isWoman ? "abaya" : number % 4 == 0 ? "kaftan" : "robe")}/{dye}");
                Recut(person, Helmet, isWoman ? $"helmet/shawl/{Shawls[number % Shawls.Length]}" : Hat(SouthernHats, number));
            }
            else if (land.IsNorthern && !isWoman && number >= Visit.FirstCommoner)
            {
                Recut(person, Helmet, Hat(NorthernHats, number));
            }
        }
    }

    private static string Hat(string[] hats, int number) => $"helmet/{hats[number / 2 % hats.Length]}";

    private IEnumerable<string> KindsOf(ClassGlobalUnit person, EnumUnitArmor slot) =>
        person.armor[(int)slot].value.Where(item => item != 0).Select(item => info.objects[item].name.Split('/')[1]);

    /// <summary>A copy of what he wears, in another shape, so that the same thing on the player stays as it is.</summary>
    private void Recut(ClassGlobalUnit person, EnumUnitArmor slot, string model)
    {
        var worn = info.objects[person.armor[(int)slot].value[^1]];
        info.objects = [.. info.objects, new()
        {
            name = model, res_objects = new(model), type = (int)slot, info = [worn.info.FirstOrDefault(), 0, 0, 0],
            value = slot == Helmet ? FaceShown : worn.value,
        }];
        person.armor[(int)slot] = new ClassInt(info.objects.Length - 1);
    }
}
