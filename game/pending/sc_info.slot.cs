/// <summary>The readers of the slot files, and the assembly of the map.</summary>
public partial class sc_info
{
    public void LoadMain() => NotBuilt("sc_info.LoadMain");

    public void Save() => NotBuilt("sc_info.Save");

    public void LoadGame() => NotBuilt("sc_info.LoadGame");

    public void CreateClanAI() => NotBuilt("sc_info.CreateClanAI");

    public void LoadClans() => NotBuilt("sc_info.LoadClans");

    public void LoadClanUnits() => NotBuilt("sc_info.LoadClanUnits");

    public void LoadUnits() => NotBuilt("sc_info.LoadUnits");

    public void CreateUnits() => NotBuilt("sc_info.CreateUnits");

    public void LoadClansAfterCreate() => NotBuilt("sc_info.LoadClansAfterCreate");

    public void CheckTribute() => NotBuilt("sc_info.CheckTribute");

    public void LoadBusiness() => NotBuilt("sc_info.LoadBusiness");

    public void LoadCharacters() => NotBuilt("sc_info.LoadCharacters");
    /// <summary>
    /// Runs the given writers at once on the calling thread and returns when they finish. An
    /// exception from them reaches the caller, writes already made are not undone here, and a null
    /// delegate throws.
    /// </summary>
    public void SaveTogether(Action writers) => writers();
    public void SaveMain() => NotBuilt("sc_info.SaveMain");
    public void SaveClanUnits() => NotBuilt("sc_info.SaveClanUnits");
    /// <summary>
    /// Takes its units from the caller, unlike SaveMain and SaveClanUnits, so the caller decides
    /// which ones belong to the fight.
    /// </summary>
    public void SaveFihtUnits(List<ClassGlobalMapUnit> _units) => NotBuilt("sc_info.SaveFihtUnits");
}
