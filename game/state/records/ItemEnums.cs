/// <summary>The player's inventories.</summary>
public enum EnumInventoryType
{
    Equipment = -1,
    Goods = 0,
    Provisions = 1,
    SiegeEngines = 2,
    Ships = 3,
    Other = 4,
    PackAnimals = 5,
}

/// <summary>The family of a catalogue object; the first seven are also its equipment slot.</summary>
public enum EnumObjectType
{
    None = -1,
    Helmet = 0,
    Armour = 1,
    Boots = 2,
    Shields = 3,
    Swords = 4,
    Bows = 5,
    Horses = 6,
    Food = 7,
    Rams = 8,
    Siege_towers = 9,
    Catapults = 10,
    Ships = 11,
    Resources = 12,
    Furniture = 13,
    Animals = 14,
    Caravan = 15,
    Fire_stones = 16,
    Fishing_rods = 17,
    Horns_hooves = 18,
    Books = 19,
}

/// <summary>Which upkeep rule wears an object down.</summary>
public enum EnumObjectConditionGlobalType
{
    ArmourWeapons = 0,
    Animals = 1,
    Food = 2,
    SiegeEngines = 3,
    Ships = 4,
    Fodder = 5,
    Other = 6,
}

/// <summary>What the health of an owned item stands for.</summary>
public enum EnumObjectHealthType
{
    None = 0,
    Health = 1,
    Quantity = 2,
}

/// <summary>How a weapon sounds when it hits.</summary>
public enum EnumWeaponMaterialType
{
    SwordSpear = 0,
    Axe = 1,
    Mace = 2,
    WoodWeapon = 3,
    Hand = 4,
    Arrow = 5,
}

/// <summary>How a weapon sounds when it is parried.</summary>
public enum EnumWeaponMaterial
{
    Blade = 0,
    Metall = 1,
    Wood = 2,
    Hand = 3,
}

/// <summary>The grammatical gender of a noun.</summary>
public enum EnumGender
{
    Masculine = 0,
    Feminine = 1,
    Neuter = 2,
    Plural = 3,
}

/// <summary>The set of condition words that an object takes, by thing and grammatical gender.</summary>
public enum EnumObjectConditionType
{
    None = 0,
    BodyArmour = 1,
    Helmet = 2,
    Hat = 3,
    Boots = 4,
    ShieldWooden = 5,
    ShieldIron = 6,
    Horse = 7,
    FoodMasculine = 8,
    FoodFeminine = 9,
    FoodNeuter = 10,
    FoodPlural = 11,
    Bow = 12,
    Crossbow = 13,
    Sword = 14,
    Axe = 15,
    Spear = 16,
    Mace = 17,
    JavelinsAxes = 18,
    SiegeEngine = 19,
    SiegeEngineFeminine = 20,
    SiegeEngineNeuter = 21,
    SiegeEnginePlural = 22,
    Fodder = 23,
    FodderFeminine = 24,
    FodderNeuter = 25,
    FodderPlural = 26,
    HorseMasculine = 27,
    OtherMasculine = 28,
    OtherFeminine = 29,
    OtherNeuter = 30,
    OtherPlural = 31,
    SwordFeminine = 32,
    SwordNeuter = 33,
    SwordPlural = 34,
    MaceMasculine = 35,
    MaceNeuter = 36,
    MacePlural = 37,
    ClubMasculine = 38,
    ClubFeminine = 39,
    ClubNeuter = 40,
    ClubPlural = 41,
}

/// <summary>The condition words; also their rows in the text table.</summary>
public enum EnumObjectCondition
{
    New = 0,
    Worn = 1,
    Shabby = 2,
    WornOut = 3,
    Holey = 4,
    Scratched = 5,
    Dented = 6,
    Pierced = 7,
    Cracked = 8,
    Rotten = 9,
    Sharp = 10,
    Jagged = 11,
    Dulled = 12,
    Blunt = 13,
    Rusty = 14,
    Weakened = 15,
    Warped = 16,
    Bent = 17,
    Young = 18,
    Frisky = 19,
    Mature = 20,
    Old = 21,
    Sickly = 22,
    Fresh = 23,
    Stale = 24,
    NotFresh = 25,
    Putrid = 26,
    DriedOut = 27,
    Crazed = 28,
    Broken = 29,
    Dried = 30,
    Musty = 31,
}

/// <summary>The groups of goods that towns stock.</summary>
public enum EnumProduct
{
    None = -1,
    Resources = 0,
    Animals = 1,
    Furniture = 2,
    Caravan = 3,
    SiegeEngines = 4,
    Food = 5,
    Fodder = 6,
    Horses = 7,
    HorsesOther = 8,
    Helmets = 9,
    BodyArmours = 10,
    Boots = 11,
    Shields = 12,
    Swords = 13,
    Axes = 14,
    Spears = 15,
    Maces = 16,
    BowsCrossbows = 17,
    Throwing = 18,
    Ships = 19,
    MeleeWeapons = 20,
    RangedWeapons = 21,
}

/// <summary>The groups of a culture's own assortment.</summary>
public enum EnumProductType
{
    None = -1,
    Helmets = 0,
    BodyArmours = 1,
    Boots = 2,
    Shields = 3,
    MeleeWeapons = 4,
    RangedWeapons = 5,
}

/// <summary>The culture whose wares a clan's towns sell.</summary>
public enum EnumCultureProduct
{
    None = 0,
    European = 1,
    Slavic = 2,
    Arabic = 3,
    EastAsian = 4,
    CentralAsian = 5,
    Byzantine = 6,
    Scandinavian = 7,
}

/// <summary>The groups of goods whose prices rise and fall together.</summary>
public enum EnumProductPriceType
{
    None = 0,
    Vegetables = 1,
    Bread = 2,
    Fish = 3,
    Meat = 4,
    Grain = 5,
    Dairy = 6,
    ChickenEggs = 7,
    Fodder = 8,
    FodderGrain = 9,
    Resources = 10,
    Livestock = 11,
    Furniture = 12,
    EngineeringWorks = 13,
    Ships = 14,
    Headgear = 15,
    BodyArmours = 16,
    Footwear = 17,
    Shields = 18,
    BladedWeapons = 19,
    PolearmWeapons = 20,
    MissileWeapons = 21,
}
