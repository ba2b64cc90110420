/// <summary>A round area for the nature tools: one that thins what is scattered in it, or one outside which nothing is.</summary>
public class nc_object_area : Component, IAuthored, IOutlined
{
    public int radius = 10;

    /// <summary>The chance that an object survives in a thinning area.</summary>
    public int percent = 100;

    /// <summary>It thins; otherwise it allows.</summary>
    public bool less = true;

    public bool Holds(Vector3 place) => (place - Entity.Position).Flat.Length() < radius;

    public void DrawOutline() => Gizmos.WireSphere(Entity.Position, radius, percent switch
    {
        0 => Color.Red,
        < 33 => Color.Hex(0xFFB500),
        < 66 => Color.Yellow,
        _ => Color.Green,
    });
}
