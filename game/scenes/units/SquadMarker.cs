using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The marks of a soldier or an engine: a team point above it, and a patch and a ring for the command view.</summary>
public static class SquadMarker
{
    private static readonly Material Ring = new("Selection ring")
    {
        Shading = Shading.Overlay,
        MainTexture = Texture.Painted(64, 64, static (u, v) =>
            new Color(1, 0.95f, 0.75f, Maths.Ease(0.09f, 0.04f, MathF.Abs(new Vector2(u - 0.5f, v - 0.5f).Length() - 0.4f)))),
    };

    /// <param name="size">Metres across the patch.</param>
    /// <param name="height">Where the team point floats.</param>
    public static sc_scuad_soldier Under(Entity root, float size, float height)
    {
        var marker = root.AddChild("squad_marker");
        var commandView = marker.AddChild("squad_visual");
        var patch = Flat(commandView.AddChild("plane", new Vector3(0, height, 0)), size, null);
        var ring = Flat(commandView.AddChild("plane_select", new Vector3(0, height, 0)), size * 1.7f, Ring);
        var point = marker.AddChild("team_point", new Vector3(0, height, 0));
        commandView.Active = ring.Entity.Active = point.Active = false;
        return marker.Add(new sc_scuad_soldier
        {
            squad_visual = commandView,
            plane = patch,
            plane_select = ring.Entity,
            team_point = point.Add(new TeamPoint { Model = Meshes.Quad }),
        });
    }

    private static MeshRenderer Flat(Entity entity, float size, Material? material)
    {
        entity.LocalEuler = new Vector3(90, 0, 0);
        entity.LocalScale = new Vector3(size);
        return entity.Add(new MeshRenderer { Model = Meshes.Quad, Material = material, CastsShadows = false });
    }

    /// <summary>Faces the camera and hardly grows as it comes nearer, so that it marks a man without hiding the next.</summary>
    private sealed class TeamPoint : MeshRenderer
    {
        private const float SizeAtOneMetre = 0.1f;

        public override void Show(RenderQueue queue)
        {
            var (place, camera) = (Entity.Position, queue.View.Camera);
            float away = Vector3.Distance(place, camera.Position);
            float size = SizeAtOneMetre * MathF.Sqrt(away) / camera.Zoom;
            if (Model is null || camera.HalfHeight > 0 || away < camera.Clearance || !queue.View.Shows(place, size, out _, false))
            {
                return;
            }

            var world = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(camera.Rotation) * Matrix4x4.CreateTranslation(place);
            queue.Add(Model, Engine.Rendering.Detail.Near, world, Appearance.Of(Material) with { Shadowless = true });
        }
    }
}
