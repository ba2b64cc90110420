/// <summary>Titles of windows and their tabs. The hundreds are the part of <c>gwn_open_windows</c>, the rest its row.</summary>
public enum PageText
{
    Armour = 0,
    Weapons = 1,
    SiegeWeapons = 3,
    HorseStable = 4,
    Trade = 5,
    Sundries = 6,
    Provisions = 7,
    Info = 101,
    Flags = 102,
    Character = 104,
    Wars = 300,
    Relations = 301,
}
