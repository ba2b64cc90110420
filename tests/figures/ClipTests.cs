using Oathfield.Art.Clips;

namespace Oathfield.Tests;

public class ClipTests
{
    [Fact]
    public void TheArchiveHoldsEveryClipAsItIsWritten()
    {
        var motions = Motions.All;
        Assert.Empty(motions.Where(motion => !ClipShelf.Archive.Holds(motion)).Select(motion => $"{motion.Name}: run bake-clips"));
        Assert.Equal(motions.Count, ClipShelf.Archive.Names.Count());
    }

    // All ways of carrying share their legs, so one of them stands for the strides here; "check-clips" measures every clip.
    [Fact]
    public void FeetStayPlantedAndJointsWithinTheirRange()
    {
        IEnumerable<string> faults = Motions.All
            .Where(motion => motion.Travel == default || motion is HorseMotion || motion.Name.StartsWith("pike_", StringComparison.Ordinal))
            .Where(motion => motion.Seconds < 4)
            .AsParallel()
            .SelectMany(motion =>
                new Inspection(motion).Run().Where(finding => finding.Fails).Select(finding => $"{motion.Name}: {finding}"));
        Assert.Empty(faults);
    }

    [Fact]
    public void PackingMovesNoJointByMoreThanThreeMillimetres()
    {
        var solved = Baker.Bake(Motions.All.Single(motion => motion.Name == "death_backward")).Poses!;
        var stored = ClipShelf.Get("death_backward").Poses!;
        Assert.Equal(solved.Count, stored.Count);
        for (int frame = 0; frame < solved.Count; frame++)
        {
            for (int bone = 0; bone < solved.Bones; bone++)
            {
                Assert.InRange(Vector3.Distance(solved[frame][bone].Position, stored[frame][bone].Position), 0, 0.003f);
            }
        }
    }
}
