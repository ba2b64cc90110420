/*
 * Builds a temporary authoring scene for a relief, scatters vegetation and rocks over it, and
 * writes the resulting tiles as text. Bake either does this through Make for several reliefs, or
 * with "here" has Keep write what the running scene holds. Author sets up the terrain, the survey,
 * the recipes and the marker areas that restrict scattering, and serves both Make and NatureScene.
 * Keep stores those areas as flat numbers and TakeUpAreas turns them back into markers, so the two
 * must agree on the layout.
 */
using Oathfield.Scenes;
using Recipe = sc_nature_creator.ClassCreateSample;
using Rule = sc_nature_creator.ClassCreateObject;

namespace Oathfield.Tools;

/// <summary>The authoring scene of the terrains with its recipes, and the command that runs the nature tools over it.</summary>
public static class NatureBaker
{
    /// <summary>No tree, crag or boulder stands this near the middle of a field: the team modes put their camps there.</summary>
    private const int CampRadius = 72;

    /// <summary>
    /// Author creates the group under this name and TakeUpAreas looks it up again.
    /// </summary>
    private const string Clearings = "NoTreeAreas";

    /// <summary>
    /// Each radius becomes one clearing group. ClearingWeights needs one entry more, its first
    /// being for no clearing: weights of 2, 2 and 1 make shares of 40, 40 and 20 percent.
    /// </summary>
    private static readonly int[] ClearingRadii = [120, 175];

    /// <summary>How often a battle has no clearing, a glade, or a wide clearing.</summary>
    private static readonly int[] ClearingWeights = [2, 2, 1];

    /// <summary>
    /// A bare entity that stands for whatever is scattered; the rules' objects_index tells the sets
    /// apart.
    /// </summary>
    private static readonly Template Marker = new("Marker", () => new Entity("Marker"));

