using Oathfield.Art;

// The soldier's side of riding a horse and of working a siege engine.
public partial class sc_man
{
    // Values of the animator's "doing".
    private const int PoseFree = 0;
    private const int PoseDismounting = 1;
    private const int PoseMountingLeft = 2;
    private const int PoseLance = 3;
    private const int PoseMountingRight = 9;

    private const float StirrupOffset = 0.65f;
    private const float LandingOffset = 0.8f;
    private const float ArrivalDistance = 0.05f;
    private const float LanceSpeed = 6;
    private const float LongestWait = 1;
    private const int LeastRidableHealth = 30;

    /// <summary>The engine of either kind in whose crew he is.</summary>
    public SiegeEngine? Served => script_siege.Alive() ? script_siege : earlierEngine;

    public void Mounting(sc_horse? _horse)
    {
        if (!_horse.Alive() || script_siege.Alive() || script_horse.Alive() || doing != EnumDoing.none)
        {
            return;
        }

        if (OwnsView && _horse.net_view.Alive() && !_horse.net_view.IsMine)
        {
            script_horse_network = _horse;
            awaitsHorseUntil = Time.Now + LongestWait;
            _horse.SetOwner();
            return;
        }

        StopFighting();
        KeepPosing();
        float side = (this_transform.Position - _horse.Entity.Position).Heading - _horse.Entity.Euler.Y;
        mount_horse_right = Functions.AngleSingle180(side) >= 0;
        doing = EnumDoing.mounting_pos;
        script_horse_network = null;
        script_horse = _horse;
        _horse.SetThrottle(0, 0);
        _horse.script_man = _horse.script_man_busy = this;
        SetCarried(true);
    }

    /// <summary>The climb has ended and he is in the saddle.</summary>
    public void Mount()
    {
        // A remote copy is seated by its horse, and nothing there would end the settling.
        if (!script_horse.Alive() || !is_mine)
        {
            return;
        }

        SetAnimator("doing", PoseFree);
        doing = EnumDoing.mounting_lerp_pos;
        SetHorse(script_horse, false);
    }

    /// <summary>Links the soldier with a horse, or with none puts him back on his own feet.</summary>
    public void SetHorse(sc_horse? _horse, bool _ismine)
    {
        if (script_siege.Alive())
        {
            return;
        }

        if (_horse.Alive())
        {
            TakeHorse(_horse);
        }
        else
        {
            ReleaseHorse();
        }

        bool mounted = use == EnumUse.horse;
        if (player && script_game.script_player.Alive())
        {
            script_game.script_player.SetHorse(mounted);
        }

        SetCarried(mounted);
        SetAnimator("horse", mounted);
        Cloak.Drape(transform_child, mounted);
        if (shadow.Alive() && shadow.Get<Renderer>() is var blob && blob.Alive())
        {
            blob.Enabled = !mounted;
        }

        script_horse = _horse;
        KickFalse();
    }

    public void Dismounting()
    {
        if (doing != EnumDoing.none || !script_horse.Alive())
        {
            return;
        }

        StopFighting();
        KnightFalse();
        KeepPosing();
        doing = EnumDoing.dismounting;
        SetAnimator("doing", PoseDismounting);
        script_horse.SetThrottle(0, 0);
        PlayClimb(EnumAnimLegasy.dismounting);
        if (!IsAnimated)
        {
            DismountEnd();
        }
    }

    /// <summary>The climb down has ended.</summary>
    public void Dismount()
    {
        SetAnimator("doing", PoseFree);

        // Without a horse (a remote copy, a horse that died meanwhile) nothing would ever end the next state.
        if (script_horse.Alive() && is_mine)
        {
            doing = EnumDoing.dismounting_lerp_pos;
        }
    }

    public void DismountEnd()
    {
        doing = EnumDoing.none;
        if (script_horse.Alive())
        {
            script_horse.Dismount();
        }

        HorseFalse();
    }

    /// <summary>Puts the soldier on foot where he is.</summary>
    public void HorseFalse()
    {
        StandFree();
        SetHorse(null, false);
    }

