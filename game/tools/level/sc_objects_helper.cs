namespace M_Tools;

/// <summary>Sets its children on the ground of chosen layers or in a line, and switches a list of objects.</summary>
public class sc_objects_helper : GroundPlacement
{
    public float LP_step = 10;
    public Vector3 LP_axis = Vector3.Left;
    public Entity?[]? objects;
    public LayerMask layer;

    protected override LayerMask GroundLayers => layer;

    public void LinePos()
    {
        for (int i = 0; i < Entity.ChildCount; i++)
        {
            Entity.Child(i).LocalPosition = LP_step * i * LP_axis;
        }

        Log.Info(nameof(LinePos));
    }

    public void ActivateDeactivateObjects()
    {
        foreach (var listed in objects ?? [])
        {
            if (listed.Alive())
            {
                listed.Active = !listed.Active;
            }
        }

        Log.Info(nameof(ActivateDeactivateObjects));
    }
}
