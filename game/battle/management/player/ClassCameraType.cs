/// <summary>The camera's presets, by their place in its list.</summary>
public enum EnumCamera
{
    man_0 = 0,
    man_1 = 1,
    man_2 = 2,
    man_3 = 3,
    man_4 = 4,
    man_zoom = 5,
    man_fps = 6,
    man_fps_zoom = 7,
    catapult = 8,
    balista = 9,
    balista_zoom = 10,
    free = 11,
    catapult_zoom = 12,
}

/// <summary>From behind, through the eyes, or in free flight.</summary>
public enum EnumCameraType
{
    none = 0,
    TPS = 1,
    FPS = 2,
    free = 3,
}

/// <summary>What a preset follows.</summary>
public enum EnumCameraTargetType
{
    none = 0,
    man = 1,
    siege = 2,
}

/// <summary>One way of looking at the battle.</summary>
public class ClassCameraType
{
    public string name = "";
    public EnumCameraType type;
    public EnumCameraTargetType target_type;
    /// <summary>The preset that takes this one's place while the player zooms.</summary>
    public EnumCamera camera_zoom;
    /// <summary>The pivot swings with the pitch, instead of staying above the target.</summary>
    public bool rotate_root;
    /// <summary>The camera is pulled in front of what stands between it and the pivot.</summary>
    public bool raycast = true;
    /// <summary>The field of view in degrees.</summary>
    public float zoom = 60;
    /// <summary>Along the line of sight: negative is behind the target.</summary>
    public float distance;
    /// <summary>The pivot's place above and to the right of the target.</summary>
    public float height = 1;
    public float flang = 1;
    public float rotate_speed = 50;
    /// <summary>The gap kept between the camera and an obstacle.</summary>
    public float ray_offset = 0.5f;
    /// <summary>Notes of the preset's author; the camera does not apply them.</summary>
    public float cp_far = 10000;
    public float cp_near = 0.1f;
    public Vector3 look_angle;
}