    /// <summary>
    /// His horse dies under him. One that stood sinks down on its left where it is, and he leaps clear; one that ran slides on without him.
    /// </summary>
    public void LoseHorse(bool collapses)
    {
        const float LeapSpeed = 3.5f;
        const float LeapLength = 1.6f;
        var aside = script_horse.Alive() ? script_horse.Entity.Right : Vector3.Zero;
        bool barred = RaycastPastSelf(this_transform.Position + Vector3.Up, aside, out _, LeapLength, script_game.layer_mask_unit);
        HorseFalse();
        if (collapses && !rigid_body.IsKinematic)
        {
            rigid_body.Velocity = aside * (barred ? -LeapSpeed : LeapSpeed);
        }
    }

    /// <summary>Sets a soldier who has just entered the battle on the horse of this catalogue number.</summary>
    public void CreateHorse(int _index)
    {
        if (_index == 0 || !HorsesAllowed())
        {
            return;
        }

        var owned = unit.hero ? unit.item[(int)EnumUnitArmor.Horse] : null;
        if (owned is { health: < LeastRidableHealth })
        {
            return;
        }

        var horse = script_game.CreateHorse(_index, this_transform.Position, this_transform.Euler);
        script_horse = horse;
        if (owned is not null)
        {
            horse.health = horse.health_max / 100 * (int)owned.health;
            if (fight_unit.unit == unit)
            {
                BringOwn(horse);
            }
        }

        SetHorse(horse, false);
    }

    /// <summary>Sent back into the battle he has but one horse, though the one that he fell from may still run about.</summary>
    private void BringOwn(sc_horse horse)
    {
        foreach (var former in script_game.horse)
        {
            former.owner = former.owner == fight_unit ? null : former.owner;
        }

        horse.owner = fight_unit;
    }

    /// <summary>Couches the lance.</summary>
    public void Knight()
    {
        if (!knight_spear)
        {
            kick_hit = false;
            CouchLance(true);
        }
    }

    public void KnightFalse()
    {
        if (knight_spear)
        {
            CouchLance(false);
        }
    }

    /// <summary>Takes the engine's first free place.</summary>
    public void UseSiege(sc_siege _siege)
    {
        int free = Array.FindIndex(_siege.place, static place => !place.man.Alive());
        if (free < 0)
        {
            return;
        }

        TakePlace(_siege, free);
        script_siege = _siege;
        _siege.UpdatePlaces();
        _siege.SetViewID(net_view, free);
        if (free == _siege.controll_place)
        {
            _siege.SetOwner();
        }
    }

    /// <summary>A line of sight to him counts as clear when it meets him, or the engine that he works.</summary>
    public bool IsOrServes(Entity? seen) => seen == Entity || script_siege.Alive() && seen == script_siege.Entity;

    /// <summary>Joins the crew of an earlier engine, which keeps the count of its places by itself.</summary>
    public void Serve(sc_siege_new engine, int place)
    {
        TakePlace(engine, place);
        earlierEngine = engine;
        if (script_bot.Alive())
        {
            script_bot.other_doing = true;
        }
    }

    public void UnuseSiege()
    {
        use = EnumUse.none;
        StandFree();
        SetCarried(false);
        if (script_bot.Alive())
        {
            script_bot.other_doing = false;
            script_bot.ReturnToPost();
            WeaponSelectCurrent();
        }

        if (script_siege.Alive())
        {
            LeavePlace(script_siege);
        }

        (script_siege, earlierEngine) = (null, null);
        siege_place = 0;
        if (script_bot.Alive())
        {
            script_bot.FallIn();
        }
    }

    private bool IsAnimated => animator_enabled || animation_man_enabled;

    private bool HorsesAllowed() =>
        script_arena.Alive()
        || sc_fight.instance.Alive() && !sc_fight.instance.castle && script_game.horses_active && script_game.game_setting.horses;

    private void TakeHorse(sc_horse horse)
    {
        use = EnumUse.horse;
        horse.script_man = this;
        horse.script_man_busy = null;
        horse.SetTeam(team);
        if (OwnsView)
        {
            horse.SetOwner();
            horse.SetViewID(net_view);
        }

        SpareHorse(horse, true);
        potencial_speed = horse.speed / 10;
    }

