// Where the player aims, the help that he gets with it, and the marks that show it.
public partial class sc_player
{
    private const float TargetSearchSeconds = 0.5f;
    private const float ChestHeight = 1.5f;
    private const float MarkerLift = 0.2f;

    /// <summary>Degrees a second. An enemy who runs past at arm's length would else whip the view around.</summary>
    private const float FastestAssist = 150;

    /// <summary>Picks the enemy that the aim assist turns to: the one most in view for a bow, the nearest ahead for a blade.</summary>
    public void FindEnemyDot()
    {
        aim_find_timer = 0;
        if (!script_man.Alive() || !find_enemy || !script_game.aim)
        {
            return;
        }

        script_man_enemy = null;
        if (script_man.team_enemy < 0 || script_man.team_enemy >= script_game.team.Count)
        {
            return;
        }

        bool ranged = IsRanged(script_man);
        float best = ranged ? 0.8f : script_man.script_horse.Alive() ? -10 : -5;
        foreach (var other in script_game.team[script_man.team_enemy].man)
        {
            if (!other.Alive() || other == script_man || other.death || other.team == script_man.team)
            {
                continue;
            }

            float score = ranged ? ScoreAsMark(script_man, other) : ScoreAsFoe(script_man, other);
            if (score > best && Sees(script_man, other))
            {
                (best, script_man_enemy) = (score, other);
            }
        }

        if (script_man_enemy.Alive())
        {
            script_man.Enemy(script_man_enemy);
        }
    }

    /// <summary>The target's health as a plain bar, for a screen without the canvas.</summary>
    public void OnGUI2()
    {
        if (script_game.pause || !script_man.Alive() || !script_man.Enabled || !script_camera.Entity.ActiveInScene
            || !find_enemy || !script_man_enemy.Alive() || script_man_enemy.health <= 0)
        {
            return;
        }

        var point = script_camera.main_camera.WorldToScreen(script_man_enemy.Entity.Position + Vector3.Up * 2);
        if (point.Z <= 0)
        {
            return;
        }

        int width = (Screen.Width + Screen.Height) / 30;
        var box = new Rect(point.X - width / 2, Screen.Height - point.Y - width / 5, width, width / 5);
        Gui.Color = Color.White;
        Gui.DrawTexture(box, textures[1]);
        Gui.Color = Color.Red;
        Gui.DrawTexture(box with { Width = width * (float)script_man_enemy.health / script_man_enemy.health_max }, textures[2]);
    }

    /// <summary>How far above a target's feet to aim so that an arrow falls into his chest.</summary>
    internal static float AimHeight(float distance, float rise)
    {
        float drop = distance * distance / 870;
        return ChestHeight + (rise > 15 ? drop * (rise / 410 + 1) : rise < -5 ? drop / (-rise / 450 + 1) : drop);
    }

    private float ScoreAsMark(sc_man man, sc_man other)
    {
        float distance = Vector3.Distance(man.Entity.Position, other.Entity.Position);
        if (distance >= man.current_weapon.kick_type.distance * (man.weapon_skill + 50))
        {
            return float.MinValue;
        }

        var eye = script_camera.camera_main_transform;
        var toward = (other.Entity.Position + Vector3.Up * ChestHeight - eye.Position).Normalized;
        return (1 - MathF.Min(distance / 2000, 1)) * Vector3.Dot(toward, eye.Forward);
    }

    private float ScoreAsFoe(sc_man man, sc_man other)
    {
        var way = other.Entity.Position - man.Entity.Position;
        bool ahead = MathF.Abs(Maths.DeltaAngle(script_camera.camera_main_transform.Forward.Heading, way.Heading)) < 30;
        return ahead ? -way.Length() : float.MinValue;
    }

    private bool Sees(sc_man man, sc_man other)
    {
        // His own shield is no reason not to see.
        var lift = Vector3.Up * ChestHeight;
        var mask = script_game.layer_mask_kick & ~LayerMask.Of(PlayerLayer, Layers.Shields);
        return man.LinecastPastSelf(man.Entity.Position + lift, other.Entity.Position + lift, out var hit, mask)
            && (hit.Root == other.Entity.Root || other.script_horse.Alive() && hit.Root == other.script_horse.Entity);
    }

    private void SwitchAimAssist()
    {
        if (!script_input.ui_but_aim.down_pressed)
        {
            return;
        }

        find_enemy = !find_enemy;
        script_input.ui_but_aim.pressing = find_enemy;
        Prefs.SetInt(PrefKey.Aim, find_enemy ? 1 : 0);
    }

