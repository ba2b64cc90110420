/// <summary>The root of the building markers of a campaign map.</summary>
public partial class sc_add_global_builds : Component
{
    public void AddBuilds() => NotBuilt("sc_add_global_builds.AddBuilds");
}
