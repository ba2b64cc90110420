/// <summary>The clans: who they are, how they stand with each other, their titles and their end.</summary>
public partial class sc_info
{
    /// <summary>The clan of the hired swords of quick and online battles; it has no <see cref="EnumClanName"/>.</summary>
    public const int MercenaryClan = 23;

    public ClassClan GetClan(int _index) => clan[_index];

    public ClassClan GetPlayerClan() => clan[GetPlayerClanIndex()];

    public int GetPlayerClanIndex() => player_global_unit.clan;

    /// <summary>The number of the arms that a clan bears. The player's own house takes those of the banner that he has chosen.</summary>
    public int ArmsOf(int _clan) => ArmsOf(_clan, player_global_unit);

    /// <summary>The same for a scene that is still being built, and knows the player only from the hand-off.</summary>
    public static int ArmsOf(int _clan, ClassGlobalMapUnit? _player) =>
        _clan == 0 && _player is { flag: > 0 and var banner } ? banner : _clan;

    /// <summary>The banner that an army or a garrison carries, if any: that of the clan it serves today.</summary>
    public int BannerOf(ClassGlobalMapUnit _bearer) => _bearer.player || _bearer.flag == 0 ? _bearer.flag : ArmsOf(_bearer.clan);

    public List<ClassClan> GetMainClans(bool _with_builds) => ClansOf(current_mod.main_clans, _with_builds);

    public List<ClassClan> GetAllClans(bool _with_builds) => ClansOf(current_mod.all_clans, _with_builds);

    public List<ClassClan> GetClans(bool _with_builds) => ClansOf(current_mod.clans, _with_builds);

    public List<ClassClan> GetNativeClans(bool _with_builds) => ClansOf(current_mod.native_clans, _with_builds);

    public string GetClanName(int _clan) => _clan == 0 ? clan[0].name : language.GetText(language.clan_name, clan[_clan].name_index);

    /// <summary>A content set may call a clan by another name than its own.</summary>
    public string NameOnMap(int _clan) => _clan != (int)EnumClanName.Player && current_mod.clan_name.Count > 0
        ? language.GetText(language.clan_name, current_mod.clan_name[_clan])
        : GetClanName(_clan);

    public List<sc_global_unit> GetClanBuildings(int _clan, bool _village)
    {
        return clan[_clan].GetGlobalBuilds().FindAll(building => _village || building.global_unit.type != EnumGlobalUnitType.Village);
    }

    /// <summary>The one record that two clans share.</summary>
    public ClassClanRespect GetRelation(int _clan1, int _clan2) => current_mod.clan_respect[clan[_clan1].respect_clan[_clan2]];

    public bool IsClanWar(int _clan1, int _clan2) => StateBetween(_clan1, _clan2) == EnumClanRespectType.War;

    public bool IsClanWar(ClassClan _clan1, ClassClan _clan2) => IsClanWar(_clan1.index, _clan2.index);

    public bool GetClanWar(int _clan1, int _clan2) => IsClanWar(_clan1, _clan2);

    public bool GetClanUnion(int _clan1, int _clan2) => StateBetween(_clan1, _clan2) == EnumClanRespectType.Union;

    /// <summary>The state between two clans as a number: -1 war, 0 peace, 1 union.</summary>
    public int GetClanRespect(int _clan1, int _clan2) => (int)StateBetween(_clan1, _clan2);

    public bool GetClanWarGlobalUnits(List<sc_global_unit> _units, int _clan) =>
        _units.Exists(one => IsClanWar(one.global_unit.clan, _clan));

    /// <summary>The player's claim to a throne ends, and every lord forgets what he promised.</summary>
    public void ResetLordDialog()
    {
        throne = 0;
        lord_support = 0;
        foreach (int[] memory in global_unit.Select(record => record.dialog).Concat(unit.Select(character => character.dialog)))
        {
            if (memory.Length > 0)
            {
                memory[(int)EnumDialogParam.GaveThroneRight] = memory[(int)EnumDialogParam.GaveLordsSupport] = 0;
            }
        }
    }

    public void ResetClanTribute()
    {
        foreach (var one in GetAllClans(false))
        {
            one.tribute = one.tribute_my = 0;
        }
    }

    /// <summary>Makes an army's lord king (1), warlord (2) or neither (0); a title that he gives up passes on within his clan.</summary>
    public void SetKing(sc_global_unit _unit, int _king)
    {
        var record = _unit.global_unit;
        var ownClan = clan[record.clan];
        if (record.IsKingOrWarlord() && record.king != _king)
        {
            PassTitleOn(ownClan, record.king);
        }

        if (_king is ClassGlobalMapUnit.KingTitle or ClassGlobalMapUnit.WarlordTitle)
        {
            ref int holder = ref HolderOf(ownClan, _king);
            if (holder >= 0)
            {
                GiveTitle(global_unit[holder], ClassGlobalMapUnit.NoTitle);
            }

            holder = record.index;
        }

        record.king = _king;
        _unit.ActivateKing();
    }

    public void DestroyClan(ClassClan _clan)
    {
        _clan.destroy = true;
        _clan.destroy_time = 0;
        DestroyClanUnits(_clan);
        string text = language[MessageText.StateDestroyed].Replace("*", Functions.GetColorText(_clan.name_text, _clan.color));
        global_windows.instance.OpenInfo(text, "", 0, false);
    }

    /// <summary>Every lord of a clan seeks refuge in a state that still has land.</summary>
    public void DestroyClanUnits(ClassClan _clan)
    {
        foreach (var army in _clan.GetGlobalUnits())
        {
            if (Refuge() is not { } refuge)
            {
                return;
            }

            army.CheckNewClan(refuge.index);
            string line = Functions.GetColorText(army.global_unit.name_text, _clan.color)
                + Functions.GetColorText($" {language[ReportText.Joins]} ", Color.Cyan)
                + Functions.GetColorText(refuge.name_text, refuge.color);
            if (script_global_game.Alive())
            {
                script_global_game.InfoAdd(line);
            }
        }
    }

    /// <summary>Where a lord goes whom a fight has kept from joining that clan: to another if it has fallen meanwhile.</summary>
    public int ClanToJoin(int _chosen) => clan[_chosen].destroy && Refuge() is { } refuge ? refuge.index : _chosen;

    private ClassClan? Refuge() => GetMainClans(true).FindAll(state => !state.destroy) is { Count: > 0 } landed ? Rand.Pick(landed) : null;

    private static ref int HolderOf(ClassClan state, int title) =>
        ref title == ClassGlobalMapUnit.KingTitle ? ref state.king : ref state.warlord;

    private static void GiveTitle(ClassGlobalMapUnit record, int title)
    {
        record.king = title;
        if (record.script_unit.Alive())
        {
            record.script_unit.ActivateKing();
        }
    }

    /// <summary>It stays vacant without an heir, and in the player's own state.</summary>
    private void PassTitleOn(ClassClan state, int title)
    {
        HolderOf(state, title) = -1;
        if (state.index == (int)EnumClanName.Player)
        {
            return;
        }

        foreach (int heir in state.unit)
        {
            if (heir != 0 && global_unit[heir].king == ClassGlobalMapUnit.NoTitle)
            {
                HolderOf(state, title) = heir;
                GiveTitle(global_unit[heir], title);
                return;
            }
        }
    }

    private EnumClanRespectType StateBetween(int first, int second) => GetRelation(first, second).state;

    private List<ClassClan> ClansOf(List<int> numbers, bool onlyWithLand)
    {
        return numbers.Select(number => clan[number]).Where(one => !onlyWithLand || one.building.Count > 0).ToList();
    }
}
