namespace Oathfield.Engine.Rendering;

/// <summary>All that lights and weathers one picture.</summary>
internal sealed class Lighting
{
    public const int MostLamps = 8;

    public Atmosphere Air { get; set; } = Atmosphere.Day;

    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection { get; set; }

    public Vector3 Sun { get; set; }

    /// <summary>For each lamp its place and range, then its light.</summary>
    public Vector4[] Lamps { get; } = new Vector4[MostLamps * 2];

    public int LampCount { get; set; }

    public float Time { get; set; }

    /// <summary>How far cloth and how far plants sway, and the gusts' phase.</summary>
    public Vector3 Wind { get; set; }

    public float Wetness { get; set; }

    /// <summary>0 or 1 each: relief, gloss, metal, darkened hollows.</summary>
    public Vector4 Finish { get; set; } = Vector4.One;

    /// <summary>Takes the atmosphere's own sun, and nothing else.</summary>
    public void Reset(Atmosphere air)
    {
        (Air, SunDirection, Sun) = (air, air.SunDirection, air.Sun);
        (LampCount, Wind, Wetness, Finish) = (0, Vector3.Zero, 0, Vector4.One);
    }
}
