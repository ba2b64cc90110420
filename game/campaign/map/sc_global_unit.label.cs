/// <summary>A map object's name and banner, and whether it is near enough to be shown.</summary>
public partial class sc_global_unit
{
    /// <summary>What a name begins with; the label shows a picture for each.</summary>
    public const string ArenaSign = "\U0001F60D ", KingSign = "\U0001F60A ", WarlordSign = "\U0001F60B ";

    private const float SightDistance = 150;
    private const int TownFontSize = 40;
    private const int FightFontSize = 13;

    public string GetName() => global_unit.name_text;

    /// <summary>
    /// Gives one number when nobody is wounded and two otherwise: 40 fit of 40 reads "40", 35 fit
    /// of 40 reads "35/40".
    /// </summary>
    public string GetSoldiersCount() => IsRestoreSoldiers()
        ? Phrases.Of($"{global_unit.unit_count}")
        : Phrases.Of($"{global_unit.unit_alive_count}/{global_unit.unit_count}");

    public string GetNameSoldiers() => Phrases.Of($"{GetName()} - {GetSoldiersCount()}");

    public string GetNameSoldiers2() => Phrases.Of($"{GetName()} ({GetSoldiersCount()})");

    /// <summary>
    /// Reads the clan's colour, so the record's clan must be set first; NewClan assigns it just
    /// before calling here.
    /// </summary>
    public void SetColor()
    {
        color = GetClan().color;
        LoadName();
    }

    public void LoadName()
    {
        ActivateKing();
        ActivateFlag();
        if (global_unit.type == EnumGlobalUnitType.TownCastle)
        {
            // Must be set before HangLabel, which copies font_size onto the label.
            font_size = TownFontSize;
        }

        name_text_tmp.Color = color;
        HangLabel();
    }

    public void LoadNameText()
    {
        var language = script_info.language;
        // An index below 1 means the record carries its own name; otherwise the name is looked up
        // through script_info.
        string name = global_unit.name_index < 1 ? global_unit.name : script_info.GetGlobalUnitName(global_unit);
        global_unit.name_text = global_unit.name_index_near < 1
            ? name
            : $"{name} ({language.unit_name[global_unit.name_index_near]})";
    }

    public void DrawName()
    {
        name_text_tmp.Text = name_text = Phrases.Of($"{Sign()}{GetName()}-{GetSoldiersCount()}");
        if (fight.Alive())
        {
            // Only the size changes here. The first DrawName after the fight goes through
            // HangLabel and brings the usual size back.
            name_text_tmp.FontSize = FightFontSize;
        }
        else
        {
            HangLabel();
        }
    }

    public void ActivateName(bool on) => name_text_tmp.Entity.Active = on && global_unit.attack && !script_game.pause;

    /// <summary>A title changes nothing on the figure: the label shows it by itself.</summary>
    public void ActivateKing()
    {
    }

    public void ActivateFlag()
    {
        // Banner numbers start at 1: zero or less hides the flag, and no picture is loaded for it.
        int banner = script_info.BannerOf(global_unit);
        flag_ob.Active = banner > 0;
        if (flag_ob.Active)
        {
            flag_ob.Get<MeshRenderer>()!.OwnMaterial.MainTexture = script_info.flag[banner].res_image.Load();
        }
    }

    public void InCamera()
    {
        float distance = DistanceTo(script_game._camera.Position);
        draw_name = distance < SightDistance;
        if (script_move.Alive())
        {
            script_move.HideIcon(draw_name);
        }

        // A hidden object still shows its name while it fights, unlike in ActivateComponents,
        // where hide alone is enough to suppress it.
        ActivateName(draw_name && (!hide || fight.Alive()));
        camera_timer = 0;
        // The random part keeps objects at like distances from all asking in the same frame. At
        // distance 300 the wait is 3 plus up to 2; from 1000 on the first part stays at 10.
        camera_timer_max = SecondsUnseen(distance) + Rand.Range(0f, 2f);
    }

    /// <summary>What is far from the camera asks less often whether it has come near.</summary>
    public static float SecondsUnseen(float distance) => MathF.Min(distance / 100, 10);

    /// <summary>
    /// The first match wins: an arena hides any title, and a king whose clan holds no building gets
    /// no king's sign but is still tested as a warlord.
    /// </summary>
    private string Sign()
    {
        if (script_build.Alive() && script_build.arena > 0)
        {
            return ArenaSign;
        }

        if (IsKing() && GetClan().building.Count > 0)
        {
            return KingSign;
        }

        return IsWarlord() ? WarlordSign : "";
    }

    private void HangLabel()
    {
        // The height grows with the figure so that the label clears it: a scale of 3 hangs it 4
        // units up.
        name_text_tmp.Entity.LocalPosition = Vector3.Up * (global_unit.scale + 1);
        (name_text_tmp.FontSize, name_text_tmp.Bold, name_text_tmp.Underline) = (font_size, true, false);
    }
}
