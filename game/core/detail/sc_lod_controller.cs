namespace M_LG;

/// <summary>Chooses the level of detail of registered objects by distance, and hides those outside the camera's view cone.</summary>
public partial class sc_lod_controller : Component
{
    private const float CameraJump = 10;
    private const int InViewPatience = 10;

    public List<LOD> lods = [];

    /// <summary>Per <see cref="EnumTypeDistance"/>, how wide the band of each level is. Some rows differ from their names.</summary>
    public int[,] distance_matrix =
    {
        { 5, 10, 15, 20 },
        { 10, 15, 20, 25 },
        { 10, 20, 30, 40 },
        { 10, 20, 40, 80 },
        { 10, 20, 40, 160 },
        { 20, 40, 80, 320 },
        { 20, 50, 1000, 0 },
        { 10, 20, 50, 1000 },
        { 20, 30, 50, 1000 },
        { 20, 1000, 0, 0 },
        { 10, 10, 10, 170 },
        { 500, 0, 0, 0 },
        { 20, 50, 1000, 0 },
        { 10, 50, 1000, 0 },
        { 20, 40, 80, 0 },
    };

    public LOD_Matrix[] lod_matrix = [];
    public Camera? current_camera;
    public bool activate = true;
    public int update_time = 10;
    public int update_fov_time = 10;

    /// <summary>The number of levels a record can have, and so the level that means hidden.</summary>
    public int max_lods = 4;

    /// <summary>The least cosine between the view direction and an object in view.</summary>
    public float FOV = 0.4f;
    public float quality_index = 1;
    public Vector3 camera_pos_old;
    public Vector3 camera_pos;
    public Vector3 camera_dir;

    /// <summary>The scene's controller, made on first use.</summary>
    public static sc_lod_controller instance
    {
        get
        {
            if (!Singleton<sc_lod_controller>.Value.Alive())
            {
                Resources.Load<Template>("LodController")!.Instantiate().Get<sc_lod_controller>()!.TakeInstance();
            }

            return Singleton<sc_lod_controller>.Value!;
        }
    }

    /// <summary>Whether a controller exists; for clean-up code, which must not make one.</summary>
    public static bool Exists => Singleton<sc_lod_controller>.Value.Alive();

    public void Load() => LoadMatrix();

    public void LoadMatrix()
    {
        lod_matrix = new LOD_Matrix[distance_matrix.GetLength(0)];
        for (int row = 0; row < lod_matrix.Length; row++)
        {
            lod_matrix[row] = new LOD_Matrix();
            for (int level = 0; level < max_lods; level++)
            {
                lod_matrix[row].get_index.AddRange(Enumerable.Repeat((byte)level, distance_matrix[row, level]));
            }
        }
    }

    public bool GetActivate() => activate;

    /// <summary>Switches the per-frame pass on or off; objects stay as they are.</summary>
    public new void Enabled() => base.Enabled = !base.Enabled;

    /// <summary>Switches between this controller and the engine's own level groups.</summary>
    public void Activate()
    {
        activate = !activate;
        foreach (var lod in lods)
        {
            if (!activate)
            {
                lod.index = max_lods;
            }

            ActivateCurrentLOD(lod);
            var group = lod.transform.Alive() ? lod.transform.Get<LodGroup>() : null;
            if (group.Alive())
            {
                group.Enabled = !activate;
            }
        }
    }

    /// <summary>Tests every record at once, as after a jump of the camera.</summary>
    public void UpdateCameraPosition()
    {
        ReadCamera();
        TestAll();
        camera_pos_old = camera_pos;
    }

    protected override void OnCreate()
    {
        if (!Exists)
        {
            TakeInstance();
        }
    }

    protected override void OnFrame()
    {
        if (!activate || !ReadCamera())
        {
            return;
        }

        if (Vector3.Distance(camera_pos, camera_pos_old) > CameraJump)
        {
            TestAll();
        }

        camera_pos_old = camera_pos;
        for (int i = 0; i < lods.Count; i++)
        {
            if (--lods[i].time < 1)
            {
                TestDistance(lods[i]);
            }

            if (WantsViewTests(i) && --lods[i].time_fov < 1)
            {
                TestView(lods[i]);
            }
        }
    }

    protected override void OnDestroy() => Singleton<sc_lod_controller>.Release(this);

    private void TakeInstance()
    {
        Singleton<sc_lod_controller>.Value = this;
        Load();
    }

    private bool ReadCamera()
    {
        current_camera = Camera.Main;
        if (!current_camera.Alive())
        {
            return false;
        }

        quality_index = Drel.sc_settings.current_quality.lod_index;
        camera_pos = current_camera.Entity.Position;
        camera_dir = current_camera.Entity.Forward;
        return true;
    }

    private void TestAll()
    {
        for (int i = 0; i < lods.Count; i++)
        {
            TestDistance(lods[i]);
            if (WantsViewTests(i))
            {
                TestView(lods[i]);
            }
        }
    }

    // A test may have removed the record, so the position is checked again.
    private bool WantsViewTests(int position) => position < lods.Count && lods[position].time_fov > 0 && lods[position].visible;

    private void TestDistance(LOD lod)
    {
        if (!lod.transform.Alive())
        {
            RemoveLOD(lod);
            return;
        }

        int distance = Math.Max(0, (int)Vector3.Distance(camera_pos, lod.transform.Position + lod.offset) - lod.size);
        lod.time = update_time + distance / 2;
        int scaled = (int)(quality_index * distance);
        var levels = lod_matrix[lod.type_dis].get_index;
        int level = scaled < levels.Count ? levels[scaled] : max_lods;
        lod.visible = level != max_lods;
        if (level != lod.index)
        {
            SetLOD(lod, level);
        }
    }

    private void TestView(LOD lod)
    {
        if (!lod.transform.Alive())
        {
            RemoveLOD(lod);
            return;
        }

        if (lod.index < 1)
        {
            lod.time_fov = update_fov_time;
            SetInView(lod, true);
            return;
        }

        float cosine = Vector3.Dot((lod.transform.Position + lod.offset - camera_pos).Normalized, camera_dir);
        bool inView = cosine > FOV - 0.01f * lod.size;
        SetInView(lod, inView);
        lod.time_fov = inView ? update_fov_time * InViewPatience : update_fov_time + (int)(-5 * cosine);
    }

    private void SetInView(LOD lod, bool inView)
    {
        if (lod.fov == inView)
        {
            return;
        }

        lod.fov = inView;
        if (inView)
        {
            SetLOD(lod, lod.index);
        }
        else
        {
            ActivateLOD(lod, lod.index, false);
        }

        ActivateLodTransforms(lod);
    }
}
