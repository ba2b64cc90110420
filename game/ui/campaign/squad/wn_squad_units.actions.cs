namespace Drel;

// Promoting, recruiting, disbanding and selling, and what each costs or brings.
public partial class wn_squad_units : IEscapeHandler
{
    /// <summary>Gained for a prisoner set free, and lost for one pressed into service.</summary>
    public const int RespectPerPrisoner = 5;
    public const int SpiritPerPrisoner = 10;

    /// <summary>Without his equipment: what a promotion to this kind costs, and what a prisoner of it brings.</summary>
    public int HeadPrice(ClassGlobalUnit kind) => kind.price_index * kind.level * script_global_windows.unit_price;

    /// <summary>The player's own kinds cost a hundredth of their equipment on top.</summary>
    public int RecruitPrice(ClassGlobalUnit kind) => HeadPrice(kind) + (kind.clan == 0 ? script_info.GetUnitArmorPrice(kind) / 100 : 0);

    public void Escape()
    {
        if (fon_windows.current_window >= 0)
        {
            CloseLevelUpWindow();
        }
        else
        {
            BackRoot();
        }
    }

    public EnumReturnVoid LevelUpUnit(ClassGlobalTypeUnit _unit, bool _random)
    {
        var kind = script_info.GetClanUnit(_unit);
        if (kind.hero || kind.next_solder.Length == 0 || _unit.count < 1 || _unit.experience < _unit.experience_max)
        {
            return EnumReturnVoid.return_false;
        }

        int target = _random ? Rand.Pick(kind.next_solder) : kind.next_solder[Targets.select_index];
        var promoted = new ClassGlobalTypeUnit { clan = _unit.clan, type = target };
        int cost = HeadPrice(script_info.GetClanUnit(promoted));
        if (script_global_windows.LacksMoney(cost, offerMoney: true))
        {
            return EnumReturnVoid.return_break;
        }

        script_global_game.AddMoney(-cost, true);
        global::Functions.UpgrateGlobalTypeUnit(global_units, _unit, promoted);
        _unit.experience -= _unit.experience_max;
        bool emptied = _unit.count < 1 && global_units.Remove(_unit);
        Recount();
        return emptied ? EnumReturnVoid.return_restart
            : _unit.experience < _unit.experience_max ? EnumReturnVoid.return_break
            : EnumReturnVoid.return_true;
    }

    public EnumReturnVoid LevelUpUnits(ClassGlobalTypeUnit _unit, bool _random)
    {
        for (int left = _unit.count; left > 0; left--)
        {
            if (LevelUpUnit(_unit, _random) is var result and (EnumReturnVoid.return_break or EnumReturnVoid.return_restart))
            {
                return result;
            }
        }

        return EnumReturnVoid.return_true;
    }

    public void ButtonLevelUp(int _type)
    {
        if (_type == Everyone)
        {
            for (int i = 0; i < global_units.Count;)
            {
                i = LevelUpUnits(global_units[i], true) == EnumReturnVoid.return_restart ? 0 : i + 1;
            }

            UpdateUnits();
        }
        else if (select_unit_type is not null && _type == Entry)
        {
            LevelUpUnits(select_unit_type, true);
            UpdateUnits();
        }
        else if (select_unit is { hero: true })
        {
            script_global_windows.menu_skills_unit = select_unit_type;
            script_global_windows.OpenWindow(EnumGWN.menu_skills, true);
        }
        else if (select_unit is not null)
        {
            OfferPromotions(select_unit_type!.clan, select_unit.next_solder);
        }
    }

    /// <summary>Promotes one soldier or the entry to the chosen kind; <see cref="Everyone"/> leaves the kinds to chance.</summary>
    public void ButtonLevelUpYpply(int _type)
    {
        if (select_unit_type is null)
        {
            return;
        }

        var result = _type == One ? LevelUpUnit(select_unit_type, false) : LevelUpUnits(select_unit_type, _type == Everyone);
        if (result is EnumReturnVoid.return_break or EnumReturnVoid.return_restart)
        {
            CloseLevelUpWindow();
        }
        else
        {
            UpdateUnits();
        }
    }

    public void CloseLevelUpWindow()
    {
        fon_windows.OpenWindow(-1);
        UpdateUnits();
    }

