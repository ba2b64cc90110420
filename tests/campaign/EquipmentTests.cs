/*
 * Moves items between the bag, the bodies of the player and his hero, and the outfits of whole
 * kinds of soldier, all through the inventory windows. Give fills the bag, Baggage or Enter opens
 * a window, and clicks do the rest. Personal items are moved as objects, while an outfit belongs
 * to a kind of soldier in Info.clan[0].units and is held to a budget. Spent shows whether an
 * action has cost money.
 */
using Oathfield.Tools;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public class EquipmentTests : Shopper
{
    /// <summary>
    /// These are indices into Info.objects, and the same numbers are found in the index of an item
    /// and in the armor values.
    /// </summary>
    private const int Sword = 380, Spear = 441, Cap = 300, Horse = 1340, Charger = 1343;
    private const int SecondWeapon = (int)EnumUnitArmor.Sword2, Saddle = (int)EnumUnitArmor.Horse;

    [Fact]
    public void DressingMovesTheVeryItemsBetweenBagAndBody()
    {
        Info.difficulty = 0;
        var (player, bag) = (Game.player, Give(EnumInventoryType.Goods, Sword, Spear, Cap));
        var (sword, spear, cap) = (bag[0], bag[1], bag[2]);
        // The set of carried and worn items is taken before any move and compared after the last,
        // so an item lost, added or replaced on the way would show.
        var all = Everything();
        var window = Baggage<gwn_inventory>(EnumInventoryType.Goods);
        Assert.False(window.button_unit_next.Enabled);

        Click(window.inventory, 0, times: 2);
        Click(window.button_take);
        // A slot is recorded twice, as the object in item and as its number in armor, and both
        // have to change together.
        Assert.Equal((spear, Spear), (player.item[SecondWeapon], player.armor[SecondWeapon].value[0]));
        Assert.Equal([sword, cap], bag);

        Click(window.button_inventory[SecondWeapon], times: 2);
        Assert.Equal([sword, cap, spear], bag);
        Assert.Equal(0, player.armor[SecondWeapon].value[0]);
        Assert.True(all.SetEquals(Everything()));

        // Tops the bag up to its limit: with three items in it, the limit less three caps are
        // added. Taking off what is in slot 0 must then be refused.
        Give(EnumInventoryType.Goods, [.. Enumerable.Repeat(Cap, Info.inventory_max[0] - bag.Count)]);
        Click(window.button_inventory[0]);
        Click(window.button_out);
        Assert.Equal((HintText.InventoryFull, Info.inventory_max[0], 0), (Hint, bag.Count, Spent));

        // Reads the bag and the slots at the time of the call. Empty slots have no index above
        // zero and are left out.
        HashSet<ClassInventoryItem> Everything() => [.. bag, .. player.item.Where(item => item.index > 0)];
    }

    [Fact]
    public void AHeroWearsOnlyWhatHisSkillsAllow()
    {
        Veterans.Stock();
        Info.difficulty = 2;
        var (hero, bag) = (Info.GetClanUnit(Info.player_global_unit.unit[1]), Give(EnumInventoryType.Goods, Charger));
        var (charger, riding) = (bag[0], hero.skills.skill[(int)EnumSkill.Riding]);
        var window = Baggage<gwn_inventory>(EnumInventoryType.Goods);
        Click(window.button_unit_prev.rect.Center);
        // The score needed is in info[3] of the charger. One point less is refused with the text
        // of CheckSkillPermission and the charger stays in the bag; the exact score is enough.
        riding.score = (int)Info.objects[Charger].info[3] - 1;
        Click(window.button_take);
        Assert.Equal((Info.CheckSkillPermission(hero, Charger).text, charger), (Windows.help_simple_text, bag[0]));

        riding.score++;
        Click(window.button_take);
        Assert.Same(charger, hero.item[Saddle]);
        Click(window.button_unit_next.rect.Center);
        Assert.Same(Game.player, window.unit);
    }

    [Fact]
    public void OnlyTheItemThatWasAskedAboutIsThrownAwayAndOnlyAfterAYes()
    {
        var bag = Give(EnumInventoryType.Goods, Sword, Spear, Cap);
        var window = Baggage<gwn_inventory>(EnumInventoryType.Goods);
        Click(window.button_throw);
        Escape();
        // Escape answers no: all three items remain and the inventory is open again.
        Assert.Equal((EnumGWN.inventory, 3, -1), (Open, bag.Count, Windows.back_level));

        Click(window.inventory, 1);
        Click(window.button_throw);
        Click(Shown<gwn_help>().button_ok!);
        Assert.Equal(EnumGWN.inventory, Open);
        Assert.Equal([Sword, Cap], bag.Select(item => item.index));
    }

    [Fact]
    public void EverySoldierOfAKindWearsItsOutfitAndCostsWhatItSays()
    {
        const int Swordsman = 2;
        var kinds = Enter<gwn_create_solders>(EnumGWN.create_solders);
        // The list begins with kind 1, so kind 2 stands in row 1.
        kinds.list.select_num = Swordsman - 1;
        Click(kinds.button_edit);
        var window = Shown<gwn_cs_inventory>();
        window.inventory.SelectObject(window.inventory.objects.FindIndex(item => item.index == Cap), true);
        Click(window.button_take);
        Escape();

        // Leaves a single soldier of this kind to recruit, so that the price on the label can be
        // compared with the money spent on one man.
        Town.my_soldiers.unit = [ClassGlobalTypeUnit.Of(0, Swordsman, 1)];
        Click(Shown<gwn_create_solders>().button_recruit);
        Shown<Drel.wn_squad_units>().ButtonRecruit(Drel.wn_squad_units.One);
        Assert.EndsWith($" {Spent}", window.lab_unit_money.text);

        Reload();
        Assert.Equal([Cap], Info.clan[0].units[Swordsman].armor[(int)EnumUnitArmor.Helmet].value);
    }

    [Fact]
    public void AnOutfitStaysWithinItsBudget()
    {
        Windows.create_solder_type = 1;
        var window = Enter<gwn_cs_inventory>(EnumGWN.inventory_create_solders);
        Assert.Equal(Info.clan[0].units.Count(), window.max_moneys.Length);
        // Index comes before Skip, so each kind keeps its own number and is measured against its
        // own budget; kind 0 is left out.
        Assert.All(Info.clan[0].units.Index().Skip(1),
            kind => Assert.InRange(Info.GetUnitArmorPrice(kind.Item), 1, window.max_moneys[kind.Index]));

        // The budget is just enough for the dearest helmet once it has been raised, and the old helmet counted in.
        var (helmet, before) = (window.inventory.objects[0], window.unit.armor[0].value[0]);
        int needed = window.money - Info.objects[before].price + helmet.price;
        // Five sixths of the need, plus 5 for rounding: a need of 600 gives 505, too little until
        // the price level makes up the missing sixth. This works only for a need above 30, as at
        // 30 the budget is already 30.
        window.max_moneys[1] = needed * 5 / 6 + 5;
        Click(Enter<gwn_cs_inventory>(EnumGWN.inventory_create_solders).button_take);
        Assert.Equal((HintText.RaiseTheMost, before), (Hint, window.unit.armor[0].value[0]));

        Info.max_price_level = 1;
        Click(Enter<gwn_cs_inventory>(EnumGWN.inventory_create_solders).button_take);
        Assert.Equal((helmet.index, needed), (Info.clan[0].units[1].item[0].index, window.money));

        Click(window.button_out);
        Click(window.button_inventory[Saddle]);
        Assert.Contains(window.inventory.objects, item => item.index == Horse);
        // Taking the helmet off lowers the price of the outfit by the helmet's own price, and
        // changing an outfit spends no money.
        Assert.Equal((needed - helmet.price, 0), (window.money, Spent));
    }
}
