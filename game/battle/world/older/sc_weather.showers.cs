// A shower: an hour of clouds, then rain with thunder and lightning, and a ground that gets wet and dries again.
public partial class sc_weather
{
    /// <summary>
    /// Applied once a frame whatever its length, so a dry ground takes about 1000 frames to soak.
    /// </summary>
    private const float WettingPerTick = 0.001f;
    private const float VolumePerSecond = 0.1f;
    /// <summary>
    /// Compared with a squared distance, so colours count as equal when about 0.00001 apart.
    /// </summary>
    private const float SameTint = 1e-10f;

    /// <summary>
    /// The length of one game hour in seconds: a time_speed of 2 minutes a second gives 30. At a
    /// speed of 0 it is infinite, and the clouds never turn to rain.
    /// </summary>
    private float CloudSeconds => 60 / time_speed;

    public void Rain()
    {
        audio_source.Play(sound_rain, 0);
        // Two to four hours counted from the first cloud. As the first hour is dry, one to three
        // remain for the rain.
        rain_wtm = CloudSeconds * Rand.Range(2f, 4f);
        rain = true;
    }

    /// <summary>A shower that is in full flow at once.</summary>
    public void ActivateRain()
    {
        Rain();
        (ground_color, rain_wait_timer) = (1, CloudSeconds);
        // The wait already stands at one hour, so the next frame goes straight to Pour.
        ShowWetness();
        // At night the sky and light stay as they are, as in RunShower.
        if (_time != _Time.night)
        {
            light_strength = light_str_max = light_str_clouds;
            // At blend 0 the first set of pictures is the one seen, so the clouds go into that set
            // and appear without a change-over.
            blend = blend_max = 0;
            SetSkyBox1(sky_box_clouds);
        }
    }

    /// <summary>Pauses the whole weather, or lets it go on.</summary>
    public void StopSound(bool activate)
    {
        Enabled = !activate;
        if (activate)
        {
            // Remembered so that going on restarts the rain's sound only if it was playing. A clap
            // that was cut off is not resumed.
            sound_play = audio_source.IsPlaying;
            audio_source.Stop();
            audio_source_thunder.Stop();
        }
        else if (sound_play)
        {
            audio_source.Play();
        }
    }

    private static bool Same(Color one, Color other) => (one - other).Channels.LengthSquared() < SameTint;

    private void SoakOrDry()
    {
        if (ground_renderer.Alive() && ground != Steady)
        {
            float goal = ground == Soaking ? 1 : 0;
            ground_color = Maths.MoveTowards(ground_color, goal, WettingPerTick);
            // MoveTowards lands exactly on the goal, so the equality holds; Steady then ends the
            // updates of the material.
            ground = ground_color == goal ? Steady : ground;
            ShowWetness();
        }
    }

    private void ShowWetness()
    {
        if (ground_renderer.Alive())
        {
            ground_renderer.OwnMaterial.SetColor("_SpecColor", new Color(ground_color, ground_color, ground_color));
        }
    }

    private void RunShower()
    {
        if (rain_ob.Alive() && camera_ob.Alive())
        {
            rain_ob.Position = camera_ob.Position + Vector3.Up * 10;
        }

        rain_wait_timer += Time.Delta;
        // SetSkyBox ignores a request in the middle of a change, so it is repeated each frame
        // until the clouds are in.
        if (_time != _Time.night && index != sky_box_clouds._index)
        {
            light_str_max = light_str_clouds;
            SetSkyBox(sky_box_clouds);
        }

        if (rain_wait_timer > CloudSeconds)
        {
            Pour();
        }

        // The volume falls only once the time is up and no thunder is left, because the earlier
        // tests guard the subtraction. The shower ends when it reaches 0; from 0.2 that takes 2
        // seconds.
        if (rain_wait_timer > rain_wtm && !thunder && (audio_source.Volume -= Time.Delta * VolumePerSecond) <= 0)
        {
            ShowDrops(false);
            (audio_source.Volume, rain_wait_timer, ground, rain) = (0, 0, Drying, false);
        }
    }

    private void Pour()
    {
        // With no particles the rain is unseen, but it still sounds and wets the ground.
        ShowDrops(rain_particles > 0);
        ground = Soaking;
        if (audio_source.Volume < rain_volume && rain_wait_timer < rain_wtm)
        {
            audio_source.Volume += Time.Delta * VolumePerSecond;
        }

        // The next roll comes after a whole number of seconds from 0 to 4.
        if ((rain_timer += Time.Delta) > rain_timer_max)
        {
            (rain_timer, rain_timer_max) = (0, Rand.Range(0, 5));
            if (Rand.Chance(50) && !thunder)
            {
                Clap();
            }
        }

        // Tested before Flash, which would pick a new tint as soon as the sky is back at its own.
        // A clap without lightning never changes the tint and ends with its sound.
        if (thunder && !audio_source_thunder.IsPlaying && Same(sky_box.Color, color_defuze))
        {
            thunder = thunder_light = false;
        }

        if (thunder_light)
        {
            Flash();
        }
    }

    private void Clap()
    {
        // Sounds 0, 3 and 5 come with lightning, so the order of sound_thunder matters.
        int clap = Rand.Range(0, sound_thunder.Length);
        (thunder, thunder_light) = (true, clap is 0 or 3 or 5);
        if (thunder_light)
        {
            thunder_color_random = Rand.Pick(color_thunder);
            (tls_random, tls_defuze, tl_speed) = (light_strength + Rand.Range(0.1f, 0.5f), light_strength, Rand.Range(30, 300));
        }

        audio_source_thunder.Clip = sound_thunder[clap];
        audio_source_thunder.Play();
    }

    /// <summary>The sky flickers between its own tint and the lightning's for as long as the clap lasts.</summary>
    private void Flash()
    {
        // The step is capped at the whole way: with 0.02 seconds a speed of 30 covers 0.6 of it,
        // and 300 all of it.
        sky_box.Color = Maths.Lerp(sky_box.Color, thunder_color_random, MathF.Min(Time.Delta * tl_speed, 1));
        // Back at its own tint, the sky heads for another random colour; once that is reached, the
        // branch below sends it home. The sun's goal also goes back there and is not raised again,
        // so the light flares once a clap.
        if (Same(sky_box.Color, color_defuze))
        {
            thunder_color_random = Rand.Pick(color_thunder);
        }
        else if (Same(sky_box.Color, thunder_color_random))
        {
            (thunder_color_random, tls_random) = (color_defuze, tls_defuze);
        }

        light_strength = Maths.Lerp(light_strength, tls_random, MathF.Min(Time.Delta * tl_speed * 10, 1));
    }

    private void ShowDrops(bool shown)
    {
        if (rain_ob.Alive())
        {
            rain_ob.Active = shown;
        }
    }
}
