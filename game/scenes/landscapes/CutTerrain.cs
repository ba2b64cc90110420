namespace Oathfield.Scenes;

/// <summary>A relief as it would come from a modeller: a copy for each level of detail, all cut into the same grid of pieces.</summary>
public static class CutTerrain
{
    private const int Tile = drel_terrain.TileSize;
    private const int Levels = 4;

    /// <summary>Along a tile's side. More would take minutes, and leave pieces too small for the coarser levels.</summary>
    private const int MostPieces = 10;

    /// <param name="tiles">Along the side of the square in the middle, which begins where the relief does.</param>
    /// <param name="pieces">Along a tile's side.</param>
    public static drel_terrain_lodgroup Cut(Relief relief, int tiles, int pieces, bool background)
    {
        var (land, root) = (Land.Of(relief), new Entity($"Cut {relief}"));
        var ground = TerrainTemplates.GroundOf(land);
        drel_terrain.SetLayers(ground, Climates.For(relief)[0].textures[0].texture_samples, isBackground: false);
        var (side, start) = ((float)Tile / pieces, (drel_terrain.TilesAcross - tiles) / 2 * Tile);
        for (int level = 0; level < Levels; level++)
        {
            var grid = root.AddChild($"Level {level}").AddChild("Pieces");
            for (int number = 0; number < tiles * pieces * tiles * pieces; number++)
            {
                var (line, place) = Math.DivRem(number, tiles * pieces);
                AddPiece(grid, new Vector3(start + line * side, 0, start + place * side), side, level);
            }
        }

        if (background)
        {
            var ring = root.AddChild("Background");
            for (int number = 0; number < drel_terrain.TilesAcross * drel_terrain.TilesAcross; number++)
            {
                var corner = new Vector3(number / drel_terrain.TilesAcross, 0, number % drel_terrain.TilesAcross) * Tile;
                if (MathF.Min(corner.X, corner.Z) < start || MathF.Max(corner.X, corner.Z) >= start + tiles * Tile)
                {
                    AddPiece(ring, corner, Tile, Levels - 1);
                }
            }
        }

        return root.Add<drel_terrain_lodgroup>();

        void AddPiece(Entity holder, Vector3 corner, float size, int level)
        {
            var shape = land.Piece(corner - new Vector3(start, 0, start), size, stride: 1 << level);
            var shown = holder.AddChild("Piece", corner).Show(shape, ground);
            (shown.SightCentre, shown.SightRadius, shown.Entity.Layer) = (new Vector3(size, 0, size) / 2, size / 2, Layers.Ground);
        }
    }

    /// <summary>Cuts as the first words say (TILES PIECES [background]), and has the commands after them regroup the pieces.</summary>
    public static drel_terrain_lodgroup Regroup(Relief relief, string[] words)
    {
        bool background = words.Contains("background");
        var tool = Cut(relief, Number(words[0], drel_terrain.TilesAcross), Number(words[1], MostPieces), background);
        Array.ForEach(words[(background ? 3 : 2)..], word => TerrainWork.Call(tool, word));
        return tool;
    }

    /// <summary>Makes a terrain of the tiles that have come out of it.</summary>
    public static drel_terrain Raise(Relief relief, string[] words)
    {
        var tool = Regroup(relief, words);
        tool.groups.ForEach(Spread);
        var root = tool.Entity;
        root.Position = new Vector3(-Tile, 0, -Tile);
        var material = root.GetInChildren<MeshRenderer>()!.Material!;
        var terrain = TerrainTemplates.Rule(root, relief, material);
        if (Number(words[0], drel_terrain.TilesAcross) < drel_terrain.TilesAcross)
        {
            // The square in the middle holds the relief's first tiles.
            const int across = drel_terrain.TilesAcross;
            var tiles = terrain.Tiles;
            for (int number = 0; number < tiles.Count; number++)
            {
                tiles[(number / across + 1) % across * across + (number + 1) % across].Entity.SiblingIndex = number;
            }

            terrain.variants = [0];
        }

        terrain.Tiles.Index().ToList().ForEach(tile => tile.Item.texture_points_x = Land.Of(relief).LayersOf(tile.Index));

        // Somebody will stand on it.
        terrain.UpdatePhysicMaterial();
        return terrain;
    }

    /// <summary>Of a trimmed tile's ground each piece becomes a part of its own: a part's children are the levels of one piece.</summary>
    private static void Spread(Entity tile)
    {
        if (tile.Find(drel_terrain_lodgroup.TrimmedParts) is var holder && holder.Alive())
        {
            Array.ForEach(holder.Children.ToArray(), piece => piece.SetParent(tile.AddChild("TerrainPart")));
            holder.DestroyNow();
        }
    }

    private static int Number(string word, int most) => Commands.Number(word, 1, most);
}
