/// <summary>The lines of conversations that rules say themselves; all others are named by the trees. Rows of <c>gwn_dialog</c>.</summary>
public static class TalkRow
{
    /// <summary>
    /// These numbers are positions in the table, counted from 0 as AddRow demands, so a row
    /// inserted earlier in the text file shifts the later ones and needs the same change here.
    /// ClassLanguage.Get answers a number past the end with an empty text, not an error.
    /// </summary>
    public const int CrownPromised = 8;
    public const int CommandPromised = 31;
    public const int NothingToSay = 35;
    public const int Farewell = 54;
    public const int NoHoldings = 59;
    public const int LastSeen = 62;
    public const int NotSeen = 63;
    public const int TooGreedy = 122;
    public const int RansomPaid = 123;
    public const int TooStingy = 127;
    public const int RansomTaken = 128;
    public const int Hired = 162;
    public const int BookSold = 167;
    public const int BookPraise = 168;
    public const int BuyBook = 169;
    public const int NoNews = 170;
    public const int NewsForMoney = 171;
    public const int HeroSeen = 172;
    public const int Pay = 173;
    public const int GoodChoice = 175;
    public const int HeroVanished = 182;
    public const int Companion = 183;
    public const int HeroineSeen = 216;
    public const int HeroineVanished = 217;

    // One of each is chosen.
    public static readonly int[] NotConvinced = [111, 112, 113];
    public static readonly int[] RatherFight = [114, 115, 116];
    public static readonly int[] BattleCry = [117, 118, 119];
    public static readonly int[] Agreed = [189, 190, 191];
    public static readonly int[] NoMoney = [20, 163, 165];
    /// <summary>
    /// The rows of NoMoney plus 164, so three of the four lines can be said in both cases.
    /// </summary>
    public static readonly int[] NoWage = [20, 163, 164, 165];
}
