/// <summary>The core of everything that stands on the campaign map: it ties an army's or a place's record to the scene.</summary>
public partial class sc_global_unit : Component
{
    /// <summary>What walls are worth: the power of a garrison, and of an army that shelters with it, counts so many times.</summary>
    public const int ShelterPower = 3;

    /// <summary>Spreads the recurring steps, so that hundreds of objects do not take them in the same tick.</summary>
    private const float Jitter = 2.5f;

    private static readonly ClassGlobalSector Nowhere = new();

    public sc_info script_info;
    public sc_global_game script_game;
    /// <summary>Only a lord has one.</summary>
    public sc_global_bot? script_bot;
    /// <summary>Only an army has one.</summary>
    public sc_global_move? script_move;
    /// <summary>Only a place has one.</summary>
    public sc_global_build? script_build;
    public sc_global_fight? fight;
    public ClassGlobalMapUnit global_unit = new();
    public ClassGlobalSector sector = Nowhere;
    /// <summary>Its siege engines and their supplies.</summary>
    public List<ClassInventoryItem> inventory = [];
    /// <summary>The armies that shelter in this place.</summary>
    public List<sc_global_unit> friend = [];
    /// <summary>The positions of the entries that are known to have wounded.</summary>
    public List<int> wounded_unit = [];
    public int index;
    public int power;
    public int power_index = 1;
    /// <summary>The clan that it joins when its fight is over; -1 for none.</summary>
    public int new_clan = -1;
    public int fire_stone;
    public bool player;
    /// <summary>The army shelters in a place.</summary>
    public bool hide;
    /// <summary>It is near the camera.</summary>
    public bool draw_name;
    /// <summary>The player has the command of this place, though it is not his own.</summary>
    public bool player_controll;
    public Color color;
    /// <summary>Whether a ray meets the walls and houses of a place. Only the scene knows what they look like.</summary>
    public Predicate<Ray>? walls;
    public TextMesh name_text_tmp;
    public Entity flag_ob;
    public float camera_timer;
    public float camera_timer_max = 1;
    /// <summary>A battle's outcome is settled this long after the map has loaded.</summary>
    public float loss_timer = 0.2f;
    public float timer_10;
    public float timer_10_hide;
    public float timer_30;
    public int font_size = 26;

    // For a scene's author; no rule reads this.
    public string name_text = "";

    /// <summary>Its power in the open, whatever walls it shelters behind: what its men eat, and what they can do to others.</summary>
    public int OpenPower => power / power_index;

    public bool IsBuilding => global_unit.type != EnumGlobalUnitType.Army;

    /// <summary>The place that this army has set out to starve and storm.</summary>
    public sc_global_build? Besieged => player ? script_game.script_windows.Besieged : script_bot.Alive() ? script_bot.enemy_siege : null;

    /// <summary>Where it is seen: an army's figure steps aside for a place's walls.</summary>
    public Vector3 ShownPosition => script_move.Alive() && script_move.body.Active ? script_move.body.Position : Entity.Position;

    public ClassClan GetClan() => script_info.clan[global_unit.clan];

    /// <summary>The lord whose fief this place is.</summary>
    public sc_global_unit? GetOwner() => global_unit.owner < 0
        ? null
        : script_info.clan[global_unit.index_clan].global_unit[sc_info.ArmiesList].global_unit[global_unit.owner].script_unit;

    public Sprite? GetLeaderAvatar() => CommanderPerson.image.GetSprite();

    public bool IsKing() => global_unit.IsKing();

    public bool IsWarlord() => global_unit.IsWarlord();

    public bool IsKingOrWarlord() => global_unit.IsKingOrWarlord();

    public bool IsPlayerClan() => global_unit.clan == script_info.GetPlayerClanIndex();

    /// <summary>The player is its king; what he orders there holds.</summary>
    public bool IsOfPlayersRealm => IsPlayerClan() && script_info.player_global_unit.IsKing();

    public bool ObeysPlayer => player_controll || IsOfPlayersRealm;

