using Oathfield.Campaign;

namespace Oathfield.Scenes;

/// <summary>The authored values of the campaign loop.</summary>
public static class CampaignLoop
{
    /// <summary>
    /// Coop, pigsty, stable, windmill, sawmill and barn. The cheapest pays for itself in 5 weeks, the dearest in 12: booty alone does not
    /// pay a beginner's men, and a town sells each share only once.
    /// </summary>
    private static readonly (int Price, int Profit)[] Shares =
        [(1_500, 300), (3_000, 450), (6_000, 700), (10_000, 1_000), (15_400, 1_400), (21_600, 1_800)];

    /// <summary>Makes "GlobalGame". The scene adds what is its own: templates of figures, camera, sun, sea, labels and windows.</summary>
    public static sc_global_game Build()
    {
        var entity = new Entity(sc_global_game.ObjectName);
        return entity.Add(new sc_global_game
        {
            time = new ClassTime { minute = 1, hour = 12, day = 1, mounth = 3 },
            gui_style = new GuiStyle { Alignment = Align.TopLeft, Shrink = false },
            bisnes = [.. Shares.Select(share => new ClassBisnes { price = share.Price, profit = share.Profit })],
            bandit_speed = 14,
            global_map_point = new Entity("Map"),
            lm_landscape = LayerMask.Of(Layers.Ground, Layers.Water),
            lm_global_unit = LayerMask.Of(Layers.Ground, Layers.Water, Layers.Fences),
            lm_landscape_ray = LayerMask.Of(Layers.Zones),
            layer_mask_water = [LayerMask.Of(Layers.Ground), Layers.Static, Layers.StaticDefault | LayerMask.Of(Layers.IgnoreRays)],
            color_info = [.. Enum.GetValues<InfoColour>().Select(topic => Color.Hex(ColourOf(topic)))],
        });
    }

    private static uint ColourOf(InfoColour topic) => topic switch
    {
        InfoColour.Stocks => 0xF2C078,
        InfoColour.TaskCompleted or InfoColour.Success => 0x9BE07A,
        InfoColour.TaskFailed or InfoColour.Failure => 0xFF7A66,
        InfoColour.Relations or InfoColour.PlayerRelation => 0xF4E9D0,
        InfoColour.LordSupport => 0xCDA8FF,
        InfoColour.Stamina => 0x8CCBFF,
        InfoColour.NoMoney => 0xFFA052,
        InfoColour.Products => 0xD8E08A,
        _ => 0xFFD966,
    };
}
