namespace Oathfield.Tools;

/// <summary>What the mercenaries can buy in battle, and the steps of their weapon races.</summary>
public static class ModeEquipment
{
    private const string Shields = "514 511 774 768 767 530 773 772 509 533 527 766 765 771 770 510 515 518 481 482";

    /// <summary>Helmets, body armour and boots, for everyone.</summary>
    public static readonly string[] Armour =
    [
        "300-339 281-283 288 289 291-293 295-299 1520-1524 840-842 845-848",
        "180-203 203-240 251-268 272-276 279 1490-1497 828-832 20-25",
        "588-599 1260-1290",
    ];

    /// <summary>Shields, melee weapons and ranged weapons of each kind of soldier.</summary>
    public static readonly string[][] Arms =
    [
        [Shields, "380-386 410-414 420 421 460 461 464-468 470 471 474 475", ""],
        ["", "387-393 415-418 422 423 430 431 462 463 469 472 473 476-479 1550-1552", ""],
        [Shields, "440-453", ""],
        ["", "", "550-556"],
        ["", "", "970-975"],
        ["", "", "1460-1467 1470 1471 1480 1481 1580-1582"],
    ];

    /// <summary>Axes, swords, great axes, great swords, spears, bows and crossbows.</summary>
    public static readonly int[][] Races =
    [
        [420, 410, 411, 412, 431, 413, 414],
        [380, 381, 382, 383, 384, 385, 1058],
        [1561, 415, 417, 422, 419, 423, 430],
        [1563, 387, 388, 389, 390, 391, 392],
        [1565, 440, 442, 444, 446, 451, 453],
        [550, 552, 1610, 1611, 1632, 556, 1613],
        [970, 971, 972, 973, 974, 975, 975],
    ];
}
