namespace Oathfield.Engine.Rendering;

// From the scene's lights, sky and weather to the values that the shaders take.
public sealed partial class RenderSystem
{
    private const float SunPerIntensity = 1.45f;
    private const float LampPerIntensity = 1.6f;
    private const float GustSpeed = 1.7f;
    private const float CalmSway = 0.12f;
    private const int LeastLodWithLamps = 200;

    private static readonly int[] ShadowTexels = [1024, 1536, 2048, 4096];

    private readonly Lighting lighting = new();
    private (Atmosphere? Clear, float Overcast, Atmosphere Clouded) lastAir;
    private double gusts;

    private static Vector3 LightOf(Light light) => ((Colour)light.Color).Light(MathF.Max(light.Intensity, 0));

    private static float Allowed(string offSwitch) => Shaders.HasKeyword(offSwitch) ? 0 : 1;

    private void Illuminate(Camera camera)
    {
        lighting.Reset(camera.Atmosphere ?? SceneAir());
        lighting.Time = Time.Now;
        lighting.Finish = new Vector4(
            Allowed("_NORMALMAPTOGGLE_OFF"), Allowed("_SMOOTHNESSTOGGLE_OFF"), Allowed("_METALLICTOGGLE_OFF"),
                Allowed("_OCCLUSIONTOGGLE_OFF"));
        float sway = CalmSway * Shaders.GetFloat("_WindTurbulence", 1);
        lighting.Wind = new Vector3(sway, Shaders.HasKeyword("_DYNAMIC_VEGETATION_ON") ? sway : 0, (float)(gusts % (Math.Tau * 100)));
        if (Shaders.MaximumLod >= LeastLodWithLamps)
        {
            ChooseLamps(camera);
        }

        var (shadows, resolution) = (true, 2);
        if (camera.Atmosphere is null)
        {
            lighting.Wetness = Shaders.HasKeyword("_RAINTOGGLE_ON") && Shaders.GetInt("_Rain_Effect", 1) != 0
                ? Shaders.GetFloat("_Rain")
                : 0;
            var sun = BrightestSun(camera);
            if (sun.Alive())
            {
                (lighting.SunDirection, lighting.Sun) = (-sun.Entity.Forward, LightOf(sun) * SunPerIntensity);
                (shadows, resolution) = (sun.Shadows, Math.Clamp(sun.ShadowResolution, 0, ShadowTexels.Length - 1));
            }
        }

        if (shadows && Quality.Shadows)
        {
            Queue.View.CastShadows(lighting.SunDirection, camera.ShadowReach, ShadowTexels[resolution]);
        }
    }

    private Atmosphere SceneAir()
    {
        var (clear, overcast) = (Sky.Atmosphere, Sky.Material?.GetFloat("_Overcast") ?? 0);
        if (!ReferenceEquals(clear, lastAir.Clear) || overcast != lastAir.Overcast)
        {
            lastAir = (clear, overcast, clear.Overcast(overcast));
        }

        return lastAir.Clouded;
    }

    private Light? BrightestSun(Camera camera)
    {
        Light? sun = null;
        foreach (var light in Lights)
        {
            if (light.Kind == LightKind.Directional && camera.Layers.Has(light.Entity.Layer)
                && (!sun.Alive() || light.Intensity > sun.Intensity))
            {
                sun = light;
            }
        }

        return sun;
    }

    /// <summary>Takes the point lights whose reach comes nearest to the camera.</summary>
    private void ChooseLamps(Camera camera)
    {
        Span<float> gaps = stackalloc float[Lighting.MostLamps];
        gaps.Fill(float.MaxValue);
        foreach (var light in Lights)
        {
            if (light.Kind != LightKind.Point || light.Range <= 0 || !Queue.View.Shows(light.Entity.Position, light.Range, out _))
            {
                continue;
            }

            int furthest = 0;
            for (int i = 1; i < gaps.Length; i++)
            {
                furthest = gaps[i] > gaps[furthest] ? i : furthest;
            }

            float gap = Vector3.Distance(light.Entity.Position, camera.Entity.Position) - light.Range;
            if (gap < gaps[furthest])
            {
                gaps[furthest] = gap;
                lighting.Lamps[furthest * 2] = new Vector4(light.Entity.Position, light.Range);
                lighting.Lamps[furthest * 2 + 1] = new Vector4(LightOf(light) * LampPerIntensity, 0);
                lighting.LampCount = Math.Max(lighting.LampCount, furthest + 1);
            }
        }
    }
}
