/// <summary>The names and pictures of units, and lookups among them.</summary>
public partial class sc_info
{
    public void SetPlayerName(string _name)
    {
        player_name = _name;
        LoadPlayer();
        if (IsInCampaign && sc_info_simple.new_campaign is null)
        {
            new SaveSlot(save_index).NameHero(_name);
        }
    }

    /// <summary>Writes the names that the map keeps ready in the language of the moment. Elsewhere nobody keeps any here.</summary>
    public void TranslateNames()
    {
        if (!script_global_game.Alive() || !script_global_game.script_unit.Alive())
        {
            return;
        }

        LoadClanUnitNames(clan[(int)EnumClanName.Town]);
        foreach (var owner in AllClans)
        {
            LoadClanName(owner);
            LoadClanUnitNames(owner);
        }

        LoadCharacterNames();
        foreach (var piece in script_global_game.unit)
        {
            piece.LoadNameText();
            LoadHomeName(piece.global_unit);
        }
    }

    public ClassGlobalUnit GetPlayerUnit() => GetClanUnit(0, 0);

    public ClassGlobalMapUnit? GetClassGlobalUnit(int _index) => _index >= 0 && _index < global_unit.Count ? global_unit[_index] : null;

    public string GetGlobalUnitName(ClassGlobalMapUnit _unit) => NameOfRow(_unit.name_index);

    public string GetUnitName(ClassGlobalUnit _unit)
    {
        if (_unit.player)
        {
            return player_name;
        }

        if (_unit.unit >= 1)
        {
            return NameOfRow(unit[_unit.unit].name_index);
        }

        if (_unit.soldier_type == EnumSoldierTypes.none)
        {
            return NameOfRow(_unit.name_index);
        }

        return SoldierName(_unit, clan[_unit.clan]);
    }

    public string GetUnitName(ClassGlobalTypeUnit _unit) => Counted(GetUnitName(GetClanUnit(_unit)), _unit.count_alive, _unit.count);

    public string GetUnitName(ClassGlobalTypeUnitSimple _unit)
    {
        return Counted(GetUnitName(GetClanUnit(_unit.clan, _unit.type)), _unit.count, _unit.count);
    }

    /// <summary>An entry's name, where a lord without a name of his own goes by that of his army.</summary>
    public string GetUnitName(ClassGlobalTypeUnit _unit, ClassGlobalMapUnit _global_unit)
    {
        bool nameless = _unit.lord && GetClanUnit(_unit) is { player: false, unit: < 1 };
        return nameless ? Counted(GetGlobalUnitName(_global_unit), _unit.count_alive, _unit.count) : GetUnitName(_unit);
    }

    public Sprite? GetUnitAvatar(ClassGlobalUnit _unit)
    {
        if (_unit.unit >= 1)
        {
            return unit[_unit.unit].image.Has() ? unit[_unit.unit].image.GetSprite() : null;
        }

        return _unit.soldier_type == EnumSoldierTypes.none ? null : res_unit_type.LoadAsync(unit_type_index[(int)_unit.soldier_type]);
    }

    public List<ClassGlobalUnit> GetSoldiers(List<ClassGlobalUnit> _units) =>
        _units.FindAll(one => !GetClanUnit(one.clan, one.type).character);

    public List<ClassGlobalUnit> GetCharacters(List<ClassGlobalUnit> _units) =>
        _units.FindAll(one => GetClanUnit(one.clan, one.type).character);

    public List<ClassGlobalUnit> GetHeroes(List<ClassGlobalUnit> _units) => _units.FindAll(one => GetClanUnit(one.clan, one.type).hero);

    public int ColculateCharacters(ClassGlobalMapUnit _unit) =>
        _unit.character_counts = _unit.unit.Count(entry => GetClanUnit(entry).character);

    private static string Counted(string name, int alive, int count) =>
        alive != count ? Phrases.Of($"{name}({alive}/{count})") : count >= 2 ? Phrases.Of($"{name}({count})") : name;

    private string SoldierName(ClassGlobalUnit soldier, ClassClan owner)
    {
        string nation = soldier.nation != EnumUnitNation.none
            ? language.GetText(language.unit_nation, (int)soldier.nation)
            : language.GetNation(owner.nation);
        return Phrases.Of($"{language.GetText(language.unit_type, (int)soldier.soldier_type)} - {nation}");
    }

    private string NameOfRow(int row) => language.GetText(language.unit_name, row);
}
