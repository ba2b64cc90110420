// Keeping together: the anchor marches as fast as its men can follow, and eases their ranks where the enemy is near.
public partial class sc_squad_soldiers
{
    private const float LookInterval = 0.5f;
    private const float SlowestPace = 1;
    private const float RidersPace = 10;

    /// <summary>Metres a second at which the anchor marches.</summary>
    private float pace = SlowestPace;

    private float lookTimer;
    private bool enemyNear;

    // Where the player was, and how far beside him its place, when it was last told where to follow him.
    private Vector3 followedTo;
    private float followsAside;

    /// <summary>
    /// Its men fight on the ground around their slots. Whoever walked back to his own between two enemies would be struck down on the way.
    /// </summary>
    public bool FightsLoosely => enemyNear && squad_command is not ((int)EnumSquadCommand.target or (int)EnumSquadCommand.place);

    /// <summary>Who follows stands when his leader stands, wherever that one looks.</summary>
    private void FollowPlayer(Entity leader)
    {
        const float Step = 1;
        float place = PlaceInLine();
        if ((leader.Position - followedTo).Flat.Length() > Step || place != followsAside)
        {
            (followedTo, followsAside) = (leader.Position, place);
            SetPosition(SpotAheadOf(leader, place), leader.Forward.Heading);
        }
    }

    private void LookAround()
    {
        if ((lookTimer -= Time.Delta) > 0)
        {
            return;
        }

        // Who follows the player must keep up with him, and a charge that outran its men would bring them to the enemy one by one.
        lookTimer = LookInterval;
        pace = Follows ? RidersPace : Math.Clamp(pace + (MostAreLate() ? -2 : 1), SlowestPace, horses ? RidersPace : speed);
        if (HasEnemyNear() != enemyNear)
        {
            enemyNear = !enemyNear;
            man.ForEach(SetBearing);
        }
    }

    private bool MostAreLate()
    {
        const float Late = 4;
        int led = 0;
        int late = 0;
        foreach (var soldier in man)
        {
            if (Leads(soldier) && soldier.script_bot!.squad_target is var slot && slot.Alive())
            {
                led++;
                late += (slot.Position - soldier.Entity.Position).Flat.Length() > Late ? 1 : 0;
            }
        }

        return late * 2 > led;
    }

    /// <summary>As long as a castle is shut, nobody comes out of it to those who stand before its walls.</summary>
    private bool HasEnemyNear()
    {
        const float Near = 40;
        const float StillNear = 60;
        if (SquadRules.HoldsCastle(team_enemy) && !SquadRules.MayAttack)
        {
            return false;
        }

        var middle = MiddlePos();
        float reach = Math.Max(size_x, size_y) * distance / 2 + (enemyNear ? StillNear : Near);
        foreach (var enemy in script_game.team[team_enemy].man)
        {
            if (enemy.Alive() && !enemy.death && (enemy.Entity.Position - middle).Flat.Length() < reach)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>How closely one who holds a slot keeps to it, and how fast he walks.</summary>
    private void SetBearing(sc_man soldier)
    {
        const float FightingRoom = 10;
        if (!Leads(soldier) || !soldier.script_bot!.squad_target.Alive() || soldier.script_bot.script_horse.Alive())
        {
            return;
        }

        soldier.script_bot.stop_distance = FightsLoosely ? FightingRoom : 1;
        if (squad_type == EnumSquadType.random || enemyNear || Follows)
        {
            soldier.SetAthletics();
        }
        else
        {
            soldier.SetAthleticsMiddle();
        }
    }
}
