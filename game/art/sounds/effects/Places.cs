using Oathfield.Art.Sounds.Synthesis;
using Oathfield.Art.Sounds.Voices;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>
/// What one hears of a place before looking at anything in particular: many small sounds, far enough away to be soft and dull.
/// </summary>
public static class Places
{
    private const float Seconds = 20;
    private const int MostTakes = 12;

    public static Stereo Town(Dice dice)
    {
        var town = Crowd.Murmur(dice, Room.Valley, Seconds, 8, 2);
        var work = Far(dice, 2600, 0.35f, (Smith, 2), (Animals.Dog, 2), (Hooves.OnStone, 6), (Animals.Hen, 2));
        return town.Mix(work);
    }

    public static Stereo Village(Dice dice)
    {
        var yard = Far(dice, 3800, 0.5f, (Animals.Hen, 7), (Animals.Cow, 2), (Animals.Cock, 1), (Animals.Dog, 1), (Smith, 1));
        return Birds.Day(dice, Seconds).Mix(yard);
    }

    /// <summary>A battle on the other side of the hill; the near fights are played one by one.</summary>
    public static Stereo Battle(Dice dice) => Far(dice, 1900, 1,
        (Blades.Clash, 90), (Blows.OnShield, 60), (Blows.OnPlate, 40),
        (d => Calls.BattleCry(Throat.Plain.Relative(d), d), 26),
        (d => Cries.Effort(Throat.Deep.Relative(d), d), 40),
        (d => Cries.Death(Throat.Young.Relative(d), d), 9),
        (HorseCalls.Whinny, 2));

    private static float[] Smith(Dice dice)
    {
        float[] sound = Signal.Silence(3.4f);
        float pace = dice.Between(0.42f, 0.55f);
        for (int blow = 0; blow < 6; blow++)
        {
            sound.Mix(Thing.IronFitting.Sound(dice, Impact.Bounce(dice, 0.1f, 0.12f, 0.45f, 2), 0.5f, 0.55f),
                blow * dice.About(pace, 0.03f), dice.Between(0.7f, 1));
        }

        return sound;
    }

    private static Stereo Far(Dice dice, float treble, float gain, params (Func<Dice, float[]> Sound, int Times)[] events)
    {
        var place = Stereo.Silence(Seconds + 5);
        foreach (var (sound, times) in events)
        {
            // From afar nobody notices a blow that comes back from another side.
            float[][] takes = [.. Enumerable.Range(0, Math.Min(times, MostTakes)).Select(_ => sound(dice).Level())];
            for (int i = 0; i < times; i++)
            {
                place.Mix(takes[i % takes.Length], dice.Between(0, Seconds), gain * dice.Between(0.2f, 1), dice.Between(-1, 1));
            }
        }

        place.Left.LowPass(treble);
        place.Right.LowPass(treble);
        return Room.Valley.Around(place, 0.4f, 1).Wrap(Seconds);
    }
}
