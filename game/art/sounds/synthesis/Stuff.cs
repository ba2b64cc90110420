namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>
/// How quickly a struck thing falls silent. Loss is the share of energy that the material itself eats per swing
/// (so high tones die first), hold what hands, straps and ground take from every tone alike, per second.
/// </summary>
public readonly record struct Stuff(float Loss, float Hold)
{
    public static readonly Stuff Blade = new(0.0009f, 5);
    public static readonly Stuff Plate = new(0.0022f, 20);
    public static readonly Stuff Mail = new(0.004f, 60);
    public static readonly Stuff Coin = new(0.0012f, 14);
    public static readonly Stuff Iron = new(0.0028f, 16);
    public static readonly Stuff Wood = new(0.020f, 34);
    public static readonly Stuff Plank = new(0.035f, 42);
    public static readonly Stuff Leather = new(0.12f, 45);
    public static readonly Stuff Stone = new(0.011f, 70);

    /// <summary>Seconds until a tone has fallen by 60 dB.</summary>
    public float Decay(float frequency) => 6.91f / (Hold + MathF.PI * frequency * Loss);

    public Stuff Held(float times) => this with { Hold = Hold * times };
}
