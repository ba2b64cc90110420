namespace Oathfield.Engine;

/// <summary>
/// The local poses of a tree of bones. The bones' objects fetch theirs when they are asked where they stand: an army is posed
/// in every tick, and hardly anybody asks.
/// </summary>
internal sealed class Puppeteer(int bones)
{
    public Vector3[] Positions { get; } = new Vector3[bones];

    public Quaternion[] Rotations { get; } = new Quaternion[bones];

    /// <summary>Goes up with every finished pose. Whoever raises it marks the object of the first bone as moved.</summary>
    public int PoseNumber { get; set; }
}
