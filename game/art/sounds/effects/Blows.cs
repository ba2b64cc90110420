/*
 * Mixes short one-shot sounds for a weapon striking armour, shields, wood, stone, earth or flesh.
 * Each recipe starts from silence and adds layers with a start time in seconds and a level. The
 * layers from Layers peak at 1, so there the level directly sets the balance. The thing struck
 * usually gets the high levels and the blade a low one. ShieldBreaks builds on OnShield, so a
 * change there is heard in both.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>A weapon meets something that is not a weapon. What was hit is heard more than what hit it.</summary>
public static class Blows
{
    /// <summary>
    /// The helmet comes a millisecond after the breastplate and the mail ten, so the plate's attack
    /// is heard first and the looser gear trails it.
    /// </summary>
    public static float[] OnPlate(Dice dice) => Signal.Silence(0.7f)
        .Mix(Thing.Breastplate.Sound(dice, Impact.Bounce(dice, 0.25f, 0.012f, 0.4f, 2), 0.5f), 0, 0.9f)
        .Mix(Thing.Helmet.Sound(dice, Impact.Push(0.2f), 0.4f), 0.001f, 0.4f)
        .Mix(Blades.Ring(dice, Impact.Push(0.15f), 0.85f, 0.6f), 0, 0.22f)
        .Mix(Layers.Thump(dice, 120, 0.1f), 0, 0.25f)
        .Mix(Gear.Mail(dice), 0.01f, 0.12f);

    /// <summary>
    /// Crunch multiplies its rate by the pressure. At full pressure 2600 a second for 0.12 seconds
    /// would be 312 grains, and the falling envelope thins them out.
    /// </summary>
    public static float[] OnMail(Dice dice) => Signal.Silence(0.5f)
        .Mix(Layers.Crunch(dice, 0.12f, 2600, Thing.Rings, Envelope.Hit(0.001f, 0.12f)), 0, 0.75f)
        .Mix(Blades.Ring(dice, Impact.Push(0.3f), 0.85f, 0.3f), 0, 0.14f)
        .Mix(Layers.Thump(dice, 105, 0.12f), 0, 0.4f)
        .Mix(Layers.Burst(dice, 900, 0.7f, 0.002f, 0.06f), 0, 0.4f);

    /// <summary>
    /// No blade ring is mixed in, so the blow stays dull and the strap carries it.
    /// </summary>
    public static float[] OnLeather(Dice dice) => Signal.Silence(0.4f)
        .Mix(Thing.Strap.Sound(dice, Impact.Push(1.6f), 0.2f), 0, 0.8f)
        .Mix(Layers.Burst(dice, 1300, 0.6f, 0.001f, 0.05f), 0, 0.5f)
        .Mix(Layers.Thump(dice, 110, 0.12f), 0, 0.35f);

    /// <summary>Soft and wet: a dull push, then something that parts.</summary>
    public static float[] OnFlesh(Dice dice) => Signal.Silence(0.5f)
        .Mix(Layers.Thump(dice, 95, 0.14f), 0, 0.45f)
        .Mix(Layers.Burst(dice, 520, 0.6f, 0.003f, 0.09f), 0, 0.6f)
        .Mix(Noise.Grains(dice, 0.2f, 700, 3).BandPass(time => 1700 - 4200 * time, 1.6f).Shape(Envelope.Hit(0.02f, 0.2f)).Level(), 0.01f,
            0.5f)
        .Mix(Gear.Cloth(dice), 0, 0.15f);

    /// <summary>
    /// Strain comes last and works on the sum of the layers. A layer mixed in after it would escape
    /// it, and the balance would change.
    /// </summary>
    public static float[] OnShield(Dice dice) => Signal.Silence(0.6f)
        .Mix(Thing.Shield.Sound(dice, Impact.Push(0.9f), 0.45f), 0, 1)
        .Mix(Thing.Splinter.Sound(dice, Impact.Bounce(dice, 0.3f, 0.006f, 0.5f, 3), 0.15f), 0, 0.35f)
        .Mix(Thing.Boss.Sound(dice, Impact.Push(0.3f), 0.4f), 0.002f, 0.08f)
        .Mix(Layers.Click(dice, 1500), 0, 0.55f)
        .Mix(Layers.Thump(dice, 85, 0.12f), 0, 0.25f)
        .Strain(2);

    /// <summary>
    /// Here the boss leads at 0.9, where OnShield keeps it at 0.08, and the wood drops to half.
    /// </summary>
    public static float[] OnIronShield(Dice dice) => Signal.Silence(0.8f)
        .Mix(Thing.Boss.Sound(dice, Impact.Bounce(dice, 0.2f, 0.01f, 0.4f, 2), 0.7f, 1.5f), 0, 0.9f)
        .Mix(Thing.Shield.Sound(dice, Impact.Push(0.9f), 0.3f), 0, 0.5f)
        .Mix(Blades.Ring(dice, Impact.Push(0.15f), 0.9f, 0.6f), 0, 0.2f);

    /// <summary>
    /// The splinters start 4 milliseconds late, so that the click and the beam mark the blow before
    /// the wood gives way.
    /// </summary>
    public static float[] OnWood(Dice dice) => Signal.Silence(0.5f)
        .Mix(Thing.Beam.Sound(dice, Impact.Push(0.7f), 0.4f, 0.7f), 0, 1)
        .Mix(Thing.Stick.Sound(dice, Impact.Push(0.5f), 0.2f), 0, 0.5f)
        .Mix(Layers.Click(dice, 2000), 0, 0.45f)
        .Mix(Layers.Crunch(dice, 0.1f, 260, Thing.Splinter, Envelope.Hit(0.002f, 0.1f)), 0.004f, 0.3f);

    /// <summary>
    /// Stone lets the blade sing, so the ring is as loud as the slab. The pebbles follow 20
    /// milliseconds later, as chips knocked loose.
    /// </summary>
    public static float[] OnStone(Dice dice) => Signal.Silence(0.7f)
        .Mix(Blades.Ring(dice, Impact.Bounce(dice, 0.08f, 0.007f, 0.5f, 3), 0.8f, 0.7f), 0, 0.6f)
        .Mix(Thing.Slab.Sound(dice, Impact.Push(0.15f), 0.15f), 0, 0.6f)
        .Mix(Layers.Crunch(dice, 0.3f, 130, Thing.Pebble, Envelope.Hit(0.02f, 0.3f)), 0.02f, 0.2f);

    /// <summary>
    /// Nothing here rings for long. Thump starts at 1.9 times its tone and sinks, so this one falls
    /// from about 148 to 78, give or take its random spread.
    /// </summary>
    public static float[] OnEarth(Dice dice) => Signal.Silence(0.4f)
        .Mix(Layers.Thump(dice, 78, 0.13f), 0, 0.5f)
        .Mix(Layers.Burst(dice, 420, 0.5f, 0.003f, 0.12f), 0, 0.5f)
        .Mix(Layers.Crunch(dice, 0.2f, 220, Thing.Pebble, Envelope.Hit(0.02f, 0.2f)), 0.01f, 0.12f);

    /// <summary>Staffs, clubs and practice swords.</summary>
    public static float[] WoodOnWood(Dice dice) => Signal.Silence(0.4f)
        .Mix(Thing.Stick.Sound(dice, Impact.Push(0.35f), 0.3f), 0, 1)
        .Mix(Thing.Stick.Sound(dice, Impact.Push(0.4f), 0.3f, 1.4f), 0.0004f, 0.7f)
        .Mix(Layers.Click(dice), 0, 0.3f);

    /// <summary>A mace or hammer: the same plate, pushed longer and harder.</summary>
    public static float[] MaceOnPlate(Dice dice) => Signal.Silence(0.7f)
        .Mix(Thing.Breastplate.Sound(dice, Impact.Push(0.7f), 0.5f, 1.2f), 0, 0.9f)
        .Mix(Layers.Thump(dice, 82, 0.17f), 0, 0.45f)
        .Mix(Layers.Crunch(dice, 0.12f, 500, Thing.Rings, Envelope.Hit(0.004f, 0.12f)), 0.003f, 0.2f);

    /// <summary>
    /// The knock is already strained when it is mixed in here. The wood splits 10 milliseconds
    /// later and the boss drops at 0.2 seconds, which is why this buffer is the longest of the
    /// blows.
    /// </summary>
    public static float[] ShieldBreaks(Dice dice) => Signal.Silence(1.2f)
        .Mix(OnShield(dice), 0, 0.8f)
        .Mix(Siege.WoodBreaks(dice), 0.01f, 0.8f)
        .Mix(Thing.Boss.Sound(dice, Impact.Bounce(dice, 0.3f, 0.15f, 0.6f, 4), 0.9f), 0.2f, 0.15f);
}
