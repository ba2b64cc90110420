/// <summary>What becomes of a map object: fights, defeat, a change of clan, a truce bought with money.</summary>
public partial class sc_global_unit
{
    private const float IgnoreSeconds = 120;
    private const float HideoutDistance = 45;

    public void ActivateComponents(bool on)
    {
        if (script_move.Alive())
        {
            script_move.Enabled = on;
        }

        if (script_bot.Alive())
        {
            script_bot.Enabled = on;
        }

        ActivateName(on && draw_name && !hide);
    }

    public void FightFalse()
    {
        fight = null;
        if (script_bot.Alive())
        {
            script_bot.enemy = null;
        }

        if (script_build.Alive())
        {
            script_build.SiegeFalse();
        }

        if (new_clan >= 0)
        {
            NewClan(script_info.ClanToJoin(new_clan));
        }

        LeaveEnemy();
    }

    public void NewClan(int clan)
    {
        bool leaves = clan != global_unit.clan;
        ClanRoll.Remove(global_unit.index);
        if (!IsBuilding && IsKingOrWarlord())
        {
            script_info.SetKing(this, ClassGlobalMapUnit.NoTitle);
        }

        global_unit.clan = clan;
        SetColor();
        new_clan = -1;
        ClanRoll.Add(global_unit.index);
        if (leaves && script_move.Alive())
        {
            script_move.Army?.RemoveUnit(this);
        }

        if (leaves && player)
        {
            // What his old state has ordered or agreed upon binds him no longer.
            script_game.ResetTask();
            foreach (var other in script_info.GetAllClans(false))
            {
                (other.tribute, other.tribute_my, other.war_time, other.peace_time) = (0, 0, 0, 0);
            }
        }

        script_game.buildings.ForEach(place => place.script_build!.FollowSides(this));
        script_game.LendCommand();
        script_game.PutOutEnemies();
    }

    /// <summary>Nobody shelters with his enemies. Who helps them against others goes when that fight is over.</summary>
    public void LeaveEnemy()
    {
        if (hide && !fight.Alive() && script_move!.target_build is var host && host.Alive() && IsAtWarWith(host))
        {
            script_move.Hide(false, null);
        }
    }

    /// <summary>Nobody changes sides in the middle of a fight.</summary>
    public void CheckNewClan(int clan)
    {
        if (fight.Alive())
        {
            new_clan = clan;
        }
        else
        {
            NewClan(clan);
        }
    }

    /// <summary>
    /// All whose home this place is join its new clan, as the next load would have them do. Who is there already keeps his title.
    /// </summary>
    public void TakeLordsAlong()
    {
        foreach (var lord in script_game.unit.Where(lord => !lord.IsBuilding && lord.global_unit.home == index))
        {
            lord.new_clan = -1;
            if (lord.global_unit.clan != global_unit.clan)
            {
                lord.CheckNewClan(global_unit.clan);
            }
        }
    }

    /// <summary>Settles a defeat that a battle has left in the record.</summary>
    public void StartLoss()
    {
        var winner = script_info.GetClassGlobalUnit(global_unit.start_loss);
        global_unit.start_loss = -1;
        if (winner is null)
        {
            return;
        }

        if (!IsBuilding)
        {
            // Or the army could flee into the very place that falls with it.
            script_game.buildings.ForEach(place => place.StartLoss());
        }

        Loss(winner);
    }

    public void Loss(ClassGlobalMapUnit winner)
    {
        RomoveAllUnits();
        if (IsBuilding)
        {
            PassTo(winner);
        }
        else
        {
            Retreat(winner);
        }

        if (!player)
        {
            return;
        }

        // Nothing is shown at his refuge yet, and a camera that was still on its way would find it all out of sight.
        script_game._camera.Position = Entity.Position;
        script_game.Invoke(nameof(sc_global_game.DrawNames), 0.1f);
    }

    /// <summary>
    /// Where a beaten army goes, but never to the victor's; missing for one that has no land and no friend. No peace opens a gate to
    /// outlaws, or all gangs of the world would move in with the first who makes one with them.
    /// </summary>
    public sc_global_unit? Refuge(ClassGlobalMapUnit? winner = null)
    {
        var home = Home();
        return home.Alive() || IsOutlaw ? home
            : script_game.buildings.Find(place => !place.IsAtWarWith(this)
                && place.global_unit.clan != global_unit.clan && place.global_unit.clan != winner?.clan);
    }

