// Close combat: the swing, what the blade touched, the damage of the blow, and blocking.
public partial class sc_man
{
    private const int NoSound = -1;
    private const float LancePause = 2;
    private const float LanceForce = 4;
    private const float HorseHeadFactor = 3;

    // Metres by which the player's view trembles.
    private const float BlowJolt = 0.016f;
    private const float WoundJolt = 0.028f;

    /// <summary>Starts an attack in the given direction; 0 takes the requested one, or any.</summary>
    public void Kick(int _kick)
    {
        if (kick_index != 0 || hit || doing != EnumDoing.none || stamina <= 0 || HoldsProp || !IsArmed)
        {
            return;
        }

        Shield(false, false);
        shoot = false;
        kick = true;
        kick_hit = false;
        can_attack = false;
        attackClipStarted = false;
        lod_kick_timer = 0;
        EnterFightStance();
        if (doing_local == EnumDoingLocal.cheer)
        {
            DoingLocalFalse();
        }

        var attack = current_weapon.kick_type;
        kick_index = _kick != 0 ? _kick
            : attack_direction != 0 ? attack.attack_direction[attack_direction]
            : Rand.Range(1, attack.direction.Length);
        SetAnimator("kick", Swing.animation);
        SetAnimator("can_attack", false);
    }

    /// <summary>The blade becomes dangerous.</summary>
    public void StartKick()
    {
        if (shielding || hit || kick_index == 0 || !IsArmed)
        {
            return;
        }

        AttackSound();
        StaminaWeapon();
        ActivateWeaponCollider(true);
    }

    public void EndKick() => ActivateWeaponCollider(false);

    /// <summary>The attack is over, or broken off.</summary>
    public void KickFalse()
    {
        kick = false;
        kick_hit = false;
        lod_kicked = false;
        if (is_mine)
        {
            kick_index = 0;
            SetAnimator("kick", 0);
        }

        ActivateWeaponCollider(false);
    }

    public void ActivateWeaponCollider(bool _activate)
    {
        if (!IsArmed || !current_weapon.weapon_collider.Alive())
        {
            return;
        }

        current_weapon.weapon_collider.Enabled = weapon_controller_enabled = _activate;

        // What the blade touched in an earlier swing must not be struck by the next.
        if (weapon_controller.Alive())
        {
            weapon_controller.hit_objects.Clear();
        }
    }

    /// <summary>A weapon or shield that the blade has touched stops it; else it hurts the first thing it met.</summary>
    public void HitWeapon()
    {
        if (!weapon_controller.Alive() || weapon_controller.hit_objects is not { Count: > 0 } touched)
        {
            return;
        }

        if (!kick_hit && !MeetGuard(touched))
        {
            StrikeFirst(touched);
        }

        touched.Clear();
        contactPoint = null;
    }

    /// <summary>The blow of a soldier whom nobody sees: it lands if his enemy stands before him within reach.</summary>
    public void HitEnemy()
    {
        if (!script_enemy.Alive())
        {
            return;
        }

        var place = script_enemy.this_transform.Position;
        if (MathF.Abs(BearingOf(place)) < 90 && Vector3.Distance(place, this_transform.Position) < 2 * current_weapon.info.info[1] + 0.5f)
        {
            HitMan(script_enemy);
        }
    }

    public void HitMan(sc_man _man)
    {
        if (_man.undamaged || _man.death)
        {
            return;
        }

        float blow = CalculateDamage(ClosingFactor(_man.this_transform, _man.current_velocity));
        _man.Hit(blow, HitPoint, NoSound, this, (HitSide)Swing.hit_direction.X);
        GloatIf(_man.death);
        HitWeaponVisual(EnumWeaponHit.man, _man.material, WeaponMaterial);
    }

    public void HitHorse(sc_horse _horse, Entity _collider)
    {
        float blow = CalculateDamage(ClosingFactor(_horse.Entity, _horse.velocity));
        _horse.Damage(_collider.Name == sc_horse.HeadName ? blow * HorseHeadFactor : blow, WeaponMaterial, this);
        GloatIf(_horse.death);
        HitWeaponVisual(EnumWeaponHit.horse, _horse.material, WeaponMaterial);
    }

