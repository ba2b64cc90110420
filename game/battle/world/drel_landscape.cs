using System.Globalization;

/// <summary>Turns the battle's landscape number into a built battlefield, and keeps online players on the same one.</summary>
public class drel_landscape : Component
{
    private const string NoInfo = "None";
    private const int InfoFields = 7;
    private const int MostTreesCount = 4;

    public drel_terrain? script_terrain;
    public bool create_landscape = true;

    /// <summary>A rebuild takes a fresh template; otherwise the old terrain is only built again.</summary>
    public bool destroy_landscape = true;

    /// <summary>Makes an offline battle follow the sync text as an online client does.</summary>
    public bool test_sync;

    public string current_landscape_info = NoInfo;
    public int current_landscape = -1;
    public ClassLandscape[] landscapes = [];
    public int old_landscape = -1;

    public enum EnumTerrainLandscape
    {
        SummerLandscape,
        WinterLandscape,
        DesertLandscape,
    }

    /// <summary>Any choice but the landscape is left to the build when it is below 0.</summary>
    public void CreateLandscape(int landscape, int terrain, int variant, int texture, int forest, int tree_area, int trees_count)
    {
        old_landscape = current_landscape = landscape;
        ShowCover();
        if (landscape < 0 || landscape >= landscapes.Length || landscapes[landscape].terrains.Length == 0)
        {
            return;
        }

        RemoveTerrain();
        var entry = landscapes[landscape];
        terrain = terrain < 0 ? PickTerrain(entry) : Math.Min(terrain, entry.terrains.Length - 1);
        if (!script_terrain.Alive())
        {
            script_terrain = entry.terrains[terrain].terrain.Load()?.Instantiate().Get<drel_terrain>();
            if (!script_terrain.Alive())
            {
                return;
            }

            PlaceCamera(script_terrain.camera_height);
        }

        var built = script_terrain;
        built.landscape = (int)entry.terrain_landscape;
        built.variant = variant >= 0 ? variant : built.variant;
        built.texture = texture >= 0 ? texture : built.texture;
        built.forest = forest >= 0 ? forest : built.forest;
        built.tree_area = tree_area >= 0 ? tree_area : built.tree_area;
        built.trees_count = trees_count >= 0 ? Math.Min(trees_count, MostTreesCount) : built.trees_count;
        built.Create();

        if (Network.IsConnected && sc_game.instance.Alive())
        {
            sc_game.instance.level_info.landscape_info = current_landscape_info = string.Create(
                CultureInfo.InvariantCulture,
                $"{landscape}|{terrain}|{built.variant}|{built.texture}|{built.forest}|{built.tree_area}|{built.trees_count}|");
        }
    }

    /// <summary>Applies a sync text. It comes from another machine: one that cannot be read is ignored, and numbers are clamped.</summary>
    public void CreateLandscapeInfo(string? info)
    {
        if (string.IsNullOrEmpty(info) || info == NoInfo)
        {
            return;
        }

        current_landscape_info = info;
        string[] pieces = info.Split('|', InfoFields + 1);
        int[] fields = new int[InfoFields];
        for (int i = 0; i < Math.Min(InfoFields, pieces.Length); i++)
        {
            if (pieces[i].Length > 0
                && !int.TryParse(pieces[i], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out fields[i]))
            {
                return;
            }

            // Below 0 would mean a draw of this machine's own.
            fields[i] = Math.Max(fields[i], 0);
        }

        CreateLandscape(Math.Min(fields[0], landscapes.Length - 1), fields[1], fields[2], fields[3], fields[4], fields[5], fields[6]);

        // The build writes a text of its own. Where it had to clamp, that differs from the one that keeps arriving.
        current_landscape_info = info;
        if (Network.IsConnected && sc_game.instance.Alive())
        {
            sc_game.instance.level_info.landscape_info = info;

            // What men have built there, and the next master, go by its number.
            sc_game.instance.level_info.landscape = current_landscape;
        }
    }

    protected override void OnStart()
    {
        if (create_landscape)
        {
            ShowCover();
        }
    }

    protected override void OnFrame()
    {
        var game = sc_game.instance;
        if (!create_landscape || !game.Alive() || !game.start_game)
        {
            return;
        }

        var level = game.level_info;
        if (level.landscape >= 0 && level.landscape != current_landscape)
        {
            CreateLandscape(level.landscape, -1, -1, level.landscape_texture, level.forest, -1, level.trees_count);
        }
        else if (Network.IsConnected || test_sync)
        {
            if (level.landscape_info != current_landscape_info)
            {
                CreateLandscapeInfo(level.landscape_info);
            }
        }
        else if (current_landscape != old_landscape)
        {
            CreateLandscape(current_landscape, -1, -1, -1, -1, -1, -1);
        }
    }

    protected override void OnDestroy() => script_terrain = null;

    private static void ShowCover()
    {
        if (sc_game.instance.Alive() && sc_game.instance.script_windows.Alive())
        {
            sc_game.instance.script_windows.Loading(true, true);
        }
    }

    private static int PickTerrain(ClassLandscape entry) =>
        Math.Clamp(Functions.PercentRandomIndex(Array.ConvertAll(entry.terrains, terrain => terrain.percent)), 0,
            entry.terrains.Length - 1);

    /// <summary>A camera that follows nobody starts anew, looking in some direction.</summary>
    private static void PlaceCamera(int height)
    {
        var camera = sc_game.instance.Alive() ? sc_game.instance.script_camera : null;
        if (camera.Alive() && !camera.target.Alive())
        {
            camera.Entity.Position = camera.start_position + Vector3.Up * height;
            camera.Entity.Euler += new Vector3(0, Rand.Range(0, 360), 0);
        }
    }

    /// <summary>At once, so that no ray of this tick still finds the old ground.</summary>
    private void RemoveTerrain()
    {
        if (!script_terrain.Alive())
        {
            return;
        }

        if (script_terrain.fon_transform.Alive())
        {
            script_terrain.fon_transform.DestroyNow();
        }

        if (destroy_landscape)
        {
            script_terrain.Entity.DestroyNow();
            script_terrain = null;
        }
    }

    /// <summary>One landscape number: its climate, and the terrains that can serve it.</summary>
    public class ClassLandscape
    {
        public string name = "";
        public EnumTerrainLandscape terrain_landscape;
        public ClassTerrain[] terrains = [];
    }

    /// <summary>A terrain template with its weight in the draw.</summary>
    public class ClassTerrain
    {
        public ResourcesTransform terrain = new();
        public int percent = 1;
    }
}
