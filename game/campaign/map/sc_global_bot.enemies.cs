/// <summary>A lord looks around him, and attacks, besieges or flees.</summary>
public partial class sc_global_bot
{
    private const float Sight = 30;
    private const float FlightReach = 100;

    /// <summary>Renews itself every few seconds.</summary>
    public void FindEnemy()
    {
        Invoke(nameof(FindEnemy), Rand.Range(2f, 3f));
        if (enemy_siege.Alive() && !IsWorthBesieging(enemy_siege))
        {
            SiegeFalse();
        }

        if (script_unit.hide || script_unit.fight.Alive() || script_game.pause || enemy_siege.Alive() || condition != EnumCondition.idle)
        {
            return;
        }

        enemy = null;
        var (nearest, allies, enemies) = WeighNeighbours();
        if (!nearest.Alive())
        {
            return;
        }

        if (Dares(allies, nearest.IsBuilding ? enemies + nearest.power : enemies))
        {
            Attack(nearest);
        }
        else if (!nearest.IsBuilding)
        {
            GoToNearHome();
        }
    }

    /// <summary>Flees to the nearest place that will let him in, if there is one within reach.</summary>
    public void GoToNearHome()
    {
        sc_global_unit? refuge = null;
        float nearest = FlightReach;
        foreach (var place in script_game.buildings)
        {
            if (script_unit.DistanceTo(place) is var distance && distance < nearest && !script_unit.IsAtWarWith(place))
            {
                (refuge, nearest) = (place, distance);
            }
        }

        if (refuge.Alive())
        {
            script_move.Go(refuge, false);
        }

        Wait(10, 20);
    }

    /// <summary>Seven against ten are odds that a lord still takes.</summary>
    public static bool Dares(int ours, int theirs) => 10 * ours >= 7 * theirs;

    private bool IsAlly(sc_global_unit other) => script_info.GetClanUnion(Record.clan, other.global_unit.clan);

    private bool IsWorthBesieging(sc_global_build town) => town.IsInReachOf(script_unit)
        && town.status == EnumBuildStatus.Siege && !town.script_unit.fight.Alive() && script_unit.IsAtWarWith(town.script_unit);

    /// <summary>He does not come between two of his enemies, nor to walls that another of them besieges.</summary>
    private bool IsOthersQuarrel(sc_global_unit other)
    {
        if (other.fight is var fight && fight.Alive()
            && script_unit.IsAtWarWith(fight.units_all_1[0]) && script_unit.IsAtWarWith(fight.units_all_2[0]))
        {
            return true;
        }

        return other.script_build is { status: not EnumBuildStatus.Normal } town && script_unit.IsAtWarWith(town.siege.clan);
    }

    /// <summary>All that he can see and that can be attacked, himself included. The list is used again by the next look.</summary>
    private List<sc_global_unit> LookAround()
    {
        neighbours.Clear();
        var (position, reach) = (Entity.Position, script_game.sector_size / 2 + Sight);
        foreach (var square in script_game.sector)
        {
            if (!Functions.HitArea(position, square._position, reach, reach))
            {
                continue;
            }

            foreach (var other in square.unit)
            {
                // Whoever has just lost a battle still stands beside its winner for a moment.
                if (other is { hide: false, global_unit: { attack: true, start_loss: < 0 } } && other.DistanceTo(position) < Sight)
                {
                    neighbours.Add(other);
                }
            }
        }

        return neighbours;
    }

    private (sc_global_unit? Nearest, int Allies, int Enemies) WeighNeighbours()
    {
        sc_global_unit? nearest = null;
        var (least, allies, enemies) = (Sight, 0, 0);
        foreach (var other in LookAround())
        {
            if (IsOthersQuarrel(other))
            {
                continue;
            }

            int power = other.IsBuilding ? 0 : other.power;
            if (IsAlly(other))
            {
                allies += power;
            }

            if (!script_unit.IsAtWarWith(other))
            {
                continue;
            }

            enemies += power;
            float distance = script_unit.DistanceTo(other);
            if (distance < least && other.index != script_unit.index && other.index != Record.ignore_unit)
            {
                (nearest, least) = (other, distance);
            }
        }

        return (nearest, allies, enemies);
    }

    private void Attack(sc_global_unit prey)
    {
        enemy = prey;
        if (prey.script_build is { IsShut: true })
        {
            LaySiege(prey);
        }
        else
        {
            script_move.Go(prey, false);
        }
    }

    private void LaySiege(sc_global_unit place)
    {
        Siege(place);
        place.script_build!.Siege(script_unit);
    }
}
