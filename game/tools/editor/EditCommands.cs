namespace Oathfield.Tools;

/// <summary>The object that the scene view and the edit commands work on.</summary>
public sealed class Selection
{
    private Entity? entity;

    public static Entity? Current
    {
        get => Stage.Get<Selection>().entity;
        set => Stage.Get<Selection>().entity = value;
    }
}

/// <summary>All that the scene view does, for a shell or a step script.</summary>
internal static class EditCommands
{
    private static Entity Selected =>
        Selection.Current is var entity && entity.Alive() ? entity : throw new InvalidDataException("Nothing is selected.");

    [Command("edit-open", "SCENE: loads a scene and starts it")]
    private static void Open(string[] words)
    {
        // The scene view's command line runs in the middle of a tick.
        if (Stage.Current.Soloist.Alive())
        {
            SceneLoader.Load(words[0]);
            return;
        }

        Stage.Current.Load(words[0]);
        Stage.Current.Tick();
    }

    [Command("edit-select", "PATH: selects an object")]
    private static void Select(string[] words) => Selection.Current = ScenePaths.Need(words[0]);

    [Command("edit-new", "PATH [TEMPLATE]: makes an object, empty or from a template, and selects it")]
    private static void New(string[] words) => Selection.Current = ScenePaths.Make(words[0], words.ElementAtOrDefault(1));

    [Command("edit-delete", "destroys the selected object")]
    private static void Delete() => Selected.DestroyNow();

    [Command("edit-attach", "TOOL: adds a tool to the selected object")]
    private static void Attach(string[] words) => Inspector.Attach(Selected, words[0]);

    [Command("edit-set", "FIELD=VALUE ...: sets fields of the selected object; of two components with such a field, the later one's")]
    private static void Set(string[] words)
    {
        // A word without a sign goes on with the text before it.
        var pairs = new List<string[]>();
        foreach (string word in words)
        {
            if (word.Contains('=') || pairs.Count == 0)
            {
                pairs.Add(word.Split('=', 2));
            }
            else
            {
                pairs[^1][^1] += " " + word;
            }
        }

        Setting[] settings = [.. Inspector.SettingsOf(Selected), .. Selected.Components.ToArray().SelectMany(Inspector.SettingsOf)];
        foreach (string[] pair in pairs)
        {
            var setting = settings.LastOrDefault(each => pair.Length == 2 && each.Name == pair[0]);
            (setting ?? throw new InvalidDataException($"'{Selected}' has no field '{pair[0]}'.")).Text = pair[1];
        }
    }

    [Command("edit-run", "METHOD [ARGUMENT ...]: calls it on the last component of the selected object that has it")]
    private static void Run(string[] words)
    {
        if (!Enumerable.Reverse(Selected.Components.ToArray()).Any(component => Inspector.Run(component, words[0], words[1..])))
        {
            Log.Error($"'{Selected}' has no {words[0]} with {words.Length - 1} arguments.");
        }
    }

    [Command("edit-mark", "X,Z ...: clicks with the selected marker brush at these places of the ground")]
    private static void Mark(string[] words)
    {
        if (Selected.Get<sm_scene_marker>() is var markup && !markup.Alive())
        {
            throw new InvalidDataException($"'{Selected}' has no marker brush.");
        }

        markup.Unpack();
        foreach (float[] place in words.Select(word => Array.ConvertAll(word.Split(','), float.Parse)))
        {
            markup.PointAt(SceneView.GroundAt(place[0], place[1], markup.layer_mask));
            markup.Create();
        }
    }

    [Command("edit-show", "prints the selected object's fields, commands and children; without one, the scene's roots")]
    private static void Show()
    {
        if (Selection.Current.Alive())
        {
            Print(ScenePaths.Of(Selected), Inspector.SettingsOf(Selected), []);
            foreach (var component in Selected.Components.ToArray())
            {
                Print(component.GetType().Name, Inspector.SettingsOf(component), Inspector.CommandsOf(component).Select(each => each.Name));
            }
        }

        Array.ForEach(ScenePaths.Below(Selection.Current), child => Log.Info(ScenePaths.Of(child)));

        static void Print(string title, IEnumerable<Setting> settings, IEnumerable<string> commands) => Log.Info(string.Join(
            "\n  ", [title, .. settings.Select(setting => $"{setting.Name}={setting.Text}"), .. commands.Select(name => name + "()")]));
    }

    [Command("edit-save", "NAME: writes the selected object and all below it to content/arrangements, or to a FILE.json")]
    private static void Save(string[] words) => Arrangement.Save(Selected, words[0]);

    [Command("edit-load", "NAME: applies an arrangement to the scene and selects its top")]
    private static void Load(string[] words) => Selection.Current = Arrangement.Apply(words[0]);
}
