using Oathfield.Art.Heraldry;

/// <summary>
/// What each side wears: the arms of the clan that leads it, on the colour that the side has on the screen. An army holds men of
/// many clans, and a clan may meet its like, so the dress goes by side.
/// </summary>
public sealed class Liveries : StageSystem
{
    private static readonly Tincture[] SideColours = [Tincture.Blue, Tincture.Red, Tincture.Green];

    private readonly Dictionary<int, Material> worn = [];
    private readonly Dictionary<(int Team, int Clan), Material> sewn = [];

    /// <param name="clan">Decides only for the first man of a side.</param>
    public static Material Of(int team, int clan) => Stage.Get<Liveries>().Choose(team, clan);

    /// <summary>What a side would wear under that clan; asking settles nothing.</summary>
    public static Material Sample(int team, int clan)
    {
        var sewn = Stage.Get<Liveries>().sewn;
        return sewn.GetValueOrDefault((team, clan))
            ?? (sewn[(team, clan)] = Sew(clan, SideColours.HasIndex(team) ? SideColours[team] : null));
    }

    /// <summary>The dress of somebody who is on no side, by the number of his arms.</summary>
    public static Material OfArms(int number) =>
        new("Livery") { Color = Arms.ColorOf(Arms.Of(number).First), MainTexture = Resources.Load<Texture>($"flags/{number}") };

    /// <summary>Where a side has no enemy to be told from, it may wear its own colours, given by the number of its arms.</summary>
    public static void WearArms(int team, int number) => Stage.Get<Liveries>().worn[team] = OfArms(number);

    public override void SceneUnloaded()
    {
        worn.Clear();
        sewn.Clear();
    }

    private Material Choose(int team, int clan) => worn.GetValueOrDefault(team) ?? (worn[team] = Sample(team, clan));

    private static Material Sew(int clan, Tincture? sideColour)
    {
        int number = sc_info.instance.ArmsOf(clan);
        var arms = Arms.Of(number);
        var colour = sideColour ?? arms.First;
        var picture = colour == arms.First ? Resources.Load<Texture>($"flags/{number}") : HeraldryPainter.Flag(Recoloured(arms, colour));
        return new Material("Livery") { Color = Arms.ColorOf(colour), MainTexture = picture };
    }

    private static bool IsMetal(Tincture tincture) => tincture is Tincture.Gold or Tincture.Silver;

    /// <summary>A field of two colours becomes one, and its charge must then be of a metal to be seen.</summary>
    private static Arms Recoloured(Arms arms, Tincture colour) => arms with
    {
        First = colour,
        Second = IsMetal(arms.Second) ? arms.Second : colour,
        ChargeTincture = IsMetal(arms.ChargeTincture) ? arms.ChargeTincture
            : arms.ChargeTincture == arms.First && IsMetal(arms.Second) ? colour
            : Tincture.Gold,
    };
}
