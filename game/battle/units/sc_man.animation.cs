// Which of the two animation systems moves the body, what the state-machine animator is told, and the level of detail.
public partial class sc_man
{
    private const int HiddenLod = 4;
    /// <summary>
    /// Used for lod_anim while a man is hidden, whatever number stands for hidden in lod.
    /// </summary>
    private const int CoarsestAnimationLod = 3;

    /// <summary>The speed in m/s that the crew's walking clips were made for.</summary>
    private const float CrewWalkSpeed = 3.5f;

    public void SetAnimatorParams()
    {
        // Runs before the animator test, so men on the baked player get it too.
        SetAthletics();
        if (!animator.Alive())
        {
            return;
        }

        animator.SetBool("wind_up", is_player);
        animator.SetFloat("param_one_handed", ClipRate(EnumSkill.OneHanded));
        animator.SetFloat("param_two_handed", ClipRate(EnumSkill.TwoHanded));
        animator.SetFloat("param_polearm", ClipRate(EnumSkill.Polearm));
        animator.SetFloat("param_throwing", ClipRate(EnumSkill.Throwing));
        animator.SetFloat("param_bow", ClipRate(EnumSkill.Bow));
        animator.SetFloat("param_crossbow", ClipRate(EnumSkill.Crossbow));
        // One step for every 20 points, rounded down: 59 gives 2, and 100 would give 5 but is held
        // to 4.
        animator.SetInteger("param_shield", Math.Clamp(unit.GetSkill(EnumSkill.Shield) / 20, 0, 4));
    }

    /// <summary>Gives the crowd the cheap baked player and everybody else the animator.</summary>
    public void AddLODController()
    {
        // The player, and everyone in a connected game, is taken out of the lod check.
        if (player || script_game.connected)
        {
            check_lod = false;
        }

        if (player || !lod_controller || !animation_man.Alive())
        {
            UseAnimator(true);
            ActivateAnimator(true);
            ActivateAnimation(false);
        }
        else
        {
            // Both animator calls must come before UseAnimation, which destroys the animator.
            // After that they return early and would leave animator_used and animator_enabled at
            // their old values.
            UseAnimator(false);
            ActivateAnimator(false);
            UseAnimation(true);
            ActivateAnimation(true);
            animation_man.PlayAnimationStartFrame(BakedClip(EnumAnimLegasy.idle), BodyLayer);
        }

        // The list has to be filled before shadows are set on it; CheckLod later reads the same
        // list.
        UnitDetail.CollectRenderers(transform_child, lod_mesh);
        UnitDetail.SetShadows(lod_mesh, FightOptions);
    }

    public void UseAnimator(bool _use)
    {
        // Without a live animator the flag keeps its value, so it cannot be set for something that
        // is gone.
        if (animator.Alive())
        {
            animator_used = _use;
        }
    }

    public void UseAnimation(bool _use)
    {
        if (!animation_man.Alive())
        {
            return;
        }

        animation_man_used = _use;
        // There is no way back from here: the animator is removed for good, and later animator
        // calls rely on their Alive tests.
        if (_use && animator.Alive())
        {
            animator.Destroy();
            animator = null;
        }
    }

    public void ActivateAnimator(bool _activate)
    {
        if (!animator.Alive())
        {
            return;
        }

        // The flag mirrors the component's state, so the feeding methods can test it without
        // touching an animator that may be gone.
        animator.Enabled = animator_enabled = _activate;

        // The events that would end these two are lost with the switch.
        if (weapon_selecting)
        {
            SelectWeaponFalse();
        }

        if (hit)
        {
            HitFalse();
        }
    }

    public void ActivateAnimation(bool _activate)
    {
        if (animation_man.Alive())
        {
            animation_man.Enabled = animation_man_enabled = _activate;
        }
    }

    public void CheckLod()
    {
        // With the lod controller active, its class decides; otherwise the renderers do. A
        // negative level means not shown, and the second argument is the number then stored for
        // hidden.
        if (lod_class is not null && M_LG.sc_lod_controller.instance.GetActivate())
        {
            ApplyLod(lod_class.fov && lod_class.visible ? lod_class.index : -1, HiddenLod);
        }
        else
        {
            // The list's count serves as the hidden level because it is one past the last valid
            // index and so cannot equal a shown level.
            ApplyLod(UnitDetail.VisibleLevel(lod_mesh), lod_mesh.Count);
        }
    }

