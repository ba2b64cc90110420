/// <summary>What a participant keeps from one soldier to the next.</summary>
public class ClassPlayerInfo
{
    // For a scene's author; no rule reads this.
    public int health;
}

/// <summary>The record of one participant of a team battle, person or bot: who he is, his team, money, score and progress.</summary>
/// <remarks>Only its owner (for a bot: the master) runs its countdown and progress; the other peers follow its stream.</remarks>
public partial class sc_player_info : Component, INetStreamed
{
    public string profile_name = "";
    public string profile_id = "";

    /// <summary>The local player's own record.</summary>
    public bool player_controll;

    /// <summary>A person, not a bot.</summary>
    public bool player;

    /// <summary>Waiting for a soldier.</summary>
    public bool death;
    public bool admin;

    /// <summary>May spawn now.</summary>
    public bool ready;
    public bool chosen;
    public bool buyed;
    public int avatar;

    /// <summary>Negative for a spectator.</summary>
    public int team;
    public int money;
    public int kills;
    public int deaths;
    public int platform;

    /// <summary>The step on the clan's ladder of units.</summary>
    public int current_unit;

    /// <summary>The unit type within that step.</summary>
    public int current_type;

    /// <summary>The step of the weapon race.</summary>
    public int current_weapon;
    public int unit_clan;
    public int unit_type;
    public int experience;

    /// <summary>What the next step needs; 0 until it is known.</summary>
    public int experience_max;
    public float spawn_timer;

    /// <summary>
    /// He has not stood in the field in this round, and is to. A player enters by himself as soon as he hears that it has begun, so only
    /// one whose game hangs keeps a round without lives waiting.
    /// </summary>
    public bool awaited = true;

    /// <summary>His own copy of the chosen template, with one item in each slot.</summary>
    public ClassGlobalUnit? unit;
    public sc_game script_game;
    public sc_man? script_man;

    /// <summary>Absent offline.</summary>
    public NetView? net_view;

    // For a scene's author; no rule reads these.
    public bool banned;
    public ClassPlayerInfo? player_info;

    private bool heard;
    private bool wasCopy;

    /// <summary>Another peer's record stands in the first team until its first state has come.</summary>
    public bool TeamIsKnown => heard || net_view.IsControlledHere;

    /// <summary>His soldier's level, health and armour in a few signs.</summary>
    public string man_info => script_man.Alive() ? $"l-{script_man.unit.level} h-{script_man.health} ar-{script_man.armor}" : "";

    private ClassGameModInfo Rules => script_game.CurrentMode;

    /// <summary>His soldier has fallen; he may come back after that many seconds.</summary>
    public void Death(float _timer)
    {
        RestartNet(_timer);
        chosen = false;
        buyed = false;
        deaths++;
    }

    /// <summary>He has a soldier again.</summary>
    public void MarkAlive()
    {
        death = false;
        ready = false;
        spawn_timer = 0;
    }

    /// <summary>A new round begins, in which he has not stood in the field yet.</summary>
    public void AwaitEntry() => awaited = true;

    public void Ready()
    {
        spawn_timer = 0;
        ready = true;
    }

    public void SetSpawnTimer(float _timer)
    {
        spawn_timer = _timer;
        ready = false;
    }

    public void AddMoney(int _money) => money = (int)Math.Clamp((long)money + _money, 0, Rules.max_money);

    /// <summary>Turns a hit or a kill into whatever the mode rewards with: money, a step up, or health.</summary>
    public void AddExperience(int _experience, bool _kill)
    {
        switch (script_game.game_mod)
        {
            case EnumGameMod.Standard or EnumGameMod.Dynamic when _kill:
                PayForKill(_experience * Rules.money_for_kill);
                break;
            case EnumGameMod.BattleOfNations or EnumGameMod.Mercenaries:
                if (Climb(ref current_unit, script_game.ClanOffer(team)?.man.Length ?? 0, _experience))
                {
                    Celebrate(EnumSoundEffect.next_level);
                }

                break;
            case EnumGameMod.WeaponRace:
                int[] weapons = script_game.UnitTypeOf(this)?.weapon_race ?? [];
                if (Climb(ref current_weapon, weapons.Length, _experience))
                {
                    AddWeapon(weapons[current_weapon]);
                    Celebrate(EnumSoundEffect.next_weapon);
                }

                break;
            case EnumGameMod.OneKick when script_man.Alive() && !script_man.death:
                script_man.health = script_man.health_max;
                break;
        }
    }