    private void AimAtScreenCentre(sc_man man)
    {
        if (!script_camera.Entity.ActiveInScene)
        {
            return;
        }

        // The ray starts level with the soldier: a comrade who stands between him and the camera is not what he aims at.
        var eye = script_camera.camera_main_transform;
        float toSoldier = MathF.Max(0, Vector3.Dot(script_camera.camera_children.Position - eye.Position, eye.Forward));
        bool found = man.RaycastPastSelf(eye.Position + eye.Forward * toSoldier, eye.Forward, out var hit, 5000, layer_mask_cross);
        camera_ray_pos = found ? hit.Point : eye.Position + eye.Forward * 500;
        man.target_position = camera_ray_pos;
    }

    private void AssistAim(sc_man man)
    {
        if (aim_timer > 0)
        {
            aim_timer -= Time.Delta;
            return;
        }

        if (script_camera.view != Vector2.Zero)
        {
            aim_timer = 1;
        }

        if (!script_man_enemy.Alive() || !find_enemy || !man.fight)
        {
            return;
        }

        var (from, to) = (man.Entity.Position, script_man_enemy.Entity.Position);
        bool ranged = IsRanged(man);
        if (ranged)
        {
            float distance = Vector3.Distance(from, to);
            to += script_man_enemy.current_velocity * distance * 0.0166f + Vector3.Up * AimHeight(distance, to.Y - from.Y);
            from = script_camera.camera_children.Position;
            man.target_position = to;
        }

        var wanted = Quaternion.Look(to - from).Euler;
        float turn = Maths.DeltaAngle(script_camera.rotate_x, wanted.Y) * 5;
        script_camera.rotate_x += Math.Clamp(turn, -FastestAssist, FastestAssist) * Time.Delta;
        if (ranged)
        {
            script_camera.rotate_y = Maths.LerpAngle(script_camera.rotate_y, wanted.X, 5 * Time.Delta);
        }
    }

    private void UpdateTargetMarker(sc_man man)
    {
        // An engine is aimed whether or not its mark is shown.
        bool shown = false;
        var engine = man.script_siege;
        if (engine.Alive() && Commands(man, engine))
        {
            shown = AimEngine(engine, engine.target_point);
        }
        else if (find_enemy && script_man_enemy.Alive())
        {
            shown = MarkEnemy(script_man_enemy);
        }

        WindowKit.ShowObjectOf(target_plane, shown && Drel.sc_settings.instance.game_settings.visual_enemy);
    }

    private bool MarkEnemy(sc_man enemy)
    {
        var standing = enemy.script_horse.Alive() ? enemy.script_horse.Entity : enemy.Entity;
        if (target_plane.Alive())
        {
            PlaceMarker(target_plane, standing.Position, Quaternion.Identity, forEngine: false);
        }

        return true;
    }

    private static void PlaceMarker(sc_enemy_point marker, Vector3 place, Quaternion lie, bool forEngine)
    {
        marker.Entity.SetPose(place + lie * Vector3.Up * MarkerLift, lie);
        marker.Entity.LocalScale = new Vector3(forEngine ? 3 : 1);
        marker.arrow.Active = forEngine;
    }

    private void UpdateEnemyHealth()
    {
        var (holder, enemy) = (script_input.bar_enemy_health_parent, script_man_enemy);
        holder.Entity.Active = Drel.sc_settings.instance.game_settings.visual_enemy && find_enemy && enemy.Alive() && !enemy.death;
        if (!holder.Entity.Active)
        {
            return;
        }

        PointAt(holder, enemy!.Entity.Position + Vector3.Up * 2.5f);
        script_input.bar_enemy_health.Entity.LocalScale = new Vector3(Share(enemy.health, enemy.health_max), 1, 1);
    }

    private bool HasLanceCouched(sc_man man) => man.script_horse.Alive() && man.knight_spear && script_camera.Entity.ActiveInScene;

    private void UpdateCrosshairs(sc_man man)
    {
        script_input.cross_knight.Enabled = HasLanceCouched(man);
        script_input.cross.Enabled = !script_input.cross_knight.Enabled;
    }

    private void PlaceLanceMark(sc_man man)
    {
        if (!HasLanceCouched(man) || !man.weapon_controller.Alive())
        {
            return;
        }

        horse_cross_poss = man.weapon_controller.hit_point.Position;
        script_input.cross_knight.Rect.SetAnchor(script_camera.main_camera.WorldToScreen(horse_cross_poss).AsVector2() / Screen.Size);
    }
}
