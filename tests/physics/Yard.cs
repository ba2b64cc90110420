namespace Oathfield.Tests;

/// <summary>Small pieces from which tests of physics and ways put their scenes together.</summary>
internal static class Yard
{
    public static HeightFieldCollider Ground(float size = 100, Func<float, float, float>? height = null)
    {
        int samples = (int)size + 1;
        var field = HeightField.From(samples, samples, 1, (x, z) => height?.Invoke(x - size / 2, z - size / 2) ?? 0);
        return At(new Vector3(-size / 2, 0, -size / 2)).Add(new HeightFieldCollider { Field = field });
    }

    public static BoxCollider Box(Vector3 center, Vector3 size, Vector3 angles = default)
    {
        var entity = At(center);
        entity.Euler = angles;
        return entity.Add(new BoxCollider { Size = size });
    }

    /// <summary>The same box as a shell of triangles, sized by its object's scale.</summary>
    public static MeshCollider Shell(Vector3 center, Vector3 size, Vector3 angles = default)
    {
        Vector3[] corners = [.. Enumerable.Range(0, 8).Select(i => new Vector3(i & 1, i >> 1 & 1, i >> 2) - new Vector3(0.5f))];
        int[] indices = [0, 1, 3, 0, 3, 2, 4, 5, 7, 4, 7, 6, 0, 1, 5, 0, 5, 4, 2, 3, 7, 2, 7, 6, 0, 2, 6, 0, 6, 4, 1, 3, 7, 1, 7, 5];
        var entity = At(center);
        entity.Euler = angles;
        entity.LocalScale = size;
        return entity.Add(new MeshCollider { Mesh = new CollisionMesh(corners, indices) });
    }

    public static Collider Block(bool shell, Vector3 center, Vector3 size, Vector3 angles = default) =>
        shell ? Shell(center, size, angles) : Box(center, size, angles);

    public static Body Walker(Vector3 feet, bool gravity = false, float mass = 80)
    {
        var entity = At(feet);
        var material = new PhysicsMaterial("Slick", 0);
        entity.Add(new CapsuleCollider { Center = new Vector3(0, 0.9f, 0), Height = 1.8f, Radius = 0.35f, Material = material });
        return entity.Add(new Body { Constraints = BodyConstraints.FreezeRotation, UseGravity = gravity, Mass = mass });
    }

    public static Entity At(Vector3 position) => new("thing") { Position = position };

    public static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.01f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"Expected {expected}, found {actual}.");

    /// <summary>Writes down the calls that physics makes.</summary>
    internal sealed class Witness : Component
    {
        public List<Contact> Contacts { get; } = [];

        public List<Collider> Stays { get; } = [];

        public List<Collider> Exits { get; } = [];

        protected override void OnContact(in Contact contact) => Contacts.Add(contact);

        protected override void OnTriggerStay(Collider other) => Stays.Add(other);

        protected override void OnTriggerExit(Collider other) => Exits.Add(other);
    }
}
