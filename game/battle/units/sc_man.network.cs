// The soldier online: how a copy learns who it is and follows its owner's numbers, and what he carries on every device.
public partial class sc_man
{
    public const int BombObject = 4;

    public void RequestParams()
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(RequestParamsNet), NetTarget.Owner, Network.LocalPlayer);
        }
    }

    [Remote(Caller.Anyone)]
    public void RequestParamsNet(NetPlayer _target)
    {
        // The question may come back to the one who asked it, when the master whom it was meant for has left.
        if (net_view.Alive() && _target == Network.Sender && _target != Network.LocalPlayer)
        {
            net_view.Send(nameof(SendParamsNet), _target, player_name, is_player, clan, type, RecordId);
        }
    }

    /// <summary>Tells once who he is and how he is equipped: whoever had to ask might find nobody left who can answer.</summary>
    public void Introduce()
    {
        if (net_view.TrySend(nameof(SendParamsNet), NetTarget.OthersAndLater, player_name, is_player, clan, type, RecordId) && !is_player)
        {
            net_view!.SendState();
        }
    }

    [Remote(Caller.OwnerOrMaster, Describes = true)]
    public void SendParamsNet(string _name, bool _is_player, int _clan, int _type, int _pi_id)
    {
        FindServices();
        if ((uint)_clan >= script_info.clan.Count || (uint)_type >= script_info.clan[_clan].units.Length)
        {
            return;
        }

        set_params = true;

        // A player's soldier is his own and a bot the room's, whatever is said.
        is_player = net_view.BelongsToAPlayer;
        clan = _clan;
        type = _type;
        SetUnit(script_info.GetClanUnit(_clan, _type));
        SetName(PeerText.Plain(_name));
        SetPlayerInfoNet(_pi_id);

        // The stream may have been quicker than this answer, and have given him the head and the skill of a nobody.
        CreateHead(current_head, current_hair, current_beard, 0, 0, 0);
        if (IsArmed)
        {
            ReadWeaponSkills();
        }
    }

    [Remote(Caller.OwnerOrMaster)]
    public void SetPlayerInfoNet(int _viewID)
    {
        var view = _viewID >= 1 ? NetView.Find(_viewID) : null;
        var record = view.Alive() ? view.Entity.Get<sc_player_info>() : null;

        // Whoever says it, a soldier goes with a record of the same owner: a player's with his own, and a bot's with a bot's.
        if (view.Alive() && record.Alive() && net_view.Alive() && view.Owner == net_view.Owner)
        {
            SetPlayerInfo(record);
        }
    }

    /// <summary>Shows an entry of the battle's table of carried objects on this device; 0 only drops what he holds.</summary>
    public void TakeObject(int _object)
    {
        DropObject();
        if (_object == 0 || IsUnseenCopy)
        {
            return;
        }

        var carried = script_game.take_object[_object];
        if (carried.doing)
        {
            Shield(false, false);
            WeaponSelect(0, false, false);
            doing_local = EnumDoingLocal.take_object;
            SetAnimator("doing_local", carried.anim_index);
        }

        old_take_object = current_take_object = _object;
        if (carried.take_object.LoadAsync() is { } model)
        {
            take_object_transform = Hang(model, bone[(int)carried.bone]);
            script_take_object = take_object_transform.Get<sc_take_object>();
        }
    }

    public void TakeObjectOwner(int _object)
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(TakeObjectOwnerNet), NetTarget.Owner, _object);
        }
        else
        {
            TakeObjectOwnerNet(_object);
        }
    }

    [Remote(Caller.OwnerOrMaster)]
    public void TakeObjectOwnerNet(int _object)
    {
        if ((uint)_object < script_game.take_object.Length)
        {
            TakeObject(_object);
        }
    }

    public void TakeObjectBomb(bool _enabled)
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(TakeObjectBombNet), NetTarget.Owner, _enabled);
        }
        else
        {
            TakeObjectBombNet(_enabled);
        }
    }

    [Remote(Caller.OwnerOrMaster)]
    public void TakeObjectBombNet(bool _enabled)
    {
        script_bomb = _enabled ? script_game.game_setting.bomb : null;
        TakeObject(_enabled ? BombObject : 0);
    }

    public void TakeObjectFlag(bool _enabled, int _flag)
    {
        if (net_view.Alive())
        {
            net_view.Send(nameof(TakeObjectFlagNet), NetTarget.Owner, _enabled, _flag);
        }
        else
        {
            TakeObjectFlagNet(_enabled, _flag);
        }
    }

    [Remote(Caller.OwnerOrMaster)]
    public void TakeObjectFlagNet(bool _enabled, int _flag)
    {
        if (_enabled && (uint)_flag >= script_game.team.Count)
        {
            return;
        }

        script_flag = _enabled ? script_game.team[_flag].script_flag : null;
        TakeObject(_enabled ? _flag + 1 : 0);
    }

    /// <summary>
    /// This device drives him from now on, and knows him only from outside: he goes on riding or working his engine, and lets go
    /// of whatever else he had begun.
    /// </summary>
    public void TakeOver()
    {
        StopFighting();
        HitFalse();
        UnDamaged(undamaged);
        SetAnimator("doing", PoseFree);
        if (current_take_object == 0)
        {
            DoingLocalFalse();
        }

        // Who has joined late has only seen what he holds now, and at an engine that is nothing.
        if (!weapon.Exists(static carried => carried.index != BareHands))
        {
            AddWeapon(Draw(EnumUnitArmor.Sword));
            AddWeapon(Draw(EnumUnitArmor.Bow));
        }

        if (script_siege.Alive())
        {
            TakePlace(script_siege, siege_place);
        }
    }

    /// <summary>A copy is made by the room, not by the battle manager, and may hear from its owner before it has started.</summary>
    public void FindServices()
    {
        script_info = sc_info.instance;
        script_game = sc_game.instance;
    }

    private int RecordId => player_info.Alive() && player_info.Entity.Get<NetView>() is { } record ? record.Id : 0;

    /// <summary>A copy has no body until its owner has told what he wears.</summary>
    private bool IsUnseenCopy => !is_mine && !spine_2.Alive();

    private bool IsMasterClient => script_game.script_network.Alive() && script_game.script_network.master_client;

    private void UpdateNetwork()
    {
        // The master's bots strike by the events of their clips, also where he is not looking.
        if (update_timer_5 < 1 && IsMasterClient)
        {
            KeepPosing();
        }

        if (script_horse_network.Alive() && !script_horse.Alive())
        {
            AwaitHorse(script_horse_network);
        }

        TurnNameTag();
        if (team != old_team && HasTeam)
        {
            SetTeam(team);
            if (set_params)
            {
                SetName();
            }
        }

        ApplyOneChange();
        if (health < 1 && !death && animator.Alive())
        {
            Death();
            if (!net_view.IsControlledHere)
            {
                script_game.DamageManAll(this, 0);
            }
        }

        if (shield_health < 1 && shield.Alive())
        {
            DestroyShield();
        }

        if (set_params && IsArmed && !is_player && !death && !script_bot.Alive() && IsMasterClient)
        {
            AddScriptBot();
            script_game.GiveOrders(this);
        }

        if (undamaged_timer > 0 && (undamaged_timer -= Time.Delta) <= 0)
        {
            UnDamaged(false);
        }
    }

    /// <summary>While he waits for the horse it may die or be taken.</summary>
    private void AwaitHorse(sc_horse horse)
    {
        if (horse.death || horse.script_man.Alive() || Time.Now > awaitsHorseUntil)
        {
            script_horse_network = null;
        }
        else if (horse.IsSimulatedHere)
        {
            Mounting(horse);
        }
    }

    private void TurnNameTag()
    {
        if (text_name.Alive() && text_name.Entity.Active && script_game.script_camera.Alive())
        {
            text_name.Entity.Rotation = script_game.script_camera.camera_main_transform.Rotation;
        }
    }

    /// <summary>Rebuilds the first piece whose number is not the one last built; the others follow on later ticks.</summary>
    private void ApplyOneChange()
    {
        if (current_body != old_body)
        {
            CreateCurrentBody();
        }
        else if (!transform_child.Alive())
        {
            return;
        }
        else if (current_boot != old_boot && !full_costume)
        {
            CreateBoots(current_boot);
        }
        else if (current_helmet != old_helmet && !full_costume)
        {
            CreateHelmet(current_helmet);
            old_helmet = current_helmet;
        }
        else if (current_shield != old_shield)
        {
            CreateShield(current_shield);
            old_shield = current_shield;
        }

        // No weapon can be drawn with a prop in hand, so that change must not stand in the way of dropping the prop.
        else if (current_weapon_index != old_weapon_index && doing_local != EnumDoingLocal.take_object)
        {
            SelectWeaponNetwork(current_weapon_index, current_shield_inarm);
        }
        else if (shielding != old_shielding)
        {
            ShieldNetwork(shielding);
        }
        else if (current_take_object != old_take_object)
        {
            TakeObject(current_take_object);
        }
    }
}
