using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Runs the terrain's authoring commands by name, and says what they have left.</summary>
public static class TerrainCommands
{
    private const int Tile = drel_terrain.TileSize;
    private const int Levels = 4;

    /// <summary>A relief as it would come from a modeller: a square of tiles in its middle, each so many pieces a side.</summary>
    public static drel_terrain_lodgroup Cut(Relief relief, int tiles, int pieces, bool background)
    {
        var (land, root) = (Land.Of(relief), new Entity($"Cut {relief}"));
        var ground = TerrainTemplates.GroundOf(land);
        drel_terrain.SetLayers(ground, Climates.For(relief)[0].textures[0].texture_samples, isBackground: false);
        var (side, start) = ((float)Tile / pieces, (drel_terrain.TilesAcross - tiles) / 2 * Tile);
        for (var level = 0; level < Levels; level++)
        {
            var grid = root.AddChild($"Level {level}").AddChild("Pieces");
            for (var number = 0; number < tiles * pieces * tiles * pieces; number++)
            {
                var (line, place) = Math.DivRem(number, tiles * pieces);
                AddPiece(grid, new Vector3(start + (line * side), 0, start + (place * side)), side, level);
            }
        }

        if (background)
        {
            var ring = root.AddChild("Background");
            for (var number = 0; number < drel_terrain.TilesAcross * drel_terrain.TilesAcross; number++)
            {
                var corner = new Vector3(number / drel_terrain.TilesAcross, 0, number % drel_terrain.TilesAcross) * Tile;
                if (MathF.Min(corner.X, corner.Z) < start || MathF.Max(corner.X, corner.Z) >= start + (tiles * Tile))
                {
                    AddPiece(ring, corner, Tile, Levels - 1);
                }
            }
        }

        return root.Add<drel_terrain_lodgroup>();

        void AddPiece(Entity holder, Vector3 corner, float size, int level)
        {
            var shown = holder.AddChild("Piece", corner).Show(land.Piece(corner, size, stride: 1 << level), ground);
            (shown.SightCentre, shown.SightRadius) = (new Vector3(size, 0, size) / 2, size / 2);
        }
    }

    [Command("terrain", "RELIEF|here COMMAND... : a terrain's commands; also variant=N, to=RELIEF (whom to copy to), draw, draw=TILE")]
    private static void Edit(string[] words)
    {
        var terrain = words[0] == "here" ? Entity.FindComponent<drel_terrain>()! : Load(words[0]);
        foreach (var word in words.Skip(1))
        {
            switch (word.Split('='))
            {
                case ["variant", var number]:
                    var first = terrain.variant_combinations[int.Parse(number)];
                    terrain.SetVariant((int)first.X, (int)first.Y, limits: true);
                    break;
                case ["to", var relief]:
                    terrain.context_menu_target_terrain = Load(relief);
                    break;
                case ["draw"]:
                    terrain.draw_info = true;
                    break;
                case ["draw", var tile]:
                    terrain.Tiles[int.Parse(tile)].draw = true;
                    break;
                default:
                    Run(terrain, word);
                    break;
            }
        }

        Report(terrain.Entity);
    }

    [Command("split-terrain", "RELIEF TILES PIECES [background] COMMAND... : cuts a relief up and regroups the pieces")]
    private static void Split(string[] words)
    {
        var background = words.Contains("background");
        var tool = Cut(Enum.Parse<Relief>(words[0], ignoreCase: true), int.Parse(words[1]), int.Parse(words[2]), background);
        Array.ForEach(words[(background ? 4 : 3)..], word => Run(tool, word));
        Report(tool.Entity);
    }

    private static drel_terrain Load(string relief) =>
        Resources.Need<Template>(TerrainTemplates.PathOf(Enum.Parse<Relief>(relief, ignoreCase: true))).Instantiate().Get<drel_terrain>()!;

    private static void Run(Component tool, string command)
    {
        if (tool.GetType().GetMethod(command, Type.EmptyTypes) is { } method)
        {
            method.Invoke(tool, null);
        }
        else
        {
            Log.Error($"{tool.GetType().Name} has no command '{command}'.");
        }
    }

    private static void Report(Entity root)
    {
        foreach (var tile in root.GetAllInChildren<drel_terrain_group>())
        {
            var (at, meshes) = (tile.Entity.LocalPosition, tile.Entity.GetAllInChildren<MeshRenderer>().Count);
            Log.Info($"{tile.Entity.Name,-16} at {at.X,4} {at.Y,2} {at.Z,4}: {tile.Entity.ChildCount,2} children, {meshes,2} meshes, "
                + $"{tile.trees.Count} trees{(tile.lod ? ", background" : "")}");
        }
    }
}
