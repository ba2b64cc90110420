/*
 * Follows lords, armies and sieges on the map, from a single march to weeks of the whole world.
 * Most tests use QuietMap, place a few lords by hand, give an order and let the map run until a
 * condition holds or the seconds run out. Orders pass from a clan's council (clan_ai) to an army,
 * from there to a lord's mind (script_bot) and on to his movement (script_move), and tests step in
 * at each of these levels. The last test runs a LiveCampaign and checks the records of every piece
 * with CheckBooks.
 */
using Oathfield.Scenes;
using static Oathfield.Tests.LiveCampaign;
using static Oathfield.Tests.QuietMap;

namespace Oathfield.Tests;

public sealed class LordTests
{
    [Fact]
    public void AnArmyMarchesAtItsPaceTakesShipAndHaltsAtItsGoal()
    {
        using var map = new QuietMap();
        var (move, record) = (Man(Player, 149).script_move!, Player.global_unit);
        Prefs.SetInt("wn_ships", 1);
        (record.scouting, record.squad_speed, Info.overall_speed, Info.overall_capacity) = (50, 100, 10, 130);
        move.JumpTo(map.Wilds);
        map.Stage.Tick();
        // About 13.33 in the wilds with scouting at 50. At sea the speed is 5 without shipping,
        // and shipping of 100 adds half of that, giving 7.5.
        Assert.Equal(20 / 1.5f, move.local_speed, 0.01f);

        record.scouting = 0;
        move.Camp(true);
        // The order to go also ends the camp, as the icon shows. The goal lies 40 above Sea, but
        // the halt is measured at distance 0 from Sea itself, so height does not count.
        move.Go(Sea + Vector3.Up * 40);
        Assert.Equal(sc_global_move.EnumIcon.Player, move.icon_index);
        map.Until(() => move.icon_index == sc_global_move.EnumIcon.Ship, seconds: 300);
        Assert.Equal(EnumGWN.text_info, Open);
        Windows.Close();
        map.Stage.Tick();
        Assert.Equal(20f / 2 / 2, move.local_speed, 0.01f);
        record.shipping = 100;
        map.Stage.Tick();
        Assert.Equal(1.5f * 20 / 2 / 2, move.local_speed, 0.01f);
        record.shipping = 0;

        // A jump keeps the goal, so only the last 10 units are left to travel.
        move.JumpTo(Sea + Vector3.UnitZ * 10);
        map.Until(() => !move.move, seconds: 3);
        Assert.Equal(0, Player.DistanceTo(Sea), 0.01f);

        var town = Place(France, sc_info.TownLevel);
        move.JumpTo(town.Entity.Position + Vector3.UnitX * 16);
        move.Go(town, false);
        map.Until(() => Open == EnumGWN.menu_town, seconds: 5);
        // He comes from the side of greater X and halts at the town's edge, its scale away from
        // the centre, and not in the middle.
        Assert.Equal(town.global_unit.scale, Player.Entity.Position.X - town.Entity.Position.X, 0.01f);
        Assert.Same(town, move.target_hit);
    }

    [Fact]
    public void ALordAttacksAtSevenToTenAndFleesFromWorseOdds()
    {
        using var map = new QuietMap();
        var village = Place(France, sc_info.VillageLevel);
        var lord = map.Lord(France, village, 25);
        var (foe, mind, move) = (map.Lord(England, lord, 20), lord.script_bot!, lord.script_move!);
        // Against a foe of 100, a power of 70 attacks and 69 makes for the village. A foe who is
        // being ignored gives no goal at all, even at 70.
        foreach (var (power, ignored, goal) in ((int, int, sc_global_unit?)[])[(70, -1, foe), (69, -1, village), (70, foe.index, null)])
        {
            (lord.power, foe.power, lord.global_unit.ignore_unit) = (power, 100, ignored);
            // Clears the goal of the round before, which could otherwise pass for a new decision.
            move.TargetFalse();
            mind.FindEnemy();
            Assert.Same(goal, move.target);
        }

        // Stops the mind's own repeated calls, so that the march ends because the foe lies low and
        // not through a new decision.
        mind.CancelInvoke();
        move.Go(foe, false);
        foe.script_move!.LieLow();
        map.Until(() => !move.move, seconds: 10);
        Assert.False(lord.fight.Alive());
    }

    [Fact]
    public void OutlawsSpareANewPlayerForTwoMinutesAndALaterLoadDoesNotRenewIt()
    {
        using var campaign = new LiveCampaign();
        static int[] Spared() => [.. Game.unit.Where(army => !army.IsBuilding && army.global_unit.old_clan == (int)EnumClanName.Bandits)
            .Select(gang => gang.global_unit.ignore_unit).Distinct()];
        // The 100 seconds lie within the two minutes and the next 30 go beyond them. The reload
        // follows only then, so a protection that began again on loading would show as the
        // player's index in place of -1.
        campaign.Run(100);
        Assert.Equal([Player.index], Spared());
        campaign.Run(30);
        campaign.Reload();
        campaign.Run(1);
        Assert.Equal([-1], Spared());
    }

