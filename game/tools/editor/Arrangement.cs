using System.Text.Json;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>
/// What an author has made of an object and all below it, as a file: poses, templates, and the tools with their fields.
/// A scene takes it up by calling <see cref="Apply"/> at the end of its Build.
/// </summary>
public static class Arrangement
{
    /// <summary>A bare name lies in the content folder.</summary>
    public static string FileOf(string name) =>
        name.EndsWith(".json", StringComparison.Ordinal) ? name : ContentFolder.PathOf($"arrangements/{name}.json");

    public static void Save(Entity top, string name)
    {
        string file = Path.GetFullPath(FileOf(name));
        string text = ContentJson.Print(Kept(top).Select(RecordOf).ToArray());
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        Log.Info($"wrote {file}");
    }

    /// <summary>Objects that the scene has already are changed, the others are made.</summary>
    /// <returns>The topmost.</returns>
    public static Entity Apply(string name)
    {
        var records = ContentJson.Parse<Thing[]>(File.ReadAllBytes(FileOf(name)), FileOf(name));
        var tools = new List<(Component Tool, Tool Record)>();
        Stage.Current.Build(() =>
        {
            foreach (var record in records)
            {
                tools.AddRange(Raise(record).Zip(record.Tools));
            }

            // Only now, as fields may point at what comes later in the file.
            foreach (var (tool, record) in tools)
            {
                Fill(Inspector.SettingsOf(tool), record.Fields);
            }
        });
        foreach (var (tool, record) in tools)
        {
            foreach (string command in record.Run.Where(command => !Inspector.Run(tool, command)))
            {
                throw new InvalidDataException($"{tool} has no command '{command}'.");
            }
        }

        return ScenePaths.Need(records[0].Path);
    }

    /// <summary>A template makes its own children again, so they are left out unless a tool may have changed them.</summary>
    private static IEnumerable<Entity> Kept(Entity entity) =>
        entity.Origin is null || entity.GetAllInChildren<IAuthored>(includeInactive: true).Count > 0
            ? ScenePaths.Below(entity).SelectMany(Kept).Prepend(entity)
            : [entity];

    private static IEnumerable<Component> ToolsOf(Entity entity) => entity.Components.ToArray().Where(component => component is IAuthored);

    private static Thing RecordOf(Entity entity) => new()
    {
        Path = ScenePaths.Of(entity),
        Template = entity.Origin is null ? null : Resources.PathOf(entity.Origin),
        Fields = Written(Inspector.SettingsOf(entity)),
        Tools =
        [
            .. ToolsOf(entity).Select(tool => new Tool
            {
                Type = tool.GetType().Name,
                Fields = Written(Inspector.SettingsOf(tool)),
                Run = tool is ToolComponent { Replays: var commands } ? [.. commands] : [],
            }),
        ],
    };

    private static Dictionary<string, JsonElement> Written(IEnumerable<Setting> settings) =>
        settings.Where(setting => !HoldsNameless(setting.Get()))
            .ToDictionary(setting => setting.Name, setting => FieldValues.Write(setting.Get(), setting.Type));

    /// <summary>A template or picture that code has made has no path. Written as nothing, it would be lost at the next load.</summary>
    private static bool HoldsNameless(object? value) =>
        value is object?[] many ? many.Any(HoldsNameless) : value is Template or Texture && Resources.PathOf(value) is null;

    private static List<Component> Raise(Thing record)
    {
        var entity = ScenePaths.Find(record.Path);
        if (!entity.Alive())
        {
            entity = ScenePaths.Make(record.Path, record.Template);
        }

        Fill(Inspector.SettingsOf(entity), record.Fields);

        var spare = ToolsOf(entity).ToList();
        return [.. record.Tools.Select(wanted =>
        {
            var tool = spare.Find(each => each.GetType().Name == wanted.Type);
            return tool.Alive() && spare.Remove(tool) ? tool : Inspector.Attach(entity, wanted.Type);
        })];
    }

    private static void Fill(IEnumerable<Setting> settings, Dictionary<string, JsonElement> values)
    {
        var byName = settings.ToDictionary(setting => setting.Name);
        foreach (var (name, value) in values)
        {
            var setting = byName.GetValueOrDefault(name) ?? throw new InvalidDataException($"There is no field '{name}'.");
            setting.Set(FieldValues.Read(value, setting.Type));
        }
    }

    private sealed class Thing
    {
        public string Path { get; set; } = "";

        public string? Template { get; set; }

        public Dictionary<string, JsonElement> Fields { get; set; } = [];

        public Tool[] Tools { get; set; } = [];
    }

    private sealed class Tool
    {
        public string Type { get; set; } = "";

        public Dictionary<string, JsonElement> Fields { get; set; } = [];

        public string[] Run { get; set; } = [];
    }
}
