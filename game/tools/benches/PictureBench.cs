using System.Diagnostics;
using Oathfield.Engine.Rendering;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Measures what pictures cost on this side of the graphics card.</summary>
public static class PictureBench
{
    private const int Rounds = 300;
    private const int Soldiers = 1000;

    private static readonly string[] Outfits =
    [
        "body/surcoat helmet/great boots/mail melee/sword shield/heater",
        "body/gambeson helmet/kettle boots/boots melee/spear shield/kite head/man/v2",
        "body/jerkin helmet/hood boots/shoes bow/long quiver/arrows head/man/v3",
        "body/byrnie helmet/nasal boots/wraps melee/axe shield/round head/man/v4",
        "body/lamellar helmet/spired boots/pointed melee/mace shield/almond head/man/v5",
    ];

    [Command("bench-pictures", "milliseconds to build a battlefield and to collect a picture of it, or of an army")]
    public static void Run()
    {
        DirectStart.SeedPreferences();
        CoreObjects.Build();
        StateObjects.InfoSimple();
        var (selector, camera) = (Landscapes.Build(null), new Entity("Camera").Add<Camera>());
        foreach (var landscape in (int[])[0, 0, 3, 6])
        {
            var watch = Stopwatch.StartNew();
            selector.CreateLandscape(landscape, 0, 0, 0, 0, 0, 4);
            Stage.Current.Tick(10);
            var built = watch.ElapsedMilliseconds;
            nc_terrain_info.FindGround(Vector3.Zero, Layers.Static, out var ground);
            camera.Entity.Position = ground.Point + (Vector3.Up * 2);
            Log.Info($"{selector.landscapes[landscape].name}: built in {built} ms; {Measure(camera)}");
        }

        selector.script_terrain!.fon_transform!.DestroyNow();
        selector.script_terrain.Entity.DestroyNow();
        camera.Entity.SetPose(new Vector3(0, 6, -12), Quaternion.FromEuler(10, 0, 0));
        for (var i = 0; i < Soldiers; i++)
        {
            new Extra(Outfits[i % Outfits.Length]) { Clan = i % 7, Clip = "sword_walk_0" }.Build()
                .Position = new((i % 25) - 12, 0, i / 25 * 1.5f);
        }

        Log.Info($"{Soldiers} soldiers: {Measure(camera)}");
    }

    /// <summary>All that a picture costs before the graphics library is called, with a tick between any two, as in the game.</summary>
    internal static string Measure(Camera camera)
    {
        // The first run makes the models and lets the compiler finish its work.
        Collect(camera);
        var (timings, queue) = (Collect(camera), Stage.Get<RenderSystem>().Queue);
        return $"a picture {timings}; {queue.Copies} copies, {queue.Batches} draw calls, {queue.TrianglesAdded} triangles";
    }

    private static Timings Collect(Camera camera)
    {
        var (system, timings) = (Stage.Get<RenderSystem>(), new Timings());
        for (var round = 0; round < Rounds; round++)
        {
            Stage.Current.Tick();
            timings.Take(() =>
            {
                system.Collect(camera);
                system.Queue.Pack();
            });
            system.Queue.AwaitModels();
        }

        return timings;
    }
}
