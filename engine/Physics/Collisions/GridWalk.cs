namespace Oathfield.Engine.Collisions;

/// <summary>Visits, in order, the square cells on the ground plane that a ray passes over.</summary>
internal struct GridWalk
{
    private readonly int stepX;
    private readonly int stepZ;
    private readonly float acrossX;
    private readonly float acrossZ;
    private float nextX;
    private float nextZ;

    public GridWalk(Vector3 origin, Vector3 direction, float start, float cellSize)
    {
        var first = origin + direction * start;
        var inverse = Extent.Invert(direction);
        X = (int)MathF.Floor(first.X / cellSize);
        Z = (int)MathF.Floor(first.Z / cellSize);
        stepX = inverse.X > 0 ? 1 : -1;
        stepZ = inverse.Z > 0 ? 1 : -1;
        acrossX = MathF.Abs(inverse.X) * cellSize;
        acrossZ = MathF.Abs(inverse.Z) * cellSize;
        nextX = start + ((X + Math.Max(stepX, 0)) * cellSize - first.X) * inverse.X;
        nextZ = start + ((Z + Math.Max(stepZ, 0)) * cellSize - first.Z) * inverse.Z;
    }

    public int X { get; private set; }

    public int Z { get; private set; }

    /// <summary>The distance along the ray at which it leaves the current cell.</summary>
    public readonly float Leave => nextX < nextZ ? nextX : nextZ;

    public void Advance()
    {
        if (nextX < nextZ)
        {
            X += stepX;
            nextX += acrossX;
        }
        else
        {
            Z += stepZ;
            nextZ += acrossZ;
        }
    }
}
