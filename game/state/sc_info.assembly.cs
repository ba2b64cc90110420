/// <summary>Turns the authored clans and map records into a peopled map: names, goods, soldiers, and who belongs where.</summary>
public partial class sc_info
{
    /// <summary>The two lists of a clan's map records.</summary>
    public const int ArmiesList = 0;
    public const int BuildingsList = 1;

    /// <summary>
    /// Castles and towns share the type TownCastle, so CompositionChoices tells them apart by
    /// comparing type_level with these.
    /// </summary>
    public const int CastleLevel = 2;
    public const int VillageLevel = 3;
    public const int TownLevel = 4;
    public const int PortLevel = 8;

    private IEnumerable<ClassClan> AllClans => current_mod.all_clans.Select(number => clan[number]);

    /// <summary>For what only the map does.</summary>
    private sc_global_game Loop => script_global_game!;

    /// <summary>Lays the armies out in the flat list; the building markers add their records after them.</summary>
    public void AddGlobalUnits()
    {
        // With the flag set, the clans' lists are the source and the flat list is rebuilt from
        // them; otherwise the flat list is the source and the clans' lists are refilled. Either
        // way index_clan and index_unit end up locating the army in its clan's list.
        if (current_mod.load_global_units)
        {
            Log.Trace("LoadGlobalUnits");
            global_unit.Clear();
            foreach (var owner in AllClans)
            {
                foreach (var (position, army) in owner.global_unit[ArmiesList].global_unit.Index())
                {
                    (army.index_clan, army.index_unit) = (owner.index, position);
                    global_unit.Add(army);
                }
            }

            return;
        }

        Log.Trace("DontLoadGlobalUnits");
        foreach (var owner in AllClans)
        {
            owner.global_unit[ArmiesList].global_unit.Clear();
        }

        foreach (var army in global_unit.Where(IsArmy))
        {
            // The position is the count before the army is added, so a clan's first army gets 0.
            var armies = clan[army.clan].global_unit[ArmiesList].global_unit;
            (army.index_clan, army.index_unit) = (army.clan, armies.Count);
            armies.Add(army);
        }
    }

    public void CreateClanAI()
    {
        foreach (int number in current_mod.clans)
        {
            Loop.clan_ai_ob.Instantiate(made =>
            {
                var ai = made.Get<sc_clan_ai>()!;
                (ai.clan, ai.script_game, ai.script_info) = (clan[number], Loop, this);
                clan[number].clan_ai = ai;
                clan_ai.Add(ai);
            });
        }
    }

    public void LoadClans()
    {
        LoadClanUnitNames(clan[(int)EnumClanName.Town]);
        foreach (var owner in AllClans)
        {
            // The table must exist before LoadClanUnitNames, which fills it only when it has
            // slots. A squad type that no template has stays 0 and so points at template 0.
            owner.soldier_type = new int[Enum.GetValues<EnumSquadTypes>().Length];
            LoadClanName(owner);
            LoadClanUnitNames(owner);
            LoadClanProducts(owner);
        }

        foreach (var composition in squad_type.SelectMany(culture => culture.squad))
        {
            // Each position is repeated as often as its weight, so an even draw from procent is a
            // weighted one: shares of 60 and 40 give sixty 0s and forty 1s.
            foreach (var (position, share) in composition.squad.Index())
            {
                composition.procent.AddRange(Enumerable.Repeat(position, share.procent));
            }
        }

        BuildRelationTable();
        if (SlotIsSaved)
        {
            DescribeClans(Read("SC"));
        }
    }

    public void LoadClanName(ClassClan _clan) => _clan.name_text = NameOnMap(_clan.index);

    public void LoadClanUnitNames(ClassClan _clan)
    {
        foreach (var (position, template) in _clan.units.Index())
        {
            // The Town clan is named before the loop in LoadClans allocates any tables, so an
            // empty table has to be tolerated here. Where templates share a squad type, the last
            // one wins.
            if (_clan.soldier_type.Length > 0)
            {
                _clan.soldier_type[(int)template.squad_type] = position;
            }

            // The order of the cases matters: the player's own name comes before that of a named
            // character, and soldiers, whose unit is 0, fall through to the last two.
            template.name_text = template switch
            {
                { player: true } => player_global_unit.name,
                { unit: >= 1 } => NameOfRow(unit[template.unit].name_index),
                { soldier_type: EnumSoldierTypes.none } => "",
                _ => SoldierName(template, _clan),
            };
        }
    }

