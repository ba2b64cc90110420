/// <summary>Captions that no other table has a fitting row for. Rows of <c>captions</c>.</summary>
public enum CaptionText
{
    Undo = 0,
    Smithy = 1,
    Everyone = 2,
    Soldiers = 3,
    Gate = 4,
    Points = 5,
    Dismiss = 6,
    Everything = 7,
    Draw = 8,
}
