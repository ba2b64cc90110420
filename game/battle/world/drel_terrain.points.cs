// What lies underfoot, metre by metre.
public partial class drel_terrain
{
    /// <summary>
    /// Rays start this far above the terrain's origin and run twice as far, so they reach ground
    /// from 500 above it to 500 below.
    /// </summary>
    private const float RayHeight = 500;

    /// <summary>Makes the point grid. A column casts its rays only when somebody reads it; footsteps never need to.</summary>
    public void UpdatePointsInfo()
    {
        // Holds the tiles' tables itself, so lookups go on working after ClearGroupsPointsInfo has
        // emptied the tiles; only ClearPointsInfo or another call here lets go of them.
        layerTables = [.. Tiles.Where(tile => !tile.lod)
            .Select(tile => ((int)tile.Entity.LocalPosition.X, (int)tile.Entity.LocalPosition.Z, tile.texture_points_x))];
        point_info_x = [.. Enumerable.Range(0, width_x / step).Select(x => new ClassTerrainPointInfoX(() => SampleColumn(x)))];
        Log.Trace("UpdatePointsInfo");
    }

    public ClassTerrainPointInfo? GetPoint(float x, float y, float z)
    {
        var (dx, dz) = (x - Entity.Position.X, z - Entity.Position.Z);
        // The range is tested before the cast, since -0.5 would cut to 0 and pass. With a width of
        // 10 and a step of 4 there are two columns, so 9 gives index 2 and null.
        return dx >= 0 && dx < width_x && dz >= 0 && dz < width_z
            ? point_info_x.ElementAtOrDefault((int)dx / step)?.point_info_z.ElementAtOrDefault((int)dz / step)
            : null;
    }

    /// <summary>The <see cref="EnumFootStep"/> at a place in the world; plain ground outside the table.</summary>
    public int GetPointMaterial(float x, float y, float z)
    {
        var (dx, dz) = ((int)(x - Entity.Position.X), (int)(z - Entity.Position.Z));
        // The matrix answers only while the layout it was baked for still holds, or when none was
        // noted. The grid's length is tested because LayerAt would give layer 0 from cleared
        // tables, where -1 has to lead to plain ground.
        int layer = matrix.Alive() && (matrixLayout ?? layout) == layout ? matrix.GetTexture(dx, dz)
            : dx >= 0 && dz >= 0 && dx / step < point_info_x.Length && dz < width_z ? LayerAt(dx, dz)
            : -1;
        return layer >= 0 && layer < physic_materials.Length ? physic_materials[layer] : (int)EnumFootStep.ground;
    }

    public int GetPointMaterial(Vector3 place) => GetPointMaterial(place.X, place.Y, place.Z);

    public void ClearPointsInfo()
    {
        (point_info_x, layerTables) = ([], []);
        Log.Info("ClearPointsInfo");
    }

    public void ClearGroupsPointsInfo()
    {
        Tiles.ForEach(tile => tile.texture_points_x = []);
        Log.Info("ClearGroupsPointsInfo");
    }

    /// <summary>Bakes the grid's layers into the matrix, at a byte a metre.</summary>
    public void RecMatrix()
    {
        if (matrix.Alive())
        {
            // Needs UpdatePointsInfo first, as the grid's length sets the width. Cells become
            // metres here: with a step of 2, cell (3, 5) reads (6, 10). LayerAt goes straight to
            // the tables, so no rays are cast.
            matrix.Fill(point_info_x.Length, width_z / step, (x, z) => LayerAt(x * step, z * step));
            matrixLayout = layout;
            Log.Info("RecMatrix");
        }
    }

    /// <summary>Gives each part's finest mesh a collider of the terrain's material.</summary>
    public void UpdatePhysicMaterial()
    {
        if (physic_material is null)
        {
            return;
        }

        foreach (var part in Entity.Children.ToArray().SelectMany(tile => tile.Children.ToArray()).Where(part => part.ChildCount > 0))
        {
            var finest = part.Child(0);
            var (collider, renderer) = (finest.Get<Collider>(), finest.Get<MeshRenderer>());
            if (collider.Alive())
            {
                collider.Material = physic_material;
            }
            else if (renderer.Alive()
                && renderer.Model?.Geometry.Triangles(Oathfield.Engine.Rendering.Detail.Near) is var (points, indices))
            {
                // Reached only without a collider; a part that has no near geometry either is
                // passed over.
                finest.Add(new MeshCollider { Mesh = new CollisionMesh(points, indices), Material = physic_material });
            }
        }

        Log.Info("UpdatePhysicMaterial");
    }

    /// <summary>Background tiles have no table, so all of them is layer 0.</summary>
    private int LayerAt(int x, int z)
    {
        foreach (var (left, near, columns) in layerTables)
        {
            // The cast turns negatives into huge numbers, so one comparison checks both ends: 5 -
            // 10 becomes 4294967291. The first table that covers the place wins.
            if ((uint)(x - left) < columns.Length && columns[x - left].texture_points_z is var column && (uint)(z - near) < column.Length)
            {
                return column[z - near];
            }
        }

        return 0;
    }

    private ClassTerrainPointInfo[] SampleColumn(int x)
    {
        var column = new ClassTerrainPointInfo[width_z / step];
        for (int z = 0; z < column.Length; z++)
        {
            // The layer is set even if the ray misses. A hit adds the height above the terrain's
            // origin, and x and z as grid indices, not metres.
            var point = column[z] = new ClassTerrainPointInfo { texture = LayerAt(x * step, z * step) };
            if (Physics.Raycast(
                Entity.Position + new Vector3(x * step, RayHeight, z * step), Vector3.Down, out var hit, RayHeight * 2, layer_mask))
            {
                (point.height, point.raycast, point.x, point.z) = (hit.Point.Y - Entity.Position.Y, false, x, z);
            }
        }

        return column;
    }
}
