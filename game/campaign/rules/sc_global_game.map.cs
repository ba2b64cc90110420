/// <summary>The map itself: its land, its sectors and its objects as a whole, and where rays meet it.</summary>
public partial class sc_global_game : IOutlined
{
    public void CreateMap()
    {
        var set = script_info.current_mod;
        if (!set.load_map)
        {
            return;
        }

        PutOnMap(script_info.global_map[set.global_map].global_map);
        script_global_builds = PutOnMap(set.buildings).Get<sc_add_global_builds>()!;

        Entity PutOnMap(string template) => Resources.Need<Template>(template).Instantiate(global_map_point);
    }

    public void SetPlayer(Entity piece)
    {
        _camera.Position = piece.Position;
        script_camera.target = piece;
        player = script_info.GetPlayerUnit();
        script_unit = piece.Get<sc_global_unit>()!;
        script_unit_move = piece.Get<sc_global_move>()!;
        player_global_unit = script_info.global_unit[0];
        script_global_player.script_unit = script_unit;
        script_global_player.script_move = script_unit_move;
        script_global_player.player_unit = player;
        script_global_player.TargetVisual(piece.Position);
    }

    /// <summary>After the camera has jumped, nothing waits for its next turn to ask whether it is seen.</summary>
    public void DrawNames()
    {
        foreach (var piece in unit)
        {
            piece.InCamera();
            if (piece.fight.Alive())
            {
                piece.fight.InCamera();
            }
        }
    }

    public void ActivateUnits(bool active)
    {
        foreach (var piece in unit)
        {
            foreach (var part in (Component?[])[piece, piece.script_move, piece.script_build, piece.script_bot])
            {
                if (part.Alive())
                {
                    part.Enabled = active;
                }
            }
        }
    }

    /// <summary>Shows who <paramref name="unit2"/> is, with the armies that shelter in it.</summary>
    public void GoTo(Entity unit1, Entity unit2)
    {
        var shown = unit2.Get<sc_global_unit>()!;
        script_windows.unit_0 = unit1.Get<sc_global_unit>() is { } asking ? [asking] : [];
        script_windows.unit_1 = [shown, .. shown.friend];
        script_windows.OpenWindow(EnumGWN.unit_info, true);
    }

    /// <summary>Somewhere to wander to; on a map without areas for that, its middle.</summary>
    public Vector3 GetRandomPlace()
    {
        if (target.Count == 0)
        {
            return GetPosition(Vector3.Zero);
        }

        var area = Rand.Pick(target);
        var place = area._position + new Vector3(Rand.Range(-area.size.X, area.size.X), 0, Rand.Range(-area.size.Y, area.size.Y));
        return LookDown(place, Physics.DefaultRayLayers, out var hit) ? hit.Point : place;
    }

    /// <summary>The ground or the water at a place.</summary>
    public Vector3 GetPosition(Vector3 position) => LookDown(position, lm_global_unit, out var hit) ? hit.Point : position;

    public Drel.ClassRay ScreenPosition(Vector2 point, Camera camera) =>
        Physics.Raycast(camera.ScreenRay(point), out var hit, 5000, lm_global_unit) ? new() { hit = true, point = hit.Point } : new();

    public Drel.ClassRay ScreenPosition(float x, float y, Camera camera) => ScreenPosition(new Vector2(x, y), camera);

    /// <summary>What of some layers lies uppermost at a place.</summary>
    public static bool LookDown(Vector3 place, LayerMask layers, out RayHit hit) =>
        Physics.Raycast(place + new Vector3(0, 500, 0), -Vector3.UnitY, out hit, 1000, layers);

    public void DrawOutline()
    {
        var half = new Vector3(sector_size / 2, 0, sector_size / 2);
        foreach (var square in sector.Where(square => square.draw))
        {
            var raised = square._position + new Vector3(0, 100, 0);
            Gizmos.WireBox(raised - half, raised + half, Color.Green);
            Gizmos.WireSphere(square._position, 50, Color.Green);
        }
    }

    private void CreateSectors()
    {
        var map = script_info.global_map[script_info.current_mod.global_map];
        sector_size = map.sector_size;
        float first = sector_size / 2 - sector_size * map.sector_count / 2;
        for (int column = 0; column < map.sector_count; column++)
        {
            for (int row = 0; row < map.sector_count; row++)
            {
                var offset = new Vector3(first + sector_size * column, 0, first + sector_size * row);
                sector.Add(new ClassGlobalSector { activate = true, _position = map.sector_position + offset });
            }
        }
    }
}
