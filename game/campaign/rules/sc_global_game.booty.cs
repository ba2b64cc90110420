/// <summary>What a victory will bring. It is settled before the battle and travels with it, to be handed out only after a win.</summary>
public partial class sc_global_game
{
    /// <summary>Loot and prisoners go to the player as far as the soldiers of his side are his own.</summary>
    public void Booty()
    {
        BootyClear();
        script_fight.booty.active = true;
        int own = script_fight.FU_0.Where(army => army.index == 0).Sum(army => army.unit.Sum(entry => entry.count));
        int all = script_fight.FU_0.Sum(army => army.unit.Sum(entry => entry.count));
        (script_fight.info.player_count, script_fight.info.friend_count) = (own, all - own);

        int lootChance = player_global_unit.booting / 5 - 5 * script_info.difficulty + 25;
        int lootRange = Math.Clamp(lootChance + 10, 100, 1000);
        script_fight.booty.money = 10 * script_fight.FU_1.Sum(army => army.unit_count);
        foreach (var enemy in ManByMan(script_fight.FU_1.SelectMany(army => army.unit)))
        {
            var template = script_info.GetClanUnit(enemy);
            // A 0 in the list is the chance of finding nothing.
            bool looted = FallsToPlayer() && Rand.Range(0, lootRange) < lootChance && template.booty.Count > 0;
            if (looted && Rand.Pick(template.booty) is > 0 and var item)
            {
                script_fight.booty.objects.Add(Functions.AddInvetoryItem(item, Rand.Range(0, 50), Rand.Range(0, 50)));
            }

            if (!enemy.lord && !template.character && Rand.OneIn(5 * script_info.difficulty + 5) && FallsToPlayer())
            {
                Functions.AddGlobalTypeUnitOnce(script_fight.prisoner, enemy, false);
            }
        }

        bool FallsToPlayer() => Rand.Range(0, all) < own;
    }

    public void BootyClear()
    {
        (script_fight.booty.active, script_fight.booty.won, script_fight.booty.money) = (false, false, 0);
        script_fight.booty.objects.Clear();
        script_fight.prisoner.Clear();
    }

    public void StartBooty()
    {
        if (pause)
        {
            Invoke(nameof(StartBooty), 0.05f);
        }
        else if (script_fight.booty.active) // The window of a captured place may have led there meanwhile.
        {
            script_windows.OpenWindow(EnumGWN.booty, true);
        }
    }

    /// <summary>Fame grows with the enemy's power; the worse the odds, the more fame and respect come on top.</summary>
    public void FightInfo()
    {
        int ours = script_windows.CalculateUnitsPower(script_windows.unit_all_0);
        int theirs = script_windows.CalculateUnitsPower(script_windows.unit_all_1);
        int easy = theirs + theirs / 5;
        int daring = ours < easy ? 100 / ((easy + ours) / (easy - ours)) : 0;
        (script_fight.info.fame, script_fight.info.respect) = (theirs / 10 + daring, 2 * daring);
    }

    public void AddInfo()
    {
        AddFame(Math.Max(script_fight.info.fame, 0));
        AddRespect(Math.Max(script_fight.info.respect, 0));
    }
}
