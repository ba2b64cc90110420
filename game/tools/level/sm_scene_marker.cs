using Oathfield.Tools;

/// <summary>A point of a scene's markup.</summary>
public class sm_marker : ToolComponent
{
    public sm_scene_marker.EnumMarkerType type;

    /// <summary>Its x is the width of a band and the diameter of a point, but the radius of a circle.</summary>
    public Vector3 size;

    /// <summary>The links. In a chain the earlier neighbour comes first.</summary>
    public List<sm_marker?> markers = [];
}

/// <summary>The root of a scene's markup, and the brush that draws it: chains of points, lines and bands, and single shapes.</summary>
public partial class sm_scene_marker : ToolComponent
{
    private const float SelectReach = 1000;
    private const float GroundReach = 1000;
    private const float SizeStep = 0.5f;
    private const float TurnStep = 5;

    private static readonly int Kinds = Enum.GetValues<EnumMarkerType>().Length;

    public bool draw;

    /// <summary>The brush is out: it is drawn, and takes the scene view's clicks.</summary>
    public bool create;
    public Vector3 brush_size = new(5);

    /// <summary>How far above the markers they are drawn.</summary>
    public float draw_offset = 1;
    public string? notes;
    public EnumMarkerType marker_type;
    public EnumCondition condition;
    public EnumBrushCondition brush_condition;
    public EnumSelect select;
    public LayerMask layer_mask;
    public Entity? brush;

    /// <summary>The group of each kind.</summary>
    public List<Entity?> parents = [];

    /// <summary>The selected chain, in the order of the walk.</summary>
    public List<sm_marker?> markers_select = [];

    private Vector3 mouse_position;
    private sm_marker? marker_end;
    private sm_marker? marker_select;

    public enum EnumMarkerType
    {
        point,
        line,
        road,
        river,
        box,
        railway,
        square,
        circle,
    }

    public enum EnumCondition
    {
        start,
        connect,
    }

    public enum EnumBrushCondition
    {
        free,
        rotate,
    }

    public enum EnumSelect
    {
        none,
        marker,
        element,
    }

    private Entity? Group => parents.ElementAtOrDefault((int)marker_type);

    private bool HasSelection =>
        select == EnumSelect.marker ? marker_select.Alive() : select == EnumSelect.element && markers_select.Count > 0;

    private IEnumerable<sm_marker> Selected => Living(select switch
    {
        EnumSelect.marker => [marker_select],
        EnumSelect.element => markers_select,
        _ => [],
    });

    public void UpdateScene() => PointAt(BushTerrainPosition());

    /// <summary>The ground under the pointer; over the sky or a panel, where it last was.</summary>
    public Vector3 BushTerrainPosition() => !Gui.IsPointerOver && SceneView.Pick(out var hit, layer_mask) ? hit.Point : mouse_position;

    /// <summary>One pass with the cursor at a point of the world.</summary>
    public void PointAt(Vector3 cursor)
    {
        mouse_position = cursor;
        if (brush.Alive())
        {
            MoveBrush(brush);
            Reselect();
        }
        else
        {
            brush = Entity.AddChild("Brush");
        }

        KeepGroups();
    }

    public void StartDraw() => Create();

    public void Create()
    {
        if (marker_type is EnumMarkerType.box or EnumMarkerType.square)
        {
            bool isAimed = brush_condition != EnumBrushCondition.free;
            brush_condition = isAimed ? EnumBrushCondition.free : EnumBrushCondition.rotate;
            if (isAimed)
            {
                Place();
            }
        }
        else if (select == EnumSelect.marker && marker_select.Alive())
        {
            JoinSelected();
        }
        else if (Place() is var placed && placed.Alive())
        {
            if (condition == EnumCondition.connect)
            {
                AddMarker(marker_end, placed);
            }

            (condition, marker_end) = (EnumCondition.connect, placed);
        }
    }

    public void EndDraw() => (condition, select, marker_end, marker_select) = (EnumCondition.start, EnumSelect.none, null, null);

    public sm_marker CreateMarker(Vector3 _pos, Vector3 _rot, Entity _parent, string? _name)
    {
        var made = new Entity(string.IsNullOrEmpty(_name) ? $"point_{_parent.ChildCount}" : _name) { Position = _pos, Euler = _rot };
        made.SetParent(_parent);
        return made.Add<sm_marker>();
    }

    public void AddMarker(sm_marker? _point1, sm_marker? _point2)
    {
        AddMarkerSimple(_point1, _point2);
        AddMarkerSimple(_point2, _point1);
    }

    /// <summary>One way only. A link that is there already moves to the end of the list.</summary>
    public void AddMarkerSimple(sm_marker? _point1, sm_marker? _point2)
    {
        if (!_point1.Alive() || !_point2.Alive() || _point1 == _point2)
        {
            return;
        }

        _point1.markers.Remove(_point2);
        _point1.markers.Add(_point2);
    }

    /// <summary>Takes a marker out of its neighbours' lists.</summary>
    public void ClearMarker(sm_marker? _marker)
    {
        foreach (var neighbour in Living(_marker.Alive() ? _marker.markers : []))
        {
            neighbour.markers.Remove(_marker);
        }
    }

    public void BrushSizePlus() => Resize(SizeStep);

    public void BrushSizeMinus() => Resize(-SizeStep);

    public void BrushRotatePlus() => Turn(TurnStep);

    public void BrushRotateMinus() => Turn(-TurnStep);

    public void Clear() => Empty(Group);

