/// <summary>An arrow, bolt or thrown weapon: flies by its own ballistics, hurts what it meets and stays stuck in it.</summary>
public partial class sc_arrow : Component
{
    private const float Gravity = 8;
    private const int MaterialOnMan = 5;
    private const int MaterialOnHorse = 4;
    private const int HorseHeadFactor = 3;
    private const float ImpactSoundRange = 10;

    public sc_game script_game;

    /// <summary>The shooter; none for towers and for copies of other players' shots.</summary>
    public sc_man? script_man;
    public ClassAudioClip sound_fly = new();
    public AudioSource audio_source;

    /// <summary>Holds the visible parts.</summary>
    public Entity root;

    /// <summary>The flying model.</summary>
    public Entity transform_0;

    /// <summary>The stuck model.</summary>
    public Entity transform_1;
    public EnumProjectile projectile;

    /// <summary>What is left where it hits; with <c>none</c> the arrow itself stays.</summary>
    public M_Pool.EnumObjectPool hit_object;
    public float deactivate_timer = 10;
    public float speed = 100;
    public int power = 10;
    public int hit_sound_type;

    /// <summary>A copy that does no damage.</summary>
    public bool fake;

    /// <summary>In flight, or ready to fly.</summary>
    public bool activate = true;
    public Vector3 rotate_axis;
    public float rotate_speed = 500;
    public RayHit ray_cast_hit;
    public bool ray_cast;
    public bool activate_visual;
    public Vector3 velocity;
    public float d_timer;
    public float DeltaTime;

    /// <summary>Sends the arrow off along its forward direction.</summary>
    public void SetVelocity()
    {
        velocity = Entity.Forward * speed;
        d_timer = deactivate_timer;
        CancelInvoke(nameof(DisableAudioSource));
        if (sound_fly.sound.Length > 0)
        {
            PlaySound(Rand.Pick(sound_fly.sound), sound_fly.volume, true);
        }
    }

    /// <summary>Puts the arrow back into its pool.</summary>
    public void DeActivate()
    {
        activate = true;
        ActivateVisual(false);
        ActivateObject(false);
        d_timer = deactivate_timer;
        script_game.ReturnProjectile(projectile, Entity);
    }

    public void ActivateVisual(bool shown)
    {
        activate_visual = shown;
        root.Active = shown;
    }

    /// <summary>Shows the stuck model instead of the flying one, or the reverse.</summary>
    public void ActivateObject(bool stuck)
    {
        transform_0.Active = !stuck;
        transform_1.Active = stuck;
    }

    public void PlaySound(AudioClip clip, float volume, bool loop)
    {
        audio_source.Enabled = true;
        audio_source.Clip = clip;
        audio_source.Volume = volume;
        audio_source.Loop = loop;
        audio_source.Play();
    }

    public void StopSound() => audio_source.Stop();

    public void DisableAudioSource() => audio_source.Enabled = false;

    protected override void OnStart() => SetVelocity();

    protected override void OnFrame()
    {
        if (Time.Scale == 0)
        {
            return;
        }

        DeltaTime = Time.Delta;
        if (activate)
        {
            if (!activate_visual)
            {
                ActivateVisual(true);
            }

            (var from, var way, float length) = (Entity.Position, Entity.Forward, speed * DeltaTime);
            ray_cast = script_man.Alive()
                ? script_man.RaycastPastSelf(from, way, out ray_cast_hit, length, script_game.layer_mask_kick)
                : Physics.Raycast(from, way, out ray_cast_hit, length, script_game.layer_mask_kick);
            if (ray_cast)
            {
                Land(ray_cast_hit.Collider, ray_cast_hit.Point);
                return;
            }

            Fly();
        }

        if (d_timer > 0)
        {
            d_timer -= DeltaTime;
            if (d_timer <= 0)
            {
                DeActivate();
            }
        }
    }

    private void Fly()
    {
        if (rotate_axis != Vector3.Zero)
        {
            transform_0.LocalRotation *= Quaternion.CreateFromAxisAngle(
                rotate_axis.Normalized, float.DegreesToRadians(rotate_speed * DeltaTime));
        }

        velocity += Vector3.Down * Gravity * DeltaTime;
        Entity.Position += velocity * DeltaTime;
        Entity.Rotation = Quaternion.Look(velocity);
    }

