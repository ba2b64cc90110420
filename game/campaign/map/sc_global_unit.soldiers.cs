/// <summary>What a town of the player's realm does about recruits: the record's <see cref="ClassGlobalMapUnit.recruit"/>.</summary>
public enum RecruitMode
{
    Free = 0,
    /// <summary>
    /// In the player's realm, recruits join only if script_game.AddSoldersOldClan agrees to them.
    /// </summary>
    Paid = 1,
    None = 2,
}

/// <summary>A map object's soldiers: counting, recruiting and healing them.</summary>
public partial class sc_global_unit
{
    /// <summary>How much a rider slows an army, beside a man on foot.</summary>
    private const float RiderWeight = 0.2f;

    /// <summary>Tells one set of companions from another.</summary>
    private int companions;

    public bool IsReadySoldiers() => global_unit.unit_count >= global_unit.min_units;

    public bool IsRestoreSoldiers() => global_unit.unit_alive_count >= global_unit.unit_count;

    /// <summary>
    /// Multiplies instead of dividing, so no fraction is lost: 45 fit of 60 at 75 percent compares
    /// 4500 with 4500 and passes. An empty army fails here, though the overload without a
    /// percentage accepts 0 of 0.
    /// </summary>
    public bool IsRestoreSoldiers(int percent) =>
        global_unit.unit_count > 0 && 100 * global_unit.unit_alive_count >= percent * global_unit.unit_count;

    public bool IsReadyAndRestoreSoldiers() => IsReadySoldiers() && IsRestoreSoldiers();

    public bool IsReadyAndRestoreSoldiers(int percent) => IsReadySoldiers() && IsRestoreSoldiers(percent);

    /// <summary>
    /// Must follow every change to the entries or their counts, since strength, speed and power are
    /// stored results. The methods below that change them end with it.
    /// </summary>
    public void ColculateSolders()
    {
        global_unit.ColculateSolders();
        global_unit.squad_speed = 0;
        foreach (var entry in global_unit.unit)
        {
            // Counts the wounded too, as they march along: 10 men on foot and 10 riders sum to 10
            // + 2 = 12.
            global_unit.squad_speed += entry.count * (HasHorse(script_info.GetClanUnit(entry)) ? RiderWeight : 1);
        }

        CalculatePower();
        if (player)
        {
            FollowCompanions();
            script_game.MarkSquad();
        }
    }

    /// <summary>The squad's skills change with those who have them.</summary>
    private void FollowCompanions()
    {
        // The hash depends on the order of entries, so a mere reordering of companions also counts
        // as a change. HashCode is seeded anew in each process, so the stored value means nothing
        // in another run.
        var present = new HashCode();
        foreach (var entry in global_unit.unit.Where(IsCharacter))
        {
            present.Add((entry.clan, entry.type));
        }

        if (present.ToHashCode() is var now && now != companions)
        {
            companions = now;
            SetSquadSkills();
        }
    }

    public void CalculatePower()
    {
        power = 0;
        foreach (var entry in global_unit.unit)
        {
            // Only the fit add power: level 3 with 10 fit of 15 gives 30 times power_index.
            power += script_info.GetClanUnit(entry).level * entry.count_alive * power_index;
        }
    }

    public void SetSquadSkills() => script_info.SetSquadSkills(global_unit);

    public void ColculateCharacters() => global_unit.character_counts = global_unit.unit.Count(IsCharacter);

    /// <summary>Adds them all as fit; the entry itself joins the army if there is none like it.</summary>
    public void AddSolders(ClassGlobalTypeUnit entry)
    {
        if (EntryLike(entry) is { } own)
        {
            own.AddCount(entry.count, add_alive: true);
        }
        else
        {
            // From here on the army holds the caller's own object, so later changes to it change
            // the army.
            global_unit.unit.Add(entry);
        }

        ColculateSolders();
    }

