namespace Drel;

/// <summary>An array of numbers, as an element of another.</summary>
public class ClassInts
{
    public int[] value = [];
}

/// <summary>A list of numbers, as an element of another.</summary>
public class ClassIntList
{
    public List<int> value = [];
}

/// <summary>A table of numbers.</summary>
public class ClassIntsArray
{
    public ClassInts[] value = [];
}

/// <summary>A list of flags.</summary>
public class ClassBoolList
{
    public List<bool> value = [];
}

/// <summary>A list of renderers.</summary>
public class ClassRenderersArray
{
    public List<Renderer> value = [];
}

/// <summary>Meshes that are to be joined.</summary>
public class ClassMeshFiltersArray
{
    public List<MeshRenderer> value = [];
}

/// <summary>Where a ray through the screen met the map.</summary>
public class ClassRay
{
    public bool hit;
    public Vector3 point;
}

/// <summary>Marks the home of the container records; it has no behaviour.</summary>
public class Classes : Component;
