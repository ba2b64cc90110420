using Oathfield.Engine.Widgets;

namespace Oathfield.Scenes;

/// <summary>A list of kinds of soldiers, each with his likeness at the left and the sign of his arms on it.</summary>
internal sealed class SoldierCards : gui_units2
{
    private const string Folder = "likeness/";
    private const float SignShare = 0.42f;

    private static readonly Framing Bust = new() { Turn = Quaternion.FromEuler(0, 155, 0), Centre = new(0, 1.56f, 0), Reach = 0.32f };

    private readonly Dictionary<ClassGlobalUnit, Texture?> likenesses = [];

    protected override bool DrawPortrait(ClassGlobalUnit template, Rect row)
    {
        if (!likenesses.TryGetValue(template, out var likeness))
        {
            string outfit = $"{Worn(template, EnumUnitArmor.Helmet)} {Worn(template, EnumUnitArmor.BodyArmour)}";
            likenesses[template] = likeness = Resources.Load<Texture>($"{Folder}{template.clan} {outfit}");
        }

        var frame = (row with { Width = row.Height }).Shrunk(icon_border);
        Gui.DrawTexture(frame, Ui.Picture("skin/cell"));
        Gui.DrawTexture(frame.Shrunk(icon_border / 2), likeness);
        var sign = frame.Size * SignShare;
        Gui.DrawTexture(new Rect(frame.Position + frame.Size - sign * 0.85f, sign), script_info!.GetUnitAvatar(template));
        return true;
    }

    /// <param name="sitter">The number of a clan, then an outfit.</param>
    [Resource(Folder + "*")]
    private static Texture Likeness(string sitter)
    {
        var extra = new Extra(sitter) { Clan = int.Parse(sitter.Split(' ')[0]), IsStill = true };
        return Portraits.Of(new Template("Likeness", extra.Build), Bust);
    }

    private string? Worn(ClassGlobalUnit soldier, EnumUnitArmor slot) =>
        script_info!.objects[soldier.armor[(int)slot].value[0]].res_objects.path.FirstOrDefault();
}
