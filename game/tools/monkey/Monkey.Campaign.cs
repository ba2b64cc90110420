namespace Oathfield.Tools;

// An outing into the campaign: a new game that is played for so many days. Outings that follow each other take both content sets, and
// begin as a nobody, a vassal and a king.
internal sealed partial class Monkey
{
    private const int TicksPerDay = 24 * 60;
    private const int TriesToLeave = 300;

    /// <summary>Greater battles take long to play and are no stranger; the player retreats from them.</summary>
    private const int MostToLead = 200;

    private readonly SortedDictionary<string, int> visits = [];
    private string whereabouts = "";
    private int minutes;

    private enum Rank
    {
        Nobody,
        Vassal,
        King,
    }

    private static sc_global_game Map => sc_global_game.instance;

    private static sc_info Info => sc_info.instance;

    private static EnumGWN Open => (EnumGWN)global_windows.instance.window_num;

    private static bool OnMap => SceneLoader.ActiveName == nameof(EnumScene.GlobalMap) && !SceneLoader.IsLoading;

    private static bool InWindow => OnMap && Open != EnumGWN.none;

    [Command("monkey-campaign", "SEED [OUTINGS] [DAYS]: plays new campaigns at random, and reports what goes wrong")]
    public static void PlayCampaigns(params string[] words) => Repeat(words, 31, (monkey, days) => monkey.Campaign(days));

    private void Campaign(int days)
    {
        var (set, rank) = (seed % 2 == 0 ? EnumMod.Vorlund_14th : EnumMod.World_13th, (Rank)((uint)seed % 3));
        Log.Info($"{seed}: {rank} in {set}");
        Begin(set);
        Rise(rank);
        while (minutes < days * TicksPerDay)
        {
            if (InWindow)
            {
                Rummage();
            }
            else if (OnMap && Map.script_unit.Alive())
            {
                Wander();
            }
            else if (OnMap)
            {
                paws.Wait(1);
            }
            else if (InBattle)
            {
                Sally();
            }
            else if (InMenu)
            {
                stage.Load(nameof(EnumScene.GlobalMap));
            }
            else if (!paws.WaitUntil(() => OnMap || InMenu || InBattle && Game.start_game, SecondsToLoad))
            {
                throw new TimeoutException("Nothing is ever loaded.");
            }
        }

        Log.Info("  " + string.Join(", ", visits.Select(visit => $"{visit.Key} {visit.Value}")));
        gwn_menu.LeaveForMainMenu();
        paws.WaitUntil(() => InMenu, SecondsToLoad);
    }

    /// <summary>Counts the time that passes on the map, and the windows and scenes that he comes to.</summary>
    private void Note()
    {
        minutes += OnMap && !Map.pause ? 1 : 0;
        string now = InWindow ? $"{Open}" : SceneLoader.ActiveName;
        if (now == whereabouts)
        {
            return;
        }

        Log.Trace($"{Time.Frame}: {now}");
        visits[whereabouts = now] = visits.GetValueOrDefault(now) + 1;
    }

    private void Begin(EnumMod set)
    {
        Prefs.SetInt(PrefKey.OfSlot(0, PrefKey.World), (int)set);
        Prefs.SetInt(PrefKey.OfSlot(0, PrefKey.Saved), 0);
        stage.Load(nameof(EnumScene.Menu));
        do
        {
            if (paws.WaitUntil(() => OnMap || InMenu, SecondsToLoad) && InMenu)
            {
                stage.Load(nameof(EnumScene.GlobalMap));
            }

            paws.Wait(1);
            paws.ClickAnything();
            if (paws.OneIn(20))
            {
                paws.Fidget();
            }
        }
        while (!OnMap || !Map.script_unit.Alive());
    }

    /// <summary>He would never earn by himself what most windows ask for.</summary>
    private void Rise(Rank rank)
    {
        global_windows.instance.Close();
        paws.Wait(1);
        if (rank != Rank.Nobody || paws.OneIn(2))
        {
            Info.AddMoney(luck.Range(0, 500_000));
            Encounters.Reinforce(paws.Pick([8, 40, 400]));
            Veterans.Stock();
        }

        if (rank != Rank.Nobody)
        {
            Info.fame = Info.respect = Info.throne = Info.lord_support = paws.Pick([100, 1000]);
            Map.script_unit.NewClan(Info.save_info.player_nation);
        }

        if (rank == Rank.King && paws.OneIn(2))
        {
            Map.script_unit.NewClan(0);
        }

        if (rank == Rank.King)
        {
            Encounters.OwnPlace(paws.Pick([Encounters.Town, Encounters.Castle]));
        }

        Info.Save();
    }

    /// <summary>Does one thing on the bare map.</summary>
    private void Wander()
    {
        int roll = luck.Range(0, 100);
        if (roll < 25)
        {
            paws.Fidget();
        }
        else if (roll < 38)
        {
            paws.Tap(paws.Pick(global_windows.ButtonKeys));
        }
        else if (roll < 75)
        {
            Visit(paws.Pick(Destinations()));
        }
        else if (roll < 78)
        {
            Reload();
        }
        else if (roll < 84)
        {
            Provoke();
        }
        else
        {
            paws.WaitUntil(() => !OnMap || InWindow, luck.Range(1, 30));
        }
    }

    /// <summary>Few of all the things on the map are his own, or are fighting, or may be fought; they get an equal share.</summary>
    private List<sc_global_unit> Destinations()
    {
        var player = Map.script_unit;
        var all = Map.unit.FindAll(piece => piece is { player: false, hide: false, global_unit.attack: true });
        var some = all.FindAll(paws.Pick<Predicate<sc_global_unit>>(
        [
            piece => piece.IsBuilding,
            piece => piece.global_unit.type_level == Encounters.Town,
            piece => !piece.IsBuilding,
            piece => piece.IsPlayerClan(),
            piece => piece.IsAtWarWith(player),
            piece => piece.fight.Alive() || piece.script_build is { status: not EnumBuildStatus.Normal },
        ]));
        return some.Count > 0 ? some : all;
    }