    /// <summary>
    /// The army's home; if it has none, or the enemy holds it, any place of its clan's. Outlaws keep to the land that they came from,
    /// or they would gather from everywhere in the one village that they hold.
    /// </summary>
    public sc_global_unit? Home()
    {
        if (script_game.unit.ElementAtOrDefault(global_unit.home) is { IsBuilding: true } home && !IsAtWarWith(home))
        {
            return home;
        }

        var own = GetClan().building;
        if (IsOutlaw)
        {
            own = own.FindAll(script_info.clan[global_unit.friend].native_buildings.Contains);
        }

        return own.Count > 0 ? script_game.unit[Rand.Pick(own)] : null;
    }

    /// <summary>The lord leaves the object of that record in peace for a while.</summary>
    public void SetIgnoreUnit(int index)
    {
        global_unit.ignore_unit = index;
        CancelInvoke(nameof(IgnoreUnitFalse));
        CheckIgnoreUnit();
    }

    public void CheckIgnoreUnit()
    {
        // A truce that was loaded has only its rest left.
        if (global_unit.ignore_unit >= 0 && !IsInvoking(nameof(IgnoreUnitFalse)))
        {
            Invoke(nameof(IgnoreUnitFalse), IgnoreSeconds);
        }
    }

    public void IgnoreUnitFalse()
    {
        global_unit.ignore_unit = -1;
        int[] memory = global_unit.dialog.Length > 0 ? global_unit.dialog : CommanderPerson.dialog;
        memory[(int)EnumDialogParam.PaidForLife] = memory[(int)EnumDialogParam.PlayerPaidForLife] = 0;
    }

    private bool IsOutlaw => !script_info.current_mod.main_clans.Contains(global_unit.clan);

    private List<int> ClanRoll => IsBuilding ? GetClan().building : GetClan().unit;

    private void PassTo(ClassGlobalMapUnit winner)
    {
        var (losers, winners) = (GetClan(), script_info.clan[winner.clan]);
        NewClan(winners.index);
        for (int i = 0; i < 3; i++)
        {
            AddSoldersOldClan(global_unit.min_units / 9, global_unit.min_units / 3);
        }

        var crown = script_info.player_global_unit;
        if (crown.IsKing() && (winner.index == crown.index || IsPlayerClan() && global_unit.type != EnumGlobalUnitType.Village))
        {
            script_game.TownLoss(this, losers.index);
        }

        TakeLordsAlong();
        if (global_unit.type != EnumGlobalUnitType.TownCastle)
        {
            return;
        }

        var language = script_info.language;
        script_game.InfoAdd(Functions.GetColorText(winners.name_text, winners.color)
            + Functions.GetColorText($" {language[ReportText.Captured]} ", Color.White)
            + Functions.GetColorText(GetName(), losers.color));
    }

    private void Retreat(ClassGlobalMapUnit winner)
    {
        if (hide)
        {
            script_move!.Hide(false, null);
        }

        if (script_move!.IsCamping())
        {
            script_move.Camp(false);
        }

        if (Refuge(winner) is var refuge && refuge.Alive())
        {
            script_move.JumpTo(refuge.Entity.Position);
            if (!player)
            {
                HitUnit(refuge);
            }
        }
        else
        {
            script_move.JumpTo(Hideout());
            if (!player)
            {
                script_move.LieLow();
            }
        }
    }

    /// <summary>Outlaws, whom no gate is open to, gather again in the wilds of the land that they came from.</summary>
    private Vector3 Hideout()
    {
        var haunts = script_info.clan[global_unit.friend].native_buildings;
        if (haunts.Count == 0)
        {
            return script_game.GetRandomPlace();
        }

        var away = Functions.Direction(Vector3.Up * Rand.Range(0f, 360f));
        return script_game.unit[Rand.Pick(haunts)].Entity.Position + away * HideoutDistance;
    }
}
