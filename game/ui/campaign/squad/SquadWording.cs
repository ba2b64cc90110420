/// <summary>Captions that the army's windows share.</summary>
public static class SquadWording
{
    /// <summary>"Captives (7)".</summary>
    public static string Counted<T>(string name, T heads) => sc_language.Join(name, " (", $"{heads}", ")");

    /// <summary>"Squad  12 / 40".</summary>
    public static string Strength(int count, int limit) =>
        sc_language.Join(sc_language.instance[HudText.Squad], "  ", $"{count} / {limit}");
}
