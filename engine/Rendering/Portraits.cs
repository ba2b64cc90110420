using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>How a thing sits for its portrait.</summary>
public sealed record Framing
{
    public int Width { get; init; } = 192;

    public int Height { get; init; } = 192;

    /// <summary>How the thing is turned before a camera that looks along +z: a yaw of 180 shows the face of what looks along +z.</summary>
    public Quaternion Turn { get; init; } = Quaternion.FromEuler(0, 160, 0);

    /// <summary>
    /// The point of the thing in the picture's middle, and the metres from there to its top. Without a reach, all of it fits in.
    /// </summary>
    public Vector3 Centre { get; init; }

    public float? Reach { get; init; }

    public Atmosphere Air { get; init; } = Atmosphere.Studio;

    public Color Background { get; init; } = Color.Clear;

    /// <summary>Makes it a view of a place: seen from here towards <see cref="Centre"/>, unturned, with sky and shadows.</summary>
    public Vector3? Eye { get; init; }

    /// <summary>Of a view, from its bottom to its top, in degrees.</summary>
    public float FieldOfView { get; init; } = 36;
}

/// <summary>Pictures of things, drawn once from their models: for items and units in lists.</summary>
public static class Portraits
{
    /// <summary>
    /// A texture that is empty until the picture has been taken, which is soon after the models are ready, and never without
    /// a window. The thing exists only for that moment, so it should be of renderers alone.
    /// </summary>
    public static Texture Of(Template thing, Framing? framing = null)
    {
        framing ??= new Framing();
        var picture = new Texture(framing.Width, framing.Height) { Name = thing.Name };
        if (Stage.HasDisplay)
        {
            Stage.Get<RenderSystem>().Book(new Sitting(thing, framing, picture));
        }

        return picture;
    }

    public static Texture Of(Model model, Material? material = null, Framing? framing = null) =>
        Of(new Template(model.Name, () => new Entity(model.Name).Show(model, material).Entity), framing);

    /// <summary>A portrait that is yet to be taken.</summary>
    internal sealed record Sitting(Template Thing, Framing Framing, Texture Picture)
    {
        private const float Margin = 1.08f;

        /// <summary>Far and wide enough to take in anything, with everything at its finest.</summary>
        private const float Distance = 60;
        private const float Fineness = 1e5f;
        private const float ViewFineness = 2;
        private const int ShadowTexels = 2048;

        /// <summary>Fills a queue with the thing as it is to be drawn; false if its models are not ready.</summary>
        public bool Pose(RenderQueue queue, bool wait)
        {
            var thing = Thing.Instantiate(Vector3.Zero, Framing.Eye is null ? Framing.Turn : Quaternion.Identity);
            var renderers = thing.GetAllInChildren<Renderer>().FindAll(IsOfFinestLevel);
            do
            {
                Collect(queue, renderers, Vector3.Zero, Distance);
            }
            while (wait && queue.AwaitModels());

            bool isReady = !queue.MissesModels;
            if (isReady && Framing.Eye is null)
            {
                var (centre, reach) = Framing.Reach is { } given ? (thing.PointToWorld(Framing.Centre), given) : Fit(queue.Extent());
                Collect(queue, renderers, centre, reach);
            }

            thing.DestroyNow();
            return isReady;
        }

        private static bool IsOfFinestLevel(Renderer renderer) =>
            renderer.IsRunning && (renderer.GroupLevels == 0 || renderer.GroupLevels % 2 == 1);

        private (Vector3 Centre, float Reach) Fit(Bounds extent) =>
            (extent.Center, MathF.Max(MathF.Max(extent.Size.Y, extent.Size.X * Framing.Height / Framing.Width) / 2 * Margin, 0.01f));

        private void Collect(RenderQueue queue, List<Renderer> renderers, Vector3 centre, float reach)
        {
            float aspect = Framing.Width / (float)Framing.Height;
            queue.Begin(Time.Frame);
            if (Framing.Eye is { } eye)
            {
                float near = 2 * Vector3.Distance(eye, Framing.Centre);
                queue.View.Aim(new Viewpoint(eye, Quaternion.Look(Framing.Centre - eye), Framing.FieldOfView, aspect), ViewFineness);
                queue.View.CastShadows(Framing.Air.SunDirection, new Vector2(near, 4 * near), ShadowTexels);
            }
            else
            {
                eye = centre - Vector3.UnitZ * Distance;
                queue.View.Aim(new Viewpoint(eye, Quaternion.Identity, FieldOfView: 0, aspect, reach) { Far = Distance * 2 }, Fineness);
            }

            foreach (var renderer in renderers)
            {
                renderer.Show(queue);
            }
        }
    }
}
