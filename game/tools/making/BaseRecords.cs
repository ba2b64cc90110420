using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>The small, hand-written files under content/base that the catalogue is made from.</summary>
public sealed class BaseData
{
    public const string CorrectionsFile = "base/corrections.json";
    public const string DrillsFile = "base/drills.json";

    public readonly ItemKind[] Kinds = Read<ItemKind>("item-kinds");
    public readonly BaseItem[] Items = Read<BaseItem>("items");
    public readonly Outfit[] Wardrobes = Read<Outfit>("wardrobes");
    public readonly RankSkills[] Ranks = Read<RankSkills>("ranks");
    public readonly ArmSkills[] Arms = Read<ArmSkills>("arms");
    public Drill[] Drills = ContentJson.Read<Drill[]>(DrillsFile);
    public readonly BaseClan[] Clans = Read<BaseClan>("clans");
    public readonly Band[] Bands = Read<Band>("bands");
    public readonly BaseSoldier[] Soldiers = Read<BaseSoldier>("soldiers");
    public readonly Person[] Persons = Read<Person>("persons");
    public readonly Muster[] Musters = Read<Muster>("musters");
    public readonly StartKit[] StartKits = Read<StartKit>("start-kits");
    public readonly Treaty[] Treaties = Read<Treaty>("treaties");
    /// <summary>Authoring commands that run when everything else is made.</summary>
    public string[] Corrections = ContentJson.Read<string[]>(CorrectionsFile);

    private static T[] Read<T>(string name) => ContentJson.Read<T[]>($"base/{name}.json");
}

/// <summary>What all items with some models, or of one named kind, have in common.</summary>
public sealed class ItemKind
{
    public string[] Models = [];
    public EnumObjectType Family;
    public int Variant;
    public int NameRow;
    public EnumObjectConditionGlobalType Upkeep;
    public EnumObjectConditionType Condition;
    public EnumProductPriceType PriceGroup;
    /// <summary>The price of each point of the first stat.</summary>
    public int PricePerPoint;
    public EnumWeaponMaterialType Sound;
    public EnumWeaponMaterial Parry;
    public EnumProjectile? Projectile;
    public string[] MoreModels = [];
    public bool ShowsHead;
    public bool ShowsBeard;
    public bool Lance;
    public bool Banner;
}

/// <summary>One item. Its model's path decides its kind and a weapon's reach; what is given here holds over the kind.</summary>
public sealed class BaseItem
{
    public int No;
    public string Model = "";
    public float[] Stats = [];
    public string? Kind;
    public int? Variant;
    public int? NameRow;
    public int? Price;
    /// <summary>The words for its state must agree with the gender of its name.</summary>
    public EnumObjectConditionType? Condition;
    public string[]? MoreModels;
}

/// <summary>What one people wears at one rank, by model. Riders take the first of a list and shooters the last; "" is nothing.</summary>
public sealed class Outfit
{
    public string People = "";
    public int Rank;
    public string[] Helmets = [];
    public string[] Bodies = [];
    public string[] Boots = [];
    public string[] Shields = [];
    public string[] Horses = [];
}

/// <summary>The level and the skills of one rank; rank 5 is that of lords.</summary>
public sealed class RankSkills
{
    public int Rank;
    public int Level;
    public int Health;
    public int Weapon;
    public int Athletics;
    public int Endurance;
    public int Shield;
    public int Riding;
    public int Strength;
    public int Agility;
}

/// <summary>What the soldiers of some arms have of their rank's health and skills, in percent. The first row that fits holds.</summary>
public sealed class ArmSkills
{
    public EnumSoldierGlobalTypes[] Arms = [];
    public bool Mounted;
    public int FromRank;
    public int Health = 100;
    public int Melee = 100;
    /// <summary>It decides range, aim and force at once, so a little of it goes a long way.</summary>
    public int Shooting = 100;

    public bool Fits(Troop troop) => Arms.Contains(troop.Arm) && Mounted == troop.Mounted && troop.Rank >= FromRank;
}

