// What is seen and heard of a horse: its model, gait, level of detail and sounds.
public partial class sc_horse
{
    private const float DustySpeed = 5;

    private static readonly string[] ClipNames = Enum.GetNames<EnumAnimAnimal>();

    public void CreateBody()
    {
        current_horse = horse;
        create = true;
        if (script_game.script_info.objects[horse].res_objects.LoadAsync(0) is not { } model)
        {
            return;
        }

        DiscardBody();
        body = model.Instantiate(this_transform.Position, this_transform.Rotation, this_transform);
        body.LocalEuler = new Vector3(0, 180, 0);
        MoveShadowUnder(body);
        anim_component = body.Get<ClipPlayer>();
        anim = EnumAnimAnimal.none;
        UnitDetail.Register(body, shadow);
        FindBones(body);
        WearSideLivery();
        AddAnimClips();
        AddLODController();
    }

    public void AddAnimClips()
    {
        if (!anim_component.Alive())
        {
            return;
        }

        foreach (var clip in script_game.clip_animal[animal_type].clip)
        {
            anim_component.Add(clip);
        }
    }

    public void AddLODController()
    {
        if (body.Alive())
        {
            UnitDetail.CollectRenderers(body, lod_mesh);
            UnitDetail.SetShadows(lod_mesh, script_game.script_info_simple.current_fight_opt);
        }
    }

    public void PlayAnim(EnumAnimAnimal _anim, float _speed)
    {
        if (!anim_component.Alive() || _anim == anim && _speed == anim_speed)
        {
            return;
        }

        // Speeds are kept per clip, so a new clip needs its speed even when the last one ran at the same.
        anim_speed = _speed;
        if (anim_component.Has(ClipNames[(int)_anim]))
        {
            anim_component[ClipNames[(int)_anim]].Speed = _speed;
        }

        if (_anim != anim)
        {
            anim = anim_network = _anim;
            anim_component.CrossFade(ClipNames[(int)_anim]);
        }
    }

    /// <summary>A ridden horse is as detailed as its rider.</summary>
    public void CheckLod()
    {
        if (script_man.Alive())
        {
            lod = script_man.lod;
            lod_visible = script_man.lod_visible;
            SetVisible(script_man.visible);
            return;
        }

        int level = UnitDetail.VisibleLevel(lod_mesh);
        lod_visible = level >= 0 ? level : lod_mesh.Count;
        lod = level >= 0 ? script_game.script_info_simple.current_fight_opt.lod[level] : lod_mesh.Count;
        SetVisible(level >= 0);
    }

    public void SetVisible(bool _visible)
    {
        if (visible == _visible)
        {
            return;
        }

        visible = anim_component_enabled = _visible;
        if (anim_component.Alive())
        {
            anim_component.Enabled = _visible;
        }
    }

    public void FootSteps()
    {
        temp_sound_index = Math.Clamp((int)(magnitude * 0.3f), 0, 2);
        UnitSound.Play(audio_source, script_game.sound_animal_step[animal_type].sound[temp_sound_index]);
    }

    public void PlaySoundEffect(AudioClip _sound, float _volume) => UnitSound.Play(audio_source, _sound, _volume);

    public void PlaySoundVoice(AudioClip _sound, float _volume) => UnitSound.Play(audio_source_voice, _sound, _volume);

    private void Call(ClassAudioClip[] calls) => UnitSound.Play(audio_source_voice, calls[animal_type]);

    /// <summary>Takes back what belongs to the horse itself before the old model goes.</summary>
    private void DiscardBody()
    {
        if (!body.Alive())
        {
            return;
        }

        bone.SetParent(this_transform, false);
        bone.LocalPosition = bone_pos;
        bone.LocalEuler = bone_rot;
        body.LocalEuler = new Vector3(0, 180, 0);
        collision.Entity.SetParent(this_transform, true);
        MoveShadowUnder(this_transform);
        if (shadow.Alive())
        {
            shadow.LocalPosition = new Vector3(0, 0.15f, -0.2f);
            shadow.LocalEuler = new Vector3(-90, 0, 0);
        }

        body.Destroy();
    }

