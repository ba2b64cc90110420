using Oathfield.Art.Models.Kit;
using Oathfield.Content;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Makes a level walkable in peace. The level says, in x and z, which doors open and where people walk and stand.</summary>
public sealed class Visit
{
    private const float ArrivalDistance = 2.9f;

    /// <summary>The rooms hang high over the town, each by itself.</summary>
    private const float RoomHeight = 70, RoomSpacing = 24;

    private const float StreetBounce = 0.11f;

    /// <summary>The player's side, and that of those who came with him.</summary>
    private const int Guests = 0;

    internal const int FirstCommoner = 10, CommonerCount = 40;

    private static readonly Carried[] Loads =
        [Carried.Nothing, Carried.Basket, Carried.Nothing, Carried.Sack, Carried.Nothing];

    private readonly sc_fight_info? handOff = SceneObjects.Find<sc_fight_info>(sc_fight_info.ObjectName);
    private readonly sc_game game;
    private readonly Site site;
    private readonly Func<float, float, float> height;
    private readonly sc_town town;
    private readonly Wayfinder signs;
    private readonly List<ClassPathPoint> standing = [], walking = [];
    private readonly List<(ClassPathPoint From, ClassPathPoint To)> links = [];

    /// <param name="height">Of whatever people walk on.</param>
    /// <param name="strollers">How many walk the streets, besides those who stand.</param>
    /// <param name="sound">What the place sounds like.</param>
    public Visit(sc_game game, Site site, Func<float, float, float> height, int strollers, string sound = "town")
    {
        (this.game, this.site, this.height) = (game, site, height);
        if (handOff.Alive())
        {
            var guest = handOff.global_map_player;
            Liveries.WearArms(Guests, sc_info.ArmsOf(guest.clan, guest));
            if (handOff.FU_1 is [var place, ..])
            {
                Liveries.WearArms(sc_town.Hosts, sc_info.ArmsOf(place.clan, guest));
            }
        }

        var land = handOff.Alive() ? Site.StyleOf(handOff.landscape) : Style.Summer;
        Square = new MarketDay(site, land);
        if (handOff.Alive())
        {
            new LocalDress(game.script_info).PutOn(handOff.clan, land);
        }

        // The player's blows land on the people, though they are of his team; whoever hits back hits nobody else.
        Physics.IgnoreLayers(BattleLayers.Weapons(0), BattleLayers.Fighters(0), false);
        Physics.IgnoreLayers(BattleLayers.Weapons(sc_town.Hosts), BattleLayers.Fighters(0), true);

        var root = new Entity("Town") { Active = false };
        var ground = SceneObjects.Find<sc_ls_castle>("Ground")!;
        town = game.script_town = ground.script_town = root.Add(new sc_town
        {
            script_game = game,
            script_info = game.script_info,
            script_path = new Entity(sc_path.ObjectName).Add<sc_path>(),
            script_weather = ground.script_weather,
            script_music = SceneObjects.Find<musicScript>("Music"),
            town_objects = [site.Entity, ground.Entity],
            man_collider = new Template("Newcomer", Marker),
            man = [.. Enumerable.Range(0, CommonerCount).Select(Commoner)],
            man_max = strollers,
            distance_min = 3,
            distance_max = 110,
            create_mans = true,
        });
        Seaside.Ambience(root, sound);
        root.Add(new Manners(game));
        root.Add(new CloseUp(game));
        signs = root.Add(new Wayfinder(town));

        var daylight = root.AddChild("Interior light").Add(new Light { Enabled = false });
        daylight.ShineLike(Room.Air);
        ground.direction_light!.Get<drel_light>()!.interior_light = daylight;
    }

    /// <summary>Whether the scene that is being built was asked for by the campaign as a walk.</summary>
    public static bool IsDue => Prefs.GetInt(PrefKey.GameMode) == (int)EnumGameMod.LevelInterior && Prefs.GetInt(PrefKey.Multiplayer) != 1;

    public MarketDay Square { get; }

