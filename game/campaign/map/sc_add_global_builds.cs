/// <summary>The root of a campaign map's building markers, which stand in groups below it.</summary>
public class sc_add_global_builds : Component
{
    /// <summary>Numbers the places after all armies, in the order of the hierarchy.</summary>
    public void AddBuilds()
    {
        sc_info.instance.AddGlobalUnits();
        foreach (var group in Entity.Children)
        {
            foreach (var place in group.Children)
            {
                if (place.ActiveInScene && place.Get<sc_global_build_set>() is { } marker)
                {
                    marker.AddBuild();
                }
            }
        }
    }
}

/// <summary>Marks where a town, castle, village or port stands, and holds its authored record.</summary>
public class sc_global_build_set : Component, IOutlinedWhenSelected
{
    public ClassGlobalMapUnit unit = new();
    public ClassGlobalBuild build = new();
    public Color col = Color.Red;

    public void DrawGizmosSelected() => Gizmos.WireSphere(Entity.Position, unit.scale, col);

    public void AddBuild()
    {
        var info = sc_info.instance;
        var points = info.script_global_game!.building_points;
        var ofClan = info.clan[unit.clan].global_unit[sc_info.BuildingsList].global_unit;
        unit.transform_point = Entity;
        unit.point = points.Count;
        (unit.index_clan, unit.index_type, unit.index_unit) = (unit.clan, sc_info.BuildingsList, ofClan.Count);
        points.Add(Entity);
        info.global_unit.Add(unit);
        ofClan.Add(unit);
    }
}
