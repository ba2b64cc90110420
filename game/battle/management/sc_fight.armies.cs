// From two lists of armies to reserves, each side's share of the field and the first wave's queue.
public partial class sc_fight
{
    private const int LeastTactics = 11;
    private const int SoldiersPerCatapult = 10;
    private const int ShieldSlot = 3;
    private const int MeleeSlot = 4;

    public void LoadFightUnits()
    {
        Log.Info("LoadFightUnits");
        if (!script_game.game_mod.IsFieldBattle)
        {
            // A town or an arena gets the hand-off too, but draws up no armies.
            return;
        }

        (var point0, var point1) = ChooseSpawnPoints();
        spawn_point_0 = point0;
        spawn_point_1 = point1;
        FillReserve(0, point0);
        FillReserve(1, point1);
        ShareOutField();
        if (script_game.game_setting.catapults)
        {
            AddCatapults(point0, point1);
        }

        CreateFightUnits();
        CalculateUnits();
        armiesLoaded = true;
    }

    public void AddCatapults(Drel.drel_spawn_point point_0, Drel.drel_spawn_point point_1)
    {
        AddCatapultsOf(0, point_0, FU_siege_0);
        AddCatapultsOf(1, point_1, FU_siege_1);
    }

    /// <summary>The holders of a castle have its own engines, and between armies that start close together there is no room.</summary>
    public bool BringsCatapults(int side) => !script_game.game_setting.near_fight && !(castle && tactic_team == side);

    /// <summary>Queues the first wave of both sides and sets up what they bring to a siege.</summary>
    public void CreateFightUnits()
    {
        QueueFirstWave(0, FU_siege_0);
        QueueFirstWave(1, FU_siege_1);
        CreateSiegeWeapons(false);
        CreateShips();
    }

    /// <summary>Counts the living soldiers of both sides' armies.</summary>
    public void CalculateUnits()
    {
        unit_count_0 = CountLiving(FU_0);
        unit_count_1 = CountLiving(FU_1);
        unit_start_count_0 = unit_start_count_0 == 0 ? unit_count_0 : unit_start_count_0;
        unit_start_count_1 = unit_start_count_1 == 0 ? unit_count_1 : unit_start_count_1;
    }

    /// <summary>Loads one item's models every other frame, so that the first wave does not stall the picture.</summary>
    public void LoadRecources()
    {
        if (!load_resources_object)
        {
            if (FU.Count > 0)
            {
                LoadRecourcesObject();
            }

            return;
        }

        if (++lr_timer <= lr_timer_max)
        {
            return;
        }

        lr_timer = 0;
        if (lr_index < resources_object.Count)
        {
            var models = script_info.objects[resources_object[lr_index++]].res_objects;
            for (int model = 0; model < models.Lenght(); model++)
            {
                models.LoadAsync(model);
            }
        }

        load_recources = lr_index < resources_object.Count;
    }

    /// <summary>Lists what the queued soldiers may wear.</summary>
    public void LoadRecourcesObject()
    {
        var worn = FU
            .Where(entry => entry.unit is not null)
            .SelectMany(entry => entry.unit.armor.Where((_, slot) => slot is not (ShieldSlot or MeleeSlot)))
            .SelectMany(slot => slot.value);
        resources_object = [.. resources_object.Union(worn.Where(item => item != 0))];
        load_resources_object = true;
    }

    private List<ClassGlobalMapUnit> ArmiesOf(int side) => side == 0 ? FU_0 : FU_1;

    private static int CountLiving(List<ClassGlobalMapUnit> armies)
    {
        armies.ForEach(army => army.ColculateSolders());
        return armies.Sum(army => army.unit.Sum(entry => entry.count_alive));
    }

    private (Drel.drel_spawn_point, Drel.drel_spawn_point) ChooseSpawnPoints()
    {
        var groups = script_game.game_setting.spawn_points;
        if (castle)
        {
            return (groups[0].points[tactic_team], groups[0].points[AttackingSide]);
        }

        var ring = groups.AtOrNearest(fight_dis).points;
        int own = set_player_spawn_point >= 0 ? set_player_spawn_point : Rand.Range(0, ring.Length);
        return (WithNeighbours(ring, own), WithNeighbours(ring, (own + ring.Length / 2) % ring.Length));
    }

    /// <summary>Reinforcements may come at a side's own point or at the ones beside it.</summary>
    private static Drel.drel_spawn_point WithNeighbours(Drel.drel_spawn_point[] ring, int index)
    {
        var point = ring[index];
        point.support_points.Add(point);
        point.support_points.Add(ring[Functions.IntLimitMax(index + 1, ring.Length)]);
        point.support_points.Add(ring[Functions.IntLimitMin(index - 1, ring.Length)]);
        return point;
    }

