/*
 * Turns the state of an sc_weather into the stage's atmosphere, sunlight and wetness late in each
 * frame. Build makes the tree of entities, gives sc_weather its four sky sets and hands it to a
 * DayAndNight on the same root. The two then share the sky_box material: its two texture slots and
 * _Blend say which sets show, and Side and Clouded read them back as colours and cloud cover.
 */
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// The older weather's template, and its painter. The stage's sky is reckoned and has no walls, so each of a set's six pictures
/// gives it one colour: front the horizon, back the glow, left the light of the sky, right the sun, up the zenith, down the ground.
/// </summary>
public sealed class DayAndNight(sc_weather weather) : Component
{
    public const string Path = "weather/day-and-night";

    /// <summary>
    /// Indexed by side, then by slot: Sides[3][1] is _RightTex2. The numbers passed to Side in
    /// OnLateFrame rely on this order.
    /// </summary>
    private static readonly string[][] Sides = Array.ConvertAll(
        ["Front", "Back", "Left", "Right", "Up", "Down"], side => new[] { $"_{side}Tex1", $"_{side}Tex2" });

    private float Blend => weather.sky_box.GetFloat("_Blend");

    protected override void OnLateFrame()
    {
        // The fraction stays below one hour while time.Y plus the timer is under 61: 7, 30 and 0.5
        // give 7 + 30.5 / 61 = 7.5.
        float hour = weather.time.X + (weather.time.Y + weather.timer) / 61;
        // SunHeight peaks at 48 at hour 12.5, and its cosine falls to zero at hours 3 and 22; the
        // floor of 7 keeps the sun up all night. Clouds follow the blend: a quarter of the way
        // from a clear set to the cloudy one gives 0.38 + 0.62 * 0.25 = 0.535.
        var air = Atmosphere.Day with
        {
            SunYaw = hour * 15,
            SunHeight = MathF.Max(48 * MathF.Cos((hour - 12.5f) / 19 * MathF.PI), 7),
            Horizon = Side(0) * ((Colour)weather.script_fog!.color).Light(),
            Glow = Side(1),
            SkyLight = Side(2) * 1.15f,
            Zenith = Side(4),
            GroundLight = Side(5) * 0.7f,
            Sight = 1300,
            HazeHeight = 160,
            Clouds = float.Lerp(0.38f, 1, Clouded(0) * (1 - Blend) + Clouded(1) * Blend),
        };
        Sky.Atmosphere = air;
        weather.light_0.ShineLike(air);
        // Set after ShineLike, so that the right-hand picture has the last word on the sun's
        // colour.
        weather.light_0.Color = new Color(Vector4.SquareRoot(new Vector4(Side(3), 1)));

        // Without a living ground the stage counts as dry, and a wetness of 0 also switches the
        // rain keyword off.
        float wet = weather.ground_renderer.Alive() ? weather.ground_renderer.OwnMaterial.GetVector("_SpecColor").X : 0;
        Shaders.SetFloat("_Rain", wet);
        Shaders.SetKeyword("_RAINTOGGLE_ON", wet > 0);
    }

    [Resource(Path)]
    private static Entity Build()
    {
        var root = new Entity("Weather");
        var drops = Resources.Need<Template>("effects/rain").Instantiate(root);
        (drops.Name, drops.Active) = ("Rain", false);

        // It hangs well above the camera, and its drops never leave their box, which must reach down past it.
        drops.Get<ParticleSystem>()!.Area = new(24, 32, 24);
        var haze = root.AddChild("Fog");
        string[] claps = ["near", "far", "far", "near", "far", "near"];
        var weather = root.Add(new sc_weather
        {
            sky_box = new Material("Sky"),
            sky_box_day = Set(0, 0xBCD4E2, 0xFFEAC4, 0x98B2DE, 0xFFEBC8, 0x427CBE, 0x969074),
            sky_box_evening = Set(1, 0xDEB0A0, 0xFFC47C, 0x8A92D0, 0xFFB874, 0x465C98, 0x8A707C),
            sky_box_night = Set(2, 0x343E52, 0x404C68, 0x7884A8, 0xA0B4E6, 0x161E34, 0x505870),
            sky_box_clouds = Set(3, 0x9AA2AA, 0xA4A8AC, 0x98A0B0, 0x9098A0, 0x6C7684, 0x787A74),
            color_thunder = [new(1.6f, 1.6f, 1.9f), new(2, 2, 2.2f)],
            light_0 = root.AddChild("Sun").Add<Light>(),
            light_1 = root.AddChild("Second light").Add(new Light { Shadows = false }),
            audio_source = root.Add(new AudioSource { Spatial = false, Loop = true }),
            audio_source_thunder = root.Add(new AudioSource { Spatial = false }),
            sound_rain = BattleTables.Clip("rain"),
            sound_thunder = Array.ConvertAll(claps, clap => BattleTables.Clip($"thunder-{clap}")),
            script_fog = haze.Add(new sc_fog
            {
                mesh_renderer = haze.Add<MeshRenderer>(),
                morning_color = Color.Hex(0xFFE8DC),
                day_color = Color.White,
                evening_color = Color.Hex(0xFFF0E8),
                night_color = Color.Hex(0xE0E8FF),
            }),
        });
        return root.Add(new DayAndNight(weather)).Entity;
    }

    private static sc_weather.ClassSkyBox Set(int number, uint front, uint back, uint left, uint right, uint up, uint down)
    {
        return new()
        {
            _index = number,
            tex_front = Plain(front), tex_back = Plain(back), tex_left = Plain(left),
            tex_right = Plain(right), tex_up = Plain(up), tex_down = Plain(down),
        };

        static Texture Plain(uint colour) => Texture.Filled(1, 1, Color.Hex(colour));
    }

    /// <summary>
    /// An empty slot counts as white, so Side has a pixel to read.
    /// </summary>
    private Texture Picture(int side, int slot) => weather.sky_box.GetTexture(Sides[side][slot]) ?? Texture.White;

    private float Clouded(int slot) => Picture(0, slot) == weather.sky_box_clouds.tex_front ? 1 : 0;

    /// <summary>
    /// Mixes the two pixels before Light() converts them; one pixel is enough because Set fills 1
    /// by 1 textures. The material's tint then scales the result.
    /// </summary>
    private Vector3 Side(int side) =>
        ((Colour)Maths.Lerp(Picture(side, 0).GetPixel(0, 0), Picture(side, 1).GetPixel(0, 0), Blend)).Light()
        * weather.sky_box.Color.Channels.AsVector3();
}
