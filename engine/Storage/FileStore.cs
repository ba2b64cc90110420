using System.Text;

namespace Oathfield.Engine;

/// <summary>A folder whose files are never seen half written, alone or in groups, wherever a crash may fall.</summary>
internal sealed class FileStore : IDisposable
{
    /// <summary>Ends the name of a file that waits beside the one that it will replace.</summary>
    internal const string Waiting = ".new";

    /// <summary>While this file exists, every waiting file is whole and must take its place.</summary>
    internal const string Marker = "commit";

    private string? path;
    private (Task Work, Action<Exception> Refused)? behind;

    public FileStore(string? folder)
    {
        IsTemporary = folder is null;
        if (folder is null)
        {
            return;
        }

        path = System.IO.Path.GetFullPath(folder);
        try
        {
            Settle();
        }
        catch (Exception error) when (IsRefusal(error))
        {
            // The game can be played without its folder; whoever writes is refused in turn, and says so.
            Log.Warning($"The data folder cannot be used: {error.Message}");
        }
    }

    public bool IsTemporary { get; }

    public bool Exists => path is not null;

    public string Path => path ??= Directory.CreateTempSubdirectory("oathfield-").FullName;

    public static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException;

    public string PathOf(string name) => name.Length > 0 && name == System.IO.Path.GetFileName(name) && name is not ("." or "..")
        ? System.IO.Path.Combine(Path, name)
        : throw new ArgumentException($"'{name}' is not a plain file name.");

    /// <summary>Where the newest whole text of a file lies.</summary>
    public string Newest(string name) =>
        PathOf(name) + (File.Exists(PathOf(Marker)) && File.Exists(PathOf(name) + Waiting) ? Waiting : "");

    public void Write(IReadOnlyCollection<KeyValuePair<string, string>> files)
    {
        // What an earlier failure left behind must not ride in with this group.
        Settle();
        foreach (var (name, text) in files)
        {
            WriteThrough(PathOf(name) + Waiting, text);
        }

        if (files.Count == 1)
        {
            string only = PathOf(files.First().Key);
            File.Move(only + Waiting, only, overwrite: true);
            return;
        }
        try
        {
            WriteThrough(PathOf(Marker), "");
            Settle();
        }
        catch (Exception error) when (IsRefusal(error) && File.Exists(PathOf(Marker)))
        {
            // Another program holds an old file. The group is written all the same, and is read where it waits.
        }
    }

    /// <summary>Has another thread make and write the files. Nothing else may use the folder before <see cref="Finish"/>.</summary>
    public void WriteBehind(Func<IReadOnlyCollection<KeyValuePair<string, string>>> files, Action<Exception> refused) =>
        behind = (Task.Factory.StartNew(() => Write(files()), TaskCreationOptions.LongRunning), refused);

    /// <summary>Sees the end of what is being written behind, and tells of its failure on this thread.</summary>
    public void Finish(bool wait = true)
    {
        if (behind is not var (work, refused) || !(wait || work.IsCompleted))
        {
            return;
        }

        behind = null;
        try
        {
            work.GetAwaiter().GetResult();
        }
        catch (Exception error)
        {
            refused(error);
        }
    }

    public void Dispose()
    {
        Finish();
        if (IsTemporary && Directory.Exists(path))
        {
            Directory.Delete(path, recursive: true);
        }
    }

    /// <summary>Completes the group that has its marker, or discards the one that has none.</summary>
    private void Settle()
    {
        Directory.CreateDirectory(Path);
        bool committed = File.Exists(PathOf(Marker));
        foreach (string file in Directory.GetFiles(Path, "*" + Waiting))
        {
            if (committed)
            {
                File.Move(file, file[..^Waiting.Length], overwrite: true);
            }
            else
            {
                File.Delete(file);
            }
        }
        File.Delete(PathOf(Marker));
    }

    private void WriteThrough(string file, string text)
    {
        using var stream = File.Create(file);
        stream.Write(Encoding.UTF8.GetBytes(text));
        stream.Flush(flushToDisk: !IsTemporary);
    }
}