    [Fact]
    public void AClansArmyGathersMarchesTakesItsGoalAndHoldsIt()
    {
        using var map = new QuietMap();
        var council = Info.clan[France].clan_ai!;
        var goal = Man(council.FindNearEnemy()!, 10);
        // The men rise from 50 to 53, so the last lord has the most and is expected to lead.
        var lords = Enumerable.Range(0, 4).Select(i => map.Lord(France, goal, 150 + 10 * i, men: 50 + i)).ToList();
        lords.ForEach(Wake);
        // A lord who already has an enemy in mind must still be called up, which makes four in the
        // army.
        lords[0].script_bot!.enemy = Player;
        council.Enabled = true;
        council.Attack();
        // The waits below can add up to 365 seconds, so both this 1000 and the army's 400 outlast
        // them, and the army ends only when its timer is set to zero.
        council.timer = 1000;
        var army = Assert.Single(council.armies);
        Assert.Equal((goal, lords[3], 4), (army.target, army.leader, army.units.Count));

        army.SetTimer(400);
        map.Until(() => army.condition == sc_clan_ai.EnumArmyCondition.go, seconds: 31);
        map.Run(4);

        // As when somebody has fallen on him on the way.
        army.leader!.script_move!.Stop();
        // The leader has been halted, so the goal can fall only if the army gets him going again.
        // Afterwards all four lords must be inside and the army turns to defence.
        map.Until(() => goal.global_unit.clan == France, seconds: 300);
        map.Until(() => goal.friend.Count == lords.Count, seconds: 30);
        Assert.Equal(sc_clan_ai.EnumArmyType.defence, army.type);

        army.SetTimer(0);
        map.Stage.Tick();
        Assert.Empty(council.armies);
        Assert.DoesNotContain(lords, lord => lord.script_move!.IsArmy());
    }

    [Fact]
    public void ALordOfAnArmyGoesOnWhenHeWasHaltedOrCameTooLateForTheAssault()
    {
        using var map = new QuietMap();
        var (home, goal) = (Place(France), Man(Place(England), 5));
        var lord = map.Lord(France, home, 25, men: 80);
        var army = Info.clan[France].clan_ai!.CreateArmy([lord], false)!;
        army.SetTarget(sc_clan_ai.EnumArmyType.defence, home);
        Wake(lord);
        map.Until(() => lord.script_move!.move, seconds: 5);
        // Halted on the road, he must still reach home and go in, because his army's order stands.
        lord.script_move!.Stop();
        map.Until(() => lord.hide, seconds: 15);

        army.SetTarget(sc_clan_ai.EnumArmyType.attack, goal);
        lord.script_move.Go(goal, false);
        lord.script_move.JumpTo(goal.Entity.Position + Vector3.UnitX * goal.global_unit.scale);
        // The arrival has to be noticed within 4 seconds, sooner than this 5, and the siege then
        // follows.
        lord.script_bot!.timer_condition = 5;
        map.Until(() => lord.script_bot.IsArmyTargetHit(), seconds: 4);
        map.Until(() => goal.script_build!.status == EnumBuildStatus.Siege, seconds: 10);
    }

    [Fact]
    public void WhoLeavesAnArmyLeadsItNoLonger()
    {
        using var map = new QuietMap();
        var (home, council) = (Place(France), Info.clan[France].clan_ai!);
        foreach (var leave in (Action<sc_global_unit>[])
            [lord => lord.script_bot!.army!.RemoveUnit(lord), lord => lord.script_bot!.GoToBuild(home), lord => lord.NewClan(England)])
        {
            // Each way out takes a fresh pair, since the last one sends the leader over to another
            // clan. The worn lord has only 5 men and does not take the lead, so the army is left
            // without a leader.
            var (leader, worn) = (map.Lord(France, home, men: 50), map.Lord(France, home, men: 5));
            var army = council.CreateArmy([leader, worn], false)!;
            Assert.Same(leader, army.leader);
            leave(leader);
            Assert.Null(army.leader);
        }
    }

    [Fact]
    public void ASiegeCallsOneArmyToTheDefenceAndEndsIfTheBesiegerChangesSides()
    {
        using var map = new QuietMap();
        var (castle, council) = (Place(France), Info.clan[France].clan_ai!);
        var defender = map.Lord(France, castle, 60);
        Wake(defender);
        var besieger = map.Lord(England, castle, -10);
        castle.script_build!.Siege(besieger);
        map.Lord(France, castle, 200);
        // The second lord arrives when the siege has already begun. Asking for the defence again
        // must neither raise a second army nor add him to the first.
        council.Defence(castle);
        Assert.Equal([defender], Assert.Single(council.armies).units);
        map.Until(() => castle.friend.Contains(defender), seconds: 30);

        // The castle is French, so a besieger who turns French ends the siege at once, without a
        // tick.
        besieger.NewClan(France);
        Assert.Equal(EnumBuildStatus.Normal, castle.script_build.status);
    }

