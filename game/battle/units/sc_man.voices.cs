// Shouts, grunts and cheers, and the gestures that go with them.
public partial class sc_man
{
    private const int MeleeCommandGesture = 3;
    private const float CheerInterval = 5;

    public void PlaySoundEffect(AudioClip? _sound, float _volume)
    {
        if (IsAudible)
        {
            UnitSound.Play(audio_source, _sound, _volume);
        }
    }

    public void PlaySoundEffect(ClassAudio _sound) => PlaySoundEffect(_sound.audio, _sound.volume);

    /// <param name="_isplaying">Stay silent if he is already saying something.</param>
    public void PlaySoundEffectVoice(AudioClip? _sound, float _volume, bool _isplaying)
    {
        if (IsAudible && !(_isplaying && audio_source_voice.IsPlaying))
        {
            UnitSound.Play(audio_source_voice, _sound, _volume);
        }
    }

    /// <summary>Speaks a line in the player's language, or else in the first.</summary>
    public void PlaySoundEffectLanguage(ClassAudioClip[] _sound, bool _loop)
    {
        if (IsAudible)
        {
            int language = sc_language.instance.language;
            audio_source_voice.Loop = _loop;
            UnitSound.Play(audio_source_voice, _sound[language < _sound.Length ? language : 0]);
        }
    }

    public void Action(EnumAction _action)
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(ActionNet), NetTarget.All, (int)_action);
        }
        else
        {
            ActionNet((int)_action);
        }
    }

    [Remote(Caller.OwnerOrMaster)]
    public void ActionNet(int _action)
    {
        // A shout that was put off for some seconds may find him dead.
        if (death)
        {
            return;
        }

        switch ((EnumAction)_action)
        {
            case EnumAction.attack:
                Speak(script_game.voice_attack);
                break;
            case EnumAction.attack_enemy:
                Speak(script_game.voice_attack_enemy);
                break;
            case EnumAction.laugh:
                Utter(script_game.voice_laugh);
                break;
            case EnumAction.cheer:
                Cheer();
                break;
            case EnumAction.siege_force:
                Speak(script_game.voice_siege_force);
                break;
            case EnumAction.command_attack:
                CommandAttack();
                break;
        }
    }

    public void VoiceAttack() => Action(EnumAction.attack);

    public void VoiceAttackEnemey() => Action(EnumAction.attack_enemy);

    public void VoiceLaugh() => Action(EnumAction.laugh);

    public void VoiceSiegeForce() => Action(EnumAction.siege_force);

    public void VoiceAttack(int _percent, float _invoke) => PerhapsLater(nameof(VoiceAttack), _percent, _invoke);

    public void VoiceLaugh(int _percent, float _invoke) => PerhapsLater(nameof(VoiceLaugh), _percent, _invoke);

    public void Cheer()
    {
        if (!HasHandsFree)
        {
            return;
        }

        doing_local_index = Rand.Range(1, 3);
        SetAnimator("doing_local", doing_local_index);
        doing_local = EnumDoingLocal.cheer;
        Speak(script_game.voice_cheer);
    }

    /// <summary>Cheers on this device, again and again until he tires of it.</summary>
    public void Cheering()
    {
        if (!Rand.OneIn(3))
        {
            Invoke(nameof(Cheering), CheerInterval);
            Cheer();
        }
    }

    /// <summary>Cheers on every device, again and again until he tires of it.</summary>
    public void CheeringPlayer()
    {
        if (!Rand.OneIn(3))
        {
            Invoke(nameof(CheeringPlayer), CheerInterval);
            Action(EnumAction.cheer);
        }
    }

    public void CommandAttack()
    {
        if (HasHandsFree && IsArmed)
        {
            SetAnimator("doing_local", MeleeCommandGesture + (int)current_weapon.kick_type.type);
            doing_local = EnumDoingLocal.command;
        }

        Speak(script_game.voice_command_attack);
    }

    public void DoingLocal(EnumDoingLocal _doing)
    {
        doing_local = _doing;
        SetAnimator("doing_local", (int)_doing);
    }

    public void AttackSound() => Utter(script_game.sound_attack);

    public void HitSound()
    {
        // It comes half a second after the wound and would cut the death cry short.
        if (!death)
        {
            Utter(script_game.sound_hit_damage);
        }
    }

    public void BreathSound()
    {
        breath_timer = Rand.Range(1f, 3f);
        Utter(script_game.sound_breath, onlyIfSilent: true);
    }

    private bool IsAudible => FightOptions.lod_man[lod_visible].audio;

    private bool HasHandsFree => !kick && !hit && !shielding && !death && doing == EnumDoing.none;

    private void Speak(ClassAudioClip2[] lines) => PlaySoundEffectLanguage(lines[unit.man].sound, false);

    private void Utter(ClassAudioClip[] voices, bool onlyIfSilent = false)
    {
        var voice = voices[unit.man];
        PlaySoundEffectVoice(Rand.Pick(voice.sound), voice.volume, onlyIfSilent);
    }

    private void PerhapsLater(string action, int percent, float within)
    {
        if (Rand.Chance(percent))
        {
            Invoke(action, Rand.Range(0, within));
        }
    }

    /// <summary>Plays what one material sounds like on another; numbers outside the table (silent hurts, a peer's) play nothing.</summary>
    private void PlayImpact(ClassAudioClip[] sounds, ClassInt[] table, int struck, int striking)
    {
        if (IsAudible && (uint)struck < table.Length && (uint)striking < table[struck].value.Length)
        {
            UnitSound.Play(audio_source, sounds[table[struck].value[striking]]);
        }
    }
}
