using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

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
        Assert.Equal(seen.X, ((clip.X / clip.W) + 1) / 2 * Screen.Width, 0.1f);
        Assert.Equal(seen.Y, ((clip.Y / clip.W) + 1) / 2 * Screen.Height, 0.1f);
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
    public void CopiesShareOneCallWhateverTheirColoursAndCollectingAllocatesNothing()
    {
        using var stage = new Stage();
        var (camera, system) = (new Entity("Camera").Add<Camera>(), Stage.Get<RenderSystem>());
        _ = Meshes.Cube.Geometry;
        for (var i = 0; i < 500; i++)
        {
            new Entity("Cube") { Position = new(i % 10, 0, 50 + (i / 10)) }.Show(
                Meshes.Cube, new Material { Color = new Color(i / 500f, 0, 0) });
        }

        stage.Tick();
        system.Collect(camera);
        var before = GC.GetAllocatedBytesForCurrentThread();
        system.Collect(camera);
        var allocated = GC.GetAllocatedBytesForCurrentThread() - before;

        Assert.Equal((1, 500, 0), (system.Queue.Batches, system.Queue.Copies, allocated));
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
}
