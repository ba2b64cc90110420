/*
 * Takes the player's businesses from founding to weekly accounts, mostly through the windows a
 * player would click. Goods are put into the inventory, the window is worked, and the slot in the
 * town, the bag and the money spent are compared. Spent counts from the last time the purse was
 * set, and is negative when a business has earned more than it cost. The test of repayment leaves
 * the windows out and runs the production and accounting of 50 weeks directly.
 */
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public class BusinessWindowTests : Shopper
{
    /// <summary>
    /// The first three are places in the list of businesses, the others in the list of objects.
    /// </summary>
    private const int Coop = 1, Stable = 4, Sawmill = 6, Mule = 131, Wood = 110, Eggs = 58;

    [Fact]
    public void ACoopIsFoundedFittedOutAndPaysAtTheEndOfTheWeek()
    {
        var (kind, works) = (Info.buisnese_create[Coop], Town.create_buisness[2]);
        // One piece of wood too few, so the first attempt has to be refused without using up any
        // of it.
        var bag = Give(EnumInventoryType.Other, [.. Enumerable.Repeat(Wood, kind.resources[0].count - 1)]);
        Click(Enter<gwn_buisnes_empty>(EnumGWN.menu_bisnes_empty).button_texts[2].Rect.ScreenRect.Center);
        var window = Shown<gwn_create_buisnese>();
        Click(window.button_next);
        Assert.Equal((HintText.BuyResources, kind.resources[0].count - 1), (Hint, bag.Count));

        Give(EnumInventoryType.Other, Wood);
        Click(window.button_next);
        Assert.Equal((Coop, 0), (works.type, bag.Count));
        // The start is refused for one missing thing after another, in a fixed order: equipment,
        // animals, workers.
        StartIsRefused(HintText.BuyThings);
        Give(EnumInventoryType.Other, kind.objects);
        Click(window.but_take_obj_inv);
        StartIsRefused(HintText.BuyAnimals);
        Give(EnumInventoryType.Other, [.. Enumerable.Repeat(kind.animals_index, 8)]);
        // Eight animals and nine clicks: the last finds none left and must only bring the hint.
        ClickFirst(window.inv_animals, times: 9);
        Assert.Equal((HintText.NotInInventory, 8, 0), (Hint, works.animals_count, bag.Count));
        StartIsRefused(HintText.HireWorkers);

        var provisions = Give(EnumInventoryType.Provisions, kind.food[1]);
        Click(window.button_activate[1]);
        ClickFirst(window.inv_food);
        Assert.Equal((kind.food[1], 0), (Assert.Single(works.food), provisions.Count));
        Give(EnumInventoryType.Provisions, kind.food[0], kind.food[1]);
        // The click falls on the second entry of the list of needs, so the second food has to move
        // and the first has to stay in the bag.
        Click(window.inv_food_need.rect.Position + new Vector2(20, 100));
        Assert.Equal((kind.food[1], kind.food[0]), (works.food[^1], Assert.Single(provisions).index));

        Click(window.button_activate[2]);
        ClickFirst(window.inv_workers);
        // One worker is not enough for eight animals, and the two he cannot tend are shown in red.
        Assert.Equal(2, window.inv_animals.objects.Count(animal => animal.color == Color.Red));
        ClickFirst(window.inv_workers, times: 2);
        Click(window.but_recruit_trader, times: 3);
        Click(window.but_recruit_provider);
        Click(window.button_start);
        // Three clicks on workers are charged as two, and three on the trader as two fees.
        Assert.Equal(2 * Info.objects[kind.workers_index].price + 2 * window.trader_price + window.provider_price, Spent);

        Windows.Close();
        for (int minute = 0; minute < 3; minute++)
        {
            Game.AddProductBuisness();
        }

        // The stock has to be valued before the accounts, which sell it and leave it empty.
        int sales = works.product.Sum(item => Info.objects[item].price);
        // Fills the purse again, so that Spent covers the week's accounts without the founding.
        SetMoney(Fortune);
        Game.ProfitBuisness();
        int costs = kind.build_price + sc_global_game.SellerWage + sc_global_game.SupplierWage + 2 * sc_global_game.WorkerWage;
        Assert.True(sales > 0);
        Assert.Equal((EnumGWN.profit, costs - sales, 0), (Open, Spent, works.product.Count));

        void StartIsRefused(HintText hint)
        {
            Click(window.button_start);
            Assert.Equal((hint, false), (Hint, works.start));
        }
    }

    [Fact]
    public void EveryProductionRepaysItsFoundingWithinAQuarterButNotAtOnce()
    {
        const int Weeks = 50, Minutes = Weeks * SecondsPerWeek / 60;
        // The first entry of the list is passed over, so the types run from 1.
        foreach (var (type, kind) in Info.buisnese_create.Index().Skip(1))
        {
            var works = Found(type);
            (works.start, works.trader, works.provider) = (true, true, true);
            (works.animals_count, works.workers_count) = (kind.animals_count, kind.workers_count);
            int outlay = kind.resources.Sum(need => need.count * Price(need.value)) + kind.objects.Sum(Price)
                + kind.animals_count * Price(kind.animals_index) + kind.workers_count * Price(kind.workers_index);
            SetMoney(Fortune);
            for (int minute = 1; minute <= Minutes; minute++)
            {
                Game.AddProductBuisness();
                // True in the minute in which a week ends. With a week of 150 seconds, minute 3 is
                // 30 seconds past the first and minute 5 falls exactly on the second.
                if (minute * 60 % SecondsPerWeek < 60)
                {
                    Game.ProfitBuisness();
                }
            }

            // Spent is negative for a gain, hence the sign. An outlay of 1000 and a gain of 5000
            // in 50 weeks make 10 weeks.
            float repaidIn = (float)outlay * Weeks / -Spent;
            Assert.True(repaidIn is > 6 and < 12, $"{kind.name}: {repaidIn} weeks");
        }

        static int Price(int item) => Info.objects[item].price;
    }

    [Theory]
    [InlineData(Coop, Eggs, EnumInventoryType.Provisions)]
    [InlineData(Sawmill, Wood, EnumInventoryType.Other)]
    [InlineData(Stable, Mule, EnumInventoryType.PackAnimals)]
    public void ProductsAreTakenAsFarAsThereIsRoom(int type, int product, EnumInventoryType kind)
    {
        var works = Found(type);
        works.product = [.. Enumerable.Repeat(product, 12)];
        var window = Enter<gwn_create_buisnese>(EnumGWN.menu_create_bisnes);
        // Leaves room for five. One product is taken singly and four by the second button, so 7 of
        // the 12 stay behind.
        var bag = Give(kind, [.. Enumerable.Repeat(product, Info.inventory_max[(int)kind] - 5)]);
        Click(window.button_activate[3]);
        Click(window.but_take_product);
        Assert.Equal(11, works.product.Count);

        Click(window.but_take_product_all);
        Assert.Equal((HintText.InventoryFull, 7, Info.inventory_max[(int)kind]), (Hint, window.inv_products.objects.Count, bag.Count));
    }

    [Fact]
    public void EnteringTheRoomSavesAndNamesTheDoor()
    {
        Windows.buisnese_index = 3;
        Found(Sawmill);
        var (handOff, saved) = (Game.script_fight, Info.SlotKey("save"));
        // Cleared first, so that the 1 found below can only come from entering the room.
        Prefs.SetInt(saved, 0);
        Enter<gwn_create_buisnese>(EnumGWN.menu_create_bisnes).button_go_build.down_pressed = true;
        Stage.Current.Tick();
        // The type is handed over counted from zero, one less than its place in the list.
        Assert.Equal((3, Sawmill - 1), (handOff.interior_start_point, handOff.buisness_type));
        Assert.Equal((1, (int)EnumGameMod.LevelInterior), (Prefs.GetInt(saved), Prefs.GetInt("game_mod")));
    }

    [Fact]
    public void AShareIsSoldOnceInEachTown()
    {
        var window = Enter<gwn_bisnes>(EnumGWN.menu_town_bisnes);
        // The second click must not cost anything, as the share in this town is already held.
        Click(window.button_buy, times: 2);
        Assert.Equal((true, Game.bisnes[0].price), (Town.old_buisness[0], Spent));

        // Ownership is kept per town, so the same share can be bought again elsewhere at the same
        // price.
        Windows.global_unit_1 = Game.buildings.First(place => place != Town.script_unit);
        Click(Enter<gwn_bisnes>(EnumGWN.menu_town_bisnes).button_buy);
        Assert.Equal(2 * Game.bisnes[0].price, Spent);
    }

    /// <summary>
    /// Puts a fresh, fully equipped business into the current slot, replacing what was there. It
    /// has no animals, workers or goods and is not started, which is left to the caller.
    /// </summary>
    private static ClassBuildBuisnes Found(int type) =>
        Town.create_buisness[Windows.buisnese_index] = new() { type = type, objects = [.. Info.buisnese_create[type].objects] };
}
