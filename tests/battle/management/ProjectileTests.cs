/*
 * Fires arrows, bolts, axes and stones at standing targets and checks who is hurt and whether the
 * projectile goes back to its pool. Targets come from Stand, so they keep their places, and a
 * second is played before most throws to let everything settle. Arrows are aimed by CalcArrow,
 * while stones are simply dropped from a height of 6.
 */
using Oathfield.Scenes;
using static Oathfield.Tests.SmallBattle;

namespace Oathfield.Tests;

public sealed class ProjectileTests
{
    [Theory]
    [InlineData(EnumProjectile.arrow, 1, 60, false, true)]
    [InlineData(EnumProjectile.axe, 1, 12, false, true)]
    [InlineData(EnumProjectile.arrow, 0, 20, false, false)]
    [InlineData(EnumProjectile.bolt, 1, 20, true, false)]
    public void AnAimedShotHurtsOnlyAnEnemyAndReturnsToItsPool(EnumProjectile kind, int team, float distance, bool copy, bool hurts)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle);
        (var shooter, var target) = (Stand(0, Vector3.Zero), Stand(team, Vector3.Forward * distance));
        battle.Play(1);

        var hand = Vector3.Up * 1.5f;
        var aim = battle.Game.CalcArrow(hand, target.Entity, true);
        if (copy)
        {
            // The copy flies the same path but names no shooter, and it must do no harm even to an
            // enemy.
            battle.Game.AttackArcherFake(hand + Vector3.Forward, aim, (int)kind);
        }
        else
        {
            battle.Game.AttackArcher(shooter, hand, aim, 60, 100, (int)kind);
        }

        // A projectile back in its pool has finished its flight. The limit grows with distance: 60
        // / 55 + 0.1 allows about 1.2 seconds, so a slow or lost shot fails here.
        battle.PlayUntil(() => battle.Game.projectile[(int)kind]._transform.Count == 1, distance / 55 + 0.1f);
        Assert.Equal((hurts, false), (target.health < target.health_max, shooter.health < shooter.health_max));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void AStoneSparesTheHorsesOfItsOwnSide(int team, bool hurts)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle);
        // The thrower only lends the stone his side, so he stands well away from where it falls.
        var thrower = Stand(0, Vector3.Right * 9);
        var horse = battle.Game.CreateHorse(Recruit.Middling(EnumObjectType.Horses), default, default);
        battle.Play(1);
        horse.SetTeam(team);
        var stone = battle.Game.CreateProjectile((int)EnumProjectile.stone, Vector3.Up * 6, default, default, default, 50, null, thrower)!;
        battle.PlayUntil(() => !stone.Active, 2);
        Assert.Equal(hurts, horse.health < horse.health_max);
    }

    [Fact]
    public void AStoneCrushesTheEnemiesAroundItAndIsThrownAgain()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle);
        var thrower = Stand(0, Vector3.Right * 1.5f);
        // Two enemies stand 1 from the point of impact and the third 4 away, which shows that the
        // blow has a limited radius.
        sc_man[] enemies = [Stand(1, Vector3.Forward), Stand(1, Vector3.Back), Stand(1, Vector3.Forward * 4)];
        battle.Play(1);

        Entity? Throw() =>
            battle.Game.CreateProjectile((int)EnumProjectile.stone, Vector3.Up * 6, default, default, default, 500, null, thrower);
        var stone = Throw();
        battle.PlayUntil(() => !stone!.Active, 2);
        // The thrower heads the list and must live, though at 1.5 he is nearly as close as the two
        // who die.
        Assert.Equal([false, true, true, false], enemies.Prepend(thrower).Select(soldier => soldier.death));
        // After lying for about two seconds the stone is free again, and the next throw must reuse
        // the same entity.
        battle.Play(2.1f);
        Assert.Same(stone, Throw());
    }
}
