/// <summary>The base of what marks a building for the battle.</summary>
public class le_build : Component;

/// <summary>Offers a tower's or wall's standing places as posts to one team.</summary>
public class le_tower : le_build
{
    public int team;

    /// <summary>The chance that each post is used.</summary>
    public int percent = 100;
    public bool archers = true;
    public bool swordsmans = true;

    /// <summary>Local position, and local yaw as the fourth value.</summary>
    public Vector4[] archer_points = [];
    public Vector4[] swordsman_points = [];

    public void AddSoldierPoints()
    {
        if (!sc_game.instance.Alive())
        {
            return;
        }

        var area = sc_game.instance.game_setting.spawn_area[team];
        foreach ((var at, float yaw) in UsedPosts(archers ? archer_points : []))
        {
            area.AddAP(at.X, at.Y, at.Z, 0, yaw, 0, (int)EnumSoldierPoint.hold, false);
        }

        foreach ((var at, float yaw) in UsedPosts(swordsmans ? swordsman_points : []))
        {
            area.AddSP(at.X, at.Y, at.Z, 0, yaw, 0, (int)EnumSoldierPoint.hold, false);
        }
    }

    /// <summary>Reads the posts from the children of "ArcherPoints" and "SwordsmanPoints".</summary>
    public void FindPoints()
    {
        Log.Info("FindPoints");
        archer_points = PointsUnder("ArcherPoints");
        swordsman_points = PointsUnder("SwordsmanPoints");
    }

    protected override void OnCreate()
    {
        if (Entity.ActiveInScene)
        {
            AddSoldierPoints();
        }
    }

    private IEnumerable<(Vector3 Position, float Yaw)> UsedPosts(Vector4[] posts) => posts
        .Where(_ => Rand.Range(0, 100) < percent)
        .Select(post => (Entity.PointToWorld(post.AsVector3()), Entity.Euler.Y + post.W));

    private Vector4[] PointsUnder(string groupName)
    {
        var group = Entity.Find(groupName);
        return group.Alive() ? [.. group.Children.ToArray().Select(point => new Vector4(point.LocalPosition, point.LocalEuler.Y))] : [];
    }
}

/// <summary>Covers a rectangle of ground with posts for one team.</summary>
public class le_soldiers_area : Component, IOutlined
{
    public EnumSoldierPoint type;
    public bool ambush;
    public bool archers = true;
    public bool swordsmans = true;

    /// <summary>Its posts are listed before those of other areas.</summary>
    public bool priority = true;
    public float size_x = 10;
    public float size_z = 10;
    public float step = 1;

    /// <summary>The ground is searched from this far above the area to this far below.</summary>
    public float height = 100;
    public int team;

    /// <summary>Other places for the area, one of which is drawn.</summary>
    public Entity[] random_pos_points = [];

    public void AddSoldierPoints()
    {
        if (ambush && !AmbushIsLaid())
        {
            return;
        }

        if (random_pos_points.Length > 0)
        {
            var place = Rand.Pick(random_pos_points);
            Entity.Position = place.Position;
            Entity.Rotation = place.Rotation;
        }

        if (!sc_game.instance.Alive())
        {
            return;
        }

        var area = sc_game.instance.game_setting.spawn_area[team];
        foreach (var point in GridPoints())
        {
            if (Physics.Raycast(point + Vector3.Up * height, Vector3.Down, out var ground, height * 2))
            {
                AddPost(area, ground.Point, Entity.Euler);
            }
        }
    }

    public void DrawOutline()
    {
        foreach (var point in GridPoints())
        {
            Gizmos.WireSphere(point, 0.3f, Color.Green);
        }

        for (int side = 0; side < 4; side++)
        {
            Gizmos.Line(Corner(side), Corner(side + 1), Color.Green);
        }

        Vector3 Corner(int number) =>
            Entity.PointToWorld(new Vector3((number & 2) == 0 ? -size_x : size_x, 0, ((number + 1) & 2) == 0 ? -size_z : size_z) / 2);
    }

    /// <summary>Where the posts will stand, before they are put on the ground.</summary>
    public IEnumerable<Vector3> GridPoints() =>
        from column in Enumerable.Range(0, (int)(size_x / step))
        from row in Enumerable.Range(0, (int)(size_z / step))
        select Entity.PointToWorld(new Vector3(step * column - size_x / 2, 0, step * row - size_z / 2));

    protected override void OnCreate()
    {
        if (!Entity.ActiveInScene)
        {
            return;
        }

        if (priority)
        {
            AddSoldierPoints();
        }
        else
        {
            Invoke(nameof(AddSoldierPoints), 0.01f);
        }
    }

    /// <summary>An enemy lies in wait one time in five; the player's own men do when he has asked for it.</summary>
    private static bool AmbushIsLaid()
    {
        if (sc_fight.instance.Alive() && sc_fight.instance.set_ambush)
        {
            return true;
        }

        var handOff = SceneObjects.Find<sc_fight_info>("FightInfo");
        return handOff.Alive() && handOff.team switch
        {
            0 => sc_fight_info.Option(PrefKey.Ambush, 0) != 0,
            1 => Rand.Range(0, 5) == 0,
            _ => true,
        };
    }

    private void AddPost(ClassSpawnArea area, Vector3 at, Vector3 angles)
    {
        if (swordsmans && (!archers || Rand.Range(0, 2) == 0))
        {
            area.AddSP(at.X, at.Y, at.Z, angles.X, angles.Y, angles.Z, (int)type, ambush);
        }
        else if (archers)
        {
            area.AddAP(at.X, at.Y, at.Z, angles.X, angles.Y, angles.Z, (int)type, ambush);
        }
    }
}
