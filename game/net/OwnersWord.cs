/// <summary>
/// A blow fells a copy at once on the device that deals it. If the owner never hears of it (his line is dying), or if there it did
/// not kill, his stream goes on telling of the living, and his word counts: the copy is made anew.
/// </summary>
public struct OwnersWord
{
    /// <summary>Two seconds of messages. Until then the news of the death may still be on its way.</summary>
    private const int Patience = 20;

    private int denials;

    /// <summary>Asked with each message: what is shown here, and what the owner says.</summary>
    public bool Denies(bool fallen, int health)
    {
        denials = fallen && health > 0 ? denials + 1 : 0;
        return denials > Patience;
    }
}