    public void LoadClanProducts(ClassClan _clan)
    {
        // A clan without a culture, or a kind of goods without a shelf in it, gets just the common
        // goods. Common goods 3 and 4 with a culture's 9 make the list 3, 4, 9, in a new array
        // that leaves the catalogue untouched.
        var shelves = _clan.culture_product == EnumCultureProduct.None ? [] : culture_product[(int)_clan.culture_product].product;
        _clan.product = Array.ConvertAll(product, kind =>
        {
            int[] cultureGoods = shelves.ElementAtOrDefault((int)kind.culture_product)?.obj ?? [];
            return new ClassListInt { value = [.. kind.product, .. cultureGoods] };
        });
    }

    /// <summary>Fills every record with its soldiers, stored or new, and ties it to its home and its clans.</summary>
    public void LoadUnits()
    {
        // This pass comes first because raising soldiers needs the scaled limits and the native
        // clan that it sets.
        foreach (var (index, record) in global_unit.Index())
        {
            PrepareRecord(record, index);
        }

        SlotElement? stored = SlotIsSaved ? Read(ArmiesFile) : null;
        foreach (var (order, owner) in AllClans.Index())
        {
            foreach (var (kind, list) in owner.global_unit.Index())
            {
                foreach (var (position, record) in list.global_unit.Index())
                {
                    if (FindRecord(stored, owner.index, kind, position) is { } element)
                    {
                        ReadRecord(element, record);
                    }
                    else
                    {
                        // A record without a stored element starts afresh, even in a saved slot.
                        // The first clan in all_clans gets no raised soldiers, though its armies
                        // still get their commander.
                        BeginRecord(record, withSoldiers: order != 0 && record.attack);
                    }
                }
            }
        }

        // Linking waits until all records are filled, since it reads their compositions and their
        // soldier entries.
        foreach (var record in global_unit)
        {
            LinkRecord(record);
            SetSquadSkills(record);
        }
    }

    public void CreateLord(ClassGlobalMapUnit _global_unit) => _global_unit.unit.Insert(0, _global_unit.commander);

    private static bool IsArmy(ClassGlobalMapUnit record) => record.type == EnumGlobalUnitType.Army;

    private void PrepareRecord(ClassGlobalMapUnit record, int index)
    {
        // The scale is a percentage and fractions are cut off: at 150, a minimum of 15 becomes 22.
        // The limits are overwritten in place, so a second call would scale them again.
        float scale = current_mod.army_scale / 100f;
        record.index = index;
        record.min_units = (int)(record.min_units * scale);
        record.max_units = (int)(record.max_units * scale);
        // Zero counts as unset, and the present owner then becomes the native clan, which decides
        // compositions and soldier types from here on.
        if (record.old_clan == 0)
        {
            record.old_clan = record.clan;
        }

        if (IsArmy(record) && record.old_clan == (int)EnumClanName.Bandits)
        {
            record.dialog = new int[Enum.GetValues<EnumDialogParam>().Length];
        }
    }

    private void BeginRecord(ClassGlobalMapUnit record, bool withSoldiers)
    {
        record.start_loss = -1;
        record.player_relation = Rand.Range(-100, 100);
        // The composition has to be settled before CompositionOf looks it up below; an empty
        // choice leaves squad as it is.
        if (CompositionChoices(record) is { Length: > 0 } choices)
        {
            record.squad = Rand.Pick(choices);
        }

        if (IsArmy(record))
        {
            CreateLord(record);
        }

        if (withSoldiers && CompositionOf(record) is { } composition)
        {
            RaiseSoldiers(record, composition);
        }
    }

    /// <summary>None where the record keeps the composition that it has.</summary>
    private int[] CompositionChoices(ClassGlobalMapUnit record)
    {
        // Choices come from the native clan, so a place that has changed hands still draws on its
        // old culture.
        var native = clan[record.old_clan];
        return record.type switch
        {
            EnumGlobalUnitType.Army when record.squad != -1 => [],
            EnumGlobalUnitType.Army when record.IsKing() => native.squad_type_king,
            EnumGlobalUnitType.Army when record.IsWarlord() => native.squad_type_warlord,
            EnumGlobalUnitType.Army => native.squad_type_all,
            EnumGlobalUnitType.TownCastle when record.type_level == CastleLevel => native.squad_type_castle,
            EnumGlobalUnitType.TownCastle when record.type_level == TownLevel => native.squad_type_town,
            EnumGlobalUnitType.Port => native.squad_type_castle,
            EnumGlobalUnitType.Village => native.squad_type_village,
            _ => [],
        };
    }

