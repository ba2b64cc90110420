// Where a squad can go and stand: its anchor keeps to the ways, and every slot is a place to which its man can walk.
public partial class sc_squad_soldiers
{
    private const int LookTicks = Time.TicksPerSecond / 2;

    /// <summary>A slot counts as one on open ground if it lies no farther round a corner than this.</summary>
    private const float ShortWayRound = 6;

    /// <summary>Who stood nearer to a brink would be pushed over it.</summary>
    private const float FromBrink = 0.4f;

    /// <summary>Nobody is placed so near to the player whom he follows.</summary>
    private const float LeadersRoom = 2;

    /// <summary>Between two squads that follow side by side.</summary>
    private const float Gap = 2;

    private const int MostRoom = 2000;

    private static readonly Vector3[] Sides = [Vector3.Left, Vector3.Right, Vector3.Back, Vector3.Forward];

    /// <summary>The slots as the formation has them on open ground.</summary>
    private readonly List<Vector3> layout = [];

    private readonly WayPath way = new();
    private readonly WayPath toSlot = new();

    // The search for room beside a formation that does not fit.
    private readonly List<int> homeless = [];
    private readonly HashSet<(int X, int Z)> taken = [];
    private readonly HashSet<(int X, int Z)> reached = [];
    private readonly Queue<(int X, int Z, Vector3 Place)> room = new();

    /// <summary>How far the formation reaches to either side.</summary>
    private float halfWidth;

    private int corner;
    private int lookTicks;
    private Vector3 plannedFor;
    private (Vector3 Position, Vector3 Forward) laidAt;

    /// <summary>The least room that a member takes. The slots know it: a man may have mounted since they were laid.</summary>
    private float Elbow => distance / (footSpacing ?? distance);

    private bool Follows => squad_command == (int)EnumSquadCommand.attack;

    private bool KeepsToWays => script_game.navmesh;

    /// <summary>The place to head for next on the way to the target, and how far it is to the end of that way.</summary>
    private Vector3 NextOnWay(out float left)
    {
        var place = Entity.Position;
        if (KeepsToWays && (lookTicks == 0 || (plannedFor - target_point.Position).Flat.Length() > 2))
        {
            plannedFor = target_point.Position;
            Ways.FindPath(place, sc_bot.WalkableNear(plannedFor), way);
            corner = 1;
        }

        var corners = way.Corners;
        if (!KeepsToWays || corners.Length < 2)
        {
            left = (target_point.Position - place).Flat.Length();
            return target_point.Position;
        }

        while (corner < corners.Length - 1 && (corners[corner] - place).Flat.Length() < 1)
        {
            corner++;
        }

        left = (corners[corner] - place).Flat.Length() + (corners[^1] - corners[corner]).Flat.Length();
        return corners[corner];
    }

    /// <summary>A stride ahead, or as much of it as one can walk straight on.</summary>
    private Vector3 SpotAheadOf(Entity entity, float aside = 0)
    {
        var spot = SquadRules.Ahead(entity) + entity.Right * aside;
        if (KeepsToWays)
        {
            Ways.GoStraight(entity.Position, spot, out spot);
        }

        return spot;
    }

    private void MoveTo(Vector3 place)
    {
        if (KeepsToWays)
        {
            Ways.GoStraight(Entity.Position, place, out place);
        }

        Entity.Position = place;
    }

    /// <summary>Among the men, where one of them can stand.</summary>
    private Vector3 PlaceAmongMen()
    {
        var middle = MiddlePos();
        sc_man? central = null;
        foreach (var soldier in man)
        {
            if (soldier.Alive() && (!central.Alive()
                || Vector3.Distance(soldier.Entity.Position, middle) < Vector3.Distance(central.Entity.Position, middle)))
            {
                central = soldier;
            }
        }

        if (KeepsToWays && central.Alive())
        {
            Ways.GoStraight(central.Entity.Position, middle, out middle);
        }

        return middle;
    }

    /// <summary>Twice a second, while the squad moves, sees to it that its men can stand where they are to.</summary>
    private void KeepSlotsOnWays()
    {
        lookTicks = (lookTicks + 1) % LookTicks;
        if (lookTicks != 0 || !KeepsToWays || !holdsSlots || laidAt == (Entity.Position, Entity.Forward))
        {
            return;
        }

        LaySlots();
    }

    private void LaySlots()
    {
        if (!KeepsToWays)
        {
            return;
        }

        laidAt = (Entity.Position, Entity.Forward);
        homeless.Clear();
        taken.Clear();
        for (int k = 0; k < point.Count; k++)
        {
            if (CanStandAt(Entity.PointToWorld(layout[k]), out var place))
            {
                point[k].Position = place;
                taken.Add(CellOf(layout[k]));
            }
            else
            {
                homeless.Add(k);
            }
        }

        if (homeless.Count > 0)
        {
            FindRoom();
        }
    }

