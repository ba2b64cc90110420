using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public sealed class CampaignLoopTests
{
    [Theory]
    [InlineData(EnumMod.Vorlund_14th)]
    [InlineData(EnumMod.World_13th)]
    public void AWorldIsPeopledLivesTwoWeeksAndComesBackFromItsSlot(EnumMod set)
    {
        using var campaign = new LiveCampaign(set);
        var others = Info.global_unit.Skip(1).ToList();
        Assert.All(others, record => Assert.InRange(record.unit_count, 2, record.max_units * 1.5));
        Assert.All(others.Where(record => record is { type: EnumGlobalUnitType.Army, home: > 0 }),
            army => Assert.Equal(army.clan, Info.global_unit[army.home].clan));
        Assert.True(Info.IsClanWar(0, (int)EnumClanName.Bandits) && Info.GetClanUnion(10, 10) && Info.IsClanWar(11, 10));

        Player.global_unit.attack = false;
        campaign.Run(2 * SecondsPerWeek);
        Assert.Equal((15, 0), (Game.time.day, Game.time.day1));
        Assert.Equal(2, campaign.Shown.Count(window => window == EnumGWN.profit));
        Assert.Empty(Tools.CampaignChronicle.Faults(Info));

        Game.Pause(true, 0);
        string[] before = Chronicle();
        campaign.Reload();
        Game.Pause(true, 0);
        campaign.Stage.Tick();
        Assert.Equal(before, Chronicle());
        Assert.Empty(campaign.Stage.Journal.Errors);
    }

    [Fact]
    public void ALordWhoFollowsHisLostHomeAtALoadLeavesHisClanAndHisCrown()
    {
        const int France = (int)EnumClanName.France, England = (int)EnumClanName.England;
        using var campaign = new LiveCampaign();
        int king = Info.clan[France].king;
        Game.unit[Info.global_unit[king].home].NewClan(England);
        campaign.Reload();
        campaign.Stage.Tick();

        Assert.Equal((England, 0), (Info.global_unit[king].clan, Info.global_unit[king].king));
        Assert.Equal((false, true), (Info.clan[France].unit.Contains(king), Info.clan[England].unit.Contains(king)));
        Assert.True(Info.global_unit[Info.clan[France].king] is { clan: France, king: ClassGlobalMapUnit.KingTitle });
    }

    [Fact]
    public void TheYearTurnsAndAPauseHoldsBackClockAndRules()
    {
        using var campaign = new LiveCampaign();
        foreach (var (hour, minute, face) in (Span<(int, int, string)>)
            [(8, 2, "8 : 03 Tu 31 Dec 1340"), (17, 59, "18 : 00 Tu 31 Dec 1340"), (24, 21, "0 : 22 We 1 Jan 1341"),
                (24, 60, "1 : 01 We 1 Jan 1341")])
        {
            Game.time = new ClassTime { minute = minute, hour = hour, day = 31, day1 = 1, mounth = 11, year = 1340 };
            campaign.Stage.Tick(2);
            Assert.Equal(face, $"{Game.lab_time_0!.Text} {Game.lab_time_1!.Text}");
        }

        var wounded = Enlist(5, fit: 0);
        Info.clan[1].war_time = 5;
        Game.Timer10();
        Game.Timer60();
        Game.Pause(true, 1);
        campaign.Stage.Tick(10 * Time.TicksPerSecond);
        Assert.Equal((2, 0, 4), (Game.time.minute, wounded.count_alive, Info.clan[1].war_time));
        Game.Pause(false, 1);
        campaign.Run(3.1f);
        Assert.NotEqual(0, wounded.count_alive);
    }

    [Fact]
    public void LinesGoOneByOneAndMoneyIsSummedUp()
    {
        using var campaign = new LiveCampaign();
        Game.ActivateUnits(false);
        Game.timer5 = Game.timer10 = -100;
        Info.clan_ai.ForEach(ai => ai.Enabled = false);
        Game.InfoAdd("first");
        Game.AddMoney(50, true);
        Assert.Equal("+50", Game.lab_money_add!.text);
        campaign.Run(1);
        Game.InfoAdd("second");
        Game.AddMoney(-80, true);
        Assert.Equal("-30", Game.lab_money_add.text);

        campaign.Run(2.5f);
        Assert.Equal((true, 2), (Game.lab_money_add.Enabled, News.Length));
        campaign.Run(1);
        Assert.False(Game.lab_money_add.Enabled);
        Assert.Equal(["second"], News);
    }

    /// <summary>All that has a history, a line for each thing.</summary>
    private static string[] Chronicle()
    {
        var time = Game.time;
        var places = Info.global_unit.Select(record => $"{record.index} {record.name_text} at {record.script_unit!.Entity.Position:F1}: "
            + string.Join(", ", record.unit.Select(men => $"{men.clan}.{men.type} {men.count} {(men.lord ? 1 : men.count_alive)}"))
            + $" {record.player_relation} {(record.script_build.Alive() ? record.script_build.status : null)}");
        var clans = Info.GetAllClans(false).Select(clan => $"{clan.name_text} {string.Join(' ', clan.building.Order())} {clan.war_time}");
        var relations = Info.current_mod.clan_respect.Select(pair => $"{pair.name} {pair.state} {pair.respect}");
        var heroes = Info.unit_info.Select(hero => $"{hero.status} {hero.building}");
        string player = $"{Info.money} {Info.dept} {Info.spirit} {Info.squad_stamina} {time.hour} {time.day} {time.day1} {time.mounth}";
        return [player, .. places, .. clans, .. relations, .. heroes];
    }
}
