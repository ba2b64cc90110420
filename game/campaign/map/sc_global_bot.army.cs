/// <summary>A lord's part in his clan's army.</summary>
public partial class sc_global_bot
{
    public bool IsArmy() => condition == EnumCondition.army && army is not null;

    public sc_clan_ai.ClassArmy? GetArmy() => army;

    /// <summary>
    /// Gives the army's type, not its condition: 0 for point, 1 for defence, 2 for attack, and -1
    /// when he is not marching with one.
    /// </summary>
    public int GetArmyCondition() => IsArmy() ? (int)army!.type : -1;

    public bool IsArmySiege() => IsArmy() && army!.type == sc_clan_ai.EnumArmyType.attack && army.target.Alive();

    public bool IsArmyTargetHit() => IsArmy() && army!.target.Alive() && ReferenceEquals(script_move.target_hit, army.target);

    public bool IsArmyLeader() => army is not null && ReferenceEquals(army.leader, script_unit);

    /// <summary>He gives up his own quarrel, which would keep him from ever marching.</summary>
    public void CreateArmy(sc_clan_ai.ClassArmy _army) => (army, condition, enemy) = (_army, EnumCondition.army, null);

    public void DestroyArmy() => (army, condition) = (null, EnumCondition.idle);

    public void ArmyCondition()
    {
        if (army is not { } plan)
        {
            return;
        }

        // Who has reached the goal and is still outside came too late for the assault, and must besiege it anew.
        if (!enemy_siege.Alive() && !(IsArmyTargetHit() && script_unit.hide))
        {
            March(plan);
        }

        // A lord who has changed clans leaves the army here. If he was the last on its roll,
        // RemoveUnit disbands it as well.
        if (Record.clan != plan.clan_ai.clan.index)
        {
            plan.RemoveUnit(script_unit);
        }
    }

    public void ArmyGoTarget()
    {
        if (army is null)
        {
            return;
        }

        if (!army.target.Alive())
        {
            // Without a living target only a point army has somewhere to go; in an attack or a
            // defence the lord gets no order here.
            if (army.type == sc_clan_ai.EnumArmyType.point)
            {
                GoToRandomPosition(army.target_position, Spread);
            }
        }
        else if (army.type == sc_clan_ai.EnumArmyType.attack)
        {
            Follow(army.target);
        }
        else if (army.type == sc_clan_ai.EnumArmyType.defence)
        {
            script_move.Go(army.target, true);
        }
    }

    /// <summary>Before the walls he waits until enough of his side have come; then he besieges, or storms.</summary>
    public void CheckSiegePower()
    {
        var place = army?.target;
        if (!place.Alive() || !script_unit.IsAtWarWith(place) || script_unit.DistanceTo(place) >= army_siege_distance)
        {
            return;
        }

        int allies = 0;
        foreach (var other in LookAround())
        {
            if (!other.IsBuilding && IsAlly(other))
            {
                allies += other.power;
            }
        }

        // The same test as in IsTooWeak, but with the power of the allies found nearby instead of
        // the whole roll. Until it passes he gets no new order.
        if (!Dares(allies, place.power))
        {
            return;
        }

        if (place.script_build!.status == EnumBuildStatus.Attack)
        {
            script_move.Go(place, true);
        }
        else
        {
            LaySiege(place);
        }
    }

    private void March(sc_clan_ai.ClassArmy plan)
    {
        // An army without an order counts as endlessly far from its goal and as still gathering,
        // even once timer_wait has run out. So the distance tests fail, the leader roams round
        // wait_position and the others follow him.
        float distance = plan.HasOrder ? script_unit.DistanceTo(plan.target_position) : float.MaxValue;
        var stage = plan.HasOrder ? plan.condition : sc_clan_ai.EnumArmyCondition.wait;
        // This comes before the other cases, so close to the walls leader and follower alike weigh
        // the strength of both sides instead of marching on.
        if (distance < army_siege_distance && IsArmySiege())
        {
            CheckSiegePower();
        }
        else if (distance < army_target_distance || IsArmyLeader() && stage == sc_clan_ai.EnumArmyCondition.go)
        {
            ArmyGoTarget();
        }
        else if (IsArmyLeader() && stage == sc_clan_ai.EnumArmyCondition.wait)
        {
            GoToRandomPosition(plan.wait_position, Spread);
        }
        else if (!IsArmyLeader() && plan.leader.Alive())
        {
            // Followers take no notice of the stage, only of the leader. While there is no living
            // one they get no order, until Lead has found another.
            Follow(plan.leader);
        }
    }
}
