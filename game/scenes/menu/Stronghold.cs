using Oathfield.Art.Models.Kit;

namespace Oathfield.Scenes;

/// <summary>A castle that is only looked at, from the pieces of those that are fought in. Its gate is at the origin and faces -z.</summary>
/// <param name="arms">On its flags; without any it shows those of some petty lord.</param>
internal sealed class Stronghold(Scenery scenery, Matrix4x4 place, Texture? arms = null, Style? style = null)
{
    /// <summary>How far the castle and the town reach to each side of the gate, and both behind it.</summary>
    public const float CastleReach = 41, TownReach = 83, Depth = 55;

    private const float WardDepth = 30;
    private const float WardHeight = 2 * Towers.TerraceHeight;
    private const float Curtain = 26;

    /// <summary>The eastern towers from the front to the back; the western ones mirror them.</summary>
    private static readonly (Vector3 At, float Height, bool Roofed)[] Corners =
        [(new(26, 0, 0), 14, true), (new(36, 0, 24), 13, false), (new(22, 0, 50), 18, true)];

    private static readonly (KitPiece Piece, Vector3 At)[] Ward =
    [
        (Towers.Terrace, new(0, 0, WardDepth)),
        (Towers.Terrace, new(0, Towers.TerraceHeight, WardDepth + 2)),
        (Towers.Keep, new(0, WardHeight, WardDepth + 4)),
        (Towers.Round(3.6f, 29), new(-11, WardHeight, WardDepth + 8)),
        (Towers.Round(3.2f, 13), new(-17, WardHeight, WardDepth - 8)),
        (Houses.Of(10, 13, floors: 3, variant: 5, gableFront: true), new(13.6f, WardHeight, WardDepth + 1)),
    ];

    private static readonly Texture PettyArms =
        Texture.Painted(32, 32, (x, _) => Color.Hex(x is > 0.36f and < 0.64f ? 0xE8C050u : 0xA02828u));

    /// <summary>The height of the land under a place of the scenery. Without it all stands on one level.</summary>
    public Func<float, float, float>? Land { get; init; }

    public void Raise()
    {
        Stand(Towers.Gatehouse, Vector3.Zero);
        Stand(Houses.Town(3), new Vector3(-16, 0, 11));
        Stand(Houses.Town(6), new Vector3(17, 0, 11));
        var level = Terraced(new Vector3(0, 0, WardDepth + 1), new Vector2(40, 28));
        foreach (var (piece, at) in Ward)
        {
            Put(piece, at + level);
        }

        foreach (int side in (int[])[-1, 1])
        {
            var from = new Vector3(side * Towers.GatehouseLength / 2, 0, 0);
            foreach (var (corner, height, roofed) in Corners)
            {
                var to = corner.WithX(side * corner.X);
                Wall(from, to, side);
                Stand(Towers.Round(height: height, roofed: roofed), from = to);
            }
        }
    }

    /// <summary>The same castle as the citadel of a town, whose walls and roofs spread to both its sides.</summary>
    public void RaiseTown()
    {
        Raise();
        foreach (int side in (int[])[-1, 1])
        {
            for (int stretch = 1; stretch <= 2; stretch++)
            {
                Vector3 tower = new(side * Curtain * (stretch + 1), 0, 0), corner = new(side * Curtain * 3, 0, Curtain * stretch);
                Wall(tower.WithX(side * Curtain * stretch), tower, side);
                Wall(corner.WithZ(corner.Z - Curtain), corner, side);
                Stand(Towers.Round(height: 12, roofed: stretch == 2), tower);
                Stand(Towers.Round(height: 12, roofed: false), corner);
            }

            // The streets climb away from the wall, so that their roofs show above it.
            var level = Terraced(new Vector3(side * 57, 0, 34.5f), new Vector2(40, 39));
            for (int row = 0; row < 2; row++)
            {
                Put(Towers.Terrace, level + new Vector3(side * 57, row * Towers.TerraceHeight, 28 + row * 13));
            }

            for (int house = 0; house < 12; house++)
            {
                var (row, plot) = Math.DivRem(house, 4);
                var foot = new Vector3(side * (44 + plot * 8.5f + row % 2 * 3), row * Towers.TerraceHeight, 10 + row * 12);
                var piece = house == 9 && side < 0 ? Houses.Temple : Houses.Town(house + side + 1);
                Put(piece, row == 0 ? Footed(foot) : foot + level);
            }
        }
    }

    private float GroundAt(Vector3 at)
    {
        var spot = Vector3.Transform(at, place);
        return Land is null ? 0 : (Land(spot.X, spot.Z) - place.M42) / place.M22;
    }

    /// <summary>A building goes down to the lowest ground around it, so that no corner hangs in the air.</summary>
    private Vector3 Footed(Vector3 at) =>
        at.WithY(new Vector3[] { new(4, 0, 0), new(-4, 0, 0), new(0, 0, 4), new(0, 0, -4) }.Min(aside => GroundAt(at + aside)));

    /// <summary>Builds up a level plot, no lower than the wall before it; answers its height.</summary>
    private Vector3 Terraced(Vector3 middle, Vector2 size)
    {
        var level = Vector3.Up * MathF.Max(GroundAt(middle), GroundAt(middle.WithZ(0)));
        if (Land is not null)
        {
            Put(Towers.Footing(size), middle + level);
        }

        return level;
    }

    /// <summary>A curtain climbs from one tower's foot to the next, and dips into a hollow between them.</summary>
    private void Wall(Vector3 from, Vector3 to, int side)
    {
        float length = Vector3.Distance(from, to), yaw = (to - from).Heading + side * 90;
        var (start, end, middle) = (Footed(from), Footed(to), (from + to) / 2);
        var slope = (to - from) / length * (end.Y - start.Y) / length;
        var climb = Matrix4x4.Identity with { M12 = slope.X, M32 = slope.Z };
        var foot = middle.WithY(MathF.Min((start.Y + end.Y) / 2, GroundAt(middle)));
        Put(Walls.Plain(MathF.Round(length)), Scenery.Place(Vector3.Zero, yaw) * climb * Scenery.Place(foot));
    }

    private void Stand(KitPiece piece, Vector3 at) => Put(piece, Footed(at));

    private void Put(KitPiece piece, Vector3 at) => Put(piece, Scenery.Place(at, 180));

    private void Put(KitPiece piece, Matrix4x4 pose) =>
        scenery.Add(piece.ModelIn(style ??= Style.Summer), pose * place, piece.Tint?.Invoke(style), arms ?? PettyArms);
}

/// <summary>Lets views that are only looked at use the pieces of the levels.</summary>
internal static class KitScenery
{
    /// <summary>Stands a piece in its summer look, without its solids.</summary>
    public static void Add(this Scenery scenery, KitPiece piece, Vector3 at, float yaw = 0, Texture? arms = null) =>
        scenery.Add(piece.ModelIn(Style.Summer), at, yaw, tint: piece.Tint?.Invoke(Style.Summer), arms: arms);
}
