/*
 * Times the processor's share of a picture, first for a crowd of soldiers and then, unless just
 * the army is asked for, for three landscapes. Both go through Measure, which MapBench calls too:
 * it runs Collect twice, drops the first result and reads the queue as the second run left it.
 * Collect does the timing on the current stage and its RenderSystem, and keeps ticks and waits for
 * models out of the figures.
 */
using System.Diagnostics;
using Oathfield.Engine.Rendering;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Measures what pictures cost the processor and the graphics card. With --developer it names the heaviest meshes.</summary>
public static class PictureBench
{
    private const int Rounds = 300;
    private const int Soldiers = 1000;
    private const int HeaviestListed = 16;
    private const string Indent = "        ";

    /// <summary>Plain, hills and mountains in summer.</summary>
    private static readonly int[] Summers = [0, 3, 6];

    private static readonly string[] Outfits =
    [
        "body/surcoat helmet/great boots/mail melee/sword shield/heater",
        "body/gambeson helmet/kettle boots/boots melee/spear shield/kite head/man/v2",
        "body/jerkin helmet/hood boots/shoes bow/long quiver/arrows head/man/v3",
        "body/byrnie helmet/nasal boots/wraps melee/axe shield/round head/man/v4",
        "body/lamellar helmet/spired boots/pointed melee/mace shield/almond head/man/v5",
    ];

    [Command("bench-pictures", "[army]: milliseconds to collect a picture of an army, and to build battlefields and collect theirs")]
    private static void Run(string[] arguments)
    {
        // Any other argument is refused before something is built, so a misspelt word does not
        // start the long run.
        if (arguments is not ([] or ["army"]))
        {
            throw new ArgumentException($"There is nothing to measure by the name of '{arguments[0]}'.");
        }

        DirectStart.SeedPreferences();
        CoreObjects.Build();
        StateObjects.InfoSimple();
        var camera = new Entity("Camera").Add<Camera>();
        MeasureArmy(camera);
        var selector = Landscapes.Build(null);
        // MeasureArmy left the camera tilted by ten degrees; the landscapes are seen with a level
        // one.
        camera.Entity.Rotation = Quaternion.Identity;
        foreach (int landscape in arguments is ["army"] ? [] : Summers)
        {
            var watch = Stopwatch.StartNew();
            selector.CreateLandscape(landscape, 0, 0, 0, 0, 0, 4);
            Stage.Current.Tick(10);
            // The ten ticks after the call belong to the building time.
            long built = watch.ElapsedMilliseconds;
            // The ground is looked for at the middle of the land, and the camera stands two units
            // above the point found.
            nc_terrain_info.FindGround(Vector3.Zero, Layers.Static, out var ground);
            camera.Entity.Position = ground.Point + Vector3.Up * 2;
            Log.Info($"{selector.landscapes[landscape].name}: built in {built} ms; {Measure(camera)}");
        }
    }

    /// <summary>All that a picture costs before the graphics library is called, with a tick between any two, as in the game.</summary>
    internal static string Measure(Camera camera)
    {
        // The first run makes the models and lets the compiler finish its work.
        Collect(camera);
        var (timings, queue) = (Collect(camera), Stage.Get<RenderSystem>().Queue);
        // Sorted by triangles with their shadows, so that taking the first sixteen gives the
        // heaviest.
        MeshLoad[] loads = [.. queue.Loads.OrderByDescending(load => load.Triangles + load.ShadowTriangles)];
        return $"a picture {timings}\n{Indent}{queue.Copies} copies in {queue.UploadSize / 1024} KB, {queue.Batches} draw calls and "
            + $"{queue.TrianglesAdded / 1000}k triangles; with shadows {loads.Sum(load => load.DrawCalls)} and "
            + $"{loads.Sum(load => load.Triangles + load.ShadowTriangles) / 1000}k"
            + string.Concat(loads.Take(App.Developer ? HeaviestListed : 0).Select(Describe));
    }

    /// <summary>First a tenth of it, to show that the draw calls do not grow with the number.</summary>
    private static void MeasureArmy(Camera camera)
    {
        camera.Entity.SetPose(new Vector3(0, 6, -12), Quaternion.FromEuler(10, 0, 0));
        // Step 10 builds 100 men and step 1 all 1000. Both fill the same field, 25 places wide and
        // 40 rows deep, the last row at 39 * 1.5 = 58.5.
        foreach (int step in (int[])[10, 1])
        {
            var army = new Entity("Army");
            for (int i = 0; i < Soldiers; i += step)
            {
                // Dividing by the step keeps all five outfits in the small army: i = 0, 10, 20
                // give outfits 0, 1, 2, where i % 5 would give 0 each time.
                var man = new Extra(Outfits[i / step % Outfits.Length]) { Clan = i % 7, Clip = "sword_walk_0" }.Build();
                man.Position = new(i % 25 - 12, 0, i / 25 * 1.5f);
                man.SetParent(army);
            }

            Log.Info($"{Soldiers / step} soldiers: {Measure(camera)}");
            // The small army must be gone before the full one is measured, or its men would be
            // counted again.
            army.DestroyNow();
        }
    }

    /// <summary>
    /// Thousands are cut, not rounded: 1999 triangles show as 1k.
    /// </summary>
    private static string Describe(MeshLoad load) =>
        $"\n{Indent}{load.Triangles / 1000,5}k and {load.ShadowTriangles / 1000,4}k of shadow: {load.Copies} x {load.Name}";

    private static Timings Collect(Camera camera)
    {
        var (system, timings) = (Stage.Get<RenderSystem>(), new Timings());
        for (int round = 0; round < Rounds; round++)
        {
            Stage.Current.Tick();
            // Gathering and packing make up one sample. The tick before and the wait for models
            // after it are left out.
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