    [Fact]
    public void ASiegeEndsWhenTheLastOfItsBesiegersIsBeatenOrCalledAway()
    {
        using var map = new QuietMap();
        var castle = Man(Place(England), 10);
        var town = castle.script_build!;
        // Puts the player on the besiegers' side, so that in the third way a lord follows a man of
        // his own clan.
        Player.global_unit.clan = France;
        foreach (var leave in (Action<sc_global_unit>[])
        [
            lord => lord.Loss(castle.global_unit),
            lord => lord.script_bot!.GoToBuild(Place(France)),
            lord => lord.script_bot!.TargetFollow(Player),
        ])
        {
            var (first, second) = (map.Lord(France, castle, 12, men: 400), map.Lord(France, castle, 14, men: 400));
            Wake(first);
            Wake(second);
            map.Run(8);
            // The first lord starts nearer, at 12 against 14, and holds the siege. When he leaves
            // it passes to the second without losing the works already done, and it ends only when
            // the second has gone too.
            Assert.Equal(first.index, town.siege.unit);
            float works = town.siege.process;
            leave(first);
            map.Until(() => town.siege.unit != first.index, seconds: 10);
            Assert.Equal((EnumBuildStatus.Siege, second.index, true), (town.status, town.siege.unit, town.siege.process >= works));
            leave(second);
            map.Until(() => town.status == EnumBuildStatus.Normal, seconds: 10);
            // Clears both lords away, so that the next round meets a castle without besiegers.
            map.Dismiss(first);
            map.Dismiss(second);
        }
    }

    [Theory]
    [InlineData(EnumMod.Vorlund_14th)]
    [InlineData(EnumMod.World_13th)]
    public void TheWorldLivesForWeeksAndKeepsItsBooks(EnumMod set)
    {
        using var campaign = new LiveCampaign(set);
        Player.global_unit.attack = false;
        var lords = Game.unit.FindAll(piece => piece.script_bot.Alive());
        var starts = lords.ConvertAll(lord => lord.Entity.Position);
        HashSet<sc_global_unit> travelled = [];
        // Runs for 21 days at least, and on to 100 at most while no place has been conquered.
        for (int day = 0; day < 21 || day < 100 && !Game.buildings.Exists(IsConquered); day++)
        {
            campaign.Run(SecondsPerDay);
            // Positions are compared by the lord's place in the list, so lords and starts must
            // keep one order. The set remembers whoever was over 40 away at the end of some day,
            // even if he has since come home.
            travelled.UnionWith(lords.Where((lord, i) => lord.DistanceTo(starts[i]) > 40));
            Assert.All(Game.unit, CheckBooks);
            // With each piece found once in its clan's list, equal totals mean that no list holds
            // a piece the game no longer has.
            Assert.Equal(Game.unit.Count, Info.clan.Sum(clan => clan.unit.Count + clan.building.Count));
        }

        Assert.True(travelled.Count > 0.9f * lords.Count);
        Assert.Contains(Game.buildings, IsConquered);
        Assert.True(lords.Count(lord => lord.IsReadySoldiers()) > 0.6f * lords.Count);

        // The card of whatever comes to stand under the pointer is written anew in every tick.
        Entity.FindComponent<MapHover>()!.Enabled = false;
        // Takes the middle of 200 sorted measurements: at least 101 ticks must allocate nothing,
        // while up to 99 may, so an occasional decision or message does not fail the test.
        Assert.Equal(0, Enumerable.Range(0, 200).Select(_ => BytesOfATick(campaign)).Order().ElementAt(100));
        campaign.Reload();
        campaign.Run(1);
        Assert.All(Game.unit, CheckBooks);

        // Counts only places that can be besieged and have passed from their first clan to
        // another.
        static bool IsConquered(sc_global_unit place) =>
            place.script_build!.build.siege && place.global_unit.clan != place.global_unit.old_clan;
    }

    private static long BytesOfATick(LiveCampaign campaign)
    {
        // The counter covers this thread alone, so whatever a tick does on other threads is not
        // measured.
        long before = GC.GetAllocatedBytesForCurrentThread();
        campaign.Stage.Tick();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>
    /// Checks the facts that are stored twice and must agree: clan lists against pieces, unit_count
    /// against the sum of the entries, and a place's guests against their own target. A change that
    /// updates one side alone fails here.
    /// </summary>
    private static void CheckBooks(sc_global_unit piece)
    {
        var record = piece.global_unit;
        Assert.Single(piece.IsBuilding ? piece.GetClan().building : piece.GetClan().unit, piece.index);
        Assert.All(record.unit, entry => Assert.InRange(entry.count_alive, 0, entry.count));
        Assert.Equal(record.unit.Sum(entry => entry.count), record.unit_count);
        Assert.All(piece.friend, guest => Assert.True(guest.hide && ReferenceEquals(guest.script_move!.target_build, piece)));
        Assert.Contains(piece, piece.sector.unit);
        if (piece.script_move.Alive())
        {
            // A piece that can move has its movement switched on exactly when it is not in a
            // fight.
            Assert.Equal(!piece.fight.Alive(), piece.script_move.Enabled);
        }
    }
}
