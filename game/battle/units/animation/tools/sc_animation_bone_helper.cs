/// <summary>Turns chosen bones after the animation has posed them.</summary>
public class sc_animation_bone_helper : Component
{
    public ClassBone[] bone = [];

    /// <summary>A bone and its rules, which are applied in this order.</summary>
    public class ClassBone
    {
        public Entity? bone;
        public Freeze freeze_local_rot = new();
        public LookRotation look_rotation = new();
        public SetRotation set_rotation = new();
    }

    /// <summary>Holds local angles: these, added to a target's if there is one.</summary>
    public class Freeze
    {
        public bool activate;
        public Entity? target;
        public Vector3 vector;
    }

    /// <summary>Looks at a target.</summary>
    public class LookRotation
    {
        public bool activate;
        public Entity? target;
        public Vector3 offset;
    }

    /// <summary>Faces as a target does.</summary>
    public class SetRotation
    {
        public bool activate;
        public Entity? target;
        public Vector3 offset;
    }

    protected override void OnAnimated()
    {
        foreach (var entry in bone)
        {
            if (entry.bone.Alive())
            {
                Adjust(entry.bone, entry.freeze_local_rot, entry.look_rotation, entry.set_rotation);
            }
        }
    }

    private static void Adjust(Entity turned, Freeze freeze, LookRotation look, SetRotation set)
    {
        if (freeze.activate)
        {
            turned.LocalEuler = freeze.vector + (freeze.target.Alive() ? freeze.target.LocalEuler : Vector3.Zero);
        }

        if (look.activate && look.target.Alive())
        {
            turned.Euler = Quaternion.Look(look.target.Position - turned.Position).Euler + look.offset;
        }

        if (set.activate && set.target.Alive())
        {
            turned.Euler = set.target.Euler + set.offset;
        }

        var figure = turned.GetInParents<Figure>();
        if (figure.Alive())
        {
            figure.FollowBoneObjects();
        }
    }
}
