using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.War;

namespace Oathfield.Scenes;

/// <summary>
/// What men have built on and around the open field: a castle and a hamlet beyond its bounds, and in the team modes a camp behind
/// each side's ground. They are put up anew for every terrain, and the camps whenever the teams change ends.
/// </summary>
public sealed class FieldSights(sc_game game) : Component
{
    /// <summary>Just outside the fences, where nobody can come to find that the walls are not solid.</summary>
    private const float Outside = 268;

    private const int Bearings = 48;
    private const int NearCastle = 1, NearTown = 2;

    private static readonly KitPiece Standard = KitPiece.Of(Banners.Standing);

    /// <summary>Seen from the middle of a spawn area that faces +z. All of it lies within the clearing of the field's middle.</summary>
    private static readonly (KitPiece Piece, float X, float Z, float Yaw)[] Camp =
    [
        (Clutter.Pavilion, 0, -20, 0), (Clutter.Pavilion, -9, -18, 20), (Clutter.Pavilion, 9.5f, -18.5f, -15),
        (Clutter.Pavilion, -19, -15.5f, 35), (Clutter.Pavilion, 19, -15, -40), (Clutter.Cart, -26, -12, 60),
        (Clutter.Barrels, -4.6f, -19.5f, 10), (Clutter.Crates, 14.4f, -18, 30), (Clutter.Woodpile, -14.4f, -18.5f, 25),
        (Clutter.Butt, 26, -12, -50), (Clutter.Butt, 28, -9.5f, -60),
        (Standard, -3, -16, 90), (Standard, 3, -16, 90), (Standard, -23, -11, 90), (Standard, 23, -11, 90),
    ];

    private drel_terrain? terrain;
    private Land land;
    private Site? camps;
    private int campsTurn;

    /// <summary>In the campaign the horizon shows what the player's army has last fought near.</summary>
    private int Neighbour => game.script_fight_info.Alive() ? game.script_fight_info.fon_castle : NearCastle;

    protected override void OnLateFrame()
    {
        if (!game.script_terrain.Alive())
        {
            return;
        }

        bool isNewLand = terrain != game.script_terrain;
        if (isNewLand)
        {
            terrain = game.script_terrain;
            land = terrain.Get<GroundCover>()!.Land;
            RaiseLandmarks(terrain.Entity.AddChild("Landmarks"));
            LookOverField(game.script_camera);
        }

        if (game.game_mod.IsTeamMode && game.team.Count > 0 && (isNewLand || campsTurn != game.team[0].spawn_area_index))
        {
            PitchCamps(campsTurn = game.team[0].spawn_area_index);
        }
    }

    private static Vector3 AtBounds(float bearing)
    {
        var way = Quaternion.FromEuler(0, bearing, 0) * Vector3.Forward;
        return way * Outside / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Z));
    }

    private float HeightAt(float x, float z)
    {
        var origin = terrain!.variant_offset - terrain.Entity.Position;
        return land.HeightAt(x + origin.X, z + origin.Z);
    }

    private Vector3 Grounded(Vector3 place) => place.WithY(HeightAt(place.X, place.Z));

    /// <summary>A new terrain leaves the camera at a guessed height and turned anywhere, as often as not to the woods behind it.</summary>
    private void LookOverField(sc_camera2? camera)
    {
        if (camera.Alive() && !camera.target.Alive())
        {
            // Armies have no camps to be looked over, and meet in the middle.
            float away = game.game_mod.IsTeamMode ? 1 : 0.5f;
            camera.Entity.Position = Grounded(camera.start_position * away) + Vector3.Up * camera.start_position.Y;
            camera.SetRotationHor(camera.start_rotation.Y);
            camera.LookToTarget(Grounded(Vector3.Zero), 1, -5 * away * away);
        }
    }

    private void PitchCamps(int firstTeamsArea)
    {
        if (camps.Alive())
        {
            camps.Entity.DestroyNow();
        }

        camps = Site.On(game, HeightAt);
        foreach (var (number, side) in game.game_setting.spawn_area.Index())
        {
            camps.ForAttackers = number != firstTeamsArea;
            var ground = side.area[0].Entity;
            foreach (var (piece, x, z, yaw) in Camp)
            {
                camps.Put(piece, Grounded(ground.PointToWorld(new Vector3(x, 0, z))), ground.Euler.Y + yaw);
            }

            Site.Kindle(camps.Put(Clutter.Campfire, Grounded(ground.PointToWorld(new Vector3(-5, 0, -13)))), "fire", 0.2f);
        }
    }

    private void RaiseLandmarks(Entity holder)
    {
        holder.Position = Vector3.Zero;
        var (scenery, style) = (holder.Add<Scenery>(), Site.StyleOf(game.level_info.landscape));

        // The teams face north and south: each gets one of the two to look at, but for the one that looks out to sea.
        if (BestSite(around: 0) is { } north)
        {
            Castle(north);
        }

        if (BestSite(around: 180) is { } south)
        {
            (land.Relief == Relief.Coast ? (Action<float>)Castle : Hamlet)(south);
        }

        void Castle(float bearing)
        {
            var plot = Scenery.Place(AtBounds(bearing).WithY(Survey(bearing).Lowest - 0.5f), bearing, 1.3f);
            switch (Neighbour)
            {
                case NearCastle:
                    Stronghold.Raise(scenery, plot, null, style);
                    break;
                case NearTown:
                    Stronghold.RaiseTown(scenery, plot, null, style);
                    break;
                default:
                    Hamlet(bearing);
                    break;
            }
        }

        void Hamlet(float bearing)
        {
            var plot = Scenery.Place(AtBounds(bearing), bearing);
            for (int number = 0; number < 11; number++)
            {
                var (sin, cos) = MathF.SinCos(number * 2.4f);
                var spot = new Vector3(sin * 14, 0, cos * 7) * MathF.Sqrt(number) + Vector3.Forward * 18;
                var piece = number == 0 ? Houses.Temple : number % 3 == 0 ? Houses.Town(number) : Houses.Cottage(number);
                var at = Grounded(Vector3.Transform(spot, plot)) + Vector3.Down * 0.6f;
                scenery.Add(piece.ModelIn(style), at, bearing + 150 + number * 17 % 70, tint: piece.Tint?.Invoke(style));
            }
        }
    }

    /// <summary>The bearing of the highest level ground within an eighth of a turn; none where all is sea.</summary>
    private float? BestSite(float around) => land.Relief == Relief.Coast && around == 0
        ? null
        : Enumerable.Range(-Bearings / 8, Bearings / 4 + 1).Select(step => around + step * 360f / Bearings).MaxBy(bearing =>
        {
            var (lowest, highest) = Survey(bearing);
            return lowest - 3 * (highest - lowest);
        });

    private (float Lowest, float Highest) Survey(float bearing)
    {
        var (plot, reach) = (Scenery.Place(AtBounds(bearing), bearing), Neighbour == NearTown ? 70 : 30);
        float[] heights = [.. Enumerable.Range(0, 9).Select(corner =>
            Grounded(Vector3.Transform(new Vector3((corner % 3 - 1) * reach, 0, corner / 3 * 22), plot)).Y)];
        return (heights.Min(), heights.Max());
    }
}
