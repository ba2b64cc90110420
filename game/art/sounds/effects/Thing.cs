/*
 * Describes things that can be struck and turns a force into their sound. Sound builds a resonance
 * from the description, with the lowest tone varied by the dice, lets the force ring through it
 * and levels the result. The static things are shared by the effects, which vary them by the size
 * argument or by a copy made using "with". Such a copy still points to the same Shape array, so
 * nobody may write into it.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Something that can be struck: its lowest tone, the way it vibrates and how it falls silent.</summary>
public sealed record Thing(float Lowest, float[] Shape, Stuff Stuff, float Slope = 0.5f)
{
    /// <summary>
    /// Synthesis.Shape is spelled out because plain Shape means the record's own array in here.
    /// </summary>
    public static readonly Thing Breastplate = new(330, Synthesis.Shape.Rim, Stuff.Plate, 0.05f);
    public static readonly Thing Helmet = new(560, Synthesis.Shape.Rim, Stuff.Plate, 0.05f);
    public static readonly Thing Rings = new(2300, Synthesis.Shape.Disc, Stuff.Mail, 0.1f);
    public static readonly Thing Shield = new(165, Synthesis.Shape.Panel(1.5f, 18), Stuff.Plank, 0.15f);
    public static readonly Thing Boss = new(640, Synthesis.Shape.Rim, Stuff.Iron, 0.3f);
    /// <summary>
    /// Size divides the lowest tone: this beam at size 0.6 starts near 197 instead of 118, so a
    /// smaller size sounds higher.
    /// </summary>
    public static readonly Thing Beam = new(118, Synthesis.Shape.Bar, Stuff.Wood, 0.25f);
    public static readonly Thing Stick = new(370, Synthesis.Shape.Bar, Stuff.Wood, 0.5f);
    public static readonly Thing Splinter = new(820, Synthesis.Shape.Bar, Stuff.Wood, 0.2f);
    public static readonly Thing Floor = new(98, Synthesis.Shape.Panel(2.3f, 18), Stuff.Plank, 0.3f);
    public static readonly Thing Gate = new(46, Synthesis.Shape.Panel(1.3f, 26), Stuff.Wood, 0.1f);
    public static readonly Thing IronFitting = new(480, Synthesis.Shape.HeldBar, Stuff.Iron, 0.3f);
    public static readonly Thing Grating = new(230, Synthesis.Shape.Panel(1.8f, 18), Stuff.Iron, 0.3f);
    public static readonly Thing Pebble = new(2600, Synthesis.Shape.Disc, Stuff.Stone, 0.4f);
    public static readonly Thing Slab = new(420, Synthesis.Shape.Panel(1.4f, 10), Stuff.Stone, 0.4f);
    public static readonly Thing Coin = new(4300, Synthesis.Shape.Disc, Stuff.Coin, 0.15f);
    public static readonly Thing Strap = new(210, Synthesis.Shape.Skin, Stuff.Leather, 0.7f);

    /// <summary>The thing's answer to a force, with its highest point at 1. No two draws are quite the same thing.</summary>
    public float[] Sound(Dice dice, float[] force, float seconds, float size = 1) =>
        force.Ring(Resonance.Of(dice, dice.About(Lowest / size, 0.09f), Shape, Stuff, Slope), seconds).Level();
}
