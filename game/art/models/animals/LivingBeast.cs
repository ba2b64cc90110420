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

    private readonly Beast beast = Beasts.Kinds[kind];

    /// <summary>A portrait is taken before the start, and so shows the beast at rest.</summary>
    private bool isAwake;

    protected override void OnStart() => isAwake = true;

    protected override int AddBones(RenderQueue queue)
    {
        if (!isAwake)
        {
            return base.AddBones(queue);
        }

        int own = (int)(Seed!.Value * 1000);
        float time = Time.Now * beast.Tempo + own;
        float feeding = Maths.Ease(0.4f, 0.58f, Noise.Smooth(time / 6, 0, own));
        float glance = (Maths.Ease(0.2f, 0.8f, Noise.Smooth(time / 2.5f, 7, own)) - 0.5f) * (50 - 30 * feeding);
        float bite = MathF.Sin(time * 5) * feeding * (beast.Lean > 0 ? 8 : 2);
        float swish = MathF.Sin(time * 4) * (3 + 22 * Maths.Ease(0.5f, 0.7f, Noise.Smooth(time / 2, 13, own)));
        float nod = MathF.Min(FeedingTilt - beast.Tilt - beast.Stoop - beast.Lean, 0) * feeding;

        int offset = queue.Bones.Add(BoneCount);
        var bones = queue.Bones.At(offset);
        var feet = bones[(int)BeastBone.Feet] = new BoneMove(Quaternion.Identity, Vector3.Zero);
        var trunk = bones[(int)BeastBone.Trunk] = Bent(feet, beast.Hip, beast.Lean * feeding, 0, MathF.Sin(time * 0.7f) * 0.7f);
        var neck = bones[(int)BeastBone.Neck] = Bent(trunk, beast.Shoulder, beast.Stoop * feeding + bite, glance * 0.5f, 0);
        bones[(int)BeastBone.Head] = Bent(neck, beast.Poll, nod + bite, glance * 0.6f, 0);
        bones[(int)BeastBone.Tail] = Bent(trunk, beast.Dock, 0, 0, swish);
        return offset;
    }

    private BoneMove Bent(BoneMove parent, Vector2 joint, float pitch, float yaw, float roll)
    {
        var pivot = Beast.InSpace(joint) * beast.Size;
        var turn = parent.Turn * Quaternion.FromEuler(pitch, yaw, roll);
        return new BoneMove(turn, parent.Turn * pivot + parent.Shift - turn * pivot);
    }
}
