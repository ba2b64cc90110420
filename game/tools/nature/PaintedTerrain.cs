/// <summary>The painted ground that an author surveys: a square of samples, each with a weight for every layer.</summary>
/// <param name="weights">The layers' weights at a sample's column and row.</param>
public class PaintedTerrain(Vector2 size, int samples, int layers, Func<int, int, float[]> weights) : Component
{
    public static PaintedTerrain? Active { get => Singleton<PaintedTerrain>.Value; private set => Singleton<PaintedTerrain>.Value = value; }

    /// <summary>Metres along x and z.</summary>
    public Vector2 Size => size;

    public int Samples => samples;

    public int Layers => layers;

    public float[] WeightsAt(int column, int row) => weights(Math.Clamp(column, 0, samples - 1), Math.Clamp(row, 0, samples - 1));

    protected override void OnEnable() => Active = this;

    protected override void OnDisable() => Active = null;
}
