/// <summary>What is happening to a town or castle.</summary>
public enum EnumBuildStatus
{
    Normal = 0,
    Siege = 1,
    Attack = 2,
}

/// <summary>One of the five places for a business of the player's in a town.</summary>
public class ClassBuildBuisnes
{
    public bool start;
    public bool trader;
    public bool provider;
    /// <summary>A kind of the catalogue's <c>buisnese_create</c>; 0 is an empty place.</summary>
    public int type;
    public int workers_count;
    public int animals_count;
    /// <summary>Catalogue numbers of its fittings, of what it has made, and of its fodder.</summary>
    public List<int> objects = [];
    public List<int> product = [];
    public List<int> food = [];
}

/// <summary>What a character or an army remembers of its talks with the player.</summary>
public enum EnumDialogParam
{
    Acquainted = 0,
    WasRude = 1,
    PaidForLife = 2,
    PlayerPaidForLife = 3,
    GaveThroneRight = 4,
    GaveLordsSupport = 5,
}
