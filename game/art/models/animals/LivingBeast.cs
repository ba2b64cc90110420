using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Animals;

/// <summary>
/// Shows a beast that feeds, looks about and swings its tail where it stands. The pose follows from the time alone and is worked out
/// only for a picture, so a beast out of sight costs nothing.
/// </summary>
public sealed class LivingBeast(string kind) : MeshRenderer
{
    private const int BoneCount = (int)BeastBone.Tail + 1;

    /// <summary>Degrees by which a feeding beast's face points down, if its neck goes far enough.</summary>
    private const float FeedingTilt = 68;

    private readonly Beast _beast = Beasts.Kinds[kind];

    /// <summary>A portrait is taken before the start, and so shows the beast at rest.</summary>
    private bool _isAwake;

    protected override void OnStart() => _isAwake = true;

    protected override int AddBones(RenderQueue queue)
    {
        if (!_isAwake)
            return base.AddBones(queue);

        int own = (int)(Seed!.Value * 1000);
        float time = Time.Now * _beast.Tempo + own;
        float feeding = Maths.Ease(0.4f, 0.58f, Noise.Smooth(time / 6, 0, own));
        float glance = (Maths.Ease(0.2f, 0.8f, Noise.Smooth(time / 2.5f, 7, own)) - 0.5f) * (50 - 30 * feeding);
        float bite = MathF.Sin(time * 5) * feeding * (_beast.Lean > 0 ? 8 : 2);
        float swish = MathF.Sin(time * 4) * (3 + 22 * Maths.Ease(0.5f, 0.7f, Noise.Smooth(time / 2, 13, own)));
        float nod = MathF.Min(FeedingTilt - _beast.Tilt - _beast.Stoop - _beast.Lean, 0) * feeding;

        int offset = queue.Bones.Add(BoneCount);
        Span<BoneMove> bones = queue.Bones.At(offset);
        var feet = bones[(int)BeastBone.Feet] = new BoneMove(Quaternion.Identity, Vector3.Zero);
        var trunk = bones[(int)BeastBone.Trunk] = Bent(feet, _beast.Hip, _beast.Lean * feeding, 0, MathF.Sin(time * 0.7f) * 0.7f);
        var neck = bones[(int)BeastBone.Neck] = Bent(trunk, _beast.Shoulder, _beast.Stoop * feeding + bite, glance * 0.5f, 0);
        bones[(int)BeastBone.Head] = Bent(neck, _beast.Poll, nod + bite, glance * 0.6f, 0);
        bones[(int)BeastBone.Tail] = Bent(trunk, _beast.Dock, 0, 0, swish);
        return offset;
    }

    private BoneMove Bent(BoneMove parent, Vector2 joint, float pitch, float yaw, float roll)
    {
        Vector3 pivot = Beast.InSpace(joint) * _beast.Size;
        Quaternion turn = parent.Turn * Quaternion.FromEuler(pitch, yaw, roll);
        return new BoneMove(turn, parent.Turn * pivot + parent.Shift - turn * pivot);
    }
}
