// Every way of being hurt: armour, hit reactions, the shield's health, fire and trampling.
public partial class sc_man
{
    private const int FromFront = 1;
    private const int FromBehind = 2;
    private const int TopHeightBand = 4;
    private const int NoWeaponMaterial = -2;
    private const int BluntMaterial = 2;
    private const float IgnitingPower = 2000;

    /// <summary>A blow or an arrow.</summary>
    public void Hit(float _power, Vector3 _position, int _material, sc_man? _killer, HitSide _direction)
    {
        if (!death)
        {
            Damage(_power, _position, _material, _killer, _direction, EnumDamageType.none);
            AlarmTownsman();
        }
    }

    /// <summary>Works a hurt out once, on the device of whoever causes it, and has every peer apply it.</summary>
    /// <returns>The damage dealt.</returns>
    public float Damage(float _power, Vector3 _position, int _material, sc_man? _killer, HitSide _direction, EnumDamageType _type)
    {
        if (death || IsUnseenCopy)
        {
            return 0;
        }

        float damage = Rand.Range(_power, _power * 1.5f) / (armor / 100 + 1) / (DepthBelowCrown(_position) + 1);

        // The campaign's difficulty spares its player. In a room all take the same.
        if (player && !Network.InRoom)
        {
            damage *= (script_info.difficulty + 1) * 0.3333f;
        }

        int experience = (int)Math.Clamp(damage, 0, Math.Max(health, 0)) / 10;
        bool fizzles = _type is EnumDamageType.fire or EnumDamageType.oil && !(_power > IgnitingPower && Rand.OneIn(2));
        var type = fizzles ? EnumDamageType.none : _type;
        if (Staggers(damage) || damage >= health)
        {
            CalculateHit(_position, _killer, _direction);
            if (doing == EnumDoing.none && damage < health)
            {
                HitVisual(hit_type, hit_direction);
            }
            else
            {
                HitDirection(hit_type, hit_direction);
            }
        }

        if (net_view.Alive())
        {
            net_view.Send(nameof(DamageNet), NetTarget.Others, damage, _material, (int)type);
        }

        Suffer(damage, _material, type, countsHere: true);
        script_game.DamageMan(this, _killer, damage, experience);
        return damage;
    }

    /// <summary>
    /// A copy only shows the hurt and leaves the count to its owner's stream. That may have overtaken this call, and a loss
    /// counted twice would lay a man down here who fights on everywhere else.
    /// </summary>
    [Remote(Caller.Anyone)]
    public void DamageNet(float _damage, int _material, int _type) =>
        Suffer(_damage, _material, (EnumDamageType)_type, countsHere: net_view.IsControlledHere);

    private void Suffer(float _damage, int _material, EnumDamageType _type, bool countsHere)
    {
        if (death || IsUnseenCopy || !IsAmount(_damage))
        {
            return;
        }

        PlayImpact(script_game.sound_damage, script_game.damage_material, material, _material);
        if (Rand.OneIn(2))
        {
            Invoke(nameof(HitSound), 0.5f);
        }

        switch (_type)
        {
            case EnumDamageType.explosion when player && script_game.script_camera.Alive():
                script_game.script_camera.ExplosionEffect(Math.Clamp(_damage / 2000, 0, 0.3f));
                break;
            case EnumDamageType.oil:
                CreateSmolaMan();
                break;
            case EnumDamageType.fire:
                CreateFireMan();
                break;
        }

        JoltView(WoundJolt);
        health -= countsHere ? (int)_damage : 0;
        if (health < 1)
        {
            Death();
        }

        script_game.DamageManAll(this, _damage);
    }

    /// <summary>Finds from which side and at what height a hit came, which chooses the flinch or the fall.</summary>
    public void CalculateHit(Vector3 _position, sc_man? _killer, HitSide _direction)
    {
        bool fromPosition = _direction == HitSide.FromPosition;
        float bearing = BearingOf(fromPosition || !_killer.Alive() ? _position : _killer.this_transform.Position);
        var side = !fromPosition ? _direction : bearing > 30 ? HitSide.FromRight : bearing < -30 ? HitSide.FromLeft : HitSide.Middle;
        float band = MathF.Round(TopHeightBand * (_position.Y - this_transform.Position.Y) / capsule_collider.Height);
        hit_direction = new Vector2((int)side, Math.Clamp(band, 0, TopHeightBand));
        hit_type = MathF.Abs(bearing) < 90 ? FromFront : FromBehind;
    }

