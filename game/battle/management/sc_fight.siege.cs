// What the attackers bring to the walls: rams, towers and ships; and the defenders' oil.
public partial class sc_fight
{
    private const int FirstRamItem = 84;
    private const int SecondRamItem = 85;
    private const int BigTowerItem = 86;
    private const int SmallTowerItem = 88;
    private const int StoneWearPerShot = 20;

    /// <summary>Fills the level's empty ram and tower slots and sets up the oil pot.</summary>
    public void CreateSiegeWeapons(bool support)
    {
        Log.Info("CreateSiegeWeapons");
        if (!script_game.game_mod.IsFieldBattle)
        {
            return;
        }

        if (!script_fight_info.Alive())
        {
            CreateFreeEngines();
            CreateOilPot();
            return;
        }

        if (script_fight_info.team_set.HasIndex(AttackingSide))
        {
            CreateBroughtEngines(script_fight_info.team_set[AttackingSide]);
        }

        if (script_fight_info.gate_weapon > 0)
        {
            CreateOilPot();
        }
    }

    public void CreateShips()
    {
        if (script_game.game_mod.IsFieldBattle)
        {
            script_game.CreateShips();
        }
    }

    /// <summary>Makes room for reinforcements on a side's ships.</summary>
    public void SupportShips(int team)
    {
        var fleets = script_game.game_setting.team;
        int fleet = Math.Abs(tactic_team - team);
        if (!script_game.game_mod.IsFieldBattle || !fleets.HasIndex(fleet))
        {
            return;
        }

        foreach (var slot in fleets[fleet].ships)
        {
            if (slot.ship.Alive())
            {
                slot.ship.AddSupportPoints();
            }
        }
    }

    /// <summary>Books one burning stone thrown by an engine.</summary>
    public void FireStone(sc_siege siege)
    {
        if (fire_stones.HasIndex(siege.team))
        {
            fire_stones[siege.team]--;
        }

        if (siege.player)
        {
            RemoveStone();
        }
    }

    /// <summary>Uses up one shot of the player's first stone item.</summary>
    public void RemoveStone()
    {
        if (stones.Count == 0)
        {
            return;
        }

        stones[0].health -= StoneWearPerShot;
        if (stones[0].health <= 0)
        {
            script_info.inventory[StoneFamily].item.Remove(stones.TakeAt(0));
        }
    }

    private bool RamSlotIsFree => script_game.game_setting.ram is { activate: true } slot && !slot.ram.Alive();

    /// <summary>Outside the campaign the attackers have as many engines as the level has slots.</summary>
    private void CreateFreeEngines()
    {
        if (script_game.rams_active)
        {
            Log.Info("CreateRam");
            if (RamSlotIsFree)
            {
                CreateRam(default_ram, null);
            }
        }

        if (script_game.towers_active && !set_deactive_towers)
        {
            foreach (var slot in FreeTowerSlots())
            {
                CreateTower(slot, null);
            }
        }
    }

    private void CreateBroughtEngines(ClassFightTeam brought)
    {
        // The options only hold back the player's own engines, never those that besiege him.
        bool playerDefends = tactic_team == 0;
        if ((script_game.rams_active || playerDefends) && RamSlotIsFree)
        {
            if (brought.siege_ram2.Count > 0)
            {
                CreateRam(SecondRamItem, brought.siege_ram2.TakeAt(0));
            }
            else if (brought.siege_ram.Count > 0)
            {
                CreateRam(FirstRamItem, brought.siege_ram.TakeAt(0));
            }
        }

        if ((script_game.towers_active || playerDefends) && !set_deactive_towers)
        {
            var towers = small_siege_tower ? brought.siege_tower2 : brought.siege_tower;
            foreach (var slot in FreeTowerSlots().Take(towers.Count))
            {
                CreateTower(slot, towers.TakeAt(0));
            }
        }
    }

    private IEnumerable<ClassGSSiegeTower> FreeTowerSlots() => script_game.game_setting.siege_towers.Where(slot => !slot.tower.Alive());

    private void CreateRam(int catalogueIndex, ClassInventoryItem? item)
    {
        var slot = script_game.game_setting.ram;
        var engine = CreateAttackingEngine(catalogueIndex, slot.point[0], item);
        if (engine.Alive())
        {
            slot.ram = engine.Entity.Get<sc_ram>()!;
            slot.ram.point = slot.point;
            engine.invisible = slot.invisible;
        }
    }

    private void CreateTower(ClassGSSiegeTower slot, ClassInventoryItem? item)
    {
        Entity[] path = [.. slot.points.Children];
        var engine = CreateAttackingEngine(small_siege_tower ? SmallTowerItem : BigTowerItem, path[0], item);
        if (engine.Alive())
        {
            slot.tower = engine.Entity.Get<sc_siege_tower>()!;
            slot.tower.target_point = path;
            slot.tower.platform_angle_open = slot.platform_angle;
            slot.tower.stop_ob = slot.stop_ob;
            slot.tower.Restart();
        }
    }

    private sc_siege? CreateAttackingEngine(int catalogueIndex, Entity start, ClassInventoryItem? item)
    {
        var engine = script_game.CreateSiege(catalogueIndex, start.Position, start.Euler);
        if (engine.Alive())
        {
            engine.team = AttackingSide;
            engine.item = item ?? Functions.AddInvetoryItem(catalogueIndex, -1, -1);
            engine.SetHealth(script_info.GetItemConditionInfo(engine.item, 0));
        }

        return engine;
    }

    private void CreateOilPot()
    {
        var slot = script_game.game_setting.oil_pot;
        if (slot.activate && slot.oil_pot.Alive())
        {
            slot.oil_pot.Entity.Active = true;
            slot.oil_pot.SetTeam(tactic_team);
        }
    }
}
