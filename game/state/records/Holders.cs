/// <summary>A list of numbers, as an element of another list.</summary>
public class ClassListInt
{
    public List<int> value = [];
}

/// <summary>A number with its weight.</summary>
public class ClassProcent
{
    public int value;
    public int procent;
}

/// <summary>Weighted numbers to draw from.</summary>
public class ClassIntProcent
{
    public ClassProcent[] value = [];
}

/// <summary>Three numbers.</summary>
public class ClassInt3
{
    public int value_0;
    public int value_1;
    public int value_2;
}

/// <summary>The caption and number of a unit's button.</summary>
public class ClassButtonUnit
{
    public string name = "";
    public int index;
}

/// <summary>A standing with someone named.</summary>
public class ClassRespect
{
    public string name = "";
    public int respect;
}

/// <summary>The soldiers and lords of a kind of clan.</summary>
public class ClassClanType
{
    public int[] unit = [];
    public int[] lord = [];
}

/// <summary>One sound with its volume.</summary>
public class ClassAudio
{
    public AudioClip? audio;
    public float volume = 0.5f;
}

/// <summary>A playlist.</summary>
public class ClassAudioArray
{
    public ClassAudio[] audios = [];
}

/// <summary>The variants of one sound.</summary>
public class ClassAudioClip
{
    public float volume = 0.5f;
    public string name = "";
    public AudioClip[] sound = [];
}

/// <summary>Sets of sound variants, for example by team.</summary>
public class ClassAudioClip2
{
    public ClassAudioClip[] sound = [];
}

/// <summary>A fixed group of places in a scene.</summary>
public class ClassTransform
{
    public Entity[] _transform = [];
}

/// <summary>A changing group of places in a scene.</summary>
public class ClassTransformList
{
    public List<Entity> _transform = [];
}

/// <summary>A fixed group of scene objects.</summary>
public class ClassStageObjectArray
{
    public Entity[] objects = [];
}

/// <summary>A changing group of scene objects.</summary>
public class ClassStageObjectList
{
    public List<Entity> objects = [];
}

/// <summary>A group of textures.</summary>
public class ClassTexture2D
{
    public Texture[] texture = [];
}

/// <summary>A named object that is forgotten when a scene is unloaded.</summary>
public class ClassObjectRes
{
    public string name = "";
    private Entity? held;
    private int unloadsWhenSet;

    public Entity? transform
    {
        get => unloadsWhenSet == SceneLoader.UnloadCount ? held : null;
        set
        {
            held = value;
            unloadsWhenSet = SceneLoader.UnloadCount;
        }
    }
}

/// <summary>An object that a soldier carries.</summary>
public class ClassTakeObjectMan
{
    public int index;
    public Entity? transform;
}

/// <summary>A component that only marks its object.</summary>
public class sc_class : Component;
