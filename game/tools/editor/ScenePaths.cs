namespace Oathfield.Tools;

/// <summary>
/// Names an object of the scene in one word: "Markup/roads/point_2". Blanks and slashes in a name read "_", and the second of
/// two siblings with one name ends in "#1".
/// </summary>
public static class ScenePaths
{
    public static string Of(Entity thing)
    {
        string name = Word(thing.Name);
        int number = Namesakes(thing.Parent, name).TakeWhile(other => other != thing).Count();
        return (thing.Parent.Alive() ? Of(thing.Parent) + "/" : "") + (number == 0 ? name : $"{name}#{number}");
    }

    public static Entity? Find(string path)
    {
        Entity? at = null;
        foreach (string step in path.Split('/'))
        {
            string[] parts = step.Split('#');
            at = Namesakes(at, parts[0]).ElementAtOrDefault(parts.Length > 1 ? int.Parse(parts[1]) : 0);
            if (!at.Alive())
            {
                return null;
            }
        }

        return at;
    }

    public static Entity Need(string path) =>
        Find(path) is var found && found.Alive() ? found : throw new InvalidDataException($"There is no object '{path}'.");

    /// <summary>A new last child, or root, that takes its name from the path: empty, or an instance of a template.</summary>
    public static Entity Make(string path, string? template = null)
    {
        int slash = path.LastIndexOf('/');
        var parent = slash < 0 ? null : Need(path[..slash]);
        var made = template is null ? new Entity("", parent) : Resources.Need<Template>(template).Instantiate(parent);
        made.Name = path[(slash + 1)..].Split('#')[0];
        return made;
    }

    /// <summary>The roots, under no parent.</summary>
    public static Entity[] Below(Entity? parent) => parent.Alive() ? parent.Children.ToArray() : [.. Stage.Current.Roots];

    private static string Word(string name) => name.Length == 0 ? "_" : name.Replace(' ', '_').Replace('/', '_').Replace('#', '_');

    private static IEnumerable<Entity> Namesakes(Entity? parent, string word) => Below(parent).Where(other => Word(other.Name) == word);
}
