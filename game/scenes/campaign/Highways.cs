using Oathfield.Campaign;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Lays the roads between places over the land: around hills and bays, and across rivers by the shortest way.</summary>
public static class Highways
{
    private const float Step = 10;
    private const int Lanes = 25;

    /// <summary>The roads between places, then the tracks from ports to their piers.</summary>
    public static Vector2[][] All(Survey survey) =>
    [
        .. survey.Built.Roads.Select(road => Lay(survey, road)),
        .. survey.Built.Places.Select(place => Landing(survey, place) is { } shore ? new[] { place.Spot, shore } : null)
            .OfType<Vector2[]>(),
    ];

    /// <summary>The water that is nearest to a port; none for any other place.</summary>
    public static Vector2? Landing(Survey survey, Place place)
    {
        const int Ways = 24, Farthest = 80;
        for (int reach = 4; reach < Farthest && place.Unit.type == EnumGlobalUnitType.Port; reach += 2)
        {
            var lowest = Enumerable.Range(0, Ways).Select(way => MathF.SinCos(MathF.Tau * way / Ways))
                .Select(way => place.Spot + new Vector2(way.Sin, way.Cos) * reach).MinBy(survey.HeightAt);
            if (survey.HeightAt(lowest) < 0)
            {
                return lowest;
            }
        }

        return null;
    }

    /// <summary>A smooth line of points, two or three units apart.</summary>
    private static Vector2[] Lay(Survey survey, Road road)
    {
        var (from, to) = (survey.Built.Places[road.From].Spot, survey.Built.Places[road.To].Spot);
        int steps = Math.Max((int)(Vector2.Distance(from, to) / Step), 2);
        var aside = Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X)) * Step / 2;

        // The cheapest way through a lattice that lies along the straight line; a step may change its lane by one.
        float[,] cost = new float[steps + 1, Lanes];
        int[,] cameFrom = new int[steps + 1, Lanes];
        for (int lane = 0; lane < Lanes; lane++)
        {
            cost[0, lane] = lane == Lanes / 2 ? 0 : float.PositiveInfinity;
        }

        for (int step = 1; step <= steps; step++)
        {
            for (int lane = 0; lane < Lanes; lane++)
            {
                cost[step, lane] = float.PositiveInfinity;
                for (int before = Math.Max(lane - 1, 0); before <= Math.Min(lane + 1, Lanes - 1); before++)
                {
                    float sum = cost[step - 1, before] + (before == lane ? 0 : 0.3f);
                    if (sum < cost[step, lane])
                    {
                        (cost[step, lane], cameFrom[step, lane]) = (sum, before);
                    }
                }

                cost[step, lane] += Toil(survey, Spot(step, lane));
            }
        }

        var line = new Vector2[steps + 1];
        for (int step = steps, lane = Lanes / 2; step >= 0; lane = cameFrom[step--, lane])
        {
            line[step] = Spot(step, lane);
        }

        return Rounded(Rounded(line));

        Vector2 Spot(int step, int lane) => Vector2.Lerp(from, to, (float)step / steps) + aside * (lane - Lanes / 2);
    }

    private static float Toil(Survey survey, Vector2 spot)
    {
        ref readonly var ground = ref survey.At(spot);
        return (ground.Inland < 6 ? 12 : 0) + (ground.ToRiver < 5 ? 6 : 0) + survey.HeightAt(spot) * 0.2f
            + 3 * Noise.Smooth(spot.X / 30 + 500, spot.Y / 30 + 500);
    }

    /// <summary>Cuts every corner.</summary>
    private static Vector2[] Rounded(Vector2[] line) =>
        [line[0], .. line.Zip(line[1..]).SelectMany(leg => new[] { leg.First * 3 + leg.Second, leg.First + leg.Second * 3 })
            .Select(sum => sum / 4), line[^1]];
}
