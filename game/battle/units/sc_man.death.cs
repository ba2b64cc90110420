// The soldier's death, his corpse, and his removal from the scene.
public partial class sc_man
{
    private const float CorpseRadius = 0.4f;
    private const float OnlineCorpseSeconds = 10;
    private const float FallSeconds = 0.9f;

    /// <summary>How often, and for how long, a falling body is kept out of walls; and how thick its head and fists are.</summary>
    private const float CrampedTick = 0.05f;
    private const float CrampedSeconds = 2;
    private const float LimbRadius = 0.15f;

    /// <summary>The upward share of a normal from which on a surface is ground to lie on, and no wall.</summary>
    private const float SteepestSlope = 0.5f;

    public void Death()
    {
        death = true;
        Enabled = false;
        ik_weight = 0;
        StartFallingAnimation();
        DismissDriver();
        LetGoOfEverything();
        if (shadow.Alive())
        {
            shadow_index = script_game.ds_man_death[hit_type].value[(int)hit_direction.Y].value[(int)hit_direction.X + 1];
            Invoke(nameof(SetShadow), 1.8f);
        }

        Collapse();
        Invoke(nameof(HitGround), FallSeconds);
        if (animation_man_used && animation_man.Alive())
        {
            animation_man.PlayAnimationAndEnd(ReactionClip(script_game.custom_anim_death));
        }

        if (OwnsView)
        {
            Invoke(nameof(DestroyObjectNet), OnlineCorpseSeconds);
        }
        else
        {
            script_game.body_deaths.Insert(0, AddDeathController());
        }

        LeaveTheRolls();
        Utter(script_game.sound_death);
    }

    public sc_body_death AddDeathController()
    {
        Destroy(5);
        if (animator.Alive())
        {
            animator.Destroy(5);
        }

        GiveBackPost();
        var corpse = Entity.Add(new sc_body_death { lod_mesh = lod_mesh });
        if (!FightOptions.visible_shield_death)
        {
            corpse.HideWhenUnseen(shield, shield_hide);
        }

        if (IsArmed)
        {
            if (!FightOptions.visible_weapon_death)
            {
                corpse.HideWhenUnseen(current_weapon.weapon_object, current_weapon.weapon_hide, current_weapon.weapon_projectile_pack);
            }

            corpse.HideWhenUnseen(current_weapon.projectile);
        }

        return corpse;
    }