    /// <summary>A door's volume and the place before it, in a wall that faces along this yaw.</summary>
    public static sc_door_trigger Door(Entity parent, Vector3 foot, float yaw)
    {
        var door = Room.Spot(parent, foot, yaw);
        door.Layer = Layers.Zones;
        door.Add(new BoxCollider { IsTrigger = true, Center = Vector3.Up, Size = new Vector3(1.1f, 2, 0.8f) });
        return door.Add(new sc_door_trigger { point = door.AddChild("Arrival", new Vector3(0, 0.05f, ArrivalDistance)) });
    }

    /// <summary>Where the player comes in, looking along +z, and the gate behind him by which he may leave.</summary>
    public void Arrive(Vector2 start, Vector2 gate)
    {
        town.spawn_pints = [Room.Spot(town.Entity, At(start), 0)];
        signs.Add(At(gate), "exit", () => game.language[EntranceText.Exit], () => sc_interior_control.instance.LeaveForMap());
    }

    /// <summary>The houses nearest to these places become the five business plots and the tavern. It comes before any other door.</summary>
    public void Houses(Vector2[] plots, Vector2 tavern)
    {
        foreach (var (number, plot) in plots.Index())
        {
            Open(plot, EnumInteriorType.business, [Interiors.Business], "sack", "money", () =>
                game.language.gwn_bisnes[game.script_info.buisnese_create[town.create_buisness[number].type].name_index]);
        }

        Open(tavern, EnumInteriorType.tavern, Interiors.Taverns, "barrel", "drink", () => game.language[TownText.Tavern]);
    }

    public void Hall(Vector2 near) =>
        Open(near, EnumInteriorType.hall, [Interiors.Hall], "chest", "crown", () => game.language[TownText.LordsHall]);

    public void Smithy(Vector2 near) =>
        Open(near, EnumInteriorType.hall, [Interiors.Smithy], "anvil", "anvil", () => game.language[CaptionText.Smithy]);

    /// <summary>The herald's tent, open towards -z, in a town that has an arena.</summary>
    public void Arena(Vector2 place)
    {
        if (!handOff.Alive() || handOff.arena <= 0)
        {
            return;
        }

        site.Put(Clutter.Pavilion, At(place), 180);
    }

    /// <summary>Between tall houses one walks mostly in the shade, which would else be too deep to enjoy.</summary>
    public static void LightenShade() => SceneObjects.Find<LevelAir>("Ground")!.Bounce = StreetBounce;

    /// <summary>A way that people walk in both directions. Ways meet where they name the same place.</summary>
    public void Street(params Vector2[] corners)
    {
        var nodes = corners.Select(At).Select(place =>
            walking.Find(node => node._position == place) ?? Node(walking, new() { _position = place, radius = 1.5f })).ToList();
        links.AddRange(nodes.Zip(nodes.Skip(1)).SelectMany(pair => new[] { pair, (pair.Second, pair.First) }));
    }

    /// <summary>The same way on both sides of x = 0.</summary>
    public void Streets(params Vector2[] corners)
    {
        Street(corners);
        Street([.. corners.Select(corner => corner with { X = -corner.X })]);
    }

    /// <summary>A soldier of the town at either side of a gate.</summary>
    public void Guards(Vector2 middle, float apart, float yaw)
    {
        Stand(At(middle - new Vector2(apart, 0)), yaw, CommonerCount + 3);
        Stand(At(middle + new Vector2(apart, 0)), yaw, CommonerCount + 3);
    }

    /// <summary>At each of these places, two or three stand in talk.</summary>
    public void Gossips(params Vector2[] places)
    {
        foreach (var (number, place) in places.Index())
        {
            for (int person = 0, count = 2 + number % 2; person < count; person++)
            {
                float yaw = number * 70 + person * 360f / count;
                Stand(At(place) - Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * 0.8f, yaw);
            }
        }
    }

