/// <summary>A squad's formation.</summary>
public enum EnumSquadType
{
    random,
    box,
    box_big,
    line,
    line_big,
}

/// <summary>A squad's command.</summary>
public enum EnumSquadCommand
{
    /// <summary>Go for the enemy.</summary>
    none,
    stop,

    /// <summary>Advance ten metres.</summary>
    target,

    /// <summary>Keep ahead of the player.</summary>
    attack,

    /// <summary>Hold here until the player has placed a target.</summary>
    place,
}

/// <summary>A command with what it is aimed at.</summary>
public class ClassSquadCommand
{
    public Entity? target;
    public EnumSquadCommand command;
}

/// <summary>What the squads of both generations work out alike.</summary>
public static class SquadRules
{
    /// <summary>How far an advance goes, and how far ahead of the player a following squad keeps.</summary>
    public const float Stride = 10;

    /// <summary>The mean position of the members that still exist; none when there are none.</summary>
    public static Vector3? Middle<T>(List<T> members) where T : Component
    {
        var sum = Vector3.Zero;
        int count = 0;
        foreach (var member in members)
        {
            if (member.Alive())
            {
                sum += member.Entity.Position;
                count++;
            }
        }

        return count > 0 ? sum / count : null;
    }

    public static Vector3 Ahead(Entity entity) => entity.Position + entity.Forward * Stride;

    public static Quaternion Yawed(float degrees) => Quaternion.FromEuler(0, degrees, 0);

    public static bool MayAttack => sc_fight.instance.Alive() && sc_fight.instance.can_attack;

    public static bool HoldsCastle(int team) =>
        sc_fight.instance is var fight && fight.Alive() && fight.castle && fight.tactic_team == team;

    /// <summary>Whether a place lies within the circle before a castle where squads end.</summary>
    public static bool IsAtStopPoint(sc_game game, Vector3 place)
    {
        var stop = game.game_setting.squad_stop_point;
        return stop.Alive() && (stop.Entity.Position - place).Flat.Length() < stop.radius;
    }

    /// <summary>Tells an engine what kind of thing to shoot at, by the numbers of <see cref="sc_siege.EnumTarget"/>.</summary>
    public static void SetTargetKind(sc_siege engine, int kind)
    {
        engine.main_target_type = (sc_siege.EnumTarget)kind;
        engine.NullEnemy();
    }

    /// <summary>Halts an engine, or leaves it to act on its own.</summary>
    public static void Halt(sc_siege engine, bool halted)
    {
        engine.other_doing = halted;
        if (halted)
        {
            engine.target = null;
        }
    }
}
