/// <summary>The floating percentages that tell the player what a hit has done.</summary>
public static class DamageMarkers
{
    /// <summary>
    /// Without a script_input the hit goes unshown, here and in Taken.
    /// </summary>
    public static void Dealt(sc_game game, HitMarker struck, bool ended, float damage, int whole)
    {
        if (game.script_input.Alive())
        {
            Add(game.script_input.damage_enemy, struck, ended, damage, whole);
        }
    }

    public static void Taken(sc_game game, HitMarker struck, bool ended, float damage, int whole)
    {
        if (game.script_input.Alive())
        {
            Add(game.script_input.damage_player, struck, ended, damage, whole);
        }
    }

    /// <summary>
    /// Each kind takes two places, the hit and then its end: Gate (10) gives 20 and 21. The share
    /// is rounded up, so 1 of 300 shows 1%, and a whole below 1 counts as 1.
    /// </summary>
    private static void Add(gui_damage markers, HitMarker struck, bool ended, float damage, int whole) =>
        markers.AddElement(2 * (int)struck + (ended ? 1 : 0), $"{(int)MathF.Ceiling(100 * damage / Math.Max(whole, 1))}%");
}
