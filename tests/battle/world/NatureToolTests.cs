/*
 * Runs the nature tools on a small painted square: the survey finds the texture layer of each
 * point, the creator scatters plants and rocks by it, and the result is baked into the tile. The
 * constructor builds the scene and takes the survey, so each test starts with the points known and
 * then sets its own samples and areas. xUnit makes a new instance for each test, so nothing
 * planted in one reaches another.
 */
using Oathfield.Scenes;
using Recipe = sc_nature_creator.ClassCreateSample;

namespace Oathfield.Tests;

/// <summary>A square of 40 m whose western half is layer 0 and whose eastern half is layer 1, with one tile over it.</summary>
public sealed class NatureToolTests : IDisposable
{
    private const int Side = 40;

    /// <summary>
    /// Field initialisers run before the constructor body, so the stage is open when the first
    /// entities are made.
    /// </summary>
    private readonly Stage stage = new();
    private readonly sc_nature_creator creator;
    private readonly drel_terrain_group tile;

    public NatureToolTests()
    {
        var terrain = new Entity("Terrain").Add<drel_terrain>();
        tile = terrain.Entity.AddChild("Tile").Add<drel_terrain_group>();
        // The ground hangs two levels below the tile, so a point hit on it has to be traced up
        // through its parents to find the tile.
        Yard.Ground(200).Entity.SetParent(tile.Entity.AddChild("Part"));
        var root = new Entity("Nature");
        // Columns 0 to 19 hold an exact tie, which must count as layer 0; from column 20 on, layer
        // 1 leads with 0.6.
        root.Add(new PaintedTerrain(new Vector2(Side), Side, layers: 2, (column, _) => column < Side / 2 ? [0.5f, 0.5f] : [0.4f, 0.6f]));
        var survey = root.Add(new nc_terrain_info { point_step = 1, layer_mask = LayerMask.All });
        creator = root.Add(new sc_nature_creator { terrain_info = survey, target_terrain = terrain, layer_mask = LayerMask.All });
        // Comes last because the survey needs both the ground and the painted layers in place.
        survey.UpdatePointsInfo();
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheSurveyGivesTiesToTheLowerLayerAndReachesMatrixAndTiles()
    {
        var survey = creator.terrain_info!;
        (survey.matrix, survey.rec_matrix_start, survey.rec_matrix_size) = (new Entity().Add<Drel.sc_terrain_matrix>(), 10, 20);
        survey.RecMatrix();
        creator.UpdateTerrainTexturePoints();

        // The matrix starts at 10, so its cells 9 and 10 are metres 19 and 20, on either side of
        // the seam.
        Assert.Equal((0, 1), (survey.matrix.GetTexture(9, 0), survey.matrix.GetTexture(10, 0)));
        // The tile is indexed by metre without that offset, and 40, just past the painted square,
        // reads as 0.
        Assert.Equal([0, 1, 1, 0], ((int[])[19, 20, 39, 40]).Select(x => tile.texture_points_x[x].texture_points_z[5]));
    }

    [Fact]
    public void TreesKeepToTheirLayerTheirRoomAndTheirAreasAndTakeTheGrassAway()
    {
        creator.grass_samples = [Scatter(layer: 0, count: 5)];
        creator.CreateGrass();
        Assert.Equal(5, creator.grass.Count);
        // A percent of 0 bars trees from the area, and the distance check below expects its
        // untouched radius to be 10.
        Area(creator.Entity.AddChild("TreeAreas"), new Vector3(30, 0, 10)).percent = 0;
        creator.tree_samples = [Scatter(layer: 1, count: 500)];
        creator.tree_samples[0].objects[0].distance = [2];
        creator.tree_samples[0].objects[0].check_texture_distance = new() { distance = 5, terrain_texture = 1, terrain_texture2 = -1 };

        creator.CreateTrees();

        var places = creator.trees.ConvertAll(tree => tree.Position);
        // Planting trees empties the whole grass list, even though the grass was sown on the other
        // layer.
        Assert.Empty(creator.grass);
        // Of the 500 trees asked for, only a few find room. The lower bound also keeps the checks
        // below from passing on an empty list.
        Assert.InRange(places.Count, 3, 12);
        Assert.All(places, place => Assert.True(place is { X: >= 22 and <= 37, Z: >= 3 and <= 37 }, $"{place}"));
        Assert.All(places, place => Assert.True(Vector3.Distance(place, new Vector3(30, 0, 10)) >= 10));
        // Each tree finds itself at distance 0, so a single match means that no other stands
        // within 9.
        Assert.All(places, place => Assert.Single(places, other => Vector3.Distance(place, other) < 5 + 2 + 2));
    }

    [Fact]
    public void ABakeSkipsTheTilesBorderFillsASetForEachGroupAndKeepsAuthoredWeights()
    {
        creator.rock_samples = [Scatter(layer: 1, count: 2)];
        creator.CreateRocks();
        (creator.rocks[0].Position, creator.rocks[1].Position) = (new Vector3(250, 0, 5), new Vector3(249, 0, 5));
        var groups = creator.Entity.AddChild("NoTreeAreas");
        Area(groups.AddChild("Kept"), new Vector3(8, 0, 8)).less = false;
        // The ground does not reach 900, so this group still gets its set, but an empty one.
        Area(groups.AddChild("Off the ground"), new Vector3(900, 0, 8));
        creator.target_terrain!.tree_area_percents = [7];

        creator.UpdateTerrainObjectsInfo();

        // The rock at 250 lies on the tile's border and is left out, while the one at 249 is
        // baked.
        Assert.Equal(249, Assert.Single(tile.rocks).pos.X);
        // A set without areas comes first, followed by one for each group, so two groups make
        // three sets.
        Assert.Equal([0, 1, 0], tile.tree_areas.Select(set => set.areas.Count(area => area.greater)));
        Assert.Equal([7], creator.target_terrain.tree_area_percents);

        groups.AddChild("Third");
        creator.UpdateTerrainObjectsInfo();
        // After writing, parsing and filling, the four sets are unchanged and the weights are
        // padded with zeros to match them, with the authored 7 still first.
        BakedNature.Parse(BakedNature.Write(creator.target_terrain)).Fill(creator.target_terrain);
        Assert.Equal([0, 1, 0, 0], tile.tree_areas.Select(set => set.areas.Count));
        Assert.Equal([7, 0, 0, 0], creator.target_terrain.tree_area_percents);
    }

    /// <summary>
    /// The prefab makes a bare entity, so the tests judge placement alone.
    /// </summary>
    private static Recipe Scatter(int layer, int count) =>
        new() { objects_count = count, objects = [new() { prefabs = [new("Plant", () => new Entity())], terrain_texture = layer }] };

    /// <summary>
    /// Returns the area with its default settings so that a caller can change just the one it
    /// needs.
    /// </summary>
    private static nc_object_area Area(Entity group, Vector3 place) => group.AddChild("Area", place).Add<nc_object_area>();
}
