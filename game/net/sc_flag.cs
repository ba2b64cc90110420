/// <summary>A team's flag: enemies carry it off to their own base, friends return it when it has fallen.</summary>
public partial class sc_flag : Component, INetStreamed
{
    /// <summary>
    /// The numbers travel in the stream as ints, so peers must agree on them. None marks a flag
    /// nobody has set up yet: TakeOver destroys a flag still in it.
    /// </summary>
    public enum EnumCondition
    {
        None = 0,
        Base = 1,
        Dropped = 2,
        Taken = 3,
    }

    public sc_game script_game;
    public NetView? net_view;

    /// <summary>Its home.</summary>
    public Entity? base_point;

    /// <summary>The standing flag; its children show the cloth.</summary>
    public Entity mesh;

    /// <summary>The lying flag, with the same children.</summary>
    public Entity dropped;

    /// <summary>Who carries it.</summary>
    public sc_man? owner;
    /// <summary>
    /// The state the rules work on. The Flag methods and ReadStream change it without showing
    /// anything; OnFrame sees that it differs from old_condition and calls SetCondition.
    /// </summary>
    public EnumCondition condition;

    /// <summary>The state that is shown.</summary>
    public EnumCondition old_condition;

    /// <summary>The cloth of each team.</summary>
    public Texture[] texture = [];
    public int team;
    /// <summary>
    /// No real team index is -1, so even team 0 counts as a change and SetTeam runs once.
    /// </summary>
    public int old_team = -1;

    /// <summary>The reach for taking, returning and capturing.</summary>
    public float distance = 3;
    public float find_owner_timer;

    /// <summary>The spawn area in which it is at home.</summary>
    public int bp_index = -1;
    public int bp_index_old = -1;
    /// <summary>
    /// The place last streamed. Zero together with condition None means that nothing has arrived
    /// yet.
    /// </summary>
    public Vector3 network_pos;

    /// <summary>
    /// Set while another peer controls the flag, so that the first frame of control here runs
    /// TakeOver exactly once.
    /// </summary>
    private bool wasCopy;
    /// <summary>
    /// Seconds left in which a taken flag without a standing carrier is searched for him instead of
    /// falling.
    /// </summary>
    private float search_timer;

    /// <summary>
    /// Setting old_team too keeps OnFrame from calling this again. It ends in FlagBase, so a change
    /// of team also replaces the condition with Base and lets go of the carrier.
    /// </summary>
    public void SetTeam(int _team)
    {
        team = old_team = _team;
        // The count comes from mesh alone, so dropped needs at least as many children, each with a
        // Renderer.
        for (int part = 0; part < mesh.ChildCount; part++)
        {
            mesh.Child(part).Get<Renderer>()!.OwnMaterial.MainTexture = texture[team];
            dropped.Child(part).Get<Renderer>()!.OwnMaterial.MainTexture = texture[team];
        }

        // A living flag already registered for the team keeps its place; this one steps in only
        // where there is none.
        if (script_game.team.HasIndex(team) && !script_game.team[team].script_flag.Alive())
        {
            script_game.team[team].script_flag = this;
        }

        FlagBase();
    }

    /// <summary>
    /// The index goes straight into spawn_area, so -1 or a number past the end throws. The flag
    /// itself does not move until the next FlagBase.
    /// </summary>
    public void SetBasePoint(int _point)
    {
        bp_index = bp_index_old = _point;
        base_point = script_game.game_setting.spawn_area[_point].flag_point;
    }

    /// <summary>Back home.</summary>
    public void FlagBase()
    {
        condition = EnumCondition.Base;
        LeaveCarrier();
        // Without a living base point the flag still counts as at home, but stays where it is.
        if (base_point.Alive())
        {
            Entity.SetPose(base_point.Position, base_point.Rotation);
        }
    }

    /// <summary>
    /// Links both ways, flag to man and man to flag. LeaveCarrier undoes both, so change the two
    /// together.
    /// </summary>
    public void FlagTaken(sc_man _man)
    {
        owner = _man;
        condition = EnumCondition.Taken;
        _man.script_flag = this;
        _man.TakeObjectFlag(true, team);
    }

    public void FlagDropped()
    {
        condition = EnumCondition.Dropped;
        LeaveCarrier();
        // Decide has kept the flag at its carrier's position, so it is put down from there.
        Objectives.PutDown(script_game, Entity, 2);
    }

    /// <summary>
    /// Looks for a man who is not of the flag's own team; FindFriend makes the same search for one
    /// who is.
    /// </summary>
    public void FindOwner()
    {
        var thief = Objectives.FirstWithinReach(script_game, Entity.Position, distance, team, ofThatTeam: false);
        if (thief.Alive())
        {
            FlagTaken(thief);
        }
    }

    public void FindFriend()
    {
        if (Objectives.FirstWithinReach(script_game, Entity.Position, distance, team, ofThatTeam: true).Alive())
        {
            FlagBase();
        }
    }

    /// <summary>A capture counts only while the carrier's own flag is at home.</summary>
    public void FindBase()
    {
        if (!Objectives.IsStanding(owner))
        {
            return;
        }

        var own = script_game.team[owner.team].script_flag;
        // The distance runs from this flag, which moves with its carrier, to his own team's base
        // point. With a reach of 3, he captures at 2.9 but not at exactly 3.
        if (own.Alive() && own.condition == EnumCondition.Base && own.base_point.Alive()
            && Vector3.Distance(Entity.Position, own.base_point.Position) < distance)
        {
            // Read before FlagBase, which clears owner through LeaveCarrier.
            int winner = owner.team;
            FlagBase();
            script_game.WinnerRound(winner, team);
        }
    }