    public void AddSoldersSingle(ClassGlobalTypeUnit entry, bool insert, bool add_alive)
    {
        // One man joins, whatever count the entry has. He is fit if the caller says so or if the
        // entry has anybody fit.
        bool fit = add_alive || entry.count_alive > 0;
        (EntryLike(entry) ?? OpenEntryLike(entry, insert)).AddCount(1, fit);
        ColculateSolders();
    }

    /// <summary>Adds them as they are, the wounded as wounded.</summary>
    public void AddSoldersNew(ClassGlobalTypeUnit entry)
    {
        var own = EntryLike(entry) ?? OpenEntryLike(entry, first: false);
        own.count += entry.count;
        own.count_alive += entry.count_alive;
        ColculateSolders();
    }

    public void AddSoldersClan(int min, int max) => AddSolders(ClassGlobalTypeUnit.Of(global_unit.clan, 1, Rand.Range(min, max)));

    /// <summary>Recruits a few natives of one kind from the object's composition.</summary>
    public void AddSoldersOldClan(int min, int max)
    {
        var mode = (RecruitMode)global_unit.recruit;
        // A ban on recruiting counts only under the player; elsewhere a leftover None in the
        // record is ignored.
        if (mode == RecruitMode.None && (IsOfPlayersRealm || global_unit.clan == (int)EnumClanName.Player))
        {
            return;
        }

        if (script_info.CompositionOf(global_unit) is not { procent.Count: > 0 } composition)
        {
            return;
        }

        // The drawn element of procent is itself an index into squad, so a squad listed there more
        // often is drawn more often.
        var slot = composition.squad[Rand.Pick(composition.procent)].unit;
        int type = script_info.clan[global_unit.old_clan].soldier_type[(int)slot];
        // The upper bound is excluded: (2, 5) gives 2 to 4 men, and (0, 2) has its lower bound
        // raised to 1 and gives exactly 1.
        var recruits = ClassGlobalTypeUnit.Of(global_unit.old_clan, type, Rand.Range(Math.Max(min, 1), max));
        // The call comes last so that it is made only for paid recruits in the player's realm; if
        // it refuses, the recruits are dropped.
        if (mode != RecruitMode.Paid || !IsOfPlayersRealm || script_game.AddSoldersOldClan(recruits))
        {
            AddSolders(recruits);
        }
    }

    public void AddUnits(bool add, List<ClassGlobalTypeUnit> entries)
    {
        if (add)
        {
            global_unit.unit.AddRange(entries);
        }
        else
        {
            global_unit.unit.RemoveAll(entries.Contains);
        }

        // The recount looks up templates in script_info and cannot run without it.
        if (script_info.Alive())
        {
            ColculateSolders();
        }
    }

    public void RemoveSolders(int position) => RemoveSolder(global_unit.unit[position]);

    public void RemoveSolder(ClassGlobalTypeUnit entry)
    {
        entry.AddCount(-1, add_alive: true);
        // An entry that runs out is removed, which moves every later position down by one.
        if (entry.count < 1)
        {
            global_unit.unit.Remove(entry);
        }

        ColculateSolders();
    }

    /// <summary>Only lords and heroes stay.</summary>
    public void RomoveAllUnits()
    {
        global_unit.unit.RemoveAll(entry => !IsCharacter(entry));
        ColculateSolders();
    }

    public void RestoreLord()
    {
        if (!IsBuilding)
        {
            global_unit.commander.SetCount(1);
            // The commander is added only to an empty army, and as a new entry like his own, so
            // the list does not hold the commander object itself.
            if (global_unit.unit.Count == 0)
            {
                AddSoldersSingle(global_unit.commander, insert: false, add_alive: true);
            }
        }

        ColculateSolders();
    }

