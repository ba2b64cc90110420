/// <summary>The loading scene's work: after a second it brings in the scene that was asked for, and tells how far that has come.</summary>
public sealed class SceneJourney : Component
{
    private const float Delay = 1;

    private SceneLoad? load;

    /// <summary>The scene that is on its way; the main menu when what was asked for cannot be had.</summary>
    public string Destination { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public float Progress => load?.Progress ?? 0;

    protected override void OnStart()
    {
        var profile = sc_info_simple.instance;
        Destination = Prefs.GetString(sc_info_simple.LoadingLevelKey);
        if (!profile.IsScene(Destination) || !SceneLoader.Exists(Destination) || Destination == SceneLoader.ActiveName)
        {
            Log.Warning($"There is no scene '{Destination}' to load; going to the menu.");
            Destination = profile.SceneOf(EnumModScene.Menu);
        }

        Invoke(nameof(SetOut), Delay);
    }

    private void SetOut() => load = SceneLoader.LoadInBackground(Destination);
}
