namespace Oathfield.Engine;

// Where an entity stands. Local values are the truth; world values are worked out when somebody asks after a change.
public sealed partial class Entity
{
    private PoseData pose = new() { LocalRotation = Quaternion.Identity, LocalScale = Vector3.One };
    private int poseVersion;
    private bool stale = true;

    // The children whose world pose was read since it last moved. A soldier has dozens below him, and a tick reads few of them.
    private Entity? firstFreshChild;
    private Entity? nextFreshSibling;
    private bool listedFresh;

    // Of a bone's object: who poses it, as which of its bones, and the last of its poses that was taken over.
    private Puppeteer? puppeteer;
    private int puppetBone;
    private int puppetPose;

    /// <summary>Its colliders, as a chain. They hear of the first move, its own or a parent's, since its world pose was read.</summary>
    internal Collider? FirstCollider;

    public Vector3 LocalPosition
    {
        get => Pose.LocalPosition;
        set
        {
            Pose.LocalPosition = value;
            MarkStale();
        }
    }

    public Quaternion LocalRotation
    {
        get => Pose.LocalRotation;
        set
        {
            Pose.LocalRotation = Unit(value);
            MarkStale();
        }
    }

    public Vector3 LocalScale
    {
        get => Pose.LocalScale;
        set
        {
            Pose.LocalScale = value;
            MarkStale();
        }
    }

    public Vector3 LocalEuler
    {
        get => LocalRotation.Euler;
        set => LocalRotation = Quaternion.FromEuler(value);
    }

    public Vector3 Position
    {
        get => Fresh.World.Translation;
        set => LocalPosition = Parent?.PointToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Fresh.Rotation;
        set => LocalRotation = Parent is null ? value : Parent.Rotation.Inverted * value;
    }

    /// <summary>Pitch, yaw and roll in the world, each read back in 0..360.</summary>
    public Vector3 Euler
    {
        get => Rotation.Euler;
        set => Rotation = Quaternion.FromEuler(value);
    }

    /// <summary>Its scale times that of its parents, axis by axis.</summary>
    public Vector3 Scale
    {
        get => Parent is null ? LocalScale : LocalScale * Parent.Scale;
        set
        {
            var scale = value / (Parent?.Scale ?? Vector3.One);
            LocalScale = scale.Finite ? scale : value;
        }
    }

    /// <summary>From its own space into the world, for row vectors.</summary>
    public ref readonly Matrix4x4 World => ref Fresh.World;

    /// <summary>Changes whenever its world pose has.</summary>
    public int PoseVersion
    {
        get
        {
            _ = Fresh;
            return poseVersion;
        }
    }

    public Vector3 Forward => Rotation * Vector3.UnitZ;

    public Vector3 Right => Rotation * Vector3.UnitX;

    public Vector3 Up => Rotation * Vector3.UnitY;

    private ref PoseData Pose
    {
        get
        {
            if (puppeteer is not null && puppetPose != puppeteer.PoseNumber)
            {
                TakePuppetPose(puppeteer);
            }

            return ref pose;
        }
    }

    private ref PoseData Fresh
    {
        get
        {
            if (stale)
            {
                WorkOut();
            }

            return ref pose;
        }
    }

    public void SetPose(Vector3 position, Quaternion rotation) => SetLocalPose(
        Parent?.PointToLocal(position) ?? position,
        Parent is null ? rotation : Parent.Rotation.Inverted * rotation);

    public void SetLocalPose(Vector3 position, Quaternion rotation)
    {
        Pose.LocalPosition = position;
        LocalRotation = rotation;
    }

    /// <summary>Turns it about its own axes.</summary>
    public void Rotate(float pitch, float yaw, float roll) => LocalRotation *= Quaternion.FromEuler(pitch, yaw, roll);

    public void Rotate(Vector3 angles) => Rotate(angles.X, angles.Y, angles.Z);

    /// <summary>Turns its +z toward a point; toward its own position it stays as it is.</summary>
    public void LookAt(Vector3 point)
    {
        var direction = (point - Position).Normalized;
        if (direction != Vector3.Zero)
        {
            Rotation = Quaternion.Look(direction);
        }
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 PointToLocal(Vector3 world) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.TransformNormal(world - Position, inverse) : Vector3.Zero;

    public Vector3 DirectionToWorld(Vector3 local) => Rotation * local;

    public Vector3 DirectionToLocal(Vector3 world) => Rotation.Inverted * world;

    /// <summary>From now on its local pose is that of a bone, until it is set by hand and again after every new pose.</summary>
    internal void Follow(Puppeteer holder, int bone)
    {
        (puppeteer, puppetBone) = (holder, bone);
        TakePuppetPose(holder);
        MarkStale();
    }

    internal void MarkStale()
    {
        // Whatever hangs below a stale pose is stale already.
        if (stale)
        {
            return;
        }

        stale = true;
        while (firstFreshChild is { } child)
        {
            firstFreshChild = child.nextFreshSibling;
            child.listedFresh = false;
            child.MarkStale();
        }

        for (var collider = FirstCollider; collider is not null; collider = collider.NextOnEntity)
        {
            collider.Invalidate();
        }
    }

    private static Quaternion Unit(Quaternion rotation) => rotation.LengthSquared() switch
    {
        > 0.99999f and < 1.00001f => rotation,
        > 1e-10f => Quaternion.Normalize(rotation),
        _ => Quaternion.Identity,
    };

    private void TakePuppetPose(Puppeteer holder)
    {
        puppetPose = holder.PoseNumber;
        pose.LocalPosition = holder.Positions[puppetBone];
        pose.LocalRotation = Unit(holder.Rotations[puppetBone]);
    }

    /// <summary>Keeps the pose that it has, and takes no more.</summary>
    private void LeavePuppeteer()
    {
        _ = Pose;
        puppeteer = null;
    }

    private void LeaveFreshList()
    {
        if (!listedFresh || Parent is null)
        {
            return;
        }

        ref var link = ref Parent.firstFreshChild;
        while (link != this)
        {
            link = ref link!.nextFreshSibling;
        }

        link = nextFreshSibling;
        listedFresh = false;
    }

    private void WorkOut()
    {
        var local = Matrix4x4.CreateFromQuaternion(Pose.LocalRotation);
        local.X *= pose.LocalScale.X;
        local.Y *= pose.LocalScale.Y;
        local.Z *= pose.LocalScale.Z;
        local.Translation = pose.LocalPosition;
        if (Parent is null)
        {
            pose.World = local;
            pose.Rotation = pose.LocalRotation;
        }
        else
        {
            ref var above = ref Parent.Fresh;
            pose.World = local * above.World;
            pose.Rotation = above.Rotation * pose.LocalRotation;
            if (!listedFresh)
            {
                (listedFresh, nextFreshSibling, Parent.firstFreshChild) = (true, Parent.firstFreshChild, this);
            }
        }

        stale = false;
        poseVersion++;
    }

    /// <summary>A destroyed entity keeps its last world pose for late readers.</summary>
    private void FreezePose()
    {
        LeavePuppeteer();
        _ = Fresh;
        LeaveFreshList();
    }

    private struct PoseData
    {
        public Matrix4x4 World;
        public Quaternion Rotation;
        public Quaternion LocalRotation;
        public Vector3 LocalPosition;
        public Vector3 LocalScale;
    }
}