    public void HitUnit(sc_unit _unit)
    {
        if (_unit.damage_melee)
        {
            _unit.Damage(CalculateDamage(ClosingFactor(_unit.Entity, _unit.velocity)), Vector3.Zero, WeaponMaterial, this);
            GloatIf(_unit.death);
        }

        HitWeaponVisual(EnumWeaponHit.siege, _unit.material, WeaponMaterial);
    }

    public void HitOther(Entity _transform)
    {
        var collider = _transform.Get<Collider>();
        int surface = (collider.Alive() ? collider.SurfaceName : "") switch
        {
            "Stone (Instance)" => 1,
            "Wood (Instance)" => 2,
            "Metal (Instance)" => 3,
            _ => 0,
        };

        HitWeaponVisual(EnumWeaponHit.other, surface, WeaponMaterial);
    }

    public void HitShield(sc_man _man)
    {
        _man.ShieldDamage((int)CalculateDamage(ClosingFactor(_man.this_transform, _man.current_velocity)), NoSound, this);
        HitWeaponVisual(EnumWeaponHit.shield, _man.ShieldMaterial, WeaponMaterial);
    }

    /// <param name="_velocity">The factor for how fast the two close, 1 for two who stand.</param>
    public float CalculateDamage(float _velocity) => Swing.damage * (WeaponValue + 2 * weapon_skill + power) * _velocity;

