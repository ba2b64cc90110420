// Teams, and how soldiers and horses come onto the field.
public partial class sc_game
{
    public const int TownBot = 1;

    private const int SpawnTries = 100;
    private const int BattleBot = 0;
    private const int FirstCatapultItem = 91;
    private const int DefendingPercent = 80;

    /// <summary>Puts the local player into a team; a number past the last team makes him a spectator.</summary>
    public void SetTeam(int _team)
    {
        player_team = team.HasIndex(_team) ? _team : -1;
        if (player_info.Alive())
        {
            player_info.team = player_team;
        }

        LoadModUnits();
    }

    public void OpenUnitsWindow()
    {
        if (game_mod.HasRounds)
        {
            LoadModUnits();
            OpenWindow(EnumWindow.units);
        }
    }

    public void OpenShopWindow()
    {
        if (game_mod.HasRounds)
        {
            OpenWindow(EnumWindow.shop);
        }
    }

    public void SpawnMe()
    {
        // A choice that was left open when the field began to be cleared is offered again for the next round.
        if (!player_info.Alive() || player_info.team < 0 || round_condition == EnumRoundCondition.clear_scene)
        {
            return;
        }

        if (game_mod.HasBots && !player_info.script_man.Alive())
        {
            SpawnUnit(player_info);
        }

        player_info.chosen = true;
        player_info.buyed = true;
    }

    /// <summary>Enters the battle, by way of the shop when asked and there is money to spend.</summary>
    public void SpawnAndPlay(bool _check_shop)
    {
        if (_check_shop && player_info.Alive() && player_info.money > 0)
        {
            OpenShopWindow();
            return;
        }

        SpawnMe();
        PlayGameOffline();
    }

    /// <summary>Gives a player or bot a soldier somewhere in his team's spawn area.</summary>
    public void SpawnUnit(sc_player_info? _player_info)
    {
        if (!_player_info.Alive() || !team.HasIndex(_player_info.team))
        {
            return;
        }

        var record = _player_info;
        var area = game_setting.spawn_area[(spawn_area + record.team) % game_setting.spawn_area.Length];
        (var position, var rotation) = FindSpawnPlace(area, turnedWithArea: true);
        if (!record.player && !EquipBot(record))
        {
            return;
        }

        var soldier = CreateUnit(
            record.unit, record.unit_clan, record.unit_type, position, rotation, record.player, record.team, null, BattleBot, true,
                !connected);
        soldier.SetPlayerInfo(record);
        soldier.SetName(record.profile_name);
        soldier.UnDamaged(true);
        soldier.Introduce();
        record.MarkAlive();
        GiveOrders(soldier);
    }

    /// <summary>Sends him to a post, if his side has any.</summary>
    public void GiveOrders(sc_man soldier)
    {
        var area = game_setting.spawn_area[(spawn_area + soldier.team) % game_setting.spawn_area.Length];
        if (area.defence && !fight.attack_defenders)
        {
            soldier.Defence(DefendingPercent, 0);
        }

        if (area.attack)
        {
            soldier.Attack(100);
        }
    }

    public sc_horse? SpawnHorse(int _index, int _team)
    {
        (var position, var rotation) = FindSpawnPlace(SpawnAreaOf(team[_team]), turnedWithArea: false);
        return IsHorseItem(_index) ? CreateHorse(_index, position, rotation) : null;
    }

    /// <summary>The one door through which every soldier enters a battle. Returns him before he has started.</summary>
    /// <param name="_type_bot">Who drives him unless he is the player: 0 a battle bot, 1 a townsman, anything else nobody.</param>
    public sc_man CreateUnit(
        ClassGlobalUnit? _unit, int _clan, int _type, Vector3 _pos, Vector3 _rot, bool _player, int _team, ClassFU? _fu,
        int _type_bot, bool _team_point, bool _lod_controller)
    {
        _unit ??= script_info.clan[_clan].units[_type];
        var rotation = Quaternion.FromEuler(_rot);
        var body = _player ? NetObjects.CreateOwn(man_object, _pos, rotation) : NetObjects.CreateForRoom(man_object, _pos, rotation);
        var soldier = body.Get<sc_man>()!;
        soldier.script_game = this;
        soldier.script_info = script_info;
        soldier.script_fight = _type_bot == BattleBot ? scrip_fight : null;
        soldier.script_arena = script_arena;
        soldier.fight_unit = _fu ?? soldier.fight_unit;
        soldier.unit = _unit;
        soldier.clan = _clan;
        soldier.type = _type;
        soldier.player_name = _unit.name_text = script_info.GetUnitName(_unit);
        soldier.lod_controller = _lod_controller && !_unit.hero;
        if (_player)
        {
            MakeLocalPlayer(soldier, _rot);
        }
        else
        {
            AddDriver(soldier, _type_bot);
        }

        soldier.team_point = _team_point || CurrentMode.team_points;
        soldier.SetTeam(_team);
        soldier.CreateMan();
        if (_player && script_player.Alive())
        {
            script_player.SetPlayer(soldier);
        }

        return soldier;
    }

