/*
 * Builds two scenes for looking at the older landscapes and the older weather by hand. Each sets
 * up its entities once and then hands the central component to a private Keys, which reads the
 * keyboard every frame. In the field scene the keys only write the choice into the game's
 * level_info, and the sky and light are renewed when the field's own landscape_index is seen to
 * change. In the day and night scene the keys call the weather directly. There the preferences are
 * written before the weather is made.
 */
using Oathfield.Scenes;
using Climate = drel_landscape.EnumTerrainLandscape;

namespace Oathfield.Tools;

/// <summary>A battle on the older kind of ground. N changes the landscape, T its look, and G the trees.</summary>
[Scene(SceneName)]
public sealed class OlderFieldScene : BattleScene
{
    public const string SceneName = "older-field";

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(0, 5, -30), new Vector3(0, 6, 30));

    protected override void BuildLevel()
    {
        // The mode is set first, because the next line uses it to choose the entry whose start
        // window is switched off.
        Game.game_mod = EnumGameMod.CustomBattle;
        Game.game_mod_info[(int)Game.game_mod].start_window = EnumWindow.none;
        Level.spawn_points = [Ring(Vector3.Zero, 55, 8)];
        var root = new Entity("Landscape");
        root.Add(new Keys(root.Add(new sc_landscape
        {
            script_game = Game,
            script_weather = Landscapes.Weather(Game),
            direction_light = Landscapes.Sun().directional_light,
            fon_castle = Resources.Need<Template>(FieldSkins.Backdrop).Instantiate().Get<sc_fon_castle>(),
            landscape = FieldSkins.Landscapes(),
        })));
        Resources.Need<Template>(FieldSkins.LoadingPicture).Instantiate().Destroy(1);
    }

    private sealed class Keys(sc_landscape field) : Component
    {
        /// <summary>
        /// No landscape has the number -1, so the first late frame always sets the sky and the
        /// light.
        /// </summary>
        private int lit = -1;

        protected override void OnStart() => (field.script_camera, field.post_process) = (field.script_game.script_camera, Camera.Main);

        protected override void OnLateFrame()
        {
            var level = field.script_game.level_info;
            // Wraps round at the end of the list: with five landscapes, 4 is followed by 0. The
            // three looks below run 0, 1, 2, 0.
            level.landscape = Input.Pressed(Key.N) ? (level.landscape + 1) % field.landscape.Count : level.landscape;
            level.landscape_texture = Input.Pressed(Key.T) ? (level.landscape_texture + 1) % 3 : level.landscape_texture;
            level.trees ^= Input.Pressed(Key.G);
            // Compares with what the field shows, not with what the keys asked for, so the sky
            // changes together with the ground.
            if (lit != field.landscape_index)
            {
                lit = field.landscape_index;
                Sky.Atmosphere = FieldAir.Of((Climate)field.Current.weather_type, sc_weather_new.EnumWeather.sunny);
                field.SetLight();
                LookAtCastle(field.script_camera!);
            }
        }

        /// <summary>
        /// Gives the camera the castle's own heading, since the backdrop may stand elsewhere in
        /// each landscape.
        /// </summary>
        private void LookAtCastle(sc_camera2 rig) => rig.SetRotationHor(field.fon_castle!.Entity.Euler.Y);
    }
}

/// <summary>
/// A castle under the older weather. The preference "time_speed" gives the minutes a second; N skips three hours, R brings clouds
/// and then a shower, K rain at once, and P pauses.
/// </summary>
[Scene(SceneName)]
public sealed class DayAndNightScene : Scene
{
    public const string SceneName = "day-and-night";

    public override void Build()
    {
        DirectStart.SeedPreferences();
        // Writing back what was read keeps a stored value and puts 20 where there is none.
        Prefs.SetFloat(PrefKey.TimeSpeed, Prefs.GetFloat(PrefKey.TimeSpeed, 20));
        Prefs.SetInt(PrefKey.RainParticles, Prefs.GetInt(PrefKey.RainParticles, 100));
        CoreObjects.Build();
        StateObjects.InfoSimple();
        new Entity("Camera") { Tag = Camera.MainTag, Position = new Vector3(-38, 4, -72), Euler = new Vector3(-7, 24, 0) }.Add<Camera>();
        new Stronghold(new Entity("Town").Add<Scenery>(), Matrix4x4.Identity).RaiseTown();
        var weather = Resources.Need<Template>(DayAndNight.Path).Instantiate().Get<sc_weather>()!;
        // The weather's template comes without this scene's ground, so the renderer is handed over
        // here.
        weather.ground_renderer = FieldSkins.Country.Build(Climate.SummerLandscape, 0, Relief.Hills).Get<TerrainRenderer>();
        weather.Entity.Add(new Keys(weather));
    }

    private sealed class Keys(sc_weather weather) : Component
    {
        private readonly GuiStyle style = new() { FontSize = 24 };

        protected override void OnFrame()
        {
            // One key counts in a frame; if several are pressed at once, the first in this chain
            // wins.
            if (Input.Pressed(Key.N))
            {
                // Hours run from 1 to 24 here. From 21 the sum gives 23 + 1 = 24, and from 22 it
                // gives 0 + 1 = 1. Minutes go back to 0 and the third part of the time is kept.
                weather.SetTime((weather.time.X + 2) % 24 + 1, 0, weather.time.Z);
            }
            else if (Input.Pressed(Key.R))
            {
                weather.Rain();
            }
            else if (Input.Pressed(Key.K))
            {
                weather.ActivateRain();
            }
            else if (Input.Pressed(Key.P))
            {
                // Passes on whether the weather is enabled at this moment, so the key asks for
                // something else once that has changed.
                weather.StopSound(weather.Enabled);
            }
        }

        protected override void OnGui() => sc_weather.DrawText(20, 20, $"{weather.time.X}:{weather.time.Y:00}", style);
    }
}
