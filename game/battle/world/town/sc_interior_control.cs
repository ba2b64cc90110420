/// <summary>What the player can do in a town besides walking: talk to whoever stands by, and leave.</summary>
public class sc_interior_control : Component
{
    private const float SearchPeriod = 1;
    private const float MeetingDistance = 1.5f;
    private const float PartingDistance = 2;
    private const float Swoon = 5;

    public sc_game script_game;
    public windows script_windows;
    public sc_info script_info;

    /// <summary>Whom the player can talk to now.</summary>
    public sc_bot_town? talk_man;

    // For a scene's author; no rule reads this.
    public sc_language language;

    /// <summary>Those who talk and have to be let go again.</summary>
    private readonly List<sc_man> speakers = [];

    private bool leaving;
    private bool fallen;

    public static sc_interior_control instance
    {
        get => Singleton<sc_interior_control>.Value!;
        set => Singleton<sc_interior_control>.Value = value;
    }

    private sc_input Screen => script_game.script_input!;

    public void FindManTalk()
    {
        Invoke(nameof(FindManTalk), SearchPeriod);
        var player = script_game.script_man;
        if (talk_man.Alive() || !player.Alive())
        {
            return;
        }

        var near = script_game.man.Find(person => person.Alive() && IsPeaceful(person.script_bot_town)
            && Vector3.Distance(person.Entity.Position, player.Entity.Position) < MeetingDistance);
        if (!near.Alive())
        {
            return;
        }

        talk_man = near.script_bot_town!;
        talk_man.talk_man = player;
    }

    /// <summary>Writes what a visit can change into the slot.</summary>
    public void Save()
    {
        script_info.SaveMain();
        script_info.SaveCharacters();
        script_info.SaveClanUnits();
    }

    public void LeaveForMap()
    {
        if (leaving)
        {
            return;
        }

        leaving = true;
        Save();
        script_game.script_info_simple.LoadScene(script_game.script_info_simple.SceneOf(EnumModScene.GlobalMap), true);
    }

    protected override void OnCreate() => instance = this;

    protected override void OnStart()
    {
        Screen.input_team_score.Active = false;
        Screen.ui_but_exit.SetEnabled(true);
        App.Ending += SaveAtClosing;
        Invoke(nameof(FindManTalk), SearchPeriod);
    }

    protected override void OnFrame()
    {
        // Who has died, drawn his weapon or been left behind a door would else keep the player from everybody else.
        if (talk_man.Alive() && !IsPeaceful(talk_man))
        {
            Part(talk_man);
        }

        if (script_windows.current_window != EnumWindow.dialog)
        {
            LetSpeakersGo();
        }

        var player = script_game.script_man;
        if (player.Alive() && talk_man.Alive() && script_windows.current_window != EnumWindow.dialog && !script_game.pause)
        {
            OfferTalk(player, talk_man);
        }
        else
        {
            Screen.but_talk.Disable();
        }

        if (Screen.ui_but_exit.pressed)
        {
            LeaveForMap();
        }

        // Who loses a brawl comes to outside the gates.
        if (!fallen && player.Alive() && player.death)
        {
            fallen = true;
            Invoke(nameof(LeaveForMap), Swoon);
        }
    }

    protected override void OnDestroy()
    {
        App.Ending -= SaveAtClosing;
        Singleton<sc_interior_control>.Release(this);
    }

    private static bool IsPeaceful(sc_bot_town? person) =>
        person.Alive() && person.Entity.ActiveInScene && !person.script_man.death && !person.attacked;

    private void SaveAtClosing(float _) => Save();

    private void OfferTalk(sc_man player, sc_bot_town person)
    {
        var button = Screen.but_talk;
        button.Enable();
        if (button.pressed)
        {
            button.pressed = false;
            button.Disable();
            script_windows.script_man_talk = person;
            script_windows.OpenDialog(person.dialog_type, person.script_man, -1, person.Entity);
            HoldSpeakers(player, person.script_man);
        }

        if (Vector3.Distance(person.Entity.Position, player.Entity.Position) > PartingDistance)
        {
            Part(person);
        }
    }

    /// <summary>The street goes on around a conversation, and no passer-by may part the two.</summary>
    private void HoldSpeakers(params ReadOnlySpan<sc_man> pair)
    {
        foreach (var speaker in pair)
        {
            if (!speaker.rigid_body.IsKinematic)
            {
                speaker.rigid_body.IsKinematic = true;
                speakers.Add(speaker);
            }
        }
    }

    private void LetSpeakersGo()
    {
        foreach (var speaker in speakers)
        {
            if (speaker.Alive() && !speaker.death)
            {
                speaker.rigid_body.IsKinematic = false;
            }
        }

        speakers.Clear();
    }

    private void Part(sc_bot_town person) => (person.talk_man, talk_man) = (null, null);
}
