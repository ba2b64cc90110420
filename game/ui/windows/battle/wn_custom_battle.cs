using System.Globalization;

/// <summary>Sets up a custom battle: two sides of clans, each clan with its kinds of soldiers and their numbers.</summary>
public class wn_custom_battle : sc_window
{
    private const int LordsClan = 4;
    private const int FirstLordType = 50;
    private const int AddedClan = 1;
    private const int AddedMen = 100;

    // One of each for either side.
    public UiRect[] content = new UiRect[2];
    public UiRect[] button_plus = new UiRect[2];
    public UiText[] text_count = new UiText[2];
    public UiInputField[] catapults_count = new UiInputField[2];

    public Template clan_element;
    public Template unit_element;
    public AudioSource? audio_source;
    public List<ui_cb_clan_element> clan_element_0 = [];
    public List<ui_cb_clan_element> clan_element_1 = [];

    /// <summary>The player's side. The first army entry of its first clan is the player's own soldier.</summary>
    public List<ClassGlobalMapUnit> FU_0 = [];
    public List<ClassGlobalMapUnit> FU_1 = [];
    public List<int> clans = [];
    public int[] count = new int[2];
    public ui_cb_unit_element? current_unit_element;

    // What the preview shows; the last is the clan whose colours he wears.
    private (int team, int clan, int type, int colours) previewed;
    public bool spectator = true;

    private sc_fight Fight => script_windows.script_game.scrip_fight!;

    public override void Activate()
    {
        // The fields begin with the menu's choice, and come back from the pause menu with what the player has typed.
        if (clans.Count == 0)
        {
            catapults_count[0].Text = Prefs.GetInt(wn_cb_settings.CatapultsKey, Fight.catapults_0).ToString();
            catapults_count[1].Text = Prefs.GetInt(wn_cb_settings.CatapultsKey, Fight.catapults_1).ToString();
        }

        LoadClans();
        Translate();
        sc_body_screen.instance.ShowStage();
        Preview(0, FU_0[0].clan, FU_0[0].unit[0].type);
    }

    public void LoadClans() => clans = [.. script_info.current_mod.native_clans, LordsClan];

    public void Play()
    {
        if (spectator)
        {
            FU_0[0].player = false;
            FU_0[0].unit[0].count_alive = 0;
        }

        script_windows.global_unit_0 = FU_0;
        script_windows.global_unit_1 = FU_1;
        Fight.SetFightUnits(FU_0, FU_1, Number(catapults_count[0]), Number(catapults_count[1]));
        sc_body_screen.Hide();
        script_windows.Back();
    }

    public void AddClanFU_0() => AddClan(FU_0);

    public void AddClanFU_1() => AddClan(FU_1);

    public void RemoveClan(int _team, int _clan_element)
    {
        Click();
        if (ClanAt(_team, _clan_element) is { } clan)
        {
            Side(_team).Remove(clan);
        }
    }

    /// <summary>Gives a block another clan, and with it a hundred men of each of that clan's kinds.</summary>
    public void SelectClan(int _team, int _clan_element, int _select)
    {
        Click();
        if (ClanAt(_team, _clan_element) is not { } block)
        {
            return;
        }

        block.clan = clans[_select];
        block.unit.Clear();
        if (_team == 0 && block.player)
        {
            block.unit.Add(Entry(block.clan, 0, 1));
        }

        int kinds = script_info.clan[block.clan].units.Length;
        if (block.clan == LordsClan)
        {
            block.unit.Add(Entry(block.clan, Math.Min(FirstLordType, kinds - 1), AddedMen));
        }
        else
        {
            block.unit.AddRange(Enumerable.Range(1, kinds - 1).Select(type => Entry(block.clan, type, AddedMen)));
        }

        var rows = _team == 0 ? clan_element_0 : clan_element_1;
        if (_clan_element < rows.Count && rows[_clan_element].unit_element.Count > 0)
        {
            SelectUnitElement(rows[_clan_element].unit_element[0]);
        }
    }

    public void AddUnit(int _team, int _clan_element)
    {
        Click();
        if (ClanAt(_team, _clan_element) is { } block)
        {
            block.unit.Add(Entry(block.clan, 0, AddedMen));
        }
    }

    public void RemoveUnit(int _team, int _clan_element, int _unit_element)
    {
        Click();
        if (EntryAt(_team, _clan_element, _unit_element) is { } entry)
        {
            Side(_team)[_clan_element].unit.Remove(entry);
        }
    }

    public void SelectUnit(int _team, int _clan_element, int _unit_element, int _select)
    {
        if (EntryAt(_team, _clan_element, _unit_element) is { } entry)
        {
            entry.type = _select;
        }

        SelectCurrentUnit(_team, _clan_element, _unit_element);
    }

