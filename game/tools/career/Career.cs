/*
 * Plays the campaign by fixed rules, tick by tick, and prints a line for each week. Run prepares
 * the save and the seed, Begin fills in the new player's pages, and LiveAWeek steps the stage
 * until the profit window opens. While no window is open, Decide picks a way once a second; when
 * one is, Answer deals with it, through Learn, Visit or Fight where they apply, and closes it.
 * Note adds up what happens in week, which is emptied at the start of the next.
 */
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>
/// A plain player without a window: he hunts outlaws, buys shares, and keeps as many men as they pay for.
/// He leaves every fight to the dice and has no companion, so a person should do better.
/// </summary>
public sealed partial class Career
{
    private const float Sight = 150;

    /// <summary>So many times his enemy's power make a fight worth its dead.</summary>
    private const float Odds = 2;

    /// <summary>
    /// The order is the order of spending: Learn raises the first skill until it reaches its aim or
    /// stops rising, and then goes on to the next.
    /// </summary>
    private static readonly (EnumSkill Skill, int Aim)[] Lessons =
    [
        (EnumSkill.Leadership, 25), (EnumSkill.Discipline, 35), (EnumSkill.Surgery, 60), (EnumSkill.Scouting, 30), (EnumSkill.Looting, 90),
    ];

    private readonly Stage stage = Stage.Current;
    private readonly Dictionary<string, int> week = [];
    /// <summary>
    /// The tick at which a place was last chosen as a goal, which is earlier than the arrival.
    /// </summary>
    private readonly Dictionary<sc_global_unit, int> visited = [];

    private static sc_info Info => sc_info.instance;

    private static sc_global_game Game => sc_global_game.instance;

    private static global_windows Windows => global_windows.instance;

    private static sc_global_unit Player => Game.script_unit;

    private static ClassGlobalMapUnit Army => Info.player_global_unit;

    private static EnumGWN Open => (EnumGWN)Windows.window_num;

    /// <summary>
    /// Worked out anew at each use, so it follows the bands as they come, go and hide.
    /// </summary>
    private static IEnumerable<sc_global_unit> Outlaws =>
        Game.unit.Where(army => army is { IsBuilding: false, hide: false } && army.GetClan().bandits);

    /// <summary>
    /// The optional arguments go by position, so a seed needs homeland and difficulty before it.
    /// Without them he starts in Rus, with difficulty 2 and seed 1.
    /// </summary>
    [Command("career", "SET WEEKS [HOMELAND [DIFFICULTY [SEED]]]: a plain player lives in a campaign; prints each of his weeks")]
    private static void Run(string[] arguments)
    {
        int weeks = Commands.Number(arguments[1]);
        new SaveSlot(0).Begin(Enum.Parse<EnumMod>(arguments[0], ignoreCase: true), "Career");
        Prefs.SetInt(PrefKey.OfSlot(0, PrefKey.Difficulty), arguments.Length > 3 ? int.Parse(arguments[3]) : 2);
        Rand.Seed(arguments.Length > 4 ? int.Parse(arguments[4]) : 1);
        var career = new Career();
        career.Begin(arguments.Length > 2 ? Enum.Parse<EnumClanName>(arguments[2], ignoreCase: true) : EnumClanName.Rus);
        for (int week = 1; week <= weeks; week++)
        {
            Console.WriteLine($"week {week}: {career.LiveAWeek()}");
        }
    }

    private void Begin(EnumClanName homeland)
    {
        const int DemotedSoldier = 1;
        stage.Load(nameof(EnumScene.GlobalMap));
        // The pages exist once the window is open, so the stage has to run until then before they
        // are filled in.
        stage.TickUntil(() => Windows.Opened<gwn_player_menu>().Alive(), 5);
        var pages = Windows.Opened<gwn_player_menu>()!;
        (pages.list_clan.select_num, pages.history) = (pages.clan.IndexOf((int)homeland), DemotedSoldier);
        pages.PlayGame();
    }

    /// <summary>
    /// A week ends with the profit window, not after a number of ticks. That window must therefore
    /// stay open until the account is read, and be closed before the next call, or the next week
    /// would end at once.
    /// </summary>
    private string LiveAWeek()
    {
        week.Clear();
        for (int tick = 0; Open != EnumGWN.profit; tick++)
        {
            if (Open != EnumGWN.none)
            {
                Answer();
            }
            else if (tick % Time.TicksPerSecond == 0)
            {
                Decide();
            }

            stage.Tick();
        }

        Note("account", Game.profit[^1].money);
        Windows.Close();
        return $"level {Info.player_unit.level}, {Army.unit_count}/{Info.GetLidership()} men of power {Player.power}, "
            + $"money {Info.money}, fame {Info.fame}, spirit {Info.spirit}; "
            + string.Join(", ", week.Select(line => $"{line.Key} {line.Value}"));
    }

    /// <summary>
    /// A first entry starts from zero: 3 dead and later 2 make 5. Amounts may be negative, as for
    /// money spent.
    /// </summary>
    private void Note(string what, int amount = 1) => week[what] = week.GetValueOrDefault(what) + amount;

