/// <summary>Looks up the scene's services, which are known by their object names.</summary>
public static class SceneObjects
{
    /// <summary>The component on the object of that name, if there is one.</summary>
    public static T? Find<T>(string objectName) where T : Component
    {
        var found = Entity.FindByName(objectName);
        return found.Alive() ? found.Get<T>() : null;
    }
}
