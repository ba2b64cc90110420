using Oathfield.Art.Heraldry;

/// <summary>
/// What each side wears: the colour and arms of the clan that leads it. An army holds men of many clans, and a clan may meet
/// its like, so the dress goes by side, and a side whose colour could be mistaken for another's changes it.
/// </summary>
public sealed class Liveries : StageSystem
{
    private readonly Dictionary<int, (Tincture Colour, Material Cloth)> worn = [];

    /// <param name="clan">Decides only for the first man of a side.</param>
    public static Material Of(int team, int clan) => Stage.Get<Liveries>().Choose(team, clan);

    public override void SceneUnloaded() => worn.Clear();

    private static bool IsDark(Tincture colour) => colour is not (Tincture.Red or Tincture.Gold);

    private Material Choose(int team, int clan)
    {
        if (worn.TryGetValue(team, out var known))
        {
            return known.Cloth;
        }

        var arms = Arms.Of(clan);
        var picture = Resources.Load<Texture>($"flags/{clan}");
        if (worn.Values.Any(other => Clash(other.Colour, arms.First)))
        {
            arms = Recoloured(arms, Array.Find(Spare, spare => !worn.Values.Any(other => Clash(other.Colour, spare))));
            picture = HeraldryPainter.Flag(arms);
        }

        var cloth = new Material("Livery") { Color = Arms.ColorOf(arms.First), MainTexture = picture };
        worn[team] = (arms.First, cloth);
        return cloth;
    }

    private static Tincture[] Spare => [Tincture.Red, Tincture.Blue, Tincture.Gold];

    /// <summary>At a distance all the dark tinctures look alike.</summary>
    private static bool Clash(Tincture one, Tincture other) => one == other || (IsDark(one) && IsDark(other));

    private static Arms Recoloured(Arms arms, Tincture colour) => arms with
    {
        First = colour,
        Second = arms.Second is Tincture.Gold or Tincture.Silver ? arms.Second : colour,
        ChargeTincture = arms.ChargeTincture == arms.First ? colour : arms.ChargeTincture,
    };
}
