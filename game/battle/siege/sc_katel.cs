/// <summary>A pot of boiling oil on a wall: it tips when enough enemies stand below, and scalds those who have no cover.</summary>
public class sc_katel : Component
{
    private const float SecondsBetweenLooks = 5;
    private const float CoverHeight = 50;
    private const int MaterialOnHorse = 1;
    private const int MaterialOnMan = 2;

    /// <summary>It is pouring.</summary>
    public bool fire;
    public int team;
    public int team_enemy;

    /// <summary>For each metre between a soldier and <see cref="fire_point"/>.</summary>
    public int damage = 500;
    public int min_enemy = 3;
    public float fire_range = 4;

    /// <summary>The seconds that it needs to come to the boil again.</summary>
    public float fire_rate = 10;
    public float damage_rate = 2;
    public sc_game script_game;
    public Animator animator;
    public AudioSource? audio_source;
    public ParticleSystem particle;

    /// <summary>Around this enemies are counted.</summary>
    public Entity hit_point;

    /// <summary>Around this they are scalded.</summary>
    public Entity fire_point;

    /// <summary>What the camera follows while the player leans over the edge.</summary>
    public Entity camera_point;

    /// <summary>The soldiers, and whatever gives them cover.</summary>
    public LayerMask layer_mask;
    public ClassAudio[] sounds = [];
    public bool can_fire;
    public float fire_rate_timer;
    public float damage_rate_timer;
    public float find_enemy_timer;

    // For a scene's author; no rule reads this.
    public ParticleSystem? particle2;

    /// <summary>From 0 when it has been emptied to 1 when it boils again.</summary>
    public float Heat => can_fire ? 1 : fire || animator.GetBool("fire") ? 0 : fire_rate_timer / fire_rate;

    public void SetTeam(int _team)
    {
        team = _team;
        team_enemy = Math.Abs(_team - 1);
    }

    /// <summary>Starts the tipping clip, whose events start and end the pouring.</summary>
    public void Fire()
    {
        if (!fire)
        {
            animator.SetBool("fire", true);
            can_fire = false;
        }
    }

    public void StartFire()
    {
        PlaySound(0);
        particle.Play();
        fire = true;
    }

    public void FireFalse()
    {
        animator.SetBool("fire", false);
        particle.Stop();
        fire = false;
    }

    public void PlaySound(int _index)
    {
        if (sounds.HasIndex(_index))
        {
            Drel.Functions.PlayAudio(audio_source, sounds[_index]);
        }
    }

    public void FindEnemy()
    {
        if (!script_game.team.HasIndex(team_enemy))
        {
            return;
        }

        int below = 0;
        foreach (var soldier in script_game.team[team_enemy].man)
        {
            if (DistanceOfLiving(soldier, hit_point) < fire_range && ++below >= min_enemy)
            {
                Fire();
                return;
            }
        }
    }

    public void Damage()
    {
        if (!script_game.team.HasIndex(team_enemy))
        {
            return;
        }

        // The dead leave their team's list as they fall.
        foreach (var soldier in script_game.team[team_enemy].man.ToArray())
        {
            float distance = DistanceOfLiving(soldier, fire_point);
            if (distance < fire_range && IsUncovered(soldier))
            {
                Scald(soldier, distance * damage);
            }
        }
    }

    protected override void OnStart()
    {
        if (!script_game.Alive())
        {
            script_game = sc_game.instance;
        }
    }

    protected override void OnFrame()
    {
        if (fire)
        {
            if (HasRun(ref damage_rate_timer, damage_rate))
            {
                Damage();
            }
        }
        else if (!can_fire)
        {
            can_fire = HasRun(ref fire_rate_timer, fire_rate);
        }
        else if (HasRun(ref find_enemy_timer, SecondsBetweenLooks))
        {
            FindEnemy();
        }
    }

    private static bool HasRun(ref float timer, float seconds)
    {
        timer += Time.Delta;
        bool over = timer > seconds;
        timer = over ? 0 : timer;
        return over;
    }

    private static float DistanceOfLiving(sc_man soldier, Entity from) =>
        soldier.Alive() && !soldier.death ? Vector3.Distance(soldier.Entity.Position, from.Position) : float.PositiveInfinity;

    private bool IsUncovered(sc_man soldier) =>
        Physics.Raycast(soldier.Entity.Position + Vector3.Up * CoverHeight, Vector3.Down, out var first, 2 * CoverHeight, layer_mask)
        && first.Entity.IsWithin(soldier.Entity);

    private void Scald(sc_man soldier, float power)
    {
        var mount = soldier.script_horse;
        soldier.Damage(power, fire_point.Position, MaterialOnMan, null, HitSide.FromPosition, EnumDamageType.oil);
        if (mount.Alive())
        {
            mount.Damage(power, MaterialOnHorse, null);
        }
    }
}
