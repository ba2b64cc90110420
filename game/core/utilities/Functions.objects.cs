// Scene objects, sprites, textures, sound and the network.
public static partial class Functions
{
    public static Entity CreateStageObject(string name, Entity? parent) => parent.Alive() ? parent.AddChild(name) : new Entity(name);

    public static Entity? CreateObjectResource(string path) => Resources.Load<Template>(path)?.Instantiate();

    /// <summary>Puts an object exactly onto its new parent.</summary>
    public static void SetParent(Entity transform, Entity? parent)
    {
        transform.SetParent(parent);
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
    }

    public static List<Entity> GetChildsList(Entity transform) => [.. transform.Children];

    public static Entity[] GetChilds(Entity transform) => [.. transform.Children];

    /// <summary>Destroys the children and detaches them at once, so that none is counted afterwards.</summary>
    public static void DestroyChilds(Entity transform)
    {
        foreach (var child in GetChilds(transform))
        {
            child.Destroy();
            child.SetParent(null);
        }
    }

    /// <summary>Schedules a delayed call in place of any pending ones of that name.</summary>
    public static void Invoke(Component component, string method, float delay)
    {
        component.CancelInvoke(method);
        component.Invoke(method, delay);
    }

    public static Sprite? CreateSprite(Texture? texture) => texture is null ? null : Sprite.Of(texture);

    /// <summary>A copy that may be changed, scaled to the size asked for; 0 by 0 means the texture's own.</summary>
    public static Texture? GetTempTexture(Texture? texture, int width, int height) =>
        width == 0 && height == 0 ? texture?.Resized(texture.Width, texture.Height) : texture?.Resized(width, height);

    public static Texture CreateTempTexture(Color color, int width, int height) => Texture.Filled(width, height, color);

    public static int GetTextureRosolution(int quality) => quality switch
    {
        0 => 256,
        1 => 512,
        2 => 1024,
        _ => 2048,
    };

    public static void PlayAudio(AudioSource source, AudioClip? clip, float volume)
    {
        source.Clip = clip;
        source.Volume = volume;
        source.Play();
    }

    /// <summary>Who gets the remote calls meant for an object's owner: the master, when the room owns it.</summary>
    public static NetPlayer NetTargetOwner(NetView view) => view.Owner ?? Network.Master;
}