    public void DestroyObject()
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(DestroyObjectNet), NetTarget.Owner);
        }
        else
        {
            DestroyObjectNet();
        }
    }

    [Remote(Caller.OwnerOrMaster)]
    public void DestroyObjectNet()
    {
        if (target_point is { type: EnumSoldierPoint.hold })
        {
            GiveBackPost();
        }

        UnitRemoval.Destroy(Entity);
    }

    /// <summary>Takes the body out of the physics once it lies still.</summary>
    public void ColliderFalse()
    {
        if (rigid_body.Velocity.Length() < 0.2f)
        {
            rigid_body.Destroy();
            capsule_collider.Destroy();
            StayAboard();
        }
        else
        {
            Invoke(nameof(ColliderFalse), 1);
        }
    }

    public void HitGround()
    {
        if (IsAudible)
        {
            UnitSound.Play(audio_source, script_game.sound_body_fall);
        }

        if (visible && lod <= 1 && spine_1.Alive())
        {
            var cloud = Resources.Need<Template>("effects/fall").Instantiate(spine_1.Position, Quaternion.Identity);
            Footing.DyeDust(cloud.Get<ParticleSystem>()!, script_game.script_terrain);
            cloud.Destroy(1.5f);
        }
    }

    /// <summary>
    /// A man lies longer than he stood: whoever falls against a parapet or a house is pushed off it by his head and hands, which would
    /// else come out on its other side.
    /// </summary>
    public void KeepOutOfWalls()
    {
        this_transform.Position += RoomFor(head);
        this_transform.Position += RoomFor(hand_l);
        this_transform.Position += RoomFor(hand_r);
        if (Time.Now < crampedUntil)
        {
            Invoke(nameof(KeepOutOfWalls), CrampedTick);
        }
    }

    public void InvokeActivateCollider() => capsule_collider.IsTrigger = false;

    /// <summary>Lets the body sink slowly into the ground.</summary>
    public void DeathProcess()
    {
        this_transform.Position -= new Vector3(0, 0.005f, 0);
        Invoke(nameof(DeathProcess), 0.1f);
    }

    public void DropObject()
    {
        if (old_take_object == 0)
        {
            return;
        }

        if (script_game.take_object[old_take_object].doing)
        {
            DoingLocalFalse();
            WeaponSelectCurrent();
        }

        old_take_object = current_take_object = 0;
        Discard(ref take_object_transform);
    }

    public void MountHorseDeath()
    {
        doing = EnumDoing.none;
        SetAnimator("doing", PoseFree);
        SetCarried(false);
    }

    private void StartFallingAnimation()
    {
        if (!animator.Alive())
        {
            return;
        }

        animator.SetBool("death", true);
        KeepPosing();
        if (animator_used)
        {
            animator.Enabled = true;
        }
    }

    private void DismissDriver()
    {
        if (script_bot.Alive())
        {
            script_bot.Destroy();
        }

        script_bot = null;
        if (player)
        {
            script_game.PlayerDeath();
        }

        if (script_squad_gui.Alive())
        {
            script_squad_gui.Entity.Active = false;
        }

        if (text_name.Alive())
        {
            text_name.Entity.Active = false;
        }
    }

    private void LetGoOfEverything()
    {
        if (Served.Alive())
        {
            UnuseSiege();
        }

        DropObject();
        Doing(EnumDoing.none, 0);
        if (script_town.Alive())
        {
            script_town.man_current--;
        }

        if (shield_collider.Alive())
        {
            shield_collider.Enabled = false;
        }

        KickFalse();
        if (bow_string.Alive() && bow_string_pos.Alive())
        {
            bow_string.Position = bow_string_pos.Position;
        }
    }

    /// <summary>Turns the soldier into a ball that drops, slides a little and comes to rest.</summary>
    private void Collapse()
    {
        var horse = script_horse;
        if (horse.Alive())
        {
            horse.ManDeath();
            HorseFalse();
        }

        SetCarried(false);
        rigid_body.UseGravity = true;
        if (horse.Alive())
        {
            // For a moment he falls through his horse instead of riding on as a ball on its back.
            capsule_collider.IsTrigger = true;
            Invoke(nameof(InvokeActivateCollider), 0.2f);
            rigid_body.Velocity = horse.velocity.Flat * 1.5f;
        }

        capsule_collider.Height = CorpseRadius;
        capsule_collider.Radius = CorpseRadius;
        capsule_collider.Center = new Vector3(0, CorpseRadius, 0);
        capsule_collider.Friction = 1.5f;
        if (fire_man.Alive())
        {
            fire_man.LocalPosition = new Vector3(0, -0.7f, 0);
        }

        if (position_point.Alive())
        {
            // The tower or ship takes him along: as a loose body he would be moved by its boards as well, and slide out at the front.
            this_transform.SetParent(position_point, true);
            rigid_body.IsKinematic = true;
        }

        Invoke(nameof(ColliderFalse), 1);
        crampedUntil = Time.Now + CrampedSeconds;
        KeepOutOfWalls();
    }

    /// <summary>Nothing holds the body up any more: what he lies on would drive away from under him.</summary>
    private void StayAboard()
    {
        var ground = script_game.layer_mask_static_default | LayerMask.Of(Layers.Units);
        if (Physics.Raycast(this_transform.Position + Vector3.Up * CorpseRadius, Vector3.Down, out var floor, 2 * CorpseRadius, ground)
            && BattleLayers.MayMove(floor.Entity))
        {
            this_transform.SetParent(floor.Entity, true);
        }
    }

    /// <summary>
    /// The way by which the body must give for a limb that has met a wall;
    /// none if there is a wall or a drop behind it too.
    /// </summary>
    private Vector3 RoomFor(Entity limb)
    {
        if (!limb.Alive())
        {
            return Vector3.Zero;
        }

        var middle = this_transform.Position + Vector3.Up * CorpseRadius;
        var reach = (limb.Position - middle).Flat;
        var tip = middle + reach + reach.Normalized * LimbRadius;
        var walls = script_game.layer_mask_static_default;
        if (!Physics.Linecast(middle, tip, out var wall, walls) || wall.Normal.Y > SteepestSlope)
        {
            return Vector3.Zero;
        }

        var way = (wall.Point - tip).Flat;
        var behind = middle + way;
        return !Physics.Linecast(middle, behind + way.Normalized * CorpseRadius, out _, walls)
            && Physics.Raycast(behind, Vector3.Down, out _, 3 * CorpseRadius, walls) ? way : Vector3.Zero;
    }

    private void LeaveTheRolls()
    {
        if (script_fight.Alive())
        {
            script_fight.DeathUnit(fight_unit);
        }

        script_game.all_deaths.Add(this_transform);
        LeaveTheLists();
    }

    private void LeaveTheLists()
    {
        if (!script_game.Alive())
        {
            return;
        }

        script_game.man.Remove(this);
        if (HasTeam)
        {
            script_game.team[team].man.Remove(this);
        }
    }

    /// <summary>His post goes to the front of its list, so the next soldier who enters takes it.</summary>
    private void GiveBackPost()
    {
        if (target_point is not null)
        {
            target_points?.Insert(0, target_point);
            target_point = null;
        }
    }
}
