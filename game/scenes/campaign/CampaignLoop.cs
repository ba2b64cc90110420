namespace Oathfield.Scenes;

/// <summary>The authored values of the campaign loop.</summary>
public static class CampaignLoop
{
    /// <summary>Makes "GlobalGame". The scene adds what is its own: templates of figures, camera, sun, sea, labels and windows.</summary>
    public static sc_global_game Build()
    {
        var entity = new Entity(sc_global_game.ObjectName);
        return entity.Add(new sc_global_game
        {
            time = new ClassTime { minute = 1, hour = 12, day = 1, mounth = 3 },
            gui_style = new GuiStyle(),
            global_map_point = new Entity("Map"),
            lm_landscape = LayerMask.Of(Layers.Ground, Layers.Water),
            lm_global_unit = LayerMask.Of(Layers.Ground, Layers.Water, Layers.Fences),
            lm_landscape_ray = LayerMask.Of(Layers.Zones),
            layer_mask_water = [LayerMask.Of(Layers.Ground), Layers.Static, Layers.StaticDefault | LayerMask.Of(Layers.IgnoreRays)],
            color_info = [.. Enumerable.Repeat(Color.White, 12)],
        });
    }
}
