// Clearing the field between two rounds.
public partial class sc_game
{
    public void ClearScene()
    {
        round_condition = EnumRoundCondition.clear_scene;
        foreach (var engine in siege.ToArray())
        {
            if (engine.Alive())
            {
                engine.DestroyObject();
            }
        }

        siege.Clear();
    }

    public void GarbageClear()
    {
        foreach (var leftover in garbage)
        {
            if (leftover.Alive())
            {
                leftover.Destroy();
            }
        }

        garbage.Clear();
    }

    /// <summary>Spreads the clearing over many frames.</summary>
    private void ClearOneOfEach()
    {
        if (man.Count > 0)
        {
            DestroyWithHorse(man.TakeAt(0));
        }

        if (horse.Count > 0)
        {
            var stray = horse.TakeAt(0);
            if (stray.Alive())
            {
                stray.DestroyObject();
            }
        }

        while (all_deaths.Count > 0)
        {
            var corpse = all_deaths.TakeAt(0);
            if (corpse.Alive())
            {
                UnitRemoval.Destroy(corpse);
                break;
            }
        }
    }

    private static void DestroyWithHorse(sc_man soldier)
    {
        if (!soldier.Alive())
        {
            return;
        }

        if (soldier.script_horse.Alive())
        {
            soldier.script_horse.DestroyObject();
        }

        soldier.DestroyObject();
    }
}
