public partial class sc_input : Component
{
    /// <summary>
    /// Reads and writes go straight to Singleton&lt;sc_input&gt;.Value. The ! only quiets the
    /// compiler: if nothing has been set, the null reaches the caller.
    /// </summary>
    public static sc_input instance { get => Singleton<sc_input>.Value!; set => Singleton<sc_input>.Value = value; }

    public sc_game script_game;
    public UiGroup canvas_group;
    public gui_damage damage_player;
    public gui_damage damage_enemy;
    /// <summary>
    /// Starts as an empty array, so a loop over it does nothing until scores are assigned, while
    /// the gui fields around it start as null.
    /// </summary>
    public ClassTeamScoreUI[] team_score = [];
    public gui_convas_button ui_but_squad;
    public gui_convas_button ui_but_list;
    public gui_convas_button ui_but_chat;
    public gui_convas_button ui_but_voice;
    public UiRect bar_tarhsform;
    public UiRect bar_soldiers;
    public UiRect bar;
    public UiRect but_ready_fight;
    public UiText text_bar;
    public UiText text_timer;
    public UiText text_winner;
    public Entity input_timer;
    public Entity input_scores;
    public ui_info list_info;
    public ui_kills_list list_kills;
    public void OpenVoteWindow(string _name, string _reason, EnumVoteType _type) => NotBuilt("sc_input.OpenVoteWindow");

    public gui_convas_button ui_but_menu;
    public gui_convas_button ui_but_dismount;
    /// <summary>
    /// Empty rather than null at first; check the length before taking an element by index.
    /// </summary>
    public Entity[] opt_button = [];
    public in_joystick joystick;
    public gui_button_fire but_fire;
    public gui_attack_area attack_area;
    public Entity input_man;
    public Entity input_spectator;
    public Entity input_horse;
}
