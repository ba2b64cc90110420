/*
 * Runs battles between armies built with Army and checks who takes the field, who wins and what is
 * written back. A test either gives its armies to SetFightUnits once a custom battle is loaded, or
 * passes them through HandOff in the prepare callback, which runs before the scene loads. It then
 * plays until a condition holds, often fight.restart, which marks a decided battle, and reads the
 * winner, the losses or the armies themselves. Side 0 is the player's and side 1 the enemy's
 * throughout.
 */
using System.Xml.Linq;
using Oathfield.Scenes;
using static EnumClanName;
using static Oathfield.Tests.SmallBattle;

namespace Oathfield.Tests;

public sealed class FieldBattleTests
{
    /// <summary>
    /// The shares add up to 100 places unless both armies fit whole, as 30 and 20 do. By numbers 40
    /// against 400 would get 9 places, but the floor gives 20. With tactics 20, 100 against 300
    /// gets 30 instead of 25, while 300 against 100 stays at 75.
    /// </summary>
    [Theory]
    [InlineData(40, 400, 0, 20, 80)]
    [InlineData(30, 20, 0, 30, 20)]
    [InlineData(500, 10, 0, 90, 10)]
    [InlineData(100, 300, 20, 30, 70)]
    [InlineData(300, 100, 20, 75, 25)]
    public void TheFieldIsSharedByNumbersWithAFloorAndABonusForTactics(int own, int enemies, int tactics, int ownShare, int enemyShare)
    {
        using var battle = new SmallBattle(EnumGameMod.Battle, prepare: () =>
        {
            Prefs.SetInt("tactic", 1);
            HandOff(Army(France, (1, own)), Army(England, (1, enemies))).global_map_player.tactics = tactics;
        });

        Assert.Equal((ownShare, enemyShare), (battle.Fight.unit_0_scale, battle.Fight.unit_1_scale));
        // Whoever is not on the field must be waiting in reserve: 40 against 400 leaves 20 and
        // 320.
        Assert.Equal((own - ownShare, enemies - enemyShare), (battle.Fight.GetFU_ALL_Count(0), battle.Fight.GetFU_ALL_Count(1)));
    }

