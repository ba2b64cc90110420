// What the grids, captions and colours show of the premises.
public partial class gwn_create_buisnese
{
    public void SelectBuisnese()
    {
        inv_create_buisness.select = false;
        lab_info1.text = language.gwn_bisnes[Kind.name_index];
        lab_cb_buildprice.text = sc_language.Pair($"{Kind.build_price}", language[WorkshopText.Rent]);
        inv_resources.objects = [.. Kind.resources.Select(Need)];

        ClassISObjectHard Need(ClassIntAndCount need)
        {
            var entry = Named(need.value, Owned(need.value) >= need.count);
            entry.text_1 = $"{Owned(need.value)} / {need.count}";
            return entry;
        }
    }

    public void LoadObjects()
    {
        inv_objects.objects = [.. Kind.objects.Select((fitting, place) => Named(fitting, Premises.objects[place] == fitting))];
        but_take_obj_inv.Enabled = !CheckObjInv();
    }

    /// <summary>Animals that no worker tends are red.</summary>
    public void LoadAnimals()
    {
        int tended = Premises.workers_count * Kind.one_worker_animals;
        inv_animals.objects = Places(Kind.animals_count, place =>
            Pictured(Kind.animals_index, place >= Premises.animals_count ? gray_color : place < tended ? Color.White : Color.Red));
    }

    public void LoadWorkers()
    {
        inv_workers.objects =
            Places(Kind.workers_count, place => Pictured(Kind.workers_index, place < Premises.workers_count ? Color.White : gray_color));
        inv_workers.objects.ForEach(entry => entry.price = script_info.objects[Kind.workers_index].price);
    }

    /// <summary>The empty places are entries too, or an empty store would have nothing to click on.</summary>
    public void LoadFood() => inv_food.objects = Places(MostFeed, place => Pictured(Premises.food.ElementAtOrDefault(place), Color.White));

    public void LoadFoodNeed() => inv_food_need.objects = [.. Kind.food.Select(feed => Named(feed, present: null))];

    public void LoadProducts()
    {
        Premises.product.RemoveAll(product => product <= 0);
        inv_products.SetObjects(Functions.ReturnInvetoryItem(Premises.product, 100, 100), null, false);
    }

    public void LoadStartBuisness()
    {
        button_start.text = language[Premises.start ? WorkshopText.Stop : WorkshopText.Run];
        lab_start_buisness.color = Premises.start ? Color.Green : CheckStartBuisness(false) ? Color.White : Color.Red;
    }

    public void CheckWorkersButtons()
    {
        but_recruit_trader.text = Premises.trader ? language[CaptionText.Dismiss] : language[CampaignText.Recruit];
        but_recruit_provider.text = Premises.provider ? language[CaptionText.Dismiss] : language[CampaignText.Recruit];
    }

    private static List<ClassISObjectHard> Places(int count, Func<int, ClassISObjectHard> entry) =>
        [.. Enumerable.Range(0, count).Select(entry)];

    private ClassISObjectHard Pictured(int number, Color color) =>
        new() { index = number, image = script_info.objects[number].image_res.LoadAsync(), color = color };

    private ClassISObjectHard Named(int number, bool? present)
    {
        var entry = Pictured(number, Color.White);
        entry.text_0 = language.object_name[script_info.objects[number].name_index];
        entry.image2 = present is null ? null : present.Value ? tex_have : tex_have_not;
        return entry;
    }
}
