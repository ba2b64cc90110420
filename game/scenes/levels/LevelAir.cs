using Weather = sc_weather_new.EnumWeather;

namespace Oathfield.Scenes;

/// <summary>Gives a built level the weather of its land, and the sky and the sun that go with both.</summary>
public sealed class LevelAir(sc_ls_castle skin) : Component
{
    private int landscape = -1;
    private Weather? weather;

    /// <summary>The sun's bearing and height; the reliefs take them by turns. Unless set, it shines aslant onto what faces -z.</summary>
    public (float Yaw, float Height)[] Hours { get; set; } = [(-128, 31)];

    /// <summary>The share of the sun that walls throw back into the shade between them.</summary>
    public float Bounce { get; set; }

    /// <summary>The camera is built after the level.</summary>
    protected override void OnStart() => skin.post_process = skin.script_game.script_camera!.main_camera;

    protected override void OnLateFrame()
    {
        var weather = skin.script_weather;
        if (!weather.Alive() || landscape == skin.landscape_index && this.weather == weather.weather)
        {
            return;
        }

        // In a room the weather is the master's.
        if (landscape != skin.landscape_index && (!Network.IsConnected || Network.IsMaster))
        {
            weather.DrawFor(skin.script_game.game_mod, (sc_weather_new.EnumWeatherType)skin.Current.weather_type);
        }

        (landscape, this.weather) = (skin.landscape_index, weather.weather);
        var (yaw, height) = Hours[(int)LevelGround.ReliefOf(landscape) % Hours.Length];
        var air = FieldAir.Of(LevelGround.ClimateOf(landscape), weather.weather).WithSun(yaw, height);
        Sky.Atmosphere = air with { SkyLight = air.SkyLight + air.Sun * Bounce, GroundLight = air.GroundLight + air.Sun * Bounce };
        if (skin.direction_light.Alive())
        {
            skin.direction_light.ShineLike(Sky.Atmosphere);
        }
    }
}
