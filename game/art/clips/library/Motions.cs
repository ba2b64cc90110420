namespace Oathfield.Art.Clips;

/// <summary>Every clip as it is written.</summary>
public static class Motions
{
    public static IReadOnlyList<Motion> All =>
    [
        .. Footwork.All, .. FistClips.All, .. SwordClips.All, .. SpearClips.All, .. BlockClips.All, .. Reactions.All, .. Deaths.All,
        .. Shooting.All, .. Deeds.All, .. Labour.All, .. Pastimes.All, .. Riding.All, .. HorseClips.All,
    ];
}