    /// <summary>Null for a record that was authored without one: it gets no soldiers and goes on foot.</summary>
    public ClassSquadType? CompositionOf(ClassGlobalMapUnit record) =>
        squad_type[clan[record.old_clan].squad_type_index].squad.ElementAtOrDefault(record.squad);

    public bool Rides(ClassGlobalMapUnit army) => CompositionOf(army) is { horses: true };

    /// <summary>
    /// A lord goes on foot with men who do, whatever he was authored with: on the map, and in each battle, which has a catalogue of its
    /// own. The player keeps the horse that he has bought.
    /// </summary>
    public void DismountLord(ClassGlobalMapUnit army)
    {
        // The whole list of variants is replaced, not just the first entry, so no horse is left to
        // choose.
        if (IsArmy(army) && !Rides(army) && GetClanUnit(army.commander) is { player: false } lord)
        {
            lord.armor[(int)EnumUnitArmor.Horse].value = [0];
        }
    }

    private void RaiseSoldiers(ClassGlobalMapUnit record, ClassSquadType composition)
    {
        var native = clan[record.old_clan];
        float weights = composition.squad.Sum(share => share.procent);
        // Weights need not add up to 100. With limits 20 and 60 the middle is 40; a share of 25
        // out of 100 then has a mean of 10 and yields roughly 7 to 13 soldiers.
        int middle = record.min_units + (record.max_units - record.min_units) / 2;
        foreach (var share in composition.squad)
        {
            float mean = share.procent / (weights / middle);
            int count = (int)Rand.Range(0.7f * mean, 1.3f * mean);
            // A share too small for a whole soldier still has an even chance of one, as the upper
            // bound is exclusive; if it draws 0, no entry is added.
            if (count == 0)
            {
                count = Rand.Range(0, 2);
            }

            if (count < 1)
            {
                continue;
            }

            // The lookup relies on LoadClans having filled soldier_type beforehand.
            int type = native.soldier_type[(int)share.unit];
            record.unit.Add(new ClassGlobalTypeUnit
            {
                clan = record.old_clan,
                type = type,
                count = count,
                count_alive = count,
                experience_max = native.units[type].level * 100,
            });
        }
    }

    private void LinkRecord(ClassGlobalMapUnit record)
    {
        var (owner, native) = (clan[record.clan], clan[record.old_clan]);
        if (record.IsKing())
        {
            owner.king = record.index;
        }

        if (record.IsWarlord())
        {
            owner.warlord = record.index;
        }

        // These are positions in the army list of the record's clan, with negatives meaning
        // nobody. The home stored is the record's place in the flat list, and a later record
        // naming the same lord overwrites it.
        foreach (int lord in record.owners.Prepend(record.owner).Where(lord => lord >= 0))
        {
            clan[record.index_clan].global_unit[ArmiesList].global_unit[lord].home = record.index;
        }

        native.native_unit[(int)record.type].value.Add(record.index);
        if (IsArmy(record))
        {
            owner.unit.Add(record.index);
            FitOutArmy(record, native);
            return;
        }

        owner.building.Add(record.index);
        native.native_buildings.Add(record.index);
    }

    private void FitOutArmy(ClassGlobalMapUnit army, ClassClan native)
    {
        if (army.squad < 0)
        {
            Log.Warning($"Army {army.index} has no composition.");
        }

        // Without a composition Rides answers false, so such an army gets an icon on foot and its
        // lord loses his horse.
        army.icon = Rand.Pick(Rides(army) ? native.icon_horse : native.icon_man);
        DismountLord(army);
        // Named characters other than the player and heroes may stay only as the army's lord;
        // ordinary soldiers are kept, as are entries without a template.
        army.unit.RemoveAll(entry => !entry.lord && GetClanUnit(entry) is { character: true, player: false, hero: false });
    }
}
