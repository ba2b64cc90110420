// Where a bot wants to go: flags, the bomb, its post, an enemy, a free horse, a place at an engine.
public partial class sc_bot
{
    /// <summary>A bot takes a horse that it sees within this many metres.</summary>
    private const float HorseRange = 10;

    /// <summary>A charge ends so far short of its man; the search finds whom to fight from there.</summary>
    private const float ChargeStop = 5;

    /// <summary>
    /// Picks the goal in order of rank: flag or bomb, then the engine he serves, then the battle.
    /// Only a man with no other duty, horse or gate place reaches the last. The path is planned
    /// afterwards, whichever branch ran.
    /// </summary>
    public void FindTarget()
    {
        find_target_timer = Rand.Range(3f, 5f);
        if (left_engines)
        {
            ClimbOut();
        }

        bool hasObjective = script_game.game_mod switch
        {
            EnumGameMod.CaptureFlag => Rand.Chance(80) && FindTargetFlag(),
            EnumGameMod.Bomb => FindTargetBomb(),
            _ => false,
        };
        if (hasObjective)
        {
            // With no man to charge, the next search that finds no objective is free to pick a new
            // one.
            target_enemy = null;
            target = true;
        }
        else if (script_siege.Alive())
        {
            // A fight on the way may have ended his walk.
            GoStraightTo(script_siege.find_point.Position);
        }
        else if (!other_doing && !script_horse.Alive() && gate_place < 0)
        {
            FindTargetInBattle();
        }

        PlanIfWalking();
    }

    /// <summary>True when the bomb gave it a goal.</summary>
    public bool FindTargetBomb()
    {
        var bomb = script_game.game_setting.bomb;
        if (!bomb.Alive())
        {
            return false;
        }

        if (script_man.script_bomb.Alive())
        {
            return HeadFor(script_game.game_setting.bomb_target_point[bomb.target_point_index].Position);
        }

        var place = bomb.Entity.Position;
        // A bot of the other side never chases a bomb that is being carried, and leaves the search
        // to its next branch when the roll fails.
        if (bomb.team != script_man.team)
        {
            bool goes = bomb.condition switch
            {
                sc_bomb.EnumCondition.Planted => Rand.Chance(80),
                sc_bomb.EnumCondition.Dropped => Rand.Chance(30),
                _ => false,
            };
            return goes && (IsRanged ? HeadNear(place) : HeadFor(place));
        }

        // The roll comes first and covers both cases, so half the time the bomb gives its own side
        // no goal.
        return Rand.Chance(50) && bomb.condition switch
        {
            sc_bomb.EnumCondition.Taken => HeadFor(Near(place)),
            sc_bomb.EnumCondition.Dropped => HeadFor(place),
            _ => false,
        };
    }

    /// <summary>Now and then reminds a fighting bot that a flag or the bomb matters more than its duel.</summary>
    public void Doing()
    {
        doing_timer = Rand.Range(10f, 15f);
        if (script_game.game_mod == EnumGameMod.Bomb && script_man.script_bomb.Alive())
        {
            IgnoreEnemies();
        }
        else if (script_game.game_mod == EnumGameMod.CaptureFlag)
        {
            // Set before the weighing, because a bot that carries the flag replaces it there with
            // a longer pause.
            find_enemy_timer = Rand.Range(10f, 15f);
            if (enemy.Alive())
            {
                WeighEnemyAgainstFlags();
            }
        }
    }

    /// <summary>
    /// Takes the first free horse in range and in sight, not the nearest. Failing that, the next
    /// search waits until he could have walked into range of one: at speed 5, a horse 110 metres
    /// off gives (110 - 10) / 5 = 20, so 20 to 25 seconds. A near but hidden horse gives the
    /// minimum of 10, and no free horse at all the maximum of 60.
    /// </summary>
    public void FindHorse()
    {
        temp_distance_timer = NoCandidate;
        transform_position = this_transform.Position;
        foreach (var horse in script_game.horse)
        {
            if (!horse.Alive() || horse.death || horse.script_man.Alive() || horse.script_man_busy.Alive())
            {
                continue;
            }

            temp_horse = horse;
            temp_distance = Vector3.Distance(transform_position, horse.Entity.Position);
            if (temp_distance < HorseRange && SeesHorse(horse))
            {
                GoToHorse(horse);
                return;
            }

            temp_distance_timer = MathF.Min(temp_distance_timer, (temp_distance - HorseRange) / script_man.potencial_speed);
        }

        float soonest = Maths.Clamp(temp_distance_timer, 10, 60);
        find_horse_timer = Rand.Range(soonest, soonest + 5);
    }