    public void ChangeVisible()
    {
        // Only the system in use is switched. ApplyLod calls this after it has set visible.
        if (animation_man_used)
        {
            ActivateAnimation(visible);
        }
        else if (animator_used)
        {
            ActivateAnimator(visible);
        }
    }

    public void AnimatorCullMode()
    {
        // The dead are left out, so the mode they fell with stays as it is.
        if (animator.Alive() && !death)
        {
            animator.Culling = AnimatorCulling.CullUpdateTransforms;
        }
    }

    /// <summary>Turns head and body toward the aim point; part of the animator's look-at pass.</summary>
    public void LookAtAim()
    {
        // Weights up to 0.01 are skipped as too faint to matter.
        if (visible && ik_weight > 0.01f && aim_point.Alive() && animator.Alive())
        {
            animator.SetLookAtWeight(ik_weight, ik_weight, ik_weight);
            animator.SetLookAtPosition(aim_point.Position);
        }
    }

    /// <summary>
    /// A man just outside the picture still counts as visible. Blows, blocks and climbs go by his bones, so these must move there too.
    /// </summary>
    private void KeepPosing()
    {
        if (animator.Alive())
        {
            animator.Culling = AnimatorCulling.AlwaysAnimate;
        }
    }

    private void ApplyLod(int shownLevel, int hiddenLevel)
    {
        bool shown = shownLevel >= 0;
        int level = shown ? shownLevel : hiddenLevel;
        // Nothing is done while the level stays the same, so the animation is switched only on a
        // change. This works only if the hidden number differs from every shown level.
        if (level == lod_visible)
        {
            return;
        }

        visible = shown;
        lod_visible = level;
        // A shown level is translated through the options table, which needs an entry for each
        // one. A hidden level is kept as it is: under the lod controller lod becomes 4 and
        // lod_anim 3.
        lod = shown ? FightOptions.lod[level] : level;
        lod_anim = shown ? lod : CoarsestAnimationLod;
        ChangeVisible();
    }

    /// <summary>How fast a skill's clips play: 0.75 for a novice, 1.25 for a master.</summary>
    private float ClipRate(EnumSkill skill) => unit.GetSkill(skill) * 0.005f + 0.75f;

    private void FeedAim(string parameter, float angle)
    {
        if (animator.Alive())
        {
            // Damping time and step are both scaled up by 100, so the angle follows as with a
            // damping time of 0.1 seconds and a plain step.
            animator.SetFloat(parameter, angle, 10, script_game.DeltaTime * 100);
        }
    }

    private void FeedStance(bool withSwitches, float dt)
    {
        if (withSwitches)
        {
            SetAnimator("shield", shielding);
            SetAnimator("fight", fight);
        }

        if (shield.Alive())
        {
            // Copies the hand's X angle to the shield and leaves its other two angles alone.
            shield.LocalEuler = shield.LocalEuler with { X = hand_l.LocalEuler.X };
        }

        bool looks = fight && !hit && IsArmed && current_weapon.kick_type.IK;
        // The look-at fades in or out over 0.2 seconds, so head and body do not snap when a blow
        // lands or a fight ends. LookAtAim reads the weight.
        ik_weight = Functions.MoveTowards(ik_weight, looks ? 1 : 0, 5 * dt);
    }

    private void AnimateOnFoot(float dt)
    {
        // At lod 0 the aim point is turned even with the animator off; further away it rests until
        // the animator runs.
        if (animator_enabled || lod == 0)
        {
            aim_point_parent.LocalRotation = Quaternion.FromEuler(rotation_ver, 0, 0);
        }

        if (!animator_enabled)
        {
            return;
        }

        FeedWalk(dt);
        // The block direction matters only when parrying with the weapon; behind a shield it is
        // not sent.
        if (shielding && !have_shield)
        {
            FeedBlock(dt);
        }
    }

    private void AnimateRider(sc_horse horse, float dt)
    {
        if (animator_enabled || lod == 0)
        {
            // Unlike a man on foot, the rider also turns his aim sideways, by the clamped angle.
            aim_point_parent.LocalRotation = Quaternion.FromEuler(rotation_ver, rotation_hor_clamp, 0);
        }

        if (animator_enabled)
        {
            FeedRide(horse, dt);
        }
    }

