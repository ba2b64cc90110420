/*
 * Builds the data that dress a relief for each climate: ground pictures and colours, the distant
 * backdrop, light, weather, and the plants and stones of the woods. For makes one sample per
 * climate, and each sample takes its looks from its own helper (Meadow, Snowfield or Sands), which
 * puts the colours in layer order and hands them to Look. Layer makes the single layers, both for
 * the near ground and for the backdrop, while Forest turns names such as oak/648436 into
 * vegetation sets. Much of the meaning lies in position, so the order of climates, looks, layers
 * and sets must stay as their users index them.
 */
using static EnumFootStep;

namespace Oathfield.Scenes;

/// <summary>Summer, winter and desert: three looks of the ground and five forests for each.</summary>
public static class Climates
{
    /// <summary>The ground's pictures are this bright on average, so a colour is raised by as much.</summary>
    private const float PictureBrightness = 0.8f;

    /// <summary>
    /// Stands for the backdrop's heights in summer, and only where the relief is Mountains;
    /// elsewhere Meadow puts its dry colour there.
    /// </summary>
    private const uint FarSnow = 0xEEF2F8;

    /// <summary>It takes its colour from the ground's look.</summary>
    private const string Tussock = "tussock/FFFFFF";

    private static readonly string[] Flowers = ["flowers/F0ECDC", "flowers/E8C440", "flowers/F0ECDC", "flowers/C84434", "flowers/8C84D0"];

    /// <summary>
    /// Callers index this list with (int)climate, so its order must match EnumTerrainLandscape. A
    /// call builds new samples for all three climates even if one is wanted. The relief decides the
    /// background and, in summer, the colour of the far heights.
    /// </summary>
    public static List<drel_landscape_sample> For(Relief relief) => [Summer(relief), Winter(relief), Desert(relief)];

    /// <summary>
    /// The looks go from green towards dry: open ground is 0x5E7440 in the first, where green
    /// clearly leads, and 0x747648 in the third, where red and green are nearly level.
    /// </summary>
    private static drel_landscape_sample Summer(Relief relief) => new()
    {
        weather_type = sc_weather_new.EnumWeatherType.rain,
        light_color = Color.Hex(0xFFEBC8),
        textures =
        [
            Meadow(relief, open: 0x5E7440, dry: 0x767C4C, woods: 0x526038, lush: 0x526C3E),
            Meadow(relief, open: 0x687444, dry: 0x888454, woods: 0x566038, lush: 0x586E40),
            Meadow(relief, open: 0x747648, dry: 0x7E7852, woods: 0x68623E, lush: 0x646E44),
        ],
        forest =
        [
            Forest(["oak/648436", "oak/728C3A", "beech/7C9640", "old-oak/5C7A36"], ["old-oak/688638", "oak/748E3C"], "shrub/5E7C38",
                0x8A867E, Flowers),
            Forest(["spruce/46663E", "spruce/527040", "pine/587442"], ["pine/587442", "spruce/4C6A3E"], "shrub/54703A", 0x80807A, Flowers),
            Forest(["birch/94AA48", "birch/84A044", "spruce/4A683E"], ["birch/9AAE4C", "oak/728C3A"], "shrub/6E8A3E", 0x8E8A82, Flowers),
            Forest(["oak/B8862E", "beech/B4622A", "birch/D0AC3C", "oak/86883A"], ["old-oak/AE742C", "birch/D4B444"], "shrub/92803A",
                0x888276, Flowers),
            Forest(["beech/6A8A3C", "spruce/48663E", "oak/688438", "pine/567240"], ["cypress/4C6A3A", "old-oak/648236"], "shrub/62803A",
                0x908A7E, Flowers),
        ],
    };

