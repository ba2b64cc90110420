// The choice of cameras, and watching others while the player has no soldier of his own.
public partial class sc_player
{
    private const int FreeCamera = (int)EnumCamera.free;
    private const float IdleCameraSeconds = 5;
    private const int MostSkipped = 10;

    public void NextCamera()
    {
        StepCamera();
        Prefs.SetInt(PrefKey.Camera, cam_index);
    }

    public void NextCameraBot()
    {
        if (script_camera.index == FreeCamera)
        {
            LeaveFreeCamera();
        }
        else
        {
            StepCamera();
        }
    }

    public void NextCameraFree()
    {
        if (script_camera.index == FreeCamera)
        {
            LeaveFreeCamera();
        }
        else
        {
            EnterFreeCamera();
        }
    }

    /// <summary>One button for all: through the presets, then into free flight if the level allows it, and round again.</summary>
    public void NextCameraBotOld()
    {
        bool following = script_camera.target.Alive();
        if (script_camera.index == FreeCamera)
        {
            cam_index = 0;
            LeaveFreeCamera();
        }
        else if (script_game.game_setting.free_camera && (!following || cam_index == cameras.Length - 1))
        {
            cam_index = 0;
            EnterFreeCamera();
        }
        else if (following)
        {
            StepCamera();
        }
    }

    public void NextCameraTarget() => WatchNeighbour(1);

    public void PrevCameraTarget() => WatchNeighbour(-1);

    private void StepCamera()
    {
        cam_index = (cam_index + 1) % cameras.Length;

        // On an engine the choice waits until he leaves it.
        if (script_camera.camera_type.target_type != EnumCameraTargetType.siege)
        {
            script_camera.SetCamera(ChosenCamera);
        }
    }

    private void EnterFreeCamera() => script_camera.SetCamera(FreeCamera);

    private void LeaveFreeCamera()
    {
        script_camera.SetCamera(ChosenCamera);
        NextCameraTarget();
    }

    private void Spectate()
    {
        bool watching = !script_camera.IsFree && script_game.man.Count > 0;
        script_input.input_free_cam.Active = script_camera.IsFree;
        script_input.input_spec_bot.Active = watching;
        script_input.input_next_round.Active = script_game is { game_mod: EnumGameMod.Standard, round_condition: EnumRoundCondition.play }
            && script_game.player_info.Alive() && script_game.player_info.team >= 0;
        var watched = script_camera.target_man;
        script_input.input_spec_profile.Active = watching && watched.Alive() && script_game.game_mod != EnumGameMod.Arena;
        if (!watching)
        {
            return;
        }

        if (script_input.input_spec_profile.Active)
        {
            ShowProfile(watched!);
        }

        if (!watched.Alive() && (timer_next_target += Time.Delta) > IdleCameraSeconds)
        {
            timer_next_target = 0;
            cam_spec_index = Rand.Range(0, script_game.man.Count);
            Watch(script_game.man[cam_spec_index]);
        }

        if (MouseSteers && Input.Pressed(Key.Mouse0))
        {
            PrevCameraTarget();
        }

        if (MouseSteers && Input.Pressed(Key.Mouse1))
        {
            NextCameraTarget();
        }
    }

    private void ShowProfile(sc_man man)
    {
        var (screen, record) = (script_input, man.player_info);
        var avatars = script_game.script_info_simple.avatar;
        screen.text_spec_name.Text = record.Alive() ? record.profile_name : man.unit.name_text;
        screen.text_spec_name.Color = script_game.team.AtOrNearest(man.team).color.color;
        screen.img_spec_avatar.Sprite = record.Alive()
            ? avatars[Math.Clamp(record.avatar, 0, avatars.Count - 1)].texture.GetSprite()
            : script_info.GetUnitAvatar(man.unit);
        if (man.IsArmed)
        {
            screen.img_spec_weapon.Sprite = man.current_weapon.info.image_res.GetSprite();
        }

        screen.img_health_profile.Color = Functions.GetColorHealth(man.health, man.health_max);
        var bar = screen.bar_profile_health.Entity;
        bar.LocalScale = bar.LocalScale.WithX(Maths.Lerp(bar.LocalScale.X, Share(man.health, man.health_max), 5 * Time.Delta));
    }

    private void WatchNeighbour(int step)
    {
        var men = script_game.man;
        if (men.Count == 0)
        {
            return;
        }

        var watched = script_camera.target_man;
        if (watched.Alive() && men.IndexOf(watched) is var place and >= 0)
        {
            cam_spec_index = place;
        }

        for (int skipped = 0; skipped < MostSkipped; skipped++)
        {
            cam_spec_index = (Math.Min(cam_spec_index, men.Count - 1) + step + men.Count) % men.Count;
            if (men[cam_spec_index] is var next && next.Alive() && !next.death && next != watched)
            {
                break;
            }
        }

        Watch(men[cam_spec_index]);
    }

    private void Watch(sc_man? man)
    {
        if (!man.Alive())
        {
            return;
        }

        script_camera.SetTarget(man.Entity);
        if (script_camera.index != ChosenCamera)
        {
            script_camera.SetCamera(ChosenCamera, man.Entity);
        }
    }
}
