// How a soldier enters the battle: his numbers, team, name and start point.
public partial class sc_man
{
    private const float BoneSearchRadius = 10;

    /// <summary>Small letters in the full team colour drown in their dark outline.</summary>
    private const float NamePallor = 0.45f;

    /// <summary>
    /// Of his whole body, these bones' parts are seen in the first person:
    /// a shoulder would fill a corner of the picture.
    /// </summary>
    private static readonly string[] Arms = ["forearm.L", "forearm.R", "hand.L", "hand.R"];

    protected override void OnCreate()
    {
        this_transform = Entity;
        rigid_body = Entity.Get<Body>()!;
        if (optimize_grounded)
        {
            OptimizeGrounded(true);
        }
    }

    protected override void OnStart()
    {
        FindServices();
        script_fight = sc_fight.instance;
        LoadParams();
        SetUnit(unit);
        if (is_mine)
        {
            SetPosition();
        }

        StartFootMaterial();
        TakeOverPose();
        Interpolate(true);
        Invoke(nameof(StartTimers), 0.1f);
        if (!death)
        {
            script_game.man.Add(this);
        }
    }

    protected override void OnDestroy()
    {
        c_helmet = c_boot_l = c_boot_r = c_head = c_hair = gauntle_l = gauntle_r = null;
        shield = shield_hide = shield_point = null;
        current_weapon = null!;
        weapon.Clear();

        // Whoever leaves a room takes his soldier with him alive.
        LeaveTheLists();
    }

    /// <summary>Starts the counters at random, so that soldiers who enter together do their costly work on different ticks.</summary>
    public void StartTimers()
    {
        lod_kick_timer = Rand.Range(0f, 1f);
        grounded_ray_timer = Rand.Range(0f, 1f);
        update_timer_01 = Rand.Range(0, 60);
        update_timer_5 = Rand.Range(0, 60);
        timer_5 = Rand.Range(0f, 5f);
        update_lod_timer_0 = Rand.Range(-60, 0);
        start_timers = true;
    }

    public void LoadParams() => script_game.AddShadow(shadow);

    public void SetShadow() => script_game.SetShadow(shadow, shadow_index);

    public void SetUnit(ClassGlobalUnit _unit)
    {
        unit = _unit;
        health_max = script_info.GetSkillFactor(EnumSkill.Health) * Math.Clamp(unit.GetSkill(EnumSkill.Health), 1, 100);
        health = unit.hero ? unit.health : health_max;
        power = unit.GetBaseSkill(EnumBaseSkill.Strength);
        agility = unit.GetBaseSkill(EnumBaseSkill.Agility);

        int endurance = unit.GetSkill(EnumSkill.Endurance);
        int restoredPercent = script_game.settings.restore_stamina;
        stamina_max = endurance * script_info.GetSkillFactor(EnumSkill.Endurance) + 100;
        stamina = stamina_max;
        restore_stamina = stamina_max * (restoredPercent * 100 + (100 - restoredPercent) * endurance) / 10000;
        breath_stamina = stamina_max * script_game.settings.breath_stamina / 100;
        SetAnimatorParams();
    }

    public void SetTeam(int _team)
    {
        team = old_team = _team;
        team_enemy = Math.Abs(_team - 1);
        if (player)
        {
            Physics.IgnoreLayers(BattleLayers.LocalPlayer, BattleLayers.Weapons(team), true);
            Physics.IgnoreLayers(BattleLayers.LocalPlayer, BattleLayers.Weapons(team_enemy), false);
        }
        else
        {
            Entity.Layer = BattleLayers.Fighters(team);
        }

        if (script_horse.Alive())
        {
            script_horse.SetTeam(team);
        }

        ShowTeamPoint();

        if (weapon_controller.Alive())
        {
            weapon_controller.Entity.Layer = BattleLayers.Weapons(team);
        }

        WearLivery();
        foreach (var side in script_game.team)
        {
            side.man.Remove(this);
        }

        InsertTeam();
    }

    /// <summary>Shows or hides his team's mark as the mode or the options want it.</summary>
    public void ShowTeamPoint()
    {
        if (script_squad_gui.Alive())
        {
            script_squad_gui.SetTeam(script_game, team, team_point && !player);
        }
    }

    /// <summary>Moves the soldier to the end of his team's list, where enemy searches reach him last.</summary>
    public void InsertTeam()
    {
        if (!HasTeam)
        {
            return;
        }

        var comrades = script_game.team[team].man;
        comrades.Remove(this);
        comrades.Add(this);
    }

    private bool HasTeam => team >= 0 && team < script_game.team.Count;

    public void SetName(string _name)
    {
        player_name = _name;
        SetName();
    }

    public void SetName()
    {
        if (!text_name.Alive() || !HasTeam)
        {
            return;
        }

        text_name.Text = player_name;
        text_name.Color = Maths.Lerp(script_game.team[team].color.color, Color.White, NamePallor);
        if (text_name_fon.Alive())
        {
            text_name_fon.Text = player_name;
        }

        if (!player)
        {
            text_name.Entity.Active = true;
        }
    }

    public void SetPlayerInfo(sc_player_info _player_info)
    {
        player_info = _player_info;
        _player_info.script_man = this;
        _player_info.awaited = false;
    }

    public void AddScriptBot() => script_bot = Entity.Add(new sc_bot { script_game = script_game, script_man = this });

