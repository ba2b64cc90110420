/// <summary>The body of each of the oldest engines: its side, its health and its end. Only its scene ever hurts it.</summary>
public class sc_siege_old : Component
{
    private const float DebrisSeconds = 5;

    public int team;
    public int team_enemy;
    public int health = 5000;
    public int health_max = 5000;

    /// <summary>Its death only hides it, so that it can be restarted.</summary>
    public bool de_activate;
    public bool death;
    public bool player;

    /// <summary>What its health bar hangs over.</summary>
    public Entity target_point;
    public bool draw_health;

    /// <summary>The debris moves and goes by itself.</summary>
    public bool death_anim;
    public bool death_force = true;
    public Entity body;
    public Template death_ob;

    /// <summary>The raft that carries it in a battle on water.</summary>
    public Entity? plot;
    public AudioClip[] sound_death = [];
    public sc_game script_game;

    // For a scene's author; no rule reads these.
    public bool dinamic;
    public bool tower;
    public sc_scuad_soldier? script_squad_gui;

    public void Damage(float _damage)
    {
        if (health > 0 && Enabled && (health -= (int)Rand.Range(_damage, _damage * 1.5f)) < 1)
        {
            health = 0;
            Death();
        }
    }

    public void Death()
    {
        if (death || !Enabled)
        {
            return;
        }

        death = true;
        var debris = death_ob.Instantiate(body.Position, body.Rotation);
        SiegeSound.PlayAny(debris.Get<AudioSource>(), sound_death);
        foreach (var piece in death_anim ? [] : debris.Children)
        {
            Scatter(piece);
        }

        Dellete();
        debris.Destroy(DebrisSeconds);
    }

    public void Dellete()
    {
        if (de_activate)
        {
            DeActivate();
        }
        else
        {
            Entity.Destroy();
        }
    }

    public void DeActivate() => Entity.Active = false;

    public void Revive() => (death, health) = (false, health_max);

    protected override void OnStart()
    {
        script_game = script_game.Alive() ? script_game : sc_game.instance;
        team_enemy = Math.Abs(team - 1);
        health = health_max;
        if (plot.Alive() && script_game.game_setting.water_fight)
        {
            plot.Active = true;
        }
    }

    protected override void OnGui()
    {
        if (draw_health && script_game.Alive())
        {
            Gui.Depth = ScreenBar.Hindmost;
            ScreenBar.Draw(target_point.Position + Vector3.Up * 2, health, health_max, script_game.textures[0], script_game.textures[1],
                team == 1 ? Color.Red : Color.Green, parts: 40);
        }
    }

    private void Scatter(Entity piece)
    {
        if (death_force && piece.Get<Body>() is var loose && loose.Alive())
        {
            loose.AddForce((piece.Position - body.Position).Flat.Normalized * Rand.Range(5000, 30000));
            loose.AddTorque(StoneThrow.Spin(most: 50));
        }

        if (Get<sc_tower_old>() is var turret && turret.Alive() && piece.Get<Renderer>() is var shown && shown.Alive())
        {
            shown.Material = turret.body.Material;
        }

        piece.Destroy(Rand.Range(3, DebrisSeconds));
    }
}

/// <summary>Where one of the oldest engines stood when it was made, and stands again after a restart.</summary>
public abstract class RestartingEngine : Component
{
    public Vector3 start_position;
    public Vector3 start_rotation;

    protected override void OnCreate() => (start_position, start_rotation) = (Entity.Position, Entity.Euler);

    protected void ReturnToStart()
    {
        if (start_position != Vector3.Zero)
        {
            Entity.Position = start_position;
        }

        if (start_rotation != Vector3.Zero)
        {
            Entity.Euler = start_rotation;
        }

        Entity.Active = true;
    }
}
