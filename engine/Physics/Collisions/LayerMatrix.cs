namespace Oathfield.Engine.Collisions;

/// <summary>Which layers touch which, as one mask a layer.</summary>
internal sealed class LayerMatrix
{
    private readonly int[] masks = [.. Enumerable.Repeat(LayerMask.All.Bits, Physics.LayerCount)];

    public int this[int layer] => masks[layer];

    public int Of(Collider collider) => masks[BitOperations.TrailingZeroCount(collider.LayerBit)];

    public void Set(int first, int second, bool touch)
    {
        masks[first] = touch ? masks[first] | (1 << second) : masks[first] & ~(1 << second);
        masks[second] = touch ? masks[second] | (1 << first) : masks[second] & ~(1 << first);
    }
}
