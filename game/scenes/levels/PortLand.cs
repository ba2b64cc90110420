using Oathfield.Art.Models.Harbour;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The port's ground at the head of a bay: a level town, a quay to the west of its strand, and a mole on either side.</summary>
internal static class PortLand
{
    /// <summary>The height of the streets, which is that of a cog's deck.</summary>
    public const float Street = Cog.Deck;

    /// <summary>The ground before the breaches is so much higher, which lets a small siege tower reach the walk.</summary>
    public const float Rise = 1.5f;

    public const float FrontWall = -40;
    public const float SideWall = 58;
    public const float QuayEdge = 50;
    public const float QuayEnd = 16;

    /// <summary>Where the strand meets the water.</summary>
    public const float Waterline = 54;

    public const float MoleEnd = 92;

    /// <summary>The level ends behind the stern of a beached ship.</summary>
    private const float Offing = 98;
    private const float Rear = -140;
    private const float SeaBed = -6;
    private const float StrandSlope = 1 / 9f;

    public static readonly LevelGround Soil =
        new("port", new Rect(-SideWall - 3, Rear, (SideWall + 3) * 2, Offing - Rear), Height, Paint, Woods) { Horizon = Relief.Coast };

    public static float Height(float x, float z)
    {
        var (aside, rough) = (MathF.Abs(x), Noise.Layered(x / 24, z / 24, 3, 3) - 0.5f);
        float wild = Maths.Ease(0, 45, MathF.Max(aside - SideWall - 8, Rear + 10 - z));
        float inland = Waterline + 150 * Maths.Ease(70, 260, aside) - z + wild * 60 * (Noise.Layered(x / 70, z / 70, 3, 9) - 0.5f);
        float strand = Math.Clamp(inland * StrandSlope, SeaBed, Street);
        float quay = float.Lerp(Street, SeaBed, Maths.Ease(QuayEdge - 4, QuayEdge + 1, z));
        float height = float.Lerp(quay, strand, MathF.Max(Maths.Ease(QuayEnd, QuayEnd + 8, x), Maths.Ease(-SideWall, -SideWall - 8, x)));

        float fromMole = new Vector2(aside - SideWall, MathF.Max(z - (x < 0 ? MoleEnd : Waterline + 10), 0)).Length();
        height = MathF.Max(height, float.Lerp(Street, SeaBed, Maths.Ease(3.5f, 13, fromMole + rough * 2)));
        height += Rise * Maths.Ease(FrontWall + 1, FrontWall - 2, z) * Maths.Ease(16, 29, aside);
        height += wild * Maths.Ease(4, 70, inland) * (3 * rough + Maths.Ease(70, 240, new Vector2(x, z + 40).Length()) * 62
            * Noise.Layered(x / 140, z / 140, 4, 8));
        return Seaside.JoinHorizon(x, z, height);
    }

    private static float Woods(float x, float z) => Maths.Ease(8, 22, MathF.Max(MathF.Abs(x) - SideWall, Rear - z))
        * Maths.Ease(0.4f, 0.52f, Noise.Layered(x / 70, z / 70, 3, 21)) * Maths.Ease(2.5f, 5, Height(x, z));

    private static void Paint(float x, float z, Span<float> shares)
    {
        Seaside.Paint(x, z, shares, Height, Woods(x, z));
        float ragged = Noise.Layered(x / 4, z / 4, 2, 5) - 0.5f;
        if (z < FrontWall)
        {
            float churned = Maths.Ease(SideWall + 8, SideWall - 12, MathF.Abs(x)) * Maths.Ease(Rear, Rear + 25, z);
            LandForms.Cover(shares, GroundLayer.Track, 0.8f * churned * Maths.Ease(0.42f, 0.66f, Noise.Layered(x / 9, z / 16, 3, 7)));
            float road = MathF.Sin(z / 23) * 9 * Maths.Ease(-80, -200, z);
            LandForms.Cover(shares, GroundLayer.Track, Maths.Ease(3.6f, 2, MathF.Abs(x - road) + ragged * 2.5f));
        }
        else if (MathF.Abs(x) < SideWall && z < (x < QuayEnd ? QuayEdge : 37 + ragged * 5))
        {
            LandForms.Cover(shares, GroundLayer.Track, 1);
            LandForms.Cover(shares, GroundLayer.Gravel, Maths.Ease(-0.05f, 0.25f, ragged) * 0.6f);
        }
    }
}
