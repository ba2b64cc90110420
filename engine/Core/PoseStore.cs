/*
 * Lends pose slots from a stack of free ones, adds a block when the stack runs dry, and reuses
 * what comes back.
 */
namespace Oathfield.Engine;

/// <summary>The poses of all entities of a stage, side by side in blocks that never move.</summary>
internal sealed class PoseStore
{
    private const int BlockLength = 512;

    private readonly Stack<(Entry[] Block, int Slot)> free = [];

    public (Entry[] Block, int Slot) Take()
    {
        if (free.Count == 0)
        {
            var fresh = new Entry[BlockLength];
            // Pushed last to first, so a fresh block's slots pop as 0, 1, 2.
            for (int i = BlockLength - 1; i >= 0; i--)
                free.Push((fresh, i));
        }

        var (block, slot) = free.Pop();
        // Wipes what a returned slot still holds; Version restarts at 0.
        block[slot] = new Entry { LocalRotation = Quaternion.Identity, LocalScale = Vector3.One, Stale = true };
        return (block, slot);
    }

    /// <summary>
    /// Once per Take: a slot pushed twice would get two owners.
    /// </summary>
    public void Return(Entry[] block, int slot) => free.Push((block, slot));

    public struct Entry
    {
        public Matrix4x4 World;
        public Quaternion Rotation;
        public Quaternion LocalRotation;
        public Vector3 LocalPosition;
        public Vector3 LocalScale;
        public int Version;
        public bool Stale;
    }
}
