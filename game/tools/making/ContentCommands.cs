/*
 * Turns the base into the files of the content folder and offers this as console commands.
 * MakeFiles only builds the texts, keyed by path, and Save then makes the disk agree with them.
 * The catalogue command tries its words on a scratch catalogue in RunOnce, adds those that changed
 * it to the corrections, and saves only if a full remake has no faults. Trial and making both run
 * through Apart, on a stage that is thrown away afterwards.
 */
using Oathfield.Campaign;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>The commands that make the content folder's catalogue.</summary>
public static class ContentCommands
{
    /// <summary>The text of every made file, by its path in the content folder.</summary>
    public static Dictionary<string, string> MakeFiles(BaseData source) => Apart(() =>
    {
        var bench = CatalogueRecipe.Make(source);
        var files = Catalogue.Print(bench.Info, bench.Profile);
        foreach (var set in Enum.GetValues<EnumMod>())
        {
            var wishes = ContentJson.Read<BasePlace[]>($"base/places/{set}.json");
            // Places are made against the finished catalogue, so this has to follow Make.
            files[CampaignPlaces.FileOf(set)] = ContentJson.Print(new PlaceMaker(CampaignLand.Of(set), bench.Info).Make(wishes));
        }

        return files;
    });

    /// <summary>The made files that there are, by their paths in the content folder.</summary>
    public static IEnumerable<string> StoredFiles() =>
        Directory.GetFiles(ContentFolder.PathOf(Catalogue.Folder), "*", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(ContentFolder.Path, path).Replace('\\', '/'));

    /// <summary>Keeps these drills in the base and makes the catalogue with them.</summary>
    public static void Remake(Drill[] drills)
    {
        // The new drills replace the stored ones in memory first, so that the catalogue and the
        // drills file are saved from the same values.
        var files = MakeFiles(new BaseData { Drills = drills });
        files[BaseData.DrillsFile] = ContentJson.Print(drills);
        Save(files);
    }

    [Command("make-content", "makes content/catalogue from content/base")]
    private static void MakeContent() => Save(MakeFiles(new BaseData()));

    [Command("catalogue",
        "[COMMAND...]: runs authoring commands on the catalogue, and keeps those that change it as corrections; "
        + "without one it lists them")]
    private static void Correct(string[] words)
    {
        if (words.Length == 0)
        {
            // An empty catalogue is enough here, as only the names of the commands are asked for.
            Log.Info("copy_clan=N paste_clan=N mod=SET array_int_index=N clan=N\n" + string.Join('\n',
                new Workbench(new sc_info(), new sc_info_simple()).CommandNames));
            return;
        }

        var source = new BaseData();
        string[] corrections = RunOnce(source, words);
        if (corrections.Length == 0)
        {
            Log.Info("The catalogue is as it was.");
            return;
        }

        source.Corrections = [.. source.Corrections, .. corrections];
        // Checks the whole catalogue, so a fault that was there before also stops the change.
        // Until here the corrections are changed in memory only, and throwing leaves the disk as
        // it was.
        if (FaultsOf(source) is [_, ..] faults)
        {
            faults.ForEach(Log.Error);
            throw new InvalidDataException($"Nothing is kept: this would leave {faults.Count} faults in the catalogue.");
        }

        var files = MakeFiles(source);
        files[BaseData.CorrectionsFile] = ContentJson.Print(source.Corrections);
        Save(files);
    }

    private static List<string> FaultsOf(BaseData source) => Apart(() =>
    {
        var made = CatalogueRecipe.Make(source);
        return ContentCheck.Faults(made.Info, made.Profile);
    });

    /// <summary>Runs the words on a catalogue of their own, shows what they say, and returns those that have changed it.</summary>
    private static string[] RunOnce(BaseData source, string[] words)
    {
        var caller = Stage.Current;
        List<string> kept = [], inputs = [];
        string clipboard = Apart(() =>
        {
            var bench = CatalogueRecipe.Make(source);
            // Hooked up after the catalogue is made, so the caller hears what the words say but
            // not the chatter of the making.
            Stage.Current.Journal.Written += line => caller.Journal.Write(line.Level, line.Text);
            string before = Contents();
            for (int at = 0; at < words.Length; at++)
            {
                string word = words[at];
                // Such a command uses up the next word as its text, and neither of them is kept as
                // a correction.
                if (bench.TakesText(word))
                {
                    at++;
                    bench.Run(word, words.ElementAtOrDefault(at) ?? throw new ArgumentException($"{word} wants a text."));
                    continue;
                }

                bench.Run(word);
                // An input is held back until a command after it changes the printed catalogue. In
                // mod=A LOOK clan=3 COPY, where only COPY changes something, mod=A, clan=3 and
                // COPY are kept and LOOK is dropped. Inputs with no such command after them are
                // dropped too.
                if (word.Contains('='))
                {
                    inputs.Add(word);
                }
                else if (Contents() is var after && after != before)
                {
                    kept.AddRange([.. inputs, word]);
                    // The kept inputs already stand earlier in the list and still hold for later
                    // commands, so they need not be repeated.
                    inputs.Clear();
                    before = after;
                }
            }

            bench.Held.ToList().ForEach(Log.Info);
            return App.Clipboard;

            string Contents() => string.Concat(Catalogue.Print(bench.Info, bench.Profile).Values);
        });

        // The text was read while the inner stage was current and is set again on the caller's. An
        // empty one is not passed on, so it does not wipe what the caller has.
        if (clipboard.Length > 0)
        {
            App.Clipboard = clipboard;
        }

        return [.. kept];
    }

    /// <summary>Works on a stage of its own, which keeps the commands' chatter and their draws away from the caller's.</summary>
    private static T Apart<T>(Func<T> work)
    {
        var caller = Stage.Current;
        try
        {
            // The using ends before the finally block, so this stage is disposed first and the
            // caller's entered after it, also when the work throws.
            using var stage = new Stage();
            return work();
        }
        finally
        {
            caller.Enter();
        }
    }

    /// <summary>
    /// Needs the complete set of made files: whatever lies in the catalogue folder and is not among
    /// the keys is deleted at the end. Files outside that folder are written but never removed.
    /// </summary>
    private static void Save(Dictionary<string, string> files)
    {
        foreach (var (file, text) in files)
        {
            string path = ContentFolder.PathOf(file);
            // An unchanged file is left alone, so the log names only real changes.
            if (File.Exists(path) && File.ReadAllText(path) == text)
            {
                continue;
            }

            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
            Log.Info($"wrote {file}");
        }

        foreach (string file in StoredFiles().Where(file => !files.ContainsKey(file)))
        {
            File.Delete(ContentFolder.PathOf(file));
            Log.Info($"removed {file}");
        }
    }
}