    /// <summary>
    /// What a bot has climbed is not streamed, but it shows:
    /// in the kind of its soldier, and in the weapon that he holds.
    /// </summary>
    public void ReadSteps(sc_man soldier)
    {
        var ladder = script_game.ClanOffer(team)?.man ?? [];
        int step = Array.FindIndex(ladder, kinds => Array.Exists(kinds.man, kind => kind.man == soldier.type));
        if (step < 0)
        {
            return;
        }

        current_unit = step;
        current_type = Array.FindIndex(ladder[step].man, kind => kind.man == soldier.type);
        current_weapon = Math.Max(0, Array.IndexOf(ladder[step].man[current_type].weapon_race, soldier.current_weapon_index));
        experience_max = ExperienceToLeave(Math.Max(current_unit, current_weapon));
    }

    /// <summary>Puts a catalogue weapon into his soldier's hand.</summary>
    public void AddWeapon(int _weapon)
    {
        if (script_man.Alive() && !script_man.death)
        {
            script_man.AddWeapon(_weapon);
            script_man.WeaponSelect(script_man.weapon.Count - 1, true, true);
        }
    }

    public void WriteStream(NetStream stream)
    {
        stream.Write(team);
        stream.Write(money);
        stream.Write(kills);
        stream.Write(deaths);
        stream.Write(death);
        stream.Write(admin);
    }

    public void ReadStream(NetStream stream)
    {
        int sentTeam = stream.ReadInt();
        team = sentTeam < script_game.team.Count ? Math.Max(sentTeam, -1) : team;
        heard = true;
        money = stream.ReadInt();
        kills = stream.ReadInt();
        deaths = stream.ReadInt();
        death = stream.ReadBool();
        admin = stream.ReadBool() && net_view.Alive() && net_view.Owner is { IsMaster: true };
    }

    protected override void OnCreate()
    {
        if (!script_game.Alive())
        {
            script_game = sc_game.instance;
        }

        script_game.all_player_info.Add(this);
        net_view = NetObjects.ViewWhenOnline(Entity);

        // Whoever owns his record is a person: he cannot hide from a vote by calling himself a bot, or by never answering.
        player |= net_view.BelongsToAPlayer;

        // A player who comes in mid-round takes part in the next one.
        awaited = !player || script_game.round_condition != EnumRoundCondition.play;
        if (net_view.IsControlledHere)
        {
            platform = (int)script_game.platform;
        }
        else
        {
            wasCopy = true;
            RequestParams();
        }
    }

    protected override void OnFrame()
    {
        if (!net_view.IsControlledHere)
        {
            wasCopy = true;
            return;
        }

        if (wasCopy)
        {
            wasCopy = false;
            TakeOver();
        }

        if (script_game.round_condition == EnumRoundCondition.play && team >= 0)
        {
            if (script_game.game_mod > EnumGameMod.Standard)
            {
                CountDownToSpawn();
            }

            if (experience_max == 0)
            {
                experience_max = ExperienceToLeave(current_unit);
            }
        }

        admin = player && Network.IsMaster;
    }

    /// <summary>A bot's steps are not streamed: the new master reads them off its soldier.</summary>
    private void TakeOver()
    {
        if (script_man.Alive() && !script_man.death)
        {
            ReadSteps(script_man);
        }
    }

    private void CountDownToSpawn()
    {
        if (spawn_timer > 0)
        {
            spawn_timer -= Time.Delta;
            if (spawn_timer <= 0)
            {
                Ready();
            }
        }
        else if (!script_man.Alive() && !ready)
        {
            RestartNet(Rules.spawn_timer);
        }
    }

    private int ExperienceToLeave(int step) => Rules.experience_max.Length > 0 ? Rules.experience_max.AtOrNearest(step) : 0;

    private void PayForKill(int amount)
    {
        if (player_controll)
        {
            script_game.AddMoneyInfo(amount, true);
        }
        else
        {
            AddMoney(amount);
        }
    }

    /// <summary>Adds experience towards the next step of a ladder, and returns true when that step was reached.</summary>
    private bool Climb(ref int step, int steps, int gained)
    {
        // Bots land fewer blows than people; what they have doubles with each, so that they keep up.
        if (!player)
        {
            experience = unchecked(experience * 2);
        }

        if (step >= steps - 1)
        {
            return false;
        }

        experience += gained;
        if (experience < experience_max)
        {
            return false;
        }

        experience -= experience_max;
        step++;
        experience_max = ExperienceToLeave(step);
        if (step == steps - 1)
        {
            experience = experience_max;
        }

        return true;
    }

    private void Celebrate(EnumSoundEffect sound)
    {
        if (player_controll)
        {
            script_game.PlaySoundEffect(sound, 1);
        }
    }
}