    private void Decide()
    {
        var move = Game.script_unit_move;
        // Bands that are already in a fight are left out, as are those at a distance of 150 or
        // more.
        var foes = Outlaws.Where(army => army.IsAtWarWith(Player) && !army.fight.Alive() && army.DistanceTo(Player) < Sight).ToList();
        // With a power of 300 he hunts bands below 150. MinBy gives null when none fits, so prey
        // is checked before it is used.
        var prey = foes.Where(army => Odds * army.power < Player.power && CanBeCaught(army)).MinBy(Player.DistanceTo);
        if (prey.Alive())
        {
            // Decide runs once a second, so the number of calls is a number of seconds. Those in
            // which he turns to a market instead count too.
            Note("seconds with prey");
        }

        if (prey.Alive() && !NeedsAMarket())
        {
            move.Go(prey, true);
        }
        else if (!move.move || move.target is not { IsBuilding: true })
        {
            // Reached when he stands still or his goal is not a building. A walk to a town is thus
            // finished first, and NextPlace does not mark a new place each second.
            move.Go(NextPlace(), false);
        }
    }

    /// <summary>It stands, is slower, or comes his way.</summary>
    private static bool CanBeCaught(sc_global_unit army) => !army.script_move!.move
        || army.script_move.local_speed < Game.script_unit_move.local_speed - 1
        || Vector3.Dot(army.Entity.Forward, Player.Entity.Position - army.Entity.Position) > 0;

    /// <summary>The nearest open gate that he has not seen for two minutes.</summary>
    private sc_global_unit NextPlace()
    {
        var place = Game.buildings.Where(place => !place.IsAtWarWith(Player))
            .Where(place => !visited.TryGetValue(place, out int tick) || Time.Frame - tick > 120 * Time.TicksPerSecond)
            .MinBy(Player.DistanceTo)!;
        // Marked when chosen, so a place that he turns away from to hunt also has to wait its two
        // minutes.
        visited[place] = Time.Frame;
        return place;
    }

    private void Answer()
    {
        switch (Open)
        {
            case EnumGWN.menu_skills:
                Learn(Windows.Opened<gwnui_skills>()!);
                break;
            case EnumGWN.menu_town:
                Visit(Windows.global_unit_1.script_build!);
                break;
            case EnumGWN.dialog or EnumGWN.fight:
                Fight();
                break;
            case EnumGWN.deserters:
                Note("deserters", Windows.deserter.Sum(entry => entry.count));
                break;
        }

        // Open is read again because the answer may have closed the window or led to another. The
        // profit window is spared, for LiveAWeek waits for it.
        if (Open != EnumGWN.profit)
        {
            Windows.Close();
        }
    }

    /// <summary>Room for sixty men, a surgeon's hands, a scout's pace and an eye for booty.</summary>
    private static void Learn(gwnui_skills window)
    {
        foreach (var (skill, aim) in Lessons)
        {
            while (Info.GetSkill(skill) < aim)
            {
                // The level before the presses is kept to see whether they had any effect; trait
                // is the base skill that this skill belongs to.
                int before = Info.GetSkill(skill), trait = (int)Info.skill_info.skill[(int)skill].base_skill;
                if (Info.player_unit.skills.base_skill[trait].score_skills == 0)
                {
                    window.PressButtonBaseSkillPlus(trait);
                }

                window.PressButtonSkillPlus((int)skill);
                // No rise means that nothing more can be spent here. Without this way out the loop
                // would run for ever on a skill below its aim.
                if (Info.GetSkill(skill) == before)
                {
                    break;
                }
            }
        }

        window.Back();
    }

    private void Fight()
    {
        int before = Army.unit_count;
        var enemy = Windows.global_unit_1;
        if (!enemy.IsAtWarWith(Player))
        {
            // Nothing is done with those he is not at war with; Answer closes the window.
            return;
        }

        // The rules let a small band slip away; a larger one pays a ransom, which is left out here.
        if (!Windows.player_hit_unit && Windows.CalculateUnitsPower(Windows.unit_1) > Windows.CalculateUnitsPower(Windows.unit_0))
        {
            Note("escapes");
            // He gets away without losses: the enemy is told to ignore his army, and he moves off
            // to a place near by.
            enemy.SetIgnoreUnit(Army.index);
            Game.script_unit_move.RandomNearPosition(30);
            return;
        }

        // Counted before the dice fall, as the fight can change the numbers.
        int enemies = Windows.unit_1.Sum(army => army.global_unit.unit_count);
        Game.Booty();
        Game.FightInfo();
        Windows.OpenWindow(EnumGWN.auto_fight, true);
        while (Open == EnumGWN.auto_fight)
        {
            // The last button is pressed again before each tick, until the fight's window gives
            // way to another or to none.
            Windows.Opened<gwn_auto_fight>()!.button_fight[^1].down_pressed = true;
            stage.Tick();
        }

        // Men lost are noted after a defeat too: 40 before and 33 after make 7.
        Note("dead", before - Army.unit_count);
        // Active booty is the sign of a victory; without it there is nothing to collect.
        Note(Game.script_fight.booty.active ? "won" : "lost");
        if (!Game.script_fight.booty.active)
        {
            return;
        }

        Note("foes", enemies);
        Note("coins", Game.script_fight.booty.money);
        Windows.OpenWindow(EnumGWN.booty, true);
        var booty = Windows.Opened<gwn_booty>()!;
        booty.but_take_all.down_pressed = true;
        // The press takes effect in a tick, so one must pass before the window is told to go on to
        // the prisoners.
        stage.Tick();
        booty.Escape();
        booty.AddPrisonerAll();
        booty.Escape();
    }
}
