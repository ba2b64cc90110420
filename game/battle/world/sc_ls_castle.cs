/// <summary>One landscape of a level whose ground stays in the scene. The names are resource paths.</summary>
public class ClassLSCastle
{
    public string name = "";
    public string trees_name = "";
    public string terrain_name = "";
    public string material_name = "";
    public string floor_name = "";
    public float light_intensity = 1.3f;
    public sc_ls_castle.EnumLSWeather weather_type;
    public PhysicsMaterial? physic_material;
}

/// <summary>Dresses the ground of a castle or town in the landscape that the battle asks for.</summary>
public partial class sc_ls_castle : Component
{
    /// <summary>Follows the land's number on its way to the other players where the trees stand too.</summary>
    private const char Wooded = '+';

    public sc_game script_game;
    public sc_town? script_town;
    public sc_weather_new? script_weather;
    public Camera? post_process;

    /// <summary>The ground; its collider stands on the same object or below it.</summary>
    public Renderer mesh;
    public Renderer? fon;
    public Renderer? floor;
    public Light? direction_light;

    /// <summary>The landscape that is built; negative while there is none.</summary>
    public int landscape_index = -1;
    public bool trees;
    public bool edit_light_intensity = true;
    public List<ClassLSCastle> land_scape = [];
    public Entity? landscape;
    public Entity? tree;

    /// <summary>The families of weather.</summary>
    public enum EnumLSWeather
    {
        rain,
        snow,
        desert,
        none,
    }

    /// <summary>A number outside the list takes the nearest entry.</summary>
    public ClassLSCastle Current => land_scape[Math.Clamp(landscape_index, 0, land_scape.Count - 1)];

    /// <summary>Two times in three.</summary>
    public static bool DrawTrees() => Rand.Range(0, 3) != 0;

    /// <summary>The share of the sun that the rain lets through.</summary>
    public static float SunThrough(sc_weather_new? weather) => (weather.Alive() ? weather.weather : default) switch
    {
        sc_weather_new.EnumWeather.rain_hight => 0.25f,
        sc_weather_new.EnumWeather.rain => 0.5f,
        _ => 1,
    };

    /// <summary>Bright ground would glow all over, so it takes more light to make snow and sand do so.</summary>
    public static void SetBloom(Camera? camera, EnumLSWeather family)
    {
        if (camera.Alive())
        {
            camera.BloomThreshold = family is EnumLSWeather.snow or EnumLSWeather.desert ? 0.6f : 0.365f;
        }
    }

    public void CreateLandscape(int landscape)
    {
        landscape_index = landscape;
        var look = Current;
        Dress(mesh, look.material_name);
        Dress(fon, look.material_name);
        Dress(floor, look.floor_name);
        var ground = mesh.Entity.GetInChildren<Collider>();
        if (ground.Alive() && look.physic_material is { } underfoot)
        {
            ground.Material = underfoot;
        }

        Replace(ref this.landscape, look.terrain_name);
        RandomTrees();
        SetBloom(post_process, look.weather_type);
    }

    public void RandomTrees() => CreateTrees(DrawTrees());

    /// <summary>They are seen where the player's options allow trees.</summary>
    public void CreateTrees(bool trees)
    {
        this.trees = script_game.level_info.trees = trees;
        script_game.level_info.landscape_info = trees ? $"{landscape_index}{Wooded}" : $"{landscape_index}";
        bool seen = trees && sc_info_simple.current_quality.trees;
        Replace(ref tree, seen ? Current.trees_name : "");
        foreach (string name in (ReadOnlySpan<string>)["Trees", "fon_trees_1"])
        {
            var group = landscape.Alive() ? landscape.Find(name) : null;
            if (group.Alive())
            {
                group.Active = seen;
            }
        }
    }

    public void SetLight()
    {
        Log.Trace("SetLight");
        if (edit_light_intensity && direction_light.Alive())
        {
            direction_light.Intensity = Current.light_intensity * SunThrough(script_weather);
        }

        if (script_town.Alive() && script_town.interior_activate)
        {
            script_town.SetLight();
        }
    }

    protected override void OnFrame()
    {
        var level = script_game.level_info;

        // In a room the land is the master's: his stream tells of it.
        ReadOnlySpan<char> told = level.landscape_info;
        if (Network.InRoom && !Network.IsMaster && int.TryParse(told.TrimEnd(Wooded), out int land) && land_scape.HasIndex(land))
        {
            level.landscape = land;
            level.trees = told.EndsWith(Wooded);
        }

        if (landscape_index != level.landscape)
        {
            CreateLandscape(level.landscape);
        }

        if (landscape.Alive() && trees != level.trees)
        {
            CreateTrees(level.trees);
        }
    }

    private static void Dress(Renderer? renderer, string material)
    {
        if (renderer.Alive())
        {
            renderer.Material = Resources.Load<Material>(material);
        }
    }

    private void Replace(ref Entity? placed, string template)
    {
        if (placed.Alive())
        {
            placed.DestroyNow();
        }

        placed = template.Length > 0 ? Resources.Load<Template>(template)?.Instantiate(Entity) : null;
    }
}
