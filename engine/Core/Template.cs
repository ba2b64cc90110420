namespace Oathfield.Engine;

/// <summary>A named function that builds a fresh entity, so that two instances never share anything.</summary>
public sealed class Template(string name, Func<Entity> build)
{
    public string Name { get; } = name;

    /// <summary>An instance in the pose that its builder gives it, counted from the parent if there is one.</summary>
    public Entity Instantiate(Entity? parent = null) => Instantiate(entity => entity.SetParent(parent, keepWorldPose: false));

    /// <summary>An instance at a place in the world.</summary>
    public Entity Instantiate(Vector3 position, Quaternion rotation, Entity? parent = null) => Instantiate(entity =>
    {
        entity.SetParent(parent, keepWorldPose: false);
        entity.SetPose(position, rotation);
    });

    /// <summary>An instance that is adjusted before its components are created.</summary>
    public Entity Instantiate(Action<Entity> adjust)
    {
        Entity instance = null!;
        Stage.Current.Build(() =>
        {
            instance = build();
            instance.Origin = this;
            adjust(instance);
        });
        return instance;
    }

    public override string ToString() => Name;
}
