using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;
using Climate = drel_landscape.EnumTerrainLandscape;

namespace Oathfield.Scenes;

/// <summary>
/// All that is built on a level. Pieces are solid at once, and are shown in the style of the battle's land with their side's arms.
/// </summary>
public sealed class Site(sc_game game, Func<float, float, float> height) : Component
{
    private readonly List<(KitPiece Piece, Entity Root, Colour? Tint, bool IsAttackers)> pieces = [];
    private (Style Style, Material? Holders, Material? Attackers, bool HasStarted)? shown;
    private readonly Material?[] liveries = new Material?[2];
    private Scenery scenery;
    private Entity smoke;

    /// <summary>While set, pieces are the attackers' and show their arms.</summary>
    public bool ForAttackers { get; set; }

    public static Site On(sc_game game, Func<float, float, float> height)
    {
        var root = new Entity("Site");
        return root.Add(new Site(game, height) { scenery = root.Add<Scenery>(), smoke = root.AddChild("Hearth smoke") });
    }

    public static Style StyleOf(int landscape) => LevelGround.ClimateOf(landscape) switch
    {
        Climate.WinterLandscape => Style.Winter,
        Climate.DesertLandscape => Style.Desert,
        _ => Style.Summer,
    };

    /// <summary>Stands a piece on the ground.</summary>
    public Entity Put(KitPiece piece, float x, float z, float yaw = 0, Colour? tint = null) =>
        Put(piece, new Vector3(x, height(x, z), z), yaw, tint);

    /// <summary>The object that comes back carries the piece's colliders and tells where its points lie.</summary>
    public Entity Put(KitPiece piece, Vector3 at, float yaw = 0, Colour? tint = null)
    {
        var root = Entity.AddChild(piece.Name, at);
        root.LocalEuler = new Vector3(0, yaw, 0);
        pieces.Add((piece, root, tint, ForAttackers));
        foreach (var solid in piece.Solids)
        {
            var part = root.AddChild("Solid", solid.Centre);
            part.LocalRotation = solid.Rotation;
            part.Layer = solid.Stuff == Stuff.Guard ? Layers.Fences : Layers.Buildings;
            var material = solid.Stuff == Stuff.Wood ? PhysicsMaterials.Wood : PhysicsMaterials.Stone;
            part.Add(new BoxCollider { Size = solid.Size, Material = material });
        }

        if (piece == Clutter.Rock)
        {
            var stones = root.AddChild("Solid");
            stones.Layer = Layers.Buildings;
            Vegetation.AddStones(stones, "crag");
        }

        return root;
    }

    /// <summary>Lets fire or smoke rise from a piece.</summary>
    public static void Kindle(Entity piece, string effect, float height) =>
        Resources.Need<Template>($"effects/{effect}").Instantiate(piece.Position + Vector3.Up * height, Quaternion.Identity, piece);

    /// <summary>Stands a house on the ground, with a thread of smoke from its chimney.</summary>
    public Entity PutLivedIn(KitPiece house, float x, float z, float yaw)
    {
        var root = Put(house, x, z, yaw);
        smoke.AddChild("Smoke", root.PointToWorld(house.Chimney)).Add(new ParticleSystem
        {
            Rate = 4, Lifetime = 7, Prewarmed = true, Velocity = new(0, 1.1f, 0), Acceleration = new(0.16f, -0.03f, 0.06f), Flutter = 0.25f,
            StartSize = 0.45f, EndSize = 2.6f, StartColor = Color.Hex(0xD0D0D4, 0.4f), EndColor = Color.Hex(0xD8DCE4, 0), SightRadius = 10,
        });
        return root;
    }

    /// <summary>Town houses side by side, their doors on a line from a point to the right of those who look out of them.</summary>
    public void Row(float x, float z, float yaw, int count, int firstVariant = 0)
    {
        var turn = Quaternion.FromEuler(0, yaw, 0);
        for (int i = 0; i < count; i++)
        {
            float setBack = Houses.PlotDepth / 2 + 0.5f * Noise.At(i, firstVariant);
            var at = new Vector3(x, 0, z) + turn * new Vector3((i + 0.5f) * Houses.PlotWidth, 0, -setBack);
            Put(Houses.Town(firstVariant + i * 7), at.X, at.Z, yaw);
        }
    }

    /// <summary>The threshold of the house door nearest to a place in x and z, and the way that it faces.</summary>
    public (Vector3 Foot, float Yaw) DoorNear(Vector2 place) => pieces.Where(each => each.Piece.Door is not null)
        .Select(each => (Foot: each.Root.PointToWorld(each.Piece.Door!.Value), each.Root.Euler.Y))
        .MinBy(door => Vector2.Distance(new Vector2(door.Foot.X, door.Foot.Z), place));

    protected override void OnLateFrame()
    {
        int holders = game.DefendingTeam;
        var style = StyleOf(game.level_info.landscape);

        // A mode switches its pieces on and off when the battle starts.
        var look = (style, ArmsOf(holders), ArmsOf(1 - holders), game.start_game);
        if (shown != look)
        {
            shown = look;
            Show(look.style, look.Item2, look.Item3);
        }
    }

    /// <summary>What a side's soldiers wear, if that is known; an army's banner until its first man is there.</summary>
    private Material? ArmsOf(int team)
    {
        if (game.game_mod == EnumGameMod.LevelInterior)
        {
            return Liveries.Of(sc_town.Hosts, clan: 0);
        }

        if (liveries[team] is null && game.team.HasIndex(team) && game.game_mod.IsTeamMode)
        {
            liveries[team] = Liveries.Of(team, game.team[team].clan);
        }
        else if (liveries[team] is null && game.team.HasIndex(team) && game.team[team].man is [var first, ..] && first.Alive())
        {
            liveries[team] = Liveries.Of(team, first.fight_unit.global_unit?.clan ?? game.team[team].clan);
        }

        return liveries[team] ?? game.team_info[team].flag_material;
    }

    private void Show(Style style, Material? holders, Material? attackers)
    {
        smoke.Active = !style.IsSouthern;
        scenery.Clear();
        Matrix4x4.Invert(Entity.World, out var toSite);
        foreach (var (piece, root, tint, isAttackers) in pieces.Where(each => each.Root.Active))
        {
            var livery = isAttackers ? attackers : holders;
            var own = piece.InLivery && livery is not null ? (Colour)livery.Color : piece.Tint?.Invoke(style);
            scenery.Add(piece.ModelIn(style), root.World * toSite, tint ?? own, livery?.MainTexture);
        }
    }
}
