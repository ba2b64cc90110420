/// <summary>What is done with a thing. Rows of <c>inventory</c>.</summary>
public enum GearText
{
    PutOn = 0,
    TakeOff = 1,
    Throw = 2,
    DoubleClick = 3,
}
