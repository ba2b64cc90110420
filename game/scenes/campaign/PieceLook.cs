using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Map;
using Oathfield.Art.Models.Nature;
using Oathfield.Art.Models.War;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Shows what the rules keep of a map object: a place's buildings and its siege, an army's base, its clan's colours.</summary>
internal sealed class PieceLook(sc_global_unit piece, Entity body) : Renderer
{
    private const int SiegeTents = 12;
    private const float ShipRadius = 6.5f;

    /// <summary>The room that a figure's base needs beside a wall and the cottages before it.</summary>
    private const float Elbowroom = 8;

    /// <summary>The rules hang the name just over the record's radius, which for an army is less than its figure's height.</summary>
    private const float NameLift = 8;

    /// <summary>Seen from farther than this, figures keep their size on the screen, or the woods would swallow them.</summary>
    private const float GrowsFrom = 140;

    private readonly Survey land = Survey.Of(sc_info.instance.mod);
    private Model? buildings;
    private CollisionMesh? solid;
    private Matrix4x4 site;
    private Vector3 aside;
    private int placedAt = -1;
    private int arms = -1;
    private sc_global_anim? dressed;

    private ClassGlobalMapUnit Record => piece.global_unit;

    private int Arms => piece.script_info.ArmsOf(Record.clan);

    private Colour BaseColour => piece.player ? MapMarkers.Gold : WindowKit.OnWood(piece.color);

    public override void Show(RenderQueue queue)
    {
        if (buildings is null)
        {
            ShowArmy(queue);
        }
        else if (queue.View.Touches(Entity.Position, 3 * Record.scale))
        {
            ShowPlace(queue, buildings);
        }
    }

    protected override void OnStart()
    {
        var banner = piece.flag_ob;
        if (Record.type == EnumGlobalUnitType.Army)
        {
            // It goes out of sight with the figure, and streams behind it.
            banner.SetParent(body);
            banner.SetPose(Entity.PointToWorld(new Vector3(-2.1f, 0, -1.2f)), Entity.Rotation * Quaternion.FromEuler(0, 205, 0));
            banner.LocalScale *= 2.5f;
            return;
        }

        var kind = Record.type switch
        {
            EnumGlobalUnitType.Village => SettlementKind.Village,
            EnumGlobalUnitType.Port => SettlementKind.Port,
            _ => Record.type_level == sc_info.TownLevel ? SettlementKind.Town : SettlementKind.Castle,
        };
        bool snowy = land.At(new Vector2(Entity.Position.X, Entity.Position.Z)).Snow > 0.25f;
        buildings = Settlements.Of(kind, MapPieces.CultureOf(Record.index_clan), Record.index, snowy);
        site = Scenery.Place(Entity.Position, 50 * (Noise.At(Record.index, 1) - 0.5f), MapPieces.PlaceScale);
        piece.walls = MeetsWalls;
        banner.SetLocalPose(new Vector3(-0.62f, 0, 0.6f) * Record.scale, Quaternion.FromEuler(0, -100, 0));
        banner.LocalScale = new Vector3(kind switch { SettlementKind.Town => 3.6f, SettlementKind.Village => 2.2f, _ => 3.1f });
    }

    protected override void OnLateFrame()
    {
        if (piece.IsBuilding || !body.Active)
        {
            return;
        }

        // The rules make the player a new figure whenever he may have changed his gear.
        if (piece.player && piece.script_move!.script_anim is var own && own.Alive() && own != dressed)
        {
            MapPieces.Dress(dressed = own, MapPieces.OutfitOf(piece.script_info.player_unit));
        }

        var way = (StandingPlace() - Entity.Position).Flat;
        aside = placedAt == Time.Frame - 1 ? Vector3.Lerp(aside, way, 0.2f) : way;
        placedAt = Time.Frame;
        body.Position = aside.Length() < 0.01f ? Entity.Position : piece.script_game.GetPosition(Entity.Position + aside);
        float growth = MathF.Max(piece.script_game.script_camera.distance / GrowsFrom, 1);
        body.LocalScale = new Vector3(growth);
        piece.name_text_tmp.Entity.Parent!.Position = body.Position + Vector3.Up * NameLift * growth;
    }

    private bool MeetsWalls(Ray ray)
    {
        var way = Entity.Position - ray.Origin;
        if (Vector3.Cross(way, ray.Direction).Length() > 2 * Record.scale || !Matrix4x4.Invert(site, out var toModel))
        {
            return false;
        }

        if (solid is null)
        {
            var (points, indices) = buildings!.Geometry.Triangles(Detail.Near);
            solid = new CollisionMesh(points, indices);
        }

        return solid.Meets(new Ray(Vector3.Transform(ray.Origin, toModel), Vector3.TransformNormal(ray.Direction, toModel)));
    }

