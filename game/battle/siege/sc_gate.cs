/// <summary>One leaf of a gate.</summary>
public class ClassGate
{
    /// <summary>Its pivot.</summary>
    public Entity gate_root;
    public Entity gate;

    /// <summary>Its pieces, hidden while it is whole.</summary>
    public Entity gate_damage;
    public Body? rigid_body;
    public Hinge? joint;
    public bool crash;
    public float open_angle;
}

/// <summary>The gate of a castle or a town: rams, stones and blades wear it down, and when it falls the attackers may storm.</summary>
public partial class sc_gate : sc_unit
{
    public enum EnumCondition
    {
        close,
        open,
        destroy,
    }

    private const float SecondsBetweenBlows = 3;
    private const float RemovalSeconds = 5;
    private const float ElbowRoom = 1.8f;

    public WayObstacle? stop_object;
    public AudioSource? audio_source;
    public ClassAudioClip sound_damage = new();
    public ClassAudioClip sound_crash = new();
    public Entity? health_mesh;
    public Entity? health_parent;
    public Texture?[] textures = [];
    public EnumCondition condition;

    /// <summary>In the campaign its strength is that of the level built.</summary>
    public int health_per_level;

    /// <summary>Degrees a second.</summary>
    public int open_speed = 100;
    public ClassGate[] gate = [];

    /// <summary>The bots who hew at it, side by side. More of them would be quicker than a ram.</summary>
    private readonly sc_bot?[] hewers = new sc_bot?[2];

    /// <summary>It bars the way, and so is worth attacking.</summary>
    public bool Stands => !death && condition == EnumCondition.close;

    public override void Damage(float _damage, Vector3 _force, int _material, sc_man? _killer)
    {
        if (death)
        {
            return;
        }

        int lost = (int)Rand.Range(_damage, _damage * 1.5f);
        health -= lost;
        foreach (var leaf in gate)
        {
            if (leaf.rigid_body.Alive())
            {
                leaf.rigid_body.AddForceAt(_force, Entity.Position);
            }
        }

        if (health < 1)
        {
            Collapse();
        }
        else
        {
            SiegeSound.PlayAny(audio_source, sound_damage);
        }

        if (_killer.Alive() && _killer.player)
        {
            DamageMarkers.Dealt(sc_game.instance, HitMarker.Gate, death, _damage, health_max);
        }
    }

    /// <summary>Every leaf that still hangs crashes, and the gate is no more.</summary>
    public void Collapse()
    {
        foreach (var leaf in gate)
        {
            if (!leaf.crash)
            {
                CrashGate(leaf);
            }
        }

        Death();
    }

    public void CrashGate(ClassGate _leaf)
    {
        _leaf.crash = true;
        _leaf.gate_damage.SetParent(null);
        _leaf.gate_damage.Active = true;
        _leaf.gate.Active = false;
        Debris.ClearAway(_leaf.gate_damage);
        SiegeSound.PlayAny(audio_source, sound_crash);
    }

    public void Death()
    {
        health = 0;
        condition = EnumCondition.destroy;
        death = true;
        collision.Enabled = false;
        if (health_parent.Alive())
        {
            health_parent.Active = false;
        }

        ClearTheWay();
        sc_game.instance.AddSiegeDestroy(ReportText.GateDestroyed, sc_fight.instance.Alive() ? sc_fight.instance.tactic_team : team);
        Entity.Destroy(RemovalSeconds);
    }

    public void Open()
    {
        condition = EnumCondition.open;
        ClearTheWay();
        Entity.Active = false;
    }

    /// <summary>Whether a place lies on its outer side, from which it is hewn at.</summary>
    public bool IsBefore(Vector3 place) => Entity.PointToLocal(place).Z > 0;

    /// <summary>Gives a bot a place before it; negative when all are taken.</summary>
    public int TakePlace(sc_bot bot)
    {
        for (int place = 0; place < hewers.Length; place++)
        {
            var holder = hewers[place];
            if (!holder.Alive() || holder.script_man.death || holder.gate_place != place)
            {
                hewers[place] = bot;
                return place;
            }
        }

        return -1;
    }

    public Vector3 PlaceAt(int place) => Entity.PointToWorld(new Vector3((place - 0.5f) * ElbowRoom, 0, 1));

    public void PlaySound(AudioClip? _clip, float _volume, bool _loop) => SiegeSound.Play(audio_source, _clip, _volume, _loop);

    public void StopSound() => SiegeSound.Stop(audio_source);

    /// <summary>Its health as a plain bar, for a gate without a floating display.</summary>
    public void OnGUI1()
    {
        var point = Camera.Main!.WorldToScreen(Entity.Position);
        if (point.Z <= 0)
        {
            return;
        }

        int width = (Screen.Width + Screen.Height) / 30;
        var box = new Rect(point.X - width / 2, Screen.Height - point.Y, width, width / 10);
        Gui.Color = Color.White;
        Gui.DrawTexture(box, textures[0]);
        Gui.Color = Color.Green;
        Gui.DrawTexture(box with { Width = width * HealthDisplay.Share(this) }, textures[1]);
    }

    protected override void OnStart() => sc_game.instance.unit.Add(this);

    protected override void OnFrame()
    {
        HealthDisplay.Show(this, health_parent, health_mesh, sc_game.instance);
        foreach (var leaf in gate)
        {
            if (!leaf.crash && !leaf.joint.Alive())
            {
                CrashGate(leaf);
                Damage(health_max / gate.Length, Vector3.Zero, 0, null);
            }

            if (condition == EnumCondition.open)
            {
                leaf.gate_root.LocalRotation =
                    Maths.RotateTowards(leaf.gate_root.LocalRotation, Quaternion.FromEuler(0, leaf.open_angle, 0), open_speed * Time.Delta);
            }
        }
    }

    /// <summary>Bots who stand before it hack at it.</summary>
    protected override void OnTriggerStay(Collider other)
    {
        var soldier = damage_melee && !death ? HewerDueToStrike(other) : null;
        if (!soldier.Alive())
        {
            return;
        }

        if (soldier.visible)
        {
            soldier.Kick(0);
        }
        else
        {
            Damage(soldier.CalculateDamage(1), Vector3.Zero, 0, null);
        }
    }

    /// <summary>Counts the time of a bot with a blade, and answers with his soldier when a blow is due.</summary>
    private static sc_man? HewerDueToStrike(Collider other)
    {
        var bot = other.Get<sc_bot>();
        if (!bot.Alive() || bot.script_man.current_weapon?.kick_type.type != EnumWeaponType.sword)
        {
            return null;
        }

        var soldier = bot.script_man;
        soldier.hit_gate = true;
        soldier.kick_timer += sc_game.instance.DeltaTime;
        if (soldier.kick_timer <= SecondsBetweenBlows)
        {
            return null;
        }

        soldier.kick_timer = 0;
        return soldier;
    }

    private void ClearTheWay()
    {
        if (stop_object.Alive())
        {
            stop_object.Enabled = false;
        }

        if (sc_fight.instance.Alive())
        {
            sc_fight.instance.can_attack = true;
        }

        sc_game.instance.unit.Remove(this);
    }
}
