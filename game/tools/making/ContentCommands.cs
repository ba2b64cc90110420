using Oathfield.Campaign;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>The commands that make the content folder's catalogue.</summary>
public static class ContentCommands
{
    /// <summary>The text of every made file, by its path in the content folder.</summary>
    public static Dictionary<string, string> MakeFiles(BaseData source)
    {
        // A stage of its own keeps the commands' chatter and their draws away from the caller's.
        var caller = Stage.Current;
        try
        {
            using var stage = new Stage();
            var bench = CatalogueRecipe.Make(source);
            var files = Catalogue.Print(bench.Info, bench.Profile);
            foreach (var set in Enum.GetValues<EnumMod>())
            {
                var wishes = ContentJson.Read<BasePlace[]>($"base/places/{set}.json");
                files[CampaignPlaces.FileOf(set)] = ContentJson.Print(new PlaceMaker(CampaignLand.Of(set), bench.Info).Make(wishes));
            }

            return files;
        }
        finally
        {
            caller.Enter();
        }
    }

    /// <summary>Keeps these drills in the base and makes the catalogue with them.</summary>
    public static void Remake(Drill[] drills)
    {
        var files = MakeFiles(new BaseData { Drills = drills });
        files[BaseData.DrillsFile] = ContentJson.Print(drills);
        Save(files);
    }

    [Command("make-content", "makes content/catalogue from content/base")]
    private static void MakeContent() => Save(MakeFiles(new BaseData()));

    [Command("catalogue", "runs authoring commands on the catalogue and keeps them as corrections; lists them when none is named")]
    private static void Correct(string[] words)
    {
        if (words.Length == 0)
        {
            Log.Info("copy_clan=N paste_clan=N mod=SET\n" + string.Join('\n',
                new Workbench(new sc_info(), new sc_info_simple()).CommandNames));
            return;
        }

        var source = new BaseData();
        source.Corrections = [.. source.Corrections, .. words];
        var files = MakeFiles(source);
        files[BaseData.CorrectionsFile] = ContentJson.Print(source.Corrections);
        Save(files);
    }

    private static void Save(Dictionary<string, string> files)
    {
        foreach (var (file, text) in files)
        {
            string path = ContentFolder.PathOf(file);
            if (File.Exists(path) && File.ReadAllText(path) == text)
            {
                continue;
            }

            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
            Log.Info($"wrote {file}");
        }
    }
}
