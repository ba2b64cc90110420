/*
 * Rebuilds the patches of one tile from the colliders and obstacles gathered for it beforehand. A
 * tile that is nothing but gentle ground becomes a single patch; otherwise the scenery is cut into
 * columns, the columns give floors, floors near a rim are ruled out, and the rest grow into
 * rectangles. Each of these steps reads what the one before left in the shared arrays, so their
 * order is fixed. A builder can be used again for tile after tile, but by one thread at a time.
 */
using Oathfield.Engine.Collisions;

namespace Oathfield.Engine.Walking;

/// <summary>
/// Turns the scenery of a tile into patches: floors with room for a man over them, less one cell at every rim, joined into as few
/// rectangles as come easily. It only reads colliders, so several builders run side by side.
/// </summary>
internal sealed class TileBuilder
{
    private const int Side = Columns.Side;
    private const int MostLevels = 6;

    private readonly Columns columns = new();
    /// <summary>
    /// Floors of a cell sit side by side from cell * MostLevels on, so level 2 of cell 10 is at 62.
    /// Slots past the cell's count in levels hold leftovers and must not be read.
    /// </summary>
    private readonly Floor[] floors = new Floor[Side * Side * MostLevels];
    private readonly int[] levels = new int[Side * Side];

    /// <summary>The floors of the rectangle that is growing, row by row.</summary>
    private readonly List<int> taken = [];

    public void Build(Tile tile, Extent area)
    {
        // Comes before the early return, so a tile whose scenery has gone ends up with no patches.
        tile.Patches.Clear();
        var reach = tile.Reach(area.Min.Y, area.Max.Y);
        if (tile.Colliders.Count == 0 || TakeAsOpenGround(tile, reach))
        {
            return;
        }

        CutScenery(tile, reach);
        FindFloors(area);
        ClearRims();
        CollectPatches(tile);
        // Each pair within the tile is joined once. Borders with other tiles are left to
        // WayMap.Attach, because those tiles may be under construction on another thread now.
        for (int i = 0; i < tile.Patches.Count; i++)
        {
            for (int k = 0; k < i; k++)
            {
                tile.Patches[i].Join(tile.Patches[k]);
            }
        }
    }

    /// <summary>Most of a battlefield is gentle ground with nothing on it, which needs no cutting up.</summary>
    private static bool TakeAsOpenGround(Tile tile, Extent reach)
    {
        if (tile.Obstacles.Count > 0 || tile.Colliders is not [HeightFieldCollider { Field: { } field } ground])
        {
            return false;
        }

        var min = reach.Min - ground.Origin;
        var max = reach.Max - ground.Origin;
        if (!field.Covers(min.X, min.Z) || !field.Covers(max.X, max.Z))
        {
            return false;
        }

        // Samples on this slant fall into both triangles of the field's cells.
        float step = field.Spacing;
        // With a spacing of 2 and a minimum of 5 on both axes, z starts at 5 and goes up by 2, the
        // middle of each row of cells, while x starts at 5.5 and goes up by 1, a quarter and three
        // quarters of the way through each cell.
        for (float z = (MathF.Floor(min.Z / step) + 0.5f) * step; z < max.Z + step / 2; z += step)
        {
            for (float x = (MathF.Floor(min.X / step * 2) + 0.5f) * step / 2; x < max.X + step / 2; x += step / 2)
            {
                float height = field.Sample(x, z, out var slope);
                if (slope.Length() > Walker.SteepestRise || height < min.Y || height > max.Y)
                {
                    return false;
                }
            }
        }

        (int minX, int minZ) = (tile.X * Walker.TileCells, tile.Z * Walker.TileCells);
        // Heights are read from the field itself here, whereas patches from Grow carry their own
        // table.
        tile.Patches.Add(new Patch(minX, minZ, minX + Walker.TileCells, minZ + Walker.TileCells) { Ground = (field, ground.Origin) });
        return true;
    }

    private void CutScenery(Tile tile, Extent reach)
    {
        columns.Begin(reach.Min);
        foreach (var collider in tile.Colliders)
        {
            switch (collider)
            {
                case HeightFieldCollider { Field: { } field } ground:
                    columns.AddGround(field, ground.Origin);
                    break;
                case MeshCollider { Mesh: { } mesh } shell:
                    // The mesh is searched in its own space, so the reach goes in by ToLocal and
                    // the triangles come back by ToWorld.
                    foreach (var triangle in mesh.Within(reach.Transformed(shell.ToLocal)))
                    {
                        columns.AddTriangle(triangle.Transformed(shell.ToWorld));
                    }

                    break;
                case BoxCollider:
                    columns.AddBox(collider.Shape, carries: true);
                    break;
                // A hull blocks the room it fills but offers no floor, since FindFloors passes
                // over whatever does not carry. Obstacles below are treated the same way.
                case HullCollider:
                    columns.AddBox(collider.Shape, carries: false);
                    break;
                case { IsConvex: true }:
                    columns.AddCapsule(collider.Shape);
                    break;
            }
        }

        foreach (var obstacle in tile.Obstacles)
        {
            columns.AddBox(obstacle, carries: false);
        }
    }

