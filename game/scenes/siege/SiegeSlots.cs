using Oathfield.Art.Models.War;
using static Drel.sc_siege_move;

namespace Oathfield.Scenes;

/// <summary>The markup by which a level says where engines and ships go. Points lie on the ground, on a floor or on the water.</summary>
public static class SiegeSlots
{
    /// <summary>From the wall's edge to the middle of a tower that has landed.</summary>
    private const float TowerStandOff = 4.6f;

    /// <summary>A tower squares up to the wall over this last stretch.</summary>
    private const float LastLeg = 8;

    /// <summary>The ram starts at the first point and ends by coming straight at the gate.</summary>
    public static ClassGSRam Ram(sc_gate gate, params Vector3[] path) =>
        new() { activate = true, point = Path("Ram path", [.. path, gate.Entity.PointToWorld(new Vector3(0, 0, 8))]) };

    /// <param name="landing">The outer edge of the wall-walk, in the middle of a breach in the parapet.</param>
    /// <param name="yaw">Towards the wall.</param>
    /// <param name="small">Must agree with the field battle's <c>small_siege_tower</c>.</param>
    /// <param name="groundHeight">Of the ground before the wall, where that is not the start's.</param>
    public static ClassGSSiegeTower Tower(Vector3 start, Vector3 landing, float yaw, bool small = false, float? groundHeight = null)
    {
        var onwards = Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward;
        var end = (landing - onwards * TowerStandOff).WithY(groundHeight ?? start.Y);
        float fall = end.Y + (small ? Belfry.LowDeck : Belfry.TallDeck) - landing.Y;

        // Down to a walk, the bridge's tip must touch it; up to one, the bridge must clear its edge.
        float reach = fall >= 0 ? Belfry.BridgeLength : TowerStandOff - Belfry.Half;
        return new ClassGSSiegeTower
        {
            points = Path("Tower path", [start, end - onwards * LastLeg, end])[0].Parent!,
            platform_angle = (fall >= 0 ? MathF.Asin(MathF.Min(fall / reach, 0.6f)) : MathF.Atan2(fall, reach)) * Maths.RadToDeg,
            stop_ob = Marker("Tower stop", landing - onwards * 1.2f, yaw).Add(new WayObstacle { Size = new Vector3(4, 5, 1) }),
        };
    }

    /// <param name="yaw">Towards the besiegers.</param>
    /// <param name="level">What stands there outside the campaign: 0 nothing, 1 a ballista, 2 and 3 towers.</param>
    public static ClassGSSiegeDefence Defence(Vector3 floor, float yaw, int level) => new()
    {
        siege_index = level,
        type = Array.ConvertAll(WallEngines.Stands, stand =>
            new ClassGSSiegeDefenceType
            {
                platform = stand.Platform,
                point = Marker("Defence slot", floor + Vector3.Up * stand.Height, yaw)
            }),
    };

    /// <inheritdoc cref="Gates.OilPot"/>
    public static ClassGSOilPot Oil(Vector3 edge, float yaw, float drop) =>
        new() { activate = true, oil_pot = Gates.OilPot(edge, yaw, drop) };

    /// <summary>
    /// A ship that rows straight at a shore and drops its ramp there, on ground up to a metre and a half above the water.
    /// </summary>
    public static ClassGSSiegeShip Landing(Vector3 start, Vector3 shore)
    {
        var path = Path("Ship path", [start, shore.WithY(start.Y) - (shore - start).Flat.Normalized * Ships.RampReach]);
        return new() { spawn_point = path[0], path_points = path[1..], open_platforms = [EnumPlatformOpenCondition.connected] };
    }

    /// <summary>Points under one holder, each looking at the next; the last keeps the heading of the last stretch.</summary>
    private static Entity[] Path(string name, Vector3[] places)
    {
        var holder = new Entity(name);
        return [.. places.Select((place, index) =>
        {
            int from = Math.Min(index, places.Length - 2);
            var point = holder.AddChild("point", place);
            point.LocalEuler = new Vector3(0, (places[from + 1] - places[from]).Heading, 0);
            return point;
        })];
    }

    private static Entity Marker(string name, Vector3 position, float yaw) =>
        new(name) { Position = position, Euler = new Vector3(0, yaw, 0) };
}
