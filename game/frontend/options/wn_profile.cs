/// <summary>Who the player is: name and avatar, and in a campaign its difficulty, kills and wounds.</summary>
public class wn_profile : sc_window, IGoesBack
{
    public AudioSource audio_source;
    public UiImage image_avatar;
    public UiImage image_difficulty;
    public UiInputField input_name;
    public UiText text_difficulty;
    public UiText text_kills;
    public UiText text_deaths;

    // One of each for every pack of avatars: its cell, their container, its label, and the label's row of the menu's texts.
    public Template[] cell_template = [];
    public Entity[] pack = [];
    public UiText[] text_pack = [];
    public int[] title_row = [];

    public List<ui_avatar_element> element = [];

    /// <summary>The cells have been made.</summary>
    public bool create;
    public int current_avatar_index;

    private ClassPrifileInfo Profile => script_info_simple.prifile_info;

    public override void Activate()
    {
        if (create)
        {
            UpdateAvatars();
        }
        else
        {
            CreateAvatars();
        }

        if (script_info.Alive())
        {
            LoadOfflineProfile();
        }
        else
        {
            LoadOnlineProfile();
        }
    }

    public void CreateAvatars()
    {
        create = true;
        foreach (var avatar in script_info_simple.avatar)
        {
            var cell = WindowKit.AddRow<ui_avatar_element>(cell_template[(int)avatar.pack], pack[(int)avatar.pack]);
            cell.avatar.Sprite = avatar.sprite.LoadAsync();
            cell.apply.Enabled = false;
            (cell.script_profile, cell.index) = (this, element.Count);
            element.Add(cell);
        }

        UpdateAvatars();

        // The stored number may be one that the list does not have.
        SelectCurrentAvatar(script_info_simple.avatar.IndexOf(script_info_simple.GetAvatar()));
    }

    public void UpdateAvatars()
    {
        foreach (var (label, row) in text_pack.Zip(title_row))
        {
            label.Text = language.menu_window[row];
        }
    }

    /// <summary>Marks and shows an avatar without choosing it.</summary>
    public void SelectCurrentAvatar(int _index)
    {
        current_avatar_index = _index;
        element[_index].apply.Enabled = true;
        image_avatar.Sprite = script_info_simple.avatar[_index].sprite.LoadAsync();
    }

    public void SelectAvatar(int _index)
    {
        element[current_avatar_index].apply.Enabled = false;
        SelectCurrentAvatar(_index);
        Profile.avatar = _index;
        if (script_info.Alive())
        {
            script_info.LoadAvatar();
        }

        if (script_global_windows.Alive())
        {
            script_global_windows.global_input.SetAvatar();
        }

        audio_source.Play();
    }

    /// <summary>The campaign's hero.</summary>
    public void LoadOfflineProfile()
    {
        input_name.Text = script_info.player_name;
        image_difficulty.Sprite = script_info.res_sprite_difficulty.LoadAsync(script_info.difficulty);
        text_difficulty.Text = sc_language.Pair(language[CampaignText.Difficulty], language.gwn_difficulty[script_info.difficulty]);
        text_kills.Text = sc_language.Pair(language[CampaignText.Kills], script_info.save_info.kills);
        text_deaths.Text = sc_language.Pair(language[CampaignText.Wounds], script_info.save_info.deaths);
    }

    /// <summary>The player as others meet them.</summary>
    public void LoadOnlineProfile()
    {
        input_name.Text = Profile.name;
        image_difficulty.Enabled = text_difficulty.Enabled = text_kills.Enabled = text_deaths.Enabled = false;
    }

    public void SetName()
    {
        if (script_info.Alive())
        {
            script_info.SetPlayerName(input_name.Text);
        }
        else if (script_info_simple.Alive())
        {
            Profile.name = input_name.Text;
        }
    }

    public void Back()
    {
        // Escape leaves in the middle of typing.
        SetName();
        script_info_simple.SaveProfile();
        BackRoot();
    }
}
