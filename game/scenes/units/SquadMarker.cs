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
        point.LocalScale = new Vector3(0.11f);
        point.LocalEuler = new Vector3(45, 0, 35.26f);
        commandView.Active = ring.Entity.Active = point.Active = false;
        return marker.Add(new sc_scuad_soldier
        {
            squad_visual = commandView,
            plane = patch,
            plane_select = ring.Entity,
            team_point = point.Add(new MeshRenderer { Model = Meshes.Cube, CastsShadows = false }),
        });
    }

    private static MeshRenderer Flat(Entity entity, float size, Material? material)
    {
        entity.LocalEuler = new Vector3(90, 0, 0);
        entity.LocalScale = new Vector3(size);
        return entity.Add(new MeshRenderer { Model = Meshes.Quad, Material = material, CastsShadows = false });
    }
}