    public void ClearAll() => parents.ForEach(Empty);

    public void ClearEnd()
    {
        if (Group.Alive() && Group.Children is [.., var last])
        {
            Remove(last.Get<sm_marker>());
        }
    }

    public void ClearSelect() => Selected.ToList().ForEach(Remove);

    public void SetPointHeights() => Snap(Selected);

    public void SetAllPointHeights() => Snap(MarkersOf(Group).Reverse());

    /// <summary>The highest ground near a point's vertical; the point itself if there is none.</summary>
    public Vector3 TerrainPosition(Vector3 _pos) =>
        Physics.Raycast(_pos + Vector3.Up * GroundReach, Vector3.Down, out var hit, 2 * GroundReach, layer_mask) ? hit.Point : _pos;

    public void SelectElementForward(sm_marker? _marker) => Walk(_marker, link: 0);

    public void SelectElementBack(sm_marker? _marker) => Walk(_marker, link: 1);

    /// <summary>Makes at once the brush and the groups, which take a fresh root some passes.</summary>
    internal void Unpack()
    {
        while (!brush.Alive() || parents.Count != Kinds || !parents.TrueForAll(group => group.Alive()))
        {
            PointAt(mouse_position);
        }
    }

    private static IEnumerable<sm_marker> Living(IEnumerable<sm_marker?> markers) => markers.Where(marker => marker.Alive())!;

    private static IEnumerable<sm_marker> MarkersOf(Entity? group) =>
        Living(group.Alive() ? group.Children.ToArray().Select(child => child.Get<sm_marker>()) : []);

    private static void Empty(Entity? group)
    {
        foreach (var marker in MarkersOf(group).Reverse())
        {
            marker.Entity.DestroyNow();
        }
    }

    private static void Head(Entity thing, Vector3 way) => thing.Euler = new Vector3(0, way.Heading, 0);

    private void MoveBrush(Entity tip)
    {
        if (brush_condition == EnumBrushCondition.rotate)
        {
            Head(tip, mouse_position - tip.Position);
            return;
        }

        tip.Position = mouse_position;
        if (condition != EnumCondition.connect || !marker_end.Alive())
        {
            return;
        }

        var along = tip.Position - marker_end.Entity.Position;
        Head(tip, along);
        if (marker_end.markers.Count <= 1)
        {
            Head(marker_end.Entity, along);
        }
    }

    private void Reselect()
    {
        if (select == EnumSelect.none)
        {
            marker_select = null;
            markers_select.Clear();
            return;
        }

        var nearest = MarkersOf(Group).Where(marker => marker != marker_end && Away(marker) < SelectReach).MinBy(Away);
        if (nearest.Alive() && select == EnumSelect.marker)
        {
            marker_select = nearest;
        }
        else if (nearest.Alive())
        {
            markers_select.Clear();
            SelectElementForward(nearest);
            if (nearest.markers is [_, var second, ..])
            {
                SelectElementBack(second);
            }
        }

        float Away(sm_marker marker) => Vector3.Distance(marker.Entity.Position, mouse_position);
    }

    /// <summary>Where a link leads back to what is selected already, the other one is the way on: so a ring is selected whole.</summary>
    private void Walk(sm_marker? at, int link)
    {
        while (at.Alive() && at.markers.Count > 0 && !markers_select.Contains(at))
        {
            markers_select.Add(at);
            if (at.markers.Count == 1)
            {
                return;
            }

            at = at.markers[markers_select.Contains(at.markers[link]) ? 1 - link : link];
        }
    }

    private void KeepGroups()
    {
        if (parents.Count < Kinds)
        {
            parents.Add(null);
        }
        else if (parents.Count > Kinds)
        {
            parents.RemoveAt(parents.Count - 1);
        }
        else
        {
            for (int kind = 0; kind < Kinds; kind++)
            {
                parents[kind] = parents[kind].Alive() ? parents[kind] : Entity.AddChild($"{(EnumMarkerType)kind}s");
            }
        }
    }

    /// <summary>Ends the chain at the selected marker, or begins one there.</summary>
    private void JoinSelected()
    {
        select = EnumSelect.none;
        if (marker_end.Alive())
        {
            condition = EnumCondition.start;
            AddMarker(marker_select, marker_end);
        }
        else
        {
            (condition, marker_end, marker_select) = (EnumCondition.connect, marker_select, null);
        }
    }

    private sm_marker? Place()
    {
        if (!brush.Alive() || !Group.Alive())
        {
            return null;
        }

        var marker = CreateMarker(brush.Position, brush.Euler, Group, "");
        (marker.type, marker.size) = (marker_type, brush_size);
        return marker;
    }

    private void Resize(float step)
    {
        if (!HasSelection)
        {
            brush_size += new Vector3(step);
        }

        foreach (var marker in Selected)
        {
            marker.size += new Vector3(step);
        }
    }

    private void Turn(float degrees)
    {
        foreach (var thing in HasSelection ? Selected.Distinct().Select(marker => marker.Entity) : brush.Alive() ? [brush] : [])
        {
            thing.Euler += Vector3.Up * degrees;
        }
    }

    private void Remove(sm_marker? marker)
    {
        ClearMarker(marker);
        if (marker.Alive())
        {
            marker.Entity.DestroyNow();
        }
    }

    private void Snap(IEnumerable<sm_marker> markers)
    {
        foreach (var marker in markers)
        {
            marker.Entity.Position = TerrainPosition(marker.Entity.Position);
        }
    }
}