    /// <summary>Shows and announces a state.</summary>
    public void SetCondition(EnumCondition _condition)
    {
        var voices = script_game.team_info[team];
        // Base is announced only after Dropped. The first setup (None to Base) and a capture
        // (Taken to Base) stay silent, which is why old_condition may be overwritten only at the
        // end.
        var announcement = _condition switch
        {
            EnumCondition.Base when old_condition == EnumCondition.Dropped => voices.flag_returned,
            EnumCondition.Dropped => voices.flag_droped,
            EnumCondition.Taken => voices.flag_taken,
            _ => null,
        };
        if (announcement is not null)
        {
            script_game.PlaySoundLanguage(announcement);
        }

        // Taken and None hide both flags. A number outside the enum leaves them as they were.
        if (Enum.IsDefined(_condition))
        {
            mesh.Active = _condition == EnumCondition.Base;
            dropped.Active = _condition == EnumCondition.Dropped;
        }

        condition = old_condition = _condition;
    }

    /// <summary>
    /// ReadStream takes these values in the same order, so both must change together.
    /// </summary>
    public void WriteStream(NetStream stream)
    {
        stream.Write(Entity.Position);
        stream.Write((int)condition);
        stream.Write(team);
        stream.Write(bp_index);
    }

    /// <summary>
    /// Only stores what came. OnFrame compares it with the old_ fields and then shows it.
    /// </summary>
    public void ReadStream(NetStream stream)
    {
        network_pos = stream.ReadPlace();
        condition = stream.ReadMember(condition);
        team = stream.ReadIndex(script_game.team.Count, team);
        bp_index = stream.ReadIndex(script_game.game_setting.spawn_area.Length, bp_index);
    }

    protected override void OnCreate()
    {
        net_view = NetObjects.ViewWhenOnline(Entity);
        // A flag controlled here from the start must not go through TakeOver.
        wasCopy = !net_view.IsControlledHere;
        if (!script_game.Alive())
        {
            script_game = sc_game.instance;
        }
    }

    protected override void OnFrame()
    {
        if (!net_view.IsControlledHere)
        {
            wasCopy = true;

            // Until its first stream a copy knows neither its team nor its place.
            if (network_pos == Vector3.Zero && condition == EnumCondition.None)
            {
                return;
            }

            NetObjects.Follow(Entity, network_pos);
        }
        else if (wasCopy)
        {
            wasCopy = false;
            TakeOver();
        }

        // Runs before the comparisons below, so a state decided now can be shown in this same
        // frame.
        if (Objectives.AreDecidedHere(script_game))
        {
            Decide();
        }

        // One change a frame, team first. If team, base point and condition all differ, they are
        // applied in three successive frames, provided nothing new arrives between them.
        if (team != old_team)
        {
            SetTeam(team);
        }
        else if (bp_index != bp_index_old)
        {
            SetBasePoint(bp_index);
        }
        else if (condition != old_condition)
        {
            SetCondition(condition);
        }
    }

    /// <summary>The master has left, and this peer has to know who carries it.</summary>
    private void TakeOver()
    {
        if (condition == EnumCondition.None)
        {
            // He left before he could tell whose it is, and this peer has made another.
            Network.Destroy(Entity);
            return;
        }

        // This copy may still have been on its way there.
        Entity.Position = network_pos;
        // Gives the carrier time to be found; with the timer at 0, Decide would drop a taken flag
        // as soon as no carrier stands.
        search_timer = Objectives.SearchSeconds;
        FindCarrier();
    }

    /// <summary>
    /// Neither the flag's stream nor the man's tells who holds which flag, so both links are
    /// rebuilt here from a search.
    /// </summary>
    private void FindCarrier()
    {
        owner = Objectives.FindCarrier(script_game, team + 1, condition == EnumCondition.Taken, owner);
        if (owner.Alive())
        {
            owner.script_flag = this;
        }
    }

    private void Decide()
    {
        find_owner_timer += Time.Delta;
        if (find_owner_timer > 1)
        {
            find_owner_timer = 0;
            // The carrier has to be known before LookAround, because FindBase returns at once
            // without a standing owner.
            FindCarrier();
            LookAround();
        }

        // A standing carrier takes the flag along. Without one, a taken flag is searched for every
        // frame until search_timer runs out, and then falls.
        if (Objectives.IsStanding(owner))
        {
            Entity.Position = owner.Entity.Position;
        }
        else if (condition == EnumCondition.Taken && search_timer > 0)
        {
            search_timer -= Time.Delta;
            FindCarrier();
        }
        else if (condition == EnumCondition.Taken)
        {
            FlagDropped();
        }
    }

    private void LookAround()
    {
        // A friend goes before an enemy. If he sends the flag home, the condition is now Base, and
        // FindOwner below searches around its home in the same pass.
        if (condition == EnumCondition.Dropped)
        {
            FindFriend();
        }

        if (condition == EnumCondition.Taken)
        {
            FindBase();
        }
        else if (condition != EnumCondition.None)
        {
            FindOwner();
        }
    }

    /// <summary>
    /// Clears owner even when he is no longer alive, so no stale carrier remains.
    /// </summary>
    private void LeaveCarrier()
    {
        if (owner.Alive())
        {
            owner.TakeObjectFlag(false, 0);
            owner.script_flag = null;
        }

        owner = null;
    }
}
