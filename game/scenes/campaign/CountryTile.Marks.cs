/*
 * Paints roads, rivers, fields and places into a square of pixels that covers the tile and a rim
 * around it. The constructor does all the writing: roads first, through Pave, then the rest,
 * because fields keep clear of the roads already painted. After that the pixels are only read, by
 * IsTaken when things are planted and by ToMaterial for the shader.
 */
using System.Runtime.CompilerServices;
using Oathfield.Campaign;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

internal sealed partial class CountryTile
{
    /// <summary>What people and rivers have done to a tile, one pixel to the unit, as the country's shader reads it.</summary>
    private sealed class Marks
    {
        /// <summary>A field is judged at its middle, which may lie beyond the tile.</summary>
        private const int Rim = 8;
        /// <summary>
        /// 128 + 2 * 8 = 144 pixels a side.
        /// </summary>
        private const int Wide = Side + 2 * Rim;
        private const float RoadReach = 4;

        /// <summary>
        /// X is nearness to a road, Y to a river, Z the share of field and W nearness to a place.
        /// All start at 0, on which the maxima below rely.
        /// </summary>
        private readonly Vector4[] pixels = new Vector4[Wide * Wide];
        private readonly Vector2 origin;

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public Marks(Survey survey, Vector2 corner, List<Place> places)
        {
            origin = corner - new Vector2(Rim);
            foreach (var road in survey.Roads)
            {
                for (int i = 1; i < road.Length; i++)
                {
                    Pave(road[i - 1], road[i]);
                }
            }

            for (int i = 0; i < pixels.Length; i++)
            {
                var spot = SpotOf(i % Wide, i / Wide);
                var ground = survey.Between(spot);
                ref var pixel = ref pixels[i];
                pixel.X *= Noise.Ease(ground.Inland / 4);
                // 0.5 at a distance of 0 and 0 at 6 units; further off it is negative, which Byte
                // clamps.
                pixel.Y = 0.5f - ground.ToRiver / 12;
                // The least of three margins decides: shore, river and road. A road value of 0.5
                // leaves (6 - 4.5) / 4, about 0.38, and from 0.67 nothing grows. Desert, snow or
                // mountains begin to count at 0.04 and rule fields out at 0.24.
                float arable = Maths.Clamp01(MathF.Min(MathF.Min(ground.Inland - 8, ground.ToRiver - 4), 6 - 9 * pixel.X) / 4)
                    * Maths.Clamp01(1.2f - 5 * MathF.Max(ground.Desert, MathF.Max(ground.Snow, ground.Mountains)));
                foreach (var place in places)
                {
                    // Negative inside the place.
                    float beyond = Vector2.Distance(spot, place.Spot) - place.Radius * MapPieces.PlaceScale;
                    float reach = place.Unit.type == EnumGlobalUnitType.Village ? 26 : 1.9f * place.Radius;
                    float patchy = Maths.Ease(0.3f, 0.45f, Noise.Smooth(spot.X / 24 + 900, spot.Y / 24 + 900));
                    // Fields start 4 units out, are full from 7 and fade over the last quarter of
                    // the reach: for a village, from 19.5 to 26. The maximum keeps neighbouring
                    // places from adding up.
                    pixel.Z = MathF.Max(pixel.Z, arable * Maths.Clamp01((beyond - 4) / 3) * Maths.Clamp01(4 - 4 * beyond / reach) * patchy);
                    pixel.W = MathF.Max(pixel.W, 0.6f - beyond / 8);
                }
            }
        }

        /// <summary>Whether a tree of a radius would stand on a road, in a river, a field or a town.</summary>
        public bool IsTaken(Vector2 spot, float radius)
        {
            foreach (var way in (ReadOnlySpan<Vector2>)[default, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
            {
                // A spot beyond the pixels is judged by the nearest one at the edge.
                var at = Vector2.Clamp(spot + way * radius - origin, Vector2.Zero, new Vector2(Wide - 1));
                // One channel at its limit is enough. The limits mean about 1.8 units from a
                // road's middle inland, 0.7 from a river and 4.4 from a place.
                if (!Vector4.LessThanAll(pixels[(int)at.Y * Wide + (int)at.X], new Vector4(0.55f, 0.44f, 0.3f, 0.05f)))
                {
                    return true;
                }
            }

            return false;
        }

        public Material ToMaterial()
        {
            byte[] bytes = new byte[pixels.Length * 4];
            for (int i = 0; i < bytes.Length; i++)
            {
                // Four bytes to a pixel, in the order X, Y, Z, W: byte 6 is Z of pixel 1.
                bytes[i] = Byte(pixels[i / 4][i % 4]);
            }

            return new Material("Country") { MainTexture = new Texture(Wide, Wide, bytes) }
                .SetVector("_Area", new Vector4(origin, Wide, 0));
        }

        private Vector2 SpotOf(int x, int y) => origin + new Vector2(x + 0.5f, y + 0.5f);

        private void Pave(Vector2 from, Vector2 to)
        {
            var least = Vector2.Max(Vector2.Min(from, to) - origin - new Vector2(RoadReach), Vector2.Zero);
            var most = Vector2.Min(Vector2.Max(from, to) - origin + new Vector2(RoadReach), new Vector2(Wide - 1));
            // For a stretch that misses the tile, least exceeds most on some axis and nothing is
            // painted.
            for (int y = (int)least.Y; y <= most.Y && least.X <= most.X; y++)
            {
                for (int x = (int)least.X; x <= most.X; x++)
                {
                    float along = Maths.Clamp01(Vector2.Dot(SpotOf(x, y) - from, to - from) / Vector2.DistanceSquared(from, to));
                    ref float nearness = ref pixels[y * Wide + x].X;
                    // 1 on the middle line, 0.5 at 2 units, and no change from 4 units on.
                    nearness = MathF.Max(nearness, 1 - Vector2.Distance(SpotOf(x, y), Vector2.Lerp(from, to, along)) / RoadReach);
                }
            }
        }
    }
}
