/// <summary>The rules of the campaign loop.</summary>
public partial class sc_global_game
{
    public void AddStartMoney() =>
        NotBuilt("sc_global_game.AddStartMoney");

    public void VisualSave() =>
        NotBuilt("sc_global_game.VisualSave");

    public void DrawNames() =>
        NotBuilt("sc_global_game.DrawNames");

    /// <summary>
    /// Builds the campaign map from the settings of the current mod: first the ground, then the
    /// buildings, both under global_map_point. script_info, sc_info.instance and global_map_point
    /// must be set before the call.
    /// </summary>
    public void CreateMap()
    {
        var set = sc_info.instance.current_mod;
        // A mod with load_map off gets no map objects, and script_global_builds keeps its previous
        // value.
        if (!set.load_map)
            return;

        // set.global_map is an index into the map table, so it must lie inside that table; a value
        // of 2 needs at least three entries.
        Resources.Need<Template>(script_info.global_map[set.global_map].global_map).Instantiate(global_map_point);
        // The building template must carry sc_add_global_builds where Get looks for it. The ! does
        // not test this, so a template without it would leave null in the field and fail later, at
        // its first use.
        script_global_builds = Resources.Need<Template>(set.buildings).Instantiate(global_map_point).Get<sc_add_global_builds>()!;
    }

    public void NextTime() =>
        NotBuilt("sc_global_game.NextTime");

    public void AddFlagFightSpirit() =>
        NotBuilt("sc_global_game.AddFlagFightSpirit");

    public void HeroRandomTavern() =>
        NotBuilt("sc_global_game.HeroRandomTavern");

    public void LoadTask() =>
        NotBuilt("sc_global_game.LoadTask");

    public void ResetTask() =>
        NotBuilt("sc_global_game.ResetTask");

    public void Profit() =>
        NotBuilt("sc_global_game.Profit");

    public void ProfitBuisness() =>
        NotBuilt("sc_global_game.ProfitBuisness");

    public void AddProductBuisness() =>
        NotBuilt("sc_global_game.AddProductBuisness");

    public void Booty() =>
        NotBuilt("sc_global_game.Booty");

    public void BootyClear() =>
        NotBuilt("sc_global_game.BootyClear");

    public void StartBooty() =>
        NotBuilt("sc_global_game.StartBooty");

    public void FightInfo() =>
        NotBuilt("sc_global_game.FightInfo");

    public void AddInfo() =>
        NotBuilt("sc_global_game.AddInfo");

    /// <summary>
    /// Takes the wanted state rather than toggling, so a caller states on or off and gives the time
    /// scale with it.
    /// </summary>
    public void Pause(bool on, int time_scale) =>
        NotBuilt("sc_global_game.Pause");

    public void InfoAdd(string text) =>
        NotBuilt("sc_global_game.InfoAdd");

    /// <summary>
    /// The amount is an int and may be negative as far as the signature goes; visual is passed
    /// separately from it.
    /// </summary>
    public void AddMoney(int money, bool visual) =>
        NotBuilt("sc_global_game.AddMoney");

    public void ActivateUnits(bool active) =>
        NotBuilt("sc_global_game.ActivateUnits");

    public void GoTo(Entity unit1, Entity unit2) =>
        NotBuilt("sc_global_game.GoTo");

    /// <summary>
    /// The fallback result is the default Vector3, which is a real position and not a mark for
    /// failure.
    /// </summary>
    public Vector3 GetRandomPlace()
    {
        NotBuilt("sc_global_game.GetRandomPlace");
        return default;
    }

    public Vector3 GetPosition(Vector3 position)
    {
        NotBuilt("sc_global_game.GetPosition");
        return position;
    }

    /// <summary>
    /// The fallback is a newly created ray, so callers receive an object and not null. The overload
    /// below takes the same point as two floats.
    /// </summary>
    public Drel.ClassRay ScreenPosition(Vector2 point, Camera camera)
    {
        NotBuilt("sc_global_game.ScreenPosition");
        return new();
    }

    public Drel.ClassRay ScreenPosition(float x, float y, Camera camera)
    {
        NotBuilt("sc_global_game.ScreenPosition");
        return new();
    }

    /// <summary>
    /// Makes the given map piece the player's. It moves the camera there and then hands the same
    /// unit and components to both this class and script_global_player, which must stay in
    /// agreement. The piece needs sc_global_unit and sc_global_move, and clan 0 must already hold a
    /// unit.
    /// </summary>
    public void SetPlayer(Entity piece)
    {
        // Without a living player object nothing is changed, so the camera and the earlier player
        // references stay as they were.
        if (!script_global_player.Alive())
            return;

        (_camera.Position, script_camera.target) = (piece.Position, piece);
        // The player is by convention the first unit of clan 0. The chained assignment stores that
        // one value in both places; setting only one would leave the two classes with different
        // players.
        script_global_player.player_unit = player = script_info.clan[0].units[0];
        // Get returns a nullable result and the ! hides that, so a piece without the component
        // would store null in both fields.
        script_global_player.script_unit = script_unit = piece.Get<sc_global_unit>()!;
        // Movement is taken from the same piece as the unit above, so the pair describes one army.
        script_global_player.script_move = script_unit_move = piece.Get<sc_global_move>()!;
        // Entry 0 of the global units is the player's, matching clan 0 above; both lists must be
        // filled before this call.
        player_global_unit = script_info.global_unit[0];
        // Runs last, after the player fields are set, and puts the target mark at the piece itself
        // rather than at an older destination.
        script_global_player.TargetVisual(piece.Position);
    }

    public void CheckExperience(bool mail) =>
        NotBuilt("sc_global_game.CheckExperience");

    public void AddSpirit(int amount) =>
        NotBuilt("sc_global_game.AddSpirit");

