namespace Oathfield.Art.Clips;

/// <summary>The baked clips as resources, and the commands that bake and measure them.</summary>
public static class ClipShelf
{
    private static readonly Lazy<ClipArchive> Baked = new(() => ClipArchive.Read(FilePath));

    public static ClipArchive Archive => Baked.Value;

    private static string FilePath => ContentFolder.PathOf("clips.bin");

    public static Clip Get(string name) => Resources.Need<Clip>($"clips/{name}");

    [Resource("clips/*")]
    private static Clip? Load(string name) => Archive.Unpack(name);

    [Command("bake-clips",
        "[all]: solves the clips that have changed into content/clips.bin; with \"all\", every one (after a change of the solver)")]
    private static void Bake(string[] args)
    {
        if (args is not ([] or ["all"]))
        {
            throw new ArgumentException($"'{args[0]}' is not \"all\".");
        }

        var baked = ClipArchive.Bake(Motions.All, args is ["all"] || !File.Exists(FilePath) ? null : Archive);
        baked.Write(FilePath);
        Console.WriteLine($"{baked.Names.Count()} clips, {new FileInfo(FilePath).Length / 1024} KiB");
    }

    [Command("check-clips", "measures the clips whose names contain the given word, or all: sliding feet, jolts, wrung joints")]
    private static void Check(string[] args)
    {
        var chosen = Motions.All.Where(motion => args.Length == 0 || motion.Name.Contains(args[0])).ToArray();
        if (chosen.Length == 0)
        {
            throw new ArgumentException($"No clip's name contains '{args[0]}'.");
        }

        if (Report.Print(chosen) != 0)
        {
            Log.Error("Some clips are not as they should be.");
        }
    }
}
