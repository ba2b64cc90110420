// Placing engines: the teams' spare catapults, the castle's defences and gate, and the ships.
public partial class sc_game
{
    private const int SoldiersPerShip = 110;

    /// <summary>Who holds the walls. In team modes the sides change places, and the walls go with the first spawn area.</summary>
    public int DefendingTeam => game_mod.IsTeamMode ? FirstAreasTeam : scrip_fight.Alive() ? scrip_fight.tactic_team : 0;

    private int FirstAreasTeam => Math.Max(team.FindIndex(side => side.spawn_area_index == 0), 0);

    /// <summary>The engine of a catalogue item, somewhere in a team's spawn area.</summary>
    public sc_siege? SpawnSiege(int _index, int _team)
    {
        (var position, var rotation) = FindSpawnPlace(SpawnAreaOf(team[_team]), turnedWithArea: false, engine: true);
        return CreateSiege(_index, position, rotation);
    }

    /// <summary>The engine of a catalogue item.</summary>
    public sc_siege? CreateSiege(int _index, Vector3 _pos, Vector3 _rot) =>
        CreateSiege(script_info.objects.HasIndex(_index) ? script_info.objects[_index].res_objects.Load(0) : null, _pos, _rot);

    public sc_siege? CreateSiege(Template? _siege, Vector3 _pos, Vector3 _rot)
    {
        var engine = CreateForRoom<sc_siege>(_siege, _pos, _rot);
        if (engine.Alive())
        {
            engine.script_game = this;
        }

        return engine;
    }

    public Drel.sc_siege? CreateSiege(ResourcesTransforms _resources, int _index, Vector3 _pos, Vector3 _rot) =>
        CreateForRoom<Drel.sc_siege>(_resources.Load(_index), _pos, _rot);

    /// <summary>The defensive engine of a level.</summary>
    public sc_siege? CreateSiegeRes(int _index, Vector3 _pos, Vector3 _rot) =>
        CreateSiege(siege_defence.HasIndex(_index) ? Resources.Load<Template>(siege_defence[_index].name) : null, _pos, _rot);

    /// <summary>Launches a ship for every started shipload of each side, and tells each whom it will lie alongside.</summary>
    public void CreateShips()
    {
        var fleets = game_setting.team;
        bool atSea = fleets is [{ ships.Length: > 0 }, { ships.Length: > 0 }, ..];
        for (int fleet = 0; fleet < fleets.Length && scrip_fight.Alive(); fleet++)
        {
            int side = Math.Abs(fleet - DefendingTeam);
            int soldiers = atSea ? scrip_fight.GetFightScaleMax() : scrip_fight.GetFightScale(side);
            int count = Math.Min(fleets[fleet].ships.Length, Maths.CeilToInt(soldiers / (float)SoldiersPerShip));
            for (int index = 0; index < count; index++)
            {
                var ship = LaunchShip(fleets[fleet].ships[index], side);
                if (atSea && fleet == 1 && ship.Alive() && LinkShips(ship, fleets[0].ships, index, way: 1))
                {
                    LinkShips(ship, fleets[0].ships, index + 1, way: 0);
                }
            }
        }
    }

    /// <summary>The mass of a kind of stone. A template can only be weighed by making one, which then waits in the pool.</summary>
    public float ProjectileMass(EnumProjectile kind)
    {
        var pool = projectile[(int)kind]._transform;
        if (pool.Count == 0 || !pool[^1].Alive())
        {
            ReturnProjectile(kind, res_projectile.Load((int)kind)!.Instantiate(static stone => stone.Active = false));
        }

        return pool[^1].Get<Body>()!.Mass;
    }

    private static T? CreateForRoom<T>(Template? template, Vector3 position, Vector3 angles) where T : Component =>
        template is null ? null : NetObjects.CreateForRoom(template, position, Quaternion.FromEuler(angles)).Get<T>();

    private static bool LinkShips(Drel.sc_siege_move ship, ClassGSSiegeShip[] others, int index, int way)
    {
        var other = others.HasIndex(index) ? others[index].ship : null;
        if (!other.Alive())
        {
            return false;
        }

        ship.platforms[way].hit_target = new() { target = other, platform = way };
        other.platforms[way].hit_target = new() { target = ship, platform = way };
        return true;
    }

    private Drel.sc_siege_move? LaunchShip(ClassGSSiegeShip slot, int side)
    {
        slot.ship = CreateSiege(ships, 0, slot.spawn_point.Position, slot.spawn_point.Euler) as Drel.sc_siege_move;
        var ship = slot.ship;
        if (!ship.Alive())
        {
            return null;
        }

        ship.team = side;
        ship.SetPath(slot.path_points);
        ship.connected_activate_objects = [.. slot.connected_activate_objects];
        ship.connected_deactivate_objects = [.. slot.connected_deactivate_objects];
        foreach (var (way, opening) in ship.platforms.Zip(slot.open_platforms))
        {
            way.open_condition = opening;
        }

        // The first soldiers may be spawned before the ship has started, and would drop into the sea.
        ship.AddManPoints();
        return ship;
    }

    /// <summary>Field battles: the engines of the defence slots with their platforms, and the gate's side and strength.</summary>
    private void SetUpFortress()
    {
        var handOff = script_fight_info;
        foreach ((int index, var slot) in game_setting.siege_defence.Index())
        {
            int built = !handOff.Alive() ? slot.siege_index : handOff.tower.HasIndex(index) ? handOff.tower[index] : 0;
            int level = Math.Min(built, siege_defence.Length - 1);
            if (!slot.siege.Alive() && Fits(slot, level))
            {
                FillDefenceSlot(slot, level, handOff.Alive() ? handOff.team : DefendingTeam);
                PlacePlatform(slot.type[level]);
            }
        }

        var gate = game_setting.gate;
        if (!gate.Alive())
        {
            return;
        }

        gate.team = DefendingTeam;
        if (handOff.Alive())
        {
            gate.health = gate.health_max = handOff.gate * gate.health_per_level;
        }
    }

    /// <summary>Team modes, at the start: the platforms of the defence slots.</summary>
    private void PlaceDefencePlatforms()
    {
        foreach (var slot in game_setting.siege_defence.Where(slot => Fits(slot, slot.siege_index)))
        {
            PlacePlatform(slot.type[slot.siege_index]);
        }
    }

    /// <summary>Team modes, at each top-up: an engine for every empty defence slot.</summary>
    private void RefillDefenceSlots()
    {
        foreach ((int index, var slot) in game_setting.siege_defence.Index())
        {
            if (slot.siege.Alive() || !Fits(slot, slot.siege_index))
            {
                continue;
            }

            FillDefenceSlot(slot, slot.siege_index, DefendingTeam);
            if (slot.siege.Alive())
            {
                slot.siege.SetSpawnDefenceIndex(index);
            }
        }
    }

    private static bool Fits(ClassGSSiegeDefence slot, int level) => level >= 1 && level < slot.type.Length;

    private void FillDefenceSlot(ClassGSSiegeDefence slot, int level, int side)
    {
        var point = slot.type[level].point;
        slot.siege = CreateSiegeRes(level, point.Position, point.Euler);
        if (slot.siege.Alive())
        {
            slot.siege.team = side;
        }
    }

    private void PlacePlatform(ClassGSSiegeDefenceType stand)
    {
        if (stand.platform >= 1)
        {
            siege_platforms.Load(stand.platform)?.Instantiate(stand.point.Position, stand.point.Rotation);
        }
    }
}
