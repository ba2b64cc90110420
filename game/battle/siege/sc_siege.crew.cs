// Who works an engine, which peer runs it, and on whose lists it stands.
public partial class sc_siege
{
    public bool TakesCrew => activate && projectile_count > 0;

    /// <summary>Counts the crew and finds who controls the engine; one that has done its work sends its crew away.</summary>
    public void UpdatePlaces()
    {
        controll_man = null;
        controll_place = 0;
        if (takeover)
        {
            team = NoTeam;
        }

        (int manned, int reserved) = (0, 0);
        for (int index = 0; index < place.Length; index++)
        {
            ClassPlace post = place[index];
            if (TakesCrew)
            {
                DropLapsedReservation(post);
                manned += post.man.Alive() ? 1 : 0;
                reserved += post.busy_man.Alive() ? 1 : 0;
                ClearDead(post);
                OfferControl(index);
            }
            else if (post.man.Alive() && !post.man.death)
            {
                post.man.UnuseSiege();
            }
        }

        full = manned == place.Length;
        full_busy = reserved == place.Length;
        mans_throttle = manned / (float)Math.Max(place.Length, 1);
    }

    /// <summary>Calls the nearest idle bot to a free place; those who have orders from the player only to an engine of their squad.</summary>
    public void FindNearMans()
    {
        findman_timer = findman_timer_max + Rand.Range(0f, 2f);
        if (full_busy || !TakesCrew)
        {
            return;
        }

        sc_man? chosen = null;
        float nearest = find_mans_radius;
        foreach (sc_man soldier in script_game.man)
        {
            if (IsFreeToServe(soldier) && MayCall(soldier.script_bot!) && DistanceTo(soldier.Entity) < nearest && (!find_man_raycast || CanCall(soldier)))
            {
                chosen = soldier;
                nearest = DistanceTo(soldier.Entity);
            }
        }

        if (chosen.Alive())
        {
            chosen.script_bot!.GoToSiege(this);
        }
    }

    /// <summary>Puts into the places the other peers' soldiers whose numbers have come, one a tick.</summary>
    public void FindManID()
    {
        for (int index = 0; index < place.Length && script_game.man.Count > 0; index++)
        {
            ClassPlace post = place[index];
            if (post.man.Alive() && post.man.is_mine && post.man.net_view.Alive())
            {
                // Of its own soldiers a peer knows better than a stream that was sent before they came or left.
                post.man_id = post.man.net_view.Id;
            }
            else if (post.man.Alive() && post.man_id == 0)
            {
                Unbind(post, post.man);
            }
            else if (!post.man.Alive() && SoldierNumbered(post.man_id) is var soldier && soldier.Alive() && !soldier.is_mine)
            {
                post.man = post.busy_man = soldier;
                soldier.script_siege = this;
                soldier.siege_place = index;
                return;
            }
        }
    }

    public void SetViewID(NetView? _view, int _place)
    {
        if (net_view.Alive() && _view.Alive())
        {
            place[_place].man_id = _view.Id;
            net_view.Send(nameof(SetViewIDNet), NetTarget.Owner, _view.Id, _place);
        }
    }

    /// <summary>Tells the owner that a place has been left.</summary>
    public void ClearViewID(int _place)
    {
        place[_place].man_id = 0;
        if (!net_view.IsControlledHere)
        {
            net_view.TrySend(nameof(SetViewIDNet), NetTarget.Owner, 0, _place);
        }
    }

    /// <summary>A peer may only put a soldier of his own into a place, or (with 0) take one out.</summary>
    [Remote(Caller.Anyone)]
    public void SetViewIDNet(int _id, int _place)
    {
        if (!IsOwnedHere || !place.HasIndex(_place))
        {
            return;
        }

        NetView? soldier = NetView.Find(_id != 0 ? _id : place[_place].man_id);
        if (soldier.Alive() && soldier.Driver == Network.Sender)
        {
            place[_place].man_id = _id;
        }
    }

    /// <summary>Asks for the engine, whose controlling place one of this peer's soldiers has taken.</summary>
    public void SetOwner()
    {
        if (!controlled)
        {
            return;
        }

        NullEnemy();
        if (net_view.Alive() && net_view.Owner != Network.LocalPlayer)
        {
            net_view.Send(nameof(SetOwnerNet), NetTarget.Owner, Network.LocalPlayer);
        }
    }

    [Remote(Caller.Anyone)]
    public void SetOwnerNet(NetPlayer _player)
    {
        if (controlled && net_view.Alive() && net_view.IsMine && _player == Network.Sender)
        {
            net_view.Transfer(_player);
        }
    }

    /// <summary>Makes it one of a team's spare engines.</summary>
    public void SetTeamSpawn(int _team)
    {
        LeaveTeamList();
        team_spawn = team_spawn_old = _team;
        if (script_game.team_controll.HasIndex(_team))
        {
            script_game.team_controll[_team].catapult.Add(this);
        }
    }

    public void SetSpawnDefenceIndex(int _index)
    {
        spawn_defence_index = spawn_defence_index_old = _index;
        if (script_game.game_setting.siege_defence.HasIndex(_index))
        {
            script_game.game_setting.siege_defence[_index].siege = this;
        }
    }

    protected override void OnDestroy()
    {
        if (script_game.Alive())
        {
            Discharge();
        }
    }

    private static sc_man? SoldierNumbered(int number) =>
        number != 0 && NetView.Find(number) is var view && view.Alive() ? view.Get<sc_man>() : null;

    private void Unbind(ClassPlace post, sc_man soldier)
    {
        post.man = post.busy_man = null;
        if (soldier.script_siege == this)
        {
            soldier.script_siege = null;
        }
    }

    /// <summary>
    /// A bot takes the first free place, not the one he reserved; that one, and one he has given up, must not stay barred.
    /// </summary>
    private void DropLapsedReservation(ClassPlace post)
    {
        sc_man? holder = post.busy_man;
        if (holder.Alive() && holder != post.man && !(holder.script_bot.Alive() && holder.script_bot.script_siege == this))
        {
            post.busy_man = null;
        }
    }

    private void KeepCrew()
    {
        if (net_view.Alive())
        {
            FindManID();
        }

        timer_5 += Time.Delta;
        if (timer_5 >= RecountSeconds)
        {
            UpdatePlaces();
            timer_5 = 0;
        }

        findman_timer -= Time.Delta;
        if (findman_timer <= 0 && place.Length > 0)
        {
            FindNearMans();
        }
    }

    private bool MayCall(sc_bot bot) => !bot.IsUnderOrders || bot.squad!.siege.Contains(this);

    private bool CanCall(sc_man soldier) =>
        Physics.Linecast(find_point.Position + Vector3.Up * 2, soldier.Entity.Position + ChestHeight, out RayHit hit,
            script_game.layer_mask_unit)
        && hit.Root == soldier.Entity;

    private void Enlist()
    {
        script_game.unit.Add(this);
        script_game.siege.Add(this);
    }

    private void Discharge()
    {
        script_game.unit.Remove(this);
        script_game.siege.Remove(this);
        LeaveTeamList();
    }

    private void LeaveTeamList()
    {
        if (script_game.team_controll.HasIndex(team_spawn_old))
        {
            script_game.team_controll[team_spawn_old].catapult.Remove(this);
        }
    }
}
