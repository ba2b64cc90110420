// Before a closed gate: a few hew at it when no engine will open the way, and the others keep their distance.
public partial class sc_bot
{
    /// <summary>From here a hewer leaves his path and goes straight for his place.</summary>
    private const float AtTheGate = 2.5f;

    private const float NearestWait = 9;
    private const float FarthestWait = 26;

    /// <summary>The gate, as long as it is what keeps the two sides apart.</summary>
    private sc_gate? BarringGate => script_game.game_setting.gate is var gate && gate.Alive() && gate.Stands
        && script_man.script_fight.Alive() && !script_man.script_fight.can_attack ? gate : null;

    /// <summary>His work at the gate or at an engine is over, and he must not take that spot for his post.</summary>
    public void ReturnToPost()
    {
        target_position = script_man.target_point?.position ?? transform_position;
        find_target_timer = 0;
    }

    private bool IsEngineComing()
    {
        var level = script_game.game_setting;
        bool coming = level.ram.ram.Alive() && !level.ram.ram.script_siege.death;
        foreach (var slot in level.siege_towers)
        {
            coming |= slot.tower.Alive() && !slot.tower.script_siege.death;
        }

        return coming;
    }

    /// <summary>
    /// Takes a free place at the gate while he is wanted there, and gives it up afterwards.
    /// Who charges in a formation leaves its ranks for the gate, as he does for an engine.
    /// </summary>
    private void ConsiderHewing()
    {
        var gate = BarringGate;
        bool wanted = gate.Alive() && gate.damage_melee && gate.team != script_man.team && gate.IsBefore(transform_position)
            && !IsRanged && !IsMounted && (!other_doing || squad.Alive()) && !IsUnderOrders && !command_stop
            && !script_siege.Alive() && !IsEngineComing();
        if (wanted && gate_place < 0 && (gate_place = gate!.TakePlace(this)) >= 0)
        {
            LeaveRanks();
            GoStraightTo(gate.PlaceAt(gate_place));
        }
        else if (!wanted && gate_place >= 0)
        {
            LeaveGate();
            FallIn();
        }
    }

    private void LeaveGate()
    {
        if (gate_place >= 0)
        {
            gate_place = -1;
            ReturnToPost();
        }
    }

    /// <summary>Walks up to the gate, which then has him strike it.</summary>
    private void Hew(sc_gate gate)
    {
        Measure(gate.PlaceAt(gate_place), level: true);
        if (distance > AtTheGate)
        {
            PursueGoal();
            return;
        }

        script_man.RotateVer(0, 0);
        script_man.RotateTo(gate.Entity.Euler.Y + 180, TurnSpeed);
        script_man.Fight(true);
        if (distance > 0.25f)
        {
            script_man.Run(delta.Normalized, this_transform.DirectionToLocal(delta.Normalized), angle.Y, false);
        }
    }

    /// <summary>One whose man is behind the walls halts short of them, each at his own distance.</summary>
    private bool WaitsForAWayIn()
    {
        if (path.IsComplete || !target_enemy.Alive() || !BarringGate.Alive())
        {
            return false;
        }

        wait_distance = wait_distance > 0 ? wait_distance : Rand.Range(NearestWait, FarthestWait);
        return Vector3.Distance(transform_position, path_points[^1]) < wait_distance;
    }
}
