/*
 * Marks an object in the scene view with one shape, set at the object's position plus a stored
 * offset. Both drawing hooks end in Draw, which picks the shape by type: spheres and circle take
 * their extent from radius, square and box from size.
 */
using Oathfield.Tools;

namespace M_Tools;

/// <summary>Makes any object visible in the scene view, as a shape in a colour.</summary>
public class sc_gizmos : ToolComponent, IOutlined, IOutlinedWhenSelected
{
    private const int CircleSegments = 12;
    private const int FewestSegments = 3;

    /// <summary>Drawn only while its object is selected.</summary>
    [Stored] private bool selected = false;
    [Stored] private EnumType type = EnumType.Sphere;
    [Stored] private float radius = 1;
    /// <summary>
    /// At zero, a square or a box shrinks to a single point.
    /// </summary>
    [Stored] private Vector3 size = Vector3.Zero;

    /// <summary>In the world's axes.</summary>
    [Stored] private Vector3 offset = Vector3.Zero;
    [Stored] private Color color = Color.Red;

    public enum EnumType
    {
        Sphere,
        WireSphere,
        Circle,
        Square,
        Box,
    }

    public void DrawOutline()
    {
        if (!selected)
        {
            Draw();
        }
    }

    /// <summary>
    /// Tests the flag the opposite way to DrawOutline, so one setting never draws through both.
    /// </summary>
    public void DrawGizmosSelected()
    {
        if (selected)
        {
            Draw();
        }
    }

    public void Draw()
    {
        var centre = Entity.Position + offset;
        switch (type)
        {
            case EnumType.Sphere: Gizmos.Sphere(centre, radius, color); break;
            case EnumType.WireSphere: Gizmos.WireSphere(centre, radius, color); break;
            case EnumType.Circle: GizmosDrawCircle(centre, radius, CircleSegments); break;
            case EnumType.Square: GizmosDrawSquare(Entity, size); break;
            case EnumType.Box: GizmosDrawCube(Entity, size); break;
        }
    }

    public void GizmosDrawCircle(Vector3 _position, float _radius, int _segments) =>
        Outlines.Circle(_position, _radius, Math.Max(_segments, FewestSegments), color);

    public void GizmosDrawSquare(Entity _transform, Vector3 size) =>
        Outlines.Rectangle(_transform.Position + offset, _transform.Rotation, size, color);

    /// <summary>
    /// Outlines.Box builds upwards from its foot, so the centre is lowered by half the height along
    /// the object's own up: upright, centred at 10 and 4 high, it spans 8 to 12.
    /// </summary>
    public void GizmosDrawCube(Entity _transform, Vector3 size) =>
        Outlines.Box(_transform.Position + offset - _transform.Up * size.Y / 2, _transform.Rotation, size, color);
}
