namespace Oathfield.Scenes;

/// <summary>The portraits of named characters: head and shoulders, with the hair, the beard and the armour that the figure wears.</summary>
public static class Likenesses
{
    private static readonly Framing Bust = new() { Turn = Quaternion.FromEuler(0, 162, 0), Centre = new(0, 1.62f, 0), Reach = 0.235f };

    /// <summary>Says all that the picture shows, so that it can be made without the catalogue.</summary>
    public static string PathOf(ClassGlobalUnit character, sc_info info)
    {
        string head = info.res_head_player[character.man].path[Chosen(EnumBodyType.Head)];
        string hair = Chosen(EnumBodyType.Hair) > 0 ? info.res_hair_player[character.man].path[Chosen(EnumBodyType.Hair)] : "";
        int beard = character.man == 0 ? Chosen(EnumBodyType.Beard) : 0;
        string? body = info.objects[character.armor[(int)EnumUnitArmor.BodyArmour].value[0]].res_objects.path.FirstOrDefault();
        return $"likeness/{head}+{hair}+{Dye(EnumBodyType.HairColor)}+{beard}+{Dye(EnumBodyType.BeardColor)}+{body}+{character.clan}";

        int Chosen(EnumBodyType part) => character.body[(int)part].value[0];

        string Dye(EnumBodyType part) => Functions.GetTegColor(info.color_player_hair[Chosen(part)])[1..7];
    }

    [Resource("likeness/*")]
    private static Texture? Picture(string path)
    {
        if (path.Split('+') is not [var head, var hair, var hairDye, var beard, var beardDye, var body, var clan])
        {
            return null;
        }

        var person = new Extra($"{head} {hair} {body}") { Clan = int.Parse(clan), IsStill = true };
        return Portraits.Of(new Template(path, () => Groomed(person.Build(), hair.Length == 0, hairDye, int.Parse(beard), beardDye)), Bust);
    }

    private static Entity Groomed(Entity sitter, bool bald, string hairDye, int beard, string beardDye)
    {
        var head = sitter.GetInChildren<Figure>()!.Bone("head");
        var (hair, beards) = (head.Children[^1], head.FindBelow("beards"));
        Dye(hair, hairDye);
        hair.Active = !bald;
        if (beards.Alive() && beard > 0 && beard <= beards.ChildCount)
        {
            Dye(beards.Child(beard - 1), beardDye);
        }

        return sitter;

        static void Dye(Entity part, string hex)
        {
            part.Active = true;
            Wearer.Dye(part, Color.Hex(Convert.ToUInt32(hex, 16)));
        }
    }
}
