/// <summary>The campaign loop.</summary>
public partial class sc_global_game : Component
{
    public ClassTime time_ = new();
    public sc_global_camera script_camera;
    public Template clan_ai_ob;
    public Template global_unit_ob;
    /// <summary>
    /// Separate from unit: nothing here copies a building from one list to the other.
    /// </summary>
    public List<sc_global_unit> buildings = [];
    public ClassBisnes[] bisnes = [];
    public List<Entity> building_points = [];
    public gui_label? lab_save;
    public List<sc_global_unit> unit = [];
    public bool pause_;
    public Entity? input_ob;
    /// <summary>
    /// Holds null until CreateMap assigns it, despite the non-nullable type. When the current mod
    /// has load_map off, CreateMap returns before that assignment.
    /// </summary>
    public sc_add_global_builds script_global_builds = null!;

    public void CreateMap() => NotBuilt("sc_global_game.CreateMap");

    public void CheckExperience(int mail) => NotBuilt("sc_global_game.CheckExperience");

    public void InfoAdd(string text) => NotBuilt("sc_global_game.InfoAdd");

    public static sc_global_game instance { get => Singleton<sc_global_game>.Value!; set => Singleton<sc_global_game>.Value = value; }

    public sc_global_unit script_unit;

    public void VisualSave() => NotBuilt("sc_global_game.VisualSave");

    /// <summary>
    /// If NotBuilt returns, the landscape is 0, which is also a usable index, so callers cannot
    /// tell it from a real first landscape.
    /// </summary>
    public int GetLandscape()
    {
        NotBuilt("sc_global_game.GetLandscape");
        return 0;
    }

    public bool GetLandscapeDistance()
    {
        NotBuilt("sc_global_game.GetLandscapeDistance");
        return false;
    }

    public void SetPlayer(Entity player) => NotBuilt("sc_global_game.SetPlayer");

    /// <summary>
    /// The input position comes back unchanged if NotBuilt returns.
    /// </summary>
    public Vector3 GetPosition(Vector3 position)
    {
        NotBuilt("sc_global_game.GetPosition");
        return position;
    }
}
