/// <summary>What the bomb and the flags have in common: soldiers pick them up, and they fall to the ground.</summary>
public static class Objectives
{
    /// <summary>How long a new master looks for the one who carries a thing: of who has just taken it he may not have heard yet.</summary>
    public const float SearchSeconds = 1;

    private const float DeepestFall = 5;

    /// <summary>The first living soldier within reach who is, or is not, of the team.</summary>
    public static sc_man? FirstWithinReach(sc_game game, Vector3 place, float reach, int team, bool ofThatTeam)
    {
        foreach (var soldier in game.man)
        {
            if (IsStanding(soldier) && soldier.team == team == ofThatTeam && Vector3.Distance(soldier.Entity.Position, place) < reach)
            {
                return soldier;
            }
        }

        return null;
    }

    public static bool IsStanding([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] sc_man? soldier) => soldier.Alive() && !soldier.death;

    /// <summary>Puts a thing on the ground, searching from a little above it; without ground it stays.</summary>
    public static void PutDown(sc_game game, Entity thing, float lift)
    {
        if (Physics.Raycast(
            thing.Position + Vector3.Up * lift, Vector3.Down, out var ground, DeepestFall, game.layer_mask_static_default))
        {
            thing.Position = ground.Point;
        }
    }

    /// <summary>
    /// Finds who carries a thing, by its number among the carried objects, if the master does not know it from the last one. Whoever
    /// else holds it has not heard of its loss, and is told.
    /// </summary>
    public static sc_man? FindCarrier(sc_game game, int number, bool isTaken, sc_man? known)
    {
        var carrier = isTaken && IsStanding(known) ? known : null;
        foreach (var soldier in game.man)
        {
            if (!IsStanding(soldier) || soldier.current_take_object != number)
            {
                continue;
            }

            if (isTaken && !carrier.Alive())
            {
                carrier = soldier;
            }
            else if (soldier != carrier)
            {
                soldier.TakeObjectOwner(0);
            }
        }

        return carrier;
    }

    /// <summary>Only the master decides, and only while the round is played.</summary>
    public static bool AreDecidedHere(sc_game game) => game.HasAuthority && game.round_condition == EnumRoundCondition.play;
}
