/// <summary>Names one asset by path, loads it when first asked and forgets it when a scene is unloaded.</summary>
public abstract class ResourceHandle<T>(string path) where T : class
{
    public string path = path;

    private T? asset;
    private int unloads;

    /// <summary>The asset in hand. An authored one serves until the first scene is unloaded.</summary>
    protected T? Cached
    {
        get => asset is not null && unloads == SceneLoader.UnloadCount ? asset : null;
        set => (asset, unloads) = (value, SceneLoader.UnloadCount);
    }

    public bool Has() => !string.IsNullOrEmpty(path);

    public T? Load() => Cached ??= Has() ? Resources.Load<T>(path) : null;

    /// <summary>The same as <see cref="Load"/>: no caller ever sees an asset that is still on its way.</summary>
    public T? LoadAsync() => Load();
}

/// <summary>Names a list of assets by path, with one cache slot for each.</summary>
public abstract class ResourceListHandle<T>(string[] paths) where T : class
{
    private string[] paths = paths;
    private T?[] slots = new T?[paths.Length];
    private int unloads;

    /// <summary>The paths; setting them gives each a cache slot.</summary>
    public string[] path
    {
        get => paths;
        set => (paths, slots) = (value, new T?[value.Length]);
    }

    protected T?[] Cached
    {
        get
        {
            if (unloads != SceneLoader.UnloadCount)
            {
                Array.Clear(slots);
            }

            unloads = SceneLoader.UnloadCount;
            return slots;
        }
        set => (slots, unloads) = (value, SceneLoader.UnloadCount);
    }

    public int Lenght() => paths.Length;

    public bool Has(int index) => index >= 0 && index < paths.Length && !string.IsNullOrEmpty(paths[index]);

    public T? Load(int index)
    {
        var cached = Cached;
        if (index < 0 || index >= cached.Length)
        {
            return null;
        }

        return cached[index] ??= Has(index) ? Resources.Load<T>(paths[index]) : null;
    }

    public T? LoadAsync(int index) => Load(index);
}

/// <summary>An object template.</summary>
public class ResourcesTransform(string path = "") : ResourceHandle<Template>(path)
{
    public Template? current_transform { get => Cached; set => Cached = value; }

    public static implicit operator ResourcesTransform(string path) => new(path);
}

/// <summary>A list of object templates.</summary>
public class ResourcesTransforms(params string[] path) : ResourceListHandle<Template>(path)
{
    public Template?[] current_transform { get => Cached; set => Cached = value; }
}

/// <summary>A texture, and a sprite of it that outlives scenes.</summary>
public class ResourcesTexture(string path = "") : ResourceHandle<Texture>(path)
{
    public Sprite? sprite;

    public Texture? current_texture { get => Cached; set => Cached = value; }

    public static implicit operator ResourcesTexture(string path) => new(path);

    public bool Exist() => Has();

    public Sprite? GetSprite() => sprite ??= Functions.CreateSprite(LoadAsync());
}

/// <summary>A list of textures.</summary>
public class ResourcesTextures(params string[] path) : ResourceListHandle<Texture>(path)
{
    public Texture?[] current_texture { get => Cached; set => Cached = value; }

    public bool Exist(int index) => Has(index);
}

/// <summary>A sprite.</summary>
public class ResourcesSprite(string path = "") : ResourceHandle<Sprite>(path)
{
    public Sprite? current_texture { get => Cached; set => Cached = value; }

    public static implicit operator ResourcesSprite(string path) => new(path);
}

/// <summary>A list of sprites.</summary>
public class ResourcesSprites(params string[] path) : ResourceListHandle<Sprite>(path)
{
    public Sprite?[] current_texture { get => Cached; set => Cached = value; }
}

/// <summary>A skin of the immediate-mode widgets.</summary>
public class ResourcesSkin(string path = "") : ResourceHandle<GuiSkin>(path)
{
    public GuiSkin? current_skin { get => Cached; set => Cached = value; }

    public static implicit operator ResourcesSkin(string path) => new(path);
}

/// <summary>An asset of any kind; never cached.</summary>
public class ResourcesObject(string path = "")
{
    public string path = path;
    public object? current_obj;

    public bool Has() => !string.IsNullOrEmpty(path);

    public object? Load() => Has() ? Resources.Load<object>(path) : null;
}

/// <summary>A list of template lists.</summary>
public class ClassResTransforms
{
    public ResourcesTransforms[] transform = [];
}

/// <summary>Marks the object that stands for the resource handles in a scene; it has no behaviour.</summary>
public class sc_resources_controller : Component;
