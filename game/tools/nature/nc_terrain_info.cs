/// <summary>A survey of the painted ground: which layer prevails in each cell of a grid. It stands at the terrain's corner.</summary>
public class nc_terrain_info : Component, IAuthored, IOutlinedWhenSelected
{
    private const float RayHeight = 500;
    private const float DrawingHeight = 100;

    public Drel.sc_terrain_matrix? matrix;
    public bool draw_points;
    public int draw_min;
    public int draw_max = 100;

    /// <summary>Metres from sample to sample. Its readers take a cell for a metre, so they want 1.</summary>
    public int point_step = 10;

    public int rec_matrix_start = 250;
    public int rec_matrix_size = 500;
    public LayerMask layer_mask;
    public Color[] texture_color = [];
    public List<ClassPoint> points = [];
    public ClassPosPoints[] position_points = [];

    /// <summary>For each layer the numbers, in <see cref="points"/>, of its cells.</summary>
    public List<ClassTexturePoints> texture_points = [];

    /// <summary>The ground below or above a place, as all the nature tools look for it.</summary>
    public static bool FindGround(Vector3 place, LayerMask mask, out RayHit hit) =>
        Physics.Raycast(place + Vector3.Up * RayHeight, Vector3.Down, out hit, RayHeight * 2, mask);

    public void UpdatePointsInfo()
    {
        var terrain = PaintedTerrain.Active;
        if (!terrain.Alive())
        {
            return;
        }

        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(point_step);
        position_points = new ClassPosPoints[(int)terrain.Size.X / point_step];
        points.Clear();
        texture_points = [.. Enumerable.Range(0, terrain.Layers).Select(_ => new ClassTexturePoints())];
        for (int x = 0; x < position_points.Length; x++)
        {
            int[] column = (position_points[x] = new ClassPosPoints { points = new int[(int)terrain.Size.Y / point_step] }).points;
            for (int z = 0; z < column.Length; z++)
            {
                column[z] = FindGround(Entity.Position + new Vector3(x, 0, z) * point_step, layer_mask, out var hit)
                    ? GetMainTexture(hit.Point)
                    : 0;
                texture_points[column[z]].points.Add(points.Count);
                points.Add(new ClassPoint { x = x, y = z, texture = column[z] });
            }
        }

        Log.Info("UpdatePointsInfo");
    }

    public void RecMatrix()
    {
        if (matrix.Alive())
        {
            matrix.Fill(rec_matrix_size, rec_matrix_size, (x, z) => GetTexturePoint(x + rec_matrix_start, z + rec_matrix_start));
            Log.Info("RecMatrix");
        }
    }

    public float[] GetTextureMix(Vector3 WorldPos)
    {
        var terrain = PaintedTerrain.Active!;
        var place = (WorldPos - Entity.Position) * terrain.Samples;
        return terrain.WeightsAt((int)(place.X / terrain.Size.X), (int)(place.Z / terrain.Size.Y));
    }

    /// <summary>Of equal weights the lower layer wins.</summary>
    public int GetMainTexture(Vector3 WorldPos)
    {
        float[] mix = GetTextureMix(WorldPos);
        return Array.IndexOf(mix, mix.Max());
    }

    public int GetTexturePoint(int _x, int _z) => Holds(_x, _z) ? position_points[_x].points[_z] : 0;

    public bool Holds(int x, int z) => (uint)x < position_points.Length && (uint)z < position_points[x].points.Length;

    public Color ColorOf(int texture) => texture < texture_color.Length ? texture_color[texture] : Color.White;

    public void DrawGizmosSelected()
    {
        for (int x = draw_min; x < draw_max && draw_points; x++)
        {
            for (int z = draw_min; z < draw_max && Holds(x, z); z++)
            {
                Gizmos.WireSphere(
                    Entity.Position + new Vector3(x * point_step, DrawingHeight, z * point_step), 0.5f, ColorOf(GetTexturePoint(x, z)));
            }
        }
    }

    /// <summary>The layers of one column of cells.</summary>
    public class ClassPosPoints
    {
        public int[] points = [];
    }

    /// <summary>A cell: its place along x and along z, and its layer.</summary>
    public class ClassPoint
    {
        public int x;
        public int y;
        public int texture;
    }

    /// <summary>The cells of one layer.</summary>
    public class ClassTexturePoints
    {
        public List<int> points = [];
    }
}