    /// <summary>
    /// Only two of the eight layers differ between the looks. The second and third both use grass
    /// and earth pictures there, but the second has snow underfoot and the third grass and ground.
    /// Countryside passes these footsteps to Sward.Sow, so a change to them reaches the grass too.
    /// </summary>
    private static drel_landscape_sample Winter(Relief relief) => new()
    {
        weather_type = sc_weather_new.EnumWeatherType.snow,
        light_color = Color.Hex(0xFFEEDC),
        textures =
        [
            Snowfield(relief, Layer("snow", 0xA6B0C2, snow), Layer("snow", 0x8C909A, snow)),
            Snowfield(relief, Layer("grass", 0x9C9EA2, snow), Layer("earth", 0x827E7C, snow)),
            Snowfield(relief, Layer("grass", 0x7C7862, grass), Layer("earth", 0x686058, ground)),
        ],
        forest =
        [
            Forest(["spruce/3E5A44", "spruce/486248"], ["spruce/425E44", "pine/4C6446"], "thorn/FFFFFF", 0x84868C),
            Forest(["bare-oak/FFFFFF", "bare-birch/FFFFFF"], ["bare-oak/FFFFFF"], "thorn/FFFFFF", 0x8A8A8C),
            Forest(["spruce/3E5A44", "bare-birch/FFFFFF", "spruce/4A644A"], ["bare-birch/FFFFFF", "spruce/425E44"], "shrub/4A6044",
                0x808288),
            Forest(["pine/4A6444", "spruce/405C42"], ["pine/506846"], "shrub/4A6044", 0x8C8A88),
            Forest(["bare-oak/FFFFFF", "spruce/425E44", "pine/4C6446"], ["bare-oak/FFFFFF", "pine/4C6446"], "thorn/FFFFFF", 0x84868C),
        ],
    };

    /// <summary>
    /// Only this climate sets trees_count_max. The last argument of Sands is the layer for hollows:
    /// sand in two looks, grass in the third.
    /// </summary>
    private static drel_landscape_sample Desert(Relief relief) => new()
    {
        trees_count_max = 1,
        weather_type = sc_weather_new.EnumWeatherType.desert,
        light_color = Color.Hex(0xFFECCC),
        textures =
        [
            Sands(relief, open: 0xA48C68, hard: 0x90785C, rock: 0x826850, Layer("sand", 0xAC9670, sand)),
            Sands(relief, open: 0x9E7C5A, hard: 0x886850, rock: 0x7A543E, Layer("sand", 0xA88864, sand)),
            Sands(relief, open: 0x9C8C70, hard: 0x887A66, rock: 0x7A6E5E, Layer("grass", 0x827A54, grass)),
        ],
        forest =
        [
            Forest(["palm/6E8C3C", "palm/7E9440"], ["palm/748E3E"], "shrub/7C8448", 0x9C8466),
            Forest(["acacia/76843C", "acacia/848A42"], ["acacia/7A863E"], "thorn/FFFFFF", 0x94785A),
            Forest(["olive/7E8C5C", "cypress/506A3C", "olive/748454"], ["olive/7E8C5C"], "shrub/84885A", 0x9E8E76),
            Forest(["palm/6E8C3C", "acacia/7A863E", "olive/7E8C5C"], ["palm/748E3E", "acacia/7A863E"], "thorn/FFFFFF", 0x907256),
            Forest(["acacia/948C4A", "bare-oak/FFFFFF"], ["bare-oak/FFFFFF", "acacia/948C4A"], "thorn/FFFFFF", 0x927C62),
        ],
    };

    /// <summary>
    /// Both tussock colours are the dry one, so tall grass looks alike on open and on dry ground
    /// here. In the backdrop the order is open ground, rock, heights, woods, and only the heights
    /// depend on the relief.
    /// </summary>
    private static drel_terrain.ClassLandscapeTexture Meadow(Relief relief, uint open, uint dry, uint woods, uint lush) => Look(
        Backgrounds.PathOf(relief, drel_landscape.EnumTerrainLandscape.SummerLandscape), light: 2.5f, noise: 0.42f, [dry, dry],
        far: [open, 0x706E6A, relief == Relief.Mountains ? FarSnow : dry, 0x3E5632],
        Layer("grass", open, grass), Layer("grass", dry, grass), Layer("litter", woods, grass), Layer("earth", 0x766A56, ground),
        Layer("gravel", 0x787466, gravel), Layer("rock", 0x76746E, stone, metres: 14), Layer("sand", 0xA89C80, sand),
            Layer("grass", lush, grass));

