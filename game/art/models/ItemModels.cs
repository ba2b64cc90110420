using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

using Oathfield.Art.Models.Animals;
using Oathfield.Art.Models.Gear;
using Oathfield.Art.Models.Goods;
using Oathfield.Art.Models.People;

namespace Oathfield.Art.Models;

/// <summary>The families of item models: which paths there are, and the meshes that they stand for.</summary>
public static class ItemModels
{
    /// <summary>
    /// The rules roll the grips by a quarter turn, each its own way, and flip a banner; the meshes are turned back by as much.
    /// </summary>
    public static readonly Quaternion InRightHand = Quaternion.FromEuler(0, 0, -90), InLeftHand = Quaternion.FromEuler(0, 0, 90);

    public static readonly Quaternion InBannerHand = Quaternion.FromEuler(-200, 0, 0) * InRightHand;

    /// <summary>A shield on the left forearm: its face away from the body, its top the way the thumb points.</summary>
    public static readonly Quaternion OnForearm = Quaternion.Look(-Vector3.UnitX, Vector3.UnitZ);

    public static readonly Vector3 ShieldGrip = new(-0.105f, -0.2f, 0);

    public static readonly Dictionary<string, Colour> Complexions = new()
    {
        ["fair"] = 0xC49274, ["tanned"] = 0xB47E5A, ["olive-skin"] = 0x9C6E4A, ["dark-skin"] = 0x744C32, ["eastern"] = 0xBA8C60,
    };

    private static readonly string[] Sides = ["left", "right"];

    private static readonly Dictionary<string, Family> Families = new()
    {
        ["body"] = new(Clothes.Kinds.Keys, Clothes.Words, Clothes.Build),
        ["helmet"] = new(Helmets.Kinds.Keys, Helmets.Words, Helmets.Build),
        ["boots"] = new(Legs.Kinds.Keys, Sides, Sided((mesh, design) => Legs.Kinds[design.Kind](mesh, design))),
        ["hand"] = new(["bare", "glove", "mail", "plate", "view-hand", "view-forearm"], Sides, Hand),
        ["head"] = new(["man", "woman"], [.. Complexions.Keys, "plain"], (mesh, design) => new Head(design).Build(mesh)),
        ["hair"] = new(Hair.Kinds.Keys, [], (mesh, design) => Hair.Kinds[design.Kind](mesh, design)),
        ["shield"] = new(Shields.Kinds.Keys, Shields.Words, Turned(OnForearm, Shields.Build, ShieldGrip)),
        ["melee"] = new([.. Blades.Kinds.Keys, .. Hafted.Kinds.Keys, "fists"], Hafted.Words, Melee),
        ["bow"] = new(Bows.Kinds.Keys, [], Turned(InLeftHand, Bows.Bow)),
        ["crossbow"] = new(Bows.Crossbows.Keys, [], Turned(InRightHand, Bows.Crossbow)),
        ["thrown"] = new(["javelin", "dart", "harpoon", "axe", "knife", "stone"], [], Turned(InRightHand, Bows.Thrown)),
        ["quiver"] = new(["arrows", "bolts", "javelins", "pouch"], [], Bows.Quiver),
        ["nocked"] = new(["arrow", "bolt", "none"], [], Bows.Nocked),
        ["missile"] = new(Bows.Missiles, ["bloody"], (mesh, design) => Bows.Missile(mesh, design, design.Kind)),
        ["horse"] = new(Horses.Kinds.Keys, [.. Horses.Coats.Keys, .. HorseTack.Words], Horses.Build),
        ["animal"] = new(Beasts.Kinds.Keys, [], Beasts.Build),
        ["goods"] = new([.. Wares.Kinds.Keys, "book", "worker"], [], Wares.Build),
        ["prop"] = new(Wares.Props.Keys, [], Prop),
    };

    private sealed record Family(IReadOnlyCollection<string> Kinds, string[] Words, Action<MeshBuilder, Design> Build);

    /// <summary>A head without a face, to show hats on.</summary>
    public static Model HatStand { get; } = new("hat stand", mesh =>
    {
        mesh.Crease = 180;
        mesh.Paint(Surface.Leather, Colour.White, tinted: true);
        int first = mesh.CornerCount;
        Head.Plain.Shell(mesh, _ => 0);
        mesh.Cut(first, corner => corner.Position.Y > 1.52f);
    });

    /// <summary>The hair that shows under any hat.</summary>
    public static Model Locks { get; } = new("locks", Hair.Locks);

    public static int BeardCount => Hair.BeardCount;

    /// <summary>The middle of a bow's or crossbow's string at rest, in the model's space.</summary>
    public static Vector3 BowString => InLeftHand * Bows.BowString;

    public static Vector3 CrossbowString => InRightHand * Bows.CrossbowString;

    public static Vector3 CrossbowNut => InRightHand * Bows.CrossbowNut;

    /// <summary>The plainest path of every kind.</summary>
    public static IEnumerable<string> Paths => Families.SelectMany(family => family.Value.Kinds.Select(kind => $"{family.Key}/{kind}"));

