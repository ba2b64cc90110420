/*
 * Checks what rays report: the point, normal, root and surface of a hit, and which colliders they
 * pass by. Each test builds its scene with the Yard helpers in the stage made for it and casts
 * without ticking, so a query has to see the colliders as they stand at that moment.
 */
using static Oathfield.Tests.Yard;

namespace Oathfield.Tests;

public sealed class RayTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("box")]
    [InlineData("shell")]
    [InlineData("sphere")]
    [InlineData("capsule")]
    [InlineData("capsule tip")]
    public void A_ray_tells_point_normal_root_and_surface(string shape)
    {
        // Each shape reaches 1 m towards the ray, so the hit is at 2000: the box, for one, is
        // turned by 90 degrees and its width of 2 becomes its depth.
        var center = new Vector3(0, 0, 2001);
        var collider = shape switch
        {
            "box" or "shell" => Block(shape == "shell", center, new Vector3(2, 3, 5), new Vector3(0, 90, 0)),
            "sphere" => At(center).Add(new SphereCollider { Radius = 1 }),
            "capsule" => At(center).Add(new CapsuleCollider { Radius = 1, Height = 5 }),
            _ => At(center).Add(new CapsuleCollider { Radius = 0.3f, Height = 2, Axis = CapsuleAxis.Z }),
        };
        collider.Material = new PhysicsMaterial("Wood");
        var root = At(Vector3.One);
        // The child must keep its place in the world when it gets a parent at (1, 1, 1), or the
        // expected point would be wrong.
        collider.Entity.SetParent(root);

        // The direction has length 3, which must not scale the point.
        Assert.True(Physics.Raycast(Vector3.Zero, Vector3.Forward * 3, out var hit));
        AssertNear(new Vector3(0, 0, 2000), hit.Point);
        AssertNear(Vector3.Back, hit.Normal);
        Assert.Equal((root, "Wood (Instance)"), (hit.Root, hit.SurfaceName));
        Assert.False(Physics.Linecast(Vector3.Zero, new Vector3(0, 0, 1999.9f), out _));
        // From inside, only the shell is hit; solid shapes let the ray out.
        Assert.Equal(shape == "shell", Physics.Raycast(center, Vector3.Forward, out _));
    }

    [Fact]
    public void A_collider_whose_place_is_no_number_stops_no_ray()
    {
        var wall = Box(new Vector3(1, 1, 10), Vector3.One);
        // Comparisons with NaN are false, so a collider at such a place could slip past a test
        // meant to rule it out and hide the wall.
        Walker(new Vector3(float.NaN));
        Assert.True(Physics.Raycast(new Vector3(1, 1, -10), Vector3.Forward, out var hit));
        Assert.Same(wall, hit.Collider);
    }

    [Fact]
    public void Rays_see_what_changed_a_line_earlier()
    {
        var near = Box(new Vector3(0, 0, 5), Vector3.One);
        var far = Box(new Vector3(0, 0, 30), Vector3.One);
        var carrier = At(Vector3.Zero);
        near.Entity.SetParent(carrier);
        Assert.Same(near, Seen());

        near.Enabled = false;
        Assert.Same(far, Seen());
        near.Enabled = true;
        Assert.Same(near, Seen());
        // The near box moves with its parent to (3, 0, 15) and covers x from 2.5 to 3.5, out of
        // the ray's way. Widened to 8 it covers -1 to 7 and is hit again.
        carrier.Position = new Vector3(3, 0, 10);
        Assert.Same(far, Seen());
        near.Size = new Vector3(8, 1, 1);
        Assert.Same(near, Seen());
        near.Entity.Layer = Physics.IgnoreRaysLayer;
        Assert.Same(far, Seen());
        far.Entity.DestroyNow();
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.Forward, out _));
        // An explicit mask finds the box that plain rays ignore: its face at 14.5 is within the 20
        // m allowed. An empty mask finds nothing.
        Assert.True(Physics.Raycast(Vector3.Zero, Vector3.Forward, out _, 20, LayerMask.Of(Physics.IgnoreRaysLayer)));
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.Forward, out _, 20, default));
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.Zero, out _));

        static Collider Seen() => Physics.Raycast(Vector3.Zero, Vector3.Forward, out var hit) ? hit.Collider : throw new("missed");
    }

    [Fact]
    public void Slanted_and_plumb_rays_meet_the_same_ground_at_its_first_crossing()
    {
        var ground = Ground(200, (x, z) => 3 * MathF.Sin(x / 7) * MathF.Cos(z / 5));
        for (int i = 0; i < 500; i++)
        {
            // The start at 6 is above the highest ground, 3. Down to -3 the ray drops 9 m and
            // drifts at most 45, so it stays inside the edge at 100.
            var above = new Vector3(Rand.Range(-40, 40), 6, Rand.Range(-40, 40));
            var direction = new Vector3(Rand.Range(-4, 5), -1, Rand.Range(-4, 5));
            Assert.True(Physics.Raycast(above, direction, out var slanted));
            Assert.True(Physics.Raycast(slanted.Point.WithY(100), Vector3.Down, out var plumb));
            AssertNear(plumb.Point, slanted.Point);
            // A point short of the hit must lie above the ground; otherwise the ray has missed an
            // earlier crossing. The field counts from its corner, hence the 100 added to x and z.
            var before = Vector3.Lerp(above, slanted.Point, Rand.Range(0f, 0.99f));
            Assert.True(before.Y > ground.Field!.HeightAt(before.X + 100, before.Z + 100) - 0.01f);
        }

        Assert.False(Physics.Raycast(new Vector3(101, 10, 0), Vector3.Down, out _));
    }
}