    private void FindFloors(Extent area)
    {
        for (int cell = 0; cell < levels.Length; cell++)
        {
            var stack = columns[cell % Side, cell / Side];
            levels[cell] = 0;
            for (int i = 0; i < stack.Count && levels[cell] < MostLevels; i++)
            {
                float top = stack[i].Top;
                // Relies on the stack running from bottom to top: the room over a floor is the gap
                // to the next entry's underside, and the topmost entry has open sky. With a top at
                // 1 and the next underside at 2.5 the room is 1.5.
                bool roomy = i + 1 == stack.Count || stack[i + 1].Bottom - top >= Walker.Height;
                if (stack[i].Carries && roomy && top >= area.Min.Y && top <= area.Max.Y)
                {
                    // A new floor starts as not free. The outermost ring of cells, which ClearRims
                    // skips, therefore never becomes part of a patch.
                    floors[cell * MostLevels + levels[cell]++] = new Floor { Height = top };
                }
            }
        }
    }

    /// <summary>Only a floor with floor all around it is free to be walked: that keeps shoulders off walls and feet off brinks.</summary>
    private void ClearRims()
    {
        ReadOnlySpan<int> straight = [-1, 1, -Side, Side];
        ReadOnlySpan<int> slanted = [-Side - 1, -Side + 1, Side - 1, Side + 1];
        // The outermost ring only serves as neighbour to the cells within; looking around from it
        // would run off the array or wrap into another row.
        for (int z = 1; z < Side - 1; z++)
        {
            for (int cell = z * Side + 1; cell < (z + 1) * Side - 1; cell++)
            {
                for (int level = 0; level < levels[cell]; level++)
                {
                    ref var floor = ref floors[cell * MostLevels + level];
                    // A slanted neighbour is two straight steps away, so it may differ by two
                    // climbs. The test looks at whether floors exist and not at IsFree, so the
                    // order of cells does not matter.
                    floor.IsFree = HasFloors(cell, straight, floor.Height, Walker.Climb)
                        && HasFloors(cell, slanted, floor.Height, Walker.Climb * 2);
                }
            }
        }
    }

    private bool HasFloors(int cell, ReadOnlySpan<int> offsets, float height, float climb)
    {
        foreach (int offset in offsets)
        {
            if (FloorAt(cell + offset, height, climb) < 0)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Gives an index into floors, not a level, or -1. If several floors are within the climb, the
    /// lowest slot wins.
    /// </summary>
    private int FloorAt(int cell, float height, float climb)
    {
        for (int floor = cell * MostLevels; floor < cell * MostLevels + levels[cell]; floor++)
        {
            if (MathF.Abs(floors[floor].Height - height) <= climb)
            {
                return floor;
            }
        }

        return -1;
    }

    private void CollectPatches(Tile tile)
    {
        for (int cell = 0; cell < levels.Length; cell++)
        {
            for (int floor = cell * MostLevels; floor < cell * MostLevels + levels[cell]; floor++)
            {
                if (floors[floor].IsFree)
                {
                    // Grow clears IsFree on what it takes, so no floor ends up in two patches.
                    tile.Patches.Add(Grow(tile, floor));
                }
            }
        }
    }

    private Patch Grow(Tile tile, int first)
    {
        taken.Clear();
        // The row stops at the outer ring at the latest, as nothing there is free, so it can't
        // wrap into the next row.
        for (int floor = first; floor >= 0; floor = FreeBeside(floor, 1))
        {
            taken.Add(floor);
        }

        int width = taken.Count;
        int rows = 1;
        while (TakeRow(width))
        {
            rows++;
        }

        // A row that failed halfway has left its first floors at the end of taken. Counting only
        // width * rows leaves them out, and they stay free for a later patch.
        float[] heights = new float[width * rows];
        for (int i = 0; i < heights.Length; i++)
        {
            heights[i] = floors[taken[i]].Height;
            floors[taken[i]].IsFree = false;
        }

        // The columns begin one cell before the tile, hence the -1 that turns a column's place
        // into a cell of the map.
        int minX = tile.X * Walker.TileCells + first / MostLevels % Side - 1;
        int minZ = tile.Z * Walker.TileCells + first / MostLevels / Side - 1;
        return new Patch(minX, minZ, minX + width, minZ + rows) { Heights = heights };
    }

    private bool TakeRow(int width)
    {
        for (int i = 0; i < width; i++)
        {
            // Each floor added moves the end along, so ^width is always the cell one row back.
            // With a width of 3, the first look reads entry 0, the next entry 1.
            int floor = FreeBeside(taken[^width], Side);
            // A floor must also be within a climb of the one before it in its own row; for the
            // first of a row, ^1 would be the end of the previous row, so it is exempt.
            if (floor < 0 || i > 0 && MathF.Abs(floors[floor].Height - floors[taken[^1]].Height) > Walker.Climb)
            {
                return false;
            }

            taken.Add(floor);
        }

        return true;
    }

    private int FreeBeside(int floor, int offset)
    {
        int beside = FloorAt(floor / MostLevels + offset, floors[floor].Height, Walker.Climb);
        return beside >= 0 && floors[beside].IsFree ? beside : -1;
    }

    private struct Floor
    {
        public float Height;

        /// <summary>Walkable, and not yet part of a patch.</summary>
        public bool IsFree;
    }
}