    private void Land(Collider struck, Vector3 point)
    {
        Entity.Position = point;
        activate = false;
        StopSound();
        Invoke(nameof(DisableAudioSource), 0.5f);

        var target = struck.Entity.Root;
        var soldier = target.Get<sc_man>();
        var horse = target.Get<sc_horse>();
        if (soldier.Alive() && struck.Entity.Tag == "shield")
        {
            HitShield(soldier, struck);
        }
        else if (soldier.Alive())
        {
            HitSoldier(soldier, struck);
        }
        else if (horse.Alive())
        {
            HitHorse(horse, struck);
        }
        else
        {
            PlayImpactSound(struck);
            Stick(struck, hit_object, null);
        }
    }

    private void HitShield(sc_man bearer, Collider struck)
    {
        var shield = struck.Entity.Parent;
        if (!fake)
        {
            bearer.ShieldDamage(power / 2, MaterialOnMan, script_man);
        }

        if (shield.Alive())
        {
            Stick(struck, hit_object, shield);
        }
        else
        {
            DeActivate();
        }
    }

    private void HitSoldier(sc_man soldier, Collider struck)
    {
        // A townsman who shoots back at the player hits none of his neighbours.
        if (script_man.Alive() && (script_man.team == soldier.team || script_man.script_bot_town.Alive() && !soldier.player))
        {
            DeActivate();
            return;
        }

        if (!fake)
        {
            soldier.Hit(power, Entity.Position, MaterialOnMan, script_man, HitSide.FromPosition);
        }

        // Arrows stay in a body only where the player will look.
        var bone = soldier.player || script_man.Alive() && script_man.player ? soldier.FindNearBone(Entity.Position) : null;
        if (!bone.Alive())
        {
            DeActivate();
            return;
        }

        var depthAxis = Entity.Parent.Alive() ? Entity.Parent.Forward : Vector3.Forward;
        Entity.Position = Maths.MoveTowards(Entity.Position, bone.Position, 0.2f) + depthAxis * 0.1f;
        Stick(struck, hit_object == M_Pool.EnumObjectPool.hit_arrow ? M_Pool.EnumObjectPool.hit_arrow_blood : hit_object, bone);
    }

    private void HitHorse(sc_horse horse, Collider struck)
    {
        if (script_man.Alive() && script_man.team == horse.team)
        {
            DeActivate();
            return;
        }

        if (!fake)
        {
            power *= struck.Entity.Name == "collider_head" ? HorseHeadFactor : 1;
            horse.Damage(power / 2, MaterialOnHorse, script_man);
        }

        // Left where it struck, the arrow would hang in the air once the horse has run on.
        if (horse.death)
        {
            DeActivate();
        }
        else
        {
            Stick(struck, hit_object, struck.Entity);
        }
    }

    private void PlayImpactSound(Collider struck)
    {
        int surface = script_game.GetPhysicsMaterial(struck, Entity.Position);
        var impact = script_game.sound_hit_projectile[hit_sound_type].sound.AtOrNearest(surface);
        if (hit_object == M_Pool.EnumObjectPool.none)
        {
            PlaySound(Rand.Pick(impact.sound), impact.volume, false);
        }
        else
        {
            M_SC.sc_sound_controller.instance.PlaySound(Rand.Pick(impact.sound), Entity.Position, impact.volume, ImpactSoundRange);
        }
    }

    /// <summary>Leaves the arrow, or a cheaper likeness of it, in what it struck.</summary>
    private void Stick(Collider struck, M_Pool.EnumObjectPool likeness, Entity? holder)
    {
        if (struck.Alive() && BattleLayers.MayMove(struck.Entity))
        {
            holder = struck.Entity;
        }

        if (likeness != M_Pool.EnumObjectPool.none)
        {
            M_Pool.sc_pool_controller.instance.PoolInstantiate((int)likeness, holder, Entity.Position, Entity.Euler);
            DeActivate();
            return;
        }

        if (holder.Alive())
        {
            Entity.SetParent(holder);
        }

        ActivateObject(true);
    }
}
