/// <summary>The comings and goings of the heroes whom the player can hire.</summary>
public partial class sc_global_game
{
    /// <summary>Counts a minute off every hero's timer. Who has sulked long enough is back; who has served long enough speaks up.</summary>
    public void UpdateHeroesInfo()
    {
        const int OpeningLine = 1;
        if (IsPutOff())
        {
            return;
        }

        foreach (var hero in script_info.unit_info.Skip(1))
        {
            if (hero.timer > 0 && --hero.timer == 0 && hero.status == EnumUnitStatus.Gone)
            {
                hero.status = EnumUnitStatus.Tavern;
            }
        }

        if (Squad.Skip(1).FirstOrDefault(WantsAWord) is { } speaker)
        {
            // It is he who has come to the player, and he goes on asking until he has an answer.
            script_windows.player_hit_unit = false;
            script_windows.OpenDialog(EnumDialog.SquadHero, OpeningLine, speaker, false, Backdrop.Wayside);
        }
    }

    /// <summary>Every hero moves to a town or castle of his people; to any, if they have none on this map.</summary>
    public void HeroRandomTavern()
    {
        var anywhere = buildings.Where(place => place.global_unit.type == EnumGlobalUnitType.TownCastle).Select(place => place.index);
        foreach (var hero in script_info.unit_info.Skip(1))
        {
            var homeland = script_info.clan[hero.building_clan].native_unit[(int)EnumGlobalUnitType.TownCastle].value;
            if ((homeland.Count > 0 ? homeland : [.. anywhere]) is { Count: > 0 } taverns)
            {
                hero.building = Rand.Pick(taverns);
            }
        }
    }

    private bool WantsAWord(ClassGlobalTypeUnit entry) => script_info.GetClanUnit(entry) is { hero: true } hero
        && script_info.unit_info[script_info.unit[hero.unit].unit_info] is { timer: < 1, status: EnumUnitStatus.Squad };
}
