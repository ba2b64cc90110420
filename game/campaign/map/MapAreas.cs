/// <summary>A rectangle of the map to which idle lords wander.</summary>
public class sc_global_place : Component, IOutlined
{
    /// <summary>Half its extent along x and z.</summary>
    public Vector2 size;
    public ClassTarget target = new();
    public sc_global_game script_path;

    public void RecPar()
    {
        script_path = sc_global_game.instance;
        (target.index, target._position, target.size) = (script_path.target.Count, Entity.Position, size);
        script_path.target.Add(target);
    }

    public void DrawOutline()
    {
        var half = new Vector3(size.X, 0, size.Y);
        Gizmos.WireBox(Entity.Position - half, Entity.Position + half, Color.Blue);
    }

    protected override void OnStart() => Invoke(nameof(RecPar), 0.001f);
}

/// <summary>On a collider of the map: the landscape in which battles are fought there, and the forests to choose from.</summary>
public class drel_global_nature_area : Component
{
    public int landscape;
    public int[] trees = [];
}
