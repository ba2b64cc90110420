using static EnumFootStep;

namespace Oathfield.Scenes;

/// <summary>Summer, winter and desert: three looks of the ground and five forests for each.</summary>
public static class Climates
{
    /// <summary>The ground's pictures are this bright on average, so a colour is raised by as much.</summary>
    private const float PictureBrightness = 0.8f;

    private const uint FarSnow = 0xEEF2F8;

    /// <summary>It takes its colour from the ground's look.</summary>
    private const string Tussock = "tussock/FFFFFF";

    private static readonly string[] Flowers = ["flowers/F0ECDC", "flowers/E8C440", "flowers/F0ECDC", "flowers/C84434", "flowers/8C84D0"];

    public static List<drel_landscape_sample> For(Relief relief) => [Summer(relief), Winter(relief), Desert(relief)];

    private static drel_landscape_sample Summer(Relief relief) => new()
    {
        weather_type = sc_weather_new.EnumWeatherType.rain,
        light_color = Color.Hex(0xFFEBC8),
        textures =
        [
            Meadow(relief, open: 0x667E3E, dry: 0x84894A, woods: 0x546636, lush: 0x557339),
            Meadow(relief, open: 0x76833F, dry: 0x9C9656, woods: 0x5C6A36, lush: 0x607A3C),
            Meadow(relief, open: 0x7E7E44, dry: 0x9A8650, woods: 0x6E6238, lush: 0x68723E),
        ],
        forest =
        [
            Forest(["oak/648436", "oak/728C3A", "beech/7C9640", "old-oak/5C7A36"], ["old-oak/688638", "oak/748E3C"], "shrub/5E7C38", 0x9E9A92, Flowers),
            Forest(["spruce/46663E", "spruce/527040", "pine/587442"], ["pine/587442", "spruce/4C6A3E"], "shrub/54703A", 0x94948E, Flowers),
            Forest(["birch/94AA48", "birch/84A044", "spruce/4A683E"], ["birch/9AAE4C", "oak/728C3A"], "shrub/6E8A3E", 0xA4A098, Flowers),
            Forest(["oak/B8862E", "beech/B4622A", "birch/D0AC3C", "oak/86883A"], ["old-oak/AE742C", "birch/D4B444"], "shrub/92803A", 0x9C968A, Flowers),
            Forest(["beech/6A8A3C", "spruce/48663E", "oak/688438", "pine/567240"], ["cypress/4C6A3A", "old-oak/648236"], "shrub/62803A", 0xA8A294, Flowers),
        ],
    };

    private static drel_landscape_sample Winter(Relief relief) => new()
    {
        weather_type = sc_weather_new.EnumWeatherType.snow,
        light_color = Color.Hex(0xFFEEDC),
        textures =
        [
            Snowfield(relief, Layer("snow", 0xD8DEE8, snow), Layer("snow", 0xB4B6BC, snow)),
            Snowfield(relief, Layer("grass", 0xBCBAB4, snow), Layer("earth", 0x9A948E, snow)),
            Snowfield(relief, Layer("grass", 0x8E8668, grass), Layer("earth", 0x6E6256, ground)),
        ],
        forest =
        [
            Forest(["spruce/3E5A44", "spruce/486248"], ["spruce/425E44", "pine/4C6446"], "thorn/FFFFFF", 0x84868C),
            Forest(["bare-oak/FFFFFF", "bare-birch/FFFFFF"], ["bare-oak/FFFFFF"], "thorn/FFFFFF", 0x8A8A8C),
            Forest(["spruce/3E5A44", "bare-birch/FFFFFF", "spruce/4A644A"], ["bare-birch/FFFFFF", "spruce/425E44"], "shrub/4A6044", 0x808288),
            Forest(["pine/4A6444", "spruce/405C42"], ["pine/506846"], "shrub/4A6044", 0x8C8A88),
            Forest(["bare-oak/FFFFFF", "spruce/425E44", "pine/4C6446"], ["bare-oak/FFFFFF", "pine/4C6446"], "thorn/FFFFFF", 0x84868C),
        ],
    };

