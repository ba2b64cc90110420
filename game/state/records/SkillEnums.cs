/// <summary>The thirty skills of a unit.</summary>
public enum EnumSkill
{
    None = -1,
    Health = 0,
    OneHanded = 1,
    TwoHanded = 2,
    Polearm = 3,
    Athletics = 4,
    Endurance = 5,
    Riding = 6,
    Bow = 7,
    Crossbow = 8,
    Throwing = 9,
    Shield = 10,
    HuntingFishing = 11,
    Engineering = 12,
    Tactics = 13,
    Scouting = 14,
    Surgery = 15,
    WoundDressing = 16,
    Veterinary = 17,
    Leadership = 18,
    Training = 19,
    Trade = 20,
    Persuasion = 21,
    Courtship = 22,
    Discipline = 23,
    Forging = 24,
    Seamanship = 25,
    Packing = 26,
    AnimalCare = 27,
    WeaponCare = 28,
    Looting = 29,
}

/// <summary>The five attributes that the skills grow from.</summary>
public enum EnumBaseSkill
{
    None = -1,
    Strength = 0,
    Agility = 1,
    Intellect = 2,
    Charisma = 3,
    Diligence = 4,
}

/// <summary>The profession that a member of a party is known by.</summary>
public enum EnumSkillManType
{
    None = 0,
    Fencer = 1,
    Shooter = 2,
    Engineer = 3,
    Tactician = 4,
    Scout = 5,
    Medic = 6,
    Veterinarian = 7,
    Trainer = 8,
    Trader = 9,
    Seafarer = 10,
    Squire = 11,
}

/// <summary>The life that the player led before the campaign.</summary>
public enum EnumStartHistory
{
    Fisherman = 0,
    Soldier = 1,
    Hunter = 2,
    Blacksmith = 3,
    Farmer = 4,
    Merchant = 5,
    Shepherd = 6,
    Woodcutter = 7,
    Pauper = 8,
}
