namespace Drel;

/// <summary>Where an army is drawn up, and where its reinforcements may come from.</summary>
public class drel_spawn_point : Component, IOutlined
{
    /// <summary>Where the next reinforcements appear.</summary>
    public drel_spawn_point? support_point;
    public List<drel_spawn_point> support_points = [];

    public void DrawOutline() => Gizmos.WireSphere(Entity.Position, 10, Color.Red);
}

/// <summary>Dresses the scene's materials in the variant that the battle asks for.</summary>
public class sc_level : Component
{
    public int current_level;
    public ClassLevel[] levels = [];
    public Material[] materials = [];

    public void SetLevel(int level)
    {
        if (levels.HasIndex(level))
        {
            current_level = level;
            SetMaterials();
        }
    }

    public void SetMaterials()
    {
        foreach (var look in levels[current_level].materials)
        {
            Dress(materials[look.index], look);
            if (look.index_lod_1 > 0)
            {
                Dress(materials[look.index_lod_1], look);
            }
        }
    }

    protected override void OnFrame()
    {
        int wanted = sc_game.instance.level_info.level_settings;
        if (wanted != current_level)
        {
            SetLevel(wanted);
        }
    }

    private static void Dress(Material material, ClassMaterial look)
    {
        material.Color = look.color;
        if (look.texture_albedo.Exist())
        {
            material.MainTexture = look.texture_albedo.LoadAsync();
        }

        if (look.texture_normal.Exist())
        {
            material.SetTexture("_NormalMap", look.texture_normal.LoadAsync());
        }
    }

    /// <summary>One variant of the scene.</summary>
    public class ClassLevel
    {
        public string name = "";
        public ClassMaterial[] materials = [];
    }

    /// <summary>The look of one scene material in a variant.</summary>
    public class ClassMaterial
    {
        public int index;

        /// <summary>A second material, seen from afar, that gets the same look; 0 for none.</summary>
        public int index_lod_1;
        public Color color = Color.White;
        public ResourcesTexture texture_albedo = new();
        public ResourcesTexture texture_normal = new();
    }
}

/// <summary>A banner that only flies when the castle's holders have a flag.</summary>
public class sc_flag_check : Component
{
    // For a scene's author; no rule reads this.
    public int team;

    public void CheckFlag()
    {
        var game = sc_game.instance;
        var fight = sc_fight.instance;
        if (game.Alive() && fight.Alive() && game.team.HasIndex(fight.tactic_team))
        {
            Entity.Active = game.team[fight.tactic_team].flag > 0;
        }
    }

    protected override void OnStart() => Invoke(nameof(CheckFlag), 0.1f);
}

/// <summary>Follows another object, either by copying its pose or as its child.</summary>
public class sc_object_parent : Component
{
    public Entity? parent;

    public void Activate(bool activate)
    {
        Enabled = activate;
        Entity.SetParent(activate ? null : parent);
    }

    protected override void OnFrame()
    {
        if (parent.Alive())
        {
            Entity.Position = parent.Position;
            Entity.Rotation = parent.Rotation;
        }
    }
}

/// <summary>The light a scene was authored with.</summary>
public class sc_save_light_settings : Component
{
    // For a scene's author; no rule reads these.
    public Color LightColor = Color.White;
    public Color AmbientColor = Color.White;
    public int IntensityMultiplier;
}
