/// <summary>What becomes of a copy that has fallen here, when its owner tells how much health it has.</summary>
public enum Verdict
{
    None,

    /// <summary>Who drives it now has taken it over from somebody who had not heard of the blow, and must be told.</summary>
    TellAgain,

    /// <summary>It lives, and has to be made anew.</summary>
    Renew,
}

/// <summary>
/// A blow fells a copy at once on the device that deals it. If there it did not kill, the owner's stream goes on telling of the
/// living, and his word counts. But of what his predecessor should have heard, the next owner can know nothing.
/// </summary>
public struct OwnersWord
{
    /// <summary>Two seconds of messages. Until then the news of the death may still be on its way.</summary>
    private const int Patience = 20;

    private int denials;
    private NetPlayer? owner;

    /// <summary>Asked with each message: what is shown here, and what the owner says.</summary>
    public Verdict On(bool fallen, int health, NetView view)
    {
        if (!fallen || health < 1)
        {
            (denials, owner) = (0, null);
            return Verdict.None;
        }

        bool isNew = denials > 0 && owner != view.Driver;
        denials = isNew ? 1 : denials + 1;
        owner = view.Driver;
        return isNew ? Verdict.TellAgain : denials > Patience ? Verdict.Renew : Verdict.None;
    }
}
