// Whom the earlier engine takes as its crew, where it drives and what it shoots at.
public partial class sc_siege_new
{
    private const float PointReached = 1;
    private const float AimTolerance = 2;

    /// <summary>An engine without an eye looks down on its man from so high.</summary>
    private const float BirdsEye = 50;

    public void NextPoint()
    {
        // With three points, the step from index 1 to 2 clears activate. At the last point, or
        // with no points at all, the first test fails and nothing changes.
        if (current_point < point.Length - 1 && ++current_point == point.Length - 1)
        {
            activate = false;
        }
    }

    /// <summary>Counts the crew and finds who controls the engine; one that has done its work sends its crew away.</summary>
    public void UpdatePlaces()
    {
        (controll_man, controll_place) = (null, 0);
        (int manned, int reserved) = (0, 0);
        for (int index = 0; index < place.Length; index++)
        {
            var post = place[index];
            if (activate)
            {
                // Both counts are taken before ClearDead, so a man whom it removes from his post
                // still counts until the next recount.
                manned += post.man.Alive() ? 1 : 0;
                reserved += post.busy_man.Alive() ? 1 : 0;
                ClearDead(post);
                OfferControl(index);
            }
            else if (post.man.Alive() && !post.man.death)
            {
                // He is released before the post forgets him, as the post is the only reference
                // used here. Dead men are left as they are.
                post.man.UnuseSiege();
                post.man = post.busy_man = null;
            }
        }

        (full, full_busy) = (manned == place.Length, reserved == place.Length);
        // Three men at four places give 0.75. The Max avoids a division by zero when there are no
        // places, and an engine that is no longer active gets 0.
        mans_throttle = manned / (float)Math.Max(place.Length, 1);
    }

    /// <summary>Takes the nearest idle bot in sight, who makes straight for his place: no bot knows a way to such an engine.</summary>
    public void FindNearMans()
    {
        // A place counts as taken once busy_man is set, so a man still on his way keeps it from
        // being given twice.
        int free = Array.FindIndex(place, static post => !post.busy_man.Alive());
        // full_busy dates from the last recount; the index also catches places that were reserved
        // since then.
        if (full_busy || !activate || free < 0)
        {
            return;
        }

        (sc_man? chosen, float nearest) = (null, find_mans_radius);
        foreach (var soldier in script_game.man)
        {
            // The radius shrinks to the nearest man found so far, and the line of sight comes
            // last, so it is traced only for free men who would be nearer.
            if (IsFreeToServe(soldier) && DistanceTo(soldier.Entity) < nearest
                && FirstSeen(find_point.Position + ChestHeight, soldier) == soldier.Entity)
            {
                (chosen, nearest) = (soldier, DistanceTo(soldier.Entity));
            }
        }

        if (chosen.Alive())
        {
            chosen.Serve(this, free);
        }
    }

    public void FindTarget()
    {
        // Set before the search, so a failed draw also waits five to ten seconds for the next one.
        find_target_timer = Rand.Range(5f, 10f);
        if (BotsEnemies() is { Count: > 0 } enemies && !target.Alive() && target_type.Contains(EnumTarget.man)
            && Rand.Pick(enemies) is var drawn && drawn.Alive())
        {
            target = drawn.Entity;
        }
    }

    public void FindEnemy()
    {
        (float wait, float last) = (NobodyComing, 0);
        foreach (var kind in target_type)
        {
            last = kind == EnumTarget.man ? FindManEnemy() : last;
            // The shortest answer decides when to look again. With an empty target_type nothing is
            // searched, and NobodyComing stands.
            wait = MathF.Min(wait, last);
        }

        SearchAgainIn(wait);
    }

    /// <summary>Answers how many seconds may pass before an enemy can be in range.</summary>
    public float FindManEnemy()
    {
        if (BotsEnemies() is not { } enemies)
        {
            return NobodyComing;
        }

        // An enemy who can still be hit is kept even if another has come nearer, and is checked
        // again after the shortest wait.
        if (enemy_man.Alive() && !enemy_man.death && CanHit(enemy_man, range))
        {
            return SoonestSearch;
        }

        enemy_man = null;
        (float nearest, float wait) = (range, NobodyComing);
        foreach (var soldier in enemies)
        {
            if (soldier.Alive() && !soldier.death)
            {
                // This counts each living enemy, including those out of range or out of sight,
                // since any of them may be the next to come within range.
                wait = MathF.Min(wait, SecondsToRange(soldier.Entity, soldier.potencial_speed));
                if (CanHit(soldier, nearest))
                {
                    (enemy_man, nearest) = (soldier, DistanceTo(soldier.Entity));
                }
            }
        }

        return wait;
    }

    /// <summary>
    /// A ram needs only somebody in control, whether a bot or not. A catapult is steered from here
    /// only under a bot; otherwise nothing is decided.
    /// </summary>
    private void Think()
    {
        if (controll_man.Alive() && type == EnumSiegeType.ram)
        {
            WorkRam();
        }
        else if (controlled && controll_man.Alive() && controll_man.script_bot.Alive())
        {
            WorkCatapult(controll_man);
        }
    }

