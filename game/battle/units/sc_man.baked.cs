// Drives the baked player of the crowd: picks its clips and answers the events in them.
public partial class sc_man
{
    /// <summary>
    /// Strides, gaits and climbs play on the body layer; attacks, blocks and crew work play on the
    /// upper one, so a man can walk and strike at once.
    /// </summary>
    private const int BodyLayer = 0;
    private const int UpperLayer = 1;

    // Event numbers of the baked clips; a melee and a ranged attack give most of them different meanings.
    private const int StrikeEvent = 1;
    /// <summary>
    /// In a melee swing this switches the weapon's collider off; in a shot it calls ActivateArrow.
    /// </summary>
    private const int SafeOrArrowEvent = 2;
    private const int EndEvent = sc_animation_man.EndEvent;
    private const int WarnOrDrawEvent = 4;
    private const int NockEvent = 5;

    private const float MovingSpeed = 0.1f;

    public void AnimationManUpdate()
    {
        // The weapon test guards the steps below, which read current_weapon without checking it.
        if (death || !animation_man.Alive() || !IsArmed)
        {
            return;
        }

        var baked = animation_man;
        baked.lod = lod_anim;
        // An attack goes before a local action. The action's index is cleared only once it has
        // been played, so it waits for the attack to end.
        if (kick_index != 0)
        {
            PlayAttack(baked);
        }
        else if (doing_local_index > 0)
        {
            baked.PlayAnimation(script_game.custom_anim_doing_local[doing_local_index], UpperLayer);
            doing_local_index = 0;
        }

        // During dismounting_lerp_pos the horse is still linked, but the man is already animated
        // as one off its back.
        if (script_horse.Alive() && doing != EnumDoing.dismounting_lerp_pos)
        {
            PlayRider(baked, script_horse);
        }
        else if (Served is var engine && engine.Alive())
        {
            PlayCrewman(baked, engine);
        }
        else
        {
            PlayOnFoot(baked);
        }
    }

    /// <summary>
    /// The enum's value is the index, so the order of the clip array must match the enum.
    /// </summary>
    private sc_animation_clip BakedClip(EnumAnimLegasy clip) => script_game.animation_man_clip[(int)clip];

    private static bool TakeEvent(sc_animation_man baked, int layer, int number)
    {
        // A reference into the array, so that marking the event as handled is kept. Without the
        // mark, one event would be answered again at each update, and a single shot would fire
        // repeatedly.
        ref int state = ref baked.layer[layer].anim_event[number];
        if (state != ClassAnimLayer.Fired)
        {
            return false;
        }

        state = ClassAnimLayer.Handled;
        return true;
    }

    private void PlayAttack(sc_animation_man baked)
    {
        // The clip is fetched again at each update, while attackClipStarted makes sure that the
        // reset below happens only once per attack.
        var clip = BakedClip(Swing.animation_legasy);
        if (!attackClipStarted)
        {
            // An attack that was broken off may still be playing out, and its events must not count for this one.
            attackClipStarted = true;
            baked.StopAnimation(clip, UpperLayer);
            baked.ResetParams(UpperLayer);
            baked.PlayAnimation(clip, UpperLayer);
        }

        if (HoldsRangedWeapon)
        {
            AnswerShotEvents(baked);
        }
        else
        {
            AnswerSwingEvents(baked);
        }

        // Far away the pose skips frames, and a blade that jumped past its target would miss it.
        baked.lod = weapon_controller_enabled ? 0 : lod_anim;

        // The end is looked for first: a far soldier may learn of it only after the clip is over, and must not swing again.
        if (TakeEvent(baked, UpperLayer, EndEvent))
        {
            KickFalse();
        }
        else
        {
            baked.PlayAnimation(clip, UpperLayer);
        }
    }

    private void AnswerShotEvents(sc_animation_man baked)
    {
        // Each event has its own test, so several that fell due between two updates are all
        // answered in this one.
        if (TakeEvent(baked, UpperLayer, StrikeEvent))
        {
            Shoot();
        }

        if (TakeEvent(baked, UpperLayer, SafeOrArrowEvent))
        {
            ActivateArrow();
        }

        if (TakeEvent(baked, UpperLayer, WarnOrDrawEvent))
        {
            BowReleaseSound();
        }

        if (TakeEvent(baked, UpperLayer, NockEvent))
        {
            ActivateArrowFalse2();
        }
    }

    private void AnswerSwingEvents(sc_animation_man baked)
    {
        // At most one event is answered per update, the strike first. If strike and safe fall due
        // together, the second stays Fired for the next update while the attack lasts, so the
        // collider is not switched off in the same update as StartKick.
        if (TakeEvent(baked, UpperLayer, StrikeEvent))
        {
            StartKick();
        }
        else if (TakeEvent(baked, UpperLayer, SafeOrArrowEvent))
        {
            ActivateWeaponCollider(false);
        }
        else if (TakeEvent(baked, UpperLayer, WarnOrDrawEvent))
        {
            DefenceEnemy();
        }
    }

