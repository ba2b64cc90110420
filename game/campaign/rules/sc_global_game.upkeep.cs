/*
 * Feeds the squad and its animals from the provisions, kills the weakest when hunger sets in, and
 * wears out gear. CheckFood and CheckFoodAnimals each run one meal: Feed takes what is needed,
 * ThrowAwayRemains clears emptied items, then HungerUnits or HungerHorses draws the dead. Soldiers
 * and animals each have a hunger flag and a grace timer in global_unit_info. A missed meal starts
 * the timer, CountDownToHunger raises the flag when it runs out, and a full meal clears both.
 * ObjectsCondition lowers the condition on which IsEdible depends, so wear can also take food out
 * of reach.
 */
using Oathfield.Campaign;

/// <summary>What the player's squad eats, what becomes of it without food, and how the things that it carries wear out.</summary>
public partial class sc_global_game
{
    private const float SecondsOfGrace = 60;
    /// <summary>
    /// An item must be above this condition to be eaten; at exactly 20 it no longer counts.
    /// </summary>
    private const float SpoiltAt = 20;

    private static readonly Diet OfSoldiers =
        new(EnumObjectConditionGlobalType.Food, 10, 30, PrefKey.WarnOfFood, MessageText.SquadStarves, ReportText.FoodStocks);
    private static readonly Diet OfAnimals =
        new(EnumObjectConditionGlobalType.Fodder, 5, 15, PrefKey.WarnOfFeed, MessageText.AnimalsStarve, ReportText.ForageStocks);

    private ClassDifficulty Difficulty => script_info.GetDifficultyClass();

    private List<ClassGlobalTypeUnit> Squad => player_global_unit.unit;

    private List<ClassInventoryItem> Provisions => script_info.GetInventory(EnumInventoryType.Provisions);

    private IEnumerable<ClassGlobalUnit> Heroes => Squad.Select(script_info.GetClanUnit).Where(template => template.hero);

    /// <summary>Hunger is not saved: a map begins with it if there is no food. A new player is first given what he sets out with.</summary>
    public void CheckHunger()
    {
        // Without a live script_unit nothing is judged yet; the check hands its own name to Soon
        // instead.
        if (!script_unit.Alive())
        {
            Soon(nameof(CheckHunger));
        }
        else if (Difficulty.squad_food)
        {
            global_unit_info.hunger = !HasStocks(OfSoldiers);
        }
    }

    public void CheckHungerAnimals()
    {
        if (!script_unit.Alive())
        {
            Soon(nameof(CheckHungerAnimals));
        }
        else if (Difficulty.animal_food)
        {
            global_unit_info.hunger_animal = !HasStocks(OfAnimals);
        }
    }

    public void CheckFood()
    {
        if (IsPutOff())
        {
            return;
        }

        if (Difficulty.squad_food && Squad.Count > 0)
        {
            // The need is rounded up, so a small squad still eats a whole unit: an OpenPower of 95
            // with a difficulty invert of 2 gives 95 / 20 = 4.75, hence 5.
            float need = MathF.Ceiling(script_unit.OpenPower / (script_info.GetDifficultyInvert() * 10f));
            Feed(OfSoldiers, need, ref global_unit_info.hunger, ref global_unit_info.timer_hunger);
        }

        // Feed only sets emptied items to zero health, because removing them while it walks the
        // list would break the enumeration. They are removed here, even when the difficulty asks
        // for no food.
        ThrowAwayRemains(OfSoldiers);
        HungerUnits();
    }

    public void CheckFoodAnimals()
    {
        if (IsPutOff())
        {
            return;
        }

        int mounts = Squad.Where(entry => sc_global_unit.HasHorse(script_info.GetClanUnit(entry))).Sum(entry => entry.count);
        // Riders' horses are counted by the men in each mounted entry, and Herd adds the spare and
        // pack animals. The cast to float below keeps the fraction for rounding up: 7 animals at
        // an invert of 2 need 4.
        int animals = mounts + Herd().Count();
        if (Difficulty.animal_food && animals > 0)
        {
            float need = MathF.Ceiling(animals / (float)script_info.GetDifficultyInvert());
            Feed(OfAnimals, need, ref global_unit_info.hunger_animal, ref global_unit_info.timer_hunger_animal);
        }

        ThrowAwayRemains(OfAnimals);
        HungerHorses();
    }

