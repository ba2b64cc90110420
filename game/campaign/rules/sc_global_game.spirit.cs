using Oathfield.Campaign;

/// <summary>The squad's fighting spirit and stamina.</summary>
public partial class sc_global_game
{
    private const int ChecksBetweenDecays = 10;

    private bool IsInCamp => script_unit_move.condition == sc_global_move.EnumCondition.Camp;

    private bool IsResting => IsInCamp || script_unit.hide;

    public void AddSpirit(int amount)
    {
        if (amount == 0 || !Difficulty.squad_fight_spirit || amount < 0 && Squad.Count < 2)
        {
            return;
        }

        script_info.spirit = Math.Clamp(script_info.spirit + amount, 0, sc_info.FullScale);
        Report(ReportText.Spirit, Color.Green, amount);
        if (amount > 10)
        {
            script_info.spirit_count += amount / 5;
        }
    }

    public void AddSquadStamina(int amount)
    {
        if (amount == 0 || !Difficulty.squad_stamina)
        {
            return;
        }

        script_info.squad_stamina = Math.Clamp(script_info.squad_stamina + amount, 0, sc_info.FullScale);
        Report(ReportText.Stamina, ColourOf(InfoColour.Stamina), amount);
    }

    /// <summary>Books what the last battle did to the spirit, which sinks by itself while there is no good news.</summary>
    public void CheckSpirit()
    {
        int change = script_fight.info.spirit;
        if (change > 0)
        {
            script_info.spirit_count += ChecksBetweenDecays;
        }
        else if (--script_info.spirit_count <= 0)
        {
            int severity = script_info.difficulty + 1;
            if (script_info.spirit >= 1)
            {
                change -= Rand.Range(7 * severity, 15 * severity);
            }

            script_info.spirit_count = ChecksBetweenDecays;
        }

        AddSpirit(change);
        script_fight.info.spirit = 0;
    }

    public void AddFlagFightSpirit()
    {
        if (Rand.OneIn(2) && script_info.flag[player_global_unit.flag].fight_spirit is > 0 and var pride)
        {
            AddSpirit(pride);
        }
    }

    /// <summary>Gathers the fatigue of the march, and books that of the last battle.</summary>
    public void CheckSquadStamina()
    {
        if (script_unit.Alive() && !script_unit.hide)
        {
            int change = script_unit_move.move ? Rand.Range(5, 10) : -Rand.Range(2, 5);
            script_info.squad_stamina_temp = Math.Clamp(script_info.squad_stamina_temp + change, 0, 100);
        }

        Tire(script_fight.info.stamina);
        script_fight.info.stamina = 0;
    }

    public void SquadStamina()
    {
        if (IsPutOff())
        {
            return;
        }

        int fatigue = IsResting ? 0 : script_info.squad_stamina_temp;
        script_info.squad_stamina_temp = 0;
        if (fatigue < 1)
        {
            return;
        }

        Tire(fatigue);
        if (script_info.squad_stamina >= 50)
        {
            return;
        }

        Grumble();
        Warn("wn_stamina", MessageText.Tired);
    }

    /// <summary>Rest does the tired good, and bores the rested.</summary>
    public void SquadStaminaCamp()
    {
        if (!IsResting)
        {
            return;
        }

        script_info.squad_stamina_temp = 0;
        if (script_info.squad_stamina >= sc_info.FullScale)
        {
            Grumble();
            return;
        }

        float most = Math.Clamp(sc_info.FullScale - script_info.squad_stamina, 20, 100);
        int gain = (int)Rand.Range(most / 2, most);
        AddSquadStamina(gain);
        if (script_info.squad_stamina < sc_info.FullScale / 2)
        {
            AddSpirit(gain / 10);
        }
    }

    private void Tire(int fatigue) => AddSquadStamina(-Rand.Range(fatigue / 2, fatigue));

    private void Grumble() => AddSpirit(-(int)Rand.Range(5f, 10f));
}
