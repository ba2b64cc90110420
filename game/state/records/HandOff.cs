/// <summary>A line that a battle leaves for the campaign map.</summary>
public class ClassFIMessage
{
    /// <summary>A row of the campaign's info lines.</summary>
    public int text;
    public Color color;
}

/// <summary>The rams, towers and fire stones that one side brings.</summary>
public class ClassFightTeam
{
    public List<ClassInventoryItem> siege_ram = [];
    public List<ClassInventoryItem> siege_ram2 = [];
    public List<ClassInventoryItem> siege_tower = [];
    public List<ClassInventoryItem> siege_tower2 = [];
    public int fire_stone;
}

/// <summary>What a battle is worth to the player.</summary>
public class ClassFIInfo
{
    public int fame;
    public int respect;
    public int throne;
    public int spirit;
    public int stamina;
    public int player_count;
    public int friend_count;

    /// <summary>What the fallen do to the player's spirit and stamina, when the map is back. Allies share the toil.</summary>
    public void BookFallen(int own, int enemy)
    {
        spirit = 2 * (enemy - (int)(1.5f * own));
        int shares = player_count > 0 ? (player_count + friend_count) / player_count : 0;
        stamina = shares > 0 ? (int)(1f / shares * enemy * 5) : 0;
    }
}

/// <summary>What a tavern knows of one hero's whereabouts.</summary>
public class ClassFIHeroInfo
{
    public bool know;
    public bool pay;
    public int pay_price;
    /// <summary>The name rows of the place and of its surroundings.</summary>
    public int build;
    public int build_near;
    public int clan;
}

/// <summary>Who and what is to be found in the town being visited.</summary>
public class ClassFIBuildInfo
{
    public int build_index;
    public bool bookseller;
    public bool traveler;
    public List<int> books = [];
    /// <summary>Positions among the content set's heroes of those who stay here.</summary>
    public List<int> heroes = [];
    public List<ClassFIHeroInfo> heroes_info = [];
    /// <summary>How many soldiers of its streets have joined the player.</summary>
    public int hired;
}