    public void SelectCurrentUnit(int _team, int _clan_element, int _unit_element)
    {
        if (EntryAt(_team, _clan_element, _unit_element) is not { } entry)
        {
            return;
        }

        Click();
        Preview(_team, entry.clan, entry.type);
    }

    public void SelectUnitElement(ui_cb_unit_element _element)
    {
        if (current_unit_element.Alive())
        {
            current_unit_element.select.Enabled = false;
        }

        current_unit_element = _element;
        _element.select.Enabled = true;
    }

    /// <summary>Lists all of a clan's kinds of soldiers in a drop-down.</summary>
    public void AddDropDown(UiDropDown _drop_down, int _clan) =>
        _drop_down.SetOptions(script_info.clan[_clan].units.Select(kind => script_info.GetUnitName(kind)));

    /// <summary>Brings one side's rows in step with its lists, one row more or less a frame.</summary>
    public void UpdateElements(List<ClassGlobalMapUnit> side, List<ui_cb_clan_element> rows, int team)
    {
        if (rows.Count < side.Count)
        {
            rows.Add(CreateClanRow(team));
        }
        else if (rows.Count > side.Count)
        {
            DropLast(rows);
        }

        for (int i = 0; i < Math.Min(rows.Count, side.Count); i++)
        {
            UpdateClanRow(rows[i], side[i], team, i);
        }

        count[team] = side.Sum(block => block.unit.Sum(entry => entry.count_alive)) - (team == 0 && spectator ? 1 : 0);
        text_count[team].Text = count[team].ToString();
    }

    /// <summary>The whole number in a field; anything else, and less than nothing, counts as 0.</summary>
    public static int Number(UiInputField field) =>
        int.TryParse(field.Text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0;

    protected override void OnFrame()
    {
        UpdateElements(FU_0, clan_element_0, 0);
        UpdateElements(FU_1, clan_element_1, 1);
        FollowChosenRow();
    }

    /// <summary>Keeps the preview true to its row when that gets another clan, moves up, or its side changes colours.</summary>
    private void FollowChosenRow()
    {
        var (team, entry) = current_unit_element.Alive()
            ? (current_unit_element.team, current_unit_element.shown)
            : (0, FU_0[0].unit[0]);
        if (entry != null && previewed != (team, entry.clan, entry.type, Side(team)[0].clan))
        {
            Preview(team, entry.clan, entry.type);
        }
    }

    private static ClassGlobalTypeUnit Entry(int clan, int type, int men) => new() { clan = clan, type = type, count_alive = men };

    private List<ClassGlobalMapUnit> Side(int team) => team switch
    {
        0 => FU_0,
        1 => FU_1,
        _ => [],
    };

    private ClassGlobalMapUnit? ClanAt(int team, int block) => Side(team).ElementAtOrDefault(block);

    private ClassGlobalTypeUnit? EntryAt(int team, int block, int row) => ClanAt(team, block)?.unit.ElementAtOrDefault(row);

    private void AddClan(List<ClassGlobalMapUnit> side)
    {
        Click();
        side.Add(new ClassGlobalMapUnit { clan = AddedClan, unit = [Entry(AddedClan, 0, AddedMen)] });
    }

    private void Click()
    {
        if (audio_source.Alive())
        {
            audio_source.Play();
        }
    }

    private void Preview(int team, int clan, int type)
    {
        previewed = (team, clan, type, Side(team)[0].clan);
        sc_body_screen.instance.ShowInTeam(script_info.GetClanUnit(clan, type), team, previewed.colours, mounted: true);
    }

    private ui_cb_clan_element CreateClanRow(int team)
    {
        var row = WindowKit.AddRow<ui_cb_clan_element>(clan_element, content[team].Entity);
        ListClans(row);
        foreach (int clan in clans)
        {
            row.drop_down_controller.AddElement(WindowKit.OnParchment(script_info.clan[clan].color));
        }

        PutLast(button_plus[team]);
        return row;
    }

    private void ListClans(ui_cb_clan_element row)
    {
        row.drop_down.Options.Clear();
        row.drop_down.Options.AddRange(clans.Select(clan => FunctionDropDown.Add(
            clan == LordsClan ? sc_language.instance[BattleText.Lords] : script_info.GetClanName(clan))));
    }

    /// <summary>The rows may have been made in another language.</summary>
    private void Translate()
    {
        foreach (var row in clan_element_0.Concat(clan_element_1))
        {
            ListClans(row);
            row.unit_element.ForEach(soldiers => AddDropDown(soldiers.drop_down, soldiers.shown!.clan));
        }
    }

    private void UpdateClanRow(ui_cb_clan_element row, ClassGlobalMapUnit block, int team, int position)
    {
        WindowKit.ShowObjectOf(row.tra_minus, position > 0);
        (row.team, row.clan_element, row.script_custom_battle) = (team, position, this);
        row.drop_down.Value = clans.IndexOf(block.clan);
        row.text.Color = WindowKit.OnParchment(script_info.clan[block.clan].color);
        row.clan = block.clan;
        if (row.unit_element.Count < block.unit.Count)
        {
            row.unit_element.Add(WindowKit.AddRow<ui_cb_unit_element>(unit_element, row.content.Entity));
            PutLast(row.button_plus);
        }
        else if (row.unit_element.Count > block.unit.Count)
        {
            DropLast(row.unit_element);
        }

        for (int i = 0; i < Math.Min(row.unit_element.Count, block.unit.Count); i++)
        {
            var soldiers = row.unit_element[i];
            (soldiers.team, soldiers.clan_element, soldiers.unit_element, soldiers.script_custom_battle) = (team, position, i, this);
            UpdateUnitRow(soldiers, block.unit[i], isFirst: position == 0 && i == 0);
        }
    }

    private void UpdateUnitRow(ui_cb_unit_element row, ClassGlobalTypeUnit entry, bool isFirst)
    {
        bool isPlayer = isFirst && row.team == 0;
        WindowKit.ShowObjectOf(row.tra_minus, !isFirst);
        WindowKit.ShowObjectOf(row.toggle_spectator, isPlayer);
        WindowKit.ShowObjectOf(row.tra_avatar, isPlayer);
        WindowKit.ShowObjectOf(row.tra_count, !isPlayer);

        // The entry owns its number: a row that gets another entry shows that one's, and only then may edit it.
        if (row.shown != entry)
        {
            row.shown = entry;
            row.count.Text = entry.count_alive.ToString();
            AddDropDown(row.drop_down, entry.clan);
        }

        row.drop_down.Value = entry.type;
        if (isPlayer)
        {
            row.avatar.Sprite = script_info_simple.GetAvatar().sprite.LoadAsync();
            spectator = !row.toggle_spectator.IsOn;
        }
        else
        {
            entry.count_alive = Number(row.count);
        }
    }

    private static void DropLast<T>(List<T> rows) where T : Component
    {
        WindowKit.DestroyRow(rows[^1]);
        rows.RemoveAt(rows.Count - 1);
    }

    private static void PutLast(UiRect button) => button.Entity.SiblingIndex = int.MaxValue;
}

/// <summary>One clan's block in the custom battle window.</summary>
public class ui_cb_clan_element : Component
{
    public int clan_element;
    public int team;