    /// <summary>
    /// The caller gives the second and fourth layers; the other six stay the same in every look.
    /// Tall grass keeps a straw colour, so that it stands out against the snow.
    /// </summary>
    private static drel_terrain.ClassLandscapeTexture Snowfield(
        Relief relief, drel_landscape_texture_sample thin, drel_landscape_texture_sample track) => Look(
        Backgrounds.PathOf(relief, drel_landscape.EnumTerrainLandscape.WinterLandscape), light: 2.1f, noise: 0.1f, [0x8C7E5C, 0x7C7056],
        far: [0xAEB8C8, 0x5C5E66, 0xAEB8C8, 0x6E7C80],
        Layer("snow", 0xAEB8C8, snow), thin, Layer("snow", 0xA2ACBC, snow), track,
        Layer("gravel", 0x969CA8, snow), Layer("rock", 0x5C5E66, stone, metres: 14), Layer("gravel", 0x76767A, gravel),
            Layer("snow", 0xB4BECC, snow, metres: 8));

    /// <summary>
    /// The hard colour serves four layers in a row, from clay to gravel, and the backdrop's heights
    /// and woods as well, so changing it recolours most of the ground at once.
    /// </summary>
    private static drel_terrain.ClassLandscapeTexture Sands(
        Relief relief, uint open, uint hard, uint rock, drel_landscape_texture_sample hollows) => Look(
        Backgrounds.PathOf(relief, drel_landscape.EnumTerrainLandscape.DesertLandscape), light: 2.15f, noise: 0.36f, [0x847A4C, 0x706C46],
        far: [open, rock, hard, hard],
        Layer("sand", open, sand), Layer("clay", hard, ground), Layer("earth", hard, ground), Layer("earth", hard, ground),
        Layer("gravel", hard, gravel), Layer("rock", rock, stone, metres: 14), Layer("sand", 0xAC9E80, sand), hollows);

    /// <param name="tussocks">The colours of tall grass on open and on dry ground.</param>
    /// <param name="far">The background's open ground, rock, heights and woods.</param>
    /// <param name="layers">In the order of <see cref="GroundLayer"/>.</param>
    private static drel_terrain.ClassLandscapeTexture Look(
        string background, float light, float noise, uint[] tussocks, uint[] far, params drel_landscape_texture_sample[] layers) => new()
        {
            fon = background,
            light = light,
            light_random = 0.6f,
            noise = noise,
            texture_samples = layers,
            texture_samples_fon =
            [.. far.Zip(["snow", "rock", "snow", "gravel"], (colour, picture) => Layer(picture, colour, none, metres: 40))],
            grass = [new() { color = Array.ConvertAll(tussocks, colour => Color.Hex(colour) * 1.04f) }],
        };

    /// <summary>
    /// Dividing by the pictures' brightness cancels their darkening: a channel of 0.6 becomes 0.75,
    /// and a picture averaging 0.8 brings it back to 0.6. WithAlpha then sets the alpha to 1,
    /// whatever the product made of it. The tiling is a division of whole numbers, so a picture
    /// fits the land a whole number of times and meets itself where the land repeats: over 1000 m,
    /// 14 m gives 71 repeats, not 71.4.
    /// </summary>
    private static drel_landscape_texture_sample Layer(string picture, uint colour, EnumFootStep underfoot, int metres = 4) => new()
    {
        diffuse = $"ground/{picture}",
        color = (Color.Hex(colour) * (1 / PictureBrightness)).WithAlpha(1),
        physic_material = underfoot,
        tiling = LandForms.Extent / metres,
    };

    /// <summary>The sets stand in the order in which the nature recipes number them.</summary>
    private static drel_forest_sample Forest(string[] inWoods, string[] alone, string bush, uint stone, string[]? flowers = null)
    {
        // Each forest gets its own pair of materials, but within it the near and the distant grass
        // share them, so a change to one shows in both.
        Material[] blades = [new("Blades"), new("Dry blades")];
        return new drel_forest_sample
        {
            trees = [Vegetation.Set(inWoods), Vegetation.Set(alone)],
            bushes = [Vegetation.Set(bush)],
            rocks = [Vegetation.Set($"stones/{stone:X6}"), Vegetation.Set($"boulder/{stone:X6}"), Vegetation.Set($"crag/{stone:X6}")],
            grass =
            [
                new()
                {
                    // There are two sets in every climate. A forest without flowers, as in winter
                    // and the desert, repeats the tussock in second place, so that the numbering
                    // of the sets still holds.
                    objects = [Vegetation.Set(Tussock), Vegetation.Set(flowers ?? [Tussock])],
                    textures = [new() { material = blades, material_lod = blades, texture = "ground/grass" }],
                },
            ],
        };
    }
}
