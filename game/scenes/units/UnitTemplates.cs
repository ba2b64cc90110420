using Oathfield.Art;
using Oathfield.Art.Models;

namespace Oathfield.Scenes;

/// <summary>The bare soldier and the bare horse, which dress themselves from the catalogue, and the flames that cling to a man.</summary>
public static class UnitTemplates
{
    public const string Soldier = "units/soldier";
    public const string Horse = "units/horse";
    public const string Burning = "units/burning";
    public const string Scalded = "units/scalded";

    [Resource(Soldier)]
    private static Entity BuildSoldier()
    {
        var root = new Entity(Soldier) { Layer = Layers.Soldiers };
        var aimPivot = root.AddChild("aim_point_parent", new Vector3(0, 1.5f, 0));
        var nameTag = root.AddChild("name", new Vector3(0, 2.3f, 0));
        nameTag.Active = false;
        root.Add(new Body { Mass = 80, Constraints = BodyConstraints.FreezeRotation });
        root.Add(new sc_man
        {
            // A remote copy is nobody in particular, and of no team, until its owner has told it who it is.
            unit = new ClassGlobalUnit(),
            old_team = -1,
            net_view = root.Add<NetView>(),
            capsule_collider = root.Add(new CapsuleCollider { Radius = 0.4f, Material = PhysicsMaterials.Soldier }),
            optimize_grounded = true,
            rb_constraints = BodyConstraints.FreezeRotation,

            // Those who never check their level of detail (the player, everybody online) stay as they begin.
            visible = true,
            aim_point_parent = aimPivot,
            aim_point = aimPivot.AddChild("aim_point", new Vector3(0, 0, 20)),
            rotate_object = root.AddChild("rotate_object"),
            text_name = nameTag.Add(new TextMesh { FontSize = 17, Heights = new(13, 17), Plain = true, HiddenBy = Layers.Static }),
            shadow = BlobShadows.Under(root, BlobShadows.Standing),
            script_squad_gui = SquadMarker.Under(root, size: 1, height: 2.05f),
            audio_source = Source(root, reach: 45),
            audio_source_voice = Source(root, reach: 55),
            audio_source_step = Source(root, reach: 16),
        });
        root.Add<sc_man_network>();
        return root;
    }

    [Resource(Horse)]
    private static Entity BuildHorse()
    {
        var root = new Entity(Horse) { Layer = Layers.Horses };
        var trunk = root.AddChild("collider");
        var head = trunk.AddChild(sc_horse.HeadName, new Vector3(0, 1.72f, 1.18f));
        trunk.Layer = head.Layer = Layers.Horses;
        root.Add<NetView>();
        root.Add(new sc_horse
        {
            rigid_body = root.Add(new Body { Mass = 550, Constraints = BodyConstraints.FreezeRotation }),
            team = sc_horse.NoTeam,
            optimize_grounded = true,
            collision = trunk.Add(Barrel(height: 1.05f, radius: 0.42f)),
            collision_head = head.Add(new SphereCollider { Radius = 0.24f, Material = PhysicsMaterials.Soldier }),
            collision_move = root.Add(Barrel(height: 0.5f, radius: 0.5f)),
            bone = root.AddChild("seat", new Vector3(0, 0.5f, 0)),
            bone_parent = root,
            shadow = BlobShadows.Under(root, BlobShadows.HorseStanding),
            dust = Resources.Need<Template>("effects/hoof-dust").Instantiate(root).Get<ParticleSystem>(),
            audio_source = Source(root, reach: 40),
            audio_source_voice = Source(root, reach: 60),
        });
        root.Add<sc_horse_network>();
        return root;
    }

    /// <summary>All that is seen of it is the head on the player's shadow: the camera stands in its midst.</summary>
    [Resource("units/view-head")]
    private static Entity BuildViewHead()
    {
        var root = new Entity("View head");
        var skull = ItemModels.Of(ItemModels.Describe("head/man/v1/fair/plain")!);
        var shown = root.AddChild("skull", -Human.Skeleton.Joint(Human.Head)).Show(skull);
        shown.Material = new Material { Color = Color.White with { A = 1e-7f } };
        return root;
    }

    [Resource(Burning)]
    private static Entity BuildBurning() => WithScream("effects/burning");

    [Resource(Scalded)]
    private static Entity BuildScalded() => WithScream("effects/scalded");

    private static Entity WithScream(string effect)
    {
        var root = new Entity(effect);
        Resources.Need<Template>(effect).Instantiate(root);
        Source(root, reach: 60);
        return root;
    }

    private static AudioSource Source(Entity root, float reach) => root.Add(new AudioSource { MinDistance = 2, MaxDistance = reach });

    private static CapsuleCollider Barrel(float height, float radius) => new()
    {
        Center = new Vector3(0, height, 0),
        Axis = CapsuleAxis.Z,
        Height = 2,
        Radius = radius,
        Material = PhysicsMaterials.Soldier,
    };
}