    public void Recruit(ClassGlobalTypeUnit _type_unit, bool _free)
    {
        if (global_units.Count == 0)
        {
            return;
        }

        var kind = script_info.GetClanUnit(_type_unit);
        int cost = RecruitPrice(kind);
        HintText? refusal = !_free && !script_info.CheckMoney(cost) ? HintText.NoMoney
            : Room < 1 ? HintText.SquadFull
            : !_free && !Serves(kind) ? HintText.LevelTooLow
            : null;
        if (refusal is { } hint)
        {
            script_global_windows.Help(hint, hint == HintText.NoMoney);
            return;
        }

        if (!_free)
        {
            script_global_game.AddMoney(-cost, true);
        }

        script_global_game.script_unit.AddSoldersSingle(_type_unit, false, false);
        Remove(_type_unit, 1);
        if (Mode == EnumGwnTypeUnits.prisoners)
        {
            (respect, spirit) = (respect - RespectPerPrisoner, spirit - SpiritPerPrisoner);
        }
    }

    public void ButtonRecruit(int _type)
    {
        foreach (var (entry, heads) in Meant(_type))
        {
            for (int i = 0; i < heads; i++)
            {
                Recruit(entry, Mode == EnumGwnTypeUnits.prisoners);
            }
        }

        Refresh();
    }

    public void ButtonDisband(int _type) =>
        PartWith(_type, (_, heads) => respect += Mode == EnumGwnTypeUnits.prisoners ? RespectPerPrisoner * heads : 0);

    /// <summary>Prisoners go at once; the army is disbanded only after a question.</summary>
    public void ButtonDisbandAll()
    {
        if (Mode == EnumGwnTypeUnits.prisoners)
        {
            ButtonDisband(Everyone);
        }
        else
        {
            fon_windows.OpenWindow(DisbandQuestion);
        }
    }

    public void ButtonSell(int _type) => PartWith(_type, (kind, heads) => script_global_game.AddMoney(HeadPrice(kind) * heads, true));

    /// <summary>What all who would come along cost together.</summary>
    public int PriceOfEveryone()
    {
        int price = 0, room = Room;
        foreach (var (entry, heads) in Meant(Everyone))
        {
            if (script_info.GetClanUnit(entry) is var kind && Serves(kind))
            {
                int taken = Math.Clamp(heads, 0, Math.Max(room, 0));
                price += taken * RecruitPrice(kind);
                room -= taken;
            }
        }

        return price;
    }

    private int Room => script_info.GetLidership() - script_info.player_global_unit.unit_count;

    private ui_list Targets => fon_windows.GetWindow(PromotionChoice).list!;

    private void OfferPromotions(int clan, int[] kinds)
    {
        Targets.Clear();
        foreach (int kind in kinds)
        {
            ((ui_unit)Targets.AddElement(true, true)).SetUnit(script_info.GetClanUnit(clan, kind));
        }

        Targets.SelectFirstElement(true);
        fon_windows.OpenWindow(PromotionChoice);
    }

    /// <summary>Nobody of too high a level serves the player for money.</summary>
    private bool Serves(ClassGlobalUnit kind) => kind.level <= script_info.player_unit.level + 8 - 2 * script_info.difficulty;

    /// <summary>The entries that a button means, the last first, each with the number of its men.</summary>
    private List<(ClassGlobalTypeUnit Entry, int Heads)> Meant(int whom) => (whom, select_unit_type) switch
    {
        (Everyone, _) => [.. global_units.Select(entry => (entry, entry.count)).Reverse()],
        (_, { } chosen) => [(chosen, whom == One ? 1 : chosen.count)],
        _ => [],
    };

    private void PartWith(int whom, Action<ClassGlobalUnit, int> reward)
    {
        if (!IsPlayers)
        {
            return;
        }

        foreach (var (entry, heads) in Meant(whom))
        {
            if (script_info.GetClanUnit(entry) is not { hero: false } kind)
            {
                continue;
            }

            reward(kind, heads);
            Remove(entry, heads);
        }

        Recount();
        Refresh();
    }

    /// <summary>Power and pace follow the soldiers, where they belong to an army on the map.</summary>
    private void Recount()
    {
        global_unit.ColculateSolders();
        if (global_unit.script_unit.Alive())
        {
            global_unit.script_unit.ColculateSolders();
        }
    }

    private void Remove(ClassGlobalTypeUnit entry, int heads)
    {
        entry.AddCount(-heads, true);
        if (entry.count < 1)
        {
            global_units.Remove(entry);
        }
    }
}
