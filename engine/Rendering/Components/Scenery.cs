using System.Runtime.InteropServices;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Many things that only stand there, such as a wood or a town's roofs, without an entity for each.</summary>
public sealed class Scenery : Renderer
{
    private readonly List<Thing> things = [];

    public Scenery() => IsBackdrop = true;

    /// <summary>As <see cref="MeshRenderer.Fineness"/>, for the things that are added from now on.</summary>
    public float Fineness { get; set; } = 1;

    /// <summary>A place turned by a yaw in degrees.</summary>
    public static Matrix4x4 Place(Vector3 at, float yaw = 0, float scale = 1) =>
        Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationY(float.DegreesToRadians(yaw)) * Matrix4x4.CreateTranslation(at);

    /// <param name="at">In the entity's own space.</param>
    public void Add(Model model, Vector3 at, float yaw = 0, float scale = 1, Colour? tint = null, Texture? arms = null) =>
        Add(model, Place(at, yaw, scale), tint, arms);

    public void Add(Model model, in Matrix4x4 place, Colour? tint = null, Texture? arms = null)
    {
        float seed = Noise.At((int)(place.M41 * 31), (int)(place.M43 * 31));
        things.Add(new Thing(model, place, new Appearance(tint ?? Colour.White, arms, seed) { Shadowless = !CastsShadows }, Fineness));
    }

    /// <summary>Tries so many places in a square and stands a model on each where the density (0..1) wins over chance.</summary>
    public void Scatter(
        ReadOnlySpan<Model> models, Vector2 centre, float reach, int tries, Func<float, float, float> height,
        Func<float, float, float> density, float smallest = 0.8f, float largest = 1.25f, Func<float, float, Colour>? tint = null)
    {
        int seed = things.Count;
        for (int i = 0; i < tries; i++)
        {
            float x = centre.X + (Noise.At(i, 1, seed) - 0.5f) * 2 * reach;
            float z = centre.Y + (Noise.At(i, 2, seed) - 0.5f) * 2 * reach;
            if (Noise.At(i, 3, seed) < density(x, z))
            {
                var model = models[(int)(Noise.At(i, 4, seed) * models.Length * 0.999f)];
                float scale = float.Lerp(smallest, largest, Noise.At(i, 6, seed));
                Add(model, new Vector3(x, height(x, z), z), Noise.At(i, 5, seed) * 360, scale, tint?.Invoke(x, z));
            }
        }
    }

    public void Clear() => things.Clear();

    public override void Show(RenderQueue queue)
    {
        int pose = Entity.PoseVersion;
        foreach (ref var thing in CollectionsMarshal.AsSpan(things))
        {
            if (thing.MeasuredAt != pose)
            {
                if (queue.ShapeOf(thing.Model) is not { } shape)
                {
                    continue;
                }

                thing.Measure(shape, Entity.World, pose);
            }

            if (queue.View.Shows(thing.Centre, thing.Radius, out var detail, thing.ThrowsShadow, thing.Fineness))
            {
                thing.Fade.Follow(detail, queue.Tick);
                queue.Add(thing.Model, thing.Fade, thing.Place * Entity.World, thing.Appearance);
            }
        }
    }

    /// <summary>Most things are out of sight, so each keeps the ball around it, which tells that at once.</summary>
    private struct Thing(Model model, Matrix4x4 place, Appearance appearance, float fineness)
    {
        public readonly Model Model = model;
        public readonly Matrix4x4 Place = place;
        public readonly Appearance Appearance = appearance;
        public readonly float Fineness = fineness;
        public DetailFade Fade;
        public Vector3 Centre;
        public float Radius;
        public bool ThrowsShadow;

        /// <summary>The version of the entity's pose for which the ball holds.</summary>
        public int MeasuredAt = -1;

        public void Measure(Model.Shape shape, in Matrix4x4 outer, int pose)
        {
            var world = Place * outer;
            (Centre, Radius) = (Vector3.Transform(shape.Centre, world), shape.Radius * RenderQueue.LargestScale(world));
            (ThrowsShadow, MeasuredAt) = (!shape.Shadowless, pose);
        }
    }
}
