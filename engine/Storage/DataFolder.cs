namespace Oathfield.Engine;

/// <summary>The user's own files: saves, profile, preferences. Names are plain file names; texts are UTF-8.</summary>
public static class DataFolder
{
    public static string Path => Store.Path;

    /// <summary>The folder, with all that was written to it in its place.</summary>
    internal static FileStore Store
    {
        get
        {
            Finish();
            return Stage.Current.Folder;
        }
    }

    public static bool Exists(string name) => Store.Exists && File.Exists(Store.Newest(name));

    /// <summary>Whether a file exists and is not empty.</summary>
    public static bool HasText(string name) => Store.Exists && Store.VersionOf(name).Length > 0;

    /// <summary>Null if there is no such file.</summary>
    public static string? Read(string name) => Exists(name) ? File.ReadAllText(Store.Newest(name)) : null;

    /// <summary>After a crash the file is the old one or the new one, never a piece of either.</summary>
    public static void Write(string name, string text) => Store.Write([new(name, text)]);

    /// <summary>After a crash all of these files, and the preferences with them, are the old ones or all are the new.</summary>
    /// <remarks>
    /// The disk takes many frames, so the game goes on meanwhile; the next use of the folder waits for it. If the disk refuses, that is
    /// told then or in a later tick.
    /// </remarks>
    public static void WriteTogether(IEnumerable<KeyValuePair<string, string>> files, Action<Exception> refused) =>
        Prefs.SaveWith([.. files], refused);

    /// <summary>
    /// Takes the campaigns of this folder for this game until it releases them or ends. False while another game has them.
    /// </summary>
    public static bool TryClaim() => Store.TryClaim();

    public static void ReleaseClaim() => Store.ReleaseClaim();

    /// <summary>Waits for the files that are on their way to the disk.</summary>
    public static void Finish() => Stage.Current.Folder.Finish();

    /// <summary>Where a game of this name keeps a user's files by the platform's convention.</summary>
    internal static string Conventional(string game) => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        game);
}

/// <summary>The data that the game ships with.</summary>
public static class ContentFolder
{
    /// <summary>Beside the program, or above it when it runs from the repository.</summary>
    public static string Path { get; } = Locate();

    public static string PathOf(string relative) => System.IO.Path.Combine(Path, relative);

    public static string Read(string relative) => File.ReadAllText(PathOf(relative));

    private static string Locate()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            string content = System.IO.Path.Combine(folder.FullName, "content");
            if (Directory.Exists(content))
            {
                return content;
            }
        }

        throw new DirectoryNotFoundException("The game's content folder is missing.");
    }
}
