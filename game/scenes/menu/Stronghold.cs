using Oathfield.Art.Models.Kit;

namespace Oathfield.Scenes;

/// <summary>A castle that is only looked at, from the pieces of those that are fought in. Its gate is at the origin and faces -z.</summary>
internal static class Stronghold
{
    private const float WardDepth = 30;
    private const float WardHeight = 2 * Towers.TerraceHeight;

    /// <summary>The eastern towers from the front to the back; the western ones mirror them.</summary>
    private static readonly (Vector2 At, float Height, bool Roofed)[] Corners =
        [(new(26, 0), 14, true), (new(36, 24), 13, false), (new(22, 50), 18, true)];

    private static readonly (KitPiece Piece, Vector3 At)[] Ward =
    [
        (Towers.Gatehouse, Vector3.Zero),
        (Towers.Terrace, new(0, 0, WardDepth)),
        (Towers.Terrace, new(0, Towers.TerraceHeight, WardDepth + 2)),
        (Towers.Keep, new(0, WardHeight, WardDepth + 4)),
        (Towers.Round(3.6f, 29), new(-11, WardHeight, WardDepth + 8)),
        (Towers.Round(3.2f, 13), new(-17, WardHeight, WardDepth - 8)),
        (Houses.Of(10, 13, floors: 3, variant: 5, gableFront: true), new(13.6f, WardHeight, WardDepth + 1)),
        (Houses.Town(3), new(-16, 0, 11)),
        (Houses.Town(6), new(17, 0, 11)),
    ];

    public static void Raise(Scenery scenery, Matrix4x4 place, Texture? arms, Style? style = null)
    {
        style ??= Style.Summer;
        foreach (var (piece, at) in Ward)
            Put(piece, at, 180);

        foreach (int side in (int[])[-1, 1])
        {
            var from = new Vector3(side * Towers.GatehouseLength / 2, 0, 0);
            foreach (var (corner, height, roofed) in Corners)
            {
                var to = new Vector3(side * corner.X, 0, corner.Y);
                float along = float.RadiansToDegrees(MathF.Atan2(to.X - from.X, to.Z - from.Z));
                Put(Walls.Plain(MathF.Round(Vector3.Distance(from, to))), (from + to) / 2, along + side * 90);
                Put(Towers.Round(height: height, roofed: roofed), to, 180);
                from = to;
            }
        }

        void Put(KitPiece piece, Vector3 at, float yaw) =>
            scenery.Add(piece.ModelIn(style), Scenery.Place(at, yaw) * place, piece.Tint?.Invoke(style), arms);
    }

    /// <summary>The same castle as the citadel of a town, whose walls and roofs spread to both its sides.</summary>
    public static void RaiseTown(Scenery scenery, Matrix4x4 place, Texture? arms, Style? style = null)
    {
        const float Curtain = 26;
        style ??= Style.Summer;
        Raise(scenery, place, arms, style);
        foreach (int side in (int[])[-1, 1])
        {
            for (int stretch = 1; stretch <= 2; stretch++)
            {
                Put(Walls.Plain(Curtain), new Vector3(side * Curtain * (stretch + 0.5f), 0, 0), 180);
                Put(Towers.Round(height: 12, roofed: stretch == 2), new Vector3(side * Curtain * (stretch + 1), 0, 0), 180);
            }

            Put(Walls.Plain(2 * Curtain), new Vector3(side * Curtain * 3, 0, Curtain), side * 90);

            // The streets climb away from the wall, so that their roofs show above it.
            for (int house = 0; house < 12; house++)
            {
                var (row, plot) = Math.DivRem(house, 4);
                var foot = new Vector3(side * (44 + plot * 8.5f + row % 2 * 3), row * Towers.TerraceHeight, 10 + row * 12);
                Put(house == 9 && side < 0 ? Houses.Temple : Houses.Town(house + side + 1), foot, 180);
            }

            for (int row = 0; row < 2; row++)
                Put(Towers.Terrace, new Vector3(side * 57, row * Towers.TerraceHeight, 28 + row * 13), 180);
        }

        void Put(KitPiece piece, Vector3 at, float yaw) =>
            scenery.Add(piece.ModelIn(style), Scenery.Place(at, yaw) * place, piece.Tint?.Invoke(style), arms);
    }
}

/// <summary>Lets views that are only looked at use the pieces of the levels.</summary>
internal static class KitScenery
{
    /// <summary>Stands a piece in its summer look, without its solids.</summary>
    public static void Add(this Scenery scenery, KitPiece piece, Vector3 at, float yaw = 0, Texture? arms = null) =>
        scenery.Add(piece.ModelIn(Style.Summer), at, yaw, tint: piece.Tint?.Invoke(Style.Summer), arms: arms);
}
