using Oathfield.Tools;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public class ShopTests : Shopper
{
    private const int Eggs = 58, Smack = 93;

    private static readonly EnumGWN[] Stalls =
    [
        EnumGWN.market_armor, EnumGWN.market_weapon, EnumGWN.market_horses, EnumGWN.market_food,
        EnumGWN.trade, EnumGWN.market_other, EnumGWN.market_siege,
    ];

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void EveryShelfSellsItsOwnGoodsAndNoRoundTripMakesMoney(int skill)
    {
        foreach (var name in Stalls)
        {
            for (int shelf = 0; shelf < Enter<gwn_shop_objects>(name).button.Length; shelf++)
            {
                (Info.player_global_unit.trading, Info.save_info.trade_factor) = (skill, 100);
                SetMoney(Fortune);
                Click(Shown<gwn_shop_objects>().button[shelf]);
                var shop = Shown<BuyingShop>();
                var (offer, offers, bag) = (shop.inventory.objects[0], Windows.sh_objects.Count, Info.GetInventory(shop.Destination));
                var (price, owned) = (offer.price, bag.Count);
                Assert.Equal(shop.inventory.objects.Max(item => item.price), price);
                Assert.Equal(shop is gwn_shop, Info.objects[offer.index].type <= (int)EnumObjectType.Horses);

                Click(shop.button_buy);
                Assert.Equal((price, owned + 1, offer.index), (Spent, bag.Count, bag[^1].index));
                Assert.Equal((shop.product, offers - (shop.product ? 1 : 0)), (bag[^1] == offer, Windows.sh_objects.Count));

                var sale = Baggage<gwn_sale>((EnumInventoryType)shop.Destination);
                Click(sale.inventory, owned);
                Assert.Equal(("-20%", Windows.language.gwn_other[135]), (sale.lab_price_factor_trade.text, sale.lab_price_trade.text));
                Click(sale.button_sale);
                Assert.Equal(owned, bag.Count);
                Assert.InRange(Spent, 1, price / 2);
            }
        }
    }

    [Fact]
    public void AMasterTraderLosesByCorneringAShelfAndSellingItBack()
    {
        foreach (var name in (EnumGWN[])[EnumGWN.market_armor, EnumGWN.market_horses, EnumGWN.market_food])
        {
            (Info.player_global_unit.trading, Info.save_info.trade_factor) = (100, 100);
            SetMoney(Fortune);
            Click(Enter<gwn_shop_objects>(name).button[0]);
            var shop = Shown<BuyingShop>();
            for (int offers = shop.inventory.objects.Count; offers > 0; offers--)
            {
                Click(shop.button_buy);
            }

            int paid = Spent;
            Click(Baggage<gwn_sale>((EnumInventoryType)shop.Destination).button_sale_all);
            Assert.Empty(Info.GetInventory(shop.Destination));
            Assert.InRange(Spent, 1, paid / 2);
        }
    }

    [Fact]
    public void AtOneGateNothingSellsForMoreThanItCostHoweverTheMarketIsFloodedOrTheMapLoaded()
    {
        Windows.Close();
        Encounters.Meet(Encounters.ForeignPlace(Encounters.Port));
        int gate = Town.script_unit.index;
        SetMoney(100 * Fortune);
        Info.player_unit.skills.skill[(int)EnumSkill.Trade].score = Info.player_global_unit.trading = 0;
        Give(EnumInventoryType.PackAnimals, [.. Enumerable.Repeat(Info.product[(int)EnumProduct.Caravan].product[0], 10)]);
        Give(EnumInventoryType.Ships, Smack);

        List<(int Bag, int Price)> paid = [];
        CornerTheMarket(buy: false);
        foreach (var name in Stalls)
        {
            for (int shelf = 0; shelf < Enter<gwn_shop_objects>(name).button.Length; shelf++)
            {
                Shown<gwn_shop_objects>().ButtonPressed(shelf);
                var shop = Shown<BuyingShop>();
                paid.Add((shop.Destination, shop.inventory.Chosen!.price));
                Click(shop.button_buy);
                Assert.Equal(paid[^1].Price, Info.GetInventory(shop.Destination)[^1].price);
                Windows.Back();
            }
        }

        var yard = Enter<gwn_shop_ships>(EnumGWN.shop_ship);
        paid.Add(((int)EnumInventoryType.Ships, yard.inventory_0.Chosen!.price));
        Click(yard.button_buy);

        Reload();
        Encounters.Meet(Game.unit[gate]);
        CornerTheMarket(buy: true);
        Assert.Equal(0, Info.player_global_unit.trading);
        foreach (var bag in paid.GroupBy(one => one.Bag, one => one.Price))
        {
            var offers = Baggage<gwn_sale>((EnumInventoryType)bag.Key).inventory.objects.TakeLast(bag.Count()).Select(item => item.price);
            Assert.All(offers.Zip(bag), trade => Assert.InRange(trade.First, 1, trade.Second));
        }

        Assert.InRange(Enter<gwn_shop_ships>(EnumGWN.shop_ship).inventory_1.objects[^1].price, 1, paid[^1].Price);

        static void CornerTheMarket(bool buy)
        {
            foreach (var item in Town.product.SelectMany(shelf => shelf.item))
            {
                Town.Deal(item, buy);
                Town.Deal(item, buy);
            }
        }
    }

    [Fact]
    public void GoodsCarriedFromWhereTheyAboundToWhereTheyLackPay()
    {
        Info.player_global_unit.trading = 0;
        var groups = Enum.GetValues<EnumProductPriceType>().Skip(1)
            .Where(group => BestBid(group) > Game.buildings.Min(place => Ask(place, group)));
        Assert.InRange(groups.Count(), 6, 20);

        // Booksellers ask the plain price, and must not be a source for the market next door.
        Assert.InRange(BestBid(EnumProductPriceType.Furniture), 0.9f, 1);

        static float BestBid(EnumProductPriceType group) => Game.buildings.Max(place => Factor(place, group, buy: false));
        static float Ask(sc_global_unit place, EnumProductPriceType group) => Factor(place, group, buy: true);
        static float Factor(sc_global_unit place, EnumProductPriceType group, bool buy) =>
            Info.GetPriceBuildFactor(place.script_build!, (int)group, buy) * Info.GetTradeFactor(buy);
    }

    [Fact]
    public void NobodyHiresACompanionForThePriceOfHisClothes()
    {
        Info.player_global_unit.trading = 100;
        Assert.All(Info.current_mod.hero.Select(Info.GetClanUnit), hero => Assert.InRange(
            hero.item.Sum(piece => Game.buildings.Max(place => Info.CalculateItemPrice(piece, place.script_build!, true, false))),
            1, hero.level * Info.hero_info.price));
    }

    [Fact]
    public void APurchaseNeedsMoneyAndRoomAndShrinksTheTownsStock()
    {
        var stock = Town.product[(int)EnumProduct.Food].item = Functions.ReturnInvetoryItem([Eggs, Eggs], 100, 100);
        Town.product_price[(int)EnumProductPriceType.ChickenEggs] = 0;
        Click(Enter<gwn_shop_objects>(EnumGWN.market_food).button[0]);
        var shop = Shown<gwn_shop2>();
        Assert.Equal(("+25%", Color.Red), (shop.lab_price_factor_count.text, shop.lab_price_factor_count.color_normal));

        int price = stock[0].price;
        SetMoney(price - 1);
        Click(shop.button_buy);
        Assert.Equal((HintText.NoMoney, 2), (Hint, stock.Count));

        SetMoney(Fortune);
        var bag = Give(EnumInventoryType.Provisions, [.. Enumerable.Repeat(Eggs, Info.inventory_max[1])]);
        Click(shop.button_buy);
        Assert.Equal((HintText.InventoryFull, 2, 0), (Hint, stock.Count, Spent));

        bag.Clear();
        Click(shop.inventory, 0, times: 4);
        Click(shop.button_buy);
        Assert.Equal((0, 2, 2 * price, "0"), (stock.Count, bag.Count, Spent, shop.label_price.text));
        Assert.Equal(0, Town.product_price[(int)EnumProductPriceType.ChickenEggs]);
    }

    [Theory]
    [InlineData(EnumGWN.market_armor, 1)]
    [InlineData(EnumGWN.market_food, 2)]
    public void ADoubleClickBuysOnePieceOfEquipmentButTwoProvisionsAndSellsTwoThings(EnumGWN stall, int bought)
    {
        Click(Enter<gwn_shop_objects>(stall).button[0]);
        var shop = Shown<BuyingShop>();
        var bag = Info.GetInventory(shop.Destination);
        bag.Clear();
        Click(shop.button_buy, times: 2);
        Assert.Equal(bought, bag.Count);
        Click(shop.inventory, 1, times: 2);
        Assert.Equal(bought + 1, bag.Count);
        Click(Baggage<gwn_sale>((EnumInventoryType)shop.Destination).button_sale, times: 2);
        Assert.Equal(bought - 1, bag.Count);
    }

    [Fact]
    public void ThePicturesOverAGridLeadToItsNeighboursAndBackLeavesThemAll()
    {
        Click(Enter<gwn_shop_objects>(EnumGWN.market_food).button[0]);
        Click(SecondShelf());
        Assert.Same(Town.product[(int)EnumProduct.Fodder].item, Windows.sh_objects);
        Escape();
        Assert.Equal(EnumGWN.market_food, Open);

        Give(EnumInventoryType.Provisions, Eggs);
        Baggage<gwn_inventory>(EnumInventoryType.Goods);
        Click(SecondShelf());
        var view = Shown<gwn_shop2>();
        Click(view.inventory, 0, times: 2);
        Assert.Equal((Eggs, false, false, 0), (view.Described.index, view.button_buy.Enabled, view.price_factors.Active, Spent));
        Escape();
        Assert.Equal(EnumGWN.menu_inventory, Open);

        static Vector2 SecondShelf() => Windows.Opened<sc_window>()!.Entity.GetAllInChildren<UiButton>()
            .Where(button => button.Entity.GetAllInChildren<UiImage>().Count == 3).ElementAt(1).Rect.ScreenRect.Center;
    }

    [Fact]
    public void SellingSparesLockedItemsLowersThePriceAndTeachesWhileGoodsAreScarce()
    {
        const int Ham = 51, Meat = (int)EnumProductPriceType.Meat;
        var bag = Give(EnumInventoryType.Provisions, Ham, Ham, Ham, Ham, Ham);
        var (kept, skill) = (bag[..2], Info.player_unit.skills.skill[(int)EnumSkill.Trade]);
        (Town.product_price[Meat], skill.experience) = (Info.product_price[Meat].price_count - 2, 0);
        var sale = Baggage<gwn_sale>(EnumInventoryType.Provisions);
        Click(sale.button_lock_plus, times: 7);
        Click(sale.button_lock_minus, times: 3);
        Click(sale.button_sale);
        Assert.Equal(5, bag.Count);

        int first = bag[2].price;
        Click(sale.button_sale_mode.rect_press.Center);
        Click(sale.inventory, 2);
        Assert.Equal((4, -first), (bag.Count, Spent));
        Assert.True(bag[2].price < first);

        Click(sale.button_sale_all);
        Assert.Equal(kept, bag);
        Assert.Equal($"+{-Spent}", sale.label_money_plus.text);
        Escape();
        Assert.Equal((2, false), (Info.inventory_not_sell_index[1], sale.button_sale_mode.pressed));
        Assert.Equal(2 * (Info.objects[Ham].price / 100), skill.experience);
    }

    [Fact]
    public void APortTradesShipsButNeverTakesTheLastOne()
    {
        Assert.False(Enter<gwn_shop_objects>(EnumGWN.trade).button_ships!.Entity.Active);
        Windows.Close();
        Encounters.Meet(Encounters.ForeignPlace(Encounters.Port));
        var (fleet, stock) = (Give(EnumInventoryType.Ships, Smack, Smack), Town.product[(int)EnumProduct.Ships].item);
        Click(Enter<gwn_shop_objects>(EnumGWN.trade).button_ships!);
        var yard = Shown<gwn_shop_ships>();
        var (ship, price) = (yard.inventory_0.objects[0], yard.inventory_0.objects[0].price);
        Click(yard.button_buy, times: 2);
        Assert.Equal((ship, price, false), (fleet[^1], Spent, stock.Contains(ship)));
        Assert.Equal(2 * Info.objects[Smack].info[1] + Info.objects[ship.index].info[1], Info.overall_capacity);

        Info.player_global_unit.trading = 100;
        Baggage<gwn_sale>(EnumInventoryType.Ships);
        Assert.True(ship.price < 0.8f * Spent);

        Info.player_global_unit.trading = 0;
        Click(Enter<gwn_shop_ships>(EnumGWN.shop_ship).inventory_1, 2);
        Click(yard.button_sell, times: 2);
        Assert.Equal(2, fleet.Count);
        Assert.InRange(Spent, price / 5, price / 3);

        Give(EnumInventoryType.Ships, Smack);
        var sale = Baggage<gwn_sale>(EnumInventoryType.Ships);
        Click(sale.inventory, 1);
        Click(sale.button_sale, times: 2);
        Assert.Equal(2, fleet.Count);
        Click(sale.button_sale_all);
        Assert.Equal(Smack, Assert.Single(fleet).index);
    }

    [Theory]
    [InlineData(EnumGWN.market_armor, 2, EnumUnitArmor.Boots)]
    [InlineData(EnumGWN.market_weapon, 6, EnumUnitArmor.Sword)]
    [InlineData(EnumGWN.market_weapon, 4, EnumUnitArmor.Bow)]
    [InlineData(EnumGWN.market_horses, 1, EnumUnitArmor.Horse)]
    public void TheDevelopersSwitchOffersAWholeListAtCataloguePrices(EnumGWN stall, int shelf, EnumUnitArmor slot)
    {
        Game.all_products = true;
        Click(Enter<gwn_shop_objects>(stall).button[shelf]);
        var shop = Shown<gwn_shop>();
        var listed = sc_info_simple.instance.armor[(int)slot].value;
        Assert.Equal(listed.Order(), shop.inventory.objects.Select(item => item.index).Order());
        Click(shop.button_buy);
        Assert.Equal(listed.Max(item => Info.objects[item].price), Spent);
    }

    [Fact]
    public void TheOlderSiegeShopDeliversWhatItCharges()
    {
        var shop = Enter<gwn_shop_siege>(EnumGWN.shop_siege);
        Click(shop.button_buy);
        Click(shop.button_siege[gwn_shop_siege.FireProjectiles]);
        Click(shop.button_buy, times: 3);
        Assert.Equal(shop.goods[0], Assert.Single(Info.GetInventory(EnumInventoryType.SiegeEngines)).index);
        Assert.Equal(("3", 3), (shop.button_siege[3].text, Prefs.GetInt(Info.SlotKey("fire_stone"))));
        Assert.Equal(shop.price[0] + 3 * shop.price[3], Spent);
    }
}
