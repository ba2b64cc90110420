using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>
/// Shows landscapes without a battle. The preferences "landscape" (0..11), "texture", "forest", "variant" and "sky" (a weather's
/// number) choose the first; N goes to the next landscape, T to the next ground and forest, K to the next weather, Q and E turn,
/// W walks, and H changes between a soldier's eyes and a bird's.
/// </summary>
[Scene("Landscapes")]
public sealed class LandscapeViewer : Scene
{
    public override void Build()
    {
        DirectStart.SeedPreferences();
        Prefs.SetInt(PrefKey.Storm, 50);
        Layers.Apply();
        CoreObjects.Build();
        StateObjects.InfoSimple();
        var camera = new Entity("Camera") { Tag = Camera.MainTag, Position = new Vector3(0, 0, -40) };
        camera.Add<Camera>();
        camera.Add(new Visitor(Landscapes.Build(null)));
    }

    private sealed class Visitor(drel_landscape selector) : Component
    {
        private const float EyeHeight = 1.75f;
        private const float BirdHeight = 32;
        private const int Weathers = 9;

        private int landscape = Prefs.GetInt(PrefKey.Landscape);
        private int texture = Prefs.GetInt("texture");
        private int forest = Prefs.GetInt("forest");
        private float yaw;
        private bool flies;

        protected override void OnStart()
        {
            Rebuild();
            sc_weather_new.instance.Weather((sc_weather_new.EnumWeather)Prefs.GetInt("sky"));
        }

        protected override void OnFrame()
        {
            if (Input.Pressed(Key.N) || Input.Pressed(Key.T))
            {
                landscape = (landscape + (Input.Pressed(Key.N) ? 1 : 0)) % selector.landscapes.Length;
                (texture, forest) = Input.Pressed(Key.T) ? ((texture + 1) % 3, (forest + 1) % 5) : (texture, forest);
                Rebuild();
            }

            if (Input.Pressed(Key.K))
            {
                sc_weather_new.instance.weather = (sc_weather_new.EnumWeather)(((int)sc_weather_new.instance.weather + 1) % Weathers);
            }

            flies ^= Input.Pressed(Key.H);
            yaw += (Input.Held(Key.E) ? 1 : 0) - (Input.Held(Key.Q) ? 1 : 0);
            Entity.Euler = new Vector3(flies ? 14 : 0, yaw, 0);
            var place = Entity.Position.Flat + (Input.Held(Key.W) ? Entity.Forward.Flat * 0.5f : Vector3.Zero);
            if (nc_terrain_info.FindGround(place, Layers.Static, out var ground))
            {
                Entity.Position = ground.Point + Vector3.Up * (flies ? BirdHeight : EyeHeight);
            }
        }

        private void Rebuild()
        {
            selector.CreateLandscape(landscape, 0, Prefs.GetInt("variant"), texture, forest, 0, 4);
            var (sun, terrain) = (drel_light.instance.directional_light!, selector.script_terrain!);
            (sun.Intensity, sun.Color) = (terrain.GetLightIntensity() - terrain.GetLightRandom() / 2, terrain.Climate!.light_color);
        }
    }
}
