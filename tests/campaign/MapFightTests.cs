/*
 * Runs battles, sieges and their aftermath on the campaign map and checks who holds what
 * afterwards. A test places armies on its own QuietMap, then either lets time pass with Run and
 * Until or calls the rules directly through HitUnit, GlobalFight, EndFight and Loss. Game, Info,
 * Windows and Player are static state of the running campaign, so map.Reload changes what they
 * hold, and units kept in locals must be fetched again by index. Clan 0 is the player's
 * throughout.
 */
using static Oathfield.Tests.LiveCampaign;
using static Oathfield.Tests.QuietMap;

namespace Oathfield.Tests;

public sealed class MapFightTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each fact and each theory row, so no case inherits armies,
    /// wars or windows from another.
    /// </summary>
    private readonly QuietMap map = new();

    public void Dispose() => map.Dispose();

    [Fact]
    public void HitsFallByPowerAndTeachThePlayersMen()
    {
        // With 800 hits to share, powers of 300 and 100 give the stronger side three quarters,
        // about 600. The range below allows 40 either way for chance.
        var (ours, theirs) = (Man(Player, 3000), map.Lord(England, map.Wilds, 1000));
        (ours.power, theirs.power) = (300, 100);
        int experience = ours.global_unit.unit[^1].experience;
        var losses = Game.GlobalFight([ours], [theirs], 800);

        int hits = losses.unit_1.Count + losses.wounded_unit_1.Count;
        Assert.InRange(hits, 560, 640);
        Assert.Equal(800 - hits, losses.unit_0.Count + losses.wounded_unit_0.Count);
        // The dead leave both counts, the wounded only the count of men fit to fight. With 600
        // hits, 401 of the 1001 (1000 men and their lord) stay fit.
        Assert.Equal((1001 - losses.unit_1.Count, 1001 - hits), (theirs.global_unit.unit_count, theirs.global_unit.unit_alive_count));
        Assert.True(ours.global_unit.unit[^1].experience > experience + hits);
    }

    [Fact]
    public void TheBeatenLordGoesHomeAndRaisesANewArmy()
    {
        var strong = map.Lord(France, map.Wilds, 100);
        var weak = map.Lord(England, strong, 20, men: 12);
        Wake(strong);
        map.Until(() => weak.fight.Alive(), seconds: 15);
        // The fight is kept in a local so that its end can still be awaited, whatever becomes of
        // the lord's own reference.
        var fight = weak.fight!;
        // Changing sides during a fight is put off: he still counts as English here, and turns
        // Polish once the fight is over.
        weak.CheckNewClan(Poland);
        Assert.Equal((England, 101, 13), (weak.global_unit.clan, fight.units_count_1, fight.units_count_2));

        map.Until(() => !fight.Alive(), seconds: 20);
        // Only the lord himself is left of his 13, and he is fit.
        Assert.Equal((Poland, 1, 1), (weak.global_unit.clan, weak.global_unit.unit_count, weak.global_unit.unit_alive_count));
        Assert.Contains(weak.index, Info.clan[Poland].unit);

        // His own home is the enemy's now.
        Assert.Equal(Poland, weak.script_move!.target_build!.global_unit.clan);
        map.Until(() => !weak.hide, seconds: 300);
        Assert.True(weak.IsReadyAndRestoreSoldiers());
    }

    [Fact]
    public void BeatenOutlawsLieLowUntilTheyAreABandAgain()
    {
        const int Bandits = (int)EnumClanName.Bandits;
        foreach (var clan in Info.GetAllClans(true))
        {
            SetWar(Bandits, clan.index);
        }

        // Nor do they come from all over the world to the one village that some of them hold.
        // One who has made peace with them does not have them all in his town.
        Game.buildings[0].NewClan(0);
        // Peace with the player's clan comes after the loop, which could otherwise overwrite it
        // with war.
        SetWar(Bandits, 0, war: false);
        var band = map.Lord(Bandits, map.Wilds);
        Game.buildings.First(place => place.global_unit.old_clan != band.global_unit.friend).NewClan(Bandits);
        // Loss is applied directly, without a fight, so only the choice of refuge is under test. A
        // null target means that he hides in no particular place.
        band.Loss(Player.global_unit);
        Assert.Equal((true, null), (band.hide, band.script_move!.target_build));
        Wake(band);
        map.Until(() => !band.hide, seconds: 300);
        Assert.True(band.IsReadySoldiers());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoFightsWhileHisStateFallsLeavesItAfterwards(bool throughASave)
    {
        // Nor does a castle take him along.
        var (king, enemy) = (map.Lord(Poland, map.Wilds), map.Lord(England, map.Wilds));
        Assert.True(king.global_unit.home < 1);
        Info.SetKing(king, ClassGlobalMapUnit.KingTitle);
        // The fight must be running before the state falls, because that is what delays the king's
        // change of clan and leaves the refuge in new_clan.
        Game.CreateGlobalFight(enemy, king);
        Fall(Poland);
        int refuge = king.new_clan;

        // The state that has offered him refuge does not outlive the fight either.
        Fall(refuge);
        if (throughASave)
        {
            map.Reload();
            map.Stage.Tick();
            // The reload puts new objects into Game.unit, so the old reference would show the
            // state from before it.
            king = Game.unit[king.index];
        }
        else
        {
            king.fight!.End();
        }

        Assert.Equal((true, -1, false), (Info.clan[Poland].IsDeserted, Info.clan[Poland].king, king.IsKing()));
        Assert.False(king.GetClan().destroy);

        // Hands the state's places to England and moves their lords along before destroying it,
        // then closes any window that this has opened.
        static void Fall(int state)
        {
            foreach (var place in Info.clan[state].GetGlobalBuilds())
            {
                place.NewClan(England);
                place.TakeLordsAlong();
            }

            Info.DestroyClan(Info.clan[state]);
            Windows.Close();
        }
    }

    [Fact]
    public void ASiegeEndsInAnAssaultThatWinsTheCastleAndItsLord()
    {
        var castle = Man(Info.clan[England].GetGlobalBuilds().Last(place => place.GetOwner().Alive()), 10);
        var owner = castle.GetOwner()!;
        // The two lords part ways when the castle falls: the guest stands inside but has his home
        // in another town, so he stays English and goes there. The lodger is elsewhere but lives
        // in the castle, so he goes over to France with it.
        var (guest, lodger) = (map.Lord(England, castle, men: 10), map.Lord(England, map.Wilds));
        (guest.global_unit.home, lodger.global_unit.home) = (Place(England, sc_info.TownLevel).index, castle.index);
        guest.HitUnit(castle);
        var besieger = map.Lord(France, castle, 12, men: 400);
        Wake(besieger);
        var town = castle.script_build!;
        Assert.Equal((EnumBuildStatus.Siege, France, besieger.index), (town.status, town.siege.clan, town.siege.unit));

        map.Run(20);
        Assert.Equal(sc_global_move.EnumIcon.Camp, besieger.script_move!.icon_index);
        // Progress divided by speed gives the seconds of siege so far, about 20 after the run
        // above.
        Assert.InRange(town.siege.process / town.siege.speed, 19, 21);
        map.Until(() => castle.fight.Alive(), seconds: 95);
        map.Until(() => !castle.fight.Alive(), seconds: 90);

        Assert.Equal((France, France, EnumBuildStatus.Normal), (castle.global_unit.clan, owner.global_unit.clan, town.status));
        Assert.Equal((England, France), (guest.global_unit.clan, lodger.global_unit.clan));
        Assert.DoesNotContain(castle.index, Info.clan[England].building);
        // The new garrison is bounded with integer division: if min_units were 100, the lower
        // bound would be 3 * 11 = 33.
        Assert.InRange(castle.global_unit.unit_count, 3 * (castle.global_unit.min_units / 9), castle.global_unit.min_units);
        Assert.Contains($"{Info.clan[France].name_text} captured {castle.GetName()}", News);
        Assert.Empty(castle.friend);
        Assert.Equal([guest], Game.unit[guest.global_unit.home].friend);
    }

    [Fact]
    public void WhatThePlayerTakesFromUnderAnAssaultIsNotTakenAgain()
    {
        var village = Man(Place(England, sc_info.VillageLevel), 5);
        var rival = map.Lord(France, village, 100, men: 200);
        rival.HitUnit(village);
        // The rival's assault is already under way when the player attacks, and the player's
        // battle is settled at once by the two calls below. The rival's fight must then end
        // without taking the village.
        Man(Player, 500).HitUnit(village);
        Game.GlobalFight(Windows.unit_0, Windows.unit_1, 1000);
        Game.EndFight(Windows.unit_0, Windows.unit_1, Windows.unit_all_0, Windows.unit_all_1, null, false);
        map.Run(20);
        Assert.Equal((0, false), (village.global_unit.clan, rival.fight.Alive()));
    }

    [Fact]
    public void WhatThePlayerHelpsToStormIsHis()
    {
        var ally = map.Lord(France, map.Wilds);
        var villages = Info.clan[England].GetGlobalBuilds().FindAll(place => place.global_unit.type_level == sc_info.VillageLevel);
        // The arguments are the survivors of both sides, then all who took part on both sides. The
        // ally stands first among the victors, yet the village must go to the player.
        villages.ForEach(village => Game.EndFight([ally, Player], [], [ally, Player], [village], null, false));
        Assert.All(villages, village => Assert.Equal(0, village.global_unit.clan));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheBeatenFindNoRefugeInThePlaceThatFallsWithThem(bool afterABattle)
    {
        var village = Place(England, sc_info.VillageLevel);
        village.NewClan(0);
        var (victor, ally) = (map.Lord(England, village), map.Lord(France, village));
        if (afterABattle)
        {
            // A start_loss holding the victor's index marks a defeat still to be settled, which
            // happens after the reload. It drops below zero once done, and the wait below relies
            // on that.
            Player.global_unit.start_loss = village.global_unit.start_loss = ally.global_unit.start_loss = victor.index;
            map.Reload();
            map.Stage.Tick();
            (village, ally) = (Game.unit[village.index], Game.unit[ally.index]);
            ally.script_move!.Hide(true, Place(France));
            map.Until(() => Array.TrueForAll([Player, village, ally], army => army.global_unit.start_loss < 0), seconds: 5);
        }
        else
        {
            Game.EndFight([], [victor], [Player, ally, village], [victor], null, false);
        }

        Assert.Equal((England, 1), (village.global_unit.clan, ally.global_unit.unit_count));
        // The village was the player's own, but it falls in the same defeat, so his refuge must
        // lie elsewhere.
        Assert.True(Player.DistanceTo(village) > 50);
    }

    [Fact]
    public void AnEnemyIsPutOutOfTheWallsAndNobodyFightsForAStranger()
    {
        var (castle, refuge) = (Place(France), Place(Poland));
        var (native, stranger) = (map.Lord(France, castle), map.Lord((int)EnumClanName.Germany, castle));
        native.HitUnit(castle);
        stranger.HitUnit(castle);
        Player.script_move!.Hide(true, castle);
        castle.NewClan(England);
        // Native and player are both at war with the new owner and are put out. The German stays
        // inside as a guest, but the next attack must not find him among the defenders.
        Assert.Equal((false, false), (Player.hide, native.hide));

        castle.script_build!.SiegeAttack();
        Player.HitUnit(castle);
        Assert.Equal([castle], Windows.unit_all_1);
        Assert.Equal([stranger], castle.friend);

        Player.script_move.Hide(true, refuge);
        Game.DeclareWarSingle(Poland, 0, false, 0, "", false);
        Assert.False(Player.hide);
    }

    [Fact]
    public void ABattleThatThePlayerHasWonIsSettledOnHisReturn()
    {
        var castle = Place(England);
        Info.SetKing(Player, ClassGlobalMapUnit.KingTitle);
        // Marks the castle as already beaten by the player, as if the game had been left before
        // the result was settled.
        castle.global_unit.start_loss = Player.index;
        map.Reload();
        map.Until(() => Open == EnumGWN.town_loss, seconds: 1);
        var record = Windows.global_town_loss.global_unit;
        Assert.Equal((castle.index, 0, -1, England), (record.index, record.clan, record.start_loss, Windows.town_loss_clan));

        // Free recruits come without money, none come when recruiting is off, and paid ones come
        // only if the money suffices: 9 is too little, 1000 is enough and must shrink.
        foreach (var (mode, money, come) in ((RecruitMode, int, bool)[])
            [(RecruitMode.Free, 0, true), (RecruitMode.None, 1000, false), (RecruitMode.Paid, 9, false), (RecruitMode.Paid, 1000, true)])
        {
            SetMoney(money);
            record.recruit = (int)mode;
            int before = record.unit_count;
            Windows.global_town_loss.AddSoldersOldClan(0, 2);
            Assert.Equal((come ? 1 : 0, come && mode == RecruitMode.Paid), (record.unit_count - before, Info.money < money));
        }
    }
}
