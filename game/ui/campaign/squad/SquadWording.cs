/// <summary>The refusals of the army's and the camp's windows: rows of `gwn_help_simple`.</summary>
public static class SquadHint
{
    public const int NoMoney = 0;
    public const int CannotTake = 1;
    public const int NoRoom = 2;
    public const int SquadFull = 3;
    public const int LevelTooHigh = 6;
    public const int NoMaterials = 8;
}

/// <summary>Captions that the army's windows share.</summary>
public static class SquadWording
{
    /// <summary>"Captives (7)".</summary>
    public static string Counted<T>(string name, T heads) => sc_language.Join(name, " (", $"{heads}", ")");

    /// <summary>"Squad  12 / 40".</summary>
    public static string Strength(int count, int limit) =>
        sc_language.Join(sc_language.instance.global_menu[2], "  ", $"{count} / {limit}");
}
