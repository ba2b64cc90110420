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

    private Model? buildings;
    private Matrix4x4 site;
    private TextMesh? farName;
    private int clan = -1;

    private ClassGlobalMapUnit Record => piece.global_unit;

    public override void Show(RenderQueue queue)
    {
        if (buildings is null)
            ShowArmy(queue);
        else if (queue.View.Touches(Entity.Position, 3 * Record.scale))
            ShowPlace(queue, buildings);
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
        bool snowy = Survey.Of(piece.script_info.mod).At(new Vector2(Entity.Position.X, Entity.Position.Z)).Snow > 0.25f;
        buildings = Settlements.Of(kind, MapPieces.CultureOf(Record.index_clan), Record.index, snowy);
        site = Scenery.Place(Entity.Position, 50 * (Noise.At(Record.index, 1) - 0.5f), MapPieces.PlaceScale);
        banner.SetLocalPose(new Vector3(-0.62f, 0, 0.6f) * Record.scale, Quaternion.FromEuler(0, -100, 0));
        banner.LocalScale = new Vector3(kind switch { SettlementKind.Town => 3.6f, SettlementKind.Village => 2.2f, _ => 3.1f });
        piece.name_text_tmp.Heights = new Vector2(6, kind == SettlementKind.Town ? 18 : 15);
        piece.name_text_tmp.Entity.Parent!.LocalPosition = new Vector3(0, 5, 0);
        farName = MapPieces.Label(Entity);
        (farName.Entity.LocalPosition, farName.Plate, farName.Bold) = (new Vector3(0, Record.scale + 6, 0), null, true);
        farName.Heights = new Vector2(10, 14);
    }

    /// <summary>Places that are too far for their garrison to be counted still tell their name.</summary>
    protected override void OnLateFrame()
    {
        if (farName.Alive())
            (farName.Text, farName.Color) = (piece.draw_name ? "" : Record.name_text, piece.color);
    }

    private void ShowArmy(RenderQueue queue)
    {
        if (!body.Active || piece.hide || !piece.script_move.Alive())
            return;

        if (clan != Record.clan)
        {
            // A small figure among dark woods needs brighter cloth than a man on the field.
            (clan, Material) = (Record.clan, Extra.LiveryOf(Record.clan));
            Material.Color = ((Colour)Material.Color).Shade(1.5f).ToColor();
        }

        foreach (var figure in body.Children)
        {
            if (figure != piece.flag_ob && figure.Get<MeshRenderer>() is var renderer && renderer.Alive())
                renderer.Material = Material;
        }

        body.LocalPosition = Vector3.Up * Perch();

        // Ships come at their true sizes, at which a boat would be lost and a cog dwarf a town.
        var ship = piece.script_move.icon_ship;
        if (ship.Alive() && ship.Active && queue.ShapeOf(ship.Get<MeshRenderer>()!.Model!) is { } hull)
            ship.LocalScale = new Vector3((ShipRadius + hull.Radius / 8) / hull.Radius);
        else if (piece.script_move.icon_index == sc_global_move.EnumIcon.Player)
            queue.Add(MapMarkers.Base, Scenery.Place(body.Position), new Appearance(piece.player ? MapMarkers.Gold : piece.color));
    }

    /// <summary>An army that stands within a place would be lost among its houses, so it is lifted over them.</summary>
    private float Perch()
    {
        const float Roofs = 4.5f;
        foreach (var place in piece.script_game.buildings)
        {
            float share = Vector3.Distance(place.Entity.Position, Entity.Position) / (place.global_unit.scale * MapPieces.PlaceScale);
            if (share < 1)
                return Roofs * Maths.Ease(1, 0.8f, share);
        }

        return 0;
    }

    private void ShowPlace(RenderQueue queue, Model model)
    {
        queue.Add(model, site, new Appearance(piece.script_info.clan[Record.clan].color));
        if (!piece.script_build.Alive() || piece.script_build.status == EnumBuildStatus.Normal)
            return;

        var besiegers = new Appearance(piece.script_info.clan[piece.script_build.siege.clan].color);
        for (int i = 0; i < SiegeTents; i++)
        {
            float yaw = 360f * (i + 0.5f) / SiegeTents;
            float reach = Record.scale * MapPieces.PlaceScale + 6 + i % 2 * 2;
            var spot = piece.script_game.GetPosition(Entity.Position - Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * reach);
            var thing = i % 3 == 0 ? Model.Of(Catapult.Trebuchet) : Model.Of(Tent.Pavilion);
            if (spot.Y > 0)
                queue.Add(thing, Scenery.Place(spot, yaw, 0.8f), besiegers);
        }

        queue.Add(Model.Of(Weather.Smoke), Scenery.Place(Entity.Position + Vector3.Up * 3, 0, 1.2f), new Appearance(0x4A4440));
    }
}
