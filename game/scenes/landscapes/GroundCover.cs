/*
 * Draws plants and stones near the camera without keeping a list of them. Each time it is shown,
 * Show walks the square of cells around the eye, gives each cell one spot by noise, and asks
 * Choose what grows there. Noise depends only on the cell's numbers, so the same spot bears the
 * same thing whenever the camera returns. Places are worked out in the land's coordinates and
 * moved back to the world's for drawing.
 */
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Rendering;
using Climate = drel_landscape.EnumTerrainLandscape;

namespace Oathfield.Scenes;

/// <summary>
/// The small things around the camera: drifts of tall grass and flowers, stones, low scrub. None of it is solid, so it can cover the
/// middle of a field too, and none is stored: what a cell of the land bears follows from its place and its ground.
/// </summary>
public sealed class GroundCover(drel_terrain terrain, Land land) : Renderer
{
    private const float CellSize = 3.5f;
    private const float FullReach = 80;

    private static readonly Model Grass = Model.Of(Undergrowth.Tussock);
    private static readonly Model Flowers = Model.Of(Undergrowth.FlowerBed);
    private static readonly Model Stones = Model.Of(Woods.Stones);
    private static readonly Model Shrub = Model.Of(Woods.Shrub);
    private static readonly Model Thorn = Model.Of(Woods.Thorn);
    private static readonly Colour[] Petals = [0xF0ECDC, 0xE8C440, 0xC84434, 0x8C84D0];

    public Land Land => land;

    public override void Show(RenderQueue queue)
    {
        if (terrain.GroundLook is not { } look)
        {
            return;
        }

        // Grass at 50 and a fineness of 0.8 give 80 * 0.5 * 0.8 = 32 m. Fineness above 1 adds
        // nothing, which bounds the number of cells.
        float reach = FullReach * Prefs.GetInt(PrefKey.Grass, 100) / 100 * MathF.Min(Quality.Fineness, 1);
        // Adding this to a place in the world gives the place in the land, where heights and
        // layers are looked up; only its flat part is used.
        var origin = terrain.variant_offset - terrain.Entity.Position;
        var eye = queue.View.Eye + origin.Flat;
        for (int row = Maths.FloorToInt((eye.Z - reach) / CellSize); row * CellSize < eye.Z + reach; row++)
        {
            for (int column = Maths.FloorToInt((eye.X - reach) / CellSize); column * CellSize < eye.X + reach; column++)
            {
                var (x, z) = ((column + Noise.At(column, row, 81)) * CellSize, (row + Noise.At(column, row, 82)) * CellSize);
                var place = new Vector3(x, land.HeightAt(x, z), z);
                // Full size up to 0.7 of the reach, then shrinking to nothing at its end, so that
                // plants do not pop up: with 80 m, from 56 m to 80 m.
                float grown = Maths.Ease(1, 0.7f, Vector3.Distance(place, eye) / reach);
                place -= origin.Flat;
                float chance = Noise.At(column, row, 83);
                // Choose comes last, so its lookups are made only for spots in reach and in view.
                // An empty choice has a null model and fails the pattern.
                if (grown > 0 && queue.View.Shows(place, 1.5f, out var detail, throwsShadow: false)
                    && Choose(look, x, z, chance) is ({ } model, var tint, var size))
                {
                    var world = Scenery.Place(place, chance * 7919, size * grown * float.Lerp(0.7f, 1.2f, Noise.At(column, row, 84)));
                    queue.Add(model, detail, world, new Appearance(tint, Seed: chance));
                }
            }
        }
    }

    private (Model? Model, Colour Tint, float Size) Choose(drel_terrain.ClassLandscapeTexture look, float x, float z, float chance)
    {
        var layer = land.LayerAt(x, z);
        var ground = look.texture_samples[(int)layer];
        float drift = Maths.Ease(0.45f, 0.8f, Noise.Smooth(x / 13, z / 13, 85));
        if (layer is GroundLayer.Beach or GroundLayer.Rock)
        {
            return default;
        }

        if (layer is GroundLayer.Track or GroundLayer.Gravel)
        {
            return chance < 0.3f ? (Stones, look.texture_samples[(int)GroundLayer.Gravel].color * 0.9f, 0.45f) : default;
        }

        var (climate, dry) = ((Climate)terrain.landscape, look.grass[0].color[0]);
        float bloom = Maths.Ease(0.55f, 0.8f, Noise.Smooth(x / 17, z / 17, 86));
        // The factor 0.999 keeps the index inside the array even for noise of 1: 3.996 becomes 3.
        var petals = Petals[(int)(Noise.At((int)(x / 34), (int)(z / 34), 87) * Petals.Length * 0.999f)];
        // The first matching case wins, so the order matters. In summer with drift and bloom at
        // 0.5, chance above 0.975 gives stones, below 0.006 a shrub, below 0.425 grass, above 0.6
        // flowers, and between 0.425 and 0.6 nothing.
        return climate switch
        {
            _ when chance > (climate == Climate.DesertLandscape ? 0.88f : 0.975f) =>
                (Stones, look.texture_samples[(int)GroundLayer.Rock].color, 0.7f),
            Climate.SummerLandscape when chance < 0.012f * drift => (Shrub, 0x5E7C38, 0.55f),
            Climate.SummerLandscape when chance < 0.05f + 0.75f * drift => (Grass, ground.color * 0.84f, 0.9f),
            Climate.SummerLandscape when chance > 0.95f - 0.7f * bloom => (Flowers, petals, 1.1f),
            Climate.DesertLandscape when chance < 0.03f * drift => (Shrub, 0x7C7C4A, 0.45f),
            not Climate.SummerLandscape when chance < 0.01f + 0.07f * drift => (Thorn, Colour.White, 0.7f),
            not Climate.SummerLandscape when chance < 0.05f + 0.4f * drift => (Grass, dry, 0.75f),
            _ => default,
        };
    }
}