    private void Visit(sc_global_unit piece)
    {
        var move = Map.script_unit_move;

        // A camp, and above all a siege, is given its time.
        if (global_windows.instance.current_window_fon != EnumGWindowFon.none)
        {
            return;
        }

        if (piece.IsBuilding && piece.IsAtWarWith(Map.script_unit) && !Info.CheckFortSiegeWeapon(piece.global_unit) && paws.OneIn(2))
        {
            Encounters.GiveEngines();
        }

        // The whole march would take days.
        move.JumpTo(piece.Entity.Position + Vector3.UnitX * (piece.global_unit.scale + luck.Range(1, 12)));
        move.Go(piece, false);
        paws.WaitUntil(() => !OnMap || InWindow, 8);
    }

    /// <summary>Left to himself he talks his way out of most battles, and never waits for the end of a siege.</summary>
    private void Provoke()
    {
        var player = Map.script_unit;
        var foes = Map.unit.FindAll(piece => !piece.IsPlayerClan() && !piece.fight.Alive() && piece.global_unit.unit_count > 0);
        if (global_windows.instance.current_window_fon != EnumGWindowFon.none || player.fight.Alive() || foes.Count == 0)
        {
            return;
        }

        var foe = Enumerable.Range(0, 4).Select(_ => paws.Pick(foes)).MinBy(piece => piece.global_unit.unit_count)!;
        if (player.global_unit.unit_count < MostToLead / 4)
        {
            Encounters.Reinforce(MostToLead / 3);
        }

        var own = Map.buildings.Find(place => place.IsPlayerClan() && !place.fight.Alive());
        if (own.Alive() && !Encounters.ForeignLord().fight.Alive() && paws.OneIn(4))
        {
            Encounters.Relieve(own);
        }
        else if (foe.IsBuilding)
        {
            Encounters.Besiege(foe);
        }
        else if (paws.OneIn(6))
        {
            Encounters.AttackAtSea(foe);
        }
        else
        {
            Encounters.Attack(foe);
        }
    }

    /// <summary>Does many things in the windows, and then insists on getting out of them.</summary>
    private void Rummage()
    {
        for (int i = luck.Range(1, 120); i > 0 && InWindow; i--)
        {
            if (paws.OneIn(6))
            {
                paws.Fidget();
            }
            else if (global_windows.instance.Opened<Drel.wn_fight_settings>() is var battle && battle.Alive() && paws.OneIn(2))
            {
                battle.Fight();
            }
            else
            {
                paws.ClickAnything();
            }
        }

        paws.Rest();
        for (int i = 0; i < TriesToLeave && InWindow; i++)
        {
            // Some ways out take several clicks, and an Escape between them leads back to the first.
            if (i <= EscapesToPause || paws.OneIn(10))
            {
                paws.Tap(Key.Escape);
            }
            else
            {
                paws.ClickAnything();
            }
        }

        if (!InWindow)
        {
            return;
        }

        Keeper.Report($"{Open} cannot be left; the screen says: {OnScreen}");
        global_windows.instance.Close();
    }

    private void Reload()
    {
        Info.Save();
        var saved = Steward.Inventory(Info);
        stage.Load(nameof(EnumScene.GlobalMap));

        // The first tick reads the slot; the map must hold still in it.
        stage.Soloist = Info.Entity;
        stage.Tick();
        stage.Soloist = null;
        Steward.Compare(saved, Steward.Inventory(Info));
    }

    /// <summary>Plays a battle, the arena or a walk through a town, and goes back to the map.</summary>
    private void Sally()
    {
        bool isField = Game.game_mod == EnumGameMod.Battle;
        if (!isField || Game.scrip_fight!.unit_start_count_0 + Game.scrip_fight.unit_start_count_1 <= MostToLead)
        {
            Battle(luck.Range(0, 12));
        }

        for (int i = luck.Range(0, 8); i > 0 && InBattle && sc_town.instance.Alive(); i--)
        {
            Stroll();
        }

        paws.Rest();
        if (InBattle && isField && !paws.OneIn(4))
        {
            Decide();
        }

        for (int i = 0; i < EscapesToPause && InBattle; i++)
        {
            if (Game.game_mod != EnumGameMod.Arena)
            {
                Leave(win_menu.Retreat);
            }
            else
            {
                paws.Tap(Window == EnumWindow.none ? BattleKeys.Leave : Key.Escape);
            }
        }

        if (paws.WaitUntil(() => !InBattle, SecondsToLoad))
        {
            return;
        }

        Keeper.Report($"no way leads back to the map; the screen says: {OnScreen}");
        win_menu.LeaveForMenu();
    }

    private void Stroll()
    {
        var doors = sc_town.instance.interior.Select(room => room.door).Where(door => door.Alive());
        var things = paws.Pick<IEnumerable<Component>>([doors, Game.man, Game.man]).Where(thing => thing.Entity.ActiveInScene).ToList();
        if (things.Count > 0 && Window == EnumWindow.none && Game.script_man.Alive())
        {
            Strolls.StandBefore(paws.Pick(things).Entity, 1);
        }

        paws.Wait(30);
        paws.Tap(BattleKeys.Use);
        for (int i = 0; i < 20 && InBattle && Window is not (EnumWindow.none or EnumWindow.menu); i++)
        {
            paws.ClickAnything();
        }
    }
}
