namespace Oathfield.Tests;

/// <summary>
/// The real map with its politics stopped and every lord out of the way. The player is at war with England alone; England is at war
/// with France and Poland too, and Poland with nobody else.
/// </summary>
internal sealed class QuietMap : LiveCampaign
{
    public const int England = (int)EnumClanName.England, France = (int)EnumClanName.France, Poland = (int)EnumClanName.Poland;

    private readonly HashSet<sc_global_unit> cast = [];

    public QuietMap()
    {
        Run(0.5f);
        Game.Enabled = false;
        Game.CancelInvoke();
        Info.clan_ai.ForEach(council => council.Enabled = false);
        foreach (var relation in Info.current_mod.clan_respect.Where(pair => pair.clan1 != pair.clan2))
        {
            relation.state = EnumClanRespectType.Peace;
        }

        foreach (int enemy in (int[])[0, France, Poland])
        {
            SetWar(England, enemy);
        }

        foreach (var fighter in Game.unit.Where(piece => piece.fight.Alive()))
        {
            fighter.fight!.End();
        }

        foreach (var lord in Game.unit.Where(piece => piece.script_bot.Alive()))
        {
            lord.script_bot!.Enabled = false;
            lord.script_bot.CancelInvoke();
            lord.script_bot.SiegeFalse();
            lord.script_move!.Hide(false, null);
            lord.script_move.LieLow();
            lord.global_unit.min_units = 1000;
        }

        Game.buildings.ForEach(place => place.script_build!.SiegeFalse());
        Wilds = Game.sector.Select(square => Game.GetPosition(square._position))
            .First(spot => spot.Y is > 1 and < 8 && Game.buildings.All(place => place.DistanceTo(spot) > 60));
        Player.script_move!.JumpTo(Wilds + new Vector3(0, 0, 300));
    }

    /// <summary>Dry land with no place in sight.</summary>
    public Vector3 Wilds { get; }

    public static Vector3 Sea => Enumerable.Range(0, 100).Select(step => new Vector3(-15 * step, 0, 0))
        .Last(spot => sc_global_game.LookDown(spot, Game.lm_global_unit, out var hit) && sc_global_game.IsWater(hit));

    public static void SetWar(int first, int second, bool war = true) =>
        Info.GetRelation(first, second).state = war ? EnumClanRespectType.War : EnumClanRespectType.Peace;

    public static sc_global_unit Place(int clan, int level = sc_info.CastleLevel) =>
        Info.clan[clan].GetGlobalBuilds().Last(place => place.global_unit.type_level == level);

    /// <summary>Leaves it its lord, if it has one, and so many of its clan's first soldiers.</summary>
    public static sc_global_unit Man(sc_global_unit piece, int men)
    {
        piece.RomoveAllUnits();
        piece.AddSolders(ClassGlobalTypeUnit.Of(piece.player ? France : piece.global_unit.old_clan, 1, men));
        return piece;
    }

    /// <summary>Brings out a lord without a title, who does nothing by himself until he is woken.</summary>
    public sc_global_unit Lord(int clan, Vector3 spot, int men = 20)
    {
        var lord = Info.clan[clan].GetGlobalUnits().Last(one => !cast.Contains(one));
        cast.Add(lord);
        lord.global_unit.min_units = 10;
        lord.script_move!.Hide(false, null);
        lord.script_move.JumpTo(spot);
        return Man(lord, men);
    }

    public sc_global_unit Lord(int clan, sc_global_unit beside, float distance = 10, int men = 20) =>
        Lord(clan, beside.Entity.Position + Vector3.UnitX * distance, men);

    public void Dismiss(sc_global_unit lord)
    {
        cast.Remove(lord);
        lord.script_move!.LieLow();
    }

    public static void Wake(sc_global_unit lord)
    {
        lord.script_bot!.Enabled = true;
        lord.script_bot.FindEnemy();
    }

    public void Until(Func<bool> done, float seconds) => Assert.True(Stage.TickUntil(done, seconds));
}