    private void ShowArmy(RenderQueue queue)
    {
        if (!body.Active || piece.hide || !piece.script_move.Alive())
        {
            return;
        }

        if (arms != Arms)
        {
            // A small figure among dark woods needs brighter cloth than a man on the field.
            (arms, Material) = (Arms, Liveries.OfArms(Arms));
            Material.Color = ((Colour)Material.Color).Shade(1.5f).ToColor();
        }

        foreach (var figure in body.Children)
        {
            if (figure != piece.flag_ob && figure.Get<MeshRenderer>() is var renderer && renderer.Alive())
            {
                renderer.Material = Material;
            }
        }

        // Ships come at their true sizes, at which a boat would be lost and a cog dwarf a town.
        var ship = piece.script_move.icon_ship;
        if (ship.Alive() && ship.Active && queue.ShapeOf(ship.Get<MeshRenderer>()!.Model!) is { } hull)
        {
            ship.LocalScale = new Vector3((ShipRadius + hull.Radius / 8) / hull.Radius);
        }
        else if (piece.script_move.icon_index == sc_global_move.EnumIcon.Player)
        {
            queue.Add(MapMarkers.Base, AlongSlope(), new Appearance(BaseColour));
        }
    }

    /// <summary>A level base would sink into a hillside at one end and stand like a fence at the other.</summary>
    private Matrix4x4 AlongSlope()
    {
        var (spot, reach) = (new Vector2(body.Position.X, body.Position.Z), MapMarkers.BaseRadius * body.LocalScale.Y);
        float Slope(Vector2 way) => (land.On(spot + way * reach).Y - land.On(spot - way * reach).Y) / (2 * reach);
        var shear = Matrix4x4.Identity with { M12 = Slope(Vector2.UnitX), M32 = Slope(Vector2.UnitY) };
        return shear * Scenery.Place(body.Position, 0, body.LocalScale.Y);
    }

    /// <summary>An army within a place would be lost among its houses, so its figure keeps outside the walls.</summary>
    private Vector3 StandingPlace()
    {
        if (piece.script_move!.icon_index == sc_global_move.EnumIcon.Ship)
        {
            return Entity.Position;
        }

        foreach (var place in piece.script_game.buildings)
        {
            var way = (Entity.Position - place.Entity.Position).Flat;
            float reach = place.global_unit.scale * MapPieces.PlaceScale + Elbowroom;

            // The deeper inside it is, the more it takes to the gate's side, which faces the camera.
            if (reach - way.Length() is > 0 and var depth)
            {
                return DrySpot(place.Entity.Position, (way - Vector3.Forward * 0.8f * depth).Heading, reach);
            }
        }

        return Entity.Position;
    }

    private Vector3 DrySpot(Vector3 middle, float heading, float reach)
    {
        foreach (float turn in (ReadOnlySpan<float>)[0, 40, -40, 80, -80, 130, -130, 180])
        {
            var spot = middle + Functions.Direction(Vector3.Up * (heading + turn)) * reach;
            if (sc_global_game.LookDown(spot, piece.script_game.lm_global_unit, out var ground) && !sc_global_game.IsWater(ground))
            {
                return spot;
            }
        }

        return Entity.Position;
    }

    private void ShowPlace(RenderQueue queue, Model model)
    {
        // The record keeps the banner of those who built the place; it flies that of whoever holds it.
        if (arms != Arms)
        {
            (arms, Material) = (Arms, Liveries.OfArms(Arms));
        }

        piece.flag_ob.Get<MeshRenderer>()!.OwnMaterial.MainTexture = Material!.MainTexture;

        queue.Add(model, site, new Appearance(piece.script_info.clan[Record.clan].color));
        if (!piece.script_build.Alive() || piece.script_build.status == EnumBuildStatus.Normal)
        {
            return;
        }

        var besiegers = new Appearance(piece.script_info.clan[piece.script_build.siege.clan].color);
        for (int i = 0; i < SiegeTents; i++)
        {
            float yaw = 360f * (i + 0.5f) / SiegeTents;
            float reach = Record.scale * MapPieces.PlaceScale + 6 + i % 2 * 2;
            var spot = piece.script_game.GetPosition(Entity.Position - Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * reach);
            var thing = i % 3 == 0 ? Model.Of(Catapult.Trebuchet) : Model.Of(Tent.Pavilion);
            if (spot.Y > 0)
            {
                queue.Add(thing, Scenery.Place(spot, yaw, 0.8f), besiegers);
            }
        }

        queue.Add(Model.Of(Weather.Smoke), Scenery.Place(Entity.Position + Vector3.Up * 3, 0, 1.2f), new Appearance(0x4A4440));
    }
}
