/*
 * Builds a test ground of low hills, a camera and two groups of objects for the tools and samples
 * to work on. Height feeds the drawn hills, their dry cover and the collider alike, so a change to
 * it moves all three together. Build lays the ground, adds the camera with its tools, then the
 * samples and the fitting stand, and ends with the saved arrangement, which looks up by path what
 * was made before it.
 */
using M_Tools;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Hilly ground on which every level tool and every sample can be tried. What was authored on it is an arrangement.</summary>
[Scene(SceneName)]
[Scene(Tutoreal.NextScene)]
public sealed class ToolYardScene : Scene
{
    public const string SceneName = "tool-yard";

    /// <summary>
    /// 129 samples have 128 gaps of 2 between them, so the ground is 256 wide and Half is 128.
    /// </summary>
    private const int Samples = 129;
    private const float Spacing = 2;

    private static readonly Countryside Hills = new(Height, (x, z, shares) =>
        LandForms.Cover(shares, GroundLayer.Dry, Maths.Ease(2, 5, Height(x, z))));

    public override void Build()
    {
        const float Half = (Samples - 1) * Spacing / 2;
        Layers.Apply();
        Hills.Build(drel_landscape.EnumTerrainLandscape.SummerLandscape, 0, Relief.Plain);
        var ground = new Entity("Ground") { Layer = Layers.Ground, Position = new(-Half, 0, -Half) };
        // The field counts from its corner but Height from the middle of the scene, so Half is
        // taken off: sample 0 reads Height at -128, where the entity puts it.
        ground.Add(new HeightFieldCollider { Field = HeightField.From(Samples, Samples, Spacing, (x, z) => Height(x - Half, z - Half)) });
        ground.Add<sc_create_normalmap>();

        var camera = new Entity("Camera") { Tag = Camera.MainTag, Position = new(0, 4, -13), Euler = new(10, 0, 0) }.Add<Camera>();
        camera.Entity.Add(new sc_screen_shot { mainCam = camera, showText = false });
        camera.Entity.Add(new sc_avatar_creator { main_camera = camera });

        AddSamples(new Entity("Samples"));
        AddFitting(new Entity("Fitting") { Position = new(3, 0, -6) });
        // Comes last because it changes objects it finds by path and makes the ones it does not
        // find; run earlier, it would make doubles of those added above.
        Arrangement.Apply(SceneName);
    }

    /// <summary>Level in the middle, where the samples stand.</summary>
    private static float Height(float x, float z) =>
        Maths.Ease(10, 45, new Vector2(x, z).Length()) * (3 + 3 * MathF.Sin(x / 11) * MathF.Cos(z / 14));

    private static Entity Block(Entity parent, string name, Vector3 place, uint color)
    {
        var block = parent.AddChild(name, place);
        block.Show(Meshes.Cube, new Material { Color = Color.Hex(color) });
        block.Add<BoxCollider>();
        return block;
    }

    private static void AddSamples(Entity samples)
    {
        // The half step forward puts the bar's near end at its parent's origin. Scaling the
        // parent's Z to the range of 50 then stretches it from 0 to 50, not to both sides.
        var bar = samples.AddChild("Range", new(0, -0.48f, 0)).AddChild("Bar", new(0, 0, 0.5f));
        bar.Show(Meshes.Cube, new Material { Color = Color.Hex(0xC8B890) });
        // With the default range of 50 and the gun at height 1, the pitch is 27.5 + 0.5 - 3.54,
        // about 24.5 degrees. The default force_index of 5000 would give 250000.
        samples.AddChild("Gun", new(0, 1, 0)).Add(new sc_test
        {
            target = Resources.Need<Template>("tools/ball"),
            cube = bar.Parent,
            force = 480,
            force_index = 0.55f,
        });
        samples.AddChild("Slope", new(16, 6, 18)).Add<sc_test2>().Entity.Add<sc_test3>();

        var lift = Block(samples, "Lift", new(-3, 0, -3), 0x3A5C8C);
        // Kinematic, as sc_test_script_0 sets the body's height itself in each frame.
        lift.Add(new Body { IsKinematic = true });
        lift.Add<sc_test_script_0>();

        foreach (var (x, hinge) in new[] { (-6, new Hinge()), (-8, new Hinge2D()) })
        {
            var weight = Block(samples, hinge.GetType().Name, new(x, 3, 0), 0x9E3830);
            // Under earthly gravity a mass of 20 weighs about 196, well above the break force of
            // 30, so the hinge can give way without a push.
            weight.Add(new Body { Mass = 20 });
            (hinge.Anchor, hinge.BreakForce) = (Vector3.Up, 30);
            weight.Add(hinge);
            // Tutoreal looks for the hinge and the renderer in its OnCreate, so both are added
            // before it.
            weight.Add<Tutoreal>();
        }
    }

    /// <summary>A coat on bones of its own, and a man whose bones it can be given.</summary>
    private static void AddFitting(Entity fitting)
    {
        var wearer = new Extra("body/shirt melee/sword") { Clip = "sword_guard" }.Build();
        wearer.SetParent(fitting, keepWorldPose: false);
        wearer.Euler = new Vector3(0, 180, 0);

        // Instantiated just to read its skeleton and model, then destroyed at once so that no
        // second coat stands in the scene.
        var pattern = Resources.Need<Template>("body/surcoat").Instantiate();
        var (skeleton, model) = (pattern.Get<Figure>()!.Skeleton, pattern.GetInChildren<FigureRenderer>()!.Model);
        pattern.DestroyNow();

        var coat = fitting.AddChild("Coat", new(1.5f, 0, 0));
        var rig = coat.Add(new Figure(skeleton));
        // In skeleton order, so that each bone's place in the array is its index in the skeleton.
        Entity[] bones = [.. Enumerable.Range(0, skeleton.Count).Select(rig.Bone)];
        coat.Add(new SkinnedRenderer(skeleton) { Model = model, Material = Liveries.OfArms(3), Bones = bones, RootBone = bones[0] });
        coat.Add(new sc_set_mesh_bones { target = wearer });
    }

    [Resource("tools/ball")]
    private static Entity Ball()
    {
        // The Body is what sc_test pushes after a shot, and the delayed Destroy keeps repeated
        // clicks from filling the scene with balls.
        var ball = new Entity("Ball") { LocalScale = new(0.4f) };
        ball.Show(Meshes.Sphere, new Material { Color = Color.Gray });
        ball.Add<SphereCollider>();
        ball.Add<Body>();
        ball.Destroy(delay: 20);
        return ball;
    }
}
