using Oathfield.Engine.Modelling;

namespace Oathfield.Scenes;

/// <summary>The four terrain templates, whose playable square lies around the origin once they are built.</summary>
public static class TerrainTemplates
{
    private const int Tile = drel_terrain.TileSize;

    /// <summary>Nobody walks nearer than this to the edge of the playable square.</summary>
    private const float Margin = 6;

    /// <summary>How far beyond the shore's middle line men can wade.</summary>
    private const float Wading = 12;

    private static readonly Model Sea = WaterSheet.Over(
        (x, z) => LandForms.Shore(x, z + LandForms.ShoreDistance), reach: 7000, deep: 5, even: 0.07f);

    public static string PathOf(Relief relief) => $"landscapes/terrain/{relief}";

    public static IEnumerable<Action> Preparations() => Enum.GetValues<Relief>()
        .Select(relief => (Action)(() => _ = (Land.Of(relief), BakedNature.Of(relief)))).Append(() => _ = Sea.Geometry);

    /// <summary>A material that knows where the layers lie, but not yet how they look.</summary>
    public static Material GroundOf(Land land) => new Material("Ground") { Shading = Shading.Splat }
        .SetTexture("_Control1", land.Controls[0]).SetTexture("_Control2", land.Controls[1]).SetFloat("_Extent", LandForms.Extent);

    /// <summary>The ground alone, its tiles in their authored order: what the nature tools begin with.</summary>
    public static drel_terrain Bare(Relief relief)
    {
        var land = Land.Of(relief);
        var ground = GroundOf(land);
        var root = new Entity($"Terrain {relief}") { Position = new Vector3(-Tile, 0, -Tile) };
        for (int tile = 0; tile < drel_terrain.TilesAcross * drel_terrain.TilesAcross; tile++)
        {
            AddTile(root, land, tile, ground);
        }

        return Rule(root, relief, ground);
    }

    /// <summary>Makes tiles the ground of a battle.</summary>
    public static drel_terrain Rule(Entity root, Relief relief, Material ground) => root.Add(new drel_terrain
    {
        seamless = true,
        forest = -1,
        camera_height = relief == Relief.Plain ? 2 : 8,
        layer_mask = LayerMask.Of(Layers.Ground),
        physic_material = PhysicsMaterials.Terrain,
        physic_materials = new int[LandForms.LayerCount],
        variants = LandForms.Variants(relief),
        landscapes = Climates.For(relief),
        settings = { landscape_materials = [ground] },
    });

    [Resource("landscapes/terrain/*")]
    private static Template? Find(string name) =>
        Enum.TryParse(name, out Relief relief) ? new Template(PathOf(relief), () => Build(relief)) : null;

    private static Entity Build(Relief relief)
    {
        var terrain = TerrainWork.Of(relief).Raise();
        var root = terrain.Entity;
        var air = root.Add(new FieldAir(terrain, relief));
        root.Add(new Sward(Land.Of(relief).HeightAt) { Material = terrain.settings.landscape_materials[0] });
        root.Add(new GroundCover(terrain, Land.Of(relief)) { IsBackdrop = true });

        var middle = root.AddChild("Bounds", new Vector3(Tile, 0, Tile));
        for (int side = 0; side < 4; side++)
        {
            AddFence(middle, side * 90, side == 0 && relief == Relief.Coast ? LandForms.ShoreDistance + Wading : Tile - Margin);
        }

        if (relief == Relief.Coast)
        {
            var sea = middle.AddChild("Sea", new Vector3(0, 0, LandForms.ShoreDistance));
            sea.Layer = Layers.Water;
            air.Sea = new Material("Sea").SetFloat("_Scale", 2.5f).SetFloat("_Swell", 0.2f);
            sea.Show(Sea, air.Sea).IsBackdrop = true;
            sea.Add(new BoxCollider { Center = new(0, -1, Tile - 20), Size = new(LandForms.Extent, 2, Tile * 2) });
        }

        return root;
    }

    private static void AddTile(Entity root, Land land, int number, Material ground)
    {
        const int parts = Tile / Land.PartSize;
        var (column, row) = Math.DivRem(number, drel_terrain.TilesAcross);
        var tile = root.AddChild($"Tile {column} {row}", new Vector3(column, 0, row) * Tile);
        tile.Add(new drel_terrain_group { texture_points_x = land.LayersOf(number) });
        for (int i = 0; i < parts * parts; i++)
        {
            var (x, z) = Math.DivRem(i, parts);
            var shape = land.PartAt(column * parts + x, row * parts + z);
            var part = tile.AddChild($"Part {x} {z}", new Vector3(x, 0, z) * Land.PartSize);
            var levels = shape.Levels.Select((model, level) => part.AddChild($"TerrainLod_{level}").Show(model, ground)).ToList();
            levels[^1].Entity.Name = drel_terrain.CoarsestLevel;
            levels.ForEach(level => (level.IsBackdrop, level.Entity.Layer) = (true, Layers.Ground));
            levels[0].Entity.Add(new HeightFieldCollider { Field = shape.Field, Material = PhysicsMaterials.Terrain });
            part.Add(new LodGroup
            {
                Levels = [.. levels.Select(level => new LodLevel(level))],
                Centre = new Vector3(1, 0, 1) * Land.PartSize / 2,
                Radius = Land.PartSize / 2f,
            });
        }
    }

    private static void AddFence(Entity middle, float yaw, float distance)
    {
        const float height = 600, thickness = 4;
        var fence = middle.AddChild("Fence");
        (fence.Layer, fence.LocalEuler) = (Layers.Fences, new Vector3(0, yaw, 0));
        fence.Add(new BoxCollider { Center = new(0, 0, distance + thickness / 2), Size = new(Tile * 2, height, thickness) });
    }
}