    /// <summary>Its cloths show the arms of the last man who rode it.</summary>
    private void WearLivery()
    {
        if (body.Alive() && script_man.Alive())
        {
            body.Get<Figure>()!.Livery = script_man.Livery;
        }
    }

    /// <summary>Until then those of the side that it was brought for.</summary>
    private void WearSideLivery()
    {
        if (body.Alive() && script_game.team.HasIndex(team_spawn))
        {
            body.Get<Figure>()!.Livery = Liveries.Of(team_spawn, script_game.team[team_spawn].clan);
        }

        WearLivery();
    }

    private void MoveShadowUnder(Entity parent)
    {
        if (shadow.Alive() && shadow.Parent.Alive())
        {
            Functions.SetParent(shadow.Parent, parent);
        }
    }

    private void FindBones(Entity model)
    {
        var figure = model.Get<Figure>()!;
        abdomen = Joint("abdomen");
        thorax = Joint("thorax");
        spine_2 = Joint("spine_2");
        spine_3 = Joint("spine_3");
        neck = Joint("neck");
        neck2 = Joint("neck2");
        collision.Entity.SetParent(model, true);

        saddle = Joint("bone");
        if (saddle.Alive())
        {
            Functions.SetParent(bone, saddle);
        }
        else if (spine_2.Alive())
        {
            bone.SetParent(spine_2, true);
        }

        Entity? Joint(string name) => figure.HasBone(name) ? figure.Bone(name) : null;
    }

    /// <summary>Tilts the body with the slope and into the turn.</summary>
    private void Lean(float dt)
    {
        if (!body.Alive())
        {
            return;
        }

        body_rotation = Functions.Angle180(-normal_angle, 180, steer * current_speed * speed_steer * 2);
        var leaning = Quaternion.FromEuler(body_rotation.X, body_rotation.Y, body_rotation.Z);
        if (Maths.Angle(body.LocalRotation, leaning) > 1)
        {
            body.LocalRotation = Maths.Slerp(body.LocalRotation, leaning, dt * 10);
        }
    }

    private void ChooseGait()
    {
        temp_direction_anim = new Vector3(MathF.Round(Math.Clamp(steer, -1, 1)), 0, MathF.Round(Math.Clamp(current_speed * 0.5f, -1, 3)));
        var gait = script_game.anim_animal[animal_type].anim[(int)temp_direction_anim.Z + 1];
        int turn = (int)temp_direction_anim.X + 1;
        PlayAnim(gait.anim[turn], gait.speed[turn]);
    }

    /// <summary>Each stride of a gallop keeps the dust rising until the next is due.</summary>
    private void RaiseDust()
    {
        if (dust.Alive() && visible && magnitude > DustySpeed)
        {
            Footing.DyeDust(dust, script_game.script_terrain);
            dust.Stop();
            dust.Play();
        }
    }

    /// <summary>A far horse is posed only every few ticks.</summary>
    private void ThinAnimation()
    {
        if (!visible || death || !anim_component.Alive())
        {
            return;
        }

        if (lod == 0)
        {
            anim_component.Enabled |= anim_component_enabled;
            return;
        }

        anim_component.Enabled = anim_timer == 0;
        if (++anim_timer >= TicksPerLod * lod)
        {
            anim_timer = 0;
        }
    }

    private void MakeSounds()
    {
        bool steps = magnitude > 0.1f || MathF.Abs(steer) > 0.1f;
        if (steps && (sound_timer += Time.Delta) > Math.Clamp(1 / (magnitude * 0.15f + 1), 0.4f, 1))
        {
            FootSteps();
            RaiseDust();
            sound_timer = 0;
        }

        if ((idle_timer -= Time.Delta) > 0)
        {
            return;
        }

        if (Rand.OneIn(2))
        {
            Call(script_game.sound_animal_idle);
        }

        idle_timer = Rand.Range(3f, 10f);
    }
}