    public sc_horse CreateHorse(int _index, Vector3 _pos, Vector3 _rot)
    {
        float[] stats = script_info.objects[_index].info;
        var created = NetObjects.CreateForRoom(horse_object, _pos, Quaternion.FromEuler(_rot)).Get<sc_horse>()!;
        created.script_game = this;
        created.horse = _index;
        created.health = created.health_max = (int)stats[0];
        created.speed = stats[1];
        created.quckly = stats[2];
        return created;
    }

    /// <summary>Copies the given template, or else the one of that name, where the template itself stands.</summary>
    public Entity? CreateObjectRes(string _object, Template? _set_object) =>
        string.IsNullOrEmpty(_object) ? null : (_set_object ?? Resources.Load<Template>(_object))?.Instantiate();

    public void SortTeamSoldierPoints()
    {
        foreach (var area in game_setting.spawn_area)
        {
            SortSoldierPoints(area, true);
            SortSoldierPoints(area, false);
        }
    }

    /// <summary>Orders the posts as they are to be manned: ambushes and those nearest the enemy first.</summary>
    public void SortSoldierPoints(ClassSpawnArea _team, bool _archers)
    {
        var enemy = _team.enemy_direction_point.Alive() ? _team.enemy_direction_point : _team.enemy_point;
        if (!enemy.Alive())
        {
            return;
        }

        var posts = _archers ? _team.archer_points : _team.swordsman_points;
        List<ClassTeamSoldierPoint> remaining = [.. posts];
        posts.Clear();
        while (remaining.Count > 0)
        {
            posts.Add(remaining.TakeAt(NextPost(remaining, enemy.Position)));
        }
    }

    /// <summary>Whether a man or a horse can stand there, or an engine that looks along <paramref name="engine"/>.</summary>
    public static bool HasRoom(Vector3 ground, Vector3 engine = default)
    {
        const float horseLength = 1, engineLength = 2, engineWidth = 1.8f;
        var along = engine.Flat * engineLength;
        return Physics.IsClear(ground - along, ground + along, engine == default ? horseLength : engineWidth, Layers.Obstacles);
    }

    /// <summary>A free spot of ground in a spawn area, with the area's angles; after many tries any spot will do.</summary>
    private (Vector3 Position, Vector3 Rotation) FindSpawnPlace(ClassSpawnArea spawnArea, bool turnedWithArea, bool engine = false)
    {
        var position = Vector3.Zero;
        var rotation = Vector3.Zero;
        float height = game_setting.spawn_height;
        for (int attempt = 0; attempt < SpawnTries; attempt++)
        {
            var area = Rand.Pick(spawnArea.area);
            var offset = new Vector3(Rand.Range(-area.width, area.width), 0, Rand.Range(-area.height, area.height));
            position = turnedWithArea ? area.Entity.PointToWorld(offset) : area.Entity.Position + offset;
            rotation = area.Entity.Euler;
            if (Physics.Raycast(position + Vector3.Up * height, Vector3.Down, out var hit, height * 2, layer_mask_kick)
                && IsFreeGround(hit) && HasRoom(hit.Point, engine ? area.Entity.Forward : default))
            {
                return (hit.Point, rotation);
            }
        }

        return (position, rotation);
    }

    /// <summary>Not a soldier, a horse or an engine, nor water or the top of a tree.</summary>
    private bool IsFreeGround(in RayHit hit) => layer_mask_spawn.Has(hit.Entity.Layer) && !hit.Root.Get<sc_unit>().Alive();

