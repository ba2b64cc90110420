// Writing what was scattered, marked and surveyed into the tiles that a battle reads.
public partial class sc_nature_creator
{
    private const int TileSize = drel_terrain.TileSize;

    /// <summary>
    /// Bakes in two passes. Objects go to the tile under their own position, markers to the tile
    /// whose ground lies below them. Without a terrain nothing is touched.
    /// </summary>
    public void UpdateTerrainObjectsInfo()
    {
        if (!target_terrain.Alive())
        {
            return;
        }

        var markers = Entity.Find("NoTreeAreas");
        // All four lists start empty, so a second bake replaces the first instead of adding to it.
        // Tree areas are renewed only where markers exist; otherwise those already on the tile
        // stay.
        foreach (var tile in target_terrain.Tiles)
        {
            (tile.trees, tile.grass, tile.bushes, tile.rocks) = ([], [], [], []);
            if (markers.Alive())
            {
                // One set more than there are groups, since group 0 is written to set 1 and set 0
                // gets no marker.
                tile.tree_areas = [.. Enumerable.Range(0, markers.ChildCount + 1).Select(_ => new ClassObjectsAreas())];
            }
        }

        foreach (var kind in (EnumObjectType[])[EnumObjectType.tree, EnumObjectType.bush, EnumObjectType.grass, EnumObjectType.rock])
        {
            // Pairing goes by index and comes before the dead are dropped, so a destroyed object
            // takes its own record out with it and the others keep theirs.
            foreach (var (made, record) in ReturnObjects(kind).Zip(ReturnObjectsInfo(kind)).Where(pair => pair.First.Alive()))
            {
                AddTerrainGroupObj(record, made, kind);
            }
        }

        if (markers.Alive())
        {
            BakeAreas(target_terrain, markers);
        }

        Log.Info("UpdateTerrainObjectsInfo");
    }

    public void UpdateTerrainTexturePoints()
    {
        if (!target_terrain.Alive() || !terrain_info.Alive())
        {
            return;
        }

        foreach (var (number, tile) in target_terrain.Tiles.Index())
        {
            // Tiles are numbered along z first, then along x. With four across, tile 6 starts one
            // tile along x and two along z; tile 16 wraps round to the start, where tile 0 lies.
            var (left, near) =
                (number / drel_terrain.TilesAcross % drel_terrain.TilesAcross * TileSize, number % drel_terrain.TilesAcross * TileSize);
            // A tile with lod set gets an empty table. Elsewhere cells outside the survey come
            // back as layer 0.
            tile.texture_points_x = tile.lod
                ? []
                : [.. Enumerable.Range(left, TileSize).Select(x => new drel_terrain_group.ClassTexturePoints
            {
                texture_points_z = [.. Enumerable.Range(near, TileSize).Select(z => terrain_info.GetTexturePoint(x, z))],
            })];
        }

        Log.Info("UpdateTerrainTexturePoints");
    }

    public void AddTerrainGroupObj(ClassObjectInfo _obj, Entity _tra, EnumObjectType _type)
    {
        // An object that stands on no tile is left out of the bake.
        var tile = FindTerrainGroupPos(_tra.Position);
        if (tile.Alive())
        {
            // The lists must stand in the order of EnumObjectType, because OfKind picks by the
            // number of the kind.
            OfKind(_type, tile.trees, tile.grass, tile.bushes, tile.rocks).Add(new ClassTerrainObjectInfo
            {
                objects_index = _obj.objects_index,
                prefab_index = _obj.prefab_index,
                texture_index = _obj.texture_index,
                pos = OnTile(_tra.Position, tile),
                rot = _tra.Euler,
                scale = _tra.LocalScale,
            });
        }
    }

    /// <summary>A place on the very border of a tile belongs to none.</summary>
    public drel_terrain_group? FindTerrainGroupPos(Vector3 _pos) =>
        target_terrain!.Tiles.Find(tile => _pos - tile.Entity.Position is { X: > 0 and < TileSize, Z: > 0 and < TileSize });

    /// <summary>
    /// The two positions taken off add up to the tile's world position only while the tile hangs
    /// directly under a root that is neither turned nor scaled.
    /// </summary>
    private static Vector3 OnTile(Vector3 place, drel_terrain_group tile) => place - tile.Entity.LocalPosition - tile.Entity.Root.Position;

    private void BakeAreas(drel_terrain terrain, Entity groups)
    {
        // Weights that an author has given survive a new bake.
        if (terrain.tree_area_percents.Length == 0)
        {
            // One weight for each set, the empty set 0 included.
            terrain.tree_area_percents = new int[groups.ChildCount + 1];
        }

        for (int group = 0; group < groups.ChildCount; group++)
        {
            foreach (var marker in groups.Child(group).Children)
            {
                BakeArea(marker, group + 1);
            }
        }
    }

    private void BakeArea(Entity marker, int set)
    {
        // The tile is looked for two levels above the ground that the ray strikes. A marker
        // without ground, or over ground with fewer ancestors, is skipped.
        if (!nc_terrain_info.FindGround(marker.Position, layer_mask, out var hit) || !hit.Entity.Parent.Alive()
            || !hit.Entity.Parent.Parent.Alive())
        {
            return;
        }

        var (tile, area, circle) =
            (hit.Entity.Parent.Parent.Get<drel_terrain_group>(), marker.Get<nc_object_area>(), marker.Get<sc_point_radius>());
        // The ray may strike a tile whose sets were not renewed by this bake, hence the check of
        // the count.
        if (tile.Alive() && set < tile.tree_areas.Count && (area.Alive() || circle.Alive()))
        {
            var place = OnTile(marker.Position, tile);
            // An area goes before a circle if the marker has both. The last value is true only for
            // an area that is not a thinning one; a circle gives false.
            tile.tree_areas[set].Add(place.X, place.Y, place.Z, area.Alive() ? area.radius : circle!.radius, area.Alive() && !area.less);
        }
    }
}