    public bool IsPeace() => GetClan().peace_time > 0;

    public bool IsAtWarWith(int clan) => script_info.IsClanWar(global_unit.clan, clan);

    public bool IsAtWarWith(sc_global_unit other) => IsAtWarWith(other.global_unit.clan);

    /// <summary>The less a lord likes the player, the more leadership it takes to command him.</summary>
    public bool IsNeedLeadership() => !player && script_info.GetSkill(EnumSkill.Leadership) < 100 - global_unit.GetPlayerRelation(true);

    public void AddPlayerRelation(int value) => global_unit.AddPlayerRelation(value);

    public float DistanceTo(Vector3 point) => Vector3.Distance(Entity.Position, point);

    public float DistanceTo(sc_global_unit other) => DistanceTo(other.Entity.Position);

    public void HitUnit(sc_global_unit other) => script_game.HitUnit(this, other, false);

    public void AddToSector()
    {
        if (sector.activate)
        {
            if (LiesIn(sector))
            {
                return;
            }

            sector.unit.Remove(this);
        }

        sector = Nowhere;
        foreach (var square in script_game.sector)
        {
            if (LiesIn(square))
            {
                sector = square;
                square.unit.Add(this);
                return;
            }
        }
    }

    public void Timer10()
    {
        timer_10 = About(10);
        if (!IsBuilding)
        {
            AddToSector();
        }
    }

    public void Timer30()
    {
        timer_30 = About(30);
        if (IsBuilding)
        {
            AddSoldierTimer();
        }
    }

    /// <summary>The one step that goes on while an army shelters.</summary>
    public void Timer10Hide()
    {
        timer_10_hide = About(10);
        if (!IsBuilding)
        {
            AddSoldierTimer();
        }

        if (!player)
        {
            RestoreWoundedUnits();
        }
    }

    protected override void OnCreate()
    {
        if (!script_game.Alive())
        {
            script_game = sc_global_game.instance;
        }

        if (!script_info.Alive())
        {
            script_info = sc_info.instance;
        }

        (script_bot, script_move, script_build) = (Get<sc_global_bot>(), Get<sc_global_move>(), Get<sc_global_build>());
    }

    protected override void OnStart()
    {
        // Were they all due at once, every load would bring every garrison recruits.
        (timer_10_hide, timer_30) = (Rand.Range(0f, 10f), Rand.Range(0f, 30f));
        SetColor();
        ColculateSolders();
        SetSquadSkills();
        LoadNameText();
        if (IsBuilding)
        {
            AddToSector();
        }
        else
        {
            CheckIgnoreUnit();
        }
    }

    protected override void OnFrame()
    {
        if (script_game.pause)
        {
            return;
        }

        if (loss_timer > 0 && (loss_timer -= Time.Delta) <= 0)
        {
            loss_timer = 0;
            StartLoss();
        }

        if (!hide)
        {
            LiveInTheOpen();
        }

        if (RunsOut(ref timer_10_hide))
        {
            Timer10Hide();
        }
    }

    protected override void OnLateFrame()
    {
        if (draw_name && !script_game.pause)
        {
            DrawName();
        }
    }

    private ClassUnit CommanderPerson => script_info.unit[script_info.GetClanUnit(global_unit.commander).unit];

    /// <summary>The border counts: a town that stood on it would be in no sector, and no lord would ever see it.</summary>
    private bool LiesIn(ClassGlobalSector square) =>
        !Functions.HitAreaOut(Entity.Position, square._position, script_game.sector_size / 2, script_game.sector_size / 2);

    private void LiveInTheOpen()
    {
        camera_timer += Time.Delta;
        if (camera_timer > camera_timer_max)
        {
            InCamera();
        }

        if (RunsOut(ref timer_10))
        {
            Timer10();
        }

        if (RunsOut(ref timer_30))
        {
            Timer30();
        }
    }

    private static float About(float seconds) => seconds + Rand.Range(-Jitter, Jitter);

    private bool RunsOut(ref float countdown) => (countdown -= script_game.DeltaTime) <= 0;
}