    /// <summary>Puts the soldier on one of his team's start points (in a tower, on a ship), if the level has any for him.</summary>
    public void SetPosition()
    {
        var level = script_game.game_setting;
        if (team < 0 || team >= script_game.team_controll.Count || !level.water_fight && fight_unit.support)
        {
            return;
        }

        bool takesPoint = level.start_spawn_points || (player ? script_game.in_tower_active : Rand.OneIn(2));
        if (!takesPoint || ChooseStartPoints() is not { Count: > 0 } points)
        {
            return;
        }

        int chosen = Rand.Range(0, points.Count);
        var point = points[chosen];
        points.RemoveAt(chosen);

        // The tower that offered it may have been destroyed since.
        if (point.Alive())
        {
            HoldAt(point);
        }
    }

    public void SetPosition(Vector3 _position, bool _update)
    {
        this_transform.Position = _position;
        ray_position_lerp = _position.Y;
        normal_point.Y = _position.Y;
    }

    /// <summary>Lets turning and grounding go on from where he stands now, after something else has placed him.</summary>
    public void TakeOverPose()
    {
        temp_angle = this_transform.Euler.Y;
        SetPosition(this_transform.Position, false);

        // He may have been left high up in a saddle; without a ray he would stand on the air for seconds.
        grounded_ray_timer = RayDue;
    }

    /// <summary>With ray grounding the capsule is lifted clear of the ground and rays hold the soldier up, which is far cheaper.</summary>
    public void OptimizeGrounded(bool _enabled)
    {
        optimize_grounded = _enabled;
        if (_enabled)
        {
            ray_position_lerp = this_transform.Position.Y;
        }
        else
        {
            rigid_body.Constraints = rb_constraints;
        }

        capsule_collider.Center = new Vector3(0, _enabled ? 1.05f : 0.9f, 0);
        capsule_collider.Height = _enabled ? 1.5f : 1.8f;
    }

    /// <summary>Whether heights and turns go through the physics body; with a step every tick there is nothing to smooth.</summary>
    public void Interpolate(bool _interpolate) => interpolate = _interpolate;

    public void IsKinematic(bool _iskinematic)
    {
        rigid_body.IsKinematic = _iskinematic;
        capsule_collider.Enabled = !_iskinematic;
    }

    public void SetVisible(bool _visible)
    {
        if (visibling && visibled != _visible)
        {
            visibled = _visible;
            WindowKit.Show(transform_child, _visible);
        }
    }

    /// <summary>Takes all but his arms, and what his hands hold, out of the way of a first-person camera.</summary>
    public void FPS(bool _activate)
    {
        fps = _activate;
        if (head.Alive())
        {
            head.LocalScale = _activate ? Vector3.Zero : Vector3.One;

            // Face, hair and helmet are bent by the skeleton, which knows no scale.
            head.Active = !_activate;
        }

        ActivateGauntles(!_activate);
        if (transform_child.Alive())
        {
            transform_child.Get<Figure>()!.ShowOnly(_activate ? Arms : []);
        }
    }

    public Entity? FindNearBone(Vector3 _pos)
    {
        Entity? nearest = null;
        float least = BoneSearchRadius;
        foreach (var candidate in bone)
        {
            float distance = Vector3.Distance(candidate.Position, _pos);
            if (distance < least)
            {
                least = distance;
                nearest = candidate;
            }
        }

        return nearest;
    }

    public void ActivateSphere()
    {
        WindowKit.Show(sphere, true);
        Invoke(nameof(HideSphere), 0.02f);
    }

    private void HideSphere() => WindowKit.Show(sphere, false);

    private List<Entity>? ChooseStartPoints()
    {
        var control = script_game.team_controll[team];
        bool meleePoint = control.man_points.Count > 0
            && (weapon.Count > 1 && Rand.OneIn(2) || !HoldsRangedWeapon || script_game.game_setting.start_spawn_points);
        return meleePoint ? control.man_points : HoldsRangedWeapon ? control.archer_points : null;
    }

    /// <summary>Has him ride on a point until that is hidden.</summary>
    public void HoldAt(Entity point)
    {
        float yaw = point.Euler.Y;
        this_transform.Position = point.Position;
        this_transform.Euler = new Vector3(0, yaw, 0);
        rigid_body.IsKinematic = true;
        position_point = point;
        set_position = true;
        if (player && script_game.script_camera.Alive())
        {
            script_game.script_camera.SetRotationHor(yaw);
        }

        if (script_bot.Alive())
        {
            script_bot.other_doing = true;
        }
    }

    private void FollowStartPoint()
    {
        if (position_point.Alive() && position_point.ActiveInScene)
        {
            this_transform.Position = position_point.Position;
            return;
        }

        if (script_bot.Alive())
        {
            script_bot.other_doing = false;

            // Who has been landed behind the walls has no use for his post before them.
            script_bot.doing = script_bot.doing == EnumBotDoing.tactic_attack ? EnumBotDoing.attack : script_bot.doing;
        }

        rigid_body.IsKinematic = false;
        position_point = null;
        set_position = false;
        check_grounded_timer = 20;
        TakeOverPose();
        Grounded(false);
        VoiceAttack(50, 10);
    }

    private static void Discard(ref Entity? model)
    {
        if (model.Alive())
        {
            model.Destroy();
        }

        model = null;
    }

    /// <summary>How far to the right of his nose a place lies, -180 to 180 degrees.</summary>
    private float BearingOf(Vector3 place) =>
        Functions.AngleSingle180((place - this_transform.Position).Heading - this_transform.Euler.Y);
}
