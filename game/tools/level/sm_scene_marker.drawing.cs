/*
 * Draws the brush, the placed markers and the state of the chain being laid, from fields that the
 * brush's own passes keep up to date. DrawOutline is the way in: brush first, then the markers of
 * all groups, then spheres round the selection and the chain's end, and last a red preview of the
 * next link. Brush and markers share DrawShape for boxes, squares and circles; the other kinds
 * show as points, lines or bands between linked markers.
 */
using Oathfield.Tools;

// How the brush and the markers show in the scene view.
public partial class sm_scene_marker : IOutlined
{
    private const int CircleSegments = 20;
    private const float HighlightRadius = 5;
    private const float AimLength = 10;

    /// <summary>
    /// DrawShape sets this before each shape, because the three methods that read it take no
    /// colour; called directly, they use the last one set.
    /// </summary>
    private Color shapeColor = Color.White;

    public void DrawOutline()
    {
        if (!draw)
        {
            return;
        }

        if (create && brush.Alive())
        {
            DrawBrush(brush);
        }

        foreach (var marker in parents.SelectMany(MarkersOf))
        {
            DrawMarker(marker);
        }

        // A selected chain takes precedence over a single marker, and Living drops the null when
        // neither is there.
        foreach (var marker in Living(markers_select.Count > 0 ? markers_select : [marker_select]))
        {
            Gizmos.WireSphere(Lifted(marker.Entity.Position), HighlightRadius, Color.Magenta);
        }

        if (!marker_end.Alive())
        {
            return;
        }

        Gizmos.WireSphere(Lifted(marker_end.Entity.Position), HighlightRadius, Color.Cyan);
        if (condition == EnumCondition.connect)
        {
            DrawNextLink(marker_end);
        }
    }

    public void DrawBox(Entity _transform, Vector3 _size) =>
        Outlines.Box(Lifted(_transform.Position), _transform.Rotation, _size, shapeColor);

    public void DrawSquare(Entity _transform, Vector3 _size) =>
        Outlines.Rectangle(Lifted(_transform.Position), _transform.Rotation, _size, shapeColor);

    public void DrawCircle(Entity _transform, float _radius, int _points) =>
        Outlines.Circle(Lifted(_transform.Position), _radius, _points, shapeColor);

    /// <summary>
    /// Null means that the kind is no band. DrawMarker and DrawNextLink both branch on that, so a
    /// colour given here also makes a kind draw as a band.
    /// </summary>
    private static Color? BandColor(EnumMarkerType kind) => kind switch
    {
        EnumMarkerType.road => Color.Yellow,
        EnumMarkerType.river => Color.Blue,
        EnumMarkerType.railway => Color.White,
        _ => null,
    };

    private Vector3 Lifted(Vector3 position) => position + Vector3.Up * draw_offset;

    private void DrawBrush(Entity tip)
    {
        float arm = brush_size.X / 2;
        foreach (var (axis, color) in new[] { (Vector3.Up, Color.Green), (Vector3.Right, Color.Red), (Vector3.Forward, Color.Blue) })
        {
            // The cross follows the cursor, while the shape stays with the brush, which stands
            // still during rotation.
            Gizmos.Line(mouse_position - axis * arm, mouse_position + axis * arm, color);
        }

        if (!DrawShape(marker_type, tip, brush_size, Color.Blue))
        {
            Gizmos.WireSphere(tip.Position, arm, Color.Blue);
        }

        if (brush_condition == EnumBrushCondition.rotate)
        {
            Gizmos.WireSphere(tip.Position, 0.2f, Color.Red);
            Gizmos.Ray(tip.Position, tip.Forward * AimLength, Color.Red);
        }
    }

    /// <summary>False for a kind that is no shape.</summary>
    private bool DrawShape(EnumMarkerType kind, Entity place, Vector3 size, Color color)
    {
        shapeColor = color;
        switch (kind)
        {
            case EnumMarkerType.box: DrawBox(place, size); return true;
            case EnumMarkerType.square: DrawSquare(place, size); return true;
            case EnumMarkerType.circle: DrawCircle(place, size.X, CircleSegments); return true;
            default: return false;
        }
    }

    private void DrawMarker(sm_marker marker)
    {
        var centre = Lifted(marker.Entity.Position);
        if (marker.type is EnumMarkerType.point or EnumMarkerType.line)
        {
            foreach (var link in Living(marker.markers))
            {
                Gizmos.Line(centre, Lifted(link.Entity.Position), Color.Green);
            }

            if (marker.type == EnumMarkerType.point)
            {
                Gizmos.WireSphere(centre, marker.size.X / 2, Color.Green);
            }
        }
        else if (BandColor(marker.type) is { } color)
        {
            // AddMarker links both ways, so such a band is drawn once from each end, over the same
            // edges.
            foreach (var link in Living(marker.markers))
            {
                DrawBand(marker.Entity, marker.size.X, link, color);
            }

            Gizmos.WireSphere(centre, 1, color);
        }
        else
        {
            DrawShape(marker.type, marker.Entity, marker.size, Color.White);
        }
    }

    /// <summary>
    /// Boxes, squares and circles form no chain and get no preview.
    /// </summary>
    private void DrawNextLink(sm_marker end)
    {
        if (marker_type is EnumMarkerType.point or EnumMarkerType.line)
        {
            Gizmos.Line(Lifted(mouse_position), Lifted(end.Entity.Position), Color.Red);
        }
        else if (BandColor(marker_type) is not null && brush.Alive())
        {
            DrawBand(brush, brush_size.X, end, Color.Red);
        }
    }

    private void DrawBand(Entity from, float width, sm_marker to, Color color)
    {
        // Each end uses its own width, so a band from a marker 6 wide to one 4 wide has edges from
        // 3 to 2 and from -3 to -2.
        foreach (float side in (float[])[0.5f, -0.5f])
        {
            Gizmos.Line(Edge(from, side * width), Edge(to.Entity, side * to.size.X), color);
        }

        // The lift is turned with the object, unlike that of Lifted, which follows the world's up.
        Vector3 Edge(Entity place, float right) => place.Position + place.DirectionToWorld(new Vector3(right, draw_offset, 0));
    }
}