    /// <summary>Reserves the first free crew place and walks to the engine.</summary>
    public void GoToSiege(sc_siege? siege)
    {
        if (!siege.Alive() || script_horse.Alive())
        {
            return;
        }

        foreach (var place in siege.place)
        {
            // A place counts as taken from the moment someone sets out for it, so two men do not
            // walk to the same one.
            if (!place.man.Alive() && !place.busy_man.Alive())
            {
                place.busy_man = script_man;
                script_siege = siege;
                enemy = null;
                LeaveRanks();
                GoStraightTo(siege.find_point.Position);
                return;
            }
        }
    }

    /// <summary>Others call him: he gives up his place at the gate or an engine, or the way to one or to a horse.</summary>
    public void DropErrand()
    {
        // Without a squad, FallIn would do nothing for him from here on.
        squad = null;
        script_siege = null;
        LeaveGate();
        if (script_horse.Alive())
        {
            // Frees the horse for others, since FindHorse passes over any that has someone on the
            // way to it.
            script_horse.script_man_busy = null;
            script_horse = null;
        }

        if (script_man.Served.Alive())
        {
            script_man.UnuseSiege();
        }
    }

    /// <summary>He gives up his place at an engine, or the way to one, and fights.</summary>
    public void LeaveEngines()
    {
        // Makes the next FindTarget call ClimbOut, which also clears the way for an ordinary goal
        // because script_siege is gone.
        left_engines = true;
        script_siege = null;
        if (script_man.Served.Alive())
        {
            script_man.UnuseSiege();
        }
        else
        {
            FallIn();
        }
    }

    /// <summary>The gate or an engine has no more use for him.</summary>
    public void FallIn()
    {
        if (squad.Alive())
        {
            squad.Lead(script_man);
        }
    }

    /// <summary>
    /// Refuses a ridden or dead horse, or a man bound for an engine. Whether another has reserved
    /// the horse is checked in FindHorse, not here.
    /// </summary>
    public void GoToHorse(sc_horse? horse)
    {
        if (script_siege.Alive() || !horse.Alive() || horse.script_man.Alive() || horse.death)
        {
            return;
        }

        script_horse = horse;
        horse.script_man_busy = script_man;
        GoStraightTo(horse.Entity.Position);
    }

    /// <summary>Squads set a bot's fields themselves, so there is nothing left to do here.</summary>
    public void SetSquad(Entity? target, EnumSquadCommand command)
    {
    }

    /// <summary>
    /// Shifts each ground axis by up to 5 metres, so the spot may lie about 7 metres off at a
    /// corner. The height stays that of the place.
    /// </summary>
    private static Vector3 Near(Vector3 place) => place + new Vector3(Rand.Range(-5f, 5f), 0, Rand.Range(-5f, 5f));

    /// <summary>
    /// Keeps the squad itself, which FallIn needs to put him back under its lead when the errand
    /// ends.
    /// </summary>
    private void LeaveRanks()
    {
        squad_target = null;
        other_doing = false;
        command_stop = false;
    }

    /// <summary>
    /// Clears the charge's man and its sideways angle first, as either would belong to a goal he no
    /// longer has. Go comes last, when the new place and stop distance are set.
    /// </summary>
    private void GoStraightTo(Vector3 place)
    {
        target_enemy = null;
        offset_angle = 0;
        HeadFor(place);
        Go();
    }

    /// <summary>
    /// Returns true in every case, so that a search can hand it on as "a goal was found".
    /// </summary>
    private bool HeadFor(Vector3 place)
    {
        target_position = place;
        stop_distance = 1;
        return true;
    }

    /// <summary>
    /// Unlike HeadFor, leaves stop_distance at whatever the previous goal set.
    /// </summary>
    private bool HeadNear(Vector3 place)
    {
        target_position = Near(place);
        return true;
    }

