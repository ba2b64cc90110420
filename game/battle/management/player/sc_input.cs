/// <summary>One side's row of the score panel.</summary>
public class ClassTeamScoreUI
{
    public UiText count;
    public UiText score;
    /// <summary>Marks the player's own side.</summary>
    public UiImage select;
    public UiImage bar;
}

/// <summary>The battle screen: every widget of it, for others to read and drive, and what its buttons do.</summary>
public partial class sc_input : Component
{
    private const float VoteSeconds = 30;

    public sc_game script_game;
    /// <summary>The buttons that the player may move about.</summary>
    public Entity[] opt_button = [];

    // Markers of the bomb and the flags.
    public UiRect[] flag = [];
    public UiRect[] bomb_target = [];
    public UiImage bomb;
    public Sprite?[] sprite_bomb = [];
    public Color[] color_bomb = [];

    // Buttons that are polled.
    public gui_convas_button ui_but_zoom;
    public gui_convas_button ui_but_camera;
    public gui_convas_button ui_but_sel_weap;
    public gui_convas_button ui_but_squad;
    public gui_convas_button ui_but_run;
    public gui_convas_button ui_but_aim;
    public gui_convas_button ui_but_menu;
    public gui_convas_button ui_but_dismount;
    public gui_convas_button ui_but_list;
    public gui_convas_button ui_but_chat;
    public gui_convas_button ui_but_voice;
    public gui_convas_button ui_but_exit;
    /// <summary>The voice panel: attack, threaten, cheer, laugh, back.</summary>
    public gui_button2 but_v_a;
    public gui_button2 but_v_ae;
    public gui_button2 but_v_c;
    public gui_button2 but_v_l;
    public gui_button2 but_v_b;
    public UiButton but_hide_ui;
    public UiRect but_ready_fight;
    public ui_button but_talk;

    // What only fingers use.
    public Entity[] touch_controls = [];
    public gui_button_fire but_fire;
    public gui_button_fire but_defence;
    public gui_attack_area attack_area;
    public in_joystick joystick;
    public in_joystick joystick_free_cam;
    public gui_ui_label label_help_fire;

    // The middle of the screen.
    public UiImage cross;
    public UiImage cross_hit;
    public UiImage cross_dir;
    public UiImage cross_knight;
    public UiRect bar_enemy_health;
    public UiRect bar_enemy_health_parent;
    public gui_damage damage_player;
    public gui_damage damage_enemy;

    // The player's soldier.
    public UiImage select_weap_icon;
    public UiImage use_icon;
    public UiImage img_avatar;
    public UiImage img_health;
    public UiImage img_health_horse;
    public UiImage img_health_shield;
    public UiImage img_level;
    public UiImage img_stamina;
    public UiImage img_undamaged;
    public UiText text_level;
    public UiText text_stamina;
    public gui_weapon_new list_weapon;

    // The soldier being watched.
    public UiImage img_spec_avatar;
    public UiImage img_spec_weapon;
    public UiImage img_health_profile;
    public UiRect bar_profile_health;
    public UiText text_spec_name;

    // The battle as a whole.
    public ClassTeamScoreUI[] team_score = [];
    public UiRect bar_soldiers;
    /// <summary>The loading bar: its holder, its filling and its caption.</summary>
    public UiRect bar_tarhsform;
    public UiRect bar;
    public UiText text_bar;
    /// <summary>The caption of the button that starts the fight.</summary>
    public UiText text_brt;
    public UiText text_timer;
    public UiText text_winner;
    public UiText text_vote_info;
    public UiText text_vote_reason;
    public UiText text_vote_yes;
    public UiText text_vote_no;
    public ui_info list_info;
    public ui_kills_list list_kills;

    // Panels.
    public Entity input_man;
    public Entity input_horse;
    public Entity input_voice;
    public Entity input_spectator;
    public Entity input_spec_profile;
    public Entity input_spec_bot;
    public Entity input_free_cam;
    public Entity input_next_round;
    public Entity input_timer;
    public Entity input_vote;
    public Entity input_team_score;
    public Entity input_scores;

    // Places that a screen may name; no rule drives these.
    public UiImage? helmet_view;
    public UiRect? bar_level;
    public UiRect? bar_health;
    public UiRect? bar_stamina;
    public UiRect? bar_horse_health;
    public UiRect? but_free_cam;

