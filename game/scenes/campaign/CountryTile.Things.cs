/*
 * Chooses and places the scenery of a tile. Plant is the entry, called while the tile is being
 * made, once its neighbours are known and its marks painted. It tries one spot in each plot
 * through Growth, then adds mills and piers from Outskirts, bridges from Bridges and perhaps a
 * cloud. The results go into things and hubs, which Show draws. Chance comes from noise over the
 * plot's number and the tile's corner, not from a running generator.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Harbour;
using Oathfield.Art.Models.Map;
using Oathfield.Campaign;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

// What stands on a tile and takes no part in the game: trees, rocks, mills, bridges and piers.
internal sealed partial class CountryTile
{
    private const int Plots = 25;
    /// <summary>
    /// 128 / 25 = 5.12 units, so a tile has 625 plots.
    /// </summary>
    private const float Plot = (float)Side / Plots;
    private const float TreeLine = 27;

    /// <summary>
    /// Where the sails of each mill turn. Outskirts fills it as a side effect.
    /// </summary>
    private readonly List<Matrix4x4> hubs = [];
    private Thing[] things = [];

    /// <summary>From 0 to 1. Woods have glades, and are cleared around places.</summary>
    private float Woodedness(Vector2 spot, in Campaign.Ground ground, float height)
    {
        float glades = Maths.Ease(0.25f, 0.45f, Noise.Layered(spot.X / 26 + 400, spot.Y / 26 + 400, 2, 5));
        // Woods are full up to a height of 21 and gone at 27; they start 6 units inland and are
        // full at 12.
        return Maths.Clamp01(ground.Forest * 2.6f) * glades * Untouched(spot)
            * Maths.Clamp01((TreeLine - height) / 6) * Maths.Clamp01(ground.Inland / 6 - 1);
    }

    private void Plant(Marks marks)
    {
        var found = new List<Thing>();
        for (int i = 0; i < Plots * Plots; i++)
        {
            int seed = (int)(corner.X * 7 + corner.Y * 4099);
            // The second argument of Noise.At keeps the draws apart: 1 and 2 shift the spot within
            // its plot, 3 is luck, 4 variety, 5 yaw and 6 scale. Reusing a number would tie two of
            // them together.
            var spot = corner + new Vector2(i % Plots + Noise.At(i, 1, seed), i / Plots + Noise.At(i, 2, seed)) * Plot;
            if (Holds(spot) && Growth(marks, spot, Noise.At(i, 3, seed), Noise.At(i, 4, seed)) is var (build, tint))
            {
                found.Add(Stand(build, spot, Noise.At(i, 5, seed) * 360, float.Lerp(0.7f, 1.05f, Noise.At(i, 6, seed)), tint));
            }
        }

        // Neighbours also lists places on other tiles. Only the tile that holds a place builds its
        // outskirts, or mills and piers would stand there twice.
        foreach (var place in neighbours.Where(place => Holds(place.Spot)))
        {
            found.AddRange(Outskirts(place));
        }

        found.AddRange(survey.Roads.SelectMany(Bridges));
        if (Centre.Y > TreeLine / 2)
        {
            // Clouds hang only over high ground, where they seldom hide an army.
            var cloud = Scenery.Place(Centre.WithY(MathF.Max(Centre.Y + 12, 46)), Noise.At((int)corner.X, (int)corner.Y) * 60 - 30, 2.6f);
            found.Add(new Thing(Model.Of(Art.Models.Nature.Weather.Cloud), cloud, Appearance.Plain));
        }

        things = [.. found];
    }

    /// <summary>
    /// In degrees: 0 along Y, 90 along X.
    /// </summary>
    private static float YawOf(Vector2 way) => MathF.Atan2(way.X, way.Y) / Maths.DegToRad;

    /// <summary>
    /// The lower edge counts and the upper does not, so a spot on a shared border belongs to one
    /// tile. The country's far corner cuts off tiles that reach over it.
    /// </summary>
    private bool Holds(Vector2 spot) =>
        Vector2.GreaterThanOrEqualAll(spot, corner) && Vector2.LessThanAll(spot, Vector2.Min(corner + new Vector2(Side), -survey.Corner));

    /// <param name="luck">Decides whether something grows.</param>
    /// <param name="variety">Decides its kind and shade.</param>
    private (Action<MeshBuilder>, Colour)? Growth(Marks marks, Vector2 spot, float luck, float variety)
    {
        var ground = survey.Between(spot);
        float height = survey.HeightAt(spot);
        float steepness = 1 - survey.Heights.NormalAt(spot.X - survey.Corner.X, spot.Y - survey.Corner.Y).Y;
        if (ground.Inland < 7 || height > TreeLine || steepness > 0.3f || marks.IsTaken(spot, 1))
        {
            return null;
        }

        float wooded = Woodedness(spot, ground, height);
        // The chance of a tree outside the woods: 2 in 100 on plain ground, more in scattered
        // clumps, by rivers and in mountains.
        float stray = 0.02f + 0.5f * Maths.Ease(0.78f, 0.9f, Noise.Smooth(spot.X / 15 + 700, spot.Y / 15 + 700))
            + (ground.ToRiver < 12 ? 0.2f : 0) + (ground.Mountains > 0 ? 0.3f : 0);
        // Dry ground cuts the chance to as little as a fifth. Full woods elsewhere give 1.52, more
        // than any luck from 0 to 1.
        if (luck > (wooded * 1.5f + stray) * (1 - 0.8f * Maths.Clamp01(ground.Desert * 4 + ground.Steppe * 0.7f)))
        {
            // Only the unlucky get here, so the top of the range is free for rocks and scrub:
            // above 0.988, or 0.958 on full steppe.
            return luck > 1 - 0.012f - 0.03f * ground.Steppe ? Waste(ground, variety) : null;
        }

        if (ground.Desert > 0.1f || ground.ToRiver < 20 && IsOasis(spot))
        {
            return (Groves.Palm, ((Colour)0x6C9040).Mix(0x8C9C48, variety));
        }

        // A clump covers more ground than a single tree, so it needs flatter land and a wider free
        // circle.
        bool dense = wooded > 0.45f && steepness < 0.1f && !marks.IsTaken(spot, 3.4f);
        if (ground.Snow > 0.2f)
        {
            return (dense ? Groves.SnowyFirs : Groves.SnowyFir, 0x3E6450);
        }

        float stand = Noise.Smooth(spot.X / 40 + 300, spot.Y / 40 + 300);
        float cold = spot.Y / survey.Size.Y * 1.5f + height / 26 + ground.Snow * 3;
        // Stand changes slowly over the land and makes patches of one kind; variety, which differs
        // by plot, blurs their borders. At Y 0 and height 13 without snow, cold is 0.5: a fir
        // where both are 0.2 (limit 0.38), a broadleaf where both are 0.5 (limit 0.65).
        return cold > 0.2f + stand * 0.6f + variety * 0.3f
            ? (dense ? Groves.Firs : Groves.Fir, ((Colour)0x46704A).Mix(0x648850, variety))
            : (dense ? Groves.Broadleaves : Groves.Broadleaf,
                ((Colour)0x527C3C).Mix(0x8C9E48, variety * 0.6f + stand * 0.4f)
                    .Mix(0xB8903C, variety > 0.97f ? 0.55f : ground.Steppe * 0.3f));
    }

    private bool IsOasis(Vector2 spot) =>
        MathF.Max(survey.At(spot + new Vector2(35)).Desert, survey.At(spot - new Vector2(35)).Desert) > 0.1f;

    /// <summary>
    /// Where hills reach 0.75 everything is rock. Sand from 0.4 that gets no rock stays bare.
    /// </summary>
    private static (Action<MeshBuilder>, Colour)? Waste(in Campaign.Ground ground, float variety) =>
        variety < 0.25f + ground.Hills || ground.Snow > 0.2f ? (Groves.Rocks, ground.Desert > 0.1f ? 0xB89468 : 0x9C968C)
        : ground.Desert < 0.4f ? (Groves.Scrub, ((Colour)0x6C8840).Mix(0x8C8448, ground.Steppe))
        : null;

    /// <summary>
    /// Has to be enumerated just once, because each pass adds the mill's hub again.
    /// </summary>
    private IEnumerable<Thing> Outskirts(Place place)
    {
        if (place.Unit.type == EnumGlobalUnitType.Village && MapPieces.CultureOf(place.Unit.clan) is Culture.West or Culture.North)
        {
            var mill = Stand(Farm.Mill, place.Spot + new Vector2(place.Radius + 8, 6), 200, 0.42f, Colour.White);
            yield return mill;
            hubs.Add(Matrix4x4.CreateTranslation(Farm.MillHub) * mill.Place);
        }

        if (Highways.Landing(survey, place) is not { } shore)
        {
            yield break;
        }

        var pier = Scenery.Place(new Vector3(shore.X, 0, shore.Y), YawOf(shore - place.Spot));
        yield return new Thing(Model.Of(Settlements.Pier), pier, Appearance.Plain);
        // Both boats are placed relative to the pier, then carried along by its matrix, so they
        // turn with it.
        yield return new Thing(Model.Of(Cog.UnderSail), Scenery.Place(new(1, 0, 12), 80, 0.3f) * pier, new Appearance(0xD8CCB0));
        yield return new Thing(Model.Of(Waterfront.Smack), Scenery.Place(new(-2.6f, 0, 5), 10, 0.35f) * pier, new Appearance(0xB88858));
    }

    private IEnumerable<Thing> Bridges(Vector2[] road)
    {
        for (int i = 1; i < road.Length; i++)
        {
            // A bridge belongs to the tile that holds the first wet point after a dry one, so no
            // other tile builds it too.
            if (!Holds(road[i]) || !IsWet(i) || IsWet(i - 1))
            {
                continue;
            }

            // Ends at the first dry point or the road's last. With points 4 and 5 wet, i is 4,
            // landing is 6 and the span runs from 3 to 6.
            int landing = i;
            while (landing < road.Length - 1 && IsWet(landing))
            {
                landing++;
            }

            var span = road[landing] - road[i - 1];
            if (span.Length() < 20)
            {
                var bridge = Stand(Settlements.Bridge, road[i - 1] + span / 2, YawOf(span), 1, Colour.White);
                // The stretch is applied before the turn, so it follows the bridge's own length: a
                // span of 15 gives 1.5.
                yield return bridge with { Place = Matrix4x4.CreateScale(1, 1, span.Length() / 10) * bridge.Place };
            }
        }

        // The sea is not wet in this sense, as Inland must be above 0.
        bool IsWet(int at) => survey.Between(road[at]) is { ToRiver: < 0.5f, Inland: > 0 };
    }

    /// <summary>
    /// Takes the tile's own height, gullies and dunes included, not the survey's, so that things
    /// meet the ground as drawn.
    /// </summary>
    private Thing Stand(Action<MeshBuilder> build, Vector2 spot, float yaw, float scale, Colour tint) => new(
        Model.Of(build), Scenery.Place(new Vector3(spot.X, HeightAt(spot), spot.Y), yaw, scale), new Appearance(tint, Seed: yaw / 360));

    private readonly record struct Thing(Model Model, Matrix4x4 Place, Appearance Appearance);
}