    private bool CanStandAt(Vector3 ideal, out Vector3 place)
    {
        if (!Ways.GoStraight(Entity.Position, ideal, out place))
        {
            // There may be a tree or a post in between.
            if (!Ways.FindPath(Entity.Position, ideal.WithY(place.Y), toSlot) || !toSlot.IsComplete)
            {
                return false;
            }

            place = toSlot.Corners[^1];
            float length = 0;
            for (int i = 1; i < toSlot.Corners.Length; i++)
            {
                length += Vector3.Distance(toSlot.Corners[i - 1], toSlot.Corners[i]);
            }

            if ((place - ideal).Flat.Length() > 0.1f || length > Vector3.Distance(place, Entity.Position) + ShortWayRound)
            {
                return false;
            }
        }

        return IsFree(place);
    }

    private static bool IsOnBrink(Vector3 place)
    {
        foreach (var way in Sides)
        {
            if (!Ways.GoStraight(place, place + way * FromBrink, out _))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Those who follow the player keep off him, and off the squads that followed him before.</summary>
    private bool IsFree(Vector3 place)
    {
        if (IsOnBrink(place))
        {
            return false;
        }

        if (!Follows || !script_game.script_man.Alive())
        {
            return true;
        }

        foreach (var fellow in fellows)
        {
            if (fellow == this)
            {
                break;
            }

            if (fellow.Alive() && fellow.Follows && fellow.HasSlotAt(place))
            {
                return false;
            }
        }

        return Vector3.Distance(script_game.script_man.Entity.Position, place) > LeadersRoom;
    }

    private bool HasSlotAt(Vector3 place)
    {
        for (int k = 0; k < point.Count; k++)
        {
            if (Vector3.DistanceSquared(point[k].Position, place) < Elbow * Elbow / 2 && Leads(man[k]))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>How far to the right of the first squad that follows the player: the next ones line up on both sides by turns.</summary>
    private float PlaceInLine()
    {
        float right = 0;
        float left = 0;
        foreach (var fellow in fellows)
        {
            if (!fellow.Alive() || !fellow.Follows || !fellow.LeadsAnybody())
            {
                continue;
            }

            float place = right == 0 ? 0 : right > left ? -left - fellow.halfWidth : right + fellow.halfWidth;
            if (fellow == this)
            {
                return place;
            }

            right = MathF.Max(right, place + fellow.halfWidth + Gap);
            left = MathF.Max(left, fellow.halfWidth + Gap - place);
        }

        return 0;
    }

    /// <summary>
    /// Spreads out from the anchor over all the ground that can be walked, and gives its nearest free places to those without a slot.
    /// Where there is no room to stand as far apart as the formation does, they stand closer.
    /// </summary>
    private void FindRoom()
    {
        for (int step = Maths.RoundToInt(distance / Elbow); step > 0 && homeless.Count > 0; step--)
        {
            reached.Clear();
            room.Clear();
            var start = CellOf(Vector3.Zero);
            Spread(start.X, start.Z, Entity.Position);
            if (room.Count == 0)
            {
                room.Enqueue((start.X, start.Z, Entity.Position));
            }

            while (homeless.Count > 0 && reached.Count < MostRoom && room.TryDequeue(out var cell))
            {
                if (IsFree(cell.Place) && taken.Add((cell.X, cell.Z)))
                {
                    point[TakeHomelessBy(cell.Place)].Position = cell.Place;
                }

                Spread(cell.X - step, cell.Z, cell.Place);
                Spread(cell.X + step, cell.Z, cell.Place);
                Spread(cell.X, cell.Z - step, cell.Place);
                Spread(cell.X, cell.Z + step, cell.Place);
            }
        }

        foreach (int slot in homeless)
        {
            point[slot].Position = Entity.Position;
        }
    }

    /// <summary>On a wall hardly two can pass each other, so whoever is nearest to a place takes it.</summary>
    private int TakeHomelessBy(Vector3 place)
    {
        int best = 0;
        float least = float.PositiveInfinity;
        for (int i = 0; i < homeless.Count; i++)
        {
            var soldier = man[homeless[i]];
            float away = soldier.Alive() ? Vector3.DistanceSquared(soldier.Entity.Position, place) : float.MaxValue;
            (best, least) = away < least ? (i, away) : (best, least);
        }

        return homeless.TakeAt(best);
    }

    private void Spread(int x, int z, Vector3 from)
    {
        var there = Entity.PointToWorld(layout[0] + new Vector3(x, 0, z) * Elbow);
        if (!reached.Contains((x, z)) && Ways.GoStraight(from, there, out var place))
        {
            reached.Add((x, z));
            room.Enqueue((x, z, place));
        }
    }

    private (int X, int Z) CellOf(Vector3 local) =>
        (Maths.RoundToInt((local.X - layout[0].X) / Elbow), Maths.RoundToInt((local.Z - layout[0].Z) / Elbow));
}
