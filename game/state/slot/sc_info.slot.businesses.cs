/// <summary>
/// "SB": the businesses in every town, castle, village and port, its siege,
/// and whom and what it has to offer until when.
/// </summary>
public partial class sc_info
{
    public const int BusinessSlots = 5;
    private const string BusinessFile = "SB";
    private const string Tournament = "ar";
    private const string Hired = "hi";

    public void SaveBusiness() => Write(BusinessFile, DescribeBuildings);

    public void LoadBusiness()
    {
        if (SlotIsSaved)
        {
            DescribeBuildings(Read(BusinessFile));
        }
    }

    /// <summary>One building's businesses, for the town scene, which has no map to ask.</summary>
    public ClassBuildBuisnes[] GetLoadBusiness(int _clan, int _index)
    {
        var slots = Records.Make<ClassBuildBuisnes>(BusinessSlots);
        Guarded(() =>
        {
            if (StoredBuilding(ReadIfStored(BusinessFile), _clan, _index) is { } element)
            {
                DescribeBusinesses(element, slots);
            }
        });
        return slots;
    }

    /// <summary>Away from the map only the slot can be told that the place's tournament is over.</summary>
    public void EndTournament(ClassGlobalMapUnit place) => PatchBuilding(place, Tournament, 0);

    /// <summary>So many soldiers have joined the player from the place's streets.</summary>
    public void SaveHired(ClassGlobalMapUnit place, int count) => PatchBuilding(place, Hired, count);

    private static SlotElement? StoredBuilding(SlotElement? root, int owner, int position) =>
        root?.OptionalChild($"clb_{owner}")?.OptionalChild($"u_{position}");

    private void PatchBuilding(ClassGlobalMapUnit place, string name, int value) => SaveTogether(() =>
    {
        if (ReadIfStored(BusinessFile) is { } root && StoredBuilding(root, place.index_clan, place.index_unit) is { } element)
        {
            element.Xml.SetAttributeValue(name, value);
            SaveInfo(FileName(BusinessFile), root.Xml);
        }
    });

    private static void DescribeBusinesses(SlotElement building, ClassBuildBuisnes[] slots)
    {
        foreach (var (i, business) in slots.Index())
        {
            var element = building.Child($"b_{i}");
            element.Value("st", ref business.start);
            element.Value("ty", ref business.type);
            element.Value("tr", ref business.trader);
            element.Value("pr", ref business.provider);
            element.Value("wc", ref business.workers_count);
            element.Value("ac", ref business.animals_count);
            element.Texts("ob_", business.objects, element.Count("oc", business.objects.Count));
            element.Texts("pr_", business.product, element.Count("pc", business.product.Count));
            element.Texts("fo_", business.food, element.Count("fc", business.food.Count));
        }
    }

    private void DescribeBuildings(SlotElement root)
    {
        foreach (var owner in AllClans)
        {
            var ofClan = root.OptionalChild($"clb_{owner.index}");
            foreach (var (i, record) in owner.global_unit[BuildingsList].global_unit.Index())
            {
                if (record.script_build.Alive() && ofClan?.OptionalChild($"u_{i}") is { } element)
                {
                    DescribeBuilding(element, record.script_build);
                }
            }
        }
    }

    private void DescribeBuilding(SlotElement element, sc_global_build building)
    {
        DescribeBusinesses(element, building.create_buisness);

        // A kind of business that is newer than the save is not owned.
        for (int i = 0; i < building.old_buisness.Length; i++)
        {
            element.OptionalChild($"ob_{i}")?.Text(ref building.old_buisness[i]);
        }

        element.Member("st", ref building.status, optional: true);
        element.Value("sc", ref building.siege.clan, optional: true);
        element.Value("su", ref building.siege.unit, optional: true);
        element.Truncated("sp", ref building.siege.process, optional: true);
        element.Truncated("ti", ref building.timer_300, optional: true);
        element.Value(Tournament, ref building.arena, optional: true);
        DescribePool(element, "rc", building.recruit);
        DescribePool(element, "mc", building.mercenary);
        DescribePool(element, "ms", building.my_soldiers);
        element.Value(Hired, ref building.hired, optional: true);
        DescribeSiegeCamp(element, building);
    }

    /// <summary>Who besieged the place is in his camp again.</summary>
    private void DescribeSiegeCamp(SlotElement element, sc_global_build building)
    {
        const sc_global_move.EnumCondition Camping = sc_global_move.EnumCondition.Camp;
        var player = player_global_unit.script_unit!;
        bool isPlayers = element.Writing ? player.Besieged == building
            : building.status == EnumBuildStatus.Siege && building.siege.unit == player.index && building.IsInReachOf(player);
        element.Value("ca", ref isPlayers, optional: true);
        if (element.Writing)
        {
            return;
        }

        if (isPlayers)
        {
            player.script_move!.condition = Camping;
            Loop.script_windows.global_unit_1 = building.script_unit;
            Loop.script_windows.OpenWindowFon(EnumGWindowFon.siege);
        }

        if (building.status != EnumBuildStatus.Siege || GetClassGlobalUnit(building.siege.unit) is not { } besieger)
        {
            return;
        }

        building.siege.speed = besieger.SiegeSpeed;
        if (besieger.script_unit!.script_bot is var lord && lord.Alive() && building.IsInReachOf(lord.script_unit))
        {
            (lord.enemy_siege, lord.enemy) = (building, lord.IsArmy() ? null : building.script_unit);
            lord.script_move.condition = Camping;
        }
    }

    /// <summary>The men for hire. A slot from before they were kept has none, and the place finds new ones at once.</summary>
    private void DescribePool(SlotElement building, string name, ClassGlobalMapUnit pool)
    {
        if (building.OptionalChild(name) is not { } element)
        {
            return;
        }

        if (!element.Writing)
        {
            pool.unit = ReadEntries(element);
            return;
        }

        element.Count("co", pool.unit.Count);
        foreach (var (i, entry) in pool.unit.Index())
        {
            PutEntry(element, i, entry);
        }
    }
}
