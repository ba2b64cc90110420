/// <summary>One landscape of a field whose whole ground is a template. The names are resource paths.</summary>
public class ClassLandscape
{
    public string name = "";
    public string landscape_name = "";
    public string trees_name = "";
    public int camera_height;
    public float light_intensity = 1;
    public sc_ls_castle.EnumLSWeather weather_type;
}

/// <summary>The forerunner of the tiled battlefield: it swaps one whole ground for another as the level's settings change.</summary>
public class sc_landscape : Component
{
    public sc_game script_game;
    public sc_weather_new? script_weather;
    public sc_camera2? script_camera;
    public sc_fon_castle? fon_castle;
    public Camera? post_process;
    public Light? direction_light;
    /// <summary>
    /// Holds back only the building in OnFrame; changes of material and trees are still followed.
    /// </summary>
    public bool create_landscape = true;
    public bool trees;

    /// <summary>The landscape that is built; negative while there is none.</summary>
    public int landscape_index = -1;
    /// <summary>
    /// The number last asked for, kept as given; sc_terrain_fight limits its own copy to the list.
    /// </summary>
    public int material_index;
    public List<ClassLandscape> landscape = [];
    public sc_terrain_fight? script_landscape;

    private Entity? woods;

    /// <summary>A number outside the list takes the nearest entry.</summary>
    public ClassLandscape Current => landscape[Math.Clamp(landscape_index, 0, landscape.Count - 1)];

    /// <summary>
    /// Replaces ground and woods, then draws a random material and trees for them. The number is
    /// stored unclamped, so OnFrame finds it equal to the level's even when it lies outside the
    /// list and does not rebuild each frame.
    /// </summary>
    public void CreateLandscape(int landscape)
    {
        Log.Trace("CreateLandscape");
        landscape_index = landscape;
        Remove(script_landscape.Alive() ? script_landscape.Entity : null);
        Remove(woods);
        script_landscape = Resources.Need<Template>(Current.landscape_name).Instantiate().Get<sc_terrain_fight>()!;
        // Must be set before SetMaterial, which reaches the castle on the horizon through it.
        script_landscape.script_landscape = this;
        SetMaterial(Rand.Range(0, script_landscape.res_mat_terrain.path.Length));
        RandomTrees();
        // Woods are optional: an empty name or a failed load leaves none, whereas the ground is
        // asked for with Need.
        woods = Current.trees_name.Length > 0 ? Resources.Load<Template>(Current.trees_name)?.Instantiate() : null;
        // A camera that already follows something is left where it is.
        if (script_camera.Alive() && !script_camera.target.Alive())
        {
            script_camera.Entity.Position = script_camera.start_position + Vector3.Up * Current.camera_height;
            script_camera.SetRotationHor(script_camera.Entity.Euler.Y + Rand.Range(0, 360));
        }

        sc_ls_castle.SetBloom(post_process, Current.weather_type);
        if (script_game.game_setting.update_game_settings)
        {
            script_game.UpdateGameSettings();
        }
    }

    /// <summary>
    /// Writes the number to the level as well as here, so OnFrame sees no difference and does not
    /// apply it again.
    /// </summary>
    public void SetMaterial(int material) =>
        script_landscape!.SetMaterial(material_index = script_game.level_info.landscape_texture = material);

    /// <summary>
    /// Keeps the level's setting and this one equal, for the same reason as SetMaterial.
    /// </summary>
    public void SetTrees(bool trees) => script_landscape!.SetTrees(this.trees = script_game.level_info.trees = trees);

    /// <summary>
    /// The draw counts only where the quality settings allow trees.
    /// </summary>
    public void RandomTrees() => SetTrees(sc_info_simple.current_quality.trees && sc_ls_castle.DrawTrees());

    public void SetLight()
    {
        if (landscape_index >= 0 && direction_light.Alive())
        {
            // An intensity of 1 with a draw of 0.4 in rain that lets half through gives (1 - 0.4)
            // * 0.5 = 0.3.
            direction_light.Intensity = (Current.light_intensity - Rand.Value) * sc_ls_castle.SunThrough(script_weather);
        }
    }

