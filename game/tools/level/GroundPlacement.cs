using Oathfield.Tools;

/// <summary>Drops its children onto the ground.</summary>
public class cm_childs_ray_pos : ToolComponent
{
    public LayerMask layer_mask;

    public void SetPos() => GroundPlacement.ForEachChild(Entity, layer_mask, (child, ground) => child.Position = ground.Point);
}

/// <summary>Sets its children on whatever rays usually meet, and tilts them to its slope.</summary>
public class drel_raycast_objects : GroundPlacement
{
    protected override LayerMask GroundLayers => Physics.DefaultRayLayers;
}

/// <summary>What the tools share that set an object's children on the ground.</summary>
public abstract class GroundPlacement : ToolComponent
{
    /// <summary>Ground is found this far above and below a child.</summary>
    private const float Reach = 100;

    protected abstract LayerMask GroundLayers { get; }

    public void SetRayCastPosition()
    {
        ForEachChild(Entity, GroundLayers, (child, ground) => child.Position = child.Position.WithY(ground.Point.Y));
        Log.Info(nameof(SetRayCastPosition));
    }

    /// <summary>Each child keeps its heading.</summary>
    public void SetRayCastNormalRotation()
    {
        ForEachChild(Entity, GroundLayers, (child, ground) =>
            child.Euler = Quaternion.FromTo(Vector3.Up, ground.Normal).Euler.WithY(child.Euler.Y));
        Log.Info(nameof(SetRayCastNormalRotation));
    }

    internal static void ForEachChild(Entity parent, LayerMask layers, Action<Entity, RayHit> place)
    {
        foreach (var child in parent.Children)
        {
            if (Physics.Raycast(child.Position + Vector3.Up * Reach, Vector3.Down, out var ground, 2 * Reach, layers))
            {
                place(child, ground);
            }
        }
    }
}
