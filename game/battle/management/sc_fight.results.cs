// What the battle does to the armies, and how that reaches the campaign.
public partial class sc_fight
{
    private const float LatestCheerSeconds = 5;

    /// <summary>Decides whether a fallen soldier is dead, wounded or, for the player, bandaged and sent back.</summary>
    public void DeathUnit(ClassFU? unit)
    {
        // Soldiers of the team modes, arenas and towns stand for no army entry.
        if (!Enabled || unit?.global_type_unit is not { } entry)
        {
            return;
        }

        if (unit.unit.player && MayReturn(unit.unit))
        {
            sc_info.Weaken(unit.unit, unit.global_unit.bandaging);
            respawn_count--;
            respawn_player = true;
            FU_all[0].FU.Insert(0, unit);
            return;
        }

        script_info.KillTypeUnit(unit.global_unit, entry, unit_loss, unit.team != 0);
    }

    public void DeathHorse(ClassFU? unit)
    {
        if (!Enabled || unit?.global_unit is null)
        {
            return;
        }

        if (script_info.KillHorse(unit.unit, unit.global_unit) && script_fight_info.Alive())
        {
            script_fight_info.AddMessage((int)(unit.unit.player ? ReportText.OwnHorseDead : ReportText.CompanionHorseDead), Color.Red);
        }
    }

    /// <summary>Only the player's side learns from a battle.</summary>
    public void AddExperience(ClassFU? unit, int exp)
    {
        if (unit is { team: 0, global_type_unit: { } entry })
        {
            entry.experience += exp;
        }
    }

    /// <summary>Strikes the entries that have died out from their armies.</summary>
    public void CalculateLoss()
    {
        foreach (var army in FU_0.Concat(FU_1))
        {
            army.unit.RemoveAll(entry => entry.count < 1);
        }

        CalculateUnits();
    }

    public void MansCheer()
    {
        foreach (var soldier in SoldiersOf(SoldiersOf(0).Count > 0 ? 0 : 1))
        {
            if (soldier.Alive())
            {
                soldier.Invoke(nameof(sc_man.Cheering), Rand.Range(0, LatestCheerSeconds));
            }
        }
    }

    public void OpenEndFightWin()
    {
        if (sc_squad_controll.instance.Alive())
        {
            sc_squad_controll.instance.Activate(false);
        }

        script_game.OpenWindow(EnumWindow.fight_loss);
    }

    /// <summary>Retreats.</summary>
    public void BackFight()
    {
        CalculateLoss();
        if (!restart)
        {
            // The last enemy may have fallen a moment ago, and then this is no retreat.
            winner = unit_count_0 > 0 && unit_count_1 == 0;
        }

        script_game.OpenWindow(EnumWindow.fight_loss);
    }

    /// <summary>Gives the battle up as lost, unless soldiers are still arriving or it is already over.</summary>
    public void EndFight()
    {
        if (CanBeDecided)
        {
            BackFight();
            restart = true;
        }
    }

    /// <summary>Clears the field and forgets the reserves.</summary>
    public void Restart()
    {
        script_game.RestartBattle();
        for (int side = 0; side < FU_all.Length; side++)
        {
            FU_all[side].FU.Clear();
            fight_sit[side].count = 0;
            fight_sit[side].pos = Vector2.Zero;
            fight_sit[side].create = false;
        }

        archer_num = sworder_num = attack_num = 0;
        restart = false;
        armiesLoaded = false;
    }

    /// <summary>Writes the outcome of a campaign battle into the slot, from which the map is rebuilt.</summary>
    public void SaveUnits()
    {
        // Any other battle has made-up armies, which must never reach a slot.
        if (!script_fight_info.Alive())
        {
            return;
        }

        // Men who burn go on falling while the winners cheer.
        CalculateLoss();
        bool enemyFell = unit_loss.unit_1.Count + unit_loss.wounded_unit_1.Count == unit_start_count_1;

        // If both sides fall to the last man, the battle is lost, and nobody is left to loot.
        script_fight_info.booty.active = script_fight_info.booty.won = enemyFell && (winner || FU_0.Exists(IsStanding));
        NameVictors();
        script_info.SaveTogether(() =>
        {
            script_info.SaveMain();
            script_info.SaveClanUnits();
            script_info.SaveFihtUnits(FU_0);
            script_info.SaveFihtUnits(FU_1);
        });
    }

    private bool MayReturn(ClassGlobalUnit player) =>
        player.health > player.GetMaxHealthPercent(10, script_info.skill_info.skill[0].factor) && respawn_count > 0
            && GetFU_ALL_Count(0) > 0;

    /// <summary>
    /// Tells the armies of a side that is beaten as a whole who has beaten them. Whoever has merely lost all his own men stays where he
    /// is if his friends have won, or have left the field with men still standing.
    /// </summary>
    private void NameVictors()
    {
        (var beaten, var victors) = winner ? (FU_1, FU_0) : (FU_0, FU_1);
        if (victors.Count == 0 || beaten.Exists(IsStanding))
        {
            return;
        }

        var standing = victors.FindAll(IsStanding);
        foreach (var army in beaten)
        {
            army.start_loss = ClassGlobalMapUnit.VictorAmong(standing.Count > 0 ? standing : victors).index;
        }
    }

    private static bool IsStanding(ClassGlobalMapUnit army) => army.unit_alive_count > 0;
}
