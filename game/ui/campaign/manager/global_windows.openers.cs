using MapMode = Drel.wn_global_map.EnumMod;

// The windows that are opened with parameters, and the small services that windows ask of their manager.
public partial class global_windows
{
    public void OpenMap(MapMode _mod) => OpenMapWith(_mod);

    public void OpenMap(MapMode _mod, sc_clan_ai.ClassArmy _army) => OpenMapWith(_mod, _army);

    public void OpenMap(MapMode _mod, sc_global_unit _unit) => OpenMapWith(_mod, _unit);

    public void OpenDialog(EnumDialog _dialog, sc_global_unit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, ClassGlobalMapUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, ClassGlobalUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, ClassUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, ClassGlobalTypeUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, int _element, sc_global_unit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _element, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, int _element, ClassGlobalMapUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _element, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, int _element, ClassGlobalUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _element, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, int _element, ClassUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _element, _unit, _interior, null), _back);

    public void OpenDialog(EnumDialog _dialog, int _element, ClassGlobalTypeUnit _unit, bool _back, int _interior) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _element, _unit, _interior, null), _back);

    /// <summary>Opens the list of soldiers or prisoners.</summary>
    public void OpenUnits(
        EnumGwnTypeUnits mode, ClassGlobalMapUnit owner, List<ClassGlobalTypeUnit> entries, int priceFactor, int backdrop = Backdrop.Camp)
    {
        (type_units, global_unit, global_units, unit_price) = (mode, owner, entries, priceFactor);
        body_screen_interior = backdrop;
        OpenWindow(EnumGWN.units, true);
    }

    /// <summary>Shows the soldiers of an army or a place that the player has picked from a list.</summary>
    public void OpenSquadOf(sc_global_unit? piece)
    {
        if (!piece.Alive())
        {
            return;
        }

        back_level = (int)EnumGWN.unit_info;
        OpenUnits(EnumGwnTypeUnits.squad_other, piece.global_unit, piece.global_unit.unit, Drel.wn_squad_units.SoldierPrice);
    }

    public void OpenExchangeUnits(sc_global_unit _unit_0, sc_global_unit _unit_1, int _interior)
    {
        (squad_global_unit_0, squad_global_unit_1, body_screen_interior) = (_unit_0, _unit_1, _interior);
        OpenWindow(EnumGWN.units_town, true);
    }

    /// <summary>Shows a message under picture <paramref name="_image"/> of <see cref="images_info"/>.</summary>
    public void OpenInfo(string _text, string _help, int _image, bool _save)
    {
        (text_info, text_info_help, text_image, save_after_close) = (_text, _help, images_info.Load(_image), _save);
        text_clans = null;
        OpenWindow(EnumGWN.image_info, true);
    }

    public void OpenInfo(string _text, string _help, bool _save)
    {
        (text_info, text_info_help, save_after_close) = (_text, _help, _save);
        OpenWindow(EnumGWN.text_info, true);
    }

    /// <summary>Asks a question; a yes runs action <paramref name="action"/> in the next frame.</summary>
    public void Ask(MessageText row, int action)
    {
        (help_index, apply_index) = ((int)row, action);

        // What an earlier window left here must not follow the answer to one of the manager's own questions.
        if (action >= ClaimCrown)
        {
            back_level = -1;
        }

        OpenWindow(EnumGWN.help, true);
    }

    /// <summary>Gives a notice.</summary>
    public void Notify(MessageText row)
    {
        help_index = (int)row;
        OpenWindow(EnumGWN.help1, true);
    }

    /// <summary>Saves the campaign a moment later, so that the saving mark is seen first.</summary>
    public void SaveSoon()
    {
        const float Delay = 0.1f;
        script_game.VisualSave();
        script_info.Invoke(nameof(sc_info.Save), Delay);
    }

    public void SiegeCamp()
    {
        global_unit_1.script_build!.Siege(script_game.script_unit);
        MakeCamp();
        OpenWindowFon(EnumGWindowFon.siege);
    }

    public void SiegeCampFalse() => script_game.script_unit_move.Camp(false);

    /// <summary>The army halts and pitches its tents, and the map runs again.</summary>
    public void MakeCamp()
    {
        script_game.script_unit_move.Stop();
        script_game.script_unit_move.Camp(true);
        Close();
    }

    /// <summary>The place of the last contact; none before the first.</summary>
    public sc_global_unit? GetCurrentBuild() => global_unit_1.Alive() ? global_unit_1.global_unit.script_unit : null;

    public int CalculateUnitsPower(List<sc_global_unit> _units) => _units.Sum(unit => unit.power);

    public void LoadScene()
    {
        script_info_simple.SetGameMod(EnumGameMod.Empty);
        script_info_simple.LoadScene(scene, true);
    }

    /// <summary>Saves before the player goes where the map ends. If the disk refuses, he stays where he is and is told.</summary>
    public bool SaveToLeaveMap()
    {
        bool saved = script_info.SaveAndWait();
        if (!saved)
        {
            Help(sc_info.FailedSaveMessage);
        }

        return saved;
    }

    public bool PrepareToLeaveMap()
    {
        if (!SaveToLeaveMap())
        {
            return false;
        }

        script_game.BootyClear();
        script_game.SetLandscapeBuild();
        return true;
    }

    /// <summary>Leaves the map for the visited town: -1 starts in its street, another number behind that door.</summary>
    public void WalkIntoTown(int startPoint)
    {
        script_game.script_fight.interior_start_point = startPoint;
        script_game.script_fight.interior = unit_1[0].script_build!.build.interior;
        script_game.script_fight.arena = unit_1[0].script_build!.arena;
        script_game.script_fight.LoadBuildInfo(unit_1[0].index, script_info);
        script_game.script_fight.build_info.hired = unit_1[0].script_build!.hired;
        if (!PrepareToLeaveMap())
        {
            return;
        }

        script_info_simple.SetGameMod(EnumGameMod.LevelInterior);
        script_info_simple.LoadScene(scene, true);
    }

    public void SetOptFPS()
    {
        if (script_game.Entity.Get<sc_fps>() is var label && label.Alive())
        {
            label.DrawFPS();
        }
    }

    public void SetOptPostProcess()
    {
        if (camera_transform.Alive() && camera_transform.GetInChildren<Camera>(includeInactive: true) is var camera && camera.Alive())
        {
            camera.PostProcessing = Prefs.GetInt(PrefKey.PostProcessing) == 1;
        }
    }

    private void OpenMapWith(MapMode mode, params object[] subject)
    {
        if (OpenWindow(EnumGWN.map, true) is var map && map.Alive())
        {
            map.SetMod((int)mode, subject);
        }
    }

    private void OpenDialog(Action<sc_dialog> load, bool returns)
    {
        load(sc_dialog.instance);
        OpenWindow(EnumGWN.dialog, true);
        back = returns;
    }
}
