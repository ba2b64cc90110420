using Oathfield.Scenes;
using static EnumSkill;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

/// <summary>No skill is sold for nothing: a master gets more out of each than a novice.</summary>
public sealed class SkillTests
{
    private const int Trials = 300;

    /// <summary>What a skill is worth on the map. Talk, the camp and the sea have tests of their own.</summary>
    private static readonly Dictionary<EnumSkill, Func<float>> OnTheMap = new()
    {
        [Health] = () => Info.player_unit.GetMaxHealth(Info.GetSkillFactor(Health)),
        [Riding] = () => Info.objects.Index().Count(item =>
            item.Item.type == (int)EnumObjectType.Horses && Info.CheckSkillPermissionSimple(Info.player_unit, item.Index)),
        [Engineering] = SiegeSpeed,
        [Tactics] = () => Player.global_unit.tactics,
        [Scouting] = () =>
        {
            Enlist(200, 200);
            Stage.Current.Tick();
            return Player.script_move!.local_speed;
        },
        [Surgery] = () => Survivors(() => Info.KillTypeUnit(Player.global_unit, Enlist(5, 5), new ClassAutoFightUnit(), false)),
        [WoundDressing] = () =>
        {
            var men = Enlist(100, 1);
            Game.RestoreWoundedUnits();
            return men.count_alive;
        },
        [Veterinary] = () => Survivors(() => Info.KillHorse(Info.player_unit, Player.global_unit)),
        [Leadership] = () => Info.GetMaxSolders(),
        [Training] = () =>
        {
            var men = Enlist(10, 10);
            Info.player_unit.level = 30;
            Game.TrainingSquad();
            return men.experience;
        },
        [Trade] = () => Info.GetTradeFactor(_buy: false),
        [Discipline] = () =>
        {
            Enlist(100, 100);
            return Info.GetPrisonersCount();
        },
        [Packing] = () =>
        {
            Info.ColculateInventoryMax();
            return Info.inventory_max.Sum();
        },
        [AnimalCare] = () => ConditionAfterUse(EnumInventoryType.PackAnimals, EnumObjectConditionGlobalType.Animals),
        [WeaponCare] = () => ConditionAfterUse(EnumInventoryType.Other, EnumObjectConditionGlobalType.ArmourWeapons),
        [Looting] = () =>
        {
            var enemy = Info.global_unit.First(army => army.unit_count > 30 && army.clan != 0);
            (Game.script_fight.FU_0, Game.script_fight.FU_1) = ([Player.global_unit], [.. Enumerable.Repeat(enemy, 20)]);
            Game.Booty();
            return Game.script_fight.booty.objects.Count;
        },
    };

    [Fact]
    public void EverySkillPaysOnTheMap()
    {
        using var map = new QuietMap();
        Info.difficulty = 3;
        List<string> idle = [];
        foreach (var (skill, worth) in OnTheMap)
        {
            float[] worths = [.. new[] { 0, 100 }.Select(score =>
            {
                Info.player_unit.skills.skill[(int)skill].score = score;
                Info.SetSquadSkills(Player.global_unit);
                Rand.Seed(1);
                return worth();
            })];
            if (worths[1] <= worths[0])
            {
                idle.Add($"{skill}: {worths[0]} to {worths[1]}");
            }
        }

        Assert.Empty(idle);
    }

    [Theory]
    [InlineData(Health, EnumWeaponLocalType.sword)]
    [InlineData(Athletics, EnumWeaponLocalType.sword)]
    [InlineData(Endurance, EnumWeaponLocalType.sword)]
    [InlineData(OneHanded, EnumWeaponLocalType.sword)]
    [InlineData(TwoHanded, EnumWeaponLocalType.axe_big)]
    [InlineData(Polearm, EnumWeaponLocalType.spear)]
    [InlineData(Bow, EnumWeaponLocalType.bow)]
    [InlineData(Crossbow, EnumWeaponLocalType.crossbow)]
    [InlineData(Throwing, EnumWeaponLocalType.javelin)]
    public void EveryFightingSkillMakesABetterSoldier(EnumSkill skill, EnumWeaponLocalType weapon)
    {
        using var field = new Skirmish(Shown.Animator);
        var man = field.Add(new Recruit(weapon) { Skill = 10 }, 0);
        field.Settle();
        float novice = Worth(10);
        Assert.True(Worth(90) > novice);

        float Worth(int score)
        {
            man.unit.skills.skill[(int)skill].score = score;
            man.SetUnit(man.unit);
            man.WeaponSelect(man.weapon_index, false, true);
            return man.health_max + man.speed_max + man.stamina_max + man.CalculateDamage(1);
        }
    }

    private static float SiegeSpeed()
    {
        var place = Game.buildings.First(place => place.script_build!.build.siege && !place.IsPlayerClan()).script_build!;
        place.SiegeFalse();
        place.Siege(Player);
        return place.siege.speed;
    }

    private static float Survivors(Func<bool> dies) => Enumerable.Range(0, Trials).Count(_ => !dies());

    private static float ConditionAfterUse(EnumInventoryType family, EnumObjectConditionGlobalType kind)
    {
        var item = new ClassInventoryItem
        {
            index = Array.FindIndex(Info.objects, one => one.global_type == kind && one.condition_type > 0),
        };
        Info.GetInventory(family).Add(item);
        Game.ObjectsCondition();
        return item.condition;
    }
}
