/// <summary>The earlier gate: no blow wears it down, but each leaf that is torn from its hinge costs half of its health.</summary>
public class sc_gate_new : Component
{
    public int health = 1000;
    public int health_max = 1000;
    public AudioSource? audio_source;
    public ClassGate[] gate = [];
    public AudioClip[] sound_crash = [];
    public Texture?[] textures = [];

    /// <summary>
    /// Sets the crash flag that Damage and OnFrame both test before they call this, so neither of
    /// them swaps the same leaf for its wreck twice.
    /// </summary>
    public void CrashGate(ClassGate _leaf)
    {
        (_leaf.gate.Active, _leaf.gate_damage.Active, _leaf.crash) = (false, true, true);
        Debris.ClearAway(_leaf.gate_damage);
        SiegeSound.PlayAny(audio_source, sound_crash);
    }

    public void Damage(float _damage)
    {
        // The cast drops the fraction, so a blow of 0.9 costs nothing. The floor at 0 lets the
        // loop below test for exactly 0.
        health = Math.Max(health - (int)_damage, 0);
        foreach (var leaf in gate)
        {
            if (health == 0 && !leaf.crash)
            {
                CrashGate(leaf);
            }
        }
    }

    protected override void OnFrame()
    {
        foreach (var leaf in gate)
        {
            if (!leaf.crash && !leaf.joint.Alive())
            {
                // The leaf is marked before its cost is taken, or Damage could crash it a second
                // time on reaching 0. With 1000 of 1000, the first torn leaf leaves 500 and the
                // second leaves 0, at which Damage crashes whatever still hangs.
                CrashGate(leaf);
                Damage(health_max / 2);
            }
        }
    }

    /// <summary>
    /// Needs at least two entries in textures; with fewer, the index throws.
    /// </summary>
    protected override void OnGui() => ScreenBar.Draw(Entity.Position, health, health_max, textures[0], textures[1], Color.Green);
}

/// <summary>The oldest gate: two leaves that shudder under the blows that its scene deals, until it lets the attackers in.</summary>
public class sc_gate_old : Component
{
    private const float Push = 1000;
    private const float PushHeight = 5;
    private const float WreckSeconds = 5;

    public int health = 1000;
    public int health_max = 1000;
    public bool death;
    public Entity gate;

    /// <summary>The broken gate, which outlasts this object.</summary>
    public Entity gate_destoy;
    public Entity gate_0;
    public Entity gate_1;
    public Entity stop_ob;
    public ClassAudioClip sound_damage = new();
    public Texture?[] textures = [];
    public AudioSource? audio_source;
    public sc_game script_game;
    public sc_fight script_fight;

    // For a scene's author; no rule reads this.
    public AudioSource? sound_crush;

    public void Damage(int power, Vector3 direction)
    {
        if (death)
        {
            return;
        }

        health -= power;
        foreach (var leaf in (ReadOnlySpan<Entity>)[gate_0, gate_1])
        {
            // Both leaves are pushed at one point, 5 above this object's position rather than
            // their own, with a force that grows with the length of direction.
            leaf.Get<Body>()!.AddForceAt(direction * Push, Entity.Position + Vector3.Up * PushHeight);
        }

        if (health < 1)
        {
            DestroyGate();
        }
        else
        {
            SiegeSound.PlayAny(audio_source, sound_damage);
        }
    }

    public void DestroyGate()
    {
        Open();
        // Open has already ordered this object's destruction, so the wreck must leave its parent
        // or it would go too.
        gate_destoy.SetParent(null);
        gate_destoy.Active = true;
        gate_destoy.Get<AudioSource>()!.Play();
        gate_destoy.Destroy(WreckSeconds);
        script_game.AddSiegeDestroy(ReportText.GateDestroyed, script_fight.tactic_team);
        // From here on Damage returns at once, so a later blow cannot report the gate again.
        death = true;
    }

    /// <summary>
    /// Clears the way with neither wreck nor report; DestroyGate adds those.
    /// </summary>
    public void Open()
    {
        Entity.Tag = "Untagget";
        gate.Active = stop_ob.Active = false;
        script_fight.can_attack = true;
        Entity.Destroy();
    }

    public void PlaySound(AudioClip? _clip, float _volume, bool _loop) => SiegeSound.Play(audio_source, _clip, _volume, _loop);

    public void StopSound() => SiegeSound.Stop(audio_source);

    /// <summary>
    /// The health set in the scene counts as full, whatever health_max held.
    /// </summary>
    protected override void OnStart() => health_max = health;

    protected override void OnGui()
    {
        Gui.Depth = ScreenBar.Hindmost;
        ScreenBar.Draw(Entity.Position + Vector3.Up * 2, health, health_max, textures[0], textures[1], Color.Blue);
    }
}