    public void HitVisual(int _hit, Vector2 _dir)
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(HitVisualNet), NetTarget.All, _hit, _dir);
        }
        else
        {
            HitVisualNet(_hit, _dir);
        }
    }

    [Remote(Caller.Anyone)]
    public void HitVisualNet(int _hit, Vector2 _dir)
    {
        if (death || !IsReaction(_hit, _dir))
        {
            return;
        }

        KickFalse();
        LowerBlock();
        HitDirectionNet(_hit, _dir);
        hit = true;
        SetAnimator("flinch", true);
        update_arrow = false;
        if (animator_enabled)
        {
            return;
        }

        if (animation_man_enabled && animation_man.Alive())
        {
            animation_man.PlayAnimation(ReactionClip(script_game.custom_anim_hit), UpperLayer);
        }

        Invoke(nameof(HitFalse), 0.5f);
    }

    /// <summary>Notes how he was hit without making him flinch: he is busy, or about to fall.</summary>
    public void HitDirection(int _hit, Vector2 _dir)
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(HitDirectionNet), NetTarget.All, _hit, _dir);
        }
        else
        {
            HitDirectionNet(_hit, _dir);
        }
    }

    [Remote(Caller.Anyone)]
    public void HitDirectionNet(int _hit, Vector2 _dir)
    {
        if (death || !IsReaction(_hit, _dir))
        {
            return;
        }

        hit_type = _hit;
        hit_direction = _dir;
        SetAnimator("hit", _hit);
        SetAnimator("direction_hit_x", _dir.X);
        SetAnimator("direction_hit_y", _dir.Y);
    }

    public void HitFalse()
    {
        // The fall of the dead is chosen by the hit that killed.
        if (!death)
        {
            SetAnimator("hit", 0);
        }

        SetAnimator("flinch", false);
        hit = false;
    }

    public void ShieldDamage(int _power, int _material, sc_man? _killer)
    {
        if (!HasShieldOnArm)
        {
            return;
        }

        float damage = Rand.Range(_power / 3, _power) / 4;
        bool breaks = shield_health - (int)damage < 1;
        if (net_view.Alive())
        {
            net_view.Send(nameof(ShieldDamageNet), NetTarget.Others, damage, _material);
        }

        ShieldDamageNet(damage, _material);
        if (_killer.Alive() && _killer.player)
        {
            DamageMarkers.Dealt(script_game, HitMarker.Shield, breaks, damage, shield_health_max);
        }
    }

    /// <summary>As with his health, a copy leaves the count to the owner's stream: no shield breaks here that he still has.</summary>
    [Remote(Caller.Anyone)]
    public void ShieldDamageNet(float _damage, int _material)
    {
        if (!HasShieldOnArm || !IsAmount(_damage))
        {
            return;
        }

        shieldWasStruck = true;
        JoltView(BlowJolt);
        shield_health -= net_view.IsControlledHere ? (int)_damage : 0;
        PlayImpact(script_game.sound_hit_shield, script_game.shield_material, ShieldMaterial, _material);
        if (shield_health < 1)
        {
            BreakShield();
        }
        else if (player)
        {
            script_game.AddSkillExperience(unit, EnumSkill.Shield, Rand.Range(5, 10));
        }

        if (player)
        {
            DamageMarkers.Taken(script_game, HitMarker.Shield, shield_health < 1, _damage, shield_health_max);
        }
    }

    /// <summary>His owner has told that the shield is gone. Whoever joins later has missed the blow and sees no splinters.</summary>
    public void DestroyShield()
    {
        if (!HasShieldOnArm)
        {
            return;
        }

        if (shieldWasStruck)
        {
            BreakShield();
        }
        else
        {
            ShieldDelete();
        }
    }

    public void CreateFireMan() => SetAlight(script_game.fire_man, 200);

    public void CreateSmolaMan() => SetAlight(script_game.smola_man, 800);

    /// <summary>Protects a soldier who has just entered from blows for five seconds.</summary>
    public void UnDamaged(bool _activate)
    {
        undamaged = _activate;
        undamaged_timer = _activate ? 5 : 0;
    }

    /// <summary>The earlier form of <see cref="Hit"/>, which takes the reaction's whole direction.</summary>
    public void HitOld(float _power, Vector3 _position, int _material, sc_man? _killer, Vector2 _direction, bool _calculate_direcion)
    {
        float damage = Damage(_power, _position, _material, _killer, HitSide.FromPosition, EnumDamageType.none);
        if (!death && Staggers(damage))
        {
            CalculateHit(_position, _killer, _calculate_direcion ? HitSide.FromPosition : (HitSide)_direction.X);
            if (doing == EnumDoing.none)
            {
                HitVisual(hit_type, _calculate_direcion ? hit_direction : _direction);
            }
        }

        AlarmTownsman();
    }

    protected override void OnContact(in Contact contact)
    {
        if (death)
        {
            return;
        }

        grounded_ray_timer = MathF.Max(grounded_ray_timer, RayDue);
        if (contact.RelativeSpeed > 5)
        {
            SufferImpact(contact);
        }

        if (script_bot.Alive() && !script_bot.enemy_bomb.Alive())
        {
            var bomb = script_game.game_setting.bomb;
            if (bomb.Alive() && contact.Root == bomb.Entity.Root && !bomb.death && bomb.team != team)
            {
                script_bot.enemy_bomb = bomb;
            }
        }
    }

    private bool HasShieldOnArm => have_shield && shield.Alive();

    /// <summary>Whether a number from another peer can be a damage; beyond the bound it would wrap round as an integer.</summary>
    private static bool IsAmount(float damage) => damage is >= 0 and < 1e9f;

    private static bool IsReaction(int kind, Vector2 direction) =>
        kind is FromFront or FromBehind && direction is { X: >= -1 and <= 1, Y: >= 0 and <= TopHeightBand };

    private bool Staggers(float damage) => damage * 10 >= health_max;

    /// <summary>Metres from the top of the capsule down to a hit; a hurt without a place counts as 1.</summary>
    private float DepthBelowCrown(Vector3 place)
    {
        float height = capsule_collider.Height;
        return place.LengthSquared() < 1e-10f ? 1 : Math.Clamp(this_transform.Position.Y + height - place.Y, 0, height);
    }

    private sc_animation_clip ReactionClip(CustomAnimTreeArray[] table) =>
        table[hit_type].tree[(int)hit_direction.Y].anim[(int)hit_direction.X + 1];

    private void AlarmTownsman()
    {
        if (!death && script_bot_town.Alive())
        {
            script_bot_town.Attacked();
        }
    }

    private void SufferImpact(in Contact contact)
    {
        var horse = contact.Root.Get<sc_horse>();
        if (horse.Alive())
        {
            if (contact.RelativeSpeed > 7.5f && horse.team != team)
            {
                Hit(contact.RelativeSpeed * 10, contact.Point, BluntMaterial, horse.script_man, HitSide.FromPosition);
            }
        }
        else if (contact.Entity.Tag == BattleLayers.CrushingTag)
        {
            Damage(contact.RelativeSpeed * 2000, contact.Point, BluntMaterial, null, HitSide.FromPosition, EnumDamageType.none);
        }
    }

    private void BreakShield()
    {
        LowerBlock();
        if (!full_costume_weapon && lod == 0 && shield.Alive())
        {
            script_game.DestroyShield(shield);
        }

        ShieldDelete();
    }

    private void SetAlight(ResourcesTransform effect, float burn)
    {
        fire_man_timer = 0;
        if (fire_man.Alive() || effect.LoadAsync() is not { } flames)
        {
            return;
        }

        fire_man = Hang(flames, this_transform);
        fire_man_damage = burn;
        UnitSound.Play(fire_man.Get<AudioSource>(), script_game.sound_fire_damage[unit.man]);
        fire_man.Destroy(10);
    }

    private void Burn(float dt)
    {
        fire_man_timer += dt;
        fire_man_damage_timer += dt;
        if (fire_man_damage_timer > 0.5f)
        {
            float heat = Rand.Range(fire_man_damage, fire_man_damage * 1.5f);
            Damage(heat, this_transform.Position, NoWeaponMaterial, null, HitSide.FromPosition, EnumDamageType.none);
            fire_man_damage_timer = 0;
        }

        if (fire_man_timer >= 5)
        {
            Discard(ref fire_man);
            fire_man_timer = 0;
        }
    }
}
