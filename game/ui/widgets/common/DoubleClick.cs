/// <summary>Tells the second click of a double click from a first one.</summary>
public sealed class DoubleClick
{
    private int target = -1;
    private float time;

    /// <summary>Notes a click on a numbered thing. A third click in a row is a first one again.</summary>
    public bool Completes(int clicked)
    {
        bool second = clicked == target && Time.RealNow - time <= Input.DoubleClickSeconds;
        (target, time) = (second ? -1 : clicked, Time.RealNow);
        return second;
    }
}
