/*
 * Plays war, peace, tribute and gifts through the campaign's windows and checks what each choice
 * does to respect, money and relations. A test first puts the numbers that matter into Info, a
 * clan or a relation, then works a slider or button and reads the same live records back. Ask is
 * the shared way to the question of war or peace.
 */
using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class DiplomacyWindowTests : WarTable
{
    /// <summary>
    /// The search runs anew on every read, so a test that needs one clan throughout keeps it in a
    /// local. Peace has a price only above five buildings, as the cut to five in the price test
    /// shows.
    /// </summary>
    private static ClassClan Realm => ClanRows.AtPeace(Info).First(clan => clan.building.Count > 5);

    [Fact]
    public void AWarCostsRespectAndCannotBeEndedOrRenewedAtOnce()
    {
        Info.respect = 200;
        Click(Open<gwn_diplomacy>(EnumGWN.menu_diplomacy).button_war);
        var choice = Shown<gwn_war_peace>(EnumGWN.war_peace);
        var other = Info.clan[choice.clan[0]];
        Click(choice.button_go);
        Stage.Tap(Key.Enter);
        Assert.Equal((true, 150, EnumGWN.image_info), (Info.IsClanWar(Player.clan, other.index), Info.respect, OpenWindow));

        Assert.False(Ask(other, war: false).button_ok.Enabled);
        // With war_time at zero the question that was just refused can be accepted, and the truce
        // it brings then bars a new war.
        other.war_time = 0;
        Click(Ask(other, war: false).button_ok);
        var truce = Ask(other, war: true);
        Assert.Equal((false, "There is a ceasefire with this state"), (truce.button_ok.Enabled, truce.label.text));
    }

    [Fact]
    public void PeaceWithAGreatRealmCostsAThirdOfThePurseWithinBounds()
    {
        var other = Realm;
        // The price is a third of the purse, held between 10,000 and 100,000: 29,999 gives 9,999
        // and is raised to 10,000, while 400,000 gives 133,333 and is cut to 100,000. A purse of
        // 9,999 cannot meet the lowest price, so the war goes on.
        foreach (var (purse, price) in ((int, int)[])[(9_999, 10_000), (29_999, 10_000), (60_000, 20_000), (400_000, 100_000)])
        {
            // A round that was paid for ended in peace, so the war is put back before the next.
            Info.GetRelation(Player.clan, other.index).state = EnumClanRespectType.War;
            LiveCampaign.SetMoney(purse);
            Click(Ask(other, war: false).button_ok);
            bool paid = purse >= price;
            Assert.Equal((paid ? purse - price : purse, !paid), (Info.money, Info.IsClanWar(Player.clan, other.index)));
            Stage.Tick(200);
        }

        other.building.RemoveRange(5, other.building.Count - 5);
        Assert.Equal("Make peace?", Ask(other, war: false).label.text);
    }

    [Fact]
    public void AGreaterRealmAnswersATributeWithWarHoweverItWasImposed()
    {
        var window = Open<gwn_tribute>(EnumGWN.tribute);
        var other = window.current_clan!;
        var relation = Info.GetRelation(Player.clan, other.index);
        int respect = relation.respect;
        window.slider_tribute.value = 30;
        // The tribute is imposed by this call and the window is then closed as well, yet respect
        // falls by 25 only once.
        window.Tribute();
        window.Escape();
        Assert.Equal((0, respect - 25), (other.tribute, relation.respect));
        Assert.True(Stage.TickUntil(() => relation.state == EnumClanRespectType.War, 1));
    }

    [Fact]
    public void ALoweredTributeIsLoweredAndEarnsGoodWill()
    {
        var other = ClanRows.AtPeace(Info).First();
        var relation = Info.GetRelation(Player.clan, other.index);
        (other.tribute, relation.respect) = (30, 0);
        Open<gwn_tribute>(EnumGWN.tribute).slider_tribute.value = 10;
        Stage.Tick();
        Escape();
        Assert.Equal((10, 5), (other.tribute, relation.respect));
    }

    [Fact]
    public void ADemandMustBeAnsweredAndAgreeingBinds()
    {
        // The demand is filled in before its window opens. Escape must not close it, or the click
        // on OK would find nothing to answer.
        var demand = Windows.WindowObject(EnumGWN.war_tribute_aply)!.Get<gwn_tribute_aply>()!;
        (demand.clan, demand.tribute) = (Realm.index, 20);
        Open<gwn_tribute_aply>(EnumGWN.war_tribute_aply);
        Escape();
        Click(demand.button_ok);
        Assert.Equal((20, EnumGWN.none), (Info.clan[demand.clan].tribute_my, OpenWindow));
    }

    [Fact]
    public void RebelsWhoHaveNotRisenTakeNoGifts() => Assert.DoesNotContain(
        Open<gwn_respect_clans_menu>(EnumGWN.respect_clan_menu).list_0.element, row => row.index == (int)EnumClanName.Rebels);

    [Fact]
    public void AKingIsNotOfferedAWarWithHisOwnDesertedHouse()
    {
        Game.script_unit.NewClan(Realm.index);

        // Its last lord leaves it as soon as his fight is over.
        var last = Encounters.ForeignLord();
        last.NewClan(0);
        last.new_clan = Realm.index;
        gwn_war_peace.Offer(Windows, war: true);
        Assert.DoesNotContain(0, Shown<gwn_war_peace>(EnumGWN.war_peace).clan);
    }

    [Fact]
    public void GiftsBuyRespectUntilItIsFull()
    {
        var window = Open<gwn_respect_clans_menu>(EnumGWN.respect_clan_menu);
        var relation = Info.GetRelation(Player.clan, window.current_clan!.index);
        (relation.respect, window.slider_money.value) = (0, 10);
        // Ten on the slider costs 10,000. The second payment, at full respect, must take nothing,
        // so the purse ends exactly 10,000 lower.
        int purse = Info.money;
        Click(window.button_pay);
        Assert.InRange(relation.respect, 7, 9);

        (relation.respect, window.slider_money.value) = (100, 2);
        Click(window.button_pay);
        Assert.Equal(purse - 10_000, Info.money);
    }

    [Fact]
    public void AFortressAtPeaceIsOnlyAttackedAfterADeclaration()
    {
        var town = Encounters.ForeignPlace(Encounters.Town);
        Encounters.Meet(town);
        Click("Fight");
        Click("Auto fight");
        Assert.True(Shown<gwn_wp_aply>(EnumGWN.war_peace_aply).war);
        // The question names the town's clan, and no booty is active, so the automatic fight has
        // not been fought behind it.
        Assert.Equal((town.global_unit.clan, false), (Windows.clan_1, HandOff.booty.active));
    }

    private gwn_wp_aply Ask(ClassClan clan, bool war)
    {
        gwn_wp_aply.Ask(Windows, clan.index, war);
        return Shown<gwn_wp_aply>(EnumGWN.war_peace_aply);
    }
}
