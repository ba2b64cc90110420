/// <summary>A blast that hurts every soldier near it once, friend or foe, and is gone.</summary>
public partial class sc_explosion : Component
{
    private const int Material = 2;

    public sc_game? script_game;
    public int radius = 30;
    public int damage = 10000;

    /// <summary>The share of the damage, from the centre (0) to the edge (1).</summary>
    public Curve curve_damage;

    public void Explode()
    {
        var game = script_game.Alive() ? script_game : sc_game.instance;

        // Collected first: the dead leave the battle's list as they fall.
        foreach (var soldier in game.man.FindAll(soldier => soldier.Alive() && DistanceTo(soldier) < radius))
        {
            float power = curve_damage.Evaluate(DistanceTo(soldier) / radius) * damage;
            soldier.Damage(power, Entity.Position, Material, null, HitSide.FromPosition, EnumDamageType.explosion);
        }

        Entity.Destroy();
    }

    protected override void OnStart() => Explode();

    private float DistanceTo(sc_man soldier) => Vector3.Distance(soldier.Entity.Position, Entity.Position);
}

/// <summary>What an explosion sounds like, and how long its smoke stays.</summary>
public partial class sc_explosion_effect : Component
{
    public AudioSource audio_source;
    public ClassAudio[] sound_explosion = [];
    public float destroy_timer = 5;

    public void Explode()
    {
        if (sound_explosion.Length > 0)
        {
            Drel.Functions.PlayAudio(audio_source, Rand.Pick(sound_explosion));
        }

        Entity.Destroy(destroy_timer);
    }

    protected override void OnStart() => Explode();
}
