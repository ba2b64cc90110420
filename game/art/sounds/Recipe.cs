using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds;

/// <summary>A named sound: how many variants it has and how one is made. The same name and variant always sound the same.</summary>
public sealed record Recipe(string Name, int Variants, Func<Dice, Waveform> Make)
{
    public Waveform Render(int variant) => Make(new(Luck.SeedOf(Name) + variant));

    /// <summary>A sound at a place in the world, played once.</summary>
    public static Recipe Spot(string name, int variants, float loudness, Func<Dice, float[]> make) =>
        new(name, variants, dice => Waveform.Once(loudness, make(dice)));

    /// <summary>A sound at a place that goes on until it is stopped.</summary>
    public static Recipe SpotLoop(string name, float loudness, Func<Dice, float[]> make) =>
        new(name, 1, dice => Waveform.Loop(loudness, make(dice)));

    /// <summary>A sound all around the listener, played once.</summary>
    public static Recipe Wide(string name, int variants, float loudness, Func<Dice, Stereo> make) => new(name, variants, dice =>
    {
        var sound = make(dice);
        return Waveform.Once(loudness, sound.Left, sound.Right);
    });

    /// <summary>What lies under a scene: all around and without end.</summary>
    public static Recipe Scene(string name, float loudness, Func<Dice, Stereo> make) => new(name, 1, dice =>
    {
        var sound = make(dice);
        return Waveform.Loop(loudness, sound.Left, sound.Right);
    });
}
