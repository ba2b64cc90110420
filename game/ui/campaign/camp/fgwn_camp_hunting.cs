/*
 * Lets a camping army hunt or fish by chance, with returns that shrink as the place is emptied.
 * Activate finds or makes the population for this spot, clears the rows and sets the timer. Work
 * counts down on each unpaused frame, and at zero AddLoot rolls against both abundance and skill;
 * Catch stores what was caught and lowers the population. The population in use is the same object
 * as its entry in the list, so the loss is remembered when the army camps nearby again.
 */
using Oathfield.Campaign;

/// <summary>Hunting or fishing from camp: every few seconds a try at what lives here, and every catch leaves less of it.</summary>
public class fgwn_camp_hunting : CampActivity
{
    private const int Provisions = (int)EnumInventoryType.Provisions;

    /// <summary>A camp this near to an earlier one hunts the same game.</summary>
    private const float Range = 50;

    /// <summary>
    /// Picks the row in the four text arrays, so each of them needs an entry for every value of
    /// EnumType.
    /// </summary>
    public EnumType type;

    /// <summary>The catalogue numbers of what can be caught.</summary>
    public int[] objects = [];
    public List<ui_inventory_item> slot = [];

    /// <summary>Those met since the map was entered.</summary>
    public List<ClassPopulation> population = [];
    public ClassPopulation current_population = new();
    public Template prefab_slot;
    public UiRect parent_slot;

    /// <summary>Seconds until the next try.</summary>
    public float timer;

    // By type: rows of `gwn_other`, then of `gwn_info`.
    public CampaignText[] text_type_name = [CampaignText.Hunting, CampaignText.Fishing];
    public CampaignText[] text_type_bar = [CampaignText.GameAbundance, CampaignText.FishAbundance];
    public ReportText[] text_type_successfully = [ReportText.HuntSucceeded, ReportText.FishingSucceeded];
    public ReportText[] text_type_fail = [ReportText.HuntFailed, ReportText.FishingFailed];

    public enum EnumType
    {
        hunting = 0,
        fishing = 1,
    }

    private Vector3 Here => script_global_game.script_unit.Entity.Position;

    public override void Activate()
    {
        Entitle(language[text_type_name[(int)type]], language[text_type_bar[(int)type]]);
        CheckPopulations();
        ClearSlots();
        LieInWait();
    }

    /// <summary>
    /// Takes the first known place within range, not the nearest; at exactly 50 away a new one is
    /// made.
    /// </summary>
    public void CheckPopulations()
    {
        if (population.Find(known => Vector3.Distance(known.position, Here) < Range) is { } near)
        {
            SelectPopulation(near);
        }
        else
        {
            AddPopulation();
        }
    }

    public void AddPopulation()
    {
        population.Add(new ClassPopulation { population = Rand.Range(10, 100), position = Here });
        SelectPopulation(population[^1]);
    }

    public void SelectPopulation(ClassPopulation _population)
    {
        current_population = _population;
        WindowKit.ScaleBar(bar, _population.population);
    }

    /// <summary>One try.</summary>
    public void AddLoot()
    {
        // Set first, or the timer would still be spent and Work would try again on the next frame.
        LieInWait();
        int skill = script_global_game.player.GetSkill(EnumSkill.HuntingFishing);
        // Both rolls must succeed: abundance 60 and skill 50 give a chance of about 30 percent.
        if (Rand.Range(0, 100) < current_population.population && Rand.Range(0, 100) < skill)
        {
            // Below skill 20 the catch is one, since the upper bound skill / 10 would be only 1 or
            // 0; skill 70 draws from Rand.Range(1, 7).
            Catch(skill / 10 <= 1 ? 1 : Rand.Range(1, skill / 10));
        }
        else
        {
            Report(text_type_fail[(int)type], InfoColour.Failure);
        }

        CalculatePrice();
    }

    public void CreateSlot(ClassInventoryItem _item)
    {
        var made = WindowKit.AddRow<ui_inventory_item>(prefab_slot, parent_slot.Entity);
        var listed = script_info.objects[_item.index];
        (made.item, made.destroy, made.image.Sprite) = (_item, true, PictureOf(_item));
        WindowKit.ShowBar(made.condition, listed.condition_type != 0);
        WindowKit.ShowBar(made.health, listed.health_type != 0);
        slot.Add(made);
    }

    public void ClearSlots()
    {
        slot.ForEach(WindowKit.DestroyRow);
        slot.Clear();
    }

    public void CalculatePrice()
    {
        foreach (var shown in slot.Where(each => each.Alive()))
        {
            script_info.CalculateItemPrice(shown.item!, 1f);
        }
    }

    /// <summary>
    /// The army has already left camp, so unlike the base method this does not call Camp(false) and
    /// only closes the window.
    /// </summary>
    protected override void CampBroken() => script_global_windows.OpenWindowFon(EnumGWindowFon.none);

    protected override void Work(float seconds)
    {
        // The bar's scale is turned back into percent and eased towards the true value: a frame of
        // 0.02 seconds covers 6 percent of the gap. The clamp keeps a long frame from
        // overshooting.
        WindowKit.ScaleBar(bar, float.Lerp(bar.Entity.LocalScale.X * 100, current_population.population, Maths.Clamp01(3 * seconds)));
        if ((timer -= seconds) <= 0)
        {
            AddLoot();
        }
    }

    private void LieInWait() => timer = Rand.Range(5f, 10f);

    private void Catch(int count)
    {
        for (int i = 0; i < count; i++)
        {
            if (script_global_windows.LacksRoom(Provisions))
            {
                return;
            }

            var prey = Functions.ReturnInvetoryItem(Rand.Pick(objects), 100, 100);
            CreateSlot(prey);
            script_info.AddInventory(Provisions, prey);
        }

        // Three caught from 40 leave 25. At 0 no try can succeed, and nothing in this class lets
        // the number grow back.
        current_population.population = Math.Clamp(current_population.population - 5 * count, 0, 100);
        audio_source.Play();
        Report(text_type_successfully[(int)type], InfoColour.Success, count);
        script_global_game.AddSkillExperience(EnumSkill.HuntingFishing, 5 * count, true);
    }

    /// <summary>The game or fish around a place.</summary>
    public class ClassPopulation
    {
        /// <summary>In percent.</summary>
        public int population;
        public Vector3 position;
    }
}
