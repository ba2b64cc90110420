using Oathfield.Engine.Walking;
using static Oathfield.Tests.Yard;

namespace Oathfield.Tests;

public sealed class WayTests : IDisposable
{
    private static readonly Vector3 Outside = new(10, 0, -20);
    private static readonly Vector3 Inside = new(10, 0, 20);

    private readonly Stage stage = new();
    private readonly WayPath path = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Ways_through_a_hilly_wood_are_nearly_straight_keep_off_the_trunks_and_allocate_nothing()
    {
        Ground(500, (x, z) => 4 * MathF.Sin(x / 20) * MathF.Cos(z / 25));
        for (int i = 0; i < 1500; i++)
        {
            At(Somewhere()).Add(new CapsuleCollider { Radius = Rand.Range(0.3f, 1.5f), Height = 20 });
        }

        long allocated = 0;
        for (int i = 0; i < 100; i++)
        {
            (var from, var to) = (Somewhere(), Somewhere());
            Assert.True(Ways.FindPath(from, to, path) && path.IsComplete);
            Assert.InRange(Length(), 0, Vector3.Distance(from, to) * 1.06f + 3);
            allocated += Allocation.Of(() => Ways.FindPath(from, to, path));
            AssertFree(hit => hit.Collider is HeightFieldCollider);
        }

        Assert.Equal(0, allocated);

        static Vector3 Somewhere()
        {
            Physics.Raycast(new Vector3(Rand.Range(-240f, 240), 5, Rand.Range(-240f, 240)), Vector3.Down, out var hit);
            return hit.Point;
        }
    }

    [Fact]
    public void A_shut_gate_ends_the_way_at_the_wall_and_those_who_ask_alike_share_one_search()
    {
        var gate = BuildWall(shell: false);
        Assert.True(Ways.FindPath(Outside, Inside, path));
        Assert.False(path.IsComplete);
        Assert.InRange(path.Corners[^1].Z, -3, -1);

        gate.Enabled = false;
        int searches = Stage.Get<WayMap>().Finder.Searches;
        for (int i = 0; i < 20; i++)
        {
            Assert.True(Ways.FindPath(Outside + Vector3.Right * i / 10, Inside, path) && path.IsComplete);
            AssertFree(_ => false);
        }

        Assert.Equal(searches + 1, Stage.Get<WayMap>().Finder.Searches);
        Assert.InRange(Length(), 42, 48);
        gate.Enabled = true;
        Assert.True(Ways.FindPath(Outside, Inside, path) && !path.IsComplete);
        Assert.False(Ways.FindPath(Outside.WithY(30), Inside, path));
        Assert.Equal(0, path.Corners.Length);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Stairs_lead_onto_the_wall_and_over_the_gateway(bool shell)
    {
        BuildWall(shell).Enabled = false;
        for (int step = 0; step < 24; step++)
        {
            float height = (step + 1) * 0.25f;
            Block(shell, new Vector3(-10, height / 2, 2 + (23.5f - step) * 0.35f), new Vector3(2, height, 0.35f));
        }

        var overGateway = new Vector3(0, 6, 0);
        Assert.True(Ways.FindPath(Outside, overGateway, path) && path.IsComplete);
        AssertNear(overGateway, path.Corners[^1], 0.1f);
        Assert.Contains(path.Corners.ToArray(), corner => corner.Z > 9 && corner.Y < 1);
        AssertFree(_ => false);
        Assert.True(Ways.Nearest(new Vector3(0, 1, 0), 2, out var below));
        AssertNear(Vector3.Zero, below);
        Assert.False(Ways.Nearest(new Vector3(0, 9, 0), 2, out _));
        Assert.True(Ways.ClosestEdge(new Vector3(20, 6, 1), out var edge));
        AssertNear(new Vector3(20, 6, 1.7f), edge, 0.4f);
    }

    [Fact]
    public void A_plank_joins_two_decks_once_it_has_come_to_rest()
    {
        Box(new Vector3(-8, 0, 0), new Vector3(10, 1, 10));
        Box(new Vector3(8, 0, 0), new Vector3(10, 1, 10));
        var plank = Box(new Vector3(0, 0.5f, 30), new Vector3(9, 0.1f, 2), new Vector3(0, 25, 0)).Entity;
        Assert.False(Joined());

        plank.Position = new Vector3(0, 0.5f, 0);
        stage.Tick(40);
        Assert.True(Joined());
        plank.Active = false;
        Assert.False(Joined());

        bool Joined() => Ways.FindPath(new Vector3(-8, 0.5f, 0), new Vector3(8, 0.5f, 0), path) && path.IsComplete;
    }

    private static WayObstacle BuildWall(bool shell)
    {
        Ground();
        Block(shell, new Vector3(-31.5f, 3, 0), new Vector3(60, 6, 4));
        Block(shell, new Vector3(31.5f, 3, 0), new Vector3(60, 6, 4));
        Block(shell, new Vector3(0, 5, 0), new Vector3(3, 2, 4));
        return At(new Vector3(0, 2, 0)).Add(new WayObstacle { Size = new Vector3(3, 4, 1) });
    }

    private float Length()
    {
        var corners = path.Corners.ToArray();
        return corners.Zip(corners.Skip(1), Vector3.Distance).Sum();
    }

    private void AssertFree(Func<RayHit, bool> excused)
    {
        for (int i = 1; i < path.Corners.Length; i++)
        {
            bool met = Physics.Linecast(path.Corners[i - 1] + Vector3.Up * 1.5f, path.Corners[i] + Vector3.Up * 1.5f, out var hit);
            Assert.False(met && !excused(hit), $"Blocked at {hit.Point} on {string.Join(' ', path.Corners.ToArray())}");
        }
    }
}
