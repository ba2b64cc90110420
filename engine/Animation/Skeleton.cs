using System.Runtime.CompilerServices;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>A tree of bones at rest. None is turned at rest, the first is the only root, and parents come before children.</summary>
public sealed class Skeleton
{
    private readonly string[] names;
    private readonly int[] parents;
    private readonly Vector3[] joints;

    public Skeleton(params (string Name, string? Parent, float X, float Y, float Z)[] bones)
    {
        names = [.. bones.Select(bone => bone.Name)];
        parents = [.. bones.Select(bone => Array.IndexOf(names, bone.Parent))];
        joints = [.. bones.Select(bone => new Vector3(bone.X, bone.Y, bone.Z))];
    }

    public int Count => names.Length;

    /// <summary>How the art, which looks along +z, is turned within a model. Clips carry this turn in their first bone.</summary>
    public Quaternion Facing { get; init; } = Quaternion.Identity;

    /// <summary>Named places on bones that no clip moves, such as where a fist closes.</summary>
    public (string Name, int Bone, Vector3 Offset)[] Sockets { get; init; } = [];

    public string Name(int bone) => names[bone];

    /// <summary>The bone's number, or -1.</summary>
    public int IndexOf(string name) => Array.IndexOf(names, name);

    /// <summary>The parent's number, or -1 for the root.</summary>
    public int Parent(int bone) => parents[bone];

    /// <summary>Where the joint lies in the resting art.</summary>
    public Vector3 Joint(int bone) => joints[bone];

    /// <summary>The joint seen from its parent's joint at rest.</summary>
    public Vector3 Offset(int bone) => parents[bone] < 0 ? joints[bone] : joints[bone] - joints[parents[bone]];

    /// <summary>From each bone's pose as its parent sees it to how it moves the skin.</summary>
    internal void WorkOut(Vector3[] positions, Quaternion[] rotations, Span<BoneMove> moves)
    {
        moves[0] = new BoneMove(rotations[0], positions[0] - Turned(joints[0], rotations[0]));
        for (int bone = 1; bone < parents.Length; bone++)
        {
            int parent = parents[bone];
            (var above, var shift) = moves[parent];
            var turn = above * rotations[bone];
            moves[bone] = new BoneMove(turn, shift + Turned(joints[parent] + positions[bone], above) - Turned(joints[bone], turn));
        }
    }

    /// <summary>Half the work of the library's way, which does not count on a turn of unit length.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector3 Turned(Vector3 way, Quaternion turn)
    {
        var axis = turn.AsVector4().AsVector3();
        return way + 2 * Vector3.Cross(axis, Vector3.Cross(axis, way) + turn.W * way);
    }
}