    /// <summary>Hunger kills only where a whole entry lies wounded.</summary>
    public void HungerUnits()
    {
        if (Squad.Count == 0 || !global_unit_info.hunger)
        {
            return;
        }

        // The list belongs to script_windows and outlives this call, so it is emptied first;
        // otherwise earlier dead would be counted in the loss of spirit again.
        var dead = script_windows.death_soldiers;
        dead.Clear();
        // Victims draws from its own copy and returns a finished list, so taking men out of the
        // squad in this loop does not disturb the enumeration.
        foreach (var entry in Victims(ManByMan(Squad.Where(entry => entry.count_alive < 1 && !script_info.GetClanUnit(entry).hero))))
        {
            Functions.AddGlobalTypeUnitOnce(dead, entry, false);
            script_unit.RemoveSolder(entry);
        }

        if (dead.Count == 0)
        {
            return;
        }

        AddSpirit(-Rand.Range(10 * dead.Count, 20 * dead.Count));
        script_windows.OpenWindow(EnumGWN.death_soldiers, true);
    }

    public void HungerHorses()
    {
        if (!global_unit_info.hunger_animal)
        {
            return;
        }

        // Only animals already at zero health are exposed, so hunger alone does not kill a healthy
        // horse.
        var starved = Animals().Where(animal => animal.item.health <= 0).ToList();
        if (starved.Count == 0)
        {
            return;
        }

        var dead = script_windows.death_horses;
        dead.Clear();
        foreach (var animal in Victims(starved))
        {
            dead.Add(animal.item);
            script_info.RemoveInventoryType(animal);
        }

        if (dead.Count == 0)
        {
            return;
        }

        FollowHorses();
        AddSpirit(-5 * dead.Count);
        script_windows.OpenWindow(EnumGWN.death_horses, true);
    }

    /// <summary>All that is carried wears out, except arms and armour that nobody uses.</summary>
    public void ObjectsCondition()
    {
        if (IsPutOff())
        {
            return;
        }

        foreach (var (family, inventory) in script_info.inventory.Index())
        {
            foreach (var item in inventory.item)
            {
                // Family is the position in the inventory array and is read as an
                // EnumInventoryType. Arms and armour among the Goods are spared here, while those
                // that heroes wear are reached by the second loop.
                if (family != (int)EnumInventoryType.Goods || !IsOfKind(item, EnumObjectConditionGlobalType.ArmourWeapons))
                {
                    Wear(item);
                }
            }
        }

        foreach (var item in Heroes.SelectMany(hero => hero.item))
        {
            Wear(item);
        }
    }

    /// <summary>
    /// Repeats an entry once for each man, so that large entries weigh more in the draw and one
    /// entry can lose several men, but no more than it has.
    /// </summary>
    private static IEnumerable<ClassGlobalTypeUnit> ManByMan(IEnumerable<ClassGlobalTypeUnit> entries) =>
        entries.SelectMany(entry => Enumerable.Repeat(entry, entry.count));

    private bool IsOfKind(ClassInventoryItem item, EnumObjectConditionGlobalType kind) =>
        script_info.objects[item.index].global_type == kind;

    private bool IsEdible(ClassInventoryItem item, Diet diet) => IsOfKind(item, diet.Kind) && item.condition > SpoiltAt;

    private bool HasStocks(Diet diet) => Provisions.Exists(item => IsEdible(item, diet) && item.health > 0);

    private void ThrowAwayRemains(Diet diet) => Provisions.RemoveAll(item => IsOfKind(item, diet.Kind) && item.health <= 0);

    /// <summary>
    /// Eats through edible items in list order until the need is met. A shortage still empties all
    /// that it could use, costs spirit and warns the player. It never raises the hunger flag
    /// itself; it only starts the grace time.
    /// </summary>
    private void Feed(Diet diet, float need, ref bool hungry, ref float grace)
    {
        int usedUp = 0;
        foreach (var item in Provisions.Where(item => IsEdible(item, diet)))
        {
            // The health of food is how much is left of it, and the dearer it is the further it goes.
            float perPoint = script_info.objects[item.index].price / 10 * 0.01f;
            float held = perPoint * item.health;
            // Skips items that hold nothing, which also keeps a zero perPoint out of the division
            // below.
            if (held <= 0)
            {
                continue;
            }

            if (held >= need)
            {
                // Turns the surplus back into health: at a price of 100 a point is worth 0.1, so
                // 50 health holds 5, and a need of 3 leaves 2 / 0.1 = 20 health.
                item.health = (held - need) / perPoint;
                need = 0;
                break;
            }

            item.health = 0;
            need -= held;
            usedUp++;
        }

        if (need <= 0)
        {
            (hungry, grace) = (false, 0);
        }
        else
        {
            // Exactly zero means that no countdown runs. A second missed meal during the grace
            // time therefore does not start the 60 seconds afresh.
            if (!hungry && grace == 0)
            {
                grace = SecondsOfGrace;
            }

            AddSpirit(-Rand.Range(diet.LeastDismay, diet.DismayBound));
            Warn(diet.Preference, diet.Warning);
        }

        if (usedUp > 0)
        {
            Report(diet.Stocks, ColourOf(InfoColour.Stocks), -usedUp);
        }
    }