    private void AnimateCrewman(SiegeEngine engine, float dt)
    {
        if (animator_enabled)
        {
            SetAnimator("doing", engine.place[siege_place].anim);
            // Velocity is taken in the engine's own axes, so the crew steps sideways when it
            // slides sideways. Moving at 3.5 m/s gives a stride of 1.
            FeedStride(engine.Entity.DirectionToLocal(engine.velocity) / CrewWalkSpeed, dt);
            temp_magnitude = MathF.Min(engine.velocity.Flat.Length() * 0.5f, 1);
            // Half the time step makes a full change of weight take two seconds, against half a
            // second on foot.
            FeedAttackLayer(temp_magnitude, dt * 0.5f);
        }
    }

    private void ShowRemoteCopy(float dt)
    {
        if (animator_enabled)
        {
            FeedStance(true, dt);
            FeedBlock(dt);
            // The cast to uint tests both ends at once: -1 becomes a huge number and fails. Index
            // 0 means no attack and sends 0.
            if (IsArmed && (uint)kick_index < current_weapon.kick_type.direction.Length)
            {
                SetAnimator("kick", kick_index == 0 ? 0 : Swing.animation);
            }

            if (script_horse.Alive())
            {
                FeedRide(script_horse, dt);
            }
            else
            {
                FeedWalk(dt);
            }
        }

        // Stands outside the animator test, so the copy stays on its horse while its animation is
        // off.
        if (script_horse.Alive())
        {
            SitInSaddle(script_horse);
        }
    }

    private void FeedWalk(float dt)
    {
        // Takes the direction from the flat velocity but the length from the whole, so a man
        // climbing a slope does not appear to slow down. Running at speed_max gives a length of 1.
        direction_transform = this_transform.DirectionToLocal(velocity.Flat.Normalized * velocity.Length()) / speed_max;
        FeedStride(direction_transform, dt);
        temp_magnitude = MathF.Min(velocity.Flat.Length() * 0.5f, 1);
        FeedAttackLayer(temp_magnitude, dt * 2);
    }

    private void FeedRide(sc_horse horse, float dt)
    {
        DampAnimator("direction_fwd", horse.current_speed, 0.3f, dt * 2);
        // Held at 0 in a fight; otherwise 3 m/s gives 2, and 6 m/s or more gives 4. The reduced
        // step makes this follow as slowly as a damping time of one second.
        DampAnimator("speed", fight ? 0 : Math.Clamp(horse.current_speed / 1.5f, -1, 4), 0.1f, dt * 0.1f);
        FeedAttackLayer(1, dt * 2);
    }

    private void FeedStride(Vector3 stride, float dt)
    {
        DampAnimator("direction_fwd", stride.Z, 0.3f, dt * 2);
        // Despite its name, direction_bwd receives the sideways part of the stride.
        DampAnimator("direction_bwd", stride.X, 0.3f, dt * 2);
    }

    private void FeedBlock(float dt)
    {
        DampAnimator("direction_defend_x", direction_defend.X, 0.5f, dt * 5);
        DampAnimator("direction_defend_y", direction_defend.Y, 0.5f, dt * 5);
    }

    /// <summary>A standing soldier strikes with his whole body, a moving one only from the waist up.</summary>
    private void FeedAttackLayer(float weight, float step)
    {
        // The two layer weights always add up to 1. The value keeps moving without an animator.
        kl_weight = Functions.MoveTowards(kl_weight, weight, step);
        if (animator.Alive())
        {
            animator.SetLayerWeight(script_game.settings.animator_base_layer, 1 - kl_weight);
            animator.SetLayerWeight(script_game.settings.animator_kick_layer, kl_weight);
        }
    }

    /// <summary>
    /// This and the helpers below quietly do nothing without a live animator, so callers need no
    /// test of their own.
    /// </summary>
    private void SetAnimator(string parameter, int value)
    {
        if (animator.Alive())
        {
            animator.SetInteger(parameter, value);
        }
    }

    private void SetAnimator(string parameter, bool value)
    {
        if (animator.Alive())
        {
            animator.SetBool(parameter, value);
        }
    }

    private void SetAnimator(string parameter, float value)
    {
        if (animator.Alive())
        {
            animator.SetFloat(parameter, value);
        }
    }

    private void DampAnimator(string parameter, float value, float dampTime, float step)
    {
        if (animator.Alive())
        {
            animator.SetFloat(parameter, value, dampTime, step);
        }
    }
}