    private static int NextPost(List<ClassTeamSoldierPoint> posts, Vector3 enemy)
    {
        int pick = 0;
        float best = 10000;
        for (int index = 0; index < posts.Count; index++)
        {
            float distance = Vector3.Distance(posts[index].position, enemy);
            if (distance < best || posts[index].ambush)
            {
                (pick, best) = (index, distance);
            }
        }

        return pick;
    }

    private void AddTeam(ClassTeam side, int slot)
    {
        side.name_row = team_info[slot].all_mod.name;
        side.color = team_color[CurrentMode.team[slot].color];
        team.Add(side);
    }

    private void MakeLocalPlayer(sc_man soldier, Vector3 rotation)
    {
        script_man = soldier;
        soldier.player = true;
        soldier.is_player = true;
        soldier.update_foot_steps = true;
        if (script_camera.Alive())
        {
            script_camera.Entity.Euler = rotation;
        }
    }

    private void AddDriver(sc_man soldier, int kind)
    {
        if (kind == BattleBot)
        {
            soldier.script_bot = soldier.Entity.Add(new sc_bot { script_man = soldier, script_game = this });
        }
        else if (kind == TownBot)
        {
            soldier.script_bot_town = soldier.Entity.Add(new sc_bot_town { script_man = soldier, script_game = this });
            soldier.update_foot_steps = true;
        }
    }

    private bool IsHorseItem(int item) => script_info.objects.HasIndex(item) && script_info.objects[item].info.Length >= 3;

    private void SpawnNextBotOfRound()
    {
        var next = all_player_info.Find(static record => IsWaitingBot(record) && record.awaited);
        create_units = !next.Alive();
        if (next.Alive())
        {
            next.awaited = false;
            SpawnUnit(next);
        }
    }

    private void RespawnNextBot()
    {
        current_pi = current_pi + 1 < all_player_info.Count ? current_pi + 1 : 0;
        if (all_player_info.Count > 0 && IsWaitingBot(all_player_info[current_pi]) && all_player_info[current_pi].ready)
        {
            SpawnUnit(all_player_info[current_pi]);
        }
    }

    private static bool IsWaitingBot(sc_player_info record) => record.Alive() && !record.player && !record.script_man.Alive();

    /// <summary>Replaces lost spare horses and engines: about once a minute, or at once in the mode without respawns.</summary>
    private void RunTopUp()
    {
        if (create_timer > 0)
        {
            create_timer -= DeltaTime;
            return;
        }

        for (int index = 0; index < team.Count; index++)
        {
            TopUpCatapults(index);
        }

        for (int index = 0; index < team.Count; index++)
        {
            TopUpHorses(index);
        }

        if (MenuEntry.catapults)
        {
            RefillDefenceSlots();
        }

        if (game_mod != EnumGameMod.Standard)
        {
            create_timer = Rand.Range(60f, 65f);
        }
    }

    private void TopUpCatapults(int teamIndex)
    {
        if (!MenuEntry.catapults || !game_setting.catapults || !SpawnAreaOf(team[teamIndex]).catapults)
        {
            return;
        }

        var spare = team_controll[teamIndex].catapult;
        spare.DropDestroyed();
        for (int missing = catapults - spare.Count; missing > 0; missing--)
        {
            var engine = SpawnSiege(RandomCatapultItem(), teamIndex);
            if (engine.Alive())
            {
                engine.SetTeamSpawn(teamIndex);
            }
        }
    }

    /// <summary>One of the catalogue's two catapults.</summary>
    public static int RandomCatapultItem() => FirstCatapultItem + Rand.Range(0, 2);

    private void TopUpHorses(int teamIndex)
    {
        if (!MenuEntry.horses || !game_setting.horses || ClanOffer(teamIndex) is not { horse.Length: > 0 } offer)
        {
            return;
        }

        var spare = team_controll[teamIndex].horse;
        spare.DropDestroyed();
        for (int missing = horses - spare.Count; missing > 0; missing--)
        {
            var spawned = SpawnHorse(Rand.Pick(offer.horse), teamIndex);
            if (spawned.Alive())
            {
                spawned.SetTeamSpawn(teamIndex);
            }
        }
    }
}
