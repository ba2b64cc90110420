/// <summary>
/// What the whole application shares, on "InfoSimple" in every scene: the profile, the menus' lists and the one road between scenes.
/// </summary>
public partial class sc_info_simple : Component
{
    public const string ObjectName = "InfoSimple";
    /// <summary>The preference that tells the loading scene where to go.</summary>
    public const string LoadingLevelKey = "LoadingLevel";

    /// <summary>Keeps the profile in the preferences instead of its file.</summary>
    public bool save_old_type;
    public ClassPrifileInfo prifile_info = new();
    /// <summary>The content sets, by <see cref="EnumMod"/>.</summary>
    public List<ClassMenuMod> mod = [];
    public List<ClassGameMap> map = [];
    public List<ClassGameMod> game_mod = [];
    public List<ClassClanSimple> clan = [];
    public List<ClassAvatar> avatar = [];
    /// <summary>The scenes' names, by <see cref="EnumScene"/>.</summary>
    public string[] scenes = [];
    public ClassQuality[] quality = [];
    /// <summary>What the battle shop sells for each equipment slot.</summary>
    public ClassListInt[] armor = [];
    /// <summary>What towns add to their goods, by <see cref="EnumProduct"/>.</summary>
    public ClassListInt[] buy_products = [];
    public ClassFightOpt[] fight_opt = [];
    public EnumMod current_mod;
    public EnumGameMod current_game_mod;
    public ClassFightOpt current_fight_opt = new();
    public int current_map;
    public int current_fo;
    /// <summary>The shop window that the authoring commands fill <see cref="armor"/> from.</summary>
    public gwn_shop_objects? shop;
    /// <summary>What profile ids are made of.</summary>
    public string[] symbol = [.. "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ".Select(char.ToString)];
    public string save_path = "";

    /// <summary>The profile file could not be opened this time. It may be whole, so nothing is written over it.</summary>
    private bool profile_unread;

    public static sc_info_simple instance { get => Singleton<sc_info_simple>.Value!; set => Singleton<sc_info_simple>.Value = value; }

    public static ClassControllInfo controll_info => Stage.Get<ClassControllInfo>();

    /// <summary>The graphics preset in force.</summary>
    public static ClassQuality current_quality { get => Stage.Get<Kept>().Quality; set => Stage.Get<Kept>().Quality = value; }

    /// <summary>A campaign that is begun in a slot that holds another. Nothing of the old one changes before this is first saved.</summary>
    public static NewCampaign? new_campaign { get => Stage.Get<Kept>().Begun; set => Stage.Get<Kept>().Begun = value; }

    /// <summary>The content set of the campaign that is played, or is about to be.</summary>
    public static EnumMod CampaignSet => new_campaign?.Set
        ?? (EnumMod)Prefs.GetInt(PrefKey.OfSlot(Prefs.GetInt(PrefKey.SaveIndex), PrefKey.World));

    public void Load()
    {
        int preset = Prefs.GetInt(PrefKey.Graphics);
        current_quality = preset >= 0 && preset < quality.Length ? quality[preset] : quality[^1];
        SetFightOpt();
    }

    public void SetFightOpt()
    {
        int chosen = Prefs.GetInt(PrefKey.FightOptimization, current_fo);
        if (chosen >= 0 && chosen < fight_opt.Length)
        {
            current_fo = chosen;
        }

        current_fight_opt = fight_opt[current_fo];

        if (!Network.IsConnected)
        {
            return;
        }

        foreach (var level in fight_opt.SelectMany(options => options.lod_man))
        {
            level.audio = true;
        }
    }

    public void LoadControllInfo() => controll_info.bb_scale = Prefs.GetInt("bb_sc");

    public void SaveControllInfo() => Prefs.SetInt("bb_sc", controll_info.bb_scale);

    /// <summary>Whether any slot has been given a name.</summary>
    public bool CheckSaveSlots() => Enumerable.Range(0, sc_info.SlotCount).Any(slot => Prefs.Has(PrefKey.OfSlot(slot, PrefKey.SlotName)));

    public ClassAvatar GetAvatar() => avatar[prifile_info.avatar >= 0 && prifile_info.avatar < avatar.Count ? prifile_info.avatar : 0];

    public ClassQuality GetQuality() => current_quality;

    /// <summary>
    /// Tells the next battle scene which rules to play by, and whether to wait for a room.
    /// Whoever starts one calls this.
    /// </summary>
    public void SetGameMod(EnumGameMod _mod, bool online = false)
    {
        Prefs.SetInt(PrefKey.GameMode, (int)_mod);
        Prefs.SetInt(PrefKey.Multiplayer, online ? 1 : 0);
    }

    public void LoadScene(EnumModScene _scene, bool _loading) => LoadScene(SceneOf(_scene), _loading);

    public void LoadScene(EnumScene _scene, bool _loading) => LoadScene(scenes.ElementAtOrDefault((int)_scene) ?? $"{_scene}", _loading);

    /// <summary>
    /// Goes to a scene, at once or by way of the loading scene. Names can come from other players, so only listed ones count.
    /// </summary>
    public void LoadScene(string _name, bool _loading)
    {
        if (!IsScene(_name))
        {
            Log.Error($"There is no scene '{_name}' to go to.");
            return;
        }

        Time.Scale = 1;
        if (_loading)
        {
            Prefs.SetString(LoadingLevelKey, _name);
        }

        SceneLoader.Load(_loading ? SceneOf(EnumModScene.Loading) : _name);
    }

    public bool IsScene(string name) => scenes.Contains(name);

    /// <summary>The name of the scene that plays a role in the current content set.</summary>
    public string SceneOf(EnumModScene role) => scenes[(int)mod[(int)current_mod].scene[(int)role]];

    /// <summary>An authoring command without effect.</summary>
    public void CommandAddAvatars()
    {
    }

    protected override void OnCreate()
    {
        instance = this;
        Load();
        FindSavePath();
        CreateSaveFiles();
        LoadProfile();
        LoadControllInfo();
    }

    protected override void OnDestroy() => Singleton<sc_info_simple>.Release(this);

    /// <summary>What outlives the scene.</summary>
    private sealed class Kept
    {
        public ClassQuality Quality = new();
        public NewCampaign? Begun;
        public string? GuestName;
    }

    /// <param name="Label">What its slot is called; if that is the old hero's name, it will be the new one's.</param>
    public sealed record NewCampaign(EnumMod Set, string Label);
}
