/// <summary>A clan's war council: it gathers free lords into armies, against its enemies' fortresses and for its own.</summary>
public partial class sc_clan_ai : Component, IOutlined
{
    /// <summary>With more free lords than this, only the nearest are called.</summary>
    private const int SmallMuster = 5;
    private const float FarthestTarget = 10_000;

    public ClassClan clan;
    public List<ClassArmy> armies = [];
    public sc_global_game script_game;
    public sc_info script_info;
    /// <summary>Until it next thinks of an attack.</summary>
    public float timer;
    /// <summary>Until it next looks at its armies' leaders.</summary>
    public float timer_10;

    /// <summary>
    /// The goal is chosen before the lords, because which of them are called depends on their
    /// distance to it. OnFrame calls this at about half the expiries of timer.
    /// </summary>
    public void Attack()
    {
        Log.Trace("Attack");
        var target = FindNearEnemy();
        if (!target.Alive())
        {
            return;
        }

        var lords = GetFreeLords();
        if (!IsReadyToAttack(lords.Count))
        {
            return;
        }

        if (lords.Count > SmallMuster)
        {
            lords = GetPercentNerestLords(lords, target.Entity.Position, Rand.Range(50, 70));
        }

        // A clan with four units passes IsReadyToAttack with one free lord, since 4 / 5 = 0.8 is
        // below 1; this check keeps him from marching alone.
        if (lords.Count >= 2)
        {
            Raise(lords, EnumArmyType.attack, target);
        }
    }

    public void Defence(sc_global_unit? building)
    {
        Log.Trace("Defence");
        // The Alive check must come first, as a null building would match the null target of an
        // army that has only a position. An army that already aims at the building, to attack or
        // to hold it, rules out a second.
        if (!building.Alive() || IsTarget(building))
        {
            return;
        }

        var lords = GetFreeLords();
        if (lords.Count > SmallMuster)
        {
            lords = GetPercentNerestLords(lords, building.Entity.Position, Rand.Range(30, 50));
        }

        if (IsReadyToDefence(lords.Count))
        {
            Raise(lords, EnumArmyType.defence, building);
        }
    }

    public ClassClan? FindEnemyClan()
    {
        var enemies = script_info.GetClans(_with_builds: true)
            .FindAll(other => script_info.IsClanWar(clan, other) && script_info.GetClanBuildings(other.index, _village: false).Count > 0);
        return enemies.Count > 0 ? Rand.Pick(enemies) : null;
    }

    /// <summary>Of one enemy's fortresses that no army marches on yet, the nearest to the clan's heart.</summary>
    public sc_global_unit? FindNearEnemy()
    {
        // One enemy is drawn at random at each call. If all his fortresses are already goals or
        // too far off, the result is null, even if another enemy has a free one.
        if (FindEnemyClan() is not { } enemy)
        {
            return null;
        }

        var heart = script_game.MiddleClanPos(clan);
        return script_info.GetClanBuildings(enemy.index, _village: false)
            .Where(place => !IsTarget(place) && place.DistanceTo(heart) < FarthestTarget)
            .MinBy(place => place.DistanceTo(heart));
    }

    public bool IsTarget(sc_global_unit building) => armies.Exists(army => ReferenceEquals(army.target, building));

    public List<sc_global_unit> GetFreeLords() => clan.GetGlobalUnits().FindAll(lord => lord.script_move!.IsReadyToArmy(false));

    /// <summary>
    /// The comparison is strict: a clan of 10 units needs more than 2 free lords, so at least 3.
    /// </summary>
    public bool IsReadyToAttack(int count) => clan.unit.Count / 5f < count;

    public bool IsReadyToDefence(int count) => count > 0;

    public List<sc_global_unit> GetPercentNerestLords(List<sc_global_unit> lords, Vector3 point, int percent) =>
        [.. lords.OrderBy(lord => lord.DistanceTo(point)).Take(ShareOf(lords, percent))];

    public List<sc_global_unit> GetPercentLords(List<sc_global_unit> lords, int percent) =>
        [.. lords.OrderBy(_ => Rand.Value).Take(ShareOf(lords, percent))];

    public bool IsPlayerInArmy(List<sc_global_unit> lords) => lords.Exists(lord => lord.player);

    /// <summary>An army that gathers among its lords; none of no lords. The player leads it only if that is asked for.</summary>
    public ClassArmy? CreateArmy(List<sc_global_unit> _units, bool _player)
    {
        if (_units.Count == 0)
        {
            return null;
        }

        // The 180 holds only for an army without an order: SetTarget replaces timer and timer_max,
        // but leaves timer_wait and the condition alone.
        var army = new ClassArmy { clan_ai = this, timer = 180, timer_max = 180, timer_wait = 30, condition = EnumArmyCondition.wait };
        // The lords must join first: Middle is taken from their positions, and SetBestLeader
        // passes over a lord whose own Army is not yet this one.
        army.AddUnits(_units);
        army.wait_position = script_game.GetPosition(army.Middle);
        army.SetBestLeader(_player);
        armies.Add(army);
        return army;
    }

