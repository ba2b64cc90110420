// Which of his weapons the soldier has in hand.
public partial class sc_man
{
    private const float TriggerWidth = 0.25f;

    public void WeaponSelect(int _index, bool _shield, bool _ignore_kick)
    {
        if (weapon.Count == 0 || doing != EnumDoing.none || doing_local == EnumDoingLocal.take_object || kick && !_ignore_kick)
        {
            return;
        }

        LowerBlock();

        // A forced change must not leave the old weapon's swing, or its trigger, running.
        if (kick)
        {
            KickFalse();
        }

        ShowOnly(_index);
        FightFalse();
        weapon_index = _index;
        current_weapon = weapon[_index];
        current_shield_inarm = _shield;
        current_weapon_index = old_weapon_index = current_weapon.index;

        ReadWeaponSkills();

        var attack = current_weapon.kick_type;
        SetAnimator("weapon", attack.type_anim);
        SetAnimator("weapon_type", current_weapon.info.type2);
        Invoke(nameof(WeaponSelectAnim), 0.1f);
        CarryShield(_shield && attack.shield);
        if (current_weapon.weapon_controller.Alive())
        {
            float length = current_weapon.info.info[1] + 0.1f;
            current_weapon.weapon_controller.Entity.LocalScale = new Vector3(TriggerWidth, TriggerWidth, length);
        }

        if (player && script_game.script_player.Alive())
        {
            script_game.script_player.UpdateWeaponIcon();
        }

        FindBowParts();
    }

    public void WeaponSelectCurrent() => WeaponSelect(weapon.Count - 1, true, false);

    /// <summary>A named character takes the spear on horseback and the sword on foot, or at even odds his bow.</summary>
    public void WeaponSelectCharacter()
    {
        int melee = script_horse.Alive()
            ? FindWeapon(EnumWeaponLocalType.spear, EnumWeaponLocalType.spear_big)
            : FindWeapon(EnumWeaponLocalType.sword, EnumWeaponLocalType.axe_big);
        int ranged = weapon.FindIndex(static carried => carried.kick_type.type == EnumWeaponType.bow);
        if (melee >= 0 && (ranged < 0 || Rand.OneIn(2)))
        {
            WeaponSelect(melee, true, false);
        }
        else if (ranged >= 0)
        {
            WeaponSelect(ranged, true, false);
        }
        else
        {
            WeaponSelectRandom(_without_hands: weapon.Count > 1);
        }
    }

    public void WeaponSelectRandom(bool _without_hands)
    {
        int first = _without_hands ? 1 : 0;
        if (weapon.Count > first)
        {
            WeaponSelect(Rand.Range(first, weapon.Count), true, false);
        }
    }

    /// <summary>Takes the weapon with this catalogue number.</summary>
    public void WeaponSelectIndex(int _index)
    {
        for (int i = 0; i < weapon.Count; i++)
        {
            if (weapon[i].index == _index)
            {
                WeaponSelect(i, true, false);
            }
        }
    }

    public void NextWeapon(bool _next)
    {
        if (!kick && !shielding && weapon.Count > 0)
        {
            WeaponSelect((weapon_index + (_next ? 1 : weapon.Count - 1)) % weapon.Count, true, false);
        }
    }

    /// <summary>A copy takes the weapon its owner holds, and gains it first if it has never seen it.</summary>
    public void SelectWeaponNetwork(int _weapon, bool _shield)
    {
        // The rules rely on it that everybody's first weapon is his bare hands.
        if (weapon.Count == 0)
        {
            AddWeapon(BareHands);
        }

        int position = 0;
        while (position < weapon.Count && weapon[position].index != _weapon)
        {
            position++;
        }

        if (position == weapon.Count)
        {
            AddWeapon(_weapon);
        }

        WeaponSelect(Math.Min(position, weapon.Count - 1), _shield, false);
    }

    public void WeaponSelectAnim()
    {
        if (animator_enabled && IsArmed)
        {
            weapon_selecting = true;
            SetAnimator("select_weapon", current_weapon.kick_type.select_anim);
        }
    }

    public void SelectWeaponFalse()
    {
        SetAnimator("select_weapon", 0);
        weapon_selecting = false;
    }

    public void SelectWeaponSound()
    {
        if (IsArmed && current_weapon.kick_type.sound_select is { Length: > 0 } clips)
        {
            PlaySoundEffect(Rand.Pick(clips), 0.7f);
        }
    }

    private void ReadWeaponSkills()
    {
        var attack = current_weapon.kick_type;
        weapon_base_skill = unit.GetBaseSkill(attack.base_skill);
        weapon_skill = attack.skill == EnumSkill.None ? 3 * unit.GetBaseSkill(EnumBaseSkill.Strength) : unit.GetSkill(attack.skill);
    }

    private int FindWeapon(EnumWeaponLocalType firstKind, EnumWeaponLocalType lastKind) =>
        weapon.FindIndex(carried => carried.info.type2 >= (int)firstKind && carried.info.type2 <= (int)lastKind);

    private void ShowOnly(int position)
    {
        for (int i = 0; i < weapon.Count; i++)
        {
            foreach (var model in weapon[i].objects)
            {
                WindowKit.Show(model, i == position);
            }

            WindowKit.Show(weapon[i].projectile, false);
            WindowKit.Show(weapon[i].weapon_hide, i != position);
        }
    }

    private void CarryShield(bool onArm)
    {
        if (shield.Alive())
        {
            have_shield = onArm;
            shield.Active = onArm;
            WindowKit.Show(shield_hide, !onArm);
            SetAnimator("have_shield", onArm);
        }
    }

    private void FindBowParts()
    {
        update_arrow = false;
        bow_arrow_point = bow_string = bow_string_pos = bow_string_pos2 = null;
        if (!HoldsRangedWeapon || current_weapon.objects is not [var model, ..])
        {
            return;
        }

        update_arrow = current_weapon.weapon_projectile.Alive();
        bow_arrow_point = model.Find("ap");
        bow_string = model.Find("bs");
        bow_string_pos = model.Find("bsp");
        bow_string_pos2 = model.Find("bsp2");
    }
}
