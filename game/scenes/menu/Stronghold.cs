using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;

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
}

/// <summary>Lets views that are only looked at use the pieces of the levels.</summary>
internal static class KitScenery
{
    /// <summary>Stands a piece in its summer look, without its solids.</summary>
    public static void Add(this Scenery scenery, KitPiece piece, Vector3 at, float yaw = 0, Texture? arms = null) =>
        scenery.Add(piece.ModelIn(Style.Summer), at, yaw, tint: piece.Tint?.Invoke(Style.Summer), arms: arms);
}
