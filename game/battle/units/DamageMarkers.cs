/// <summary>The floating percentages that tell the player what a hit on a shield or a horse has done.</summary>
public static class DamageMarkers
{
    public static void Dealt(sc_game game, int picture, float damage, int whole)
    {
        if (game.script_input.Alive())
        {
            game.script_input.damage_enemy.AddElement(picture, Percent(damage, whole));
        }
    }

    public static void Taken(sc_game game, int picture, float damage, int whole)
    {
        if (game.script_input.Alive())
        {
            game.script_input.damage_player.AddElement(picture, Percent(damage, whole));
        }
    }

    private static string Percent(float damage, int whole) => $"{(int)MathF.Ceiling(100 * damage / Math.Max(whole, 1))}%";
}
