/// <summary>Switches one piece of battle scenery by distance and view, when the battle takes detail over from the engine.</summary>
public class drel_lod_group : Component
{
    /// <summary>
    /// Show ignores an index outside the arrays, so choosing this level hides the piece altogether.
    /// </summary>
    private const int OutOfView = -1;

    public Renderer?[] renderers = [];
    public Renderer?[] renderers2 = [];
    public Camera? current_camera;
    public LodGroup? lod_group;
    public int current_LOD;
    public int LOD_distance = 15;
    public int update_time = 10;
    public int time;
    public float fieldOfViewThreshold = 0.5f;

    /// <summary>
    /// Either this component or the engine's LodGroup decides, not both. On handing back, all
    /// levels are shown again, since those hidden here would otherwise stay disabled.
    /// </summary>
    public void Activate(bool activate)
    {
        Enabled = activate;
        if (lod_group.Alive())
        {
            lod_group.Enabled = !activate;
        }

        if (activate)
        {
            ActivateCurrentLOD();
        }
        else
        {
            ActivateLODS();
        }
    }

    public void LoadLODS()
    {
        if (lod_group.Alive())
        {
            // Only the first two renderers of each level are switched; a level with fewer gets
            // null, which Show passes over.
            renderers = [.. lod_group.Levels.Select(level => level.Renderers.ElementAtOrDefault(0))];
            renderers2 = [.. lod_group.Levels.Select(level => level.Renderers.ElementAtOrDefault(1))];
        }

        current_LOD = 0;
        // A random start from 1 to 59 spreads the checks of many pieces over different ticks.
        time = Rand.Range(1, 60);
    }

    public void CheckLOD()
    {
        if (!current_camera.Alive())
        {
            return;
        }

        var away = Entity.Position - current_camera.Entity.Position;
        // The dot product of two unit vectors is the cosine of their angle, so 0.5 accepts what
        // lies within 60 degrees of the camera's forward direction.
        bool inView = Vector3.Dot(away.Normalized, current_camera.Entity.Forward) >= fieldOfViewThreshold;
        // Whole-number division: 40 units away at a step of 15 is level 2. Beyond the last level
        // the clamp holds, so distant pieces stay visible.
        int level = inView ? Drel.Functions.Clamp((int)away.Length() / LOD_distance, 0, renderers.Length - 1) : OutOfView;
        if (level != current_LOD)
        {
            SetLOD(level);
        }
    }

    public void SetLOD(int lod)
    {
        // Hiding comes first, so that setting the current level again leaves it shown.
        Show(current_LOD, false);
        Show(lod, true);
        current_LOD = lod;
    }

    public void ActivateCurrentLOD()
    {
        for (int level = 0; level < renderers.Length; level++)
        {
            Show(level, level == current_LOD);
        }
    }

    public void ActivateLODS()
    {
        for (int level = 0; level < renderers.Length; level++)
        {
            Show(level, true);
        }
    }

    protected override void OnStart()
    {
        lod_group = Entity.Get<LodGroup>();
        current_camera = Camera.Main;
        // The arrays must be filled before Activate, which shows and hides through them.
        LoadLODS();
        var game = sc_game.instance;
        if (game.Alive())
        {
            game.AddLOD(this);
        }

        Activate(game.Alive() && game.activate_lod);
    }

    protected override void OnFrame()
    {
        // Counts down to a check every update_time ticks; a time below 1 stops the checks.
        if (time < 1 || --time > 0)
        {
            return;
        }

        CheckLOD();
        time = update_time;
    }

    private void Show(int level, bool shown)
    {
        Show(renderers, level, shown);
        Show(renderers2, level, shown);
    }

    private static void Show(Renderer?[] levels, int level, bool shown)
    {
        var renderer = level >= 0 && level < levels.Length ? levels[level] : null;
        if (renderer.Alive())
        {
            renderer.Enabled = shown;
        }
    }
}
