using Oathfield.Art.Models;

namespace Oathfield.Scenes;

/// <summary>The portraits of named characters: the head with the hair and the beard that the figure wears.</summary>
public static class Likenesses
{
    private static readonly Framing Bust = new() { Turn = Quaternion.FromEuler(-4, 0, 0) * Quaternion.FromEuler(0, 162, 0) };

    /// <summary>Says all that the picture shows, so that it can be made without the catalogue.</summary>
    public static string PathOf(ClassGlobalUnit character, sc_info info)
    {
        string head = info.res_head_player[character.man].path[Chosen(EnumBodyType.Head)];
        string hair = Chosen(EnumBodyType.Hair) > 0 ? info.res_hair_player[character.man].path[Chosen(EnumBodyType.Hair)] : "";
        int beard = character.man == 0 ? Chosen(EnumBodyType.Beard) : 0;
        return $"likeness/{head}+{hair}+{Dye(EnumBodyType.HairColor)}+{beard}+{Dye(EnumBodyType.BeardColor)}";

        int Chosen(EnumBodyType part) => character.body[(int)part].value[0];

        string Dye(EnumBodyType part) => Functions.GetTegColor(info.color_player_hair[Chosen(part)])[1..7];
    }

    [Resource("likeness/*")]
    private static Texture? Picture(string path) => path.Split('+') is [var head, var hair, var hairDye, var beard, var beardDye]
        && ItemModels.Describe(head) is { } face
            ? Portraits.Of(new Template(path, () => Sitter(face, hair, hairDye, int.Parse(beard), beardDye)), Bust)
            : null;

    private static Entity Sitter(Design face, string hair, string hairDye, int beard, string beardDye)
    {
        var sitter = ItemPictures.Sitter(face);
        var beards = sitter.Child(0).Find("beards");
        if (hair.Length > 0)
            Dye(Resources.Need<Template>(hair).Instantiate(sitter), hairDye);

        if (beards.Alive() && beard > 0 && beard <= beards.ChildCount)
            Dye(beards.Child(beard - 1), beardDye);

        return sitter;

        static void Dye(Entity part, string hex)
        {
            part.Active = true;
            sc_body_screen.Dye(part, Color.Hex(Convert.ToUInt32(hex, 16)));
        }
    }
}
