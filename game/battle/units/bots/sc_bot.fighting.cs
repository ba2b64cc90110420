// Fighting the chosen enemy: spacing, manoeuvres, the timing of blows and the aim of shots.
public partial class sc_bot
{
    private const int ClosingIn = 0;
    private const int Charging = 1;
    private const int RidingOff = 2;

    /// <summary>Nearer than this a swordsman backs away, however short his blade.</summary>
    private const float ElbowRoom = 1.2f;

    /// <summary>A blow starts this much farther off than the weapon is long.</summary>
    private const float ArmLength = 0.5f;

    /// <summary>An archer so far from his slot stops shooting and goes there, unless his enemy is at hand.</summary>
    private const float Astray = 5;

    private const float AtHand = 10;

    /// <summary>One who holds a slot takes on nobody farther from it, unless that one is upon him.</summary>
    private const float PursuitRange = 25;

    private const float AtArmsLength = 4;

    /// <summary>The headings, beside that of the enemy, of a mounted archer's manoeuvres from 2 on.</summary>
    private static readonly float[] CirclingAngles = [0, 90, -90, 45, -45];

    private float Reach => script_man.current_weapon.info.info[1];

    /// <summary>Where to aim so that the arrow comes down on the moving enemy's chest.</summary>
    public Vector3 CalculateTargetPos()
    {
        if (!IsLiving(enemy))
        {
            return script_man.target_position;
        }

        temp_position = enemy.Entity.Position;
        distance = Vector3.Distance(this_transform.Position, temp_position);
        temp_delta_y = temp_position.Y - this_transform.Position.Y;
        temp_velocity = enemy.current_velocity * distance * 0.0165f;
        temp_distance = distance * distance / 870 * temp_delta_y switch
        {
            > 15 => temp_delta_y / 410 + 1,
            < -5 => 1 / (-temp_delta_y / 450 + 1),
            _ => 1,
        };
        return temp_position + temp_velocity + Vector3.Up * (temp_distance + ChestHeight);
    }

    /// <summary>The pause after its own blow, which a veteran of level 25 no longer needs.</summary>
    public void ResetKickTimer() => SetKickTimer(Maths.Clamp(2.5f - 0.1f * script_man.unit.level, 0, 2.5f));

    public void SetKickTimer(float time) => kick_timer = Rand.Range(time / 2, time);

    /// <summary>False when it has left the fight to keep up with its squad.</summary>
    private bool Fight(sc_man foe)
    {
        Measure(foe.Entity.Position);
        if (IsRanged)
        {
            return Shoot();
        }

        if (LuresAway(foe) && distance > AtArmsLength)
        {
            LeaveEnemy();
            return false;
        }

        wait_timer = 2;
        if (nav_mesh && (!other_doing || IsInRanks) && GoRound(foe))
        {
            return true;
        }

        EaseDirection();
        temp_near_distance = IsMounted ? 30 : 10;
        if (IsMounted)
        {
            RidePast();
        }

        Manoeuvre();
        if (!IsMounted)
        {
            KeepSpacing();
        }

        TimeBlow(foe.current_velocity);
        Shout();
        return true;
    }

    private bool Shoot()
    {
        wait_timer = 10;
        var toSlot = squad_target.Alive() ? squad_target.Position - transform_position : default;
        squad_distance = toSlot.Flat.Length();
        bool offSlot = squad_target.Alive() && (squad_distance > stop_distance || IsOnOtherLevel(squad_target));
        bool strays = squad_distance > Astray && distance > AtHand || offSlot && IsOnOtherLevel(squad_target!);
        if (!IsMounted && offSlot && strays && squad.Alive() && squad.squad_command != 0)
        {
            LeaveEnemy();
            return false;
        }

        if (!IsMounted)
        {
            script_man.RotateTo(angle.Y, TurnSpeed);
        }
        else if (offSlot)
        {
            RideTowards(toSlot.Heading, within: 5, squad_distance);
        }
        else if (!squad_target.Alive() || squad.Alive() && squad.FightsLoosely)
        {
            Circle();
        }

        script_man.RotateVer(Functions.AngleSingle180(angle.X), Functions.AngleSingle180(angle.Y - Yaw));
        script_man.Kick(0);
        script_man.Fight(true);
        if (doing == EnumBotDoing.attack && distance > 10 && (attack_timer += TickStep) > 5)
        {
            attack_timer = 0;
            LeaveEnemy();
        }

        return true;
    }

    /// <summary>Whether he would draw one who holds a slot too far from it.</summary>
    private bool LuresAway(sc_man foe) =>
        !IsRanged && squad_target.Alive() && (foe.Entity.Position - squad_target.Position).Flat.Length() > PursuitRange;

    private void LeaveEnemy()
    {
        enemy = null;
        wait_timer = 0;
    }

    private void Circle()
    {
        EaseDirection();
        if (horse_doing >= RidingOff)
        {
            script_man.Run(direction, direction, angle.Y + CirclingAngles[horse_doing - RidingOff], true);
        }

        if (RunsOut(ref dir_timer))
        {
            horse_doing = Rand.Range(0, RidingOff + CirclingAngles.Length);
            dir_timer = Rand.Range(5f, 10f);
        }
    }