    private void CountDownToHunger(ref bool hungry, ref float grace)
    {
        if (hungry || grace <= 0)
        {
            return;
        }

        grace -= DeltaTime;
        if (grace <= 0)
        {
            (hungry, grace) = (true, 0);
        }
    }

    /// <summary>Whom hunger strikes this time: few, and more at a higher difficulty. Each further victim is less likely.</summary>
    private List<T> Victims<T>(IEnumerable<T> exposed)
    {
        List<T> pool = [.. exposed];
        List<T> victims = [];
        // The limit is rolled anew before each pick, and Range leaves out its upper bound. At
        // difficulty 2 the roll is 0 to 3, so the chances of a first, second and third victim are
        // 3/4, then 2/4, then 1/4, and a fourth is impossible. At difficulty 0 there is at most
        // one.
        while (pool.Count > 0 && victims.Count < Rand.Range(0, script_info.difficulty + 2))
        {
            int pick = Rand.Range(0, pool.Count);
            victims.Add(pool[pick]);
            pool.RemoveAt(pick);
        }

        return victims;
    }

    /// <summary>The spare horses and the pack animals.</summary>
    private IEnumerable<ClassItemInventoryType> Herd()
    {
        foreach (var item in script_info.GetInventory(EnumInventoryType.Goods))
        {
            if (IsOfKind(item, EnumObjectConditionGlobalType.Animals))
            {
                // Each animal is paired with the inventory it came from, which HungerHorses passes
                // on when it removes the dead.
                yield return Functions.AddClassItemInventoryType(item, EnumInventoryType.Goods);
            }
        }

        foreach (var item in script_info.GetInventory(EnumInventoryType.PackAnimals))
        {
            yield return Functions.AddClassItemInventoryType(item, EnumInventoryType.PackAnimals);
        }
    }

    /// <summary>The herd and the heroes' horses: the animals that have a health of their own.</summary>
    private IEnumerable<ClassItemInventoryType> Animals() => Herd().Concat(Heroes
        .Select(hero => hero.item[(int)EnumUnitArmor.Horse])
        .Where(horse => horse.index > 0)
        .Select(horse => Functions.AddClassItemInventoryType(horse, EnumInventoryType.Equipment)));

    private void Wear(ClassInventoryItem item)
    {
        var kind = script_info.objects[item.index];
        if (item.index <= 0 || kind.condition_type == EnumObjectConditionType.None)
        {
            return;
        }

        // Skill slows wear: a weaponcare of 0 costs 1 point a call, 50 costs 0.65 and 100 costs
        // 0.3. For animals the clamp prevents division by zero and caps the loss at 1.1; an
        // animalcare of 50 gives 1 / 5 + 0.1 = 0.3.
        float wear = kind.global_type switch
        {
            EnumObjectConditionGlobalType.ArmourWeapons => (100 - player_global_unit.weaponcare) * 0.007f + 0.3f,
            EnumObjectConditionGlobalType.Animals => 1 / Math.Clamp(player_global_unit.animalcare * 0.1f, 1, 1000) + 0.1f,
            EnumObjectConditionGlobalType.SiegeEngines => (100 - player_global_unit.engineering) * 0.007f + 0.3f,
            _ => script_info.object_condition[(int)kind.condition_type].condition_factor,
        };
        item.condition = Math.Clamp(item.condition - wear, 0, 100);
    }

    /// <summary>What men or animals live on, how much spirit a missed meal costs, and the words for it.</summary>
    private sealed record Diet(
        EnumObjectConditionGlobalType Kind, int LeastDismay, int DismayBound, string Preference, MessageText Warning, ReportText Stocks);
}
