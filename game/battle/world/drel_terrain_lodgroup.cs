/*
 * Regroups the ground so that matching pieces of all copies hang under one part, then gives each
 * part its LOD settings and deals the parts out over square tiles. The CreateFULL and
 * CreateWithFonFULL methods go through CreateAll, which runs the whole chain; the other public
 * methods run single steps. The steps hand on their results through parts, lg, groups and
 * terrain_fon, so each relies on the ones before it. CreateTerrainLod stands apart and later cuts
 * the finished tiles down to a cheap form.
 */
using M_LG;

/// <summary>
/// Turns ground that comes as one copy for each level of detail, all cut into the same grid of pieces, into the tiles and parts of a
/// battlefield. The copies are its children, finest first; a background may come last.
/// </summary>
public class drel_terrain_lodgroup : Component
{
    /// <summary>What is left of a trimmed tile's ground lies in a child of this name.</summary>
    public const string TrimmedParts = "TerrainParts";

    private const int Across = drel_terrain.TilesAcross;

    /// <summary>
    /// One entity for each piece of the grid. Its children are that piece's meshes in the order of
    /// the copies, so a child's position is its level.
    /// </summary>
    public List<Entity> parts = [];
    /// <summary>
    /// Tiles stored column by column: the tile at column x and row z has index x * Across + z.
    /// </summary>
    public List<Entity> groups = [];
    /// <summary>
    /// Runs parallel to parts, one group for each part.
    /// </summary>
    public List<LodGroup> lg = [];
    public Entity? terrain_fon;

    /// <summary>The share of the picture's height below which each level gives way to the next.</summary>
    public float[] lod_distance = [0.9f, 0.5f, 0.2f, 0.02f];

    /// <summary>
    /// In all these presets lodSize times pieces is 180, so halving the pieces along a tile doubles
    /// the size given to sc_lod.
    /// </summary>
    public void CreateFULL_4X4() => CreateAll(background: false, lodSize: 45, tiles: 4, pieces: 4);

    public void CreateFULL_4X4_2Parts() => CreateAll(background: false, lodSize: 90, tiles: 4, pieces: 2);

    public void CreateFULL_2X2() => CreateAll(background: false, lodSize: 45, tiles: 2, pieces: 4);

    public void CreateWithFonFULL_2X2() => CreateAll(background: true, lodSize: 45, tiles: 2, pieces: 4);

    public void CreateWithFonFULL_2X2_2Parts() => CreateAll(background: true, lodSize: 90, tiles: 2, pieces: 2);

    public void CreateLODS_No_Fon() => CreateLODS(background: false);

    public void CreateLODS_With_Fon() => CreateLODS(background: true);

    public void CreateLODS(bool background)
    {
        // The array is taken before the parts are added as further children, so the loop below
        // meets only the copies.
        var copies = Entity.Children[..^(background ? 1 : 0)].ToArray();
        if (background && !terrain_fon.Alive())
        {
            // Read before the parts are added, while the background is still the last child.
            terrain_fon = Entity.Children[^1];
        }

        if (parts.Count == 0)
        {
            // The pieces lie under the first child of a copy. The finest copy sets the number of
            // parts.
            parts = [.. Enumerable.Range(0, copies[0].Child(0).ChildCount).Select(number => Entity.AddChild($"TerrainPart_{number}"))];
        }

        foreach (var copy in copies)
        {
            // Reparenting changes the list of children, hence the snapshot. Zip stops at the
            // shorter side, so pieces beyond the number of parts stay behind and are destroyed
            // with their copy.
            foreach (var (piece, part) in copy.Child(0).Children.ToArray().Zip(parts))
            {
                piece.SetParent(part);
            }

            copy.DestroyNow();
        }

        Log.Info("CreateLODS");
    }

    public void AddLodGroups()
    {
        // A filled list is kept, so a repeated call adds no second LodGroup to a part.
        lg = lg.Count == 0 ? parts.ConvertAll(part => part.Add<LodGroup>()) : lg;
        Log.Info("AddLodGroups");
    }

    public void AddCustomLodGroups45Size() => AddCustomLodGroups(45);

    public void AddCustomLodGroups90Size() => AddCustomLodGroups(90);

    public void AddCustomLodGroups(int size)
    {
        foreach (var part in parts)
        {
            // An sc_lod that is already there is set again rather than doubled.
            var lod = part.Get<sc_lod>() is var present && present.Alive() ? present : part.Add<sc_lod>();
            (lod.fov, lod.type, lod.size) = (false, sc_lod_controller.EnumTypeDistance.LOD_Terrain, size);
            lod.UpdateOffsetByLodGroup();
        }

        Log.Info("AddCustomLodGroups");
    }