    private void FillReserve(int side, Drel.drel_spawn_point point)
    {
        foreach (var army in ArmiesOf(side).Where(army => army.active))
        {
            script_info.DismountLord(army);
            for (int index = 0; index < army.unit.Count; index++)
            {
                var soldiers = army.unit[index];
                bool player = side == 0 && army.player && index == 0;
                if (side == 0 && alone && !player)
                {
                    continue;
                }

                var entry = new ClassFU
                {
                    unit = script_info.clan[soldiers.clan].units[soldiers.type],
                    global_type_unit = soldiers,
                    global_unit = army,
                    point = point,
                    player = player,
                    team = side,
                    flag = script_info.BannerOf(army),
                };
                FU_all[side].FU.AddRange(Enumerable.Repeat(entry, Math.Max(soldiers.count_alive, 0)));
            }
        }
    }

    /// <summary>Each side gets room in proportion to its numbers, but at least a fifth of the field.</summary>
    private void ShareOutField()
    {
        int reserve0 = GetFU_ALL_Count(0);
        int reserve1 = GetFU_ALL_Count(1);
        unit_all_scale = reserve0 + reserve1;
        int field = Math.Min(unit_all_scale, fight_scale);
        float share = unit_all_scale > 0 ? (float)field / unit_all_scale : 0;
        if (fight_scale < unit_all_scale && reserve0 < reserve1)
        {
            share *= TacticsBonus();
        }

        unit_0_scale = (int)(share * reserve0);
        unit_1_scale = fight_scale - unit_0_scale;
        int least = field / 5;
        if (unit_0_scale < least)
        {
            (unit_0_scale, unit_1_scale) = (least, field - least);
        }

        if (unit_1_scale < least)
        {
            (unit_0_scale, unit_1_scale) = (field - least, least);
        }

        if (unit_0_scale > reserve0)
        {
            (unit_0_scale, unit_1_scale) = (reserve0, field - reserve0);
        }

        if (unit_1_scale > reserve1)
        {
            (unit_0_scale, unit_1_scale) = (field - reserve1, reserve1);
        }
    }

    private float TacticsBonus()
    {
        int tactics = use_tactic && script_fight_info.Alive() ? script_fight_info.global_map_player.tactics : 0;
        if (tactics < LeastTactics)
        {
            return 1;
        }

        script_game.InfoAdd(sc_language.Join(script_game.language[ReportText.TacticalAdvantage], " ", $"{tactics}%"), Color.Green);
        return 1 + tactics * 0.01f;
    }

    private void AddCatapultsOf(int side, Drel.drel_spawn_point point, List<ClassFU> entries)
    {
        if (!BringsCatapults(side))
        {
            return;
        }

        List<ClassInventoryItem>? owned = null;
        int playersOwn = int.MaxValue;
        if (script_fight_info.Alive())
        {
            owned = side == 0 ? script_fight_info.siege_weapon_0 : script_fight_info.siege_weapon_1;
            playersOwn = script_fight_info.siege_weapon_player.Count;
        }

        int count = Math.Min(CatapultsWanted(side), owned?.Count ?? int.MaxValue);
        for (int index = 0; index < count; index++)
        {
            entries.Add(new ClassFU
            {
                catapult = true,
                team = side,
                point = point,
                siege = owned?[index] ?? Functions.AddInvetoryItem(sc_game.RandomCatapultItem(), -1, -1),
                player_unit = side == 0 && index < playersOwn,
            });
        }
    }

    private int CatapultsWanted(int side)
    {
        if (script_game.game_mod == EnumGameMod.CustomBattle)
        {
            return side == 0 ? catapults_0 : catapults_1;
        }

        return side == 0 && !script_game.catapults_active ? 0 : GetFightScale(side) / SoldiersPerCatapult;
    }

    private void QueueFirstWave(int side, List<ClassFU> engines)
    {
        var reserve = FU_all[side].FU;
        var grid = fight_sit[side];
        grid.count_max = Math.Clamp(GetFightScale(side), 0, reserve.Count);
        grid.scr_count = (int)MathF.Ceiling(MathF.Sqrt(grid.count_max));
        grid.squad_width = grid.count_max > 0 ? (int)MathF.Ceiling(grid.count_max / (grid.scr_count / squad_width)) : 0;
        grid.squad_height = grid.squad_width > 0 ? grid.count_max / grid.squad_width : 0;
        for (int placed = 0; placed < grid.count_max; placed++)
        {
            // The player stands first in his reserve and must not be left waiting in it.
            FU.Add(side == 0 && placed == 0 ? reserve.TakeAt(0) : reserve.TakeAny());
        }

        FU.AddRange(engines);
        engines.Clear();
    }
}
