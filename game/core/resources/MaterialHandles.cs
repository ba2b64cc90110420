/// <summary>A material.</summary>
public class ResourcesMaterial(string path = "") : ResourceHandle<Material>(path)
{
    /// <summary>
    /// Reading it loads nothing: it is null before a load and again after a scene is unloaded.
    /// </summary>
    public Material? current_material { get => Cached; set => Cached = value; }

    public static implicit operator ResourcesMaterial(string path) => new(path);
}

/// <summary>A list of materials.</summary>
public class ResourcesMaterials(params string[] path) : ResourceListHandle<Material>(path)
{
    public Material?[] current_material { get => Cached; set => Cached = value; }

    /// <summary>Loads every material, unless the first is in hand already.</summary>
    public Material?[]? LoadAsync()
    {
        // The test of slot 0 below needs at least one slot.
        if (Cached.Length == 0)
        {
            return null;
        }

        // If the first path is empty, slot 0 stays null and each call loads the list again.
        if (Cached[0] is null)
        {
            Cached = Array.ConvertAll(path, each => string.IsNullOrEmpty(each) ? null : Resources.Load<Material>(each));
        }

        return Cached;
    }
}
