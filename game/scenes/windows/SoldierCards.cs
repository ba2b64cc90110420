using Oathfield.Engine.Widgets;

namespace Oathfield.Scenes;

/// <summary>A list of kinds of soldiers, each with his likeness at the left and the sign of his arms on it.</summary>
internal sealed class SoldierCards : gui_units2
{
    private readonly Busts busts = new();

    protected override bool DrawPortrait(ClassGlobalUnit template, Rect row) => busts.Draw(template, row, icon_border);
}

/// <summary>The same for the army of a map object.</summary>
internal sealed class ArmyCards : gui_units
{
    private readonly Busts busts = new();

    protected override bool DrawPortrait(ClassGlobalUnit template, Rect row) => busts.Draw(template, row, icon_border);

    protected override void OnEnable() => busts.Forget();
}

/// <summary>Busts of soldiers in their helmets and armour.</summary>
internal sealed class Busts
{
    public const float SignShare = 0.42f;

    private const string Folder = "bust/";

    private static readonly Framing Bust = new() { Turn = Quaternion.FromEuler(0, 155, 0), Centre = new(0, 1.56f, 0), Reach = 0.32f };

    private readonly Dictionary<ClassGlobalUnit, Texture?> known = [];

    /// <summary>A named character has a portrait of his own.</summary>
    public static Texture? Of(ClassGlobalUnit soldier) => soldier.unit >= 1 && sc_info.instance.GetUnitAvatar(soldier) is { } portrait
        ? portrait
        : Resources.Load<Texture>(
            $"{Folder}{sc_info.instance.ArmsOf(soldier.clan)} "
            + $"{Worn(soldier, EnumUnitArmor.Helmet)} {Worn(soldier, EnumUnitArmor.BodyArmour)}");

    /// <summary>The sign of a common soldier's arms.</summary>
    public static Sprite? SignOf(ClassGlobalUnit soldier) => soldier.unit >= 1 ? null : sc_info.instance.GetUnitAvatar(soldier);

    /// <summary>Equipment may have changed.</summary>
    public void Forget() => known.Clear();

    /// <summary>Draws one at the left end of an immediate list's row.</summary>
    public bool Draw(ClassGlobalUnit soldier, Rect row, float border)
    {
        if (!known.TryGetValue(soldier, out var likeness))
        {
            known[soldier] = likeness = Of(soldier);
        }

        var frame = (row with { Width = row.Height }).Shrunk(border);
        Gui.DrawTexture(frame, Ui.Picture("skin/cell"));
        Gui.DrawTexture(frame.Shrunk(border / 2), likeness);
        var sign = frame.Size * SignShare;
        Gui.DrawTexture(new Rect(frame.Position + frame.Size - sign * 0.85f, sign), SignOf(soldier));
        return true;
    }

    /// <param name="sitter">The number of a clan, then an outfit.</param>
    [Resource(Folder + "*")]
    private static Texture Likeness(string sitter)
    {
        var extra = new Extra(sitter) { Clan = int.Parse(sitter.Split(' ')[0]), IsStill = true };
        return Portraits.Of(new Template("Likeness", extra.Build), Bust);
    }

    private static string? Worn(ClassGlobalUnit soldier, EnumUnitArmor slot) =>
        sc_info.instance.objects[soldier.armor[(int)slot].value[0]].res_objects.path.FirstOrDefault();
}
