// Bows, crossbows and thrown weapons: the arrow in the hand and on the string, and the shot.
public partial class sc_man
{
    /// <summary>
    /// Added to his position for the start of the shot. The aim is measured from that same raised
    /// point, so the angles fit the path.
    /// </summary>
    private const float ShotHeight = 1.5f;

    /// <summary>
    /// On a copy that is not is_mine this ends after the flag, the stamina cost and the sound; only
    /// the owner aims and launches, so one shot is not fired once per peer.
    /// </summary>
    public void Shoot()
    {
        if (!HoldsRangedWeapon || death)
        {
            return;
        }

        shoot = true;
        // Lets MoveBowParts send the string back to its rest position.
        update_arrow = false;
        ActivateArrowFalse();
        StaminaWeapon();
        if (current_weapon.kick_type.sound_shot is { Length: > 0 } sounds)
        {
            PlaySoundEffect(Rand.Pick(sounds));
        }

        if (!is_mine)
        {
            return;
        }

        // A bot's target is worked out afresh at the moment of the shot; otherwise target_position
        // is used as it stands.
        if (script_bot.Alive())
        {
            target_position = script_bot.CalculateTargetPos();
        }

        var origin = this_transform.Position + new Vector3(0, ShotHeight, 0);
        var aim = Quaternion.Look(target_position - origin).Euler;
        // The weapon's share is cut to a whole number before the sum: skill 100, WeaponValue 12
        // and agility 20 give 100 + 33 + 20 = 153.
        int force = weapon_skill + (int)(WeaponValue * 2.8f) + agility;
        script_game.AttackArcher(this, origin, aim, force, weapon_skill, (int)current_weapon.info.info[1]);
    }

    /// <summary>A ray that passes through himself, and through the horse over whose head he looks and shoots.</summary>
    public bool RaycastPastSelf(Vector3 from, Vector3 direction, out RayHit hit, float length, LayerMask mask)
    {
        const float IntoTheBody = 0.01f;
        // Each hit on himself or his horse restarts the ray just beyond it with the rest of the
        // length: from 10, a hit at 0.5 leaves 9.49. Direction must have length 1 for this to add
        // up, and hit.Distance counts from the last restart, not from the caller's starting point.
        while (Physics.Raycast(from, direction, out hit, length, mask))
        {
            if (hit.Root != this_transform && !(script_horse.Alive() && hit.Root == script_horse.Entity))
            {
                return true;
            }

            from = hit.Point + direction * IntoTheBody;
            length -= hit.Distance + IntoTheBody;
        }

        return false;
    }

    /// <summary>The same, from place to place.</summary>
    public bool LinecastPastSelf(Vector3 from, Vector3 to, out RayHit hit, LayerMask mask) =>
        RaycastPastSelf(from, (to - from).Normalized, out hit, Vector3.Distance(from, to), mask);

    /// <summary>He has taken a new projectile in his hand.</summary>
    public void ActivateArrow()
    {
        SetAnimator("have_projectile", true);
        // The animator is told at any lod, but the model is shown only at lod 0.
        if (lod == 0 && IsArmed)
        {
            WindowKit.Show(current_weapon.projectile, true);
        }
    }

    /// <summary>He draws the string.</summary>
    public void BowReleaseSound()
    {
        update_arrow = true;
        PlaySoundEffect(Rand.Pick(script_game.sound_release_bow), 0.8f);
    }

    /// <summary>He lays the projectile on the string.</summary>
    public void ActivateArrowFalse2()
    {
        PutAwayLooseProjectile();
        if (lod == 0 && IsArmed)
        {
            WindowKit.Show(current_weapon.weapon_projectile, true);
        }
    }

    public void ActivateArrowFalse()
    {
        PutAwayLooseProjectile();
        // Hiding does not ask for lod 0 as showing does, so an arrow shown up close still vanishes
        // if his lod has changed since.
        if (IsArmed)
        {
            WindowKit.Show(current_weapon.weapon_projectile, false);
        }
    }

    /// <summary>Pays for one swing or shot.</summary>
    public void StaminaWeapon()
    {
        stamina -= current_weapon.info.info[2];
        // Set, not added to, so quick shots restart the pause instead of piling it up.
        stamina_timer = StaminaPause;
    }

    private void PutAwayLooseProjectile()
    {
        SetAnimator("have_projectile", false);
        if (IsArmed)
        {
            WindowKit.Show(current_weapon.projectile, false);
        }
    }

    private void MoveBowParts()
    {
        if (!HoldsRangedWeapon)
        {
            return;
        }

        var arrow = current_weapon.projectile;
        if (update_arrow && arrow.Alive() && bow_arrow_point.Alive())
        {
            arrow.Euler = Quaternion.Look(bow_arrow_point.Position - arrow.Position).Euler + new Vector3(90, 0, 0);
        }

        bool spanned = update_arrow && bow_string_pos2.Alive();
        // While drawing, the string goes to bow_string_pos2 if there is one, else follows item_r;
        // otherwise it returns to bow_string_pos.
        var goal = spanned ? bow_string_pos2 : update_arrow ? item_r : bow_string_pos;
        if (bow_string.Alive() && goal.Alive())
        {
            // With a Time.Delta of 0.02 the factor is 0.1 towards bow_string_pos2, a gradual draw,
            // but 1 for the other goals, which the string reaches at once.
            bow_string.Position = Maths.Slerp(bow_string.Position, goal.Position, Time.Delta * (spanned ? 5 : 50));
        }
    }
}