    private void ReleaseHorse()
    {
        use = EnumUse.none;
        potencial_speed = speed_max;
        KnightFalse();
        if (!script_horse.Alive())
        {
            return;
        }

        script_horse.rigid_body.StandsFirm = false;
        script_horse.script_man = script_horse.script_man_busy = null;
        script_horse.SetTeam(sc_horse.NoTeam);
        if (OwnsView)
        {
            script_horse.man_id = 0;
        }

        SpareHorse(script_horse, false);
    }

    /// <summary>Keeps the rider's own weapon from striking his horse.</summary>
    private void SpareHorse(sc_horse horse, bool spared)
    {
        if (weapon_controller.Alive() && horse.collision.Alive())
        {
            Physics.IgnorePair(horse.collision, weapon_controller.collision, spared);
            Physics.IgnorePair(horse.collision_head, weapon_controller.collision, spared);
        }
    }

    /// <summary>A carried soldier is moved by code and pushes nobody, but can still be hit.</summary>
    private void SetCarried(bool carried)
    {
        capsule_collider.IsTrigger = carried;
        rigid_body.IsKinematic = carried;
    }

    private void StandFree()
    {
        doing = EnumDoing.none;
        SetAnimator("doing", PoseFree);
        this_transform.Euler = new Vector3(0, this_transform.Euler.Y, 0);
        TakeOverPose();
    }

    private void CouchLance(bool couched)
    {
        knight_spear = couched;
        doing_local = couched ? EnumDoingLocal.knight : EnumDoingLocal.none;
        SetAnimator("doing", couched ? PoseLance : PoseFree);
        ActivateWeaponCollider(couched);
    }

    private void UpdateRider(sc_horse horse, float dt)
    {
        current_velocity = horse.velocity;
        if (doing is EnumDoing.mounting_pos or EnumDoing.mounting or EnumDoing.mounting_lerp_pos)
        {
            this_transform.Rotation = Maths.Slerp(this_transform.Rotation, horse.Entity.Rotation, dt * 10);
        }

        if (doing == EnumDoing.none)
        {
            Ride(horse, dt);
        }
        else if (!IsAnimated)
        {
            SkipClimb(horse);
        }

        if (script_horse.Alive())
        {
            PlaceRider(horse, dt);
        }
    }

    /// <summary>Out of view no clip plays, so no event and no settling of the hips would ever end a climb.</summary>
    private void SkipClimb(sc_horse horse)
    {
        if (doing is EnumDoing.dismounting or EnumDoing.dismounting_lerp_pos)
        {
            this_transform.Position = Beside(horse, -LandingOffset);
            DismountEnd();
        }
        else if (doing < EnumDoing.force_siege)
        {
            Mount();
            doing = EnumDoing.none;
        }
    }

    private void Ride(sc_horse horse, float dt)
    {
        horse.SetThrottle(direction_temp_simple.Z, direction_temp_simple.X);
        if (knight_timer > 0)
        {
            knight_timer -= dt;
        }

        bool charges = shielding && horse.magnitude > LanceSpeed && knight_timer <= 0 && current_weapon.info.value is [true, ..];
        if (charges)
        {
            Knight();
        }
        else
        {
            KnightFalse();
        }

        float reachable = charges ? Math.Clamp(rotation_hor, -40, 40) : Math.Clamp(rotation_hor, -160, 130);
        rotation_hor_clamp = Maths.Lerp(rotation_hor_clamp, reachable, dt * 5);
        AnimateRider(horse, dt);
    }

    private void PlaceRider(sc_horse horse, float dt)
    {
        switch (doing)
        {
            case EnumDoing.none or EnumDoing.dismounting:
                SitInSaddle(horse);
                break;
            case EnumDoing.mounting_pos:
                WalkToStirrup(horse, dt);
                break;
            case EnumDoing.mounting:
                this_transform.Position = Stirrup(horse);
                break;
            case EnumDoing.mounting_lerp_pos when SettleHips(horse, horse.bone.Position, Human.SeatedPelvis):
                doing = EnumDoing.none;
                break;
            case EnumDoing.dismounting_lerp_pos when SettleHips(horse, Beside(horse, -LandingOffset), Human.StandingPelvis):
                DismountEnd();
                break;
        }
    }

