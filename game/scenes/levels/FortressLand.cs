using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The land around a fortress: a level top under its walls, a gentle field before the gate, and hills all round.</summary>
/// <param name="Middle">Of the level top.</param>
/// <param name="Reach">Half the width and half the depth of the level top.</param>
/// <param name="Drop">How far the land falls away at the sides and behind.</param>
/// <param name="Trodden">How bare the ground is within the walls, 0..1.</param>
internal sealed record FortressLand(Vector2 Middle, Vector2 Reach, float Drop, int Seed, Func<float, float, float> Trodden)
{
    private static readonly (GroundLayer Layer, float Share)[] Crops =
        [(GroundLayer.Track, 0.7f), (GroundLayer.Lush, 1), (GroundLayer.Beach, 0.42f), (GroundLayer.Dry, 1)];

    /// <summary>Where men can walk.</summary>
    public Rect Bounds => new(-Reach.X - 34, -134, (Reach.X + 34) * 2, Middle.Y + Reach.Y + 154);

    public LevelGround Ground(string name) => new(name, Bounds, Height, Paint, Woods);

    private float Height(float x, float z)
    {
        var (away, rough) = (Beyond(x, z, Middle, Reach), Noise.Layered(x / 30, z / 30, 3, Seed) - 0.5f);
        float isField = Maths.Ease(85, 50, MathF.Abs(x)) * Maths.Ease(0, -25, z);
        float field = -2.4f * Maths.Ease(-62, -135, z);
        float slope = -Drop * Maths.Ease(0, 38, away) + rough * 5 * Maths.Ease(0, 20, away);
        float hills = 62 * Maths.Ease(70, 260, away) * Noise.Layered(x / 160, z / 160, 4, Seed + 1);
        float height = float.Lerp(slope, field + rough * 4 * Maths.Ease(-120, -170, z), isField) + hills;
        return float.Lerp(height, 6, Maths.Ease(400, 500, MathF.Max(MathF.Abs(x), MathF.Abs(z))));
    }

    private float Woods(float x, float z) => Maths.Ease(1, 14, Beyond(x, z, Bounds.Position + Bounds.Size / 2, Bounds.Size / 2))
        * MathF.Max(Wild(x, z), Plot(x, z).IsHedge ? 0.9f : 0) * (1 - Road(x, z, 12));

    /// <summary>Land that nobody has cleared; there is more of it the farther from the walls.</summary>
    private float Wild(float x, float z) =>
        Maths.Ease(0.48f, 0.6f, Noise.Layered(x / 70, z / 70, 3, Seed + 2) + 0.1f * Maths.Ease(60, 220, Beyond(x, z, Middle, Reach)));

    /// <summary>The strip of field that a place lies in: a number in 0..1 for its crop, and whether this is its edge.</summary>
    private (float Crop, bool IsHedge) Plot(float x, float z)
    {
        float across = (x * 0.92f + z * 0.39f + 14 * Noise.Smooth(x / 90, z / 90, Seed)) / 56;
        float along = (z * 0.92f - x * 0.39f) / 17 + Noise.At((int)MathF.Floor(across), 0);
        return (Noise.At((int)MathF.Floor(across), (int)MathF.Floor(along), Seed), across - MathF.Floor(across) < 0.1f);
    }

    private void Paint(float x, float z, Span<float> shares)
    {
        float ragged = Noise.Layered(x / 6, z / 6, 2, 5) - 0.5f;
        LandForms.Cover(shares, GroundLayer.Dry, Maths.Ease(0.45f, 0.75f, Noise.Layered(x / 34, z / 34, 3, 6) + 0.3f * ragged));
        float churned = Maths.Ease(26, 0, Beyond(x, z, new Vector2(0, -66), new Vector2(48, 60)));
        var (crop, isHedge) = Plot(x, z);
        float tilled = isHedge ? 0 : (1 - churned) * (1 - Wild(x, z)) * Maths.Ease(24, 34, Beyond(x, z, Middle, Reach));
        var (layer, share) = Crops[(int)(crop * Crops.Length * 0.999f)];
        LandForms.Cover(shares, layer, share * tilled);
        LandForms.Cover(shares, GroundLayer.Woods, Woods(x, z));
        float wear = Noise.Layered(x / 8, z / 13, 3, 7) + 0.3f * ragged;
        LandForms.Cover(shares, GroundLayer.Dry, churned * Maths.Ease(0.34f, 0.5f, wear));
        LandForms.Cover(shares, GroundLayer.Track, churned * Maths.Ease(0.42f, 0.62f, wear));
        LandForms.Cover(shares, GroundLayer.Track, Maths.Ease(0.3f, 0.7f, MathF.Max(Road(x, z, 4.4f), Trodden(x, z)) + 0.5f * ragged));
        LandForms.Cover(shares, GroundLayer.Gravel, 0.5f * Road(x, z, 2.6f));
    }

    /// <summary>How far a place lies outside a rectangle.</summary>
    public static float Beyond(float x, float z, Vector2 middle, Vector2 reach) =>
        Vector2.Max(Vector2.Abs(new Vector2(x, z) - middle) - reach, Vector2.Zero).Length();

    /// <summary>Straight from the gate through the camp, and winding from there.</summary>
    private static float Road(float x, float z, float width) =>
        z > 4 ? 0 : Maths.Ease(width, width * 0.3f, MathF.Abs(x - 30 * MathF.Sin(z / 50) * Maths.Ease(-115, -200, z)));
}
