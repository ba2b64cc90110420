using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>The light and air of a time of day or year: all that turns noon into dusk or summer into winter.</summary>
public sealed record Atmosphere
{
    /// <summary>Where the sun stands: degrees from +z towards +x, and above the horizon.</summary>
    public required float SunYaw { get; init; }

    public required float SunHeight { get; init; }

    public required Vector3 Sun { get; init; }

    /// <summary>Light from above and from the ground into the shadows.</summary>
    public required Vector3 SkyLight { get; init; }

    public required Vector3 GroundLight { get; init; }

    public required Vector3 Zenith { get; init; }

    /// <summary>The sky's edge, and the colour that everything takes with distance.</summary>
    public required Vector3 Horizon { get; init; }

    /// <summary>The haze around the sun.</summary>
    public required Vector3 Glow { get; init; }

    /// <summary>Distance in metres at which two thirds of a colour are lost in the air.</summary>
    public float Sight { get; init; } = 700;

    /// <summary>Height over which the haze thins out.</summary>
    public float HazeHeight { get; init; } = 60;

    /// <summary>How dark the clouds' shadows on the land are, 0..1, and how many metres their pattern spans.</summary>
    public Vector2 CloudShade { get; init; } = new(0.5f, 420);

    /// <summary>How much of the sky the clouds cover, 0..1.</summary>
    public float Clouds { get; init; } = 0.4f;

    /// <summary>How much of the sun's light the clouds keep back, 0..1, whoever gives that light.</summary>
    public float Veil { get; init; }

    /// <summary>How much snow lies on roofs, boughs and all else that stands still, 0..1.</summary>
    public float Snow { get; init; }

    public Vector3 SunDirection
    {
        get
        {
            var (sinYaw, cosYaw) = MathF.SinCos(float.DegreesToRadians(SunYaw));
            var (sinHeight, cosHeight) = MathF.SinCos(float.DegreesToRadians(SunHeight));
            return new Vector3(sinYaw * cosHeight, sinHeight, cosYaw * cosHeight);
        }
    }

    /// <summary>The same hour under more cloud, 0..1: grey, dim and hazy.</summary>
    public Atmosphere Overcast(float share) => share <= 0 ? this : this with
    {
        Zenith = Greyed(Zenith, share, 0.9f),
        Horizon = Greyed(Horizon, share, 0.55f),
        Glow = Greyed(Glow, share, 0.42f),
        SkyLight = Greyed(SkyLight, share, 1.5f),
        Veil = float.Lerp(Veil, 0.75f, share),
        Clouds = float.Lerp(Clouds, 1, share),
        CloudShade = CloudShade with { X = CloudShade.X * (1 - share) },
        Sight = Sight * float.Lerp(1, 0.45f, share),
    };

    /// <summary>The same land under a sun that stands there; the lower, the more it has the colours of dusk.</summary>
    public Atmosphere WithSun(float yaw, float height)
    {
        float late = Maths.Ease(24, 10, height) * (1 - Veil);
        return this with
        {
            SunYaw = yaw,
            SunHeight = height,
            Sun = Vector3.Lerp(Sun, Dusk.Sun, late),
            SkyLight = SkyLight * float.Lerp(1, 1.2f, late),
            GroundLight = GroundLight * float.Lerp(1, 1.3f, late),
            Zenith = Vector3.Lerp(Zenith, Dusk.Zenith, late * 0.7f),
            Horizon = Vector3.Lerp(Horizon, Dusk.Horizon, late),
            Glow = Vector3.Lerp(Glow, Dusk.Glow, late),
        };
    }

    private static Vector3 Greyed(Vector3 light, float share, float brightness) =>
        Vector3.Lerp(light, new Vector3(0.92f, 1, 1.12f) * Vector3.Dot(light, new Vector3(0.3f, 0.6f, 0.1f)) * brightness, share);

    public static readonly Atmosphere Day = new()
    {
        SunYaw = 125,
        SunHeight = 34,
        Sun = new Colour(255, 230, 188).Light(3.0f),
        SkyLight = new Colour(140, 170, 226).Light(0.95f),
        GroundLight = new Colour(150, 140, 116).Light(0.5f),
        Zenith = new Colour(66, 124, 190).Light(),
        Horizon = new Colour(188, 212, 226).Light(),
        Glow = new Colour(255, 234, 196).Light(),
    };

    public static readonly Atmosphere Dusk = new()
    {
        SunYaw = 60,
        SunHeight = 15,
        Sun = new Colour(255, 184, 116).Light(3.3f),
        SkyLight = new Colour(122, 138, 208).Light(0.95f),
        GroundLight = new Colour(138, 112, 124).Light(0.42f),
        Zenith = new Colour(70, 92, 152).Light(),
        Horizon = new Colour(222, 176, 160).Light(),
        Glow = new Colour(255, 196, 124).Light(1.2f),
        Sight = 620,
    };

    public static readonly Atmosphere Winter = new()
    {
        SunYaw = 140,
        SunHeight = 24,
        Sun = new Colour(255, 226, 196).Light(2.2f),
        SkyLight = new Colour(160, 184, 224).Light(1.2f),
        GroundLight = new Colour(170, 178, 196).Light(0.6f),
        Zenith = new Colour(128, 162, 200).Light(),
        Horizon = new Colour(214, 222, 232).Light(),
        Glow = new Colour(255, 236, 214).Light(),
        Sight = 380,
        Snow = 1,
    };

    /// <summary>Even, warm light with no haze, for things that are shown by themselves.</summary>
    public static readonly Atmosphere Studio = Day with
    {
        SunYaw = -145,
        SunHeight = 38,
        SkyLight = new Colour(190, 196, 214).Light(1.1f),
        GroundLight = new Colour(176, 160, 138).Light(0.8f),
        Sight = 1e6f,
        CloudShade = new(0, 1),
    };
}