    /// <summary>The clan that the block shows.</summary>
    public int clan;
    public UiText text;
    public UiDropDown drop_down;
    public ui_drop_down_controller drop_down_controller;
    public UiRect content;
    public UiRect button_plus;
    public UiRect tra_minus;
    public List<ui_cb_unit_element> unit_element = [];
    public wn_custom_battle? script_custom_battle;

    public void AddUnit()
    {
        if (script_custom_battle.Alive())
        {
            script_custom_battle.AddUnit(team, clan_element);
        }
    }

    public void SelectClan(int _select)
    {
        if (script_custom_battle.Alive())
        {
            script_custom_battle.SelectClan(team, clan_element, _select);
        }
    }

    public void RemoveClan()
    {
        if (script_custom_battle.Alive())
        {
            script_custom_battle.RemoveClan(team, clan_element);
        }
    }
}

/// <summary>One kind of soldier in a clan's block.</summary>
public class ui_cb_unit_element : Component
{
    public int team;
    public int clan_element;
    public int unit_element;
    public UiImage avatar;
    public UiImage select;

    /// <summary>On while the player fights.</summary>
    public UiToggle toggle_spectator;
    public UiDropDown drop_down;
    public UiInputField count;
    public UiRect tra_avatar;
    public UiRect tra_count;
    public UiRect tra_minus;
    public wn_custom_battle? script_custom_battle;

    /// <summary>The army entry whose number the field holds.</summary>
    public ClassGlobalTypeUnit? shown;

    public void RemoveUnit()
    {
        if (script_custom_battle.Alive())
        {
            script_custom_battle.RemoveUnit(team, clan_element, unit_element);
        }
    }

    public void SelectUnit(int _select)
    {
        if (!script_custom_battle.Alive())
        {
            return;
        }

        script_custom_battle.SelectUnit(team, clan_element, unit_element, _select);
        script_custom_battle.SelectUnitElement(this);
    }

    public void SelectCurrentUnit()
    {
        if (!script_custom_battle.Alive())
        {
            return;
        }

        script_custom_battle.SelectCurrentUnit(team, clan_element, unit_element);
        script_custom_battle.SelectUnitElement(this);
    }
}
