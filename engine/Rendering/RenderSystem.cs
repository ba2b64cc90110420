namespace Oathfield.Engine.Rendering;

/// <summary>Knows a stage's cameras, lights and renderers, says what is in view, and draws the pictures.</summary>
public sealed partial class RenderSystem : StageSystem
{
    private readonly List<Renderer> renderers = [];
    private readonly List<Renderer> watched = [];
    private readonly List<Sight> sights = [];

    /// <summary>What the last camera collected.</summary>
    public RenderQueue Queue { get; } = new();

    internal List<Camera> Cameras { get; } = [];

    internal List<Light> Lights { get; } = [];

    internal Camera? MainCamera
    {
        get
        {
            Camera? first = null;
            foreach (var camera in Cameras)
            {
                if (camera.Entity.Tag == Camera.MainTag)
                {
                    return camera;
                }

                if (camera.Target is null && (!first.Alive() || camera.Depth < first.Depth))
                {
                    first = camera;
                }
            }

            return first;
        }
    }

    /// <summary>Only notes where the cameras look; a renderer is tested when somebody asks about it or listens to it.</summary>
    public override void Look()
    {
        sights.Clear();
        foreach (var camera in Cameras)
        {
            var view = camera.Viewpoint;
            sights.Add(new Sight(new Frustum(view.Projection), view.Position, view.Forward, view.Far, camera.Layers));
        }

        gusts += Time.Delta * GustSpeed * Shaders.GetFloat("_WindTurbulenceSpeed", 1);
        watched.RemoveAll(static renderer => !renderer.Alive());
        for (int i = 0; i < watched.Count; i++)
        {
            watched[i].AnnounceVisibility();
        }
    }

    public override void SceneUnloaded()
    {
        Stage.Get<RenderSettings>().ClearWeather();
        sights.Clear();
        sceneIsNew = true;
        Queue.ForgetMaterials();
    }

    /// <summary>Fills the queue with what a camera shows. It needs no window.</summary>
    public void Collect(Camera camera)
    {
        var view = camera.Viewpoint;
        Queue.Begin(Time.Frame);
        Queue.View.Aim(view, Quality.Fineness);
        Illuminate(camera);

        var (layers, forward) = (camera.Layers, view.Forward);
        foreach (var renderer in renderers)
        {
            var entity = renderer.Entity;
            if (!layers.Has(entity.Layer)
                || renderer.Group.Alive() && (renderer.GroupLevels >> renderer.Group.LevelFor(Queue) & 1) == 0)
            {
                continue;
            }

            if (renderer.IsBackdrop || Vector3.Dot(renderer.Whereabouts - view.Position, forward) - renderer.SightRadius < view.Far)
            {
                renderer.Show(Queue);
            }
        }
    }

    internal void Add(Renderer renderer)
    {
        renderer.Number = renderers.Count;
        renderers.Add(renderer);
    }

    internal void Remove(Renderer renderer)
    {
        var last = renderers[^1];
        renderers[last.Number = renderer.Number] = last;
        renderers.RemoveAt(renderers.Count - 1);
    }

    internal void Watch(Renderer renderer)
    {
        if (!watched.Contains(renderer))
        {
            watched.Add(renderer);
        }
    }

    internal bool IsSeen(Vector3 centre, float radius, int layer)
    {
        foreach (ref readonly var sight in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(sights))
        {
            if (sight.Layers.Has(layer) && sight.Frustum.Touches(centre, radius)
                && Vector3.Dot(centre - sight.Eye, sight.Forward) - radius < sight.Far)
            {
                return true;
            }
        }

        return false;
    }

    private readonly record struct Sight(Frustum Frustum, Vector3 Eye, Vector3 Forward, float Far, LayerMask Layers);
}
