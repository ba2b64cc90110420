/*
 * Checks blows, shots, parries, shields, damage and death by playing them out between a few men.
 * Each test makes its own Skirmish and disposes of it, so nothing carries over. It adds men a
 * known distance apart, lets them settle, has one of them attack or calls the damage methods
 * directly, and then compares health, stamina or state. Theories over EveryWay or InView repeat
 * the same fight for several values of Shown, because the outcome must not depend on how the men
 * are shown.
 */
using Oathfield.Scenes;
using static EnumWeaponLocalType;

namespace Oathfield.Tests;

public sealed class CombatTests
{
    public static TheoryData<Shown> EveryWay => [.. Enum.GetValues<Shown>()];

    /// <summary>
    /// The ways in which the men can be seen.
    /// TheDeadFallLeaveTheRollsAndVanishOnlyWhenSurplusAndUnseen shows the difference: bodies are
    /// removed under the two values that are missing here.
    /// </summary>
    public static TheoryData<Shown> InView => [Shown.Baked, Shown.BakedFarAway, Shown.Animator];

    [Theory]
    [MemberData(nameof(EveryWay))]
    public void EverySwingOfEveryWeaponLandsOnceOnAManWithinReachAndNotBeyond(Shown shown)
    {
        using var field = new Skirmish(shown);
        var target = field.Add(new Recruit(hand), 1);
        // Failures are gathered rather than asserted at once, so that one run names each swing and
        // distance that went wrong.
        var wrong = new List<string>();
        // The loop goes by the order of the enum, so the melee weapons have to stay together
        // between hand and spear_big.
        for (var kind = hand; kind <= spear_big; kind++)
        {
            var man = field.Add(new Recruit(kind), 0, z: -5);
            man.Enemy(target);
            field.Settle();
            float reach = man.current_weapon.info.info[1];
            // Number 0 is left out, for a kick_index of 0 means that no swing is under way.
            for (int swing = 1; swing < man.current_weapon.kick_type.direction.Length; swing++)
            {
                // A bot stands between these two distances when he strikes; the third is out of anybody's reach.
                (float, int)[] cases = [(MathF.Max(0.7f * reach, 0.82f), 1), (reach + 0.45f, 1), (2 * reach + 1.6f, 0)];
                foreach (var (distance, expected) in cases)
                {
                    // With a reach of 2 the distances are 1.4, 2.45 and 5.6. With a reach of 1 the
                    // nearest would be 0.7, so 0.82 takes its place.
                    int wounds = Wounds(field, man, target, swing, distance);
                    if (wounds != expected)
                    {
                        wrong.Add($"{kind} {man.current_weapon.kick_type.direction[swing].name} at {distance:0.00} m: {wounds}");
                    }
                }
            }

            man.DestroyObject();
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Theory]
    [InlineData(spear)]
    [InlineData(sword)]
    public void AHerosSecondWeaponStrikesWithItsOwnSharpnessEvenIfItIsTheFirstOnesTwin(EnumWeaponLocalType second)
    {
        const int Slot = (int)EnumUnitArmor.Sword2;
        using var field = new Skirmish();
        var hero = field.Add(new Recruit(sword), 0).unit;
        hero.hero = true;
        hero.SetItemIndex(Slot, Recruit.Middling(EnumObjectType.Swords, item => item.type2 == (int)second));
        var man = field.Game.CreateUnit(hero, 0, 0, Vector3.Right * 3, Vector3.Zero, false, 0, null, 2, false, false);
        var (first, other) = (Blow(1), Blow(2));
        // The item is worn down after the man was created from the hero, so this also checks that
        // his damage follows the hero's item as it is now.
        hero.item[Slot].condition = 0;
        Assert.Equal(first, Blow(1));
        // Worn out, the second weapon must do less than before but still something. The first
        // one's blow has to stay exactly the same, even where both weapons are swords.
        Assert.InRange(Blow(2), 1, other - 1);

        float Blow(int weapon)
        {
            man.WeaponSelect(weapon, true, false);
            return man.CalculateDamage(1);
        }
    }

    [Fact]
    public void AShieldComesUpTheFasterTheBetterItsBearerIsTrained()
    {
        using var field = new Skirmish(Shown.Animator);
        List<int> ticks = [];
        foreach (int skill in (int[])[0, 20, 40, 60, 100])
        {
            var man = field.Add(new Recruit(sword) { Shield = true, Skill = skill, Player = true }, 0);
            field.Settle();
            man.Shield(true, false);
            List<Vector3> path = [];
            for (int tick = 0; tick < Time.TicksPerSecond; tick++)
            {
                field.Play(1f / Time.TicksPerSecond);
                // The place is taken relative to the man, so that his own movement doesn't count
                // as movement of the shield.
                path.Add(man.Entity.PointToLocal(man.shield!.Position));
            }

            // The last tick at which the shield was still more than 5 cm from where it ended up,
            // which tells how long raising it took.
            ticks.Add(path.FindLastIndex(place => Vector3.Distance(place, path[^1]) > 0.05f));
            man.DestroyObject();
        }

        // Distinct makes this strict: 30, 24, 24 would shrink to two numbers and fail, so each
        // step in skill has to save at least a tick.
        Assert.Equal(ticks.Distinct().OrderDescending(), ticks);
    }

    [Theory]
    [MemberData(nameof(InView))]
    public void ARaisedShieldTakesTheBlowsUntilItBreaks(Shown shown)
    {
        using var field = new Skirmish(shown);
        var man = field.Add(new Recruit(sword), 0, z: -1.3f);
        var guard = field.Add(new Recruit(sword) { Shield = true }, 1);
        field.Settle();
        guard.Shield(true, false);
        field.Play(1);
        for (int swing = 1; swing < man.current_weapon.kick_type.direction.Length; swing++)
        {
            // The shield is made whole before each swing, so that it can't break early and let a
            // later swing through.
            int before = guard.shield_health = guard.shield_health_max;
            field.Attack(man, swing);
            Assert.True(guard.shield_health < before && guard.health == guard.health_max, $"Swing {swing} got past the shield.");
            field.Play(1);
        }

        // With one point left, the next blow breaks it. Then the man has to stop shielding and the
        // shield's object has to be gone as well.
        guard.shield_health = 1;
        field.Attack(man, 1);
        field.Play(0.1f);
        Assert.False(guard.have_shield || guard.shielding || guard.shield.Alive());
    }

    [Theory]
    [InlineData(Shown.Baked)]
    [InlineData(Shown.Animator)]
    public void AWeaponHeldAgainstTheSwingParriesItAndHurtsNobody(Shown shown)
    {
        using var field = new Skirmish(shown);
        var through = new List<string>();
        var pairs = new[] { (sword, sword_big), (sword, sword), (axe_big, axe), (sword_big, spear_big), (spear, sword) };
        foreach (var (attack, defence) in pairs)
        {
            var man = field.Add(new Recruit(attack), 0, z: -3);
            var guard = field.Add(new Recruit(defence), 1);
            field.Settle();
            // So much health keeps the guard alive through the whole series even if parries fail,
            // and each failure gets reported.
            guard.health = guard.health_max = 1_000_000;
            // This is 0.3 m beyond his reach, still nearer than the reach + 0.45 at which an
            // unhindered swing lands. A blow that does no harm was therefore parried and not too
            // short.
            man.SetPosition(Vector3.Back * (man.current_weapon.info.info[1] + 0.3f), false);
            foreach (var (number, swing) in man.current_weapon.kick_type.direction.Index().Skip(1))
            {
                guard.Shield(true, false);
                // The guard holds his weapon against the very direction of the swing that comes
                // next, and has a second to get it there.
                guard.DefendDirection(swing.direction);
                field.Play(1);
                int before = guard.health + man.health;
                field.Attack(man, number);
                // The sum covers both men, so a blow that harmed the attacker himself would count
                // too.
                if (guard.health + man.health != before)
                {
                    through.Add($"{swing.name} against {defence}");
                }
            }

            man.DestroyObject();
            guard.DestroyObject();
        }

        Assert.True(through.Count == 0, string.Join('\n', through));
    }

    [Fact]
    public void BlowsPassTheMenAndShieldsOfTheOwnSideAndSpareTheNewlySpawned()
    {
        using var field = new Skirmish();
        var pike = field.Add(new Recruit(spear_big), 0, z: -2);
        // The comrade stands between the pike and the enemy with his shield up, so the blow has to
        // go through him.
        var comrade = field.Add(new Recruit(sword) { Shield = true }, 0, z: -1.1f, x: 0.1f);
        var enemy = field.Add(new Recruit(hand), 1);
        field.Settle();
        comrade.Shield(true, false);
        enemy.UnDamaged(true);
        field.Attack(pike, 1);
        Assert.Equal(enemy.health_max, enemy.health);

        // The protection runs out during these five seconds. The same blow then wounds, which
        // proves that the first one was spared and hadn't missed.
        field.Play(5);
        field.Attack(pike, 1);
        Assert.True(enemy.health < enemy.health_max);
        Assert.Equal((comrade.health_max, comrade.shield_health_max), (comrade.health, comrade.shield_health));
    }

    [Fact]
    public void ThePlayerHoldsHisBlowUntilHeLetsItGoAndOnlyEnemiesCanStrikeHim()
    {
        using var field = new Skirmish();
        var player = field.Add(new Recruit(sword) { Player = true }, 0);
        var enemy = field.Add(new Recruit(sword), 1, z: 1.2f);
        var comrade = field.Add(new Recruit(sword), 0, z: -1.2f);
        field.Settle();
        player.Kick(1);
        // Three seconds pass with the swing begun but not let go. CanAttack releases it, and it
        // has to land within 0.4 s.
        field.Play(3);
        Assert.Equal(enemy.health_max, enemy.health);
        player.CanAttack();
        Assert.True(field.Until(() => enemy.health < enemy.health_max, 0.4f));

        field.Play(1);
        field.Attack(comrade, 1);
        Assert.Equal(player.health_max, player.health);
        field.Attack(enemy, 1);
        Assert.True(player.health < player.health_max);
    }

    [Theory]
    [MemberData(nameof(EveryWay))]
    public void EveryRangedWeaponShootsOnceAnAttackAndHits(Shown shown)
    {
        using var field = new Skirmish(shown);
        var target = field.Add(new Recruit(hand), 1, z: 3);
        // This too relies on the order of the enum: the ranged weapons run from bow to
        // throwing_axes.
        for (var kind = bow; kind <= throwing_axes; kind++)
        {
            var man = field.Add(new Recruit(kind) { Skill = 100 }, 0, z: -3);
            field.Settle();
            target.health = target.health_max = 100_000;
            man.target_position = target.Entity.Position + Vector3.Up * 1.3f;
            field.Attack(man);
            // One attack costs what info[2] says. A second shot in the same attack would take it
            // twice and leave less stamina than this.
            Assert.Equal(man.stamina_max - man.current_weapon.info.info[2], man.stamina, 0.01f);
            Assert.True(field.Until(() => target.health < target.health_max, 1), $"{kind} missed.");
            man.DestroyObject();
        }
    }

    /// <param name="playedAt">The difficulty, if he is the player.</param>
    [Theory]
    [InlineData(0, 1.5f, null, 1)]
    [InlineData(100, 1.5f, null, 0.5f)]
    [InlineData(300, 0.5f, null, 0.125f)]
    [InlineData(0, -3, null, 0.4f)]
    [InlineData(0, 1.5f, 0, 1 / 3f)]
    [InlineData(0, 1.5f, 4, 5 / 3f)]
    public void ArmourAndLowHitsLessenTheDamageAndDifficultyRaisesThePlayers(float armour, float height, int? playedAt, float share)
    {
        using var field = new Skirmish();
        var man = field.Add(new Recruit(sword) { Player = playedAt is not null }, 0, z: 2);
        field.Settle();
        // Only the player's damage follows the difficulty: at 0 he takes a third, while another
        // man takes it in full.
        field.Game.script_info.difficulty = playedAt ?? 0;
        man.armor = armour;
        // The hardest case deals at most 200 blows of 2500, half a million, so he lives through
        // them all.
        man.health = man.health_max = 1_000_000;
        var place = new Vector3(0, height, 2);
        // The damage is drawn at random, so 200 blows are needed for the least and the greatest to
        // come near the ends of the range.
        var dealt = Enumerable.Range(0, 200).Select(_ => man.Damage(1000, place, -1, null, 0, EnumDamageType.none)).ToList();
        // A blow of 1000 does between 1000 and 1500 times the share. With armour 100 the share is
        // a half, so the least must be within 15 of 500 and the greatest within 15 of 750.
        Assert.Equal(1000 * share, dealt.Min(), 30 * share);
        Assert.Equal(1500 * share, dealt.Max(), 30 * share);
    }

    /// <summary>
    /// A hit from the front gives type 1 and one from behind type 2. The side is opposite to the x
    /// it came from, and 0 when it came straight on.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1, 0)]
    [InlineData(1, 1, 1, -1)]
    [InlineData(1, -1, 2, -1)]
    [InlineData(-1, -1, 2, 1)]
    public void AShotMakesHimFlinchAwayFromWhereItCame(float x, float z, int type, int side)
    {
        using var field = new Skirmish();
        var man = field.Add(new Recruit(sword), 0);
        field.Settle();
        man.CalculateHit(new Vector3(x, 1.1f, z), null, HitSide.FromPosition);
        Assert.Equal((type, new Vector2(side, 3)), (man.hit_type, man.hit_direction));
    }

    [Theory]
    [MemberData(nameof(EveryWay))]
    public void AHardHitBreaksOffHisSwingForAMoment(Shown shown)
    {
        using var field = new Skirmish(shown);
        var man = field.Add(new Recruit(sword), 0);
        field.Settle();
        // Without armour the shares of his health below aren't lessened, so they can be set
        // against the limit for a hard hit. It lies between the 5 % that he shrugs off and the 11
        // % that stops him.
        man.armor = 0;
        man.Kick(1);
        man.Hit(man.health_max * 0.05f, Vector3.Up * 2, -1, null, 0);
        Assert.Equal((false, 1), (man.hit, man.kick_index));
        man.Hit(man.health_max * 0.11f, Vector3.Up * 2, -1, null, 0);
        // He tries to strike while the hit still holds him. The kick_index stays 0, so the attempt
        // is refused.
        man.Kick(1);
        Assert.Equal((true, 0), (man.hit, man.kick_index));
        Assert.True(field.Until(() => !man.hit, 1.5f));
        field.Attack(man);
    }

    [Fact]
    public void ABusyManDoesNotFlinchNorAfterwards()
    {
        using var field = new Skirmish(Shown.Animator);
        var man = field.Add(new Recruit(sword), 0);
        field.Settle();
        man.armor = 0;
        man.Mounting(field.AddHorse(Vector3.Right * 1.2f));
        // A fifth of his health is well above what makes an idle man flinch, but he is already
        // mounting.
        man.Hit(man.health_max * 0.2f, Vector3.Up * 2, -1, null, 0);
        // As the state must not turn up, the wait runs its full length. That also gives him time
        // to finish mounting, which the last check needs.
        Assert.False(field.Until(() => man.animator!.StateName(field.Game.settings.animator_kick_layer) == "hit", 5));
        Assert.Equal((sc_man.EnumUse.horse, EnumDoing.none), (man.use, man.doing));
    }

    [Fact]
    public void AHeavyThingFallingOnHimCrushesHim()
    {
        using var field = new Skirmish();
        var man = field.Add(new Recruit(sword), 0);
        field.Settle();
        var rock = new Entity("Rock") { Tag = BattleLayers.CrushingTag, Position = Vector3.Up * 8 };
        rock.Add(new SphereCollider { Radius = 0.5f });
        rock.Add(new Body { Mass = 200 });
        Assert.True(field.Until(() => man.death, 3));
    }

    [Fact]
    public void FireBurnsForFiveSeconds()
    {
        using var field = new Skirmish();
        var man = field.Add(new Recruit(sword), 0, z: 1);
        field.Settle();
        man.armor = 0;
        man.health = man.health_max = 100_000;
        man.CreateFireMan();
        field.Play(7);
        Assert.False(man.fire_man.Alive());
        // The bounds come to 720 and 1800: at least nine portions of 80 and at most ten of 180.
        Assert.InRange(man.health_max - man.health, 9 * 200 / 2.5f, 10 * 450 / 2.5f);
    }

    [Theory]
    [MemberData(nameof(EveryWay))]
    public void TheDeadFallLeaveTheRollsAndVanishOnlyWhenSurplusAndUnseen(Shown shown)
    {
        using var field = new Skirmish(shown);
        var man = field.Add(new Recruit(sword) { Shield = true }, 0);
        field.Settle();
        // Both are kept from before his death, because the man is destroyed later while his body
        // stays.
        var (body, head) = (man.Entity, man.head);
        man.Hit(100_000, new Vector3(0, 1.2f, 0.3f), 0, null, HitSide.FromPosition);
        // He is dead already, so more damage counts for nothing.
        Assert.Equal(0, man.Damage(100, Vector3.Zero, 0, null, 0, EnumDamageType.none));
        Assert.Empty(field.Game.man);
        Assert.Empty(field.Game.team[0].man);

        field.Play(6);
        // After six seconds the man, the physics body and the collider are gone, and only the
        // fallen figure is left, with its head near the ground.
        Assert.False(man.Alive() || body.Get<Body>().Alive() || body.Get<Collider>().Alive());
        Assert.InRange(head.Position.Y, 0, 0.5f);

        // The mark alone doesn't remove the body. One in view stays, even far away, and goes only
        // where nobody sees it.
        Assert.Single(field.Game.body_deaths).delete = true;
        field.Play(1);
        Assert.Equal(shown is not (Shown.Unseen or Shown.AnimatorBehindCamera), body.Alive());
    }

    /// <summary>
    /// Plays one swing at a target that many metres away and returns the number of ticks in which
    /// it lost health. The swing has to end within 300 ticks, or the test fails.
    /// </summary>
    private static int Wounds(Skirmish field, sc_man man, sc_man target, int swing, float distance)
    {
        man.SetPosition(new Vector3(0, 0, -distance), false);
        target.SetPosition(Vector3.Zero, false);
        // A full store of stamina lets the many swings of one man follow each other without tiring
        // him.
        man.stamina = man.stamina_max;
        target.health_max = 1_000_000;
        field.Play(0.6f, () => man.Fight(false));
        int wounds = 0;
        man.Kick(swing);
        for (int tick = 0; tick < 300 && man.kick_index != 0; tick++)
        {
            // Refilling the health before each tick makes every loss show up by itself, so a swing
            // that wounds in two ticks counts as two. It also keeps the target alive.
            target.health = target.health_max;
            field.Stage.Tick();
            wounds += target.health < target.health_max ? 1 : 0;
        }

        Assert.Equal(0, man.kick_index);
        return wounds;
    }
}