    /// <summary>
    /// The carrier runs home first of all; next comes the own flag when it is away from its base,
    /// and only then the enemy's. Both flags must exist, or the search goes on to other goals.
    /// </summary>
    private bool FindTargetFlag()
    {
        var own = script_game.team[script_man.team].script_flag;
        var theirs = script_game.team[script_man.team_enemy].script_flag;
        if (!own.Alive() || !theirs.Alive())
        {
            return false;
        }

        if (script_man.script_flag.Alive())
        {
            return own.base_point.Alive() && HeadFor(own.base_point.Position);
        }

        if (own.condition != sc_flag.EnumCondition.Base)
        {
            return HeadFor(own.Entity.Position);
        }

        // The enemy's flag is taken by a fellow here, so he keeps near it as an escort instead of
        // running to the same spot.
        return theirs.condition == sc_flag.EnumCondition.Taken ? HeadNear(theirs.Entity.Position) : HeadFor(theirs.Entity.Position);
    }

    /// <summary>
    /// A bot holding a post stays with it, and one with a living man keeps him. A new man is drawn
    /// only when neither holds.
    /// </summary>
    private void FindTargetInBattle()
    {
        if (HoldsPost)
        {
            target |= !command_stop;
            RaiseShield();
        }
        else if (IsLiving(target_enemy))
        {
            target |= !command_stop;
            CouchLance();
        }
        else if (Enemies.Count > 0)
        {
            target_enemy = Rand.Pick(Enemies);
            // If the draw hits a dead man nothing starts, and the next search draws again because
            // he fails the test above.
            if (IsLiving(target_enemy))
            {
                Charge(target_enemy);
            }
        }
    }

    private void Charge(sc_man chosen)
    {
        if (doing == EnumBotDoing.none && !script_game.game_setting.near_fight)
        {
            stop_distance = ChargeStop;
        }

        if (command_stop)
        {
            // Under a halt the man stays chosen, but neither the goal nor the walk changes.
            return;
        }

        target = true;
        target_position = chosen.Entity.Position;
        CouchLance();
        if (doing != EnumBotDoing.none)
        {
            RaiseShield();
        }

        if (Rand.OneIn(3))
        {
            script_man.Invoke(nameof(sc_man.VoiceAttack), Rand.Range(0f, 5f));
        }

        // Spreads the chargers out, so that those with the same man do not all come along one
        // line.
        offset_angle = Rand.Range(-30, 30);
    }

    private void RaiseShield()
    {
        if (!IsRanged && script_man.have_shield && !script_man.shielding)
        {
            script_man.Shield(true, false);
        }
    }

    private void CouchLance()
    {
        // The pattern needs a first element that is true, so an empty list does not match.
        if (IsMounted && script_man.current_weapon.info.value is [true, ..])
        {
            script_man.Shield(true, false);
        }
    }

    /// <summary>
    /// A carrier drops any duel. Otherwise the thief of the own flag is always fought on, while
    /// another enemy is kept 20 times in 100 when that flag is taken and 50 when it is not.
    /// </summary>
    private void WeighEnemyAgainstFlags()
    {
        if (script_man.script_flag.Alive())
        {
            IgnoreEnemies();
            return;
        }

        var own = script_game.team[script_man.team].script_flag;
        bool taken = own.Alive() && own.condition == sc_flag.EnumCondition.Taken;
        bool fightsThief = taken && own!.owner == enemy;
        if (!fightsThief && !Rand.Chance(taken ? 20 : 50))
        {
            enemy = null;
        }
    }

    private void IgnoreEnemies()
    {
        enemy = null;
        find_enemy_timer = Rand.Range(30f, 35f);
    }

    /// <summary>
    /// Looks from transform_position, which FindHorse refreshes beforehand. The line must strike
    /// the horse itself: hitting nothing, or something else first, counts as not seen.
    /// </summary>
    private bool SeesHorse(sc_horse horse)
    {
        var eye = transform_position + Vector3.Up * 2;
        temp_raycast = Physics.Linecast(eye, horse.collision.Bounds.Center, out temp_raycast_hit, script_game.layer_mask_unit);
        return temp_raycast && temp_raycast_hit.Root == horse.Entity.Root;
    }
}
