using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Breaks a thing into wedges that fly off, fall and fade. The pieces are only for the eye.</summary>
public sealed class Shatter : Renderer
{
    private const int Wedges = 6;
    private const float Lifetime = 4;
    private const float FadeTime = 0.8f;
    private const float Speed = 2.2f;
    private const float Gravity = 9.81f;

    /// <summary>What the pieces fall by if nobody knows where the ground is: a shield's height.</summary>
    private const float UsualDrop = 1.1f;

    private readonly List<(Model Model, Material? Material, Vector3 Centre)> pieces = [];
    private Vector3 push;
    private float drop;
    private float brokeAt;

    /// <summary>Destroys an object and leaves the pieces of the model that it, or the first of its children, showed.</summary>
    /// <param name="drop">How far below it the ground lies.</param>
    public static void Break(Entity thing, Vector3 direction, float drop = UsualDrop)
    {
        var source = thing.GetInChildren<MeshRenderer>();
        if (Stage.HasDisplay && source.Alive() && source.Model is { IsReady: true, Geometry.Finest: { } mesh })
        {
            var debris = new Entity("Debris") { Position = source.Entity.Position };
            var shatter = debris.Add(new Shatter { push = direction.Normalized * Speed, drop = drop, brokeAt = Time.Now });
            shatter.Split(mesh, source.Entity.World with { Translation = Vector3.Zero }, source.Material);
            debris.Destroy(Lifetime);
        }

        thing.Destroy();
    }

    public override void Show(RenderQueue queue)
    {
        float age = Time.Now - brokeAt;
        for (int i = 0; i < pieces.Count; i++)
        {
            var (model, material, centre) = pieces[i];
            var velocity = push + centre.Normalized * Speed * 0.7f + Vector3.UnitY * (1 + Noise.At(i, 1));
            float height = MathF.Max(drop + centre.Y, 0);
            float flown = MathF.Min(age, (velocity.Y + MathF.Sqrt(velocity.Y * velocity.Y + 2 * Gravity * height)) / Gravity);
            var place = Entity.Position + centre + velocity * flown - Vector3.UnitY * Gravity * flown * flown / 2;
            var spin = Matrix4x4.CreateFromYawPitchRoll(flown * 9 * Noise.At(i, 2), flown * 7 * Noise.At(i, 3), flown * 5);
            var appearance = Appearance.Of(material) with { Faded = Maths.InverseLerp(Lifetime - FadeTime, Lifetime, age) };
            queue.Add(model, Matrix4x4.CreateTranslation(-centre) * spin * Matrix4x4.CreateTranslation(place), appearance);
        }
    }

    /// <summary>Each triangle goes to the wedge whose marker, set at random in the thing's box, is nearest.</summary>
    private void Split(Mesh mesh, in Matrix4x4 turn, Material? material)
    {
        var (vertices, indices) = (new List<Vertex>(), new List<int>());
        mesh.CopyTo(vertices, indices, turn);
        var markers = new Vector3[Wedges];
        for (int i = 0; i < Wedges; i++)
        {
            var share = new Vector3(Noise.At(i, 4, Time.Frame), Noise.At(i, 5, Time.Frame), Noise.At(i, 6, Time.Frame));
            markers[i] = Vector3.Transform(mesh.Low + (mesh.High - mesh.Low) * share, turn);
        }

        var wedges = indices.Chunk(3).GroupBy(triangle =>
        {
            var middle = (vertices[triangle[0]].Position + vertices[triangle[1]].Position + vertices[triangle[2]].Position) / 3;
            return markers.MinBy(marker => Vector3.DistanceSquared(marker, middle));
        });
        foreach (var wedge in wedges)
        {
            var piece = new Model(Mesh.Of([.. vertices], [.. wedge.SelectMany(triangle => triangle)], mesh.Shading, mesh.Shadowless));
            pieces.Add((piece, material, piece.Geometry.Centre));
        }
    }
}