    protected override void OnFrame()
    {
        var level = script_game.level_info;
        // Comes first because building writes a new material and trees into the level. The two
        // checks below then find them already applied.
        if (create_landscape && script_game.start_game && landscape_index != level.landscape)
        {
            CreateLandscape(level.landscape);
        }

        if (script_landscape.Alive() && material_index != level.landscape_texture)
        {
            SetMaterial(level.landscape_texture);
        }

        if (script_landscape.Alive() && trees != level.trees)
        {
            SetTrees(level.trees);
        }
    }

    private static void Remove(Entity? built)
    {
        if (built.Alive())
        {
            // Hidden at once, so the old ground does not show beside the new one even if its
            // destruction comes later.
            built.Active = false;
            built.Destroy();
        }
    }
}

/// <summary>The looks that one such ground can take.</summary>
public class sc_terrain_fight : Component
{
    /// <summary>
    /// The castle shown when no fight info is at hand.
    /// </summary>
    private const int UsualCastle = 2;
    private const float CastleScale = 1.5f;

    public Entity? trees;
    public Renderer mesh_terrain;

    /// <summary>The land around the field.</summary>
    public Renderer mesh_terrain_plane;
    public Renderer? mesh_terrain_plane2;
    public Renderer? mesh_terrain_fon_back;
    public ResourcesMaterials res_mat_terrain = new();
    /// <summary>
    /// Indexed with the number chosen for res_mat_terrain, so it needs an entry for each of that
    /// list's.
    /// </summary>
    public ResourcesMaterials res_mat_terrain_plane = new();
    public sc_landscape? script_landscape;
    public int material_index;

    public void SetMaterial(int material)
    {
        // The list must not be empty, since Math.Clamp throws when the upper limit is below the
        // lower.
        material_index = Math.Clamp(material, 0, res_mat_terrain.path.Length - 1);
        mesh_terrain.Material = res_mat_terrain.LoadAsync(material_index);
        // One material serves all the surrounding planes and the castle's ground, so they match.
        var around = res_mat_terrain_plane.LoadAsync(material_index);
        foreach (var plane in (ReadOnlySpan<Renderer?>)[mesh_terrain_plane, mesh_terrain_plane2, mesh_terrain_fon_back])
        {
            if (plane.Alive())
            {
                plane.Material = around;
            }
        }

        if (script_landscape.Alive() && script_landscape.fon_castle.Alive())
        {
            var handOff = script_landscape.script_game.script_fight_info;
            script_landscape.fon_castle.Activate(handOff.Alive() ? handOff.fon_castle : UsualCastle, around, CastleScale);
        }
    }

    public void SetTrees(bool trees)
    {
        // A ground without a group of trees ignores the setting.
        if (this.trees.Alive())
        {
            this.trees.Active = trees;
        }
    }
}

/// <summary>The picture of a castle on a hill, somewhere on the horizon.</summary>
public class sc_fon_castle : Component
{
    public Entity child;
    public Renderer mesh_castle;
    public Renderer mesh_ground;
    public Texture[] tex_castle = [];

    public void Activate(int castle, Material? ground, float scale)
    {
        child.LocalScale = new Vector3(scale);
        // Turns on from the present heading by a random angle, which moves the castle to another
        // place on the horizon.
        Entity.Rotate(0, Rand.Range(0, 360), 0);
        mesh_ground.Material = ground;
        // A number outside the list takes the nearest picture; the list must hold at least one.
        mesh_castle.OwnMaterial.MainTexture = tex_castle[Math.Clamp(castle, 0, tex_castle.Length - 1)];
        Entity.Active = true;
    }
}

/// <summary>Lists what stands around a field.</summary>
public class sc_landscape_fon : Component
{
    // For a scene's author; no rule reads these.
    public Entity[] fon = [];
    public Entity[] trees = [];
}

/// <summary>Gives the image beside it any one of its pictures.</summary>
public class sc_loading_image : Component
{
    public Texture[] texture = [];

    /// <summary>
    /// Needs a gui_image on the same object and at least one picture.
    /// </summary>
    protected override void OnCreate() => Get<gui_image>()!.texture = Rand.Pick(texture);
}