/// <summary>How much better or worse than their ranks one line of a clan's troops are, so that they are worth their price.</summary>
public sealed class Drill
{
    public int Clan;
    public EnumSoldierGlobalTypes Arm;
    public bool Mounted;
    /// <summary>In percent of their health and of their skill with weapons.</summary>
    public int Edge;
}

/// <summary>The complexions, in the order of the catalogue's heads.</summary>
public enum Skin
{
    Fair,
    Tanned,
    Olive,
    Dark,
    Eastern,
}

/// <summary>One clan: who they are and which troops and lords they have.</summary>
public sealed class BaseClan
{
    public int No;
    public string Name = "";
    public string Nation = "";
    public Color Color;
    public int NameRow;
    public int[] Titles = [];
    /// <summary>Whose wardrobe they wear.</summary>
    public string People = "";
    public Skin Skin;
    public EnumCultureProduct Culture;
    /// <summary>The first rank of each line of troops; the other three follow.</summary>
    public EnumSoldierTypes[] Troops = [];
    public EnumSoldierTypes[] Without = [];
    /// <summary>The share of riders in a common army, in percent.</summary>
    public int Riders;
    /// <summary>The place of the ruler among the town's templates; there is a lord and an army for every name row.</summary>
    public int FirstLord;
    public string LordNameRows = "";
    /// <summary>The clans in whose lands its armies gather, by turns, while it has none.</summary>
    public int[] Hosts = [1];
    /// <summary>The templates that run the weapon races, where that is not every line of troops.</summary>
    public int[] Racers = [];
}

/// <summary>One kind of outlaws, with an army in the lands of each host.</summary>
public sealed class Band
{
    public EnumUnitNation Nation;
    public int NameRow;
    public string People = "";
    public Skin Skin;
    /// <summary>The men of a gang. Coins are found by the head, and a crowd is slow: many weak men make the best prey.</summary>
    public int Least, Most;
    /// <summary>Only clans that hold land in every content set.</summary>
    public int[] Hosts = [];
    public EnumSoldierTypes[] Troops = [];
}

/// <summary>A soldier who belongs to no line of troops. His gear, by model, replaces the wardrobe's in its slots.</summary>
public sealed class BaseSoldier
{
    public int Clan;
    public EnumSoldierTypes Type;
    public string? People;
    public bool Shield = true;
    public string[] Gear = [];
}

/// <summary>Townspeople, tavern guests and heroes.</summary>
public sealed class Person
{
    /// <summary>The places among the town's templates, such as "10-34".</summary>
    public string At = "";
    public int NameRow;
    public EnumDialog Dialog;
    public bool Woman;
    public string? People;
    public int Rank;
    public string[] Gear = [];
    /// <summary>That of all he wears. It never heals, so that nobody hires a hero for the price of his clothes.</summary>
    public int Condition = 100;
    /// <summary>A hero's home clan.</summary>
    public int? Home;
    public Dictionary<EnumSkill, int> Skills = [];
    /// <summary>The text rows of a hero's life.</summary>
    public int[] Story = [];
}

/// <summary>Who raises a muster.</summary>
public enum Master
{
    Lord,
    King,
    Warlord,
    Town,
    Castle,
    Village,
}

/// <summary>A pattern of army, which every clan fills with its own troops.</summary>
public sealed class Muster
{
    public string Name = "";
    public Master Serves;
    /// <summary>The share of each rank, in percent.</summary>
    public int[] Ranks = [];
    /// <summary>The share of shooters among those on foot.</summary>
    public int Shooters;
    /// <summary>In percent of the clan's usual share of riders.</summary>
    public int Riders;
}

/// <summary>What a new player with one story sets out with, in the wares of his nation.</summary>
public sealed class StartKit
{
    public EnumStartHistory Story;
    public int WeaponRank;
    public int ArmourRank;
    public bool Bow;
    public bool Shield;
    public bool Horse;
    public int[] Provisions = [];
    public int[] Belongings = [];
    public int[] PackAnimals = [];
}

/// <summary>A war or a union that a campaign begins with.</summary>
public sealed class Treaty
{
    public EnumMod Set;
    public int[] Clans = [];
    public EnumClanRespectType State;
    public int Respect;
}
