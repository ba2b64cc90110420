namespace Oathfield.Engine;

/// <summary>A posed skeleton. Its bones lie in arrays; a bone gets an object of its own only when it is asked for.</summary>
public sealed partial class Figure : Component
{
    private readonly Puppeteer puppeteer;
    private readonly Vector3[] positions;
    private readonly Quaternion[] rotations;
    private readonly Entity?[] boneObjects;
    private readonly Entity?[] socketObjects;

    public Figure(Skeleton skeleton)
    {
        Skeleton = skeleton;
        puppeteer = new Puppeteer(skeleton.Count);
        (positions, rotations) = (puppeteer.Positions, puppeteer.Rotations);
        boneObjects = new Entity?[skeleton.Count];
        socketObjects = new Entity?[skeleton.Sockets.Length];
        for (int bone = 0; bone < skeleton.Count; bone++)
        {
            positions[bone] = skeleton.Offset(bone);
            rotations[bone] = Quaternion.Identity;
        }

        positions[0] = Vector3.Transform(positions[0], skeleton.Facing);
        rotations[0] = skeleton.Facing;
    }

    public Skeleton Skeleton { get; }

    /// <summary>Each bone's place as seen from its parent. Call <see cref="Commit"/> after writing.</summary>
    public Span<Vector3> LocalPositions => positions;

    /// <summary>Each bone's turn as seen from its parent. Call <see cref="Commit"/> after writing.</summary>
    public Span<Quaternion> LocalRotations => rotations;

    /// <summary>The object of a bone or socket, made on first use below the object of its parent bone.</summary>
    public Entity Bone(string name)
    {
        int bone = Skeleton.IndexOf(name);
        if (bone >= 0)
        {
            return Bone(bone);
        }

        int socket = Array.FindIndex(Skeleton.Sockets, candidate => candidate.Name == name);
        return socket >= 0 ? Socket(socket) : throw new ArgumentException($"The skeleton has no bone {name}.");
    }

    public Entity Bone(int bone)
    {
        var made = boneObjects[bone];
        if (!made.Alive())
        {
            int parent = Skeleton.Parent(bone);
            made = (parent < 0 ? Entity : Bone(parent)).AddChild(Skeleton.Name(bone));
            made.Follow(puppeteer, bone);
            boneObjects[bone] = made;
        }

        return made;
    }

    public bool HasBone(string name) => Skeleton.IndexOf(name) >= 0 || Array.Exists(Skeleton.Sockets, socket => socket.Name == name);

    /// <summary>A bone's turn in the model's space; no turn for bone -1, the model itself.</summary>
    public Quaternion ModelRotation(int bone)
    {
        var rotation = Quaternion.Identity;
        for (; bone >= 0; bone = Skeleton.Parent(bone))
        {
            rotation = rotations[bone] * rotation;
        }

        return rotation;
    }

    /// <summary>A joint's place in the model's space.</summary>
    public Vector3 ModelPosition(int bone)
    {
        var position = Vector3.Zero;
        for (; bone >= 0; bone = Skeleton.Parent(bone))
        {
            position = positions[bone] + Vector3.Transform(position, rotations[bone]);
        }

        return position;
    }

    /// <summary>Takes the pose that a clip has at a time, at once.</summary>
    public void Pose(Clip clip, float time = 0)
    {
        Sample(clip, time);
        Commit();
    }

    /// <summary>Hands the written pose on to the skin and to the bones that have objects.</summary>
    public void Commit()
    {
        puppeteer.PoseNumber++;
        if (boneObjects[0] is var first && first.Alive())
        {
            first.MarkStale();
        }
    }

    /// <summary>Lets the skin follow bone objects that were turned by hand.</summary>
    public void FollowBoneObjects()
    {
        for (int bone = 0; bone < boneObjects.Length; bone++)
        {
            var made = boneObjects[bone];
            if (made.Alive())
            {
                positions[bone] = made.LocalPosition;
                rotations[bone] = made.LocalRotation;
            }
        }
    }

    internal void Sample(Clip clip, float time)
    {
        if (clip.Poses is not { } poses)
        {
            return;
        }

        Span<BonePose> pose = stackalloc BonePose[poses.Bones];
        poses.Sample(time, clip.Loops, pose);
        for (int bone = 0; bone < pose.Length; bone++)
        {
            positions[bone] = pose[bone].LocalPosition;
            rotations[bone] = pose[bone].LocalRotation;
        }
    }

    private Entity Socket(int socket)
    {
        var made = socketObjects[socket];
        if (!made.Alive())
        {
            (string name, int bone, var offset) = Skeleton.Sockets[socket];
            made = Bone(bone).AddChild(name);
            made.LocalPosition = offset;
            socketObjects[socket] = made;
        }

        return made;
    }
}
