using Oathfield.Art;
using Oathfield.Art.Models;

namespace Oathfield.Scenes;

/// <summary>
/// Where weapons hang while they are not in use, by <see cref="EnumWeaponPointType"/>, and the trigger of the one that is.
/// </summary>
public static class WeaponMounts
{
    /// <summary>Each as a place on the resting body, and the turn of the model there.</summary>
    private static readonly (Vector3 Place, Quaternion Turn)[] Places =
    [
        default,
        Stowed(new(-0.235f, 1.1f, 0.11f), along: new(-0.1f, -0.75f, -0.6f), edge: new(0, -0.6f, 0.75f)),
        Stowed(new(0.17f, 1.52f, -0.185f), along: new(-0.4f, -1, -0.06f), edge: Vector3.UnitX),
        Stowed(new(0.12f, 0.98f, -0.19f), along: new(-0.45f, 1, 0), edge: -Vector3.UnitX),
        Stowed(new(0.16f, 0.85f, -0.21f), along: new(-0.4f, 1, 0.02f), edge: -Vector3.UnitX),
        (new(0.06f, 1.25f, -0.265f), Quaternion.Look(new Vector3(-0.5f, 1, 0), -Vector3.UnitX) * ItemModels.InLeftHand.Inverted),
        Stowed(new(0, 1.3f, -0.17f), along: -Vector3.UnitZ, edge: -Vector3.UnitY),
        OnBack(new(0, 1.22f, -0.31f)),
        Stowed(new(0.235f, 0.9f, 0), along: Vector3.UnitY, edge: -Vector3.UnitZ),
    ];

    /// <summary>
    /// A box of one metre along the blade, which the soldier scales to his weapon. It undoes the quarter turn that he hangs it
    /// with.
    /// </summary>
    public static Template Trigger { get; } = new("Weapon trigger", () =>
    {
        var root = new Entity("Weapon trigger");
        var blade = root.AddChild("blade");
        blade.LocalEuler = new Vector3(0, 90, 0);
        blade.Add(new sc_weapon_controller
        {
            collision = blade.Add(new BoxCollider { Center = new(0, 0, 0.45f), Size = Vector3.One, IsTrigger = true, Enabled = false }),
            hit_point = blade.AddChild("hit_point", new Vector3(0, 0, 0.7f)),
        });
        return root;
    });

    /// <summary>For the preview, which hangs points 1, 3 and 8 on the spine and the others on the thorax.</summary>
    public static Template?[] All() => Mounts(point => point is 1 or 3 or 8);

    public static Template?[] ForBattle() => Mounts(point => point == 1)[..8];

    private static Template?[] Mounts(Predicate<int> isOnSpine) =>
    [
        null,
        .. Enumerable.Range(1, Places.Length - 1).Select(point => new Template($"Mount {point}", () =>
        {
            var root = new Entity("Mount");
            var joint = Human.Skeleton.Joint(isOnSpine(point) ? Human.Spine : Human.Thorax);
            root.AddChild("point").SetLocalPose(Places[point].Place - joint, Places[point].Turn);
            return root;
        })),
    ];

    private static (Vector3, Quaternion) Stowed(Vector3 grip, Vector3 along, Vector3 edge) =>
        (grip, Quaternion.Look(along, -edge) * ItemModels.InRightHand.Inverted);

    private static (Vector3, Quaternion) OnBack(Vector3 middle)
    {
        var turn = Quaternion.FromEuler(-6, 180, 0) * ItemModels.OnForearm.Inverted;
        return (middle - turn * ItemModels.ShieldGrip, turn);
    }
}
