/// <summary>A town, castle or village that the player walks through in peace: his arrival, the people in its streets, its light.</summary>
public partial class sc_town : Component
{
    /// <summary>The side whose livery the town wears, though its people are of the player's team.</summary>
    public const int Hosts = 1;

    private const int DefaultClan = 1;
    private const float RemovalDelay = 1;
    private const float MarkerLift = 0.1f;

    public Entity[] spawn_pints = [];

    /// <summary>What is switched off while the player is indoors.</summary>
    public Entity[] town_objects = [];
    public Renderer[] town_renderers = [];

    /// <summary>The five business plots, the tavern, then any halls.</summary>
    public ClassTownInterior[] interior = [];
    public ClassBuildBuisnes[] create_buisness = [];

    /// <summary>For each <see cref="EnumInteriorType"/>, the variant that this town has.</summary>
    public int[] interior_index = [];
    public bool interior_activate;

    /// <summary>The slot in which the visit starts; -1 is the street.</summary>
    public int interior_point = -1;
    public int build_unit_index;
    public int build_unit_clan;
    public int man_max = 10;

    /// <summary>The people in the streets, with the markers that have yet to become one.</summary>
    public int man_current;

    /// <summary>People appear between these distances from the camera, and vanish beyond the greater.</summary>
    public int distance_min;
    public int distance_max;
    public Template man_collider;
    public Entity input_canvas_ob;
    public sc_game script_game;
    public sc_path script_path;
    public sc_info script_info;
    public sc_weather_new? script_weather;
    public musicScript? script_music;
    public bool create_mans;
    public int current_interior_point;
    public float create_timer_max = 5;
    public float create_timer = 5;

    /// <summary>Numbers in <see cref="man"/>, each as often as its weight.</summary>
    public List<int> procent = [];
    public List<ClassTownMan> man = [];
    public List<sc_man> town_man = [];

    public static sc_town instance { get => Singleton<sc_town>.Value!; set => Singleton<sc_town>.Value = value; }

    private sc_fight_info? HandOff => script_game.script_fight_info;

    private Vector3 CameraPlace => script_game.script_camera!.Entity.Position;

    /// <summary>Puts a marker on every node in the ring round the camera, for as long as there is room for more people.</summary>
    public void CreateMan()
    {
        Invoke(nameof(DeleteMan), RemovalDelay);
        foreach (var node in script_path.path.TakeWhile(_ => man_current < man_max))
        {
            var kind = man[node.man > 0 ? node.man : Rand.Pick(procent)];
            float distance = Vector3.Distance(node._position, CameraPlace);
            if (node.create && distance > distance_min && distance < distance_max)
            {
                PlaceMarker(node, kind);
            }
        }
    }

    /// <summary>Takes away the people of the streets who are far from the camera.</summary>
    public void DeleteMan()
    {
        // It was ordered a second ago, and from a room the whole town may look far away.
        if (interior_activate)
        {
            return;
        }

        foreach (var person in script_game.man.ToArray())
        {
            if (!person.Alive() || !person.script_town.Alive() || !person.Entity.ActiveInScene
                || Vector3.Distance(person.Entity.Position, CameraPlace) <= distance_max)
            {
                continue;
            }

            man_current--;
            town_man.Remove(person);
            script_game.DeleteUnit(person);
        }
    }

    public void SetLight()
    {
        var (sun, lamp) = (drel_light.instance.directional_light!, drel_light.instance.interior_light!);
        (sun.Enabled, lamp.Enabled) = (!interior_activate, interior_activate);
        var room = interior_activate ? interior[current_interior_point].interior : null;
        script_game.script_camera!.main_camera.Atmosphere = room.Alive() ? room.air : null;
        if (room.Alive())
        {
            (lamp.Intensity, lamp.Color) = (room.dl_intensity, room.dl_color);
        }
    }

    /// <summary>Brings a peaceful person into the scene.</summary>
    public sc_man CreatePerson(ClassGlobalUnit? unit, int clan, int type, Entity place) =>
        script_game.CreateUnit(unit, clan, type, place.Position, place.Euler, false, 0, null, sc_game.TownBot, false, false);

    protected override void OnCreate() => instance = this;

    protected override void OnStart()
    {
        LoadTown();
        CreatePlayer();
        if (interior_point >= 0)
        {
            PassDoor(interior_point, inwards: true);
        }

        ListKinds();
        var options = script_game.script_info_simple.current_fight_opt;
        options.visible_weapon = options.visible_weapon_player = options.visible_quiver = options.visible_quiver_player = true;
    }

