using Drel;
using Oathfield.Campaign;
using Oathfield.Engine.Widgets;
using static Oathfield.Tests.LiveCampaign;
using static Oathfield.Tests.QuietMap;

namespace Oathfield.Tests;

/// <summary>The long roads of a ruler, through the windows that he uses and across the slot.</summary>
public sealed class RealmTests
{
    [Fact]
    public void AVassalBecomesWarlordAndThenKingAndEachTitleOutlastsALoad()
    {
        using var parley = new Parley();
        int clan = parley.King.global_unit.clan, oldKing = parley.King.index;
        parley.SetSoldiers(20);
        Parley.Meet(parley.King);
        Parley.Choose("My name", "swear", "I agree", "I have to go");
        (Info.fame, Info.respect, Info.lord_support, Info.throne) = (501, 301, Windows.BackingNeeded, Windows.BackingNeeded);
        LoadAndOpenRealm(parley);
        Press(parley, "Yes", "Back");
        LoadAndOpenRealm(parley);
        Assert.Equal((0, oldKing), (Info.clan[clan].warlord, Info.clan[clan].king));

        Press(parley, "Become king", "Yes", "Back");
        LoadAndOpenRealm(parley);
        Assert.Equal((EnumGWN.menu_king, 0), (Open, Info.clan[clan].king));
        Assert.Equal([1, 2], Info.clan[clan].unit.Select(lord => Info.global_unit[lord].king).Where(title => title > 0).Order());
    }

    [Fact]
    public void AWarlordsArmyWaitsForItsOrderAndThenTakesTheCastleUnderHisStatesBanner()
    {
        using var map = new QuietMap();
        var goal = Man(Place(England), 200);
        var lords = Enumerable.Range(0, 3).Select(i => map.Lord(France, goal, 150 + 10 * i, men: 60)).ToList();
        Player.NewClan(France);
        Info.SetKing(Player, ClassGlobalMapUnit.WarlordTitle);
        Info.player_unit.skills.skill[(int)EnumSkill.Leadership].score = 100;
        var council = Info.clan[France].clan_ai!;
        map.Stage.Tap(Key.K);
        Press(map, "Army", "Choose the lords");
        Windows.Opened<wn_army_controll>()!.lord_elements.FindAll(tile => lords.Contains(tile.lord!)).ForEach(tile => tile.Select(true));
        Press(map, "Choose the lords");
        Windows.Close();
        lords.ForEach(Wake);
        (council.Enabled, council.timer) = (true, 1000);
        map.Run(45);
        Assert.All(lords, lord => Assert.InRange(lord.DistanceTo(council.armies[0].wait_position), 0, 35));

        map.Stage.Tap(Key.K);
        Press(map, "Army", "Order", "Attack castle");
        Windows.Opened<wn_global_map>()!.SelectUnit(goal);
        Press(map, "Attack");
        Assert.Contains(Info.language.realm_hints[RealmHint.TooWeak], Shown(map));
        Man(goal, 10);
        Assert.DoesNotContain(Info.language.realm_hints[RealmHint.TooWeak], Shown(map));

        Windows.Close();
        map.Until(goal.IsPlayerClan, seconds: 200);
        Assert.Equal(France, Info.BannerOf(goal.global_unit));
    }

    [Fact]
    public void ALordWhoFollowsThePlayerLeavesHimForAnOrder()
    {
        using var map = new QuietMap();
        var castle = Place(France);
        var lord = map.Lord(France, castle, 60);
        Wake(lord);
        lord.script_bot!.TargetFollow(Player);
        lord.script_bot.GoToBuild(castle);
        map.Until(() => castle.friend.Contains(lord), seconds: 19);
    }

    private static void LoadAndOpenRealm(LiveCampaign campaign)
    {
        campaign.Reload();
        campaign.Run(0.5f);
        campaign.Stage.Tap(Key.K);
    }

    private static string?[] Shown(LiveCampaign campaign)
    {
        var gui = Stage.Get<GuiSystem>();
        gui.Records = true;
        campaign.Stage.Tick(25);
        return [.. gui.Drawn.ToArray().Select(call => call.Text)];
    }

    private static void Press(LiveCampaign campaign, params string[] captions)
    {
        foreach (string caption in captions)
        {
            Assert.Contains(caption, Shown(campaign));
            campaign.Stage.Click(caption);
        }

        Stage.Get<GuiSystem>().Records = false;
    }
}
