// A horse's wounds and its death.
public partial class sc_horse
{
    // Shapes of the blob shadow.
    private const int CollapsedShadow = 6;
    private const int TumbledShadow = 7;

    private const float OnlineCorpseSeconds = 60;

    /// <summary>
    /// Does nothing once the horse is dead, so a second blow in the same moment cannot start
    /// another death.
    /// </summary>
    public void Damage(float _damage, int _material, sc_man? _killer)
    {
        if (death)
        {
            return;
        }

        // The loss is rolled once and cut to a whole number, so a _damage of 10 costs 10 to 15
        // health. The same figure goes to the owner, which keeps both counts in step.
        int loss = (int)Rand.Range(_damage, _damage * 1.5f);
        health -= loss;
        // Comes after the subtraction because the marker reads health to tell a kill from a wound,
        // and before Death, which clears the rider that it looks for.
        ShowMarker(_damage, _killer);
        if (health < 1)
        {
            Death();
        }
        else
        {
            Flinch();
        }

        // The owner's count is the one that is streamed; if that is this device, the loss is already in it.
        if (net_view.Alive() && !net_view.IsMine)
        {
            net_view.Send(nameof(DamageNet), NetTarget.Owner, loss);
        }
    }

    [Remote(Caller.Anyone)]
    public void DamageNet(int _damage)
    {
        // A negative loss is refused because subtracting it would heal the horse. Health already
        // below zero counts as zero, so -5 followed by a loss of 10 gives -10, not -15.
        if (!death && _damage >= 0)
        {
            health = Math.Max(health, 0) - _damage;
        }
    }

    [Remote(Caller.Anyone)]
    public void DamageALLNet() => Call(script_game.sound_animal_damage);

    public void Death()
    {
        if (death)
        {
            return;
        }

        // Read before the body is taken apart. This one answer picks the clip, the rider's fall
        // and the shadow, so the three agree.
        bool standing = current_speed < 1;
        Call(script_game.sound_animal_death);
        Fall(standing ? EnumAnimAnimal.death_0 : EnumAnimAnimal.death_1);
        if (owner is not null && script_game.scrip_fight.Alive())
        {
            script_game.scrip_fight.DeathHorse(owner);
        }

        // The rider has to be told while script_man still points to him; the link is cut a few
        // lines below.
        if (script_man.Alive())
        {
            script_man.LoseHorse(collapses: standing);
        }

        rigid_body.Destroy();
        collision_move.Destroy();
        collision.Entity.Destroy();
        LeaveTheRolls();
        script_game.all_deaths.Add(Entity);
        script_man = null;
        Enabled = false;
        health = 0;
        death = true;
        // Leaves the fall five seconds to play before its component is removed.
        Invoke(nameof(DestroyAnimation), 5);
        script_game.SetShadow(shadow, standing ? CollapsedShadow : TumbledShadow);
        if (net_view.Alive())
        {
            Invoke(nameof(DestroyObject), OnlineCorpseSeconds);
        }
        else
        {
            // Offline no timer is set here; the corpse goes to the front of the list, ahead of
            // earlier ones.
            script_game.body_deaths.Insert(0, AddDeathController());
        }
    }

    public sc_body_death AddDeathController() => Entity.Add(new sc_body_death { lod_mesh = lod_mesh });

    public void DestroyAnimation()
    {
        if (anim_component.Alive())
        {
            anim_component.Destroy();
        }
    }

    private void ShowMarker(float damage, sc_man? attacker)
    {
        // A player in the saddle takes precedence over a player who struck, so one blow shows at
        // most one marker.
        if (script_man.Alive() && script_man.player)
        {
            DamageMarkers.Taken(script_game, HitMarker.Horse, health < 1, damage, health_max);
        }
        else if (attacker.Alive() && attacker.player)
        {
            DamageMarkers.Dealt(script_game, HitMarker.Horse, health < 1, damage, health_max);
        }
    }

    private void Flinch()
    {
        // The item holds a percentage: 45 of 60 is stored as 75. The lower bound of 1 prevents a
        // division by zero.
        owner?.unit.item[(int)EnumUnitArmor.Horse].health = health * 100 / Math.Max(health_max, 1);
        DamageALLNet();
        if (net_view.Alive())
        {
            // Goes to the others only, since the sound has just been played here.
            net_view.Send(nameof(DamageALLNet), NetTarget.Others);
        }
    }

    private void Fall(EnumAnimAnimal clip)
    {
        if (anim_component.Alive())
        {
            // Switched on and kept running out of view, so that the fall does not stop halfway.
            anim_component.Enabled = true;
            anim_component.AlwaysAnimate = true;
        }

        PlayAnim(clip, anim_speed_death);
    }
}
