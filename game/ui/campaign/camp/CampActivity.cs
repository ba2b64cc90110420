using Oathfield.Campaign;

/// <summary>A background window whose work goes on while the army lies in camp and the map runs.</summary>
public abstract class CampActivity : sc_window
{
    public UiRect bar;
    public AudioSource audio_source;
    public UiText text_name;
    public UiText text_bar;

    /// <summary>Breaks camp.</summary>
    public virtual void ButtonClose()
    {
        script_global_game.script_unit_move.Camp(false);
        script_global_windows.OpenWindowFon(EnumGWindowFon.none);
    }

    protected sealed override void OnFrame()
    {
        if (script_global_game.script_unit_move.condition != sc_global_move.EnumCondition.Camp)
        {
            CampBroken();
        }
        else if (!script_global_game.pause)
        {
            Work(script_global_game.DeltaTime);
        }
    }

    protected abstract void Work(float seconds);

    /// <summary>The army has moved off.</summary>
    protected virtual void CampBroken() => ButtonClose();

    protected void Entitle(string activity, string progress) =>
        (text_name.Text, text_bar.Text) = (sc_language.Pair(language[CampaignText.Camp], activity), progress);

    /// <summary>Puts a line among the map's info lines, with the number of things gained if there are any.</summary>
    protected void Report(ReportText row, InfoColour colour, int gained = 0)
    {
        string line = Functions.GetColorText(language[row], script_global_game.color_info[(int)colour]);
        script_global_game.InfoAdd(gained == 0 ? line : line + Functions.GetColorText($" +{gained}", Color.Green));
    }

    protected Sprite? PictureOf(ClassInventoryItem item) => Functions.CreateSprite(script_info.objects[item.index].image_res.LoadAsync());
}