    private void EaseDirection()
    {
        if (Vector3.Distance(direction, direction_temp) > 0.01f)
        {
            direction = Maths.Lerp(direction, direction_temp, script_game.DeltaTime * 5);
        }
    }

    private void Step(Vector3 way, float heading) => script_man.Run(this_transform.DirectionToWorld(way), way, heading, true);

    /// <summary>A rider aims a metre beside his enemy, to pass with him on the sword side.</summary>
    private void RidePast()
    {
        if (horse_doing == RidingOff)
        {
            // Riding off brings one who holds a slot back to it.
            var toSlot = squad_target.Alive() ? squad_target.Position - transform_position : default;
            Step(direction, toSlot.Flat.Length() > stop_distance ? toSlot.Heading : angle.Y + 180);
        }
        else if (horse_doing == Charging || horse_doing == ClosingIn && distance > Reach + ArmLength)
        {
            angle_run = LookAngles(delta - this_transform.Right);
            Step(direction, angle_run.Y);
        }
    }

    private void Manoeuvre()
    {
        if (distance >= temp_near_distance)
        {
            horse_doing = Charging;
            direction_temp = Vector3.Forward;
            return;
        }

        if (!RunsOut(ref dir_timer))
        {
            return;
        }

        int roll = Rand.Range(0, 6);
        dir_timer = Rand.Range(5f, 10f);
        if (IsMounted)
        {
            horse_doing = roll <= 1 ? ClosingIn : roll <= 4 ? RidingOff : Charging;
            return;
        }

        direction_temp = roll switch
        {
            0 => Vector3.Zero,
            1 => new Vector3(Rand.Range(-2, 3) / 2f, 0, -1),
            2 => new Vector3(Rand.Range(-2, 3) / 2f, 0, Rand.Range(1, 3) / 2f),
            _ => Vector3.Forward,
        };
    }

    private void KeepSpacing()
    {
        // Two bodies never come as near as a short weapon's share; without a floor, swordsmen would wrestle chest to chest.
        if (distance < MathF.Max(0.7f * Reach, MathF.Min(ElbowRoom, Reach + ArmLength * 0.7f)))
        {
            Step(Vector3.Back / 2, angle.Y);
        }
        else if (distance > Reach + ArmLength)
        {
            Step(direction, angle.Y);
        }
    }

    private void TimeBlow(Vector3 targetVelocity, bool keepsChoice = false)
    {
        bool attacking = script_man.kick_index != 0;
        if (!attacking && !keepsChoice)
        {
            ChooseBlow(targetVelocity);
        }

        if (attacking || distance < Reach + 5 || distance < kick_distance)
        {
            Engage();
        }
        else
        {
            kick_timer = 0;
        }

        if (distance < kick_distance && !script_man.knight_spear && kick_timer <= 0 && Faces(angle.Y - script_man.rotation_hor, within: 15))
        {
            script_man.Kick(kick_index);
            ResetKickTimer();
            kick_index = 0;
        }
    }

    /// <summary>The blow starts so early that its middle comes as the two meet.</summary>
    private void ChooseBlow(Vector3 targetVelocity)
    {
        var blows = script_man.current_weapon.kick_type.direction;
        if (kick_index == 0 || kick_index >= blows.Length)
        {
            kick_index = Rand.Range(1, blows.Length);
        }

        kick_speed = MathF.Max(Vector3.Dot(delta.Normalized, script_man.current_velocity - targetVelocity), 0);
        kick_distance = Reach + ArmLength + kick_speed * blows[kick_index].time_kick_middle;
    }

    private void Engage()
    {
        script_man.RotateVer(Functions.AngleSingle180(angle.X), 0);
        if (!IsMounted || horse_doing == ClosingIn)
        {
            script_man.RotateTo(angle.Y, TurnSpeed);
        }

        if (IsMounted)
        {
            script_man.RotateHor(angle.Y - Yaw);
        }

        script_man.Fight(false);
        kick_timer -= script_game.DeltaTime;
    }

    private void Shout()
    {
        if (distance > Reach + 1 && RunsOut(ref voice_timer))
        {
            voice_timer = Rand.Range(5f, 10f);
            if (Rand.OneIn(3))
            {
                script_man.VoiceAttackEnemey();
            }
        }
    }

    private void StrikeBomb(sc_bomb bomb)
    {
        if (IsRanged)
        {
            enemy_bomb = null;
            return;
        }

        Measure(bomb.Entity.Position);
        delta.Y -= 0.5f;
        angle = LookAngles(delta);
        TimeBlow(Vector3.Zero, keepsChoice: kick_index != 0 && kick_index < script_man.current_weapon.kick_type.direction.Length);
        if (distance > 2 || bomb.condition == sc_bomb.EnumCondition.Taken)
        {
            enemy_bomb = null;
        }
    }
}
