/// <summary>For objects that bind themselves to the scene's managers before anything starts.</summary>
public interface IInitialization
{
    void Initialization();
}

/// <summary>The scene's initialisation list.</summary>
public class drel_game_controller : Component
{
    public IInitialization[] initialization_objects = [];

    public void InitializationObjects()
    {
        Log.Trace("InitializationObjects");
        foreach (var listed in initialization_objects)
        {
            listed.Initialization();
        }
    }

    protected override void OnCreate() => InitializationObjects();
}