    /// <summary>Null for a path with an unknown family, kind or word.</summary>
    public static Design? Describe(string path) =>
        path.Split('/') is [var name, var kind, ..] && Families.TryGetValue(name, out var family) && family.Kinds.Contains(kind)
            ? Design.Parse(path, family.Words)
            : null;

    public static Model Of(Design design) => Part(design, "", Families[design.Family].Build);

    internal static void Build(MeshBuilder mesh, Design design) => Families[design.Family].Build(mesh, design);

    public static Model FaceHair(Design head) => Part(head, "hair", Hair.OfFace);

    public static Model Beard(Design head, int number) =>
        Part(head, $"beard{number}", (mesh, _) => Hair.Beard(mesh, new Head(head), number));

    public static Model Flag(Design banner, int shape) =>
        Part(banner, $"flag{shape}", Turned(InBannerHand, (mesh, _) => Hafted.Flag(mesh, banner, shape)));

    public static bool IsHat(Design headgear) => Helmets.Hats.Contains(headgear.Kind);

    /// <summary>Whether all of the hair shows.</summary>
    public static bool IsOpen(Design headgear) =>
        Helmets.Open.Contains(headgear.Kind) && !headgear.Has("coif") && !headgear.Has("veil");

    /// <summary>A body's cloak is a model of its own, as it lies otherwise in the saddle.</summary>
    public static Model Cloak(Design body, bool seated) =>
        Part(body, seated ? "spread cloak" : "cloak", (mesh, _) => Clothes.Cloak(mesh, body, seated));

    /// <summary>Null for a weapon that is carried bare.</summary>
    public static Model? Scabbard(Design weapon) =>
        Blades.IsSheathed(weapon) ? Part(weapon, "scabbard", Turned(InRightHand, Blades.Scabbard)) : null;

    public static Model Bolt(Design crossbow) => Part(crossbow, "bolt", Turned(InRightHand, Bows.BoltOnStock));

    /// <summary>A melee weapon's metres from fist to point.</summary>
    public static float LengthOf(Design weapon) =>
        weapon.Length ?? Blades.Kinds.GetValueOrDefault(weapon.Kind)?.Length ?? Hafted.Kinds.GetValueOrDefault(weapon.Kind)?.Length ?? 0;

    /// <summary>A shield's width and height, and how far its middle lies below the grip.</summary>
    public static (Vector2 Size, float Drop) Measure(Design shield) => (Shields.Kinds[shield.Kind].Size, Shields.Kinds[shield.Kind].Drop);

    private static Model Part(Design design, string part, Action<MeshBuilder, Design> build) =>
        new($"{design.Path}#{part}", mesh => build(mesh, design));

    private static Action<MeshBuilder, Design> Turned(Quaternion turn, Action<MeshBuilder, Design> build, Vector3 place = default) =>
        (mesh, design) =>
        {
            using var _ = mesh.Within(Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(place));
            build(mesh, design);
        };

    private static Action<MeshBuilder, Design> Sided(Action<MeshBuilder, Design> buildLeft) => (mesh, design) =>
    {
        mesh.Crease = 60;
        using var _ = mesh.Within(Matrix4x4.CreateScale(design.Has("right") ? -1 : 1, 1, 1));
        buildLeft(mesh, design);
    };

    private static void Melee(MeshBuilder mesh, Design design) =>
        Turned(design.Kind == "banner" ? InBannerHand : InRightHand, Blades.Kinds.ContainsKey(design.Kind) ? Blades.Build
            : Hafted.Build)(mesh, design);

    private static void Prop(MeshBuilder mesh, Design design) =>
        Turned(design.Kind == "lute" ? Quaternion.Identity : InRightHand, (builder, _) => Wares.Props[design.Kind](builder))(mesh, design);

    private static void Hand(MeshBuilder mesh, Design design) => Sided((_, _) =>
    {
        mesh.Paint(Surface.Skin, Colour.White.Shade(0.88f), tinted: true);
        if (design.Kind is "glove" or "view-forearm")
        {
            mesh.Leather(design);
        }
        else if (design.Kind is "mail" or "plate")
        {
            mesh.Metal(design, design.Kind == "mail" ? Surface.Mail : Surface.Steel);
        }

        if (design.Kind == "view-forearm")
        {
            // The whole arm, as nothing else of the body is seen with it.
            mesh.Skin = Human.Arm;
            mesh.Loft(12,
            [
                new(1.46f, 0.024f, 0.028f, 0, -0.184f), new(1.42f, 0.052f, 0.056f, 0, -0.19f), new(1.3f, 0.054f, 0.058f, 0, -0.203f),
                new(1.2f, 0.048f, 0.05f, 0, -0.208f), new(1.16f, 0.046f, 0.048f, 0, -0.21f), new(1.08f, 0.048f, 0.05f, 0, -0.214f),
                new(0.9f, 0.032f, 0.035f, 0, -0.22f),
            ]);
        }
        else
        {
            Garment.Fist(mesh);
        }
    })(mesh, design);
}