    public void HitWeaponVisual(EnumWeaponHit _type, int _material1, int _material2)
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(HitWeaponVisualNet), NetTarget.Others, (int)_type, _material1, _material2);
        }

        HitWeaponVisualNet((int)_type, _material1, _material2);
        JoltView(BlowJolt);
    }

    [Remote(Caller.Owner, MostASecond = 100)]
    public void HitWeaponVisualNet(int _type, int _material1, int _material2)
    {
        switch ((EnumWeaponHit)_type)
        {
            case EnumWeaponHit.man or EnumWeaponHit.horse:
                PlayImpact(script_game.sound_damage, script_game.damage_material, _material1, _material2);
                ShowImpact(WeaponMaterialDrawsBlood(_material2) ? "effects/blood" : "effects/puff");
                break;
            case EnumWeaponHit.siege or EnumWeaponHit.other:
                PlayImpact(script_game.sound_hit_other, script_game.other_material, _material1, _material2);
                ShowImpact(_material1 switch { 0 => "effects/puff", 2 => "effects/splinters", _ => "effects/sparks" });
                break;
            case EnumWeaponHit.shield:
                PlayImpact(script_game.sound_hit_shield, script_game.shield_material, _material1, _material2);
                ShowImpact(_material1 == (int)EnumWeaponMaterial.Wood ? "effects/splinters" : "effects/sparks");
                break;
            case EnumWeaponHit.weapon:
                PlayImpact(script_game.sound_hit_weapon, script_game.weapon_material, _material1, _material2);
                ShowImpact(Math.Max(_material1, _material2) <= (int)EnumWeaponMaterial.Metall ? "effects/sparks" : "effects/splinters");
                break;
        }
    }

    /// <summary>Raises or lowers the shield, or without one the weapon.</summary>
    public void Shield(bool _shield, bool _toggle)
    {
        bool raised = _toggle ? !shielding : _shield;
        bool canBlock = have_shield || IsArmed && current_weapon.kick_type.defence;
        if (!canBlock || doing != EnumDoing.none || raised && hit)
        {
            return;
        }

        KickFalse();
        ShieldNetwork(raised);
        if (raised)
        {
            EnterFightStance();
        }
        else
        {
            direction_defend = Vector2.Zero;
        }

        // A couched lance stays dangerous when its rider is told once more to hold it.
        if (knight_spear && raised)
        {
            kick_hit = false;
            ActivateWeaponCollider(true);
        }
    }

    public void ShieldUp()
    {
        if (have_shield)
        {
            Shield(true, false);
        }
    }

    /// <summary>Puts the shield or the weapon in the way of blows. A blocking weapon counts as having hit, so it hurts nobody.</summary>
    public void ShieldNetwork(bool _shield)
    {
        shielding = old_shielding = _shield;
        if (!have_shield)
        {
            ActivateWeaponCollider(_shield);
            kick_hit = _shield;
        }
        else if (shield_collider.Alive())
        {
            shield_collider.Enabled = _shield;
        }
    }

    public void DefendDirection(Vector2 _direction_defend) => direction_defend = _direction_defend;

    /// <summary>Lets the enemy see the blow coming, if he faces it.</summary>
    public void DefenceEnemy()
    {
        if (hit || !script_enemy.Alive())
        {
            return;
        }

        var place = this_transform.Position;
        if (MathF.Abs(script_enemy.BearingOf(place)) < 60 && Vector3.Distance(place, script_enemy.this_transform.Position) < 10)
        {
            script_enemy.DefenceEnemyTrue(Swing.direction);
        }
    }

    /// <summary>A bot that sees a blow coming blocks it the more often, the higher its level.</summary>
    public void DefenceEnemyTrue(Vector2 _direction)
    {
        if (!script_bot.Alive())
        {
            return;
        }

        direction_defend = _direction;
        int alertness = 3 * unit.level + 20;
        if (Rand.Chance(alertness))
        {
            Shield(true, false);
            script_bot.SetKickTimer(2);
        }
        else if (shielding && Rand.Chance(alertness))
        {
            script_bot.SetKickTimer(2);
        }
    }

    /// <summary>A lance that has struck comes up again and needs a moment.</summary>
    public void KnightKickFalse()
    {
        if (knight_spear)
        {
            CouchLance(false);
            knight_timer = LancePause;
            LowerBlock();
        }
    }

    public void FightFalse()
    {
        fight = false;
        fight_timer = 0;
    }

    /// <summary>Lets a wound-up attack go.</summary>
    public void CanAttack()
    {
        if (!can_attack)
        {
            can_attack = true;
            SetAnimator("can_attack", true);
        }
    }

    public void Enemy(sc_man? _script)
    {
        script_enemy = _script;
        enemy = _script.Alive() ? _script.this_transform : null;
    }

    /// <summary>An idle bot takes on the enemy who has picked him.</summary>
    public void SetEnemy(sc_man _enemy)
    {
        if (script_bot.Alive() && !script_enemy.Alive() && fe_distance_type >= _enemy.fe_distance_type)
        {
            script_bot.SetEnemy(_enemy);
        }
    }

    private bool HoldsProp => current_take_object != 0 && script_game.take_object[current_take_object].doing;

    private int WeaponValue =>
        GetItemConditionInfo(HoldsSecondWeapon ? (int)EnumUnitArmor.Sword2 : current_weapon.info.type, current_weapon.info.info[0]);

    /// <summary>Both melee weapons are of one type, and may even be twins; of those the first comes right after the bare hands.</summary>
    private bool HoldsSecondWeapon =>
        unit.item[(int)EnumUnitArmor.Sword2].index == current_weapon.index
        && (unit.item[(int)EnumUnitArmor.Sword].index != current_weapon.index || weapon_index > 1);

    private int WeaponMaterial => (int)current_weapon.info.physic_material;

    private int ShieldMaterial => (int)script_info.objects[current_shield].physic_material2;

    private Vector3 HitPoint => weapon_controller.Alive() ? weapon_controller.hit_point.Position : Vector3.Zero;

    private static bool WeaponMaterialDrawsBlood(int material) => material <= (int)EnumWeaponMaterialType.Mace;

    /// <summary>Throws up what a blow leaves in the air, where somebody is near enough to see it.</summary>
    private void ShowImpact(string effect)
    {
        if (visible && lod <= 1 && weapon_controller.Alive())
        {
            Resources.Need<Template>(effect).Instantiate(contactPoint ?? HitPoint, Quaternion.Identity).Destroy(1.5f);
        }
    }

    private void JoltView(float power)
    {
        if (player && script_game.script_camera.Alive())
        {
            script_game.script_camera.Jolt(power);
        }
    }

    private void LowerBlock()
    {
        if (shielding)
        {
            Shield(false, false);
        }
    }

    private void EnterFightStance()
    {
        KeepPosing();
        if (!fight)
        {
            Fight(false);
        }
    }

    private bool MeetGuard(List<Entity> touched)
    {
        foreach (var part in touched)
        {
            if (part.Alive() && (MeetWeapon(part) || MeetShield(part)))
            {
                BreakOffSwing();
                return true;
            }
        }

        return false;
    }

    private bool MeetWeapon(Entity part)
    {
        var other = part.Get<sc_weapon_controller>();
        if (!other.Alive() || knight_spear)
        {
            return false;
        }

        NoteContact(other.hit_point.Position);
        var otherWeapon = other.script_man.current_weapon.info;
        HitWeaponVisual(EnumWeaponHit.weapon, (int)current_weapon.info.physic_material2, (int)otherWeapon.physic_material2);
        return true;
    }

    private bool MeetShield(Entity part)
    {
        if (part.Tag != BattleLayers.ShieldTag)
        {
            return false;
        }

        if (part.GetInParents<sc_man>() is var bearer && bearer.Alive())
        {
            NoteContact(part.Position);
            HitShield(bearer);
        }

        return true;
    }

    private void StrikeFirst(List<Entity> touched)
    {
        foreach (var part in touched)
        {
            // Only a lance gets here with another weapon in its way, and it passes through.
            if (part.Alive() && !part.Get<sc_weapon_controller>().Alive())
            {
                Strike(part);
                return;
            }
        }
    }

    private void Strike(Entity part)
    {
        if (part.Get<sc_man>() is var man && man.Alive())
        {
            if (man.IsUnseenCopy)
            {
                return;
            }

            NoteContact(man.spine_2.Position);
            HitMan(man);
        }
        else if (part.Root.Get<sc_horse>() is var horse && horse.Alive())
        {
            HitHorse(horse, part);
        }
        else if (part.GetInParents<sc_unit>() is var target && target.Alive())
        {
            HitUnit(target);
        }
        else
        {
            HitOther(part);
            BreakOffSwing();
            return;
        }

        KnightKickFalse();
        ActivateWeaponCollider(false);
        kick_hit = true;
    }

    /// <summary>Halfway between the thing struck and the nearest point of the blade.</summary>
    private void NoteContact(Vector3 struck)
    {
        var blade = weapon_controller!.Entity;
        float along = Math.Clamp(Vector3.Dot(struck - blade.Position, blade.Forward), 0, blade.LocalScale.Z);
        contactPoint = (blade.Position + blade.Forward * along + struck) / 2;
    }

    private void BreakOffSwing()
    {
        // Left to itself the clip would carry the blade on through what has stopped it.
        if (kick_index != 0 && animation_man_enabled && animation_man.Alive())
        {
            animation_man.StopAnimation(UpperLayer, false);
        }

        KnightKickFalse();
        KickFalse();
        kick_hit = true;
    }

    private float ClosingFactor(Entity target, Vector3 targetVelocity)
    {
        var toward = (target.Position - this_transform.Position).Normalized;
        float factor = MathF.Max(0, Vector3.Dot(toward, current_velocity - targetVelocity)) * 0.5f + 1;
        return knight_spear ? factor * LanceForce : factor;
    }

    private void GloatIf(bool killed)
    {
        if (killed && Rand.OneIn(3))
        {
            Action(EnumAction.laugh);
        }
    }

    /// <summary>Out of view no clip plays, so the attack runs by the clock.</summary>
    private void AttackUnseen(float dt)
    {
        lod_kick_timer += dt;
        kick_index = Math.Min(kick_index, current_weapon.kick_type.direction.Length - 1);
        var swing = Swing;
        if (lod_kick_timer > swing.time_kick_full * 0.9f)
        {
            KickFalse();
            lod_kick_timer = 0;
        }
        else if (!lod_kicked && lod_kick_timer > swing.time_kick_full * swing.time_kick_start)
        {
            if (HoldsRangedWeapon)
            {
                Shoot();
            }
            else
            {
                HitEnemy();
            }

            lod_kicked = true;
        }
    }
}
