namespace Oathfield.Scenes;

/// <summary>The open field: a square of 500 m around the origin, in whichever landscape the battle asks for.</summary>
[Scene(nameof(EnumScene.BattleField), (int)EnumScene.BattleField)]
public sealed class BattleFieldScene : BattleScene
{
    private const float Side = 500;

    /// <summary>The markup lies at height 0; the ground is found from this far above and below.</summary>
    private const float Relief = 120;

    /// <summary>How far each team's camp lies from the middle.</summary>
    private const float CampDistance = 48;

    protected override IEnumerable<Action> PrepareLevel() => [.. TerrainTemplates.Preparations(), .. Landscapes.Preparations()];

    /// <summary>Over a corner of the southern camp, with the whole field ahead.</summary>
    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(15, 7.5f, -CampDistance - 29), Vector3.Zero);

    protected override void BuildLevel()
    {
        Landscapes.Build(Game);
        new Entity("Sights").Add(new FieldSights(Game));
        CoreObjects.Music(EnumMusicType.Battle);
        Level.catapults = Level.horses = true;
        Level.update_game_settings = true;
        Level.spawn_height = Relief;
        Level.deactivate_area = Rectangle("Field", Vector3.Zero, 0, Side / 2, Side / 2);

        // Armies start near, at a march's distance or far apart, on any two opposite sides.
        Level.spawn_points = [Ring(Vector3.Zero, 55, 8), Ring(Vector3.Zero, 90, 8), Ring(Vector3.Zero, 135, 8)];
        Level.spawn_area = [Camp(-1), Camp(1)];
        PlaceBomb(new Vector3(0, 0, 12 - CampDistance), (new Vector3(-26, 0, 20), -20), (new Vector3(26, 0, 20), 20));
    }

    protected override void BuildView()
    {
        base.BuildView();

        // Over the highest mountains too.
        Game.script_camera!.fc_limit_y = new Vector2(-Relief, Relief * 2);
    }

    private static ClassSpawnArea Camp(int side) => new()
    {
        catapults = true,
        area = [Rectangle("Camp", new Vector3(0, 0, side * CampDistance), side < 0 ? 0 : 180, 22, 6)],

        // Aside from the camp, so that a flag is not guarded by everybody who respawns.
        flag_point = Point("Flag point", new Vector3(side * 26, 0.4f, side * (CampDistance - 20)), 90),
    };
}
