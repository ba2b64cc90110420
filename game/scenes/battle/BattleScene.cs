using Oathfield.Art.Models.War;

namespace Oathfield.Scenes;

/// <summary>What every battle scene holds. A level derives from it and adds its ground, its light and its markup.</summary>
public abstract class BattleScene : Scene
{
    protected sc_game Game { get; private set; }

    protected sc_fight Fight { get; private set; }

    protected ClassGameSetting Level => Game.game_setting;

    /// <summary>The player comes in peace, to a level that can be walked through.</summary>
    protected bool IsVisited { get; private set; }

    protected virtual bool CanBeVisited => false;

    /// <summary>From where, and at what, the camera looks while it follows nobody.</summary>
    protected virtual (Vector3 Position, Vector3 Target) Overlook => (new Vector3(24, 9, -10), Vector3.Zero);

    public sealed override IEnumerable<Action> Preparations() => [Content.Catalogue.Rehearse, () => BakedClips.Table(), .. PrepareLevel()];

    public sealed override void Build()
    {
        BattleSupplies.Order();
        if (SceneLoader.UnloadCount == 0)
        {
            DirectStart.SeedPreferences();
        }

        IsVisited = CanBeVisited && Visit.IsDue;
        Layers.Apply();
        CoreObjects.Build();
        BuildManagers();
        BuildLevel();
        BuildView();
        BattleWindows.Build(Game);
        if (IsVisited)
        {
            PlanVisit()?.Finish();
        }
    }

    /// <summary>Builds the place and fills <see cref="Level"/>. The player's camera, screen and windows are added after it.</summary>
    protected abstract void BuildLevel();

    /// <summary>The doors and streets of a level that can be visited.</summary>
    protected virtual Visit? PlanVisit() => null;

    /// <summary>A visit has the calm music of the map.</summary>
    protected void PlayMusic() => CoreObjects.Music(IsVisited ? EnumMusicType.GlobalMap : EnumMusicType.Battle);

    protected virtual IEnumerable<Action> PrepareLevel() => [];

    protected virtual void BuildView() => BattleView.Build(Game, Overlook.Position, Overlook.Target);

    protected static Entity Point(string name, Vector3 position, float yaw = 0) =>
        new(name) { Position = position, Euler = new Vector3(0, yaw, 0) };

    /// <summary>A rectangle given by half its width and half its depth.</summary>
    protected static sc_area Rectangle(string name, Vector3 centre, float yaw, float halfWidth, float halfDepth) =>
        Point(name, centre, yaw).Add(new sc_area { width = halfWidth, height = halfDepth });

    /// <summary>Spawn points for armies on a circle, each facing its centre.</summary>
    protected static ClassSpawnPoints Ring(Vector3 centre, float radius, int count) => new()
    {
        points = [.. Enumerable.Range(0, count).Select(index => 360f * index / count).Select(yaw =>
            Point("Spawn point", centre - Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * radius, yaw).Add<Drel.drel_spawn_point>())],
    };

    /// <summary>
    /// The bomb's base and its targets, which show only in that mode. Put the base by spawn area 0: the attackers always start
    /// there.
    /// </summary>
    protected void PlaceBomb(Vector3 home, params (Vector3 Position, float Yaw)[] targets)
    {
        Level.bomb_base_point = Point("Bomb base", home);
        Level.bomb_target_point = Array.ConvertAll(targets, target => Point("Bomb target", target.Position, target.Yaw));
        foreach (var target in Level.bomb_target_point)
        {
            target.Show(Prizes.Stores, tint: 0xC98A2E);
            target.AddChild("stores").Add(
                new BoxCollider { Center = new(0, 1, 3.2f), Size = new(4.4f, 3, 2.6f), Material = PhysicsMaterials.Wood });
            target.Active = false;
        }

        var bombMode = Level.mod[(int)EnumGameMod.Bomb];
        bombMode.activate_object = [.. bombMode.activate_object, .. Level.bomb_target_point];
    }

    /// <summary>
    /// Between two teams of one strength, towers that shoot by themselves would decide every fight. What needs a man stays.
    /// </summary>
    protected void SpareTeamsFromTowers()
    {
        const int manned = 1;
        foreach (var mode in Level.mod.Where(mode => mode.game_mod.IsTeamMode))
        {
            mode.siege_defence = Array.ConvertAll(Level.siege_defence, slot => slot.siege_index > manned ? 0 : slot.siege_index);
        }
    }

    /// <summary>
    /// Has spawn area 1 lie farther off in some modes. With the bomb, its bearers need time before those who guard the stores are there.
    /// </summary>
    protected void MoveCamp(Vector3 camp, params ReadOnlySpan<EnumGameMod> modes)
    {
        var move = new Entity("Farther camp") { Active = false };
        move.Add(new FartherCamp { Area = Level.spawn_area[1].area[0].Entity, Place = camp });
        foreach (var mode in modes)
        {
            Level.mod[(int)mode].activate_object = [.. Level.mod[(int)mode].activate_object, move];
        }
    }

    private void BuildManagers()
    {
        var root = new Entity("Game");
        Game = new sc_game
        {
            game_mod = EnumGameMod.Change,
            script_info_simple = StateObjects.InfoSimple(),
            script_info = StateObjects.Info(loadCharacters: IsVisited),
            language = SceneObjects.Find<sc_language>("Language")!,
            DynamicFunctions = root.Add<DynamicFunctions>(),
            audio_source = root.Add(new AudioSource { Spatial = false }),
            game_setting = { projectiles = new Entity("Projectiles") },
        };
        BattleTables.Fill(Game);
        root.Add<MarkupView>();
        root.Add<CommandButtons>();
        root.Add<NetView>();
        root.Add(Game);
        Game.script_network = root.Add(new sc_net_work
        {
            script_game = Game,
            script_info = Game.script_info,
            script_info_simple = Game.script_info_simple,
            player_info_template = Resources.Need<Template>(ObjectiveTemplates.PlayerRecord),
            makers = RoomThings.Makers,
            color_network = [Color.White, Color.White, Color.Hex(0xF0907C), Color.Hex(0xB8E0A0)],
        });

        var fight = new Entity("Fight");
        Fight = fight.Add(new sc_fight { audio_horn = fight.Add(new AudioSource { Spatial = false, Volume = 0.8f }) });
    }

    private sealed class FartherCamp : Component
    {
        public required Entity Area { get; init; }

        public Vector3 Place { get; init; }

        protected override void OnCreate()
        {
            if (Entity.ActiveInScene)
            {
                Area.Position = Place;
            }
        }
    }
}
