// What is asked of a record through the room: its identity, resets by the master, kicks and bans.
public partial class sc_player_info
{
    public void RequestParams() => net_view.TrySend(nameof(RequestParamsNet), NetTarget.Owner, Network.LocalPlayer);

    public void Restart(float _timer)
    {
        if (!net_view.TrySend(nameof(RestartNet), NetTarget.Owner, _timer))
        {
            RestartNet(_timer);
        }
    }

    /// <summary>Starts a new game for him.</summary>
    public void Reset() => AtOwner(nameof(ResetNet), ResetNet);

    public void StartRound() => AtOwner(nameof(StartRoundNet), StartRoundNet);

    /// <summary>Kicks him after a vote.</summary>
    public void NV_K() => AtOwner(nameof(NV_K_Net), NV_K_Net);

    public void DestroyObject() => AtOwner(nameof(DestroyObjectNet), DestroyObjectNet);

    /// <summary>Answers whoever asked, whomever the call names.</summary>
    [Remote(Caller.Anyone)]
    public void RequestParamsNet(NetPlayer _target)
    {
        if (net_view.Alive() && net_view.IsMine)
        {
            net_view.Send(nameof(SendParamsNet), Network.Sender, profile_name, profile_id, player, avatar, platform);
        }
    }

    /// <summary>Said once by whoever makes the record: with the one who could answer gone, nobody would learn it any more.</summary>
    public void SendParams() =>
        net_view.TrySend(nameof(SendParamsNet), NetTarget.OthersAndLater, profile_name, profile_id, player, avatar, platform);

    /// <summary>Whether he is a person is not his to say: a person's record is his own, and a bot's the room's.</summary>
    [Remote(Caller.Owner, Describes = true)]
    public void SendParamsNet(string _name, string _id, bool _player, int _avatar, int _platform)
    {
        profile_name = PeerText.Plain(_name);
        profile_id = _id;
        player = net_view.BelongsToAPlayer;
        avatar = script_game.script_info_simple.avatar.HasIndex(_avatar) ? _avatar : 0;
        platform = Enum.IsDefined((EnumPlatform)_platform) ? _platform : (int)EnumPlatform.pc;
    }

    [Remote(Caller.Master)]
    public void RestartNet(float _timer)
    {
        script_man = null;
        death = true;
        SetSpawnTimer(_timer);
    }

    [Remote(Caller.Master)]
    public void ResetNet()
    {
        chosen = buyed = false;
        kills = deaths = 0;
        current_unit = current_type = current_weapon = 0;
        experience = 0;
        experience_max = ExperienceToLeave(0);
        money = Rules.start_money;
    }

    [Remote(Caller.Master)]
    public void StartRoundNet() => buyed = false;

    [Remote(Caller.Master)]
    public void DestroyObjectNet() => Network.Destroy(Entity);

    [Remote(Caller.Master)]
    public void NV_K_Net() => Room.NV_K();

    [Remote(Caller.Master)]
    public void SV_D01_Net() => KillSoldier();

    [Remote(Caller.Master)]
    public void SV_D02_Net() => KillSoldier();

    [Remote(Caller.Master)]
    public void SV_D03_Net() => KillSoldier();

    [Remote(Caller.Master)]
    public void SV_K01_Net() => Room.KV001();

    [Remote(Caller.Master)]
    public void SV_K02_Net() => Room.KV002();

    [Remote(Caller.Master)]
    public void SV_K03_Net() => Room.KV003();

    [Remote(Caller.Master)]
    public void SV_B01_Net() => Room.BV001();

    [Remote(Caller.Master)]
    public void SV_B02_Net() => Room.BV002();

    [Remote(Caller.Master)]
    public void SV_B03_Net() => Room.BV003();

    /// <summary>An administrator's command by name; an unknown one does nothing.</summary>
    [Remote(Caller.Master)]
    public void SVNet(string _name)
    {
        Action? command = _name switch
        {
            "K01" or "KICK" => Room.KV001,
            "K02" => Room.KV002,
            "B01" => Room.BV001,
            "B02" => Room.BV002,
            "B03" => Room.BV003,
            "KILL" => KillSoldier,
            _ => null,
        };
        command?.Invoke();
    }

    // This game sends no administrator's commands and keeps no list of banned players: the rest does nothing.
    [Remote(Caller.Master)]
    public void BanNet() { }

    [Remote(Caller.Master)]
    public void BanMinNet(int _min) { }

    [Remote(Caller.Master)]
    public void BanForeverNet() { }

    [Remote(Caller.Master)]
    public void UnBanNet() { }

    [Remote(Caller.Master)]
    public void KillNet() { }

    public void LoadPlayerInfo() { }

    public void Ban() { }

    public void BanMin(int _min) { }

    public void BanForever() { }

    public void UnBan() { }

    public void Kill() { }

    public void SV_D01() { }

    public void SV_D02() { }

    public void SV_D03() { }

    public void SV_K01() { }

    public void SV_K02() { }

    public void SV_K03() { }

    public void SV_B01() { }

    public void SV_B02() { }

    public void SV_B03() { }

    public void SV_Index(int index_) { }

    public void SV(string _name) { }

    private sc_net_work Room => script_game.script_network;

    private void AtOwner(string method, Action offline)
    {
        if (!net_view.TrySend(method, NetTarget.Owner))
        {
            offline();
        }
    }

    private void KillSoldier()
    {
        if (script_man.Alive())
        {
            sc_game.KillOutright(script_man);
        }
    }
}
