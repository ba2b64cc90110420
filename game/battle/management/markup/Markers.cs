/// <summary>Points the player to an enemy while that enemy is far away.</summary>
public class sc_exit_arrow : Component
{
    private const float NearEnough = 20;

    public Entity? target;
    public MeshRenderer mesh;

    protected override void OnFrame()
    {
        var way = target.Alive() ? target.Position - Entity.Position : Vector3.Zero;

        // It belongs at a soldier's feet, and would hang in the air while the camera sits on an engine.
        bool aloft = sc_camera2.instance.Alive() && sc_camera2.instance.camera_type.target_type == EnumCameraTargetType.siege;
        mesh.Enabled = way.Length() > NearEnough && !aloft;
        if (mesh.Enabled)
        {
            Entity.Rotation = Quaternion.Look(way);
        }
    }
}

/// <summary>The slowly turning marker under the targeted enemy.</summary>
public class sc_enemy_point : Component
{
    public Entity plane;
    public Entity arrow;

    /// <summary>Degrees a second.</summary>
    public float speed = 10;

    protected override void OnFrame() => plane.LocalRotation *= Quaternion.FromEuler(0, speed * Time.Delta, 0);
}

/// <summary>A circle on the level, such as the place where squads or catapults halt before a castle.</summary>
public class sc_point_radius : Component, IOutlined
{
    public bool draw_direction;
    public float radius = 10;
    public Color col = Color.Red;

    public void DrawOutline()
    {
        Gizmos.WireSphere(Entity.Position, radius, col);
        if (draw_direction)
        {
            Gizmos.Line(Entity.Position, Entity.PointToWorld(Vector3.Forward * radius * 4), col);
        }
    }
}

/// <summary>Marks a point for a level's author.</summary>
public class sc_test_point : Component, IOutlined
{
    public void DrawOutline() => Gizmos.WireSphere(Entity.Position, 1, Color.White);
}

/// <summary>The scene's lights.</summary>
public class drel_light : Component
{
    public Light? directional_light;
    public Light? interior_light;

    /// <summary>The sun's strength before the weather dims it.</summary>
    public float intensity = 2.5f;

    public static drel_light instance { get => Singleton<drel_light>.Value!; set => Singleton<drel_light>.Value = value; }

    protected override void OnCreate() => instance = this;
}

/// <summary>Follows the catalogue's record of the level that is played.</summary>
public class drel_level : Component
{
    public ClassLevel level = new();
    public ClassLevel level_old = new();

    // For a scene's author; no rule reads this.
    public Material[] materials = [];

    public void SetLevel(ClassLevel record)
    {
        level = level_old = record;
        SetMaterials();
    }

    /// <summary>A level record brings no materials of its own: the scene's keep their look.</summary>
    public void SetMaterials() => Log.Info("SetMaterials");

    protected override void OnFrame()
    {
        var game = sc_game.instance;
        int number = game.level_info.level;
        if (number > 0 && game.script_info.levels.HasIndex(number) && level != game.script_info.levels[number])
        {
            SetLevel(game.script_info.levels[number]);
        }
        else if (level != level_old)
        {
            SetLevel(level);
        }
    }

    /// <summary>A material with its place in the scene's list.</summary>
    public class ClassMaterial
    {
        public Material? material;
        public int index;
    }
}