    // The hips and the saddle have moved since he was placed, and it would show as a jerk.
    protected override void OnAnimated()
    {
        if (!script_horse.Alive() || !pelvus.Alive())
        {
            return;
        }

        if (doing == EnumDoing.mounting_lerp_pos)
        {
            SettleHips(script_horse, script_horse.bone.Position, Human.SeatedPelvis);
        }
        else if (doing == EnumDoing.dismounting_lerp_pos)
        {
            SettleHips(script_horse, Beside(script_horse, -LandingOffset), Human.StandingPelvis);
        }
        else if (doing == EnumDoing.none && lod == 0)
        {
            SitInSaddle(script_horse);
        }
    }

    private void SitInSaddle(sc_horse horse)
    {
        this_transform.Position = horse.bone.Position;
        this_transform.Rotation = horse.bone.Rotation;
    }

    private static Vector3 Beside(sc_horse horse, float right) => horse.Entity.Position + horse.Entity.Right * right;

    private Vector3 Stirrup(sc_horse horse) => Beside(horse, mount_horse_right ? StirrupOffset : -StirrupOffset);

    private void WalkToStirrup(sc_horse horse, float dt)
    {
        var stirrup = Stirrup(horse);
        this_transform.Position = Maths.Slerp(this_transform.Position, stirrup, dt * 10);
        if (Vector3.Distance(this_transform.Position, stirrup) < ArrivalDistance)
        {
            SetAnimator("doing", mount_horse_right ? PoseMountingRight : PoseMountingLeft);
            PlayClimb(mount_horse_right ? EnumAnimLegasy.mounting_right : EnumAnimLegasy.mounting_left);
            doing = EnumDoing.mounting;
        }
    }

    /// <summary>Moves the soldier against the fading climb clip so that his hips stay in place; true once it has faded.</summary>
    private bool SettleHips(sc_horse horse, Vector3 goal, float restHeight)
    {
        var hips = pelvus.LocalPosition;
        var left = new Vector3(hips.X, restHeight - hips.Y, 0);
        this_transform.Position = goal + horse.Entity.Rotation * left;
        return left.Length() < Human.PelvisTolerance;
    }

    private void TakePlace(SiegeEngine engine, int index)
    {
        var place = engine.place[index];
        StopFighting();
        WeaponSelect(0, false, false);
        doing = EnumDoing.force_siege;
        SetAnimator("doing", place.anim);
        if (Rand.OneIn(2))
        {
            Action(EnumAction.siege_force);
        }

        lerp_pos = true;
        SetCarried(true);
        use = EnumUse.siege;
        siege_place = index;
        place.man = place.busy_man = this;
    }

    private void UpdateCrewman(SiegeEngine engine, float dt)
    {
        var point = engine.place[siege_place].point;
        current_velocity = engine.velocity;
        this_transform.Rotation = Maths.Slerp(this_transform.Rotation, point.Rotation, dt * 10);
        this_transform.Position = lerp_pos ? Maths.MoveTowards(this_transform.Position, point.Position, 5 * dt) : point.Position;
        if (lerp_pos && Vector3.Distance(this_transform.Position, point.Position) < ArrivalDistance)
        {
            lerp_pos = false;
        }

        AnimateCrewman(engine, dt);
        if (engine.death)
        {
            UnuseSiege();
        }
    }

    private void LeavePlace(sc_siege engine)
    {
        var place = engine.place[siege_place];
        place.man = place.busy_man = null;
        if (siege_place == engine.controll_place)
        {
            engine.throttle = 0;
            engine.steer = 0;
        }

        // The recount may give the engine to another peer, who is told with it how the places are.
        engine.ClearViewID(siege_place);
        engine.UpdatePlaces();
    }
}