    private void PlayOnFoot(sc_animation_man baked)
    {
        // The vertical angle is negated here, whereas the aim point takes it as it is.
        rotate_object.LocalRotation = Quaternion.FromEuler(-rotation_ver, 0, 0);
        baked.SetDoing(velocity.Length() > MovingSpeed ? 1 : 0);
        if (!shielding)
        {
            baked.StopAnimation(UpperLayer, true);
        }
        else
        {
            baked.PlayAnimation(have_shield ? BakedClip(EnumAnimLegasy.shielding) : WeaponBlockClip(), UpperLayer);
        }

        // Must come before PlayStride, which reads the cell that this stores in direction_anim.
        FindStrideCell(velocity);
        PlayStride(baked);
    }

    /// <summary>
    /// Y picks the row and X the column, shifted by one: an X of -1, 0 or 1 gives column 0, 1 or 2.
    /// Y is not shifted and so must not be negative.
    /// </summary>
    private sc_animation_clip WeaponBlockClip() =>
        script_game.custom_anim_defence[current_weapon.kick_type.type_anim].tree[(int)direction_defend.Y].anim[(int)direction_defend.X + 1];

    private void PlayCrewman(sc_animation_man baked, SiegeEngine engine)
    {
        int work = engine.place[siege_place].anim;
        // Work without a clip, because its number is past the end or its entry is empty, leaves
        // the upper layer alone; the legs are still driven below.
        if (work < script_game.custom_anim_doing.Length && script_game.custom_anim_doing[work] is { } clip)
        {
            baked.PlayAnimation(clip, UpperLayer);
        }

        // A far crewman comes here only on some ticks, which need never be among the slow ones.
        if (update_timer_01 < 1 || lod > 0)
        {
            FindStrideCell(current_velocity);
            baked.SetDoing(current_velocity.Length() > MovingSpeed ? 1 : 0);
        }

        // Runs on every call with the last cell found, so the stride carries on between the slow
        // ticks.
        PlayStride(baked);
    }

    private void PlayRider(sc_animation_man baked, sc_horse horse)
    {
        rotate_object.LocalRotation = Quaternion.FromEuler(-rotation_ver, rotation_hor_clamp, 0);
        baked.SetDoing(1);
        // Any other action, such as climbing, keeps the body layer for itself; a gait started now
        // would replace the climb before its end event came.
        if (doing is not (EnumDoing.none or EnumDoing.mounting_lerp_pos))
        {
            EndClimbWhenDue(baked);
            return;
        }

        // Half the speed, cut toward zero and shifted by one, gives an index from 0 to 5: 7 m/s
        // gives 3 and so clip 4. The backward clip 0 needs at least 2 m/s in reverse.
        baked.PlayAnimation(script_game.custom_anim_horse[(int)Math.Clamp(horse.current_speed * 0.5f, -1, 4) + 1], BodyLayer);
        bool behindShield = shielding && have_shield;
        if (knight_spear)
        {
            var couched = behindShield ? EnumAnimLegasy.knight_spear_shield : EnumAnimLegasy.knight_spear_no_shield;
            baked.PlayAnimation(BakedClip(couched), UpperLayer);
        }
        else if (behindShield)
        {
            baked.PlayAnimation(BakedClip(EnumAnimLegasy.shielding), UpperLayer);
        }
        else
        {
            baked.StopAnimation(UpperLayer, true);
        }
    }

    private void EndClimbWhenDue(sc_animation_man baked)
    {
        // Looks on the body layer because PlayClimb plays the climbs there. Until the end event
        // comes, the man stays in the climb.
        if (!TakeEvent(baked, BodyLayer, EndEvent))
        {
            return;
        }

        if (doing == EnumDoing.dismounting)
        {
            Dismount();
        }
        else
        {
            // Whatever is not dismounting is ended as a mount.
            Mount();
        }
    }

    private void PlayClimb(EnumAnimLegasy climb)
    {
        // Does nothing for a man moved by the animator.
        if (animation_man_enabled && animation_man.Alive())
        {
            animation_man.PlayAnimation(BakedClip(climb), BodyLayer);
        }
    }

    /// <summary>Picks one of the 5 x 5 walking clips: two steps of speed to each side, forward and back.</summary>
    private void FindStrideCell(Vector3 worldVelocity)
    {
        // Dividing by half the top speed makes full speed 2 and half speed 1. At 70 percent the
        // value is 1.4, which rounds to 1. The clamp keeps a man pushed beyond his top speed
        // inside the grid.
        direction_anim_current = this_transform.DirectionToLocal(worldVelocity) / (speed_max * 0.5f);
        direction_anim = new Vector3(
            MathF.Round(Math.Clamp(direction_anim_current.X, -2, 2)), 0, MathF.Round(Math.Clamp(direction_anim_current.Z, -2, 2)));
    }

    private void PlayStride(sc_animation_man baked)
    {
        var grid = script_game.anim_legasy[current_weapon.kick_type.type_anim];
        // Adding 2 turns the range -2 to 2 into indices 0 to 4, with Z as the row and X as the
        // column. Standing still gives the middle cell, 2 and 2.
        baked.PlayAnimation(BakedClip(grid.anim[(int)direction_anim.Z + 2].anim[(int)direction_anim.X + 2]), BodyLayer);
    }
}
