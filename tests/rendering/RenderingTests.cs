using System.Runtime.CompilerServices;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using Oathfield.Engine.Widgets;

namespace Oathfield.Tests;

public class RenderingTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ScreenPointsAndRaysAgreeAndPlusXLiesToTheRight(bool orthographic)
    {
        using var stage = new Stage();
        var camera =
            new Entity("Camera") { Position = new(5, 9, -20), Euler = new(20, 0, 0) }.Add(new Camera { Orthographic = orthographic });
        var point = new Vector3(8, 1, 3);

        var seen = camera.WorldToScreen(point);
        var clip = Vector4.Transform(new Vector4(point, 1), camera.Viewpoint.Projection);
        var ray = camera.ScreenRay(seen.AsVector2());

        Assert.True(seen.X > Screen.Width / 2f && seen.Z > 0);
        Assert.Equal(seen.X, (clip.X / clip.W + 1) / 2 * Screen.Width, 0.1f);
        Assert.Equal(seen.Y, (clip.Y / clip.W + 1) / 2 * Screen.Height, 0.1f);
        Assert.True(Vector3.Distance(point, ray.At(Vector3.Distance(point, ray.Origin))) < 0.01f);
    }

    [Theory]
    [InlineData(0, 30, 0, true, true)]
    [InlineData(0, -30, 0, true, false)]
    [InlineData(60, 30, 0, true, false)]
    [InlineData(0, 130, 0, true, false)]
    [InlineData(0, 30, 7, true, false)]
    [InlineData(0, 30, 0, false, false)]
    public void VisibilityNeedsNeitherAWindowNorAModel(float x, float z, int layer, bool enabled, bool visible)
    {
        using var stage = new Stage();
        new Entity("Camera").Add(new Camera { Far = 100, Layers = LayerMask.Of(0) });
        var model = new Model(() => throw new InvalidOperationException("Nobody asked for it."));
        var renderer =
            new Entity("Thing") { Position = new(x, 0, z), Layer = layer }.Add(new MeshRenderer { Model = model, Enabled = enabled });
        stage.Tick();

        Assert.Equal(visible, renderer.IsVisible);
        Assert.False(model.IsReady);
    }

    [Fact]
    public void ComingIntoViewAndLeavingItAreToldOnce()
    {
        using var stage = new Stage();
        var camera = new Entity("Camera").Add<Camera>();
        var told = new List<bool>();
        new Entity("Thing") { Position = new(0, 0, 30) }.Show(Meshes.Cube).VisibilityChanged += told.Add;
        stage.Tick(3);
        camera.Entity.Euler = new(0, 180, 0);
        stage.Tick(3);
        Assert.Equal([true, false], told);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(15, true)]
    public void WordsInTheWorldAreHiddenByAWallBeforeThem(float wallAt, bool shown)
    {
        using var stage = new Stage();
        var widgets = Stage.Get<GuiSystem>();
        widgets.Records = true;
        new Entity("Camera").Add<Camera>().Entity.Add<Collector>();
        Yard.Box(new Vector3(0, 0, wallAt), Vector3.One);
        new Entity("Name") { Position = new(0, 0, 10) }.Add(new TextMesh { Text = "Ann", HiddenBy = LayerMask.All });
        stage.Tick();
        Assert.Equal(shown, widgets.Drawn.ToArray().Any(call => call.Text == "Ann"));
    }

    [Fact]
    public void RankedWordsMoveUpForHigherOnesAndFadeWhenThatIsTooFar()
    {
        using var stage = new Stage();
        var widgets = Stage.Get<GuiSystem>();
        widgets.Records = true;
        new Entity("Camera").Add<Camera>().Entity.Add<Collector>();
        TextMesh Words(string text, int rank) =>
            new Entity(text) { Position = new(0, 0, 10) }.Add(new TextMesh { Text = text, Rank = rank, Leeway = 1.5f });
        string[] Shown() => [.. widgets.Drawn.ToArray().Select(call => call.Text).OfType<string>().Distinct().Order()];
        var (_, town, _) = (Words("Band", 1), Words("Town", 3), Words("Lord", 2));
        stage.Tick(2);
        Assert.Equal(["Lord", "Town"], Shown());

        town.Entity.Destroy();
        stage.Tick(30);
        Assert.Equal(["Band", "Lord"], Shown());
    }

    [Fact]
    public void ALevelOfDetailDissolvesIntoTheNext()
    {
        using var stage = new Stage();
        new Entity("Camera").Add<Camera>().Entity.Add<Collector>();
        var ball = Model.Of(mesh => mesh.Blob(12, Vector3.Zero, Vector3.One));
        _ = ball.Geometry;
        var (thing, queue) = (new Entity("Ball") { Position = new(0, 0, 3) }.Show(ball).Entity, Stage.Get<RenderSystem>().Queue);
        stage.Tick(5);

        thing.Position = new(0, 0, 150);
        stage.Tick(2);
        Assert.Equal(2, queue.Copies);
        stage.Tick(60);
        Assert.Equal(1, queue.Copies);
    }

    [Fact]
    public void ParticlesEndWhereTheyStrikeAndTellOfIt()
    {
        using var stage = new Stage();
        Yard.Ground();
        var drops = new Entity("Drops") { Position = new(0, 3, 0) }.Add(
            new ParticleSystem { Rate = 0, Burst = 12, Lifetime = 5, Scatter = 0, Velocity = Vector3.Down * 6 });
        var hits = new List<RayHit>();
        drops.Entity.Add<ParticleCollisions>().Struck += hits.Add;
        stage.Tick(120);
        Assert.Equal(12, hits.Count);
        Assert.All(hits, hit => Assert.Equal(0, hit.Point.Y, 0.01f));
    }

    [Fact]
    public void CopiesShareOneCallWhateverTheirColoursAndCollectingAllocatesNothing()
    {
        using var stage = new Stage();
        var (camera, system) = (new Entity("Camera").Add<Camera>(), Stage.Get<RenderSystem>());
        _ = Meshes.Cube.Geometry;
        for (int i = 0; i < 500; i++)
        {
            new Entity("Cube") { Position = new(i % 10, 0, 50 + i / 10) }.Show(
                Meshes.Cube, new Material { Color = new Color(i / 500f, 0, 0) });
        }

        stage.Tick();
        system.Collect(camera);
        long allocated = Allocation.Of(() => system.Collect(camera));

        Assert.Equal((1, 500, 0), (system.Queue.Batches, system.Queue.Copies, allocated));
    }

    [Fact]
    public void AMaterialEndsWithItsSceneThoughItsMeshLivesOn()
    {
        using var stage = new Stage();
        var system = Stage.Get<RenderSystem>();
        var shown = Show();
        stage.Load(SmallBattle.Field);
        system.Queue.Begin(tick: 0);
        GC.Collect();
        Assert.False(shown.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Show()
        {
            _ = Meshes.Cube.Geometry;
            var material = new Material { Shading = Shading.Flat };
            new Entity("Cube") { Position = new(0, 0, 5) }.Show(Meshes.Cube, material);
            stage.Tick();
            system.Collect(new Entity("Camera").Add<Camera>());
            Assert.Equal(1, system.Queue.Copies);
            return new WeakReference(material);
        }
    }

    [Fact]
    public void AGroupShowsOneLevelUntilItIsSwitchedOff()
    {
        using var stage = new Stage();
        var (camera, system) = (new Entity("Camera").Add<Camera>(), Stage.Get<RenderSystem>());
        var thing = new Entity("Thing") { Position = new(0, 0, 5) };
        _ = (Meshes.Sphere.Geometry, Meshes.Cube.Geometry);
        var group = thing.Add(new LodGroup { Levels = [thing.Show(Meshes.Sphere), thing.Show(Meshes.Cube)] });

        int Shown()
        {
            stage.Tick(10);
            system.Collect(camera);
            return system.Queue.Copies;
        }

        Assert.Equal(1, Shown());
        group.Enabled = false;
        Assert.Equal(2, Shown());
    }

    [Fact]
    public void AJoinedMeshStandsWhereItsPartsStoodHoweverManyCornersItHas()
    {
        using var stage = new Stage();
        const int count = 3000;
        var box = Model.Of(mesh => mesh.Box(Vector3.Zero, Vector3.One));
        var joined = Meshes.Combine(Enumerable.Range(0, count).Select(i => new Entity("Box") { Position = new(i * 2, 0, 7) }.Show(box)))
            .Geometry;
        var (points, indices) = joined.Triangles();

        Assert.True(points.Length > ushort.MaxValue);
        Assert.Equal(count * 36, indices.Length);
        Assert.Equal(new Vector3(count - 1, 0.5f, 7), joined.Centre);
        Assert.All(indices.Chunk(3), triangle => Assert.True(Vector3.Distance(points[triangle[0]], points[triangle[2]]) < 1.5f));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(203)]
    public void ATreeOfTrianglesFindsWhatAskingEachOfThemFinds(int count)
    {
        static Vector3 Spot(int number, int salt) => new(Noise.At(number, salt), Noise.At(number, salt + 1), Noise.At(number, salt + 2));
        Vector3[] corners = [.. Enumerable.Range(0, count * 3).Select(corner => Spot(corner / 3, 0) + Spot(corner, 3) * 0.3f)];
        var (tree, singles) = (new TriangleTree(corners), corners.Chunk(3).Select(triangle => new TriangleTree(triangle)).ToList());

        for (int ray = 0; ray < count; ray++)
        {
            var (start, goal) = (Spot(ray, 6), (corners[ray * 3] + corners[ray * 3 + 1] + corners[ray * 3 + 2]) / 3);
            var way = Vector3.Normalize(goal - start);
            Assert.Equal(Vector3.Distance(start, goal), singles[ray].FirstHit(start, way, 9), 0.001f);
            Assert.Equal(singles.Min(single => single.FirstHit(start, way, 9)), tree.FirstHit(start, way, 9));
        }
    }

    [Fact]
    public void AShrunkPictureTakesNoColourFromWhatIsTransparent()
    {
        var stripes = new Texture(2, 2, [200, 100, 0, 255, 0, 0, 255, 0, 200, 100, 0, 255, 0, 0, 255, 0]);

        Assert.Equal([200, 100, 0, 128], stripes.Resized(1, 1).Pixels);
    }

    [Fact]
    public void ANamedModelComesBackFromDiskUnchanged()
    {
        var (name, builds) = (Guid.NewGuid().ToString(), 0);
        void Ball(MeshBuilder mesh)
        {
            builds++;
            mesh.Blob(12, Vector3.Zero, Vector3.One);
        }

        var (made, read) = (new Model(name, Ball).Geometry, new Model(name, Ball).Geometry);

        Assert.Equal(Enum.GetValues<Detail>().Length, builds);
        Assert.Equal(made[Detail.Middle]!.Vertices, read[Detail.Middle]!.Vertices);
        Assert.Equal(made[Detail.Far]!.Indices, read[Detail.Far]!.Indices);
    }

    [Fact]
    public void ParticlesKeepToTheirLimitOutliveTheStopAndLeaveTheGamesLuckAlone()
    {
        using var stage = new Stage();
        var (camera, system) = (new Entity("Camera").Add<Camera>(), Stage.Get<RenderSystem>());
        var smoke = new Entity("Smoke") { Position = new(0, 0, 10) }.Add(
            new ParticleSystem { Rate = 100, MaxParticles = 20, Lifetime = 1 });
        stage.Tick(120);
        system.Collect(camera);
        Assert.InRange(system.Queue.Copies, 10, 20);

        smoke.Stop();
        stage.Tick(30);
        Assert.True(smoke.IsPlaying);
        stage.Tick(35);
        Assert.False(smoke.IsPlaying);
        Assert.Equal(new Luck(1).Value, Rand.Value);
    }

    /// <summary>Collects its camera's picture in every tick, as a window would.</summary>
    private sealed class Collector : Component
    {
        protected override void OnLateFrame() => Stage.Get<RenderSystem>().Collect(Get<Camera>()!);
    }
}
