public partial class sc_weather_new : Component
{
    public static sc_weather_new instance { get => Singleton<sc_weather_new>.Value!; set => Singleton<sc_weather_new>.Value = value; }

    public void SetRain(bool value) => NotBuilt("sc_weather_new.SetRain");
    public enum EnumWeather { none = -1, sunny, rain, rain_hight, snow, snow_hight }
    /// <summary>
    /// Left unset, this is sunny and not none: none is -1 and the values count up from there, so
    /// sunny is 0. Code that means no weather must assign none.
    /// </summary>
    public EnumWeather weather;
}