    [Fact]
    public void ACustomBattleIsFedFromItsReservesUntilOneSideIsSpent()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, prepare: () => Prefs.SetInt("fight_scale", 16));
        (var game, var fight) = (battle.Game, battle.Fight);
        (game.round_condition, game.game_timer) = (EnumRoundCondition.play, 3);
        // Six seconds are played with the timer set to 3, to show that two sides without armies
        // are not taken for two beaten ones.
        battle.Play(6);
        Assert.False(fight.restart, "Nobody has chosen armies yet.");

        fight.SetFightUnits([Army(France, (1, 8), (2, 8))], [Army(England, (1, 10), (3, 4))], 0, 0);
        int mostAtOnce = 0;
        // The condition doubles as a probe: it records the largest crowd at each check. The
        // comparison with 0 must stay on the left of the &&, or the crowd would be recorded only
        // at the end.
        battle.PlayUntil(() => (mostAtOnce = Math.Max(mostAtOnce, game.team[0].man.Count + game.team[1].man.Count)) > 0
            && fight.restart, 400);

        var losses = fight.unit_loss;
        (int fallen0, int fallen1) = (losses.unit_0.Count + losses.wounded_unit_0.Count, losses.unit_1.Count + losses.wounded_unit_1.Count);
        Assert.Equal(16, mostAtOnce);
        // The beaten side must have lost all it had, 14 or 16 men, with dead and wounded counted
        // together. Who wins is left open.
        Assert.True(fight.winner ? fallen1 == 14 : fallen0 == 16);
        Assert.Equal((16 - fallen0, 14 - fallen1), (fight.unit_count_0, fight.unit_count_1));
        Assert.Contains(game.all_log, line => line.text.Contains("einforcements arrived +"));
        Assert.Equal(EnumRoundCondition.play, game.round_condition);
    }

    /// <summary>
    /// A side without men loses at once, and when both are empty the battle counts as lost for side
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(2, 0, true)]
    [InlineData(0, 2, false)]
    public void ABattleWithAnEmptySideEnds(int own, int enemies, bool won)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle);
        battle.Fight.SetFightUnits([Army(France, (1, own))], [Army(England, (1, enemies))], 0, 0);
        battle.PlayUntil(() => battle.Fight.restart, 6);
        Assert.Equal(won, battle.Fight.winner);
    }

    [Fact]
    public void NobodyStartsInARockAndNoCatapultOnOne()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, prepare: () =>
            Array.ForEach(["fight_scale", PrefKey.Catapults], key => Prefs.SetInt(key, 60)));
        // Lays 169 boxes in a 13 by 13 grid, 5.5 apart and centred on the origin; i = 14 is column
        // 1, row 1, at (-27.5, 0, -27.5). They must stand before the armies are set, since the
        // places are chosen with them in the way.
        for (int i = 0; i < 13 * 13; i++)
        {
            Yard.Box(new Vector3(i % 13 - 6, 0, i / 13 - 6) * 5.5f, new Vector3(2, 2, 2));
        }

        battle.Game.game_setting.catapults = true;
        battle.Fight.SetFightUnits([Army(France, (1, 30))], [Army(England, (1, 30))], 3, 3);
        HashSet<Entity> begun = [];
        battle.PlayUntil(() =>
        {
            // HashSet.Add returns true only for a newcomer, so each man is tested once, at the
            // first check after he appears and before he can walk far from his starting place.
            Assert.All(battle.Game.man.Select(man => man.Entity).Where(begun.Add), man => AssertClear(man, 0.8f));
            Assert.All(battle.Game.siege.Select(engine => engine.Entity).Where(begun.Add), engine => AssertClear(engine, 1.2f));
            // Thirty men and three catapults a side make 66.
            return begun.Count == 66;
        }, 20);

        static void AssertClear(Entity thing, float radius) =>
            Assert.True(Physics.IsClear(thing.Position, thing.Position, radius, LayerMask.Of(Layers.Default)));
    }

    [Fact]
    public void WhoHasReservesWinsThoughAllOnTheFieldFallTogether()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, prepare: () => Prefs.SetInt("fight_scale", 10));
        battle.Fight.SetFightUnits([Army(France, (1, 20))], [Army(England, (1, 2))], 0, 0);
        // England has only two men, so at least eight of these ten are French, and ten to twelve
        // more French wait in reserve when all ten are killed.
        battle.PlayUntil(() => battle.Game.man.Count == 10, 4);
        battle.Game.man.ToList().ForEach(sc_game.KillOutright);
        battle.PlayUntil(() => battle.Fight.restart, 6);
        Assert.True(battle.Fight.winner);
    }

    [Fact]
    public void AHeroPaysForHisOwnHorseAndForNoOther()
    {
        var own = Army(France, (5, 1));
        // The player's own entry goes in front of his soldiers, at index 0, and the army is marked
        // as his.
        own.unit.Insert(0, new ClassGlobalTypeUnit());
        own.player = true;
        using var battle = new SmallBattle(EnumGameMod.Battle, prepare: () => HandOff(own, Army(England, (1, 1))));
        var game = battle.Game;
        battle.PlayUntil(() => game.script_man.Alive(), 2);
        (var hero, game.horses_active) = (game.script_man!, true);
        int breed = Recruit.Middling(EnumObjectType.Horses);
        // The horse is an item in the hero's equipment. The test follows this item's index and
        // health while horses are ridden, swapped and killed.
        hero.unit.SetItemIndex((int)EnumUnitArmor.Horse, breed);
        var item = hero.unit.item[(int)EnumUnitArmor.Horse];

        var fallenFrom = Own();
        var borrowed = game.CreateHorse(breed, hero.Entity.Position, default);
        battle.Play(0.1f);
        hero.HorseFalse();
        // From here the hero rides a horse that is not his item, so its wounds and death must
        // leave the item untouched.
        hero.SetHorse(borrowed, false);
        borrowed.Damage(100, 0, null);
        borrowed.Death();
        Assert.Equal((breed, 100), (item.index, item.health));

        // Sent back into the battle, he has brought it once more.
        var ridden = Own();
        hero.HorseFalse();
        // This was his own horse, but a newer one has taken its place, so its death must cost
        // nothing either.
        fallenFrom.Death();
        Assert.Equal((breed, 100), (item.index, item.health));

        // Losing a quarter of its health takes the item from 100 to about 75; the range leaves
        // room for a somewhat heavier loss.
        ridden.Damage(ridden.health_max / 4, 0, null);
        Assert.InRange(item.health, 60, 75);
        hero.HorseFalse();
        // A horse made from a worn item starts wounded in the same measure, so dismounting and
        // calling it again does not heal it.
        ridden = Own();
        Assert.InRange(ridden.health, ridden.health_max / 2, ridden.health_max * 3 / 4);
        ridden.Death();
        // Death either takes the horse away, leaving index 0, or leaves it barely alive with
        // health 10; both outcomes are accepted.
        Assert.True(item.index == 0 || item.health == 10);

        // Brings out a horse for the hero's item and returns it once a few ticks have seated him,
        // so script_horse must be set by then.
        sc_horse Own()
        {
            hero.CreateHorse(breed);
            battle.Play(0.1f);
            return hero.script_horse!;
        }
    }

    [Fact]
    public void TheEnemyWaitsForThePlacementUntilSomebodyComesNear()
    {
        using var battle = new SmallBattle(EnumGameMod.Battle, prepare: () =>
        {
            Prefs.SetInt("fight_time", 1);
            HandOff(Army(France, (1, 2)), Army(England, (1, 2)));
        });
        battle.Fight.enemy_area_radius = 10;
        // Long enough for the enemy to have come if nothing held him back. His empty side must not
        // end the battle meanwhile.
        battle.Play(8);
        Assert.Equal((2, 0, false), (battle.Game.team[0].man.Count, battle.Game.team[1].man.Count, battle.Fight.restart));

        // Moving one man onto the enemy's spawn point puts him inside the radius of 10, and both
        // enemies must appear within a second.
        battle.Game.team[0].man[1].SetPosition(battle.Fight.spawn_point_1!.Entity.Position, true);
        battle.PlayUntil(() => battle.Game.team[1].man.Count == 2, 1);
    }

    [Fact]
    public void ACampaignBattleBandagesThePlayerAndWritesItsOutcomeIntoTheSlot()
    {
        var own = Army(France, (5, 14));
        own.unit.Insert(0, new ClassGlobalTypeUnit());
        (own.player, own.bandaging, own.index) = (true, 10, 7);
        var band = Army(England, (1, 4));
        band.index_clan = (int)England;
        using var battle = new SmallBattle(EnumGameMod.Battle, prepare: () =>
        {
            Prefs.SetInt("fight_scale", 10);
            HandOff(own, band);
        });
        (var game, var info) = (battle.Game, battle.Game.script_info);
        // The slot must hold both armies before the battle ends, because SaveUnits is expected to
        // update these elements and the test reads them back.
        info.SaveInfo("SUNITS0.xml", new XElement("root", Stored(own), Stored(band)));
        battle.PlayUntil(() => game.man.Count == 10, 1);

        var first = game.script_man!;
        first.unit.health = 100;
        // Kills the player and the first four on the list, which is four men if he is among them
        // and five if not. ToList takes a copy, since the fallen may leave the list during the
        // loop.
        game.team[0].man.Where(soldier => soldier == first || game.team[0].man.IndexOf(soldier) < 4).ToList().ForEach(sc_game.KillOutright);
        // The player comes back as a new sc_man, so waiting for the old one to live again would
        // never succeed.
        battle.PlayUntil(() => game.script_man != first && game.script_man.Alive(), 6);
        // He fell with 100 on his unit and returns with 26 under a bandaging skill of 10, and no
        // respawn is charged.
        Assert.Equal((26, 0), (game.script_man!.unit.health, battle.Fight.respawn_count));

        battle.PlayUntil(() => battle.Fight.restart, 300);
        battle.Fight.SaveUnits();
        var slot = info.LoadInfo("SUNITS0.xml");
        // The soldiers are entry 1 because the player's own entry was inserted before them.
        var veterans = slot.Element("cl_0")!.Descendants("s_1").Single();
        Assert.True(battle.Fight.winner && sc_fight_info.instance.booty.active);
        // The beaten army's element names its conqueror by index, here the 7 given to the player's
        // army above.
        Assert.Equal("7", slot.Element($"cl_{(int)England}")!.Descendants("u_0").Single().Attribute("sl")!.Value);
        // Only the killed are taken off the 14; the wounded still belong to the army.
        Assert.Equal(14 - battle.Fight.unit_loss.unit_0.Count, (int)veterans.Attribute("co")!);
        Assert.InRange((int)veterans.Attribute("al")!, 1, 10);
        Assert.True((int)veterans.Attribute("ex")! > 0);

        static XElement Stored(ClassGlobalMapUnit army) => new($"cl_{army.index_clan}", new XElement("ut_0", new XElement("u_0")));
    }

    /// <summary>The armies are: the player's, his friend's, and two of the enemy's.</summary>
    [Theory]
    [InlineData("1 2 3", "2 3", "The walls that have been held stay with their lord, though his garrison is spent.")]
    [InlineData("0 2 3", "2 3", "The player's friends have won for him.")]
    [InlineData("2 3", "2 3", "The player has won, whoever has helped him.")]
    [InlineData("0 1", "0 1", "All are beaten.")]
    [InlineData("2", "", "The player retreats from those who have come to help a village without men.")]
    [InlineData("0", "", "The friends retreat in order.")]
    [InlineData("0 1 2", "0 1", "The last enemies have the field.")]
    [InlineData("0 1 2 3", "0 1", "Both sides fall to the last man: the battle is lost, and nobody loots.")]
    public void OnlyASideThatIsBeatenAsAWholeSuffersTheLoss(string fallen, string losers, string why)
    {
        ClassGlobalMapUnit[] armies = [.. Enumerable.Range(0, 4).Select(index => Army(index < 2 ? France : England, (1, 2 + index)))];
        // A start_loss of -1 means not beaten. SaveUnits replaces it with the index of the victor,
        // so each army must carry its own place in the array as its index.
        for (int index = 0; index < armies.Length; index++)
        {
            (armies[index].index, armies[index].start_loss, armies[index].player) = (index, -1, index == 0);
        }

        using var battle = new SmallBattle(EnumGameMod.Battle, prepare: () =>
        {
            var handOff = HandOff(armies[0], armies[2]);
            handOff.FU_0.Add(armies[1]);
            handOff.FU_1.Add(armies[3]);
        });
        // The armies have 2, 3, 4 and 5 men, so 14 means that everybody is on the field and a
        // whole army can be struck down at once.
        battle.PlayUntil(() => battle.Game.man.Count == 14, 2);
        // A plain text search is enough, because the four indices are single digits.
        battle.Game.man.Where(man => fallen.Contains($"{man.fight_unit!.global_unit.index}")).ToList().ForEach(sc_game.KillOutright);
        // Leaves the battle at whatever point it has reached, which is how a case such as "2"
        // becomes a retreat in which nobody is marked as beaten.
        battle.Fight.BackFight();
        battle.Fight.SaveUnits();
        // Reads the result back in the form of the test data: with "1 2 3" fallen only "2 3" is
        // expected, as army 1 shares its side with the player, who still stands.
        Assert.True(losers == string.Join(' ', armies.Where(army => army.start_loss >= 0).Select(army => army.index)), why);
        Assert.Equal(losers == "2 3", sc_fight_info.instance.booty.active);
        // The victor must be of the other clan and have men left, unless everybody fell. When just
        // the two enemy armies fall, it must be the player's army and not his friend's.
        Assert.All(armies.Where(army => army.start_loss >= 0), army =>
            Assert.True(armies[army.start_loss].clan != army.clan
                && (fallen == "0 1 2 3" || armies[army.start_loss].unit_alive_count > 0)
                && (fallen != "2 3" || armies[army.start_loss].player)));
    }

    /// <summary>
    /// Chance decides each fall, hence the wide ranges; at a surgery of 138 nobody may die at all.
    /// </summary>
    [Theory]
    [InlineData(0, 55, 83)]
    [InlineData(100, 8, 31)]
    [InlineData(138, 0, 0)]
    public void SurgerySavesTheFallenFromDeath(int surgery, int fewestKilled, int mostKilled)
    {
        var own = Army(France, (1, 100));
        own.surgery = surgery;
        using var battle = new SmallBattle(EnumGameMod.Battle, prepare: () => HandOff(own, Army(England, (1, 1))));
        battle.PlayUntil(() => battle.Game.team[0].man.Count > 0, 2);
        var soldiers = battle.Game.team[0].man[0].fight_unit!;
        // Reports the falls straight to the fight, so a hundred can be counted without a hundred
        // men on the field.
        for (int falls = 0; falls < 100; falls++)
        {
            battle.Fight.DeathUnit(soldiers);
        }

        var losses = battle.Fight.unit_loss;
        Assert.InRange(losses.unit_0.Count, fewestKilled, mostKilled);
        Assert.Equal(100, losses.unit_0.Count + losses.wounded_unit_0.Count);
        // If 70 are killed and 30 wounded, the army keeps a count of 30, but none of them can
        // fight on.
        Assert.Equal((100 - losses.unit_0.Count, 0), (own.unit[0].count, own.unit[0].count_alive));
    }

    [Theory]
    [InlineData(40, 6, 50)]
    [InlineData(20, 6, 10)]
    [InlineData(40, 5, 10)]
    public void ASkilledArmyOfSixBandagesOneManEveryHalfMinute(int skill, int soldiers, int healthiest)
    {
        using var battle = new SmallBattle(EnumGameMod.Battle, prepare: () =>
        {
            Prefs.SetInt("fight_time", 1);
            HandOff(Army(France, (1, soldiers)), Army(England, (1, 1))).global_map_player.bandaging = skill;
        });
        battle.Fight.set_dont_check_start_fight = true;
        var men = battle.Game.team[0].man;
        battle.Play(1);
        // All start at the same low health, far below their maximum, so any rise comes from
        // bandaging and is not cut off at the top.
        men.ForEach(man => (man.health, man.health_max) = (10, 250));
        battle.Play(30);
        // Maximum and sum together prove that one man alone was healed: six men with one at 50
        // make 50 + 5 * 10 = 100. Where skill or numbers fall short, all stay at 10.
        Assert.Equal((healthiest, healthiest + 10 * (soldiers - 1)), (men.Max(man => man.health), men.Sum(man => man.health)));
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void DefendersSallyOnTooFewBesiegersThreeMinutesAfterTheHorn(int besiegers, bool sally)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: SiegeYardScene.SceneName);
        var game = battle.Game;
        game.rams_active = game.towers_active = false;
        game.ClearScene();
        battle.Play(2);
        Assert.Equal(0, game.attack_defenders_timer);

        game.round_condition = EnumRoundCondition.none;
        battle.Fight.SetFightUnits([Army(France, (1, besiegers))], [Army(England, (1, 3))], 0, 0);
        battle.Play(3);
        // The besiegers are left without a will of their own, so they neither fall back nor storm
        // the gate and only the defenders can change the outcome.
        game.team[0].man.ForEach(man => man.script_bot!.Enabled = false);
        // One second short of three minutes; the 0.9 seconds that follow must still find the gate
        // standing.
        game.attack_defenders_timer = 179;
        battle.Play(0.9f);
        Assert.True(game.game_setting.gate!.Stands);

        // TickUntil is used because it returns false on a timeout, where PlayUntil would fail the
        // test: with six besiegers, staying inside for the full 90 seconds is the right result.
        bool cameOut = battle.Stage.TickUntil(() => game.team[1].man.TrueForAll(man => man.Entity.Position.Z < -10), 90);
        Assert.Equal((sally, sally, sally), (game.fight.attack_defenders, !game.game_setting.gate.Stands, cameOut));
    }

    [Fact]
    public void ADefenderWhoComesAfterTheSallyFollowsWhenNobodyHasFallenForTwoMinutes()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: SiegeYardScene.SceneName);
        var game = battle.Game;
        game.siege.ToList().ForEach(engine => engine.Entity.DestroyNow());
        battle.Fight.SetFightUnits([Army(France, (1, 1))], [Army(England, (1, 1))], 0, 0);
        battle.Play(3);
        game.team[0].man[0].script_bot!.Enabled = false;
        (game.attack_defenders_timer, game.fight.attack_defenders) = (180, true);
        var defender = game.team[1].man[0];
        battle.Play(110);
        // At 110 seconds he must still be inside, and he has until 170 to pass z = -10, which
        // leaves room for the two minutes and his walk.
        Assert.True(defender.Entity.Position.Z > -10);
        battle.PlayUntil(() => defender.Entity.Position.Z < -10, 60);
    }

    [Fact]
    public void PostsAreMannedAmbushFirstAndThenNearestTheEnemy()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle);
        var area = new ClassSpawnArea { enemy_point = new Entity() };
        // The ambush post is the farthest from the enemy point at the origin, so it can come first
        // only by its kind and not by its distance.
        Array.ForEach([5, 3, 8, 9], distance => area.AddAP(distance, 0, 0, 0, 0, 0, 0, ambush: distance == 9));
        battle.Game.SortSoldierPoints(area, true);
        Assert.Equal([9, 3, 5, 8], area.archer_points.Select(post => post.position.X));
    }

    /// <summary>
    /// Builds the object that carries two armies into a battle, with the first as the player's.
    /// Call it from prepare: it must exist before the scene is loaded, and SurvivesLoads keeps it
    /// through the loading. Callers may go on to change the returned object, for instance to add
    /// allies.
    /// </summary>
    internal static sc_fight_info HandOff(ClassGlobalMapUnit own, ClassGlobalMapUnit enemy)
    {
        var handOff = StateObjects.FightInfo().Get<sc_fight_info>()!;
        (handOff.FU_0, handOff.FU_1, handOff.global_map_player, handOff.team, handOff.team_set) = ([own], [enemy], own, 1, [new(), new()]);
        handOff.Entity.SurvivesLoads = true;
        return handOff;
    }
}