    public void UpdateLodGroups()
    {
        // Checked for all groups before any is touched, because lod_distance is indexed by level
        // below. Fewer levels are fine: a part with three uses 0.9, 0.5 and 0.2.
        if (lg.Exists(group => group.Entity.ChildCount > lod_distance.Length))
        {
            Log.Error($"There are more levels than the {lod_distance.Length} of lod_distance.");
            return;
        }

        foreach (var group in lg)
        {
            var shown = Array.ConvertAll(group.Entity.Children.ToArray(), level => level.Get<MeshRenderer>()!);
            group.Levels = [.. shown.Select((renderer, level) => new LodLevel(renderer) { LeastSize = lod_distance[level] })];
            // The sight centre is local to the finest mesh, so it goes through world space into
            // the part's own space. Centre and radius come from that mesh alone, so a part needs
            // at least one child.
            group.Centre = group.Entity.PointToLocal(shown[0].Entity.PointToWorld(shown[0].SightCentre));
            group.Radius = shown[0].SightRadius;
            if (group.Get<sc_lod>() is var lod && lod.Alive())
            {
                // Repeated here because the group's centre and radius have just changed.
                lod.UpdateOffsetByLodGroup();
            }
        }

        Log.Info("UpdateLodGroups");
    }

    public void RenameLodMeshes()
    {
        // The index starts again at 0 in each part, so it is the level and not a running number.
        foreach (var (level, mesh) in parts.SelectMany(part => part.Children.ToArray().Index()))
        {
            mesh.Name = $"TerrainLod_{level}";
        }

        Log.Info("RenameLodMeshes");
    }

    public void CreateGroups4X4() => CreateGroups(4, 4);

    public void CreateGroups4X4_2Parts() => CreateGroups(4, 2);

    public void CreateGroups2X2() => CreateGroups(2, 4);

    /// <summary>Deals the parts out over a square of tiles in the middle. A line of pieces runs along a column of tiles.</summary>
    /// <param name="size">Tiles along the square's side.</param>
    /// <param name="pieces">Pieces along a tile's side.</param>
    public void CreateGroups(int size, int pieces)
    {
        // The 4 by 4 square with 4 pieces holds 4 * 4 * 4 * 4 = 256 parts; with 2 pieces it holds
        // 64.
        if (parts.Count > size * pieces * size * pieces)
        {
            Log.Error($"{parts.Count} parts are too many for {size} by {size} tiles of {pieces} by {pieces}.");
            return;
        }

        // Starts at the present count, so a second call makes only the tiles that are missing. All
        // Across by Across tiles are made, also those outside the square.
        for (int tile = groups.Count; tile < Across * Across; tile++)
        {
            groups.Add(Entity.AddChild($"TerrainGroup_{tile + 1}", new Vector3(tile / Across, 0, tile % Across) * drel_terrain.TileSize));
            groups[tile].Add<drel_terrain_group>();
        }

        // Tiles left free on each side of the square.
        int margin = (Across - size) / 2;
        foreach (var (number, part) in parts.Index())
        {
            var (line, place) = Math.DivRem(number, size * pieces);
            part.SetParent(groups[(margin + line / pieces) * Across + margin + place / pieces]);
        }

        Log.Info("CreateGroups");
    }

    public void AddTerrainFon()
    {
        var pieces = terrain_fon.Alive() ? terrain_fon.Children.ToArray() : [];
        // FindAll lists the empty tiles before any piece moves, so this must come after
        // CreateGroups. The first empty tile takes the first background piece and so on; a surplus
        // on either side is left alone.
        foreach (var (tile, piece) in groups.FindAll(tile => tile.ChildCount == 0).Zip(pieces))
        {
            piece.SetParent(tile);
        }

        Log.Info("AddTerrainFon");
    }

    /// <summary>
    /// Takes effect at the next UpdateLodGroups, which then refuses parts with more than two
    /// levels.
    /// </summary>
    public void Set_2_LODS() => lod_distance = [0.995f, 0.05f];

    /// <summary>Trees are never packed here, so there is nothing to undo.</summary>
    public void UnpackTrees() => Log.Info("UnpackTrees");

    /// <summary>Leaves each tile its coarsest ground and the pictures of its trees.</summary>
    public void CreateTerrainLod()
    {
        foreach (var tile in groups)
        {
            // Reused when present, and left out of the loop below so that the kept ground is not
            // stripped itself.
            var ground = tile.Find(TrimmedParts) is var found && found.Alive() ? found : tile.AddChild(TrimmedParts);
            foreach (var child in tile.Children.ToArray().Where(child => child != ground))
            {
                Strip(child, ground);
            }
        }

        Log.Info("CreateTerrainLod");
    }

    private static void Strip(Entity child, Entity ground)
    {
        switch (child.Name)
        {
            case "Bushes" or "Grass":
                child.DestroyNow();
                break;
            case "Trees":
                foreach (var tree in child.Children.ToArray())
                {
                    // The billboard is kept under the "Trees" child; the tree itself does not
                    // outlast this loop, whether or not KeepOnly leaves it alive.
                    drel_terrain.KeepOnly(tree, "billboard", child);
                    if (tree.Alive())
                    {
                        tree.DestroyNow();
                    }
                }

                break;
            default:
                drel_terrain.KeepOnly(child, drel_terrain.CoarsestLevel, ground);
                break;
        }
    }

    /// <summary>
    /// CreateGroups must precede AddTerrainFon, which fills whatever tiles are still empty. An
    /// error in one step is only logged, and the later steps still run.
    /// </summary>
    private void CreateAll(bool background, int lodSize, int tiles, int pieces)
    {
        CreateLODS(background);
        AddLodGroups();
        AddCustomLodGroups(lodSize);
        UpdateLodGroups();
        RenameLodMeshes();
        CreateGroups(tiles, pieces);
        if (background)
        {
            AddTerrainFon();
        }
    }
}