    private static drel_landscape_sample Desert(Relief relief) => new()
    {
        trees_count_max = 1,
        weather_type = sc_weather_new.EnumWeatherType.desert,
        light_color = Color.Hex(0xFFECCC),
        textures =
        [
            Sands(relief, open: 0xC8AA76, hard: 0xB8986A, rock: 0xA07E5C, Layer("sand", 0xD0B482, sand)),
            Sands(relief, open: 0xBE9060, hard: 0xA87A54, rock: 0x96603E, Layer("sand", 0xC89E6C, sand)),
            Sands(relief, open: 0xBCA880, hard: 0xA8967A, rock: 0x968670, Layer("grass", 0xA0955E, grass)),
        ],
        forest =
        [
            Forest(["palm/6E8C3C", "palm/7E9440"], ["palm/748E3E"], "shrub/7C8448", 0xB89A74),
            Forest(["acacia/76843C", "acacia/848A42"], ["acacia/7A863E"], "thorn/FFFFFF", 0xB08C66),
            Forest(["olive/7E8C5C", "cypress/506A3C", "olive/748454"], ["olive/7E8C5C"], "shrub/84885A", 0xBCA888),
            Forest(["palm/6E8C3C", "acacia/7A863E", "olive/7E8C5C"], ["palm/748E3E", "acacia/7A863E"], "thorn/FFFFFF", 0xA88462),
            Forest(["acacia/948C4A", "bare-oak/FFFFFF"], ["bare-oak/FFFFFF", "acacia/948C4A"], "thorn/FFFFFF", 0xAC9070),
        ],
    };

    private static drel_terrain.ClassLandscapeTexture Meadow(Relief relief, uint open, uint dry, uint woods, uint lush) => Look(
        Backgrounds.PathOf(relief, drel_landscape.EnumTerrainLandscape.SummerLandscape), light: 2.5f, noise: 0.42f, [open, dry],
        far: [open, 0x84827C, relief == Relief.Mountains ? FarSnow : dry, 0x3E5632],
        Layer("grass", open, grass), Layer("grass", dry, grass), Layer("litter", woods, grass), Layer("earth", 0x86725A, ground),
        Layer("gravel", 0x868072, gravel), Layer("rock", 0x86847E, stone, metres: 14), Layer("sand", 0xC4B490, sand), Layer("grass", lush, grass));

    private static drel_terrain.ClassLandscapeTexture Snowfield(Relief relief, drel_landscape_texture_sample thin, drel_landscape_texture_sample track) => Look(
        Backgrounds.PathOf(relief, drel_landscape.EnumTerrainLandscape.WinterLandscape), light: 2, noise: 0.06f, [0xA89A74, 0x968A6C],
        far: [0xDCE2EC, 0x70727A, 0xDCE2EC, 0x8E9C9C],
        Layer("snow", 0xDCE2EC, snow), thin, Layer("snow", 0xD0D6E0, snow), track,
        Layer("gravel", 0xB4B8C0, snow), Layer("rock", 0x70727A, stone, metres: 14), Layer("gravel", 0x8E8E90, gravel), Layer("snow", 0xE0E6EE, snow, metres: 8));

    private static drel_terrain.ClassLandscapeTexture Sands(Relief relief, uint open, uint hard, uint rock, drel_landscape_texture_sample hollows) => Look(
        Backgrounds.PathOf(relief, drel_landscape.EnumTerrainLandscape.DesertLandscape), light: 2.5f, noise: 0.2f, [0xB0A064, 0x968C58],
        far: [open, rock, hard, hard],
        Layer("sand", open, sand), Layer("clay", hard, ground), Layer("earth", hard, ground), Layer("earth", hard, ground),
        Layer("gravel", hard, gravel), Layer("rock", rock, stone, metres: 14), Layer("sand", 0xD2BE94, sand), hollows);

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
        texture_samples_fon = [.. far.Zip(["snow", "rock", "snow", "gravel"], (colour, picture) => Layer(picture, colour, none, metres: 40))],
        grass = [new() { color = Array.ConvertAll(tussocks, colour => Color.Hex(colour) * 1.12f) }],
    };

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
                    objects = [Vegetation.Set(Tussock), Vegetation.Set(flowers ?? [Tussock])],
                    textures = [new() { material = blades, material_lod = blades, texture = "ground/grass" }],
                },
            ],
        };
    }
}
