// What the battle tells the player: info lines, money, fame and sounds.
public partial class sc_game
{
    private const int LogLines = 200;

    /// <summary>Adds a line to the info feed and the log.</summary>
    public void InfoAdd(string text, Color color)
    {
        if (script_input.Alive())
        {
            script_input.list_info.AddElement(text, color);
        }

        all_log.Add(new ClassLog { text = text, color = color });
        if (all_log.Count > LogLines)
        {
            all_log.RemoveAt(0);
        }
    }

    public void AddChatMessage(string text)
    {
        if (script_network.player_info.Alive())
        {
            script_network.InfoAdd(EnumInfoAdd.text, script_network.player_info.profile_name, text, true);
        }
    }

    /// <summary>Changes the campaign purse and shows the change.</summary>
    public void AddMoney(int money)
    {
        script_info.AddMoney(money);
        if (!lab_money_add.Alive())
        {
            return;
        }

        lab_money_add.text = money >= 1 ? "+" + Digits(money) : Digits(money);
        lab_money_add.gui_style!.TextColor = money >= 1 ? Color.Yellow : Color.Red;
        lab_money_add.Enabled = true;
        money_timer = 0;
        var coins = lab_money_add.Entity.Get<AudioSource>();
        if (coins.Alive())
        {
            coins.Play();
        }
    }

    /// <summary>Changes the local player's battle money.</summary>
    public void AddMoneyInfo(int _money, bool _visual)
    {
        if (!player_info.Alive())
        {
            return;
        }

        player_info.AddMoney(_money);
        if (_visual)
        {
            InfoAdd("+" + Digits(_money), Color.Yellow);
            PlaySoundEffect(EnumSoundEffect.add_money, 1);
        }
    }

    public bool CheckMoneyInfo(int money) => player_info.Alive() && player_info.money >= money;

    public void AddFame(int num)
    {
        if (script_info.fame >= sc_info.FullScale)
        {
            return;
        }

        script_info.fame = Math.Clamp(script_info.fame + num, 0, sc_info.FullScale);
        string change = num >= 1 ? $"<color=green> +{num}</color>" : $"<color=red> -{Math.Abs(num)}</color>";
        InfoAdd(sc_language.Join(InfoText(ReportText.Fame), change), Color.White);
    }

    public void AddSupport(bool enemy, int count) =>
        InfoAdd(sc_language.Join(InfoText(enemy ? ReportText.EnemyReinforcements : ReportText.Reinforcements), " ", $"+{count}"),
            NewsColor(bad: enemy));

    /// <summary>Tells that a side has sent in its last reinforcements.</summary>
    public void AddEntSupport(bool enemy) => InfoAdd(InfoText(ReportText.LastReinforcements), NewsColor(bad: enemy));

    public void AddSiegeDestroy(ReportText news, int team) => InfoAdd(InfoText(news), NewsColor(bad: team == 0));

    /// <summary>A sound that another follows at once is still heard to its end.</summary>
    public void PlaySound(AudioClip? clip, float volume)
    {
        if (audio_source.IsPlaying)
        {
            Sound.Play(clip, volume);
            return;
        }

        audio_source.Enabled = true;
        audio_source.Clip = clip;
        audio_source.Volume = volume;
        audio_source.Play();
    }

    public void PlaySoundEffect(EnumSoundEffect _sound, float _volume) => PlaySound(sound_effect[(int)_sound], _volume);

    /// <summary>Plays an announcement in the current language, or else in the first.</summary>
    public void PlaySoundLanguage(ClassAudioClip _sound)
    {
        if (_sound.sound.Length > 0)
        {
            PlaySound(_sound.sound[_sound.sound.HasIndex(language.language) ? language.language : 0], _sound.volume);
        }
    }

    /// <summary>Plays an announcement in the current language, or else entry <paramref name="index"/>, at that entry's volume.</summary>
    public void PlaySoundLanguage(ClassAudio[] sound, int index)
    {
        if (sound.HasIndex(index))
        {
            PlaySound(sound[sound.HasIndex(language.language) ? language.language : index].audio, sound[index].volume);
        }
    }

    private string InfoText(ReportText row) => language[row];

    private static Color NewsColor(bool bad) => bad ? Color.Red : Color.Green;
}
