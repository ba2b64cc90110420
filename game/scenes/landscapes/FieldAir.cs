/*
 * Watches the terrain's climate, ground look and weather, and resets the surroundings when one of
 * them changes. OnLateFrame compares the three with what it last applied; on a difference it sows
 * the grass, sets the sky, dyes the water and turns the sunlight to match. Of works out the air
 * from the climate's clear sky and the weather, while the look of the ground gives the sun's
 * place. Of and Dye are static and need no battlefield.
 */
using Oathfield.Engine.Rendering;
using Climate = drel_landscape.EnumTerrainLandscape;
using Weather = sc_weather_new.EnumWeather;

namespace Oathfield.Scenes;

/// <summary>Gives a battlefield the sky, the haze, the hour and the grass that go with its climate, its ground and its weather.</summary>
public sealed class FieldAir(drel_terrain terrain, Relief relief) : Component
{
    private static readonly Atmosphere Summer = Atmosphere.Day with
    {
        SkyLight = new Colour(152, 178, 222).Light(1.2f),
        GroundLight = new Colour(150, 144, 116).Light(0.8f),
        Sight = 1500,
        HazeHeight = 160,
        Clouds = 0.36f,
        CloudShade = new(0.35f, 700),
    };

    /// <summary>
    /// Starts from the engine's own winter air, not from Summer, so changes to Summer do not reach
    /// it.
    /// </summary>
    private static readonly Atmosphere Winter = Atmosphere.Winter with
    {
        Sight = 1150,
        HazeHeight = 140,
        Zenith = new Colour(76, 128, 194).Light(),
        Horizon = new Colour(190, 206, 226).Light(),
        SkyLight = new Colour(164, 182, 218).Light(1.1f),
        CloudShade = new(0.35f, 700),
    };

    /// <summary>
    /// Copies Summer, so it must stand below it: static fields are set in the order of the text,
    /// and above it this would copy a value not yet set.
    /// </summary>
    private static readonly Atmosphere Desert = Summer with
    {
        Horizon = new Colour(204, 210, 210).Light(),
        Zenith = new Colour(70, 128, 192).Light(),
        GroundLight = new Colour(196, 170, 134).Light(0.9f),
        Clouds = 0.2f,
        CloudShade = new(0, 1),
    };

    /// <summary>The sun's bearing and height for each look of the ground: morning, noon, late afternoon.</summary>
    private static readonly (float Yaw, float Height)[] Hours = [(115, 33), (-150, 44), (-105, 24)];

    /// <summary>The water's colours in each climate.</summary>
    private static readonly (uint Shallows, uint Deeps)[] Seas = [(0x5A8C84, 0x264E68), (0x4C6870, 0x22384A), (0x69A59D, 0x245572)];

    /// <summary>
    /// Null until the first application, so the first frame with a ground look always counts as a
    /// change.
    /// </summary>
    private (int Landscape, int Texture, Weather Weather)? shown;

    /// <summary>
    /// May stay null, which Dye accepts. It is dyed only when the look is applied, so set it before
    /// that happens.
    /// </summary>
    public Material? Sea { get; set; }

    /// <summary>The air of a climate in some weather. Heavy rain has its own sky on top of this.</summary>
    public static Atmosphere Of(Climate climate, Weather weather)
    {
        var clear = climate switch { Climate.WinterLandscape => Winter, Climate.DesertLandscape => Desert, _ => Summer };
        // Changes in a with after Overcast or Thick win over what those set. Weather without a
        // case of its own keeps the clear air.
        return weather switch
        {
            Weather.rain => clear.Overcast(0.75f) with { Sight = 420 },
            Weather.rain_hight => clear with { Sight = 560, SkyLight = clear.SkyLight * 1.45f, GroundLight = clear.GroundLight * 1.3f },
            Weather.snow => clear.Overcast(0.6f) with { Sight = 480 },
            Weather.snow_hight => Thick(clear.Overcast(0.9f), 0xC4CCD8, 210),
            Weather.storm => Thick(clear.Overcast(0.8f), 0xBCA888, 150),
            Weather.storm_snow => Thick(clear.Overcast(1), 0xCCD4DE, 110),
            Weather.wind => clear with { Clouds = clear.Clouds + 0.1f },
            Weather.wind_hight => clear.Overcast(0.25f),
            _ => clear,
        };
    }

    public static void Dye(Material? water, Climate climate) =>
        water?.SetColor("_Shallows", Color.Hex(Seas[(int)climate].Shallows)).SetColor("_Deeps", Color.Hex(Seas[(int)climate].Deeps));

    protected override void OnLateFrame()
    {
        var now = (terrain.landscape, terrain.texture, sc_weather_new.instance.Alive() ? sc_weather_new.instance.weather : Weather.sunny);
        // Without a ground look nothing is recorded as shown, so the next frame tries again.
        if (shown == now || terrain.GroundLook is null)
        {
            return;
        }

        shown = now;
        Sward.Sow(terrain.settings.landscape_materials[0], terrain.physic_materials, terrain.variant_offset - Entity.Position);
        // The remainder lets any number of looks share the three hours: texture 4 gives 4 % 3 = 1,
        // the noon sun.
        var (air, (yaw, height)) = (Of((Climate)terrain.landscape, now.Item3), Hours[terrain.texture % Hours.Length]);
        // Mountains are seen from farther off: rain's 420 m become 567 m.
        Sky.Atmosphere = air with { SunYaw = yaw, SunHeight = height, Sight = air.Sight * (relief == Relief.Mountains ? 1.35f : 1) };
        terrain.SetPostProcessing();
        Dye(Sea, (Climate)terrain.landscape);
        if (drel_light.instance.Alive() && drel_light.instance.directional_light.Alive())
        {
            // Comes after Sky.Atmosphere is set, because the light takes its values from there.
            drel_light.instance.directional_light.ShineLike(Sky.Atmosphere);
        }
    }

    /// <summary>Air so full of snow or sand that it has that colour and lets little of the sun through.</summary>
    private static Atmosphere Thick(Atmosphere air, Colour colour, float sight) => air with
    {
        Horizon = colour.Light(),
        Glow = colour.Light(1.1f),
        Zenith = colour.Light(0.8f),
        SkyLight = colour.Light(1.1f),
        Sight = sight,
        HazeHeight = 600,
        CloudShade = new(0, 1),
    };
}