    public UiGroup canvas_group;
    public bool hide_interface;
    public float current_alpha = 1;

    // The developers' test of many small things.
    public bool TEMP_pool_grass;
    public Entity[] TEMP_pool_objects = [];

    private int captionLanguage;

    /// <summary>Whom the vote is about.</summary>
    private string accused = "";

    public static sc_input instance { get => Singleton<sc_input>.Value!; set => Singleton<sc_input>.Value = value; }

    private sc_player Player => script_game.script_player!;

    public void Load()
    {
        LoadSettings();
        SetAvatar();
        LoadText();
    }

    public void LoadSettings()
    {
        current_alpha = Maths.Clamp(Prefs.GetInt(PrefKey.InterfaceAlpha) * 0.01f, 0.2f, 1);
        if (!hide_interface)
        {
            canvas_group.Alpha = current_alpha;
        }

        bool mayHide = Drel.sc_settings.instance.game_settings.hide_interface;
        but_hide_ui.Entity.Active = mayHide;
        if (hide_interface && !mayHide)
        {
            // The key that would bring it back has gone.
            EnabledDisabledUI();
        }
    }

    public void SetAvatar() => img_avatar.Sprite = script_game.script_info_simple.GetAvatar().texture.GetSprite();

    public void LoadText()
    {
        var language = sc_language.instance;
        captionLanguage = language.language;
        text_brt.Text = language[CampaignText.Fight];
        but_v_a.text = language[CampaignText.Attack];
        but_v_ae.text = language[CampaignText.Intimidation];
        but_v_c.text = language[CampaignText.VictoryCry];
        but_v_l.text = language[CampaignText.Laugh];
        but_v_b.text = language.Back;
        but_talk.text!.Text = language[TradeText.Talk];
    }

    public void OpenVoteWindow(string _name, string _reason, EnumVoteType _type)
    {
        var language = sc_language.instance;
        accused = _name;
        input_vote.Active = true;
        text_vote_yes.Text = language[ButtonText.Yes];
        text_vote_no.Text = language[ButtonText.No];
        text_vote_info.Text = _type switch
        {
            EnumVoteType.kick => sc_language.Join(language[MenuText.Kick], " ", _name, "?"),
            EnumVoteType.ban => sc_language.Join(language[MenuText.Ban], " ", _name, " ", language[MenuText.ForTenMinutes], "?"),
            _ => text_vote_info.Text,
        };
        text_vote_reason.Text = sc_language.Join(language[WarReasonText.Caption], " ", _reason);
        CancelInvoke(nameof(CloseVoteWindow));
        Invoke(nameof(CloseVoteWindow), VoteSeconds);
    }

    /// <summary>He has left by himself. Without a name, whoever the vote is on.</summary>
    public void EndVote(string? _name)
    {
        if (input_vote.Active && (_name is null || accused == _name))
        {
            CloseVoteWindow();
        }
    }

    public void CloseVoteWindow()
    {
        Log.Trace("CloseVoteWindow");
        CancelInvoke(nameof(CloseVoteWindow));
        input_vote.Active = false;
    }

    public void VotePlus()
    {
        script_game.VotePlus();
        CloseVoteWindow();
    }

    public void EnabledDisabledUI()
    {
        hide_interface = !hide_interface;
        canvas_group.Alpha = hide_interface ? 0 : current_alpha;
        WindowKit.Show(script_game.script_camera!.target_direction, !hide_interface);
    }

    public void ReadyToFight()
    {
        if (script_game.scrip_fight.Alive())
        {
            script_game.scrip_fight.ReadyToFight();
        }
    }

    public void NextCamera() => Player.NextCamera();

    public void NextCameraBot() => Player.NextCameraBot();

    public void NextCameraFree() => Player.NextCameraFree();

    public void NextTarget() => Player.NextCameraTarget();

    public void PrevTarget() => Player.PrevCameraTarget();

    protected override void OnCreate() => instance = this;

    protected override void OnStart() => Load();

    protected override void OnFrame()
    {
        foreach (var controls in touch_controls)
        {
            controls.Active = Input.HasTouchScreen;
        }

        if (ui_but_camera.down_pressed)
        {
            NextCamera();
        }

        if (captionLanguage != sc_language.instance.language)
        {
            LoadText();
        }
    }

    protected override void OnDestroy() => Singleton<sc_input>.Release(this);
}