    /// <summary>
    /// Garrisons recruit, and armies while they shelter: quickly up to their strength, slowly beyond it. Where rebels rule, nobody
    /// takes service, and they hold the walls with what they have.
    /// </summary>
    public void AddSoldierTimer()
    {
        bool enlists = hide || IsBuilding && global_unit.clan != (int)EnumClanName.Rebels;
        if (player || !global_unit.attack || fight.Alive() || !enlists)
        {
            return;
        }

        bool full = global_unit.unit_count >= global_unit.max_units;
        // With a minimum of 20 and a maximum of 60, both kinds gain 2 to 4 men per call below 20.
        // From 20 to 59 a sheltering army keeps that pace, while a building gains one man in about
        // every fifth call. From 60 on the army drops to one in five and the building to one in
        // twenty, so the maximum slows growth but does not end it.
        if (!IsReadySoldiers() || !(full || IsBuilding))
        {
            AddSoldersOldClan(2, 5);
        }
        else if (Rand.OneIn(full && IsBuilding ? 20 : 5))
        {
            AddSoldersOldClan(0, 2);
        }
    }

    /// <summary>Tends one entry that is known to have wounded, or else looks whether there are any.</summary>
    public void RestoreWoundedUnits()
    {
        var entries = global_unit.unit;
        if (entries.Count == 0)
        {
            return;
        }

        // wounded_unit holds positions in the entry list. While it is empty, one random entry is
        // sampled per call, and only a wounded one leads to a full scan; healing starts with the
        // next call.
        if (wounded_unit.Count == 0)
        {
            if (HasWounded(Rand.Pick(entries)))
            {
                AddWoundedUnits();
            }

            return;
        }

        int drawn = Rand.Range(0, wounded_unit.Count);
        // Positions go stale when entries are added, removed or healed, so each is checked again
        // before use and dropped if nobody there is wounded.
        if (entries.ElementAtOrDefault(wounded_unit[drawn]) is not { } entry || !HasWounded(entry))
        {
            wounded_unit.RemoveAt(drawn);
            return;
        }

        if (IsCharacter(entry))
        {
            script_info.SetHealthUnit(script_info.GetClanUnit(entry));
            entry.count_alive = 1;
            wounded_unit.RemoveAt(drawn);
        }
        else
        {
            // Whole-number division, plus one so that healing never stalls: a bandaging of 25
            // heals 2 + 1 = 3 men per call, up to the entry's count.
            entry.count_alive = Math.Min(entry.count_alive + global_unit.bandaging / 10 + 1, entry.count);
        }

        ColculateSolders();
    }

    public void AddWoundedUnits()
    {
        wounded_unit.Clear();
        for (int i = 0; i < global_unit.unit.Count; i++)
        {
            if (HasWounded(global_unit.unit[i]))
            {
                wounded_unit.Add(i);
            }
        }
    }

    /// <summary>
    /// The pattern also fails on a null or empty value, which therefore counts as no horse.
    /// </summary>
    public static bool HasHorse(ClassGlobalUnit template) => template.armor[(int)EnumUnitArmor.Horse].value is [not 0, ..];

    private static bool HasWounded(ClassGlobalTypeUnit entry) => entry.count_alive < entry.count;

    private bool IsCharacter(ClassGlobalTypeUnit entry) => script_info.GetClanUnit(entry).character;

    /// <summary>
    /// Clan, type and lord must all match for men to share an entry; null tells the caller to open
    /// a new one.
    /// </summary>
    private ClassGlobalTypeUnit? EntryLike(ClassGlobalTypeUnit model) =>
        global_unit.unit.Find(entry => entry.clan == model.clan && entry.type == model.type && entry.lord == model.lord);

    /// <summary>
    /// The new entry starts with no men, so the caller must add some at once. It is built afresh to
    /// leave the model untouched.
    /// </summary>
    private ClassGlobalTypeUnit OpenEntryLike(ClassGlobalTypeUnit model, bool first)
    {
        var entry = ClassGlobalTypeUnit.Of(model.clan, model.type, 0);
        entry.lord = model.lord;
        global_unit.unit.Insert(first ? 0 : global_unit.unit.Count, entry);
        return entry;
    }
}
