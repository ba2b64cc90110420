/// <summary>Hints and captions of the campaign map. Rows of <c>map_labels</c>.</summary>
public enum MapText
{
    WheelZooms = 0,
    DragTurns = 1,
    Realm = 2,
    Task = 3,
    Shop = 4,
    March = 5,
    LeftIsLost = 6,
    AnswerLater = 7,
    GetMen = 8,
    BuyLand = 9,
    HuntBandits = 10,
    Weaker = 11,
    Even = 12,
    Stronger = 13,
}
