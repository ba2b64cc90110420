namespace Oathfield.Engine;

/// <summary>
/// Hides the jump from one clip to the next. Each bone keeps the gap between where it was and where the new clip has it,
/// and lets that gap close: the new clip runs at its own pace from the first tick, and a fade may cut into a fade.
/// </summary>
internal sealed class PoseFade(int count)
{
    private readonly BoneFade[] bones = new BoneFade[count];
    private bool hasShown;

    private struct BoneFade
    {
        public Vector3 ShownPosition;
        public Quaternion ShownRotation;
        public Vector3 PositionGap;
        public Quaternion RotationGap;
        public float Seconds;
        public float Left;
        public bool Begins;
    }

    public void Begin(int bone, float seconds)
    {
        bones[bone].Begins = hasShown && seconds > 0;
        bones[bone].Seconds = seconds;
        bones[bone].Left = bones[bone].Begins ? seconds : 0;
    }

    /// <summary>The next pose is shown as it is, as after a time out of view.</summary>
    public void Forget()
    {
        hasShown = false;
        Array.Clear(bones);
    }

    /// <summary>Adds what is left of the gaps to the figure's freshly written pose.</summary>
    public void Apply(Figure figure, float elapsed)
    {
        hasShown = true;
        var positions = figure.LocalPositions;
        var rotations = figure.LocalRotations;
        for (int i = 0; i < bones.Length; i++)
        {
            ref var bone = ref bones[i];
            if (bone.Begins)
            {
                bone.Begins = false;
                bone.PositionGap = bone.ShownPosition - positions[i];
                bone.RotationGap = bone.ShownRotation * Quaternion.Conjugate(rotations[i]);
            }

            bone.Left -= elapsed;
            if (bone.Left > 0)
            {
                float share = bone.Left / bone.Seconds;
                share *= share * (3 - 2 * share);
                positions[i] += bone.PositionGap * share;
                rotations[i] = Quaternion.Normalize(Quaternion.Slerp(Quaternion.Identity, bone.RotationGap, share) * rotations[i]);
            }

            bone.ShownPosition = positions[i];
            bone.ShownRotation = rotations[i];
        }
    }
}
