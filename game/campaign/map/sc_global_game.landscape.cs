/// <summary>Reads the ground of a battle from the map.</summary>
public partial class sc_global_game
{
    public const string WaterTag = "global_water";
    public const int WaterLandscape = 12;

    private const int LastForest = 4;
    private const int FirstCoast = 9;
    private const float BackdropReach = 50;
    private const float PreviewReach = 30;

    /// <summary>By kind of landscape: plains, hills and mountains, each green, snowy and desert; then two coasts.</summary>
    private static readonly string[] LandscapeTags =
        ["ls_g", "ls_s", "ls_d", "ls_em_g", "ls_em_s", "ls_em_d", "ls_m_g", "ls_m_s", "ls_m_d", "ls_g2", "ls_em_g2"];

    public static bool IsWater(in RayHit hit) => hit.Collider.Entity.Tag == WaterTag;

    public void SetLandscapePlayer() =>
        SetLandscape(script_windows.siege_build is var town && town.Alive() ? LandscapePoint(town) : script_unit.Entity.Position);

    public void SetLandscapeBuild() => SetLandscape(LandscapePoint(script_windows.shop_build));

    public void SetLandscape(Vector3 pos)
    {
        if (LookDown(pos, lm_landscape, out var ground) && !IsWater(ground) && LookDown(pos, lm_landscape_ray, out var nature))
        {
            ReadNature(nature.Collider.Entity);
        }

        LoadFonCastle();
    }

    /// <summary>A castle or a town that is near is seen on the battle's horizon.</summary>
    public void LoadFonCastle()
    {
        var place = FindNearBuild(script_unit.Entity.Position, BackdropReach, EnumFNBtype.All);
        if (!place.Alive())
        {
            return;
        }

        script_fight.fon_castle = place.global_unit.type_level switch
        {
            sc_info.CastleLevel or sc_info.PortLevel => 1,
            sc_info.TownLevel => 2,
            _ => script_fight.fon_castle,
        };
    }

    /// <summary>The kind of landscape in which the preview shows the player.</summary>
    public int GetLandscape()
    {
        var position = script_unit.Entity.Position;
        if (!LookDown(position, lm_landscape, out var ground))
        {
            return 0;
        }

        if (IsWater(ground))
        {
            return WaterLandscape;
        }

        if (!LookDown(position, lm_landscape_ray, out var nature))
        {
            return 0;
        }

        if (nature.Collider.Get<drel_global_nature_area>() is { } area)
        {
            return area.landscape;
        }

        return Math.Max(Array.IndexOf(LandscapeTags, nature.Collider.Entity.Tag, 0, FirstCoast), 0);
    }

    /// <summary>Whether the player has come far enough for the preview's landscape to be built anew.</summary>
    public bool GetLandscapeDistance()
    {
        if (landscape_pos_old != Vector3.Zero && script_unit.DistanceTo(landscape_pos_old) <= PreviewReach)
        {
            return false;
        }

        landscape_pos_old = script_unit.Entity.Position;
        return true;
    }

    private static Vector3 LandscapePoint(sc_global_build town) =>
        town.build.landscape_point.Alive() ? town.build.landscape_point.Position : town.Entity.Position;

    private void ReadNature(Entity surface)
    {
        int trees = 0;
        if (surface.Get<drel_global_nature_area>() is { } area)
        {
            (script_fight.landscape, trees) = (area.landscape, Rand.Pick(area.trees));
        }
        else if (Array.IndexOf(LandscapeTags, surface.Tag) is >= 0 and var kind)
        {
            (script_fight.landscape, trees) = (kind, Rand.Range(0, 3));
        }

        // A town has chosen its own forest.
        if (script_fight.forest == -1)
        {
            script_fight.forest = Math.Clamp(trees, 0, LastForest);
        }
    }
}