    private void WorkRam()
    {
        bool atGate = false;
        if (enemy_gate.Alive())
        {
            target = enemy_gate.Entity;
            target_distance = LevelDistanceTo(target);
            // With stop_distance at 5, the ram leaves its path for the gate below 10, stops
            // driving below 5, and strikes from there.
            atGate = target_distance < 2 * stop_distance;
            if (atGate)
            {
                HeadFor(target, mayDrive: target_distance >= stop_distance);
            }

            if (target_distance < stop_distance)
            {
                // Called in each frame within reach; Fire itself refuses until the ram is loaded
                // and idle.
                Fire();
            }

            if (enemy_gate.death)
            {
                // While a fallen gate's entity remains, each frame moves one point on. At the last
                // point NextPoint clears activate, and the next recount sends the crew away.
                NextPoint();
            }
        }

        if (!atGate && point.Length > 0)
        {
            FollowPath();
        }
    }

    private void FollowPath()
    {
        target = point[current_point];
        target_distance = DistanceTo(target);
        // The last point is never passed: once there, the ram keeps turning towards it but no
        // longer drives.
        if (target_distance > PointReached || current_point == point.Length - 1)
        {
            HeadFor(target, mayDrive: target_distance > PointReached);
        }
        else
        {
            NextPoint();
        }
    }

    private void WorkCatapult(sc_man driver)
    {
        // Throttle and steering are zeroed because they would otherwise keep their last values
        // with nobody at the controls. The next UpdatePlaces looks for a new man.
        if (driver.death)
        {
            (controll_man, throttle, steer) = (null, 0, 0);
            return;
        }

        if (enemy_man.Alive())
        {
            Attack(enemy_man);
        }
        else if (target.Alive())
        {
            target_distance = DistanceTo(target);
            HeadFor(target, mayDrive: target_distance > PointReached);
        }
        else
        {
            throttle = steer = 0;
            // Runs down only while there is neither enemy nor target, whereas the enemy timer
            // below runs in all three cases.
            if ((find_target_timer -= Time.Delta) <= 0)
            {
                FindTarget();
            }
        }

        if ((find_enemy_timer -= Time.Delta) <= 0)
        {
            FindEnemy();
        }
    }

    private void Attack(sc_man soldier)
    {
        throttle = 0;
        // The distance gives the flight time used to lead the shot: against a man moving at 3 with
        // a flight of 2 seconds, the aim lies 6 ahead of him.
        enemy_distance = DistanceTo(soldier.Entity);

        // The aim point may hang on the engine and turn with it, so it is placed before it is looked at.
        target_point.Position = soldier.Entity.Position + soldier.current_velocity * FlightSeconds(enemy_distance);
        enemy_angle = Steering.AnglesTo(Entity, target_point.Position);
        SteerTowards(enemy_angle, deadZone: 0.5f);
        // Firing is allowed within 2 degrees, but the dead zone above is 0.5, so the engine goes
        // on correcting its aim after it may already fire.
        if (MathF.Abs(Steering.YawError(Entity, enemy_angle)) < AimTolerance && AllowsPitch(enemy_angle))
        {
            Fire();
        }
    }

    private void HeadFor(Entity goal, bool mayDrive) => Approach(target_angle = Steering.AnglesTo(Entity, goal.Position), mayDrive);

    private void KeepCrew()
    {
        if ((timer_5 += Time.Delta) >= RecountSeconds)
        {
            UpdatePlaces();
            timer_5 = 0;
        }

        if ((findman_timer += Time.Delta) >= findman_timer_max)
        {
            FindNearMans();
            // The count restarts at a random value, not at 0: with a maximum of 10 it begins
            // between 0 and 2, so the next search comes after 8 to 10 seconds.
            findman_timer = Rand.Range(0, findman_timer_max / 5);
        }
    }

    /// <summary>The soldiers whom the bot in control fights; none without such a bot.</summary>
    private List<sc_man>? BotsEnemies() =>
        controll_man.Alive() && controll_man.script_bot.Alive() ? script_game.team[controll_man.team_enemy].man : null;

    private bool CanHit(sc_man soldier, float within)
    {
        (var feet, float distance) = (soldier.Entity.Position, DistanceTo(soldier.Entity));
        // Both limits are exclusive. The cheap tests come before the line of sight, so it is
        // traced only for men within distance and pitch.
        if (distance <= range_min || distance >= within || !AllowsPitch(Steering.AnglesTo(Entity, feet)))
        {
            return false;
        }

        var seen = FirstSeen(see_point.Alive() ? see_point.Position : feet + Vector3.Up * BirdsEye, soldier);
        // The line may meet the engine that a man serves before the man himself; that counts as
        // seeing him.
        return soldier.IsOrServes(seen);
    }

    /// <summary>
    /// Gives the root of whatever the line meets first, or null if it meets nothing, so callers
    /// must compare it with the man they mean.
    /// </summary>
    private Entity? FirstSeen(Vector3 eye, sc_man soldier) =>
        Physics.Linecast(eye, soldier.Entity.Position + ChestHeight, out var hit, script_game.layer_mask_unit) ? hit.Root : null;
}