    /// <summary>Gives the stalls their keepers and joins the town to the player's screen, once all else is built.</summary>
    public void Finish()
    {
        var stalls = site.Entity.Children.ToArray().Where(piece => piece.Name.StartsWith("stall", StringComparison.Ordinal));
        foreach (var (number, stall) in stalls.Index())
        {
            Stand(stall.PointToWorld(new Vector3(1, 0, 1.6f)), stall.Euler.Y - 30);
            if (number % 3 == 0)
            {
                Stand(stall.PointToWorld(new Vector3(-0.3f, 0, 2.2f)), stall.Euler.Y + 130);
            }
        }

        // Nodes are filled in their order: first those who stand, then the strollers all over the town.
        TakeDrawnWays();
        List<ClassPathPoint> graph = [.. standing, .. walking.OrderBy(node => Noise.At((int)node._position.X, (int)node._position.Z))];
        foreach (var (number, node) in graph.Index())
        {
            node.index = number;
        }

        links.ForEach(link => link.From.near_point.Add(link.To.index));

        town.script_path.path = graph;
        town.man_max += standing.Count;
        town.input_canvas_ob = game.script_input!.Entity;
        town.Entity.Add(new sc_interior_control
        {
            script_game = game, script_windows = game.script_windows!, language = game.language, script_info = game.script_info,
        });
    }

    private static ClassTownMan Commoner(int number) => new()
    {
        clan = sc_town.Townspeople,
        type = FirstCommoner + number,
        procent = 1,
        dialog = EnumDialog.Local,
        take_object = (int)Loads[number % Loads.Length],
    };

    private static Entity Marker()
    {
        var marker = new Entity("Newcomer") { Layer = Layers.Zones };
        marker.Add(new BoxCollider { IsTrigger = true, Center = Vector3.Up * 0.4f, Size = new Vector3(0.7f, 4, 0.7f) });
        return marker.Add<sc_man_collider>().Entity;
    }

    /// <summary>The ways that an author has drawn for this scene take the place of its own. Those who stand stay where they are.</summary>
    private void TakeDrawnWays()
    {
        string file = sc_path.FileOf(SceneLoader.ActiveName);
        if (!File.Exists(ContentFolder.PathOf(file)))
        {
            return;
        }

        walking.Clear();
        links.Clear();
        walking.AddRange(ContentJson.Read<List<ClassPathPoint>>(file));
        links.AddRange(walking.SelectMany(from => from.near_point.Select(to => (from, walking[to]))));
        walking.ForEach(node => node.near_point.Clear());
    }

    private static ClassPathPoint Node(List<ClassPathPoint> nodes, ClassPathPoint node)
    {
        nodes.Add(node);
        return node;
    }

    private Vector3 At(Vector2 place) => new(place.X, height(place.X, place.Y), place.Y);

    private void Stand(Vector3 place, float yaw, int? kind = null) => standing.Add(new()
    {
        _position = place,
        _rotation = new Vector3(0, yaw, 0),
        radius = 0.1f,
        stop = true,
        man = kind ?? 1 + standing.Count * 17 % (CommonerCount - 1),
    });

    private void Open(Vector2 near, EnumInteriorType type, string[] rooms, string ware, string icon, Func<string> caption)
    {
        var (foot, yaw) = site.DoorNear(near);
        var door = Door(town.Entity, foot, yaw);
        door.Entity.Active = false;
        door.Entity.AddChild("Sign").Show(Furniture.Inn(ware).ModelIn(Style.Summer));
        town.town_renderers = [.. town.town_renderers, door.Entity.GetInChildren<MeshRenderer>(includeInactive: true)!];

        var (row, column) = Math.DivRem(town.interior.Length, 3);
        var slot = new ClassTownInterior
        {
            type = type,
            create_mans = type != EnumInteriorType.business,
            interior_point = town.Entity.AddChild("Room", new Vector3((column - 1) * RoomSpacing, RoomHeight, row * RoomSpacing)),
            interior_name = rooms,
            door = door,
        };
        town.interior = [.. town.interior, slot];
        signs.Add(door, icon, caption);
    }
}