    protected override void OnFrame()
    {
        if (script_game.script_man.Alive())
        {
            CheckDoors(script_game.script_man.Entity);
        }

        if (!create_mans || interior_activate)
        {
            return;
        }

        create_timer -= Time.Delta;
        if (create_timer > 0)
        {
            return;
        }

        CreateMan();
        create_timer = create_timer_max;
    }

    protected override void OnDestroy()
    {
        town_man.Clear();
        Singleton<sc_town>.Release(this);
    }

    private void LoadTown()
    {
        SetLight();
        if (HandOff.Alive())
        {
            (interior_point, interior_index) = (HandOff.interior_start_point, HandOff.interior);
            if (HandOff.FU_1 is [var place, ..])
            {
                (build_unit_index, build_unit_clan) = (place.index_unit, place.index_clan);
            }
        }

        create_buisness = script_info.GetLoadBusiness(build_unit_clan, build_unit_index);
        foreach (var (number, slot) in interior.Index())
        {
            if (slot.type != EnumInteriorType.business || create_buisness[number].type > 0)
            {
                slot.door.Entity.Active = true;
            }
        }
    }

    private void CreatePlayer()
    {
        var start = Rand.Pick(spawn_pints);
        var player = script_game.CreateUnit(null, 0, 0, start.Position, start.Euler, true, 0, null, 0, true, false);
        player.WeaponSelect(0, false, false);
        MoveCamera(start);
        input_canvas_ob.Active = true;
        create_timer = 0;
    }

    private void MoveCamera(Entity point)
    {
        script_game.script_camera!.SetRotationHor(point.Euler.Y);
        script_game.script_camera.Entity.Position = point.Position;
    }

    /// <summary>The soldiers of the town's people join whatever kinds the scene has listed.</summary>
    private void ListKinds()
    {
        int clan = HandOff.Alive() ? HandOff.clan : DefaultClan;
        man.AddRange(script_info.clan[clan].units.Select((_, type) =>
            new ClassTownMan { clan = clan, type = type, procent = 1, dialog = EnumDialog.Soldier }));
        procent.AddRange(man.SelectMany((kind, number) => Enumerable.Repeat(number, kind.procent)));
    }

    private void PlaceMarker(ClassPathPoint node, ClassTownMan kind)
    {
        var place = node.stop ? node._position : node.AnySpot();
        if (Physics.Raycast(place + Vector3.Up * node.radius, Vector3.Down, out var ground, 2 * node.radius, LayerMask.All))
        {
            place = ground.Point + Vector3.Up * MarkerLift;
        }

        var marker = man_collider.Instantiate(place, Quaternion.FromEuler(node._rotation)).Get<sc_man_collider>()!;
        (marker.script_game, marker.script_path, marker.script_town) = (script_game, script_path, this);
        (marker.point, marker.man) = (node, kind);
        man_current++;
    }
}

/// <summary>Holds a place for a townsperson for a moment, and gives it up when somebody is in the way.</summary>
public class sc_man_collider : Component
{
    public ClassPathPoint point;
    public sc_path script_path;
    public sc_town script_town;
    public ClassTownMan man;

    // For a scene's author; no rule reads this.
    public sc_game script_game;

    /// <summary>It lasts to the end of the tick, and may be touched again meanwhile.</summary>
    private bool spent;

    public void Create()
    {
        if (!Spend())
        {
            return;
        }

        var person = script_town.CreatePerson(null, man.clan, man.type, Entity);
        var mind = person.script_bot_town!;
        mind.script_path = script_path;
        mind.SetPoint(point);
        (mind.dialog_type, mind.take_object) = (man.dialog, man.take_object);
        person.WeaponSelect(0, false, false);
        person.script_town = script_town;
        script_town.town_man.Add(person);

        // The player may have gone indoors since, and the street with its ground is off then.
        person.Entity.Active = !script_town.interior_activate;
    }

    protected override void OnStart() => Invoke(nameof(Create), Rand.Range(0.1f, 1));

    protected override void OnTriggerStay(Collider other)
    {
        if (Spend())
        {
            script_town.man_current--;
        }
    }

    private bool Spend()
    {
        if (spent)
        {
            return false;
        }

        Entity.Destroy();
        return spent = true;
    }
}
