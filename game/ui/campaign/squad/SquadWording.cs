/// <summary>Captions that the army's windows share.</summary>
public static class SquadWording
{
    /// <summary>"Captives (7)".</summary>
    public static string Counted<T>(string name, T heads) => sc_language.Join(name, " (", $"{heads}", ")");

    /// <summary>"Archer (2)": of those who are gone nobody asks who was wounded.</summary>
    public static string Gone(ClassGlobalTypeUnit entry) =>
        sc_info.instance.GetUnitName(ClassGlobalTypeUnit.Of(entry.clan, entry.type, entry.count));

    /// <summary>"Squad  12 / 40".</summary>
    public static string Strength(int count, int limit) =>
        sc_language.Join(sc_language.instance[HudText.Squad], "  ", $"{count} / {limit}");
}