    public void DestroyArmy(ClassArmy? _army)
    {
        if (_army is null)
        {
            return;
        }

        // Dismiss leaves the units list as it is, which this loop needs; RemoveUnit would change
        // it during the walk. When the leader goes, Dismiss looks for another among those not yet
        // sent away.
        _army.units.ForEach(_army.Dismiss);
        armies.Remove(_army);
    }

    /// <summary>Calls the player to the army's campaign.</summary>
    public void Task(ClassArmy army)
    {
        if (!army.target.Alive())
        {
            return;
        }

        if (army.type == EnumArmyType.defence)
        {
            script_game.DefenceCampaign(clan, army.target.global_unit);
        }
        else if (army.type == EnumArmyType.attack)
        {
            script_game.MillitaryCampaign(clan, army.target.global_unit);
        }
    }

    public void DrawOutline()
    {
        foreach (var army in armies)
        {
            Mark(army.wait_position);
            Mark(army.target_position);
            if (army.leader.Alive())
            {
                Mark(army.leader.Entity.Position);
            }

            if (army.target.Alive())
            {
                Mark(army.target.Entity.Position);
            }
        }

        static void Mark(Vector3 spot) => Gizmos.WireSphere(spot, 10, Color.Red);
    }

    protected override void OnCreate() => (timer, timer_10) = (Rand.Range(60, 120), Rand.Range(0, 10));

    protected override void OnFrame()
    {
        if (script_game.pause)
        {
            return;
        }

        timer_10 -= Time.Delta;
        timer -= Time.Delta;
        if (timer <= 0)
        {
            timer = Rand.Range(30, 60);
            if (Rand.OneIn(2))
            {
                Attack();
            }
        }

        foreach (var army in armies)
        {
            if (!Lead(army))
            {
                // This changes the list under the loop, so the loop must stop; the armies behind
                // this one get their tick in the next frame.
                DestroyArmy(army);
                break;
            }
        }

        // The reset waits until after the loop, because Lead takes a timer_10 below zero as the
        // sign to look for a new leader.
        if (timer_10 < 0)
        {
            timer_10 = 10;
        }
    }

    /// <summary>
    /// Rounds up, so one lord or more at any percentage above zero gives at least one: 50 percent
    /// of 7 is (350 + 99) / 100 = 4.
    /// </summary>
    private static int ShareOf(List<sc_global_unit> lords, int percent) => (percent * lords.Count + 99) / 100;

    private void Raise(List<sc_global_unit> lords, EnumArmyType type, sc_global_unit target)
    {
        var army = CreateArmy(lords, _player: false)!;
        // The lords must be on the roll by now, as the lifetime is measured from their middle: a
        // goal 600 away gives 60 + 120 and up to 120 more, so 180 to 300 seconds.
        army.SetTarget(type, target);
        if (IsPlayerInArmy(lords))
        {
            Task(army);
        }
    }

    /// <summary>One tick of an army; false when it is over.</summary>
    private bool Lead(ClassArmy army)
    {
        if (army.condition == EnumArmyCondition.wait && (army.timer_wait -= Time.Delta) <= 0)
        {
            (army.condition, army.timer_wait) = (EnumArmyCondition.go, 0);
        }

        // A change of aim goes through SetTarget and so renews the lifetime. Without a living
        // target the army skips this and lasts until its time is up.
        if (army.target.Alive() && !KeepAim(army, army.target))
        {
            return false;
        }

        var leader = army.leader;
        // The player keeps the lead without the test of fitness that other lords must pass. If no
        // lord passes it, SetBestLeader leaves the old leader in place.
        bool isLed = leader.Alive() && (leader.player || leader.IsReadyAndRestoreSoldiers(ClassArmy.FitToMarch));
        if (timer_10 < 0 && !isLed)
        {
            army.SetBestLeader(false);
        }

        army.timer -= Time.Delta;
        return army.timer > 0 && army.units.Count > 0;
    }

    /// <summary>What is taken is held, what is lost is won back; after a peace another enemy is sought. False if none is left.</summary>
    private bool KeepAim(ClassArmy army, sc_global_unit target)
    {
        bool hostile = target.IsAtWarWith(clan.index);
        if (army.type == EnumArmyType.defence && hostile)
        {
            army.SetTarget(EnumArmyType.attack, target);
        }
        else if (army.type == EnumArmyType.attack && target.global_unit.clan == clan.index)
        {
            army.SetTarget(EnumArmyType.defence, target);
        }
        else if (army.type == EnumArmyType.attack && !hostile)
        {
            // The old goal is still this army's target here, so IsTarget keeps it out of the
            // search. If nothing is found, Lead returns false and OnFrame disbands the army.
            if (FindNearEnemy() is var next && !next.Alive())
            {
                return false;
            }

            army.SetTarget(EnumArmyType.attack, next);
        }

        return true;
    }
}
