/// <summary>How one kind of weapon is held, stowed, trained and swung.</summary>
public class ClassKickType
{
    public string name = "";
    public EnumWeaponType type;
    public EnumWeaponLocalType local_type;
    public EnumBone bone;
    public EnumBone bone_object;
    public EnumBone bone_quiver;
    public EnumWeaponPointType weapon_point;
    public EnumBaseSkill base_skill;
    public EnumSkill skill;
    public int type_anim;
    public int select_anim;
    public float distance = 1;

    /// <summary>A shield may be carried with it.</summary>
    public bool shield;

    /// <summary>It can block without a shield.</summary>
    public bool defence;
    public bool IK;

    /// <summary>The swing that answers each requested direction.</summary>
    public int[] attack_direction = [];

    /// <summary>The swings, from element 1 on.</summary>
    public ClassKickDirection[] direction = [];
    public AudioClip[] sound_select = [];
    public ClassAudio[] sound_shot = [];
}

/// <summary>One swing: its clips, its timing and what the defender sees of it.</summary>
public class ClassKickDirection
{
    public string name = "";
    public int animation;
    public float damage = 1;
    public float time_kick_start = 0.4f;
    public float time_kick_end = 0.6f;
    public float time_kick_middle = 0.5f;
    public float time_kick_full = 2.5f;
    public EnumAnimLegasy animation_legasy;
    public Vector2 direction;
    public Vector2 hit_direction;
}

/// <summary>One row of a weapon's locomotion grid.</summary>
public class ClassAnimLegasy
{
    public string name = "";
    public EnumAnimLegasy[] anim = [];
}

/// <summary>A weapon's locomotion grid.</summary>
public class ClassAnimLegasyArray
{
    public ClassAnimLegasy[] anim = [];
}

/// <summary>One gait of an animal: its clips and their speeds.</summary>
public class ClassAnimAnimal
{
    public string name = "";
    public EnumAnimAnimal[] anim = [];
    public float[] speed = [];
}

/// <summary>The gaits of one kind of animal.</summary>
public class ClassAnimAnimalArray
{
    public ClassAnimAnimal[] anim = [];
}

/// <summary>The clips of one height band, by side.</summary>
public class ClassCustomAnimTree
{
    public string name = "";
    public sc_animation_clip[] anim = [];
}

/// <summary>Clips by height band and side.</summary>
public class CustomAnimTreeArray
{
    public ClassCustomAnimTree[] tree = [];
}

/// <summary>Which bones move at which level of detail.</summary>
public class ClassManAnimSetting
{
    public ClassManAnimSettingBone[] bone = [];
}

/// <summary>What one bone updates at each level of detail.</summary>
public class ClassManAnimSettingBone
{
    public EnumAnimBone name;
    public ClassAnimBoneLod[] bone_lod = [];
}

/// <summary>Something a soldier can carry in his hand.</summary>
public class ClassTakeObject
{
    public string name = "";
    public int name_index;
    public int anim_index;
    public int price;

    /// <summary>It needs a holding pose.</summary>
    public bool doing;
    public ResourcesTexture image = new();
    public ResourcesTransform normal_object = new();
    public ResourcesTransform take_object = new();
    public EnumBone bone;
}

/// <summary>The dust or splash that a stone keeps for its landings.</summary>
public class ClassStoneEffect
{
    public Entity? transform;
    public ParticleSystem? particle_system;
    public AudioSource? audio_source;
}

/// <summary>Which parts of a bone's pose are written.</summary>
public class ClassAnimBoneLod
{
    public bool update_position;
    public bool update_rotation;
    public bool update_scale;
}
