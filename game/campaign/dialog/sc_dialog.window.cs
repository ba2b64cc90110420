// What is on the screen: the speaker, the relation, the keys, and closing.
public partial class sc_dialog
{
    private const int ConversationLayout = 0;
    private const int SpeakerCamera = 5;
    private const float SpeakerTurn = -32;
    private const int Escorts = 2;
    private const float TurnRate = 3;
    private const float HeadHeight = 1.5f;
    private const float Earshot = 2;

    private static readonly Key[] ReplyKeys = [Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.D6, Key.D7, Key.D8, Key.D9, Key.D0];

    /// <summary>Fills the window when a manager shows it.</summary>
    public void Activate()
    {
        UpdateRespondentInfo();
        image_avatar.Sprite = unit_respondent is { } person && person.image.Has() ? person.image.GetSprite() : null;
        text_name.Text = NameOfRespondent();
        text_level.Text = respondent is null ? "" : sc_language.Join($"{respondent.level}", "-", language[LevelText.Level]);
        if (interior)
        {
            ShowSpeaker();
        }

        if (script_windows.Alive() && script_windows.script_game.script_fight_info.Alive())
        {
            build_info = script_windows.script_game.script_fight_info.build_info;
        }

        // Who was caught cannot simply walk away.
        if (script_global_windows.Alive())
        {
            button_close.Active = script_global_windows.player_hit_unit;
        }
    }

    public void UpdateRespondentInfo()
    {
        int relation = global_respondent?.GetPlayerRelation(false) ?? 100;
        string number = Functions.GetColorText($"{relation}", WindowKit.OnWood(relation < 0 ? Color.Red : Color.Green));
        respect_bar.SetValue(global_respondent?.GetPlayerRelation(true) ?? 100);
        respect_bar.SetText(sc_language.Join(language[CampaignText.Relationship], " ", number));
        respect_bar.SetColor(relation < 0 ? 1 : 0);
    }

    public void ButtonClose()
    {
        Forget();
        sc_body_screen.Hide();
        if (script_global_windows.Alive() && script_global_windows.back)
        {
            script_global_windows.Back();
        }
        else if (script_global_windows.Alive())
        {
            script_global_windows.OpenWindow((int)EnumGWN.none);
        }
        else if (script_windows.Alive())
        {
            script_windows.ActivateWindow(EnumWindow.none);
        }
    }

    /// <summary>Closes as the seal does. Who was caught has none, and can only take a way back or out that is free of cost.</summary>
    public void Escape()
    {
        if (button_close.Active)
        {
            ButtonClose();
        }
        else if (button_dialog.FindLast(IsPlainWayOut) is { } reply)
        {
            reply.button.Click();
        }
    }

    public void PlaySound(int _clip) => Functions.PlayAudio(audio_source, sounds[_clip].audio, sounds[_clip].volume);

    protected override void OnFrame()
    {
        if (!interior && script_camera.Alive() && target.Alive())
        {
            script_camera.LookToTarget(target.Position, Time.Delta * TurnRate, HeadHeight);
        }

        if (script_respondent.Alive() && script_player.Alive()
            && Vector3.Distance(script_respondent.Entity.Position, script_player.Entity.Position) > Earshot)
        {
            ButtonClose();
        }
        else if (!Drel.sc_settings.gui_input_disabled)
        {
            PollReplyKeys();
        }
    }

    // A function may open another window, which must not have the speaker behind it.
    protected override void OnDisable()
    {
        if (interior)
        {
            sc_body_screen.Hide();
        }
    }

    private void PollReplyKeys()
    {
        for (int i = 0; i < ReplyKeys.Length && i < button_dialog.Count; i++)
        {
            if (Input.Pressed(ReplyKeys[i]))
            {
                button_dialog[i].button.Click();
                return;
            }
        }
    }

    private bool IsPlainWayOut(sc_dialog_button reply) => reply.function.type == EnumDialogFunction.None
        ? current_element.element.ElementAtOrDefault(reply.index) is { function.element: [] } node && StockLabel(node.type).Length > 0
        : reply.function.type is EnumDialogFunction.Back or EnumDialogFunction.Restart or EnumDialogFunction.Close;

    private void Forget()
    {
        info_list.Clear();
        history.Clear();
    }

    private string NameOfRespondent()
    {
        if (unit_respondent is { } person && person != script_info.unit[0])
        {
            return person.name_text;
        }

        if (global_respondent is not null)
        {
            return script_info.GetGlobalUnitName(global_respondent);
        }

        return respondent is null ? "" : script_info.GetUnitName(respondent);
    }

    private void ShowSpeaker()
    {
        int banner = global_respondent is null ? 0 : script_info.BannerOf(global_respondent);
        script_body_screen.Activate(true, ConversationLayout, SpeakerCamera, banner, interior_index);
        script_body_screen.angle = SpeakerTurn;
        if (respondent is null)
        {
            script_body_screen.DestroyUnit();
            return;
        }

        Stand(respondent, 0);
        for (int i = 1; i <= Escorts && i < global_respondent?.unit.Count; i++)
        {
            Stand(script_info.GetClanUnit(global_respondent.unit[i]), i);
        }

        void Stand(ClassGlobalUnit figure, int point) => script_body_screen.CreateUnit(
            figure, _sword: true, _bow: true, _shield: true, _player: true, _horse: false,
            _helmet: point > 0, _lider: point == 0, point, _anim: 0);
    }

    private void Say(params ReadOnlySpan<string> sentences) => text_answer.Text = Tidy(Spaced(sentences));

    /// <summary>Rows and silent blocks bring blanks of their own, which would show as holes in a line.</summary>
    private static string Tidy(string text) => string.Join(' ', text.Split(' ', StringSplitOptions.RemoveEmptyEntries));
}