    public void AddSquadStamina(int amount) =>
        NotBuilt("sc_global_game.AddSquadStamina");

    public void AddFame(int amount) =>
        NotBuilt("sc_global_game.AddFame");

    public void AddRespect(int amount) =>
        NotBuilt("sc_global_game.AddRespect");

    public void AddThrone(int amount) =>
        NotBuilt("sc_global_game.AddThrone");

    public void AddLordSupport(int amount) =>
        NotBuilt("sc_global_game.AddLordSupport");

    public void AddSkillExperience(EnumSkill skill, int exp, bool show) =>
        NotBuilt("sc_global_game.AddSkillExperience");

    public void AddSkillScore(EnumSkill skill, int amount) =>
        NotBuilt("sc_global_game.AddSkillScore");

    /// <summary>
    /// Falls back to the default position, so a clan with nothing to average is not reported as
    /// null.
    /// </summary>
    public Vector3 MiddleClanPos(ClassClan clan)
    {
        NotBuilt("sc_global_game.MiddleClanPos");
        return default;
    }

    /// <summary>
    /// Finds by index, while the overload further down finds by position, distance and type. Both
    /// are nullable, so callers must handle no match.
    /// </summary>
    public sc_global_unit? FindNearBuild(int index)
    {
        NotBuilt("sc_global_game.FindNearBuild");
        return null;
    }

    /// <summary>
    /// The clans are given as numbers, in the order clan_0, clan_1. open_window and peace_time are
    /// adjacent to other plain values, so named arguments help keep the two bools from being
    /// swapped.
    /// </summary>
    public void DeclareWarSingle(int clan_0, int clan_1, bool open_window, int reason, string reason_text, bool peace_time) =>
        NotBuilt("sc_global_game.DeclareWarSingle");

    public void MakesPeaceSingle(int clan_0, int clan_1, int reason, string reason_text) =>
        NotBuilt("sc_global_game.MakesPeaceSingle");

    public void AddDeclareWar(int clan_0, int clan_1, int reason, string reason_text) =>
        NotBuilt("sc_global_game.AddDeclareWar");

    /// <summary>
    /// Takes map units instead of clan numbers, with one unit on the first side and a list on the
    /// second.
    /// </summary>
    public void DeclareWar(sc_global_unit unit_0, List<sc_global_unit> unit_1) =>
        NotBuilt("sc_global_game.DeclareWar");

    public void AddClanRespect(int clan1, int clan2, int respect) =>
        NotBuilt("sc_global_game.AddClanRespect");

    public void AddClanEnemiesRespect(int clan) =>
        NotBuilt("sc_global_game.AddClanEnemiesRespect");

    /// <summary>
    /// A null result means no clan was found, and callers have to accept it before reading any clan
    /// field.
    /// </summary>
    public ClassClan? NearClanFriend(ClassClan clan, int buildings, bool peace_time)
    {
        NotBuilt("sc_global_game.NearClanFriend");
        return null;
    }

    public ClassClan? LowClanFriend(ClassClan clan)
    {
        NotBuilt("sc_global_game.LowClanFriend");
        return null;
    }

    public ClassClan? HighClanEnemy(ClassClan clan)
    {
        NotBuilt("sc_global_game.HighClanEnemy");
        return null;
    }

    public ClassClan? ClanTribute(ClassClan clan)
    {
        NotBuilt("sc_global_game.ClanTribute");
        return null;
    }

    /// <summary>
    /// The fallback is default, which for an int is 0, the same answer as a clan without friends.
    /// </summary>
    public int ClanFriendCount(ClassClan clan)
    {
        NotBuilt("sc_global_game.ClanFriendCount");
        return default;
    }

    public int ClanEnemyCount(ClassClan clan)
    {
        NotBuilt("sc_global_game.ClanEnemyCount");
        return default;
    }

    public void Siege(sc_global_unit place, int clan) =>
        NotBuilt("sc_global_game.Siege");

    public void PlayerTownAttack(int clan, sc_global_unit place) =>
        NotBuilt("sc_global_game.PlayerTownAttack");

    public void MillitaryCampaign(ClassClan clan, ClassGlobalMapUnit castle) =>
        NotBuilt("sc_global_game.MillitaryCampaign");

    public void DefenceCampaign(ClassClan clan, ClassGlobalMapUnit castle) =>
        NotBuilt("sc_global_game.DefenceCampaign");

    public sc_global_unit? FindNearBuild(Vector3 pos, float distance, EnumFNBtype type)
    {
        NotBuilt("sc_global_game.FindNearBuild");
        return null;
    }

    public sc_global_unit? FindNearBuildClan(int clan, Vector3 pos)
    {
        NotBuilt("sc_global_game.FindNearBuildClan");
        return null;
    }

    /// <summary>
    /// Like the other searches by clan and position, it returns null rather than throwing when
    /// there is no building to give.
    /// </summary>
    public sc_global_unit? FindBuildEnemy(int clan, Vector3 pos, float distance)
    {
        NotBuilt("sc_global_game.FindBuildEnemy");
        return null;
    }

    public sc_global_unit? FindBuildClan(int clan, Vector3 pos, float distance)
    {
        NotBuilt("sc_global_game.FindBuildClan");
        return null;
    }

    /// <summary>
    /// The fallback is a new empty list, so callers can loop without a null check, and adding to it
    /// changes no shared state.
    /// </summary>
    public List<Entity> GetClanBuildings(ClassClan clan)
    {
        NotBuilt("sc_global_game.GetClanBuildings");
        return new();
    }

    /// <summary>
    /// Takes the clan's number; the overload above takes the clan object.
    /// </summary>
    public List<Entity> GetClanBuildings(int clan)
    {
        NotBuilt("sc_global_game.GetClanBuildings");
        return new();
    }
}
