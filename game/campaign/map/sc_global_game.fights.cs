using Oathfield.Campaign;

/// <summary>Fights that are settled by dice: those of the lords on the map, and those that the player leaves to his men.</summary>
public partial class sc_global_game
{
    public void CreateGlobalFight(sc_global_unit unit1, sc_global_unit unit2)
    {
        if (unit2.script_build is { build.siege: true } && PlayerRules(unit2.global_unit.clan))
        {
            TellOfEnemyAt(unit2, unit1.GetClan(), MailText.AttackedYour, NewsPicture.Assault);
        }

        var fight = global_fight_ob.Instantiate(unit1.Entity.Position, Quaternion.Identity).Get<sc_global_fight>()!;
        (fight.script_game, fight.script_info) = (this, script_info);
        fight.Join(unit1, attackers: true);
        fight.Join(unit2, attackers: false);
        foreach (var guest in unit2.friend)
        {
            if (guest.player && guest.IsAtWarWith(unit1))
            {
                OfferDefence(unit1);
            }
            else if (!guest.player && Leaning(guest, unit2, unit1) > 0)
            {
                fight.Join(guest, attackers: false);
            }
        }
    }

    /// <summary>One round of so many hits. Whoever has no fit soldier left is taken out of his list.</summary>
    public ClassAutoFightUnit GlobalFight(List<sc_global_unit> units1, List<sc_global_unit> units2, int fight_scale)
    {
        var losses = new ClassAutoFightUnit();
        if (units1.Count == 0 || units2.Count == 0)
        {
            return losses;
        }

        int power1 = GFAddFightUnits(units1), power2 = GFAddFightUnits(units2);
        for (int hit = 0; hit < fight_scale && units1.Count > 0 && units2.Count > 0; hit++)
        {
            bool firstStrikes = Rand.Range(0, power1 + power2) < power1;
            var (strikers, victims) = firstStrikes ? (units1, units2) : (units2, units1);
            var victim = Rand.Pick(victims);
            if (victim.global_unit.fight_unit.Count > 0)
            {
                var fallen = GFDamageUnit(victim, losses, firstStrikes ? 1 : 0);
                GFAddExperience(Rand.Pick(strikers), fallen);
            }

            if (victim.global_unit.fight_unit.Count == 0)
            {
                CountSurvivors(victim);
                victims.Remove(victim);
            }
        }

        GFCalculateSolders(units1, units2);
        return losses;
    }

    /// <summary>Lines up every fit soldier of a side, and gives its power.</summary>
    public int GFAddFightUnits(List<sc_global_unit> units)
    {
        int power = 0;
        foreach (var one in units)
        {
            var record = one.global_unit;
            record.fight_unit.Clear();
            for (int position = 0; position < record.unit.Count; position++)
            {
                for (int soldier = 0; soldier < record.unit[position].count_alive; soldier++)
                {
                    record.fight_unit.Add(position);
                }
            }

            power += one.power;
        }

        return power;
    }

    /// <summary>Kills or wounds one of the soldiers who are lined up, and gives his entry.</summary>
    public ClassGlobalTypeUnit GFDamageUnit(sc_global_unit global_unit, ClassAutoFightUnit loss, int unit_loss)
    {
        var record = global_unit.global_unit;
        int soldier = Rand.Range(0, record.fight_unit.Count);
        var entry = record.unit[record.fight_unit[soldier]];
        script_info.KillTypeUnit(record, entry, loss, unit_loss == 1);
        record.fight_unit.RemoveAt(soldier);
        return entry;
    }

    public void GFAddExperience(sc_global_unit global_unit, ClassGlobalTypeUnit dead_unit)
    {
        if (!global_unit.player || global_unit.global_unit.unit.Count == 0)
        {
            return;
        }

        var entry = Rand.Pick(global_unit.global_unit.unit);
        int experience = 10 * script_info.GetClanUnit(dead_unit).level;
        if (script_info.GetClanUnit(entry) is { hero: true } hero)
        {
            script_info.AddExperience(hero, experience);
        }
        else
        {
            entry.experience += experience;
        }
    }

    public void GFCalculateSolders(List<sc_global_unit> unit_0, List<sc_global_unit> unit_1)
    {
        unit_0.ForEach(CountSurvivors);
        unit_1.ForEach(CountSurvivors);
    }

    /// <summary>Ends a fight if one side is out, or if told to. Where both sides are out, nobody has lost.</summary>
    public void EndFight(List<sc_global_unit> unit_0, List<sc_global_unit> unit_1, List<sc_global_unit> unit_all_0,
        List<sc_global_unit> unit_all_1, Entity? fight, bool end_fight)
    {
        if (!end_fight && unit_0.Count > 0 && unit_1.Count > 0)
        {
            return;
        }

        // A fight on the map that the player has broken into must not go on without those whom this one settles.
        foreach (var fighter in unit_all_0.Concat(unit_all_1))
        {
            if (fighter.fight.Alive() && !ReferenceEquals(fighter.fight.Entity, fight))
            {
                fighter.fight.End();
            }
        }

        // A loss may open a window or a contact, which refill the window manager's lists.
        var victors = (unit_0.Count == 0 ? unit_1 : unit_1.Count == 0 ? unit_0 : []).ConvertAll(one => one.global_unit);
        sc_global_unit[] beaten = victors.Count == 0 ? [] : [.. unit_0.Count == 0 ? unit_all_0 : unit_all_1];
        foreach (var fighter in unit_all_0.Concat(unit_all_1).ToArray())
        {
            Release(fighter);
        }

        // Places come first, or an army could flee into the very place that falls with it.
        foreach (var loser in beaten.OrderByDescending(one => one.IsBuilding))
        {
            loser.Loss(ClassGlobalMapUnit.VictorAmong(victors));
        }

        if (fight.Alive())
        {
            fight.Destroy();
        }
    }

    private static void CountSurvivors(sc_global_unit fighter)
    {
        fighter.global_unit.RomoveDeadUnits();
        fighter.ColculateSolders();
    }

    private static void Release(sc_global_unit fighter)
    {
        fighter.ActivateComponents(true);
        fighter.FightFalse();
        fighter.RestoreLord();
        if (fighter.script_move.Alive())
        {
            fighter.script_move.TargetFalse();
        }
    }
}
