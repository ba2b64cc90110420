using Oathfield.Scenes;
using static EnumWeaponLocalType;

namespace Oathfield.Tests;

public sealed class SoldierTests
{
    [Theory]
    [InlineData(Shown.Baked)]
    [InlineData(Shown.Animator)]
    [InlineData(Shown.Unseen)]
    public void HeRunsAtHisPaceBacksAwayAtHalfOfItAndStopsWithinAStride(Shown shown)
    {
        using var field = new Skirmish(shown);
        var man = field.Add(new Recruit(sword) { Skill = 50 }, 0, z: -4);
        field.Settle();
        Assert.Equal(shown != Shown.Unseen, man.visible);

        field.Play(2, () => man.Run(Vector3.Forward, Vector3.Forward, 0, true));
        Assert.Equal(3.5f, man.velocity.Z, 0.1f);

        var from = man.Entity.Position;
        field.Play(2);
        Assert.InRange(man.Entity.Position.Z - from.Z, 0.2f, 1.5f);

        field.Play(2, () => man.Run(Vector3.Back, Vector3.Back, 90, true));
        Assert.Equal(-1.75f, man.velocity.Z, 0.1f);
        Assert.Equal(90, man.Entity.Euler.Y, 1f);
        Assert.Equal(0, man.Entity.Position.Y, 0.02f);
    }

    [Fact]
    public void HeFollowsARampUpAndFallsOffItsEnd()
    {
        using var field = new Skirmish();
        var ramp = new Entity("Ramp") { Layer = Layers.Buildings, Euler = new Vector3(-20, 0, 0) };
        ramp.Add(new BoxCollider { Center = new(0, -0.1f, 4), Size = new(3, 0.2f, 8), Material = PhysicsMaterials.Wood });
        var man = field.Add(new Recruit(sword), 0, z: -2);
        field.Settle();

        Assert.True(field.Until(() => man.Entity.Position.Z > 6, 6, Run));
        Assert.Equal(6 * MathF.Tan(20 * Maths.DegToRad), man.Entity.Position.Y, 0.2f);
        Assert.Equal(4, man.step_material);
        Assert.True(field.Until(() => !man.grounded, 2, Run));
        Assert.True(field.Until(() => man.grounded, 2, Run));
        field.Play(0.5f);
        Assert.Equal(0, man.Entity.Position.Y, 0.05f);

        void Run() => man.Run(Vector3.Forward, Vector3.Forward, 0, true);
    }

    [Fact]
    public void AnExhaustedRunnerWalksUntilHeHasSomeBreathBack()
    {
        using var field = new Skirmish();
        var man = field.Add(new Recruit(sword) { Skill = 0 }, 0);
        field.Settle();
        man.stamina = 1;
        field.Play(1, () => man.SetRunStamina(0));
        man.UpdateRunStamina();
        Assert.Equal(man.speed_max / 2, man.speed);

        Assert.True(field.Until(() => man.speed == man.speed_max, 10, man.UpdateRunStamina));
        Assert.Equal(20, man.stamina, 0.5f);
        field.Play(15);
        Assert.Equal(70, man.stamina);
    }

    [Fact]
    public void APausedBattleLeavesHisTimersAlone()
    {
        using var field = new Skirmish();
        var man = field.Add(new Recruit(sword), 0);
        field.Settle();
        man.Fight(false);
        field.Game.pause = true;
        field.Play(4);
        Assert.True(man.fight);
        field.Game.pause = false;
        field.Play(3.1f);
        Assert.False(man.fight);
    }

    [Fact]
    public void TheShieldGoesOnHisBackWhileHeHoldsABowAndNothingChangesInASwing()
    {
        using var field = new Skirmish();
        var man = field.Add(new Recruit(bow) { Shield = true }, 0);
        man.AddWeapon(Recruit.Middling(EnumObjectType.Swords, item => item.type2 == (int)sword));
        field.Settle();
        Assert.Equal((1, false, false, true), (man.weapon_index, man.have_shield, man.shield!.Active, man.shield_hide!.Active));

        man.NextWeapon(true);
        Assert.Equal((2, true, true, false), (man.weapon_index, man.have_shield, man.shield.Active, man.shield_hide.Active));
        Assert.True(man.weapon[1].weapon_hide!.Active && !man.weapon[1].weapon_object!.Active);

        man.Kick(0);
        man.WeaponSelect(0, true, false);
        Assert.Equal(2, man.weapon_index);
        man.WeaponSelect(0, true, true);
        Assert.Equal((0, 0, 3 * man.power), (man.weapon_index, man.kick_index, man.weapon_skill));
    }

    [Fact]
    public void ACharacterWithoutWeaponsTakesToHisFists()
    {
        using var field = new Skirmish();
        var unit = field.Add(new Recruit(hand), 0).unit;
        unit.character = true;
        var lord = field.Game.CreateUnit(unit, 0, 0, Vector3.Right * 3, Vector3.Zero, false, 0, null, 2, false, false);
        field.Settle();
        Assert.Equal(1, lord.current_weapon_index);
    }

    [Fact]
    public void WithTheBombInHisArmsHeCannotFightUntilHeDropsIt()
    {
        using var field = new Skirmish(Shown.Animator);
        var man = field.Add(new Recruit(axe), 0);
        field.Settle();
        man.TakeObjectBomb(true);
        man.Kick(0);
        Assert.Equal((4, 0, 0), (man.current_take_object, man.weapon_index, man.kick_index));

        var bomb = man.take_object_transform;
        man.TakeObjectFlag(true, 1);
        field.Play(0.5f);
        Assert.False(bomb.Alive());
        Assert.Equal((2, 1), (man.current_take_object, man.weapon_index));
        field.Attack(man);
    }
}