    /// <summary>
    /// Names are parsed one by one as the loop reaches them, so an unknown name throws after the
    /// reliefs before it have been written.
    /// </summary>
    [Command("bake-nature", "[RELIEF...]: surveys the terrains, scatters their vegetation and writes content/landscapes; \"here\" writes "
        + "what the tiles of the running nature scene hold")]
    public static void Bake(string[] names)
    {
        if (names is ["here"])
        {
            var creator = Entity.FindComponent<sc_nature_creator>();
            if (!creator.Alive())
            {
                throw new ArgumentException("This is no nature scene.");
            }

            Keep(creator);
            return;
        }

        foreach (var relief in names.Length > 0
            ? names.Select(name => Enum.Parse<Relief>(name, ignoreCase: true))
            : Enum.GetValues<Relief>())
        {
            // Only a run without names spares handmade reliefs; naming one overwrites its file.
            if (names.Length == 0 && BakedNature.Of(relief).IsHandmade)
            {
                Log.Info($"{relief} was changed by hand, and stays so unless it is named.");
                continue;
            }

            string path = ContentFolder.PathOf(BakedNature.FileOf(relief));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, Make(relief));
        }
    }

    /// <summary>Puts the areas that were kept in the place of the usual ones.</summary>
    internal static void TakeUpAreas(BakedNature baked, sc_nature_creator creator)
    {
        // A group for which nothing was kept retains the areas that Author gave it.
        foreach (string name in BakedNature.AreaGroups)
        {
            if (baked.ForTools(name) is { } kept)
            {
                var group = sc_nature_creator.TerrainPartParent(creator.Entity, name);
                Empty(group);
                // Six numbers make an area, in the order that Keep writes: 10, 0, 20, 72, 0, 1
                // becomes a marker at (10, 0, 20) with radius 72 and percent 0 that thins.
                foreach (float[] area in kept.Chunk(6))
                {
                    Mark(group, new Vector3(area), area[3], area[4], area[5] != 0);
                }
            }
        }

        // Clearings are rebuilt from the tiles rather than from kept numbers, so the tiles must be
        // filled before this runs. Variant 0 is the one without a clearing and gets no group. The
        // first tile's count serves for all, so the tiles must have equally many variants.
        var clearings = creator.Entity.Find(Clearings)!;
        Empty(clearings);
        var tiles = creator.target_terrain!.Tiles;
        for (int variant = 1; variant < tiles[0].tree_areas.Count; variant++)
        {
            var group = clearings.AddChild($"Clearings {variant}");
            foreach (var tile in tiles)
            {
                // Tiles hold positions relative to themselves, hence the tile's own position is
                // added.
                tile.tree_areas[variant].areas.ForEach(area =>
                    Mark(group, tile.Entity.Position + area.position, area.radius, percent: 0, less: !area.greater));
            }
        }
    }

    /// <summary>What a relief's file must hold. It takes the current stage's luck and physics, and leaves nothing behind.</summary>
    public static string Make(Relief relief)
    {
        // A fixed seed for each relief makes the scattering repeatable, as long as the passes
        // below keep their order and their number of random draws.
        Rand.Seed((int)relief + 1);
        var creator = Author(relief);
        // The ground is surveyed before anything is placed on it. Trees come before rocks, because
        // the rock recipe checks its distance to trees.
        creator.terrain_info!.UpdatePointsInfo();
        creator.CreateTrees();
        creator.CreateRocks();
        creator.CreateBushes();
        creator.CreateGrass();
        creator.UpdateTerrainObjectsInfo();
        creator.UpdateTerrainTexturePoints();

        // The text must be taken before the tiles are destroyed. Terrain and tools are separate
        // entities, so both have to go.
        string text = BakedNature.Write(creator.target_terrain!);
        creator.target_terrain!.Entity.DestroyNow();
        creator.Entity.DestroyNow();
        return text;
    }

    /// <summary>The terrain, and the object "Nature" with the tools and their areas.</summary>
    internal static sc_nature_creator Author(Relief relief)
    {
        var (land, terrain) = (Land.Of(relief), TerrainTemplates.Bare(relief));
        var root = new Entity("Nature") { Position = terrain.Entity.Position };
        // The land's shares are bytes and the survey gets fractions: 255 becomes 1 and 51 becomes
        // 0.2.
        root.Add(new PaintedTerrain(new Vector2(LandForms.Extent), Land.PaintSamples, LandForms.LayerCount, (column, row) =>
            Array.ConvertAll(land.SharesAt(column, row).ToArray(), share => share / (float)byte.MaxValue)));
        MarkFields(root, terrain, "TreeAreas", CampRadius);
        MarkFields(root, terrain, "ObjectAreas", CampRadius);
        var clearings = root.AddChild(Clearings);
        // Every radius gets a group of its own, in the order of the weights that follow the first.
        Array.ForEach(ClearingRadii, radius => MarkFields(clearings, terrain, $"Clearing {radius}", radius));
        terrain.tree_area_percents = [.. ClearingWeights];

        return root.Add(new sc_nature_creator
        {
            terrain_info = root.Add(new nc_terrain_info { point_step = 1, layer_mask = terrain.layer_mask }),
            target_terrain = terrain,
            layer_mask = terrain.layer_mask,
            parent_trees = sc_nature_creator.TerrainPartParent(root, "Trees"),
            parent_grass = sc_nature_creator.TerrainPartParent(root, "Grass"),
            parent_bushes = sc_nature_creator.TerrainPartParent(root, "Bushes"),
            parent_rocks = sc_nature_creator.TerrainPartParent(root, "Rocks"),
            tree_samples = [Trees(relief)],
            rock_samples = [Rocks(relief)],
            bush_samples = [Bushes()],
            grass_samples = [Grass()],
        });
    }

    /// <summary>
    /// An area around the middle of each layout, a step off the corner so that it belongs to a tile. Where the layout joins the
    /// land's last column to its first, a second one beyond the last clears the part that lies there.
    /// </summary>
    private static void MarkFields(Entity parent, drel_terrain terrain, string name, int radius)
    {
        var group = parent.AddChild(name);
        foreach (var first in terrain.variants.Select(variant => terrain.variant_combinations[variant]))
        {
            // The corner one tile on from the layout's first tile, wrapped around in x. A layout
            // starting at (0, 0) has it at one tile's size along x and z; one starting in the last
            // column gets x = 0, and so a second seam at the land's full width.
            var middle = new Vector3((first.X + 1) % drel_terrain.TilesAcross, 0, first.Y + 1) * drel_terrain.TileSize;
            float[] seams = middle.X == 0 ? [0, drel_terrain.TilesAcross * drel_terrain.TileSize] : [0];
            foreach (float seam in seams)
            {
                Mark(group, group.PointToWorld(middle + new Vector3(seam + 1, 0, 1)), radius, percent: 0, less: true);
            }
        }
    }

    /// <summary>
    /// Radius and percent are cut to whole numbers, so a radius of 12.7 becomes 12. A percent of 0
    /// with less set clears the area altogether.
    /// </summary>
    private static void Mark(Entity group, Vector3 place, float radius, float percent, bool less)
    {
        var marker = group.AddChild("Field");
        marker.Position = place;
        marker.Add(new nc_object_area { radius = (int)radius, percent = (int)percent, less = less });
    }

    /// <summary>
    /// The children are copied first, so that destroying them does not disturb the walk.
    /// </summary>
    private static void Empty(Entity group) => Array.ForEach(group.Children.ToArray(), child => child.DestroyNow());

    /// <summary>Writes what the tiles hold, and the areas that the next scattering by hand needs.</summary>
    private static void Keep(sc_nature_creator creator)
    {
        var areas = new Dictionary<string, float[]>();
        foreach (string name in BakedNature.AreaGroups)
        {
            if (creator.Entity.Find(name) is var group && group.Alive())
            {
                // Children without an area component give null, which OfType drops. The last
                // number is the less flag as 1 or 0.
                areas[name] = [.. group.Children.ToArray().Select(marker => marker.Get<nc_object_area>()).OfType<nc_object_area>()
                    .SelectMany(area => (float[])[area.Entity.Position.X, area.Entity.Position.Y, area.Entity.Position.Z,
                        area.radius, area.percent, area.less ? 1 : 0])];
            }
        }

        string file = BakedNature.FileOf(NatureScene.Relief);
        var terrain = creator.target_terrain!;
        File.WriteAllText(ContentFolder.PathOf(file), BakedNature.Write(terrain, areas));
        Log.Info($"wrote {file}");

        for (int variant = 1; variant < terrain.Tiles[0].tree_areas.Count; variant++)
        {
            // A weight that is missing reads as 0 here, so a group added without extending the
            // list is logged just like one set to 0.
            if (terrain.tree_area_percents.ElementAtOrDefault(variant) == 0)
            {
                Log.Info($"No battle shows clearing group {variant}: tree_area_percents of the terrain give it no weight.");
            }
        }
    }

    private static Recipe Trees(Relief relief) => new()
    {
        name = "Woods and single trees",
        objects_count = relief == Relief.Coast ? 2600 : 3600,
        min_distance = 5.5f,
        objects =
        [
            On(GroundLayer.Woods, GroundLayer.Woods, set: 0, percent: 94, 0.8f, 1.35f),
            On(GroundLayer.Lush, GroundLayer.Open, set: 1, percent: 6, 0.9f, 1.4f),
        ],
    };

    /// <summary>
    /// The distance check looks at trees, so the trees must already stand when this recipe runs.
    /// </summary>
    private static Recipe Rocks(Relief relief) => new()
    {
        name = "Stones, boulders and crags",
        objects_count = relief == Relief.Mountains ? 1300 : 700,
        min_distance = 3,
        max_distance = 14,
        max_group_count = 400,
        check_distance = new() { type_objects = sc_nature_creator.EnumObjectType.tree, distance = 4 },
        objects =
        [
            On(GroundLayer.Dry, GroundLayer.Beach, set: 0, percent: 40, 0.8f, 1.5f, leans: true),
            On(GroundLayer.Dry, GroundLayer.Gravel, set: 1, percent: 40, 0.7f, 1.6f, leans: true),
            On(GroundLayer.Gravel, GroundLayer.Dry, set: 2, percent: relief == Relief.Mountains ? 35 : 8, 0.8f, 1.9f, leans: true),
        ],
    };

    private static Recipe Bushes() => new()
    {
        name = "Thickets",
        objects_count = 1300,
        min_distance = 2,
        max_distance = 9,
        max_group_count = 700,
        objects = [On(GroundLayer.Woods, GroundLayer.Lush, set: 0, percent: 100, 0.7f, 1.7f, leans: true)],
    };

    /// <summary>
    /// The first rule is built apart because it alone needs a texture distance check, over the same
    /// two layers that it grows on.
    /// </summary>
    private static Recipe Grass()
    {
        var tussocks = On(GroundLayer.Open, GroundLayer.Dry, set: 0, percent: 55, 0.8f, 1.3f, leans: true);

        // The survey's layer numbers 0 and 1 then choose between the green and the dry material.
        tussocks.check_texture_distance =
            new() { distance = 3, terrain_texture = (int)GroundLayer.Open, terrain_texture2 = (int)GroundLayer.Dry };
        return new Recipe
        {
            name = "Tussocks and flowers",
            objects_count = 4000,
            min_distance = 3,
            objects = [tussocks, On(GroundLayer.Lush, GroundLayer.Open, set: 1, percent: 45, 0.9f, 1.3f, leans: true)],
        };
    }

    /// <summary>
    /// Naming one layer twice means that layer alone: the second number is then -1, as for the main
    /// woods.
    /// </summary>
    private static Rule On(GroundLayer layer, GroundLayer other, int set, int percent, float smallest, float largest, bool leans = false) =>
        new()
        {
            prefabs = [Marker],
            terrain_texture = (int)layer,
            terrain_texture2 = other == layer ? -1 : (int)other,
            objects_index = set,
            percent = percent,
            normal = leans,
            random_angle = 0,
            scale_min = smallest,
            scale_max = largest,
        };
}
