namespace M_LG;

public partial class sc_lod_controller
{
    /// <summary>What a level of a record is: one renderer, a set of them, or an object from the pool.</summary>
    public enum EnumType
    {
        Renderers = 0,
        Group = 1,
        Pool = 2,
    }

    /// <summary>The rows of <see cref="distance_matrix"/>.</summary>
    public enum EnumTypeDistance
    {
        LOD_5_10_15_20 = 0,
        LOD_10_15_20_25 = 1,
        LOD_10_20_30_40 = 2,
        LOD_10_20_40_80 = 3,
        LOD_10_20_40_160 = 4,
        LOD_20_40_80_320 = 5,
        LOD_20_50_100_400 = 6,
        LOD_BuildsSmall = 7,
        LOD_BuildsBig = 8,
        LOD_Terrain = 9,
        LOD_Unit = 10,
        LOD_GM_Trees = 11,
        LOD_BuildsBig_3Lods = 12,
        LOD_BuildsSmall_3Lods = 13,
        LOD_BigProps = 14,
    }

    /// <summary>The level for every whole scaled distance of one row.</summary>
    public class LOD_Matrix
    {
        public List<byte> get_index = [];
    }

    /// <summary>One registered object.</summary>
    public class LOD
    {
        /// <summary>It lies in the view cone.</summary>
        public bool fov;

        /// <summary>A level past the last one present shows the last one.</summary>
        public bool clamp;

        /// <summary>It is near enough to be shown.</summary>
        public bool visible;
        public int index;
        public int type;
        public int type_dis;
        public int size;

        /// <summary>Frames to the next distance test.</summary>
        public int time;

        /// <summary>Frames to the next view test; 0 for none ever.</summary>
        public int time_fov;
        public Vector3 offset;
        public Renderer[] renderers = [];
        public LOD_Renderer[] renderers_group = [];
        public LOD_Pool[] pools = [];
        public Entity transform;

        /// <summary>Objects that are active only while this one is seen.</summary>
        public List<Entity> fov_transforms = [];

        public int Levels => renderers.Length + renderers_group.Length + pools.Length;
    }

    /// <summary>The renderers of one level.</summary>
    public class LOD_Renderer
    {
        public Renderer[] renderers = [];
    }

    /// <summary>The pool of one level, and the object taken from it while the level shows.</summary>
    public class LOD_Pool
    {
        public Entity? transform;
        public int pool;
    }

    /// <summary>Records that are removed together.</summary>
    public class LOD_List
    {
        public List<LOD> lods = [];
    }
}
